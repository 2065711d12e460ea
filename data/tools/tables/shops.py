"""Shops, recharge, VIP and the alchemy draws."""

from .defaults import NUMBERS
from .heroes import HEROES
from .texts import often

DIAMOND, GOLD, ARENA_COIN, EXPEDITION_COIN, CHALLENGE_COIN = range(200000, 200005)
EACH_DAY, EACH_DAY_BY_VIP = 1, 2


def goods(item, amount, price, stock=1, **cells):
    return dict(GoodsItems=item, Amount=amount, Price=price, Stock=stock, **cells)


# The tabs: the currency of their goods, the cells of their row, the goods on every shelf, and those that are drawn.
# A goods id is the tab's number times 1000 and a running one. New goods go to the end of the drawn ones, or say
# Always=1 there, since stored shelves name the ids.
SHELVES = {
    1: (
        GOLD,
        dict(RefreshCostType=1, RefreshPrices=[1000, 3000, 8000], Drawn=6),
        [goods(710031, 1, 4000, Limit=EACH_DAY), goods(304101, 1, 3000, 2), goods(306000, 1, 20000, Limit=EACH_DAY)],
        [
            goods(302000, 10, 2000, 3),
            goods(302001, 5, 3800, 3),
            goods(302002, 2, 4400, 2),
            goods(300001, 5, 3000, 4),
            goods(303000, 3, 1500, 3),
            goods(303001, 3, 1500, 3),
            goods(303010, 2, 4000, 2),
            goods(303011, 2, 4000, 2),
            goods(300006, 10, 2500, 3),
            goods(301014, 1, 15000),
            goods(304100, 10, 1500, 3),
            goods(304200, 10, 1500, 3),
            goods(300004, 1, 2500, 3),
            goods(300007, 5, 20000, 8, Limit=EACH_DAY, Always=1),
        ],
    ),
    2: (
        ARENA_COIN,
        dict(RefreshCostType=3, RefreshPrices=[20, 50, 100], Drawn=6),
        [],
        [
            *(goods(chip, 5, 400) for chip in (511001, 511003, 511005, 511010)),
            goods(300007, 5, 120, 3),
            goods(300016, 2, 200, 2),
            goods(304104, 2, 150, 3),
            goods(304204, 2, 100, 3),
            goods(306000, 1, 250),
        ],
    ),
    3: (
        EXPEDITION_COIN,
        dict(RefreshCostType=4, RefreshPrices=[20, 50, 100], Drawn=6),
        [],
        [
            *(goods(chip, 5, 400) for chip in (511011, 511017, 511018, 511019)),
            goods(300007, 5, 120, 3),
            goods(300016, 2, 200, 2),
            goods(303020, 5, 100, 3),
            goods(304203, 4, 100, 3),
            goods(306000, 1, 250),
        ],
    ),
    4: (
        DIAMOND,
        dict(RefreshCostType=2),
        [
            goods(201002, 60, 50, 16, Limit=EACH_DAY_BY_VIP),
            goods(201007, 50, 50, 3, Limit=EACH_DAY),
            goods(200001, 50000, 100, 5, Limit=EACH_DAY),
            goods(301014, 1, 60, 10, Limit=EACH_DAY),
            goods(301015, 1, 100, 0),
            goods(502132, 1, 600, 2, Limit=EACH_DAY, Weekday=7),
            goods(502131, 1, 1500, 2, Limit=EACH_DAY, CostType=CHALLENGE_COIN),
            goods(300100, 5, 1200, 2, Limit=EACH_DAY, CostType=CHALLENGE_COIN),
            goods(302004, 1, 300, 5, CostType=CHALLENGE_COIN),
            goods(303020, 2, 60, 5, VIPLv=8),
            goods(300016, 2, 60, 5, VIPLv=8),
            goods(300100, 5, 150, 2, VIPLv=8),
        ],
        [],
    ),
    5: (DIAMOND, dict(RefreshCostType=2), [], []),
}
DIAMONDS = [60, 300, 980, 1980, 3280, 6480]
PRICES = [6, 30, 98, 198, 328, 648]


class Shops:
    def __init__(self, tables, texts, rewards):
        self.tables, self.texts, self.rewards = tables, texts, rewards

    def write(self):
        for tab, (currency, shelf, always, drawn) in SHELVES.items():
            self.tables.LShopShelvesConfig.add(tab, **shelf)
            for number, cells in enumerate([{'Always': 1, **cells} for cells in always] + drawn, 1):
                self.tables.LShopGoodsConfig.add(tab * 1000 + number, **{'CostType': currency, **cells})
        self._recharge()
        self._vip()
        self._draws()

    def _recharge(self):
        add = self.texts.add
        price = add('TID_Recharge_Price', '%s元钻石包', '¥%s Diamond Pack')
        gift = add('TID_Recharge_Gift', '额外赠送%s钻石', '%s diamonds on top')
        first = add('TID_Recharge_First', '首次购买再送%s钻石', '%s more the first time')
        for number, (diamonds, money) in enumerate(zip(DIAMONDS, PRICES)):
            bonus = (0, 15, 80, 200, 400, 1000)[number]
            self.tables.LRechargeConfig.add(
                1 + number,
                Type=0,
                Icon=60300890 + number,
                Des=price,
                Price=money,
                Get=diamonds,
                Gift=bonus,
                FirstGift=diamonds,
                GiftDes=gift if bonus else '',
                FirstGiftDes=first,
                FirstGiftTips=1,
                Recommend=2 if number == 3 else 0,
                Queue=10 + number,
                product_id=f'diamonds_{diamonds}',
            )
        cards = [
            ('Week', '周卡', 'Week Card', 168, 12, 120, 60),
            ('Month', '月卡', 'Month Card', 720, 30, 300, 100),
            ('Year', '年卡', 'Year Card', 8760, 298, 3280, 120),
        ]
        for number, (key, zh, en, hours, money, now, daily) in enumerate(cards):
            self.tables.LRechargeConfig.add(
                101 + number,
                Type=1,
                Icon=60300900 + number,
                Des=add(f'TID_Recharge_{key}', zh, en),
                Price=money,
                Queue=1 + number,
                MonthCard_Get=[[200000, now]],
                MonthCard_DailyMailGift=[[200000, daily], [201002, 30]],
                MonthCard_Validity=hours,
                MonthCard_KeepOnTime=72,
                product_id=f'card_{key.lower()}',
            )

    def _vip(self):
        add = self.texts.add
        needs = [
            60,
            300,
            1000,
            2000,
            5000,
            10000,
            20000,
            30000,
            50000,
            80000,
            120000,
            180000,
            250000,
            350000,
            500000,
            0,
        ]
        for level, need in enumerate(needs):
            buys, tries = 1 + level, level // 3
            lines = [
                add(
                    f'TID_VIP_Energy_{buys}',
                    f'每日可购买机能{buys}次',
                    f'Buy energy {often(buys)} a day',
                )
            ]
            if tries:
                lines.append(
                    add(
                        f'TID_VIP_Material_{tries}',
                        f'材料副本每日多{tries}次',
                        f'{tries} more {"tries" if tries > 1 else "try"} a day in material dungeons',
                    )
                )
            if level >= 2:
                lines.append(add('TID_VIP_Sweep', '开启连续扫荡', 'Repeated sweeps'))
            if level >= NUMBERS['MaxSkillPointVIPLimit']:
                lines.append(add('TID_VIP_SkillPoints', '技能点可恢复至30点', 'Skill points refill to 30'))
            if level >= 8:
                lines.append(add('TID_VIP_Market', '夜市货架多一排', 'One more shelf in the night market'))
            items = [[200001, 20000 * (level + 1)], [302000 + min(5, level // 3), 10 + level], [301014, 1 + level // 2]]
            if level >= 6:
                items.append([502131 if level < 12 else 502132, 1 + (level - 6) // 3])
            self.tables.LVIPConfig.add(
                level,
                Need=need,
                PrivilegeDec=lines,
                VIPGift={
                    'Item': items,
                    'Original': [DIAMOND, 80 + 60 * level],
                    'OFF': [DIAMOND, 60 + 50 * level],
                },
            )

    def _draws(self):
        by_rarity = {rarity: [hero.id for hero in HEROES if hero.rarity == rarity] for rarity in (1, 2, 3)}
        rows = {
            1: dict(OneCost=[301014, 1], TenCost=[301014, 10], List_SR=by_rarity[2], List_R=by_rarity[1]),
            2: dict(
                OneCost=[301015, 1],
                TenCost=[301015, 10],
                List_SSR=by_rarity[3],
                List_SR=by_rarity[2],
                List_R=by_rarity[1],
            ),
            3: dict(
                OneCost=[200000, 600],
                TenCost=[200000, 5400],
                OneCost_Item=[301016, 1],
                TenCost_Item=[301017, 1],
                List_SSR=by_rarity[3],
            ),
        }
        for kind, row in rows.items():
            self.tables.LLuckyDrawConfig.add(
                kind, Cover=self.covers[kind], Des=f'TID_UI_AlchemyHome_Des_Item{kind}', **row
            )

    def pictures(self, pictures):
        """The covers of the three draws: heroes that they bring, each in the frame of its rarity."""
        rarity = {hero.id: hero.rarity for hero in HEROES}
        self.covers = {
            kind: pictures.add(
                60930000 + kind, f'Draw/Cover_{kind}', 'draw cover', cards=[(hero, rarity[hero]) for hero in heroes]
            )
            for kind, heroes in {1: (1008, 1012, 1004), 2: (1005, 1017, 1006), 3: (1015, 1024, 1022)}.items()
        }
