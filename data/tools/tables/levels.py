"""Chapters, levels, level types and the tower."""

from . import balance
from .campaign import CHAPTERS, ELITE_SHARDS

BATTLE_MUSIC, BOSS_MUSIC, DEEP_MUSIC, DUEL_MUSIC = 1101, 1102, 1103, 1104
EMPTY = [0, 0, 0, 0, 0]
# Who starts how far in the first charge of a wave, by place: the front a little earlier, the player first.
START = [0.8, 0.75, 0.6, 0.55, 0.5, 0.5, 0.45, 0.35, 0.3, 0.25]

# The first chapter that drops each material of the equipment. All later ones do, for there are always heroes to begin with.
FORGING = {303000: 1, 303001: 1, 303010: 1, 303011: 3, 303020: 4}

# The material chapters: id, names, scene, weekdays, kind, monsters, dropped items (a window of four
# moves along them with the difficulty).
MATERIAL = {
    401: (
        ('珠粒矿道', 'Bead Mines'),
        'cave',
        [1, 3, 5, 7],
        1,
        ('scarab', 'shard'),
        'glassqueen',
        [302000, 302001, 302002, 302003, 302004, 302005],
        (1020, 1013, 1021),
    ),
    402: (
        ('光球温室', 'Orb Hothouse'),
        'forest',
        [2, 4, 6, 7],
        2,
        ('spark', 'moth'),
        'oakheart',
        [base + grade for grade in range(6) for base in (304100, 304200)],
        (1009, 1023, 1019),
    ),
    404: (
        ('锻材仓库', 'Forge Stores'),
        'hall',
        [1, 2, 4, 6],
        3,
        ('valve', 'clerk'),
        'boilerlord',
        [300001, 303010, 303011, 303020],
        (1011, 1010, 1015),
    ),
    # The dungeon of an event. The map lists none of that kind, so nobody gets there yet.
    403: (('临时集市', 'Passing Fair'), 'city', [], 3, ('clerk', 'gust'), 'mayor', [300100, 300004, 306000], (1026, 1008)),
}
MATERIAL_LEVELS = [(12, 12), (20, 20), (28, 28), (36, 36), (44, 44), (52, 52)]  # player level, enemy level
WORLD_BOSSES = [
    ('colossus', 'meadow', 20),
    ('leviathan', 'harbour', 24),
    ('phoenix', 'volcano', 28),
    ('clocktower', 'sky', 32),
]


class Levels:
    def __init__(self, tables, texts, pictures, bestiary, rewards):
        self.tables, self.texts, self.pictures = tables, texts, pictures
        self.bestiary, self.rewards = bestiary, rewards
        self.scenes = {}

    def write(self):
        self._common_texts()
        self._types()
        for number, chapter in enumerate(CHAPTERS, 1):
            self._chapter(100 + number, number, chapter, elite=False)
        for number, chapter in enumerate(CHAPTERS, 1):
            self._chapter(200 + number, number, chapter, elite=True)
        for chapter_id, material in MATERIAL.items():
            self._material(chapter_id, *material)
        self._world_bosses()
        self._first_battle()
        self._tower()
        monsters = self.tables.LMonsterConfig
        monsters.rows = dict(sorted(monsters.rows.items()))  # a new one moves no others

    def scene(self, kind):
        """The battle background of a kind of place."""
        if kind not in self.scenes:
            res_id = 50200000 + len(self.scenes) + 1
            self.scenes[kind] = self.pictures.add(res_id, f'Scene/Scene_{kind.capitalize()}', 'scene', scene=kind)
        return self.scenes[kind]

    def _common_texts(self):
        add = self.texts.add
        self.stars = [
            add('TID_Level_Star_1', '通关', 'Clear the level'),
            add('TID_Level_Star_2', '最后一波在90秒内结束', 'Finish the last wave within 90 s'),
            add('TID_Level_Star_3', '最后一波在60秒内结束', 'Finish the last wave within 60 s'),
        ]
        self.tips_front = add('TID_Level_Tips_Front', '先通过前一关', 'Clear the previous level first')
        self.tips_locked = add('TID_Level_Tips_Locked', '这一关还没有开放', 'This level is not open yet')
        self.tips_elite = add('TID_Level_Tips_Elite', '先通过主线的同一关', 'Clear the same level of the main story first')
        self.tips_chapter = add('TID_Level_Tips_Chapter', '先通过上一章精英关卡', 'Clear the previous elite chapter first')

    def _add_level(self, level_id, kind, name, dec, scene, waves, title, music, **cells):
        waves = waves + [EMPTY] * (3 - len(waves))
        stars = {f'Star0{i}': condition for i, condition in enumerate(([1, 0], [3, 90000], [3, 60000]), 1)}
        stars |= {f'Star0{i}Des': text for i, text in enumerate(self.stars, 1)}
        self.tables.LLevelConfig.add(
            level_id,
            Type=kind,
            Name=name,
            Dec=dec,
            LevelTitleBG=title,
            Enemys1ID=waves[0],
            Enemys2ID=waves[1],
            Enemys3ID=waves[2],
            BGRes=[self.scene(scene)] * 3,
            Music=music,  # one for each wave; 0: the tune of the wave before it plays on
            **stars,
            **cells,
        )

    def _chapter(self, chapter_id, number, chapter, elite):
        title = self.pictures.add(
            60500190 + number - 1 + (100 if elite else 0),
            f'Title/Title_{chapter_id}',
            'title',
            scene=chapter.scene,
            elite=elite,
            name=chapter.name[1],
        )
        entries, count = [], len(chapter.levels)
        for position, (zh, en, zh_line, en_line) in enumerate(chapter.levels, 1):
            boss = zh.startswith('*')
            level_id = chapter_id * 100 + position
            text_id = (100 + number) * 100 + position
            name = self.texts.add(f'TID_Level_Name_{text_id}', zh.lstrip('*'), en.lstrip('*'))
            dec = self.texts.add(f'TID_Level_Dec_{text_id}', zh_line, en_line)
            enemy_level = round(chapter.first + (chapter.last - chapter.first) * (position - 1) / (count - 1))
            if elite and number < 6:  # from there on, those of the story are above the player already
                enemy_level += 3
            waves = self._waves(number, level_id, chapter, enemy_level, boss)
            front = 0
            if elite:
                front = level_id - 10000
            elif position > 1:
                front = level_id - 1
            elif number > 1:
                front = (chapter_id - 1) * 100 + len(CHAPTERS[number - 2].levels)
            extra = {}
            if boss and position < count and chapter.rival and not elite:
                extra['NewHero'] = [len(waves), 1, chapter.rival]
            drops = self._drops(number, boss, elite)
            # Levels that are played one after the other begin with different tunes.
            music = [(BATTLE_MUSIC, DEEP_MUSIC, DUEL_MUSIC)[(position - 1) % 3], 0, 0]
            if boss:
                music[len(waves) - 1] = BOSS_MUSIC
            self._add_level(
                level_id,
                2 if elite else 1,
                name,
                dec,
                chapter.scene,
                waves,
                title,
                music,
                FrontLevel=front,
                OpenTips=self.tips_elite if elite else self.tips_front if front else '',
                OpenTips_LevelUnLock=self.tips_chapter if elite else self.tips_locked,
                EnterCost=2 if elite else 1,
                WinCost=10 if elite else 5,
                BattleTimes=3 if elite else 0,
                Reset=5 if elite else 0,
                ResetCost=[[1, 1, 200000, 20], [2, 3, 200000, 50], [4, 5, 200000, 100]] if elite else None,
                DropItem=drops,
                **extra,
            )
            entries.append({'ID': position, 'Type': 2 if boss else 1, 'Param': level_id})
        boxes = []
        for box in (1, 2, 3):
            box_id = 1000000 + (40000 if not elite else 50000) + number * 100 + box
            self.tables.LAwardBoxConfig.add(box_id, AwardList=self._box(number, box, elite), DropID=box_id)
            boxes.append({'ID': box, 'Star': count * box, 'Award': box_id})
        following = chapter_id + 1 if number < len(CHAPTERS) else 0
        tonic = self._drops(number, False, False)[0]
        self.tables.LChapterConfig.add(
            chapter_id,
            Type=2 if elite else 1,
            Sequence=number,
            Name=self.texts.add(f'TID_Chapter_Name_{chapter_id}', f'第{number}章', f'Chapter {number}'),
            ChapterName=self.texts.add(
                f'TID_Chapter_ChapterName_{chapter_id}',
                chapter.name[0] + ('·精英' if elite else ''),
                chapter.name[1] + (' (Elite)' if elite else ''),
            ),
            UnLock=chapter.elite[0] if elite else chapter.player_level,
            BackChapter=following,
            LevelList=entries,
            StarBox=boxes,
            TitleBG=title,
            ItemList=[tonic, tonic + 1],
        )

    def _waves(self, number, level_id, chapter, level, boss):
        """The monsters of a level, by wave."""
        position, last = level_id % 100, level_id % 100 == len(chapter.levels)
        kind = 'last' if last else 'halfway' if boss else 'plain'
        hard = balance.difficulty(level_id, kind)
        elite = level_id >= 20000
        growth = balance.usual_growth if elite else balance.ordinary_growth
        one, two = chapter.crowd if position % 2 else chapter.crowd[::-1]
        leader = chapter.leader if last or elite or not chapter.rival else chapter.rival
        first, second, third = (
            ['common'] * 3,
            ['tough', 'common', 'common', 'common'],
            ['tough', 'tough', 'common', 'common'],
        )
        if number == 1 and not elite:  # the player's team is still growing: 2, then 4, then 5 heroes
            few = {1: (1, 2), 2: (2, 3), 3: (3,), 4: (3, 4), 5: (3, 3)}[position]
            waves = [self._crowd(one, two, ['common'] * size, level, hard, growth) for size in few]
        elif boss:
            waves = [self._crowd(one, two, roles, level, hard, growth) for roles in (first, second)]
        else:
            return [self._crowd(one, two, roles, level, hard, growth) for roles in (first, second, third)]
        if boss:
            role = 'boss' if last and number > 1 else 'leader'
            guards = self._crowd(one, two, ['minion' if role == 'boss' else 'common'] * 2, level, hard, growth)
            waves.append([self.bestiary.monster(leader, level, role, hard, growth)] + guards[:4])
        return waves

    def _crowd(self, one, two, roles, level, hard, growth):
        """Two kinds in turn; five places, the first two in front."""
        return self._place(
            [self.bestiary.monster((one, two)[i % 2], level, role, hard, growth) for i, role in enumerate(roles)]
        )

    @staticmethod
    def _place(ids):
        """Five places, the first two in front."""
        return ids + [0] * (5 - len(ids))

    @staticmethod
    def _drops(number, boss, elite):
        """What a level shows as its rewards. What not every level has comes first: five are in sight."""
        grade = min(3, (number - 1) // 3)
        drops = [302000 + grade, 300001, 300006, 201003, 300007]
        drops += [item for item, first in FORGING.items() if first <= number]
        if boss and number > (1 if elite else 4):
            drops.insert(0, 300016)
        if elite:
            drops.insert(0, 510000 + ELITE_SHARDS[number - 1])
        return drops

    @staticmethod
    def _box(number, box, elite):
        gold = round((5400 + 500 * number) * (1, 1.6, 2.61)[box - 1], -2)
        first = {'Item': 200001, 'Num': int(gold)}
        if box == 1:
            return [first, {'Item': 302000 + min(5, (number - 1) // 2), 'Num': 4 + number}]
        if box == 2:
            return [first, {'Item': 200000, 'Num': 30 + (20 if elite else 0)}, {'Item': 300006, 'Num': 60 * number}]
        return [first, {'Item': 300006, 'Num': 500 + 70 * number}, {'Item': 300016, 'Num': 1}]

    def _material(self, chapter_id, name, scene, weekdays, kind, crowd, leader, drops, heroes):
        event = chapter_id == 403
        title = self.pictures.add(
            60500400 + chapter_id % 100, f'Title/Title_{chapter_id}', 'title', scene=scene, name=name[1]
        )
        poster = None if event else self.pictures.add(
            60500500 + chapter_id % 100, f'Title/Title_{chapter_id}_Event', 'title', scene=scene, name=name[1], event=True
        )
        chapter_name = self.texts.add(f'TID_Chapter_ChapterName_{chapter_id}', *name)
        entries = []
        for position, (player_level, enemy_level) in enumerate(MATERIAL_LEVELS, 1):
            level_id = chapter_id * 100 + position
            hard = balance.difficulty(level_id, 'plain')
            monster = self.bestiary.monster
            growth = balance.ordinary_growth if position == 1 else balance.usual_growth
            # One wave: the reward goes by the share of its health that was taken.
            guards = [monster(guard, enemy_level, 'common', hard, growth) for guard in crowd]
            waves = [self._place([monster(leader, enemy_level, 'leader', hard, growth), *guards])]
            first = max(0, len(drops) - 4) * (position - 1) // (len(MATERIAL_LEVELS) - 1)
            grade = ('一二三四五六'[position - 1], 'I II III IV V VI'.split()[position - 1])
            self._add_level(
                level_id,
                4,
                self.texts.add(f'TID_Level_Name_{level_id}', f'{name[0]}·{grade[0]}阶', f'{name[1]} {grade[1]}'),
                self.texts.add(f'TID_Chapter_Dec_{chapter_id}', '今天开放，材料随难度增加。', 'Open today. Harder means more.'),
                scene,
                waves,
                title,
                [BOSS_MUSIC, 0, 0],
                Lv=player_level,
                OpenTips_LevelUnLock=self.tips_locked,
                EnterCost=1,
                WinCost=9,
                BattleTimes=3,
                DropItem=[200001] + drops[first : first + 4],
                RecommendHeroList=list(heroes),
                LevelBuff=[
                    {
                        'Name': self.texts.add(f'TID_Chapter_Buff_{chapter_id}', '地利', 'Home ground'),
                        'Dec': self.texts.add(
                            f'TID_Chapter_BuffDec_{chapter_id}', '开战时我方攻击提高10%', 'Allies begin with 10% more attack'
                        ),
                    }
                ],
                StarGetBuff=[{'Wave': 1, 'Target': 1, 'ID': self.home_ground, 'Time': 600000, 'BuffLv': 1}],
            )
            entries.append({'ID': position, 'Type': 5 if event else 4, 'Param': level_id})
        self.tables.LChapterConfig.add(
            chapter_id,
            Type=5 if event else 4,
            Sequence=1,
            Name=self.texts.add(f'TID_Chapter_Name_{chapter_id}', '材料', 'Materials'),
            ChapterName=chapter_name,
            UnLock=MATERIAL_LEVELS[0][0],
            LevelList=entries,
            TitleBG=title,
            EventTitleBG=poster,
            OpeningHours=weekdays,
            ItemList=drops[:4],
            InstancingType=0 if event else kind,
            BattleTimes=3,
        )

    def _world_bosses(self):
        for number, (key, scene, level) in enumerate(WORLD_BOSSES, 1):
            level_id = 80000 + number
            name = self.texts.add(f'TID_Level_Name_{level_id}', *self._kind(key).name)
            look = self._kind(key).look()
            title = self.pictures.add(60500600 + number, f'Title/Title_Boss_{number}', 'title', scene=scene, boss=look)
            self._add_level(
                level_id,
                8,
                name,
                self.texts.add(f'TID_Level_Dec_{level_id}', *self._kind(key).about),
                scene,
                [self._place([self.bestiary.monster(key, level, 'world')])],
                title,
                [BOSS_MUSIC, 0, 0],
                EnterCost=1,
                WinCost=0,
                DropItem=[200004, 201003, 200001],
            )

    def _kind(self, key):
        from .monsters import BY_KEY

        return BY_KEY[key]

    def _first_battle(self):
        """The battle of the first login: the founders against the shadow."""
        monster = self.bestiary.monster
        name = self.texts.add('TID_Level_Name_1', '大坩埚之夜', 'The Night of the Crucible')
        dec = self.texts.add(
            'TID_Level_Dec_1', '二十年前，五位奠基者守住了最后一团火。', 'Twenty years ago the five founders held the last fire.'
        )
        waves = [
            self._place([monster('hollow', 1, 'shade'), monster('slagling', 1, 'shade'), monster('moth', 1, 'shade')]),
            self._place(
                [monster('crucible', 1, 'shadow'), monster('hollow', 1, 'shade'), monster('hollow', 1, 'shade')]
            ),
        ]
        self._add_level(1, 11, name, dec, 'volcano', waves, 60500200, [BATTLE_MUSIC, BOSS_MUSIC, 4006], EnterCost=1)

    def _types(self):
        """The battle rules of each kind of level."""

        def add(key, seconds, music=DUEL_MUSIC, scene='hall', **cells):
            row = dict(
                Type=None,
                IsSaveTeam=1,
                AutoBattle=1,
                AutoBattleUnlock=0,
                AutoBattleSwitch=1,
                SpeedIsHide=0,
                PauseIsHide=0,
            )
            row |= cells
            self.tables.LLevelTypeConfig.add(
                key,
                BattleTimeOutSeconds=seconds,
                BackgroundRes=self.scene(scene),
                Music=music,
                ActionPointsOnStart=START,
                **row,
            )

        add(1, 180, BATTLE_MUSIC, 'meadow', Type=1)
        add(2, 180, BATTLE_MUSIC, 'night', Type=2)
        add(3, 150, AutoBattle=0, AutoBattleSwitch=0, PauseIsHide=1)
        add(4, 180, BOSS_MUSIC, 'cave', Type=4)
        add(7, 150, DEEP_MUSIC, 'night', AutoBattleSwitch=0)
        add(8, 120, BOSS_MUSIC, 'volcano', Type=8)
        add(9, 150, DEEP_MUSIC, 'forest', Type=9)
        add(10, 150, AutoBattleSwitch=0)
        add(
            11,
            180,
            BOSS_MUSIC,
            'volcano',
            Type=11,
            IsSaveTeam=0,
            AutoBattle=2,
            AutoBattleSwitch=-1,
            SpeedIsHide=1,
            PauseIsHide=1,
        )
        add(12, 150, AutoBattle=0, AutoBattleSwitch=0, PauseIsHide=1)
        add(13, 150, AutoBattle=0, AutoBattleSwitch=0, PauseIsHide=1)

    def _tower(self):
        """A whole climb pays about as much gold as a day's energy, and its hourglasses pay for sweeping it at once."""
        boxes = {5: 0, 10: 0, 15: 1, 20: 1, 25: 2, 30: 2, 35: 3, 40: 4}
        for floor in range(1, 41):
            if floor in boxes:
                extra = (300004, 1) if floor % 10 else (300016, floor // 10)
                award = self.rewards.add(1400000 + floor, (200000, 10), (300007, 1 + floor // 5), extra)
                self.tables.LDarkSpaceConfig.add(floor, Type=2, Award=award, BoxRes=60805100 + boxes[floor])
            else:
                award = self.rewards.add(1400000 + floor, (200001, 1200 + 40 * floor), (201003, 10 + floor // 2))
                self.tables.LDarkSpaceConfig.add(
                    floor, Type=1, Award=award, Level=29 + floor, Team=1300000 + floor, RobotBase=1300000 + floor
                )
