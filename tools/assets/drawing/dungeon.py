"""The cell under the castle, by what little light the night lets in."""
import random

from .furniture import across, box, down, light, lit, shadow, solid
from .icons import icon as picture
from .matter import definitions, sparkle
from .paint import INK, Picture, recipe, shade
from .places import WIDTH, glow

HEIGHT, FLOOR = 1280, 1040  # the game shows as much of it as there is room, from its foot up
STONE, IRON, STRAW = "#4a5468", "#8a94a6", "#c9a25a"


def blocks(dice):
    """Rough stones, each with its own tone; some are wet, some have moss in their joints."""
    svg, high = f'<rect width="{WIDTH}" height="{HEIGHT}" fill="#161c28"/>', 61
    for row in range(18):
        x = -dice.uniform(10, 80)
        while x < WIDTH:
            wide, y = dice.uniform(78, 132), row * high
            tone = shade(STONE, dice.uniform(.72, 1.02))
            stone = f'<rect x="{x + 2:.0f}" y="{y + 2}" width="{wide - 4:.0f}" height="{high - 4}" rx="9" fill='
            svg += f'{stone}"{tone}"/><path d="M{x + 10:.0f} {y + 5} h{wide - 22:.0f}" stroke="{shade(tone, 1.35)}" stroke-width="3" stroke-linecap="round" opacity=".55"/>'
            svg += f'<path d="M{x + 10:.0f} {y + high - 5} h{wide - 22:.0f}" stroke="#0a0e18" stroke-width="4" stroke-linecap="round" opacity=".4"/>'
            if dice.random() < .3:
                at = x + dice.uniform(14, wide - 30)
                svg += f'<path d="M{at:.0f} {y + 8} l7 12 l-5 9 l8 14" fill="none" stroke="#10141e" stroke-width="2" opacity=".6"/>'
            if dice.random() < .16:
                svg += "".join(f'<circle cx="{x + 6 + dice.uniform(0, 40):.0f}" cy="{y + high - dice.uniform(0, 6):.0f}" r="{dice.uniform(3, 6):.1f}" fill="{dice.choice(("#4f7a58", "#3d6650", "#64906a"))}"/>' for _ in range(9))
            x += wide
    return svg


def window(x, y, wide, high, dice):
    """High up, with the moon behind its bars."""
    way = lambda more: f"M{x - wide / 2 - more} {y + high + more} V{y + wide / 2} a{wide / 2 + more} {wide / 2 + more} 0 0 1 {wide + 2 * more} 0 V{y + high + more}Z"
    svg = solid(way(15), shade(STONE, 1.25)) + f'<clipPath id="hole"><path d="{way(0)}"/></clipPath><g clip-path="url(#hole)"><rect x="{x - wide}" y="{y - 20}" width="{2 * wide}" height="{high + 60}" fill="url(#night)"/>'
    svg += "".join(sparkle(x + dice.uniform(-wide / 2, wide / 2), y + dice.uniform(0, high), 3) for _ in range(9))
    svg += f'<circle cx="{x + 12}" cy="{y + 46}" r="60" fill="url(#moon)"/><circle cx="{x + 12}" cy="{y + 46}" r="20" fill="#f4f6ff"/><circle cx="{x + 6}" cy="{y + 42}" r="4.4" fill="#d5dcf2"/><circle cx="{x + 18}" cy="{y + 53}" r="5.6" fill="#d5dcf2"/></g>'
    svg += "".join(box(x + k * wide - 4, y - (0 if k else 12), 8, high + 12, IRON, 2, True) for k in (-.27, 0, .27)) + box(x - wide / 2, y + high * .56, wide, 8, IRON, 2, True)
    return svg + f'<path d="{way(0)}" fill="none" stroke="{INK}" stroke-width="3.4"/>' + box(x - wide / 2 - 24, y + high + 8, wide + 48, 15, shade(STONE, 1.3))


def chain(x, top, links, ends=True, size=15):
    """From a ring in the wall; it may end in a manacle."""
    svg, y = f'<circle cx="{x}" cy="{top}" r="13" fill="{shade(STONE, .6)}" stroke="{INK}" stroke-width="2.4"/>', top
    link = lambda way, wide: f'<path d="{way}" fill="none" stroke="{INK}" stroke-width="{wide + 4}"/><path d="{way}" fill="none" stroke="{IRON}" stroke-width="{wide}"/><path d="{way}" fill="none" stroke="#dfe6f0" stroke-width="{wide * .3:.1f}" opacity=".6"/>'
    for i in range(links):
        half = size * (.42 if i % 2 == 0 else .12)
        svg += link(f"M{x - half:.1f} {y + 5} q0 -6 {half:.1f} -6 t{half:.1f} 6 v{size * .7:.1f} q0 6 {-half:.1f} 6 t{-half:.1f} -6Z", 4)
        y += size
    if ends:
        svg += link(f"M{x - 15} {y + 18} a15 17 0 1 1 30 0 a15 17 0 1 1 -30 0Z", 7) + box(x - 8, y + 30, 16, 12, IRON, 2, True)
    return svg


def straw(x, foot, wide, high, count, dice):
    """A heap to sleep on."""
    svg = shadow(x, foot, wide * .56, .16) + f'<path d="M{x - wide / 2} {foot} Q{x - wide * .4} {foot - high} {x} {foot - high} T{x + wide / 2} {foot} Q{x} {foot + 12} {x - wide / 2} {foot}Z" fill="{shade(STRAW, .5)}" stroke="{INK}" stroke-width="2.4"/>'
    for _ in range(count):
        u = dice.uniform(-.5, .5)
        y = foot + 6 - dice.uniform(0, 1) * high * (1.12 - (2 * u) ** 2)
        svg += f'<path d="M{x + u * wide:.0f} {y:.0f} q{dice.uniform(8, 16):.0f} {dice.uniform(-8, 2):.0f} {dice.uniform(20, 34):.0f} {dice.uniform(-8, 9):.0f}" fill="none" stroke="{shade(STRAW, dice.uniform(.7, 1.25))}" stroke-width="2.6" stroke-linecap="round"/>'
    return svg


def flags(dice):
    """The floor's stones run towards the eye."""
    svg = f'<rect y="{FLOOR}" width="{WIDTH}" height="{HEIGHT - FLOOR}" fill="url(#floor)"/>'
    rows = [FLOOR + (HEIGHT - FLOOR) * k for k in (0, .1, .25, .48, .78, 1.2)]
    at = lambda i, y: WIDTH / 2 + i * (62 + (y - FLOOR) * .36)
    for k, (a, b) in enumerate(zip(rows, rows[1:])):
        for i in range(-7, 8):
            l, r = i + k % 2 / 2, i + 1 + k % 2 / 2
            svg += f'<path d="M{at(l, a):.0f} {a:.0f} L{at(r, a):.0f} {a:.0f} L{at(r, b):.0f} {b:.0f} L{at(l, b):.0f} {b:.0f}Z" fill="{dice.choice(("#000000", "#9fb2d8"))}" fill-opacity="{dice.uniform(.02, .12):.2f}" stroke="#0c111c" stroke-width="2.4" stroke-opacity=".7"/>'
    return svg + f'<rect y="{FLOOR - 6}" width="{WIDTH}" height="26" fill="#05070c" opacity=".6" filter="url(#near)"/>'


@recipe
def dungeon():
    """A cell of rough stone, with chains on its walls, straw, and the moon in a barred window."""
    dice = random.Random(8)
    svg = lit(glow("moon", "#dfe8ff", .8), down("night", (0, "#1a2350"), (1, "#4a62a8")), down("floor", (0, "#2a3242"), (1, "#4c586e")), down("ray", (0, "#bcd0ff", .42), (1, "#bcd0ff", .04)),
              across("sides", (0, "#04060c", .75), (.26, "#04060c", .1), (.74, "#04060c", .1), (1, "#04060c", .75)), down("above", (0, "#04060c", .72), (.3, "#04060c", 0), (1, "#04060c", 0)))
    svg += blocks(dice) + flags(dice) + window(500, 606, 92, 116, dice)
    svg += chain(96, 606, 9) + chain(170, 606, 6) + chain(590, 626, 8) + chain(206, 210, 12) + chain(420, 190, 9)
    svg += f'<rect width="{WIDTH}" height="{HEIGHT}" fill="url(#sides)"/><rect width="{WIDTH}" height="{HEIGHT}" fill="url(#above)"/>'
    svg += f'<path d="M454 630 H546 L450 1170 H150Z" fill="url(#ray)" filter="url(#wide)" style="mix-blend-mode:screen"/><ellipse cx="306" cy="1130" rx="190" ry="44" fill="#bcd0ff" opacity=".2" filter="url(#wide)"/>'
    svg += straw(112, 1098, 230, 62, 150, dice) + picture(":skull", 20, 1120, 52) + shadow(560, 1094, 60, .2) + picture(":pot-of-food", 516, 1026, 76)
    svg += light(64, 858, 190) + solid("M50 868 h28 l-8 16 v38 h-12 v-38Z", "#7a5a30") + picture(":fire", 41, 824, 46)
    return Picture(WIDTH, HEIGHT, definitions(svg) + svg)


@recipe
def prison_bar(thick=16, height=64, level=False):
    """An iron bar of any length; level=yes: one that lies across the others."""
    svg = f'<defs>{across("iron", (0, "#39424f"), (.22, "#a8b4c4"), (.42, "#e2e9f2"), (.6, "#76818f"), (1, "#2c333d"))}</defs>'
    svg += f'<rect x="1.5" y="-6" width="{thick - 3}" height="{height + 12}" fill="url(#iron)" stroke="{INK}" stroke-width="3"/>'
    if not level:
        return Picture(thick, height, svg, slice=(thick / 2 - 1, 2, thick / 2 - 1, 2))
    return Picture(height, thick, f'<g transform="translate({height} 0) rotate(90)">{svg}</g>', slice=(2, thick / 2 - 1, 2, thick / 2 - 1))
