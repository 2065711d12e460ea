"""The design tables in memory: their columns, their rows, the file format and the check of their references."""

import pathlib
import re

HERE = pathlib.Path(__file__).resolve().parent

# What a name in a column's description refers to: the table whose row must exist.
REFERENCES = {
    'text': 'LLanguageConfig',
    'res': 'LResConfig',
    'voice': 'LVoiceConfig',
    'item': 'LItemConfig',
    'hero': 'LHeroConfig',
    'skill': 'LSkillConfig',
    'buff': 'LBuffConfig',
    'bullet': 'LBulletConfig',
    'monster': 'LMonsterConfig',
    'level': 'LLevelConfig',
    'leveltype': 'LLevelTypeConfig',
    'chapter': 'LChapterConfig',
    'award': 'LAwardLevelConfig',
    'box': 'LAwardBoxConfig',
    'equip': 'LEquipConfig',
    'anchor': 'LButtonManageConfig',
    'way': 'LGetWayConfig',
    'gemeffect': 'LNuclearEffectConfig',
    'gemset': 'LNuclearSetConfig',
}


class Column:
    """One column: its name, type word, whether a cell may be empty, and the shape of its values."""

    def __init__(self, line):
        line, _, self.remark = line.partition(' # ')
        self.name, word, shape = line.split(' ', 2)
        self.optional = word.endswith('?')
        self.word = word.rstrip('?')  # as the table's head has it
        self.type = self.word.lower()
        self.shape = _parse_shape(shape)
        self.note = shape if shape != 'n' and shape != 'any' else ''
        self.note = ' '.join(part for part in (self.note, self.remark) if part)


def _parse_shape(text):
    """'[{A: item}, …]' as nested lists and dictionaries; a list that ends with '…' repeats its first element."""
    tokens = re.findall(r'[\[\]{}:,]|…|\w+\??\*?', text)

    def read():
        token = tokens.pop(0)
        if token == '[':
            parts = []
            while tokens[0] != ']':
                if tokens[0] == ',':
                    tokens.pop(0)
                else:
                    parts.append(read())
            tokens.pop(0)
            return parts
        if token == '{':
            fields = {}
            while tokens[0] != '}':
                if tokens[0] == ',':
                    tokens.pop(0)
                    continue
                name = tokens.pop(0)
                tokens.pop(0)
                fields[name] = read()
            tokens.pop(0)
            return fields
        return token

    return read()


class Table:
    """One design table: columns from schema.txt, rows by key in the order in which they were added."""

    def __init__(self, name, first_key):
        self.name = name
        self.first_key = first_key
        self.columns = []
        self.rows = {}

    def add(self, key, **cells):
        """A new row. Cells left out are empty, "" or 0, as their column allows."""
        if key in self.rows:
            raise ValueError(f'{self.name}: the key {key} is there twice')
        row = {}
        for column in self.columns:
            if column.name in cells:
                row[column.name] = cells.pop(column.name)
            elif column.optional:
                row[column.name] = None
            elif column.type == 'string':
                row[column.name] = ''
            elif column.type == 'json':
                row[column.name] = []
            else:
                row[column.name] = 0
        if cells:
            raise ValueError(f'{self.name} {key}: no such column: {", ".join(cells)}')
        self.rows[key] = row
        return key

    def text(self):
        """The table as the module text that the game reads."""
        key_type = 'string' if any(isinstance(key, str) for key in self.rows) else 'int'
        lines = []
        heads = [(self.first_key, key_type, 'key'), ('Id', key_type, 'key')]
        heads += [(c.name, c.word, c.note) for c in self.columns]
        for name, type_word, note in heads:
            name = f'{name:<33}' if len(name) < 33 else name + '   '
            lines.append(f'-- {name}{type_word:<33}{note}'.rstrip())
        lines += ['', 'return {']
        for key, row in self.rows.items():
            shown = _value(key)
            lines.append(f'\t[{shown}] = {{')
            lines.append(f'\t\t{self.first_key} = {shown},')
            lines.append(f'\t\tId = {shown},')
            lines += [f'\t\t{name} = {_value(value)},' for name, value in row.items()]
            lines.append('\t},')
        lines.append('}')
        return '\n'.join(lines) + '\n'


def _value(value):
    if value is None:
        return 'nil'
    if isinstance(value, bool):
        raise ValueError('a truth value has no form in a table')
    if isinstance(value, str):
        if '"' in value or '\\' in value or '\n' in value:
            raise ValueError(f'a text with a quote, backslash or line end: {value}')
        return f'"{value}"'
    if isinstance(value, float):
        return f'{round(value, 6):f}'.rstrip('0').rstrip('.')
    if isinstance(value, int):
        return str(value)
    if isinstance(value, dict):
        return '{ ' + ''.join(f'{name} = {_value(part)}, ' for name, part in value.items()) + '}'
    return '{ ' + ''.join(f'[{i}] = {_value(part)}, ' for i, part in enumerate(value, 1)) + '}'


class Tables:
    """All tables, as attributes: tables.LHeroConfig."""

    def __init__(self):
        self.all = {}
        self.patterns = {}
        table = None
        for line in (HERE / 'schema.txt').read_text(encoding='utf-8').splitlines():
            if not line.strip():
                table = None
            elif line.startswith('#'):
                continue
            elif table is None:
                table = Table(*line.split())
                (self.patterns if table.name.endswith('*') else self.all)[table.name] = table
            else:
                table.columns.append(Column(line))

    def __getattr__(self, name):
        try:
            return self.all[name]
        except KeyError:
            raise AttributeError(name) from None

    def named(self, pattern, name):
        """A new table of a kind of which there are many, with the columns that the schema gives its pattern."""
        if name in self.all:
            raise ValueError(f'the table {name} is there twice')
        self.all[name] = table = Table(name, self.patterns[pattern].first_key)
        table.columns = self.patterns[pattern].columns
        return table

    def check(self):
        """Every wrong cell as 'table, row, column: what'."""
        wrong = []
        known = {word: self.all[table].rows for word, table in REFERENCES.items()}
        known['item'] = {**known['item'], **self.LNuclearElementConfig.rows}
        known['story'] = {name for name in self.all if name.startswith('LStory_')}

        def visit(value, shape, where):
            if isinstance(shape, str):
                word = shape.rstrip('*')
                if word in ('n', 'any'):
                    return
                if value in (0, '') and shape.endswith('*'):
                    return
                if value not in known[word]:
                    wrong.append(f'{where}: no {word} {value!r}')
            elif isinstance(shape, dict):
                if not isinstance(value, dict):
                    wrong.append(f'{where}: no record')
                    return
                for name in value.keys() - {name.rstrip('?') for name in shape}:
                    wrong.append(f'{where}: unknown field {name}')
                for field, part in shape.items():
                    name = field.rstrip('?')
                    if name in value:
                        visit(value[name], part, f'{where}.{name}')
                    elif name == field:
                        wrong.append(f'{where}: no field {name}')
            else:
                if shape[-1] == '…' and isinstance(value, int):
                    value = [value]  # the game reads a lone element as the list of it
                if not isinstance(value, (list, tuple)):
                    wrong.append(f'{where}: no list')
                elif shape[-1] == '…':
                    for i, part in enumerate(value, 1):
                        visit(part, shape[0], f'{where}[{i}]')
                elif len(value) != len(shape):
                    wrong.append(f'{where}: {len(value)} entries in place of {len(shape)}')
                else:
                    for i, part in enumerate(value, 1):
                        visit(part, shape[i - 1], f'{where}[{i}]')

        kinds = {'int': int, 'float': (int, float), 'string': str, 'json': (list, tuple, dict)}
        for table in self.all.values():
            for key, row in table.rows.items():
                for column in table.columns:
                    value = row[column.name]
                    where = f'{table.name}, row {key}, {column.name}'
                    if value is None:
                        if not column.optional:
                            wrong.append(f'{where}: empty')
                    elif not isinstance(value, kinds[column.type]):
                        wrong.append(f'{where}: {value!r} is no {column.type}')
                    else:
                        visit(value, column.shape, where)
        return wrong
