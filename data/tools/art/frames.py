#!/usr/bin/env python3
"""Draws the frames, badges and buttons that screens change at run time, one family by tier and state."""
import pathlib

from shapes import Drawing, mix, shade

HERE = pathlib.Path(__file__).resolve().parents[2] / "Assets/Res_CN/Prefabs/UI2/ImagePrefabs"
TIERS = ["#5dbb63", "#4a90e2", "#a465e0", "#f08a24", "#e4572e", "#9aa3b5"]
NIGHT, PANEL, LINE, GOLD, TEAL = "#171a33", "#2c3263", "#565fa8", "#f2c14e", "#2bb3a3"


def frame(name, w, h, edge, top, bottom, border=5, radius=18):
    """A rounded tile; its border scales in nine parts."""
    d = Drawing()
    d.box(border / 2, border / 2, w - border, h - border, radius, d.gradient(top, bottom), edge, border)
    if border > 3:
        d.box(border, border, w - 2 * border, h - 2 * border, radius - border / 2, None, "#ffffff", 1.5, 0.25)
    d.write(HERE / f"{name}.svg", 0, 0, w, h, 2)


for tier, colour in enumerate(TIERS):
    deep, soft = mix(colour, NIGHT, 0.72), mix(colour, NIGHT, 0.35)
    if tier < 5:
        frame(f"Commom_Background_Rectangle{tier}", 120, 120, colour, soft, deep)
        frame(f"Commom_Background_RectangleInfo{tier}", 120, 120, colour, soft, deep)
        frame(f"Zhuangbei_da_{tier}", 140, 140, colour, soft, deep, 6, 24)
        frame(f"Zhuangbei_xiao_{tier}", 96, 96, colour, soft, deep, 4, 16)
    frame(f"Hero_Background_Rectangle{tier}", 258, 364, colour, soft, deep, 7, 24)

frame("frame_tipsmall_hong", 120, 60, "#e4572e", "#7a2c2f", "#4a1f33", 3, 14)
frame("frame_tipsmall_huang", 120, 60, GOLD, "#6e5a35", "#40365a", 3, 14)
frame("frame_wu_01", 120, 120, LINE, PANEL, NIGHT, 3)
frame("Button_xiao_01", 160, 72, LINE, "#3a4180", PANEL, 3, 20)
frame("Button_xiao_02", 160, 72, shade(GOLD, 1.4), GOLD, shade(GOLD, 0.8), 3, 20)
frame("Button_xuanze01", 200, 80, LINE, "#3a4180", PANEL, 3, 22)
frame("Button_xuanze02", 200, 80, shade(GOLD, 1.4), GOLD, shade(GOLD, 0.8), 3, 22)
frame("Button_xuanze03", 200, 80, "#b3bac9", "#9aa3b5", "#7d869b", 3, 22)
frame("frame_jineng_01", 110, 110, LINE, PANEL, NIGHT, 4)
frame("frame_jineng_02", 110, 110, GOLD, "#4f5698", PANEL, 6)
frame("frame_xuanqu_01", 120, 120, LINE, PANEL, NIGHT, 3)
frame("frame_xuanqu_02", 120, 120, TEAL, "#2f5f7a", PANEL, 6)

# What bars are filled with.
for name, colour in {"green": "#5dbb63", "red": "#e4572e", "yellow": GOLD, "blue": "#4a90e2", "teal": TEAL}.items():
    d = Drawing()
    d.box(0, 0, 200, 20, 0, d.gradient(shade(colour, 1.35), shade(colour, 0.85)), None)
    bar = HERE.parents[3] / f"UI/Bars/{name}.svg"
    d.write(bar, 0, 0, 200, 20)
    bar.write_text(bar.read_text().replace("<svg ", '<svg preserveAspectRatio="none" ', 1))

for place, colour in enumerate([GOLD, "#c3d3ea", "#d99a6c", None], 1):
    d = Drawing()
    if colour:
        d.path("M24 50 L18 78 L34 70 L40 84 L46 70 L62 78 L56 50Z", shade(colour, 0.6), shade(colour, 0.4), 2)
        d.circle(40, 36, 31, d.soft(colour), shade(colour, 0.5), 3)
        d.circle(40, 36, 23, mix(colour, NIGHT, 0.75), shade(colour, 0.7), 2)
    else:
        d.circle(40, 40, 30, PANEL, LINE, 3)
    d.write(HERE / f"frame_paiming_0{place}.svg", 0, 0, 80, 86 if colour else 80, 2)
