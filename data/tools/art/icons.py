"""Signs: small drawings in a room of 100 by 100. Items, skills, currencies and buttons all take theirs from here."""
import math

from .shapes import INK, Drawing, mix, shade


def star_path(x, y, r, inner=0.45, points=5, turn=-90):
    spots = []
    for i in range(points * 2):
        angle = math.radians(turn + i * 180 / points)
        reach = r if i % 2 == 0 else r * inner
        spots.append(f"{x + reach * math.cos(angle):.1f} {y + reach * math.sin(angle):.1f}")
    return "M" + " L".join(spots) + "Z"


def ring_path(x, y, r, sides, turn=-90):
    spots = [f"{x + r * math.cos(math.radians(turn + i * 360 / sides)):.1f} "
             f"{y + r * math.sin(math.radians(turn + i * 360 / sides)):.1f}" for i in range(sides)]
    return "M" + " L".join(spots) + "Z"


def potion(d, c, s):
    d.path("M40 18 L40 38 C20 46 14 62 20 76 C24 88 34 90 50 90 C66 90 76 88 80 76 C86 62 80 46 60 38 L60 18Z", "#e9f3ff")
    d.path("M19 62 C34 54 60 68 81 60 C84 74 78 88 50 88 C24 88 16 76 19 62Z", d.soft(c), None)
    d.circle(38, 74, 4, "#ffffff", None, 0, 0.8)
    d.circle(60, 70, 3, "#ffffff", None, 0, 0.8)
    d.box(35, 8, 30, 13, 4, s)


def vial(d, c, s):
    d.path("M38 20 L38 78 C38 94 62 94 62 78 L62 20Z", "#e9f3ff")
    d.path("M39 46 L61 46 L61 78 C61 91 39 91 39 78Z", d.soft(c), None)
    d.box(32, 10, 36, 12, 4, s)


def scroll(d, c, s):
    d.path("M26 22 L74 22 L74 78 L26 78Z", "#fbf0d6")
    d.path("M35 38 L65 38 M35 48 L65 48 M35 58 L54 58", None, "#b99b6a", 3.5)
    d.box(18, 14, 64, 13, 6, d.soft(c))
    d.box(18, 73, 64, 13, 6, d.soft(c))
    d.circle(62, 64, 8, s, INK, 2.5)


def blueprint(d, c, s):
    """A scroll with room for what it shows."""
    d.path("M18 20 L82 20 L82 80 L18 80Z", "#fbf0d6")
    d.box(10, 10, 80, 13, 6, d.soft(c))
    d.box(10, 77, 80, 13, 6, d.soft(c))


def orb(d, c, s):
    d.circle(50, 50, 42, d.soft(c), INK, 4)
    d.path("M20 42 C24 28 32 20 44 18", None, "#ffffff", 5, 0.7)


def seal(d, c, s):
    d.path(star_path(50, 50, 44, 0.88, 9), d.soft(c), INK, 4)
    d.circle(50, 50, 27, shade(c, 0.8), shade(c, 0.55), 3)
    d.path(star_path(50, 51, 18), s, None)


def rivet(d, c, s):
    d.box(38, 36, 24, 56, 4, d.soft(shade(c, 0.85)), INK, 4)
    d.path("M40 54 L60 48 M40 66 L60 60 M40 78 L60 72", None, shade(c, 0.55), 4)
    d.path("M14 40 L18 24 C26 8 74 8 82 24 L86 40Z", d.soft(c), INK, 4)
    d.path("M30 26 C34 21 40 19 48 19", None, "#ffffff", 5, 0.7)


def cork(d, c, s):
    """A thick slice, cut from a stopper."""
    d.path("M10 40 L10 62 C10 94 90 94 90 62 L90 40Z", d.soft(shade(c, 0.8)), INK, 4)
    d.oval(50, 40, 40, 25, d.soft(shade(c, 1.2)), INK, 4)
    for x, y, r in ((32, 36, 4), (50, 28, 3), (66, 40, 4.5), (46, 48, 3), (26, 72, 3), (52, 76, 4), (74, 69, 3)):
        d.oval(x, y, r * 1.4, r, shade(c, 0.55), None)


def shards(d, c, s):
    """Three chips to choose from."""
    for x, y, r in ((28, 60, 25), (72, 60, 25), (50, 42, 31)):
        d.path(ring_path(x, y, r, 6), d.soft(c), INK, 4)
    d.path(star_path(50, 43, 17), s, INK, 2.5)


def soup(d, c, s):
    d.path("M36 34 C28 24 44 20 36 8 M56 34 C48 24 64 20 56 8", None, s, 5, 0.8)
    d.path("M8 48 L92 48 C92 74 76 90 50 90 C24 90 8 74 8 48Z", d.soft("#8e98dc"), INK, 4)
    d.oval(50, 48, 42, 11, d.soft(c), INK, 4)


def sweet(d, c, s):
    d.path("M30 50 L6 30 L10 50 L6 70Z M70 50 L94 30 L90 50 L94 70Z", d.soft(shade(c, 1.3)), INK, 4)
    d.circle(50, 50, 26, d.soft(c), INK, 4)
    d.path("M36 40 C48 46 48 56 40 66 M54 32 C66 44 64 58 56 70", None, s, 5)


def book(d, c, s):
    d.path("M20 22 C30 14 70 14 80 20 L80 80 C70 76 32 76 22 84Z", d.soft(c))
    d.path("M26 80 C36 74 70 74 80 78 L80 86 C70 82 34 82 26 88Z", "#fbf6ea", INK, 2.5)
    d.path(star_path(52, 46, 16), s, INK, 2.5)


def coin(d, c, s):
    d.circle(50, 50, 36, d.soft(c), INK, 4)
    d.circle(50, 50, 26, None, shade(c, 0.62), 4)
    d.path(star_path(50, 51, 15), s, shade(c, 0.5), 2.5)


def diamond(d, c, s):
    d.path("M26 22 L74 22 L92 44 L50 88 L8 44Z", d.soft(c), INK, 4)
    d.path("M8 44 L92 44 M26 22 L36 44 L50 88 L64 44 L74 22 M36 44 L50 22 L64 44", None, shade(c, 1.9), 2.4, 0.85)


def gem(d, c, s):
    d.path(ring_path(50, 50, 40, 6), d.soft(c), INK, 4)
    d.path(ring_path(50, 50, 24, 6), mix(c, "#ffffff", 0.4), shade(c, 0.7), 2)
    d.path("M50 10 L50 26 M85 30 L71 38 M85 70 L71 62 M50 90 L50 74 M15 70 L29 62 M15 30 L29 38", None, shade(c, 0.7), 2)
    d.path("M38 42 L50 34", None, "#ffffff", 5, 0.9)


def ore(d, c, s):
    d.path("M14 76 L20 46 L40 34 L52 46 L66 28 L86 50 L88 78 L52 88Z", d.soft(c), INK, 4)
    d.path("M40 34 L46 62 L52 88 M66 28 L64 60 L88 78 M20 46 L46 62 L64 60", None, shade(c, 0.65), 2.5)
    d.path(star_path(70, 22, 9, 0.3, 4), "#ffffff", None)


def chest(d, c, s):
    d.path("M14 46 C14 22 86 22 86 46 L86 50 L14 50Z", d.soft(c), INK, 4)
    d.box(14, 46, 72, 38, 5, d.soft(shade(c, 0.85)), INK, 4)
    d.path("M28 28 L28 84 M72 28 L72 84 M14 50 L86 50", None, s, 6)
    d.box(41, 42, 18, 20, 4, s, INK, 3)
    d.circle(50, 51, 3.4, INK, None)


def gift(d, c, s):
    d.box(18, 44, 64, 42, 5, d.soft(c), INK, 4)
    d.box(12, 32, 76, 16, 5, d.soft(shade(c, 1.15)), INK, 4)
    d.box(43, 32, 14, 54, 0, s, INK, 2.5)
    d.path("M50 32 C30 30 24 12 36 10 C46 10 50 24 50 32 C50 24 54 10 64 10 C76 12 70 30 50 32Z", s, INK, 3.5)


def key(d, c, s):
    d.circle(32, 34, 19, None, INK, 16)
    d.circle(32, 34, 19, None, c, 9)
    d.path("M46 48 L80 82 M66 68 L76 58 M74 76 L84 66", None, INK, 15)
    d.path("M46 48 L80 82 M66 68 L76 58 M74 76 L84 66", None, c, 8)


def bolt(d, c, s):
    d.path("M58 6 L20 56 L44 56 L36 94 L80 40 L54 40 L66 6Z", d.soft(c), INK, 4)


def flame(d, c, s):
    d.path("M52 6 C58 26 84 38 82 64 C80 84 66 94 50 94 C32 94 18 82 18 62 C18 46 30 40 32 24 C42 30 44 38 44 44 C52 36 56 22 52 6Z",
           d.soft(c), INK, 4)
    d.path("M50 50 C56 62 66 66 64 76 C62 86 56 90 49 90 C40 90 34 84 36 74 C38 66 48 62 50 50Z", s, None)


def drop(d, c, s):
    d.path("M50 8 C60 30 82 46 82 66 C82 84 68 94 50 94 C32 94 18 84 18 66 C18 46 40 30 50 8Z", d.soft(c), INK, 4)
    d.path("M32 66 C32 78 40 84 48 85", None, "#ffffff", 6, 0.7)


def leaf(d, c, s):
    d.path("M14 86 C6 40 40 10 90 10 C92 58 62 92 26 82Z", d.soft(c), INK, 4)
    d.path("M14 90 C34 62 52 44 74 28 M40 60 L38 42 M52 48 L70 50", None, shade(c, 0.55), 3.5)


def snow(d, c, s):
    for turn in (0, 60, 120):
        a = math.radians(turn)
        x, y = 40 * math.cos(a), 40 * math.sin(a)
        d.path(f"M{50-x:.1f} {50-y:.1f} L{50+x:.1f} {50+y:.1f}", None, INK, 13)
    for turn in (0, 60, 120):
        a = math.radians(turn)
        x, y = 40 * math.cos(a), 40 * math.sin(a)
        d.path(f"M{50-x:.1f} {50-y:.1f} L{50+x:.1f} {50+y:.1f}", None, c, 7)
    d.path(ring_path(50, 50, 18, 6), s, INK, 3)


def wind(d, c, s):
    path = "M10 36 L60 36 C76 36 76 14 60 16 C52 17 50 24 54 28 M10 54 L78 54 C96 54 94 80 76 76 M10 72 L50 72 C62 72 62 90 50 88"
    d.path(path, None, INK, 12)
    d.path(path, None, c, 6)


def sun(d, c, s):
    d.path(star_path(50, 50, 44, 0.66, 12), d.soft(c), INK, 4)
    d.circle(50, 50, 20, s, INK, 3)


def moon(d, c, s):
    d.path("M62 8 C28 8 10 34 14 58 C18 82 46 96 70 86 C82 80 88 72 90 64 C64 74 40 54 62 8Z", d.soft(c), INK, 4)
    d.path(star_path(74, 34, 11, 0.4, 4), s, None)


def eclipse(d, c, s):
    d.path(star_path(50, 50, 46, 0.72, 12), d.soft(c), INK, 4)
    d.circle(50, 50, 30, INK, s, 4)


def star(d, c, s):
    d.path(star_path(50, 54, 44), d.soft(c), INK, 5)
    d.path(star_path(50, 54, 24), shade(c, 1.4), None)


def heart(d, c, s):
    d.path("M50 90 C10 62 4 38 14 24 C26 10 44 14 50 30 C56 14 74 10 86 24 C96 38 90 62 50 90Z", d.soft(c), INK, 4)
    d.path("M22 36 C24 28 30 26 36 28", None, "#ffffff", 6, 0.8)


def plus(d, c, s):
    d.path("M38 12 L62 12 L62 38 L88 38 L88 62 L62 62 L62 88 L38 88 L38 62 L12 62 L12 38 L38 38Z", d.soft(c), INK, 4)


def shield(d, c, s):
    d.path("M50 8 C62 18 76 20 86 20 C88 56 76 80 50 94 C24 80 12 56 14 20 C24 20 38 18 50 8Z", d.soft(c), INK, 4)
    d.path("M50 22 C58 28 68 30 74 30 C74 56 66 70 50 80Z", mix(c, "#ffffff", 0.35), None)
    d.path("M50 22 L50 80 M24 46 L76 46", None, s, 4)


def sword(d, c, s):
    d.path("M88 10 L82 34 L40 74 L28 62 L68 20Z", d.soft(c), INK, 4)
    d.path("M80 18 L36 66", None, shade(c, 0.7), 2.5)
    d.path("M22 54 L48 80", None, INK, 14)
    d.path("M22 54 L48 80", None, s, 8)
    d.path("M30 72 L14 88", None, INK, 13)
    d.path("M30 72 L14 88", None, "#8a6242", 7)


def crossed(d, c, s):
    for mirror in ("", "translate(100 0) scale(-1 1)"):
        part = Drawing()
        sword(part, c, s)
        d.add(part, mirror)


def arrow(d, c, s):
    d.path("M16 84 L70 30", None, INK, 11)
    d.path("M16 84 L70 30", None, "#8a6242", 6)
    d.path("M60 18 L90 10 L82 40Z", d.soft(c), INK, 4)
    d.path("M10 72 L28 90 M18 64 L36 82", None, s, 6)


def fist(d, c, s):
    d.path("M22 40 C22 26 34 24 38 28 C42 18 54 18 58 26 C64 18 76 22 76 32 C86 32 86 44 84 56 C82 76 72 86 52 86 C32 86 20 72 20 56Z",
           d.soft(c), INK, 4)
    d.path("M38 30 L38 48 M58 28 L58 48 M22 54 C36 46 52 52 54 62 C50 68 40 68 34 66", None, shade(c, 0.55), 3.5)


def claw(d, c, s):
    for x in (22, 46, 70):
        d.path(f"M{x+14} 8 C{x+10} 40 {x} 66 {x-10} 92 C{x+8} 74 {x+22} 42 {x+14} 8Z", d.soft(c), INK, 3.5)


def skull(d, c, s):
    d.path("M50 10 C22 10 10 30 12 50 C13 62 22 66 28 70 L28 88 L72 88 L72 70 C78 66 87 62 88 50 C90 30 78 10 50 10Z", d.soft(c), INK, 4)
    d.oval(34, 48, 10, 12, INK)
    d.oval(66, 48, 10, 12, INK)
    d.path("M50 60 L44 70 L56 70Z M42 78 L42 88 M50 78 L50 88 M58 78 L58 88", INK, INK, 3)


def eye(d, c, s):
    d.path("M6 50 C26 18 74 18 94 50 C74 82 26 82 6 50Z", "#ffffff", INK, 4)
    d.circle(50, 50, 21, d.soft(c), INK, 3)
    d.circle(50, 50, 9, INK, None)
    d.circle(57, 42, 5, "#ffffff", None)


def gear(d, c, s):
    d.path(star_path(50, 50, 45, 0.78, 10), d.soft(c), INK, 4)
    d.circle(50, 50, 16, s, INK, 4)


def hourglass(d, c, s):
    d.path("M24 16 L76 16 C76 40 60 44 56 50 C60 56 76 60 76 84 L24 84 C24 60 40 56 44 50 C40 44 24 40 24 16Z", "#e9f3ff", INK, 4)
    d.path("M32 32 L68 32 C64 42 54 44 50 50 C46 44 36 42 32 32Z M30 82 C32 66 46 68 50 62 C54 68 68 66 70 82Z", c, None)
    d.box(16, 8, 68, 12, 5, s, INK, 4)
    d.box(16, 80, 68, 12, 5, s, INK, 4)


def ring(d, c, s):
    d.circle(50, 60, 27, None, INK, 18)
    d.circle(50, 60, 27, None, c, 10)
    d.path("M34 20 L66 20 L74 32 L50 50 L26 32Z", d.soft(s), INK, 4)


def amulet(d, c, s):
    d.path("M16 10 C18 40 36 50 50 54 C64 50 82 40 84 10", None, INK, 10)
    d.path("M16 10 C18 40 36 50 50 54 C64 50 82 40 84 10", None, c, 5)
    d.path(ring_path(50, 68, 24, 6), d.soft(c), INK, 4)
    d.circle(50, 68, 12, d.soft(s), INK, 3)


def helmet(d, c, s):
    d.path("M14 84 C6 30 30 12 54 12 C82 12 96 36 88 84 L66 84 L66 56 L40 56 L40 84Z", d.soft(c), INK, 4)
    d.path("M50 14 L50 56 M18 52 L40 56 M66 56 L88 52", None, s, 5)


def armour(d, c, s):
    d.path("M28 12 L42 18 L58 18 L72 12 L92 28 L84 48 L76 46 L76 88 L24 88 L24 46 L16 48 L8 28Z", d.soft(c), INK, 4)
    d.path("M42 18 L50 32 L58 18 M50 32 L50 88 M26 62 L74 62", None, s, 4)


def greaves(d, c, s):
    for mirror in ("", "translate(100 0) scale(-1 1)"):
        leg = Drawing()
        leg.path("M12 30 L44 30 L42 92 L18 92 C18 70 8 54 12 30Z", leg.soft(c), INK, 4)
        leg.path("M8 10 L46 10 L46 30 L28 40 L8 30Z", leg.soft(shade(c, 1.15)), INK, 4)
        leg.path("M29 46 L30 82", None, s, 5)
        d.add(leg, mirror)


def boots(d, c, s):
    d.path("M30 10 L58 10 L58 56 C70 62 88 64 88 78 L88 88 L28 88Z", d.soft(c), INK, 4)
    d.path("M30 24 L58 24 M28 80 L88 80", None, s, 6)


def crown(d, c, s):
    d.path("M12 80 L8 28 L32 48 L50 14 L68 48 L92 28 L88 80Z", d.soft(c), INK, 4)
    d.path("M14 70 L86 70", None, shade(c, 0.6), 4)
    d.circle(50, 58, 7, s, INK, 3)


def trophy(d, c, s):
    d.path("M26 20 C4 16 8 50 32 50 M74 20 C96 16 92 50 68 50", None, INK, 11)
    d.path("M26 20 C4 16 8 50 32 50 M74 20 C96 16 92 50 68 50", None, c, 5)
    d.path("M24 10 L76 10 C78 42 66 60 56 62 L56 74 L70 76 L70 90 L30 90 L30 76 L44 74 L44 62 C34 60 22 42 24 10Z", d.soft(c), INK, 4)
    d.path(star_path(50, 34, 12), s, None)


def flag(d, c, s):
    d.path("M22 8 L22 94", None, INK, 11)
    d.path("M22 8 L22 94", None, "#8a6242", 5)
    d.path("M26 14 C44 4 58 26 88 14 L78 36 L88 58 C60 68 44 48 26 58Z", d.soft(c), INK, 4)
    d.path(star_path(54, 37, 11), s, None)


def mail(d, c, s):
    d.box(8, 22, 84, 58, 8, d.soft(c), INK, 4)
    d.path("M10 28 L50 58 L90 28", None, INK, 4)
    d.circle(50, 58, 9, s, INK, 3)


def chat(d, c, s):
    d.path("M16 14 L84 14 C90 14 92 18 92 24 L92 60 C92 66 88 70 82 70 L48 70 L26 90 L30 70 L18 70 C12 70 8 66 8 60 L8 24 C8 18 10 14 16 14Z",
           d.soft(c), INK, 4)
    for x in (30, 50, 70):
        d.circle(x, 42, 5.5, s, None)


def tasks(d, c, s):
    d.box(18, 14, 64, 78, 8, d.soft(c), INK, 4)
    d.box(34, 6, 32, 16, 6, s, INK, 4)
    for y in (38, 56, 74):
        d.path(f"M28 {y} L33 {y+5} L41 {y-5}", None, "#2bb3a3", 5)
        d.path(f"M50 {y} L72 {y}", None, shade(c, 0.5), 5)


def bag(d, c, s):
    d.path("M34 30 C30 4 70 4 66 30", None, INK, 10)
    d.path("M34 30 C30 4 70 4 66 30", None, s, 5)
    d.path("M18 30 L82 30 C92 54 94 78 84 90 L16 90 C6 78 8 54 18 30Z", d.soft(c), INK, 4)
    d.path("M30 50 L70 50 L70 66 C70 72 30 72 30 66Z", shade(c, 0.8), INK, 3)
    d.box(44, 46, 12, 14, 3, s, INK, 3)


def shop(d, c, s):
    d.box(16, 44, 68, 44, 3, "#fbf0d6", INK, 4)
    d.box(42, 56, 18, 32, 2, "#8a6242", INK, 3)
    d.path("M14 14 L86 14 L94 42 L6 42Z", d.soft(c), INK, 4)
    d.path("M32 14 L28 42 M50 14 L50 42 M68 14 L72 42", None, s, 8)
    d.path("M6 42 C8 54 26 54 28 42 C30 54 48 54 50 42 C52 54 70 54 72 42 C74 54 92 54 94 42", s, INK, 3.5)


def people(d, c, s):
    for x, y, r, colour in ((30, 38, 13, shade(c, 0.8)), (70, 38, 13, shade(c, 0.8)), (50, 34, 17, c)):
        d.path(f"M{x-r*1.5} 86 C{x-r*1.5} {y+r*1.4} {x+r*1.5} {y+r*1.4} {x+r*1.5} 86Z", d.soft(colour), INK, 4)
        d.circle(x, y, r, s, INK, 4)


def tower(d, c, s):
    d.path("M28 90 L32 34 L68 34 L72 90Z", d.soft(c), INK, 4)
    d.path("M24 34 L24 18 L36 18 L36 26 L44 26 L44 18 L56 18 L56 26 L64 26 L64 18 L76 18 L76 34Z", d.soft(c), INK, 4)
    d.path("M42 90 L42 72 C42 62 58 62 58 72 L58 90Z", INK)
    d.path("M46 44 L54 44 L54 56 L46 56Z", s, INK, 3)


def chart(d, c, s):
    for x, h, colour in ((12, 34, shade(c, 0.8)), (38, 62, c), (64, 46, shade(c, 0.9))):
        d.box(x, 88 - h, 24, h, 4, d.soft(colour), INK, 4)
    d.path(star_path(50, 15, 12), s, INK, 2.5)


def lock(d, c, s):
    d.path("M30 46 L30 30 C30 6 70 6 70 30 L70 46", None, INK, 14)
    d.path("M30 46 L30 30 C30 6 70 6 70 30 L70 46", None, "#cfd8ea", 7)
    d.box(18, 44, 64, 46, 9, d.soft(c), INK, 4)
    d.circle(50, 62, 7, INK, None)
    d.path("M50 62 L50 76", None, INK, 6)


def back(d, c, s):
    d.path("M58 16 L24 50 L58 84 M26 50 L84 50", None, INK, 20)
    d.path("M58 16 L24 50 L58 84 M26 50 L84 50", None, c, 11)


def cross(d, c, s):
    d.path("M22 22 L78 78 M78 22 L22 78", None, INK, 22)
    d.path("M22 22 L78 78 M78 22 L22 78", None, c, 12)


def check(d, c, s):
    d.path("M14 54 L40 80 L86 24", None, INK, 22)
    d.path("M14 54 L40 80 L86 24", None, c, 12)


def play(d, c, s):
    d.path("M24 12 L86 50 L24 88Z", d.soft(c), INK, 5)


def pause(d, c, s):
    d.box(20, 14, 22, 72, 6, d.soft(c), INK, 4)
    d.box(58, 14, 22, 72, 6, d.soft(c), INK, 4)


def turn(d, c, s):
    path = "M82 44 C78 14 34 8 18 34 M18 56 C22 86 66 92 82 66"
    d.path(path, None, INK, 17)
    d.path("M84 22 L84 48 L58 48Z M16 78 L16 52 L42 52Z", c, INK, 4)
    d.path(path, None, c, 9)


def info(d, c, s):
    d.circle(50, 50, 40, d.soft(c), INK, 4)
    d.path("M50 46 L50 72", None, s, 11)
    d.circle(50, 29, 6.5, s, None)


def ban(d, c, s):
    d.circle(50, 50, 34, None, INK, 20)
    d.path("M27 27 L73 73", None, INK, 18)
    d.circle(50, 50, 34, None, c, 11)
    d.path("M27 27 L73 73", None, c, 10)


def swirl(d, c, s):
    path = "M50 50 C58 40 70 52 60 64 C46 78 24 64 30 42 C38 16 76 16 86 44"
    d.path(path, None, INK, 15)
    d.path(path, None, c, 8)


def feather(d, c, s):
    d.path("M14 90 C18 40 46 8 90 8 C92 46 62 76 30 74Z", d.soft(c), INK, 4)
    d.path("M12 92 C34 62 54 42 80 18 M44 54 L42 36 M56 42 L74 44", None, shade(c, 0.6), 3)


def cap(d, c, s):
    d.path("M50 16 L96 38 L50 60 L4 38Z", d.soft(c), INK, 4)
    d.path("M24 50 L24 72 C36 86 64 86 76 72 L76 50 L50 62Z", d.soft(shade(c, 0.8)), INK, 4)
    d.path("M90 40 L90 70", None, s, 5)
    d.circle(90, 74, 6, s, INK, 3)


def balloon(d, c, s):
    d.path("M50 78 C44 84 56 88 48 98", None, "#f7f3e8", 3)
    d.path("M50 6 C78 6 84 32 76 50 C70 66 58 74 50 76 C42 74 30 66 24 50 C16 32 22 6 50 6Z", d.soft(c), INK, 4)
    d.path("M34 24 C36 18 42 16 46 16", None, "#ffffff", 6, 0.8)
    d.path("M44 82 L50 74 L56 82Z", c, INK, 3)


def anvil(d, c, s):
    d.path("M6 28 L30 24 L92 24 C90 42 74 46 64 48 L64 66 L78 74 L78 88 L26 88 L26 74 L40 66 L40 48 C24 48 10 40 6 28Z", d.soft(c), INK, 4)
    d.path("M52 14 L60 4 M66 16 L78 8 M40 14 L32 6", None, s, 5)


def ticket(d, c, s):
    d.path("M8 26 L92 26 L92 42 C82 42 82 58 92 58 L92 74 L8 74 L8 58 C18 58 18 42 8 42Z", d.soft(c), INK, 4)
    d.path(star_path(50, 51, 16), s, INK, 2.5)


def tiles(d, c, s):
    for x, y, fill in ((12, 12, c), (54, 12, s), (12, 54, s), (54, 54, c)):
        d.box(x, y, 34, 34, 9, d.soft(fill), INK, 4)


def circle(d, c, s):
    d.circle(50, 50, 40, None, c, 5)
    d.circle(50, 50, 30, None, c, 2.5)
    d.path(ring_path(50, 50, 30, 3), None, c, 3.5)
    d.path(ring_path(50, 50, 30, 3, 90), None, c, 3.5)
    d.circle(50, 50, 9, s, c, 3)


# The signs that templates show by themselves; the others only appear inside pictures.
ON_SCREENS = """anvil back bag balloon ban bolt book boots chart chat check chest claw cross crossed crown diamond eye fist flag
gem gift heart helmet hourglass info leaf lock mail pause people play plus potion scroll shield shop skull star sun swirl sword
tasks ticket tiles tower trophy turn""".split()


def draw(name, colour="#f2c14e", second="#f7f3e8"):
    drawing = Drawing()
    globals()[name](drawing, colour, second)
    return drawing


def tile(name, ground, colour="#f7f3e8", second="#f2c14e"):
    """A sign on a rounded coloured ground: skills, emblems, buffs."""
    d = Drawing()
    d.box(3, 3, 94, 94, 20, d.gradient(shade(ground, 1.35), shade(ground, 0.6)), INK, 5)
    d.box(8, 8, 84, 84, 15, None, shade(ground, 1.7), 2, 0.5)
    d.add(draw(name, colour, second), "translate(16 16) scale(0.68)")
    return d
