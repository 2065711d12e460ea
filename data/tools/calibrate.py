#!/usr/bin/env python3
"""Measures how hard each place must be, and writes difficulty.json.

    calibrate.py [battles for each level] [first chapter] [last chapter]

Levels of one chapter and kind share a factor (balance.py); it is narrowed down until the share of won battles is right.
Needs build/tests/bench_Tables.
"""

import json
import re
import subprocess
import sys

from art.files import DATA

ROOT = DATA.parent
FILE = DATA / 'tools/tables/difficulty.json'
# Per cent won, by the teams for whom they are made.
STORY_AIMS = {'plain': 90, 'halfway': 90, 'last': 95}
LATER_AIMS = {'plain': 85, 'halfway': 85, 'last': 95}
LATER = '106'  # the story's first chapter with these aims: by then most players have more
ELITE_AIMS = {'plain': 73, 'halfway': 56, 'last': 53}
MATERIAL_AIM = 85
LESSONS = {'10101': 99, '10102': 99, '10103': 99}  # the first lessons wait for a victory
NEWCOMERS = {'10104': 95, '10105': 95}  # nobody has told them of equipment yet
EASE = 0.85  # of the factor found, where `is_eased`
ROUNDS = 10


def measure(*arguments):
    """The share of won battles and the kind of each level."""
    subprocess.run([sys.executable, DATA / 'tools/generate.py'], check=True, stdout=subprocess.DEVNULL)
    out = subprocess.run(
        [ROOT / 'build/tests/bench_Tables', *arguments], cwd=ROOT, check=True, capture_output=True, text=True
    )
    levels = {}
    for level, boss, won in re.findall(r'^(\d+)\s+(boss)?\s*level.*?won\s+(\d+)%', out.stdout, re.M):
        levels[int(level)] = [boss, int(won)]
    return levels


def place_of(level, kind):
    """What a level shares its difficulty with."""
    chapter = level // 100
    if chapter == 101 or chapter > 400:
        return str(level)  # here the player's team grows from level to level
    return f'{chapter} {kind}'


def is_eased(place):
    """All must win the lessons, and players come to a later chapter's last boss some levels early."""
    return place in LESSONS or (LATER <= place < '2' and place.endswith('last'))


def main():
    arguments = sys.argv[1:] or ['60']
    factors = json.loads(FILE.read_text())
    bounds = {}
    for _ in range(ROUNDS):
        levels = measure(*arguments)
        places = {}
        for level, (boss, won) in levels.items():
            kind = 'plain' if not boss else 'halfway' if level + 1 in levels else 'last'
            places.setdefault(place_of(level, kind), (kind, []))[1].append(won)
        for place, (kind, won) in places.items():
            story = LATER_AIMS if place >= LATER else STORY_AIMS
            aims = {'1': story, '2': ELITE_AIMS}.get(place[0], {})
            aim = (LESSONS | NEWCOMERS).get(place) or aims.get(kind, MATERIAL_AIM)
            low, high = bounds.get(place, (0.2, 5.0))
            factor = factors.get(place, 1.0)
            if sum(won) / len(won) > aim:
                low = factor
            else:
                high = factor
            bounds[place] = (low, high)
            factors[place] = round((low * high) ** 0.5, 3)
        FILE.write_text(json.dumps(factors, indent=1) + '\n')
    for place in filter(is_eased, bounds):
        factors[place] = round(factors[place] * EASE, 3)
    FILE.write_text(json.dumps(factors, indent=1) + '\n')
    measure('1')


if __name__ == '__main__':
    main()
