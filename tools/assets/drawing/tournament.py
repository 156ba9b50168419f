"""The ground on which rulers measure their strength."""
import random

from .figures import still
from .furniture import across, box, down, lit, shadow, solid
from .icons import icon as picture
from .nature import tree_shape
from .paint import INK, recipe, shade
from .places import GOLD, HEIGHT, WIDTH, glow, place
from .scenery import heap, peak, tufts

GRASS, RED, BLUE, GREEN, VIOLET, CREAM = "#7cc457", "#d2483c", "#3f78d0", "#4aa84e", "#8a4cc8", "#fbf0d4"
HORIZON, TILT = 134, 212  # where the sky ends, and the foot of the barrier between the knights
CHARGE = {"leg_left": 14, "leg_right": -16, "arm_right": -78, "weapon": 156, "arm_left": 30, "torso": 6}


def lawn(dice):
    """Mown in stripes, which run straight up where the game stretches the place."""
    ease = lambda t: t * t * (3 - 2 * t)
    spread = lambda y: 1 - .42 * ease(max(0, (420 - y) / (420 - HORIZON))) + .5 * ease(max(0, (y - 520) / (HEIGHT - 520)))
    edge = lambda k: [f"{320 + k * 64 * spread(y):.1f} {y}" for y in range(HORIZON, HEIGHT + 12, 12)]
    mown = "".join(f'M{" L".join(edge(i) + edge(i + 1)[::-1])}Z' for i in range(-9, 9, 2))
    return f'<rect y="{HORIZON}" width="{WIDTH}" height="{HEIGHT - HORIZON}" fill="{GRASS}"/><path d="{mown}" fill="{shade(GRASS, .9)}"/>' + tufts(WIDTH, HEIGHT, .8, shade(GRASS, .66), dice)


def far_away(dice):
    svg = f'<rect width="{WIDTH}" height="{HORIZON + 4}" fill="url(#sky)"/><circle cx="120" cy="30" r="190" fill="url(#sun)"/>'
    svg += "".join(heap(*cloud, dice) for cloud in ((470, 60, 60), (250, 46, 44), (60, 92, 40)))
    svg += "".join(peak(x, top, half, HORIZON + 4, "#8fb7d6", .9, dice) for x, top, half in ((60, 84, 90), (210, 92, 80), (420, 82, 110), (600, 90, 90)))
    return svg + "".join(tree_shape(x + dice.uniform(-5, 5), HORIZON + 6, .8, "#4f9a46", dice.choice(("fir", "round", "round"))) for x in range(0, WIDTH + 10, 17))


def pennant(x, top, long, colour, way):
    """A flag on a pole; way: to which side it flies."""
    cloth = f"M{x} {top} q{way * long * .4:.1f} {long * .02:.1f} {way * long} {long * .3:.1f} q{-way * long * .5:.1f} {long * .1:.1f} {-way * long} {long * .34:.1f}Z"
    return (f'<path d="M{x} {top} V{top + long * 1.1:.1f}" stroke="{INK}" stroke-width="{long * .12:.1f}"/><path d="{cloth}" fill="{colour}" stroke="{INK}" stroke-width="{long * .05:.1f}" stroke-linejoin="round"/>'
            f'<circle cx="{x}" cy="{top}" r="{long * .09:.1f}" fill="{GOLD}" stroke="{INK}" stroke-width="{long * .04:.1f}"/>')


def pavilion(x, foot, w, colour, way=1):
    """A knight's round tent of eight striped breadths, its door open."""
    eaves, top, half, out, line = foot - w * .56, foot - w * 1.16, w * .42, w * .52, max(1, w * .012)
    drawn = lambda way, tint, wide, fill="none": f'<path d="{way}" fill="{fill}" stroke="{tint}" stroke-width="{line * wide:.1f}"/>'
    slope = lambda k: f"Q{x + k * .3:.1f} {top + (eaves - top) * .6:.1f} "  # the roof's, towards its hem
    wall = roof = hem = ""
    for i in range(8):
        tone = lambda k, light: shade((colour, CREAM)[(i + k) % 2], light - abs(i - 2.4) * .07)
        a, b = (-half + k * half / 4 for k in (i, i + 1))
        ground = lambda k: f"{x + k * 1.06:.1f} {foot + w * .05 * (1 - (k / half) ** 2):.1f}"
        wall += f'<path d="M{x + a:.1f} {eaves} H{x + b:.1f} L{ground(b)} L{ground(a)}Z" fill="{tone(0, 1.04)}"/>'
        a, b = (-out + k * out / 4 for k in (i, i + 1))
        scallop = f"{x + a:.1f} {eaves} Q{x + (a + b) / 2:.1f} {eaves + w * .13:.1f} {x + b:.1f} {eaves} "
        roof += drawn(f"M{x} {top:.1f} {slope(a)} {scallop} {slope(b)} {x} {top:.1f}Z", shade(colour, .5), .8, tone(1, 1.1))
        hem += drawn("M" + scallop, GOLD, 2.2)
    flap = lambda side: f"{x} {eaves} Q{x - side * w * .04:.1f} {foot - w * .2:.1f} {x - side * w * .17:.1f} {foot + w * .044:.1f}"
    door = drawn(f"M{flap(1)} H{x + w * .17:.1f} Q{x + w * .04:.1f} {foot - w * .2:.1f} {x} {eaves}Z", "none", 0, "#2c1a1c") + drawn(f"M{flap(1)} M{flap(-1)}", GOLD, 2)
    outlines = drawn(f"M{x - half} {eaves} L{x - half * 1.06:.1f} {foot} Q{x} {foot + w * .1:.1f} {x + half * 1.06:.1f} {foot} L{x + half} {eaves}", INK, 1.4)
    edges = "".join(drawn(f"M{x} {top:.1f} {slope(k)} {x + k:.1f} {eaves}", INK, 1.4) for k in (-out, out))
    return shadow(x + w * .08, foot, w * .54, .16) + wall + outlines + door + roof + hem + edges + pennant(x, top - w * .3, w * .3, colour, way)


def barrier(y, high, parts):
    """Striped cloth under a rail, from one side to the other."""
    wide = WIDTH / parts
    svg = f'<rect y="{y + high * .8:.0f}" width="{WIDTH}" height="{high * .4:.0f}" fill="#1f4a1c" opacity=".35"/>'
    svg += "".join(f'<rect x="{i * wide:.1f}" y="{y}" width="{wide + .4:.1f}" height="{high}" fill="{(RED, CREAM, BLUE, CREAM)[i % 4]}"/>' for i in range(parts))
    return svg + f'<rect y="{y}" width="{WIDTH}" height="{high}" fill="url(#fold)"/><path d="M0 {y + high} H{WIDTH}" stroke="{INK}" stroke-width="2"/>' + box(-8, y - high * .16, WIDTH + 16, high * .24, "#f0d9a4", max(1.4, high * .04))


def crowd(y, dice):
    """Three rows of those who watch."""
    svg = ""
    for row in range(3):
        for i in range(46):
            x, foot = i * 14.4 + row * 7 + dice.uniform(-3, 3), y + row * 9
            coat, skin = dice.choice((RED, BLUE, GREEN, VIOLET, GOLD, "#f4efe4", "#e08a3a")), dice.choice(("#f0c8a0", "#e0ac7c", "#a8734a", "#f6d8b8"))
            svg += f'<path d="M{x - 7:.0f} {foot + 14} q0 -11 7 -11 t7 11Z" fill="{coat}" stroke="{INK}"/><circle cx="{x:.0f}" cy="{foot + dice.uniform(-1.5, 1.5):.0f}" r="4.6" fill="{skin}" stroke="{INK}"/>'
    return svg


def knight(name, x, way):
    """He rides at the other; way: 1 to the right."""
    return f'<g transform="translate({x} {TILT + 4}) scale({way * .57:.2f} .57)">{shadow(0, 0, 62)}<g transform="rotate(-3)">{still(name, CHARGE)}</g></g>'


def bunting(left, right, y, sag, count):
    """Little flags on a string."""
    at = lambda t: (left + (right - left) * t, y + sag * 4 * t * (1 - t))
    svg = f'<path d="M{left} {y} Q{(left + right) / 2} {y + 2 * sag} {right} {y}" fill="none" stroke="{INK}" stroke-width="2"/>'
    for i in range(count):
        (ax, ay), (bx, by) = at((i + .12) / count), at((i + .88) / count)
        svg += f'<path d="M{ax:.1f} {ay:.1f} L{bx:.1f} {by:.1f} L{(ax + bx) / 2:.1f} {(ay + by) / 2 + 24:.1f}Z" fill="{(RED, GOLD, BLUE, CREAM, GREEN)[i % 5]}" stroke="{INK}" stroke-width="1.6" stroke-linejoin="round"/>'
    return svg


def arms(x, y, w, colour, sign):
    """A knight's shield, hung up."""
    way = lambda k: f"M{-w * k:.1f} {-w * k * 1.1:.1f} Q0 {-w * k * .9:.1f} {w * k:.1f} {-w * k * 1.1:.1f} V{w * .1:.1f} Q{w * k * .96:.1f} {w * k * .86:.1f} 0 {w * k * 1.3:.1f} Q{-w * k * .96:.1f} {w * k * .86:.1f} {-w * k:.1f} {w * .1:.1f}Z"
    return f'<g transform="translate({x} {y})">{shadow(4, w * .2, w * .5, 1, .35)}{solid(way(.5), GOLD, 2.6, True)}{solid(way(.4), colour, 1.4)}{picture(sign, -w * .29, -w * .32, w * .58, "#ffe9a8")}</g>'


def dais(x, foot, reach):
    """Three round steps, the uppermost with a red cloth."""
    svg = shadow(x + 10, foot, reach * 1.08, .3)
    for k, y in ((1, foot - 20), (.76, foot - 40), (.52, foot - 60)):
        r = reach * k
        top = lambda inset, fill, tint: f'<ellipse cx="{x}" cy="{y}" rx="{r - inset}" ry="{r * .27 - inset / 2}" fill="{fill}" stroke="{tint}" stroke-width="2.4"/>'
        svg += solid(f"M{x - r} {y} V{y + 20} A{r} {r * .27} 0 0 0 {x + r} {y + 20} V{y}Z", "url(#marble)") + top(0, RED if k < .6 else "#f6efe0", INK) + top(6, "none", GOLD)
    return svg


@recipe
def tournament():
    """The ground on which rulers measure their strength: two knights at the barrier, pavilions, and the winner's cup."""
    dice = random.Random(3)
    svg = lit(down("sky", (0, "#3f9fe0"), (.5, "#8fd0f4"), (1, "#e8f6fb")), glow("sun", "#fff6cf", .95), down("fold", (0, "#000", .22), (.3, "#000", 0), (1, "#000", .16)),
              across("marble", (0, "#d8cdb8"), (.3, "#fffaf0"), (1, "#a99c86")))
    svg += lawn(dice) + far_away(dice)
    svg += "".join(pavilion(x, 162, 88, colour, way) for x, colour, way in ((54, RED, 1), (150, VIOLET, 1), (490, GREEN, -1), (588, BLUE, -1)))
    svg += crowd(TILT - 52, dice) + barrier(TILT - 26, 24, 32) + knight("red_champion", 204, 1) + knight("blue_champion", 436, -1)
    svg += bunting(-10, 324, 4, 34, 12) + bunting(316, 650, 4, 34, 12)
    # The near side.
    svg += pavilion(84, 800, 210, RED) + pavilion(556, 800, 210, BLUE, -1) + '<circle cx="320" cy="700" r="170" fill="url(#sun)" opacity=".7"/>'
    svg += dais(320, 812, 104) + picture(":trophy", 256, 636, 128) + picture(":spears", 188, 716, 92) + picture(":spears", 372, 716, 92) + barrier(HEIGHT - 84, 58, 16)
    svg += "".join(arms(x, HEIGHT - 58, 64, colour, sign) for x, colour, sign in (
        (60, VIOLET, "lion"), (190, RED, "eagle-emblem"), (320, "#2f9a6a", "crown"), (450, BLUE, "griffin-symbol"), (580, "#e08a3a", "horse-head")))
    return place(svg)
