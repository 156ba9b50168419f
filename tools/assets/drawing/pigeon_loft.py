"""The loft under the roof where letters come and go."""
import random

from .furniture import across, box, down, lit, planks, shadow, solid
from .icons import icon as picture
from .monsters import creatures
from .paint import INK, recipe, shade
from .places import HEIGHT, WIDTH, glow, place
from .scenery import heap, peak, small

WOOD, OAK, STRAW, WICKER, PAPER = "#d9b27a", "#a06f40", "#f0c95e", "#e3b06c", "#f8ecd0"
RED, BLUE, GREEN = "#d93a2f", "#3f78d8", "#4aa84e"
SILL, SHELF, FLOOR = 192, 632, 702  # the beam before the open gable, the nests' board, and where the wall ends
GROUND = HEIGHT - 118  # whoever stands on the floor keeps clear of a page's lower bar


def beam(x, y, length, thick):
    """A squared timber."""
    grain = "".join(f"M{x + left} {y + thick * k:.0f} q{length * .22:.0f} {bend} {length * .44:.0f} 0 t{length * .44:.0f} 0" for left, k, bend in ((10, .42, 6), (26, .7, -5)))
    return box(x, y, length, thick, OAK) + f'<path d="{grain}" fill="none" stroke="{shade(OAK, .5)}" stroke-opacity=".5" stroke-width="1.6"/>'


def bird(name, x, foot, size, breath=0, way=1):
    """A pigeon that looks to the left or, with way=-1, to the right."""
    return f'<g transform="translate({x - way * size / 2:.1f} {foot - size * .93:.1f}) scale({way} 1)">{creatures[name].draw(size, breath=breath).svg}</g>'


def letter(x, y, wide, turn=0, seal=RED):
    """A folded letter; x, y is its middle."""
    w, h = wide / 2, wide * .33
    return (f'<g transform="translate({x:.0f} {y:.0f}) rotate({turn})"><rect x="{-w}" y="{-h}" width="{wide}" height="{2 * h}" rx="2" fill="{PAPER}" stroke="{INK}" stroke-width="1.8"/>'
            f'<path d="M{1 - w} {1 - h} L0 {h * .3} L{w - 1} {1 - h}" fill="#fffaf0" stroke="#b79a6a" stroke-width="1.4"/><circle cy="{h * .24}" r="{wide * .1}" fill="{seal}" stroke="{shade(seal, .55)}" stroke-width="1.2"/></g>')


def straw(x, foot, width, height, dice):
    """A heap of it: light stalks over dark ones."""
    left, right, top = x - width / 2, x + width / 2, foot - height
    svg = f'<path d="M{left} {foot} C{x - width * .4} {foot - height * .8} {x - width * .2} {top} {x} {top} S{x + width * .4} {foot - height * .8} {right} {foot}Z" fill="{shade(STRAW, .52)}"/>'
    count = int(width * height / 60) + 20
    for i in range(count):
        at, high = dice.uniform(-.49, .49), i / count
        ridge = height * (1 - abs(2 * at) ** 2.2)
        across, rise = dice.uniform(9, 20), dice.uniform(-9, 9) + at * 14
        way = f"M{x + width * at - across:.0f} {foot - ridge * min(1, high * dice.uniform(.8, 1.14)) - rise:.0f} q{across:.0f} {rise - dice.uniform(0, 5):.0f} {2 * across:.0f} {2 * rise:.0f}"
        for tone, thick in ((.42, 4.6), (.62 + high * .62 + dice.uniform(-.08, .1), 2.8)):
            svg += f'<path d="{way}" fill="none" stroke="{shade(STRAW, tone)}" stroke-width="{thick}" stroke-linecap="round"/>'
    return svg


def nest(x, inside, dice):
    """An arched box in the wall, with straw and whoever or whatever lies in it."""
    arch = lambda half: f"M{x - half} {SHELF} V{SHELF - 59} Q{x - half} {SHELF - 59 - half} {x} {SHELF - 59 - half} T{x + half} {SHELF - 59} V{SHELF}Z"
    return solid(arch(64), shade(WOOD, 1.1)) + f'<path d="{arch(52)}" fill="url(#hole)" stroke="{shade(OAK, .5)}" stroke-width="2"/>' + straw(x, SHELF, 102, 26, dice) + inside


def basket(x, foot, wide, dice):
    """Wickerwork full of letters."""
    high, rim, base = wide * .56, wide / 2, wide * .4
    svg = shadow(x + 6, foot, wide * .56)
    for along, up, turn in ((-.2, 0, -24), (.22, .02, 20), (.1, -.14, 8), (-.1, -.08, -10), (0, .06, 4)):
        svg += letter(x + wide * along, foot - high + wide * up, wide * .44, turn, dice.choice((RED, BLUE, GREEN)))
    svg += solid(f"M{x - rim} {foot - high} H{x + rim} L{x + base} {foot - 4} Q{x} {foot + 6} {x - base} {foot - 4}Z", shade(WICKER, .82))
    for row in range(5):
        half = rim - (rim - base) * (row + .5) / 5 - 3
        for k in range(row % 2, 9, 2):
            svg += (f'<rect x="{x - half + k * half / 4.5 - 3:.1f}" y="{foot - high + 7 + row * high / 5.6:.1f}" width="{half / 4.5 + 6:.1f}" height="{high / 5.4:.1f}" rx="5" '
                    f'fill="{shade(WICKER, 1.12 - k * .05)}" stroke="#7a4a20" stroke-width="1.3"/>')
    twists = "".join(f"M{x - rim + 4 + i * 12:.0f} {foot - high + 5:.0f} l8 -8" for i in range(int(wide / 12)))
    return svg + box(x - rim - 4, foot - high - 5, wide + 8, 12, WICKER) + f'<path d="{twists}" stroke="#8a5a2c" stroke-width="2"/>'


def outside(dice):
    """What one sees from up here: roofs, the castle, mountains and sky."""
    svg = f'<rect width="{WIDTH}" height="{SILL + 20}" fill="url(#sky)"/><circle cx="150" cy="50" r="210" fill="url(#sun)"/>'
    svg += "".join(heap(*cloud, dice) for cloud in ((500, 76, 62), (330, 30, 40), (120, 116, 46), (566, 134, 34)))
    svg += "".join(peak(x, top, half, SILL + 20, "#8fb7d6", .9, dice) for x, top, half in ((60, 114, 110), (190, 126, 90), (400, 108, 130), (590, 116, 120)))
    svg += f'<path d="M0 {SILL} V162 Q90 146 200 160 T420 156 T640 162 V{SILL + 20} H0Z" fill="#8fc768"/>' + small("castle", 268, SILL, .62, 3)
    return svg + "".join(small(f"home_{i % 5 + 1}", x, SILL + 6 + i % 2 * 8, 1) for i, x in enumerate((30, 86, 150, 206, 340, 396, 452, 510, 566, 616)))


def frame(way):
    """One side of the roof: a rafter that leads above the screen, its post and its brace."""
    x = lambda k: WIDTH / 2 - way * k
    return (solid(f"M{x(330)} 96 L{x(120)} -20 H{x(330)}Z", "#6a4222") + solid(f"M{x(330)} 118 L{x(90)} -16 L{x(120)} -34 L{x(330)} 84Z", OAK)
            + box(min(x(322), x(294)), 80, 28, FLOOR - 80, "url(#post)") + solid(f"M{x(296)} {SILL - 44} L{x(236)} {SILL + 2} H{x(262)} L{x(296)} {SILL - 20}Z", OAK))


@recipe
def pigeon_loft():
    """The loft under the roof where letters come and go: pigeons on the beam of its open gable, their nests, and straw."""
    dice = random.Random(5)
    svg = lit(down("sky", (0, "#4aa6e4"), (.5, "#a8dcf6"), (1, "#fdf0cf")), glow("sun", "#fff3c4", .95), down("ray", (0, "#fff3c4", .5), (1, "#fff3c4", 0)),
              down("under", (0, "#3a2210", .55), (1, "#3a2210", 0)), down("hole", (0, "#2a1608"), (1, "#6a4222")), down("floor", (0, shade(OAK, .84)), (1, shade(WOOD, .96))),
              across("post", (0, shade(OAK, .8)), (.3, shade(OAK, 1.24)), (1, shade(OAK, .62))))
    svg += planks(WIDTH, FLOOR, 64, WOOD, dice) + outside(dice) + frame(1) + frame(-1)
    svg += "".join(f'<path d="M{x} {SILL} h{wide} l130 230 h{-wide * 1.5}Z" fill="url(#ray)"/>' for x, wide in ((60, 70), (190, 120), (370, 60)))
    svg += f'<rect x="28" y="{SILL + 26}" width="584" height="46" fill="url(#under)"/>' + beam(-10, SILL, WIDTH + 20, 28)
    svg += "".join(bird(name, x, SILL + 6, size, breath, way) for name, x, size, breath, way in (
        ("pigeon", 104, 84, 0, 1), ("blue_pigeon", 176, 78, 2, -1), ("brown_pigeon", 478, 80, -2, 1), ("pigeon", 548, 84, 2, -1)))
    # The floor, and the nests above it.
    boards = "".join(f"M{320 + i * 62} {FLOOR} L{320 + i * 104} {HEIGHT}" for i in range(-7, 8))
    svg += f'<rect y="{FLOOR}" width="{WIDTH}" height="{HEIGHT - FLOOR}" fill="url(#floor)"/><path d="{boards}" stroke="{shade(OAK, .5)}" stroke-width="2.4"/>'
    svg += "".join(f'<rect x="{x}" y="{y}" width="{WIDTH - 2 * x}" height="36" fill="url(#under)"/>' for x, y in ((0, FLOOR), (28, SHELF + 16)))
    svg += nest(104, bird("brown_pigeon", 104, SHELF - 4, 92, 2, -1), dice)
    svg += nest(248, letter(232, SHELF - 20, 60, -8) + letter(262, SHELF - 24, 58, 14, BLUE) + letter(248, SHELF - 38, 58, 4), dice)
    svg += nest(392, bird("pigeon", 392, SHELF - 4, 96), dice)
    svg += nest(536, picture(":tied-scroll", 494, SHELF - 66, 62) + picture(":tied-scroll", 526, SHELF - 58, 56), dice) + beam(20, SHELF, 600, 18)
    svg += straw(70, GROUND + 28, 330, 92, dice) + straw(590, GROUND + 28, 300, 104, dice) + straw(120, HEIGHT + 14, 420, 74, dice) + straw(560, HEIGHT + 16, 420, 58, dice)
    svg += basket(514, GROUND, 132, dice) + bird("blue_pigeon", 250, GROUND, 100) + bird("pigeon", 368, GROUND - 8, 104, 2, -1)
    svg += letter(158, GROUND - 28, 70, -12) + letter(110, GROUND - 12, 66, 10, BLUE) + letter(322, HEIGHT - 44, 66, -8, GREEN)
    return place(svg)
