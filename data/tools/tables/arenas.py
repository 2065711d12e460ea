"""The ladder arena, the crown arena and the treasure hunt."""

from .balance import MAX_LEVEL

DIVISIONS = 12


class Arenas:
    def __init__(self, tables, texts, pictures, rewards):
        self.tables, self.texts, self.pictures, self.rewards = tables, texts, pictures, rewards

    def write(self):
        self._fights()
        self._ladder()
        self._crown()
        self._hunt()

    def _fights(self):
        """What a win and a loss pay in both arenas, by the ids in server/Rules/Arenas.h."""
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
                SeasonAwardVisible=int(division < DIVISIONS),  # the page lists the top one by itself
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
            (2, 2, 2, '连胜时再赢2场', 'Win 2 more on a streak'),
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
