"""The alchemy tower: a room for each draw, the crucible, and what a drawn card wears."""
import math
import random

from .files import DATA, put
from .icons import draw as sign
from .icons import ring_path, star_path
from .shapes import INK, Drawing, mix, shade

HERE = "Assets/UI/Alchemy"
NIGHT, GOLD, BRONZE = "#171a33", "#f2c14e", "#c07f3c"
DRAWS = {1: ("#2bb3a3", "potion"), 2: ("#e4572e", "gem"), 3: ("#9a8cff", "star")}  # colour and sign of each


def save(drawing, name, w, h):
    drawing.write(DATA / HERE / f"{name}.svg", 0, 0, w, h)


def fade(d, colour, strongest, radial=True):
    """A fill that runs out: from the middle, or upwards."""
    name = f"f{colour[1:]}{round(strongest * 100)}{'r' if radial else 'y'}"
    stops = (f'<stop offset="0" stop-color="{colour}" stop-opacity="{strongest}"/>'
             f'<stop offset="1" stop-color="{colour}" stop-opacity="0"/>')
    d.defs[name] = (f'<radialGradient id="{name}" cx="50%" cy="50%" r="50%">{stops}</radialGradient>' if radial else
                    f'<linearGradient id="{name}" x1="0%" y1="100%" x2="0%" y2="0%">{stops}</linearGradient>')
    return f"url(#{name})"


def around(x, y, r, count, turn=0):
    return [(x + r * math.cos(a), y + r * math.sin(a)) for a in (math.radians(turn + i * 360 / count) for i in range(count))]


def circle_of_power(d, x, y, r, colour, opacity=1):
    """Rings, an eight-pointed star and the four elements."""
    for share, width in ((1, 0.018), (0.95, 0.007), (0.8, 0.012), (0.4, 0.008)):
        d.circle(x, y, r * share, None, colour, round(r * width, 2), opacity)
    for turn in (0, 45):
        d.path(ring_path(x, y, r * 0.8, 4, turn), None, colour, round(r * 0.009, 2), opacity)
    for i, (px, py) in enumerate(around(x, y, r * 0.875, 24)):
        if i % 3:
            d.circle(round(px, 1), round(py, 1), r * 0.012, colour, None, 0, opacity)
        else:
            d.path(ring_path(px, py, r * 0.05, 3 + i // 3 % 2, i * 15), None, colour, round(r * 0.009, 2), opacity)


def shelf(d, dice, x, y, colour):
    d.box(x, y, 124, 9, 3, mix("#6b4a2e", NIGHT, 0.45), None)
    for place in (x + 22, x + 62, x + 102):
        brew, tall = mix(dice.choice((colour, colour, GOLD, "#a465e0", "#4a90e2")), NIGHT, 0.4), dice.randint(38, 58)
        d.box(place - 5, y - tall, 10, tall - 10, 3, mix("#e9f3ff", NIGHT, 0.7), None)
        if dice.random() < 0.5:
            d.circle(place, y - 16, 16, brew, None)
        else:
            d.path(f"M{place - 5} {y - 30} L{place + 5} {y - 30} L{place + 17} {y} L{place - 17} {y}Z", brew, None)


def room(colour):
    """A vault under the stars, dark enough for cards to shine before it."""
    d, dice, floor = Drawing(), random.Random(7), 880
    d.box(0, 0, 720, floor, 0, d.gradient("#0e1024", mix(colour, NIGHT, 0.8)), None)
    arch = f"M150 {floor} L150 380 C150 230 270 150 360 110 C450 150 570 230 570 380 L570 {floor}Z"
    d.path(arch, d.gradient("#0b0d20", mix(colour, NIGHT, 0.6)), mix(colour, NIGHT, 0.66), 14)
    for _ in range(46):
        d.circle(dice.randint(180, 540), dice.randint(290, 800), dice.choice((1, 1.4, 2)), "#ffffff", None, 0, dice.choice((0.3, 0.6)))
    for x in (4, 592):
        for y in (400, 520, 640, 760):
            shelf(d, dice, x, y, colour)
    d.box(0, floor, 720, 1280 - floor, 0, d.gradient(mix(colour, NIGHT, 0.72), "#0b0d20"), None)
    for i in range(-6, 7):
        d.path(f"M{360 + i * 70} {floor} L{360 + i * 210} 1280", None, NIGHT, 2, 0.4)
    for y in (floor, 916, 970, 1050, 1160):
        d.path(f"M0 {y} L720 {y}", None, NIGHT, 3, 0.4)
    d.oval(360, 640, 420, 460, fade(d, colour, 0.3), None)
    return d


def crucible():
    """400 by 300, without what boils in it."""
    d = Drawing()
    d.oval(200, 282, 150, 16, "#000000", None, 0, 0.3)
    for x, way in ((118, -1), (282, 1)):
        d.path(f"M{x - 18} 220 L{x + 18} 220 L{x + way * 26 + 14} 284 L{x + way * 26 - 14} 284Z", shade(BRONZE, 0.6), INK, 5)
        for width, colour in ((22, INK), (12, shade(BRONZE, 1.1))):
            d.circle(200 + way * 158, 112, 28, None, colour, width)
    d.path("M52 56 C22 170 90 256 200 256 C310 256 378 170 348 56Z", d.gradient(shade(BRONZE, 1.2), shade(BRONZE, 0.6), sideways=True), INK, 6)
    d.path("M76 118 C78 160 96 196 128 216", None, "#ffe9b8", 10, 0.55)
    d.path(ring_path(200, 172, 44, 4), shade(BRONZE, 0.55), "#ffe08a", 6)
    d.path(star_path(200, 172, 24, 0.4, 4), "#fff3b0", None)
    d.oval(200, 54, 166, 44, d.gradient("#ffdd85", BRONZE, sideways=True), INK, 6)
    d.oval(200, 54, 138, 28, NIGHT, INK, 5)
    return d


def entry(colour, symbol):
    """656 by 284: a draw's picture in the hub, with room for words on the left."""
    d = Drawing()
    d.box(0, 0, 656, 284, 18, d.gradient(mix(colour, NIGHT, 0.85), mix(colour, NIGHT, 0.45), sideways=True), None)
    d.circle(510, 142, 140, fade(d, shade(colour, 1.5), 0.7), None)
    circle_of_power(d, 510, 142, 130, shade(colour, 1.8), 0.6)
    d.path("M456 170 L564 170 L596 30 L424 30Z", fade(d, shade(colour, 1.6), 0.8, radial=False), None)
    d.add(crucible(), "translate(426 146) scale(0.42)")
    d.oval(510, 169, 56, 10, d.gradient("#ffffff", colour, radial=True), None)
    d.add(sign(symbol, GOLD if symbol == "star" else colour, GOLD), "translate(455 36) scale(1.1)")
    return d


def element(symbol, colour):
    d = Drawing()
    d.circle(50, 50, 45, d.gradient(shade(colour, 1.2), shade(colour, 0.55), radial=True), shade(colour, 1.8), 5)
    d.add(sign(symbol, shade(colour, 1.7), "#f7f3e8"), "translate(20 20) scale(0.6)")
    return d


def card_back():
    d = Drawing()
    d.box(3, 3, 252, 358, 24, d.gradient("#3a4180", "#1b1e44"), GOLD, 6)
    d.box(16, 16, 226, 332, 14, None, GOLD, 2, 0.6)
    circle_of_power(d, 129, 182, 98, GOLD)
    for y, r in ((182, 34), (52, 16), (312, 16)):
        d.path(star_path(129, y, r, 0.3, 4), "#fff3b0", None)
    return d


def crest():
    """520 by 110: what crowns a reveal."""
    d, half = Drawing(), Drawing()
    half.path("M210 62 C150 84 80 76 8 52 C80 60 150 58 206 42Z", half.soft(GOLD), INK, 3)
    for i in range(4):
        x = 196 - i * 38
        half.path(f"M{x} 52 C{x - 4} {24 + i * 5} {x - 26} {14 + i * 6} {x - 44} {14 + i * 7} C{x - 38} 40 {x - 22} 54 {x} 52Z", half.soft(GOLD), INK, 3)
    d.add(half)
    d.add(half, "translate(520 0) scale(-1 1)")
    d.circle(260, 55, 48, d.gradient("#3a4180", NIGHT), GOLD, 6)
    d.path(star_path(260, 55, 36, 0.32, 4), "#fff3b0", None)
    return d


def window():
    """64 by 64: the game's sign in the title bar and in lists of windows, clear at a quarter of that size too."""
    d = Drawing()
    d.box(1, 1, 62, 62, 14, d.gradient("#3a4180", NIGHT), GOLD, 2)
    d.path("M7 32 C4 49 16 59 32 59 C48 59 60 49 57 32Z", d.gradient(shade(BRONZE, 1.5), BRONZE, sideways=True), INK, 2)
    d.oval(32, 31, 27, 9, d.gradient("#ffe9a8", GOLD, sideways=True), INK, 2)
    d.oval(32, 31, 21, 6, "#4fe6cf", None)
    d.path(star_path(32, 17, 15, 0.36, 4), "#fff8d0", None)
    return d


def lights():
    """White pictures that templates tint."""
    seal, broth, beam, rays = Drawing(), Drawing(), Drawing(), Drawing()
    circle_of_power(seal, 200, 200, 194, "#ffffff")
    save(seal, "Circle", 400, 400)
    broth.oval(136, 26, 135, 25, broth.gradient("#ffffff", "#9098a8", radial=True), None)
    save(broth, "Broth", 272, 52)
    beam.path("M65 380 C100 408 300 408 335 380 L400 0 L0 0Z", fade(beam, "#ffffff", 0.75, radial=False), None)
    save(beam, "Beam", 400, 404)
    spokes = zip(around(200, 200, 200, 12, -6), around(200, 200, 200, 12, 6))
    rays.path(" ".join(f"M200 200 L{a[0]:.1f} {a[1]:.1f} L{b[0]:.1f} {b[1]:.1f}Z" for a, b in spokes), fade(rays, "#ffffff", 1), None)
    save(rays, "Spokes", 400, 400)


def cover(picture):
    """A template: three of a draw's heroes as a hand of cards, the last one in front."""
    cards = ""
    for (hero, frame), (x, y, turn, scale, time) in zip(picture["cards"], ((-180, -30, 13, 0.8, 3.4), (180, -30, -13, 0.8, 2.8), (0, 20, 0, 1, 2.2))):
        cards += (f'  <Image name="Card{hero}" sprite="Assets/Res_CN/Prefabs/UI2/ImagePrefabs/Hero_Background_Rectangle{frame}" '
                  f'x="{x}" y="{y}" w="{258 * scale:g}" h="{364 * scale:g}" turn="{turn}">\n'
                  f'    <Image name="Hero" sprite="Assets/Res_CN/Prefabs/Figure/Card/Card_{hero}" stretch="9 9 9 9" keep="true"/>\n'
                  f'    <Motion name="Open" loop="true"><Track target="" of="y" keys="0:0 {time / 2:g}:12 {time:g}:0"/></Motion>\n  </Image>\n')
    put(DATA / f"{picture['path']}.xml",
        f'<Panel name="{picture["path"].rsplit("/", 1)[1]}" w="620" h="420" press="false">\n{cards}  <Motion name="Open" use="slide"/>\n</Panel>\n')


def paint(_pictures):
    for kind, (colour, symbol) in DRAWS.items():
        save(room(colour), f"Room_{kind}", 720, 1280)
        save(entry(colour, symbol), f"Entry_{kind}", 656, 284)
    for symbol, colour in (("flame", "#e4572e"), ("drop", "#4a90e2"), ("leaf", "#5dbb63"), ("wind", "#f2c14e")):
        save(element(symbol, colour), f"Element_{symbol}", 100, 100)
    save(crucible(), "Pot", 400, 300)
    save(card_back(), "CardBack", 258, 364)
    save(crest(), "Crest", 520, 110)
    window().write(DATA / "Assets/UI/Window.svg", 0, 0, 64, 64)
    lights()
