"""Small helpers to write vector drawings: plain shapes, paths and gradients with one outline."""
import colorsys
from .files import put

INK = "#1d1b33"  # the outline of every figure and icon


def rgb(colour):
    colour = colour.lstrip("#")
    return [int(colour[i:i + 2], 16) / 255 for i in (0, 2, 4)]


def hex_of(parts):
    return "#" + "".join(f"{round(max(0, min(1, part)) * 255):02x}" for part in parts)


def shade(colour, factor):
    """Darker below 1, lighter above; dark colours also turn a little towards blue, light ones towards yellow."""
    hue, light, full = colorsys.rgb_to_hls(*rgb(colour))
    light = light * factor if factor <= 1 else 1 - (1 - light) / factor
    full = min(1, full * (1.08 if factor < 1 else 0.95))
    # Rounded first: the last bits differ between versions of Python, and would decide a tie.
    return hex_of([round(part, 9) for part in colorsys.hls_to_rgb(hue, light, full)])


def mix(one, other, share):
    return hex_of([a + (b - a) * share for a, b in zip(rgb(one), rgb(other))])


class Drawing:
    """Collects shapes in one coordinate system and writes them cut to a box."""

    def __init__(self):
        self.defs, self.body = {}, []

    def gradient(self, top, bottom, sideways=False, radial=False):
        stops = f'<stop offset="0" stop-color="{top}"/><stop offset="1" stop-color="{bottom}"/>'
        kind = "r" if radial else "x" if sideways else "y"
        name = f"{kind}{top[1:]}{bottom[1:]}"  # equal gradients share one definition
        if radial:
            self.defs[name] = f'<radialGradient id="{name}" cx="50%" cy="50%" r="50%">{stops}</radialGradient>'
        else:
            ends = 'x1="0%" y1="0%" x2="100%" y2="0%"' if sideways else 'x1="0%" y1="0%" x2="0%" y2="100%"'
            self.defs[name] = f'<linearGradient id="{name}" {ends}>{stops}</linearGradient>'
        return f"url(#{name})"

    def soft(self, colour):
        """A gradient from lighter to darker of one colour."""
        return self.gradient(shade(colour, 1.25), shade(colour, 0.8))

    def _look(self, fill, line, width, opacity):
        look = f'fill="{fill or "none"}"'
        if line and width:
            look += f' stroke="{line}" stroke-width="{width}" stroke-linejoin="round" stroke-linecap="round"'
        return look + (f' opacity="{opacity}"' if opacity != 1 else "")

    def path(self, d, fill=None, line=INK, width=3, opacity=1):
        self.body.append(f'<path d="{d}" {self._look(fill, line, width, opacity)}/>')

    def circle(self, x, y, r, fill=None, line=INK, width=3, opacity=1):
        self.body.append(f'<circle cx="{x:g}" cy="{y:g}" r="{r:g}" {self._look(fill, line, width, opacity)}/>')

    def oval(self, x, y, rx, ry, fill=None, line=INK, width=3, opacity=1):
        self.body.append(
            f'<ellipse cx="{x:g}" cy="{y:g}" rx="{rx:g}" ry="{ry:g}" {self._look(fill, line, width, opacity)}/>')

    def box(self, x, y, w, h, r=0, fill=None, line=INK, width=3, opacity=1):
        self.body.append(f'<rect x="{x:g}" y="{y:g}" width="{w:g}" height="{h:g}" rx="{r:g}" '
                         f'{self._look(fill, line, width, opacity)}/>')

    def add(self, other, transform=""):
        """Puts another drawing into this one."""
        self.defs.update(other.defs)
        self.body += [f'<g transform="{transform}">' if transform else "<g>", *other.body, "</g>"]

    def write(self, file, x, y, w, h, scale=1):
        put(file,
            f'<svg xmlns="http://www.w3.org/2000/svg" width="{w * scale:g}" height="{h * scale:g}" '
            f'viewBox="{x:g} {y:g} {w:g} {h:g}">\n'
            + (f'<defs>{"".join(self.defs.values())}</defs>\n' if self.defs else "") + "\n".join(self.body)
            + "\n</svg>\n")
