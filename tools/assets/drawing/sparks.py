"""Light and smoke: what particles and effects are made of. Drawn white, to be tinted."""
import random
from math import cos, pi, sin

from .paint import Picture, recipe


def glow_fill(name, colour, strength=1.0, hollow=0.0):
    stops = "".join(f'<stop offset="{hollow + (1 - hollow) * t:.2f}" stop-color="{colour}" stop-opacity="{strength * o:.2f}"/>'
                    for t, o in ((0, 1), (.25, .72), (.5, .36), (.75, .11), (1, 0)))
    return f'<radialGradient id="{name}">{stops}</radialGradient>'


@recipe
def glow(colour="#ffffff", size=96, strength=1.0):
    """A soft round light."""
    return Picture(size, size, f'<defs>{glow_fill("light", colour, strength)}</defs><circle cx="{size / 2}" cy="{size / 2}" r="{size / 2}" fill="url(#light)"/>')


@recipe
def spark(colour="#ffffff", size=48, rays=4, thin=.12):
    """A star of light with sharp rays."""
    c, points = size / 2, []
    for i in range(rays * 2):
        r = c * (.98 if i % 2 == 0 else thin * 2)
        points.append(f"{c + r * sin(pi * i / rays):.1f},{c - r * cos(pi * i / rays):.1f}")
    return Picture(size, size, f'<defs>{glow_fill("light", colour, .9)}</defs><circle cx="{c}" cy="{c}" r="{c * .6}" fill="url(#light)"/><polygon points="{" ".join(points)}" fill="{colour}"/>')


@recipe
def star(fill="#ffd24a", rim="#8a4b12", size=48, points=5, deep=.5):
    """A star with a rim, as on heroes and chests."""
    c = size / 2
    shape = lambda k: " ".join(f"{c + c * k * (1 if i % 2 == 0 else deep) * sin(pi * i / points):.1f},{c + size * .02 - c * k * (1 if i % 2 == 0 else deep) * cos(pi * i / points):.1f}" for i in range(points * 2))
    light = f'<polygon points="{shape(.56)}" fill="#fff" opacity=".38"/>' if rim != "none" else ""
    line = f'stroke="{rim}" stroke-width="{size * .09:.1f}" stroke-linejoin="round"' if rim != "none" else ""
    return Picture(size, size, f'<polygon points="{shape(.86)}" fill="{fill}" {line}/>{light}')


@recipe
def ring(colour="#ffffff", size=128, width=.1):
    """A ring of light."""
    c = size / 2
    return Picture(size, size, f'<defs>{glow_fill("light", colour, .7, .7)}</defs><circle cx="{c}" cy="{c}" r="{c * .74}" fill="none" stroke="{colour}" stroke-width="{size * width * .5:.1f}" opacity=".95"/>'
                               f'<circle cx="{c}" cy="{c}" r="{c * .74}" fill="none" stroke="{colour}" stroke-width="{size * width * 1.5:.1f}" opacity=".22"/>')


@recipe
def rays(colour="#fff2b0", size=256, count=12):
    """Turning beams behind something that is won."""
    c, svg = size / 2, f'<defs>{glow_fill("light", colour, .9)}</defs>'
    for i in range(count):
        a, b = 2 * pi * i / count, 2 * pi * (i + .5) / count
        svg += f'<path d="M{c} {c} L{c + c * cos(a):.1f} {c + c * sin(a):.1f} L{c + c * cos(b):.1f} {c + c * sin(b):.1f}Z" fill="url(#light)"/>'
    svg = svg.replace('<radialGradient id="light">', f'<radialGradient id="light" gradientUnits="userSpaceOnUse" cx="{c}" cy="{c}" r="{c}">')
    return Picture(size, size, svg)


@recipe
def puff(colour="#ffffff", size=64, seed=1):
    """A wisp of smoke or dust."""
    dice = random.Random(seed)
    svg = f'<defs>{glow_fill("light", colour, .55)}</defs>'
    for _ in range(9):
        a, r = dice.uniform(0, 2 * pi), dice.uniform(0, .24) * size
        svg += f'<circle cx="{size / 2 + r * cos(a):.1f}" cy="{size / 2 + r * sin(a):.1f}" r="{size * dice.uniform(.16, .27):.1f}" fill="url(#light)"/>'
    return Picture(size, size, svg)


@recipe
def flame(size=64, colour="#ff9a3c", core="#ffe27a"):
    """One tongue of fire."""
    s = size / 64
    return Picture(size, size, f'<g transform="scale({s:g})"><path d="M32 3 C44 18 54 30 50 44 C47 56 40 61 32 61 C24 61 17 56 14 44 C11 34 18 28 22 20 C24 26 26 28 28 28 C32 22 31 12 32 3Z" fill="{colour}"/>'
                               f'<path d="M33 26 C41 36 43 42 41 49 C39 56 36 59 32 59 C27 59 23 55 23 48 C23 42 28 38 33 26Z" fill="{core}"/></g>')


@recipe
def streak(colour="#ffffff", width=128, height=16):
    """A line of light that fades at both ends."""
    fade = "".join(f'<stop offset="{t}" stop-color="{colour}" stop-opacity="{o}"/>' for t, o in ((0, 0), (.5, 1), (1, 0)))
    return Picture(width, height, f'<defs><linearGradient id="fade">{fade}</linearGradient></defs><ellipse cx="{width / 2}" cy="{height / 2}" rx="{width / 2}" ry="{height / 2}" fill="url(#fade)" opacity=".45"/>'
                                  f'<rect x="0" y="{height * .4}" width="{width}" height="{height * .2}" rx="{height * .1}" fill="url(#fade)"/>')


@recipe
def leaf(colour="#7fae3c", size=32):
    """A leaf in the wind."""
    s = size / 32
    return Picture(size, size, f'<g transform="scale({s:g})"><path d="M4 28 C2 12 14 3 29 4 C30 18 20 30 4 28Z" fill="{colour}"/><path d="M4 28 C12 20 18 13 24 9" stroke="#fff" stroke-opacity=".5" stroke-width="1.6" fill="none"/></g>')


@recipe
def snowflake(size=32, colour="#ffffff"):
    """A flake of snow."""
    c = size / 2
    arm = f'M0 0 V{-c * .9:.1f} M0 {-c * .5:.1f} l{c * .25:.1f} {-c * .22:.1f} M0 {-c * .5:.1f} l{-c * .25:.1f} {-c * .22:.1f}'
    return Picture(size, size, "".join(f'<path d="{arm}" transform="translate({c},{c}) rotate({i * 60})" stroke="{colour}" stroke-width="{size * .07:.1f}" stroke-linecap="round"/>' for i in range(6)))
