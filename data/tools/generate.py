#!/usr/bin/env python3
"""Writes the design tables (data/Excels/*.table), the lists of pictures and sounds that they name, and the usual growth
of heroes by level, against which the battles are measured.

    generate.py          writes what has changed
    generate.py --check  fails when a file differs from what would be written
"""

import json
import pathlib
import sys

import assets
import balance
import ui_texts
from activities import Activities
from arenas import Arenas
from buffs import change
from constants import Constants
from equipment import Equipment
from gems import Gems
from heroes import Heroes
from items import Items
from levels import Levels
from monsters import Bestiary
from rewards import Rewards
from shops import Shops
from skillrows import SkillBook
from stories import STORIES, level_stories
from table import HERE, Tables
from texts import Texts

TABLES = HERE.parent / 'Excels'


def build():
    """All tables with their rows, and the lists for art and sound."""
    tables = Tables()
    texts, pictures, rewards = Texts(tables), assets.Pictures(tables), Rewards(tables)
    ui_texts.add_all(texts)
    assets.add_fixed(pictures)
    assets.add_battle_effects(pictures)
    sounds = assets.add_sounds(tables)
    book = SkillBook(tables, texts, pictures)
    Heroes(tables, texts, pictures, book).write()
    levels = Levels(tables, texts, pictures, Bestiary(tables, texts, pictures, book), level_stories())
    levels.home_ground = book.buff_id(change('attack', 10, 600))
    levels.write()
    Items(tables, texts, pictures).write()
    Equipment(tables, texts, pictures).write()
    Gems(tables, texts, pictures).write()
    shops = Shops(tables, texts, rewards)
    shops.pictures(pictures)
    shops.write()
    Arenas(tables, texts, pictures, rewards).write()
    Activities(tables, texts, rewards).write()
    for award, items in (
        (120601, [(200001, 4000), (201003, 20)]),
        (120602, [(201005, 1500), (201003, 20)]),
        (120603, [(200001, 800)]),
    ):
        rewards.add(award, *items)
    Constants(tables, texts, pictures).write()
    for number, attribute in enumerate(('Attack', 'Armour', 'Resistance', 'Hit', 'Healing')):
        picture = {'Attack': 0, 'Armour': 1, 'Hit': 2, 'Resistance': 3, 'Healing': 4}[attribute]
        for down in (0, 1):
            tables.LBuffPropertyConfig.add(100000 + number * 2 + down, BuffIconPath=60100100 + picture * 2 + 1 - down)
    for down in (0, 1):
        tables.LBuffPropertyConfig.add(100010 + down, IconOnSlider=60101102 + down)
    return tables, pictures.list, sounds


def main():
    check_only = '--check' in sys.argv
    tables, pictures, sounds = build()
    wrong = tables.check(STORIES)
    for line in wrong:
        print(line, file=sys.stderr)
    files = {TABLES / f'{name}.table': table.text() for name, table in tables.all.items()}
    growth = [balance.usual_growth(level) for level in range(1, balance.MAX_LEVEL + 1)]
    for name, entries in (('pictures', pictures), ('sounds', sounds), ('growth', growth)):
        lines = ',\n'.join(json.dumps(entry, ensure_ascii=False) for entry in entries)
        files[HERE / f'{name}.json'] = f'[\n{lines}\n]\n'
    TABLES.mkdir(exist_ok=True)
    changed = [path for path, text in files.items() if not path.exists() or path.read_text(encoding='utf-8') != text]
    for path in changed:
        if check_only:
            print(f'{path.name} differs from what {pathlib.Path(__file__).name} writes', file=sys.stderr)
        else:
            path.write_text(files[path], encoding='utf-8')
    if wrong or (check_only and changed):
        sys.exit(1)
    print(
        f'{len(tables.all)} tables, {sum(len(table.rows) for table in tables.all.values())} rows, {len(changed)} files changed'
    )


if __name__ == '__main__':
    main()
