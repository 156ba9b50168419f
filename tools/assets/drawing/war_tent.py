"""An alliance's round tent in its camp, seen from inside."""
import random
from math import cos, pi, sin

from .arms import armour, rack, standard, war_table
from .furniture import across, box, candle, cord, down, lamp, light, lit
from .matter import definitions, tone
from .paint import INK, recipe
from .places import GOLD, HEIGHT, WIDTH, place
from .scenery import small, valley

RED, CREAM, DARK = "#b8352b", "#f2dcae", "#1a0508"
MIDDLE, GROUND = WIDTH / 2, 752
# Where the stripes meet: the nearer to the eye, the wider they are.
SEAMS = sorted(MIDDLE + way * (41 * i + 2.2 * i * i) for way in (-1, 1) for i in (k + .5 for k in range(10)))
STRIPES = list(zip(SEAMS, SEAMS[1:]))


def eave(x):
    """Where the roof rests on the round wall: lowest far away, in the middle."""
    return 178 - 56 * ((x - MIDDLE) / MIDDLE) ** 2


def rim(height):
    return "M" + " L".join(f"{x} {height(x):.1f}" for x in range(-10, WIDTH + 20, 10))


def wall(dice):
    """Striped cloth, whose folds know no stripes."""
    svg, x = "".join(f'<rect x="{left:.1f}" width="{right - left + .6:.1f}" height="{HEIGHT}" fill="{("#8a2a26", "#b98158")[i % 2]}"/>' for i, (left, right) in enumerate(STRIPES)), -10
    while x < WIDTH:
        wide = dice.uniform(26, 44) * (1 + abs(x - MIDDLE) / 500)
        svg += f'<rect x="{x:.1f}" width="{wide:.1f}" height="{HEIGHT}" fill="url(#fold)" opacity="{dice.uniform(.6, 1):.2f}"/>'
        x += wide
    return svg + "".join(f'<rect width="{WIDTH}" height="{HEIGHT}" fill="url(#{name})"/>' for name in ("dusk", "sides"))


def roof():
    """Its stripes run together above the screen."""
    top = -84
    seam = lambda x: f"Q{MIDDLE + (x - MIDDLE) * .42:.0f} {top + (eave(x) - top) * .62:.0f} "
    svg = "".join(f'<path d="M{MIDDLE} {top} {seam(left)} {left:.1f} {eave(left):.1f} L{right:.1f} {eave(right):.1f} {seam(right)} {MIDDLE} {top}Z" fill="url(#{("red", "cream")[i % 2]})"/>'
                  for i, (left, right) in enumerate(STRIPES))
    for shift, colour, wide in ((0, "#5a1a18", 2.4), (2, "#d8a878", 1)):
        svg += "".join(f'<path d="M{MIDDLE + shift} {top} {seam(x)} {x + shift:.1f} {eave(x):.1f}" fill="none" stroke="{colour}" stroke-width="{wide}" opacity=".7"/>' for x in SEAMS)
    return f'{svg}<rect width="{WIDTH}" height="130" fill="url(#above)"/>'


def hanging(places, colours):
    """Cloth that hangs in points with a golden hem. places: (left, its height, right, its height), ...; and its shadow."""
    svg = shade = ""
    for i, (left, a, right, b) in enumerate(places):
        wide, middle = right - left, (left + right) / 2
        side, tip = wide * .25 + 5, (a + b) / 2 + wide * .62 + 18
        hem = f"{right:.1f} {b + side:.1f} Q{right - wide * .16:.1f} {tip - 8:.1f} {middle:.1f} {tip:.1f} Q{left + wide * .16:.1f} {tip - 8:.1f} {left:.1f} {a + side:.1f}"
        way = f"M{left:.1f} {a:.1f} L{right:.1f} {b:.1f} L{hem}Z"
        shade += way
        svg += (f'<path d="{way}" fill="{colours[i % 2]}"/><path d="{way}" fill="url(#hang)"/>' + cord("M" + hem, GOLD, 4)
                + f'<circle cx="{middle:.1f}" cy="{tip + 5:.1f}" r="{wide * .06 + 2:.1f}" fill="{GOLD}" stroke="{INK}" stroke-width="2"/>')
    return f'<path d="{shade}" transform="translate(6 22)" fill="{DARK}" opacity=".55" filter="url(#wide)"/>{svg}'


def curtain(way, top):
    """One side of the door, drawn back with a cord. way: -1 is the left one."""
    tie, steps = GROUND - 92, [i / 10 for i in range(11)]
    curve = lambda *p: [sum(k * q for k, q in zip(((1 - t) ** 3, 3 * t * (1 - t) ** 2, 3 * t * t * (1 - t), t ** 3), p)) for t in steps]
    fold = lambda t: [f"{MIDDLE + way * x:.1f} {y:.1f}" for x, y in zip(  # from the beam to the cord, and on to the ground
        curve(52 + 126 * t, 62 + 122 * t, 116 + 52 * t, 134 + 26 * t) + curve(134 + 26 * t, 136 + 30 * t, 118 + 66 * t, 116 + 74 * t),
        curve(top, top + 66, tie - 74, tie) + curve(tie, tie + 30, GROUND - 30, GROUND + 10 + 6 * t))]
    svg = f'<path d="M{" L".join(fold(0) + fold(1)[::-1])}Z" fill="{DARK}" opacity=".5" filter="url(#wide)" transform="translate({-4 * way} 0)"/>'
    colours = "#f4dca8", RED, "#a82e27", RED, "#f0d49c", RED, "#9c2a24"
    for i, colour in enumerate(colours):
        strip = " L".join(fold(i / len(colours)) + fold((i + 1) / len(colours))[::-1])
        svg += "".join(f'<path d="M{strip}Z" fill="{fill}"/>' for fill in (colour, "url(#fold)"))
    svg += "".join(f'<path d="M{" L".join(fold(t))}" fill="none" stroke="{INK}" stroke-width="2.4"/>' for t in (0, 1))
    return svg + cord(f"M{MIDDLE + way * 128} {tie - 3} Q{MIDDLE + way * 148} {tie + 8} {MIDDLE + way * 170} {tie - 12}", GOLD, 7.5)


def door():
    """The camp outside, by the afternoon's light."""
    top, half = 498, 182
    tents = "".join(small("camp", x, y, size, 1, swap) for x, y, size, swap in (
        (98, 176, .62, "red:blue"), (242, 176, .62, ""), (64, 202, .86, "red:blue"), (272, 204, .9, ""), (80, 250, 1.35, "red:blue"), (268, 252, 1.35, "")))
    svg = (f'<clipPath id="door"><rect x="{MIDDLE - 165}" y="{top}" width="330" height="{GROUND - top + 8}"/></clipPath><g clip-path="url(#door)"><g transform="translate({MIDDLE - 170} {GROUND - 262})">'
           + valley("day", 340, 300, castle=.5, around="", cut=.3, foot=False).svg + tents + f'<rect width="340" height="300" fill="url(#noon)" style="mix-blend-mode:multiply"/>' + light(100, 70, 190) + "</g></g>")
    wide = 2 * half / 9
    beam = [(MIDDLE - half + i * wide, top - 6, MIDDLE - half + (i + 1) * wide, top - 6) for i in range(9)]
    return (svg + curtain(-1, top) + curtain(1, top) + hanging(beam, (RED, CREAM)) + box(MIDDLE - half - 10, top - 8, 2 * half + 20, 13, "#9a6236")
            + "".join(f'<circle cx="{MIDDLE + way * (half + 12)}" cy="{top - 1.5}" r="10" fill="{tone(GOLD, True)}" stroke="{INK}" stroke-width="2.2"/>' for way in (-1, 1)))


def floor(dice):
    """Planks that run towards the eye, and a round carpet."""
    edge, far = rim(lambda x: GROUND + 66 * ((x - MIDDLE) / MIDDLE) ** 2), 745
    svg = f'<clipPath id="ground"><path d="{edge} V{HEIGHT} H-10Z"/></clipPath><g clip-path="url(#ground)"><rect y="740" width="{WIDTH}" height="200" fill="url(#boards)"/>'
    for i in range(-13, 13):
        a, b = i * 30, i * 30 + 30
        svg += (f'<path d="M{MIDDLE + a} {far} H{MIDDLE + b} L{MIDDLE + b * 2.6:.0f} {HEIGHT} H{MIDDLE + a * 2.6:.0f}Z" fill="{dice.choice(("#000", "#ffd9a0"))}" opacity="{dice.uniform(.02, .12):.2f}"/>'
                f'<path d="M{MIDDLE + a} {far} L{MIDDLE + a * 2.6:.0f} {HEIGHT}" stroke="{DARK}" stroke-width="2" opacity=".55"/>')
    for k, fill in ((1, "#2b1416"), (.985, GOLD), (.955, "#8f2420"), (.84, GOLD), (.82, "#20335e"), (.7, GOLD), (.68, "#a8322a")):
        svg += f'<ellipse cx="{MIDDLE}" cy="872" rx="{330 * k:.0f}" ry="{92 * k:.0f}" fill="{fill}"/>'
    for i in range(44):
        for reach, size, colour in ((297, 6, CREAM), (250, (9, 4)[i % 2], (GOLD, "#d9503a")[i % 2])):
            svg += f'<ellipse cx="{MIDDLE + reach * cos(pi * i / 22):.1f}" cy="{872 + reach * .278 * sin(pi * i / 22):.1f}" rx="{size}" ry="{size * .5}" fill="{colour}" opacity=".85"/>'
    svg += f'<path d="M{MIDDLE - 104} {far} h208 L{MIDDLE + 250} {HEIGHT} H{MIDDLE - 190}Z" fill="url(#ray)" filter="url(#wide)"/></g>'
    return f'{svg}<path d="{edge}" fill="none" stroke="{DARK}" stroke-width="16" opacity=".6" filter="url(#near)"/>'


@recipe
def war_tent():
    """The tent of an alliance in its camp: striped cloth, arms, and a table with a map before its open door."""
    dice = random.Random(4)
    dark = lambda *steps: [(at, DARK, strength) for at, strength in steps]
    svg = lit(across("fold", (0, DARK, .5), (.22, DARK, .12), (.45, "#ffd9a0", .2), (.62, "#ffd9a0", .04), (1, DARK, .5)), down("hang", *dark((0, .42), (.3, .08), (1, 0))),
              down("red", (.2, "#4a1013"), (.6, "#a32c26"), (1, "#dc5a40")), down("cream", (.2, "#6a3a28"), (.6, "#c08a5a"), (1, "#fff0c8")),
              across("sides", *dark((0, .62), (.24, 0), (.76, 0), (1, .7))), down("above", *dark((.2, .6), (1, 0))), down("dusk", *dark((.16, 0), (.26, .5), (.62, .5), (.82, .1), (1, 0))),
              down("noon", (0, "#ffc070", .3), (.5, "#ffd08a", .45), (1, "#f0b070", .5)), down("ray", (0, "#ffe2a0", .5), (1, "#ffe2a0", 0)),
              down("boards", (0, "#6e4228"), (1, "#4a2a1c")), down("board", (0, "#a66c3c"), (1, "#c68a50")))
    svg += wall(dice) + hanging([(a, eave(a), b, eave(b)) for a, b in STRIPES], (CREAM, RED)) + roof() + cord(rim(eave), "#d89a3a", 7)
    svg += floor(dice) + door() + standard(98, 790, 254) + standard(542, 790, 254) + armour(44, 856) + rack(582, 850)
    svg += war_table(MIDDLE, 782, 842) + candle(150, 800, 44) + "".join(lamp(x, 176, 58, eave(x)) for x in (82, 558))
    return place(svg)
