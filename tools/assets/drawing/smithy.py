"""The forge under its chimney, where equipment is made."""
import random

from .arms import rack
from .furniture import across, box, cord, down, lamp, light, lit, shadow, solid
from .halls import GOLD, chimney, colours
from .icons import icon as picture
from .paint import INK, recipe, shade
from .places import HEIGHT, WIDTH, glow, place

WALL, BRICK, OAK, IRON, DARK = "#5c4a4a", "#7a5348", "url(#oak)", "#8a94a2", "#120608"
MIDDLE, GROUND = WIDTH / 2, 752


def wall(dice):
    """Plaster between beams above, bricks by the fire."""
    svg = f'<rect width="{WIDTH}" height="{HEIGHT}" fill="#6e4f42"/>'
    svg += "".join(f'<rect x="{x}" width="{w}" height="{HEIGHT}" fill="{dice.choice(("#000000", "#ffd9a8"))}" opacity="{dice.uniform(.02, .07):.2f}"/>' for x, w in ((dice.uniform(0, WIDTH), dice.uniform(14, 60)) for _ in range(26)))
    for row in range(9):
        y = 506 + row * 28
        for i in range(-1, 12):
            if row or dice.random() < .6:
                svg += f'<rect x="{i * 60 + row % 2 * 30}" y="{y}" width="57" height="25" rx="4" fill="{shade(BRICK, dice.uniform(.78, 1.12))}" stroke="#2c1712" stroke-width="1.6"/>'
    return svg


def beam(x, wide=34):
    return box(x - wide / 2, -6, wide, GROUND + 10, OAK) + "".join(f'<rect x="{x + k}" width="2" height="{GROUND}" fill="#1c0c06" opacity=".4"/>' for k in (-8, 0, 9))


def tools(places):
    """They hang from a rail on hooks."""
    svg = box(-8, 100, WIDTH + 16, 20, OAK) + f'<path d="M0 116 H{WIDTH}" stroke="{GOLD}" stroke-width="2" opacity=".6"/>'
    for name, x, size, turn in places:
        svg += (f'<path d="M{x} 116 v18" stroke="{INK}" stroke-width="5"/><path d="M{x} 116 v18" stroke="{IRON}" stroke-width="2.4"/>'
                f'<g transform="translate(6 8)" opacity=".35"><ellipse cx="{x}" cy="{132 + size / 2}" rx="{size * .3:.0f}" ry="{size * .44:.0f}" fill="{DARK}" filter="url(#near)"/></g>'
                f'<g transform="rotate({turn} {x} {130 + size / 2})">{picture(name, x - size / 2, 128, size)}</g>')
    return svg


def barrel(x, foot, wide, high, water=True):
    way = f"M{x - wide * .42:.0f} {foot} Q{x - wide * .6:.0f} {foot - high / 2:.0f} {x - wide * .42:.0f} {foot - high} H{x + wide * .42:.0f} Q{x + wide * .6:.0f} {foot - high / 2:.0f} {x + wide * .42:.0f} {foot}Z"
    svg = shadow(x, foot, wide * .62, .2) + solid(way, "#8f5a34") + "".join(f'<path d="M{x + k * wide * .36:.0f} {foot - high} Q{x + k * wide * .52:.0f} {foot - high / 2:.0f} {x + k * wide * .36:.0f} {foot}" fill="none" stroke="#3a1c0e" stroke-width="2" opacity=".55"/>' for k in (-.7, -.25, .25, .7))
    for k in (.2, .78):
        half = wide * (.5 if k == .2 else .49)
        svg += solid(f"M{x - half:.0f} {foot - high * k:.0f} h{2 * half:.0f} v-10 h{-2 * half:.0f}Z", IRON, 2, True)
    top = lambda k, fill: f'<ellipse cx="{x}" cy="{foot - high}" rx="{wide * .42 * k:.0f}" ry="{wide * .12 * k:.0f}" fill="{fill}" stroke="{INK}" stroke-width="2.2"/>'
    return svg + top(1, "#5c3620") + (top(.86, "#6ab8d8") + f'<path d="M{x - wide * .2:.0f} {foot - high - 1} h{wide * .24:.0f}" stroke="#e8faff" stroke-width="2.4" stroke-linecap="round"/>' if water else "")


def bellows(x, y):
    """Whose snout lies in the embers."""
    return (shadow(x, y + 62, 74, .16) + "".join(box(x + k, y + 10, 9, 54, OAK, 2) for k in (-46, 38)) + solid(f"M{x - 66} {y - 16} Q{x} {y - 62} {x + 58} {y - 10} L{x + 96} {y} L{x + 58} {y + 10} Q{x} {y + 44} {x - 66} {y + 16}Z", "#8c3f2c")
            + "".join(f'<path d="M{x - 58 + k * 22} {y - 22 - k * (4 - k) * 3} q-8 {24 + k * 5} 0 {44 + k * (4 - k) * 5}" fill="none" stroke="#3a140c" stroke-width="3" opacity=".7"/>' for k in range(5))
            + solid(f"M{x - 70} {y - 14} Q{x} {y - 74} {x + 62} {y - 12} l-4 8 Q{x} {y - 52} {x - 68} {y - 2}Z", "#b0703c") + solid(f"M{x + 56} {y - 10} l46 7 v6 l-46 7Z", IRON, 2, True) + box(x - 104, y - 14, 40, 10, "#b0703c"))


def bars(x, foot, colours):
    """Metal, ready to be forged."""
    svg = shadow(x + 34, foot, 62, .16)
    for row, colour in enumerate(colours):
        for i in range(len(colours) - row):
            left, y = x + i * 36 + row * 18, foot - 16 * (row + 1)
            svg += solid(f"M{left} {y + 16} l6 -16 h22 l6 16Z", colour, 2, True)
    return svg


@recipe
def smithy():
    """The smithy: the hearth with its bellows, the anvil before it, and tools along the wall."""
    dice = random.Random(5)
    svg = colours(WALL, "#7a3a22") + lit(down("oak", (0, "#8a5732"), (1, "#553018")), glow("embers", "#ff9a3c", .8), across("sides", (0, DARK, .6), (.25, DARK, .05), (.75, DARK, .05), (1, DARK, .6)),
                                          down("above", (0, DARK, .6), (.3, DARK, .1), (.5, DARK, 0)), down("ground", (0, "#4a342c"), (1, "#7a5a48")))
    svg += wall(dice) + f'<rect width="{WIDTH}" height="{HEIGHT}" fill="url(#sides)"/><rect width="{WIDTH}" height="{HEIGHT / 2 - 2}" fill="url(#above)"/>'
    svg += f'<rect y="{GROUND}" width="{WIDTH}" height="{HEIGHT - GROUND}" fill="url(#ground)"/>'
    rows = (GROUND, 768, 794, 834, 892, HEIGHT + 20)
    for k, (a, b) in enumerate(zip(rows, rows[1:])):
        for i in range(-7, 8):
            at = lambda j, y: MIDDLE + (j + k % 2 / 2) * (58 + (y - GROUND) * .4)
            svg += f'<path d="M{at(i, a):.0f} {a} H{at(i + 1, a):.0f} L{at(i + 1, b):.0f} {b} H{at(i, b):.0f}Z" fill="{dice.choice(("#000000", "#ffc890"))}" fill-opacity="{dice.uniform(.03, .14):.2f}" stroke="#1c0e0a" stroke-width="2" stroke-opacity=".55"/>'
    svg += chimney(MIDDLE, GROUND, 128, WALL) + beam(28) + beam(WIDTH - 28)
    svg += picture(":shield/6", MIDDLE - 36, 506, 72) + "".join(picture(":fire", MIDDLE + x, 716 - size * .5, size) for x, size in ((-66, 34), (34, 36)))
    svg += tools(((":pincers", 92, 74, 0), (":hammer", 170, 70, 8), (":carpentry-saw", 250, 66, -6), (":axe", 392, 70, 4), (":pick", 470, 72, -6), (":keys", 548, 58, 0)))
    svg += lamp(MIDDLE, 140, 50, 118) + rack(574, 836) + bellows(112, 768)
    svg += f'<ellipse cx="{MIDDLE}" cy="{GROUND + 50}" rx="250" ry="60" fill="url(#embers)" style="mix-blend-mode:screen"/>' + light(MIDDLE, 700, 170)
    svg += barrel(60, 900, 96, 96) + bars(446, 898, ("#e08a4a", "#c3d0dd", "#f2c14e")) + shadow(MIDDLE, 896, 112, .18, .7) + box(MIDDLE - 58, 838, 116, 62, OAK) + f'<path d="M{MIDDLE - 58} 852 h116 M{MIDDLE - 58} 886 h116" stroke="{IRON}" stroke-width="6"/>'
    svg += picture(":anvil", MIDDLE - 84, 722, 168) + picture(":hammer", MIDDLE + 2, 716, 74) + picture(":ore", 168, 842, 62)
    return place(svg)
