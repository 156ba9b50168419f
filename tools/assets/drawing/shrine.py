"""The shrine where boosts are asked for: an altar in a garden by night."""
import random
from math import sin

from .furniture import across, box, candle, down, lit, shadow, solid
from .matter import definitions, sparkle
from .nature import tree_shape
from .paint import INK, recipe, shade
from .places import HEIGHT, WIDTH, glow, place
from .scenery import peak, ridge

STONE, COLD, PALE = "#8f86cf", "#6ff2e0", "#d8fff8"
MIDDLE = WIDTH / 2
RUNES = "M-4 -6 V6 M-4 -2 L4 -6", "M0 -6 V6 M-4 0 L0 -6 L4 0", "M-4 -6 L4 0 L-4 6", "M-4 6 V-6 L4 6 V-6"


def glowing(way, thick=3):
    """Lines that shine in the stone."""
    return "".join(f'<path d="{way}" fill="none" stroke="{colour}" stroke-width="{thick * k}" stroke-linecap="round" opacity="{strength}"/>' for colour, k, strength in ((COLD, 3, .4), (PALE, 1, 1)))


def sky(dice):
    """Stars, and lights that wave over them."""
    svg = f'<rect width="{WIDTH}" height="{HEIGHT}" fill="url(#night)"/>'
    for y, high, colour, strength in ((66, 60, "#3fe0d0", .5), (118, 44, "#b070ff", .55), (30, 34, "#5fd0ff", .35)):
        wave = [(x, y + 26 * sin(x / 74 + y)) for x in range(0, WIDTH + 20, 20)]
        for k in range(1, 15):  # so soft that its edge can't be seen
            svg += f'<path d="M{" L".join([f"{x} {b - high * k / 11:.1f}" for x, b in wave] + [f"{x} {b + high * k / 22:.1f}" for x, b in wave[::-1]])}Z" fill="{colour}" opacity="{strength / 11:.3f}"/>'
    return svg + "".join(sparkle(dice.uniform(0, WIDTH), dice.uniform(0, 440), dice.choice((1.4, 2, 3, 5)), shade("#b8a8f0", dice.uniform(1, 2))) for _ in range(80))


def garden(dice):
    """Woods in the mist, a lawn, and flowers that glow; larger towards the eye."""
    svg = f'<path d="{ridge(WIDTH, HEIGHT, .7, .03, dice, 6)}" fill="#31267a"/>'
    for side in (60, 440):
        svg += "".join(tree_shape(dice.uniform(side, side + 140), dice.uniform(690, 720), dice.uniform(1.5, 2.6), dice.choice(("#3a3a8c", "#2f4a8a", "#47348e"))) for _ in range(9))
    svg += f'<path d="M-10 {HEIGHT} V742 Q160 716 320 728 Q480 716 650 742 V{HEIGHT}Z" fill="url(#lawn)"/><rect y="640" width="{WIDTH}" height="150" fill="url(#mist)"/>'
    for _ in range(150):
        y = dice.uniform(752, HEIGHT)
        if dice.random() < .24:
            colour = dice.choice((COLD, "#d9a0ff", "#ffb0e0", "#ffffff"))
            drawn = f'<path d="M0 0 v-4" stroke="#123a50" stroke-width="1.4"/><circle cy="-6" r="5" fill="{colour}" opacity=".25"/><circle cy="-6" r="2" fill="{colour}"/>'
        else:
            drawn = f'<path d="M0 0 q-2 -5 -5 -7 M0 0 v-9 M0 0 q2 -5 5 -7" fill="none" stroke="{dice.choice(("#3f9fa0", "#174a60", "#57b8b0"))}" stroke-width="1.3" stroke-linecap="round"/>'
        svg += f'<g transform="translate({dice.uniform(0, WIDTH):.0f} {y:.0f}) scale({.7 + (y - 750) / 120:.2f})">{drawn}</g>'
    return svg


def moon_gate(dice, y=636, r=128):
    """A ring of stone, through which the moon looks from above a lake."""
    ring = f'<circle cx="{MIDDLE}" cy="{y}" r="{r + 13}" fill="none" stroke='
    svg = f'{ring}"{COLD}" stroke-width="46" opacity=".3" filter="url(#wide)"/><clipPath id="gate"><circle cx="{MIDDLE}" cy="{y}" r="{r}"/></clipPath><g clip-path="url(#gate)">'
    svg += f'<rect x="{MIDDLE - r}" y="{y - r}" width="{2 * r}" height="{2 * r}" fill="url(#dawn)"/>' + "".join(sparkle(dice.uniform(MIDDLE - r, MIDDLE + r), dice.uniform(y - r, y - 10), 2.4) for _ in range(16))
    moon = lambda dx, dy, size, colour: f'<circle cx="{MIDDLE + 22 + dx}" cy="{y - 38 + dy}" r="{size}" fill="{colour}"/>'
    svg += moon(0, 0, 110, "url(#halo)") + moon(0, 0, 44, "#fbf6ff") + "".join(moon(dx, dy, size, "#ddd2f6") for dx, dy, size in ((-14, -12, 9), (12, 8, 12), (-10, 18, 6), (18, -18, 5)))
    svg += "".join(peak(MIDDLE + dx, y + top, half, y + 60, tone, .5, dice) for dx, top, half, tone in ((-96, -14, 60, "#5a4a9a"), (86, -4, 56, "#5a4a9a"), (-34, 8, 50, "#6a58ac")))
    svg += f'<rect x="{MIDDLE - r}" y="{y + 40}" width="{2 * r}" height="90" fill="url(#lake)"/>'
    svg += "".join(f'<path d="M{MIDDLE + 22 - wide / 2:.0f} {y + 46 + i * 7} h{wide}" stroke="#f4efff" stroke-width="2.6" stroke-linecap="round" opacity=".8"/>' for i, wide in enumerate((60, 34, 52, 24, 40)))
    svg += f'</g>{ring}"{INK}" stroke-width="31"/>{ring}"url(#ring)" stroke-width="26"/>'
    for i in range(24):
        turn = lambda k, inner: f'<g transform="translate({MIDDLE} {y}) rotate({(i + k) * 15}) translate(0 {-r - 13})">{inner}</g>'
        svg += turn(0, '<path d="M0 -12 V12" stroke="#2a1f60" stroke-width="2.2"/>') + turn(.5, glowing(RUNES[i % 4], 2))
    return svg


def pillar(x, wide=56, foot=806):
    """Runs from the ground to the sky."""
    shaft = f'height="{foot - 150}" y="150"'
    svg = f'<rect x="{x - wide / 2}" width="{wide}" {shaft} fill="url(#column)" stroke="{INK}" stroke-width="2.4"/>'
    svg += "".join(f'<rect x="{x + k}" width="3" {shaft} fill="#1a1040" opacity=".28"/><rect x="{x + k + 3}" width="1.6" {shaft} fill="#e0dcff" opacity=".3"/>' for k in (-17, -6, 5, 16))
    return svg + "".join(box(x - wide * k, y, wide * k * 2, high, colour) for k, y, high, colour in (
        (.72, 112, 18, STONE), (.6, 130, 20, shade(STONE, .86)), (.6, foot - 6, 13, shade(STONE, .86)), (.72, foot + 6, 18, STONE)))


def wisteria(dice):
    """Blossoms that hang over the garden's head, long at its sides."""
    sag = lambda x: 1 - (abs(x - MIDDLE) / MIDDLE) ** 3
    vine, svg = "M-10 96 C100 128 180 112 320 122 C460 112 540 128 650 96", ""
    for x in sorted((dice.uniform(-4, WIDTH + 4) for _ in range(46)), key=sag):
        tone, count = dice.choice(("#b884f0", "#9a62e0", "#d9a8ff", "#8450cc")), int(dice.uniform(.6, 1) * (4 + 18 * (abs(x - MIDDLE) / MIDDLE) ** 2.4))
        for i in range(count, -1, -1):
            k = 1 - i / (count + 1)
            svg += "".join(f'<ellipse cx="{x + way * 6 * k + dice.uniform(-1.5, 1.5):.1f}" cy="{94 + 20 * sag(x) + i * 6.5:.1f}" rx="{2.2 + 4.6 * k:.1f}" ry="{2 + 3 * k:.1f}" fill="{shade(tone, dice.uniform(.8, 1.3))}"/>' for way in (-1, 1))
    leaf = lambda x: (f'<path d="M0 0 Q8 -9 20 0 Q8 7 0 0Z" transform="translate({x:.0f} {98 + 14 * sag(x) + dice.uniform(-9, 6):.0f}) rotate({dice.uniform(10, 170):.0f}) scale({dice.uniform(.7, 1.2):.1f})" '
                      f'fill="{dice.choice(("#2f8f80", "#1f6f70", "#4fb8a0"))}" stroke="#123048"/>')
    return f'<g filter="url(#soft)">{svg}</g><path d="{vine}" fill="none" stroke="{INK}" stroke-width="9"/><path d="{vine}" fill="none" stroke="#5a4468" stroke-width="5.6"/>' + "".join(leaf(dice.uniform(0, WIDTH)) for _ in range(80))


def crystals(x, foot, size):
    """They have drunk the moon's light."""
    svg = shadow(x, foot, size * .6, .24) + f'<circle cx="{x}" cy="{foot - size * .4}" r="{size * 1.2}" fill="url(#cold)" style="mix-blend-mode:screen"/>'
    for dx, high, lean in ((-.3, .62, -16), (.34, .7, 15), (.02, 1.1, 1), (-.14, .42, -5), (.2, .36, 8)):
        w, h = size * .17, size * high
        face = lambda colour, *points, more="": f'<path d="M{" L".join(f"{a * w:.1f} {-b * h:.1f}" for a, b in points)}Z" fill="{colour}" {more}/>'
        svg += (f'<g transform="translate({x + dx * size:.1f} {foot}) rotate({lean})">' + face("#2fa8b8", (-1, 0), (-1, .72), (0, 1), (1, .72), (1, 0), more=f'stroke="{INK}" stroke-width="2.4" stroke-linejoin="round"')
                + face("#9ff8ea", (-1, 0), (-1, .72), (0, 1), (-.1, .64), (-.1, 0)) + face(PALE, (-.1, .64), (0, 1), (1, .72)) + "</g>")
    return svg


def altar(foot):
    """On its steps, with a crescent in its front. The layout brings its flame."""
    svg, top = "", foot - 112
    disc = lambda y, rx, ry, fill, line: f'<ellipse cx="{MIDDLE}" cy="{y}" rx="{rx}" ry="{ry}" fill="{fill}" stroke="{line}" stroke-width="2"/>'
    for k, reach in enumerate((214, 168, 124)):
        y, deep = foot - k * 19, round(reach * .2)
        svg += f'<path d="M{MIDDLE - reach} {y} a{reach} {deep} 0 0 0 {2 * reach} 0 v19 a{reach} {deep} 0 0 1 {-2 * reach} 0Z" fill="url(#step)" stroke="{INK}" stroke-width="2.4"/>'
        svg += disc(y, reach, deep, shade(STONE, 1.02 + k * .1), INK) + disc(y, reach - 9, deep - 3, "none", shade(COLD, .8))
    svg += shadow(MIDDLE, foot - 38, 84, .2) + solid(f"M{MIDDLE - 58} {foot - 40} q58 14 116 0 l-12 -16 L{MIDDLE + 40} {top + 16} h-80 L{MIDDLE - 46} {foot - 56}Z", STONE)
    svg += solid(f"M{MIDDLE - 66} {top} q66 16 132 0 v13 q-66 17 -132 0Z", shade(STONE, 1.15)) + disc(top, 66, 12, shade(STONE, 1.35), INK) + disc(top, 50, 7.6, "#c8fff6", "none")
    svg += glowing(f"M{MIDDLE + 9} {top + 32} a15 15 0 1 0 0 27 a12 12 0 1 1 0 -27 M{MIDDLE - 28} {top + 46} h4 M{MIDDLE + 24} {top + 46} h4")
    return svg + f'<circle cx="{MIDDLE}" cy="{top - 34}" r="170" fill="url(#cold)" style="mix-blend-mode:screen"/>'


@recipe
def shrine():
    """An altar with a cold flame in a garden by night, before a gate through which the moon looks."""
    dice = random.Random(12)
    svg = lit(glow("halo", "#f0e8ff", .9), glow("cold", COLD, .75), down("night", (0, "#150c38"), (.12, "#2a1866"), (.5, "#3d2786"), (.7, "#6a4cc0")), down("dawn", (0, "#24186a"), (.6, "#7a62d0")),
              down("lake", (0, "#a8b8f4"), (1, "#2f9fae")), down("lawn", (0, "#2f7f8c"), (.4, "#23606f"), (1, "#1a2f58")), down("mist", (0, "#a890ff", 0), (.55, "#a890ff", .5), (1, "#a890ff", 0)),
              across("column", (0, "#b8b0f0"), (.3, STONE), (1, "#3a2f7c")), down("ring", (0, "#c4bdf4"), (1, "#6258ac")), across("step", (0, "#a8a0e4"), (1, "#4a3f90")),
              across("ray", (0, COLD, 0), (.5, PALE, .5), (1, COLD, 0)))
    svg += sky(dice) + garden(dice) + moon_gate(dice) + f'<rect x="{MIDDLE - 70}" width="140" height="720" fill="url(#ray)"/>' + pillar(34) + pillar(WIDTH - 34) + wisteria(dice)
    svg += crystals(76, 838, 58) + crystals(566, 836, 64) + altar(836)
    for x, foot, height in ((150, 842, 54), (490, 842, 50), (122, 856, 34), (520, 858, 36), (182, 862, 40), (460, 864, 30), (214, 878, 26), (430, 880, 34)):
        svg += candle(x, foot, height, "#efe6ff", 60)
    return place(svg)
