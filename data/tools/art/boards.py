"""The expedition's map with its pins and their signs, and the small pictures of an errand's report."""
import random

from tables.boards import PLACES

from . import icons
from .alchemy import circle_of_power, fade
from .files import DATA
from .frames import HERE, TIERS
from .shapes import INK, Drawing, mix, shade

W, H = 684, 800
PAPER, SEPIA, SEA = "#e9d5a4", "#7a5a38", "#6fa8b8"
SIGNS = {"Gong": ("arrow", "#f2c14e"), "Jian": ("sword", "#c9d2e8"), "Huoyan": ("flame", "#f08a24"), "Senlin": ("leaf", "#6fc04a"),
         "Gangtie": ("gear", "#b8c0d4"), "Anye": ("moon", "#ffe08a"), "Bingxue": ("snow", "#9fe0ff"), "Dilao": ("skull", "#f7f3e8")}


def mountain(d, x, y, size):
    d.path(f"M{x - size} {y} L{x} {y - size * 1.3:g} L{x + size} {y}Z", shade(PAPER, 0.85), SEPIA, 2)
    d.path(f"M{x} {y - size * 1.3:g} L{x + size} {y} L{x + size * 0.2:g} {y}Z", SEPIA, None, 0, 0.4)


def tree(d, x, y, size):
    d.path(f"M{x} {y} L{x} {y - size * 0.6:g}", None, SEPIA, 3)
    d.circle(x, y - size, size * 0.55, "#8fae6a", SEPIA, 2)


def dune(d, x, y, size):
    d.path(f"M{x - size} {y} Q{x} {y - size * 0.8:g} {x + size} {y}", None, SEPIA, 2, 0.6)


def road(d):
    """Dots from place to place."""
    stops = [(W / 2 + x, H / 2 - y) for x, y in PLACES]
    for (x, y), (to_x, to_y) in zip(stops, stops[1:]):
        for step in range(1, 14):
            share = step / 14
            d.circle(round(x + (to_x - x) * share), round(y + (to_y - y) * share - 70 * share * (1 - share)), 3, "#a8452c", None, 0, 0.7)
    for x, y in stops:
        d.circle(x, y, 9, PAPER, "#a8452c", 3.5)


def chart():
    d, dice = Drawing(), random.Random(11)
    d.box(0, 0, W, H, 0, d.gradient(shade(SEA, 1.15), shade(SEA, 0.8)), None)
    coast = ("M30 110 C60 60 150 84 230 48 C330 10 420 50 520 34 C620 20 672 90 654 190 C640 270 676 330 660 430 C648 520 680 600 648 700 "
             "C622 770 520 750 440 730 C340 706 280 780 170 776 C60 772 14 720 32 620 C46 540 8 470 26 380 C42 290 4 190 30 110Z")
    d.path(coast, None, "#ffffff", 22, 0.2)
    d.path(coast, d.gradient(shade(PAPER, 1.2), mix(PAPER, "#d8a860", 0.45)), SEPIA, 3)
    for x, y, r, colour in ((470, 130, 170, "#ffffff"), (190, 400, 220, "#6fa04a"), (500, 590, 190, "#e08a3c")):
        d.circle(x, y, r, fade(d, colour, 0.45), None)
    d.path("M446 190 C470 270 410 330 450 400 C480 460 330 520 240 540 C160 560 100 600 32 610", None, SEA, 8)
    for draw, x, y, count, size in ((mountain, 452, 170, 6, 24), (mountain, 230, 210, 4, 20), (tree, 232, 390, 9, 18), (tree, 110, 440, 5, 16),
                                    (tree, 570, 410, 5, 16), (dune, 456, 570, 7, 20), (dune, 230, 690, 6, 18), (mountain, 580, 590, 3, 18)):
        for down, across in sorted((dice.randint(-34, 34), dice.randint(-52, 52)) for _ in range(count)):
            draw(d, x + across, y + down, size + dice.randint(-3, 4))
    road(d)
    return d


def pin(colour):
    d = Drawing()
    d.oval(70, 152, 26, 7, "#000000", None, 0, 0.3)
    d.path("M70 152 L44 118 A60 60 0 1 1 96 118Z", d.soft(colour), INK, 5)
    d.circle(70, 64, 46, d.gradient(mix(colour, INK, 0.55), mix(colour, INK, 0.8)), shade(colour, 1.7), 3)
    return d


def sex_sign(colour, strokes, x, y):
    d = Drawing()
    d.circle(50, 50, 46, d.soft(colour), INK, 4)
    d.circle(x, y, 16, None, "#ffffff", 7)
    d.path(strokes, None, "#ffffff", 7)
    return d


def paint(_pictures):
    chart().write(DATA / "Assets/UI/Boards/Map.svg", 0, 0, W, H)
    seal = Drawing()
    circle_of_power(seal, 150, 150, 140, "#8cf0df", 0.95)
    seal.write(DATA / "Assets/UI/Boards/Seal.svg", 0, 0, 300, 300, 2)
    dot = Drawing()
    dot.path(icons.ring_path(12, 12, 11, 4), "#ffffff", None)  # takes any tint
    dot.write(DATA / "Assets/UI/Boards/Dot.svg", 0, 0, 24, 24, 2)
    for tier, colour in enumerate(TIERS[:5]):
        pin(colour).write(HERE / f"Yuanzheng{tier}.svg", 0, 0, 140, 160)
    pictures = {f"SuQing_{name}": icons.draw(sign, colour) for name, (sign, colour) in SIGNS.items()}
    pictures["icon_yuan_nan"] = sex_sign("#4a90e2", "M55 45 L71 29 M56 28 L72 28 L72 44", 43, 57)
    pictures["icon_yuan_nv"] = sex_sign("#e0659a", "M50 55 L50 80 M38 69 L62 69", 50, 38)
    pictures["yuanzheng_win"] = icons.draw("trophy")
    for name, drawing in pictures.items():
        drawing.write(HERE / f"{name}.svg", 0, 0, 100, 100)
