"""Battle bodies: the parts of a figure as pictures, and a template for each side that puts them together. Sizes inside a
body are world units (100 layout units each); the figure itself is drawn in layout units and scaled down."""
from pathlib import Path
from textwrap import indent

# Where a part turns: its pivot in the figure's room, and the cut that holds it (left, top, right, bottom).
PARTS = {"back": ((100, 150), (-10, -20, 220, 215)), "body": ((100, 205), (0, 20, 205, 215)),
         "head": ((100, 118), (20, -30, 200, 150)), "arm": ((120, 128), (70, 40, 250, 215))}
SIZE = 0.84  # of a figure in the battle


def write_parts(parts, folder, name):
    """One picture per part that has any shapes; gives the parts written."""
    written = []
    for part, drawing in parts.items():
        if drawing.body:
            left, top, right, bottom = PARTS[part][1]
            drawing.write(Path(folder) / f"{name}_{part}.svg", left, top, right - left, bottom - top)
            written.append(part)
    return written


def figure_xml(name, pictures, parts, enemy, size):
    """What moves: the parts on their feet, and a shadow. An enemy looks to the left."""
    rows = []
    for part in parts:
        (px, py), (left, top, right, bottom) = PARTS[part]
        w, h = right - left, bottom - top
        rows.append(f'      <Image name="{part.capitalize()}" sprite="{pictures}_{part}" w="{w}" h="{h}" '
                    f'pivot="{(px - left) / w:.4f} {(bottom - py) / h:.4f}" x="{px - 100}" y="{209 - py}"/>')
    k, width = SIZE * size / 100, round(110 * size)
    # An own hero stays where it fell, for a revival.
    motions = "".join(f'  <Motion name="{motion}" use="body.{"fall" if motion == "Die" and not enemy else motion.lower()}"/>\n'
                      for motion in MOTIONS)
    return (f'<Panel name="{name}" w="0" h="0">\n'
            f'  <Panel name="Shadow" scale="0.01 0.0029" w="{width}" h="{width}" color="#00000050" radius="{width / 2:g}"/>\n'
            f'  <Panel name="hero" w="0" h="0" scale="{-k if enemy else k:.5g} {k:.5g}">\n    <Panel name="Turn" w="0" h="0">\n'
            + "\n".join(rows) + f"\n    </Panel>\n  </Panel>\n{motions}</Panel>\n")


def body_xml(name, pictures, parts, enemy, size=1.0, height=205):
    """The template of one body: its figure, the points on which effects stand, and the place of its bar."""
    top = height * SIZE * size / 100
    points = "".join(f'  <Panel name="{point}" x="{x:.3g}" y="{y:.3g}" w="0" h="0"/>\n' for point, x, y in (
        ("FirePoint", (-0.4 if enemy else 0.4) * size, top * 0.5), ("HitPoint", 0, top * 0.45), ("NumPoint", 0, top * 0.9),
        ("BuffPoint_Head", 0, top * 1.02), ("BuffPoint_Body", 0, top * 0.45), ("BuffPoint_Foot", 0, 0.02)))
    row = '<Row name="Buff" y="{y:.3g}" scale="{scale}" h="26" gap="2"/>'
    shield = '<Panel name="Buff_Blood" y="{y:.3g}" w="0" h="0"/>'
    if enemy:
        figure = indent(figure_xml("body", pictures, parts, enemy, size), "    ")
        return (f'<Panel name="{name}" w="0" h="0">\n  <Panel name="body" w="0" h="0">\n{figure}  </Panel>\n'
                f'  <Panel name="Canvas" y="{top + 0.15:.3g}" w="0" h="0">\n    {row.format(y=0.3, scale=0.011)}\n    {shield.format(y=0.13)}\n'
                f'  </Panel>\n{points}</Panel>\n')
    figure = indent(figure_xml("hero", pictures, parts, enemy, size), "      ")
    return (f'<Panel name="{name}" w="0" h="0">\n  <Panel name="body" w="0" h="0">\n    <Panel name="body" w="0" h="0">\n{figure}    </Panel>\n'
            f'    <Panel name="Blood" y="{top + 0.12:.3g}" scale="0.01" w="0" h="0"/>\n    {row.format(y=top + 0.59, scale=0.011)}\n'
            f'    {shield.format(y=top + 0.24)}\n'
            f'    <Button name="StrokesBut" y="{top * 0.5:.3g}" scale="0.01" w="130" h="160" hidden="true"/>\n'
            f'    <Button name="SmallStrokessBut" y="{top * 0.5:.3g}" scale="0.01" w="130" h="160" hidden="true"/>\n'
            f'  </Panel>\n{points}</Panel>\n')


MOTIONS = ("Idle", "Appear", "Attack", "Shoot", "Spell", "Cast", "Smash", "Spin", "Recover", "Hurt", "Dodge", "Die", "Win")
