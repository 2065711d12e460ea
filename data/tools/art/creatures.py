"""The other side: creatures and constructs, drawn in the same parts and the same room as the people."""
from dataclasses import dataclass

from .shapes import INK, Drawing, shade


@dataclass
class Beast:
    kind: str = "slime"      # a function below
    colour: str = "#5dbb63"
    second: str = "#f2c14e"
    angry: bool = True


def eyes(d, places, colour="#ffe08a", angry=True, r=9):
    for x, y in places:
        d.oval(x, y, r, r * 1.15, "#ffffff", INK, 2.4)
        d.oval(x + r * 0.25, y + r * 0.15, r * 0.6, r * 0.8, colour, None)
        d.circle(x + r * 0.3, y + r * 0.2, r * 0.34, INK, None)
        d.circle(x + r * 0.5, y - r * 0.25, r * 0.2, "#ffffff", None)
        if angry:
            d.path(f"M{x-r-2} {y-r*1.5} L{x+r} {y-r*0.75}" if x == min(p[0] for p in places) else
                   f"M{x-r} {y-r*0.75} L{x+r+2} {y-r*1.5}", None, INK, 4)


def slime(p, b):
    d = p["body"]
    d.path("M30 204 C14 150 44 92 100 92 C156 92 186 150 170 204 C140 214 60 214 30 204Z", d.soft(b.colour))
    d.path("M52 150 C54 126 70 112 88 108", None, "#ffffff", 7, 0.55)
    d.circle(60, 180, 7, shade(b.colour, 1.5), None)
    d.circle(146, 176, 5, shade(b.colour, 1.5), None)
    eyes(d, ((96, 148), (134, 148)), b.second, b.angry, 12)
    d.path("M102 176 Q116 188 132 174 L126 186 L118 181 L110 186Z", INK)


def mushroom(p, b):
    d, h = p["body"], p["head"]
    d.path("M70 128 C64 160 58 190 66 206 C90 212 116 212 136 206 C144 188 136 160 130 128Z", d.soft("#f4e6cf"))
    eyes(d, ((96, 156), (124, 156)), b.second, b.angry, 9)
    d.path("M100 180 Q110 174 122 180", None, INK, 4)
    h.path("M26 132 C20 70 62 32 100 32 C140 32 182 70 174 132 C130 146 70 146 26 132Z", h.soft(b.colour))
    for x, y, r in ((62, 94, 13), (104, 66, 15), (146, 98, 12), (98, 114, 8)):
        h.oval(x, y, r, r * 0.85, "#fff6e4", INK, 2)


def bat(p, b):
    d = p["back"]
    for side in (-1, 1):
        x = lambda dx: 100 + side * dx
        d.path(f"M{x(20)} 118 C{x(44)} 70 {x(78)} 62 {x(98)} 76 C{x(86)} 88 {x(88)} 104 {x(92)} 118 C{x(78)} 112 {x(68)} 120 "
               f"{x(66)} 134 C{x(54)} 124 {x(42)} 130 {x(38)} 144 L{x(18)} 146Z", d.soft(shade(b.colour, 0.75)))
        d.path(f"M{x(24)} 120 L{x(92)} 80 M{x(28)} 130 L{x(66)} 130", None, shade(b.colour, 0.5), 2.5)
    d = p["body"]
    d.path("M64 96 L62 58 L84 76 L118 76 L140 58 L138 96 C148 136 128 166 102 166 C74 166 54 136 64 96Z", d.soft(b.colour))
    eyes(d, ((90, 112), (120, 112)), b.second, b.angry, 10)
    d.path("M88 138 Q104 148 122 136 L118 148 L113 141 L97 142 L92 149Z", "#ffffff", INK, 2.5)


def wolf(p, b):
    d, h, a = p["body"], p["head"], p["back"]
    a.path("M46 146 C16 142 2 118 10 94 C26 98 44 112 60 130Z", a.soft(b.colour))
    for x in (52, 82, 120, 140):
        d.path(f"M{x-9} 160 L{x-7} 208 L{x+13} 208 L{x+9} 160Z", d.soft(shade(b.colour, 0.75 if x in (82, 140) else 0.95)))
    d.path("M40 138 C50 118 120 112 146 126 C160 142 152 172 132 178 C100 186 66 184 48 176 C38 166 36 150 40 138Z", d.soft(b.colour))
    d.path("M64 176 C86 168 116 168 136 174", None, shade(b.colour, 1.6), 6)
    h.path("M98 110 L92 54 L114 76 L136 74 L152 50 L156 92 C178 100 192 110 194 120 C190 134 160 142 142 142 C116 142 100 128 98 110Z",
           h.soft(b.colour))
    h.path("M148 118 C166 112 184 114 193 120 C188 132 164 140 148 140 C140 132 140 124 148 118Z", shade(b.colour, 1.6), INK, 2)
    h.circle(191, 117, 5, INK)
    eyes(h, ((122, 102), (150, 102)), b.second, b.angry, 8)
    h.path("M154 132 L160 142 L166 131 M172 130 L177 138 L181 127", "#ffffff", INK, 2)


def golem(p, b):
    d, h, a = p["body"], p["head"], p["arm"]
    for x in (72, 122):
        d.path(f"M{x-18} 172 L{x+16} 172 L{x+20} 209 L{x-22} 209Z", d.soft(shade(b.colour, 0.8)))
    d.path("M44 108 L74 92 L134 92 L160 110 L152 160 L128 182 L74 182 L50 160Z", d.soft(b.colour))
    d.path("M60 120 L84 132 L78 156 M144 124 L128 138", None, shade(b.colour, 0.55), 3)
    d.circle(102, 136, 15, d.gradient("#ffffff", b.second, radial=True))
    d.path("M52 108 C26 112 20 140 24 168 L52 172 C54 150 58 138 64 126Z", d.soft(shade(b.colour, 0.9)))
    h.path("M74 50 L96 38 L128 42 L142 62 L136 94 L82 96 L70 78Z", h.soft(shade(b.colour, 1.1)))
    h.path("M86 66 L106 72 L104 80 L86 77Z M118 72 L134 64 L132 76 L118 80Z", b.second, INK, 2.5)
    a.path("M134 106 C166 104 180 128 178 150 C190 156 190 182 174 186 C156 190 144 180 146 164 C148 146 142 136 130 130Z", a.soft(b.colour))
    a.path("M154 168 L160 182 M166 166 L172 180", None, shade(b.colour, 0.55), 3)


def ghost(p, b):
    d = p["body"]
    d.path("M46 196 C30 120 54 62 102 62 C152 62 172 120 158 194 C150 186 142 186 136 200 C128 188 118 188 110 204 "
           "C100 188 92 188 84 202 C74 188 62 186 46 196Z", d.soft(b.colour))
    d.path("M66 112 C68 92 80 80 94 76", None, "#ffffff", 6, 0.6)
    eyes(d, ((96, 118), (130, 118)), b.second, b.angry, 12)
    d.oval(114, 150, 10, 13, INK)
    p["arm"].path("M140 130 C164 126 178 134 182 150 C170 148 158 154 140 152Z", p["arm"].soft(b.colour))


def imp(p, b):
    d, h, a = p["body"], p["head"], p["arm"]
    p["back"].path("M72 160 C36 176 24 150 32 130 L22 132 L36 112 L46 134 L38 132 C36 148 50 156 70 146Z", p["back"].soft(b.colour))
    for x in (84, 116):
        d.path(f"M{x-9} 170 L{x-9} 202 L{x+16} 209 L{x-12} 209 M{x-9} 170 L{x+9} 170 L{x+8} 200 L{x+18} 208 L{x-12} 208Z", d.soft(b.colour))
    d.path("M76 122 C92 114 112 114 126 122 C134 150 130 174 120 184 C104 188 92 188 80 182 C70 170 68 146 76 122Z", d.soft(b.colour))
    d.path("M86 140 C98 134 110 136 118 142 C120 162 112 174 102 176 C92 174 84 160 86 140Z", shade(b.colour, 1.5), None)
    h.path("M66 50 C54 40 52 20 60 8 C68 22 80 28 92 36Z M118 36 C130 28 140 20 146 6 C154 22 150 42 138 52Z", h.soft(b.second))
    h.path("M62 76 L36 62 L50 96 C56 118 80 128 104 128 C130 128 148 116 152 92 L168 58 L142 74 C140 46 124 34 102 34 C80 34 64 48 62 76Z", h.soft(b.colour))
    eyes(h, ((90, 82), (122, 82)), b.second, b.angry, 11)
    h.path("M84 106 Q106 120 132 102 L126 112 L120 109 L114 114 L106 111 L98 115 L93 110Z", "#ffffff", INK, 2.5)
    a.path("M118 126 C138 128 148 140 152 152 L142 158 C136 148 128 144 116 142Z", a.soft(b.colour))
    a.path("M120 196 L176 96", None, INK, 8)
    a.path("M120 196 L176 96", None, "#8a6242", 4)
    a.path("M160 100 L158 76 L170 90 L180 62 L184 92 L198 82 L186 108 Z", a.soft("#cfd8ea"))
    a.circle(147, 154, 8, b.colour)


def drake(p, b):
    d, h = p["body"], p["head"]
    w = p["back"]
    w.path("M84 120 C60 66 26 50 4 58 C14 70 12 86 18 96 C10 104 12 116 22 122 C22 132 34 140 44 138 C52 150 70 152 84 148Z", w.soft(b.second))
    w.path("M82 122 L8 60 M82 130 L18 98 M82 138 L24 122", None, shade(b.second, 0.6), 3)
    d.path("M62 150 C30 160 12 190 22 206 C36 204 58 196 74 186Z", d.soft(b.colour))
    for x in (84, 122):
        d.path(f"M{x-12} 172 L{x-14} 209 L{x+20} 209 L{x+12} 172Z", d.soft(shade(b.colour, 0.85)))
    d.path("M64 132 C72 108 126 104 138 128 C148 158 136 186 108 190 C76 192 56 166 64 132Z", d.soft(b.colour))
    d.path("M98 122 C124 120 134 134 134 152 C130 174 118 184 102 186 C92 166 90 142 98 122Z", shade(b.colour, 1.7), INK, 2)
    d.path("M100 138 L132 138 M98 154 L134 154 M100 170 L128 170", None, shade(b.colour, 1.1), 2.5)
    h.path("M74 40 L62 14 L90 30 M104 28 L108 4 L124 30", h.soft(b.second))
    h.path("M72 78 C66 44 98 26 126 36 C146 44 152 58 168 66 C184 72 188 84 182 96 C166 108 138 112 116 112 C90 112 74 100 72 78Z", h.soft(b.colour))
    eyes(h, ((122, 66),), b.second, b.angry, 11)
    h.circle(174, 78, 3, INK)
    h.path("M126 98 C146 102 168 98 182 92 L176 104 L168 98 L160 108 L152 101 L144 110 L136 101Z", "#ffffff", INK, 2.5)


def automaton(p, b):
    d, h, a = p["body"], p["head"], p["arm"]
    for x in (84, 118):
        d.box(x - 7, 170, 14, 28, 3, d.soft("#8d97ad"))
        d.path(f"M{x-12} 196 L{x+10} 196 L{x+20} 209 L{x-14} 209Z", d.soft(b.second))
    d.box(92, 96, 20, 24, 0, d.soft("#8d97ad"))
    d.path("M66 116 L136 116 L144 172 L58 172Z", d.soft(b.colour))
    d.circle(102, 144, 19, "#20244a")
    d.circle(102, 144, 12, d.gradient("#ffffff", "#5ad1e6", radial=True), b.second, 4)
    for x, y in ((70, 124), (130, 124), (66, 164), (136, 164)):
        d.circle(x, y, 3.4, b.second, INK, 1.6)
    d.path("M66 118 C46 122 42 140 46 158 L58 160 C58 146 62 138 70 134Z", d.soft("#8d97ad"))
    h.path("M102 36 L102 18", None, INK, 6)
    h.circle(102, 15, 7, "#e4572e")
    h.path("M66 46 C80 30 126 30 140 46 L144 100 L62 100Z", h.soft(b.colour))
    h.box(74, 56, 62, 26, 12, "#20244a")
    h.path("M86 62 L100 68 L86 74Z M124 62 L110 68 L124 74Z" if b.angry else "M84 66 L98 66 M112 66 L126 66", "#5ad1e6", "#5ad1e6", 4)
    h.path("M82 92 L124 92", None, shade(b.colour, 0.5), 5)
    a.path("M134 118 C152 122 158 136 156 150 L144 152 C144 142 140 136 130 134Z", a.soft("#8d97ad"))
    a.path("M138 150 C134 166 144 176 150 176 L152 166 L160 176 C170 168 170 154 162 148Z", a.soft(b.second))


def beetle(p, b):
    d, h = p["body"], p["head"]
    for x in (56, 88, 120):
        d.path(f"M{x} 176 L{x-14} 192 L{x-6} 209", None, INK, 8)
    d.path("M26 176 C22 118 62 92 104 96 C140 100 152 136 148 176 C120 190 56 190 26 176Z", d.soft(b.colour))
    d.path("M88 96 C74 120 70 156 74 184", None, shade(b.colour, 0.55), 3.5)
    for x, y in ((52, 140), (112, 130), (58, 166), (120, 160)):
        d.circle(x, y, 8, b.second, INK, 2)
    h.path("M140 138 C156 122 182 130 184 152 C184 174 162 184 142 176Z", h.soft(shade(b.colour, 0.6)))
    h.path("M174 132 C184 108 174 96 160 90 C166 104 160 114 158 128Z", h.soft(b.second))
    eyes(h, ((164, 152),), b.second, b.angry, 8)


def plant(p, b):
    d, h, a = p["body"], p["head"], p["arm"]
    d.path("M92 110 C84 144 86 168 82 196 L122 196 C114 168 112 144 114 112Z", d.soft("#4f9a52"))
    d.path("M84 196 C60 180 38 184 26 200 C50 212 150 212 180 200 C166 184 142 180 120 196Z", d.soft("#6b4a35"))
    d.path("M88 160 C60 136 40 146 32 160 C50 172 72 174 88 168Z", d.soft("#5dbb63"))
    a.path("M112 156 C134 128 160 132 176 150 C158 166 134 170 112 164Z", a.soft("#5dbb63"))
    for x, y in ((60, 50), (98, 28), (140, 46), (152, 90), (118, 114), (66, 104), (46, 78)):
        h.oval(x, y, 24, 22, h.soft(b.colour))
    h.circle(100, 74, 40, h.soft(b.second))
    eyes(h, ((92, 66), (120, 66)), "#e4572e", b.angry, 9)
    h.path("M78 86 Q102 112 130 84 L122 94 L115 90 L107 98 L99 93 L90 98 L86 90Z", "#ffffff", INK, 2.5)


def crystal(p, b):
    d = p["body"]
    d.path("M58 196 L40 150 L62 118 L86 150 L84 198Z M118 198 L120 148 L146 122 L164 154 L146 196Z", d.soft(shade(b.colour, 0.8)))
    d.path("M100 30 L140 84 L132 186 L100 206 L68 186 L60 84Z", d.soft(b.colour))
    d.path("M100 30 L100 206 M60 84 L100 98 L140 84", None, shade(b.colour, 1.6), 3)
    d.path("M72 92 L76 168", None, "#ffffff", 5, 0.6)
    eyes(d, ((88, 126), (116, 126)), b.second, b.angry, 10)


def draw(beast):
    """The creature's parts, from back to front."""
    parts = {name: Drawing() for name in ("back", "body", "head", "arm")}
    globals()[beast.kind](parts, beast)
    return parts


def ash_ball(p, b):
    d = p["body"]
    for i, (x, y, r) in enumerate(((62, 172, 34), (140, 174, 32), (100, 150, 58), (100, 184, 30))):
        d.circle(x, y, r, d.soft("#6a6878" if i != 2 else "#7c7a8a"))
    eyes(d, ((84, 146), (118, 146)), "#f7f3e8", False, 13)
    d.path("M92 176 q9 -7 18 0", None, INK, 4)


def cocoon(p, b):
    d = p["body"]
    d.path("M100 40 C150 52 160 160 128 204 C112 212 88 212 72 204 C40 160 50 52 100 40Z", d.gradient("#d9f6ff", "#6fb8e0"))
    d.path("M62 84 Q100 108 142 78 M54 124 Q100 150 148 118 M62 166 Q100 190 142 160", None, "#ffffff", 6, 0.7)


KINDS = ("slime", "mushroom", "bat", "wolf", "golem", "ghost", "imp", "drake", "automaton", "beetle", "plant", "crystal")
