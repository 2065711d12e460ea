"""The words in which the tutorial's lessons are written. A lesson is a list of steps:

    say(101, 1000).on(HOME)    when the home hub is ready, bubble 01000 about anchor 101, until a tap anywhere
    press(101)                 then ring and finger on it; nothing else can be pressed
    hold()                     and nothing at all until the next screen is there

A step follows the one before it at once, unless `on` gives it a trigger to wait for. What points at something does so on the
screen of the step before it, unless `at` names another.
"""

SCREENS = 'Assets/Res_Cn/Prefabs/UI2/'
HOME, TRIALS, WORKSHOP, ALCHEMY = (f'{SCREENS}Home/{name}' for name in ('Home', 'ZCHome', 'FactoryHome', 'AlchemyHome'))
MAP, LEVEL = SCREENS + 'Level/nLevel', 'Assets/Res_Cn/Prefabs/Ui2/Level/LevelInformation'
BATTLE, SETTLEMENT = SCREENS + 'BattleUI/BattleUI', SCREENS + 'BattleStatistics/SettlementPanel'
ROSTER, HERO = SCREENS + 'StudentsRegister/StudentsRegister', SCREENS + 'CardUpgrade/CardUpgrade'
LEVEL_UP = SCREENS + 'POP/Other/TeamsUpgrade'

# Triggers, locks, finishes and actions, as src/Common/Ids.h and src/Controller/Guide/ count them.
OPENED, FIRST_WAVE, LATER_WAVE, NEXT_WAVE_BUTTON, READY, REDRAWN, LOGIN, LESSON = 1, 3, 4, 5, 6, 7, 8, 9
FREE, COVER, BLOCK, HOLE = 0, 2, 3, 4
TAP, TAP_ANYWHERE, STORY_ENDED, BATTLE_WON, EQUIPMENT_RAISED, DELAY, DRAWN, MISSION_TAKEN = 1, 2, 4, 5, 6, 7, 8, 9
HERO_GLOWS, CAMPAIGN_OPENED, MAIL_TAKEN, CARD_SHOWN = 10, 12, 13, 14
STORY, HIDE, PAUSE, RESUME, DEMO_BATTLE, SHOW, AUTO_OFF = 1, 2, 3, 4, 5, 6, 7
TO_CARD, TO_ACTIVITY, TO_MAIL, TO_CHAPTER, TO_TRIAL, TO_WORKSHOP, AUTO_ON = 8, 9, 10, 11, 12, 13, 14


def text(number):
    return f'TID_Data_Guide_BubbleText_{number:05}'


# ---- Marks. Ring and finger count from the anchor's middle, in hundreds of layout units. ----

RING = dict(ResID=70700000, Scale=1, PosX=0, PosY=0)
SMALL_RING = RING | dict(Scale=0.8)
GATE_RING = RING | dict(Scale=1.8)  # the campaign's gate is a ring itself
FRAME = RING | dict(ResID=70700010)  # around the whole anchor
GATE_FRAME = FRAME | dict(Scale=1.14)  # with its sign


def below(way=0.3):
    return dict(ResID=70700001, PosX=0, PosY=-way)


def above(way=0.3):
    return dict(ResID=70700002, PosX=0, PosY=way)


RIGHT = dict(ResID=70700003, PosX=0.45, PosY=0)
LEFT = dict(ResID=70700004, PosX=-0.6, PosY=0)


def keeper(number, y=140):
    return dict(ResID=70700020, PosX=0, PosY=y, Text=text(number))


def speaker(hero, number, y):
    """A hero, by his row."""
    greeting = str(hero['IntroductionSound'][0])
    return dict(Type=1, ResID=70700021, PosX=0, PosY=y, Name=hero['Name'], Text=text(number), Sound=greeting)


def explanation(number, y):
    """Its title, and the two texts after it."""
    return dict(Type=2, ResID=70700022, PosX=0, PosY=y, Title=text(number), Tips1=text(number + 1), Tips2=text(number + 2))


# ---- Steps ----


class Step:
    def __init__(self, lock, finish, anchor=None, bubble=None, ring=None, finger=None):
        self.cells = dict(
            LockScreen=lock,
            Finish=finish if isinstance(finish, dict) else dict(ID=finish),
            AnchorButton=anchor,
            Bubble=keeper(bubble) if isinstance(bubble, int) else bubble,
            Aperture=ring,
            Arrow=finger,
        )

    def but(self, **cells):
        self.cells |= cells
        return self

    def on(self, screen, trigger=READY):
        return self.but(Trigger=trigger, TriggerUI=screen)

    def at(self, screen):
        return self.but(TriggerUI=screen)

    def saves(self, guide):
        return self.but(SaveGuideID=guide)

    def does(self, action, anchor=None):
        return self.but(Performed=[dict(ID=action) | (dict(Button=anchor) if anchor else {})])

    def unless(self, rule, to=0, at_once=True):
        """It is skipped when the rule holds: to the step of that number, or to the next."""
        return self.but(Skip=rule | dict(TriggeNext=int(at_once), StepID=to))

    def only_on(self, screen):
        return self.at(screen).unless(dict(ID=5))


def say(anchor, bubble, ring=None, finger=None):
    return Step(COVER, TAP_ANYWHERE, anchor, bubble, ring, finger)


def press(anchor, bubble=None, ring=RING, finger=above()):
    return Step(HOLE, TAP, anchor, bubble, ring, finger)


def suggest(anchor, ring=RING, bubble=None, finger=None):
    """The player's hands are free; any tap on that screen ends it."""
    return Step(FREE, TAP, anchor, bubble, ring, finger)


def wait(milliseconds, lock=FREE, anchor=None):
    return Step(lock, dict(ID=DELAY, DelayTime=milliseconds), anchor)


def hold():
    return wait(10, COVER)


def scroll(anchor, action, to, milliseconds=100):
    return wait(milliseconds, HOLE, anchor).does(action, to)


def challenge():
    return press(303, finger=LEFT)


def until(finish, lock=FREE):
    return Step(lock, finish)


def story(name):
    return until(STORY_ENDED).but(Performed=[dict(ID=STORY, Story=name)])


# ---- Skip rules ----


def in_team(*heroes):
    return dict(ID=1, Hero=list(heroes))


def won(level):
    return dict(ID=6, LevelId=[level])


def owns(hero):
    return dict(ID=7, Hero=[hero])


def write(table, guide, steps):
    screen = ''
    for number, step in enumerate(steps, 1):
        follows = number < len(steps) and 'Trigger' not in steps[number].cells
        if 'TriggerUI' in step.cells:
            screen = step.cells['TriggerUI'] or screen
        elif step.cells['AnchorButton']:
            step.at(screen)
        table.add(number, **dict(StatisticsID=guide * 100 + number - 1, AutoNext=int(follows)) | step.cells)
