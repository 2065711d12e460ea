"""The weak guides: each shows one feature, once, when it is open. Each saves its own id."""

from .steps import *  # noqa: F403

EVENTS, CROWN_HOME = SCREENS + 'Event/EventHome', SCREENS + 'Crown/CrownArenaHome'


# ---- The roads that several take ----


def from_home(entrance):
    """Begins on the home hub, or at step 2 when the pop-up of a new level closes. One that meets it there waits for the hub."""
    return [
        wait(10, BLOCK).on(HOME).but(AutoNext=1),
        wait(10, HOLE, 1700).on(LEVEL_UP).only_on(LEVEL_UP),
        press(1700, ring=None, finger=None).only_on(LEVEL_UP),
        entrance.on(HOME),
        hold(),
    ]


def from_keeper(entrance):
    """Begins with the button of her offer."""
    return [wait(10).on(HOME, LESSON), entrance]


def to_card(hero):
    card = 2000000 + hero
    return [scroll(1100, TO_CARD, card).on(ROSTER), press(card, finger=below(0.6))]


def to_hero(bubble, hero):
    return [*from_home(press(103, bubble, FRAME, above(0.6))), *to_card(hero)]


def to_trial(bubble, entry, held=None):
    return [*from_home(press(107, bubble)), scroll(held or entry, TO_TRIAL, entry).on(TRIALS), press(entry)]


def to_chapter(chapter):
    entry = 1000000 + chapter
    return [scroll(220, TO_CHAPTER, entry), press(entry, finger=below(0.6)).unless(dict(ID=12, ChapterID=chapter))]


def to_battle(bubble, level):
    """From the map."""
    return [
        say(220, bubble).on(MAP),
        *to_chapter(level // 100),
        press(1000000 + level).on(MAP, REDRAWN),
        hold(),
        challenge().on(LEVEL),
    ]


# ---- Heroes ----

UPGRADE = [
    *to_hero(15000, 1001),
    press(1301, finger=above(0.6)).on(HERO, REDRAWN).saves(100),
    *(say(2402, keeper(bubble, 250)) for bubble in (15001, 15002, 15003)),
    press(2402, ring=RING | dict(PosX=-0.42), finger=None),
    wait(1000),
]
SKILL = [
    *to_hero(16000, 1002),
    press(1302, finger=above(0.6)).on(HERO, REDRAWN).saves(101),
    say(2501, 16001, FRAME),
    say(2501, 16002),
    say(2501, 16003),
    wait(1000),
]
STAR = [
    *to_hero(18000, 1002),
    press(1304, finger=below()).on(HERO, REDRAWN).saves(103),
    say(2401, keeper(18001, -120)),
    say(2401, 18002),
    say(2602, 18003, RING),
    press(2601, 18004, finger=below()),
    wait(1000),
]
WEAPON_AT_ITS_CAP = dict(ID=2, Hero=1001, Equip=100001)
EQUIPMENT = [
    *to_hero(12000, 1001),
    press(1303, 12001, finger=below()).on(HERO, REDRAWN),
    say(1401, 12003, RING).on(HERO, REDRAWN),
    press(1411, 12005).unless(WEAPON_AT_ITS_CAP, at_once=False),
    until(EQUIPMENT_RAISED, BLOCK).unless(WEAPON_AT_ITS_CAP, at_once=False).saves(116),
    wait(100, BLOCK),
    press(1420, 12007),
    say(1407, 12010, RING),
    say(1407, 12011, RING),
    say(1407, 12012),
    wait(100),
]
GEM = [
    *to_hero(22000, 1001),
    press(1305).on(HERO, REDRAWN).saves(107),
    say(2711, 22001, RING | dict(PosX=-2.43, PosY=1.38)),
    press(2701, 22002, FRAME),
    press(2720, ring=FRAME, finger=above(1.1)).on(SCREENS + 'Gem/GemCtrlSelectType', OPENED),
    say(2730, keeper(22003, -200)).on(SCREENS + 'Gem/GemCtrl', OPENED),
    press(2730, keeper(22004, -200)),
    say(2730, keeper(22005, -200)),
    press(2731),
    say(2730, keeper(22006, 240)),
    wait(10),
]
FORGE = [
    *from_home(press(106, 26000)),
    scroll(3005, TO_WORKSHOP, 3005).on(WORKSHOP),
    press(3005),
    say(3511, 26001).on(SCREENS + 'Forge/Forge'),
    press(3511, 26002),
    say(3551, 26003, RING, above()).on(SCREENS + 'Forge/ForgeOperate').saves(111),
    say(3553, 26004, RING),
    say(3552, 26005, FRAME),
    suggest(3551, bubble=26006),
]

# ---- The campaign and its battles ----

BATTLE_LOST = [
    wait(10).on(SETTLEMENT, LESSON).only_on(SETTLEMENT),
    wait(10, HOLE, 750).only_on(SETTLEMENT),
    press(750, ring=FRAME).only_on(SETTLEMENT),
    press(200, 35000, finger=LEFT).on(MAP).only_on(MAP),
    press(103, 35001, FRAME, above(0.6)).on(HOME),
    hold(),
    *to_card(1001),
    hold(),
    press(1303, finger=below()).on(HERO, REDRAWN).saves(119),
    say(1401, 35002).on(HERO, REDRAWN),
    say(1401, 35003),
    wait(1000),
]
BATTLE_SPEED = [
    *from_keeper(press(101, ring=GATE_FRAME, finger=above(0.9))),
    hold(),
    *to_battle(36000, 10105),
    say(620, keeper(36001, -260), RING).on(BATTLE, FIRST_WAVE).does(PAUSE).saves(122),
    wait(10).does(RESUME).at(BATTLE),
]
NEXT_WAVE = [
    *from_keeper(press(101, ring=GATE_FRAME, finger=above(0.9))),
    *to_battle(32000, 10205),
    wait(1).on(BATTLE, OPENED).does(HIDE, 603),
    wait(1).on(BATTLE, FIRST_WAVE).does(AUTO_OFF),
    press(604, 32001).on(BATTLE, NEXT_WAVE_BUTTON).saves(117),
    wait(1).does(AUTO_ON),
    wait(1000).does(SHOW, 602),
]
ELITE = [
    *from_keeper(press(101, ring=GATE_FRAME, finger=above(0.9))),
    hold(),
    say(220, 33000).on(MAP),
    press(212, finger=below()),
    say(220, 33001).on(MAP, REDRAWN),
    *to_chapter(201),
    say(220, 33002).saves(118),
    suggest(1020101),
]
STAR_BOXES = [
    *from_keeper(press(101, 29000, GATE_FRAME, above(0.9))),
    hold(),
    press(201, 29001, FRAME).on(MAP).saves(115),
    say(501, keeper(29002, -460), FRAME).on(SCREENS + 'Level/nJiangLi'),
    say(501, keeper(29003, -460), FRAME),
    press(502, finger=None),
    press(500, ring=None, finger=None),
    suggest(1010104).at(MAP),
]
MATERIALS = [
    *from_home(press(101, 19000, GATE_RING, below(0.4))),
    press(213, ring=FRAME, finger=below()).on(MAP),
    say(220, keeper(19001, -280)).on(MAP, REDRAWN),
    say(220, keeper(19002, -280)).saves(104),
    wait(10),
]

# ---- Events ----

BALLOONS = [
    *from_keeper(press(108)),
    hold(),
    scroll(3200, TO_ACTIVITY, 3207, 500).on(EVENTS),
    press(3207, 28000, finger=above(0.55)),
    press(4051).on(SCREENS + 'Event/MiniGameRdClear'),
    say(4011, 28001).on(SCREENS + 'Balloon/BalloonGame', OPENED).saves(105),
    say(4011, 28002, RING | dict(PosX=2.4, PosY=-0.22)),
    say(4001, 28003, RING),
    say(4001, 28004),
    suggest(4002),
]
BOSS_RUNS = dict(ID=4, ActivityID=[3, 5, 6])
FIRST_EVENT = SCREENS + 'Event/AlchemyTime'
BOSS = [
    *from_keeper(press(108)),
    hold(),
    scroll(3200, TO_ACTIVITY, 3204, 500).on(EVENTS).unless(BOSS_RUNS),
    press(3204, 24000, finger=above(0.55)).unless(BOSS_RUNS),
    wait(500, BLOCK),  # until the first event's page is there, unless his was opened
    scroll(3200, TO_ACTIVITY, 3204, 500).only_on(FIRST_EVENT),
    press(3204, 24000, finger=above(0.55)).only_on(FIRST_EVENT),
    say(3200, keeper(24001, -200)),
    say(3200, keeper(24002, -200)).saves(109),
    wait(10),
]

# ---- Trials ----

ARENA = [
    *to_trial(17000, 3135),
    say(3321, keeper(17001, -140), FRAME).on(SCREENS + 'Arena/ArenaHome', OPENED).saves(102),
    say(3320, keeper(17002, -140), FRAME),
    say(3305, 17008, FRAME),
    say(3304, 17004, FRAME),
    say(3302, 17003, FRAME),
    say(3303, 17005, RING),
    say(3301, 17007).at(''),
    suggest(3301),
]
CROWN = [
    *to_trial(34000, 3105, held=3135),
    say(3901, 34001, FRAME).on(CROWN_HOME).saves(120),
    say(3902, 34002, FRAME),
    say(3903, 34003, FRAME),
    wait(10),
]
TOWER = [
    *to_trial(23000, 3130),
    say(3712, keeper(23001, 270)).on(SCREENS + 'Babel/BabelHome', OPENED),
    say(3731, keeper(23002, 270), RING).saves(108),
    say(3711, keeper(23003, 270), FRAME),
    say(3713, keeper(23004, 270), FRAME),
    say(3701, keeper(23005, 270), FRAME),
    say(3701, keeper(23006, 270)),
    say(3701, keeper(23007, 270)),
    suggest(3714, FRAME),
]
EXPEDITION = [
    *to_trial(21000, 3125),
    hold(),
    say(3601, 21001, FRAME).on(SCREENS + 'Expedition/ExpeditionHome').saves(106),
    say(3610, 21002, RING | dict(PosX=-2.23, PosY=-1.22)),
    say(3602, 21003, FRAME),
    say(3610, 21004),
    suggest(3601, FRAME),
]
ERRANDS = [
    *to_trial(27000, 3140),
    hold(),
    say(3810, 27001, RING | dict(PosX=-2.75, PosY=-0.2)).on('Assets/Res_CN/Prefabs/UI2/Clean/CleanHome').saves(112),
    say(3802, 27002, FRAME),
    say(3801, 27003, FRAME),
    say(3801, 27004),
    suggest(3811, FRAME),
]
HUNT = [
    *to_trial(25000, 3115),
    say(3401, 25001).on(SCREENS + 'Hunting/HuntingHome').saves(110),
    press(3405),
    say(3460, keeper(25002, -320)).on(SCREENS + 'Hunting/HuntingFind'),
    say(3460, keeper(25003, -320)),
    suggest(3460, RING | dict(PosX=-2.8, PosY=1.6)),  # the first hero
]
SNATCH = [
    *to_trial(25100, 3120, held=3135),
    say(3401, 25101).on(SCREENS + 'Hunting/HuntingHome').saves(121),
    press(3420, finger=above(0.6)),
    say(3483, 25102, RING | dict(PosX=-2.6, PosY=0.33)).on(SCREENS + 'Hunting/HuntingSnatch'),
    say(3481, 25103, RING),
    say(3482, keeper(25104, -390), RING | dict(PosX=-2.5, PosY=-0.75)),
    say(3482, keeper(25105, -390)),
    suggest(3483, RING | dict(PosX=2.3, PosY=-0.6)),
]

# Id, name of its table, steps, the player's level from which it is offered, and further rules. The first ones that begin by
# themselves lie some battles apart: who fights on without coming home would else meet one after the other there. By the level
# at which the housekeeper offers the others, the player has long won what opens their campaign levels.
OFFERS = [
    (100, 'Upgrade', UPGRADE, 2, {}),
    (101, 'Skill', SKILL, 2, dict(OpenLevelID=10203)),
    (102, 'Arena', ARENA, 10, {}),
    (103, 'Star', STAR, 6, {}),
    (104, 'Material', MATERIALS, 12, dict(OpenTime=[1, 2, 3, 4, 5, 6, 7])),
    (105, 'ActivityBalloon', BALLOONS, 8, dict(OpenActivity=[7])),
    (106, 'Exterminate', EXPEDITION, 18, {}),
    (107, 'Gem', GEM, 28, {}),
    (108, 'DarkSpace', TOWER, 30, {}),
    (109, 'ActivityBoss', BOSS, 20, dict(OpenActivity=[3, 4, 5, 6])),
    (110, 'Hurting', HUNT, 15, {}),
    (111, 'Forge', FORGE, 17, {}),
    (112, 'ZTask', ERRANDS, 20, {}),
    (115, 'LevelStar', STAR_BOXES, 3, {}),
    (116, 'ZhuangBei', EQUIPMENT, 3, dict(OpenLevelID=10104)),
    (117, 'NextWave', NEXT_WAVE, 7, {}),
    (118, 'HardLevel', ELITE, 6, {}),
    (119, 'BattleLose', BATTLE_LOST, 3, {}),
    (120, 'LadderRanking', CROWN, 10, dict(Open_TriggerUI3=CROWN_HOME, Open_StartStep3=8)),
    (121, 'RobAccessories', SNATCH, 16, {}),
    (122, 'BattleSpeed', BATTLE_SPEED, 5, {}),
]
