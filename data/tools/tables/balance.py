"""The numbers of growth and of the fight, in one place. Change the balance here and run generate.py; after larger changes
run calibrate.py, which measures how hard each place must be and writes difficulty.json.

A hero of a given level has a usual star, quality and equipment in the hands of somebody who uses all that the game offers,
and less in those of an ordinary player, for whom the story is made (see `usual_growth` and `ordinary_growth`). Enemies are
made from such a hero: how many plain attacks fell them, and how many of theirs it takes to fell him.
"""

import json
import pathlib

# How hard each place is: by chapter and kind of level, or by level.
DIFFICULTY = json.loads((pathlib.Path(__file__).resolve().parent / 'difficulty.json').read_text())
UNMEASURED = set()  # chapters that lack some of it; until they are measured, such places have a factor of 1

MAX_LEVEL = 60
MAX_STAR = 6
MAX_QUALITY = 13

# Growth constants that the game reads too (LDefaultConfig).
LEVEL_GROWTH = {1: 1.0, 2: 1.19, 3: 1.31}  # by rarity
STAR_GROWTH = 2.25
DIVISOR = {'HealthMax': 0.8, 'RestoreHP': 10, 'Damage': 5.6, 'Defense': 4.4, 'MagicDefense': 4.4}

# Base values by talent: 1 tenacity, 2 slaughter, 3 magic.
BASE = {
    1: {'HealthMax': 14, 'RestoreHP': 9, 'Damage': 17, 'Defense': 13, 'MagicDefense': 10},
    2: {'HealthMax': 10, 'RestoreHP': 8, 'Damage': 23, 'Defense': 9, 'MagicDefense': 8},
    3: {'HealthMax': 9, 'RestoreHP': 14, 'Damage': 20, 'Defense': 8, 'MagicDefense': 13},
}
RARITY_BONUS = {1: 1.0, 2: 1.08, 3: 1.16}

# What a hero gains by quality: first and last step, for a middling talent.
QUALITY_STATS = {
    'HealthMax': (620, 13000),
    'RestoreHP': (45, 700),
    'Damage': (42, 1500),
    'Defense': (20, 620),
    'MagicDefense': (20, 620),
}

# Equipment. The level of the hero at which a piece leaves each quality, and its levels within the quality.
QUALITY_LEVEL = [1, 2, 9, 16, 22, 28, 33, 38, 43, 47, 51, 55, 0]
LEVELS_IN_QUALITY = [5, 5, 10, 10, 10, 10, 10, 10, 10, 10, 10, 10, 0]
# An attack weapon's attack by quality: at level 1, and per further level. All other pieces follow this curve.
PIECE_BASE = [84, 317, 561, 826, 1105, 1398, 1705, 2026, 2361, 2710, 3073, 3450, 3841]
PIECE_UPGRADE = [14, 15, 8, 8, 8, 9, 9, 10, 10, 11, 11, 12, 0]
# Per type of piece: attribute type and its share of that curve. Attributes: 1 life, 2 restore, 3 attack, 5 armour,
# 6 magic resistance, 7 hit, 8 dodge, 9 crit, 10 resistance to crits.
PIECE_ATTRIBUTES = {
    1: ((3, 1.0), (7, 2.1)),
    2: ((1, 3.6), (5, 0.14)),
    3: ((5, 0.12), (6, 0.22)),
    4: ((1, 2.2), (8, 2.2)),
    5: ((3, 0.35), (9, 1.6)),
    6: ((1, 2.6), (2, 0.22), (10, 1.0)),
}

# What a hero has in the hands of a player who plays daily: the level from which each star and each quality is usual.
STAR_LEVEL = [1, 11, 23, 41, 60]
USUAL_QUALITY = [1, 3, 6, 11, 17, 23, 29, 35, 41, 47, 50, 54, 58]
# The accessories open late, by type at these levels of the player. Then they gain a quality in so many levels, until they
# have caught up.
ACCESSORY_LEVEL = {5: 22, 6: 25}
LEVELS_TO_CATCH_UP = 2


def growth(first, last, step, steps, curve=1.35):
    """A value that grows from first to last over the steps 1 to `steps`, slowly at the beginning."""
    return first + (last - first) * ((step - 1) / (steps - 1)) ** curve


def quality_at(level):
    """The quality that a hero's pieces, and the hero, usually have at a level."""
    return sum(1 for need in USUAL_QUALITY if need <= level)


def star_at(level):
    return sum(1 for need in STAR_LEVEL if need <= level)


def hero_base(talent, rarity):
    """The base columns of a hero's row."""
    return {stat: float(value) for stat, value in BASE[talent].items()}


def quality_bonus(talent, rarity, quality):
    """What a hero gains at a quality, by stat."""
    bonus = {}
    for stat, (first, last) in QUALITY_STATS.items():
        middle = sum(BASE[t][stat] for t in BASE) / 3
        value = growth(first, last, quality, MAX_QUALITY) * (BASE[talent][stat] / middle) * RARITY_BONUS[rarity]
        bonus[stat] = float(round(value))
    return bonus


def piece_attribute(share, quality):
    """An attribute of a piece: its value at level 1 and its growth per level."""
    return round(PIECE_BASE[quality - 1] * share), round(PIECE_UPGRADE[quality - 1] * share)


def hero_stats(talent, rarity, level, star, quality, pieces):
    """A hero's battle stats, as the server works them out: by attribute type."""
    names = {1: 'HealthMax', 2: 'RestoreHP', 3: 'Damage', 5: 'Defense', 6: 'MagicDefense'}
    base, bonus = hero_base(talent, rarity), quality_bonus(talent, rarity, quality)
    stats = {}
    for attribute, stat in names.items():
        grown = (base[stat] + level * LEVEL_GROWTH[rarity]) * (1 + (star - 1) * STAR_GROWTH) / DIVISOR[stat] * 10
        stats[attribute] = grown + bonus[stat]
    for attributes, (piece_quality, piece_level) in zip(PIECE_ATTRIBUTES.values(), pieces):
        for attribute, share in attributes:
            first, step = piece_attribute(share, piece_quality)
            stats[attribute] = stats.get(attribute, 0) + first + step * (piece_level - 1)
    return stats


def usual_growth(level):
    """Star and quality that a hero of a level usually has, and quality and level of his pieces by type."""
    quality = quality_at(level)
    pieces = []
    for kind in PIECE_ATTRIBUTES:
        reached = 1 + max(0, level - ACCESSORY_LEVEL[kind]) // LEVELS_TO_CATCH_UP if kind in ACCESSORY_LEVEL else quality
        pieces.append([reached, 1] if reached < quality else [quality, max(1, LEVELS_IN_QUALITY[quality - 1] // 2)])
    return {'level': level, 'star': star_at(level), 'quality': quality, 'pieces': pieces}


def ordinary_growth(level):
    """The same for an ordinary player: a star in 20 levels and a quality in six, one piece after the other, no accessories."""
    qualities = [1 + max(0, level - kind) // 6 for kind in range(1, 5)]
    pieces = [[quality, LEVELS_IN_QUALITY[quality - 1] // 2] for quality in qualities]
    return {'level': level, 'star': 1 + level // 20, 'quality': qualities[-1], 'pieces': pieces + [[1, 1], [1, 1]]}


def middling_hero(grown):
    """The stats of a hero who has grown so far, as the average of the three talents."""
    all_three = [hero_stats(talent, 2, *grown.values()) for talent in BASE]
    return {attribute: sum(one[attribute] for one in all_three) / 3 for attribute in all_three[0]}


# Enemies. How many plain attacks (100 per cent of the attack, no crit) of the hero for whom they are made fell one, and how
# many of its own it takes to fell him, before the difficulty of the place.
ROLES = {
    'common': {'hits': 4.7, 'needs': 3.7},
    'tough': {'hits': 7.4, 'needs': 4.3},
    'leader': {'hits': 24.0, 'needs': 3.4},
    'boss': {'hits': 80.0, 'needs': 3.0},
    'minion': {'hits': 4.0, 'needs': 4.0},
    'world': {'hits': 6000.0, 'needs': 2.5},
}


# The enemies of the very first battle, made for the founders' own numbers: life, attack and armour at level 1.
MEMORIES = {'shade': (26000.0, 4200.0, 900.0), 'shadow': (170000.0, 6800.0, 1200.0)}


def difficulty(level_id, kind):
    """How hard a level is. Kinds: 'plain', 'halfway' (a boss on the way) and 'last' (the boss of the chapter)."""
    place = str(level_id) if str(level_id) in DIFFICULTY else f'{level_id // 100} {kind}'
    if place not in DIFFICULTY:
        UNMEASURED.add(level_id // 100)
    return DIFFICULTY.get(place, 1.0)


def enemy_stats(grown, role, difficulty=1.0, magic=False):
    """The stats of an enemy for a hero who has grown so far. `difficulty` raises its blows, and a little its life."""
    if role in MEMORIES:
        life, attack, armour = MEMORIES[role]
        return dict(HealthMax=life, Damage=attack, Defense=armour, MagicDefense=armour, HIT=100.0, AntiCRI=10.0)
    hero = middling_hero(grown)
    armour = 0.22 * hero[3]
    hit = hero[3] ** 2 / (hero[3] + 3 * armour + 3)
    health = hit * ROLES[role]['hits'] * difficulty**0.35
    # The attack that takes the wanted share of the hero's life through the hero's armour: damage = a² / (a + 3d + 3).
    damage = hero[1] / ROLES[role]['needs'] * difficulty
    defence = 3 * hero[6 if magic else 5] + 3
    attack = (damage + (damage * damage + 4 * damage * defence) ** 0.5) / 2
    decay = 0.98 ** grown['level']
    return {
        'HealthMax': float(round(health)),
        'RestoreHP': float(round(health * 0.03)),
        'Damage': float(round(attack)),
        'Defense': float(round(armour)),
        'MagicDefense': float(round(armour)),
        'CRI': float(round(hero[10])),
        'AntiCRI': float(round(hero[9] * 0.5)),
        'HIT': float(round((hero[8] * decay + 20) / decay * 0.85)),
        'EVA': float(round(max(0.0, hero[7] - 20 / decay) * 1.05)),
    }
