"""Turns the screenplays of data/tools/stories into story scripts, and hands each to the level or hero that plays it.

    [10201_Enter]                       begins LStory_10201_Enter; also <level>_Leave, <level>_Hero, NewCard<hero>
    scene library | 中文 | English      a place of the campaign, or the `faded` meadow; its title may be left out
    music warm                          a tune of MUSIC
    curtain | 中文 | English            words on black, before the first scene
    tavi glad heart | 中文 | English    a line: hero, boss or `keeper`, then a face and a mood if any; `-` narrates
    debut mirel | origin, two lines in both languages
    dark                                the scene fades to black

Who stands where, who is lit, and the chapter's opening and closing panels follow by themselves (see Script).
"""

import re
from dataclasses import dataclass

from . import assets, bosses
from .heroes import FOUNDERS, HEROES
from .table import HERE

MUSIC = {'warm': 1201, 'tender': 1202, 'playful': 1203, 'wonder': 1204, 'tense': 1205}
FACES = ('glad', 'surprised', 'sad', 'cross')
MOODS = ('alarm', 'drop', 'heart', 'spark', 'dots', 'anger')
FIRST_ACTOR, FIRST_MOOD, KEEPER = 71000000, 70510001, 9000
RIVAL_AWARD = [[200000, 20]]
TOLD_BY_A_LESSON = {1004}  # the hero's own row must not tell it as well

(
    SHOW_SCENE, HIDE_SCENE, CLEAR, SCENE_NAME, PLAY_MUSIC, STOP_MUSIC, SHOW_BUTTONS, SHOW_FRAME, HIDE_FRAME, ENTER, LEAVE,
    DARKEN, BRIGHTEN, PUT_FACE, TAKE_FACE, PUT_MOOD, TAKE_MOOD, LINE, HIDE_BUTTONS, DEBUT, CURTAIN, OPENING, CLOSING,
) = range(1, 24)  # fmt: skip
WAITING = {LINE, DEBUT, OPENING, CLOSING}  # only these give the player something to press
LEFT, RIGHT = 1, 2
LONGEST_LINE = {'Chinese': 44, 'English': 92}  # what a row of the log holds


@dataclass(eq=False)
class Speaker:
    owner: int
    name: str  # text id
    hero: object = None
    has_faces: bool = True


class Cast:
    """All who can speak. Their pictures are added when a script first needs them."""

    def __init__(self, texts, pictures):
        self.pictures = pictures
        self.all = {'keeper': Speaker(KEEPER, texts.add('TID_Story_Keeper', '管家', 'Housekeeper'))}
        for hero in HEROES + [founder for founder, *_ in FOUNDERS]:
            self.all[hero.name[1].lower()] = Speaker(hero.id, f'TID_Hero_Name_{hero.id}', hero)
        for kind in bosses.KINDS:
            self.all[kind.key] = Speaker(kind.id, f'TID_Monster_Name_{kind.id}', has_faces=False)

    def _picture(self, res_id, name, family, **look):
        if res_id not in self.pictures.tables.LResConfig.rows:
            self.pictures.add(res_id, f'Story/{name}', family, **look)
        return res_id

    def _look(self, speaker):
        if speaker.owner == KEEPER:
            return {}
        whole = next(entry for entry in self.pictures.list if entry['id'] == assets.picture(speaker.owner, 'bar'))
        return {'look': whole}

    def actor(self, speaker):
        return self._picture(FIRST_ACTOR + speaker.owner * 100, f'Actor/Actor_{speaker.owner}', 'stage actor', **self._look(speaker))

    def face(self, speaker, face):
        if not speaker.has_faces:
            raise ValueError('a creature has only the one face')
        res_id = self.actor(speaker) + 1 + FACES.index(face)
        return self._picture(res_id, f'Face/Face_{speaker.owner}_{face}', 'stage face', face=face, **self._look(speaker))

    def mood(self, mood):
        return self._picture(FIRST_MOOD + MOODS.index(mood), f'Mood/Mood_{mood}', 'stage mood', mood=mood)


class Script:
    """One story's rows. Two stand on the stage at the most: the speaker, lit, and the one who spoke before."""

    def __init__(self, name, tables, texts, cast, scenes):
        self.name, self.tables, self.texts, self.cast, self.scenes = name, tables, texts, cast, scenes
        self.table = tables.named('LStory_*', f'LStory_{name}')
        self.places = {}  # speaker by place
        self.faces = {}  # resource by speaker
        self.lit = None
        self.last_place = RIGHT
        self.has_scene = self.has_frame = self.has_music = False
        self.opening = None  # the chapter that the first scene opens
        self.row(SHOW_BUTTONS)

    def row(self, kind, time=0, **fields):
        self.table.add(len(self.table.rows) + 1, Time=-1 if kind in WAITING else time, Command={'CmdID': kind, **fields})

    def text(self, chinese, english, part=''):
        return self.texts.add(f'TID_Story_{self.name}_{len(self.table.rows) + 1}{part}', chinese, english)

    def panel(self, kind, chapter):
        self.row(kind, ChapterTitleNum=chapter['Name'], ChapterTitleName=chapter['ChapterName'], StoryType='TID_Button_Story_0001')

    def curtain(self, *words):
        self.row(CURTAIN, Dialogue=self.text(*words), DialogueSpeed=14)
        self.row(SHOW_FRAME if self.has_frame else HIDE_FRAME, 800)  # the curtain stays a second: time to read

    def scene(self, place, *title):
        self.dark()
        self.row(SHOW_SCENE, 200, ScenesRes=self.scenes[place])
        self.has_scene = True
        if self.opening:
            self.panel(OPENING, self.opening)
            self.row(SHOW_BUTTONS)
            self.opening = None
        if title:
            self.row(SCENE_NAME, ScenesText=self.text(*title), DeleteTime=1600)
        self.row(CLEAR)

    def music(self, tune):
        self.silence()
        self.row(PLAY_MUSIC, BGMusic=MUSIC[tune])
        self.has_music = True

    def silence(self):
        if self.has_music:
            self.row(STOP_MUSIC)
        self.has_music = False

    def dark(self):
        self.empty_stage()
        if self.has_scene:
            self.row(HIDE_SCENE)
        self.has_scene = False

    def debut(self, who, *origin):
        speaker = self.cast.all[who]
        hero = self.tables.LHeroConfig.rows[speaker.owner]
        self.empty_stage()
        self.row(
            DEBUT,
            ActorRes=assets.body(speaker.owner),
            NameFront='TID_Story_NewFriend',
            NameBehind=speaker.name,
            Title=hero['Title'],
            Country=self.text(*origin[:2]),
            CountryEn=self.text(*origin[2:], '_More'),
            Des=hero['description'],
            Voice=hero['IntroductionSound'][1],
        )

    def line(self, who, marks, chinese, english):
        for words, (language, longest) in zip((chinese, english), LONGEST_LINE.items()):
            if not 0 < len(words) <= longest:
                raise ValueError(f'the {language} line must have 1 to {longest} letters')
        if set(marks) - {*FACES, *MOODS}:
            raise ValueError(f'no such face or mood in {marks}')
        if not self.has_frame:
            self.row(SHOW_FRAME)
            self.has_frame = True
        if who == '-':
            self._darken()
            return self.row(LINE, Dialogue=self.text(chinese, english))
        speaker = self.cast.all[who]
        actor, is_new = self.cast.actor(speaker), speaker not in self.places.values()
        self._light(speaker)
        self._show_face(speaker, next((self.cast.face(speaker, mark) for mark in marks if mark in FACES), None))
        moods = [self.cast.mood(mark) for mark in marks if mark in MOODS]
        for mood in moods:
            self.row(PUT_MOOD, ActorRes=actor, MoodRes=mood, PosX=0, PosY=0)
        voice = {'Voice': assets.hero_voice(speaker.hero.talent, speaker.hero.sex, 'greet')} if is_new and speaker.hero else {}
        self.row(LINE, Name=speaker.name, Dialogue=self.text(chinese, english), **voice)
        for mood in moods:
            self.row(TAKE_MOOD, ActorRes=actor, HideMoodRes=mood)

    def empty_stage(self):
        for place in list(self.places):
            self._leave(place)
        if self.has_frame:
            self.row(HIDE_FRAME, 100)
        self.has_frame, self.last_place = False, RIGHT

    def _light(self, speaker):
        if speaker == self.lit:
            return
        self._darken()
        actor = self.cast.actor(speaker)
        place = next((place for place, standing in self.places.items() if standing == speaker), None)
        if place:
            self.row(BRIGHTEN, ActorRes=actor, Name=speaker.name, BrightenTime=150, MoveTargetPoint=0, MoveTime=0)
        else:
            place = LEFT + RIGHT - self.last_place
            self._leave(place)
            self.row(
                ENTER,
                ActorRes=actor,
                Name=speaker.name,
                MoveTargetPoint=place,
                ActorDirection=1 if place == LEFT else -1,
                ActorDisplayTime=200,
                MoveType=place,
                MoveTime=200,
            )
            self.places[place] = speaker
        self.lit, self.last_place = speaker, place

    def _darken(self):
        if self.lit:
            self.row(DARKEN, ActorRes=self.cast.actor(self.lit), DarkenTime=150, MoveTargetPoint=0, MoveTime=0)
        self.lit = None

    def _leave(self, place):
        if speaker := self.places.pop(place, None):
            self.row(LEAVE, ActorRes=self.cast.actor(speaker), ActorHideTime=120, MoveTargetPoint=0, MoveTime=0, DeleteDelayTime=120)
            self.faces.pop(speaker, None)
            if speaker == self.lit:
                self.lit = None

    def _show_face(self, speaker, face):
        actor, old = self.cast.actor(speaker), self.faces.get(speaker)
        if face and face != old:
            self.row(PUT_FACE, ActorRes=actor, FaceRes=face)
        if old and face != old:
            self.row(TAKE_FACE, ActorRes=actor, HideFaceRes=old)
        self.faces[speaker] = face


class Stories:
    def __init__(self, tables, texts, pictures, scenes):
        self.tables, self.texts = tables, texts
        self.scenes = scenes | {'faded': pictures.add(50200100, 'Scene/Scene_Faded', 'scene', scene='faded')}
        self.cast = Cast(texts, pictures)
        pictures.add(10000000, 'Story/Story_Scene', 'stage title')
        pictures.add(70500000, 'Story/Story_Black', 'stage black')

    def write(self):
        for file in sorted((HERE.parent / 'stories').glob('*.txt')):
            parts = re.split(r'^\[(\w+)\]$', file.read_text(encoding='utf-8'), flags=re.M)
            for name, screenplay in zip(parts[1::2], parts[2::2]):
                self._script(name, [line for line in screenplay.splitlines() if line and not line.startswith('#')])

    def _script(self, name, lines):
        script = Script(name, self.tables, self.texts, self.cast, self.scenes)
        level, _, when = name.partition('_')
        chapter = self.tables.LChapterConfig.rows[int(level) // 100] if level.isdigit() else None
        if when == 'Enter':
            script.opening = chapter
        for line in lines:
            head, *words = (part.strip() for part in line.split('|'))
            first, *rest = head.split()
            try:
                if first in ('curtain', 'scene', 'music', 'dark', 'debut'):
                    getattr(script, first)(*rest, *words)
                else:
                    script.line(first, rest, *words)
            except (KeyError, TypeError, ValueError) as fault:
                raise ValueError(f'story {name}, "{line}": {fault!r}') from None
        script.empty_stage()  # another script may follow on the same stage
        if when == 'Leave':
            script.panel(CLOSING, chapter)
        script.silence()
        if chapter:
            self._give_to_level(script.table.name, self.tables.LLevelConfig.rows[int(level)], when, chapter)
        elif name.startswith('NewCard') and (hero := int(name.removeprefix('NewCard'))) not in TOLD_BY_A_LESSON:
            self.tables.LHeroConfig.rows[hero]['NewCard'] = script.table.name

    def _give_to_level(self, script, level, when, chapter):
        if when == 'Hero':
            rival = level['NewHero'][2]
            level.update(
                Story_Hero=script,
                Story_HeroID=self.tables.LHeroConfig.rows[rival]['Title'],
                Story_HeroName=f'TID_Hero_Name_{rival}',
                Story_Hero_Pic=assets.picture(rival, 'head'),
                Story_Hero_Award=RIVAL_AWARD,
            )
        else:
            level.update({f'Story_{when}': script, 'StoryName': f'TID_Story_{when}'})
