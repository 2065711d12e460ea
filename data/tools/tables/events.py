"""The practice server's calendar of activities, with their titles, icons and banners.

There is one activity of each type, and its id is its type. A mission counts a `goal` up to `need`, anew in each `period`
(day, week or ever); server/Rules/Calendar.h tells the rest of its fields. Where the client shows a text as it is sent,
the calendar sends a text id, so that each player reads the own language.
"""

DIAMONDS, GOLD, ENERGY, SKILL_POINTS = 200000, 200001, 201002, 201003
FORGING_STONE, GLASS_SAND, AMBER, UNIVERSAL_STONE = 300001, 300006, 300007, 300100
SOLVENT, SAGE_STONE, PLATINUM, PLATINUM_CRATE = 301014, 301015, 301016, 301017
LEMON_TONIC, HONEY_TONIC, PEPPER_TONIC = 302001, 302002, 302003
PARCEL, HAMPER, SR_CHOICE, SSR_CHOICE = 501035, 501100, 502131, 502132
FEATURED, FEATURED_CHIP = 1022, 511022

DAILY, LIMITED = 0, 1
RECHARGE, BUY = 2, 3  # what the button of an open mission does
DRAW_POSTER = 70301030  # a lower number than all other banners have
DUNGEONS = 401, 402, 404

# Type, tab, the name of its pictures, title, sign, colour and the scene of its banner; in the order of the hub.
ENTRIES = [
    (8, DAILY, 'FirstPay', '首充礼包', 'First Recharge', 'gift', '#e4572e', 'hall'),
    (1, DAILY, 'SignIn', '每日签到', 'Sign-in', 'tasks', '#2bb3a3', 'meadow'),
    (2, DAILY, 'Supply', '每日补给', 'Supplies', 'bolt', '#5dbb63', 'city'),
    (26, DAILY, 'VipGift', 'VIP礼包', 'VIP Packs', 'crown', '#a465e0', 'night'),
    (16, DAILY, 'Newcomer', '新生七日', 'First Week', 'cap', '#4a90e2', 'library'),
    (14, DAILY, 'Logins', '累计登录', 'Login Days', 'sun', '#f08a24', 'sky'),
    (24, DAILY, 'DailyPay', '每日首充', 'Daily Recharge', 'coin', '#e4572e', 'desert'),
    (15, DAILY, 'Fund', '成长基金', 'Growth Fund', 'chart', '#5dbb63', 'forest'),
    (25, DAILY, 'Welfare', 'VIP福利', 'VIP Benefits', 'star', '#a465e0', 'hall'),
    (13, DAILY, 'Cards', '时长卡', 'Time Cards', 'ticket', '#4a90e2', 'snow'),
    (9, LIMITED, 'Draw', '限时炼金', 'Special Brew', 'potion', '#a465e0', 'laboratory'),
    (7, LIMITED, 'Balloon', '戳气球', 'Balloons', 'balloon', '#4a90e2', 'sky'),
    (10, LIMITED, 'SevenDays', '七日狂欢', 'Seven Days', 'flag', '#f08a24', 'city'),
    (3, LIMITED, 'Boss', '世界首领', 'World Boss', 'skull', '#e4572e', 'volcano'),
    (18, LIMITED, 'Points', '能量宝箱', 'Point Chests', 'chest', '#2bb3a3', 'cave'),
    (20, LIMITED, 'Spending', '累计消费', 'Spending', 'bag', '#5dbb63', 'city'),
    (11, LIMITED, 'Recharging', '累计充值', 'Total Recharge', 'diamond', '#4a90e2', 'cave'),
    (29, LIMITED, 'Sale', '折扣礼包', 'Bargains', 'shop', '#e4572e', 'desert'),
    (21, LIMITED, 'SinglePay', '单笔充值', 'Single Recharge', 'gem', '#a465e0', 'snow'),
    (23, LIMITED, 'Streak', '连续充值', 'Recharge Streak', 'flame', '#f08a24', 'night'),
    (12, LIMITED, 'PayRank', '充值排行', 'Top Patrons', 'trophy', '#4a90e2', 'hall'),
    (22, LIMITED, 'HeroRank', '英雄积分', 'Hero Points', 'heart', '#e4572e', 'night'),
    (17, LIMITED, 'Dungeon', '副本开放', 'Open Dungeon', 'key', '#5dbb63', 'harbour'),
    (19, LIMITED, 'Crystal', '魂晶副本', 'Soul Crystals', 'ore', '#2bb3a3', 'cave'),
]
HOME_BANNER = (9, 7, 11, 29, 22)  # the limited ones that the home screen shows in turn; it has five dots


def text(name):
    return name if name.startswith('TID_') else f'TID_Event_{name}'


def goal(title, counts, need, *award, **more):
    return {'title': text(title), 'goal': counts, 'need': need, 'award': [list(pair) for pair in award], **more}


def gift(title, cost, discount, *award, **more):
    return goal(title, 'none', 0, *award, way=BUY, cost=cost, discount=discount, **more)


class Calendar:
    def __init__(self, tables, texts, pictures):
        self.tables, self.texts, self.pictures = tables, texts, pictures

    def write(self):
        """Adds texts and pictures, and gives the activities."""
        activities = []
        for number, tab, name, chinese, english, sign, colour, scene in ENTRIES:
            banner = DRAW_POSTER if number == 9 else 70301100 + number
            self.pictures.add(banner, f'Poster/Poster_{name}', 'poster', sign=sign, colour=colour, scene=scene)
            icon = self.pictures.add(70302000 + number, f'Icon/Event/Event_{name}', 'skill icon', sign=sign, colour=colour)
            activity = {
                'type': number,
                'tab': tab,
                'title': self.texts.add(text(f'Title_{number}'), chinese, english),
                'icon': icon,
                'banner': banner if tab == DAILY or number in HOME_BANNER else 0,
                'period': 'week' if tab == LIMITED else 'ever',
                'level': 0,
                'params': {},
                'missions': [],
            } | getattr(self, f'_{name.lower()}', dict)()
            for place, mission in enumerate(activity['missions'], 1):
                mission['id'] = number * 100 + place
                mission.setdefault('period', activity['period'])
            activities.append(activity)
        return activities

    def _firstpay(self):
        return {
            'params': {f'Tips{n}': text(f'FirstPay_{n}') for n in (1, 2, 3)} | {'Hero1': 1003, 'Hero2': 1010, 'Hero3': 1018},
            'missions': [
                goal('AnyRecharge', 'recharges', 1, (SR_CHOICE, 6), (SAGE_STONE, 2), (GOLD, 88000), (HONEY_TONIC, 10))
            ],
        }

    def _newcomer(self):
        days = [
            [(DIAMONDS, 100), (GOLD, 20000)],
            [(SOLVENT, 3), (LEMON_TONIC, 10)],
            [(SAGE_STONE, 1), (GOLD, 30000)],
            [(PARCEL, 1), (SKILL_POINTS, 300)],
            [(DIAMONDS, 200), (FORGING_STONE, 40)],
            [(SAGE_STONE, 2), (HONEY_TONIC, 10)],
            [(SR_CHOICE, 2), (DIAMONDS, 300), (HAMPER, 1)],
        ]
        missions = [
            goal(self.texts.add(text(f'Day_{day}'), f'第{day}天登录礼', f'Day {day} gift'), 'none', 0, *award, unlock=day)
            for day, award in enumerate(days, 1)
        ]
        return {'missions': missions + [gift('NewcomerGift', 180, 0, (SOLVENT, 5), (GOLD, 50000), (ENERGY, 60), unlock=1)]}

    def _logins(self):
        return {
            'missions': [
                goal('Logins', 'logins', days, (DIAMONDS, diamonds), extra)
                for days, diamonds, extra in (
                    (2, 50, (GOLD, 20000)),
                    (5, 80, (SOLVENT, 3)),
                    (10, 120, (SAGE_STONE, 1)),
                    (15, 150, (HAMPER, 1)),
                    (20, 200, (SR_CHOICE, 1)),
                    (30, 300, (SAGE_STONE, 3)),
                    (45, 400, (SR_CHOICE, 2)),
                    (60, 600, (SSR_CHOICE, 1)),
                )
            ]
        }

    def _dailypay(self):
        return {
            'period': 'day',
            'missions': [goal('AnyRecharge', 'recharges', 1, (SOLVENT, 2), (ENERGY, 60), (GOLD, 30000))],
        }

    def _fund(self):
        cost, steps = 500, ((10, 200), (15, 250), (20, 300), (25, 350), (30, 400), (40, 450), (50, 500), (60, 550))
        total = sum(diamonds for _, diamonds in steps)
        return {
            'params': {'DesParam1': total // cost, 'DesParam2': total, 'VIP': 2, 'CostNum': cost},
            'missions': [goal('Level', 'level', level, (DIAMONDS, diamonds)) for level, diamonds in steps],
        }

    def _welfare(self):
        daily = []
        for vip in self.tables.LVIPConfig.rows:
            award = [(GOLD, 5000 * (vip + 1)), (SKILL_POINTS, 20 * (vip + 1)), (SOLVENT, vip // 3)]
            daily.append(goal('VipDaily', 'vip', vip, *(pair for pair in award if pair[1]), way=RECHARGE, period='day'))
        weekly = [
            gift('VipWeekly', cost, discount, *award, unlock=vip, period='week')
            for vip, cost, discount, award in (
                (0, 60, 8, [(ENERGY, 60), (GOLD, 20000)]),
                (2, 150, 7, [(SOLVENT, 4), (FORGING_STONE, 30)]),
                (4, 380, 6, [(SAGE_STONE, 5), (HONEY_TONIC, 35)]),
                (7, 680, 6, [(SR_CHOICE, 2), (UNIVERSAL_STONE, 10)]),
                (10, 1280, 7, [(SSR_CHOICE, 3), (PEPPER_TONIC, 20)]),
            )
        ]
        ids = range(2501, 2501 + len(daily + weekly))
        params = {name: text(name) for name in ('TitleDay', 'TitleWeek', 'InfoDay')}
        params['ResetDay'] = {'ActivityMission': list(ids[: len(daily)])}
        params['ResetWeek'] = {'ActivityMission': list(ids[len(daily) :])}
        return {'params': params, 'missions': daily + weekly}

    def _balloon(self):
        return {'level': 8}

    def _sevendays(self):
        """Each day two goals and a gift."""
        missions = []
        for day, (level, wins, prize, cost, goods) in enumerate(
            (
                (5, 5, SOLVENT, 30, (ENERGY, 120)),
                (10, 15, SOLVENT, 60, (GOLD, 80000)),
                (14, 30, SAGE_STONE, 90, (SKILL_POINTS, 800)),
                (17, 50, PARCEL, 120, (HONEY_TONIC, 40)),
                (20, 75, SAGE_STONE, 150, (FORGING_STONE, 160)),
                (22, 100, HAMPER, 240, (SAGE_STONE, 5)),
                (24, 130, SR_CHOICE, 480, (SR_CHOICE, 2)),
            ),
            1,
        ):
            reach = self.texts.add(text(f'Reach_{level}'), f'玩家等级达到{level}级', f'Reach player level {level}')
            win = self.texts.add(text(f'Win_{wins}'), f'通关{wins}次', f'Win {wins} campaign battles')
            offer = self.texts.add(text(f'DayGift_{day}'), f'第{day}天特惠礼包', f'Day {day} bargain')
            missions += [
                goal(reach, 'level', level, (DIAMONDS, 20 + 20 * day), (GOLD, 5000 * day), unlock=day),
                goal(win, 'wins', wins, (prize, 1), (LEMON_TONIC, 5 * day), unlock=day),
                gift(offer, cost, 0, goods, unlock=day),
            ]
        return {'period': 'ever', 'missions': missions}

    def _points(self):
        """The reward of a task is its points; no item stands for them."""
        tasks = [
            goal(title, counts, need, (0, points), task=True)
            for title, counts, steps in (
                ('Logins', 'logins', ((1, 10), (3, 10), (5, 15))),
                ('Wins', 'wins', ((10, 10), (50, 15))),
                ('Energy', 'energy', ((300, 10), (1200, 15))),
                ('Draws', 'draws', ((3, 10), (10, 10))),
                ('Spent', 'spent', ((200, 10),)),
            )
            for need, points in steps
        ]
        chests = [goal('Chest', 'points', need, (prize, 1)) for need, prize in ((20, PARCEL), (50, HAMPER), (100, SR_CHOICE))]
        return {'params': {'RewardList': [1801, 1802, 1803]}, 'missions': chests + tasks}

    def _spending(self):
        return {
            'missions': [
                goal('Spent', 'spent', need, *award)
                for need, award in (
                    (200, [(GOLD, 30000), (LEMON_TONIC, 10)]),
                    (600, [(SOLVENT, 3), (GLASS_SAND, 60)]),
                    (1500, [(SAGE_STONE, 1), (GOLD, 100000), (AMBER, 10)]),
                    (4000, [(SR_CHOICE, 2), (UNIVERSAL_STONE, 10), (HONEY_TONIC, 20)]),
                    (10000, [(SSR_CHOICE, 1), (SAGE_STONE, 3), (GOLD, 400000), (PEPPER_TONIC, 20)]),
                )
            ]
        }

    def _recharging(self):
        return {
            'missions': [
                goal('Recharged', 'recharged', need, *award, way=RECHARGE)
                for need, award in (
                    (60, [(SOLVENT, 2), (GOLD, 20000)]),
                    (300, [(SAGE_STONE, 1), (GOLD, 60000), (LEMON_TONIC, 20)]),
                    (1000, [(SAGE_STONE, 3), (HAMPER, 1), (SKILL_POINTS, 1000)]),
                    (3000, [(SR_CHOICE, 3), (UNIVERSAL_STONE, 15), (GOLD, 300000)]),
                    (6480, [(SSR_CHOICE, 2), (PLATINUM, 1), (PEPPER_TONIC, 30), (GOLD, 600000)]),
                )
            ]
        }

    def _sale(self):
        return {
            'missions': [
                gift('SaleEnergy', 50, 5, (ENERGY, 120), (GOLD, 20000)),
                gift('SaleGrowth', 180, 6, (HONEY_TONIC, 15), (SKILL_POINTS, 600), (FORGING_STONE, 50)),
                gift('SaleBrew', 400, 7, (SAGE_STONE, 3), (SOLVENT, 5)),
                gift('SalePlatinum', 600, 0, (PLATINUM, 1)),
                gift('SaleCrate', 5400, 9, (PLATINUM_CRATE, 1)),
            ]
        }

    def _singlepay(self):
        return {
            'missions': [
                goal('SinglePay', 'price', price, *award, times=times, way=RECHARGE)
                for price, times, award in (
                    (6, 5, [(SOLVENT, 1), (GOLD, 15000)]),
                    (30, 3, [(SAGE_STONE, 1), (HONEY_TONIC, 8)]),
                    (98, 2, [(SR_CHOICE, 1), (SAGE_STONE, 2), (GOLD, 120000)]),
                )
            ]
        }

    def _streak(self):
        return {
            'missions': [
                goal(f'Streak_{day}', 'streak', 60, *award, way=RECHARGE)
                for day, award in enumerate(
                    ([(SOLVENT, 2), (ENERGY, 60)], [(SAGE_STONE, 1), (GOLD, 50000)], [(SR_CHOICE, 1), (HAMPER, 1)]), 1
                )
            ]
        }

    def _herorank(self):
        prizes = [
            (FEATURED_CHIP, 5, 3),
            (FEATURED_CHIP, 1, 17),
            (UNIVERSAL_STONE, 2, 15),
            (SOLVENT, 2, 20),
            (HONEY_TONIC, 5, 20),
            (FORGING_STONE, 20, 25),
        ]
        shown = (4, 5, 6, 7, 8, 9, 10, 12, 16, 17, 19, 20, 21, 22)
        chips = (80, 60, 50, 40, 30, 20, 20, 15, 15, 10)
        return {
            'params': {
                'PrefabDes': [text(f'Hero_{place}') if place in shown else '' for place in range(1, 23)],
                'RankingDes': [text(f'HeroRule_{line}') for line in (1, 2, 3)],
                'LotteryGetList': list(dict.fromkeys(item for item, _, _ in prizes)),
                'Hero': FEATURED,
                'HeroItem': FEATURED_CHIP,
                'Lottery1': {'Item': DIAMONDS, 'Cost': 100, 'Point': 1},
                'Lottery10': {'Item': DIAMONDS, 'Cost': 900, 'Point': 10},
                'FixedBuy': [GOLD, 2000],
                'RankingNumber': len(chips),
                'RankingNeed': 10,
                'RankingAward': [
                    {'Ranking': place, 'AwardList': [{'Item': FEATURED_CHIP, 'Num': count}, {'Item': GOLD, 'Num': 3000 * count}]}
                    for place, count in enumerate(chips, 1)
                ],
            },
            'prizes': [{'item': item, 'count': count, 'weight': weight} for item, count, weight in prizes],
        }

    def _dungeon(self):
        """The server names one of these chapters a week in OpenChapter."""
        info = [
            {
                'ChapterID': chapter,
                'Name': self.tables.LChapterConfig.rows[chapter]['ChapterName'],
                'Tips': text('DungeonOpen'),
                'Tips1': text(f'Dungeon_{chapter}'),
            }
            for chapter in DUNGEONS
        ]
        return {'level': 12, 'params': {'Description': text('Dungeon'), 'Info': info}}

    def _crystal(self):
        """Its button leads to the material dungeons, so it shows the best of each."""
        best = [item for chapter in DUNGEONS for item in self.tables.LChapterConfig.rows[chapter]['ItemList'][-2:]]
        return {'params': {'Description': text('Crystal'), 'AwardList': best}}
