"""What makes up a kind of monster, for the files that describe them."""

from dataclasses import dataclass

from . import assets
from .skills import PLAIN, ULTIMATE, Skill, hit


@dataclass
class Kind:
    """One kind of monster. `beast` and the colours are for the art; `gifts` are buffs it has from the start."""

    key: str
    name: tuple
    about: tuple
    beast: str
    colour: str
    second: str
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

    def look(self):
        """What its pictures are drawn from."""
        return {'beast': self.beast, 'colour': self.colour, 'second': self.second, 'size': self.size}

    def motion(self, skill):
        """The body's motion for a skill. Who only helps stays in his place."""
        if skill.magic or skill.only_helps:
            return 'Cast'
        return 'Smash' if skill.kind == ULTIMATE else 'Shoot' if self.ranged else 'Attack'


def plain(zh, en, element='none', magic=False, percent=100, **cells):
    return Skill(PLAIN, zh, en, hit(percent, **cells), element=element, magic=magic)
