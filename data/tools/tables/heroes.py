"""The heroes' rows: cards, stars, qualities, and the five founders of the first battle."""

from . import assets, balance
from .buffs import ELEMENTS, burn, change, petrify, shelter, stun, wither
from .campaign import ELITE_SHARDS
from .hero import Hero, Look
from .heroes_r import HEROES as RARE
from .heroes_sr import HEROES as SUPER_RARE
from .heroes_ssr import AMARAS_SHIELD_BURST, HEROES as TOP_RARE
from .skills import PLAIN, SPECIAL, TRIGGER, ULTIMATE, Skill, give, heal, hit, when_hurt

HEROES = sorted(RARE + SUPER_RARE + TOP_RARE, key=lambda hero: hero.id)
EMBER = ELEMENTS['ember']
CHIPS_FOR_STAR = [20, 30, 80, 130, 200, 0]
GOLD_FOR_STAR = [5000, 20000, 80000, 200000, 450000, 0]
CHIPS_TO_COMPOSE = {1: 10, 2: 30, 3: 80}
STONES_PER_CHIP = {1: 1, 2: 3, 3: 10}

# The founders of the academy, who fight the very first battle. Skills with their numbers, in the order of the row.
FOUNDERS = [
    (
        Hero(
            3001,
            ('瓦登', 'Walden'),
            ('首任门房', 'First Porter'),
            talent=1,
            sex=1,
            place=11,
            rarity=3,
            look=Look('short', '#c9d2e8', 'armour', '#5a6a8a', '#f2c14e', 'shield', ('beard', 'cape'), 'stern'),
            story=('学院还没有墙的时候，他就是墙。', 'Before the academy had walls, he was the wall.'),
            role=('奠基者之一。', 'One of the founders.'),
            short=('奠基者', 'Founder'),
            line=('都站到我身后。', 'Everyone behind me.'),
        ),
        {
            900101: Skill(
                ULTIMATE,
                '城墙',
                'City Wall',
                hit(260, 'foes', stun(1.5)),
                give('allies', shelter(30, 8)),
                element='stone',
            ),
            900102: Skill(PLAIN, '盾击', 'Shield Blow', hit(110)),
            900103: Skill(SPECIAL, '扎根', 'Take Root', hit(170, 'front row', petrify(1.5)), element='stone'),
        },
        1,
    ),
    (
        Hero(
            3019,
            ('赤砂', 'Redsand'),
            ('首任铸剑师', 'First Swordsmith'),
            talent=2,
            sex=2,
            place=21,
            rarity=3,
            look=Look('ponytail', '#e4572e', 'armour', '#8f2a2a', '#f2c14e', 'greatsword', ('cape',), 'bold'),
            story=('她的剑从来没有冷过。', 'Her sword has never been cold.'),
            role=('奠基者之一。', 'One of the founders.'),
            short=('奠基者', 'Founder'),
            line=('趁热。', 'While it’s hot.'),
        ),
        {
            901901: Skill(ULTIMATE, '淬火', 'Quenching', hit(320, 'foes', burn(10, 4)), element='ember'),
            901902: Skill(PLAIN, '热刃', 'Hot Edge', hit(120)),
            901904: Skill(SPECIAL, '锻打', 'Hammered', hit(210, 'front row', parts=(50, 50)), element='ember'),
        },
        2,
    ),
    (
        Hero(
            3045,
            ('伊芙', 'Yve'),
            ('首任信使', 'First Courier'),
            talent=2,
            sex=2,
            place=31,
            rarity=3,
            ranged=True,
            look=Look('tails', '#f7f3e8', 'tunic', '#2bb3a3', '#f7f3e8', 'bow', ('wings',), 'bold'),
            story=('信比风先到，她比信先到。', 'The letter beats the wind, and she beats the letter.'),
            role=('奠基者之一。', 'One of the founders.'),
            short=('奠基者', 'Founder'),
            line=('签收一下。', 'Sign here.'),
        ),
        {
            904501: Skill(ULTIMATE, '加急', 'Express', hit(280, 'foes at random'), element='gale'),
            904502: Skill(PLAIN, '羽箭', 'Quill Arrow', hit(120)),
        },
        2,
    ),
    (
        Hero(
            3007,
            ('银羽', 'Plume'),
            ('首任院长', 'First Rector'),
            talent=3,
            sex=1,
            place=41,
            rarity=3,
            ranged=True,
            look=Look('long', '#f7f3e8', 'robe', '#4a4f86', '#f2c14e', 'staff', ('beard', 'halo'), 'kind'),
            story=('校规第一条是他写的：别怕。', 'He wrote the first rule of the school: don’t be afraid.'),
            role=('奠基者之一。', 'One of the founders.'),
            short=('奠基者', 'Founder'),
            line=('上课。', 'Class begins.'),
        ),
        {
            900701: Skill(
                ULTIMATE, '第一课', 'The First Lesson', hit(300, 'foes'), heal(200, 'allies'), magic=True, element='glow'
            ),
            900702: Skill(PLAIN, '粉笔', 'Chalk', hit(120), magic=True, element='glow'),
        },
        3,
    ),
    (
        Hero(
            3051,
            ('陌', 'Moth'),
            ('第五个名字', 'The Fifth Name'),
            talent=2,
            sex=1,
            place=22,
            rarity=3,
            look=Look('hood', '#1f2238', 'coat', '#3a2a4a', '#9aa3b5', 'scythe', ('cape',), 'calm'),
            story=('石碑上的名字被擦掉了。', 'The name on the stone has been rubbed out.'),
            role=('奠基者之一。', 'One of the founders.'),
            short=('奠基者', 'Founder'),
            line=('记住我。', 'Remember me.'),
        ),
        {
            905101: Skill(ULTIMATE, '无名', 'Nameless', hit(380, 'foremost', wither(6)), element='gloom'),
            905102: Skill(PLAIN, '灰刃', 'Grey Edge', hit(120)),
            905103: Skill(SPECIAL, '暮色', 'Dusk', hit(190, 'column'), element='gloom'),
            905104: Skill(TRIGGER, '代价', 'The Price', give('self', change('attack', 40, 10)), trigger=when_hurt(25)),
        },
        2,
    ),
]
# Their stats: life, restore, attack, armour, magic resistance.
FOUNDER_STATS = {
    3001: (50000, 1563, 4654, 2850, 2547),
    3019: (50000, 2118, 8000, 2974, 2541),
    3045: (20000, 1959, 5571, 2243, 2850),
    3007: (50000, 2587, 8000, 2584, 3745),
    3051: (50000, 2118, 6289, 2974, 2541),
}


class Heroes:
    def __init__(self, tables, texts, pictures, book):
        self.tables, self.texts, self.pictures, self.book = tables, texts, pictures, book

    def write(self):
        for hero in HEROES:
            self._pictures(hero)
            ids = {}
            for slot, skill in enumerate(hero.skills, 1):
                # The first three skills are there from the start; stars 2 and 3 let the second and third grow.
                ids[slot] = self.book.add(
                    hero.id * 100 + slot, skill, hero, needs_star=slot, limit=0 if slot < 4 else 3, siblings=ids
                )
            self._hero(hero, 0)
            self._stars(hero, list(ids.values()), {skill.kind: ids[slot] for slot, skill in enumerate(hero.skills, 1)})
            self._qualities(hero)
        # The shield that Amaran gives bursts with this.
        self.tables.LBulletConfig.add(
            AMARAS_SHIELD_BURST,
            BulletType=1,
            AttackType=1,
            HurtModulus=110,
            HurtGrowBase=11.0,
            HurtGrowUp=11.0,
            HoldonTime=0.7,
            HurtPart=[{'Part': 1, 'HurtPer': 100, 'DelayTime': 0.2}],
            EffectPlayMode=2,
            Bullets=[{'ResID': assets.area_effect(EMBER), 'DelayTime': 0}],
            BulletHitRes=assets.hit_effect(EMBER),
            Voice_Hit=assets.hit_sound(EMBER),
        )
        for place, (hero, skills, _) in enumerate(FOUNDERS, 1):
            self._founder(place, hero, skills)
        self.tables.LNatureConfig.add(1)
        for key, zh, en in (('Draw', '炼金', 'Alchemy'), ('Elite', '精英关卡', 'Elite levels'), ('Event', '限时活动', 'Events')):
            self.texts.add(f'TID_Hero_Source_{key}', zh, en)
        self._heads()

    def _pictures(self, hero):
        look = {key: value for key, value in vars(hero.look).items()}
        self.pictures.owner(hero.id, hero.name[1], look, ('bar', 'head', 'profile', 'card', 'figure', 'banner'))

    def _hero(self, hero, display):
        text = self.texts.add
        pic = lambda kind: [assets.picture(hero.id, kind)]  # noqa: E731
        voice = lambda kind: assets.hero_voice(hero.talent, hero.sex, kind)  # noqa: E731
        last = hero.talent - 1
        if display == 2:
            pieces = [kind * 10 + 1000 + hero.talent for kind in range(1, 7)]
        else:
            pieces = [99000 + hero.id] + [100000 + 10000 * kind + last * 10 for kind in range(1, 6)]
        sources = ['TID_Hero_Source_Draw']
        sources += ['TID_Hero_Source_Elite'] if hero.id in ELITE_SHARDS else []
        sources += ['TID_Hero_Source_Event'] if hero.rarity == 3 else []
        has_gauge = any(skill.trigger and skill.trigger.row['TriggerEvent'] == 3 for skill in hero.skills)
        self.tables.LHeroConfig.add(
            hero.id,
            Name=text(f'TID_Hero_Name_{hero.id}', *hero.name),
            Title=text(f'TID_Hero_Title_{hero.id}', *hero.title),
            description=text(f'TID_Hero_Story_{hero.id}', *hero.story),
            description2=text(f'TID_Hero_Role_{hero.id}', *hero.role),
            ShortDescription=text(f'TID_Hero_Short_{hero.id}', *hero.short),
            category=hero.talent,
            aptitude=hero.rarity,
            Sex=hero.sex,
            star_level=2 if hero.rarity == 3 else 1,
            Priority=hero.place,
            Display=display,
            Nature=[1],
            equip_list=pieces,
            SPMax=4 if has_gauge else 0,
            HurtAnimTime=0.3,
            SkillBreakDurationTime=0.5,
            DieEffectDelay=0.2,
            DieDurationTime=1.0,
            Body_Own=[assets.body(hero.id)],
            Body_Enemy=[assets.body(hero.id, True)],
            Action_Head=pic('bar'),
            UIHead=pic('head'),
            SpUI_Head=pic('profile'),
            Card_Pic=pic('card'),
            ArtShowPic=pic('figure'),
            UIPic=pic('figure'),
            NewBatDebutPic=assets.picture(hero.id, 'figure'),
            AppearEffect_Own=20110100,
            AppearEffect_Enemy=20110101,
            DeadEffect_Own=20110110,
            DeadEffect_Enemy=20110111,
            IntroductionSound=[voice('greet'), voice('introduce')],
            IntroductionDialogue=[text(f'TID_Hero_Line_{hero.id}', *hero.line)],
            DeadVoice=voice('dead'),
            WinSound=voice('win'),
            LoseSound=voice('lose'),
            GoBattleVoice=voice('go'),
            Source=sources,
            UniversalStone=STONES_PER_CHIP[hero.rarity],
            **balance.hero_base(hero.talent, hero.rarity),
        )

    def _stars(self, hero, skills, by_type):
        pool = [by_type[PLAIN], by_type[SPECIAL]] if SPECIAL in by_type else [by_type[PLAIN]]
        triggers = [by_type[TRIGGER]] if TRIGGER in by_type else None
        for star in range(1, balance.MAX_STAR + 1):
            held = skills[: max(3, star)]
            trigger = triggers if triggers and triggers[0] in held else None
            aura = [by_type[6]] if by_type.get(6) in held else None
            self.tables.LStarConfig.add(
                hero.id * 100 + star,
                HeroId=hero.id,
                StarLevel=star,
                ChipItem=510000 + hero.id,
                SublimeCount=CHIPS_FOR_STAR[star - 1],
                CostMoney=GOLD_FOR_STAR[star - 1],
                ComposeCount=CHIPS_TO_COMPOSE[hero.rarity],
                SkillList=held,
                SkillPool=pool,
                KillSkillID=by_type[ULTIMATE],
                SpecialSkillID=trigger,
                AuraSkillID=aura,
                SkillListEnemy=held,
                SkillPoolEnemy=pool,
                KillSkillIDEnemy=by_type[ULTIMATE],
                SpecialSkillIDEnemy=trigger,
            )

    def _qualities(self, hero):
        for quality in range(1, balance.MAX_QUALITY + 1):
            cost = []
            if quality < balance.MAX_QUALITY:
                cost = [{'Item': 300006, 'Cost': 20 * quality * quality}, {'Item': 300007, 'Cost': 4 * quality}]
                if quality > 3:
                    cost.append({'Item': 300016, 'Cost': quality - 3})
            self.tables.LQualityConfig.add(
                hero.id * 100 + quality,
                HeroId=hero.id,
                QualityLevel=quality,
                MaterialList=cost,
                **balance.quality_bonus(hero.talent, hero.rarity, quality),
            )

    def _founder(self, place, hero, skills):
        self._pictures(hero)
        by_type = {skill.kind: skill_id for skill_id, skill in skills.items()}
        for skill_id, skill in skills.items():
            self.book.add(skill_id, skill, hero)
        self._hero(hero, 2)
        self._stars(hero, list(skills), by_type)
        self._qualities(hero)
        life, restore, attack, armour, resistance = FOUNDER_STATS[hero.id]
        self.tables.LGuideHeroConfig.add(
            place,
            posId=place,
            level=1,
            Category=hero.talent,
            heroId=hero.id,
            starLevel=4,
            qualityLevel=10,
            hp=life,
            restoreHp=restore,
            atk=attack,
            mDef=resistance,
            hit=100,
            maxEnergy=1000,
            skillList=[{'skillId': skill_id, 'level': 1, 'extraLevel': 0} for skill_id in skills],
            SkillList=list(skills),
            currentHp=life,
            **{'def': armour},
        )

    def _heads(self):
        for number, hero in enumerate(sorted(HEROES, key=lambda hero: (hero.id != 1001, -hero.rarity, hero.id)), 1):
            zh, en = hero.name
            tips = self.texts.add(f'TID_Head_Tips_{hero.id}', f'获得{zh}后解锁', f'Yours with {en}')
            self.tables.LHeadSetConfig.add(
                number, HeadId=hero.id, HeadResID=assets.picture(hero.id, 'head'), UnlockTips=tips
            )
