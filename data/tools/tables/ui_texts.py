"""The texts that the game's code names: one line each in the files of data/tools/texts."""

import re

from .table import HERE


def add_all(texts):
    for file in sorted((HERE.parent / 'texts').glob('*.txt')):
        for line in file.read_text(encoding='utf-8').splitlines():
            if line and not line.startswith('#'):
                text_id, chinese, english = (
                    re.sub('~~?', lambda sign: ' ' if sign[0] == '~' else '~', part.strip()) for part in line.split('|')
                )
                texts.add(text_id, chinese, english)
