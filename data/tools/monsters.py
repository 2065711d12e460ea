"""The monsters: what the Fade has made of plants, beasts and machines. Each kind appears at many levels; balance.py gives
its strength there.
"""

from dataclasses import dataclass

import assets
import balance
from heroes import HEROES
from buffs import (burn, change, mend, petrify, shelter, shield, silence, sleep, steadfast, stun, surge, theft, thirst, venom,
                   weakness, wither)
from skills import (AURA, PLAIN, SPECIAL, TRIGGER, ULTIMATE, Skill, drain, energise, every, finisher, gamble, give, heal, hit,
                    opener, overwhelm, rob, sacrifice, when_hurt)

FIRST_ID = 2001  # of the kinds; the rows of their further levels follow
WAVE = 600


@dataclass
class Kind:
    """One kind of monster. `beast` and the colours are for the art; `gifts` are buffs it has from the start."""
    key: str
    name: tuple
    about: tuple
    beast: str
    colour: str
    second: str
    element: str
    skills: list
    talent: int = 1
    ranged: bool = False
    boss: bool = False
    gifts: tuple = ()
    size: float = 1.0
    id: int = 0

    @property
    def banner(self):
        return assets.picture(self.id, 'banner')

    def motion(self, skill):
        if skill.kind == ULTIMATE:
            return 'Smash' if not skill.magic else 'Cast'
        return 'Cast' if skill.magic else 'Shoot' if self.ranged else 'Attack'


def plain(zh, en, element='none', magic=False, percent=100, **cells):
    return Skill(PLAIN, zh, en, hit(percent, **cells), element=element, magic=magic)


KINDS = [
    # Common monsters: plain attack and special.
    Kind('slime', ('褪色史莱姆', 'Faded Slime'), ('忘了自己是什么颜色。', 'Has forgotten what colour it was.'), 'slime', '#9fb4c8',
         '#dfe8f2', 'none', [plain('扑', 'Flop'), Skill(SPECIAL, '黏住', 'Cling', hit(120, 'foremost', change('speed', -15, 4)))]),
    Kind('cap', ('夜游菇', 'Wandering Cap'), ('一下雨就搬家。', 'Moves house whenever it rains.'), 'mushroom', '#c8694a', '#f7e8d0',
         'stone', [plain('顶', 'Headbutt'), Skill(SPECIAL, '孢子', 'Spores', hit(90, '2 foes', venom(20, 14, 4)), element='stone')]),
    Kind('spark', ('炉渣小鬼', 'Cinder Imp'), ('专偷火柴。', 'Steals matches, only matches.'), 'imp', '#e4572e', '#f2c14e', 'ember',
         [plain('火星', 'Cinder', 'ember', True), Skill(SPECIAL, '玩火', 'Playing with Fire', hit(110, 'foremost', burn(4, 4)), magic=True, element='ember')],
         talent=3, ranged=True),
    Kind('valve', ('失控阀门', 'Runaway Valve'), ('压力太大了。', 'Under far too much pressure.'), 'automaton', '#8a7a5a', '#c79a3a', 'none',
         [plain('铁拳', 'Iron Knock'), Skill(SPECIAL, '喷汽', 'Steam Jet', hit(110, 'column', change('hit', -10, 5)))]),
    Kind('page', ('书页幽灵', 'Page Ghost'), ('逾期未还的书的怨念。', 'The grudge of a book long overdue.'), 'ghost', '#c9d2e8', '#a465e0', 'gloom',
         [plain('低语', 'Whisper', 'gloom', True), Skill(SPECIAL, '安静！', 'Hush!', hit(100, 'strongest foe', silence(1.5)), magic=True, element='gloom')],
         talent=3, ranged=True),
    Kind('inkbat', ('墨蝠', 'Ink Bat'), ('晚上用自己写日记。', 'Keeps a diary, with itself as the ink.'), 'bat', '#2f2a4a', '#a465e0', 'gloom',
         [plain('咬', 'Nip'), Skill(SPECIAL, '吸墨', 'Blotting', drain(130, 50))], talent=2),
    Kind('bramble', ('拦路荆棘', 'Wayside Bramble'), ('喜欢新鞋。', 'Fond of new shoes.'), 'plant', '#5d8a3a', '#c0304a', 'stone',
         [plain('刺', 'Prick'), Skill(SPECIAL, '缠脚', 'Snare', hit(110, 'front row', change('speed', -20, 5)), element='stone')]),
    Kind('greywolf', ('灰烬狼', 'Ash Wolf'), ('追着最后一点暖意跑。', 'Runs after the last bit of warmth.'), 'wolf', '#8a8f9a', '#e4572e', 'none',
         [plain('撕咬', 'Bite'), Skill(SPECIAL, '盯住弱者', 'Scent of the Weak', finisher(130, 50, 1.6))], talent=2),
    Kind('scarab', ('玻璃甲虫', 'Glass Scarab'), ('会照镜子，而且照很久。', 'Looks in mirrors, and takes its time.'), 'beetle', '#7fe0e8', '#c79a5b', 'glow',
         [plain('钳', 'Pincer'), Skill(SPECIAL, '反光', 'Glint', hit(110, 'foremost', change('hit', -15, 5)), element='glow')]),
    Kind('shard', ('碎晶', 'Wild Shard'), ('还记得自己是一座山。', 'Still remembers being a mountain.'), 'crystal', '#a465e0', '#f7f3e8', 'stone',
         [plain('尖角', 'Sharp Corner', 'stone', True), Skill(SPECIAL, '共鸣', 'Resonance', hit(90, 'some foes'), magic=True, element='stone')],
         talent=3, ranged=True),
    Kind('brine', ('咸水团', 'Brine Blob'), ('大海的口水。', 'The sea’s own dribble.'), 'slime', '#4a90e2', '#dff4ff', 'tide',
         [plain('泼', 'Splash', 'tide', True), Skill(SPECIAL, '涨潮', 'Surge', hit(100, 'column'), magic=True, element='tide')], talent=3),
    Kind('drowned', ('码头游魂', 'Dock Shade'), ('还在等一艘船。', 'Still waiting for a ship.'), 'ghost', '#5fa8a0', '#f7f3e8', 'tide',
         [plain('湿手', 'Clammy Hand', 'tide', True), Skill(SPECIAL, '拖下水', 'Drag Under', hit(120, 'weakest foe', change('armour', -15, 5)), magic=True, element='tide')],
         talent=3, ranged=True),
    Kind('clerk', ('发条官吏', 'Clockwork Clerk'), ('请取号。', 'Please take a number.'), 'automaton', '#c79a3a', '#2c3263', 'none',
         [plain('盖章', 'Stamp'), Skill(SPECIAL, '驳回', 'Rejected', hit(100, 'strongest foe'), energise(-60, 0, 'strongest foe'))], talent=1),
    Kind('gust', ('顽皮阵风', 'Prankish Gust'), ('收集帽子。', 'Collects hats.'), 'bat', '#8fd98f', '#f7f3e8', 'gale',
         [plain('掀', 'Flick', 'gale', True), Skill(SPECIAL, '旋风', 'Whirl', hit(90, 'foes at random'), magic=True, element='gale')], talent=2, ranged=True),
    Kind('whelp', ('阶梯幼龙', 'Stair Whelp'), ('火还没长齐。', 'Hasn’t grown all its fire yet.'), 'drake', '#5dbb63', '#f2c14e', 'gale',
         [plain('尾扫', 'Tail Swipe'), Skill(SPECIAL, '小喷嚏', 'Little Sneeze', hit(120, 'column', burn(4, 3)), element='ember')], talent=2),
    Kind('rimewolf', ('霜狼', 'Rime Wolf'), ('呼出的气会摔碎。', 'Its breath falls and breaks.'), 'wolf', '#a8d8f0', '#f7f3e8', 'tide',
         [plain('冰牙', 'Ice Fang'), Skill(SPECIAL, '冻爪', 'Frozen Claw', hit(120, 'foremost', change('speed', -20, 5)), element='tide')], talent=2),
    Kind('icicle', ('钟楼冰棱', 'Belfry Icicle'), ('一敲钟就掉下来。', 'Falls when the bell rings.'), 'crystal', '#7fe0e8', '#4a90e2', 'tide',
         [plain('坠', 'Drop', 'tide', True), Skill(SPECIAL, '寒意', 'Cold Snap', hit(90, '2 foes', sleep(2)), magic=True, element='tide')],
         talent=3, ranged=True),
    Kind('hollow', ('空心骑士像', 'Hollow Statue'), ('里面什么也没有，连回声也没有。', 'Nothing inside, not even an echo.'), 'golem', '#9aa3b5', '#f7f3e8', 'stone',
         [plain('重锤', 'Heavy Hand'), Skill(SPECIAL, '空响', 'Hollow Ring', hit(130, 'front row', stun(1)), element='stone')]),
    Kind('moth', ('噬色蛾', 'Colour Moth'), ('吃掉了彩虹的一头。', 'Ate one end of a rainbow.'), 'bat', '#dfe3ee', '#9aa3b5', 'glow',
         [plain('鳞粉', 'Dust', 'glow', True), Skill(SPECIAL, '褪色', 'Fading', hit(100, 'strongest foe', change('attack', -15, 6)), magic=True, element='glow')],
         talent=3, ranged=True),
    Kind('slagling', ('熔渣兽', 'Slagling'), ('坩埚打的嗝。', 'A hiccup of the crucible.'), 'beetle', '#8f2a2a', '#f08a24', 'ember',
         [plain('烫', 'Scald', 'ember'), Skill(SPECIAL, '溅射', 'Spatter', hit(100, 'some foes', burn(4, 4)), element='ember')], talent=2),
    # Bosses: ultimate, plain attack, special, and a trigger skill or aura.
    Kind('slimeking', ('史莱姆校监', 'Slime Proctor'), ('吞下了整本校规，开始执行。', 'Swallowed the school rules and now enforces them.'), 'slime', '#5dbb63', '#f2c14e', 'none',
         [Skill(ULTIMATE, '留堂', 'Detention', hit(170, 'foes', change('speed', -20, 5))), plain('压', 'Squash'),
          Skill(SPECIAL, '点名', 'Roll Call', hit(150, 'strongest foe'))], boss=True, size=1.5),
    Kind('boilerlord', ('老锅炉', 'Old Boiler'), ('退休那天，它拒绝熄火。', 'On the day of its retirement it refused to go out.'), 'automaton', '#a8522a', '#f2c14e', 'ember',
         [Skill(ULTIMATE, '超压', 'Overpressure', hit(180, 'foes', burn(5, 4)), element='ember'), plain('铁臂', 'Iron Arm'),
          Skill(SPECIAL, '加煤', 'Stoke', hit(140, 'front row'), give('self', change('attack', 15, 8)), element='ember')], boss=True, size=1.5),
    Kind('librarian', ('无声馆长', 'Silent Librarian'), ('她的最后一句话是“嘘”。', 'Her last word was “Hush”.'), 'ghost', '#a465e0', '#f2c14e', 'gloom',
         [Skill(ULTIMATE, '全馆肃静', 'Absolute Silence', hit(160, 'foes', silence(2)), magic=True, element='gloom'),
          plain('合上', 'Slam Shut', 'gloom', True), Skill(SPECIAL, '催还', 'Final Notice', rob(100, 1), hit(130, 'strongest foe'), magic=True, element='gloom')],
         talent=3, ranged=True, boss=True, size=1.5),
    Kind('oakheart', ('行走的橡树', 'Walking Oak'), ('站累了。', 'Got tired of standing.'), 'plant', '#4a6a2a', '#c79a5b', 'stone',
         [Skill(ULTIMATE, '连根', 'Uprooted', hit(170, 'foes', petrify(1.5)), element='stone'), plain('枝条', 'Branch'),
          Skill(SPECIAL, '汲水', 'Deep Roots', hit(130, 'column'), give('self', mend(6, 6)), element='stone')], boss=True, size=1.6),
    Kind('glassqueen', ('沙漏女王', 'Hourglass Queen'), ('她的统治每三分钟翻转一次。', 'Her reign turns over every three minutes.'), 'crystal', '#f2c14e', '#7fe0e8', 'glow',
         [Skill(ULTIMATE, '翻转', 'Turned Over', hit(190, 'foes', change('speed', -25, 5)), magic=True, element='glow'), plain('沙刃', 'Sand Blade', 'glow', True),
          Skill(SPECIAL, '流沙', 'Quicksand', hit(140, 'any column', stun(1)), magic=True, element='glow')], talent=3, ranged=True, boss=True, size=1.5),
    Kind('harbour', ('港湾巨口', 'Harbour Maw'), ('吃过三艘渡轮，仍然准点。', 'Has eaten three ferries and still keeps the timetable.'), 'drake', '#20447a', '#7fe0e8', 'tide',
         [Skill(ULTIMATE, '吞船', 'Swallow', hit(330, 'strongest foe', change('armour', -25, 8)), element='tide'), plain('咬合', 'Snap'),
          Skill(SPECIAL, '海啸', 'Breaker', hit(120, 'foes'), element='tide')], talent=2, boss=True, size=1.6),
    Kind('mayor', ('黄铜市长', 'Brass Mayor'), ('全票当选，票是他自己印的。', 'Elected unanimously, on ballots he stamped himself.'), 'automaton', '#f2c14e', '#c0304a', 'none',
         [Skill(ULTIMATE, '加税', 'New Taxes', hit(170, 'foes'), energise(-120, -1, 'foes')), plain('权杖', 'Mace'),
          Skill(SPECIAL, '演讲', 'Speech', hit(110, '2 foes', sleep(2.5))), Skill(TRIGGER, '护卫', 'Bodyguards', give('allies', shelter(25, 6)), trigger=when_hurt(35))],
         boss=True, size=1.5),
    Kind('stormdrake', ('天阶风龙', 'Drake of the Stairs'), ('一步一个台阶，一共九千级。', 'One stair at a time, nine thousand of them.'), 'drake', '#2bb3a3', '#f7f3e8', 'gale',
         [Skill(ULTIMATE, '下坡风', 'Downdraught', hit(200, 'foes', parts=(50, 50)), element='gale'), plain('利爪', 'Talon'),
          Skill(SPECIAL, '吐息', 'Breath', hit(150, 'column', change('hit', -15, 5)), element='gale'),
          Skill(TRIGGER, '顺风', 'Tailwind', give('self', change('speed', 30, 8)), trigger=when_hurt(30))], talent=2, boss=True, size=1.7),
    Kind('bellringer', ('冬之敲钟人', 'Winter Ringer'), ('钟声一响，夏天就退后一步。', 'At each stroke summer takes a step back.'), 'golem', '#a8d8f0', '#f7f3e8', 'tide',
         [Skill(ULTIMATE, '第十三响', 'The Thirteenth Stroke', hit(190, 'foes', stun(1.5)), element='tide'), plain('钟锤', 'Clapper'),
          Skill(SPECIAL, '余音', 'Echo', hit(130, 'front row', change('attack', -15, 6)), element='tide'),
          Skill(TRIGGER, '厚冰', 'Thick Ice', give('self', shield(200, 130, 8)), trigger=when_hurt(30))], boss=True, size=1.6),
    Kind('painter', ('褪色画师', 'Painter of the Fade'), ('想画一幅没有颜色的画，于是擦掉了世界。', 'Wanted a picture without colours, and began to rub out the world.'), 'imp', '#dfe3ee', '#2c3263', 'gloom',
         [Skill(ULTIMATE, '擦除', 'Erasure', hit(210, 'foes', wither(5)), magic=True, element='gloom'), plain('灰笔', 'Grey Brush', 'gloom', True),
          Skill(SPECIAL, '失真', 'Distortion', hit(140, 'strongest foe', theft(20, 6)), magic=True, element='gloom'),
          Skill(TRIGGER, '底稿', 'Underdrawing', give('allies', change('attack', 15, 8)), trigger=when_hurt(30))],
         talent=3, ranged=True, boss=True, size=1.5),
    Kind('crucible', ('坩埚之影', 'Shadow of the Crucible'), ('火焰熄灭之后留下的那个形状。', 'The shape that stays when a fire has gone out.'), 'golem', '#3a2a4a', '#e4572e', 'ember',
         [Skill(ULTIMATE, '归于灰白', 'All to Ash', hit(220, 'foes', burn(6, 5)), magic=True, element='ember'), plain('冷焰', 'Cold Flame', 'ember', True),
          Skill(SPECIAL, '抽离', 'Drawn Out', drain(150, 60, 'front row'), element='gloom'),
          Skill(TRIGGER, '复燃', 'Rekindled', give('self', mend(8, 6), change('attack', 20, 8)), trigger=when_hurt(30))], boss=True, size=1.7),
    # World bosses.
    Kind('colossus', ('迷路的巨像', 'Lost Colossus'), ('它在找自己的底座，已经找了三百年。', 'It has been looking for its pedestal for three hundred years.'), 'golem', '#c79a5b', '#5dbb63', 'stone',
         [Skill(ULTIMATE, '坐下', 'Sit Down', hit(230, 'foes', stun(1.5)), element='stone'), plain('踩', 'Stomp'),
          Skill(SPECIAL, '碎石', 'Rubble', hit(150, 'column'), element='stone'), Skill(TRIGGER, '扶正', 'Straightened', give('self', shelter(30, 6)), trigger=when_hurt(10))],
         boss=True, size=1.9),
    Kind('leviathan', ('墨海巨兽', 'Ink Leviathan'), ('一本沉船日志写完了自己的结局。', 'A ship’s log that wrote its own ending.'), 'drake', '#2c3263', '#a465e0', 'gloom',
         [Skill(ULTIMATE, '泼墨', 'Blackout', hit(210, 'foes', change('hit', -25, 6)), magic=True, element='gloom'), plain('触须', 'Tendril'),
          Skill(SPECIAL, '沉没', 'Sinking', hit(170, 'weakest foe'), element='tide'), Skill(TRIGGER, '续写', 'To Be Continued', give('self', mend(1, 5), change('attack', 15, 8)), trigger=when_hurt(10))],
         talent=3, boss=True, size=1.9),
    Kind('phoenix', ('没烧完的凤凰', 'Half-Burnt Phoenix'), ('重生到一半，改了主意。', 'Changed its mind halfway through being reborn.'), 'bat', '#f08a24', '#f2c14e', 'ember',
         [Skill(ULTIMATE, '再来一次', 'Once More', hit(220, 'foes', burn(6, 5)), magic=True, element='ember'), plain('火羽', 'Fire Plume', 'ember', True),
          Skill(SPECIAL, '俯冲', 'Dive', hit(180, 'strongest foe'), element='ember'), Skill(TRIGGER, '热身', 'Warming Up', give('self', change('speed', 20, 8)), trigger=when_hurt(10))],
         talent=2, boss=True, size=1.8),
    Kind('clocktower', ('出走的钟楼', 'Runaway Belfry'), ('迟到一次，从此不敢回去。', 'It was late once and has not dared to go home.'), 'automaton', '#4a6a8a', '#f2c14e', 'gale',
         [Skill(ULTIMATE, '正点', 'On the Hour', hit(200, 'foes', change('speed', -30, 5)), element='gale'), plain('指针', 'Clock Hand'),
          Skill(SPECIAL, '齿轮', 'Loose Gears', hit(110, 'foes at random')), Skill(TRIGGER, '上弦', 'Winding', give('self', surge(200, 5)), trigger=when_hurt(10))],
         boss=True, size=1.9),
]
BY_KEY = {}
for _number, _kind in enumerate(KINDS):
    _kind.id = FIRST_ID + _number
    BY_KEY[_kind.key] = _kind


class Bestiary:
    """Writes monsters: a kind at a level in a role is one row, however many levels use it."""

    def __init__(self, tables, texts, pictures, book):
        self.tables, self.texts = tables, texts
        self.rows = {}
        self.skills = {}
        self.next_id = FIRST_ID + len(KINDS)
        for kind in KINDS:
            self.skills[kind.key] = ids = []
            pictures.owner(kind.id, kind.name[1], {'beast': kind.beast, 'colour': kind.colour, 'second': kind.second, 'size': kind.size},
                           ('bar', 'head', 'boss', 'banner') if kind.boss else ('bar', 'head'), bodies=('enemy',))
            for slot, skill in enumerate(kind.skills, 1):
                ids.append(book.add(kind.id * 100 + slot, skill, kind, siblings={}, boss=kind.boss))

    def _rival(self, hero_id):
        """A hero who fights against the player, with its own look and skills."""
        hero = next(hero for hero in HEROES if hero.id == hero_id)
        skills = [skill for skill in hero.skills if skill.kind in (ULTIMATE, PLAIN, SPECIAL, TRIGGER)]
        self.skills[hero_id] = [hero_id * 100 + slot for slot in range(1, len(skills) + 1)]
        BY_KEY[hero_id] = Kind(hero_id, hero.name, hero.short, '', '', '', hero.element, skills, hero.talent, hero.ranged, id=hero_id)

    def monster(self, key, level, role, difficulty=1.0):
        """The id of a kind, or of a hero as a rival, at a level; roles are those of balance.py."""
        if key not in BY_KEY:
            self._rival(key)
        place = (key, level, role, difficulty)
        if place in self.rows:
            return self.rows[place]
        kind = BY_KEY[key]
        first = kind.id < 3000 and kind.id >= FIRST_ID and not any(known[0] == key for known in self.rows)
        self.rows[place] = monster_id = kind.id if first else self.next_id
        self.next_id += not first
        stats = balance.enemy_stats(level, role, difficulty)
        ids = self.skills[key]
        by_type = {skill.kind: skill_id for skill, skill_id in zip(kind.skills, ids)}
        is_boss = role in ('boss', 'leader', 'world')
        pool = [by_type[PLAIN], by_type[SPECIAL]] if is_boss else [by_type[PLAIN], by_type[PLAIN], by_type[SPECIAL]]
        kind_number = {'common': 1, 'tough': 1, 'leader': 2, 'boss': 3, 'world': 3, 'minion': 4}[role]
        self.tables.LMonsterConfig.add(
            monster_id, Name=self.texts.add(f'TID_Monster_Name_{kind.id}', *kind.name),
            Description2=self.texts.add(f'TID_Monster_Des_{kind.id}', *kind.about), Type=kind_number, Level=level,
            StarLevel=balance.star_at(level), QualityLevel=balance.quality_at(level), Category=kind.talent,
            EnergyMax=1000.0, EnergyBase=0.0, IsEnergy=int(is_boss and ULTIMATE in by_type),
            HPNumber={'leader': 2, 'boss': 4, 'world': 10}.get(role, 1), SkillListEnemy=ids, SkillPoolEnemy=pool,
            KillSkillIDEnemy=by_type.get(ULTIMATE) if is_boss else None,
            SpecialSkillIDEnemy=[by_type[TRIGGER]] if TRIGGER in by_type else None, HurtAnimTime=0.3,
            SkillBreakDurationTime=0.5, DieEffectDelay=0.2, DieDurationTime=0.9, Body_Enemy=assets.body(kind.id, True),
            Action_Head=assets.picture(kind.id, 'bar'), UIHead=assets.picture(kind.id, 'head'),
            BossIcon=assets.picture(kind.id, 'boss') if kind.boss else 0, AppearEffect_Enemy=20110101,
            DeadEffect_Enemy=20110111, DeadVoice=3900, **stats)
        return monster_id
