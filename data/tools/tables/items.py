"""Items and currencies, and the places where they are found."""

from . import assets
from .campaign import CHAPTERS, ELITE_SHARDS
from .heroes import CHIPS_TO_COMPOSE, HEROES, FOUNDERS
from .levels import MATERIAL
from .shops import SHELVES

# Sources of items: id, title, line, feature, link, icon. Rows for elite levels and materials follow in `_ways`.
# The lines of elite levels end with a blank in English, as the attempts left follow: "(2/3)".
WAYS = {
    100: (('杂货铺', 'General Store'), ('每天都有新货', 'New stock every day'), 24, ['Shop', '{mType=1}'], 60901031),
    101: (('竞技商店', 'Arena Shop'), ('用竞技币购买', 'Paid with arena coins'), 26, ['Shop', '{mType=2}'], 60901031),
    102: (('远征商店', 'Expedition Shop'), ('用远征币购买', 'Paid with expedition coins'), 27, ['Shop', '{mType=3}'], 60901031),
    103: (('夜市', 'Night Market'), ('不问来历', 'No questions asked'), 25, ['Shop', '{mType=4}'], 60901031),
    104: (('充值', 'Recharge'), ('补充钻石', 'More diamonds'), 28, ['Shop', '{mType=5}'], 60901031),
    200: (
        ('主线关卡', 'Main Levels'),
        ('通关获得', 'From clearing levels'),
        100,
        ['NLevel', '{Type=1,Chapter=101,Level=10101}'],
        60901030,
    ),
    201: (
        ('精英关卡', 'Elite Levels'),
        ('首领掉落', 'Dropped by bosses '),
        131,
        ['NLevel', '{Type=2,Chapter=202,Level=20203}'],
        60901030,
    ),
    300: (('元素炼金', 'Element Alchemy'), ('用元素溶剂炼制', 'Brewed with solvent'), 16, ['LiangJin', '{_Index=1}'], 60901000),
    301: (
        ('贤者炼金', 'Sage’s Alchemy'),
        ('用贤者之石炼制', 'Brewed with sage’s stones'),
        16,
        ['LiangJin', '{_Index=2}'],
        60901000,
    ),
    302: (
        ('白金炼金', 'Platinum Alchemy'),
        ('用白金溶剂炼制', 'Brewed with platinum solvent'),
        16,
        ['LiangJin', '{_Index=3}'],
        60901000,
    ),
    400: (('历练', 'Trials'), ('竞技、远征与高塔的奖励', 'Arena, expedition and tower'), 46, ['ZCHome', '{}'], 60901032),
    401: (('狩猎', 'Treasure Hunt'), ('派队伍狩猎获得', 'Brought home by hunting teams'), 19, None, 60901032),
    402: (('锻造炉', 'Forge'), ('用图纸熔炼', 'Smelted from blueprints'), 17, ['Forge', '{}'], 60901033),
    403: (('掠取', 'Snatch'), ('从别人的狩猎队手里夺来', 'Taken from other hunting teams'), 50, None, 60901032),
    500: (('休息', 'Rest'), ('随时间慢慢恢复', 'It comes back with time'), 1, None, 60901000),
    501: (('每日补给', 'Supplies'), ('一日三餐，在“每日活动”里领取', 'Three meals a day, under Daily'), 13, None, 60901000),
    600: (('限时活动', 'Events'), ('活动期间获得', 'While an event runs'), 13, None, 60300000),
    1000: (('尚未开放', 'Not Open Yet'), ('敬请期待', 'To be found one day'), 0, None, 60300000),
    1001: (('日常与成就', 'Missions'), ('完成任务获得', 'For finished missions'), 1, None, 60901000),
}

DUNGEON_WAYS = {401: 240, 404: 241, 402: 242}  # by chapter

# Currencies: id, class, quality, names, line, sources.
CURRENCIES = [
    (200000, 11, 5, ('钻石', 'Diamonds'), '又叫铂金，哪里都收。', 'Welcome everywhere.', [104, 1001, 400, 600], 'diamond', '#7fe0e8'),
    (200001, 10, 2, ('金币', 'Gold'), '又叫合金珠，叮当作响。', 'The reason pockets jingle.', [103, 200], 'coin', '#f2c14e'),
    (
        200002,
        12,
        3,
        ('竞技币', 'Arena Coins'),
        '刻着胜者的侧脸。',
        'They show the winner’s better side.',
        [400],
        'coin',
        '#e4572e',
    ),
    (200003, 13, 3, ('远征币', 'Expedition Coins'), '边缘磨得发亮。', 'Worn bright at the edges.', [400], 'coin', '#5dbb63'),
    (200004, 14, 3, ('挑战币', 'Challenge Coins'), '敢拿的人不多。', 'Few dare to collect them.', [600], 'coin', '#a465e0'),
    (201000, 2, 2, ('玩家经验', 'Player EXP'), '提升玩家等级。', 'Raises your level.', [200], 'book', '#4a90e2'),
    (201002, 1, 3, ('机能', 'Energy'), '出门冒险要用。', 'For going out.', [100, 103, 501, 500], 'bolt', '#f2c14e'),
    (201003, 3, 3, ('技能点', 'Skill Points'), '用来精进技能。', 'For better skills.', [200, 1001], 'star', '#a465e0'),
    (201005, 0, 2, ('英雄经验', 'Hero EXP'), '让英雄成长。', 'Heroes grow on it.', [200], 'book', '#5dbb63'),
    (201006, 7, 3, ('驱动力', 'Action Power'), '派遣英雄时消耗。', 'Spent on errands.', [500], 'flag', '#2bb3a3'),
    (201007, 8, 3, ('磁能', 'Vigour'), '在竞技场和掠取中消耗。', 'Spent in the arenas and on snatching.', [103, 500], 'flame', '#e4572e'),
    (201008, 9, 3, ('轴心', 'Axles'), '推动远征的齿轮。', 'They turn the expedition’s gears.', [500], 'gear', '#c79a5b'),
]

HERO_FOOD = [50, 200, 600, 1500, 4000, 10000]  # experience of the six hero potions
SHARD_PRICES = {1: 100, 2: 300, 3: 1000}  # by rarity, for those that a hero with all stars has no use for
ACCESSORY_FOOD = [10, 30, 60, 120, 250, 500]  # experience of the six accessory materials

# Materials: id, quality, names, line, sources other than shops and levels, sign, colour, price, further cells.
MATERIALS = [
    (
        300001,
        2,
        ('锻石', 'Forging Stone'),
        '敲一下就记住形状。用来提升装备。',
        'Knock once and it remembers the shape. For raising equipment.',
        [],
        'ore',
        '#9aa3b5',
        20,
        {},
    ),
    (
        300004,
        3,
        ('脉冲溶剂', 'Swift Hourglass'),
        '装在沙漏里。倒过来，时间走快一点。',
        'Turn it over and time hurries.',
        [1001],
        'hourglass',
        '#f2c14e',
        0,
        {'Class': 36},
    ),
    (300006, 2, ('琉璃砂', 'Glass Sand'), '英雄突破的材料。', 'For breaking through.', [], 'vial', '#7fe0e8', 10, {}),
    (
        300007,
        3,
        ('琥珀滴', 'Amber Drop'),
        '里面睡着一点阳光。英雄突破时要用。',
        'A little sunshine asleep inside. For breaking through.',
        [400],
        'drop',
        '#c8641e',
        60,
        {},
    ),
    (
        300016,
        4,
        ('紫晶印', 'Violet Seal'),
        '高阶突破才需要它。',
        'For the higher breakthroughs.',
        [201],
        'seal',
        '#a465e0',
        200,
        {},
    ),
    (
        300100,
        4,
        ('万能结晶', 'Universal Stone'),
        '可以化为已有英雄的碎片。',
        'Turns into shards of any hero you have.',
        [600],
        'gem',
        '#f7f3e8',
        0,
        {'Class': 33},
    ),
    (
        301014,
        2,
        ('元素溶剂', 'Solvent'),
        '炼金的第一步是把东西弄湿。',
        'The first step of alchemy is getting things wet.',
        [1001],
        'potion',
        '#2bb3a3',
        0,
        {},
    ),
    (
        301015,
        4,
        ('贤者之石', 'Sage’s Stone'),
        '其实是块很聪明的鹅卵石。贤者炼金要用。',
        'Really a very clever pebble. For Sage’s Alchemy.',
        [600],
        'gem',
        '#e4572e',
        0,
        {},
    ),
    (
        301016,
        5,
        ('白金溶剂', 'Platinum Solvent'),
        '一滴就能炼出一位SSR。',
        'One drop brews an SSR.',
        [600],
        'potion',
        '#f7f3e8',
        0,
        {},
    ),
    (
        301017,
        5,
        ('白金溶剂·整箱', 'Platinum Solvent Crate'),
        '十滴装，勿摇晃。',
        'Ten drops. Do not shake.',
        [600],
        'chest',
        '#f7f3e8',
        0,
        {},
    ),
    (303000, 2, ('铜铆钉', 'Brass Rivet'), '提升装备的材料。', 'For raising equipment.', [], 'rivet', '#c79a3a', 15, {}),
    (303001, 2, ('软木片', 'Cork Slice'), '提升装备的材料。', 'For raising equipment.', [], 'cork', '#c79a5b', 15, {}),
    (303010, 3, ('银线', 'Silver Thread'), '提升装备的材料。', 'For raising equipment.', [], 'swirl', '#c9d2e8', 60, {}),
    (303011, 3, ('蜂蜡', 'Beeswax'), '提升装备的材料。', 'For raising equipment.', [], 'drop', '#f2c14e', 60, {}),
    (
        303020,
        4,
        ('星铁', 'Star Iron'),
        '提升高阶装备的材料。',
        'For raising fine equipment.',
        [402],
        'ore',
        '#4a90e2',
        240,
        {},
    ),
    (
        306000,
        4,
        ('宝石图纸', 'Gem Blueprint'),
        '送进锻造炉，熔出宝石。',
        'Feed it to the forge for a gem.',
        [],
        'scroll',
        '#7fe0e8',
        0,
        {},
    ),
    (307000, 2, ('淬火油', 'Quenching Oil'), '刀剑喜欢的味道。', 'Blades love the smell.', [], 'vial', '#5a4a3a', 10, {}),
    (
        307001,
        3,
        ('龙鳞片', 'Drake Scale'),
        '自然脱落，请放心。',
        'Shed naturally, don’t worry.',
        [],
        'feather',
        '#5dbb63',
        40,
        {},
    ),
    (307002, 3, ('月光布', 'Moon Cloth'), '白天看不见。', 'Invisible by day.', [], 'moon', '#c9d2e8', 40, {}),
    (307003, 4, ('共鸣簧', 'Singing Spring'), '会跟着你哼歌。', 'Hums along with you.', [], 'swirl', '#a465e0', 160, {}),
]
# Blueprints: names and what the picture shows.
DRAWINGS = ('剑', 'Sword', 'sword'), ('铠', 'Armour', 'armour'), ('靴', 'Boot', 'boots'), ('环', 'Ring', 'ring')
EMBLEM_DRAWINGS = ('日', 'Sun', 'sun'), ('月', 'Moon', 'moon'), ('星', 'Star', 'star'), ('蚀', 'Eclipse', 'eclipse')

# Boxes: id, quality, names, line, sign, colour, contents or choice.
BOXES = [
    (
        501035,
        3,
        ('新生礼包', 'Newcomer’s Parcel'),
        '铅笔、地图和一点零用钱。',
        'Pencils, a map and some pocket money.',
        'gift',
        '#2bb3a3',
        {'CanGetList': [[200001, 10000], [302001, 10], [301014, 1]]},
    ),
    (
        501100,
        4,
        ('导师的礼盒', 'Tutor’s Hamper'),
        '附一张写满红字的卡片。',
        'With a card full of red ink.',
        'gift',
        '#e4572e',
        {'CanGetList': [[200001, 40000], [302003, 10], [300016, 5], [301014, 5]]},
    ),
    (
        502131,
        4,
        ('SR碎片自选盒', 'SR Shard Choice'),
        '任选一位SR英雄的碎片。',
        'Shards of one SR hero of your choice.',
        'shards',
        '#a465e0',
        {'rarity': 2},
    ),
    (
        502132,
        5,
        ('SSR碎片自选盒', 'SSR Shard Choice'),
        '任选一位SSR英雄的碎片。',
        'Shards of one SSR hero of your choice.',
        'shards',
        '#f2c14e',
        {'rarity': 3},
    ),
    (
        710017,
        3,
        ('宝石匣', 'Gem Casket'),
        '打开后发出轻响。',
        'It rings softly when opened.',
        'chest',
        '#7fe0e8',
        {'CanGetList': [[306000, 2], [300004, 2]]},
    ),
    (
        710027,
        3,
        ('圣痕匣', 'Emblem Casket'),
        '里面的圣痕还没有主人。',
        'The emblem inside has no owner yet.',
        'chest',
        '#a465e0',
        {'CanGetList': [[820001, 1], [820002, 1]]},
    ),
    (
        710031,
        2,
        ('机能汤', 'Energy Soup'),
        '食堂特供，趁热喝。',
        'Canteen special. Drink it hot.',
        'soup',
        '#f2c14e',
        {'CanGetList': [[201002, 60]]},
    ),
    (710032, 2, ('磁能糖', 'Vigour Drops'), '辣的。', 'The hot kind.', 'sweet', '#e4572e', {'CanGetList': [[201007, 50]]}),
]
EVENT_BOXES = 501035, 501100, 502131, 502132


class Items:
    def __init__(self, tables, texts, pictures):
        self.tables, self.texts, self.pictures = tables, texts, pictures
        self.level_ways = {10101: 200, 20203: 201}

    def write(self):
        self._ways()
        for item_id, kind, quality, names, zh, en, ways, sign, colour in CURRENCIES:
            mini = self.pictures.add(
                62000000 + item_id, f'Icon/Currency/Currency_{item_id}', 'currency', sign=sign, colour=colour
            )
            self.add(
                item_id,
                quality,
                names,
                (zh, en),
                ways,
                sign,
                colour,
                Class=kind,
                ItemMiniIcon=mini,
                Stack=999999999,
                IsGet=0,
            )
        for item_id, quality, names, zh, en, ways, sign, colour, price, cells in MATERIALS:
            cells = dict(cells)
            if 301014 <= item_id <= 301017 or item_id in (300004, 300100):
                cells['ItemMiniIcon'] = self.pictures.add(
                    62000000 + item_id, f'Icon/Currency/Currency_{item_id}', 'currency', sign=sign, colour=colour
                )
            self.add(item_id, quality, names, (zh, en), self._places(item_id) + ways, sign, colour, price, Type=1, **cells)
        self._food()
        for number, (zh, en, shows) in enumerate(EMBLEM_DRAWINGS):
            self.add(
                307100 + number,
                4,
                (f'{zh}纹图纸', f'{en} Blueprint'),
                ('画着一枚圣痕，收藏家肯出好价钱。', 'It shows an emblem. Collectors pay well for it.'),
                [403],
                'blueprint',
                '#a465e0',
                3000 + 1000 * number,
                {'shows': shows},
                Type=1,
            )
        for item_id, quality, names, zh, en, sign, colour, cells in BOXES:
            cells = dict(cells)
            if 'rarity' in cells:
                rarity = cells.pop('rarity')
                cells['SelectGift'] = {
                    'UseType': 0,
                    'ItemList': [[510000 + hero.id, 5] for hero in HEROES if hero.rarity == rarity],
                }
            else:
                cells['CanGetListType'] = 1
            self.add(
                item_id,
                quality,
                names,
                (zh, en),
                self._shops(item_id) + ([600] if item_id in EVENT_BOXES else []),
                sign,
                colour,
                IsUse=1,
                UseLevel=1,
                **cells,
            )
        for hero in HEROES + [founder for founder, _, _ in FOUNDERS]:
            self._hero_items(hero)

    def add(self, item_id, quality, names, lines, ways, sign, colour, price=0, look=None, **cells):
        """One item. It can be sold when it has a price. `look` is what its picture shows beside the sign."""
        text = self.texts.add
        cells = {'Stack': 999999, 'IsGet': 1, 'ItemIcon': None, 'Sequence': item_id % 100000, **cells}
        if cells['ItemIcon'] is None:
            cells['ItemIcon'] = self.pictures.add(
                61000000 + item_id, f'Icon/Item/Item_{item_id}', 'item', sign=sign, colour=colour, quality=quality, **look or {}
            )
        des = text(f'TID_Data_ItemDes_0{item_id}', *lines)
        self.tables.LItemConfig.add(
            item_id,
            ItemName=text(f'TID_Data_ItemName_0{item_id}', *names),
            ItemDes=des,
            ItemStory=des,
            ItemSource=self._source(ways),
            QualityLevel=quality,
            IsSell=int(price > 0),
            SellingPrice=price,
            GetWayList=ways,
            **cells,
        )

    @staticmethod
    def _shops(item_id):
        """Those that sell an item to everybody."""
        return [
            99 + tab
            for tab, (_, _, always, drawn) in SHELVES.items()
            if any(goods['GoodsItems'] == item_id and not goods.get('VIPLv') for goods in always + drawn)
        ]

    def _places(self, item_id):
        """The shops that sell an item, and the first main level, elite level and material dungeon that drop it."""
        places = self._shops(item_id)
        for kind in (1, 2, 4):
            rows = self.tables.LLevelConfig.rows
            levels = [level for level in sorted(rows) if rows[level]['Type'] == kind and item_id in (rows[level]['DropItem'] or ())]
            if kind == 4:
                places += sorted({DUNGEON_WAYS[level // 100] for level in levels if level // 100 in DUNGEON_WAYS})
            elif levels and not any(200 <= place for place in places):
                places.append(self._way_to(levels[0]))
        return places

    def _way_to(self, level):
        """The source that leads to a level of the campaign; it is made when it is first needed."""
        if level not in self.level_ways:
            way = self.level_ways[level] = 250 + len(self.level_ways)
            kind, chapter, place = level // 10000, level // 100, level % 100
            name = self.tables.LLevelConfig.rows[level]['Name']
            title, _, feature, _, icon = WAYS[199 + kind]
            line = [f'{chapter % 100}-{place} {words(name)}' for words in (self.texts.chinese, self.texts.english)]
            self._way(way, title, line, feature, ['NLevel', f'{{Type={kind},Chapter={chapter},Level={level}}}'], icon)
        return self.level_ways[level]

    def _source(self, ways):
        """The line of an item's tip that names where it comes from."""
        if not ways:
            return ''
        titles = [f'TID_Data_GetWay_Title_{way}' for way in ways]
        return self.texts.add(
            'TID_Data_ItemSource_' + '_'.join(map(str, ways)),
            '来自：' + '、'.join(map(self.texts.chinese, titles)),
            'From: ' + ', '.join(map(self.texts.english, titles)),
        )

    def _food(self):
        """Potions for heroes and materials for accessories, six of each in rising strength."""
        tastes = [
            ('薄荷', 'Mint'),
            ('柠檬', 'Lemon'),
            ('蜂蜜', 'Honey'),
            ('火椒', 'Pepper'),
            ('星果', 'Starfruit'),
            ('月桂', 'Laurel'),
        ]
        for number, (zh, en) in enumerate(tastes):
            quality = min(5, number + 1)
            self.add(
                302000 + number,
                quality,
                (f'{zh}经验药水', f'{en} Tonic'),
                (
                    f'英雄获得{HERO_FOOD[number]}点经验。用于英雄页面的“升级”。',
                    f'Gives a hero {HERO_FOOD[number]} experience. Use it with Level Up on the hero’s page.',
                ),
                self._places(302000 + number),
                'potion',
                ('#8fd98f', '#f2e14e', '#e08a1e', '#d8342a', '#a465e0', '#2f7d43')[number],
                5 * (number + 1),
                UseGet=HERO_FOOD[number],
                Type=1,
            )
        for kind, base, words in (('攻击', 304100, 'Attack'), ('防御', 304200, 'Defence')):
            for number in range(6):
                quality = min(5, number + 1)
                names = (f'{kind}光球{"一二三四五六"[number]}型', f'{words} Orb {"I II III IV V VI".split()[number]}')
                lines = (
                    f'配饰获得{ACCESSORY_FOOD[number]}点经验。',
                    f'Gives an accessory {ACCESSORY_FOOD[number]} experience.',
                )
                sign, look = 'orb', {'pips': number + 1}
                if 304101 <= base + number <= 304104:
                    zh, en, shows = DRAWINGS[number - 1]
                    names = (f'{zh}形图纸', f'{en} Blueprint')
                    lines = (
                        f'可送进锻造炉，也能给攻击配饰{ACCESSORY_FOOD[number]}点经验。',
                        f'For the forge, or {ACCESSORY_FOOD[number]} experience for an attack accessory.',
                    )
                    sign, look = 'blueprint', {'shows': shows}
                self.add(
                    base + number,
                    quality,
                    names,
                    lines,
                    self._places(base + number) + ([401, 403] if sign == 'blueprint' else []),
                    sign,
                    '#e4572e' if base == 304100 else '#4a90e2',
                    5 * (number + 1),
                    look,
                    Class=34 if base == 304100 else 35,
                    UseGet=ACCESSORY_FOOD[number],
                    Sequence=number + 1,
                    Type=1,
                )

    def _hero_items(self, hero):
        """The chip and the card of a hero; both show its head."""
        quality = hero.rarity + 2
        zh, en = hero.name
        shared = dict(ItemIcon=assets.picture(hero.id, 'head'), UseGet=hero.id)
        ways = [] if hero not in HEROES else [300, 301] if hero.rarity < 3 else [301, 302]
        choice = [103, 600] if hero in HEROES and hero.rarity > 1 else []  # boxes
        elite = [211 + place for place, shards in enumerate(ELITE_SHARDS) if shards == hero.id]
        self.add(
            510000 + hero.id,
            quality,
            (f'{zh}碎片', f'{en} Shard'),
            (
                f'集齐{CHIPS_TO_COMPOSE[hero.rarity]}片可召来{zh}，也用于升星。',
                f'{CHIPS_TO_COMPOSE[hero.rarity]} summon {en}; more raise the stars.',
            ),
            self._shops(510000 + hero.id) + elite + ways + choice,
            '',
            '',
            SHARD_PRICES[hero.rarity],
            Type=2,
            **shared,
        )
        self.add(
            520000 + hero.id,
            quality,
            (zh, en),
            (f'{zh}加入学院。', f'{en} joins the academy.'),
            ways,
            '',
            '',
            Class=30,
            Stack=1,
            IsGet=0,
            **shared,
        )

    def _ways(self):
        ways = dict(WAYS)
        for number, chapter in enumerate(CHAPTERS, 1):
            ways[210 + number] = (
                (f'{chapter.name[0]}·精英', f'{chapter.name[1]} (Elite)'),
                ('每一关都掉落碎片', 'Every level drops shards '),
                100,
                ['NLevel', f'{{Type=2,Chapter={200 + number},Level={(200 + number) * 100 + 1}}}'],
                60901030,
            )
        for chapter, way in DUNGEON_WAYS.items():
            ways[way] = (
                MATERIAL[chapter][0],
                ('每周开放数日，越难材料越好', 'Open some days; harder pays more'),
                14,
                ['NLevel', '{Type=3}'],
                60901030,
            )
        for way, cells in sorted(ways.items()):
            self._way(way, *cells)

    def _way(self, way, title, line, feature, link, icon):
        self.tables.LGetWayConfig.add(
            way,
            Icon=icon,
            Title=self.texts.add(f'TID_Data_GetWay_Title_{way}', *title),
            Des=self.texts.add(f'TID_Data_GetWay_Des_{way}', *line),
            LinkID=feature,
            LinkCode=link,
            Sequence=1000000 + way,
        )
