"""The ground on which rulers measure their strength."""
import random

from .figures import still
from .icons import icon as picture
from .nature import tree_shape
from .paint import INK, gradient, recipe, shade, stops
from .places import GOLD, HEIGHT, WIDTH, glow, place
from .scenery import heap, peak, tufts

GRASS, RED, BLUE, CREAM = "#7cc457", "#d2483c", "#3f78d0", "#fbf0d4"
HORIZON, TILT = 134, 212  # where the sky ends, and the foot of the far barrier
CHARGE = {"leg_left": 14, "leg_right": -16, "arm_right": -78, "weapon": 156, "arm_left": 30, "torso": 6}


def stripes(x, y, wide, high, count, colours, slant=0):
    w = wide / count
    return "".join(f'<path d="M{x + i * w:.1f} {y} h{w + .4:.1f} l{slant} {high} h{-w - .4:.1f}Z" fill="{colours[i % len(colours)]}"/>' for i in range(count))


def pennant(x, y, long, colour, way=1):
    """A flag on its pole's top."""
    return (f'<path d="M{x} {y} V{y + long * 1.1:.1f}" stroke="{INK}" stroke-width="{long * .12:.1f}"/><path d="M{x} {y} q{way * long * .4:.1f} {long * .02:.1f} {way * long} {long * .3:.1f} q{-way * long * .5:.1f} {long * .1:.1f} {-way * long} {long * .34:.1f}Z" '
            f'fill="{colour}" stroke="{INK}" stroke-width="{long * .05:.1f}" stroke-linejoin="round"/><circle cx="{x}" cy="{y}" r="{long * .09:.1f}" fill="{GOLD}" stroke="{INK}" stroke-width="{long * .04:.1f}"/>')


def pavilion(x, foot, w, colour, way=1):
    """A knight's round tent, striped, with its door open."""
    h, eaves, line = w * 1.16, foot - w * .56, max(1, w * .012)
    half, out, top = w * .42, w * .52, foot - h
    svg = f'<ellipse cx="{x + w * .08:.1f}" cy="{foot}" rx="{w * .54:.1f}" ry="{w * .08:.1f}" fill="#1f4a1c" opacity=".4"/>'
    tones = (colour, CREAM)
    for i in range(8):  # the wall
        a, b = -half + i * half / 4, -half + (i + 1) * half / 4
        sag = lambda k: w * .05 * (1 - (k / half) ** 2)
        svg += f'<path d="M{x + a:.1f} {eaves} L{x + b:.1f} {eaves} L{x + b * 1.06:.1f} {foot + sag(b):.1f} L{x + a * 1.06:.1f} {foot + sag(a):.1f}Z" fill="{shade(tones[i % 2], 1.04 - abs(i - 2.5) * .07)}"/>'
    svg += f'<path d="M{x - half} {eaves} L{x - half * 1.06:.1f} {foot} Q{x} {foot + w * .1:.1f} {x + half * 1.06:.1f} {foot} L{x + half} {eaves}" fill="none" stroke="{INK}" stroke-width="{line * 1.4:.1f}"/>'
    svg += (f'<path d="M{x} {eaves} Q{x - w * .04:.1f} {foot - w * .2:.1f} {x - w * .17:.1f} {foot + w * .044:.1f} H{x + w * .17:.1f} Q{x + w * .04:.1f} {foot - w * .2:.1f} {x} {eaves}Z" fill="#2c1a1c"/>'
            f'<path d="M{x} {eaves} Q{x - w * .04:.1f} {foot - w * .2:.1f} {x - w * .17:.1f} {foot + w * .044:.1f} M{x} {eaves} Q{x + w * .04:.1f} {foot - w * .2:.1f} {x + w * .17:.1f} {foot + w * .044:.1f}" fill="none" stroke="{GOLD}" stroke-width="{line * 2:.1f}"/>')
    for i in range(8):  # the roof, and its hem
        a, b = -out + i * out / 4, -out + (i + 1) * out / 4
        tone = shade(tones[(i + 1) % 2], 1.1 - abs(i - 2.2) * .08)
        svg += f'<path d="M{x} {top:.1f} Q{x + a * .3:.1f} {top + (eaves - top) * .6:.1f} {x + a:.1f} {eaves} Q{x + (a + b) / 2:.1f} {eaves + w * .13:.1f} {x + b:.1f} {eaves} Q{x + b * .3:.1f} {top + (eaves - top) * .6:.1f} {x} {top:.1f}Z" fill="{tone}" stroke="{shade(colour, .5)}" stroke-width="{line * .8:.1f}"/>'
        svg += f'<path d="M{x + a:.1f} {eaves} Q{x + (a + b) / 2:.1f} {eaves + w * .13:.1f} {x + b:.1f} {eaves}" fill="none" stroke="{GOLD}" stroke-width="{line * 2.2:.1f}"/>'
    svg += f'<path d="M{x} {top:.1f} Q{x - out * .3:.1f} {top + (eaves - top) * .6:.1f} {x - out:.1f} {eaves} M{x} {top:.1f} Q{x + out * .3:.1f} {top + (eaves - top) * .6:.1f} {x + out:.1f} {eaves}" fill="none" stroke="{INK}" stroke-width="{line * 1.4:.1f}"/>'
    return svg + pennant(x, top - w * .3, w * .3, colour, way)


def barrier(y, high, count, colours):
    """The tilt between two riders: striped cloth under a rail."""
    return (f'<rect y="{y - 3}" width="{WIDTH}" height="{high * .4:.0f}" fill="#1f4a1c" opacity=".35" transform="translate(0 {high * .84:.0f})"/>' + stripes(0, y, WIDTH, high, count, colours)
            + f'<rect y="{y}" width="{WIDTH}" height="{high}" fill="url(#fold)"/><path d="M0 {y + high} H{WIDTH}" stroke="{INK}" stroke-width="2"/>'
            f'<rect x="-4" y="{y - high * .16:.1f}" width="{WIDTH + 8}" height="{high * .24:.1f}" rx="{high * .1:.1f}" fill="#f0d9a4" stroke="{INK}" stroke-width="{max(1.4, high * .04):.1f}"/>')


def rider(name, x, foot, size, way):
    s = size / 190
    return f'<g transform="translate({x} {foot}) scale({way * s:.3f} {s:.3f})"><ellipse rx="62" ry="12" fill="#1f4a1c" opacity=".45"/><g transform="rotate(-3)">{still(name, CHARGE)}</g></g>'


def crowd(y, dice):
    """Those who watch, behind the far rail."""
    svg = ""
    for row in (0, 1, 2):
        for i in range(46):
            x = i * 14.4 + row * 7 + dice.uniform(-3, 3)
            tone = dice.choice(("#d2483c", "#3f78d0", "#f2c14e", "#8a4cc8", "#4aa84e", "#f4efe4", "#e08a3a"))
            svg += f'<path d="M{x - 7:.0f} {y + row * 9 + 14} q0 -11 7 -11 t7 11Z" fill="{tone}" stroke="{INK}" stroke-width="1"/><circle cx="{x:.0f}" cy="{y + row * 9 + dice.uniform(-1.5, 1.5):.0f}" r="4.6" fill="{dice.choice(("#f0c8a0", "#e0ac7c", "#a8734a", "#f6d8b8"))}" stroke="{INK}" stroke-width="1"/>'
    return svg


def bunting(x, y, to_x, to_y, sag, count):
    """Little flags on a string."""
    at = lambda t: (x + (to_x - x) * t, y + (to_y - y) * t + sag * 4 * t * (1 - t))
    svg = f'<path d="M{x} {y} Q{(x + to_x) / 2} {(y + to_y) / 2 + 2 * sag} {to_x} {to_y}" fill="none" stroke="{INK}" stroke-width="2"/>'
    for i in range(count):
        (ax, ay), (bx, by) = at((i + .12) / count), at((i + .88) / count)
        svg += f'<path d="M{ax:.1f} {ay:.1f} L{bx:.1f} {by:.1f} L{(ax + bx) / 2:.1f} {(ay + by) / 2 + 24:.1f}Z" fill="{(RED, GOLD, BLUE, CREAM, "#4aa84e")[i % 5]}" stroke="{INK}" stroke-width="1.6" stroke-linejoin="round"/>'
    return svg


def shield(x, y, w, colour, sign):
    """A knight's arms, hung up by their middle x, y."""
    way = lambda k: f"M{-w * k:.1f} {-w * k * 1.1:.1f} Q0 {-w * k * .9:.1f} {w * k:.1f} {-w * k * 1.1:.1f} V{w * .1:.1f} Q{w * k * .96:.1f} {w * k * .86:.1f} 0 {w * k * 1.3:.1f} Q{-w * k * .96:.1f} {w * k * .86:.1f} {-w * k:.1f} {w * .1:.1f}Z"
    return (f'<g transform="translate({x} {y})"><path d="{way(.5)}" transform="translate(4 5)" fill="#2a1a10" opacity=".4"/><path d="{way(.5)}" fill="{GOLD}" stroke="{INK}" stroke-width="2.6"/><path d="{way(.41)}" fill="{colour}" stroke="{shade(colour, .5)}" stroke-width="1.4"/>'
            f'<path d="M0 {-w * .38:.1f} V{w * .53:.1f} Q{w * .4:.1f} {w * .35:.1f} {w * .41:.1f} {w * .1:.1f} V{-w * .44:.1f} Q{w * .2:.1f} {-w * .4:.1f} 0 {-w * .38:.1f}Z" fill="#000" opacity=".14"/>' + picture(sign, -w * .29, -w * .32, w * .58, "#ffe9a8") + "</g>")


def dais(x, foot, reach):
    """Three round steps, the uppermost with a red cloth."""
    svg = f'<ellipse cx="{x + 10}" cy="{foot}" rx="{reach * 1.08}" ry="{reach * .3}" fill="#1f4a1c" opacity=".4"/>'
    for k, up in ((1, 0), (.76, 20), (.52, 40)):
        r, y = reach * k, foot - up - 20
        svg += (f'<path d="M{x - r} {y} V{y + 20} A{r} {r * .27} 0 0 0 {x + r} {y + 20} V{y}Z" fill="url(#marble)" stroke="{INK}" stroke-width="2.4"/>'
                f'<ellipse cx="{x}" cy="{y}" rx="{r}" ry="{r * .27}" fill="{RED if k < .6 else "#f6efe0"}" stroke="{INK}" stroke-width="2.4"/><ellipse cx="{x}" cy="{y}" rx="{r - 6}" ry="{r * .27 - 3}" fill="none" stroke="{GOLD}" stroke-width="2.6"/>')
    return svg


def lawn(dice):
    """Mown in stripes, which run straight up where the game stretches the place."""
    ease = lambda t: t * t * (3 - 2 * t)
    spread = lambda y: 1 - .42 * ease(max(0, (420 - y) / (420 - HORIZON))) + .5 * ease(max(0, (y - 520) / (HEIGHT - 520)))
    svg = f'<rect y="{HORIZON}" width="{WIDTH}" height="{HEIGHT - HORIZON}" fill="{GRASS}"/>'
    for i in range(-9, 9, 2):
        edge = lambda k: [(320 + k * 64 * spread(y), y) for y in range(HORIZON, HEIGHT + 12, 12)]
        svg += f'<path d="M{" L".join(f"{x:.1f} {y}" for x, y in edge(i) + edge(i + 1)[::-1])}Z" fill="{shade(GRASS, .9)}"/>'
    return svg + tufts(WIDTH, HEIGHT, .8, shade(GRASS, .66), dice)


@recipe
def tournament():
    """The ground on which rulers measure their strength: two knights at the barrier, pavilions, and the winner's cup."""
    dice = random.Random(3)
    svg = ("<defs>" + gradient("sky", ("#3f9fe0", "#8fd0f4", "#e8f6fb")) + glow("sun", "#fff6cf", .95)
           + f'<linearGradient id="fold" x1="0" y1="0" x2="0" y2="1">{stops((0, "#000", .22), (.3, "#000", 0), (1, "#000", .16))}</linearGradient>'
           + f'<linearGradient id="marble">{stops((0, "#d8cdb8"), (.3, "#fffaf0"), (1, "#a99c86"))}</linearGradient></defs>')
    svg += lawn(dice) + f'<rect width="{WIDTH}" height="{HORIZON + 4}" fill="url(#sky)"/><circle cx="120" cy="30" r="190" fill="url(#sun)"/>'
    svg += "".join(heap(x, y, size, dice) for x, y, size in ((470, 60, 60), (250, 46, 44), (60, 92, 40)))
    svg += "".join(peak(x, top, half, HORIZON + 4, "#8fb7d6", .9, dice) for x, top, half in ((60, 84, 90), (210, 92, 80), (420, 82, 110), (600, 90, 90)))
    svg += "".join(tree_shape(x * 17 + dice.uniform(-5, 5), HORIZON + 6, .8, "#4f9a46", dice.choice(("fir", "round", "round"))) for x in range(39))
    for x, colour, way in ((54, RED, 1), (150, "#8a4cc8", 1), (490, "#4aa84e", -1), (588, BLUE, -1)):
        svg += pavilion(x, 162, 88, colour, way)
    svg += crowd(TILT - 52, dice) + barrier(TILT - 26, 24, 32, (RED, CREAM, BLUE, CREAM))
    svg += rider("red_champion", 204, TILT + 4, 108, 1) + rider("blue_champion", 436, TILT + 4, 108, -1)
    svg += bunting(-10, 6, 330, 2, 34, 12) + bunting(310, 2, 650, 6, 34, 12)
    # The near side.
    svg += pavilion(84, 800, 210, RED) + pavilion(556, 800, 210, BLUE, -1)
    svg += f'<circle cx="320" cy="700" r="170" fill="url(#sun)" opacity=".7"/>' + dais(320, 812, 104) + picture(":trophy", 256, 636, 128)
    svg += picture(":spears", 188, 716, 92) + picture(":spears", 372, 716, 92)
    svg += barrier(HEIGHT - 84, 58, 16, (RED, CREAM, BLUE, CREAM))
    for x, colour, sign in ((60, "#8a4cc8", "lion"), (190, RED, "eagle-emblem"), (320, "#2f9a6a", "crown"), (450, BLUE, "griffin-symbol"), (580, "#e08a3a", "horse-head")):
        svg += shield(x, HEIGHT - 58, 64, colour, sign)
    return place(svg)
