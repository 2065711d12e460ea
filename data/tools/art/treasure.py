"""The map of the treasure hunt, and the furnaces of the forge."""
from .files import DATA
from .icons import draw as sign
from .shapes import INK, Drawing, shade

PAPER, SEPIA = "#f0dcae", "#7a5533"


def treasure_map():
    """692 by 600: a trail from the camp, past wood, lake and mountains, to the ruins."""
    d = Drawing()
    edge = "M26 30 Q180 8 340 24 T668 22 Q686 160 670 300 T672 572 Q500 594 340 578 T22 576 Q6 430 22 300 T26 30Z"
    d.path(edge, d.gradient(PAPER, "#dfc088"), SEPIA, 6)
    d.box(46, 48, 600, 506, 14, None, SEPIA, 2, 0.45)
    d.path("M250 300 C240 240 330 226 380 250 S470 262 462 318 S380 384 326 364 S258 350 250 300Z", "#8fcbd6", SEPIA, 3)
    for x, y in ((300, 290), (370, 300), (335, 330)):
        d.path(f"M{x} {y} q8 -9 16 0 t16 0 t16 0", None, "#f7f3e8", 3)
    for x, y, h in ((130, 190, 96), (290, 170, 84), (210, 200, 128)):
        d.path(f"M{x - h * 0.62:.0f} {y} L{x} {y - h} L{x + h * 0.62:.0f} {y}Z", d.gradient("#b9a68c", "#94805f", sideways=True), SEPIA, 3)
        d.path(f"M{x - h * 0.19:.0f} {y - h * 0.7:.0f} L{x} {y - h} L{x + h * 0.19:.0f} {y - h * 0.7:.0f} L{x} {y - h * 0.76:.0f}Z", "#fffaf0", SEPIA, 2)
    for x, y in ((96, 300), (150, 286), (190, 330), (122, 352), (350, 520), (400, 534), (590, 330), (548, 300)):
        d.path(f"M{x} {y} v14", None, SEPIA, 5)
        d.path(f"M{x - 24} {y} L{x - 10} {y - 24} h-7 L{x} {y - 54} L{x + 17} {y - 24} h-7 L{x + 24} {y}Z", "#6fa862", SEPIA, 3)
    for x, h in ((478, 74), (518, 74), (586, 42)):
        d.box(x, 170 - h, 22, h, 2, "#e8e2d0", SEPIA, 3)
    d.box(468, 82, 84, 16, 2, "#e8e2d0", SEPIA, 3)
    d.box(462, 168, 158, 14, 3, "#cfc5aa", SEPIA, 3)
    d.path("M78 508 L124 432 L170 508Z", "#e4572e", SEPIA, 3)
    d.path("M108 508 L124 468 L140 508Z", SEPIA, None)
    trail = ((184, 496), (300, 400), (560, 520), (508, 250))
    for step in range(19):
        t = step / 18
        shares = ((1 - t) ** 3, 3 * t * (1 - t) ** 2, 3 * t * t * (1 - t), t**3)
        x, y = (round(sum(share * point[axis] for share, point in zip(shares, trail))) for axis in (0, 1))
        d.circle(x, y, 5.5, "#b8402a", None)
    d.path("M484 196 l38 38 M522 196 l-38 38", None, "#c0302a", 11)
    d.circle(580, 486, 34, None, SEPIA, 2.5)
    d.path("M580 434 l10 42 l42 10 l-42 10 l-10 42 l-10 -42 l-42 -10 l42 -10Z", "#fffaf0", SEPIA, 2.5)
    d.path("M580 434 l10 42 l-10 10 l-10 -10Z", "#c0302a", SEPIA, 2)
    return d


def furnace(brick, mouth, inside=None):
    """168 by 180, with a sign in its mouth."""
    d = Drawing()
    d.box(62, 12, 44, 44, 3, d.soft(shade(brick, 0.85)))
    d.box(55, 6, 58, 14, 4, shade(brick, 1.2))
    d.path("M18 162 V104 C18 22 150 22 150 104 V162Z", d.soft(brick), INK, 4)
    d.path("M34 72 H134 M21 98 H48 M120 98 H147 M20 130 H40 M128 130 H148 M66 48 V72 M102 48 V72", None, shade(brick, 0.62), 2.5)
    d.path("M44 162 V122 C44 72 124 72 124 122 V162Z", d.gradient(*mouth), INK, 4)
    if inside:
        d.add(inside, "translate(52 96) scale(0.64)")
    d.box(8, 160, 152, 16, 5, d.soft("#8a8fa8"))
    return d


def paint(_pictures):
    treasure_map().write(DATA / "Assets/UI/Hunt/Map.svg", 0, 0, 692, 600)
    cold = ("#14152b", "#2a2544")
    for name, drawing in (("Locking", furnace("#6b7190", cold, sign("lock", "#a9b0d0"))),
                          ("Standby", furnace("#b5684a", cold)),
                          ("Working", furnace("#c8704a", ("#8a2a10", "#ffb347"), sign("flame", "#ffd24a")))):
        drawing.write(DATA / f"Assets/UI/Forge/{name}.svg", 0, 0, 168, 180)
