"""Draws the academy town of the home hub: its ground by day and by night, its buildings, and the places behind them."""
import math
import random

from . import icons, scenes
from .files import DATA
from .shapes import INK, Drawing, mix, shade

HERE = DATA / "Assets/UI/Town"
GOLD, STONE, TIMBER = "#f2c14e", "#d9cdbb", "#8a5a3c"


def flag(d, x, y, colour, size=1.0):
    d.path(f"M{x} {y} L{x} {y - 46 * size}", None, INK, 4 * size)
    d.path(f"M{x} {y - 46 * size} L{x + 34 * size} {y - 37 * size} L{x} {y - 26 * size}Z", d.soft(colour), INK, 2.5 * size)


def window(d, x, y, light, k=1.0):
    d.path(f"M{x - 9 * k} {y + 22 * k} L{x - 9 * k} {y} C{x - 9 * k} {y - 14 * k} {x + 9 * k} {y - 14 * k} {x + 9 * k} {y} "
           f"L{x + 9 * k} {y + 22 * k}Z", light, INK, 2.5 * k)


def tower(d, x, base, w, h, wall, roof, light, rows=2):
    d.box(x - w / 2, base - h, w, h, 3, d.gradient(shade(wall, 1.25), shade(wall, 0.72), sideways=True), INK, 3)
    for i in range(-1, 2):
        d.box(x + i * w * 0.36 - w * 0.13, base - h - 10, w * 0.26, 16, 2, shade(wall, 1.05), INK, 2.5)
    d.path(f"M{x - w * 0.66} {base - h - 6} L{x} {base - h - w * 1.25} L{x + w * 0.66} {base - h - 6}Z",
           d.gradient(shade(roof, 1.3), shade(roof, 0.75), sideways=True), INK, 3)
    for i in range(rows):
        window(d, x, base - h + 34 + i * 48, light, min(w / 52, 1.1))


def academy(d, wall, roof, light):
    """The school on its hill, behind the town."""
    for x, w, h in ((232, 46, 120), (488, 46, 120), (286, 54, 170), (434, 54, 170)):
        tower(d, x, 404, w, h, wall, roof, light)
    d.box(208, 322, 304, 90, 4, d.gradient(shade(wall, 1.15), shade(wall, 0.8)), INK, 3)
    for x in range(240, 500, 40):
        if abs(x - 360) > 30:
            window(d, x, 350, light, 0.95)
    tower(d, 360, 404, 78, 222, shade(wall, 1.08), mix(roof, GOLD, 0.15), light, 3)
    d.circle(360, 214, 22, "#fff7dc", INK, 3)
    d.path("M360 214 L360 200 M360 214 L370 219", None, INK, 3)
    d.path("M334 412 L334 362 C334 330 386 330 386 362 L386 412Z", shade(TIMBER, 0.7), INK, 3)
    for x, y, colour in ((360, 86, "#e4572e"), (286, 170, "#2bb3a3"), (434, 170, "#2bb3a3")):
        flag(d, x, y, colour, 0.8)


def bush(d, x, y, k, colour):
    for dx, dy, r in ((-18, 2, 15), (16, 3, 16), (0, -8, 20)):
        d.circle(x + dx * k, y + dy * k, r * k, d.soft(colour), None)


def lamp(d, x, y, lit):
    if lit:
        d.circle(x, y - 62, 44, "#ffd98a", None, 0, 0.12)
        d.circle(x, y - 62, 26, "#ffe6a8", None, 0, 0.25)
        d.oval(x, y + 2, 60, 18, "#ffd98a", None, 0, 0.16)
    d.path(f"M{x} {y} L{x} {y - 50}", None, "#2a2746", 6)
    d.box(x - 9, y - 74, 18, 24, 5, "#fff0b8" if lit else "#cfe2ea", "#2a2746", 3)
    d.path(f"M{x - 13} {y - 74} L{x} {y - 86} L{x + 13} {y - 74}Z", "#2a2746", None)


def academy_colours(night):
    return ("#6f6aa6", "#3f3a7a", "#ffd66b") if night else ("#f0e2cc", "#c9584a", "#7fb8d8")


def sky_colours(night):
    return ("#10123a", "#5a549e") if night else ("#4fa8ea", "#ffe9c9")


def sky(night):
    d, dice = Drawing(), random.Random(5)
    top, bottom = sky_colours(night)
    d.box(0, 0, 720, 1280, 0, d.gradient(top, bottom), None)
    if night:
        scenes.stars(d, dice, 70)
        d.circle(596, 250, 92, "#fdf3cf", None, 0, 0.1)
        d.circle(596, 250, 52, "#fdf3cf", None)
        for x, y, r in ((578, 236, 9), (612, 262, 12), (604, 226, 6)):
            d.circle(x, y, r, "#e9dcae", None)
    else:
        d.circle(600, 250, 110, "#fff6cf", None, 0, 0.25)
        d.circle(600, 250, 60, "#fff9df", None, 0, 0.9)
    scenes.peaks(d, dice, 400, 150, mix(bottom, top, 0.55 if night else 0.4), 150)
    return d


def land(night):
    """All that stands before the clouds."""
    d, dice = Drawing(), random.Random(5)
    bottom = sky_colours(night)[1]
    grass, sand = ("#2f5a63", "#7a759f") if night else ("#86bf5c", "#ecd3a0")
    d.box(0, 440, 720, 840, 0, shade(grass, 0.9), None)
    scenes.hills(d, dice, 410, 80, mix(grass, bottom, 0.45), 170)
    academy(d, *academy_colours(night))
    scenes.hills(d, dice, 425, 34, mix(grass, bottom, 0.2), 120)
    for x in (24, 84, 150, 570, 640, 700):
        r, y = dice.uniform(30, 42), 412 + dice.uniform(-8, 8)
        d.path(f"M{x - 5} {y} L{x - 7} {y + 44} L{x + 7} {y + 44} L{x + 5} {y}Z", "#5b4034", None)
        for dx, dy, k in ((-0.55, 0.2, 0.7), (0.55, 0.15, 0.72), (0, -0.3, 1)):
            d.circle(x + dx * r, y + dy * r, r * k, d.soft(shade(grass, 0.85)), None)

    d.path("M-10 452 Q360 428 730 452 L730 1290 L-10 1290Z", d.gradient(shade(grass, 1.12), shade(grass, 0.72)), None)
    ways = ("M360 1300 C352 1180 380 1080 360 960 C340 860 360 800 360 740", "M360 770 C300 690 200 690 148 600",
            "M360 770 C420 690 520 690 572 600", "M360 960 C300 950 220 1000 140 960", "M360 960 C420 950 500 1000 580 960",
            "M360 740 C356 620 364 540 360 440")
    for width, colour in ((92, shade(sand, 0.8)), (78, sand)):
        for way in ways:
            d.path(way, None, colour, width if way != ways[-1] else width * 0.5)
        d.oval(360, 790, 190 + width / 9, 92 + width / 9, colour, None)
    for r in (170, 120):
        d.oval(360, 790, r, r * 0.48, None, shade(sand, 0.82), 4, 0.7)
    for _ in range(70):
        x, y = dice.uniform(0, 720), 470 + dice.random() ** 1.2 * 800
        k = 0.5 + (y - 470) / 1000
        if abs(x - 360) < 110 or (560 < y < 1010 and 90 < x < 630):
            continue
        d.path(f"M{x:.0f} {y:.0f} l{-6 * k:.0f} {-15 * k:.0f} M{x:.0f} {y:.0f} l0 {-19 * k:.0f} M{x:.0f} {y:.0f} l{7 * k:.0f} {-14 * k:.0f}",
               None, shade(grass, 0.75), 3.2 * k, 0.8)
    for x, y in ((30, 700), (690, 705), (18, 1050), (706, 1060), (250, 1120), (470, 1130), (268, 560), (452, 560)):
        bush(d, x, y, 1.1, shade(grass, 0.8))
        for i in range(3):
            d.circle(x - 14 + i * 14, y - 6 + (i % 2) * 8, 4, dice.choice(["#ff8fa3", "#ffe08a", "#ffffff"]), None, 0, 0.6 if night else 1)
    for x, y in ((272, 700), (448, 700), (268, 1040), (452, 1040)):
        lamp(d, x, y, night)
    return d


def shadow(d, w=116):
    d.oval(150, 272, w, 20, "#1d1b33", None, 0, 0.28)


def gate(d):
    """The way out into the world: a stone ring with a turning light."""
    shadow(d, 130)
    d.box(38, 244, 224, 30, 8, d.soft(STONE), INK, 4)
    d.box(58, 226, 184, 24, 6, d.soft(shade(STONE, 1.05)), INK, 4)
    d.circle(150, 132, 104, d.gradient("#f4ead8", "#a898a8"), INK, 5)
    d.circle(150, 132, 78, d.gradient("#9af3ff", "#3a4fd8", radial=True), INK, 4)
    for i in range(12):
        angle = math.radians(i * 30 + 15)
        x, y = 150 + 91 * math.cos(angle), 132 + 91 * math.sin(angle)
        d.circle(x, y, 6, GOLD if i % 3 == 0 else "#8d7f9a", INK, 2)
    for side in (-1, 1):
        x = 150 + side * 116
        d.box(x - 15, 118, 30, 132, 4, d.gradient("#f4ead8", "#b3a3a6", sideways=True), INK, 4)
        d.box(x - 21, 104, 42, 18, 4, d.soft(STONE), INK, 4)
        d.circle(x, 90, 13, d.soft("#59d8e6"), INK, 3)
        d.path(f"M{x - 11} 132 L{x + 11} 132 L{x + 11} 190 L{x} 178 L{x - 11} 190Z", d.soft("#e4572e"), INK, 3)


def light(d):
    """What turns inside the gate."""
    for i in range(3):
        angle = i * 120
        points = []
        for step in range(13):
            a, r = math.radians(angle + step * 17), 6 + step * 5
            points.append(f"{80 + r * math.cos(a):.1f} {80 + r * math.sin(a):.1f}")
        d.path("M" + " L".join(points), None, "#d8fbff", 7, 0.75)
        d.path("M" + " L".join(points), None, "#ffffff", 3, 0.9)
    d.circle(80, 80, 12, "#ffffff", None, 0, 0.95)


def alchemy(d):
    shadow(d, 96)
    d.path("M92 268 L100 118 L200 118 L208 268Z", d.gradient("#d7c9ee", "#8d7ab8", sideways=True), INK, 4)
    for y in (150, 196, 240):
        d.path(f"M{97 - (y - 118) * 0.05:.0f} {y} L{203 + (y - 118) * 0.05:.0f} {y}", None, "#7a68a4", 3, 0.5)
    d.path("M76 122 C96 96 118 40 150 8 C176 44 204 96 224 122Z", d.gradient("#9a5fd6", "#4a2f8a", sideways=True), INK, 4)
    d.path("M150 8 C152 -4 166 0 164 12", None, INK, 4)
    d.add(icons.draw("star", GOLD), "translate(128 58) scale(0.44)")
    d.circle(150, 156, 23, "#fff3c4", INK, 4)
    d.path("M150 134 L150 178 M128 156 L172 156", None, INK, 3)
    d.path("M126 268 L126 222 C126 194 174 194 174 222 L174 268Z", d.soft("#6b3f8a"), INK, 4)
    d.path("M208 220 L236 220 L236 150 L252 150", None, "#b8763a", 11)
    d.path("M206 268 C196 232 202 226 210 222 L256 222 C264 226 270 232 260 268Z", d.soft("#4a4668"), INK, 4)
    d.oval(233, 224, 27, 9, d.soft("#6ff0a8"), INK, 3)
    for x, y, r in ((222, 208, 6), (238, 196, 8), (230, 180, 5)):
        d.circle(x, y, r, "#a8ffce", INK, 2, 0.9)
    d.add(icons.draw("potion", "#e46a9a", "#f7f3e8"), "translate(40 214) scale(0.55)")


def trials(d):
    shadow(d, 126)
    d.path("M24 268 L24 128 C60 92 240 92 276 128 L276 268Z", d.gradient("#f3dcb4", "#b98f68"), INK, 4)
    d.path("M16 134 C60 94 240 94 284 134 L284 112 C240 74 60 74 16 112Z", d.soft("#e6c38e"), INK, 4)
    for row, y in enumerate((150, 208)):
        for x in (54, 92, 208, 246):
            d.path(f"M{x - 13} {y + 44} L{x - 13} {y + 16} C{x - 13} {y - 2} {x + 13} {y - 2} {x + 13} {y + 16} L{x + 13} {y + 44}Z",
                   "#5d3b3a" if row else "#7a4c44", INK, 3)
    d.path("M108 268 L108 176 C108 128 192 128 192 176 L192 268Z", d.gradient("#4a2b38", "#251a2e"), INK, 5)
    for x in (124, 142, 160, 178):
        d.path(f"M{x} 150 L{x} 200", None, "#c9b6a0", 4)
    d.path("M112 196 L188 196", None, "#c9b6a0", 4)
    for x, colour in ((40, "#e4572e"), (150, GOLD), (260, "#e4572e")):
        flag(d, x, 92 if x != 150 else 84, colour)
    d.add(icons.draw("crossed", "#dfe8f2", GOLD), "translate(112 84) scale(0.76)")


def workshop(d):
    shadow(d, 122)
    d.box(196, 46, 38, 90, 3, d.soft("#b06a58"), INK, 4)
    d.box(190, 38, 50, 16, 3, d.soft("#8f5346"), INK, 4)
    d.box(42, 134, 214, 136, 4, d.gradient("#f1d9b2", "#c79a68"), INK, 4)
    d.path("M42 202 L256 202 M110 134 L110 270 M196 134 L196 270 M42 202 L110 134 M256 202 L196 134", None, TIMBER, 9)
    d.path("M20 144 L92 58 L206 58 L278 144Z", d.gradient("#4f8f9a", "#2c5568"), INK, 4)
    for y in (84, 112):
        d.path(f"M{64 - (y - 84) * 0.85:.0f} {y} L{234 + (y - 84) * 0.85:.0f} {y}", None, "#24475a", 3, 0.6)
    d.path("M118 270 L118 224 C118 194 188 194 188 224 L188 270Z", d.gradient("#ffd070", "#e0582a"), INK, 4)
    d.add(icons.draw("anvil", "#5a5f80", "#ffe08a"), "translate(120 216) scale(0.62)")
    d.circle(76, 172, 17, "#9fd8ea", INK, 4)
    d.circle(226, 172, 17, "#9fd8ea", INK, 4)
    d.add(icons.draw("gear", GOLD), "translate(116 70) scale(0.7)")


def guild(d):
    shadow(d, 128)
    d.box(28, 250, 244, 20, 4, d.soft(STONE), INK, 4)
    d.box(46, 146, 208, 106, 2, d.gradient("#8fa6d8", "#5b6fae"), INK, 4)
    for x in (62, 108, 192, 238):
        d.box(x - 11, 146, 22, 104, 3, d.gradient("#fff8ea", "#c9c0cf", sideways=True), INK, 3)
        d.box(x - 16, 240, 32, 12, 3, "#efe6da", INK, 3)
    d.path("M126 250 L126 196 C126 170 174 170 174 196 L174 250Z", d.soft("#3a3f7a"), INK, 4)
    d.box(34, 132, 232, 18, 3, d.soft("#f0e8dc"), INK, 4)
    d.path("M26 134 L150 62 L274 134Z", d.gradient("#5d7fd8", "#3448a0"), INK, 4)
    d.add(icons.draw("shield", GOLD, "#f7f3e8"), "translate(122 74) scale(0.56)")
    for x in (54, 246):
        flag(d, x, 118, "#2bb3a3")
    flag(d, 150, 64, GOLD)


# What shines at night: windows, doors and fires, each with its size, colour and strength.
LIGHTS = {"gate": [(34, 90, 13, "#7fefff", 0.9), (266, 90, 13, "#7fefff", 0.9), (150, 132, 78, "#5fa8ff", 0.25)],
          "alchemy": [(150, 156, 21, "#ffe08a", 0.9), (233, 222, 22, "#6ff0a8", 0.5), (150, 236, 18, "#ffc46a", 0.35)],
          "trials": [(x, 180, 10, "#ffc46a", 0.7) for x in (54, 92, 208, 246)] + [(150, 220, 30, "#ff9a4a", 0.3)],
          "workshop": [(76, 172, 15, "#ffe08a", 0.9), (226, 172, 15, "#ffe08a", 0.9), (153, 236, 30, "#ff9a3a", 0.55)],
          "guild": [(150, 216, 20, "#ffe08a", 0.6), (85, 196, 9, "#ffe08a", 0.7), (215, 196, 9, "#ffe08a", 0.7)]}


def lights(d, spots):
    for x, y, r, colour, strength in spots:
        for k, share in ((2.4, 0.16), (1.6, 0.3), (1, 1)):
            d.circle(x, y, r * k, colour, None, 0, round(strength * share, 3))


# The places of the hubs behind the town: a view, its colour and its sign.
PLACES = {"Wrestling": ("hall", "#f2c14e", "crown"), "Finding": ("forest", "#2bb3a3", "chest"),
          "HuntingWP": ("desert", "#e4572e", "claw"), "Exterminate": ("harbour", "#5dbb63", "flag"),
          "BlackRoom": ("night", "#a465e0", "tower"), "Holy": ("city", "#f08a24", "trophy"),
          "PuriftAction": ("meadow", "#4a90e2", "hourglass"), "Terminal": ("volcano", "#f08a24", "flame"),
          "Sopia": ("cave", "#59c8e6", "ore"), "Regenerate": ("laboratory", "#2bb3a3", "turn"),
          "EmblemCompose": ("library", "#a465e0", "feather")}


def place(kind, colour, sign):
    d, w, h = Drawing(), 656, 124
    k = w / 720
    d.add(scenes.scene(kind), f"translate(0 {h - (scenes.HORIZON + 34) * k:.4g}) scale({k:.4g})")
    d.box(0, 0, w, h, 0, mix(colour, "#171a33", 0.55), None, 0, 0.3)
    # Darker to the left, where the words stand.
    d.defs["dark"] = ('<linearGradient id="dark" x1="0%" y1="0%" x2="100%" y2="0%"><stop offset="0.45" stop-color="#171a33" '
                      'stop-opacity="0.82"/><stop offset="1" stop-color="#171a33" stop-opacity="0"/></linearGradient>')
    d.box(0, 0, w, h, 0, "url(#dark)", None)
    d.circle(66, 62, 47, d.gradient(shade(colour, 1.3), shade(colour, 0.6)), "#f7f3e8", 4)
    d.add(icons.draw(sign, "#f7f3e8" if colour == GOLD else GOLD, "#f7f3e8"), "translate(32 28) scale(0.68)")
    return d


def paint(_pictures):
    for night, name in ((False, "Day"), (True, "Night")):
        town = sky(night)
        town.add(land(night))
        town.write(HERE / f"Town_{name}.svg", 0, 0, 720, 1280)
        d = Drawing()  # once more by itself, to stand before the clouds
        academy(d, *academy_colours(night))
        d.write(HERE / f"Academy_{name}.svg", 200, 30, 320, 360)
    for draw in (gate, alchemy, trials, workshop, guild):
        d = Drawing()
        draw(d)
        d.write(HERE / f"{draw.__name__.title()}.svg", 0, -10, 300, 300)
        d = Drawing()
        lights(d, LIGHTS[draw.__name__])
        d.write(HERE / f"{draw.__name__.title()}_Lights.svg", 0, -10, 300, 300)
    d = Drawing()
    light(d)
    d.write(HERE / "Light.svg", 0, 0, 160, 160)
    d = Drawing()
    for dx, dy, r in ((60, 60, 34), (104, 44, 44), (150, 56, 38), (186, 66, 26)):
        d.circle(dx, dy, r, "#ffffff", None, 0, 0.82)
    d.write(HERE / "Cloud.svg", 0, 0, 230, 100)
    d = Drawing()
    d.circle(20, 20, 19, "#ffffff", None)
    d.write(HERE / "Puff.svg", 0, 0, 40, 40)
    for name, look in PLACES.items():
        place(*look).write(HERE / f"Place_{name}.svg", 0, 0, 656, 124)
