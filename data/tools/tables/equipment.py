"""Equipment, the costs of every kind of growth, the forge, and the levels of heroes and players."""

from . import balance
from .heroes import HEROES

TYPE_NAMES = {2: ('外袍', 'Coat'), 3: ('护腿', 'Greaves'), 4: ('长靴', 'Boots'), 5: ('战环', 'War Ring'), 6: ('护符', 'Charm')}
TYPE_SIGNS = {1: 'sword', 2: 'armour', 3: 'greaves', 4: 'boots', 5: 'ring', 6: 'amulet'}
TALENT_NAMES = {1: ('守卫', 'Guard’s'), 2: ('猎手', 'Hunter’s'), 3: ('学者', 'Scholar’s')}
WEAPONS = {
    'sword': ('剑', 'Sword'),
    'greatsword': ('巨剑', 'Greatsword'),
    'staff': ('法杖', 'Staff'),
    'bow': ('弓', 'Bow'),
    'daggers': ('双刃', 'Daggers'),
    'hammer': ('战锤', 'Hammer'),
    'spear': ('长枪', 'Spear'),
    'book': ('典籍', 'Book'),
    'flask': ('药瓶', 'Flask'),
    'fist': ('拳套', 'Gauntlets'),
    'shield': ('重盾', 'Shield'),
    'scythe': ('镰刀', 'Scythe'),
}
# Every equipment id by type; the first three of each are plain pieces for the three talents.
IDS = {
    kind: [1000 + kind * 10 + talent for talent in (1, 2, 3)]
    + [100000 + (kind - 1) * 10000 + talent * 10 for talent in range(3)]
    for kind in range(2, 7)
}
# A weapon for each hero, and some that nobody has yet.
SPARE_WEAPONS = [100043, 100045, 100048, 100049, 100051, 100054, 100056, 100058, 100059, 100061]
IDS[1] = [1011, 1012, 1013, *sorted({*range(100001, 100032), *SPARE_WEAPONS, *(99000 + hero.id for hero in HEROES)})]

COST_ROWS = sum(balance.LEVELS_IN_QUALITY) + 10

# The first qualities of the first weapon are set by hand: base, growth by level and by quality of attack and of hit.
FIRST_WEAPON = {
    101101: ((84, 14, 163), (177, 29, 343)),
    101102: ((317, 15, 169), (665, 31, 359)),
    101103: ((561, 8, 185), (1179, 17, 386)),
    101104: ((826, 8, 190), (1735, 17, 398)),
}

# What the next star of a piece costs, from none on: gold, and the items with their counts. No screen raises stars yet.
STAR_COSTS = [
    (62500, {307000: 39, 307001: 18, 307002: 21}),
    (75000, {307000: 41, 307001: 16, 307002: 16, 307003: 8}),
    (87500, {307000: 43, 307001: 11, 307002: 9, 307003: 11, 307100: 11}),
    (100000, {307000: 45, 307001: 18, 307002: 18, 307003: 9, 307100: 4}),
    (120000, {307000: 47, 307001: 9, 307002: 13, 307003: 13, 307100: 13}),
    (0, {}),
]


class Equipment:
    def __init__(self, tables, texts, pictures):
        self.tables, self.texts, self.pictures = tables, texts, pictures

    def write(self):
        for kind in range(1, 7):
            for piece in IDS[kind]:
                self.tables.LEquipConfig.add(piece, Type=kind)
                self._qualities(kind, piece)
                self._stars(kind, piece)
        self._costs()
        self._levels()
        self._forge()

    def _qualities(self, kind, piece):
        offset = 0
        for quality in range(1, balance.MAX_QUALITY + 1):
            attributes = []
            for attribute, share in balance.PIECE_ATTRIBUTES[kind]:
                first, step = balance.piece_attribute(share, quality)
                attributes.append(
                    {'Type': attribute, 'Base': first, 'Upgrade': step, 'Quality': round((163 + 7 * quality) * share)}
                )
            for attribute, given in zip(attributes, FIRST_WEAPON.get(piece * 100 + quality, ())):
                attribute['Base'], attribute['Upgrade'], attribute['Quality'] = given
            top = quality == balance.MAX_QUALITY
            materials, currency = None, None
            if kind <= 4 and not top:
                materials = [
                    {'Item': 300001, 'Cost': (2, 3, 5, 8)[quality - 1] if quality < 5 else quality * quality // 2}
                ]
                if quality < 4:
                    materials += [{'Item': 303000, 'Cost': 1}, {'Item': 303001, 'Cost': 1}]
                if quality >= 2:
                    materials.append({'Item': 303010, 'Cost': 1 if quality < 4 else quality - 1})
                if quality >= 3:
                    materials.append({'Item': 303011, 'Cost': 1 if quality < 4 else quality - 1})
                if quality >= 4:
                    materials.append({'Item': 303020, 'Cost': 2 + (quality - 4) * 2})
            if kind > 4:
                currency = [200002 if kind == 5 else 200003, 0 if top else 15 * quality * quality]
            self.tables.LEquipQualityConfig.add(
                piece * 100 + quality,
                EquipId=piece,
                QualityLevel=quality,
                Attribute=attributes,
                LevelUp=float(balance.LEVELS_IN_QUALITY[quality - 1]),
                CostParam=offset,
                NeedLevel=balance.QUALITY_LEVEL[quality - 1],
                QualityCost=0 if top else (1100, 1300, 2000, 3200)[quality - 1] if quality < 5 else 4400 * quality,
                QualityUpList=materials,
                QualityCost2=currency,
            )
            offset += balance.LEVELS_IN_QUALITY[quality - 1]

    def _stars(self, kind, piece):
        name, icon = '', 0
        hero = next((hero for hero in HEROES if 99000 + hero.id == piece), None)
        if hero:
            weapon = WEAPONS[hero.look.weapon]
            name = self.texts.add(
                f'TID_Equip_Name_{piece}', f'{hero.name[0]}的{weapon[0]}', f'{hero.name[1]}’s {weapon[1]}'
            )
            icon = self.pictures.add(
                64000000 + piece,
                f'Icon/Equip/Equip_{piece}',
                'equipment',
                weapon=hero.look.weapon,
                colour=hero.look.main,
                second=hero.look.second,
            )
        elif kind > 1 and piece >= 100000:
            talent = piece // 10 % 10 + 1
            name = self.texts.add(
                f'TID_Equip_Name_{piece}',
                TALENT_NAMES[talent][0] + TYPE_NAMES[kind][0],
                f'{TALENT_NAMES[talent][1]} {TYPE_NAMES[kind][1]}',
            )
            icon = self.pictures.add(
                64000000 + piece,
                f'Icon/Equip/Equip_{piece}',
                'equipment',
                sign=TYPE_SIGNS[kind],
                colour=('#4a90e2', '#e4572e', '#a465e0')[talent - 1],
            )
        for star, (gold, materials) in enumerate(STAR_COSTS):
            self.tables.LEquipStarConfig.add(
                piece * 100 + star,
                equip_id=piece,
                star_level=star,
                AttributeStar=0.25 * star,
                EquipName=name,
                icon=icon,
                NeedLevel=int(gold > 0),
                Cost=gold,
                cost_list=[{'Item': item, 'Cost': count} for item, count in materials.items()],
            )

    def _costs(self):
        food = [*range(304100, 304106), *range(304200, 304206)]
        for level in range(1, COST_ROWS + 1):
            grown = 1 + 0.09 * (level - 1) + 0.0035 * (level - 1) ** 2
            self.tables.LCostConfig.add(
                level,
                EquipQuality=int(round(120 * grown, -1)),
                AccessoriesExp=int(round(10 * grown)),
                ExpItem=[
                    {'ItemID': item, 'Cost': int(round((40, 36, 32, 28, 24, 20)[item % 10] * grown))} for item in food
                ],
                SkillUpgrade1=int(round(190 * grown, -1)),
                SkillUpgrade2=10 + 3 * (level - 1),
                NuclearElementEXP=[
                    {'ElementStar': star, 'EXP': int(round((50, 75, 100)[star - 1] * grown))} for star in (1, 2, 3)
                ],
                NuclearElementCost=[
                    {
                        'ElementStar': star,
                        'CostItem': 200001,
                        'CostNum': int(round((1370, 2060, 2750)[star - 1] * grown, -1)),
                    }
                    for star in (1, 2, 3)
                ],
                NuclearElementAddExp=[{'ElementStar': star, 'AddExp': 40 * (level - 1)} for star in (1, 2, 3)],
                TattooEXP=[{'Quality': quality, 'EXP': int(round(80 * quality * grown))} for quality in (1, 2, 3, 4)],
                TattooCost=[
                    {
                        'Quality': quality,
                        'CostItem': 200001,
                        'CostNum': int(round((54, 48, 42, 364)[quality - 1] * grown)),
                    }
                    for quality in (1, 2, 3, 4)
                ],
            )

    def _levels(self):
        opened = {}
        for feature, level in UNLOCKED_AT.items():
            opened.setdefault(level, []).append(feature)
        for level in range(1, balance.MAX_LEVEL + 1):
            self.tables.LHeroUpgradeConfig.add(level, Need=int(round(40 * level**1.55, -1)))
            self.tables.LUpgradeConfig.add(
                level,
                Level=level,
                Need=int(round(5 + 1.6 * level**1.6)),
                MaxPower=118 + 2 * level,
                Unlock=opened.get(level),
            )

    def _forge(self):
        slots = [
            {'UnlockedLimit': heroes, 'UnlockedCostNum': diamonds}
            for heroes, diamonds in ((0, 0), (8, 100), (15, 300), (22, 600))
        ]
        bands = [(1, 25, 0), (26, 45, 1), (46, 60, 2)]
        materials = [[300001, 303000, 303001], [300001, 303010, 303011], [303010, 303011, 303020]]
        drawings = list(range(304101, 304105))
        self.tables.LSmeltConfig.add(
            1,
            Limit=10,
            SmeltSlot=slots,
            SmeltCost=[
                {
                    'BlueprintID': item,
                    'CostItem': 200001,
                    'CostNum': 5000 * (n + 1),
                    'BaseTime': 1 + n,
                    'SpeedCost': 2 + 2 * n,
                }
                for n, item in enumerate(drawings)
            ],
            SmeltMaterialList=[
                {
                    'BlueprintID': item,
                    'LevelLower': low,
                    'LevelUpper': high,
                    'ItemList': materials[min(2, grade + n // 2)],
                }
                for n, item in enumerate(drawings)
                for low, high, grade in bands
            ],
        )
        # Which gems come out depends on the talents of the heroes at the forge: hundreds, tens and ones count them. The
        # commonest talent has five sets, and the number of its heroes chooses among them.
        gems = []
        for one in range(6):
            for two in range(6 - one):
                for three in range(6 - one - two):
                    count, talent = max((one, 0), (two, 1), (three, 2))
                    if count:
                        first = 600001 + (talent * 5 + count - 1) * 6
                        gems.append(
                            {
                                'Combination': 100 * one + 10 * two + three,
                                'LevelLower': 1,
                                'LevelUpper': balance.MAX_LEVEL,
                                'ItemList': list(range(first, first + 6)),
                            }
                        )
        self.tables.LSmeltConfig.add(
            2,
            Limit=10,
            SmeltSlot=slots,
            SmeltGemList=gems,
            SmeltCost=[{'BlueprintID': 306000, 'CostItem': 201003, 'CostNum': 10, 'BaseTime': 4, 'SpeedCost': 8}],
        )


# The player level that opens each feature.
UNLOCKED_AT = {
    8: 1,
    10: 1,
    16: 1,
    36: 1,
    30: 1,
    1: 1,
    7: 1,
    28: 1,
    21: 1,  # as the campaign map leads to the saved teams at any level
    2: 2,
    3: 3,
    9: 4,
    24: 4,
    25: 4,
    13: 4,
    45: 4,
    54: 5,  # the elite levels: only announced, their first chapter asks for that level itself
    5: 6,
    41: 6,
    12: 7,
    38: 8,
    53: 9,
    46: 10,
    18: 10,
    26: 10,
    14: 12,
    19: 15,
    43: 15,
    50: 16,
    44: 17,
    17: 17,
    20: 18,
    27: 18,
    32: 20,
    48: 21,
    31: balance.ACCESSORY_LEVEL[5],
    52: 24,
    37: balance.ACCESSORY_LEVEL[6],
    39: 28,
    33: 30,
    40: 33,
    49: 34,
}
