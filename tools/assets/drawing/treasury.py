"""Where chests are kept and opened."""
import random
from math import cos, pi, sin

from .arms import standard
from .furniture import across, box, candle, cord, down, lamp, light, lit, shadow, solid
from .goods import treasure
from .icons import icon as picture
from .matter import sparkle
from .paint import INK, recipe, shade
from .places import GOLD, HEIGHT, WIDTH, glow, place

PLUM, VIOLET, RED = "#4d2c5e", "#7a4ac0", "#b0303a"
MIDDLE, GROUND = WIDTH / 2, 716


def wall():
    """Panels of brocade between golden mouldings, which run straight up."""
    svg = f'<rect width="{WIDTH}" height="{HEIGHT}" fill="{PLUM}"/>'
    for i in range(5):
        left, wide = 66 + i * 102, 100
        svg += f'<rect x="{left}" width="{wide}" height="{HEIGHT}" fill="url(#panel)"/>' + "".join(
            f'<rect x="{left + k}" width="{w}" height="{HEIGHT}" fill="{tint}" opacity="{strength}"/>' for k, w, tint, strength in (
                (0, 5, "#1c0c26", .6), (5, 3, GOLD, .75), (8, 2, "#1c0c26", .5), (wide - 8, 3, GOLD, .75), (wide - 5, 5, "#1c0c26", .6), (wide / 2 - 15, 2, "#e0b0ff", .14), (wide / 2 + 13, 2, "#e0b0ff", .14)))
    return svg


def window(x, top, half, sill):
    """Coloured glass with the afternoon behind it."""
    arch = lambda more: f"M{x - half - more} {sill} V{top + half} Q{x - half - more} {top + half * .3:.0f} {x} {top - more * 1.6:.0f} Q{x + half + more} {top + half * .3:.0f} {x + half + more} {top + half} V{sill}Z"
    svg = f'<circle cx="{x}" cy="{(top + sill) / 2}" r="{half * 3.4}" fill="url(#noon)"/>' + solid(arch(9), "#c9a26a") + f'<clipPath id="glass{x:.0f}"><path d="{arch(0)}"/></clipPath><g clip-path="url(#glass{x:.0f})"><rect x="{x - half}" y="{top - 10}" width="{2 * half}" height="{sill - top + 10}" fill="url(#pane)"/>'
    tints = "#ff8a5a", "#ffd97a", "#b88aff", "#7ad0ff"
    for row in range(7):
        for side in (-1, 0, 1):
            at, y = x + side * half * .66, top + 16 + row * 26
            svg += f'<path d="M{at} {y - 13} L{at + half * .33:.1f} {y} L{at} {y + 13} L{at - half * .33:.1f} {y}Z" fill="{tints[(row + side) % 4]}" opacity=".8" stroke="#6a4426" stroke-width="2"/>'
    return svg + f'</g><path d="{arch(0)}" fill="none" stroke="{INK}" stroke-width="3"/>' + box(x - half - 16, sill, 2 * half + 32, 12, "#d8b27a")


def swag(left, right, y, deep, colour):
    """Velvet between two hooks."""
    svg = ""
    for k, light_on in ((1, .62), (.78, .9), (.56, 1.14), (.34, .86), (.14, 1.2)):
        svg += f'<path d="M{left} {y} Q{(left + right) / 2} {y + 2 * deep * k:.0f} {right} {y}Z" fill="{shade(colour, light_on)}" stroke="{shade(colour, .4)}" stroke-width="1.6"/>'
    hem = f"M{left} {y} Q{(left + right) / 2} {y + 2 * deep} {right} {y}"
    return f'<path d="{hem}Z" fill="#12040a" opacity=".5" filter="url(#near)" transform="translate(4 12)"/>{svg}' + cord(hem, GOLD, 5)


def column(x, wide=54):
    """Of dark marble, from the floor to the ceiling."""
    svg = f'<rect x="{x - wide / 2}" width="{wide}" height="{GROUND + 40}" fill="url(#marble)" stroke="{INK}" stroke-width="2.4"/>'
    svg += "".join(f'<rect x="{x + k}" width="3" height="{GROUND + 40}" fill="#12061c" opacity=".34"/>' for k in (-15, -4, 7, 17))
    return svg + "".join(box(x - wide * k / 2, y, wide * k, high, colour, 2.4, gleams) for k, y, high, colour, gleams in (
        (1.5, 104, 20, "#8a6a9c", False), (1.24, 124, 10, GOLD, True), (1.2, GROUND + 12, 10, GOLD, True), (1.5, GROUND + 22, 26, "#8a6a9c", False)))


def coins(x, foot, wide, high, count, dice):
    """A heap of gold, the nearest coins last."""
    rise = lambda u: high * (1 - abs(u) ** 1.7)
    outline = " L".join(f"{x + u * wide / 2:.0f} {foot - rise(u):.0f}" for u in (i / 12 - 1 for i in range(25)))
    svg = shadow(x, foot + 2, wide * .54, .12) + f'<path d="M{outline} Q{x} {foot + 18} {x - wide / 2} {foot}Z" fill="#b87818" stroke="{INK}" stroke-width="3"/>'
    spots = []
    for _ in range(count):
        u = dice.uniform(-.97, .97)
        spots.append((foot + 5 - dice.random() ** .8 * rise(u), x + u * wide / 2))
    for y, at in sorted(spots):
        r, turn, tone = dice.uniform(7, 10), dice.uniform(-34, 34), shade("#ffc63a", dice.uniform(.84, 1.22))
        svg += (f'<g transform="translate({at:.0f} {y:.0f}) rotate({turn:.0f})"><ellipse cy="2.6" rx="{r:.1f}" ry="{r * .52:.1f}" fill="#9a5c10" stroke="{INK}" stroke-width="1.4"/>'
                f'<ellipse rx="{r:.1f}" ry="{r * .52:.1f}" fill="{tone}" stroke="#8a5210" stroke-width="1.1"/><ellipse rx="{r * .62:.1f}" ry="{r * .3:.1f}" fill="none" stroke="#b87a1c"/></g>')
    return svg + "".join(sparkle(x + dice.uniform(-.4, .4) * wide, foot - dice.uniform(.1, .9) * high, dice.choice((5, 7, 10)), "#fffbe0") for _ in range(9))


def box_of(rank, x, foot, size):
    return shadow(x, foot, size * .5, .2) + f'<g transform="translate({x - size / 2} {foot - size * .9:.0f})">{treasure(rank, "", True, size).svg}</g>'


@recipe
def treasury():
    """The hall of the chests: velvet, coloured windows, and more gold than anybody has counted."""
    dice = random.Random(21)
    svg = lit(glow("noon", "#ffcf8a", .55), glow("riches", "#ffd060", .6), across("panel", (0, "#3a1e4a"), (.5, "#643a7c"), (1, "#3a1e4a")), down("pane", (0, "#fff0b0"), (1, "#ff9a5a")),
              across("marble", (0, "#a98ac0"), (.3, "#6e4a8a"), (1, "#2e1840")), down("floor", (0, "#4a2438"), (1, "#8a4a4a")), across("sides", (0, "#12061c", .5), (.25, "#12061c", 0), (.75, "#12061c", 0), (1, "#12061c", .5)),
              down("ray", (0, "#ffe0a0", .34), (1, "#ffe0a0", 0)))
    svg += wall() + "".join(window(x, 524, 38, 690) for x in (166, 474)) + f'<rect width="{WIDTH}" height="{HEIGHT}" fill="url(#sides)"/>'
    svg += f'<rect y="{GROUND}" width="{WIDTH}" height="{HEIGHT - GROUND}" fill="url(#floor)"/>' + "".join(
        f'<path d="M{MIDDLE + i * 40} {GROUND} L{MIDDLE + i * 104} {HEIGHT}" stroke="#1c0812" stroke-width="2" opacity=".45"/>' for i in range(-11, 12))
    svg += "".join(f'<path d="M0 {y} H{WIDTH}" stroke="#1c0812" stroke-width="2" opacity=".4"/>' for y in (738, 776, 834, 912)) + box(-8, GROUND - 16, WIDTH + 16, 18, "#8a5a3a") + f'<path d="M0 {GROUND - 4} H{WIDTH}" stroke="{GOLD}" stroke-width="2.4"/>'
    svg += column(34) + column(WIDTH - 34) + standard(MIDDLE, 712, 212, "crown", RED)
    svg += "".join(swag(x, x + 150, 100, 38, (RED, "#6a3ac0")[i % 2]) for i, x in enumerate((-54, 96, 246, 396, 546)))
    svg += "".join(picture(":glowing-star", x - 15, 88, 30) for x in (96, 246, 396, 546)) + "".join(lamp(x, 150, 46, 130) for x in (171, 471))
    svg += f'<path d="M128 560 h76 L{MIDDLE + 40} {HEIGHT} H{MIDDLE - 120}Z M436 560 h76 L{MIDDLE + 120} {HEIGHT} H{MIDDLE - 40}Z" fill="url(#ray)" filter="url(#wide)" style="mix-blend-mode:screen"/>'
    # The riches.
    svg += coins(320, 816, 620, 98, 330, dice) + box_of(3, 320, 786, 176) + picture(":crown/3", 144, 690, 74) + picture(":trophy", 432, 676, 84)
    svg += box_of(1, 118, 842, 132) + box_of(2, 524, 842, 136) + coins(320, 884, 300, 60, 120, dice) + coins(40, 900, 190, 50, 80, dice) + coins(604, 902, 190, 48, 80, dice)
    svg += "".join(picture(name, x, y, size) for name, x, y, size in ((":gem-stone", 226, 822, 46), (":gem-stone", 398, 838, 38), (":crystal-ball", 290, 806, 62)))
    svg += candle(206, 872, 40) + candle(436, 876, 46) + f'<circle cx="{MIDDLE}" cy="770" r="300" fill="url(#riches)" opacity=".5" style="mix-blend-mode:screen"/>'
    return place(svg)
