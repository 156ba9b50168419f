"""What the places are furnished with: parts that the light meets from the upper left, soft shadows, candles and books."""
from .icons import icon as picture
from .matter import tone
from .paint import INK, shade, stops
from .places import GOLD

FLAME = '<radialGradient id="flame">' + stops((0, "#ffb850", .7), (.4, "#ffb850", .32), (1, "#ffb850", 0)) + "</radialGradient>"
BLUR = "".join(f'<filter id="{name}" x="-20%" y="-60%" width="140%" height="220%"><feGaussianBlur stdDeviation="{size}"/></filter>' for name, size in (("near", 4), ("wide", 9)))


def across(name, *steps):
    return f'<linearGradient id="{name}">{stops(*steps)}</linearGradient>'


def down(name, *steps):
    return f'<linearGradient id="{name}" x1="0" y1="0" x2="0" y2="1">{stops(*steps)}</linearGradient>'


def solid(way, colour, line=2.4, gleams=False):
    """A part with a line round it."""
    fill = colour if colour.startswith("url") else tone(colour, gleams)
    return (f'<path d="{way}" fill="{fill}" filter="url(#{"hard" if gleams else "mild"})"/>'
            f'<path d="{way}" fill="none" stroke="{INK}" stroke-width="{line}" stroke-linejoin="round"/>')


def box(x, y, width, height, colour, line=2.4, gleams=False):
    return solid(f"M{x:.1f} {y:.1f} h{width:.1f} v{height:.1f} h{-width:.1f}Z", colour, line, gleams)


def shadow(x, y, reach, flat=.22, strength=.5):
    return f'<ellipse cx="{x:.1f}" cy="{y:.1f}" rx="{reach}" ry="{reach * flat:.1f}" fill="#0c0408" opacity="{strength}" filter="url(#near)"/>'


def light(x, y, reach):
    """What a flame does to the things round it."""
    return f'<circle cx="{x:.1f}" cy="{y:.1f}" r="{reach}" fill="url(#flame)" style="mix-blend-mode:screen"/>'


def candle(x, foot, height, wax="#fff0cf", reach=74):
    top = foot - height
    return (shadow(x + 5, foot, 20, .3) + solid(f"M{x - 15} {foot - 5} Q{x} {foot + 6} {x + 15} {foot - 5} L{x + 8} {foot - 10} H{x - 8}Z", GOLD, 2, True)
            + solid(f"M{x - 6.5} {foot - 8} V{top + 3} Q{x} {top - 3} {x + 6.5} {top + 3} V{foot - 8}Z", wax, 2) + light(x, top - 12, reach) + picture(":fire", x - 11, top - 24, 22))


def books(dice, left, right, foot, height, colours, thick=(11, 20)):
    """A shelf's row: most stand close, some lean, a few lie."""
    svg, x = "", left
    while x < right - thick[0]:
        wide, tall, colour = min(right - x, dice.uniform(*thick)), height * dice.uniform(.72, 1), dice.choice(colours)
        if dice.random() < .1 and right - x > height * .95:  # a pile
            y = foot
            for _ in range(dice.randint(2, 4)):
                wide, thin, colour = height * dice.uniform(.66, .86), dice.uniform(*thick) * .8, dice.choice(colours)
                y -= thin
                svg += box(x + dice.uniform(0, 5), y, wide, thin, colour, 1.6) + f'<path d="M{x + wide * .2:.1f} {y + 2:.1f} v{thin - 4:.1f} M{x + wide * .8:.1f} {y + 2:.1f} v{thin - 4:.1f}" stroke="{GOLD}" stroke-width="2" opacity=".8"/>'
            x += height * .9
            continue
        lean = dice.choice((0, 0, 0, 0, 0, 7)) if x > left + 20 else 0
        drawn = box(x, foot - tall, wide, tall, colour, 1.6) + "".join(
            f'<path d="M{x + 2:.1f} {foot - tall * k:.1f} h{wide - 4:.1f}" stroke="{shade(GOLD, .9)}" stroke-width="{2.4 if k > .5 else 1.6}" opacity=".85"/>' for k in (.84, .76, .16))
        if wide > 14:
            drawn += f'<rect x="{x + 3:.1f}" y="{foot - tall * .62:.1f}" width="{wide - 6:.1f}" height="{tall * .2:.1f}" fill="#f0dcae" opacity=".85"/>'
        svg += f'<g transform="rotate({-lean} {x:.1f} {foot})">{drawn}</g>' if lean else drawn
        x += wide + (tall * .12 if lean else .4)
    return svg
