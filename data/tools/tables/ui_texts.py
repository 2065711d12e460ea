"""The texts that the game's code names: one line each in the files of data/tools/texts."""

import re
import sys

from .table import HERE


def add_all(texts):
    for file in sorted((HERE.parent / 'texts').glob('*.txt')):
        for number, line in enumerate(file.read_text(encoding='utf-8').splitlines(), 1):
            if line and not line.startswith('#'):
                parts = [re.sub('~~?', lambda sign: ' ' if sign[0] == '~' else '~', part.strip()) for part in line.split('|')]
                if len(parts) != 3 or '' in parts:
                    sys.exit(f'data/tools/texts/{file.name}:{number}: this is not "id | Chinese | English": {line}')
                texts.add(*parts)
