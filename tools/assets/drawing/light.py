"""What animations and particles are made of: lights, flames, smoke and small things that fly. Nearly all are white,
so that an animation gives them its colour."""
from math import cos, pi, sin

from .paint import Picture, recipe, stops


def white(*steps):
    """(place, strength) ..."""
    return stops(*((at, "#fff", strength) for at, strength in steps))


def fading(name, *steps):
    """White that fades outwards: (distance 0 to 1, strength) ..."""
    return f'<radialGradient id="{name}" gradientUnits="userSpaceOnUse" cx="0" cy="0" r="100">{white(*steps)}</radialGradient>'


SOFT = ((0, 1), (.15, .82), (.35, .45), (.6, .16), (.8, .04), (1, 0))


def polar(radius, turn):
    return f"{radius * cos(turn):.2f} {radius * sin(turn):.2f}"


@recipe
def light(kind="glow", size=96, count=12, colour="#ffffff"):
    """A white light: glow, spark, star, rays, ring, beam, edge, swirl, dome, or flame, puff, flake, leaf, paper, drop, wave, arc."""
    r = size / 2
    if kind not in LIGHTS:
        raise ValueError(f'no light "{kind}"; there are: {", ".join(LIGHTS)}')
    body = LIGHTS[kind](count).replace("#fff", colour)
    borders = (.42 * r,) * 4 if kind == "edge" else None
    return Picture(size, size, f'<g transform="translate({r:g},{r:g}) scale({r / 100:g})">{body}</g>', slice=borders, light=True)


GLORY = {"gold": ("#fffbe0", "#ffe38a", "#fbb040", "#d8663f", "#7a3a86", "#3a2a80"),
         "green": ("#fbffe4", "#d4f58a", "#6fc84e", "#2a9468", "#1f5f86", "#2a3a80"),
         "blue": ("#f4fdff", "#a4e4ff", "#45a4ee", "#3a68cc", "#3f46a6", "#2f2f80"),
         "purple": ("#fff4ff", "#f0b6ff", "#bd68ee", "#8a44cc", "#5a36a6", "#3a2a80")}


@recipe
def glory(size=160, of="gold"):
    """The light behind a prize. It cools towards its edge: plain gold would turn olive over the blue of the pages."""
    steps = stops(*zip((0, .16, .36, .58, .8, 1), GLORY[of], (1, .98, .9, .66, .3, 0)))
    return Picture(size, size, f'<defs><radialGradient id="g">{steps}</radialGradient></defs><circle cx="{size / 2}" cy="{size / 2}" r="{size / 2}" fill="url(#g)"/>', light=True)


@recipe
def rising(colour="#ffffff", width=136, height=124):
    """Light that rises from a line a quarter of the way up, and fades towards its head and sides. As a bar that grows from
    that line it keeps its foot there."""
    up = stops((0, colour, 0), (.3, colour, .36), (.75, colour, 1), (.75, colour, 0))
    svg = (f'<defs><linearGradient id="up" x1="0" y1="0" x2="0" y2="1">{up}</linearGradient><linearGradient id="aside">{white((0, 0), (.2, 1), (.8, 1), (1, 0))}</linearGradient>'
           f'<mask id="sides"><rect width="{width}" height="{height}" fill="url(#aside)"/></mask></defs><rect width="{width}" height="{height}" fill="url(#up)" mask="url(#sides)"/>')
    return Picture(width, height, svg, slice=(1, 1, 1, 1), light=True)


@recipe
def dusk(colour="#070a14", width=16, height=200):
    """Darkness that lies at the foot of a picture, where words stand on it, and thins out upwards."""
    steps = stops((0, colour, 0), (.3, colour, .3), (.6, colour, .82), (1, colour, .96))
    return Picture(width, height, f'<defs><linearGradient id="up" x1="0" y1="0" x2="0" y2="1">{steps}</linearGradient></defs><rect width="{width}" height="{height}" fill="url(#up)"/>', light=True)


def glow(_):
    return f'<defs>{fading("g", *SOFT)}</defs><circle r="100" fill="url(#g)"/>'


def spark(_):
    return (f'<defs>{fading("g", (0, .9), (.3, .5), (.6, .12), (1, 0))}</defs><circle r="100" fill="url(#g)"/>'
            '<circle r="34" fill="#fff"/>')


def star(_):
    arms = "".join(f'<path d="M-{w} 0 Q0 0 0 -{length} Q0 0 {w} 0 Q0 0 0 {length} Q0 0 -{w} 0Z" fill="#fff" transform="rotate({turn})"/>'
                   for turn, w, length in ((0, 26, 98), (90, 26, 98), (45, 12, 50), (135, 12, 50)))
    return f'<defs>{fading("g", (0, .8), (.2, .45), (.5, .1), (1, 0))}</defs><circle r="70" fill="url(#g)"/>{arms}'


def rays(count):
    wedges = ""
    for i in range(count):
        middle, width = 2 * pi * i / count, pi / count * (.62 if i % 2 else .36)
        wedges += f'<path d="M0 0 L{polar(100, middle - width)} L{polar(100, middle + width)}Z" fill="url(#g)"/>'
    return f'<defs>{fading("g", (0, .9), (.3, .55), (.7, .18), (1, 0))}</defs>{wedges}'


def ring(_):
    return (f'<defs>{fading("g", (0, 0), (.66, 0), (.82, .35), (.9, 1), (.95, .5), (1, 0))}</defs>'
            '<circle r="100" fill="url(#g)"/>')


def beam(_):
    """A slanting band of light, for what sweeps over a button."""
    across, along = white((0, 0), (.35, .35), (.5, 1), (.6, .5), (1, 0)), white((0, 0), (.2, 1), (.8, 1), (1, 0))
    return (f'<defs><linearGradient id="g" x1="0" y1="0" x2="1" y2="0">{across}</linearGradient>'
            f'<linearGradient id="e" x1="0" y1="0" x2="0" y2="1">{along}</linearGradient>'
            '<mask id="m"><rect x="-100" y="-100" width="200" height="200" fill="url(#e)"/></mask></defs>'
            '<path d="M-20 -100 L60 -100 L20 100 L-60 100Z" fill="url(#g)" mask="url(#m)"/>')


def edge(_):
    """The rim of a button, shining."""
    return "".join(f'<rect x="{-98 + inset}" y="{-98 + inset}" width="{196 - 2 * inset}" height="{196 - 2 * inset}" rx="{34 - inset}" '
                   f'fill="none" stroke="#fff" stroke-width="{w}" opacity="{o}"/>' for inset, w, o in ((8, 16, .18), (8, 9, .35), (8, 4, 1)))


def swirl(_):
    """Three arms that run into a bright middle."""
    arms = ""
    for i in range(3):
        outer, inner = [], []
        for j in range(25):
            t = j / 24
            turn, half = 2 * pi * i / 3 + 4.2 * t, 10 * sin(pi * t ** .8) + .5
            outer.append(polar(96 * t + half, turn))
            inner.append(polar(max(0, 96 * t - half), turn))
        arms += f'<path d="M{" L".join(outer + inner[::-1])}Z" fill="url(#a)"/>'
    return (f'<defs>{fading("g", *SOFT)}{fading("a", (0, 1), (.5, .85), (1, .15))}</defs>'
            f'<circle r="36" fill="url(#g)"/>{arms}')


def dome(_):
    """A bubble of light, brightest at its rim."""
    return (f'<defs>{fading("g", (0, .05), (.6, .12), (.85, .4), (.94, .95), (1, .1))}</defs><circle r="98" fill="url(#g)"/>'
            '<path d="M-66 -38 C-54 -62 -34 -76 -10 -80 C-34 -66 -50 -50 -58 -32Z" fill="#fff" opacity=".75"/>')


def flame(_):
    return ('<path d="M0 -98 C16 -62 62 -34 58 26 C56 72 28 96 0 96 C-28 96 -58 74 -58 28 C-58 4 -46 -12 -34 -28 '
            'C-32 -14 -26 -6 -16 -2 C-22 -38 -14 -72 0 -98Z" fill="#fff"/>')


def puff(_):
    return "".join(f'<circle cx="{x}" cy="{y}" r="{r}" fill="#fff"/>'
                   for x, y, r in ((-34, 10, 46), (30, 16, 50), (0, -26, 52), (2, 34, 44)))


def flake(_):
    arm = '<path d="M0 0 L0 -90 M0 -50 L-22 -72 M0 -50 L22 -72 M0 -26 L-15 -40 M0 -26 L15 -40" transform="rotate({})"/>'
    return ('<g stroke="#fff" stroke-width="12" stroke-linecap="round" fill="none">'
            + "".join(arm.format(60 * i) for i in range(6)) + "</g>")


def leaf(_):
    return ('<path d="M-80 60 C-70 -30 0 -80 84 -70 C80 20 10 80 -62 62Z" fill="#fff"/>'
            '<path d="M-84 72 C-40 30 10 -16 60 -48" stroke="#000" stroke-opacity=".28" stroke-width="8" fill="none"/>')


def paper(_):
    """A strip of it, bent by the air."""
    return ('<path d="M-88 -8 C-50 -44 -10 -40 18 -18 C44 0 64 -2 88 -22 L88 16 C64 36 44 38 18 20 C-10 -2 -50 -6 -88 30Z" fill="#fff"/>'
            '<path d="M-88 -8 C-50 -44 -10 -40 18 -18 L18 20 C-10 -2 -50 -6 -88 30Z" fill="#000" opacity=".16"/>')


def drop(_):
    return '<path d="M0 -90 C20 -40 46 -4 46 34 C46 68 24 88 0 88 C-24 88 -46 68 -46 34 C-46 -4 -20 -40 0 -90Z" fill="#fff"/>'


def wave(_):
    """The white crest of a small wave."""
    return ('<path d="M-98 12 C-56 -22 40 -26 98 6 C44 -10 -40 -6 -98 12Z" fill="#fff"/>'
            '<path d="M-60 30 C-24 14 30 12 66 26 C30 20 -20 22 -60 30Z" fill="#fff" opacity=".7"/>')


def arc(_):
    """A sound on its way."""
    return '<path d="M-30 -80 C34 -50 34 50 -30 80" fill="none" stroke="#fff" stroke-width="26" stroke-linecap="round"/>'


def chevron(_):
    return '<path d="M-70 40 L0 -36 L70 40" fill="none" stroke="#fff" stroke-width="34" stroke-linecap="round" stroke-linejoin="round"/>'


LIGHTS = {f.__name__: f for f in (glow, spark, star, rays, ring, beam, edge, swirl, dome, flame, puff, flake, leaf, paper,
                                  drop, wave, arc, chevron)}
