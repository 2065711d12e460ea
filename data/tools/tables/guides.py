"""The tutorial: its lessons, and the widgets that they point at."""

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
    (107, 'Gem', 28, 'home', {}, '宝石会发光哦。', 'Gems glow, you know.'),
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
    3701: 'NormalRoot/BabelHome/ResetBut',
    3711: 'NormalRoot/BabelHome/Team',
    3712: 'NormalRoot/BabelHome/Floor',
    3713: 'NormalRoot/BabelHome/ReviveBut',
    3714: 'NormalRoot/BabelHome/Team/AdjustmentBut',
    3731: 'NormalRoot/BabelHome/Floor/Progress',
}


class Guides:
    def __init__(self, tables, texts):
        self.tables, self.texts = tables, texts

    def write(self):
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
