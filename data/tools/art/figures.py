"""The people of the game: big heads, small bodies, turned a little to the right. A figure is drawn in parts that the
battle moves apart from one another (back, body, head, arm), all in one coordinate system 200 wide and 230 high."""
from dataclasses import dataclass, field

from .shapes import INK, Drawing, shade

HEAD = (100, 78)
HAND = (143, 153)  # the one that holds the weapon


@dataclass
class Look:
    hair: str = "short"          # a function hair_… below
    hair_colour: str = "#5a3a2a"
    skin: str = "#f6d2b4"
    eyes: str = "#3f7fd0"
    dress: str = "coat"          # a function dress_… below
    main: str = "#3f5fb0"        # colours of the clothes
    second: str = "#f2c14e"
    weapon: str = "sword"        # a function weapon_… below
    steel: str = "#cfd8ea"
    extra: list = field(default_factory=list)  # functions extra_… below
    mood: str = "calm"           # calm, bold, sly, kind, stern; in stories also glad, surprised, sad, cross


# --- Heads ---

def face(d, look):
    x, y = HEAD
    d.oval(x - 31, y + 10, 8, 10, look.skin)                      # ear
    d.path(f"M{x-36} {y-6} C{x-38} {y-44} {x+40} {y-44} {x+39} {y-2} C{x+40} {y+22} {x+22} {y+39} {x+4} {y+39} "
           f"C{x-18} {y+39} {x-35} {y+22} {x-36} {y-6}Z", d.gradient(look.skin, shade(look.skin, 0.9)))
    for cx, rx in ((x - 7, 8), (x + 22, 7.4)):                    # eyes
        if look.mood == "glad":
            d.path(f"M{cx-rx} {y+12} Q{cx} {y-2} {cx+rx} {y+12}", None, INK, 3.6)
            continue
        pupil = 0.7 if look.mood == "surprised" else 1
        d.oval(cx, y + 8, rx, 11.5, "#ffffff", INK, 2)
        d.oval(cx + 1.4, y + 9.5, rx * 0.74 * pupil, 9 * pupil, look.eyes, None)
        d.oval(cx + 1.6, y + 11, rx * 0.42 * pupil, 5.6 * pupil, INK, None)
        d.circle(cx + 4, y + 5, 2.7, "#ffffff", None)
        d.path(f"M{cx-rx-1} {y+2} Q{cx} {y-7} {cx+rx+1} {y+1}", None, INK, 3.4)
        if look.mood in ("sad", "cross"):                         # lids, sinking outwards or inwards
            tilt = 3 if (look.mood == "cross") == (cx < x) else -3
            lid = f"M{cx-rx-1} {y+4-tilt} L{cx+rx+1} {y+4+tilt}"
            d.path(f"{lid} L{cx+rx+3} {y-6} L{cx-rx-3} {y-6} L{cx-rx-3} {y+4-tilt}Z", shade(look.skin, 0.96), None)
            d.path(lid, None, INK, 3.4)
    slant = {"calm": 0, "bold": 4, "sly": 3, "kind": -3, "stern": 5, "glad": -2, "surprised": -4, "sad": -5, "cross": 7}[look.mood]
    brow = shade(look.hair_colour, 0.7)
    d.path(f"M{x-15} {y-11-slant*0.6} L{x} {y-11+slant}", None, brow, 3.6)
    d.path(f"M{x+16} {y-11+slant} L{x+29} {y-11-slant*0.6}", None, brow, 3.6)
    mouth = {"calm": "q5 3 10 0", "bold": "q6 8 12 0", "sly": "q7 5 12 -3", "kind": "q6 6 11 0", "stern": "q5 -2 10 0",
             "glad": "l-2 -2 h15 q-2 9 -8 9 q-4 0 -5 -7Z", "surprised": "a4.5 5.5 0 1 1 0 2Z", "sad": "m0 3 q5 -5 10 0", "cross": "m-1 3 q6 -6 12 0"}
    d.path(f"M{x+5} {y+27} {mouth[look.mood]}", "#b8484a" if mouth[look.mood].endswith("Z") else None, shade(look.skin, 0.45), 2.8)
    d.oval(x - 17, y + 21, 6, 3.4, "#ef8f7d", None, 0, 0.45)
    d.oval(x + 30, y + 21, 4.6, 3.2, "#ef8f7d", None, 0, 0.45)


def strands(d, colour, *paths):
    for path in paths:
        d.path(path, None, shade(colour, 0.66), 2, 0.8)


CAP = "M58 78 C50 22 150 18 145 76 "  # the outline of the skull, left to right


def hair_short(back, front, look):
    c = look.hair_colour
    back.path("M60 92 C46 60 60 34 100 32 C142 32 152 62 142 92 C130 104 74 106 60 92Z", back.soft(c))
    front.path(CAP + "C138 62 128 56 120 54 C122 62 118 66 112 68 C108 60 98 56 90 54 C90 64 80 72 68 74 "
               "C68 84 66 92 63 97 C58 92 57 86 58 78Z", front.soft(c))
    strands(front, c, "M84 42 Q74 52 70 62", "M112 38 Q124 42 130 52")


def hair_spiky(back, front, look):
    c = look.hair_colour
    back.path("M60 96 L44 88 L54 76 L40 62 L56 56 L50 36 L68 40 L140 50 L146 92 C130 104 74 106 60 96Z", back.soft(c))
    front.path("M58 80 L48 66 L60 60 L52 40 L70 44 L74 22 L90 36 L106 16 L114 34 L134 24 L132 42 L152 46 L142 58 "
               "L148 74 L136 66 L128 54 L118 68 L108 54 L96 70 L86 56 L72 74 L64 94Z", front.soft(c))
    strands(front, c, "M84 42 L78 54", "M108 34 L106 46", "M128 40 L126 50")


def hair_long(back, front, look):
    c = look.hair_colour
    back.path("M60 60 C42 96 44 140 52 168 C64 176 80 172 88 166 L124 162 C134 166 146 164 150 156 "
              "C156 120 152 84 142 58Z", back.soft(c))
    strands(back, c, "M58 110 Q58 140 64 166", "M144 104 Q146 132 142 158")
    front.path(CAP + "C140 60 130 50 116 46 C108 58 90 68 72 70 C66 84 66 100 62 112 C54 102 55 88 58 78Z", front.soft(c))
    strands(front, c, "M112 36 Q100 50 82 58", "M122 40 Q134 48 140 62")


def hair_bob(back, front, look):
    c = look.hair_colour
    back.path("M58 56 C44 82 44 108 52 126 C70 134 132 134 148 122 C156 104 154 78 142 56Z", back.soft(c))
    front.path(CAP + "C140 66 136 62 132 60 L128 68 L118 58 L110 70 L98 58 L88 71 L78 62 L68 76 "
               "C67 96 66 108 62 118 C52 104 54 90 58 78Z", front.soft(c))
    strands(front, c, "M90 34 Q80 44 78 56", "M112 32 Q118 44 118 54")


def hair_tails(back, front, look):
    c = look.hair_colour
    for side in (1, -1):
        x = 100 - 44 * side
        back.path(f"M{x} 58 C{x-34*side} 64 {x-38*side} 110 {x-22*side} 146 C{x-8*side} 132 {x+4*side} 100 {x+6*side} 70Z",
                  back.soft(c))
    hair_short(back, front, look)
    for x in (56, 146):
        front.circle(x, 58, 7, look.second)


def hair_ponytail(back, front, look):
    c = look.hair_colour
    back.path("M64 44 C28 34 18 82 30 132 C44 122 52 96 62 70Z", back.soft(c))
    strands(back, c, "M50 54 Q32 80 34 116")
    hair_long_front(front, c)
    front.circle(62, 46, 7, look.second)


def hair_long_front(front, c):
    front.path(CAP + "C142 62 134 50 122 46 C112 60 94 66 76 66 C70 78 67 88 64 96 C56 92 56 86 58 78Z", front.soft(c))
    strands(front, c, "M116 36 Q102 50 84 56")


def hair_bun(back, front, look):
    back.circle(78, 30, 17, back.soft(look.hair_colour))
    back.path("M60 92 C46 60 60 34 100 32 C142 32 152 62 142 92 C130 104 74 106 60 92Z", back.soft(look.hair_colour))
    hair_long_front(front, look.hair_colour)
    front.path("M66 42 L94 26", None, look.second, 4)


def hair_curly(back, front, look):
    c = look.hair_colour
    for x, y, r in ((56, 96, 15), (48, 76, 16), (52, 54, 17), (148, 92, 13), (152, 72, 14)):
        back.circle(x, y, r, back.soft(c))
    for x, y, r in ((64, 46, 17), (82, 34, 18), (104, 30, 19), (126, 37, 17), (141, 52, 14), (66, 66, 12)):
        front.circle(x, y, r, front.soft(c))
    front.path("M62 52 C80 38 124 34 142 56 L132 60 C112 48 88 50 70 66Z", c, None)


def hair_bald(back, front, look):
    front.path("M76 46 Q92 38 108 40", None, "#ffffff", 4, 0.5)


def hair_hood(back, front, look):
    c = look.main
    back.path("M56 110 C34 60 56 22 104 22 C154 24 164 70 148 110Z", back.soft(shade(c, 0.7)))
    front.path("M64 118 C38 66 52 18 104 18 C158 20 166 72 144 112 C150 72 134 46 104 46 C74 46 58 74 72 114Z",
               front.soft(c))
    front.path("M70 112 C60 74 74 48 104 48 C132 48 148 72 142 108", None, look.second, 3)
    front.path("M72 62 C86 48 116 46 132 60 L124 68 L112 58 L100 69 L88 60 L78 72Z", front.soft(look.hair_colour))


def hair_helmet(back, front, look):
    c = look.steel
    back.path("M60 104 C46 60 60 32 100 32 C142 32 154 62 144 104Z", back.soft(shade(c, 0.7)))
    front.path("M57 84 C44 20 154 12 148 80 L136 76 C132 64 122 60 104 60 C86 60 74 66 70 80 L70 108 L58 102Z",
               front.soft(c))
    front.path("M100 22 C88 0 46 4 36 36 C56 24 78 26 96 32Z", front.soft(look.second))
    front.path("M62 66 Q100 44 144 62", None, shade(c, 0.6), 2.5)


def hair_hat(back, front, look):
    hair_long(back, front, look)
    front.path("M32 54 C60 34 146 30 172 48 C150 62 62 70 32 54Z", front.soft(look.main))
    front.path("M62 48 C66 20 70 -4 112 -16 C108 -4 128 12 140 42 C116 52 84 54 62 48Z", front.soft(look.main))
    front.path("M62 47 C84 54 116 52 140 41 L138 33 C116 43 86 45 63 39Z", look.second)


# --- Clothes (with the legs) ---

def boots(d, colour, leg, spread=15):
    for x in (100 - spread, 100 + spread):
        d.path(f"M{x-9} 168 L{x-9} 196 L{x+9} 196 L{x+9} 168Z", d.soft(leg))
        d.path(f"M{x-10} 190 L{x+9} 190 C{x+10} 198 {x+20} 198 {x+20} 209 L{x-10} 209Z", d.soft(colour))


def dress_coat(d, look):
    boots(d, shade(look.main, 0.5), shade(look.main, 0.66))
    d.path("M74 118 C80 112 120 112 126 118 C132 138 136 162 138 184 C114 192 86 192 62 184 C66 160 68 138 74 118Z",
           d.soft(look.main))
    d.path("M92 114 L100 132 L110 114 L106 112 L96 112Z", "#fbf6ea", INK, 2)
    d.path("M100 132 L101 188", None, shade(look.main, 0.6), 2.5)
    d.path("M64 181 Q100 194 137 181", None, look.second, 4)
    d.path("M70 150 Q100 158 131 150", None, shade(look.main, 0.5), 6)
    d.box(95, 148, 12, 10, 2, look.second, INK, 2)


def dress_robe(d, look):
    boots(d, shade(look.main, 0.45), shade(look.main, 0.6), 12)
    d.path("M76 118 C84 110 118 110 124 118 C134 146 146 178 150 200 C118 210 80 210 50 200 C54 176 66 144 76 118Z",
           d.soft(look.main))
    d.path("M94 113 C96 140 92 176 88 206 L114 206 C110 176 106 140 108 113Z", d.soft(look.second), INK, 2.5)
    d.path("M52 197 C80 207 120 207 149 197", None, shade(look.second, 1.2), 3.5)


def dress_armour(d, look):
    boots(d, look.steel, shade(look.main, 0.6), 17)
    d.path("M70 156 L132 156 L140 182 L118 186 L100 178 L82 186 L60 182Z", d.soft(look.main))
    d.path("M72 120 C80 110 120 110 128 120 C134 134 130 150 126 160 L76 160 C70 148 68 134 72 120Z", d.soft(look.steel))
    d.path("M100 114 L100 158 M78 140 Q100 150 124 140", None, shade(look.steel, 0.6), 2.5)
    d.path("M92 126 L100 118 L108 126 L100 138Z", look.second, INK, 2)
    d.oval(126, 124, 13, 11, d.soft(look.steel))


def dress_tunic(d, look):
    boots(d, "#6b4a35", shade(look.second, 0.55), 14)
    d.path("M76 118 C84 112 118 112 124 118 C130 138 132 156 136 176 L64 176 C68 154 70 138 76 118Z", d.soft(look.main))
    d.path("M66 170 L134 170 L136 178 L62 178Z", look.second, INK, 2)
    d.path("M72 148 L129 148 L130 156 L70 156Z", "#6b4a35", INK, 2)
    d.path("M80 118 L120 150", None, shade(look.second, 0.9), 5)


def dress_gown(d, look):
    boots(d, look.second, look.skin, 12)
    d.path("M82 116 C90 122 112 122 119 116 L122 146 C140 164 150 182 148 192 C136 200 126 190 116 198 "
           "C106 190 94 190 84 198 C74 190 62 200 52 192 C52 180 64 162 80 146Z", d.soft(look.main))
    d.path("M79 146 Q100 154 122 146", None, look.second, 6)
    d.path("M64 176 C80 168 92 176 100 170 C110 176 124 168 138 176", None, shade(look.main, 1.5), 2.5)
    d.circle(100, 124, 5, look.second, INK, 2)


# --- Weapons: drawn for a hand at (66, 154), pointing up and forward ---

def weapon_sword(d, look):
    d.path("M62 146 L116 92 L126 84 L122 96 L70 154Z", d.soft(look.steel))
    d.path("M68 148 L118 94", None, shade(look.steel, 0.7), 2)
    d.path("M56 138 L76 158", None, look.second, 7)
    d.path("M64 150 L54 160", None, "#6b4a35", 6)


def weapon_greatsword(d, look):
    d.path("M58 142 L112 74 L132 62 L128 84 L74 156Z", d.soft(look.steel))
    d.path("M68 148 L122 74", None, shade(look.steel, 0.65), 3)
    d.path("M50 134 L80 162", None, look.second, 9)
    d.path("M64 150 L48 168", None, "#6b4a35", 7)
    d.circle(47, 169, 6, look.second)


def weapon_staff(d, look):
    d.path("M44 206 L78 82", None, INK, 9)
    d.path("M44 206 L78 82", None, "#8a6242", 5)
    d.circle(81, 72, 15, d.gradient("#ffffff", look.steel, radial=True))
    d.path("M66 82 C58 66 68 52 82 50 M96 78 C104 66 98 56 92 52", None, look.second, 5)


def weapon_bow(d, look):
    d.path("M50 104 C96 112 104 168 62 204", None, INK, 9)
    d.path("M50 104 C96 112 104 168 62 204", None, look.second, 5)
    d.path("M50 104 L62 204", None, "#f7f3e8", 1.8)
    d.path("M46 158 L112 144", None, "#8a6242", 4)
    d.path("M108 137 L124 141 L111 151Z", look.steel, INK, 2)


def weapon_daggers(d, look):
    d.path("M64 150 L102 122 L108 126 L74 158Z", d.soft(look.steel))
    d.path("M62 144 L74 162", None, look.second, 6)
    d.path("M64 154 L54 160", None, "#6b4a35", 6)


def weapon_hammer(d, look):
    d.path("M52 180 L92 96", None, INK, 10)
    d.path("M52 180 L92 96", None, "#8a6242", 6)
    d.path("M72 70 L122 94 L110 120 L60 96Z", d.soft(look.steel))
    d.path("M82 78 L72 99 M110 91 L100 112", None, look.second, 4)


def weapon_spear(d, look):
    d.path("M34 196 L118 88", None, INK, 8)
    d.path("M34 196 L118 88", None, "#8a6242", 4)
    d.path("M112 84 L142 56 L128 96Z", d.soft(look.steel))
    d.path("M108 92 L120 102", None, look.second, 6)


def weapon_book(d, look):
    d.path("M44 142 L72 132 L100 142 L100 174 L72 166 L44 174Z", d.soft(look.second))
    d.path("M48 140 L72 131 L72 161 L48 169Z M96 140 L72 131 L72 161 L96 169Z", "#fbf6ea", INK, 2)
    d.path("M53 146 L67 141 M53 153 L67 148 M77 141 L91 146 M77 148 L91 153", None, "#a9b0d0", 2)
    d.path("M72 112 L76 121 L85 125 L76 129 L72 138 L68 129 L59 125 L68 121Z", look.steel, INK, 2)


def weapon_flask(d, look):
    d.path("M66 124 L66 138 C50 146 48 172 72 174 C96 172 94 146 80 138 L80 124Z", "#e8f2ff")
    d.path("M54 154 C62 148 80 160 91 153 C92 168 84 172 72 172 C60 172 54 166 54 154Z", look.steel, None)
    d.circle(68, 161, 3, "#ffffff", None, 0, 0.8)
    d.circle(78, 165, 2, "#ffffff", None, 0, 0.8)
    d.box(62, 117, 22, 9, 3, "#8a6242")


def weapon_fist(d, look):
    d.path("M52 142 L78 134 L92 146 L88 166 L62 172 L50 160Z", d.soft(look.steel))
    d.path("M84 140 L102 136 L92 150 L104 154 L88 160", look.second, INK, 2.5)


def weapon_shield(d, look):
    d.path("M40 126 C58 130 76 126 90 118 C100 150 92 184 68 196 C46 184 36 156 40 126Z", d.soft(look.steel))
    d.path("M50 136 C62 138 74 134 84 130 C90 152 84 174 68 184 C54 174 48 156 50 136Z", d.soft(look.main), INK, 2)
    d.path("M67 142 L71 154 L82 156 L73 163 L75 175 L67 168 L59 175 L61 163 L53 156 L64 154Z", look.second, INK, 2)


def weapon_scythe(d, look):
    d.path("M40 204 L92 78", None, INK, 9)
    d.path("M40 204 L92 78", None, shade(look.main, 0.6), 5)
    d.path("M86 88 C96 58 136 56 154 88 C136 76 112 78 96 98Z", d.soft(look.steel))


def weapon_none(d, look):
    pass


# --- Extras, drawn on the head or behind the body ---

def extra_glasses(parts, look):
    for x in (93, 122):
        parts["head"].circle(x, 87, 12, None, look.second, 3)
    parts["head"].path("M105 86 L110 86", None, look.second, 3)


def extra_beard(parts, look):
    c = look.hair_colour
    parts["head"].path("M70 96 C74 104 86 104 96 101 C106 97 116 97 124 101 C132 102 136 98 139 92 C142 118 126 136 106 138 "
                       "C84 136 70 116 70 96Z", parts["head"].soft(c))
    parts["head"].path("M101 108 q7 4 14 0", None, shade(c, 0.5), 3)


def extra_patch(parts, look):
    parts["head"].path("M66 66 L140 78", None, INK, 3)
    parts["head"].path("M114 76 L133 78 C134 94 126 100 121 99 C114 97 112 88 114 76Z", INK)


def extra_horns(parts, look):
    for d, path in ((parts["head"], "M70 48 C56 40 50 24 58 8 C66 18 76 26 86 36Z"),
                    (parts["head"], "M118 36 C128 26 138 18 148 10 C152 28 146 42 134 50Z")):
        d.path(path, d.soft(look.second))


def extra_ears(parts, look):
    for path, inner in (("M62 60 L52 14 L90 34Z", "M66 50 L60 26 L80 37Z"),
                        ("M118 34 L152 14 L142 60Z", "M126 37 L146 26 L139 50Z")):
        parts["head"].path(path, parts["head"].soft(look.hair_colour))
        parts["head"].path(inner, "#ef9f9d", None)


def extra_crown(parts, look):
    d = parts["head"]
    d.path("M66 42 L62 14 L82 28 L100 6 L118 26 L140 12 L138 40 C116 28 88 30 66 42Z", d.soft(look.second))
    d.circle(101, 24, 4.5, "#e4572e", INK, 2)


def extra_halo(parts, look):
    parts["back"].oval(100, 34, 46, 12, None, look.second, 6, 0.9)


def extra_cape(parts, look):
    d = parts["back"]
    d.path("M78 116 C46 140 34 176 30 204 C56 196 62 210 84 202 C100 210 112 200 126 204 L122 116Z", d.soft(look.second))


def extra_wings(parts, look):
    d = parts["back"]
    for path in ("M84 130 C50 90 16 92 4 104 C14 108 12 118 22 120 C16 130 28 136 34 134 C32 146 46 150 52 146 L84 146Z",
                 "M116 130 C150 92 182 92 196 104 C186 108 188 118 178 120 C184 130 172 136 166 134 C168 146 154 150 148 146 L116 146Z"):
        d.path(path, d.soft(look.second))


def extra_flower(parts, look):
    d = parts["head"]
    for x, y in ((0, -8), (8, -2), (5, 7), (-5, 7), (-8, -2)):
        d.circle(72 + x, 46 + y, 6, look.second, INK, 2)
    d.circle(72, 46, 5, "#fff3b0", INK, 2)


def extra_feather(parts, look):
    d = parts["head"]
    d.path("M62 50 C38 40 28 14 40 -8 C58 2 70 22 74 42Z", d.soft(look.second))
    d.path("M70 46 Q52 24 42 0", None, shade(look.second, 0.6), 2.5)


def extra_goggles(parts, look):
    d = parts["head"]
    d.path("M60 56 Q100 34 144 54", None, "#6b4a35", 9)
    for x in (92, 120):
        d.circle(x, 47, 12, d.gradient("#bff4ff", "#4aa7c9"), "#b98a3a", 5)


def draw(look):
    """The figure's parts, from back to front."""
    parts = {name: Drawing() for name in ("back", "body", "head", "arm")}
    head = Drawing()
    face(head, look)
    hair = Drawing()
    globals()["hair_" + look.hair](parts["back"], hair, look)
    parts["head"].add(head)
    parts["head"].add(hair)
    globals()["dress_" + look.dress](parts["body"], look)
    sleeve = look.steel if look.dress == "armour" else look.skin if look.dress == "gown" else \
        "#fbf6ea" if look.dress == "tunic" else look.main
    idle = "M82 120 C68 124 60 138 60 152 L72 156 C74 146 80 140 88 136Z"
    parts["body"].path(idle, parts["body"].soft(sleeve))
    parts["body"].circle(66, 157, 7.5, look.skin)
    weapon = Drawing()
    globals()["weapon_" + look.weapon](weapon, look)
    parts["arm"].add(weapon, f"translate({HAND[0] - 66} {HAND[1] - 154})")
    parts["arm"].path("M118 120 C132 122 142 134 146 148 L136 156 C130 146 122 142 112 138Z", parts["arm"].soft(sleeve))
    parts["arm"].circle(*HAND, 8, look.skin)
    for extra in look.extra:
        globals()["extra_" + extra](parts, look)
    return parts
