"""The academy's tower room, in which technologies are thought of by night."""
import random
from math import cos, pi, sin

from .furniture import across, books, box, candle, cord, down, lit, pile, shadow, solid
from .icons import icon as picture
from .matter import round_gem, sparkle
from .nature import tree_shape
from .paint import INK, recipe, shade
from .places import GOLD, HEIGHT, WIDTH, glow, place
from .scenery import peak

TEAL, DARK, OAK, BRASS = "#1d4a5e", "#04101a", "url(#oak)", "#d9a441"
LEATHER = "#7d2b26", "#2c5a7a", "#94602f", "#3a3f7c", "#5a3524", "#b08a4a", "#1f6a64", "#6a2a5a"
MIDDLE, GROUND = WIDTH / 2, 770
STARS = ((40, 300), (92, 262), (150, 290), (196, 250), (236, 286)), ((404, 262), (448, 300), (512, 282), (560, 316), (602, 268)), ((60, 400), (104, 372), (130, 420)), ((520, 398), (566, 420), (600, 380))


def wall():
    """Painted with the night's signs; its boards run straight up."""
    svg = f'<rect width="{WIDTH}" height="{HEIGHT}" fill="{TEAL}"/>'
    svg += "".join(f'<rect x="{x}" width="3" height="{HEIGHT}" fill="{DARK}" opacity=".4"/><rect x="{x + 3}" width="1.6" height="{HEIGHT}" fill="#9fe0e8" opacity=".18"/>' for x in range(30, WIDTH, 58))
    for figure in STARS:
        svg += f'<path d="M{" L".join(f"{x} {y}" for x, y in figure)}" fill="none" stroke="{GOLD}" stroke-width="1.6" stroke-dasharray="2 5" opacity=".6"/>'
        svg += "".join(sparkle(x, y, 9 if i % 2 else 6, "#ffe9a8") for i, (x, y) in enumerate(figure))
    return svg


def orrery(x, y, r):
    """The planets on their brass rings, hung from the ceiling."""
    svg = f'<circle cx="{x}" cy="{y}" r="{r * 1.5}" fill="url(#lamp)"/><path d="M{x} 0 V{y}" stroke="{INK}" stroke-width="8"/><path d="M{x} 0 V{y}" stroke="{BRASS}" stroke-width="4"/>'
    ring = lambda k, tilt: f'<g transform="translate({x} {y}) rotate({tilt})">' + "".join(
        f'<ellipse rx="{r * k:.0f}" ry="{r * k * .24:.0f}" fill="none" stroke="{tint}" stroke-width="{w}"/>' for tint, w in ((INK, 7), (BRASS, 4), ("#ffe9a8", 1.2))) + "</g>"
    svg += "".join(ring(k, tilt) for k, tilt in ((2.9, -3), (2.1, 4), (1.35, -6)))
    svg += f'<circle cx="{x}" cy="{y}" r="{r * .42:.0f}" fill="url(#sol)" stroke="{INK}" stroke-width="2.6"/>'
    for k, turn, tilt, size, colour in ((2.9, .35, -3, 15, "#4a9ae0"), (2.9, 3.6, -3, 11, "#c8543a"), (2.1, 2.4, 4, 17, "#e0a45a"), (2.1, 5.6, 4, 9, "#8ad0a8"), (1.35, 1.2, -6, 10, "#b88ae8")):
        a = tilt * pi / 180
        u, v = r * k * cos(turn), r * k * .24 * sin(turn)
        px, py = x + u * cos(a) - v * sin(a), y + u * sin(a) + v * cos(a)
        svg += (f'<circle cx="{px:.0f}" cy="{py:.0f}" r="{size}" fill="{colour}" stroke="{INK}" stroke-width="2.4"/><path d="M{px - size * .7:.1f} {py + size * .2:.1f} a{size * .8:.1f} {size * .8:.1f} 0 0 0 {size * 1.4:.1f} 0 a{size} {size} 0 0 1 {-size * 1.4:.1f} 0Z" fill="{shade(colour, .6)}"/>'
                f'<circle cx="{px - size * .32:.1f}" cy="{py - size * .36:.1f}" r="{size * .24:.1f}" fill="#fff" opacity=".8"/>')
    return svg


def dome(dice, x=MIDDLE, y=646, r=118):
    """A round window on the stars, with the telescope before it."""
    disc = lambda more, fill, line=2.6: f'<circle cx="{x}" cy="{y}" r="{r + more}" fill="{fill}" stroke="{INK}" stroke-width="{line}"/>'
    svg = disc(20, OAK, 3) + disc(8, BRASS) + f'<clipPath id="dome"><circle cx="{x}" cy="{y}" r="{r}"/></clipPath><g clip-path="url(#dome)"><rect x="{x - r}" y="{y - r}" width="{2 * r}" height="{2 * r}" fill="url(#night)"/>'
    for k in range(9):  # the milky way
        svg += f'<path d="M{x - r} {y + 50 - k * 5} Q{x} {y - 30 - k * 3} {x + r} {y - 96 - k * 2}" fill="none" stroke="#c8b8ff" stroke-width="{46 - k * 5}" opacity=".05"/>'
    svg += "".join(sparkle(x + dice.uniform(-r, r), y + dice.uniform(-r, 60), dice.choice((1.6, 2.4, 3.4, 6)), dice.choice(("#ffffff", "#ffe9c0", "#c8e0ff"))) for _ in range(70))
    svg += f'<path d="M{x - 88} {y - 52} L{x - 30} {y - 26}" stroke="url(#tail)" stroke-width="5" stroke-linecap="round"/>' + sparkle(x - 28, y - 25, 10)
    svg += "".join(peak(x + dx, y + top, half, y + 116, tone, .5, dice) for dx, top, half, tone in ((-80, 40, 70, "#35488c"), (70, 34, 80, "#35488c"), (-10, 58, 66, "#2a3a74")))
    svg += "".join(tree_shape(x + dx, y + 112, 1.1, "#1c3a4c", "fir") for dx in range(-100, 110, 17)) + "</g>"
    bars = "".join(f"M{x} {y} L{x + r * cos(i * pi / 4):.0f} {y + r * sin(i * pi / 4):.0f}" for i in range(8))
    return svg + "".join(f'<path d="{bars}" stroke="{tint}" stroke-width="{w}" opacity=".9"/>' for tint, w in ((INK, 5), (BRASS, 2.4))) + disc(0, "none", 3)


def telescope(x, foot):
    """On its three legs, looking up to the left."""
    svg = shadow(x, foot, 56, .2) + "".join(solid(f"M{x - 5} {foot - 118} h10 L{x + way + 6} {foot} h-11Z", "#8a5a34", 2.2) for way in (-44, 44, 2))
    svg += f'<g transform="translate({x} {foot - 124}) rotate(34)">' + box(-98, -19, 78, 38, BRASS, 2.6, True) + box(-24, -15, 62, 30, "#7a3a2c", 2.4) + box(34, -11, 46, 22, BRASS, 2.4, True) + box(78, -7, 18, 14, "#3a4656", 2.2)
    svg += "".join(box(at, -21 + k, 8, 42 - 2 * k, "#ffd97a", 2, True) for at, k in ((-104, 0), (-26, 1), (32, 5))) + "</g>"
    return svg + f'<circle cx="{x}" cy="{foot - 118}" r="10" fill="{BRASS}" stroke="{INK}" stroke-width="2.4"/>'


def shelves(dice, left, wide, top, rows, things):
    """Books, and what is left of experiments."""
    high = (GROUND + 6 - top) / rows
    svg = f'<rect x="{left - 8}" y="{top}" width="{wide + 26}" height="{GROUND + 12 - top}" fill="{DARK}" opacity=".6" filter="url(#wide)"/>' + box(left, top, wide, GROUND + 14 - top, OAK)
    for i in range(rows):
        y, floor = top + 10 + i * high, top + (i + 1) * high
        recess = f'<rect x="{left + 9}" y="{y:.0f}" width="{wide - 18}" height="{floor - y:.0f}" fill='
        svg += f'{recess}"#20120c"/>' + books(dice, left + 11 + (46 if i % 2 else 0), left + wide - 11 - (0 if i % 2 else 46), floor, high - 18, LEATHER)
        svg += picture(things[i], left + (10 if i % 2 else wide - 56), floor - 44, 46) + f'{recess}"url(#recess)"/>' + box(left + 6, floor, wide - 12, 7, OAK, 1.6)
    return svg + box(left - 7, top - 9, wide + 14, 14, OAK) + f'<path d="M{left - 4} {top + 1} h{wide + 8}" stroke="{GOLD}" stroke-width="2" opacity=".8"/>'


def board(x, y, w, h):
    """Slate, with a thought on it."""
    chalk = (f"M{x + 16} {y + h - 16} h{w * .4:.0f} M{x + 16} {y + h - 16} v{-h * .55:.0f} M{x + 16} {y + h - 20} q{w * .2:.0f} -6 {w * .36:.0f} {-h * .5:.0f} "
             f"M{x + w * .62:.0f} {y + 18} h{w * .26:.0f} M{x + w * .62:.0f} {y + 30} h{w * .18:.0f} M{x + w * .75:.0f} {y + h * .66:.0f} m-14 0 a14 14 0 1 0 28 0 a14 14 0 1 0 -28 0 M{x + w * .75 - 20:.0f} {y + h * .66:.0f} h40")
    return box(x, y, w, h, OAK) + f'<rect x="{x + 7}" y="{y + 7}" width="{w - 14}" height="{h - 14}" fill="#23342f" stroke="{INK}" stroke-width="2"/><path d="{chalk}" fill="none" stroke="#e8f4ea" stroke-width="2.2" stroke-linecap="round" opacity=".85"/>'


def parchment(x, y, wide, turn):
    """A plan on the table."""
    sheet = f"M{x - wide * .46:.1f} {y - 15} H{x + wide * .46:.1f} L{x + wide * .54:.1f} {y + 15} H{x - wide * .54:.1f}Z"
    drawn = f"M{x - wide * .3:.0f} {y + 8} l{wide * .14:.0f} -16 l{wide * .14:.0f} 16Z M{x + wide * .06:.0f} {y - 8} h{wide * .26:.0f} M{x + wide * .08:.0f} {y - 1} h{wide * .28:.0f} M{x + wide * .1:.0f} {y + 6} h{wide * .2:.0f}"
    return (f'<g transform="rotate({turn} {x} {y})"><path d="{sheet}" fill="{DARK}" opacity=".5" transform="translate(4 4)"/><path d="{sheet}" fill="#f4e2b6" stroke="{INK}" stroke-width="1.8"/>'
            f'<path d="{drawn}" fill="none" stroke="#3f6f9a" stroke-width="1.8"/></g>')


@recipe
def study():
    """The academy's room under the roof: planets of brass, a telescope at a round window, and a table full of thoughts."""
    dice = random.Random(17)
    svg = lit(glow("lamp", "#ffdf90", .5), f'<radialGradient id="sol" cx=".38" cy=".34"><stop offset="0" stop-color="#fffbe0"/><stop offset=".5" stop-color="#ffcf4a"/><stop offset="1" stop-color="#e0782a"/></radialGradient>',
              down("oak", (0, "#a8683a"), (1, "#6a3c20")), down("night", (0, "#0e1540"), (.6, "#2c3a8c"), (1, "#6a6ac8")), down("recess", (0, "#0a0504", .7), (.3, "#0a0504", .24), (1, "#0a0504", .06)),
              across("sides", (0, DARK, .62), (.26, DARK, .06), (.74, DARK, .06), (1, DARK, .62)), down("above", (0, DARK, .7), (.2, DARK, .1), (.4, DARK, 0)), across("tail", (0, "#ffffff", 0), (1, "#ffffff", 1)),
              down("boards", (0, "#34201a"), (1, "#6a4128")), down("moonlight", (0, "#b8c8ff", .34), (1, "#b8c8ff", 0)))
    svg += wall() + f'<rect width="{WIDTH}" height="{HEIGHT}" fill="url(#sides)"/><rect width="{WIDTH}" height="{HEIGHT / 2 - 2}" fill="url(#above)"/>'
    svg += box(-8, 98, WIDTH + 16, 16, OAK) + f'<path d="M0 111 H{WIDTH}" stroke="{GOLD}" stroke-width="2.4" opacity=".8"/>' + orrery(MIDDLE, 166, 74)
    svg += f'<rect y="{GROUND}" width="{WIDTH}" height="{HEIGHT - GROUND}" fill="url(#boards)"/>' + "".join(f'<path d="M{MIDDLE + i * 34} {GROUND} L{MIDDLE + i * 92} {HEIGHT}" stroke="#140a06" stroke-width="2" opacity=".5"/>' for i in range(-12, 13)) + box(-8, GROUND - 16, WIDTH + 16, 18, OAK)
    svg += dome(dice) + shelves(dice, 6, 158, 556, 3, (":alembic", ":hourglass-done", ":skull")) + shelves(dice, 476, 158, 556, 3, (":globe-with-meridians", ":crystal-ball", ":alembic"))
    svg += picture(":tied-scroll", 20, 500, 50) + picture(":books", 88, 494, 54) + board(490, 484, 128, 62)
    svg += f'<path d="M{MIDDLE - 90} 600 h180 L{MIDDLE + 210} {HEIGHT} H{MIDDLE - 210}Z" fill="url(#moonlight)" filter="url(#wide)" style="mix-blend-mode:screen"/>' + telescope(414, 842)
    # The table.
    left, right, back, front = 24, 616, 822, 872
    svg += solid(f"M{left + 14} {front + 12} H{right - 14} V{HEIGHT + 6} H{left + 14}Z", "#5c3420") + f'<path d="M{left + 14} {front + 14} H{right - 14} v16 H{left + 14}Z" fill="#100604" opacity=".6"/>'
    svg += solid(f"M{left + 34} {back} H{right - 34} L{right} {front} v15 H{left} v-15Z", OAK) + f'<path d="M{left} {front} H{right}" stroke="{INK}" stroke-width="1.6"/><path d="M{left + 6} {front + 10} H{right - 6}" stroke="{GOLD}" stroke-width="2" opacity=".7"/>'
    svg += parchment(330, 850, 128, -2) + parchment(236, 846, 84, 7) + shadow(120, 850, 54) + pile(76, 850, 90, LEATHER[:3]) + candle(118, 808, 38) + shadow(194, 848, 26) + picture(":alembic", 160, 780, 70)
    svg += picture(":dividers", 348, 800, 52) + picture(":quill", 414, 796, 56) + shadow(500, 852, 36) + picture(":globe-with-meridians", 462, 772, 82) + candle(566, 858, 44)
    return place(svg)
