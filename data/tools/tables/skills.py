"""Skills written as what they do. A skill is a list of strikes; each strike is one bullet at one choice of targets,
with the buffs that it leaves. skillrows.py makes the rows and the descriptions from the same numbers.

A new kind of strike needs
- a function below, like `drain` or `rob`. `zh` and `en` stand in the skill's description, with {target} and a {} for each of
  `params` (base, growth per level, decimals); TypeParam1 to TypeParam4 carry the kind's own numbers into the fight;
- its BulletType: a number in bullet_type (src/Excels/SkillTables.h), and a case in MakeBullet
  (src/Battle/Bullet/LBulletKinds.cpp) with a class that changes one step of the plain blow;
- if it grows by TypeParam2 alone, its number in ByLevel (tests/Tables/FighterRulesTest.cpp);
- for a sign of its own on the skill's icon, a line in _skill_sign (assets.py).
"""

from .buffs import ELEMENTS
from .texts import often

# Skill types.
ULTIMATE, SPECIAL, PLAIN, PASSIVE, TRIGGER, AURA, MASTERY, GIFT = 1, 2, 3, 4, 5, 6, 7, 8

# Targets: the formula, its argument, and how a description names them.
TARGETS = {
    'self': (1, 0, '自身', 'itself'),
    'foes at random': (2, 3, '随机敌人（共3次）', 'random enemies (3 hits)'),
    'anyone': (3, 4, '场上随机4人', '4 random fighters'),
    'allies': (4, 0, '我方全体', 'all allies'),
    '2 foes': (5, 2, '随机2名敌人', '2 random enemies'),
    '3 foes': (5, 3, '随机3名敌人', '3 random enemies'),
    'some allies': (6, 3, '随机1至3名队友', '1 to 3 random allies'),
    'some foes': (7, 4, '随机1至4名敌人', '1 to 4 random enemies'),
    'foes': (8, 0, '敌方全体', 'all enemies'),
    'foes from the front': (9, 3, '最靠前的至多3名相邻敌人', 'up to 3 neighbouring enemies from the front'),
    'foes from the back': (10, 3, '最靠后的至多3名相邻敌人', 'up to 3 neighbouring enemies from the back'),
    'strongest ally': (11, 1, '攻击最高的队友', 'the ally with the highest attack'),
    'strongest foe': (12, 1, '攻击最高的敌人', 'the enemy with the highest attack'),
    'weakest ally': (13, 21, '生命比例最低的队友', 'the most wounded ally'),
    'weakest foe': (14, 21, '生命比例最低的敌人', 'the most wounded enemy'),
    'front row': (15, 2, '前排1至2名敌人', '1 or 2 front-row enemies'),
    'foremost': (16, 0, '最前方的敌人', 'the front enemy'),
    'any column': (17, 0, '随机一列敌人', 'a random column of enemies'),
    'column': (18, 0, '正前方一列敌人', 'the column of enemies ahead'),
    'last attacker': (19, 0, '最后攻击自己的敌人', 'the enemy that struck last'),
    'fallen ally': (20, 1, '1名倒下的队友', 'a fallen ally'),
}
OWN_SIDE = {'self', 'allies', 'some allies', 'strongest ally', 'weakest ally', 'fallen ally'}
MANY = {'foes', 'allies', 'anyone', 'some foes', 'foes from the front', 'foes from the back', 'any column', 'column'}


class Strike:
    """One bullet: whom it reaches, what it does there, the buffs it leaves. `parts` are the shares of its blows;
    `title` tells in a word or two what it does beside blows, healing and buffs."""

    def __init__(self, target, zh, en, params=(), buffs=(), parts=(100,), title=None, **cells):
        self.target, self.zh, self.en, self.params, self.title = target, zh, en, list(params), title
        self.buffs, self.parts, self.cells = tuple(buffs), parts, cells
        self.sides = None  # buffs for enemies and for friends, where one strike reaches both

    def also(self, zh, en, *params):
        """Adds to the description."""
        self.zh += zh
        self.en += en
        self.params += [(value, 0, 1 if isinstance(value, float) else 0) for value in params]
        return self


def hit(percent, target='foremost', *buffs, parts=(100,), **cells):
    """Damage in percent of the attack, and some more with each level of the skill."""
    base, up = max(1, round(percent * 0.1)), round(percent * 0.1, 1)
    return Strike(
        target,
        '对{target}造成{}%攻击加{}点的伤害',
        'deals {}% of attack plus {} damage to {target}',
        ((percent, 0, 0), (base, up, 0)),
        buffs,
        parts,
        AttackType=1,
        HurtModulus=percent,
        HurtGrowBase=base,
        HurtGrowUp=up,
        **cells,
    )


def heal(percent, target='weakest ally', *buffs, **cells):
    """Healing in percent of the restore of healer and healed together."""
    base, up = round(percent * 0.2), round(percent * 0.2, 1)
    return Strike(
        target,
        '为{target}恢复{}%恢复力（自身与目标之和）加{}点的生命',
        'heals {target} for {}% of both heroes’ recovery plus {}',
        ((percent, 0, 0), (base, up, 0)),
        buffs,
        AttackType=2,
        CureModulus=percent,
        CureGrowBase=base,
        CureGrowUp=up,
        **cells,
    )


def give(target, *buffs, **cells):
    """Only buffs."""
    return Strike(target, '', '', (), buffs, AttackType=0, **cells)


def overwhelm(target, *buffs):
    """Only buffs, and a dodge doesn't help."""
    return Strike(target, '', '', (), buffs, AttackType=0, BulletType=11)


def drain(percent, back, target='foremost', *buffs):
    return hit(percent, target, *buffs, BulletType=2, TypeParam1=back).also(
        '（其中{}%化为自身生命）', ', {}% of which returns as health', back
    )


def finisher(percent, below, times, target='weakest foe', *buffs):
    return hit(percent, target, *buffs, BulletType=3, TypeParam1=1, TypeParam2=below, TypeParam3=times).also(
        '，生命不高于{}%的目标承受{}倍伤害', '; targets at {}% health or less take {} times as much', below, times
    )


def opener(percent, above, times, target='foremost', *buffs):
    return hit(percent, target, *buffs, BulletType=3, TypeParam1=2, TypeParam2=above, TypeParam3=times).also(
        '，生命不低于{}%的目标承受{}倍伤害', '; at {}% health or more the target takes {} times as much', above, times
    )


TALENTS = {1: ('坚韧', 'tenacity'), 2: ('杀戮', 'slaughter'), 3: ('魔法', 'magic')}


def bane(percent, talent, times, target='foes', *buffs):
    zh, en = TALENTS[talent]
    return hit(percent, target, *buffs, BulletType=4, TypeParam3=times, TypeParam4=[talent]).also(
        f'，{zh}系目标承受{{}}倍伤害', f'; {en} targets take {{}} times as much', times
    )


def exploit(percent, classes, times, who, target='foremost', *buffs):
    """More damage to those under buffs of some classes; `who` names them."""
    return hit(percent, target, *buffs, BulletType=5, TypeParam3=times, TypeParam4=classes).also(
        f'，{who[0]}的目标承受{{}}倍伤害', f'; {who[1]} targets take {{}} times as much', times
    )


def energise(base, up, target='allies', *buffs):
    """Energy at once: base + up × level; below 0 it takes energy."""
    zh, en, title = (
        ('使{target}获得{}点能量', 'gives {target} {} charge', ('补充能量', 'Charge up'))
        if base > 0
        else ('使{target}失去{}点能量', 'takes {} charge from {target}', ('削减能量', 'Charge down'))
    )
    return Strike(
        target,
        zh,
        en,
        ((abs(base + up), abs(up), 0),),
        buffs,
        title=title,
        AttackType=0,
        BulletType=6,
        TypeParam1=base,
        TypeParam2=up,
    )


def gamble(percent, chance, times, target='foremost', *buffs, parts=(100,)):
    return hit(
        percent,
        target,
        *buffs,
        parts=parts,
        BulletType=7,
        TypeParam4=[{'Probability': 100 - chance, 'HurtMultiple': times}],
    ).also('，每击有{}%几率造成{}倍伤害', '; each blow has a {}% chance to deal {} times as much', chance, times)


def rob(base, up, target='strongest foe', *buffs):
    return Strike(
        target,
        '夺取{target}{}点能量',
        'steals {} charge from {target}',
        ((base, up, 0),),
        buffs,
        title=('夺取能量', 'Charge stolen'),
        AttackType=0,
        BulletType=8,
        TypeParam1=base,
        TypeParam2=up,
    )


def judge(percent, cure, target='anyone', foes=(), friends=()):
    """Hurts enemies and heals friends with one strike, and leaves each side its own buffs."""
    base, up = max(1, round(percent * 0.1)), round(percent * 0.1, 1)
    strike = Strike(
        target,
        '触及{target}：敌人受到{}%攻击加{}点的伤害，队友恢复{}%恢复力（自身与目标之和）的生命',
        'touches {target}: enemies take {}% of attack plus {}, allies heal for {}% of both heroes’ recovery',
        ((percent, 0, 0), (base, up, 0), (cure, 0, 0)),
        (),
        title=('伤敌愈友', 'Enemies hurt, allies healed'),
        AttackType=3,
        BulletType=9,
        HurtModulus=percent,
        HurtGrowBase=base,
        HurtGrowUp=up,
        CureModulus=cure,
    )
    strike.sides = (tuple(foes), tuple(friends))
    return strike


def sacrifice(percent, cost, target='foremost', *buffs):
    return hit(percent, target, *buffs, BulletType=10, TypeParam1=cost).also(
        '（自身失去{}%最大生命）', ' at the cost of {}% of its own maximum health', cost
    )


def recall(base, up):
    """Brings a fallen friend back with base + up × level health."""
    return Strike(
        'fallen ally',
        '使{target}以{}点生命复活',
        'brings back {target} with {} health',
        ((base + up, up, 0),),
        (),
        title=('使其复活', 'Revived'),
        AttackType=0,
        BulletType=12,
        TypeParam1=base,
        TypeParam2=up,
    )


def offer():
    """The attacker's own health falls to zero."""
    return Strike('self', '自身生命归零', 'gives its own life', (), (), AttackType=0, BulletType=13)


class Trigger:
    """When a trigger skill fires."""

    def __init__(self, event, zh, en, auto=True, interrupts=True, uses=0, param=0, param2=0):
        self.zh, self.en = zh, en
        self.row = {
            'TriggerEvent': event,
            'TriggerType': 2 if auto else 1,
            'TriggerMode': 2 if interrupts else 1,
            'TriggerUseTime': uses,
            'TriggerParam': param,
            'TriggerParam2': param2,
        }


def at_zero():
    return Trigger(1, '生命首次归零时：', 'At zero health, once: ', uses=1, param=1)


def when_hurt(percent, uses=0):
    limit_zh, limit_en = (f'（每场至多{uses}次）', f', up to {often(uses)} a fight') if uses else ('', '')
    return Trigger(
        2,
        f'每损失{percent}%最大生命{limit_zh}：',
        f'After each {percent}% of maximum health lost{limit_en}: ',
        uses=uses,
        param=percent,
    )


def when_ready():
    """The gauge of trigger skills is full: a button for the player's heroes."""
    return Trigger(3, '技能槽充满后：', 'With a full gauge: ', auto=False)


def when_struck(chance):
    return Trigger(4, f'受击时{chance}%几率：', f'When struck, {chance}% chance: ', interrupts=False, param=chance)


def every(first, interval):
    return Trigger(
        6,
        f'每波开战{first}秒后起，每{interval}秒一次：',
        f'{first}\u00a0s into each wave, then every {interval}\u00a0s: ',
        interrupts=False,
        param=first * 1000,
        param2=interval * 1000,
    )


class Skill:
    """One skill: its names, its type and its strikes. `boosts` are the slots that a mastery strengthens."""

    def __init__(self, kind, zh, en, *strikes, magic=False, element='none', trigger=None, boosts=(), dies=False):
        self.kind, self.zh, self.en, self.strikes = kind, zh, en, strikes
        self.magic, self.element, self.trigger, self.boosts, self.dies = magic, ELEMENTS[element], trigger, boosts, dies

    @property
    def only_helps(self):
        return all(strike.target in OWN_SIDE for strike in self.strikes)
