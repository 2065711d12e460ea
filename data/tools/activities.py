"""Activities, missions and the guide's list."""

import calendar

import assets
from heroes import HEROES

NO_LIMIT = 999999999
BANDS = [(1, 1), (2, 2), (3, 3), (4, 10), (11, 50), (51, 100), (101, 200), (201, 500), (501, 1000), (1001, NO_LIMIT)]
# The sign-in calendar: the first month of all, and the years for which it is written.
SIGN_IN_MONTHS = [(2018, 1)] + [(year, month) for year in range(2026, 2032) for month in range(1, 13)]

# What missions count; the server and the rows share these numbers.
DAILY = [
    # goal, need, names, award
    (1, 5, '出门走走', 'Out and About', '通过5次主线关卡', 'Clear main levels 5 times', [(200001, 1200), (201003, 30)]),
    (2, 2, '走点弯路', 'The Hard Way', '通过2次精英关卡', 'Clear elite levels twice', [(200001, 1500), (302001, 5)]),
    (3, 2, '搬运工', 'Porter', '挑战2次材料副本', 'Fight in material dungeons twice', [(300001, 10), (303000, 3)]),
    (4, 3, '喂饱他们', 'Feeding Time', '给英雄升级3次', 'Raise heroes’ levels 3 times', [(302000, 10)]),
    (5, 3, '课后练习', 'Homework', '提升技能3次', 'Raise skills 3 times', [(201003, 50)]),
    (6, 3, '叮叮当当', 'Clink, Clank', '强化装备3次', 'Strengthen equipment 3 times', [(200001, 2000)]),
    (7, 1, '冒个泡', 'A Bubble or Two', '炼金1次', 'Brew once', [(301014, 1)]),
    (8, 3, '切磋', 'A Friendly Match', '在天梯竞技场战斗3次', 'Fight 3 times on the ladder', [(200002, 60)]),
    (9, 2, '远行', 'Far Afield', '完成2次远征', 'Finish 2 expeditions', [(200003, 60)]),
    (10, 1, '寻宝人', 'Treasure Hunter', '派出1支寻宝队', 'Send out a hunting team', [(300004, 2)]),
    (11, 120, '精力充沛', 'Full of Energy', '消耗120点体力', 'Spend 120 energy', [(200000, 20), (201005, 500)]),
    (12, 1, '逛一逛', 'Window Shopping', '在商店购买1次', 'Buy something in a shop', [(200001, 1000)]),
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
    (104, '一天天长大', 'Growing Up', '玩家等级达到%s', 'Reach player level %s', [5, 10, 20, 30, 40, 50, 60], [(200000, 40)]),
    (105, '名师出高徒', 'A Good Teacher', '任一英雄达到%s级', 'Have a hero of level %s', [10, 20, 30, 40, 50, 60], [(302002, 10)]),
    (106, '炼金爱好者', 'Keen Alchemist', '炼金%s次', 'Brew %s times', [1, 10, 30, 80, 200], [(301014, 3)]),
    (107, '群星之下', 'Under the Stars', '英雄星级总和达到%s', 'Stars of all heroes: %s', [8, 15, 30, 60, 100], [(300100, 5)]),
    (108, '爬塔人', 'Tower Climber', '高塔到达第%s层', 'Reach tower floor %s', [5, 10, 20, 30, 40], [(300016, 5)]),
    (109, '竞技新星', 'Rising Fighter', '在天梯获胜%s场', 'Win %s ladder fights', [1, 10, 50, 150], [(200002, 200)]),
    (110, '不走寻常路', 'Off the Path', '通过%s个精英关卡', 'Clear %s elite levels', [3, 10, 25, 50, 88], [(200000, 40)]),
]

SCREEN = 'Assets/Res_Cn/Prefabs/UI2/'
HOME, TEAM_UPGRADE, SETTLEMENT = (
    SCREEN + 'Home/Home',
    SCREEN + 'POP/Other/TeamsUpgrade',
    SCREEN + 'BattleStatistics/SettlementPanel',
)
FORCED = ['LogIn', 'ZhanDou01', 'LianJin', 'RenWu', 'HeCheng', 'ZhanDou02', 'Mail', 'HeCheng2', 'ZhanDou03']
# Offered guides: id, table, player level, how it starts, further rules, the housekeeper's line.
OFFERED = [
    (100, 'Upgrade', 2, 'home', {}, '药水都快过期了，喂给英雄吧？', 'Those tonics won’t keep. Shall we feed a hero?'),
    (101, 'Skill', 3, 'home', {}, '来练一练技能？', 'Time to practise a skill?'),
    (102, 'Arena', 10, 'home', {}, '竞技场开门了，去看看？', 'The arena is open. Shall we look?'),
    (103, 'Star', 6, 'home', {}, '碎片攒够了，能升星呢。', 'Enough chips for another star, I think.'),
    (
        104,
        'Material',
        12,
        'home',
        {'OpenTime': [1, 2, 3, 4, 5, 6, 7]},
        '今天有材料副本开放。',
        'There are materials to be had today.',
    ),
    (105, 'ActivityBalloon', 8, 'keeper', {'OpenActivity': [7]}, '外面在放气球！', 'They are letting balloons go outside!'),
    (106, 'Exterminate', 18, 'home', {}, '远征板上有新指令。', 'New orders on the expedition board.'),
    (107, 'Gem', 28, 'home', {}, '灵核会发光哦。', 'Gems glow, you know.'),
    (108, 'DarkSpace', 30, 'home', {}, '有人说塔顶有灯。', 'They say there’s a light at the top of the tower.'),
    (109, 'ActivityBoss', 20, 'keeper', {'OpenActivity': [3, 4, 5, 6]}, '好大的脚印……', 'What very large footprints…'),
    (110, 'Hurting', 15, 'home', {}, '我找到一张藏宝图。', 'I found a treasure map.'),
    (111, 'Forge', 17, 'home', {}, '锻造炉烧热了。', 'The forge is hot.'),
    (112, 'ZTask', 20, 'home', {}, '有些杂事可以派人去办。', 'There are errands we could send somebody on.'),
    (115, 'LevelStar', 5, 'keeper', {'OpenLevelID': 10105}, '星星可以换奖励的。', 'Stars can be traded for rewards.'),
    (116, 'ZhuangBei', 4, 'home', {}, '装备该打磨了。', 'The equipment could do with some care.'),
    (117, 'NextWave', 2, 'keeper', {}, '要看看怎么进下一波吗？', 'Shall I show you how the next wave begins?'),
    (118, 'HardLevel', 8, 'keeper', {'OpenLevelID': 10105}, '有条更难走的路。', 'There is a harder path.'),
    (119, 'BattleLose', 2, 'lost', {}, '输了也没关系。', 'Losing is all right.'),
    (120, 'LadderRanking', 10, 'home', {}, '王冠竞技场缺一位挑战者。', 'The crown arena wants a challenger.'),
    (121, 'RobAccessories', 16, 'home', {}, '别人的图纸更好看。', 'Other people’s drawings look nicer.'),
    (122, 'BattleSpeed', 8, 'keeper', {}, '战斗可以快一点的。', 'Fights can go faster.'),
]
# The screen objects that guides point at.
ANCHORS = {
    101: 'NormalRoot/Home/JnstanceBut',
    102: 'NormalRoot/Home/ForgeBut',
    103: 'NormalRoot/Home/HeroBut',
    104: 'NormalRoot/Home/TaskBut',
    105: 'NormalRoot/Home/MoreFrame/MailBut',
    106: 'NormalRoot/Home/FatoryBut',
    107: 'NormalRoot/Home/ExpeditionBut',
    108: 'NormalRoot/Home/Event',
    109: 'NormalRoot/Home/JnstanceBut/GuideTips',
    110: 'NormalRoot/Home/MoreBut',
    150: 'PopUpRoot/Chat',
    200: 'NormalRoot/nLevel/Content/btnFanHui',
    201: 'NormalRoot/nLevel/Content/btnXingJiJiangLi',
    212: 'NormalRoot/nLevel/Content/btnWaiFan',
    213: 'NormalRoot/nLevel/Content/btnHuoDong',
    220: 'NormalRoot/nLevel/Content/imgTop',
    302: 'NormalRoot/LevelInformation/Team/AdjustmentBut',
    303: 'NormalRoot/LevelInformation/DeterminePanle/BtnBG/ChallengeBut',
    300: 'NormalRoot/LevelInformation/TopPanle/LeaveBut',
    400: 'NormalRoot/PvEOptions/DetermineBut',
    500: 'PopUpRoot/nJiangLi/btnExit',
}


class Activities:
    def __init__(self, tables, texts, rewards):
        self.tables, self.texts, self.rewards = tables, texts, rewards

    def write(self):
        self._balloon()
        self._rankings()
        self._sign_in()
        self._supply()
        self._missions()
        self._guides()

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
            return [[item, max(1, int(round(count * share, -2 if count > 5000 else 0)))] for item, count in first]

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
        small = [[200001, 28600], [302001, 10], [300001, 30], [201003, 200], [303010, 5]]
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
        hero = next(hero for hero in HEROES if hero.id == 1022)
        ultimate = hero.skills[0]
        self.tables.LActivityLianJinConfig.add(
            70301030,
            Dec=f'活动期间，<color=#ffea01>{hero.name[0]}</color>出现的几率大幅提升！',
            Hero=assets.picture(hero.id, 'figure'),
            aptitude='品质：SSR',
            star_level='初始星级：2星',
            EXName=f'必杀技：{ultimate.zh}',
            EXDec='以自身生命为代价，令流星砸向<color=#ffea01>敌方全体</color>。',
        )

    def _missions(self):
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
        for number, (goal, need, zh, en, zh_line, en_line, award) in enumerate(DAILY, 1):
            award_id = 110101 if number == 1 else self.rewards.add(110100 + number, *award)
            self.tables.LMissionConfig.add(
                1000 + number,
                MissionType=1,
                TargetType=goal,
                TargetNeed=need,
                Award=award_id,
                Name=add(f'TID_Mission_Name_{1000 + number}', zh, en),
                Des=add(f'TID_Mission_Des_{1000 + number}', zh_line, en_line),
            )
        for chain, (goal, zh, en, zh_line, en_line, needs, award) in enumerate(ACHIEVEMENTS):
            for step, need in enumerate(needs):
                mission = 2000 + 20 * chain + step
                if mission == 2000:  # the chips of the hero whom the lesson after it composes
                    award_id = self.rewards.add(100001, (511016, 10), (200001, 1200), (200000, 30))
                elif mission == 2001:
                    award_id = 100000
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
                    Des=add(f'TID_Mission_Des_{mission}', zh_line % need, en_line % need),
                )

    def _guides(self):
        guides = self.tables.LGuideListConfig
        for number, name in enumerate(FORCED, 1):
            guides.add(
                number, NextID=number + 1 if number < len(FORCED) else -1, Type=0, GuideName=f'LGuidePart_{name}'
            )
        for guide, name, level, start, rules, zh, en in OFFERED:
            cells = dict(rules)
            if start == 'home':
                cells |= dict(Open_TriggerUI=HOME, Open_StartStep=1, Open_TriggerUI2=TEAM_UPGRADE, Open_StartStep2=2)
            elif start == 'lost':
                cells |= dict(Open_TriggerUI=SETTLEMENT, Open_StartStep=1)
            guides.add(
                guide,
                NextID=-1,
                Type=1,
                GuideName=f'LGuideOpen_{name}',
                OpenLevel=level,
                OpenSystemText=self.texts.add(f'TID_Guide_Offer_{guide}', zh, en),
                OpenSystemIcon=60960000 if start == 'keeper' else None,
                HousekeeperGuild=int(start == 'keeper'),
                **cells,
            )
        for anchor, path in ANCHORS.items():
            self.tables.LButtonManageConfig.add(anchor, Button=f'UILayer/{path}')
