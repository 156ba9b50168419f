"""The loft under the roof where letters come and go."""
import random

from .icons import icon as picture
from .monsters import creatures
from .paint import INK, gradient, recipe, shade, stops
from .places import HEIGHT, WIDTH, glow, place, planks
from .scenery import heap, peak, small

WOOD, OAK, STRAW, PAPER = "#d9b27a", "#9a6a3c", "#f0c95e", "#f8ecd0"
SILL, SHELF, FLOOR = 192, 716, 790  # the beam before the open gable, the nests' board, and where the wall ends


def beam(x, y, length, thick, turn=0):
    """A squared timber, lit from above."""
    waves = "".join(f"M{x + dx} {y + thick * k:.0f} q{length * .22:.0f} {bend} {length * .44:.0f} 0 t{length * .44:.0f} 0" for dx, k, bend in ((10, .42, 6), (26, .7, -5)))
    return (f'<g transform="rotate({turn} {x} {y})"><rect x="{x}" y="{y}" width="{length}" height="{thick}" rx="3" fill="url(#oak)" stroke="{INK}" stroke-width="2.4"/>'
            f'<path d="M{x + 4} {y + 3.4} h{length - 8}" stroke="#ffe9bf" stroke-opacity=".6" stroke-width="3"/><path d="{waves}" fill="none" stroke="{shade(OAK, .5)}" stroke-opacity=".5" stroke-width="1.6"/></g>')


def bird(name, x, foot, size, breath=0, flip=False):
    way = -1 if flip else 1
    return f'<g transform="translate({x - way * size / 2:.1f} {foot - size * .93:.1f}) scale({way} 1)">{creatures[name].draw(size, breath=breath).svg}</g>'


def letter(x, y, wide, turn=0, seal="#d93a2f"):
    """A folded letter with its seal; x, y is its middle."""
    w, h = wide / 2, wide * .33
    return (f'<g transform="translate({x} {y}) rotate({turn})"><rect x="{-w}" y="{-h}" width="{2 * w}" height="{2 * h}" rx="2" fill="{PAPER}" stroke="{INK}" stroke-width="1.8"/>'
            f'<path d="M{-w + 1} {-h + 1} L0 {h * .3} L{w - 1} {-h + 1}" fill="#fffaf0" stroke="#b79a6a" stroke-width="1.4"/><circle cy="{h * .24}" r="{wide * .1}" fill="{seal}" stroke="{shade(seal, .55)}" stroke-width="1.2"/></g>')


def straw(x, foot, width, height, dice):
    """A heap of it: light stalks over dark ones."""
    top = lambda at: height * max(0, 1 - abs(2 * at) ** 2.2)
    svg = f'<path d="M{x - width / 2} {foot} C{x - width * .4} {foot - height * .8} {x - width * .2} {foot - height} {x} {foot - height} S{x + width * .4} {foot - height * .8} {x + width / 2} {foot}Z" fill="{shade(STRAW, .52)}"/>'
    count = int(width * height / 60) + 20
    for i in range(count):
        at, high = dice.uniform(-.49, .49), i / count
        sx, sy = x + width * at, foot - top(at) * min(1, high * dice.uniform(.8, 1.14))
        dx, dy = dice.uniform(9, 20), dice.uniform(-9, 9) + at * 14
        way = f"M{sx - dx:.0f} {sy - dy:.0f} q{dx:.0f} {dy - dice.uniform(0, 5):.0f} {2 * dx:.0f} {2 * dy:.0f}"
        svg += f'<path d="{way}" fill="none" stroke="{shade(STRAW, .42)}" stroke-width="4.6" stroke-linecap="round"/><path d="{way}" fill="none" stroke="{shade(STRAW, .62 + high * .62 + dice.uniform(-.08, .1))}" stroke-width="2.8" stroke-linecap="round"/>'
    return svg


def nest(x, w, dice, inside):
    """A box in the wall, x its middle: an arch, straw, and who or what lies in it."""
    h, foot = w * .92, SHELF
    arch = lambda a: f"M{x - a} {foot} V{foot - h * .5} Q{x - a} {foot - h * .5 - a} {x} {foot - h * .5 - a} T{x + a} {foot - h * .5} V{foot}Z"
    return (f'<path d="{arch(w * .5)}" fill="{shade(WOOD, 1.12)}" stroke="{INK}" stroke-width="2.6"/><path d="{arch(w * .41)}" fill="url(#hole)" stroke="{shade(OAK, .5)}" stroke-width="2"/>'
            + straw(x, foot, w * .8, w * .2, dice) + inside)


def basket(x, foot, w, dice):
    """Wickerwork full of letters."""
    h = w * .56
    svg = f'<ellipse cx="{x + 6}" cy="{foot}" rx="{w * .56}" ry="{w * .1}" fill="#2a1608" opacity=".4"/>'
    for dx, dy, turn in ((-.2, .0, -24), (.22, .02, 20), (.1, -.14, 8), (-.1, -.08, -10), (0, .06, 4)):
        svg += letter(x + w * dx, foot - h + w * dy, w * .44, turn, dice.choice(("#d93a2f", "#3f78d8", "#4aa84e")))
    rim, base = w * .5, w * .4
    shape = f"M{x - rim} {foot - h} H{x + rim} L{x + base} {foot - 4} Q{x} {foot + 6} {x - base} {foot - 4}Z"
    svg += f'<path d="{shape}" fill="#bd8546" stroke="{INK}" stroke-width="2.6"/>'
    for row in range(5):
        y, half = foot - h + 8 + row * h / 5.6, rim - (rim - base) * (row + .5) / 5 - 3
        for k in range(9):
            left, wide = x - half + k * 2 * half / 9, 2 * half / 9
            if (k + row) % 2:
                svg += f'<rect x="{left - 3:.1f}" y="{y - 1:.1f}" width="{wide + 6:.1f}" height="{h / 5.4:.1f}" rx="5" fill="{shade("#e3b06c", 1.12 - k * .05)}" stroke="#7a4a20" stroke-width="1.3"/>'
    return svg + f'<rect x="{x - rim - 4}" y="{foot - h - 5}" width="{2 * rim + 8}" height="12" rx="6" fill="#e0ac68" stroke="{INK}" stroke-width="2.4"/><path d="{"".join(f"M{x - rim + 4 + i * 12:.0f} {foot - h + 5:.0f} l8 -8" for i in range(int(w / 12)))}" stroke="#8a5a2c" stroke-width="2"/>'


def outside(dice):
    """What one sees from up here: roofs, the castle, mountains and sky."""
    svg = f'<rect width="{WIDTH}" height="{SILL + 20}" fill="url(#sky)"/><circle cx="150" cy="50" r="210" fill="url(#sun)"/>'
    svg += "".join(heap(x, y, size, dice) for x, y, size in ((500, 76, 62), (330, 30, 40), (120, 116, 46), (566, 134, 34)))
    for x, top, half in ((60, 114, 110), (190, 126, 90), (400, 108, 130), (590, 116, 120)):
        svg += peak(x, top, half, SILL + 20, "#8fb7d6", .9, dice)
    svg += f'<path d="M0 {SILL} V162 Q90 146 200 160 T420 156 T640 162 V{SILL + 20} H0Z" fill="#8fc768"/>'
    svg += small("castle", 268, SILL, .62, 3)
    return svg + "".join(small(f"home_{i % 5 + 1}", x, SILL + 6 + i % 2 * 8, 1) for i, x in enumerate((30, 86, 150, 206, 340, 396, 452, 510, 566, 616)))


@recipe
def pigeon_loft():
    """The loft under the roof where letters come and go: doves on the beam of its open gable, their nests, and straw."""
    dice = random.Random(5)
    svg = ("<defs>" + gradient("sky", ("#4aa6e4", "#a8dcf6", "#fdf0cf")) + gradient("oak", (shade(OAK, 1.16), OAK, shade(OAK, .7))) + gradient("floor", (shade(OAK, .9), shade(WOOD, .96)))
           + gradient("hole", ("#2a1608", "#6a4222")) + glow("sun", "#fff3c4", .95) + glow("warm", "#ffe9a8", .5)
           + f'<linearGradient id="under" x1="0" y1="0" x2="0" y2="1">{stops((0, "#3a2210", .55), (1, "#3a2210", 0))}</linearGradient>'
           + f'<linearGradient id="ray" x1="0" y1="0" x2="0" y2="1">{stops((0, "#fff3c4", .5), (1, "#fff3c4", 0))}</linearGradient>'
           + f'<linearGradient id="post">{stops((0, shade(OAK, .8)), (.3, shade(OAK, 1.24)), (1, shade(OAK, .62)))}</linearGradient></defs>')
    svg += planks(0, 0, WIDTH, FLOOR, 64, WOOD, dice) + outside(dice)
    # The roof: rafters that meet above the screen, and the posts below them.
    for way in (1, -1):
        x = lambda k: 320 - way * k
        svg += f'<path d="M{x(330)} 96 L{x(120)} -20 H{x(330)}Z" fill="#6a4222" stroke="{INK}" stroke-width="2.4"/><path d="M{x(330)} 118 L{x(90)} -16 L{x(120)} -34 L{x(330)} 84Z" fill="url(#oak)" stroke="{INK}" stroke-width="2.4"/>'
        svg += f'<rect x="{min(x(320), x(294))}" y="80" width="26" height="{FLOOR - 80}" fill="url(#post)" stroke="{INK}" stroke-width="2.4"/>'
        svg += f'<path d="M{x(296)} {SILL - 44} L{x(236)} {SILL + 2} H{x(262)} L{x(296)} {SILL - 20}Z" fill="{OAK}" stroke="{INK}" stroke-width="2.2"/>'
    svg += "".join(f'<path d="M{x} {SILL} h{w} l130 230 h-{w * 1.5}Z" fill="url(#ray)"/>' for x, w in ((60, 70), (190, 120), (370, 60)))
    svg += f'<rect x="26" y="{SILL + 26}" width="588" height="46" fill="url(#under)"/>' + beam(-10, SILL, WIDTH + 20, 28)
    svg += bird("pigeon", 104, SILL + 6, 84) + bird("blue_pigeon", 176, SILL + 6, 78, 2, True) + bird("brown_pigeon", 478, SILL + 6, 80, -2) + bird("pigeon", 548, SILL + 6, 84, 2, True)
    # The floor, and the nests above it.
    boards = "".join(f"M{320 + i * 62} {FLOOR} L{320 + i * 104} {HEIGHT}" for i in range(-7, 8))
    svg += f'<rect y="{FLOOR}" width="{WIDTH}" height="{HEIGHT - FLOOR}" fill="url(#floor)"/><path d="{boards}" stroke="{shade(OAK, .5)}" stroke-width="2.4"/><rect y="{FLOOR}" width="{WIDTH}" height="40" fill="url(#under)"/>'
    svg += f'<rect x="26" y="{SHELF + 18}" width="588" height="34" fill="url(#under)"/>'
    inside = (bird("brown_pigeon", 104, SHELF - 4, 92, 2, True), letter(232, SHELF - 20, 60, -8) + letter(262, SHELF - 24, 58, 14, "#3f78d8") + letter(248, SHELF - 38, 58, 4),
              bird("pigeon", 392, SHELF - 4, 96), picture(":tied-scroll", 494, SHELF - 66, 62) + picture(":tied-scroll", 526, SHELF - 58, 56))
    for x, things in zip((104, 248, 392, 536), inside):
        svg += nest(x, 128, dice, things)
    svg += beam(20, SHELF, 600, 18)
    svg += straw(70, HEIGHT + 14, 330, 92, dice) + straw(590, HEIGHT + 14, 300, 104, dice) + straw(330, HEIGHT + 16, 420, 44, dice)
    svg += basket(514, HEIGHT - 30, 132, dice) + bird("blue_pigeon", 250, HEIGHT - 22, 100) + bird("pigeon", 368, HEIGHT - 34, 104, 2, True)
    svg += letter(158, HEIGHT - 56, 70, -12) + letter(110, HEIGHT - 40, 66, 10, "#3f78d8")
    return place(svg)
