"""The forced chain: the nine lessons that every new player goes through. Each saves the id of the one after it."""

from .steps import *  # noqa: F403

PICKER = SCREENS + 'BattleOptions/PvEOptions'
TAVI, ODO, MIREL, PIP, BRAN = 1001, 1002, 1004, 1016, 1021


def log_in(heroes):
    """The night of the crucible, and its battle."""
    return [
        wait(1).on('', LOGIN),
        story('LStory_Guide_LogIn'),
        wait(1).does(DEMO_BATTLE),
        wait(1).on(BATTLE, FIRST_WAVE).does(PAUSE),
        wait(1).does(RESUME).at(BATTLE),
        wait(2500, BLOCK).at(BATTLE),
        wait(1).saves(2),
        wait(1000, BLOCK),  # nothing is sent in a pause
        say(630, speaker(heroes[3001], 1, -300), FRAME).does(PAUSE),
        wait(1).does(RESUME),
        press(604, speaker(heroes[3007], 5, -300)).on(BATTLE, NEXT_WAVE_BUTTON),
        until(HERO_GLOWS).on(BATTLE, LATER_WAVE),
        wait(500, BLOCK),  # until the glow can be seen
        say(640, explanation(2, -440)).does(PAUSE),
        wait(1).does(RESUME),
    ]


def pick(hero):
    """A press on a member would take him out of the team."""
    return press(3000000 + hero, finger=below(0.6)).unless(in_team(hero), at_once=False)


def fight(steps, level, following, farewell):
    """The battle, and back to the home hub. The last step is also where a level leads that was won before."""
    first = len(steps) + 1
    return steps + [
        until(BATTLE_WON).on(BATTLE, FIRST_WAVE),
        wait(1).on(SETTLEMENT).unless(won(level), first + 3),
        # Another level was won, or the server has not heard of it: the next battle counts. Everybody owns Tavi.
        wait(1).unless(owns(TAVI), first, at_once=False).but(AutoNext=0),
        wait(1).saves(following),
        suggest(750, finger=above()),
        wait(1),
        press(200, keeper(farewell, -260), finger=above(0.45)).on(MAP).saves(following),
    ]


def first_battle():
    ready = in_team(TAVI, ODO)
    steps = [
        story('LStory_Guide_LogInEnd').on(HOME, OPENED),
        say(101, 1000),
        press(101, 1001, GATE_RING, below(0.6)),
        say(220, keeper(1002, -60)).on(MAP),
        press(1010101, finger=below(0.5)).unless(won(10101), 28),
        wait(1),  # the level's story
        say(310, 1003, FRAME).on(LEVEL),
        say(311, keeper(1004, -260), FRAME),
        press(302, keeper(1005, -40), finger=LEFT).unless(ready),
        hold().unless(ready),
        say(410, keeper(1006, -60)).on(PICKER).unless(ready),
        pick(TAVI),
        wait(500, BLOCK),
        pick(ODO),
        wait(1000, BLOCK),
        say(410, keeper(1007, -60), FRAME).unless(ready),
        press(400).unless(ready),
        hold().unless(ready),
        wait(100, BLOCK).on(LEVEL),
        say(303, keeper(1008, -440)),
        challenge(),
    ]
    return fight(steps, 10101, 3, 1009)


def draw():
    screen = SCREENS + 'LiangJin/LiangJin'
    return [
        press(102, 2000, finger=above(0.6)).on(HOME),
        hold(),
        say(801, 2001).on(ALCHEMY),
        press(801, finger=above(0.7)).unless(owns(MIREL), 17),
        press(901, 2002, finger=above(0.4)).on(screen),
        until(DRAWN, BLOCK).saves(4),
        until(CARD_SHOWN, BLOCK),
        story('LStory_NewCard1004'),
        say(1003, keeper(2003, -260)),
        press(1003, finger=above(1.6)),
        say(2110, keeper(2004, -120)).on(SCREENS + 'BattleUI/HeroInfoShow', OPENED),
        say(2110, keeper(2005, -120), RING | dict(PosX=-2.54)),
        suggest(2100, None),
        press(1000, finger=above(0.4)).at(screen),
        wait(500, BLOCK).at(screen),
        press(900, finger=LEFT),
        wait(1000, BLOCK).on(ALCHEMY, OPENED).saves(4),
        press(800, finger=above(0.4)),
    ]


def missions():
    screen = SCREENS + 'Mission/Mission'
    return [
        say(104, 9000).on(HOME),
        press(104, ring=FRAME, finger=above(0.6)),
        say(1501, 9001).on(screen),
        say(1501, 9002),
        press(1502, finger=below(0.4)),
        say(4012000, 9003).on(screen, REDRAWN).unless(dict(ID=10, MissionId=2000), 11),
        press(4012000, finger=below(0.3)),
        until(MISSION_TAKEN, BLOCK).saves(5),
        wait(500, BLOCK),
        suggest(1600, None).on(SCREENS + 'POP/Other/AwardBox'),
        wait(1, BLOCK).saves(5),
        press(1500, finger=LEFT).at(screen),
    ]


def summon(tables, hero, following, bubbles, skip_to):
    """Up to the new hero's pop-up. Who has the hero already, or lacks his chips, is only told about him."""
    star = tables.LStarConfig.rows[hero * 100 + tables.LHeroConfig.rows[hero]['star_level']]
    card, spared = 2010000 + hero, owns(hero) | dict(Item=[[star['ChipItem'], star['ComposeCount']]])
    return [
        say(103, bubbles[0]).on(HOME),
        press(103, bubbles[1], FRAME, above(0.6)),
        hold(),
        scroll(1100, TO_CARD, card).on(ROSTER).unless(spared, skip_to),
        press(card, ring=FRAME, finger=below(0.45)).saves(following),
        wait(1500, BLOCK),
        wait(1),
    ]


def second_battle():
    ready = in_team(PIP, MIREL, TAVI, ODO)
    steps = [
        until(CAMPAIGN_OPENED).on(HOME).does(SHOW, 109),
        press(1010102, finger=below(0.5)).on(MAP).unless(won(10102), 19),
        wait(800, BLOCK).on(LEVEL, OPENED),
        press(302, 4001, finger=LEFT).at('').unless(ready),
        pick(PIP).on(PICKER),
        *map(pick, (MIREL, TAVI, ODO)),
        press(400).unless(ready),
        hold().unless(ready),
        say(303, keeper(4002, -440)).on(LEVEL),
        challenge(),
    ]
    return fight(steps, 10102, 7, 4003)


def mail():
    return [
        say(110, 14000).on(HOME).does(HIDE, 109),
        press(110, ring=SMALL_RING, finger=RIGHT),
        press(105, ring=SMALL_RING, finger=above(0.45)),
        hold(),
        scroll(2200, TO_MAIL, 2201).on(SCREENS + 'Mail/Mail'),
        say(2200, 14001),
        say(2200, 14002).unless(dict(ID=9, EmailId=100), 11),
        press(2201, ring=FRAME),
        press(2251, ring=FRAME).on(SCREENS + 'Mail/MailInterface'),
        until(MAIL_TAKEN).saves(8),
        wait(1).saves(8),
        wait(1),
    ]


def third_battle():
    ready = in_team(PIP, MIREL, TAVI, ODO, BRAN)
    steps = [
        press(101, 31000, GATE_RING, below(0.6)).on(HOME),
        press(1010103, finger=above(0.6)).on(MAP).unless(won(10103), 18),
        wait(1).at(MAP),
        press(302, 31001, finger=LEFT).on(LEVEL).unless(ready),
        pick(BRAN).on(PICKER),
        *map(pick, (PIP, MIREL, TAVI, ODO)),
        press(400).unless(ready),
        challenge().on(LEVEL),
    ]
    return fight(steps, 10103, -1, 31002)


def chain(tables):
    """The name of each module's table, and its steps."""
    return {
        'LogIn': log_in(tables.LHeroConfig.rows),
        'ZhanDou01': first_battle(),
        'LianJin': draw(),
        'RenWu': missions(),
        'HeCheng': [
            *summon(tables, PIP, 6, (3000, 3001), 8),
            say(2011016, keeper(3002, -300)).on(ROSTER, OPENED),
            wait(1).saves(6),
            wait(1),
        ],
        'ZhanDou02': second_battle(),
        'Mail': mail(),
        'HeCheng2': [
            *summon(tables, BRAN, 9, (30000, None), 9),
            wait(1).on(ROSTER, OPENED),
            say(2011016, keeper(30001, -300)),
            wait(1).saves(9),
            wait(1),
        ],
        'ZhanDou03': third_battle(),
    }
