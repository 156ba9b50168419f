"""The floors of the throne's gardens, and the king's flags."""
import random

from .icons import icon as picture
from .paint import INK, Picture, gradient, recipe, shade

MARBLE, SANDSTONE, LAWN, GOLD = "#f1ebdd", "#dfcb9f", "#6fb356", "#d9a93c"


def square(inset, fill="none", line="none", thickness=1):
    side = 100 - 2 * inset
    return f'<rect x="{inset}" y="{inset}" width="{side}" height="{side}" fill="{fill}" stroke="{line}" stroke-width="{thickness}"/>'


def slabs(colour, count):
    side = 100 / count
    return "".join(f'<rect x="{x * side:g}" y="{y * side:g}" width="{side:g}" height="{side:g}" '
                   f'fill="{shade(colour, .95) if (x + y) % 2 else colour}" stroke="{shade(colour, .82)}" stroke-width=".8"/>'
                   for x in range(count) for y in range(count))


def diamond(reach, fill):
    return f'<path d="M50 {50 - reach} L{50 + reach} 50 L50 {50 + reach} L{50 - reach} 50Z" fill="{fill}"/>'


def carpet():
    def band(top, height, fill):
        return f'<rect y="{top}" width="100" height="{height}" fill="{fill}"/>'
    return slabs(MARBLE, 4) + band(16, 68, "#7d1f26") + band(19, 62, GOLD) + band(23, 54, "#b0303a") + diamond(16, GOLD) + diamond(10, "#b0303a")


def lawn():
    stripes = "".join(f'<rect x="{x}" width="25" height="100" fill="{shade(LAWN, 1.07)}"/>' for x in (0, 50))
    return square(0, LAWN) + stripes


def flowers():
    dice = random.Random(4)
    blossoms = "".join(f'<circle cx="{dice.uniform(24, 76):.1f}" cy="{dice.uniform(24, 76):.1f}" r="3" '
                       f'fill="{dice.choice(("#f06a7a", "#ffe27a", "#fff4ee", "#c58ae8"))}"/>' for _ in range(46))
    return lawn() + square(15, "#3f7f3c", "#2c6230", 7) + blossoms


def pool():
    ripples = "".join(f'<path d="M{x} {y} q4 -8 9 -9 t9 -9" fill="none" stroke="#fff" stroke-opacity=".45" stroke-width="1.6"/>'
                      for x, y in ((24, 50), (50, 76), (48, 44)))
    return slabs(MARBLE, 4) + square(11, "#58a8dc", "#bdb29a", 3) + ripples


FLOORS = {
    "court": lambda: slabs(MARBLE, 2) + diamond(15, GOLD) + diamond(9, "#7a5aa6"),
    "path": lambda: slabs(SANDSTONE, 4),
    "carpet": carpet, "lawn": lawn, "flowers": flowers, "pool": pool,
}


@recipe
def garden(kind="court", width=207, turned=False):
    """One diamond of the throne's gardens: court, path, carpet, lawn, flowers, pool. A carpet runs to the lower right
    or, turned, to the lower left."""
    across, down = width / 200 * (-1 if turned else 1), width / 400
    return Picture(width, width / 2, f'<g transform="matrix({across} {down} {-across} {down} {width / 2} 0)">{FLOORS[kind]()}</g>')


@recipe
def standard(icon="lion", colour="#b8322f", pole=True):
    """A flag with an emblem that flies from a pole; or its cloth alone, to hang on one that stands somewhere."""
    cloth = "M16 20 C50 6 92 34 152 18 L132 58 L152 96 C92 112 50 84 16 98Z"
    svg = (f'<defs>{gradient("cloth", (shade(colour, 1.2), shade(colour, .72)))}</defs>'
           f'<path d="{cloth}" fill="url(#cloth)" stroke="{INK}" stroke-width="6" stroke-linejoin="round"/>'
           f'<path d="{cloth}" fill="none" stroke="{GOLD}" stroke-width="2.6" stroke-linejoin="round"/>')
    if pole:
        svg += (f'<rect x="9" y="10" width="7" height="122" rx="3" fill="{GOLD}" stroke="{INK}" stroke-width="2"/>'
                f'<circle cx="12.5" cy="9" r="7" fill="#ffe27a" stroke="{INK}" stroke-width="2"/>')
    return Picture(158, 134, svg + picture(icon, 44, 30, 58))
