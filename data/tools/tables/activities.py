"""The activities: balloon game, ranking rewards, sign-in and supply."""

import calendar

from . import assets
from .events import DRAW_POSTER, FEATURED, GOLD, SKILL_POINTS
from .heroes import HEROES

NO_LIMIT = 999999999
BANDS = [(1, 1), (2, 2), (3, 3), (4, 10), (11, 50), (51, 100), (101, 200), (201, 500), (501, 1000), (1001, NO_LIMIT)]
# The sign-in calendar: the first month of all, and four years, which the game repeats before and after.
SIGN_IN_MONTHS = [(2018, 1)] + [(year, month) for year in range(2026, 2030) for month in range(1, 13)]


class Activities:
    def __init__(self, tables, texts, rewards):
        self.tables, self.texts, self.rewards = tables, texts, rewards

    def write(self):
        self._balloon()
        self._rankings()
        self._sign_in()
        self._supply()
        self._draw_poster()

    def _balloon(self):
        for kind, (name, grade, speed, size) in enumerate(
            (
                ('green', 10, 6, 1.6),
                ('blue', 20, 7, 1.3),
                ('purple', 30, 8, 1),
                ('orange', 40, 9, 0.8),
                ('red', 50, 10, 0.5),
            ),
            1,
        ):
            self.tables.LActivityBalloonPropertyConfig.add(
                kind, Id3=60803999 + kind, BalloonGrade=grade, BalloonName=name, BalloonSpeed=speed, Size=size
            )
        for row, (first, last, kinds, number, speed) in enumerate(
            (
                (0, 30, 3, 3, 1),
                (31, 60, 4, 3, 1.2),
                (61, 90, 5, 4, 1.4),
                (91, 120, 5, 4, 1.6),
                (121, 180, 5, 5, 1.8),
                (181, 240, 5, 5, 1.9),
                (241, 300, 5, 5, 2),
            ),
            1,
        ):
            self.tables.LActivityBalloonStartRuleConfig.add(
                row,
                GameTime=[first, last],
                BalloonKind=list(range(1, kinds + 1)),
                AppearTime=1500,
                AppearNumber=number,
                Speed=speed,
            )
        for stage, award in enumerate(
            ([(200001, 3000), (201003, 30)], [(200001, 6000), (301014, 1)], [(200000, 30), (300007, 5)]), 1
        ):
            self.tables.LActivityBalloonQuestConfig.add(
                stage, Condition=stage, AwardBox=self.rewards.add(140199 + stage, *award)
            )

    def _rankings(self):
        shares = [1, 0.8, 0.65, 0.5, 0.4, 0.3, 0.22, 0.16, 0.11, 0.07]

        def prizes(first, share):
            """Who only takes part is among the first fifty: gold and skill points fall off faster than the rest."""
            counts = [(item, count * (share**3 if item in (GOLD, SKILL_POINTS) else share)) for item, count in first]
            return [[item, int(round(count, -2)) if count > 1000 else max(1, round(count))] for item, count in counts]

        for row, (band, share) in enumerate(zip(BANDS, shares), 1):
            award = prizes([(200001, 48000), (201003, 1600), (200004, 2000)], share)
            self.tables.LActivityBalloonAwardConfig.add(
                row,
                Ranking=list(band),
                AwardListDisplay=int(row <= 7),
                AwardList=award,
                AwardMail=2000 + row,
                Award=self.rewards.add(140299 + row, (200004, int(500 * share) + 20)),
            )
            for kind, first_id, shown, first in (
                (1, 1, 9, [(200001, 48000), (201003, 4800), (200004, 1000)]),
                (2, 100, 8, [(200001, 256000), (201003, 25600), (200004, 8000)]),
            ):
                info = self.texts.add(
                    f'TID_Data_ActivityBossAward_AwardInfo_{kind}',
                    ('每日排名', '每周排名')[kind - 1],
                    ('Daily ranking', 'Weekly ranking')[kind - 1],
                )
                self.tables.LActivityBossAwardConfig.add(
                    first_id + row - 1,
                    AwardType=kind,
                    Ranking=list(band),
                    AwardListDisplay=int(row <= shown),
                    AwardInfo=info,
                    AwardList=prizes(first, share),
                    AwardMail=2000 + 100 * kind + row,
                )
            self.tables.LActivityRankingAwardConfig.add(
                row,
                Ranking=[row],
                AwardListDisplay=1,
                AwardMail=2300 + row,
                AwardList=prizes([(301014, 50), (502132, 10), (200001, 2000000), (201003, 50000)], share),
            )

    def _sign_in(self):
        """Each month the same rhythm: small gifts, something better every fifth day."""
        small = [[200001, 28600], [302001, 10], [300001, 30], [200004, 150], [303010, 5]]
        better = [[501035, 1], [301014, 3], [300100, 5], [200000, 100], [501100, 1], [502131, 1]]
        key = 0
        for year, month in SIGN_IN_MONTHS:
            for day in range(1, calendar.monthrange(year, month)[1] + 1):
                key += 1
                award = small[(day - 1) % 5] if day % 5 and day != 3 else better[day // 5 % 6]
                self.tables.LActivitySignInConfig.add(key, Type=1, Year=year, Month=month, Times=day, Award=award)
            key += 1
            self.tables.LActivitySignInConfig.add(
                key, Type=2, Year=year, Month=month, Times=7, Award=[301015, 1 + month % 2]
            )

    def _supply(self):
        self.tables.LActivitySupplyConfig.add(
            1,
            SupplementCost=[
                {'SupplementNum': number, 'Item': 200000, 'Cost': cost} for number, cost in enumerate((50, 100, 180), 1)
            ],
            GetAward1=[
                {'ID': number, 'StarTime': first, 'EndTime': last, 'Award': [201002, energy]}
                for number, (first, last, energy) in enumerate(((12, 14, 60), (18, 20, 90), (21, 23, 120)), 1)
            ],
        )

    def _draw_poster(self):
        hero = next(hero for hero in HEROES if hero.id == FEATURED)
        ultimate = hero.skills[0]
        cells = {
            'Dec': (
                f'活动期间，<color=#ffea01>{hero.name[0]}</color>出现的几率大幅提升！',
                f'While the event lasts, <color=#ffea01>{hero.name[1]}</color> appears far more often!',
            ),
            'aptitude': ('品质：SSR', 'Grade: SSR'),
            'star_level': ('初始星级：2星', 'Starts with 2 stars'),
            'EXName': (f'必杀技：{ultimate.zh}', f'Ultimate: {ultimate.en}'),
            'EXDec': (
                '以自身生命为代价，令流星砸向<color=#ffea01>敌方全体</color>。',
                'Pays with her own health to bring meteors down on <color=#ffea01>all enemies</color>.',
            ),
        }
        # The row has the shown texts themselves, as a server would send them; the English stands beside the Chinese.
        for column, words in cells.items():
            self.texts.add(f'TID_Server_Draw_{column}', *words)
        self.tables.LActivityLianJinConfig.add(
            DRAW_POSTER,
            Hero=assets.picture(hero.id, 'figure'),
            **{column: chinese for column, (chinese, _) in cells.items()},
        )
