"""Trees, rocks, lawns and clouds."""
import random

from .paint import Picture, recipe, shade


def tree_shape(x, y, s, colour="#37803b", kind="fir"):
    """A tree whose foot stands at x, y; s = 1 makes it some 45 high."""
    shadow = f'<ellipse cx="{x + 6 * s:.1f}" cy="{y:.1f}" rx="{16 * s:.1f}" ry="{6 * s:.1f}" fill="#22421a" opacity=".32"/>'
    ink = f'stroke="{shade(colour, .6)}" stroke-width="{.6 * s + .2:.1f}" stroke-linejoin="round"'
    trunk = f'<rect x="{x - 2.2 * s:.1f}" y="{y - 11 * s:.1f}" width="{4.4 * s:.1f}" height="{11 * s:.1f}" fill="#6b4a2b" stroke="#4a311a" stroke-width=".5"/>'
    if kind == "round":
        crown = "".join(f'<circle cx="{x + a * s:.1f}" cy="{y - b * s:.1f}" r="{r * s:.1f}" fill="{shade(colour, t)}" {ink if t < 1 else ""}/>'
                        for a, b, r, t in ((-8, 20, 10, .82), (8, 21, 10, .78), (0, 31, 12, .92), (-3, 33, 8, 1.14), (-8, 22, 6, 1.08)))
        return shadow + trunk + crown
    if kind == "palm":
        leaves = "".join(f'<path d="M{x:.1f} {y - 34 * s:.1f} q{a * s:.1f} {b * s:.1f} {c * s:.1f} {d * s:.1f} q{-c * .35 * s:.1f} {-6 * s:.1f} {-c * s:.1f} {-d * s:.1f}" fill="{colour}" {ink}/>'
                         for a, b, c, d in ((-10, -10, -20, 4), (10, -10, 20, 4), (-12, -2, -16, 14), (12, -2, 16, 14), (0, -14, 8, -10)))
        return shadow + f'<path d="M{x:.1f} {y:.1f} q{-3 * s:.1f} {-18 * s:.1f} 0 {-34 * s:.1f}" stroke="#8a6a42" stroke-width="{4 * s:.1f}" fill="none"/>' + leaves
    layers = ""
    for k in range(3):
        half, low, top = (14 - 3 * k) * s, y - (8 + 11 * k) * s, y - (30 + 11 * k) * s
        tone = shade(colour, .86 + .12 * k)
        layers += (f'<path d="M{x - half:.1f} {low:.1f} Q{x:.1f} {low + 4 * s:.1f} {x + half:.1f} {low:.1f} L{x:.1f} {top:.1f}Z" fill="{tone}" {ink}/>'
                   f'<path d="M{x:.1f} {top:.1f} L{x + half:.1f} {low:.1f} Q{x + half * .5:.1f} {low + 2.6 * s:.1f} {x + half * .25:.1f} {low + 2.4 * s:.1f}Z" fill="#0b2a14" opacity=".18"/>')
    return shadow + trunk + layers


@recipe
def tree(kind="fir", colour="#37803b", size=60, count=1, seed=1):
    """A tree or, with a count, a small wood. kind: fir, round, palm."""
    dice = random.Random(seed)
    places = sorted(((dice.random(), dice.random()) for _ in range(count)), key=lambda p: p[1]) if count > 1 else [(.5, 1)]
    spread = size * .5 if count > 1 else 0
    width, height = size * .8 + spread, size * 1.02 + spread * .45
    svg = "".join(tree_shape(size * .38 + x * spread, size * .92 + y * spread * .45 if count > 1 else height * .9,
                             size / 52 * (1 if count == 1 else dice.uniform(.8, 1.05)), colour, kind) for x, y in places)
    return Picture(width, height, svg, pivot=(width / 2, size * .1))


@recipe
def rock(size=48, colour="#9a9488", seed=1):
    """A boulder with a lit face."""
    dice = random.Random(seed)
    n = lambda v: v * size * dice.uniform(.9, 1.05)
    a, b, c = n(.3), n(.16), n(.34)
    svg = (f'<ellipse cx="{size * .55}" cy="{size * .8}" rx="{size * .42}" ry="{size * .12}" fill="#22421a" opacity=".32"/>'
           f'<path d="M{size * .08} {size * .78} L{size * .16} {c} L{size * .42} {b} L{size * .78} {a} L{size * .92} {size * .78} L{size * .5} {size * .88}Z" fill="{colour}" stroke="{shade(colour, .5)}" stroke-width="1.6" stroke-linejoin="round"/>'
           f'<path d="M{size * .16} {c} L{size * .42} {b} L{size * .5} {size * .45} L{size * .26} {size * .55}Z" fill="{shade(colour, 1.4)}"/>'
           f'<path d="M{size * .5} {size * .45} L{size * .78} {a} L{size * .92} {size * .78} L{size * .5} {size * .88}Z" fill="{shade(colour, .74)}"/>')
    return Picture(size, size * .95, svg)


@recipe
def cloud(width=320, height=160, seed=5, colour="#ffffff", shadow="#b9d0e2"):
    """A heap of round puffs."""
    dice = random.Random(seed)
    puffs = []
    for i in range(9):
        t = i / 8
        r = height * (.2 + .2 * (1 - abs(t - .5) * 2)) * dice.uniform(.85, 1.1)
        puffs.append((width * .12 + t * width * .76, height * .68 - r * .55 * (1 - abs(t - .5)), r))
    shape = lambda dy, c, k=1: "".join(f'<circle cx="{x:.0f}" cy="{y + dy:.0f}" r="{r * k:.0f}" fill="{c}"/>' for x, y, r in puffs)
    base = f'<rect x="{width * .1}" y="{height * .62}" width="{width * .8}" height="{height * .26}" rx="{height * .13}"'
    return Picture(width, height, f'{shape(4, shadow)}{base} fill="{shadow}"/>{shape(-3, colour, .94)}')


@recipe
def cloud_shadow(width=300, height=150, seed=2, colour="#16305a"):
    """What a cloud takes of the light below it: uneven, and without an edge."""
    dice = random.Random(seed)
    svg = f'<defs><filter id="far" x="-30%" y="-30%" width="160%" height="160%"><feGaussianBlur stdDeviation="{height * .055:.1f}"/></filter></defs><g filter="url(#far)">'
    for i in range(14):
        across, size = .2 + .6 * i / 13, height * dice.uniform(.1, .2)
        svg += f'<ellipse cx="{width * across:.0f}" cy="{height * dice.uniform(.34, .66):.0f}" rx="{size * 1.5:.0f}" ry="{size:.0f}" fill="{colour}" opacity="{dice.uniform(.3, .62):.2f}"/>'
    return Picture(width, height, svg + "</g>", light=True)


@recipe
def clouds(width=440, height=1400, seed=4):
    """A bank of clouds that closes over half of the screen from its left; its right edge is the front."""
    dice = random.Random(seed)
    svg = f'<rect width="{width - 230}" height="{height}" fill="#c3dbee"/>'
    svg += "".join(outlined_cloud(width - 195, foot, 130, "#cbdff0", dice) for foot in range(30, height + 100, 62))  # the others have gaps
    for row, foot in enumerate(range(60, height + 200, 92)):
        x = width - dice.uniform(142, 160) - row % 2 * 54
        while x > -150:
            svg += outlined_cloud(x, foot + dice.uniform(-14, 14), dice.uniform(116, 138), dice.choice(("#f2f8fc", "#e6f0f8", "#d9e8f4")), dice)
            x -= dice.uniform(170, 215)
    return Picture(width, height, svg)


def outlined_cloud(x, y, size, colour, dice):
    """Round tops on a flat foot, with a shade below, within a line; size = half its width."""
    tops = [(x + size * k * .36, y - size * (.36 - abs(k) * .08) * dice.uniform(.8, 1.2), size * (.44 - abs(k) * .08)) for k in (-2, -1, 0, 1, 2)]

    def layer(fill, more, up=0):
        low, side = size * .36 + 2 * more, size + more
        return (f'<g fill="{fill}">' + "".join(f'<circle cx="{cx:.0f}" cy="{cy - up:.0f}" r="{r + more:.1f}"/>' for cx, cy, r in tops)
                + f'<rect x="{x - side:.0f}" y="{y + more - low - up:.0f}" width="{2 * side:.0f}" height="{low:.0f}" rx="{low / 2:.0f}"/></g>')
    return layer("#6f98bc", 3) + layer("#b4d0e8", 0) + layer(colour, -6, 7)


@recipe
def light_tile(width=204, colour="#fff2b0"):
    """The diamond that marks a chosen tile."""
    h = width / 2
    shape = lambda k: f"M{width / 2} {h / 2 - h / 2 * k} L{width / 2 + width / 2 * k} {h / 2} L{width / 2} {h / 2 + h / 2 * k} L{width / 2 - width / 2 * k} {h / 2}Z"
    return Picture(width, h, f'<path d="{shape(.97)}" fill="{colour}" fill-opacity=".28" stroke="{colour}" stroke-width="3" stroke-linejoin="round"/><path d="{shape(.8)}" fill="{colour}" fill-opacity=".2"/>')
