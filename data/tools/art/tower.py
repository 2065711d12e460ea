"""The tower from inside: the hall of a floor, its portal, and the lamp at the top."""
import math
import random

from .alchemy import circle_of_power, fade
from .files import DATA
from .shapes import INK, Drawing, mix, shade

NIGHT, STONE, VIOLET, FLAME = "#171a33", "#4a4788", "#a465e0", "#ffc860"
GROUND = 730  # where wall and floor meet


def arch(x, top, half, bottom):
    return f"M{x - half} {bottom} L{x - half} {top + half} A{half} {half} 0 0 1 {x + half} {top + half} L{x + half} {bottom}Z"


def wall(d, dice):
    d.box(0, 0, 720, GROUND, 0, d.gradient("#0e1024", mix(STONE, NIGHT, 0.55)), None)
    for row, y in enumerate(range(GROUND - 46, -46, -46)):
        for x in range(-48 * (row % 2), 720, 96):
            d.box(x + 2, y + 2, 92, 42, 5, shade(STONE, dice.uniform(0.85, 1.2)), None, 0, round(0.42 - row * 0.022, 2))


def stairs(d, dice):
    """Seen through the gate, they wind up into the night."""
    d.path(arch(360, 268, 172, GROUND), mix(STONE, NIGHT, 0.15), INK, 5)
    for step in range(1, 12):
        c, s = math.cos(step * math.pi / 12), math.sin(step * math.pi / 12)
        d.path(f"M{360 + 142 * c:.1f} {440 - 142 * s:.1f} L{360 + 172 * c:.1f} {440 - 172 * s:.1f}", None, INK, 3, 0.6)
    d.path(arch(360, 298, 142, GROUND), d.gradient("#0b0d20", mix(VIOLET, NIGHT, 0.72)), INK, 5)
    for _ in range(26):
        d.circle(dice.randint(250, 470), dice.randint(360, 560), dice.choice((1, 1.5, 2)), "#ffffff", None, 0, 0.55)
    for step in range(9):
        half = 138 - step * 11
        d.box(360 - half + step * step * 0.7, GROUND - 24 - step * 22, half * 2, 22, 3, mix(STONE, NIGHT, 0.2 + step * 0.07), NIGHT, 2)


def torch(d, x, y):
    d.circle(x, y - 20, 130, fade(d, FLAME, 0.32), None)
    d.path(f"M{x - 22} {y} L{x + 22} {y} L{x + 7} {y + 34} L{x + 5} {y + 76} L{x - 5} {y + 76} L{x - 7} {y + 34}Z", "#8a5a30", INK, 4)
    for size, colour in ((1, "#f08a24"), (0.55, "#fff3b0")):
        w, h = 20 * size, 64 * size
        d.path(f"M{x} {y - h} C{x + w * 1.6} {y - h / 2.4} {x + w} {y} {x} {y} C{x - w} {y} {x - w * 1.6} {y - h / 2.4} {x} {y - h}Z", colour, None)


def hall():
    d, dice, seal = Drawing(), random.Random(3), Drawing()
    wall(d, dice)
    stairs(d, dice)
    for x in (92, 628):
        torch(d, x, 380)
    d.box(0, GROUND, 720, 1280 - GROUND, 0, d.gradient(mix(STONE, NIGHT, 0.4), "#0b0d20"), None)
    for i in range(-5, 6):
        d.path(f"M{360 + i * 80} {GROUND} L{360 + i * 240} 1280", None, NIGHT, 2, 0.4)
    for y in (0, 36, 88, 164, 270):
        d.path(f"M0 {GROUND + y} L720 {GROUND + y}", None, NIGHT, 3, 0.45)
    circle_of_power(seal, 0, 0, 290, shade(VIOLET, 1.4), 0.45)
    d.add(seal, f"translate(360 {GROUND + 84}) scale(1 0.22)")
    return d


def portal():
    """300 by 300: a whirl that the template turns."""
    d = Drawing()
    d.circle(150, 150, 142, d.gradient("#ffffff", "#5a2cc0", radial=True), "#e2c8ff", 8)
    for arm in range(6):
        turns = [(r, math.radians(arm * 60 + r * 1.5)) for r in range(16, 137, 4)]
        whirl = " L".join(f"{150 + r * math.cos(a):.1f} {150 + r * math.sin(a):.1f}" for r, a in turns)
        d.path(f"M{whirl}", None, "#8cf0df" if arm % 2 else "#ffffff", 7, 0.6)
    return d


def lamp():
    """200 by 320."""
    d = Drawing()
    d.path("M40 316 L56 282 L144 282 L160 316Z", d.soft(STONE), INK, 5)
    d.box(88, 196, 24, 88, 4, d.soft("#c07f3c"), INK, 5)
    d.circle(100, 24, 16, None, "#c07f3c", 7)
    d.path("M46 84 L154 84 L138 190 L62 190Z", d.gradient("#ffffff", FLAME, radial=True), INK, 5)
    d.path("M82 84 L88 190 M118 84 L112 190", None, "#c07f3c", 4)
    d.path("M30 86 L100 36 L170 86Z", d.soft("#c07f3c"), INK, 5)
    d.box(54, 186, 92, 18, 6, d.soft("#c07f3c"), INK, 5)
    return d


def paint(_pictures):
    for name, drawing, w, h in (("Hall", hall(), 720, 1280), ("Portal", portal(), 300, 300), ("Lamp", lamp(), 200, 320)):
        drawing.write(DATA / f"Assets/UI/Tower/{name}.svg", 0, 0, w, h)
