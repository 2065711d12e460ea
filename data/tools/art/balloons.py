"""The balloon game: its sky, and the five balloons with their templates."""
import random

from .alchemy import around
from .files import DATA, put
from .icons import draw as sign
from .icons import star_path
from .shapes import INK, Drawing, shade

HERE, TEMPLATES = "Assets/UI/Balloon", "Assets/Res_CN/Prefabs/UI2/Balloon"
KINDS = {"1Green": "#4cbf5a", "2Blue": "#2f6fe0", "3Purple": "#a455e8", "4Orange": "#f58a1f", "5Red": "#e8333f"}


def save(drawing, name, w, h):
    drawing.write(DATA / HERE / f"{name}.svg", 0, 0, w, h)


def cloud(d, x, y, k, colour):
    for dx, dy, r in ((-60, 0, 30), (-22, -22, 42), (28, -14, 36), (66, 4, 26)):
        d.circle(x + dx * k, y + dy * k, r * k, colour, None)
    d.box(x - 60 * k, y, 126 * k, 30 * k, 0, colour, None)


def sky():
    """Pale, so that every balloon stands out; the fair lies far below."""
    d, dice = Drawing(), random.Random(3)
    d.box(0, 0, 720, 1280, 0, d.gradient("#6db8f2", "#eaf6ff"), None)
    for x, y, k, colour in ((120, 250, 1.2, "#b5dcfa"), (620, 400, 1, "#c9e5fb"), (80, 660, 0.8, "#dcefff"), (560, 860, 1.4, "#f2f9ff"), (170, 1010, 1, "#ffffff")):
        cloud(d, x, y, k, colour)
    d.path("M0 1150 C140 1080 280 1110 400 1150 C520 1100 620 1090 720 1130 L720 1280 L0 1280Z", "#a9dca4", None)
    for x, colour in ((250, "#f29a8a"), (450, "#f6cf6e"), (590, "#b9a0ec")):
        y = dice.randint(1168, 1184)
        d.box(x - 36, y - 34, 72, 60, 0, "#fffaf0", None)
        d.path(f"M{x - 48} {y - 30} L{x} {y - 76} L{x + 48} {y - 30}Z M{x - 12} {y + 26} L{x} {y - 20} L{x + 12} {y + 26}Z", colour, None)
    d.path("M0 1210 C200 1160 480 1220 720 1180 L720 1280 L0 1280Z", d.gradient("#86cc7e", "#5dab63"), None)
    return d


def skin(colour, stars):
    """Round, so that it may be turned any way; it wears as many stars as its kind counts."""
    d = Drawing()
    d.circle(55, 55, 52, d.gradient(shade(colour, 1.35), shade(colour, 0.92), radial=True), INK, 3.5)
    for x, y in around(55, 55, 0 if stars == 1 else 16 + 3 * stars, stars):
        d.path(star_path(x, y, 24 if stars == 1 else 19 - stars), "#ffffff", None, 0, 0.6)
    return d


def trim(colour):
    """What stays upright on a skin: its shine, knot and string. 110 by 230, with the skin in the middle."""
    d = Drawing()
    d.path("M55 174 C44 190 66 204 54 226", None, INK, 2.2)
    d.path("M55 165 L63 177 L47 177Z", shade(colour, 0.85), INK, 3)
    d.path("M17 105 C20 91 30 80 44 76", None, "#ffffff", 7, 0.85)
    return d


def paint(_pictures):
    save(sky(), "Fair", 720, 1280)
    save(sign("heart", KINDS["5Red"]), "Life", 100, 100)
    for stars, (kind, colour) in enumerate(KINDS.items(), 1):
        save(skin(colour, stars), f"Skin_{stars}", 110, 110)
        save(trim(colour), f"Trim_{stars}", 110, 230)
        put(DATA / TEMPLATES / f"BalloonPrefab{kind}.xml",
            f'<Image name="BalloonPrefab{kind}" sprite="{HERE}/Skin_{stars}" w="110" h="110">\n'
            f'  <Image name="ball" sprite="{HERE}/Trim_{stars}" w="110" h="230" press="false"/>\n</Image>\n')
