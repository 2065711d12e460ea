"""What stories put on their stage: actors, their faces, the signs of their moods, the title of a scene and the dark."""
from dataclasses import replace

from . import figures, icons
from .files import DATA, put
from .pictures import KEEPER, look_of, parts_of
from .shapes import INK, Drawing

SCALE = 2.5                   # layout units for one of the figure's own
ROOM = (-10, -20, 260, 240)   # left, top, width and height of all that a figure covers
FEET = (100, 210)
FACE = (70, 56, 72, 64)       # what another face covers


def cut(parts, path, room):
    left, top, w, h = room
    d = Drawing()
    for part in parts.values():
        d.add(part, f"scale({SCALE}) translate({-left} {-top})")
    d.write(DATA / f"{path}.svg", 0, 0, w * SCALE, h * SCALE)


def place(room):
    """Where that part of the figure lies in an actor, whose own point is between its feet."""
    left, top, w, h = room
    return f'x="{(left + w / 2 - FEET[0]) * SCALE:g}" y="{(FEET[1] - top - h / 2) * SCALE:g}" w="{w * SCALE:g}" h="{h * SCALE:g}"'


def template(entry, looks, *lines):
    name = entry["path"].rsplit("/", 1)[1]
    put(DATA / f"{entry['path']}.xml", "\n  ".join((f'<Panel name="{name}" {looks} press="false">', *lines)) + "\n</Panel>\n")


def person(entry):
    """People talk without their weapons, which would reach into the other's face."""
    look = look_of(entry["look"]) if "look" in entry else KEEPER
    return look if look.weapon in ("book", "flask", "staff", "shield") else replace(look, weapon="none")


def actor(entry):
    picture = entry["path"] + "_Picture"
    cut(parts_of(entry["look"]) if "beast" in entry.get("look", {}) else figures.draw(person(entry)), picture, ROOM)
    template(entry, 'w="0" h="0"',
             '<Panel name="body" w="0" h="0">',
             f'  <Image name="Figure" sprite="{picture}" {place(ROOM)}/>',
             f'  <Panel name="facePoint" {place(FACE)}/>',
             '</Panel>',
             f'<Panel name="MoodPoint" {place((156, 14, 0, 0))}/>')


def face(entry):
    """The same figure with another face, cut to what differs."""
    cut(figures.draw(replace(person(entry), mood=entry["face"])), entry["path"], FACE)


def mood(entry):
    """A sign in a bubble. It reads the same in a mirror, as half of the actors stand in one."""
    d, sign = Drawing(), entry["mood"]
    d.path("M28 90 A46 42 0 1 1 46 97 L16 112Z", "#fffaf0", INK, 4)
    if sign == "alarm":
        d.path("M49 28 L67 28 L63 64 L53 64Z", "#e4572e", INK, 3)
        d.circle(58, 78, 7, "#e4572e", INK, 3)
    elif sign == "dots":
        for x in (36, 58, 80):
            d.circle(x, 56, 7, "#565fa8", None)
    elif sign == "anger":
        d.path("M50 30 Q50 48 32 48 M66 30 Q66 48 84 48 M50 82 Q50 64 32 64 M66 82 Q66 64 84 64", None, "#e4572e", 7)
    else:
        name, colour = {"drop": ("drop", "#54c8ff"), "heart": ("heart", "#f06a8a"), "spark": ("star", "#f2c14e")}[sign]
        d.add(icons.draw(name, colour), "translate(27 24) scale(0.62)")
    d.write(DATA / f"{entry['path']}_Picture.svg", 0, 0, 116, 116)
    template(entry, 'w="0" h="0"', f'<Image name="Sign" sprite="{entry["path"]}_Picture" w="116" h="116"/>',
             '<Motion name="Open"><Track target="Sign" of="scale" keys="0:0.2 0.14:1.2 0.24:1"/></Motion>')


def title(entry):
    template(entry, 'w="720" h="120" color="#0E1024C0"',
             '<Panel name="Above" at="top" w="720" h="3" color="gold"/>', '<Panel name="Below" at="bottom" w="720" h="3" color="gold"/>',
             '<Text name="Name" style="title" size="38" w="660" h="70" fit="true"/>', '<Motion name="Open" use="fade"/>')


def black(entry):
    d = Drawing()
    d.box(0, 0, 72, 128, 0, "#000000", None)
    d.write(DATA / f"{entry['path']}.svg", 0, 0, 72, 128)


def paint(entries):
    for entry in entries:
        family, _, kind = entry["family"].partition(" ")
        if family == "stage":
            {"actor": actor, "face": face, "mood": mood, "title": title, "black": black}[kind](entry)
