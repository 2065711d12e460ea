"""The constants row, and small tables of texts: errors, rules, names, forbidden words, the housekeeper."""

from .defaults import NUMBERS

SKILL_TYPES = {
    1: ('必杀技', 'Ultimate'),
    2: ('特技', 'Special'),
    3: ('普通攻击', 'Attack'),
    4: ('天赋', 'Gift'),
    5: ('触发技', 'Trigger'),
    6: ('光环', 'Aura'),
    7: ('精通', 'Mastery'),
    8: ('强化', 'Strengthening'),
    9: ('被动', 'Passive'),
    10: ('技能', 'Skill'),
    11: ('技能', 'Skill'),
}

# Features that the level-up screen announces.
ANNOUNCED = [
    (2, 'star', '技能', 'Skills', '提升英雄的技能', 'Raise your heroes’ skills'),
    (3, 'sword', '装备', 'Equipment', '强化六件装备', 'Strengthen six pieces'),
    (9, 'shop', '商店', 'Shop', '每天都有新货', 'New stock every day'),
    (45, 'bolt', '战斗加速', 'Battle Speed', '战斗可以快一点', 'Fights can go faster'),
    (54, 'crossed', '精英关卡', 'Elite Levels', '掉落英雄碎片', 'They drop hero shards'),
    (5, 'sun', '升星', 'Stars', '用碎片给英雄升星', 'Shards raise a hero’s stars'),
    (46, 'tower', '历练', 'Trials', '竞技场开放', 'The arenas open'),
    (14, 'ore', '材料副本', 'Materials', '每天不同的材料', 'Different materials each day'),
    (19, 'chest', '狩猎', 'Treasure Hunt', '派队伍去狩猎', 'Send teams on the hunt'),
    (50, 'sword', '掠取', 'Snatch', '从别人的队伍手里夺图纸', 'Win blueprints from other teams'),
    (17, 'anvil', '锻造炉', 'Forge', '用图纸熔炼', 'Smelt blueprints into materials'),
    (20, 'flag', '远征', 'Expedition', '接取战斗指令', 'Take battle orders'),
    (32, 'tasks', '派遣', 'Errands', '派遣英雄办事', 'Send heroes on errands'),
    (39, 'gem', '宝石', 'Gems', '为英雄镶嵌宝石', 'Equip your heroes with gems'),
    (33, 'tower', '高塔', 'Tower', '一层一层往上爬', 'Floor after floor'),
]

ERRORS = {
    1: ('账号或密码不正确', 'Wrong account or password'),
    2: ('这里还没有角色', 'No character here yet'),
    3: ('这个名字已经有人用了', 'This name is taken'),
    4: ('登录超时，请重试', 'Login timed out, try again'),
    5: ('还没有开放', 'Not open yet'),
    6: ('材料或货币不足', 'Not enough materials or money'),
    7: ('条件还没有满足', 'Requirement not met'),
    8: ('内容已变化，请重试', 'Something has changed, try again'),
    9: ('账号已被封停', 'This account is banned'),
    10: ('今天的次数已用完', 'Limit reached for today'),
    11: ('这个名字不能使用', 'This name is not allowed'),
    12: ('账号已在别处登录', 'Logged in elsewhere'),
    13: ('服务器开小差了，请重试', 'The server stumbled, try again'),
    14: ('背包已满', 'The bag is full'),
    15: ('已经领取过了', 'Already claimed'),
    16: ('客户端版本过旧，请更新', 'This client is too old, please update'),
    17: ('有东西已达上限，请先用掉或卖掉一些', 'Something is full; use or sell some first'),
    106: ('等级不足', 'Your level is too low'),
    108: (
        f'名字太长，最多{NUMBERS["rname_long"]}个汉字',
        f'The name is too long: {2 * NUMBERS["rname_long"]} letters at most',
    ),
    109: ('名字含有不当词语', 'The name contains words that are not allowed'),
    110: ('钻石不足，无法改名', 'Not enough diamonds to rename'),
    111: ('还没有拥有这个头像', 'This portrait is not yours yet'),
    130: ('这件物品现在不能使用', 'This item cannot be used now'),
    140: ('没有这个礼包码', 'There is no such gift code'),
    501: ('服务器已关闭', 'The server is closed'),
    610: ('货架已刷新', 'The shelf has been renewed'),
    800: ('竞技场现在不开放', 'The arena is closed now'),
    1500: ('世界首领每天12点至22点出现', 'The boss is there from 12:00 to 22:00'),
    1604: ('没有重置次数了', 'No resets left'),
}

RULES = {
    1: (
        ('指令规则', 'Orders'),
        [
            (
                ('战斗指令', 'Battle orders'),
                (
                    '在远征地图上花金币接取，每天接得越多越贵。出战消耗轴心，要连续击败每一波敌人；失败后指令保留，可以再战。',
                    'Buy them with gold on the expedition map: the more you buy in a day, the dearer they get. A fight '
                    'costs axles, and you must beat every wave. If you lose, the order stays.',
                ),
            ),
            (
                ('派遣指令', 'Errands'),
                (
                    '消耗驱动力，派出至多五位英雄。他们回来之前不能再被派遣，但仍可出战。脉冲溶剂能让他们立刻回来。',
                    'Spend action power to send up to five heroes. While away they can still fight, but not run another errand. '
                    'Hourglasses bring them back at once.',
                ),
            ),
            (
                ('胜率与宝物', 'Odds and treasure'),
                (
                    '英雄的战力越高，胜率越高，符合条件的英雄更有优势。胜率达到100%后，再加入的英雄会去寻找宝物。',
                    'Stronger heroes raise the odds, the more so if they suit the errand. Once success is certain, '
                    'further heroes look for treasure.',
                ),
            ),
            (
                ('阶段任务', 'Stage quests'),
                (
                    '每次成功都计入当天的阶段任务。任务与接取费用每天5点重置，已接取的指令保留。',
                    'Every success counts for the day’s stage quests. Quests and prices reset at 5:00; your orders stay.',
                ),
            ),
        ],
    ),
    2: (
        ('天梯规则', 'Ladder'),
        [
            (('时间', 'Hours'), ('每天9点至22点开放。', 'Open each day from 9:00 to 22:00.')),
            (('匹配', 'Matching'), ('与实力相近的对手战斗。', 'You meet rivals of similar strength.')),
            (('荣誉', 'Honour'), ('胜利获得荣誉，失败失去荣誉。', 'Wins earn honour, losses cost some.')),
            (('连胜', 'Streaks'), ('连胜有额外荣誉。', 'Winning streaks earn extra honour.')),
            (('每日奖励', 'Daily rewards'), ('每天22点按磁极发放奖励，巅峰按名次。', 'Rewards are paid daily at 22:00: by division, and at the peak by rank.')),
            (('赛季', 'Season'), ('赛季结束时也按磁极发放奖励，巅峰按名次。', 'Season rewards are paid in the same way when a season ends.')),
        ],
    ),
    3: (
        ('狩猎规则', 'Treasure Hunt'),
        [
            (('出发', 'Setting out'), ('派出至多五位英雄，十二小时后归来。这期间他们可以照常出战。', 'Send up to five heroes for twelve hours. They can still fight meanwhile.')),
            (('战力', 'Power'), ('战力越高，金币和技能点越多，直到上限。', 'A stronger team brings more gold and skill points, up to a limit.')),
            (('图纸', 'Blueprints'), ('每次带回一张图纸。', 'Each hunt finds one.')),
            (('掠取', 'Snatching'), ('消耗磁能，挑战别人的队伍。获胜必得一张图纸，较强的对手还可能多给几张。', 'Spend vigour to attack another team. A win always brings a blueprint, and stronger teams may carry more.')),
            (('防守', 'Guarding'), ('你的队伍最多会遇到三次掠夺。每输一次损失两成收获，图纸不会被抢。', 'Your team may be raided up to three times. Each defeat costs a fifth of the haul, but never the blueprint.')),
            (('记录', 'Log'), ('记录里写着谁抢过你，你又抢过谁。', 'The logs tell who raided whom.')),
        ],
    ),
    6: (
        ('首领规则', 'Boss Rules'),
        [
            (('时间', 'Hours'), ('每天12点至22点可以挑战首领。', 'The boss can be fought each day from 12:00 to 22:00.')),
            (('次数', 'Tries'), ('每天可挑战5次，不消耗机能。', 'You have five tries a day, and they cost no energy.')),
            (
                ('排名', 'Rankings'),
                ('日榜比较单场最高伤害，周榜比较本周伤害总和。', 'The daily ranking counts your best fight, the weekly one your total damage.'),
            ),
            (
                ('奖励', 'Rewards'),
                ('日榜奖励每天22点、周榜奖励周日22点通过邮件发放。', 'Rewards come by mail at 22:00: daily, and on Sunday for the week.'),
            ),
        ],
    ),
    7: (
        ('气球规则', 'Balloon Rules'),
        [
            (('得分', 'Points'), ('戳破气球得10至50分，越小的气球分越高。', 'A popped balloon brings 10 to 50 points: the smaller, the better.')),
            (
                ('生命与时间', 'Lives and time'),
                (
                    '每局{ActivityBalloon_Time}秒，有{ActivityBalloon_Fault}条生命，飞走一个就扣一条。'.format(**NUMBERS),
                    'A game has {ActivityBalloon_Time} seconds and {ActivityBalloon_Fault} lives; each balloon that gets away takes one.'.format(**NUMBERS),
                ),
            ),
            (('排名', 'Ranking'), ('次数不限，按当天的最高分排名。', 'Play as often as you like: your best score of the day is ranked.')),
            (
                ('奖励', 'Rewards'),
                (
                    '每天{ActivityBalloon_ResetTime[0]}点结算，排名奖励通过邮件发放。'.format(**NUMBERS),
                    'The day ends at {ActivityBalloon_ResetTime[0]}:00, and the reward for your rank comes by mail.'.format(**NUMBERS),
                ),
            ),
        ],
    ),
    8: (
        ('高塔规则', 'Tower Rules'),
        [
            (('楼层', 'Floors'), ('击败守卫或打开宝箱后进入下一层。', 'Beat the guards or open the chest to go up.')),
            (('生命', 'Health'), ('生命与能量带入下一场战斗，守卫也一样。', 'Health and charge carry over, for the guards too.')),
            (('倒下', 'The fallen'), ('倒下的英雄要等到重置才能再次出战。', 'A hero who falls stays out until the next reset.')),
            (('重置', 'Reset'), ('每天可以回到第1层一次，英雄全部恢复。', 'Once a day you may start over, with all heroes healed.')),
            (('扫荡', 'Sweep'), ('通过第6层以后，低层由英雄自行探索。', 'Once floor 6 is cleared, your heroes sweep the lower floors by themselves.')),
            (('加速', 'Speed'), ('脉冲溶剂缩短扫荡时间。', 'Hourglasses shorten a sweep.')),
            (('奖励', 'Rewards'), ('越高越丰厚。', 'The higher, the better.')),
        ],
    ),
    9: (
        ('冠位奖励', 'Crown Rewards'),
        [
            (('结算', 'When'), ('每天21点按名次发放。', 'Rewards are paid daily at 21:00, by rank.')),
            (('发放', 'How'), ('奖励通过邮件送达。', 'Rewards come by mail.')),
            (('新高', 'New best'), ('刷新最高名次可获得金币。', 'A new best rank brings gold.')),
        ],
    ),
}

NAMES = (
    [('银', 'Sil'), ('夜', 'Nox'), ('晨', 'Dav'), ('小', 'Lil'), ('琉', 'Gla'), ('风', 'Wyn'), ('星', 'Ast'), ('墨', 'Ink')],
    [('露', 'va'), ('羽', 'ru'), ('火', 'em'), ('尘', 'da'), ('叶', 'lo'), ('砂', 'sa'), ('月', 'mi'), ('石', 'to')],
    [('儿', 'n'), ('客', 'r'), ('子', 's'), ('匠', 'k'), ('声', 'l'), ('歌', 'x'), ('影', 't'), ('光', 'y')],
)
# In small letters, whose capitals are found, too. A blank is where a word begins or ends: Badminton and Yamashita may play.
FORBIDDEN = ['管理员', '客服', '系统公告', ' admin', 'moderator', 'fuck', ' shit ', 'bullshit', '傻逼', '操你妈', '他妈的']

TALK = [
    ('欢迎回来，茶还是热的。', 'Welcome back. The tea is still warm.'),
    ('今天的天空少了一点蓝，你发现了吗？', 'The sky has a little less blue today. Did you notice?'),
    ('皮普又在屋顶上开了个天窗。', 'Pip has made another skylight.'),
    ('请不要喂门房石头，他会当真。', 'Don’t feed pebbles to the porter. He takes it to heart.'),
    ('扫地的时候我捡到一颗星星，是你的吗？', 'I swept up a star. Is it yours?'),
    ('图书馆的猫涨到十一只了。', 'The library is up to eleven cats.'),
    ('机能满了就出去走走吧。', 'When your energy is full, take a walk.'),
    ('锅炉房说，那不是烟，是雾。', 'The boiler room says it isn’t smoke, it’s fog.'),
]


class Constants:
    def __init__(self, tables, texts, pictures):
        self.tables, self.texts, self.pictures = tables, texts, pictures

    def write(self):
        add = self.texts.add
        icons = {
            sign: self.pictures.add(
                60961000 + number, f'Icon/Feature/Feature_{sign.capitalize()}', 'icon', sign=sign, colour='#f2c14e'
            )
            for number, sign in enumerate(sorted({entry[1] for entry in ANNOUNCED}), 1)
        }
        mails = [
            self.pictures.add(60962000 + kind, f'Icon/Mail/Mail_{kind}', 'icon', sign='mail', colour=colour)
            for kind, colour in ((1, '#4a90e2'), (2, '#f2c14e'), (3, '#e4572e'))
        ]
        self.pictures.add(60960000, 'Icon/Guide/Guide_Start', 'icon', sign='play', colour='#f2c14e')
        hunts = [
            ('整理行装', 'Packing'),
            ('穿过草地', 'Crossing the meadow'),
            ('发现脚印', 'Footprints!'),
            ('正在挖掘', 'Digging'),
            ('满载而归', 'On the way home'),
        ]
        searching = []
        for stage, minutes in enumerate((120, 240, 480, 720), 1):
            length = minutes * 60
            for part, (zh, en) in enumerate(hunts):
                searching.append(
                    {
                        'StageID': stage,
                        'SearchTimeLower': length * part // 5 + (part > 0),
                        'SearchTimeUpper': length * (part + 1) // 5,
                        'Des': add(f'TID_Hunt_Part_{part + 1}', zh, en),
                    }
                )
        self.tables.LDefaultConfig.add(
            1,
            **NUMBERS,
            Mail_Icon=[{'MailType': kind, 'IconResID': icon} for kind, icon in enumerate(mails, 1)],
            Treasure_SearchDes=searching,
            SkillTypeName=[
                {'SkillType': kind, 'Name': add(f'TID_Skill_Type_{kind}', *name)} for kind, name in SKILL_TYPES.items()
            ],
            Treasure_RobWinAward=[{'StageType': 1, 'Award': 120601}, {'StageType': 2, 'Award': 120602}],
            Treasure_RobFailAward=[{'StageType': 1, 'Award': 120603}, {'StageType': 2, 'Award': 120603}],
            LogInStory={
                'BeginStoryID': 'LStory_Guide_LogIn',
                'EndStoryID': 'LStory_Guide_LogInEnd',
                'StoryName': add('TID_Story_First_Number', '序章', 'Prologue'),
                'Name': add('TID_Story_First_Name', '大坩埚之夜', 'The Night of the Crucible'),
                'LevelTitleBG': 60500200,
            },
            UnlockTips=[
                {
                    'ID': feature,
                    'ResID': icons[sign],
                    'Title': add(f'TID_Unlock_Title_{feature}', zh, en),
                    'Dec': add(f'TID_Unlock_Dec_{feature}', zh_line, en_line),
                }
                for feature, sign, zh, en, zh_line, en_line in ANNOUNCED
            ],
        )
        button = add('TID_Data_ErrorDes_Button_003', '确定', 'OK')
        for code, words in ERRORS.items():
            self.tables.LErrorDesConfig.add(
                code, Description=add(f'TID_Data_ErrorDes_Description_{code}', *words), Button=button
            )
        self._rules()
        for number, parts in enumerate(zip(*NAMES), 1):
            self.tables.LRandomNameConfig.add(
                number,
                **{
                    f'Name{place}': add(f'TID_RandomName_{place}_{number}', *part)
                    for place, part in enumerate(parts, 1)
                },
            )
        for number, word in enumerate(FORBIDDEN, 1):
            self.tables.LShieldTextConfig.add(number, ShieldText=word)
        self._housekeeper()

    def _rules(self):
        add = self.texts.add
        for page in range(1, 10):
            shown = page if page in RULES else 1
            title, entries = RULES[shown]
            self.tables.LDescriptionConfig.add(
                page,
                DesName=add(f'TID_Description_DesName_{shown}', *title),
                DesList=[
                    {
                        'ID': place,
                        'Title': add(f'TID_Description_DesList_Title_{shown * 10 + place - 1}', *heading),
                        'Des': add(f'TID_Description_DesList_Des_{shown * 10 + place - 1}', *words),
                    }
                    for place, (heading, words) in enumerate(entries, 1)
                ],
            )

    def _housekeeper(self):
        add, picture = self.texts.add, self.pictures.add
        heads = [
            picture(60970000 + number, f'Keeper/Keeper_Head_{number}', 'housekeeper', mood=mood)
            for number, mood in enumerate(('calm', 'glad', 'surprised', 'sad', 'pointing'), 1)
        ]
        self.tables.LHousekeeperConfig.add(
            1,
            TalkList=[add(f'TID_Keeper_Talk_{number}', *line) for number, line in enumerate(TALK, 1)],
            Head_Pic=heads,
            Half_Pic=picture(60970010, 'Keeper/Keeper_Half', 'housekeeper', mood='glad'),
            UI_Ani=picture(60970011, 'Keeper/Keeper_Figure', 'housekeeper', mood='moving'),
            UIPic=picture(60970012, 'Keeper/Keeper_Empty', 'housekeeper', mood='shrugging'),
        )
