"""The tutorial: the list of its guides, and the widgets that they point at. The steps are in lessons.py and offers.py."""

from . import lessons, steps
from .offers import OFFERS

START_ICON = 60960000

# By layer and screen: the path of each anchor below it.
ANCHORS = {
    'NormalRoot/Home': {
        101: 'JnstanceBut',
        102: 'ForgeBut',
        103: 'HeroBut',
        104: 'TaskBut',
        105: 'MoreFrame/MailBut',
        106: 'FatoryBut',
        107: 'ExpeditionBut',
        108: 'Event',
        109: 'JnstanceBut/GuideTips',
        110: 'MoreBut',
    },
    'PopUpRoot': {150: 'Chat'},
    'NormalRoot/nLevel/Content': {
        200: 'btnFanHui',
        201: 'btnXingJiJiangLi',
        212: 'btnWaiFan',
        213: 'btnHuoDong',
        220: 'imgTop',
        **{1000000 + chapter: f'ScrollView/Content/{chapter}' for chapter in (101, 102, 201)},
        **{1000000 + level: f'ScrollViewInfo/Content/{level}' for level in (*range(10101, 10106), 10205, 20101)},
    },
    'NormalRoot/LevelInformation': {
        302: 'Team/AdjustmentBut',
        303: 'DeterminePanle/BtnBG/ChallengeBut',
        300: 'TopPanle/LeaveBut',
        310: 'Evaluate',
        311: 'Rewards',
    },
    'NormalRoot/PvEOptions': {
        400: 'DetermineBut',
        401: 'CancelBut',
        410: 'NewCorps',
        **{3000000 + int(card[2:]): f'AllHero/All/{card}' for card in ('1@1001', '2@1002', '3@1004', '3@1016', '1@1021')},
    },
    'PopUpRoot/nJiangLi': {
        500: 'btnExit',
        501: 'Content/GameObject',
        502: 'Content/GameObject/ExpeditionStageRewardItem1/Button',
    },
    'NormalRoot/BattleUI': {
        602: 'Panel/Panel_Middle/Automatic',
        603: 'Panel/Panel_Middle/Automatic',
        604: 'Panel/Panel_Middle/Clearance',
        620: 'Panel/Panel_Middle/Speed',
        630: 'Panel/Panel_Middle/SpellLane',
        640: 'Panel',
    },
    'NormalRoot/SettlementPanel': {750: 'LeaveBut'},
    'NormalRoot/AlchemyHome': {800: 'LeaveBut', 801: 'Frame/Item1/But'},
    'NormalRoot/LiangJin': {900: 'Content/btnFanHui', 901: 'Content/btnYiCi', 1000: 'yiCi/btnBack', 1003: 'yiCi/SquareHero2'},
    'NormalRoot/StudentsRegister/Content': {
        1100: 'imgTop',
        1101: 'btnFanHui',
        **{card: f'ScrollView/Content/{card % 10000}' for card in (2001001, 2001002, 2011016, 2011021)},
    },
    'NormalRoot/CardUpgrade': {
        1300: 'LeaveBut',
        1301: 'Attribute/UpgradeBut',
        1302: 'Attribute/SkillBut',
        1303: 'EquipmentBut',
        1304: 'UpStarBut',
        1305: 'GemBut',
        1401: 'Equipment1/1',
        1407: 'Equipment1/7',
        1411: 'EquipmentDataPlane/Down/UpDown/RightBut',
        1420: 'Equipment1/2',
        2401: 'Star',
        2402: 'EXPProps/Frame/EXPProp1',
        2501: 'Skill',
        2601: 'Consume/DetermineBut',
        2602: 'Consume/ChangeBut',
        2701: 'Gem/ChangeBtn',
        2711: 'Gem/Frame',
    },
    'NormalRoot/Mission': {
        1500: 'LeaveBut',
        1501: 'Title',
        1502: 'AchievementBut',
        4012000: 'AchievementScroll View/Viewport/Content/2000/ReceiveBut',
    },
    'PopUpRoot/AwardBox': {1600: 'BGBut'},
    'PopUpRoot/TeamsUpgrade': {1700: 'Frame/Exit'},
    'NormalRoot/Shop': {1800: 'LeaveBut'},
    'PopUpRoot/HeroInfoShow': {2100: 'Button_Exit', 2110: 'Frame/Skill'},
    'NormalRoot/Mail': {2200: 'Title', 2201: 'Scroll View/Viewport/Content/100', 2202: 'LeaveBut'},
    'PopUpRoot/MailInterface': {2251: 'MailButton'},
    'PopUpRoot/GemCtrlSelectType': {2720: 'ShapeBut'},
    'NormalRoot/GemCtrl': {2730: 'Frame/Gem1', 2731: 'ModeBut'},
    'NormalRoot/FactoryHome': {3005: 'ScrollViewInfo/Content/Terminal'},
    'NormalRoot/ZCHome/ScrollViewInfo/Content': {
        3105: 'Wrestling',
        3115: 'Finding',
        3120: 'HuntingWP',
        3125: 'Exterminate',
        3130: 'BlackRoom',
        3135: 'Holy',
        3140: 'PuriftAction',
    },
    'NormalRoot/EventHome': {3200: 'Title', 3204: 'Scroll View/Viewport/Content/3', 3207: 'Scroll View/Viewport/Content/7'},
    'NormalRoot/ArenaHome': {
        3301: 'MatchBut',
        3302: 'RuleBut',
        3303: 'ShopBut',
        3304: 'RecordBut',
        3305: 'TopBut',
        3320: 'Score',
        3321: 'Division',
    },
    'NormalRoot/HuntingHome': {3401: 'Title', 3405: 'Hunt/StartBut', 3420: 'Snatch/304101'},
    'NormalRoot/HuntingFind': {3460: 'Roster'},
    'NormalRoot/HuntingSnatch': {3481: 'RefreshBut', 3482: 'List', 3483: 'List/Content/TargetPre1'},
    'NormalRoot/Forge': {3511: 'EquipScroll View/Viewport/Content/1/CreateBut'},
    'NormalRoot/ForgeOperate': {3551: 'TargetBut', 3552: 'Rewards', 3553: 'Team'},
    'NormalRoot/ExpeditionHome': {3601: 'AcceptBut', 3602: 'Cost', 3610: 'Map'},
    'NormalRoot/BabelHome': {
        3701: 'ResetBut',
        3711: 'Team',
        3712: 'Floor',
        3713: 'ReviveBut',
        3714: 'Team/AdjustmentBut',
        3731: 'Floor/Progress',
    },
    'NormalRoot/CleanHome': {3801: 'Counters', 3802: 'StageBut', 3810: 'List', 3811: 'List/Content/ItemPre1/StartBut'},
    'NormalRoot/CrownArenaHome': {3901: 'AtkTroopsBut', 3902: 'DefTroopsBut', 3903: 'AwardBut'},
    'NormalRoot/BalloonGame': {4001: 'UI/Score_Max', 4002: 'UI/FightBut', 4011: 'UI/Bunch'},
    'NormalRoot/MiniGameRdClear': {4051: 'BtnGo'},
}


def starts(first):
    """The screens that begin a weak guide by themselves, read from its first step; none: only the housekeeper does."""
    if first['Trigger'] == steps.READY:
        return dict(Open_TriggerUI=steps.HOME, Open_StartStep=1)  # a new level fetches nobody home
    return {} if first['TriggerUI'] == steps.HOME else dict(Open_TriggerUI=first['TriggerUI'], Open_StartStep=1)


def write(tables):
    def add(guide, name, rows, **cells):
        tables.LGuideListConfig.add(guide, GuideName=name, **cells)
        steps.write(tables.named('LGuide_*', name), guide, rows)

    chain = lessons.chain(tables)
    for guide, (name, rows) in enumerate(chain.items(), 1):
        add(guide, f'LGuidePart_{name}', rows, Type=0, NextID=guide + 1 if guide < len(chain) else -1)
    for guide, name, rows, level, rules in OFFERS:
        screens = starts(rows[0].cells)
        offer = dict(OpenSystemText=f'TID_Guide_Offer_{guide}', OpenSystemIcon=START_ICON, HousekeeperGuild=int(not screens))
        add(guide, f'LGuideOpen_{name}', rows, Type=1, OpenLevel=level, **offer, **rules, **screens)
    for root, below in ANCHORS.items():
        for anchor, path in below.items():
            tables.LButtonManageConfig.add(anchor, Button=f'UILayer/{root}/{path}')
