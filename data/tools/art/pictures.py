"""Draws every picture, body and effect that the design tables name, each at the path of its entry.
Each family of pictures is one function below."""
import math
import sys
from dataclasses import fields, replace
from pathlib import Path

from . import alchemy, bodies, creatures, effects, figures, icons, scenes
from .files import DATA, put
from .shapes import INK, Drawing, mix, shade

NIGHT = "#171a33"


def parts_of(entry):
    """The parts of the person or creature that an entry describes."""
    beast = entry.get("beast") or SHAPES.get(entry.get("owner"))
    if beast:
        return creatures.draw(_made(creatures.Beast, entry, kind=beast))
    return figures.draw(look_of(entry))


def look_of(entry):
    number = entry["owner"]
    own = {"eyes": EYES[number % len(EYES)], "skin": SKINS[number * 7 // 3 % len(SKINS)]}
    return _made(figures.Look, {**own, **entry})


SHAPES = {1900: "ash_ball", 1901: "cocoon"}  # what buffs turn others into
EYES = ("#3f7fd0", "#3fa06a", "#a0623a", "#8a5ad0", "#d08a2a", "#2ba3a3", "#c0485a")
SKINS = ("#f6d2b4", "#f9dec6", "#e2b08a", "#f6d2b4", "#c98d66", "#f2c9a6")


def _made(record, entry, **more):
    known = {field.name for field in fields(record)}
    return record(**{key: value for key, value in entry.items() if key in known and key != "kind"} | more)


def whole(entry, only=("back", "body", "head", "arm")):
    figure = Drawing()
    for name, part in parts_of(entry).items():
        if name in only:
            figure.add(part)
    return figure


def bust(entry):
    """What a small portrait shows: no weapon and nothing on the back, and of a person in the smallest no body either."""
    entry = {**entry, "extra": [extra for extra in entry.get("extra", []) if extra not in ("cape", "wings")]}
    if entry.get("beast"):
        return whole(entry)
    return whole(entry, ("back", "head") if entry["family"] == "portrait bar" else ("back", "body", "head"))


def ground_of(entry):
    """The colour behind a figure: that of its talent, or of its own."""
    return {1: "#4a90e2", 2: "#e4572e", 3: "#a465e0"}.get(entry.get("category"), entry.get("main", entry.get("colour", "#565fa8")))


def save(drawing, entry, w, h, room=None, scale=1):
    """Writes a picture of w by h; `room` is the part of the drawing that it shows."""
    x, y, width, height = room or (0, 0, w, h)
    if room:
        inner, drawing = drawing, Drawing()
        drawing.add(inner, f"scale({w / width:.5g} {h / height:.5g}) translate({-x} {-y})")
    drawing.write(DATA / f"{entry['path']}.svg", 0, 0, w, h, scale)


# --- People and creatures ---

def body(entry):
    path = Path(entry["path"])
    name = f"Figure_{entry['owner']}"
    parts = bodies.write_parts(parts_of(entry), DATA / path.parent / "Parts", name)
    # What a buff puts in the place of a figure is a figure alone.
    make = bodies.figure_xml if entry["owner"] in SHAPES else bodies.body_xml
    put(DATA / f"{path}.xml", make(path.name, f"{path.parent}/Parts/{name}", parts, entry["enemy"], entry.get("size", 1.0)))


LONG_WEAPONS = {"greatsword": 8, "spear": 17, "scythe": 29}  # how far they reach beyond the others
HEAD_ROOM = {True: (0, 16, 200, 200), False: (24, -4, 152, 152)}


def portrait(entry):
    kind, beast = entry["family"].split()[1], bool(entry.get("beast"))
    if "owner" not in entry:
        return unknown_head(entry)
    figure = bust(entry) if kind in ("bar", "head", "profile") else whole(entry)
    colour = ground_of(entry)
    if kind == "bar":
        d = Drawing()
        d.box(2, 2, 92, 92, 26, d.gradient(shade(colour, 1.3), shade(colour, 0.6)), INK, 3)
        x, y, w, _ = HEAD_ROOM[beast]
        d.add(figure, f"translate(5 {4 if beast else 9}) scale({86 / w:.4g}) translate({-x} {-y})")
        d.box(3.5, 3.5, 89, 89, 25, None, "#f7f3e8", 5)
        save(d, entry, 96, 96)
    elif kind in ("head", "profile"):
        save(figure, entry, 128, 128, HEAD_ROOM[beast])
    elif kind == "card":
        save(figure, entry, 258, 364, (20, -36, 176, 248.3))
    elif kind in ("figure", "boss"):
        w, h = 560, 760 if kind == "figure" else 640
        d = Drawing()
        d.circle(w / 2, h * 0.5, 230, None, shade(colour, 1.5), 4, 0.5)
        d.circle(w / 2, h * 0.5, 200, None, shade(colour, 1.5), 2, 0.5)
        d.add(icons.draw("circle", shade(colour, 1.6), shade(colour, 1.2)), f"translate({w / 2 - 190} {h * 0.5 - 190}) scale(3.8)")
        d.oval(w / 2, h - 44, 190, 26, "#000000", None, 0, 0.25)
        # Who holds a long weapon stands further to the left and is a little smaller.
        far = LONG_WEAPONS.get(entry.get("weapon"), 0)
        k = min((h - 60) / 250, w / 2 / (100 + 0.6 * far))
        d.add(figure, f"translate({w / 2 - (104 + 0.4 * far) * k:.4g} {h - 42 - 209 * k:.4g}) scale({k:.4g})")
        save(d, entry, w, h)
    elif kind == "banner":
        d = Drawing()
        d.path("M0 30 L720 0 L720 190 L0 220Z", d.gradient(shade(colour, 0.55), shade(colour, 1.1), sideways=True), None)
        for i, y in enumerate((52, 84, 120, 150, 178)):
            d.path(f"M{(i * 137) % 260} {y} L{(i * 137) % 260 + 320} {y - 13}", None, "#ffffff", 4 - i % 3, 0.35)
        k = 3.1
        d.add(figure, f"translate({400 - 100 * k:.4g} {110 - 84 * k:.4g}) scale({k})")
        # What reaches beyond the strip is cut by its frame.
        d.path("M-900 -900 L1600 -900 L1600 -37 L720 0 L0 30 L-900 68Z M-900 182 L0 220 L720 190 L1600 153 L1600 1200 L-900 1200Z", NIGHT, None)
        save(d, {**entry, "path": entry["path"] + "_Picture"}, 720, 220)
        sides = "".join(f'<Motion name="{name}"><Track target="Body/Strip" of="x" keys="0:{start} 0.14:0 1.05:{-0.04 * start:g} 1.2:{-start}"/>'
                        '<Track target="Body/Strip" of="scale-y" keys="0:0.3 0.14:1.06 0.2:1"/></Motion>'
                        for name, start in (("Left", -760), ("Right", 760)))
        write_xml(entry, f'<Panel name="Body" w="0" h="0" scale="0.01"><Image name="Strip" sprite="{entry["path"]}_Picture" w="740" h="226"/></Panel>'
                  + sides, 'w="0" h="0" press="false"')


def unknown_head(entry):
    d = Drawing()
    d.path("M24 128 C24 92 44 88 50 82 C30 66 34 22 64 22 C94 22 98 66 78 82 C84 88 104 92 104 128Z", "#3a4180", INK, 3)
    d.path("M52 48 C54 36 76 36 76 50 C76 60 64 60 64 70", None, "#a9b0d0", 7)
    d.circle(64, 80, 4.4, "#a9b0d0", None)
    save(d, entry, 128, 128)


# --- Signs ---

def sign(entry):
    colour = entry.get("colour", "#f2c14e")
    save(icons.draw(entry["sign"], colour, entry.get("second", "#f7f3e8")), entry, 100, 100)


def skill_icon(entry):
    save(icons.tile(entry["sign"], entry["colour"]), entry, 100, 100)


BUFF_SIGNS = {"heal": "plus", "poison": "skull", "burning": "flame", "stun": "star", "quake": "fist", "silence": "ban", "shield": "shield",
              "buff": "crown", "swirl": "swirl", "aura": "sun", "debuff": "ban", "sleep": "moon", "freeze": "snow", "burst": "star"}


def buff_icon(entry):
    save(icons.tile(BUFF_SIGNS[entry["look"]], entry["colour"]), entry, 48, 48, (0, 0, 100, 100))


def arrow(entry):
    """A small sign with an arrow up or down: attributes that a buff changed."""
    up, d = entry["up"], Drawing()
    colour = "#5dbb63" if up else "#e4572e"
    d.add(icons.draw(entry["sign"], "#f7f3e8", "#a9b0d0"), "translate(2 10) scale(0.72)")
    d.path("M72 46 L96 74 L82 74 L82 98 L62 98 L62 74 L48 74Z" if up else "M72 98 L96 70 L82 70 L82 46 L62 46 L62 70 L48 70Z", colour, INK, 4)
    save(d, entry, 100, 100)


def gem_shape(entry):
    d, sides = Drawing(), entry["sides"]
    turn = -90 if sides % 2 else -90 + 180 / sides
    middle = 70 if sides == 3 else 60
    d.path(icons.ring_path(60, middle, 54, sides, turn), "#c9d2e8", INK, 5)
    d.path(icons.ring_path(60, middle, 30, sides, turn), "#f7f3e8", "#8e98dc", 4)
    save(d, entry, 120, 120)


def item(entry):
    """Signs of items; a chip of a hero shows its head on a shard, a blueprint what it is for, an orb its strength."""
    if "hair" in entry:
        d = Drawing()
        d.path(icons.ring_path(50, 50, 46, 6), d.soft(ground_of(entry)), INK, 4)
        x, y, w, _ = HEAD_ROOM[False]
        d.add(whole(entry, ("back", "head")), f"translate(14 12) scale({72 / w:.4g}) translate({-x} {-y})")
        d.path("M8 74 L92 74 L50 96Z", shade(ground_of(entry), 0.6), INK, 3)
        return save(d, entry, 100, 100)
    d = icons.draw(entry["sign"], entry["colour"])
    if "shows" in entry:
        d.add(icons.draw(entry["shows"], entry["colour"]), "translate(25 25) scale(0.5)")
    pips = entry.get("pips", 0)  # as on a die
    for x, y in ((34, 34), (66, 66), (66, 34), (34, 66), (34, 50), (66, 50))[:pips - pips % 2] + ((50, 50),) * (pips % 2):
        d.circle(x, y, 7.5, "#f7f3e8", INK, 2.5)
    save(d, entry, 100, 100)


def equipment(entry):
    if "weapon" not in entry:
        return sign(entry)
    d, look = Drawing(), figures.Look(weapon=entry["weapon"], main=entry["colour"], second=entry["second"])
    getattr(figures, "weapon_" + look.weapon)(d, look)
    room = {"staff": (0, 42, 168), "spear": (16, 48, 156), "scythe": (16, 50, 160), "bow": (14, 92, 122), "greatsword": (30, 56, 122),
            "hammer": (32, 62, 124), "sword": (40, 76, 94), "daggers": (46, 108, 70)}.get(look.weapon, (30, 108, 84))
    save(d, entry, 100, 100, (*room, room[2]))


def gem(entry):
    colour, sides, d = entry["colour"], entry["sides"], Drawing()
    turn = -90 if sides % 2 else -90 + 180 / sides
    d.path(icons.ring_path(50, 52, 45, sides, turn), d.soft(colour), INK, 4.5)
    d.path(icons.ring_path(50, 52, 26, sides, turn), mix(colour, "#ffffff", 0.5), shade(colour, 0.65), 2.5)
    for outer, inner in zip(*(icons.ring_path(50, 52, r, sides, turn).strip("MZ").split(" L") for r in (43, 26))):
        d.path(f"M{outer} L{inner}", None, shade(colour, 0.65), 2)
    d.path("M38 44 L48 36", None, "#ffffff", 5, 0.9)
    save(d, entry, 100, 100)


def gem_set(entry):
    d = Drawing()
    d.circle(50, 50, 44, d.gradient(shade(entry["colour"], 0.8), shade(entry["colour"], 0.4)), INK, 4)
    for i in range(6):
        x, y = icons.ring_path(50, 50, 29, 6).strip("MZ").split(" L")[i].split()
        d.circle(float(x), float(y), 9, d.soft(entry["colour"]), INK, 3)
    d.path(icons.star_path(50, 50, 16), "#f7f3e8", INK, 2.5)
    save(d, entry, 100, 100)


def emblem(entry):
    d = Drawing()
    d.path("M50 4 L88 16 L88 56 C86 76 70 88 50 96 C30 88 14 76 12 56 L12 16Z", d.soft(entry["colour"]), INK, 4)
    d.path("M50 13 L80 23 L80 55 C78 70 66 80 50 87 C34 80 22 70 20 55 L20 23Z", NIGHT, shade(entry["colour"], 1.5), 2.5)
    d.add(icons.draw(entry["sign"], shade(entry["colour"], 1.35), "#f7f3e8"), "translate(23 21) scale(0.54)")
    save(d, entry, 100, 100)


def division(entry):
    number, colour, d = entry["number"], entry["colour"], Drawing()
    wing = "M60 50 C40 26 14 24 2 32 C10 38 8 46 16 50 C12 58 22 64 28 64 C28 74 42 78 50 74Z"
    d.path(wing, d.soft(shade(colour, 1.2)), INK, 3.5)
    mirrored = Drawing()
    mirrored.path(wing, mirrored.soft(shade(colour, 1.2)), INK, 3.5)
    d.add(mirrored, "translate(160 0) scale(-1 1)")
    d.path("M80 8 L116 22 L116 62 C114 82 98 94 80 102 C62 94 46 82 44 62 L44 22Z", d.soft(colour), INK, 4)
    for i in range((number - 1) % 3 + 1):
        x = 80 + (i - (number - 1) % 3 / 2) * 20
        d.path(icons.star_path(x, 56, 11), "#fff3b0", INK, 2.5)
    save(d, entry, 160, 110)


# --- Effects, scenes and the rest ---

def strip(entry, w, h, more=None):
    """A wide cut out of a scene, darker to the left where words stand."""
    d, k = Drawing(), w / 720
    d.add(scenes.scene(scenes.kind_for(entry.get("scene") or SCENE_OF_BOARD[hash_of(entry["name"]) % len(SCENE_OF_BOARD)])),
          f"translate(0 {-(scenes.HORIZON + 30) * k + h:.4g}) scale({k:.4g})")
    d.box(0, 0, w, h, 0, d.gradient("#171a33", "#171a33"), None, 0, 0.25)
    if more:
        more(d)
    d.write(DATA / f"{entry['path']}.svg", 0, 0, w, h)


SCENE_OF_BOARD = ("hall", "city", "laboratory", "library", "night", "forest", "meadow")


def hash_of(text):
    """A number that is the same in every run."""
    return sum(ord(letter) * (i + 7) for i, letter in enumerate(text))


def title(entry):
    def gild(d):
        if entry.get("elite"):
            d.box(0, 0, 600, 180, 0, d.gradient("#7a1f3a", "#171a33"), None, 0, 0.45)
        if "boss" in entry:
            d.add(whole(entry["boss"]), "translate(24 -6) scale(0.85)")
    strip(entry, 600, 180, gild)


def board_icon(entry):
    signs = ("tasks", "potion", "drop", "book", "gear", "leaf", "key", "mail", "shield", "star")
    number = int(entry["path"].rsplit("_", 1)[1])
    entry["sign"], entry["colour"] = signs[(number - 1) % len(signs)], ("#5dbb63", "#4a90e2", "#a465e0", "#f08a24", "#e4572e")[(number - 1) % 5]
    skill_icon(entry)


KEEPER = figures.Look("bun", "#c9b4e0", main="#2c3263", second="#f7f3e8", dress="gown", weapon="book", eyes="#2bb3a3", extra=["glasses"], mood="kind")


def housekeeper(entry):
    """The academy's housekeeper: a head for each mood, and the figure."""
    mood = {"calm": "calm", "glad": "bold", "surprised": "kind", "sad": "stern", "pointing": "sly"}.get(entry["mood"], "kind")
    figure = Drawing()
    for part in figures.draw(replace(KEEPER, mood=mood)).values():
        figure.add(part)
    if "Head" in entry["path"]:
        save(figure, entry, 160, 160, (16, -8, 168, 168))
    else:
        save(figure, entry, 400, 480, (0, -20, 200, 240))


def bar_mark(entry):
    """What shows at a head on the action bar: a flash, or a ring that stays while a skill is coming."""
    name = entry["path"].rsplit("_", 1)[1]
    spark, colour = {"KnockBack": ("burst", "#f08a24"), "Break": ("claw", "#e4572e"), "Vanish": ("cloud", "#a9b0d0"),
                     "Special": ("ring", "#2bb3a3"), "Ultimate": ("ring", "#f2c14e")}[name]
    if name in ("Special", "Ultimate"):  # marks hang at the head's upper right corner
        return write_xml(entry, f'<Panel name="Ring" x="-16" y="-16" w="52" h="52" radius="26" border="5" border-color="{colour}"/>'
                         f'<Image name="Sign" sprite="{effects.SPARKS}/{spark}" x="-16" y="-16" w="54" h="54" tint="{colour}" blend="add"/>'
                         '<Motion name="Open" loop="true"><Track target="Sign" of="scale" keys="0:0.95 0.4:1.15 0.8:0.95"/></Motion>',
                         'w="0" h="0" press="false"')
    w, h = effects.SIZES[spark]
    k = 110 / max(w, h)
    write_xml(entry, f'<Image name="Flash" sprite="{effects.SPARKS}/{spark}" w="{w * k:.4g}" h="{h * k:.4g}" tint="{colour}" blend="add"/>'
              '<Motion name="Open"><Track target="Flash" of="scale" keys="0:0.6 0.25:1.15 0.6:1.25"/>'
              '<Track target="Flash" of="alpha" keys="0:0 0.1:1 0.35:1 0.6:0"/></Motion>', 'w="96" h="96" press="false"')


def ball_mark(entry):
    """The head of a ball of ash, in the place of the one that is hidden meanwhile."""
    head = entry["path"] + "_Head"
    portrait({"path": head, "family": "portrait bar", "owner": 1900, "beast": SHAPES[1900], "main": entry["colour"]})
    write_xml(entry, f'<Image name="Head" sprite="{head}" x="-16" y="-16" w="52" h="52"/>', 'w="0" h="0" press="false"')


def write_xml(entry, inside, looks):
    path = Path(entry["path"])
    put(DATA / f"{path}.xml", f'<Panel name="{path.name}" {looks}>\n  {inside}\n</Panel>\n'.replace("/><", "/>\n  <"))


def tower_box(entry):
    """A chest in layers: glow, ring, lower half and lid."""
    c, path = entry["colour"], entry["path"]
    low, lid = Drawing(), Drawing()
    low.box(14, 46, 72, 40, 6, low.soft(c), INK, 4)
    low.path("M28 48 L28 86 M72 48 L72 86", None, "#f2c14e", 6)
    lid.path("M14 48 C14 18 86 18 86 48Z", lid.soft(shade(c, 1.15)), INK, 4)
    lid.path("M28 28 L28 48 M72 28 L72 48", None, "#f2c14e", 6)
    lid.box(41, 38, 18, 20, 4, "#f2c14e", INK, 3)
    low.write(DATA / f"{path}_Bottom.svg", 0, 0, 100, 100)
    lid.write(DATA / f"{path}_Top.svg", 0, 0, 100, 100)
    write_xml(entry, f'<Image name="Effect" sprite="{effects.SPARKS}/glow" w="220" h="220" tint="{c}" blend="add"/>'
              f'<Image name="Huan" sprite="{effects.SPARKS}/seal" w="170" h="170" tint="{shade(c, 1.4)}"/>'
              f'<Image name="Bottom" sprite="{path}_Bottom" w="140" h="140"/><Image name="Top" sprite="{path}_Top" w="140" h="140"/>', 'w="180" h="180"')


def poster(entry):
    """The banner of an activity: its sign in rays of its colour at the right end, and room for words at the left."""
    colour, x, y = entry["colour"], 600, 120

    def show(d):
        d.box(0, 0, 720, 240, 0, d.gradient(NIGHT, shade(colour, 0.7), sideways=True), None, 0, 0.62)
        for turn in range(0, 360, 30):
            tips = (math.radians(turn + side) for side in (8, 22))
            ends = " ".join(f"L{x + 420 * math.cos(tip):.0f} {y + 420 * math.sin(tip):.0f}" for tip in tips)
            d.path(f"M{x} {y} {ends}Z", shade(colour, 1.7), None, 0, 0.1)
        for reach, strength in ((112, 0.16), (98, 0.22)):
            d.circle(x, y, reach, shade(colour, 1.6), None, 0, strength)
        d.circle(x, y, 84, d.gradient(shade(colour, 1.25), shade(colour, 0.55)), "#f2c14e", 5)
        d.add(icons.draw(entry["sign"], "#f7f3e8", "#f2c14e"), f"translate({x - 60} {y - 60}) scale(1.2)")
        for at_x, at_y, size in ((500, 44, 13), (694, 58, 9), (510, 186, 8), (682, 34, 5), (474, 96, 6)):
            d.path(icons.star_path(at_x, at_y, size, 0.35, 4), "#fff3b0", None)
    strip(entry, 720, 240, show)


def effect(entry):
    path = Path(entry["path"])
    put(DATA / f"{path}.xml", effects.xml(path.name, entry["look"], entry["colour"], entry.get("size", 1.0)))


def scene(entry):
    save(scenes.scene(scenes.kind_for(entry["scene"])), entry, 720, 1280)


def paint(entries):
    effects.write_sparks(DATA)
    for name in icons.ON_SCREENS:
        icons.draw(name).write(DATA / f"Assets/UI/Icons/{name}.svg", 0, 0, 100, 100)
    missing = set()
    for entry in entries:
        draw = FAMILIES.get(entry["family"]) or FAMILIES.get(entry["family"].split()[0])
        if draw:
            draw(entry)
        elif not entry["family"].startswith(("stage", "guide")):  # the scripts of those names draw them
            missing.add(entry["family"])
    if missing:
        sys.exit(f"no drawing for: {', '.join(sorted(missing))}")


FAMILIES = {"body": body, "portrait": portrait, "skill icon": skill_icon, "buff icon": buff_icon, "buff mark": buff_icon,
            "icon": sign, "arrow": arrow, "gem shape": gem_shape, "effect": effect, "scene": scene,
            "item": item, "currency": sign, "equipment": equipment, "gem": gem, "gem set": gem_set, "emblem": emblem, "division": division,
            "title": title, "board scene": lambda entry: strip(entry, 640, 240), "board icon": board_icon, "draw cover": alchemy.cover,
            "housekeeper": housekeeper, "bar mark": bar_mark, "ball mark": ball_mark, "tower box": tower_box, "poster": poster}
