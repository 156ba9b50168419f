"""Siege engines, and the yard in which troops are shown."""
import random
from math import cos, hypot, radians, sin

from .light import white
from .paint import INK, Picture, gradient, recipe, shade
from .scenery import MOODS, ridge, sky
from .wardrobe import lit

WOOD, DARK, IRON, GOLD, ROPE, ROCK = "#b07a45", "#7a4f2b", "#7f8a99", "#e2b04a", "#e8d9b0", "#a59c94"
STEEL = "#dfe6ee"
METALS = (IRON, GOLD, STEEL, "#4a5362")


def path(d, fill):
    return lit(d, fill, fill in METALS, 16)


def thin(d, colour=INK, width=2.5):
    return f'<path d="{d}" fill="none" stroke="{colour}" stroke-width="{width}" stroke-linecap="round"/>'


def beam(x1, y1, x2, y2, colour=WOOD, width=9):
    part = (width + 2) / 2 / hypot(x2 - x1, y2 - y1)
    dx, dy = (x2 - x1) * part, (y2 - y1) * part
    return lit(f"M{x1 - dx + dy:.1f} {y1 - dy - dx:.1f}L{x2 + dx + dy:.1f} {y2 + dy - dx:.1f}L{x2 + dx - dy:.1f} {y2 + dy + dx:.1f}L{x1 - dx - dy:.1f} {y1 - dy + dx:.1f}Z",
               colour, colour in METALS, width)


def ball(x, y, radius, colour):
    return lit(f"M{x - radius} {y}a{radius} {radius} 0 1 0 {2 * radius} 0a{radius} {radius} 0 1 0 {-2 * radius} 0Z", colour, colour in METALS, 2 * radius)


def wheel(x, radius=20, rim=DARK):
    spokes = "".join(f"M{x} {-radius} l{radius * .8 * cos(radians(a)):.1f} {radius * .8 * sin(radians(a)):.1f}" for a in range(15, 375, 60))
    return ball(x, -radius, radius, rim) + ball(x, -radius, radius - 6, "#3f2a16") + thin(spokes, WOOD, 4) + ball(x, -radius, 5, IRON)


def cart(half=74, rim=DARK):
    """Drawn last: its wheels stand in front."""
    return beam(-half, -30, half, -30, WOOD, 13) + wheel(26 - half, rim=rim) + wheel(half - 26, rim=rim)


def pennant(x, y, colour):
    return beam(x, y, x, y - 40, DARK, 2) + path(f"M{x} {y - 42} l-32 9 l32 11Z", colour)


def flame(x, y, size=1.0, turn=0):
    return (f'<g transform="translate({x},{y}) rotate({turn}) scale({size})">' + path("M0 -34 C14 -18 16 -6 9 4 L-9 4 C-17 -8 -5 -16 0 -34Z", "#ff9a3c")
            + path("M0 -18 C7 -10 7 -3 3 3 L-3 3 C-8 -4 -2 -10 0 -18Z", "#ffe27a") + "</g>")


def log(y, head):
    return (beam(-82, y, 76, y, DARK, 20) + thin(f"M-50 {y - 10} v20 M46 {y - 10} v20", IRON, 6)
            + path(f"M72 {y - 17} C104 {y - 22} 112 {y + 12} 100 {y + 16} L72 {y + 17}Z", head) + thin(f"M90 {y - 4} c-8 -14 -22 2 -8 10", INK, 3))


def ram(colour):
    return (pennant(0, -118, colour) + beam(-52, -32, -34, -118) + beam(52, -32, 34, -118) + thin("M-24 -116 V-70 M24 -116 V-70", ROPE, 4)
            + beam(-44, -118, 44, -118) + log(-66, IRON) + cart())


def covered_ram(colour):
    planks = "".join(f"M{x * .8:g} -132 L{x} -84" for x in range(-60, 61, 24))
    return (pennant(-10, -134, colour) + beam(-60, -32, -60, -90) + beam(60, -32, 60, -90) + log(-60, STEEL)
            + path("M-84 -80 L-62 -136 L62 -136 L84 -80Z", colour) + thin(planks, shade(colour, .65), 3)
            + beam(-84, -80, 84, -80, DARK, 6) + cart())


def catapult(colour):
    return (pennant(56, -96, colour) + beam(14, -36, -66, -124, DARK) + ball(-68, -144, 15, ROCK) + path("M-92 -138 L-48 -140 C-50 -114 -88 -112 -92 -138Z", WOOD)
            + thin("M-40 -96 L-62 -36", ROPE, 3) + beam(26, -32, 26, -108) + beam(66, -32, 30, -96) + ball(26, -108, 11, colour) + cart())


def ballista(colour):
    return (beam(-6, -32, 0, -84, DARK, 13) + beam(-44, -32, -4, -76) + '<g transform="rotate(-14 0 -92)">' + thin("M26 -156 L-52 -96 L26 -34", ROPE, 3)
            + beam(-72, -88, 70, -88, WOOD, 11) + thin("M26 -156 C66 -130 66 -60 26 -34", INK, 15) + thin("M26 -156 C66 -130 66 -60 26 -34", colour, 9)
            + beam(-52, -100, 86, -100, ROPE, 3) + path("M108 -100 L82 -111 L86 -100 L82 -89Z", STEEL) + path("M-36 -100 L-50 -113 L-62 -113 L-54 -100Z", colour)
            + ball(-70, -88, 10, IRON) + "</g>" + cart(66))


def trebuchet(colour):
    return (thin("M-84 -176 L-92 -112", ROPE, 3) + ball(-92, -102, 13, ROCK) + beam(-84, -176, 58, -108, DARK, 8) + thin("M56 -108 L42 -86 M56 -108 L72 -86", INK, 4)
            + path("M36 -88 L78 -88 L74 -46 L40 -46Z", colour) + thin("M38 -68 H76", IRON, 5) + beam(-42, -32, 8, -132) + beam(34, -32, 8, -132)
            + beam(-22, -72, 24, -72, WOOD, 6) + ball(8, -132, 8, IRON) + cart(80))


def fire_thrower(colour):
    return (flame(80, -112, 1.15, 74) + beam(-8, -84, 64, -106, "#c9703c", 13) + path("M58 -118 L80 -130 L88 -98 L64 -94Z", GOLD)
            + path("M-66 -38 C-84 -76 -66 -122 -28 -122 C10 -122 28 -76 10 -38Z", colour)
            + thin("M-72 -62 H16 M-66 -100 H10", GOLD, 5) + path("M-40 -122 V-140 H-16 V-122Z", IRON) + flame(-28, -72, .55) + beam(42, -32, 36, -92) + cart())


def cannon(colour):
    return (pennant(-66, -40, colour) + '<g transform="rotate(-22 0 -80)">' + ball(-72, -84, 11, GOLD) + path("M-44 -112 C-80 -112 -80 -56 -44 -56 L84 -66 L84 -102Z", "#4a5362")
            + thin("M-30 -110 V-58 M36 -105 V-63", GOLD, 7) + path("M78 -108 H96 V-60 H78Z", GOLD)
            + path("M10 -102 L-8 -82 L2 -81 L-4 -66 L16 -87 L6 -88Z", "#9fd4ff") + "</g>"
            + path("M-84 -14 L-24 -74 L28 -74 L34 -30 L-70 -4Z", colour) + wheel(4, 32, GOLD))


def tower(colour):
    merlons = "M-50 -150 V-178 H-30 V-166 H-10 V-178 H10 V-166 H30 V-178 H50 V-150Z"
    return (beam(40, -112, 96, -146, DARK, 8) + thin("M48 -158 L92 -146", IRON, 3) + path("M-58 -34 L-42 -152 L42 -152 L58 -34Z", colour)
            + thin("M-50 -92 H50", GOLD, 6) + path(merlons, GOLD) + path("M-28 -132 L-6 -122 L-26 -112Z M28 -132 L6 -122 L26 -112Z", "#ff9a3c")
            + path("M-20 -36 V-62 C-20 -86 20 -86 20 -62 V-36Z", "#1d222e") + thin("M-7 -78 V-36 M7 -78 V-36", IRON, 3) + cart(70, GOLD))


ENGINES = {draw.__name__: draw for draw in (ram, covered_ram, catapult, ballista, trebuchet, fire_thrower, cannon, tower)}


@recipe
def engine(kind="ram", colour="#a83236", size=230, ground="", shadow=True):
    """A siege engine that faces right, in a square. ground: a colour behind it, or none."""
    if kind not in ENGINES:
        raise ValueError(f'no engine "{kind}"; there are: {", ".join(ENGINES)}')
    back = f'<rect width="{size}" height="{size}" rx="{size * .12:g}" fill="{ground}"/>' if ground else ""
    below = '<ellipse cx="0" cy="0" rx="92" ry="11" fill="#0b1622" opacity=".28"/>' if shadow else ""
    return Picture(size, size, f'{back}<g transform="scale({size / 230:g}) translate(110,200)">{below}<g filter="url(#inked)">{ENGINES[kind](colour)}</g></g>')


@recipe
def missile(kind="arrow"):
    """What archers and engines shoot, flying to the right."""
    if kind == "stone":
        return Picture(30, 30, ball(2, 15, 13, ROCK))
    feathers = path("M2 2 L14 2 L20 8 L14 14 L2 14 L8 8Z", "#f4efe2")
    return Picture(62, 16, feathers + beam(8, 8, 48, 8, DARK, 3) + path("M44 2 L60 8 L44 14 L48 8Z", STEEL))


@recipe
def yard(width=640, height=900):
    """A drill yard by day. Pages show as much of it as they have room for, from its foot up."""
    horizon, wall, dice = height - 150, "#8d98a8", random.Random(4)
    svg = (f'<defs>{gradient("sand", ("#dcb87c", "#b48a54"))}</defs>{sky(MOODS["day"], "day", width, horizon / .62, dice)}'
           f'<path d="{ridge(width, horizon, .86, .08, dice, 4)}" fill="{MOODS["day"]["hills"][0]}"/>')
    svg += f'<rect y="{horizon - 74}" width="{width}" height="74" fill="{wall}"/>'
    svg += "".join(f'<rect x="{x}" y="{horizon - 92}" width="26" height="20" fill="{wall}"/>' for x in range(6, width, 44))
    for row in range(4):
        y = horizon - 72 + 18 * row
        svg += f'<path d="M0 {y} H{width} {"".join(f"M{x + row % 2 * 22} {y} v18" for x in range(0, width, 44))}" stroke="#000" stroke-opacity=".14"/>'
    svg += "".join(f'<path d="M{x} {horizon - 72} h30 v52 l-15 -11 l-15 11Z" fill="#a83236" stroke="{GOLD}" stroke-width="2"/>' for x in (108, 354, 596))
    svg += f'<rect y="{horizon}" width="{width}" height="{height - horizon}" fill="url(#sand)"/><rect y="{horizon}" width="{width}" height="10" opacity=".18"/>'
    svg += "".join(f'<ellipse cx="{i * 131 % width}" cy="{horizon + 20 + i * 47 % 120}" rx="{5 + i % 4 * 2}" ry="2" opacity=".12"/>' for i in range(28))
    return Picture(width, height, svg)


@recipe
def pedestal(width=250, colour="#8d99a6"):
    """A low round platform to stand on."""
    x, depth = width / 2, 24
    side = f"M4 {depth + 4} v14 a{x - 4} {depth} 0 0 0 {width - 8} 0 v-14Z"
    return Picture(width, 2 * depth + 22, path(side, shade(colour, .6)) + f'<ellipse cx="{x}" cy="{depth + 4}" rx="{x - 4}" ry="{depth}" fill="{colour}" stroke="{INK}" stroke-width="3"/>'
                   + f'<ellipse cx="{x}" cy="{depth + 4}" rx="{x - 22}" ry="{depth - 6}" fill="none" stroke="{GOLD}" stroke-width="2.500"/>')


@recipe
def wheel_rim(radius=650, width=290, height=540, band=150):
    """The rightmost part of a wheel of that radius, whose band ends a little before the picture does. It fades above and
    below, as what stands on it does."""
    x, y = width - 100 - radius, height / 2
    ring = lambda r, colour, thick, more="": f'<circle cx="{x}" cy="{y}" r="{r}" fill="none" stroke="{colour}" stroke-width="{thick}" {more}/>'
    tip = x + radius - band / 2
    svg = (f'<defs><linearGradient id="fade" x1="0" y1="0" x2="0" y2="1">{white((0, 0), (.28, 1), (.72, 1), (1, 0))}</linearGradient>'
           f'<mask id="seen"><rect width="{width}" height="{height}" fill="url(#fade)"/></mask></defs><g mask="url(#seen)">')
    svg += ring(radius, "#0b1622", band, 'opacity=".62"') + ring(radius - band / 2, GOLD, 3) + ring(radius + band / 2, GOLD, 3) + "</g>"
    return Picture(width, height, svg + path(f"M{tip - 14} {y - 16} L{tip + 10} {y} L{tip - 14} {y + 16}Z", GOLD), light=True)
