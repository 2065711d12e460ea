"""What makes up a hero, for the files that describe them."""

from dataclasses import dataclass, field

from . import assets
from .skills import PLAIN, ULTIMATE


@dataclass
class Look:
    """For the art: hair and its colour, dress with its two colours, weapon, things worn, mood."""

    hair: str
    hair_colour: str
    dress: str
    main: str
    second: str
    weapon: str
    extra: tuple = ()
    mood: str = 'calm'


@dataclass
class Hero:
    """One hero. Texts are pairs: Chinese, English."""

    id: int
    name: tuple
    title: tuple
    talent: int
    sex: int
    place: int  # in a team: tens say row (1, 2 front; 3, 4 back), ones the order within it; equals stand as they joined
    look: Look
    story: tuple
    role: tuple
    short: tuple
    line: tuple
    skills: list = field(default_factory=list)  # all six: ultimate, plain attack, special, trigger skill, aura, mastery
    ranged: bool = False
    rarity: int = 1

    @property
    def banner(self):
        return assets.picture(self.id, 'banner')

    def motion(self, skill):
        """The body's motion for a skill. Who only helps stays in his place."""
        if skill.only_helps or (skill.magic and skill.kind != PLAIN):
            return 'Cast'
        if self.ranged and not skill.magic:
            return 'Shoot'
        return {ULTIMATE: 'Smash', PLAIN: 'Attack'}.get(skill.kind, 'Spin')
