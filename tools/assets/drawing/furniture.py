"""What places are furnished with: parts that the light meets from the upper left, soft shadows, flames and books."""
from .icons import icon as picture
from .matter import tone
from .paint import INK, shade, stops
from .places import GOLD, glow
from .things import things


def across(name, *steps):
    return f'<linearGradient id="{name}">{stops(*steps)}</linearGradient>'


def down(name, *steps):
    return f'<linearGradient id="{name}" x1="0" y1="0" x2="0" y2="1">{stops(*steps)}</linearGradient>'


def lit(*more):
    """What the drawings below refer to, and a place's own gradients."""
    blur = "".join(f'<filter id="{name}" x="-20%" y="-60%" width="140%" height="220%"><feGaussianBlur stdDeviation="{size}"/></filter>'
                   for name, size in (("near", 4), ("wide", 9)))
    return f'<defs>{glow("flame", "#ffb850", .7)}{blur}{"".join(more)}</defs>'


def solid(way, colour, line=2.4, gleams=False):
    """A part with a line round it. Its colour may be a gradient."""
    fill = colour if colour.startswith("url") else tone(colour, gleams)
    return (f'<path d="{way}" fill="{fill}" filter="url(#{"hard" if gleams else "mild"})"/>'
            f'<path d="{way}" fill="none" stroke="{INK}" stroke-width="{line}" stroke-linejoin="round"/>')


def box(x, y, width, height, colour, line=2.4, gleams=False):
    return solid(f"M{x:.1f} {y:.1f} h{width:.1f} v{height:.1f} h{-width:.1f}Z", colour, line, gleams)


def cord(way, colour, thick):
    return "".join(f'<path d="{way}" fill="none" stroke="{tint}" stroke-width="{width}" stroke-linecap="round"/>' for tint, width in ((INK, thick + 3.6), (colour, thick)))


def shadow(x, y, reach, flat=.22, strength=.5):
    return f'<ellipse cx="{x:.1f}" cy="{y:.1f}" rx="{reach}" ry="{reach * flat:.1f}" fill="#0c0408" opacity="{strength}" filter="url(#near)"/>'


def light(x, y, reach):
    """What a flame does to the things round it."""
    return f'<circle cx="{x:.1f}" cy="{y:.1f}" r="{reach}" fill="url(#flame)" style="mix-blend-mode:screen"/>'


def candle(x, foot, height, wax="#fff0cf", reach=74):
    top = foot - height
    return (shadow(x + 5, foot, 20, .3) + solid(f"M{x - 15} {foot - 5} Q{x} {foot + 6} {x + 15} {foot - 5} L{x + 8} {foot - 10} H{x - 8}Z", GOLD, 2, True)
            + solid(f"M{x - 6.5} {foot - 8} V{top + 3} Q{x} {top - 3} {x + 6.5} {top + 3} V{foot - 8}Z", wax, 2) + light(x, top - 12, reach) + picture(":fire", x - 11, top - 24, 22))


def lamp(x, top, size, held):
    """Hangs from a height."""
    return (light(x, top + size * .6, size * 2.6) + f'<path d="M{x} {held:.0f} V{top + 4}" stroke="{INK}" stroke-width="3.4"/>'
            + things["lamp"].draw(x - size / 2, top, size, iron="#c08a35", glass="#ffe9a8") + light(x, top + size * .6, size * .8))


def book(x, y, width, height, colour, bands, wide=True):
    """Its back, with golden bands at these parts of its length."""
    marks = "".join(f"M{x + width * k:.1f} {y + 2:.1f} v{height - 4:.1f}" if wide else f"M{x + 2:.1f} {y + height * k:.1f} h{width - 4:.1f}" for k in bands)
    return box(x, y, width, height, colour, 1.6) + f'<path d="{marks}" stroke="{GOLD}" stroke-width="2.2" opacity=".85"/>'


def pile(x, foot, width, colours, thick=14):
    return "".join(book(x + (0, 5, -2, 4)[i % 4], foot - thick * (i + 1), width - (0, 10, 6, 14)[i % 4], thick, colour, (.2, .8)) for i, colour in enumerate(colours))


def books(dice, left, right, foot, height, colours, thick=(11, 20)):
    """A shelf's row: most stand close, some lean, a few lie."""
    svg, x = "", left
    while x < right - thick[0]:
        wide, tall, lean = min(right - x, dice.uniform(*thick)), height * dice.uniform(.72, 1), 0
        if dice.random() < .06 and right - x > height * .95:
            svg += pile(x + 3, foot, height * .8, dice.sample(colours, dice.randint(2, 4)), thick[0])
            x += height * .9
            continue
        drawn = book(x, foot - tall, wide, tall, dice.choice(colours), (.16, .24, .84), wide=False)
        if wide > 14:
            drawn += f'<rect x="{x + 3:.1f}" y="{foot - tall * .62:.1f}" width="{wide - 6:.1f}" height="{tall * .2:.1f}" fill="#f0dcae" opacity=".85"/>'
        if x > left + 20 and dice.random() < .16:
            drawn, lean = f'<g transform="rotate(-7 {x:.1f} {foot})">{drawn}</g>', tall * .12
        svg, x = svg + drawn, x + wide + lean + .4
    return svg


def planks(width, height, wide, colour, dice):
    """A wall or table of boards that run straight up, each with its own tone, grain and knots."""
    svg, x, part = "", 0, height / 3
    while x < width:
        w = wide * dice.uniform(.86, 1.12)
        stripe = lambda left, thick, tint, strength: f'<rect x="{x + left:.1f}" width="{thick:.1f}" height="{height}" fill="{tint}" opacity="{strength}"/>'
        grain = "".join(f"M{x + w * dice.uniform(*span):.1f} 0 q{dice.uniform(-5, 5):.1f} {part / 2:.0f} 0 {part:.0f} t0 {part:.0f} t0 {part:.0f}" for span in ((.14, .3), (.42, .58), (.7, .86)))
        svg += (stripe(0, w + 1, shade(colour, dice.uniform(.9, 1.08)), 1) + f'<path d="{grain}" fill="none" stroke="{shade(colour, .68)}" stroke-opacity=".34" stroke-width="1.6"/>'
                + stripe(0, 2.4, shade(colour, 1.4), .6) + stripe(w - 2.6, 2.6, shade(colour, .42), .75))
        for low, high in ((.04, .3), (.68, .96)):  # none in the middle, which may be stretched
            at = f'cx="{x + w * dice.uniform(.25, .75):.0f}" cy="{height * dice.uniform(low, high):.0f}"'
            svg += f'<ellipse {at} rx="4.4" ry="7" fill="{shade(colour, .62)}" opacity=".5"/><ellipse {at} rx="2" ry="3.6" fill="{shade(colour, .42)}" opacity=".6"/>'
        x += w
    return svg
