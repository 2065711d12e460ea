"""Gems with their sets, and emblems."""

from .balance import MAX_LEVEL

# Attributes of gems: type, Chinese, English, in percent or points, value factor.
ATTRIBUTES = [
    (1, '攻击', 'Attack', 0, 1.0),
    (2, '护甲', 'Armour', 0, 0.45),
    (3, '魔抗', 'Resistance', 0, 0.45),
    (4, '生命', 'Health', 0, 7.0),
    (5, '命中', 'Hit', 0, 1.5),
    (6, '闪避', 'Dodge', 0, 1.5),
    (7, '暴击', 'Crit', 0, 1.2),
    (8, '恢复', 'Recovery', 0, 0.3),
    (9, '伤害', 'Damage', 1, 0.012),
    (10, '免伤', 'Protection', 1, 0.012),
    (50, '抗暴', 'Crit guard', 0, 1.2),
]
SHAPES = (
    ('三角', 'Triangle'),
    ('方', 'Square'),
    ('五角', 'Pentagon'),
    ('六角', 'Hexagon'),
    ('七角', 'Heptagon'),
    ('八角', 'Octagon'),
)
FOR_TWO = {1: 120, 2: 80, 3: 80, 4: 1500, 5: 200, 6: 200, 7: 200, 8: 60, 9: 4, 10: 4, 50: 200}

# Sets: names, colour, attribute of two gems, battle effect of four with its parameters and words.
SETS = [
    (('不夜', 'Sleepless'), '#f2c14e', 4, 14, (25, None), '眩晕、沉睡与沉默时间缩短%s%%', 'Stuns, sleep and silence are %s%% shorter'),
    (('老树', 'Old Tree'), '#4a9e3a', 8, 15, (20, None), '受到的治疗提高%s%%', '%s%% more healing received'),
    (('城砖', 'City Brick'), '#8a5a40', 2, 23, (30, None), '受到的暴击额外伤害降低%s%%', '%s%% less extra damage from crits'),
    (('清泉', 'Clear Spring'), '#7fe0e8', 3, 24, (20, None), '负面状态时间缩短%s%%', 'Harmful states are %s%% shorter'),
    (('怒潮', 'Angry Tide'), '#3a78e0', 10, 22, (40, None), '被暴击时获得的能量提高%s%%', '%s%% more charge from crits taken'),
    (
        ('猎月', 'Hunter’s Moon'),
        '#a8b4d0',
        1,
        12,
        (30, 25),
        '对生命低于%s%%的目标物理伤害提高%s%%',
        'Physical damage to targets below %s%% health rises by %s%%',
    ),
    (
        ('先声', 'First Word'),
        '#e8402a',
        5,
        13,
        (80, 18),
        '对生命高于%s%%的目标伤害提高%s%%',
        'Damage to targets above %s%% health rises by %s%%',
    ),
    (('赤刃', 'Red Edge'), '#a8183c', 7, 19, (15, None), '暴击击杀时恢复%s%%生命', 'A kill by crit restores %s%% health'),
    (('连胜', 'Winning Streak'), '#f08a1c', 9, 11, (100, None), '击杀时额外获得%s点能量', '%s more charge for each kill'),
    (('影步', 'Shadow Step'), '#a465e0', 6, 25, (5, None), '闪避时恢复%s%%生命', 'Each dodge restores %s%% health'),
    (('晨钟', 'Morning Bell'), '#f7f3e8', 8, 21, (150, None), '入场时获得%s点能量', 'Enters the fight with %s charge'),
    (('回响', 'Echo'), '#168a80', 4, 16, (60, None), '施放特技或触发技时获得%s点能量', '%s charge for each special or trigger skill'),
    (
        ('梦魇', 'Bad Dream'),
        '#5a4a8a',
        1,
        18,
        (20, None),
        '对眩晕、沉睡与石化的目标伤害提高%s%%',
        '%s%% more damage to the stunned, sleeping and petrified',
    ),
    (
        ('沙漏', 'Hourglass'),
        '#b4dc3c',
        3,
        20,
        (30, 20),
        '施加的状态与击退时间延长%s%%',
        'The hero’s knock-backs and effects last %s%% longer',
    ),
    (
        ('双生', 'Twins'),
        '#f59ac8',
        9,
        17,
        (5, 15),
        '造成伤害的%s%%化为生命，并获得%s点能量',
        '%s%% of damage dealt returns as health, with %s charge',
    ),
]

EMBLEM_NAMES = [
    ('晨星', 'Daystar'),
    ('风信', 'Weathercock'),
    ('石盾', 'Stone Shield'),
    ('泉眼', 'Wellspring'),
    ('炉火', 'Hearthfire'),
]
EMBLEM_QUALITY = ('铜', 'Copper'), ('银', 'Silver'), ('金', 'Gold'), ('琉璃', 'Glass')
# Extra health, attack, armour and magic resistance in percent, by emblem.
EMBLEM_TASTE = [
    (1.0, 1.4, 0.8, 0.8),
    (0.8, 1.6, 0.6, 1.0),
    (1.4, 0.6, 1.4, 0.6),
    (1.2, 0.8, 0.8, 1.2),
    (0.9, 1.5, 1.0, 0.6),
]
STAR_CAPS = [20, 30, 40, 50, MAX_LEVEL]


class Gems:
    def __init__(self, tables, texts, pictures):
        self.tables, self.texts, self.pictures = tables, texts, pictures

    def write(self):
        add = self.texts.add
        for kind, zh, en, percent, factor in ATTRIBUTES:
            sign = '%%' if percent else ''
            des = add(f'TID_Gem_Attribute_{kind}', f'{zh} +%s{sign}', f'{en} +%s{sign}')
            # A gem's main attribute, and the same for two gems of a set.
            self.tables.LNuclearEffectConfig.add(
                100 + kind,
                NuclearEffectDes=des,
                NuclearCountType=percent,
                NuclearEffectParam={'ParamA': factor, 'ParamB': 1},
            )
            self.tables.LNuclearEffectConfig.add(
                200 + kind,
                NuclearEffectDes=des,
                NuclearCountType=percent,
                SetEffectType=kind,
                SetEffectParam1=float(FOR_TWO[kind]),
            )
        for number, one in enumerate(SETS, 1):
            self._set(number, *one)
        self._emblems()

    def _set(self, number, names, colour, attribute, effect, params, zh, en):
        add = self.texts.add
        self.tables.LNuclearEffectConfig.add(
            1000 + number,
            NuclearEffectDes=add(f'TID_Gem_Effect_{number}', zh, en),
            SetEffectType=effect,
            SetEffectParam1=float(params[0]),
            SetEffectParam2=None if params[1] is None else float(params[1]),
        )
        icon = self.pictures.add(60910000 + number, f'Icon/Gem/Set_{number}', 'gem set', colour=colour, name=names[1])
        source = add('TID_Gem_Source', '在锻造炉用宝石图纸熔炼获得', 'Smelted from gem blueprints at the forge')
        quality = 3 + (number % 3)
        branch = {'BranchIcon': [], 'BranchName': [], 'BranchDes': [], 'BranchGetWayList': []}
        for shape, (shape_zh, shape_en) in enumerate(SHAPES, 1):
            gem_id = 600000 + (number - 1) * 6 + shape
            gem_icon = self.pictures.add(
                61000000 + gem_id, f'Icon/Gem/Gem_{gem_id}', 'gem', colour=colour, sides=shape + 2
            )
            name = add(f'TID_Gem_Name_{gem_id}', f'{names[0]}·{shape_zh}', f'{names[1]} {shape_en}')
            self.tables.LNuclearElementConfig.add(
                gem_id,
                NuclearSet=number,
                ElementShape=shape,
                ElementIcon=gem_icon,
                NuclearElementName=name,
                SupplyEXP=40 * quality,
                ItemId=gem_id,
                ItemName=name,
                ItemDes=source,
                ItemStory=source,
                ItemIcon=gem_icon,
                QualityLevel=quality,
                GetWayList=[402],
            )
            branch['BranchIcon'].append(gem_icon)
            branch['BranchName'].append(name)
            branch['BranchDes'].append(source)
            branch['BranchGetWayList'].append(gem_id)
        self.tables.LNuclearSetConfig.add(
            number,
            NuclearSetName=add(f'TID_Gem_Set_{number}', *names),
            SourceDes=source,
            NuclearSetIcon=icon,
            Set1_NuclearEffectID=200 + attribute,
            Set2_NuclearEffectID=1000 + number,
            Set1_Title=add('TID_Gem_Set_Two', '2件：', '2 gems: '),
            Set2_Title=add('TID_Gem_Set_Four', '4件：', '4 gems: '),
            SetDictionary=branch,
        )

    def _emblems(self):
        add = self.texts.add
        names = ('强袭', 'Onslaught'), ('坚守', 'Resolve')
        for quality, (quality_zh, quality_en) in enumerate(EMBLEM_QUALITY, 1):
            for number, (zh, en) in enumerate(EMBLEM_NAMES):
                kind = 810001 + (quality - 1) * len(EMBLEM_NAMES) + number
                name = add(f'TID_Emblem_Name_{kind}', f'{quality_zh}·{zh}圣痕', f'{quality_en} {en}')
                icon = self.pictures.add(
                    61000000 + kind,
                    f'Icon/Emblem/Emblem_{kind}',
                    'emblem',
                    sign=('star', 'wind', 'shield', 'drop', 'flame')[number],
                    colour=('#b5703a', '#c9d2e8', '#f2c14e', '#7fe0e8')[quality - 1],
                )
                taste = EMBLEM_TASTE[number]
                self.tables.LTattooConfig.add(
                    kind,
                    TattooName=name,
                    TattooIcon=icon,
                    TattooQuality=quality,
                    SupplyEXP=40 * quality,
                    TattooLvParam=[
                        {
                            'Lv': level,
                            'BaseParam': [
                                [attribute, round(share * (1 + 0.12 * (level - 1)), 1)]
                                for attribute, share in zip((1, 3, 5, 6), taste)
                            ],
                            'Skill1Lv': 1 + level // 15,
                            'Skill2Lv': 1 + level // 20,
                        }
                        for level in range(1, STAR_CAPS[-1] + 1)
                    ],
                    TattooSkillEffcet=[
                        {
                            'ID': skill,
                            'Des': add(
                                f'TID_Emblem_Skill_{skill}',
                                f'{words[0]}：伤害提高' if skill == 1 else f'{words[0]}：免伤提高',
                                f'{words[1]}: more damage'
                                if skill == 1
                                else f'{words[1]}: damage avoided',
                            ),
                            'ParamBase': quality,
                            'ParamAdd': 1,
                        }
                        for skill, words in enumerate(names, 1)
                    ],
                )
                self.tables.LItemConfig.add(
                    kind + 10000,
                    ItemName=add(f'TID_Data_ItemName_0{kind + 10000}', f'{quality_zh}·{zh}圣痕', f'{quality_en} {en}'),
                    ItemDes=add('TID_Emblem_Des', '刻上圣痕，力量随行。', 'Worn on the skin, it lends its strength.'),
                    ItemStory='TID_Emblem_Des',
                    ItemIcon=icon,
                    QualityLevel=quality + 1,
                    Type=1,
                    UseGet=kind,
                    Stack=999,
                    Sequence=kind % 1000,
                    GetWayList=[],
                )
        for star, cap in enumerate(STAR_CAPS, 1):
            last = star == len(STAR_CAPS)
            self.tables.LTattooStarConfig.add(
                star,
                UpperLimit=cap,
                Need=0 if last else star + 1,
                LimitLv=30 + 5 * star,
                Limit_lv=0 if last else 5 * star,
                Limit_Star=-1 if last else 1,
                Cost=[200001, 0 if last else 30000 * star],
            )
