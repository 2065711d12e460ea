#!/usr/bin/env python3
"""Draws every picture, body and effect that the design tables name: reads `data/tools/pictures.json`, writes the files at
the paths given there. Each family of pictures is one function below."""
import json
import sys
from dataclasses import fields
from pathlib import Path

import bodies
import creatures
import effects
import figures
import icons
import scenes
from shapes import INK, Drawing, mix, shade

DATA = Path(__file__).resolve().parents[2]
NIGHT = "#171a33"


def parts_of(entry):
    """The parts of the person or creature that an entry describes."""
    if entry.get("beast"):
        return creatures.draw(_made(creatures.Beast, entry, kind=entry["beast"]))
    return figures.draw(_made(figures.Look, entry))


def _made(kind, entry, **more):
    known = {field.name for field in fields(kind)}
    return kind(**{key: value for key, value in entry.items() if key in known and key != "kind"} | more)


def whole(entry):
    figure = Drawing()
    for part in parts_of(entry).values():
        figure.add(part)
    return figure


def ground_of(entry):
    """The colour behind a figure: that of its talent, or of its own."""
    return {1: "#4a90e2", 2: "#e4572e", 3: "#a465e0"}.get(entry.get("category"), entry.get("main", "#565fa8"))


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
    folder = DATA / path.parent / "Parts"
    parts = bodies.write_parts(parts_of(entry), folder, name)
    size = entry.get("size", 1.0)
    (DATA / f"{path}.xml").write_text(
        bodies.body_xml(path.name, f"{path.parent}/Parts/{name}", parts, entry["enemy"], size), encoding="utf-8")


HEAD_ROOM = {True: (0, 16, 200, 200), False: (24, -4, 152, 152)}


def portrait(entry):
    kind, beast = entry["family"].split()[1], bool(entry.get("beast"))
    if "owner" not in entry:
        return unknown_head(entry)
    figure = whole(entry)
    colour = ground_of(entry)
    if kind == "bar":
        d = Drawing()
        d.circle(48, 48, 45, d.gradient(shade(colour, 1.3), shade(colour, 0.6)), INK, 3)
        x, y, w, _ = HEAD_ROOM[beast]
        d.add(figure, f"translate(4 3) scale({88 / w:.4g}) translate({-x} {-y})")
        d.circle(48, 48, 44, None, "#ffffff", 3, 0.8)
        save(d, entry, 96, 96)
    elif kind in ("head", "profile"):
        save(figure, entry, 128, 128, HEAD_ROOM[beast])
    elif kind == "card":
        save(figure, entry, 258, 364, (4, -44, 196, 276.5))
    elif kind in ("figure", "boss"):
        w, h = 560, 760 if kind == "figure" else 640
        d = Drawing()
        d.circle(w / 2, h * 0.5, 230, None, shade(colour, 1.5), 4, 0.5)
        d.circle(w / 2, h * 0.5, 200, None, shade(colour, 1.5), 2, 0.5)
        d.add(icons.draw("circle", shade(colour, 1.6), shade(colour, 1.2)), f"translate({w / 2 - 190} {h * 0.5 - 190}) scale(3.8)")
        d.oval(w / 2, h - 44, 190, 26, "#000000", None, 0, 0.25)
        k = (h - 60) / 250
        d.add(figure, f"translate({w / 2 - 104 * k:.4g} {h - 42 - 209 * k:.4g}) scale({k:.4g})")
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
        save(d, entry, 720, 220)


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


BUFF_SIGNS = {"heal": "plus", "poison": "skull", "fireball": "flame", "stun": "star", "quake": "fist", "dark": "moon", "shield": "shield",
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
    d = Drawing()
    d.path(icons.ring_path(60, 60, 52, entry["sides"]), NIGHT, "#565fa8", 5)
    d.path(icons.ring_path(60, 60, 38, entry["sides"]), None, "#3a4180", 3)
    save(d, entry, 120, 120)


# --- Effects, scenes and the rest ---

def effect(entry):
    path = Path(entry["path"])
    (DATA / path.parent).mkdir(parents=True, exist_ok=True)
    (DATA / f"{path}.xml").write_text(effects.xml(path.name, entry["look"], entry["colour"], entry.get("size", 1.0)), encoding="utf-8")


def scene(entry):
    save(scenes.scene(scenes.kind_for(entry["scene"])), entry, 720, 1280)


def main():
    entries = json.loads((DATA / "tools/pictures.json").read_text(encoding="utf-8"))
    effects.write_sparks(DATA)
    missing = set()
    for entry in entries:
        draw = FAMILIES.get(entry["family"]) or FAMILIES.get(entry["family"].split()[0])
        if draw:
            draw(entry)
        else:
            missing.add(entry["family"])
    if missing:
        sys.exit(f"no drawing for: {', '.join(sorted(missing))}")


FAMILIES = {"body": body, "portrait": portrait, "skill icon": skill_icon, "buff icon": buff_icon, "buff mark": buff_icon,
            "icon": sign, "arrow": arrow, "gem shape": gem_shape, "effect": effect, "scene": scene}

if __name__ == "__main__":
    main()
