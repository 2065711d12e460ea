"""Monsters at their levels. Each kind appears at many; balance.py gives its strength there."""

from . import assets, balance, beasts, bosses
from .buffs import fireproof
from .heroes import HEROES
from .kind import Kind
from .skills import PLAIN, SPECIAL, TRIGGER, ULTIMATE

KINDS = beasts.KINDS + bosses.KINDS
for _first, _kinds in ((2001, beasts.KINDS), (2501, bosses.KINDS)):  # a new kind goes to the end of its list
    for _id, _kind in enumerate(_kinds, _first):
        _kind.id = _id
BY_KEY = {kind.key: kind for kind in KINDS}


class Bestiary:
    """Writes monsters: a kind at a level in a role is one row, however many levels use it."""

    def __init__(self, tables, texts, pictures, book):
        self.tables, self.texts, self.book = tables, texts, book
        self.rows = {}
        self.skills = {}
        for kind in KINDS:
            self.skills[kind.key] = ids = []
            pictures.owner(
                kind.id,
                kind.name[1],
                kind.look(),
                ('bar', 'head', 'boss', 'banner') if kind.boss else ('bar', 'head'),
                bodies=('enemy',),
            )
            for slot, skill in enumerate(kind.skills, 1):
                ids.append(book.add(kind.id * 100 + slot, skill, kind, siblings={}, boss=kind.boss))

    def _rival(self, hero_id):
        """A hero who fights against the player, with its own look and skills."""
        hero = next((hero for hero in HEROES if hero.id == hero_id), None)
        if not hero:
            raise ValueError(f'{hero_id!r} is neither a monster nor a hero')
        skills = [skill for skill in hero.skills if skill.kind in (ULTIMATE, PLAIN, SPECIAL, TRIGGER)]
        self.skills[hero_id] = [hero_id * 100 + slot for slot in range(1, len(skills) + 1)]
        BY_KEY[hero_id] = Kind(hero_id, hero.name, hero.short, '', '', '', skills, hero.talent, hero.ranged, id=hero_id)

    def monster(self, key, level, role, difficulty=1.0, growth=balance.usual_growth):
        """The id of a kind, or of a hero as a rival, at a level; `growth` tells for whom it is made."""
        if key not in BY_KEY:
            self._rival(key)
        place = (key, level, role, difficulty, growth)
        if place in self.rows:
            return self.rows[place]
        kind = BY_KEY[key]
        # The number comes from kind, level and player, so that a new monster leaves the others theirs.
        monster_id = kind.id * 10000 + level * 100 + 50 * (growth is balance.usual_growth)
        while monster_id in self.tables.LMonsterConfig.rows:
            monster_id += 1
        self.rows[place] = monster_id
        grown = growth(level)
        stats = balance.enemy_stats(grown, role, difficulty)
        ids = self.skills[key]
        by_type = {skill.kind: skill_id for skill, skill_id in zip(kind.skills, ids)}
        if role == 'world':  # burning takes a share of its huge health, beside which no other damage would count
            ids = ids + [self.book.gift(kind.id * 100 + len(ids) + 1, ('烧不动', 'Too Large to Burn'), [fireproof()])]
        is_boss = role in ('boss', 'leader', 'world', 'shadow')
        pool = [by_type[PLAIN], by_type[SPECIAL]] if is_boss else [by_type[PLAIN], by_type[PLAIN], by_type[SPECIAL]]
        kind_number = {
            'common': 1,
            'tough': 1,
            'leader': 2,
            'boss': 3,
            'world': 3,
            'minion': 4,
            'shade': 1,
            'shadow': 3,
        }[role]
        self.tables.LMonsterConfig.add(
            monster_id,
            Name=self.texts.add(f'TID_Monster_Name_{kind.id}', *kind.name),
            Description2=self.texts.add(f'TID_Monster_Des_{kind.id}', *kind.about),
            Type=kind_number,
            Level=level,
            StarLevel=grown['star'],
            QualityLevel=grown['quality'],
            Category=kind.talent,
            EnergyMax=1000.0,
            EnergyBase=0.0,
            IsEnergy=int(is_boss and ULTIMATE in by_type),
            HPNumber={'leader': 2, 'boss': 4, 'world': 10, 'shadow': 4}.get(role, 1),
            SkillListEnemy=ids,
            SkillPoolEnemy=pool,
            KillSkillIDEnemy=by_type.get(ULTIMATE) if is_boss else None,
            SpecialSkillIDEnemy=[by_type[TRIGGER]] if TRIGGER in by_type else None,
            HurtAnimTime=0.3,
            SkillBreakDurationTime=0.5,
            DieEffectDelay=0.2,
            DieDurationTime=0.9,
            Body_Enemy=assets.body(kind.id, True),
            Action_Head=assets.picture(kind.id, 'bar'),
            UIHead=assets.picture(kind.id, 'head'),
            BossIcon=assets.picture(kind.id, 'boss') if kind.boss else 0,
            AppearEffect_Enemy=20110101,
            DeadEffect_Enemy=20110111,
            DeadVoice=3900,
            **stats,
        )
        return monster_id
