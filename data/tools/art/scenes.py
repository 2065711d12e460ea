"""Backgrounds of 720 by 1280: a sky or wall, two rows of shapes behind, and a wide floor on which a battle fits."""
import random

from .shapes import Drawing, mix, shade

W, H, HORIZON = 720, 1280, 470


def hills(d, dice, y, height, colour, step=90):
    path = f"M-20 {HORIZON + 60} L-20 {y}"
    x = -20
    while x < W + 40:
        path += f" Q{x + step / 2} {y - dice.uniform(0.4, 1) * height:.0f} {x + step} {y - dice.uniform(0, 0.3) * height:.0f}"
        x += step
    d.path(path + f" L{x} {HORIZON + 60}Z", d.gradient(shade(colour, 1.15), shade(colour, 0.9)), None)


def peaks(d, dice, y, height, colour, step=120):
    path, x = f"M-20 {HORIZON + 60} L-20 {y}", -20
    while x < W + 40:
        path += f" L{x + step / 2:.0f} {y - dice.uniform(0.5, 1) * height:.0f} L{x + step} {y - dice.uniform(0, 0.25) * height:.0f}"
        x += step
    d.path(path + f" L{x} {HORIZON + 60}Z", d.gradient(shade(colour, 1.25), shade(colour, 0.85)), None)


def round_trees(d, dice, colour, count=9):
    for i in range(count):
        x = i * W / (count - 1) + dice.uniform(-24, 24)
        r = dice.uniform(44, 74)
        y = HORIZON - dice.uniform(60, 110)
        d.path(f"M{x-8:.0f} {y:.0f} L{x-11:.0f} {HORIZON+20} L{x+11:.0f} {HORIZON+20} L{x+8:.0f} {y:.0f}Z", "#5b4034", None)
        for dx, dy, k in ((-0.6, 0.25, 0.7), (0.6, 0.2, 0.72), (0, -0.25, 1)):
            d.circle(x + dx * r, y + dy * r, r * k, d.gradient(shade(colour, 1.25), shade(colour, 0.75)), None)


def firs(d, dice, colour, count=11):
    for i in range(count):
        x, h = i * W / (count - 1) + dice.uniform(-22, 22), dice.uniform(150, 250)
        for k in range(3):
            w, top = h * (0.2 + 0.09 * k), HORIZON + 10 - h + k * h * 0.25
            d.path(f"M{x:.0f} {top:.0f} L{x+w:.0f} {top+h*0.42:.0f} L{x-w:.0f} {top+h*0.42:.0f}Z",
                   d.gradient(shade(colour, 1.3), shade(colour, 0.8)), None)


def pillars(d, dice, colour, count=5):
    for i in range(count):
        x = (i + 0.5) * W / count
        d.box(x - 26, 60, 52, HORIZON - 40, 0, d.gradient(shade(colour, 1.25), shade(colour, 0.7), sideways=True), None)
        for y in (60, HORIZON - 4):
            d.box(x - 38, y, 76, 26, 5, d.soft(shade(colour, 1.1)), None)


def windows(d, dice, colour, light, count=4):
    for i in range(count):
        x = (i + 1) * W / (count + 1)
        d.path(f"M{x-40} 370 L{x-40} 190 C{x-40} 110 {x+40} 110 {x+40} 190 L{x+40} 370Z", shade(colour, 0.55), None)
        d.path(f"M{x-31} 362 L{x-31} 192 C{x-31} 122 {x+31} 122 {x+31} 192 L{x+31} 362Z",
               d.gradient(light, mix(light, colour, 0.55)), None)
        d.path(f"M{x} 134 L{x} 362 M{x-31} 220 L{x+31} 220 M{x-31} 292 L{x+31} 292", None, shade(colour, 0.55), 5)


def shelves(d, dice, colour):
    for column in range(4):
        x = 14 + column * 176
        d.box(x, 90, 164, HORIZON - 86, 6, shade(colour, 0.55), None)
        for row in range(4):
            y = 104 + row * 92
            d.box(x + 8, y, 148, 80, 0, shade(colour, 0.32), None)
            at = x + 12
            while at < x + 140:
                w, h = dice.uniform(9, 19), dice.uniform(46, 72)
                d.box(at, y + 80 - h, w, h, 2, dice.choice(["#a94b4b", "#4b7aa9", "#4f9a6b", "#b98a3a", "#7a5aa0", "#c9b28a"]), None)
                at += w + 2


def vats(d, dice, colour, light):
    for x in (110, 360, 610):
        d.path(f"M{x-60} 440 L{x-60} 210 C{x-60} 130 {x+60} 130 {x+60} 210 L{x+60} 440Z", d.gradient(light, mix(light, colour, 0.7)), None, 0, 0.85)
        for _ in range(8):
            d.circle(x + dice.uniform(-44, 44), dice.uniform(200, 420), dice.uniform(4, 12), "#ffffff", None, 0, 0.35)
        for y in (150, 430):
            d.box(x - 74, y, 148, 26, 8, d.soft(shade(colour, 1.2)), None)
        d.path(f"M{x+74} 160 L{x+120} 160 L{x+120} 60", None, shade(colour, 0.8), 14)


def towers(d, dice, colour, light):
    for x, w, top in ((70, 90, 210), (210, 120, 120), (380, 150, 60), (550, 110, 160), (670, 90, 230)):
        d.box(x - w / 2, top, w, HORIZON + 20 - top, 0, d.gradient(shade(colour, 1.2), shade(colour, 0.85)), None)
        d.path(f"M{x-w*0.62} {top} L{x} {top-w*0.9} L{x+w*0.62} {top}Z", d.soft(mix(colour, "#a9472f", 0.55)), None)
        for y in range(int(top) + 40, HORIZON - 30, 74):
            d.path(f"M{x-9} {y+30} L{x-9} {y+8} C{x-9} {y-4} {x+9} {y-4} {x+9} {y+8} L{x+9} {y+30}Z", light, None)


def ship(d, x, y, colour):
    """What low tide has left of one: it leans, and its hull lies in the water."""
    wreck = Drawing()
    for at, top in ((-52, -230), (40, -196)):
        wreck.path(f"M{at} 0 L{at} {top} M{at-40} {top+44} L{at+40} {top+44} M{at-52} {top+112} L{at+52} {top+112}", None, colour, 8)
        wreck.path(f"M{at-36} {top+48} Q{at} {top+74} {at+36} {top+48}Z M{at-48} {top+116} Q{at} {top+146} {at+48} {top+116}Z", "#b5604c", None)
    wreck.path("M-52 -230 L-150 -34 M-52 -230 L40 -20 M40 -196 L130 -34", None, colour, 2.5)
    wreck.path("M-152 -40 L-112 -26 L96 -26 L134 -40 L104 40 L-112 40Z", d.soft(colour), None)
    wreck.path("M-143 -18 L126 -18", None, "#c9a86a", 6)
    d.add(wreck, f"translate({x} {y}) rotate(-7)")


def lighthouse(d, x, y):
    d.path(f"M{x-16} {y} L{x-10} {y-78} L{x+10} {y-78} L{x+16} {y}Z", d.gradient("#f7f3e8", "#c9c4bc", sideways=True), None)
    d.path(f"M{x-15} {y-16} L{x-13} {y-34} L{x+13} {y-34} L{x+15} {y-16}Z M{x-12} {y-52} L{x-11} {y-70} L{x+11} {y-70} L{x+12} {y-52}Z "
           f"M{x-11} {y-96} L{x} {y-110} L{x+11} {y-96}Z", "#c8553d", None)
    d.box(x - 14, y - 82, 28, 5, 2, "#3d4a58", None)
    d.box(x - 7, y - 97, 14, 15, 2, "#ffe9a0", None)


def crane(d, x, y, colour):
    """It reaches to the left, with a crate on its rope."""
    d.path(f"M{x-34} {y} L{x-12} {y-210} L{x+12} {y-210} L{x+34} {y}Z", colour, None)
    d.path(f"M{x} {y-210} L{x} {y-262} L{x-150} {y-286} L{x+40} {y-176} L{x} {y-262}", None, colour, 9)
    d.path(f"M{x-150} {y-286} L{x-150} {y-170}", None, colour, 3)
    d.box(x - 174, y - 170, 48, 40, 3, d.soft("#b98a55"), None)


def bollards(d, x, width, colour):
    """Two of them at the edge of the quay, with a rope between."""
    for at in (x, x + width):
        d.path(f"M{at-9} {HORIZON} L{at-9} 436 L{at-15} 436 L{at-15} 425 L{at+15} 425 L{at+15} 436 L{at+9} 436 L{at+9} {HORIZON}Z", colour, None)
    d.path(f"M{x} 442 Q{x+width/2:g} 466 {x+width} 442", None, "#d9b98a", 5)


def stars(d, dice, count=60):
    for _ in range(count):
        d.circle(dice.uniform(0, W), dice.uniform(0, HORIZON - 80), dice.uniform(1, 3.4), "#ffffff", None, 0, dice.choice([0.4, 0.7, 0.95]))


def clouds(d, dice, colour="#ffffff", count=5, opacity=0.75):
    for _ in range(count):
        x, y, k = dice.uniform(0, W), dice.uniform(60, 300), dice.uniform(0.6, 1.3)
        for dx, dy, r in ((-46, 8, 26), (-12, -6, 36), (30, 2, 30), (62, 10, 20)):
            d.circle(x + dx * k, y + dy * k, r * k, colour, None, 0, opacity)


def floor(d, dice, colour, kind):
    d.path(f"M-10 {HORIZON} Q360 {HORIZON-26} 730 {HORIZON} L730 1290 L-10 1290Z", d.gradient(shade(colour, 1.12), shade(colour, 0.62)), None)
    if kind == "planks":
        gaps, y, step = "", HORIZON + 12, 16
        while y < 1290:
            gaps += f"M-10 {y:.0f} L730 {y:.0f}"
            x = dice.uniform(0, 240)
            while x < W:  # where two planks meet, towards the same far point
                gaps += f"M{x:.0f} {y:.0f} l{(x-360) * step / (y - 210):.0f} {step:.0f}"
                x += dice.uniform(200, 380)
            y += step
            step = min(step * 1.12, 62)
        d.path(gaps, None, shade(colour, 0.72), 3, 0.6)
        for x, y, r in ((352, 556, 62), (566, 668, 50), (362, 916, 104)):  # what the tide has left
            d.oval(x, y, r, r * 0.22, "#5fa9b0", None, 0, 0.6)
            d.oval(x - r * 0.2, y - r * 0.06, r * 0.5, r * 0.07, "#d8f0ee", None, 0, 0.5)
        return
    if kind == "tiles":
        for i in range(-7, 8):
            d.path(f"M{360 + i*60} {HORIZON-10} L{360 + i*230} 1290", None, shade(colour, 0.72), 3, 0.6)
        y, step = HORIZON + 30, 34
        while y < 1290:
            d.path(f"M-10 {y:.0f} L730 {y:.0f}", None, shade(colour, 0.72), 3, 0.6)
            step *= 1.28
            y += step
        return
    for _ in range(46):
        depth = dice.random()
        x, y, k = dice.uniform(0, W), HORIZON + 30 + depth ** 1.4 * 760, 0.5 + depth
        if kind == "grass":
            d.path(f"M{x:.0f} {y:.0f} l{-7*k:.0f} {-16*k:.0f} M{x:.0f} {y:.0f} l0 {-20*k:.0f} M{x:.0f} {y:.0f} l{8*k:.0f} {-15*k:.0f}",
                   None, shade(colour, 0.72), 3.4 * k, 0.8)
        else:
            d.oval(x, y, 22 * k, 8 * k, shade(colour, dice.choice([0.82, 1.2])), None, 0, 0.55)


def arena_ring(d, colour):
    """A faint circle on the floor where the two teams meet."""
    d.oval(360, 850, 330, 190, None, colour, 5, 0.22)
    d.oval(360, 850, 290, 164, None, colour, 3, 0.18)


def scene(kind):
    top, bottom, ground, floor_kind = {
        "meadow": ("#6ec3f0", "#d9f3e4", "#7fb069", "grass"), "forest": ("#2f6f73", "#a7d8a0", "#5e8f55", "grass"),
        "hall": ("#4a4f86", "#8e86b8", "#8f88a8", "tiles"), "library": ("#4a3348", "#7a5560", "#9a6f55", "tiles"),
        "laboratory": ("#223a4f", "#3f6f7f", "#4f6f80", "tiles"), "cave": ("#1d1f3d", "#4b4a7a", "#5c5880", "stone"),
        "desert": ("#f29a5b", "#ffe0a0", "#dba763", "stone"), "snow": ("#7fa8dc", "#eaf4ff", "#cfe0f2", "stone"),
        "volcano": ("#3a1830", "#d2553a", "#6b3f42", "stone"), "city": ("#f0a58a", "#ffe6c4", "#b59a86", "tiles"),
        "night": ("#14163a", "#4a4f9a", "#4f5590", "tiles"), "harbour": ("#5a9fd0", "#fdeccb", "#a88d6c", "planks"),
        "sky": ("#4f8fe0", "#e6f4ff", "#b9c9e6", "tiles"), "faded": ("#6ec3f0", "#d9f3e4", "#9c9f9c", "grass")}[kind]
    kind = "meadow" if kind == "faded" else kind  # the same place, with grey grass
    dice, d = random.Random(kind), Drawing()
    d.box(0, 0, W, H, 0, d.gradient(top, bottom), None)
    far = mix(bottom, top, 0.45)
    if kind == "meadow":
        clouds(d, dice)
        peaks(d, dice, 400, 170, far)
        hills(d, dice, 440, 90, "#8cc07a")
        round_trees(d, dice, "#5c9a56", 6)
    elif kind == "forest":
        firs(d, dice, "#4a8a78", 14)
        round_trees(d, dice, "#3f7a4f")
    elif kind == "hall":
        windows(d, dice, "#4a4f86", "#ffe9b0")
        pillars(d, dice, "#8a83b4")
    elif kind == "library":
        shelves(d, dice, "#8a5a48")
    elif kind == "laboratory":
        vats(d, dice, "#3d5a70", "#7ff0d0")
    elif kind == "cave":
        for i in range(9):
            x, h = i * 90 + dice.uniform(-20, 20), dice.uniform(90, 260)
            d.path(f"M{x-44:.0f} -5 L{x+44:.0f} -5 L{x:.0f} {h:.0f}Z", d.soft("#2c2c55"), None)
        for i in range(7):
            x, h = i * 118 + dice.uniform(-24, 24), dice.uniform(70, 190)
            d.path(f"M{x-30:.0f} {HORIZON+10} L{x-10:.0f} {HORIZON-h:.0f} L{x+12:.0f} {HORIZON-h*0.8:.0f} L{x+34:.0f} {HORIZON+10}Z",
                   d.soft(dice.choice(["#5ad1e6", "#a465e0", "#6f7fe0"])), None, 0, 0.8)
    elif kind == "desert":
        d.circle(540, 170, 60, "#fff3c4", None, 0, 0.9)
        for x, w, h in ((150, 220, 200), (420, 320, 270)):
            d.path(f"M{x-w/2} {HORIZON+10} L{x} {HORIZON-h} L{x+w/2} {HORIZON+10}Z", d.soft("#d98f55"), None)
            d.path(f"M{x} {HORIZON-h} L{x+w/2} {HORIZON+10} L{x+w*0.12} {HORIZON+10}Z", "#b8733f", None, 0, 0.7)
        hills(d, dice, 460, 60, "#e6b070", 180)
    elif kind == "snow":
        peaks(d, dice, 400, 240, "#a9c4e6")
        firs(d, dice, "#7f9fc0", 9)
        for _ in range(60):
            d.circle(dice.uniform(0, W), dice.uniform(0, H), dice.uniform(2, 5), "#ffffff", None, 0, 0.8)
    elif kind == "volcano":
        d.path(f"M120 {HORIZON+10} L300 150 L420 150 L620 {HORIZON+10}Z", d.gradient("#5c2a36", "#3a1f30"), None)
        d.path("M300 150 L420 150 L396 210 L372 180 L352 260 L330 190Z", d.gradient("#ffd070", "#f0602f"), None)
        clouds(d, dice, "#2a1526", 6, 0.6)
        peaks(d, dice, 450, 110, "#4a2436", 70)
    elif kind == "city":
        towers(d, dice, "#c98f80", "#fff0b8")
    elif kind == "night":
        stars(d, dice)
        d.circle(560, 150, 62, "#fdf3cf", None)
        d.circle(586, 136, 54, mix(top, bottom, 0.15), None)
        towers(d, dice, "#3c4080", "#f7d774")
    elif kind == "harbour":
        d.box(0, 0, W, 390, 0, d.gradient(top, bottom), None)
        clouds(d, dice, count=3)
        d.box(0, 388, W, 100, 0, d.gradient("#6fb9bc", "#2c7088"), None)
        lighthouse(d, 376, 392)
        d.path("M346 400 L358 384 L730 376 L730 400Z", "#5b6c78", None)
        waves = "".join(f"M{dice.uniform(0, W):.0f} {dice.uniform(408, 450):.0f} q14 -6 28 0" for _ in range(14))
        d.path(waves, None, "#d8f0ee", 3, 0.6)
        ship(d, 190, 430, "#4f4a50")
        crane(d, 610, 470, "#3d4a58")
        bollards(d, 340, 200, "#3d4a58")
    elif kind == "sky":
        clouds(d, dice, count=12)
        for x, y, w in ((150, 330, 190), (560, 250, 220)):
            d.path(f"M{x-w/2} {y} L{x+w/2} {y} L{x+w*0.2} {y+70} L{x} {y+120} L{x-w*0.25} {y+60}Z", d.soft("#9a8fb8"), None)
            d.oval(x, y, w / 2, 16, "#8cc07a", None)
            d.path(f"M{x-22} {y} L{x-22} {y-80} L{x} {y-120} L{x+22} {y-80} L{x+22} {y}Z", d.soft("#f2e6d0"), None)
    floor(d, dice, ground, floor_kind)
    arena_ring(d, "#ffffff")
    return d


KINDS = ("meadow", "forest", "hall", "library", "laboratory", "cave", "desert", "snow", "volcano", "city", "night", "harbour", "sky", "faded")


def kind_for(words):
    """The scene that fits a description."""
    others = {"ruins": "desert", "arena": "hall", "academy": "night"}
    for word in words.split():
        if word in KINDS or word in others:
            return others.get(word, word)
    raise ValueError(f"{words!r} is none of the scenes {', '.join(KINDS)}")
