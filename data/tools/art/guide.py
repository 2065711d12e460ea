"""The tutorial's marks: rings, fingers and bubbles. The engine gives a ring the size of its anchor, and puts the root of
a finger, which is its tip, where it points."""
from .effects import SPARKS
from .files import DATA
from .pictures import write_xml
from .shapes import INK, Drawing

FOLDER = "Assets/Res_CN/Prefabs/UI2/Guide"
POP = '<Motion name="Open"><Track target="" of="opacity" keys="0:0 0.12:1"/>{}</Motion>'
# A tap anywhere goes on, as in a story.
MORE = '<Panel name="More" style="guide.more"><Image name="Sign" style="guide.more.sign"/><Motion name="Idle" use="guide.beckon"/></Panel>'
SWELL = '<Track target="{}" of="scale" keys="0:0.86 0.18:1.02 0.3:1"/>'


def ring(entry):
    """Its ripple shows where the ring alone would be lost: on a button of its own colour or shape."""
    write_xml(entry, '<Panel name="Ripple" w="140" h="140" radius="70" border="5" border-color="#FFFFFF"/>'
              '<Panel name="Ring" w="140" h="140" radius="70" border="13" border-color="#1D1B33B0">'
              '<Panel name="Light" w="134" h="134" radius="67" border="7" border-color="#6CF7E0"/></Panel>'
              '<Motion name="Open" loop="true"><Track target="Ring" of="scale" keys="0:1.15 0.5:0.92 1:1.15"/>'
              '<Track target="Ripple" of="scale" keys="0:1.15 1:1.9"/><Track target="Ripple" of="opacity" keys="0:1 1:0"/></Motion>',
              'w="0" h="0" press="false"')


def frame(entry):
    write_xml(entry, '<Panel name="Ring" stretch="-8" radius="28" border="12" border-color="#1D1B33B0">'
              '<Panel name="Light" stretch="3" radius="25" border="6" border-color="#6CF7E0"/></Panel>'
              '<Motion name="Open" loop="true"><Track target="Ring/Light" of="opacity" keys="0:0.6 0.5:1 1:0.6"/></Motion>',
              'w="0" h="0" press="false"')


def flash(entry):
    write_xml(entry, f'<Image name="Ring" sprite="{SPARKS}/ring" w="150" h="150" tint="#ffffff"/>'
              '<Motion name="Open"><Track target="Ring" of="scale" keys="0:5 0.4:1"/>'
              '<Track target="Ring" of="alpha" keys="0:0 0.15:1 0.5:0.4"/></Motion>', 'w="0" h="0" press="false"')


def finger(entry):
    turn, x, y = {"Down": (180, 0, -1), "Up": (0, 0, 1), "Right": (-90, 1, 0), "Left": (90, -1, 0)}[entry["path"].rsplit("_", 1)[1]]
    write_xml(entry, f'<Image name="Hand" sprite="{FOLDER}/Guide_Hand" w="96" h="100" turn="{turn}"/>'
              f'<Motion name="Open" loop="true"><Track target="Hand" of="{"x" if x else "y"}" keys="0:0 0.4:{16 * (x or y)} 0.8:0"/></Motion>',
              f'w="100" h="100" pivot="{(1 + x) / 2:g} {(1 + y) / 2:g}" press="false"')


def keeper(entry):
    """The housekeeper and what she says."""
    write_xml(entry, '<Panel name="duihua" stretch="0">'
              '<Panel name="kuang" style="guide.bubble" stretch="150 24 0 24"><Panel name="Tail" style="guide.tail"/>'
              '<Text name="Text" style="guide.words" stretch="30 12 30 12"/>' + MORE + '</Panel>'
              '<Panel name="Medal" style="guide.medal"><Image name="Keeper" w="132" h="132" sprite="Assets/Res_CN/Prefabs/Keeper/Keeper_Head_2"/></Panel>'
              '</Panel>' + POP.format(SWELL.format("duihua")), 'w="672" h="200" press="false"')


def speaker(entry):
    """Words of a hero in the first battle, below his name."""
    write_xml(entry, '<Panel name="TextFrame" style="guide.bubble" stretch="0 30 0 0"><Text name="Text" style="guide.words" stretch="28 30 30 12"/>' + MORE + '</Panel>'
              '<Panel name="NameFrame" style="guide.name" at="top-left" x="28"><Text name="Text" style="label.dark" stretch="12 4 12 4" fit="true"/></Panel>'
              + POP.format(SWELL.format("TextFrame")), 'w="640" h="180" press="false"')


def explanation(entry):
    """A title and two tips."""
    tips = "".join(f'<Panel name="Tips{number}" stretch-x="0 0" at="top" y="{-96 * (number - 1)}" h="92">'
                   f'<Panel name="Number" style="guide.name" at="left" w="48" h="48"><Text name="Figure" style="label.dark" text="{number}"/></Panel>'
                   '<Text name="Text" style="guide.words" stretch="64 2 0 2"/></Panel>' for number in (1, 2))
    write_xml(entry, '<Panel name="duihua" stretch="0"><Panel name="Sheet" style="guide.bubble" stretch="0 30 0 0"/>'
              '<Panel name="kuang" style="guide.name" at="top" w="320"><Text name="Text" style="label.dark" stretch="12 4 12 4" fit="true"/></Panel>'
              f'<Panel name="Introduce" stretch="26 66 24 14">{tips}</Panel>{MORE}</Panel>'
              + POP.format(SWELL.format("duihua")), 'w="640" h="270" press="false"')


def paint(entries):
    hand = Drawing()
    hand.path("M44 6 C54 2 60 8 60 18 L60 48 L84 54 C94 58 94 66 92 76 L88 98 L42 98 C30 86 22 74 16 62 C14 52 26 50 32 58 L40 66 L40 16 C40 10 42 8 44 6Z",
              "#fff6e4", INK, 5)
    hand.path("M60 48 L60 62 M72 51 L72 64 M84 55 L83 66", None, INK, 3.5)
    hand.write(DATA / f"{FOLDER}/Guide_Hand.svg", 0, 0, 100, 104)
    kinds = {draw.__name__: draw for draw in (ring, frame, flash, finger, keeper, speaker, explanation)}
    for entry in entries:
        family, _, kind = entry["family"].partition(" ")
        if family == "guide":
            kinds[kind](entry)
