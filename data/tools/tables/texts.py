"""Every shown text, Chinese and English."""


class Texts:
    def __init__(self, tables):
        self.tables = tables

    def add(self, text_id, chinese, english, params=None):
        """A text; the same id may come again with the same words. `params` fill {1}, {2} … of skill texts."""
        rows = self.tables.LLanguageConfig.rows
        if text_id in rows:
            if (rows[text_id]['Chinese'], rows[text_id]['English']) != (chinese, english):
                raise ValueError(f'{text_id} has two texts: {rows[text_id]["English"]!r} and {english!r}')
            return text_id
        return self.tables.LLanguageConfig.add(text_id, Chinese=chinese, English=english, DecParam=params)

    def chinese(self, text_id):
        return self.tables.LLanguageConfig.rows[text_id]['Chinese']

    def english(self, text_id):
        return self.tables.LLanguageConfig.rows[text_id]['English']


def often(times):
    return {1: 'once', 2: 'twice'}.get(times, f'{times} times')
