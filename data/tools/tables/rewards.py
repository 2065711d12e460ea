"""Rewards that grow with the player's level."""

BANDS = [(1, 20), (21, 40), (41, 60)]
# What grows from band to band; other things stay as they are.
GROWING = {200001: (1.0, 2.2, 4.0), 201003: (1.0, 1.3, 1.6), 201005: (1.0, 2.0, 3.5)}


class Rewards:
    def __init__(self, tables):
        self.tables = tables

    def add(self, award_id, *items):
        """A reward by level, given as pairs for the lowest band."""
        if any(item in GROWING for item, _ in items):
            bands = [
                {
                    'LevelLower': low,
                    'LevelUpper': high,
                    'AwardList': [
                        [item, _neat(count * GROWING[item][band]) if item in GROWING else count]
                        for item, count in items
                    ],
                }
                for band, (low, high) in enumerate(BANDS)
            ]
            bands[-1]['LevelUpper'] = 999
        else:
            bands = [{'LevelLower': 1, 'LevelUpper': 999, 'AwardList': [list(pair) for pair in items]}]
        self.tables.LAwardLevelConfig.add(award_id, LevelAward=bands)
        return award_id

    def add_snatch(self):
        """What the snatch gives: two for a win, by the stage, and one for a defeat."""
        self.add(120601, (200001, 4000), (201003, 20))
        self.add(120602, (201005, 1500), (201003, 20))
        self.add(120603, (200001, 800))


def _neat(count):
    """Two digits that count, the rest noughts."""
    digits = len(str(int(count)))
    return int(round(count, -(digits - 2))) if digits > 2 else max(1, int(round(count)))
