"""The two instruction boards: errands on which heroes are sent away, battles of the expedition, and the stage quests."""

from .buffs import WAVE, change

TIMED, BATTLE = 1, 2
GOLD, EXPEDITION_COINS, SKILL_POINTS, HERO_EXPERIENCE, HOURGLASS, GLASS_SAND = 200001, 200003, 201003, 201005, 300004, 300006

# Where battle instructions stand on the map, from its middle; the road leads through them in this order.
PLACES = [
    (-222, 236), (0, 290), (222, 262), (216, 92), (-6, 116), (-224, 58),
    (-216, -112), (4, -58), (224, -84), (218, -262), (-4, -236), (-222, -290),
]  # fmt: skip

# Every errand exists once for each of these powers; a player gets those that the mean of his five strongest has reached.
POWERS = (1000, 2000, 3000, 4200, 5800, 8000, 11000)
# By the level of the frame: the share of that power which is asked of each of five heroes, and the minutes.
DEMANDS = (0.3, 0.4, 0.55, 0.7, 0.9)
MINUTES = (20, 40, 60, 120, 240)

TALENT, HERO = 2, 3  # types of conditions
FACTORS = {TALENT: 1.5, HERO: 2.5}
TALENTS = {1: ('坚韧英雄', 'Tenacity heroes'), 2: ('杀戮英雄', 'Slaughter heroes'), 3: ('魔法英雄', 'Magic heroes')}
# Name, line, and who suits it. One wish at the most: with two, every hero would count twice. Few ask for
# a whole talent, or every hero would carry the mark of those who suit another errand.
ERRANDS = [
    ('找回逃走的课桌', 'Catch the Runaway Desks', '它们在走廊里拉帮结派。', 'They have formed a gang in the corridor.', (TALENT, 2)),
    ('护送一锅汤', 'Escort a Soup', '别洒，别喝。', 'Don’t spill it. Don’t drink it.', (HERO, 1001)),
    ('修理会哭的水龙头', 'Mend the Weeping Tap', '也许它只是想聊聊。', 'Perhaps it only wants to talk.', (HERO, 1004)),
    ('清点图书馆的猫', 'Count the Library Cats', '它们不肯站好。', 'They won’t stand still.', None),
    ('替钟楼上弦', 'Wind the Belfry', '往左三百圈。', 'Three hundred turns to the left.', (TALENT, 1)),
    ('采集半夜的蘑菇', 'Midnight Mushrooms', '只要不会说话的。', 'Only those that don’t talk.', None),
    ('打扫爆炸现场', 'Clean up an Explosion', '皮普说他会帮忙。', 'Pip has offered to help.', (HERO, 1016)),
    ('寻找丢失的颜色', 'Look for a Lost Colour', '最后一次出现在码头。', 'Last seen at the docks.', (HERO, 1002)),
    ('给巨像指路', 'Give a Colossus Directions', '说慢一点，说大声一点。', 'Speak slowly, and very loudly.', (HERO, 1021)),
    ('看守一块石头', 'Guard a Stone', '它答应不走。', 'It has promised not to leave.', (TALENT, 3)),
]

# By the level of the frame: each wave's heroes, and their level in per cent of the player's. bench_Boards measures them.
WAVES = (
    [(5, 90)],
    [(4, 85), (5, 90)],
    [(5, 85), (5, 95)],
    [(4, 85), (5, 90), (5, 100)],
    [(5, 85), (5, 90), (5, 100)],
)
OWN, ENEMY, BOTH = 1, 2, 3
# A side's name on a tag, and whether that tag is a gain (1), a loss (2) or neither.
SIDES = {OWN: ('我方', 'Your team', 1), ENEMY: ('敌方', 'Enemies', 2), BOTH: ('双方', 'Both sides', 0)}
FIRST_ICON = 60802000
# Name and line; place, scene and icon; what the place raises, for whom and by how much; recommended heroes.
BATTLES = [
    (
        ('拦路的收费员', 'An Unlicensed Toll', '他连路都是借的。', 'Even the road is borrowed.'),
        ('旧商道', 'The Old Trade Road', 'desert', 0),
        [('attack', OWN, 10)],
        [1002, 1021],
    ),
    (
        ('失控的演习', 'A Drill out of Hand', '木桩开始还手。', 'The dummies have begun to hit back.'),
        ('操练场', 'The Drill Ground', 'meadow', 1),
        [('armour', ENEMY, 40), ('speed', OWN, 10)],
        [1004, 1019, 1011],
    ),
    (
        ('废弃的观测站', 'The Old Observatory', '望远镜里有人在看你。', 'Somebody looks back through the telescope.'),
        ('白霜峰', 'Rime Peak', 'snow', 6),
        [('resistance', ENEMY, 40), ('crit', OWN, 10)],
        [1002, 1010, 1003],
    ),
    (
        ('雨夜的马车', 'A Coach in the Rain', '没有马，没有车夫。', 'No horses and no driver.'),
        ('长夜街', 'Longnight Street', 'night', 5),
        [('dodge', ENEMY, 10), ('healing', OWN, 20)],
        [1004, 1021, 1011],
    ),
    (
        ('冒名的导师', 'The False Tutor', '他布置的作业太少了。', 'He sets far too little homework.'),
        ('地下教室', 'The Cellar Classroom', 'cave', 7),
        [('attack', OWN, 15), ('resistance', ENEMY, 30), ('speed', BOTH, 10)],
        [1011, 1010, 1004],
    ),
    (
        ('山口的篝火', 'Fires on the Pass', '有人在等人。', 'Somebody is waiting for somebody.'),
        ('焦岩山口', 'Cinder Pass', 'volcano', 2),
        [('attack', BOTH, 15)],
        [1001, 1016],
    ),
    (
        ('褪色的前哨', 'The Faded Outpost', '旗子已经看不出颜色。', 'The flag has no colour left.'),
        ('低语林', 'Whispering Wood', 'forest', 3),
        [('healing', OWN, 20), ('crit', ENEMY, 10)],
        [1021, 1004, 1017],
    ),
    (
        ('钟声之后', 'After the Bell', '迟到的人都不见了。', 'All who came late are gone.'),
        ('齿轮广场', 'Cogwheel Square', 'city', 4),
        [('armour', OWN, 40), ('speed', ENEMY, 5)],
        [1001, 1019, 1008],
    ),
]
FIELD_MUSIC, BOSS_MUSIC, DEEP_MUSIC = 1101, 1102, 1103

# What a quest asks, and its quests: successes in one day, and the name.
QUESTS = {
    TIMED: (
        ('派遣成功', 'errands done'),
        [(3, '初试身手', 'First Steps'), (6, '跑腿能手', 'Errand Expert'), (10, '大忙人', 'Busy Bee'), (15, '不知疲倦', 'Tireless')],
    ),
    BATTLE: (
        ('远征获胜', 'battles won'),
        [(3, '斥候', 'Scout'), (6, '开路先锋', 'Trailblazer'), (10, '百战老兵', 'Veteran'), (15, '所向披靡', 'Unstoppable')],
    ),
}


def _level_of(number):
    return 1 + (number - 1) % 5


class Boards:
    def __init__(self, tables, texts, pictures, rewards, book, scenes):
        self.tables, self.texts, self.pictures, self.rewards = tables, texts, pictures, rewards
        self.book, self.scenes = book, scenes

    def write(self):
        for number, errand in enumerate(ERRANDS, 1):
            self._errand(number, *errand)
        for number, battle in enumerate(BATTLES, 1):
            self._battle(number, *battle)
        self._quests()
        for row in (TIMED, BATTLE):
            self.tables.LZCleanerReceiveConfig.add(row)

    def _words(self, event, zh, en, zh_line, en_line):
        return dict(
            EventName=self.texts.add(f'TID_Board_Name_{event}', zh, en),
            EventDes=self.texts.add(f'TID_Board_Des_{event}', zh_line, en_line),
        )

    def _who(self, wish):
        if wish[0] == TALENT:
            return TALENTS[wish[1]]
        name = self.tables.LHeroConfig.rows[wish[1]]['Name']
        return self.texts.chinese(name), self.texts.english(name)

    def _errand(self, number, zh, en, zh_line, en_line, wish):
        level, condition = _level_of(number), None
        if wish:
            factor = FACTORS[wish[0]]
            condition = [{'Type': wish[0], 'Param': [wish[1]], 'AddPro': factor}]
            zh_who, en_who = self._who(wish)
            zh_line += f'<color=#5FE0CF>{zh_who}：战力×{factor}</color>'
            en_line += f' <color=#5FE0CF>{en_who}: power ×{factor}</color>'
        material = (GLASS_SAND, 3 * level) if number % 2 else (SKILL_POINTS, 5 * level)
        cells = dict(
            EventType=TIMED,
            EventLevel=level,
            **self._words(1000 + number, zh, en, zh_line, en_line),
            EventBG=self.pictures.add(60950000 + number, f'Board/Board_Scene_{number}', 'board scene', name=en),
            EventIcon=self.pictures.add(60951000 + number, f'Board/Board_Icon_{number}', 'board icon', name=en),
            ExtraCondition=condition,
            EventParam2=int(number % 3 == 0),
            EventTime=60 * MINUTES[level - 1],
            EventAward=self.rewards.add(130020 + number, (GOLD, 800 * level), material),
            EventExtraAward=self.rewards.add(130000 + number, (HERO_EXPERIENCE, 400 * level), (HOURGLASS, 1)),
        )
        bounds = (0, *POWERS[1:], 10**9)
        for grade, power in enumerate(POWERS):
            self.tables.LZCleanerEventConfig.add(
                1000 + 100 * grade + number,
                EventFightingPower=int(round(power * DEMANDS[level - 1], -1)),
                SuitsPower=[bounds[grade], bounds[grade + 1] - 1],
                **cells,
            )

    def _battle(self, number, words, place, effects, heroes):
        event, level = 2000 + number, _level_of(number)
        zh_place, en_place, scene, icon = place
        self.tables.LZCleanerEventConfig.add(
            event,
            EventType=BATTLE,
            EventLevel=level,
            **self._words(event, *words),
            EventAward=self.rewards.add(130040 + number, (EXPEDITION_COINS, 15 + 10 * level), (GOLD, 1000 + 500 * level)),
            BattleWaves=[{'Heroes': count, 'Level': share} for count, share in WAVES[level - 1]],
            BattleScene=self.scenes[scene],
            BattleMusic=BOSS_MUSIC if level == 5 else DEEP_MUSIC if level > 2 else FIELD_MUSIC,
            BattleMapName=self.texts.add(f'TID_Board_Map_{event}', zh_place, en_place),
            BattleIcon=FIRST_ICON + icon,
            BattleEffects=[self._effect(*effect) for effect in effects],
            BattleHeroes=heroes,
        )

    def _effect(self, attribute, side, percent):
        buff = change(attribute, percent, WAVE, grows=False)
        zh_side, en_side, kind = SIDES[side]
        zh, en = zh_side + buff.zh.format(percent), f'{en_side}: {buff.en.format(percent)}'
        tag = self.texts.add(f'TID_Board_Tag_{attribute}_{side}_{percent}', zh, en)
        return {'Buff': self.book.buff_id(buff), 'Target': side, 'TagText': tag, 'TagType': kind}

    def _quests(self):
        for board, ((zh_goal, en_goal), quests) in QUESTS.items():
            for number, (need, zh, en) in enumerate(quests, 1):
                quest = board * 100 + number
                prize = (HOURGLASS, need // 3) if board == TIMED else (EXPEDITION_COINS, 30 * need)
                self.tables.LZCleanerQuestConfig.add(
                    quest,
                    EventType=board,
                    QuestName=self.texts.add(f'TID_Board_Quest_{quest}', f'{zh}：{zh_goal}{need}次', f'{en}: {need} {en_goal}'),
                    Condition=need,
                    AwardBox=self.rewards.add(130100 + quest, prize, (GOLD, 500 * need)),
                )
