"""Battle effects: a few soft pictures in white, tinted and moved by templates. Like bodies, effects stand in world units;
what flies is drawn pointing upwards and is turned towards its mark."""
import math
from pathlib import Path

from .icons import ring_path, star_path
from .shapes import Drawing, mix, shade

SPARKS = "Assets/Res_CN/Effect/Sparks"  # where the shared pictures lie


def _sparks():
    """Name, size and drawing of each shared picture."""
    glow = Drawing()
    glow.defs["glow"] = ('<radialGradient id="glow" cx="50%" cy="50%" r="50%"><stop offset="0" stop-color="#ffffff"/>'
                         '<stop offset="0.25" stop-color="#ffffff" stop-opacity="0.7"/><stop offset="0.6" stop-color="#ffffff" stop-opacity="0.22"/>'
                         '<stop offset="1" stop-color="#ffffff" stop-opacity="0"/></radialGradient>')
    glow.circle(50, 50, 50, "url(#glow)", None)
    yield "glow", 100, 100, glow
    ring = Drawing()
    ring.circle(50, 50, 42, None, "#ffffff", 3, 0.9)
    ring.circle(50, 50, 42, None, "#ffffff", 10, 0.3)
    yield "ring", 100, 100, ring
    star = Drawing()
    star.path(star_path(50, 50, 48, 0.16, 4), "#ffffff", None)
    star.path(star_path(50, 50, 26, 0.3, 4, -45), "#ffffff", None, 0, 0.8)
    yield "star", 100, 100, star
    burst = Drawing()
    burst.path(star_path(50, 50, 49, 0.42, 11), "#ffffff", None, 0, 0.45)
    burst.path(star_path(50, 50, 38, 0.5, 9, -80), "#ffffff", None)
    yield "burst", 100, 100, burst
    slash = Drawing()
    slash.path("M6 88 C30 20 90 4 156 18 C100 26 50 44 6 88Z", "#ffffff", None)
    slash.path("M2 94 C24 10 96 -6 160 14 C96 20 44 44 2 94Z", "#ffffff", None, 0, 0.35)
    yield "slash", 160, 100, slash
    claw = Drawing()
    for x in (0, 34, 68):
        claw.path(f"M{x+34} 4 C{x+30} 40 {x+20} 66 {x+4} 96 C{x+26} 76 {x+42} 42 {x+34} 4Z", "#ffffff", None)
    yield "claw", 110, 100, claw
    dart = Drawing()
    dart.path("M20 0 L34 30 L24 26 L24 110 L30 124 L10 124 L16 110 L16 26 L6 30Z", "#ffffff", None)
    dart.path("M20 20 L20 200", None, "#ffffff", 5, 0.35)
    yield "dart", 40, 200, dart
    comet = Drawing()
    for r, share, tail in ((30, 0.25, 190), (22, 0.45, 150), (13, 1, 96)):
        comet.path(f"M{40-r} 42 C{40-r} {42-r*1.35} {40+r} {42-r*1.35} {40+r} 42 C{40+r} 80 46 {tail-20} 40 {tail} C34 {tail-20} {40-r} 80 {40-r} 42Z",
                   "#ffffff", None, 0, share)
    yield "comet", 80, 200, comet
    beam = Drawing()
    for w, share in ((46, 0.18), (32, 0.3), (16, 0.9)):
        beam.box(50 - w, 0, w * 2, 300, 8, "#ffffff", None, 0, share)
    yield "beam", 100, 300, beam
    spike = Drawing()
    for x, h, w in ((22, 84, 14), (50, 128, 20), (80, 96, 15)):
        spike.path(f"M{x-w} 130 L{x} {130-h} L{x+w} 130Z", "#ffffff", None, 0, 0.85)
        spike.path(f"M{x} {130-h} L{x+w} 130 L{x} 130Z", "#ffffff", None, 0, 0.6)
    yield "spike", 100, 130, spike
    cloud = Drawing()
    for x, y, r in ((36, 62, 26), (62, 52, 32), (90, 62, 26), (62, 72, 26)):
        cloud.circle(x, y, r, "#ffffff", None, 0, 0.5)
    yield "cloud", 124, 110, cloud
    cross = Drawing()
    cross.path("M18 4 L32 4 L32 18 L46 18 L46 32 L32 32 L32 46 L18 46 L18 32 L4 32 L4 18 L18 18Z", "#ffffff", None)
    yield "plus", 50, 50, cross
    up = Drawing()
    up.path("M25 2 L48 28 L34 28 L34 56 L16 56 L16 28 L2 28Z", "#ffffff", None)
    yield "up", 50, 58, up
    bubble = Drawing()
    bubble.circle(80, 80, 76, "#ffffff", None, 0, 0.22)
    bubble.circle(80, 80, 74, None, "#ffffff", 5, 0.85)
    bubble.path("M30 62 C36 38 54 26 74 22", None, "#ffffff", 9, 0.8)
    yield "bubble", 160, 160, bubble
    seal = Drawing()
    seal.circle(100, 100, 94, None, "#ffffff", 5)
    seal.circle(100, 100, 78, None, "#ffffff", 2.5)
    for turn in (-90, 90):
        seal.path(ring_path(100, 100, 78, 3, turn), None, "#ffffff", 4)
    seal.circle(100, 100, 26, None, "#ffffff", 4)
    for i in range(12):
        a = math.radians(i * 30)
        seal.circle(100 + 86 * math.cos(a), 100 + 86 * math.sin(a), 3.4, "#ffffff", None)
    yield "seal", 200, 200, seal
    chain = Drawing()
    for i in range(6):
        chain.oval(20 + i * 26, 20, 16, 10 if i % 2 else 5, None, "#ffffff", 5)
    yield "chain", 170, 40, chain
    bar = Drawing()
    bar.box(0, 0, 120, 16, 4, bar.gradient("#ffffff", "#b8b8c4"), None)
    yield "bar", 120, 16, bar
    skull = Drawing()
    skull.path("M50 8 C22 8 10 28 12 50 C13 62 22 66 28 70 L28 88 L72 88 L72 70 C78 66 87 62 88 50 C90 28 78 8 50 8Z M34 38 "
               "C24 38 24 60 34 60 C44 60 44 38 34 38Z M66 38 C56 38 56 60 66 60 C76 60 76 38 66 38Z", "#ffffff", None)
    yield "skull", 100, 100, skull


SIZES = {name: (w, h) for name, w, h, _ in _sparks()}


def write_sparks(data):
    for name, w, h, drawing in _sparks():
        drawing.write(Path(data) / SPARKS / f"{name}.svg", 0, 0, w, h)


def _image(name, spark, tint, x=0, y=0, scale=1.0, turn=0, pivot="", glow=False):
    w, h = SIZES[spark]
    more = (f' x="{x:g}"' if x else "") + (f' y="{y:g}"' if y else "") + (f' scale="{scale:g}"' if scale != 1 else "") + (
        f' turn="{turn:g}"' if turn else "") + (f' pivot="{pivot}"' if pivot else "") + (' blend="add"' if glow else "")
    return f'<Image name="{name}" sprite="{SPARKS}/{spark}" w="{w}" h="{h}" tint="{tint}"{more}/>'


def _track(target, of, keys):
    return f'<Track target="Body/{target}" of="{of}" keys="{keys}"/>'


def _fade(target, length, until=1.0, start=0.0):
    return _track(target, "alpha", f"{start:g}:0 {start + 0.05:g}:1 {start + length * 0.55:g}:{until:g} {start + length:g}:0")


def _grow(target, length, a=0.3, b=1.2, start=0.0):
    return _track(target, "scale", f"0:{a:g} {start:g}:{a:g} {start + length * 0.5:g}:{b * 0.92:g} {start + length:g}:{b:g}")


def _hit(c, spark="burst", length=0.4):
    return [_image("Glow", "glow", c, scale=1.7, glow=True), _image("Hit", spark, shade(c, 1.8)), _image("Ring", "ring", c)], \
        [_fade("Glow", length), _grow("Hit", length, 0.3, 1.15), _fade("Hit", length), _grow("Ring", length, 0.3, 1.7),
         _fade("Ring", length)], False


def burst(c):
    return _hit(c)


def slash(c):
    images = [_image("Glow", "glow", c, scale=1.6, glow=True), _image("Cut", "slash", shade(c, 2.2), turn=-10),
              _image("Sparks", "star", "#ffffff", scale=0.8)]
    return images, [_track("Cut", "scale-x", "0:0.2 0.12:1.15 0.35:1.2"), _fade("Cut", 0.34), _fade("Glow", 0.34),
                    _grow("Sparks", 0.3, 0.2, 1, 0.06), _fade("Sparks", 0.28, 1, 0.06)], False


def _flying(c, spark, core=None):
    w, h = SIZES[spark]
    images = [_image("Glow", "glow", c, scale=1.3, glow=True), _image("Shot", spark, core or shade(c, 1.5), pivot="0.5 0.85")]
    return images, [_track("Glow", "scale", "0:1 0.1:1.2 0.2:1"), _track("Shot", "scale-x", "0:1 0.1:0.85 0.2:1")], True


def fireball(c):
    return _flying(c, "comet")


def arrow(c):
    return _flying(c, "dart", "#f7f3e8")


def orb(c):
    images = [_image("Glow", "glow", c, scale=1.8, glow=True), _image("Core", "star", "#ffffff", scale=0.6), _image("Ring", "ring", c, scale=0.6)]
    return images, [_track("Core", "turn", "0:0 0.5:360"), _track("Ring", "scale", "0:0.8 0.25:1.2 0.5:0.8")], True


def ice(c):
    """A bolt, so it never fades: an ultimate can stop it in the air."""
    images = [_image("Glow", "glow", c, y=30, scale=2, glow=True), _image("Ice", "spike", shade(c, 1.5), pivot="0.5 0", scale=1.2),
              _image("Star", "star", "#ffffff", y=70, scale=0.8)]
    return images, [_track("Ice", "scale-y", "0:0 0.1:1.15 0.18:1"), _track("Glow", "alpha", "0:0 0.05:1"),
                    _track("Star", "scale", "0:0.2 0.1:0.2 0.35:1"), _track("Star", "alpha", "0.1:0 0.15:1")], False


def heal(c):
    images = [_image("Glow", "glow", c, scale=1.9, glow=True)] + [
        _image(f"Plus{i}", "plus", shade(c, 1.5), x=x, y=y, scale=k) for i, (x, y, k) in enumerate(((-34, -20, 0.7), (30, 0, 0.9), (-6, 34, 0.6)))]
    return images, [_fade("Glow", 0.8)] + [part for i in range(3) for part in (
        _track(f"Plus{i}", "y", f"0:0 {0.9 + i * 0.05:g}:70"), _fade(f"Plus{i}", 0.8, 1, i * 0.1))], False


def _arrows(c, down):
    turn, way = (180, -60) if down else (0, 60)
    images = [_image("Glow", "glow", c, scale=1.6, glow=True)] + [
        _image(f"Up{i}", "up", shade(c, 1.4), x=x, turn=turn, scale=k) for i, (x, k) in enumerate(((-34, 0.7), (0, 1), (34, 0.7)))]
    return images, [_fade("Glow", 0.7)] + [part for i in range(3) for part in (
        _track(f"Up{i}", "y", f"0:{-way * 0.5:g} 0.7:{way * 0.6:g}"), _fade(f"Up{i}", 0.65, 1, i * 0.06))], False


def buff(c):
    return _arrows(c, False)


def debuff(c):
    return _arrows(c, True)


def shield(c):
    return [_image("Bubble", "bubble", c, scale=1.05), _image("Glow", "glow", c, scale=1.4, glow=True)], [
        _track("Bubble", "scale", "0:0.97 0.6:1.04 1.2:0.97"), _track("Glow", "alpha", "0:0.25 0.6:0.5 1.2:0.25")], True


def poison(c):
    images = [_image(f"Cloud{i}", "cloud", tint, x=x, y=y, scale=k) for i, (x, y, k, tint) in enumerate((
        (-22, 0, 0.8, c), (24, 14, 0.7, shade(c, 0.7)), (0, 30, 0.6, shade(c, 1.3))))]
    return images, [part for i in range(3) for part in (_track(f"Cloud{i}", "y", f"0:0 0.6:{12 + i * 6} 1.2:0"),
                                                      _track(f"Cloud{i}", "alpha", f"0:0.5 {0.3 + i * 0.2:g}:0.9 1.2:0.5"))], True


def quake(c):
    images = [_image("Ring", "ring", c, scale=1), _image("Rock", "spike", shade(c, 0.8), pivot="0.5 0", scale=1.1),
              _image("Dust", "cloud", shade(c, 1.4), y=8, scale=1.2)]
    return images, [_grow("Ring", 0.5, 0.3, 2.6), _fade("Ring", 0.5), _track("Rock", "scale-y", "0:0 0.1:1.1 0.4:1 0.55:0"), _fade("Dust", 0.7),
                    _grow("Dust", 0.7, 0.6, 1.5)], False


def beam(c):
    images = [_image("Beam", "beam", c, pivot="0.5 0.05", scale=1.3, glow=True), _image("Star", "star", "#ffffff", scale=1.2)]
    return images, [_track("Beam", "scale-x", "0:0.1 0.1:1.1 0.45:0.9 0.6:0"), _grow("Star", 0.5, 0.4, 1.3), _fade("Star", 0.5)], False


def swirl(c):
    images = [_image("Seal", "seal", c, scale=0.9), _image("Glow", "glow", shade(c, 0.8), scale=2), _image("Star", "star", shade(c, 1.6))]
    return images, [_track("Seal", "turn", "0:0 0.8:-260"), _track("Seal", "scale", "0:1.5 0.8:0.3"), _fade("Seal", 0.8), _fade("Glow", 0.8),
                    _grow("Star", 0.5, 0.2, 1.3, 0.3), _fade("Star", 0.45, 1, 0.35)], False


def stun(c):
    images = [_image(f"Star{i}", "star", c, x=x, y=y, scale=0.42) for i, (x, y) in enumerate(((-34, 0), (0, 12), (34, 0)))]
    return images, [part for i in range(3) for part in (_track(f"Star{i}", "x", "0:0 0.4:12 0.8:0"), _track(f"Star{i}", "turn", f"0:0 0.8:{360 if i % 2 else -360}"))], True


def sleep(c):
    images = [_image(f"Puff{i}", "ring", c, x=14 + i * 16, y=i * 22, scale=0.22 + i * 0.1) for i in range(3)]
    return images, [_track(f"Puff{i}", "alpha", f"0:{0.2 + 0.3 * i:g} 0.6:1 1.2:{0.2 + 0.3 * i:g}") for i in range(3)], True


def freeze(c):
    return [_image("Ice", "spike", c, pivot="0.5 0", scale=1.5, y=-66), _image("Glow", "glow", c, scale=2, glow=True)], [
        _track("Ice", "scale-y", "0:0 0.1:1.15 0.2:1"), _fade("Ice", 0.85), _fade("Glow", 0.7)], False


def aura(c):
    return [_image("Seal", "seal", c, scale=0.8), _image("Glow", "glow", c, scale=1.5, glow=True)], [
        _track("Seal", "turn", "0:0 6:360"), _track("Glow", "alpha", "0:0.3 3:0.6 6:0.3")], True


def cast(c):
    """The same seal, for the moment of an attack."""
    return aura(c)[0], [_track("Seal", "turn", "0:0 0.5:100"), _track("Seal", "scale", "0:0.4 0.14:1.04 0.5:1.12"),
                        _track("Seal", "alpha", "0:0 0.05:1 0.25:0.9 0.48:0"), _track("Glow", "alpha", "0:0 0.08:0.6 0.48:0")], False


def appear(c):
    images = [_image("Seal", "seal", c, scale=0.9), _image("Beam", "beam", c, pivot="0.5 0", glow=True)]
    return images, [_track("Seal", "turn", "0:0 0.9:180"), _fade("Seal", 0.9), _track("Beam", "scale-x", "0:0 0.3:1 0.9:0"), _fade("Beam", 0.9)], False


def death(c):
    images = [_image("Cloud", "cloud", c, scale=1), _image("Skull", "skull", shade(c, 1.7), scale=0.6)]
    return images, [_grow("Cloud", 0.8, 0.4, 1.7), _fade("Cloud", 0.8), _track("Skull", "y", "0:0 0.9:76"), _fade("Skull", 0.9)], False


def burning(c):
    images = [_image("Glow", "glow", c, y=-10, scale=1.2, glow=True)] + [
        _image(f"Flame{i}", "comet", shade(c, 1.3), x, -48, size, 180, "0.5 0.85") for i, (x, size) in enumerate(((-26, 0.42), (24, 0.5), (0, 0.62)))]
    return images, [_track("Glow", "alpha", "0:0.4 0.25:0.8 0.5:0.4")] + [
        _track(f"Flame{i}", "scale-y", f"0:{low} 0.2:{high} 0.5:{low}") for i, (low, high) in enumerate(((0.8, 1.2), (1.15, 0.8), (0.9, 1.15)))], True


def silence(c):
    images = [_image("Glow", "glow", c, scale=0.8, glow=True), _image("Seal", "seal", shade(c, 1.4), scale=0.4)]
    return images, [_track("Seal", "turn", "0:0 3:360"), _track("Glow", "alpha", "0:0.4 0.6:0.9 1.2:0.4")], True


def dark(c):
    """The whole screen behind an ultimate."""
    return [f'<Panel name="Veil" w="1600" h="2200" color="{c}B8"/>'], [_track("Veil", "alpha", "0:0 0.12:1 1:1")], False


def ready(c):
    """A hero that waits for a tap: a pillar of light, rings that leave it, and an arrow that points at it."""
    images = [_image("Pillar", "beam", c, y=-78, scale=0.62, pivot="0.5 0", glow=True), _image("Ring", "ring", shade(c, 1.6)),
              _image("Edge", "up", "#171a33", y=-84, scale=0.86), _image("Arrow", "up", shade(c, 1.6), y=-84, scale=0.7)]
    return images, [_track("Pillar", "alpha", "0:0.12 0.4:0.3 0.8:0.12"), _track("Ring", "scale", "0:0.5 0.8:1.7"),
                    _track("Ring", "alpha", "0:0 0.1:1 0.8:0")] + [_track(part, "y", "0:-8 0.4:12 0.8:-8") for part in ("Edge", "Arrow")], True


def full_bar(c):
    """Along the energy of a hero's bar."""
    return [f'<Image name="Glow" sprite="{SPARKS}/glow" w="190" h="46" y="-12" tint="{c}" blend="add"/>',
            _image("Spark", "star", "#ffffff", y=-12, scale=0.3)], [
        _track("Glow", "alpha", "0:0.55 0.5:1 1:0.55"), _track("Spark", "x", "0:-44 1:44"), _track("Spark", "alpha", "0:0 0.2:1 0.8:1 1:0")], True


def mark(c):
    """A sign over a head that is about to do something special."""
    return [_image("Glow", "glow", c, scale=1, glow=True), _image("Up", "up", c, turn=180, scale=0.8)], [
        _track("Up", "y", "0:0 0.2:14 0.4:0 0.6:14 0.8:0"), _fade("Glow", 0.8)], False


def _banner(c, words, spark="seal", length=2.0):
    """Words (a text id) across the screen, with a light strip behind."""
    images = [f'<Panel name="Strip" w="720" h="170" color="{mix(c, "#171a33", 0.75)}E0"/>', f'<Panel name="Line" w="720" h="6" y="82" color="{c}"/>',
              f'<Panel name="Under" w="720" h="6" y="-82" color="{c}"/>', _image("Seal", spark, c, scale=1.6),
              f'<Text name="Words" text="{words}" size="76" bold="true" text-color="{shade(c, 1.7)}" outline="#171a33" w="700" h="120" fit="true"/>']
    tracks = [_track("Strip", "scale-y", f"0:0 0.15:1 {length - 0.2:g}:1 {length:g}:0"), _track("Seal", "turn", f"0:0 {length:g}:120"),
              _track("Seal", "alpha", f"0:0 0.2:0.35 {length - 0.3:g}:0.35 {length:g}:0"),
              _track("Words", "scale", f"0:2.2 0.18:0.94 0.26:1 {length:g}:1"), _track("Words", "alpha", f"0:0 0.14:1 {length - 0.25:g}:1 {length:g}:0")]
    tracks += [_track(line, "scale-x", f"0:0 0.25:1 {length - 0.2:g}:1 {length:g}:0") for line in ("Line", "Under")]
    return images, tracks, False


def warning(c):
    return _banner(c, "TID_UI_Battle_0013", "burst", 2.2)


def end_won(c):
    return _banner(c, "TID_UI_Battle_0001", "star")


def end_lost(c):
    return _banner(c, "TID_UI_Battle_0002", "chain")


def end_timeout(c):
    return _banner(c, "TID_UI_Battle_0011")


def end_quit(c):
    return _banner(c, "TID_UI_Battle_0012")


def xml(name, kind, colour, size=1.0):
    images, tracks, loop = globals()[kind.replace(" ", "_")](colour)
    again = ' loop="true"' if loop else ""
    return (f'<Panel name="{name}" w="0" h="0" press="false">\n  <Panel name="Body" w="0" h="0" scale="{0.01 * size:.4g}">\n    '
            + "\n    ".join(images) + f'\n  </Panel>\n  <Motion name="Open"{again}>\n    ' + "\n    ".join(tracks)
            + "\n  </Motion>\n</Panel>\n")
