"""Draws the frames, badges and buttons that screens change at run time, one family by tier and state."""
import random

from .files import DATA
from .icons import ring_path
from .shapes import Drawing, mix, shade

HERE = DATA / "Assets/Res_CN/Prefabs/UI2/ImagePrefabs"
TIERS = ["#5dbb63", "#4a90e2", "#a465e0", "#f08a24", "#e4572e", "#9aa3b5"]
NIGHT, PANEL, LINE, GOLD, TEAL = "#171a33", "#2c3263", "#565fa8", "#f2c14e", "#2bb3a3"


def frame(name, w, h, edge, top, bottom, border=5, radius=18):
    """A rounded tile; its border scales in nine parts."""
    d = Drawing()
    d.box(border / 2, border / 2, w - border, h - border, radius, d.gradient(top, bottom), edge, border)
    if border > 3:
        d.box(border, border, w - 2 * border, h - 2 * border, radius - border / 2, None, "#ffffff", 1.5, 0.25)
    # Buttons are cut into nine parts in the units of the layout, so they have their true size.
    d.write(HERE / f"{name}.svg", 0, 0, w, h, 1 if name.startswith("Button_") else 2)


def backdrop():
    """What lies behind the full screens: the academy's evening sky, calm enough to read before."""
    d, dice = Drawing(), random.Random(7)
    d.box(0, 0, 720, 1280, 0, d.gradient("#343a7c", NIGHT), None)
    for _ in range(70):
        d.circle(dice.uniform(0, 720), dice.uniform(0, 1000), dice.uniform(1, 2.8), "#ffffff", None, 0, dice.choice([0.12, 0.25, 0.4]))
    for x, y, r in ((610, 250, 210), (90, 980, 260)):
        for share in (1, 0.86, 0.34):
            d.circle(x, y, r * share, None, "#8f9be8", 3, 0.16)
        for turn in (-90, 90):
            d.path(ring_path(x, y, r * 0.86, 3, turn), None, "#8f9be8", 3, 0.13)
    # The town's towers below it, with a lit window here and there.
    for x, w, top in ((190, 84, 1120), (480, 92, 1090), (62, 104, 1060), (626, 112, 1080), (334, 124, 1030)):
        d.box(x - w / 2, top, w, 250, 0, d.gradient("#1f2350", "#14172f"), None)
        d.path(f"M{x-w*0.62} {top} L{x} {top-w*0.95} L{x+w*0.62} {top}Z", d.gradient("#3d3059", "#2a2549"), None)
        for y in range(top + 28, 1250, 62):
            for side in (-1, 1) if w > 100 else (0,):
                lit = dice.random() < 0.6
                d.box(x + side * w * 0.22 - 7, y, 14, 25, 6, "#f7d774" if lit else "#0e1024", None, 0, 0.65)
    d.write(HERE / "Background.svg", 0, 0, 720, 1280)


def gold_button():
    """Stands on a lip, as the theme's gold buttons do."""
    d = Drawing()
    d.box(0, 0, 200, 80, 22, "#a86e12", None)
    d.box(0, 0, 200, 73, 22, d.gradient("#ffdd85", "#edb23c"), None)
    d.box(2, 1.5, 196, 70, 20.5, None, "#ffffff", 3, 0.22)
    d.write(HERE / "Button_xuanze02.svg", 0, 0, 200, 80)


def paint(_pictures):
    for tier, colour in enumerate(TIERS):
        deep, soft = mix(colour, NIGHT, 0.72), mix(colour, NIGHT, 0.35)
        if tier < 5:
            frame(f"Commom_Background_Rectangle{tier}", 120, 120, colour, soft, deep)
            frame(f"Commom_Background_RectangleInfo{tier}", 120, 120, colour, soft, deep)
            frame(f"Zhuangbei_da_{tier}", 140, 140, colour, soft, deep, 6, 24)
            frame(f"Zhuangbei_xiao_{tier}", 96, 96, colour, soft, deep, 4, 16)
        # A drawn hero's card is green: dark enough for the rim that tells his rarity.
        frame(f"Hero_Background_Rectangle{tier}", 258, 364, colour, soft if tier else mix(colour, NIGHT, 0.62), deep, 7, 24)

    frame("frame_tipsmall_hong", 120, 60, "#e4572e", "#7a2c2f", "#4a1f33", 3, 14)
    frame("frame_tipsmall_huang", 120, 60, GOLD, "#6e5a35", "#40365a", 3, 14)
    frame("frame_wu_01", 120, 120, LINE, PANEL, NIGHT, 3)
    frame("Button_xiao_01", 160, 72, LINE, "#3a4180", PANEL, 3, 20)
    frame("Button_xiao_02", 160, 72, shade(GOLD, 1.4), GOLD, shade(GOLD, 0.8), 3, 20)
    frame("Button_xuanze01", 200, 80, LINE, "#3a4180", PANEL, 3, 22)
    gold_button()
    frame("Button_xuanze03", 200, 80, "#b3bac9", "#9aa3b5", "#7d869b", 3, 22)
    frame("frame_jineng_01", 110, 110, LINE, PANEL, NIGHT, 4)
    frame("frame_jineng_02", 110, 110, GOLD, "#4f5698", PANEL, 6)
    frame("frame_xuanqu_01", 120, 120, LINE, PANEL, NIGHT, 3)
    frame("frame_xuanqu_02", 120, 120, TEAL, "#2f5f7a", PANEL, 6)

    # What bars are filled with.
    for name, colour in {"green": "#5dbb63", "red": "#e4572e", "yellow": GOLD, "blue": "#4a90e2", "teal": TEAL}.items():
        d = Drawing()
        d.box(0, 0, 200, 20, 0, d.gradient(shade(colour, 1.35), shade(colour, 0.85)), None)
        d.write(HERE.parents[3] / f"UI/Bars/{name}.svg", 0, 0, 200, 20)

    for place, colour in enumerate([GOLD, "#c3d3ea", "#d99a6c", None], 1):
        d = Drawing()
        if colour:
            d.path("M24 50 L18 78 L34 70 L40 84 L46 70 L62 78 L56 50Z", shade(colour, 0.6), shade(colour, 0.4), 2)
            d.circle(40, 36, 31, d.soft(colour), shade(colour, 0.5), 3)
            d.circle(40, 36, 23, mix(colour, NIGHT, 0.75), shade(colour, 0.7), 2)
        else:
            d.circle(40, 40, 30, PANEL, LINE, 3)
        d.write(HERE / f"frame_paiming_0{place}.svg", 0, 0, 80, 86 if colour else 80, 2)
    backdrop()
