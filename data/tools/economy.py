#!/usr/bin/env python3
"""Prints what the usual growth of a team costs per point of energy that the player spends: the battles should pay that."""

from collections import Counter

import generate
from tables import balance

TEAM = 5
HERO = 1016  # any hero: all pay the same
ENERGY_A_DAY = 420
GOLD, SKILL_POINTS = 200001, 201003


def spent(tables, level):
    """All that the usual hero of a level has taken since the first level: counts by item id or by name."""
    usual = balance.usual_growth(level)
    bill = Counter()
    for below in range(1, level):
        bill['experience for heroes'] += tables.LHeroUpgradeConfig.rows[below]['Need']
    for star in range(1, usual['star']):
        row = tables.LStarConfig.rows[HERO * 100 + star]
        bill[GOLD] += row['CostMoney']
        bill['hero chips'] += row['SublimeCount']
    for quality in range(1, usual['quality']):
        for cost in tables.LQualityConfig.rows[HERO * 100 + quality]['MaterialList']:
            bill[cost['Item']] += cost['Cost']
    skills = max(3, usual['star'])
    for grade in range(1, max(1, level - 5)):
        row = tables.LCostConfig.rows[grade]
        bill[GOLD] += skills * row['SkillUpgrade1']
        bill[SKILL_POINTS] += skills * row['SkillUpgrade2']
    for piece in tables.LHeroConfig.rows[HERO]['equip_list']:
        _piece(tables, piece, *usual['pieces'][tables.LEquipConfig.rows[piece]['Type'] - 1], bill)
    return bill


def _piece(tables, piece, reached, level, bill):
    """A piece of equipment, raised level by level and quality by quality."""
    for quality in range(1, reached + 1):
        row = tables.LEquipQualityConfig.rows[piece * 100 + quality]
        last = quality == reached
        levels = level if last else int(row['LevelUp'])
        for step in range(1, levels):
            cost = tables.LCostConfig.rows[row['CostParam'] + step]
            if row['QualityUpList'] or row['QualityCost2'] is None:
                bill[GOLD] += cost['EquipQuality']
            else:
                bill['experience for accessories'] += cost['AccessoriesExp']
        if last:
            continue
        bill[GOLD] += row['QualityCost']
        for material in row['QualityUpList'] or ():
            bill[material['Item']] += material['Cost']
        if row['QualityCost2']:
            currency, count = row['QualityCost2']
            bill[currency] += count


def main():
    tables, _, _ = generate.build()
    names = tables.LLanguageConfig.rows
    energy = 0
    for level in range(1, balance.MAX_LEVEL):
        energy += tables.LUpgradeConfig.rows[level]['Need']
        if level % 10 != 9:
            continue
        bill = spent(tables, level + 1)
        print(
            f'\nUp to level {level + 1}: {energy} energy, {energy / ENERGY_A_DAY:.0f} days. Needed per point of energy:'
        )
        for what, count in sorted(bill.items(), key=lambda entry: -entry[1]):
            item = tables.LItemConfig.rows.get(what)
            print(f'{TEAM * count / energy:8.2f}  {names[item["ItemName"]]["English"] if item else what}')


if __name__ == '__main__':
    main()
