#!/usr/bin/env python3
"""Writes all that is generated below data/: the design tables, the pictures and effects, and the sounds that are missing.

    generate.py          writes what has changed, and removes what nobody makes any more
    generate.py --check  fails when it would change a file
"""

import importlib
import json
import sys
from concurrent.futures import ProcessPoolExecutor

from art import files
from art.files import DATA
from tables import assets, balance, buffs, guides, ui_texts
from tables.activities import Activities
from tables.arenas import Arenas
from tables.boards import Boards
from tables.constants import Constants
from tables.equipment import Equipment
from tables.events import Calendar
from tables.gems import Gems
from tables.heroes import Heroes
from tables.items import Items
from tables.levels import Levels
from tables.missions import Missions
from tables.monsters import Bestiary
from tables.rewards import Rewards
from tables.shops import Shops
from tables.skillrows import SkillBook
from tables.stories import Stories
from tables.table import Tables
from tables.texts import Texts

MARK = '<!-- Written by data/tools/'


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
    levels = Levels(tables, texts, pictures, Bestiary(tables, texts, pictures, book), rewards)
    levels.home_ground = book.buff_id(buffs.change('attack', 10, 600, grows=False))
    levels.write()
    Stories(tables, texts, pictures, levels.scenes).write()
    Items(tables, texts, pictures).write()
    Equipment(tables, texts, pictures).write()
    Gems(tables, texts, pictures).write()
    shops = Shops(tables, texts, rewards)
    shops.pictures(pictures)
    shops.write()
    Arenas(tables, texts, pictures, rewards).write()
    Boards(tables, texts, pictures, rewards, book, levels.scenes).write()
    Activities(tables, texts, rewards).write()
    tables.calendar = Calendar(tables, texts, pictures).write()
    Missions(tables, texts, rewards).write()
    guides.write(tables)
    rewards.add_snatch()
    Constants(tables, texts, pictures).write()
    buffs.add_signs(tables)
    book.name_own_classes()
    return tables, pictures.list, sounds


def paint(pictures):
    """The files of every script in art/ that has a function `paint`; the first line of each names that script."""
    painted = {}
    for script in sorted((DATA / 'tools/art').glob('*.py')):
        painter = getattr(importlib.import_module(f'art.{script.stem}'), 'paint', None)
        if painter:
            files.made.clear()
            painter(pictures)
            painted |= {path: f'{MARK}art/{script.name} -->\n{text}' for path, text in files.made.items()}
    return painted


def record(path):
    """Makes the sound of that path."""
    from art.music import arrange, effects, orchestra  # these need numpy, which --check does without

    family, _, name = path.rsplit('/', 1)[1].partition('_')
    if family == 'Music':
        orchestra.write(arrange.music(name), DATA / f'{path}.ogg')
    else:
        orchestra.write(effects.effect(name), DATA / f'{path}.ogg', quality=5)


def generated():
    """The tables and the marked files that are there."""
    marked = [path for ending in ('svg', 'xml') for path in DATA.glob(f'Assets/**/*.{ending}')]
    return [*DATA.glob('Excels/*.table'), *(path for path in marked if path.read_text(encoding='utf-8').startswith(MARK))]


def main():
    tables, pictures, sounds = build()
    faults = tables.check()
    levels = range(1, balance.MAX_LEVEL + 1)
    texts = {DATA / f'Excels/{name}.table': table.text() for name, table in tables.all.items()} | paint(pictures)
    growth = [
        f'"{player}": [\n' + ',\n'.join(json.dumps(growth(level)) for level in levels) + '\n]'
        for player, growth in (('usual', balance.usual_growth), ('ordinary', balance.ordinary_growth))
    ]
    texts[DATA / 'Server/growth.json'] = '{\n' + ',\n'.join(growth) + '\n}\n'
    texts[DATA / 'Server/calendar.json'] = '[\n' + ',\n'.join(map(json.dumps, tables.calendar)) + '\n]\n'

    changed = [path for path, text in texts.items() if not path.exists() or path.read_text(encoding='utf-8') != text]
    stale = [path for path in generated() if path not in texts]
    silent = [sound['path'] for sound in sounds if not (DATA / f"{sound['path']}.ogg").exists()]
    unmeasured = [
        f'nobody has measured how hard chapter {chapter} must be: data/tools/calibrate.py 60 {chapter} {chapter}'
        for chapter in sorted(balance.UNMEASURED)
    ]
    if '--check' in sys.argv:
        faults += [f'{path} is not what generate.py writes' for path in changed + stale + silent] + unmeasured
    else:
        for path in changed:
            path.parent.mkdir(parents=True, exist_ok=True)
            path.write_text(texts[path], encoding='utf-8')
        for path in stale:
            path.unlink()
        with ProcessPoolExecutor() as pool:
            list(pool.map(record, silent))
    if faults:
        sys.exit('\n'.join(faults))
    for line in unmeasured:
        print(line)
    rows = sum(len(table.rows) for table in tables.all.values())
    print(f'{len(tables.all)} tables, {rows} rows, {len(changed + stale + silent)} files changed')


if __name__ == '__main__':
    main()
