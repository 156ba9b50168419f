"""The gallery in which the kingdom's best stand in marble."""
from math import cos, radians, sin

from .figures import extent, still
from .halls import dais
from .icons import icon as picture
from .paint import Picture, gradient, recipe, shade, stops
from .places import GOLD, HEIGHT, WIDTH, glow, place

EYE = 320, 610  # where all that leads away from the beholder meets
ARCHES = 1.1, .86, .67, .52, .4  # how large each stands in the picture, the nearest first
STAGE = 300  # how much of the vault a stage leaves out
# Who stands there: figure, how far from the middle, how near, height; the far ones first.
STATUES = (("14011", -120, .47, 150), ("princess", 120, .47, 150), ("minister", -188, .66, 212), ("general", 188, .66, 212), ("king", -268, .93, 310), ("10022", 268, .93, 310))


def foot_of(near):
    return EYE[1] + near * 330


def arch(near):
    """The outline of a vault's rib, down to the floor."""
    x, w, top, foot = EYE[0], 330 * near, EYE[1] - 700 * near, foot_of(near)
    spring = top + w * .72
    return f"M{x - w:.0f} {foot:.0f} V{spring:.0f} C{x - w:.0f} {top + w * .2:.0f} {x - w * .55:.0f} {top:.0f} {x} {top:.0f} C{x + w * .55:.0f} {top:.0f} {x + w:.0f} {top + w * .2:.0f} {x + w:.0f} {spring:.0f} V{foot:.0f}"


def statue(name, x, foot, high):
    """A figure hewn in marble on its pedestal. The filter takes its colours, and lights its edges."""
    left, top, right, bottom = extent(name, "stand")
    size = high * .74 / (bottom - top)
    w, base = high * .46, foot - high * .24
    return (f'<ellipse cx="{x}" cy="{foot}" rx="{w * .8:.0f}" ry="{w * .14:.0f}" fill="#232a3c" opacity=".35"/>'
            f'<path d="M{x - w / 2:.1f} {base} h{w:.1f} v{high * .05:.1f} l{-w * .07:.1f} {high * .03:.1f} v{high * .11:.1f} l{w * .1:.1f} {high * .05:.1f} h{-w * 1.06:.1f} l{w * .1:.1f} {-high * .05:.1f} v{-high * .11:.1f} l{-w * .07:.1f} {-high * .03:.1f}Z" fill="url(#plinth)" stroke="#39425a" stroke-width="2"/>'
            f'<rect x="{x - w * .26:.1f}" y="{base + high * .095:.1f}" width="{w * .52:.1f}" height="{high * .06:.1f}" rx="2" fill="{GOLD}" stroke="#7a5418"/>'
            f'<g filter="url(#hewn)"><g transform="translate({x} {base + 3}) scale({size:.3f})">{still(name)}</g></g>')


@recipe
def statue_gallery(stage=False):
    """The hall of fame: a marble gallery under a golden vault, with a statue for each of the best. stage: only its lower
    part, with a dais for whoever stands before it."""
    x, far = EYE[0], ARCHES[-1]
    svg = ("<defs>" + glow("dawn", "#fff6d2", .95) + gradient("plinth", ("#f4f6fa", "#98a2b6")) + gradient("tiles", ("#f0e4c8", "#a79a94")) + gradient("runner", ("#a8405c", "#7a2440"))
           + f'<linearGradient id="bay">{stops((0, "#fff", .16), (.3, "#fff", 0), (.7, "#1c2540", 0), (1, "#1c2540", .3))}</linearGradient>' + gradient("sky", ("#5fb0ea", "#bfe4f6", "#fdf1cf"))
           + '<filter id="hewn" x="-20%" y="-20%" width="140%" height="140%" color-interpolation-filters="sRGB"><feColorMatrix type="matrix" values=".2 .34 .1 0 .38  .2 .34 .1 0 .39  .2 .34 .1 0 .42  0 0 0 1 0"/></filter></defs>')
    svg += f'<rect width="{WIDTH}" height="{HEIGHT}" fill="#6d7890"/>'
    for near, tone in zip(ARCHES, (.8, .9, 1.05, 1.2, 1.35)):  # bays of marble, lighter towards the window
        svg += (f'<path d="{arch(near)}Z" fill="{shade("#a3adc2", tone)}"/><path d="{arch(near)}Z" fill="url(#bay)"/><path d="{arch(near)}" fill="none" stroke="#5a657d" stroke-width="{34 * near:.0f}"/>'
                f'<path d="{arch(near)}" fill="none" stroke="{shade("#dfe3ea", .92 + .1 * (1 - near))}" stroke-width="{28 * near:.0f}"/><path d="{arch(near)}" fill="none" stroke="{GOLD}" stroke-width="{6 * near:.1f}"/>')
    for outer, inner in zip(ARCHES, ARCHES[1:]):  # a row of gold roses along the vault between two ribs
        near = (outer + inner) / 2
        for turn in (-54, -27, 0, 27, 54):
            a, b = sin(radians(turn)), cos(radians(turn))
            svg += picture("flower-emblem", x + 318 * near * a - 20 * near, EYE[1] - 700 * near + 250 * near * (1 - b) - 20 * near, 40 * near, "#e9c56a")
    svg += f'<clipPath id="pane"><path d="{arch(far * .88)}Z"/></clipPath><g clip-path="url(#pane)"><rect x="180" y="340" width="280" height="400" fill="url(#sky)"/>'
    svg += ("".join(f'<path d="M{x + dx} 340 V740" stroke="#a9813a" stroke-width="5"/>' for dx in (-58, 0, 58))
            + f'<path d="{arch(far * .88)}" fill="none" stroke="#a9813a" stroke-width="8"/></g>')
    ground = foot_of(far * .88)
    lines = "".join(f"M{x + i * 22} {ground:.0f} L{x + i * 88} {HEIGHT}" for i in range(-9, 10)) + "".join(f"M0 {foot_of(near):.0f} H{WIDTH}" for near in (.43, .5, .58, .68, .8, .93))
    edge = 330 * far * .88
    svg += (f'<path d="M{x - edge:.0f} {ground:.0f} H{x + edge:.0f} L{x + 400} {HEIGHT} H{x - 400}Z" fill="url(#tiles)"/>'
            f'<clipPath id="ground"><path d="M{x - edge:.0f} {ground:.0f} H{x + edge:.0f} L{x + 400} {HEIGHT} H{x - 400}Z"/></clipPath><path d="{lines}" stroke="#6a5a50" stroke-opacity=".35" stroke-width="2" clip-path="url(#ground)"/>'
            f'<path d="M{x - 42} {ground:.0f} h84 L{x + 130} {HEIGHT} h-260Z" fill="url(#runner)"/><path d="M{x - 38} {ground:.0f} L{x - 118} {HEIGHT} M{x + 38} {ground:.0f} L{x + 118} {HEIGHT}" stroke="{GOLD}" stroke-width="4"/>')
    svg += f'<ellipse cx="{x}" cy="690" rx="250" ry="215" fill="url(#dawn)"/>'
    svg += "".join(statue(name, x + aside, foot_of(near), high) for name, aside, near, high in STATUES)
    if not stage:
        return place(svg)
    # It begins softly, so that the gallery behind goes on in it.
    svg = (f'<defs>{gradient("carpet", ("#a8405c", "#7a2440"))}<linearGradient id="dawning" x1="0" y1="0" x2="0" y2="1">{stops((0, "#fff", 0), (.2, "#fff", 1))}</linearGradient>'
           f'<mask id="begins"><rect y="{STAGE}" width="{WIDTH}" height="{HEIGHT - STAGE}" fill="url(#dawning)"/></mask></defs>{svg}{dais(x, 856, 150, "#a3adc2")}')
    return Picture(WIDTH, HEIGHT - STAGE, f'<g transform="translate(0 {-STAGE})"><g mask="url(#begins)">{svg}</g></g>')
