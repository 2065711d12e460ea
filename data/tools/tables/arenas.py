"""The ladder arena, the crown arena, the instruction boards and the treasure hunt."""

from .balance import MAX_LEVEL

DIVISIONS = 12
# Instructions: names and lines, level of the frame.
TIMED = [
    ('找回逃走的课桌', 'Catch the Runaway Desks', '它们在走廊里结了队。', 'They have formed a gang in the corridor.'),
    ('护送一锅汤', 'Escort a Soup', '别洒，别喝。', 'Don’t spill it. Don’t drink it.'),
    ('修理会哭的水龙头', 'Mend the Weeping Tap', '也许它只是想聊聊。', 'Perhaps it only wants to talk.'),
    ('清点图书馆的猫', 'Count the Library Cats', '它们不肯站好。', 'They won’t stand still.'),
    ('替钟楼上弦', 'Wind the Belfry', '往左三百圈。', 'Three hundred turns to the left.'),
    ('采集半夜的蘑菇', 'Midnight Mushrooms', '只要不会说话的。', 'Only those that don’t talk.'),
    ('打扫爆炸现场', 'Clean up an Explosion', '皮普说他会帮忙。', 'Pip has offered to help.'),
    ('寻找丢失的颜色', 'Look for a Lost Colour', '最后一次出现在码头。', 'Last seen at the docks.'),
    ('给巨像指路', 'Give a Colossus Directions', '说慢一点，说大声一点。', 'Speak slowly, and very loudly.'),
    ('看守一块石头', 'Guard a Stone', '它答应不走。', 'It has promised not to leave.'),
]
BATTLE = [
    ('拦路的收费员', 'An Unlicensed Toll', '他连路都是借的。', 'Even the road is borrowed.'),
    ('失控的演习', 'A Drill out of Hand', '木桩开始还手。', 'The dummies have begun to hit back.'),
    ('废弃的观测站', 'The Old Observatory', '望远镜里有人在看你。', 'Somebody looks back through the telescope.'),
    ('雨夜的马车', 'A Coach in the Rain', '没有马，没有车夫。', 'No horses and no driver.'),
    ('冒名的导师', 'The False Tutor', '他布置的作业太少了。', 'He sets far too little homework.'),
    ('山口的篝火', 'Fires on the Pass', '有人在等人。', 'Somebody is waiting for somebody.'),
    ('褪色的前哨', 'The Faded Outpost', '旗子已经看不出颜色。', 'The flag has no colour left.'),
    ('钟声之后', 'After the Bell', '迟到的人都不见了。', 'All who came late are gone.'),
]
BOARD_QUESTS = [
    (3, '初试身手', 'First Steps'),
    (6, '跑腿能手', 'Errand Expert'),
    (10, '大忙人', 'Busy Bee'),
    (15, '不知疲倦', 'Tireless'),
]


class Arenas:
    def __init__(self, tables, texts, pictures, rewards):
        self.tables, self.texts, self.pictures, self.rewards = tables, texts, pictures, rewards

    def write(self):
        self._fights()
        self._ladder()
        self._crown()
        self._boards()
        self._hunt()

    def _fights(self):
        """What a win and a loss pay in both arenas; the constants name them."""
        self.rewards.add(120701, (200002, 20), (200001, 500))
        self.rewards.add(120702, (200002, 8), (200001, 200))

    def _ladder(self):
        add = self.texts.add
        titles = ('石阶', 'Stone Steps'), ('铜门', 'Brass Gate'), ('银廊', 'Silver Hall'), ('琉璃顶', 'Glass Dome')
        for division in range(1, DIVISIONS + 1):
            tier = (division - 1) // 3
            icon = self.pictures.add(
                60940000 + division,
                f'Arena/Division_{division}',
                'division',
                number=division,
                colour=('#9aa3b5', '#c79a5b', '#c9d2e8', '#7fe0e8')[tier],
            )
            self.tables.LPVPStageConfig.add(
                division,
                StageName=add('TID_PVP_Stage_Name', '第%s段', 'Division %s'),
                StageTitle=add(f'TID_PVP_Stage_Title_{tier}', *titles[tier]),
                StageIcon=icon,
                Score=0 if division == 1 else 100 * (division - 1) + 10 * (division - 1) ** 2,
                Level=division,
                DailyAward=self.rewards.add(
                    120000 + division, (200002, 40 + 20 * division), (200001, 1000 + 400 * division)
                ),
                SeasonAward=self.rewards.add(
                    120100 + division, (200002, 300 + 150 * division), (200000, 20 + 15 * division)
                ),
                SeasonAwardVisible=1,
            )
        bands = [(1, 1), (2, 2), (3, 3), (4, 10), (11, 20), (21, 50), (51, 100), (-1, -1)]
        for number, band in enumerate(bands, 1):
            strength = len(bands) + 1 - number
            self.tables.LPVPRankingConfig.add(
                number,
                Score=list(band),
                SeasonAwardVisible=1,
                DailyAward=self.rewards.add(
                    120200 + number, (200002, 300 + 40 * strength), (200001, 5000 + 1500 * strength)
                ),
                SeasonAward=self.rewards.add(
                    120300 + number, (200002, 2000 + 600 * strength), (200000, 150 + 110 * strength)
                ),
            )
        tasks = [
            (1, 1, 3, '赢得3场', 'Win 3 fights'),
            (1, 1, 5, '赢得5场', 'Win 5 fights'),
            (2, 2, 2, '两次连胜', 'Two winning streaks'),
            (2, 1, 8, '赢得8场', 'Win 8 fights'),
            (3, 3, 3, '连赢3场', 'Win 3 in a row'),
            (3, 3, 5, '连赢5场', 'Win 5 in a row'),
        ]
        for number, (fence, kind, need, zh, en) in enumerate(tasks, 1):
            self.tables.LPVPRewardConfig.add(
                number,
                Name=add(f'TID_PVP_Bounty_{number}', zh, en),
                TargetNeed=need,
                Fence=fence,
                Weight=50,
                TotalWeight=100,
                TargetType=kind,
                CD=60 * fence,
                Award=self.rewards.add(120400 + number, (200002, 40 + 30 * need), (300007, 2 * need)),
            )

    def _crown(self):
        bands = [
            (1, 1),
            (2, 2),
            (3, 3),
            (4, 10),
            (11, 50),
            (51, 100),
            (101, 200),
            (201, 500),
            (501, 1000),
            (1001, 2000),
            (2001, 5000),
            (5001, 9999),
        ]
        for number, band in enumerate(bands, 1):
            strength = len(bands) + 1 - number
            self.tables.LLadderRankingConfig.add(
                number,
                Rank=list(band),
                DailyAwardVisible=1,
                DailyAward=self.rewards.add(
                    120500 + number, (200000, 15 * strength), (200002, 60 * strength), (200001, 2500 * strength)
                ),
            )

    def _boards(self):
        add = self.texts.add
        for kind, entries in ((1, TIMED), (2, BATTLE)):
            for number, (zh, en, zh_line, en_line) in enumerate(entries, 1):
                event = kind * 1000 + number
                level = 1 + (number - 1) % 5
                cells = {}
                if kind == 1:
                    condition = [
                        {'Type': 1, 'Param': [1 + number % 2], 'AddPro': 0.1},
                        {'Type': 2, 'Param': [1 + number % 3], 'AddPro': 0.15},
                    ][: 1 + number % 2]
                    cells = dict(
                        EventBG=self.pictures.add(
                            60950000 + number, f'Board/Board_Scene_{number}', 'board scene', name=en
                        ),
                        EventIcon=self.pictures.add(
                            60951000 + number, f'Board/Board_Icon_{number}', 'board icon', name=en
                        ),
                        EventFightingPower=600 * level * level,
                        ExtraCondition=condition,
                        EventParam2=int(number % 3 == 0),
                        EventExtraAward=self.rewards.add(130000 + number, (201005, 400 * level), (300004, 1)),
                    )
                self.tables.LZCleanerEventConfig.add(
                    event,
                    EventType=kind,
                    EventLevel=level,
                    EventName=add(f'TID_Board_Name_{event}', zh, en),
                    EventDes=add(f'TID_Board_Des_{event}', zh_line, en_line),
                    **cells,
                )
        for board in (1, 2):
            for number, (need, zh, en) in enumerate(BOARD_QUESTS, 1):
                item = 300004 if board == 1 else 200003
                self.tables.LZCleanerQuestConfig.add(
                    board * 100 + number,
                    QuestName=add(f'TID_Board_Quest_{number}', zh, en),
                    Condition=need,
                    AwardBox=self.rewards.add(
                        130100 + board * 100 + number,
                        (item, need if item == 300004 else 60 * need),
                        (200001, 1500 * need),
                    ),
                )
        for row in (1, 2):
            self.tables.LZCleanerReceiveConfig.add(row)

    def _hunt(self):
        """Drawings found by hunting teams; longer hunts find rarer ones."""
        equipment, emblems = list(range(304101, 304105)), list(range(307100, 307104))
        for level in range(1, MAX_LEVEL + 1):
            found = []
            for mode, items in ((1, equipment), (2, emblems)):
                for stage in range(1, 5):
                    for item in items[:stage]:
                        found.append(
                            {
                                'StageType': mode,
                                'StageID': stage,
                                'ItemID': item,
                                'ItemPower': 10 * (1 + item % 10) + level // 10,
                            }
                        )
            self.tables.LTreasureConfig.add(level, SearchBase=20.0, SearchItem=found)
