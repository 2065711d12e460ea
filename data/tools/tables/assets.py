"""Resource ids, their assets, and the list of pictures from which the art is drawn (pictures.json).

Ids: heroes and monsters 4|id|kind, items 61|item, small currency icons 62|item, skills 63|skill, equipment
64|equipment, battle effects 201|element|kind, buffs 202|effect. Every asset's own name is unique, since the game keeps assets by it.
"""

from .buffs import ELEMENTS

PREFABS = 'Assets/Res_CN/Prefabs/'
TEXTURES = 'Assets/Res_CN/Textures/'
SOUNDS = 'Assets/Res_CN/Sound/'

ELEMENT_COLOURS = ['#c9d2e8', '#f2c14e', '#8f92ff', '#6fc04a', '#e4572e', '#54c8ff', '#b45fe0']
ELEMENT_WORDS = {number: word for word, number in ELEMENTS.items()}

# Sounds of the fight that tables name, by element where there are several.
CAST_SOUND, HIT_SOUND, ULTIMATE_SOUND, HEAL_SOUND = 2000, 2010, 2020, 2021
BOLT_TIME = 0.35  # seconds of a bolt's flight; it hits at its end


def element_effect(element, kind):
    return 20100000 + element * 100 + kind


def slash_effect(element):
    return element_effect(element, 10)


def bolt_effect(element):
    return element_effect(element, 20)


def area_effect(element):
    return element_effect(element, 30)


def hit_effect(element):
    return element_effect(element, 40)


def cast_effect(element):
    return element_effect(element, 60)


def heal_effect():
    return 20110010


def gift_effect(friendly):
    return 20110020 if friendly else 20110030


def buff_effect(effect):
    return 20200000 + effect * 10


def buff_icon(effect):
    return 20200001 + effect * 10


def buff_mark(effect):
    """The small mark beside the head on the action bar."""
    return 20200002 + effect * 10


def cast_sound(element):
    return CAST_SOUND + element


def hit_sound(element):
    return HIT_SOUND + element


def body(owner, enemy=False):
    return 40000000 + owner * 1000 + (11 if enemy else 10)


def picture(owner, kind):
    """Another picture of a hero or monster; `kind` is a key of PORTRAITS."""
    return 40000000 + owner * 1000 + PORTRAITS[kind][0]


# Kinds of portraits: number, folder and what it shows.
PORTRAITS = {
    'bar': (20, 'Figure/Bar', 'round head on the action bar, 96 × 96'),
    'head': (30, 'Figure/Head', 'square head, 128 × 128'),
    'profile': (40, 'Figure/Profile', 'head of the profile, 128 × 128'),
    'card': (50, 'Figure/Card', 'upper half on a card, 258 × 364'),
    'figure': (60, 'Figure/Whole', 'whole figure, 560 × 760'),
    'boss': (70, 'Figure/Boss', 'whole figure of a world boss, 560 × 640'),
    'banner': (80, 'Figure/Banner', 'wide strip with the eyes, shown at the ultimate, 720 × 220'),
}

# Buff effects that are seen: look, colour, mount point (11 head, 12 body, 13 feet).
BUFF_LOOKS = {
    1: ('heal', '#5dbb63', 12),
    2: ('heal', '#8fd98f', 12),
    3: ('poison', '#7fb03a', 12),
    4: ('burning', '#e4572e', 12),
    5: ('stun', '#f2c14e', 11),
    6: ('quake', '#9a9a8a', 13),
    7: ('silence', '#a465e0', 11),
    8: ('shield', '#c9d2e8', 12),
    9: ('shield', '#4a90e2', 12),
    10: ('shield', '#7fe0e8', 12),
    11: ('buff', '#f2c14e', 12),
    12: ('shield', '#e4572e', 12),
    13: ('swirl', '#7a4fc0', 12),
    14: ('swirl', '#b8d8e8', 12),
    15: ('aura', '#f2c14e', 13),
    16: ('shield', '#f2c14e', 12),
    17: ('shield', '#2bb3a3', 12),
    18: ('aura', '#c0304a', 13),
    19: ('debuff', '#c0304a', 12),
    20: ('poison', '#8a8f9a', 12),
    21: ('aura', '#f7f3e8', 13),
    22: ('debuff', '#6a5a7a', 12),
    23: ('aura', '#7fe0e8', 13),
    24: ('sleep', '#4a90e2', 11),
    25: ('debuff', '#f08a24', 13),
}
BUFF_ICONS = {5: 1, 24: 2, 7: 3}  # stun, sleep and silence show one above the body, in this order
ASH_BALL = 20
BUFFS_ON_BAR = {5, 6, 7, 13, 14, ASH_BALL, 24}  # those with a mark on the action bar


class Pictures:
    """Adds resource rows and notes for each what is to be drawn."""

    def __init__(self, tables):
        self.tables = tables
        self.list = []
        self.names = {}
        self.skill_signs = set()

    def add(self, res_id, path, family, row=None, **look):
        """A resource at a path below the templates, with the cells of its row and what the picture shows."""
        path = path if path.startswith('Assets/') else PREFABS + path
        name = path.rsplit('/', 1)[1].lower()
        if self.names.setdefault(name, path) != path:
            raise ValueError(f'two assets are named {name}: {path}')
        self.tables.LResConfig.add(res_id, ResName=path, **(row or {}))
        self.list.append({'id': res_id, 'path': path, 'family': family, **look})
        return res_id

    def effect(self, res_id, name, look, colour, key, seconds, size=1.0, **cells):
        """A battle effect with its mount point and life."""
        return self.add(
            res_id,
            f'Effect/{name}',
            'effect',
            {'Key': key, 'LifeTime': seconds, 'FirePoint': 0, **cells},
            look=look,
            colour=colour,
            key=key,
            seconds=seconds,
            size=size,
        )

    def body(self, owner, file, enemy, **look):
        """A body on the battle field, seen from one side."""
        path = f'Body/Body_{file}_{"Enemy" if enemy else "Own"}'
        return self.add(body(owner, enemy), path, 'body', {'ShaderDeviation': [0, 0]}, owner=owner, enemy=enemy, **look)

    def owner(self, owner, name, look, kinds, bodies=('own', 'enemy')):
        """All pictures of one hero or monster. `look` describes it."""
        for side in bodies:
            self.body(owner, owner, side == 'enemy', name=name, **look)
        for kind in kinds:
            _, folder, shows = PORTRAITS[kind]
            row = {'Key': 20, 'LifeTime': 1.4, 'FirePoint': 0} if kind == 'banner' else None
            self.add(
                picture(owner, kind),
                f'{folder}/{folder.rsplit("/", 1)[1]}_{owner}',
                f'portrait {kind}',
                row,
                owner=owner,
                name=name,
                shows=shows,
                **look,
            )

    def skill_icon(self, skill_id, skill):
        """The icon of a skill: its element's colour and a sign for what it does. No other of the same owner is like it."""
        element = skill.element if skill else 0
        owner, first = skill_id // 100, _skill_sign(skill)
        sign = next((one for one in (first, *ALIKE.get(first, ())) if (owner, element, one) not in self.skill_signs), first)
        self.skill_signs.add((owner, element, sign))
        return self.add(
            63000000 + skill_id,
            f'Icon/Skill/Skill_{skill_id}',
            'skill icon',
            element=ELEMENT_WORDS[element],
            colour=ELEMENT_COLOURS[element],
            sign=sign,
            kind=skill.kind if skill else 4,
        )


# Signs that can stand for another.
ALIKE = {
    'bolt': ('arrow', 'claw', 'swirl'),
    'drop': ('snow', 'swirl', 'claw'),
    'feather': ('wind', 'arrow', 'claw'),
    'fist': ('ore', 'claw', 'crossed'),
    'flame': ('bolt', 'claw', 'crossed'),
    'heart': ('plus', 'leaf', 'potion'),
    'moon': ('eye', 'claw', 'swirl'),
    'plus': ('heart', 'leaf', 'potion'),
    'shield': ('armour', 'crown', 'flag'),
    'skull': ('eye', 'ban', 'swirl'),
    'star': ('crown', 'book', 'flag'),
    'sun': ('star', 'bolt', 'eye'),
    'sword': ('crossed', 'arrow', 'claw'),
    'wind': ('feather', 'arrow', 'swirl'),
}


def _skill_sign(skill):
    """The drawing on a skill's icon, by its first strike."""
    if skill is None or not skill.strikes:
        return 'star'
    strike = skill.strikes[0]
    if skill.kind == 6:
        return 'sun'
    if any(one.cells.get('BulletType') == 8 for one in skill.strikes):  # who steals charge strikes first
        return 'bolt'
    if strike.cells['AttackType'] == 2:
        return 'plus'
    if strike.cells.get('BulletType') in (2, 10):
        return 'heart'
    if strike.cells.get('BulletType') == 6:
        return 'bolt'
    if strike.cells.get('BulletType') == 12:
        return 'feather'
    if strike.cells['AttackType'] == 0:
        return 'shield' if strike.buffs and strike.buffs[0].cells['Type'] == 1 else 'skull'
    return {'ember': 'flame', 'tide': 'drop', 'gale': 'wind', 'stone': 'fist', 'glow': 'sun', 'gloom': 'moon'}.get(
        ELEMENT_WORDS[skill.element], 'crossed' if skill.kind == 1 else 'sword'
    )


def add_battle_effects(pictures):
    """The effects that skills and buffs share."""
    for element, word in ELEMENT_WORDS.items():
        colour, name = ELEMENT_COLOURS[element], word.capitalize()
        pictures.effect(slash_effect(element), f'Slash_{name}', 'slash', colour, 1, 0.5)
        pictures.effect(
            bolt_effect(element),
            f'Bolt_{name}',
            {'ember': 'fireball', 'tide': 'ice', 'gale': 'arrow'}.get(word, 'orb'),
            colour,
            1,
            BOLT_TIME,
            FirePoint=3,
            IsFly=1,
            FlyTime=BOLT_TIME,
            FaceToTarget=1,
        )
        pictures.effect(
            area_effect(element),
            f'Area_{name}',
            {'tide': 'freeze', 'stone': 'quake', 'glow': 'beam', 'gloom': 'swirl'}.get(word, 'burst'),
            colour,
            4,
            0.9,
        )
        pictures.effect(hit_effect(element), f'Hit_{name}', 'burst', colour, 1, 0.4, MoveType=2)
        pictures.effect(cast_effect(element), f'Cast_{name}', 'cast', colour, 21, 0.5)
    pictures.effect(heal_effect(), 'Heal', 'heal', '#5dbb63', 12, 0.9)
    pictures.effect(gift_effect(True), 'Gift_Good', 'buff', '#4a90e2', 12, 0.7)
    pictures.effect(gift_effect(False), 'Gift_Bad', 'debuff', '#a465e0', 12, 0.7)
    for effect, (look, colour, key) in BUFF_LOOKS.items():
        pictures.effect(buff_effect(effect), f'Buff_{effect}', look, colour, key, 1.0)
        if effect in BUFF_ICONS:
            pictures.add(buff_icon(effect), f'Icon/Buff/BuffIcon_{effect}', 'buff icon', look=look, colour=colour)
        if effect in BUFFS_ON_BAR:
            family = 'ball mark' if effect == ASH_BALL else 'buff mark'
            pictures.add(buff_mark(effect), f'Icon/Buff/BuffMark_{effect}', family, look=look, colour=colour)


def add_fixed(pictures):
    """The resources whose ids the game's code names."""
    add, effect = pictures.add, pictures.effect
    effect(10101011, 'NewCard', 'appear', '#f2c14e', 3, 2.2)
    # A size of 100 is for what stands on a screen or a bar, and counts in their units.
    effect(10101030, 'HeroLevelUp', 'buff', '#f2c14e', 12, 1.5, size=90)
    effect(10101031, 'LevelUp', 'buff', '#f2c14e', 14, 1.5, size=70)
    effect(10103000, 'EnergyFull_Own', 'full bar', '#f2c14e', 12, 1.0, size=100)
    effect(10103010, 'EnergyFull_Enemy', 'full bar', '#e4572e', 12, 1.0, size=100)
    effect(10102010, 'UltimateReady', 'ready', '#f2c14e', 13, 1.0)
    effect(10102016, 'TriggerReady', 'ready', '#2bb3a3', 13, 1.0)
    effect(10103031, 'BossWarning', 'warning', '#e4572e', 14, 2.2)
    for number, (name, colour) in enumerate(
        (('Won', '#f2c14e'), ('Lost', '#9aa3b5'), ('Timeout', '#4a90e2'), ('Quit', '#9aa3b5')), 1
    ):
        effect(10104000 + number, f'End_{name}', f'end {name.lower()}', colour, 14, 2.0)
    effect(10104010, 'UltimateDark', 'dark', '#0b0c1c', 3, 6.0)
    effect(10104021, 'Mark_Special', 'mark', '#2bb3a3', 11, 0.8)
    effect(10104022, 'Mark_Ultimate', 'mark', '#f2c14e', 11, 0.8)
    effect(20110100, 'Appear_Own', 'appear', '#7fe0e8', 13, 0.6)
    effect(20110101, 'Appear_Enemy', 'appear', '#a465e0', 13, 0.8)
    effect(20110110, 'Dead_Own', 'death', '#7fe0e8', 12, 0.9)
    effect(20110111, 'Dead_Enemy', 'death', '#9aa3b5', 12, 0.9)
    add(44500000, 'Figure/Head/Head_Unknown', 'portrait head', shows='a dark outline with a question mark')
    for number, scene in enumerate(('meadow', 'laboratory', 'library', 'ruins')):
        add(50100000 + number, f'Scene/Scene_Basic_{number}', 'scene', scene=scene)
    add(50100010, 'Scene/Scene_Duel', 'scene', scene='arena')
    add(50100020, 'Scene/Scene_Login', 'scene', scene='academy at night, the great crucible glowing')
    for talent, (sign, colour) in enumerate((('shield', '#4a90e2'), ('crossed', '#e4572e'), ('star', '#a465e0')), 1):
        add(60000000 + talent, f'Icon/Talent/Talent_{talent}', 'icon', sign=sign, colour=colour)
    for number, word in enumerate(('Attack', 'Armour', 'Hit', 'Resistance', 'Healing')):
        for up in (0, 1):
            add(
                60100100 + number * 2 + up,
                f'{TEXTURES}Arrow/Arrow_{word}_{"Up" if up else "Down"}',
                'arrow',
                up=up,
                sign=('sword', 'shield', 'eye', 'star', 'plus')[number],
            )
    add(60101102, f'{TEXTURES}Arrow/Arrow_Speed_Up', 'arrow', up=1, sign='wind')
    add(60101103, f'{TEXTURES}Arrow/Arrow_Speed_Down', 'arrow', up=0, sign='wind')
    for number, (name, shows) in enumerate(
        (
            ('KnockBack', 'flash when the bar is pushed back'),
            ('Break', 'flash when a skill is broken'),
            ('Vanish', 'puff when a head leaves the bar'),
            ('Special', 'ring round a head before a special skill'),
            ('Ultimate', 'golden ring round a head before an ultimate'),
        )
    ):
        add(60102000 + number, f'BattleBar/Bar_{name}', 'bar mark', {'LifeTime': 0.6, 'Key': 14}, shows=shows)
    for number in range(6):
        add(
            60300890 + number,
            f'Icon/Recharge/Diamonds_{number + 1}',
            'icon',
            sign='diamond',
            colour='#7fe0e8',
            size=number + 1,
        )
    for number, name in enumerate(('Week', 'Month', 'Year')):
        add(60300900 + number, f'Icon/Recharge/Card_{name}', 'icon', sign='ticket', colour='#f2c14e', size=number + 1)
    for number, colour in enumerate(('#5dbb63', '#4a90e2', '#a465e0', '#f08a24', '#e4572e')):
        add(
            60805100 + number,
            f'Tower/TowerBox_{number + 1}',
            'tower box',
            colour=colour,
            shows='a chest with the children Effect, Huan, Bottom and Top',
        )
    for shape in range(1, 7):
        add(60902000 + shape, f'Icon/Gem/Shape_{shape}', 'gem shape', sides=shape + 2)
    add(60300000, 'Icon/Way/Way_Event', 'icon', sign='gift', colour='#e4572e')
    add(60901000, 'Icon/Way/Way_Draw', 'icon', sign='potion', colour='#a465e0')
    add(60901030, 'Icon/Way/Way_Level', 'icon', sign='flag', colour='#2bb3a3')
    add(60901031, 'Icon/Way/Way_Shop', 'icon', sign='shop', colour='#f2c14e')
    add(60901032, 'Icon/Way/Way_Trial', 'icon', sign='tower', colour='#4a90e2')
    add(60901033, 'Icon/Way/Way_Forge', 'icon', sign='anvil', colour='#f08a24')
    for number, name, kind in (
        (0, 'mubiao_01', 'ring'),
        (1, 'mubiao_02_Up', 'finger'),  # named by where it points
        (2, 'mubiao_02_Down', 'finger'),
        (3, 'mubiao_02_Left', 'finger'),
        (4, 'mubiao_02_Right', 'finger'),
        (10, 'mubiao_03', 'frame'),
        (12, 'TapFlash', 'flash'),
        (20, 'Bubble', 'keeper'),
        (21, 'Speaker', 'speaker'),
        (22, 'Explanation', 'explanation'),
    ):
        add(70700000 + number, f'UI2/Guide/Guide_{name}', f'guide {kind}')
    # Two forms that buffs put in the place of a body.
    for number, name, shows in (
        (1900, 'AshBall', 'a round ball of ash with eyes'),
        (1901, 'Cocoon', 'a crystal cocoon'),
    ):
        for enemy in (False, True):
            pictures.body(number, name, enemy, shows=shows)


SOUND_LIST = {
    # Music: id, name, mood.
    1050: ('Login', 'calm, wide, a glass harp over soft strings'),
    1051: ('Home', 'friendly walk through the academy'),
    1052: ('Alchemy', 'bubbling, curious'),
    1053: ('Arena', 'proud march'),
    1054: ('Hunt', 'light-footed, sly'),
    1055: ('Forge', 'hammers in rhythm, warm'),
    1056: ('Board', 'patient, searching'),
    1057: ('Balloon', 'cheerful, quick'),
    1113: ('Naming', 'quiet, expectant'),
    1101: ('Battle_Field', 'brisk, hopeful battle'),
    1102: ('Battle_Boss', 'heavy, urgent battle'),
    1103: ('Battle_Deep', 'dark, steady battle'),
    1104: ('Battle_Duel', 'fast duel'),
    # A story stops its music by the word "Story" in the name.
    1201: ('Story_Warm', 'tea among friends'),
    1202: ('Story_Tender', 'slow, a little sad'),
    1203: ('Story_Playful', 'on tiptoe, about to trip'),
    1204: ('Story_Wonder', 'a strange place'),
    1205: ('Story_Tense', 'before the fight'),
}
EFFECT_LIST = {
    2020: ('Ultimate', 'rising shimmer and a deep hit'),
    2021: ('Heal', 'a harp and soft bells'),
    4000: ('Battle_End', 'falling tone'),
    4001: ('Battle_Won', 'short fanfare'),
    4006: ('Warning', 'two low horns'),
    4021: ('Result_Won', 'bright run upwards'),
    4022: ('Result_Lost', 'slow fall'),
    5000: ('Press', 'soft tick'),
    5001: ('Tab', 'light flick'),
    5002: ('Back', 'dull tick'),
    5003: ('Confirm', 'double tick, higher'),
    5004: ('Place', 'card on a table'),
    5010: ('Sale', 'coins'),
    5011: ('RewardBox', 'lid and sparkle'),
    5030: ('SkillUp', 'page and chime'),
    5031: ('StarUp', 'star chime'),
    5032: ('HeroLevel', 'rising chime'),
    5033: ('EquipLevel', 'hammer'),
    5034: ('EquipQuality', 'hammer and glow'),
    5035: ('Draw', 'bubble and pop'),
    5036: ('Renewed', 'whirl'),
    5037: ('PlayerLevel', 'small fanfare'),
    5039: ('NewHero', 'wide chord'),
    5040: ('Search', 'sonar ping'),
    5041: ('Matching', 'ticking'),
    5042: ('Versus', 'clash'),
    5043: ('DrawTen', 'many bubbles'),
    5045: ('Reset', 'wind backwards'),
    5046: ('GemLevel', 'glass ring'),
    5047: ('HeroQuality', 'bell and glow'),
    5100: ('Balloon_1', 'small pop'),
    5101: ('Balloon_3', 'pop'),
    5102: ('Balloon_4', 'bright pop'),
    5103: ('Balloon_5', 'golden pop'),
    5105: ('Balloon_Start', 'whistle'),
    5106: ('Balloon_Miss', 'air escapes'),
}
# Voices are short motifs, not words: one set per talent and sex.
VOICE_KINDS = ('greet', 'introduce', 'dead', 'win', 'lose', 'go')


def hero_voice(talent, sex, kind):
    return 8000 + talent * 100 + sex * 10 + VOICE_KINDS.index(kind)


def add_sounds(tables):
    """Voice rows, and the list from which the sounds are made."""
    sounds = []

    def add(voice_id, path, loop, shows):
        tables.LVoiceConfig.add(voice_id, VoicePath=SOUNDS + path, IsLoop=loop)
        sounds.append({'id': voice_id, 'path': SOUNDS + path, 'loop': loop, 'shows': shows})

    for voice_id, (name, shows) in SOUND_LIST.items():
        add(voice_id, f'Music/Music_{name}', 1, shows)
    for voice_id, (name, shows) in EFFECT_LIST.items():
        add(voice_id, f'Effect/Sound_{name}', 0, shows)
    for element, word in ELEMENT_WORDS.items():
        add(cast_sound(element), f'Effect/Sound_Cast_{word.capitalize()}', 0, f'{word}: a spell or swing begins')
        add(hit_sound(element), f'Effect/Sound_Hit_{word.capitalize()}', 0, f'{word}: it strikes')
    for talent in (1, 2, 3):
        for sex in (1, 2):
            for kind in VOICE_KINDS:
                add(
                    hero_voice(talent, sex, kind),
                    f'Voice/Voice_{talent}{sex}_{kind.capitalize()}',
                    0,
                    f'{kind}: a motif of three notes, {("steady", "sharp", "floating")[talent - 1]}, {("low", "high")[sex - 1]}',
                )
    add(3900, 'Effect/Sound_Fall', 0, 'a monster crumbles')
    return sounds
