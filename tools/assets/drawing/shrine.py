"""Where boosts are asked for: an altar in a moonlit garden."""
import random
from math import cos, pi, sin

from .furniture import BLUR, FLAME, across, box, candle, down, light, shadow, solid
from .icons import icon as picture
from .matter import definitions
from .nature import tree_shape
from .paint import INK, recipe, shade, stops
from .places import GOLD, HEIGHT, WIDTH, place
from .scenery import peak, ridge

STONE, GLOW = "#8f86cf", "#6ff2e0"
MIDDLE, GATE = WIDTH / 2, (636, 128)  # the gate's middle and its reach


def star(x, y, r, strength):
    return f'<path d="M{x:.1f} {y - r * 2.4:.1f} Q{x:.1f} {y:.1f} {x + r * 2.4:.1f} {y:.1f} Q{x:.1f} {y:.1f} {x:.1f} {y + r * 2.4:.1f} Q{x:.1f} {y:.1f} {x - r * 2.4:.1f} {y:.1f} Q{x:.1f} {y:.1f} {x:.1f} {y - r * 2.4:.1f}Z" fill="#fff" opacity="{strength:.2f}"/>'


def sky(dice):
    svg = f'<rect width="{WIDTH}" height="{HEIGHT}" fill="url(#night)"/>'
    for y, high, colour, strength in ((66, 60, "#3fe0d0", .5), (118, 44, "#b070ff", .55), (30, 34, "#5fd0ff", .35)):
        points = [(x, y + 26 * sin(x / 74 + y)) for x in range(-120, WIDTH + 140, 20)]
        svg += (f'<path d="M{" L".join(f"{x} {b - high:.0f}" for x, b in points)} L{" L".join(f"{x} {b:.0f}" for x, b in reversed(points))}Z" fill="{colour}" opacity="{strength}" filter="url(#aurora)"/>')
    for _ in range(70):
        x, y = dice.uniform(0, WIDTH), dice.choice((dice.uniform(0, 200), dice.uniform(200, 440)))
        svg += star(x, y, dice.uniform(.7, 2.2), dice.uniform(.4, 1)) if dice.random() < .5 else f'<circle cx="{x:.0f}" cy="{y:.0f}" r="{dice.uniform(.6, 1.5):.1f}" fill="#fff" opacity="{dice.uniform(.3, .9):.2f}"/>'
    return svg


def pillar(x, way):
    """Runs from the ground to the sky."""
    wide, foot = 56, 806
    svg = f'<rect x="{x - wide / 2}" y="150" width="{wide}" height="{foot - 150}" fill="url(#column)" stroke="{INK}" stroke-width="2.4"/>'
    svg += "".join(f'<rect x="{x + k}" y="150" width="3" height="{foot - 150}" fill="#1a1040" opacity=".28"/><rect x="{x + k + 3}" y="150" width="1.6" height="{foot - 150}" fill="#e0dcff" opacity=".3"/>' for k in (-17, -6, 5, 16))
    for y, k in ((112, 1), (foot - 6, -1)):
        svg += box(x - wide * .72, y if k > 0 else y + 12, wide * 1.44, 18, STONE) + box(x - wide * .6, y + 18 if k > 0 else y, wide * 1.2, 13, shade(STONE, .86))
    return svg


def moon_gate(dice):
    """A ring of stone round the moon, which stands over a lake."""
    y, r = GATE
    svg = f'<clipPath id="gate"><circle cx="{MIDDLE}" cy="{y}" r="{r}"/></clipPath><g clip-path="url(#gate)"><rect x="{MIDDLE - r}" y="{y - r}" width="{2 * r}" height="{2 * r}" fill="url(#far)"/>'
    svg += "".join(star(dice.uniform(MIDDLE - r, MIDDLE + r), dice.uniform(y - r, y - 10), dice.uniform(.6, 1.4), .8) for _ in range(16))
    svg += f'<circle cx="{MIDDLE + 22}" cy="{y - 38}" r="104" fill="url(#halo)"/><circle cx="{MIDDLE + 22}" cy="{y - 38}" r="44" fill="#fbf6ff"/>'
    svg += "".join(f'<circle cx="{MIDDLE + 22 + dx}" cy="{y - 38 + dy}" r="{size}" fill="#cfc2f0" opacity=".6"/>' for dx, dy, size in ((-14, -12, 9), (12, 8, 12), (-10, 18, 6), (18, -18, 5)))
    svg += "".join(peak(MIDDLE + dx, y + top, half, y + 60, tone, .5, dice) for dx, top, half, tone in ((-96, -14, 60, "#5a4a9a"), (86, -4, 56, "#5a4a9a"), (-34, 8, 50, "#6a58ac")))
    svg += f'<rect x="{MIDDLE - r}" y="{y + 40}" width="{2 * r}" height="90" fill="url(#lake)"/>' + "".join(
        f'<path d="M{MIDDLE + 22 - wide / 2:.0f} {y + 46 + i * 7} h{wide:.0f}" stroke="#f4efff" stroke-width="2.6" stroke-linecap="round" opacity=".8"/>' for i, wide in enumerate((60, 34, 52, 24, 40, 18, 30)))
    svg += "</g>"
    ring = f'<circle cx="{MIDDLE}" cy="{y}" r="{r + 13}" fill="none" stroke='
    svg = f'{ring}"{GLOW}" stroke-width="46" opacity=".3" filter="url(#wide)"/>{svg}{ring}"{INK}" stroke-width="31"/>{ring}"url(#ring)" stroke-width="26"/>'
    for i in range(24):
        t = 2 * pi * i / 24
        svg += f'<path d="M{MIDDLE + (r + 1) * cos(t):.1f} {y + (r + 1) * sin(t):.1f} L{MIDDLE + (r + 25) * cos(t):.1f} {y + (r + 25) * sin(t):.1f}" stroke="#2a1f60" stroke-width="2.2"/>'
        t += pi / 24
        a, b = MIDDLE + (r + 13) * cos(t), y + (r + 13) * sin(t)
        sign = ("M-4 -6 V6 M-4 -2 L4 -6", "M0 -6 V6 M-4 0 L0 -6 L4 0", "M-4 -6 L4 0 L-4 6", "M-4 6 V-6 L4 6 V-6")[i % 4]
        svg += f'<g transform="translate({a:.1f} {b:.1f}) rotate({t * 180 / pi + 90:.0f})" fill="none" stroke-linecap="round"><path d="{sign}" stroke="{GLOW}" stroke-width="5" opacity=".4"/><path d="{sign}" stroke="#d8fff8" stroke-width="2"/></g>'
    return svg


def garden(dice):
    """Woods in the mist behind, lawn, and a path of flagstones."""
    svg = f'<path d="{ridge(WIDTH, HEIGHT, .7, .03, dice, 6)}" fill="#31267a"/>'
    for x in [dice.uniform(60, 200) for _ in range(9)] + [dice.uniform(440, 580) for _ in range(9)]:
        svg += tree_shape(x, dice.uniform(690, 720), dice.uniform(1.5, 2.6), dice.choice(("#3a3a8c", "#2f4a8a", "#47348e")))
    svg += f'<path d="M-10 {HEIGHT + 4} V742 Q160 716 320 728 Q480 716 650 742 V{HEIGHT + 4}Z" fill="url(#lawn)"/>'
    svg += f'<rect y="640" width="{WIDTH}" height="150" fill="url(#mist)"/>'
    for _ in range(150):  # grass and flowers that glow, larger towards the eye
        x, y = dice.uniform(0, WIDTH), dice.uniform(752, HEIGHT)
        size = .7 + (y - 750) / 120
        if dice.random() < .24:
            colour = dice.choice((GLOW, "#d9a0ff", "#ffb0e0", "#fff"))
            svg += f'<circle cx="{x:.0f}" cy="{y - 6 * size:.0f}" r="{5 * size:.1f}" fill="{colour}" opacity=".25"/><circle cx="{x:.0f}" cy="{y - 6 * size:.0f}" r="{2 * size:.1f}" fill="{colour}"/><path d="M{x:.0f} {y:.0f} v{-4 * size:.1f}" stroke="#123a50" stroke-width="1.4"/>'
        else:
            svg += f'<path d="M{x:.0f} {y:.0f} q{-2 * size:.1f} {-5 * size:.1f} {-5 * size:.1f} {-7 * size:.1f} M{x:.0f} {y:.0f} v{-9 * size:.1f} M{x:.0f} {y:.0f} q{2 * size:.1f} {-5 * size:.1f} {5 * size:.1f} {-7 * size:.1f}" fill="none" stroke="{dice.choice(("#3f9fa0", "#174a60", "#57b8b0"))}" stroke-width="{1.3 * size:.1f}" stroke-linecap="round"/>'
    return svg


def crystals(x, foot, size, dice):
    """They have drunk the moon's light."""
    svg = shadow(x, foot, size * .6, .24) + f'<circle cx="{x}" cy="{foot - size * .4}" r="{size * 1.2}" fill="url(#cold)" style="mix-blend-mode:screen"/>'
    for dx, high, lean in ((-.3, .62, -16), (.34, .7, 15), (.02, 1.1, 1), (-.14, .42, -5), (.2, .36, 8)):
        w, h, a = size * .17, size * high, x + dx * size
        svg += (f'<g transform="rotate({lean} {a:.1f} {foot})"><path d="M{a - w:.1f} {foot} V{foot - h * .72:.1f} L{a:.1f} {foot - h:.1f} L{a + w:.1f} {foot - h * .72:.1f} V{foot}Z" fill="#2fa8b8" stroke="{INK}" stroke-width="2.4" stroke-linejoin="round"/>'
                f'<path d="M{a - w:.1f} {foot} V{foot - h * .72:.1f} L{a:.1f} {foot - h:.1f} L{a - w * .1:.1f} {foot - h * .64:.1f} V{foot}Z" fill="#9ff8ea"/><path d="M{a - w * .1:.1f} {foot - h * .64:.1f} L{a:.1f} {foot - h:.1f} L{a + w:.1f} {foot - h * .72:.1f}Z" fill="#d8fff8"/></g>')
    return svg


def wisteria(dice):
    """Blossoms that hang over the head of the garden, long at its sides."""
    vine = "M-10 96 C100 128 180 112 320 122 C460 112 540 128 650 96"
    svg = ""
    for x in sorted((dice.uniform(-4, WIDTH + 4) for _ in range(46)), key=lambda x: -abs(x - MIDDLE)):
        side = abs(x - MIDDLE) / MIDDLE
        top, length, tone = 118 - 20 * side ** 3 - dice.uniform(0, 8), dice.uniform(.6, 1) * (26 + 118 * side ** 2.4), dice.choice(("#b884f0", "#9a62e0", "#d9a8ff", "#8450cc"))
        steps = int(length / 6.5)
        for i in range(steps, -1, -1):
            k = 1 - i / (steps + 1)
            for way in (-1, 1):
                svg += f'<ellipse cx="{x + way * 6 * k + dice.uniform(-1.5, 1.5):.1f}" cy="{top + i * 6.5:.1f}" rx="{2.2 + 4.6 * k:.1f}" ry="{2 + 3 * k:.1f}" fill="{shade(tone, dice.uniform(.8, 1.3))}"/>'
    leaves = "".join(f'<path d="M0 0 Q8 -9 20 0 Q8 7 0 0Z" transform="translate({x:.0f} {112 - 14 * (abs(x - MIDDLE) / MIDDLE) ** 3 + dice.uniform(-9, 6):.0f}) rotate({dice.uniform(10, 170):.0f}) scale({dice.uniform(.7, 1.2):.1f})" fill="{dice.choice(("#2f8f80", "#1f6f70", "#4fb8a0"))}" stroke="#123048" stroke-width="1"/>' for x in (dice.uniform(0, WIDTH) for _ in range(80)))
    return f'<g filter="url(#fall)">{svg}</g><path d="{vine}" fill="none" stroke="{INK}" stroke-width="9"/><path d="{vine}" fill="none" stroke="#5a4468" stroke-width="5.6"/>{leaves}'


def altar(foot):
    """On its steps, in its own light."""
    svg = ""
    for k, reach, high in ((0, 214, 20), (1, 168, 18), (2, 124, 16)):
        y = foot - k * 19
        svg += (f'<path d="M{MIDDLE - reach} {y} a{reach} {reach * .2:.0f} 0 0 0 {2 * reach} 0 v{high} a{reach} {reach * .2:.0f} 0 0 1 {-2 * reach} 0Z" fill="url(#step)" stroke="{INK}" stroke-width="2.4"/>'
                f'<ellipse cx="{MIDDLE}" cy="{y}" rx="{reach}" ry="{reach * .2:.0f}" fill="{shade(STONE, 1.02 + k * .1)}" stroke="{INK}" stroke-width="2"/><ellipse cx="{MIDDLE}" cy="{y}" rx="{reach - 9}" ry="{reach * .2 - 3:.0f}" fill="none" stroke="{GLOW}" stroke-width="1.8" opacity=".7"/>')
    top = foot - 112
    svg += shadow(MIDDLE, foot - 38, 84, .2)
    svg += solid(f"M{MIDDLE - 58} {foot - 40} Q{MIDDLE} {foot - 26} {MIDDLE + 58} {foot - 40} L{MIDDLE + 46} {foot - 56} L{MIDDLE + 40} {top + 16} H{MIDDLE - 40} L{MIDDLE - 46} {foot - 56}Z", STONE)
    svg += solid(f"M{MIDDLE - 66} {top} Q{MIDDLE} {top + 16} {MIDDLE + 66} {top} V{top + 13} Q{MIDDLE} {top + 30} {MIDDLE - 66} {top + 13}Z", shade(STONE, 1.15))
    svg += f'<ellipse cx="{MIDDLE}" cy="{top}" rx="66" ry="12" fill="{shade(STONE, 1.35)}" stroke="{INK}" stroke-width="2.4"/><ellipse cx="{MIDDLE}" cy="{top}" rx="50" ry="7.6" fill="#c8fff6"/>'
    svg += "".join(f'<path d="{d}" fill="none" stroke="{c}" stroke-width="{w}" stroke-linecap="round" opacity="{o}"/>' for c, w, o in ((GLOW, 9, .4), ("#e4fffb", 3, 1))
                   for d in (f"M{MIDDLE + 9} {top + 32} a15 15 0 1 0 0 27 a12 12 0 1 1 0 -27", f"M{MIDDLE - 28} {top + 46} h4 M{MIDDLE + 24} {top + 46} h4"))
    return svg


def flame(x, foot, size):
    """The altar's own fire, which burns cold."""
    shape = lambda k: (f"M{x} {foot - size * k:.1f} C{x + size * .1 * k:.1f} {foot - size * .7 * k:.1f} {x + size * .42 * k:.1f} {foot - size * .5 * k:.1f} {x + size * .34 * k:.1f} {foot - size * .18 * k:.1f} "
                       f"C{x + size * .28 * k:.1f} {foot + size * .02:.1f} {x - size * .28 * k:.1f} {foot + size * .02:.1f} {x - size * .34 * k:.1f} {foot - size * .18 * k:.1f} C{x - size * .4 * k:.1f} {foot - size * .44 * k:.1f} {x - size * .14 * k:.1f} {foot - size * .5 * k:.1f} {x} {foot - size * k:.1f}Z")
    return "".join(f'<path d="{shape(k)}" fill="{colour}" stroke="{INK}" stroke-width="{line}"/>' for k, colour, line in ((1, "#27b9c4", 2.4), (.72, "#6ff2e0", 0), (.44, "#f2fffc", 0)))


@recipe
def shrine():
    """An altar with a cold flame in a garden by night, before a gate through which the moon looks."""
    dice = random.Random(12)
    svg = ("<defs>" + FLAME + BLUR + down("night", (0, "#150c38"), (.12, "#2a1866"), (.5, "#3d2786"), (.7, "#6a4cc0"), (1, "#6a4cc0"))
           + down("far", (0, "#24186a"), (.6, "#7a62d0"), (1, "#7a62d0")) + down("lake", (0, "#a8b8f4"), (1, "#2f9fae"))
           + across("column", (0, "#b8b0f0"), (.3, "#8f86cf"), (1, "#3a2f7c")) + down("ring", (0, "#c4bdf4"), (1, "#6258ac")) + across("step", (0, "#a8a0e4"), (1, "#4a3f90"))
           + down("lawn", (0, "#2f7f8c"), (.4, "#23606f"), (1, "#1a2f58"))
           + down("mist", (0, "#a890ff", 0), (.55, "#a890ff", .5), (1, "#a890ff", 0)) + across("beam", (0, GLOW, 0), (.5, "#c8fff6", .5), (1, GLOW, 0))
           + f'<radialGradient id="halo">{stops((0, "#fff", .9), (.4, "#e8dcff", .5), (1, "#b8a0ff", 0))}</radialGradient><radialGradient id="cold">{stops((0, GLOW, .75), (.4, GLOW, .3), (1, GLOW, 0))}</radialGradient>'
           + '<filter id="fall" x="-5%" y="-5%" width="110%" height="120%"><feGaussianBlur in="SourceAlpha" stdDeviation="2.5"/><feOffset dx="3" dy="5"/><feComponentTransfer result="s"><feFuncA type="linear" slope=".6"/></feComponentTransfer><feMerge><feMergeNode in="s"/><feMergeNode in="SourceGraphic"/></feMerge></filter>'
           + '<filter id="aurora" x="-10%" y="-60%" width="120%" height="220%"><feGaussianBlur stdDeviation="16"/></filter></defs>')
    svg += sky(dice) + garden(dice) + moon_gate(dice)
    svg += f'<rect x="{MIDDLE - 70}" width="140" height="720" fill="url(#beam)"/>'
    svg += pillar(34, 1) + pillar(WIDTH - 34, -1)
    svg += wisteria(dice) + crystals(76, 838, 58, dice) + crystals(566, 836, 64, dice)
    svg += altar(836) + f'<circle cx="{MIDDLE}" cy="690" r="170" fill="url(#cold)" style="mix-blend-mode:screen"/>' + flame(MIDDLE, 726, 84)
    for x, foot, height in ((150, 842, 54), (122, 856, 34), (182, 862, 40), (490, 842, 50), (520, 858, 36), (460, 864, 30), (214, 878, 26), (430, 880, 34)):
        svg += candle(x, foot, height, "#efe6ff", 60)
    return place(definitions(svg) + svg)
