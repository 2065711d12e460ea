"""The kinds of buffs. Each function gives one buff as a strike leaves it; skillrows.py turns them into rows.

`title` is its short name. `zh` and `en` go on from 使我方全体 and "grants all allies" or "inflicts" in a skill's description, with {}
for each of `params` (base, growth per level, decimals). Buffs of one Class replace each other, so a new effect takes a free one.
`buff_id` in skillrows.py tells which replace only their equals.

A new effect needs
- its number in src/Battle/BattleEnums.h and a case in MakeBuff (src/Battle/Buff/LBuffKinds.cpp). What acts on hits goes into
  RecvAttack (src/Battle/Hero/HeroHits.cpp), as that of `thirst`;
- a look in BUFF_LOOKS (assets.py): a function of art/effects.py that has a sign in BUFF_SIGNS (art/pictures.py);
- for an icon above the body a line in BUFF_ICONS (assets.py); for a mark on the action bar, its number in BUFFS_ON_BAR;
- a class of its own below. If it is harmful, look through the heroes' RemoveBuffClass and ResistBuffClass: whom does it concern?
- for the offline battle, its part of Apply and Undo (src/Battle/Hero/LHeroPVPBuffs.cpp); what acts on hits goes into
  OnReceiverBullet (src/Battle/Hero/LHeroPVPEffects.cpp).
"""

# The classes; those of changed attributes stand in ATTRIBUTES.
STUN, PETRIFIED, SILENCE, SLEEP, ASH_BALL, BANISHED, MIST, BURNING, POISON, MENDING, SALVE, SURGE = range(201, 213)
SHIELD = 213  # all kinds, since a hero holds only one: the largest
SHELTER, THIRST, THEFT, STEADFAST, UNDYING, WITHERED, COCOON = range(218, 225)
WEAKNESS = 230  # and the element's number
FIREPROOF = 240

WAVE = 600  # seconds of buffs that last a wave: longer than any
EVERYBODYS = 5  # equal ones add up, one from each of a team

ELEMENTS = {'none': 0, 'glow': 1, 'gale': 2, 'stone': 3, 'ember': 4, 'tide': 5, 'gloom': 6}
ELEMENT_NAMES = {
    'none': ('无', 'None'),
    'ember': ('炎', 'Ember'),
    'tide': ('潮', 'Tide'),
    'gale': ('岚', 'Gale'),
    'stone': ('岩', 'Stone'),
    'glow': ('曜', 'Glow'),
    'gloom': ('冥', 'Gloom'),
}

# Attributes that buffs change: id, Chinese and English name, and the class of the buffs that raise it (lower: + 1).
# Chances are changed in points, not in percent of what is there.
ATTRIBUTES = {
    'attack': (22, '攻击', 'attack', 101),
    'armour': (2, '护甲', 'armour', 103),
    'resistance': (4, '魔抗', 'magic resistance', 105),
    'life': (5, '最大生命', 'maximum health', 107),
    'crit': (23, '暴击率', 'crit chance', 109),
    'hit': (25, '命中率', 'hit chance', 111),
    'dodge': (26, '闪避率', 'dodge chance', 113),
    'healing': (11, '治疗效果', 'healing', 115),
    'damage': (13, '造成伤害', 'damage', 119),
    'speed': (15, '行动速度', 'action speed', 123),
    'steadiness': (24, '抗暴率', 'crit guard', 125),
    'restore': (6, '恢复力', 'recovery', 127),
}
# How the battle counts some of them: corrections of the two defences count twice. Nobody has a rate of healing of his own
# to raise by percent, and hardly anybody one of damage, so theirs are added; a heal adds those of healer and healed.
CORRECTIONS = {
    'armour': ('Percent', 1 / 2),
    'resistance': ('Percent', 1 / 2),
    'healing': ('Param', 1 / 200),
    'damage': ('Param', 1 / 100),
}
# A buff's title rises over its hero, where a long one would shrink until nobody can read it.
SHORT_NAMES = {
    'resistance': 'Resist',
    'life': 'Health',
    'crit': 'Crit',
    'hit': 'Hit',
    'dodge': 'Dodge',
    'damage': 'Damage',
    'speed': 'Speed',
    'steadiness': 'Crit guard',
}


class Buff:
    """One buff with its duration."""

    def __init__(self, effect, seconds, title, zh, en, params=(), **cells):
        self.effect, self.seconds, self.title = effect, seconds, title
        self.zh, self.en, self.params, self.cells = zh, en, params, cells
        self.silent = False  # the words of the buff before it tell of this one
        # Friends always get theirs; a harmful one may fail once its skill is nine levels behind the target.
        self.base_level = 99 if cells['Type'] == 1 else 9


def good(effect, seconds, title, zh, en, params=(), **cells):
    return Buff(effect, seconds, title, zh, en, params, Type=1, **cells)


def bad(effect, seconds, title, zh, en, params=(), **cells):
    return Buff(effect, seconds, title, zh, en, params, Type=2, **cells)


def growing(full):
    """A number that grows with its skill: three quarters at the first level, the whole at level 51; and the step."""
    return full * 0.75, full / 200


def change(attribute, percent, seconds, grows=True, besides=('', ''), **cells):
    """More or less of an attribute. What a place gives doesn't grow. `besides` tells what else the cells do."""
    number, zh, en, series = ATTRIBUTES[attribute]
    up = percent > 0
    first, step = growing(percent) if grows else (percent, 0)
    column, share = CORRECTIONS.get(attribute, ('Percent', 1))
    correction = {'PercentBase': 0, 'PercentAdd': 0, 'ParamBase': 0, 'ParamAdd': 0}
    correction.update({f'{column}Base': first * share, f'{column}Add': step * share})
    title = (f'{zh}{"提高" if up else "降低"}', f'{SHORT_NAMES.get(attribute, en.capitalize())} {"up" if up else "down"}')
    return Buff(
        0,
        seconds,
        title,
        f'{zh}{"提高" if up else "降低"}{{}}%{besides[0]}',
        f'{{}}% {"more" if up else "reduced"} {en}{besides[1]}',
        ((abs(first), abs(step), 2),),
        Type=1 if up else 2,
        Class=series if up else lowered(attribute),
        BuffIconSequence=99,
        EffectParam3={'ID': number, **correction},
        **cells,
    )


def lowered(attribute):
    """The class of the buffs that lower it."""
    return ATTRIBUTES[attribute][3] + 1


def more_life(percent, seconds):
    """More maximum health, and the health to fill it."""
    limit = change('life', percent, seconds, besides=('并恢复等量生命', ', filled at once'))
    filling = mend(percent, 1)
    filling.silent = True
    filling.cells['OverlayType'] = EVERYBODYS
    return limit, filling


def stun(seconds):
    return bad(5, seconds, ('眩晕', 'Stun'), '眩晕', 'stun', Class=STUN)


def petrify(seconds):
    return bad(6, seconds, ('石化', 'Petrified'), '石化', 'petrification', Class=PETRIFIED, BodyChange=1)


def silence(seconds):
    return bad(7, seconds, ('沉默', 'Silence'), '沉默', 'silence', Class=SILENCE)


def sleep(seconds):
    return bad(
        24,
        seconds,
        ('沉睡', 'Sleep'),
        '沉睡，受击即醒',
        'sleep until struck',
        Class=SLEEP,
        StopType=[1, 2, 4],
        AttackTimes=1,
    )


def shrink(seconds):
    return bad(
        20,
        seconds,
        ('炉灰团', 'Ash ball'),
        '变成动弹不得的炉灰团',
        'transformation into a helpless ash ball',
        Class=ASH_BALL,
        BodyChange=3,
        EffectParam3={'OwnResource': 41900010, 'EnemyResource': 41900011},
    )


def vanish(seconds):
    """Out of this world: neither acts nor takes damage."""
    return bad(
        13,
        seconds,
        ('放逐', 'Banished'),
        '被放逐出战斗',
        'banishment from the fight',
        Class=BANISHED,
        BodyChange=2,
    )


def mist(seconds):
    """Nothing physical reaches the holder, and its action bar stands still."""
    return good(
        14,
        seconds,
        ('雾化', 'Mist'),
        '化为雾气，不受物理攻击，但无法行动',
        'mist form, safe from physical blows but unable to act',
        Class=MIST,
        BodyChange=4,
    )


def burn(percent, seconds):
    return bad(
        4,
        seconds,
        ('灼烧', 'Burning'),
        '灼烧，共损失{}%最大生命',
        'burning for {}% of maximum health',
        ((percent, 0, 0),),
        Class=BURNING,
        OverlayType=2,
        IntervalTime=1000,
        EffectParam1=percent / 100,
    )


def fireproof():
    return good(0, 0, ('不燃', 'Fireproof'), '不会被灼烧', 'proof against burning', Class=FIREPROOF, ResistBuffClass=[BURNING])


def venom(base, up, seconds):
    return bad(
        3,
        seconds,
        ('中毒', 'Poison'),
        '中毒，共损失{}点生命',
        'poison for {} damage',
        ((base, up, 0),),
        Class=POISON,
        OverlayType=3,
        IntervalTime=1000,
        EffectParam1=base,
        EffectParam2=up,
    )


def mend(percent, seconds):
    first, step = growing(percent)
    return good(
        2,
        seconds,
        ('愈合', 'Mending'),
        '持续恢复共{}%最大生命',
        'mending for {}% of maximum health',
        ((first, step, 2),),
        Class=MENDING,
        IntervalTime=1000,
        EffectParam1=first / 100,
        EffectParam2=step / 100,
    )


def salve(base, up, seconds):
    return good(
        1,
        seconds,
        ('药膏', 'Salve'),
        '持续恢复共{}点生命',
        'a salve for {} health',
        ((base, up, 0),),
        Class=SALVE,
        IntervalTime=1000,
        EffectParam1=base,
        EffectParam2=up,
    )


def surge(base, up, seconds):
    return good(
        11,
        seconds,
        ('蓄能', 'Surge'),
        '逐渐获得{}点能量',
        'a surge of {} charge',
        ((base, up, 0),),
        Class=SURGE,
        IntervalTime=1000,
        EffectParam1=base,
        EffectParam2=up,
    )


def shield(base, up, seconds, against=None):
    """Absorbs damage; the one against all damage gives its size as health when it breaks."""
    effect, title, zh, en = {
        None: (10, ('琉璃盾', 'Glass shield'), '获得{}点护盾，破碎时化为生命', 'a shield of {} that heals when it breaks'),
        'physical': (8, ('铁壁', 'Iron wall'), '获得{}点物理护盾', 'a shield of {} against physical damage'),
        'magic': (9, ('棱镜', 'Prism'), '获得{}点魔法护盾', 'a shield of {} against magic'),
    }[against]
    return good(
        effect,
        seconds,
        title,
        zh,
        en,
        ((base, up, 0),),
        Class=SHIELD,
        ReplaceCondition=1,
        EffectParam1=base,
        EffectParam2=up,
    )


def bomb_shield(base, up, seconds, bullet):
    """A shield that launches `bullet` at all enemies when it breaks."""
    return good(
        12,
        seconds,
        ('爆裂盾', 'Bursting shield'),
        '获得{}点护盾，破碎时炸伤敌方全体',
        'a shield of {} that bursts over all enemies',
        ((base, up, 0),),
        Class=SHIELD,
        ReplaceCondition=1,
        EffectParam1=base,
        EffectParam2=up,
        EffectParam3=[
            {
                'DelayTime': 0.2,
                'BulletId': bullet,
                'TargetFormula': 8,
                'TargetFormulaArgs': [0],
                'BulletHurtType': 2,
                'BulletElementType': ELEMENTS['ember'],
            }
        ],
    )


def energy_shield(seconds):
    """Its size is the damage growth of the strike that gives it."""
    return good(
        16,
        seconds,
        ('蓄能盾', 'Charging shield'),
        '获得蓄能护盾，每碎四分之一得到{}点能量',
        'a shield that gives {} charge for each quarter lost',
        ((80, 0, 0),),
        Class=SHIELD,
        ReplaceCondition=1,
        EffectParam1=25,
        EffectParam2=80,
    )


def shelter(percent, seconds):
    return good(
        17,
        seconds,
        ('庇护', 'Shelter'),
        '受到伤害降低{}%',
        '{}% damage reduction',
        ((percent, 0, 0),),
        Class=SHELTER,
        EffectParam1=percent,
    )


def thirst(percent, seconds):
    return good(
        18,
        seconds,
        ('汲取', 'Thirst'),
        '将物理伤害的{}%化为生命',
        '{}% of physical damage back as health',
        ((percent, 0, 0),),
        Class=THIRST,
        EffectParam1=percent,
    )


def theft(percent, seconds):
    """The physical attack alone moves to the thief: nothing for a magician."""
    return bad(
        19,
        seconds,
        ('窃取', 'Theft'),
        '物理攻击被窃取{}%',
        'the theft of {}% of physical attack',
        ((percent, 0, 0),),
        Class=THEFT,
        EffectParam3={'PercentBase': percent / 100, 'PercentAdd': 0, 'ParamBase': 0, 'ParamAdd': 0},
    )


def steadfast(seconds):
    return good(15, seconds, ('坚定', 'Steadfast'), '技能不会被打断', 'skills that can’t be interrupted', Class=STEADFAST)


def undying(seconds):
    return good(
        21,
        seconds,
        ('不灭', 'Undying'),
        '生命不会低于1',
        'health that cannot fall below 1',
        Class=UNDYING,
        AddEvenTargetDead=1,
    )


def wither(seconds):
    return bad(22, seconds, ('枯萎', 'Withered'), '无法被治疗', 'a ban on healing', Class=WITHERED)


def rebirth(percent, up, seconds):
    """For a skill at zero health: a cocoon that opens with new health, and `up` more for each level."""
    return good(
        23,
        seconds,
        ('化茧', 'Cocoon'),
        '化为晶茧，随后以{}%加{}点生命重生',
        'a crystal cocoon and then {}% health plus {}',
        ((percent, 0, 0), (up, up, 0)),
        Class=COCOON,
        BodyChange=5,
        AddEvenTargetDead=1,
        EffectParam3={
            'CureProportion': percent,
            'CureModulus': 0,
            'CureGrowBase': up,
            'CureGrowUp': up,
            'DelayTime': int(seconds * 1000) - 300,
            'OwnResource': 41901010,
            'EnemyResource': 41901011,
        },
    )


def weakness(element, percent):
    """More damage from one element until the wave ends."""
    zh, en = ELEMENT_NAMES[element]
    return bad(
        25,
        60,
        (f'{zh}之弱点', f'Weak to {en}'),
        f'受到{zh}属性伤害提高{{}}%',
        f'a {{}}% weakness to {en}',
        ((percent * 2, 0, 0),),
        Class=WEAKNESS + ELEMENTS[element],
        StopType=[4],
        EffectParam1=ELEMENTS[element],
        EffectParam2=percent,
    )


def add_signs(tables):
    """The signs of attributes that are raised or lowered."""
    # Attack, armour, resistance, hit and healing; the pictures have hit before resistance.
    for number, picture in enumerate((0, 1, 3, 2, 4)):
        for down in (0, 1):
            tables.LBuffPropertyConfig.add(100000 + number * 2 + down, BuffIconPath=60100100 + picture * 2 + 1 - down)
    for down in (0, 1):
        tables.LBuffPropertyConfig.add(100010 + down, IconOnSlider=60101102 + down)
