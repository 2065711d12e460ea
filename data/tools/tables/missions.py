"""Daily missions and achievements."""

from .equipment import UNLOCKED_AT

# What missions count; the server and the rows share these numbers.
DAILY = [
    # goal, need, names, award
    (1, 5, '出门走走', 'Out and About', '通过5次主线关卡', 'Clear main levels 5 times', [(200001, 1200), (201003, 30)]),
    (4, 3, '喂饱他们', 'Feeding Time', '给英雄升级3次', 'Raise heroes’ levels 3 times', [(302000, 10)]),
    (5, 3, '课后练习', 'Homework', '提升技能3次', 'Raise skills 3 times', [(201003, 50)]),
    (6, 3, '叮叮当当', 'Clink, Clank', '强化装备3次', 'Strengthen equipment 3 times', [(300001, 8)]),
    (7, 1, '冒个泡', 'A Bubble or Two', '炼金1次', 'Brew once', [(301014, 1)]),
    (11, 120, '精力充沛', 'Full of Energy', '消耗120点机能', 'Spend 120 energy', [(200000, 20), (201005, 500)]),
]
# Those of features that open later: the feature, and the same.
LATER = [
    (9, 12, 1, '逛一逛', 'Window Shopping', '在商店购买1次', 'Buy something in a shop', [(300007, 2)]),
    (54, 2, 2, '走点弯路', 'The Hard Way', '通过2次精英关卡', 'Clear elite levels twice', [(300007, 3), (302001, 5)]),
    (18, 8, 3, '切磋', 'A Friendly Match', '在天梯竞技场战斗3次', 'Fight 3 times on the ladder', [(200002, 60)]),
    (14, 3, 2, '搬运工', 'Porter', '挑战2次材料副本', 'Fight in material dungeons twice', [(300001, 10), (303000, 3)]),
    (19, 10, 1, '狩猎人', 'Treasure Hunter', '派出1支狩猎队', 'Send out a hunting team', [(300004, 2)]),
    (20, 9, 2, '远行', 'Far Afield', '完成2次远征', 'Finish 2 expeditions', [(200003, 60)]),
]
# Achievements: goal, names, line with the need, steps of needs, awards that grow with the step.
ACHIEVEMENTS = [
    (
        101,
        '踏出校门',
        'Out of the Gate',
        '通过%s个主线关卡',
        'Clear %s main levels',
        [1, 5, 10, 17, 25, 40, 60, 88],
        [(200000, 20)],
    ),
    (
        102,
        '摘星星',
        'Star Picker',
        '在主线获得%s颗星',
        'Earn %s stars in the main story',
        [9, 30, 60, 120, 200, 264],
        [(200000, 30)],
    ),
    (103, '新同学', 'New Classmates', '拥有%s位英雄', 'Have %s heroes', [3, 5, 8, 12, 18, 27], [(301014, 2)]),
    (104, '一天天长大', 'Growing Up', '玩家等级达到%s级', 'Reach player level %s', [5, 10, 20, 30, 40, 50, 60], [(200000, 40)]),
    (105, '名师出高徒', 'A Good Teacher', '任一英雄达到%s级', 'Have a hero of level %s', [10, 20, 30, 40, 50, 60], [(302002, 10)]),
    (106, '炼金爱好者', 'Keen Alchemist', '炼金%s次', 'Brew %s times', [1, 10, 30, 80, 200], [(301014, 3)]),
    (107, '群星之下', 'Under the Stars', '英雄星级总和达到%s', 'Stars of all heroes: %s', [8, 15, 30, 60, 100], [(300100, 5)]),
    (108, '爬塔人', 'Tower Climber', '高塔到达第%s层', 'Reach tower floor %s', [5, 10, 20, 30, 40], [(300016, 5)]),
    (109, '竞技新星', 'Rising Fighter', '在天梯获胜%s场', 'Win %s ladder fights', [1, 10, 50, 150], [(200002, 200)]),
    (110, '不走寻常路', 'Off the Path', '通过%s个精英关卡', 'Clear %s elite levels', [3, 10, 25, 50, 88], [(200000, 40)]),
]


def in_english(line, need):
    """The line with its number; each that can ask for one thing ends with a plural."""
    if need != 1:
        return line % need
    return line.replace('%s times', 'once').replace('%s', 'one').removesuffix('s')


class Missions:
    def __init__(self, tables, texts, rewards):
        self.tables, self.texts, self.rewards = tables, texts, rewards

    def write(self):
        add = self.texts.add
        # Two rewards whose rows others quote.
        self.rewards.add(100000, (200001, 1200), (200000, 30), (300007, 10))
        self.tables.LAwardLevelConfig.rows[100000]['LevelAward'] = [
            {'LevelLower': 1, 'LevelUpper': 999, 'AwardList': [[200001, 1200], [200000, 30], [300007, 10]]}
        ]
        self.tables.LAwardLevelConfig.add(
            110101,
            LevelAward=[
                {'LevelLower': low, 'LevelUpper': high, 'AwardList': [[200001, gold], [201003, points]]}
                for low, high, gold, points in (
                    (1, 45, 1200, 30),
                    (46, 50, 1300, 33),
                    (51, 55, 1400, 36),
                    (56, 60, 1600, 40),
                )
            ],
        )
        for goal, *mission in DAILY:
            self._daily(goal, goal, *mission)
        for feature, goal, need, zh, en, zh_line, en_line, award in LATER:
            level = UNLOCKED_AT[feature]  # also their order, behind the others
            line = f'{zh_line}（{level}级开放）', f'{en_line} (from level {level})'
            self._daily(100 + level, goal, need, zh, en, *line, award)
        for chain, (goal, zh, en, zh_line, en_line, needs, award) in enumerate(ACHIEVEMENTS):
            for step, need in enumerate(needs):
                mission = 2000 + 20 * chain + step
                if mission == 2000:  # the chips of the hero whom the lesson after it composes
                    award_id = self.rewards.add(100001, (511016, 10), (200000, 30))
                elif mission == 2001:
                    award_id = self.rewards.add(102001, (300007, 10), (200000, 30))
                else:
                    award_id = self.rewards.add(
                        100000 + mission,
                        *[(item, count * (step + 1)) for item, count in award],
                        (200001, 2000 * (step + 1)),
                    )
                self.tables.LMissionConfig.add(
                    mission,
                    MissionType=2,
                    TargetType=goal,
                    TargetNeed=need,
                    Award=award_id,
                    Name=add(f'TID_Mission_Name_{2000 + 20 * chain}', zh, en),
                    Des=add(f'TID_Mission_Des_{mission}', zh_line % need, in_english(en_line, need)),
                )

    def _daily(self, number, goal, need, zh, en, zh_line, en_line, award):
        self.tables.LMissionConfig.add(
            1000 + number,
            MissionType=1,
            TargetType=goal,
            TargetNeed=need,
            Award=110101 if number == 1 else self.rewards.add(110100 + number, *award),
            Name=self.texts.add(f'TID_Mission_Name_{1000 + number}', zh, en),
            Des=self.texts.add(f'TID_Mission_Des_{1000 + number}', zh_line, en_line),
        )
