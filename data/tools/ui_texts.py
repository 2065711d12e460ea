"""The texts that the game's code names: one line each in ui_texts.txt."""

from table import HERE


def add_all(texts):
    for line in (HERE / 'ui_texts.txt').read_text(encoding='utf-8').splitlines():
        if line and not line.startswith('#'):
            text_id, chinese, english = (part.strip().replace('~', ' ') for part in line.split('|'))
            texts.add(text_id, chinese, english)
