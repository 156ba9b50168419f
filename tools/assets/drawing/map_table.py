"""The table on which a ruler plans what is to be done."""
import random
from math import cos, pi, sin

from .furniture import across, box, cord, light, lit, planks, shadow, solid
from .icons import icon as picture
from .nature import tree_shape
from .paint import recipe
from .places import GOLD, HEIGHT, WIDTH, place
from .scenery import peak, small

OAK, PAPER, SEPIA, RED = "#8a4f2a", "#f4e2b6", "#8a5a34", "#c8322f"
SEA, SHORE, MEADOW = "#5fa8cc", "#5f9ab8", "#bcd486"


def chart(x, y, w, h, turn, drawn, dice):
    """A map that lies on the table, folded and worn at its edges; x, y is its upper left corner."""
    worn = lambda length, parts: [(length * k / parts, dice.uniform(-2.6, 2.6)) for k in range(parts)]
    edge = ([(at, off) for at, off in worn(w, 16)] + [(w + off, at) for at, off in worn(h, 8)]
            + [(w - at, h + off) for at, off in worn(w, 16)] + [(off, h - at) for at, off in worn(h, 8)])
    way, name = "M" + " L".join(f"{a:.1f} {b:.1f}" for a, b in edge) + "Z", f"chart{w}"
    frame = lambda inset, more: f'<rect x="{inset}" y="{inset}" width="{w - 2 * inset}" height="{h - 2 * inset}" {more}/>'
    creases = "".join(f'<rect x="{w * k:.0f}" width="26" height="{h}" fill="url(#crease)"/>' for k in (.24, .49, .74))
    browned = "".join(f'<path d="{way}" fill="none" stroke="{tone}" stroke-opacity=".38" stroke-width="{wide}"/>' for tone, wide in (("#c98f4e", 26), ("#b9783f", 10)))
    return (f'<g transform="translate({x} {y}) rotate({turn} {w / 2} {h / 2})"><path d="{way}" transform="translate(7 10)" fill="#1c0c04" opacity=".45" filter="url(#near)"/>'
            f'<clipPath id="{name}"><path d="{way}"/></clipPath><clipPath id="{name}-in">{frame(18, "")}</clipPath>'
            f'<path d="{way}" fill="{PAPER}" stroke="#3b2412" stroke-width="2.4"/><g clip-path="url(#{name}-in)">{drawn}</g><g clip-path="url(#{name})">{creases}{browned}</g>'
            + "".join(frame(inset, f'fill="none" stroke="{SEPIA}" stroke-width="{wide}"') for inset, wide in ((18, 2.4), (23, 1))) + "</g>")


def mountains(*peaks):
    """Each x, foot and size; the nearest last."""
    return "".join(f'<g stroke="#5a6f86">{peak(x, foot - size * 1.3, size, foot, "#9db4c8", 1, random.Random(x))}</g>' for x, foot, size in peaks)


def wood(x, y, wide, high, count, dice):
    spots = sorted((y + dice.uniform(-high, high), x + dice.uniform(-wide, wide)) for _ in range(count))
    return "".join(tree_shape(across, down, .62, dice.choice(("#5f9a4a", "#6fa854", "#4f8a48")), dice.choice(("fir", "round"))) for down, across in spots)


def trail(way):
    """Where somebody is to go."""
    return f'<path d="{way}" fill="none" stroke="{RED}" stroke-width="5" stroke-linecap="round" stroke-dasharray="1 11"/>'


def goal(x, y, r):
    return f'<path d="M{x - r} {y - r * .8} L{x + r} {y + r * .8} M{x + r} {y - r * .8} L{x - r} {y + r * .8}" stroke="{RED}" stroke-width="{r * .5:.1f}" stroke-linecap="round"/>'


def wind_rose(x, y, r):
    svg = f'<circle cx="{x}" cy="{y}" r="{r * .62:.1f}" fill="none" stroke="{SEPIA}" stroke-width="1.6"/>'
    at = lambda turn, far: f"L{x + far * sin(turn):.1f} {y - far * cos(turn):.1f}"
    for i in range(8):
        turn = pi * i / 4
        for side, tone in ((-pi / 4, SEPIA), (pi / 4, "#f0d9a4")):
            svg += f'<path d="M{x} {y} {at(turn + side, r * .17)} {at(turn, r * (.62 if i % 2 else 1))}Z" fill="{tone}" stroke="{SEPIA}"/>'
    return svg


def kingdom(dice):
    """The map at the table's head: the way from the castle to a den, in what shows of it below the bar."""
    coast = "M604 94 Q560 112 500 100 T380 96 T250 108 T120 92 T0 104"
    svg = f'<path d="{coast} V0 H604Z" fill="{SEA}"/><path d="{coast}" fill="none" stroke="{SHORE}" stroke-width="3"/><path d="{coast}" transform="translate(0 7)" fill="none" stroke="#fffaf0" stroke-opacity=".7" stroke-width="4"/>'
    svg += f'<path d="M20 150 Q90 120 190 150 T250 226 H20Z M360 160 Q440 130 590 150 V226 H340Z" fill="{MEADOW}" opacity=".6"/>' + mountains((262, 152, 22), (344, 154, 24), (300, 160, 32))
    svg += "".join(f'<path d="M318 160 Q296 184 330 204 T330 260" fill="none" stroke="{tone}" stroke-width="{wide}" stroke-linecap="round"/>' for tone, wide in ((SHORE, 12), ("#8cc8e6", 9)))
    svg += wood(214, 168, 26, 10, 9, dice) + wood(424, 168, 40, 14, 15, dice)
    svg += small("castle", 104, 218, .48, 3) + small("home_2", 184, 216, .74) + small("home_1", 44, 214, .7) + small("den", 540, 206, .86)
    return svg + trail("M196 212 Q240 196 290 212 T400 208 T500 200") + goal(508, 206, 11)


def island(dice):
    """The map at the table's foot."""
    land = "M110 150 C120 96 190 84 236 104 S330 70 372 112 S410 196 340 214 S230 196 176 218 S100 200 110 150Z"
    svg = f'<rect width="520" height="280" fill="#b4d8dc"/><path d="{land}" fill="none" stroke="#d9eef4" stroke-width="26"/><path d="{land}" fill="#e9d99c" stroke="{SHORE}" stroke-width="3"/>'
    svg += f'<path d="M140 150 C150 112 210 108 240 122 S330 96 350 124 S370 184 320 192 S210 180 176 194 S130 186 140 150Z" fill="{MEADOW}"/>'
    svg += mountains((250, 150, 22), (284, 158, 30)) + wood(180, 152, 24, 12, 10, dice) + wood(330, 168, 22, 10, 8, dice)
    waves = "".join(f"M{x} {y} q7 -6 14 0 t14 0" for x, y in ((40, 150), (60, 230), (386, 60), (250, 244), (240, 50), (380, 246), (130, 60)))
    svg += f'<path d="{waves}" fill="none" stroke="{SHORE}" stroke-width="2.4" stroke-linecap="round"/>' + picture(":sailboat", 92, 52, 50)
    return svg + trail("M160 196 Q210 168 240 186 T330 140") + wind_rose(452, 92, 40)


def glass(x, y, r):
    """It shows what lies below it, larger: the goal between its trees."""
    handle = solid(f"M-7 {r + 8} h14 l4 {r * 1.5:.0f} q-11 9 -22 0Z", "#a8713f") + box(-9, r, 18, 14, GOLD, 2.4, True)
    seen = f'<circle r="{r}" fill="#cfe29a"/>' + tree_shape(-r * .5, r * .3, 1.1, "#5f9a4a") + tree_shape(r * .56, r * .44, 1.2, "#5f9a4a", "round") + goal(0, r * .1, r * .4)
    return (f'<g transform="translate({x} {y})">{shadow(10, 14, r * 1.1, .95)}<g transform="rotate(-38)">{handle}</g><clipPath id="glass"><circle r="{r}"/></clipPath><g clip-path="url(#glass)">{seen}</g>'
            + cord(f"M{-r} 0 a{r} {r} 0 1 0 {2 * r} 0 a{r} {r} 0 1 0 {-2 * r} 0", "#f0b93c", 6.5)
            + f'<path d="M{-r * .74:.0f} {-r * .2:.0f} A{r * .76:.0f} {r * .76:.0f} 0 0 1 {-r * .1:.0f} {-r * .76:.0f}" fill="none" stroke="#fff" stroke-width="6" stroke-linecap="round" opacity=".9"/></g>')


def things(*placed):
    """What lies and stands about: name, its middle, size and how far it is turned."""
    return "".join(shadow(x + size * .08, y + size * .38, size * .48, .34) + f'<g transform="rotate({turn} {x} {y})">{picture(name, x - size / 2, y - size / 2, size)}</g>' for name, x, y, size, turn in placed)


@recipe
def map_table():
    """The table on which a ruler plans what is to be done: maps with ways and goals, and the tools for them."""
    dice = random.Random(11)
    svg = lit(across("crease", (0, "#7a4a20", 0), (.46, "#7a4a20", .26), (.5, "#fff8e0", .34), (1, "#fff8e0", 0))) + planks(WIDTH, HEIGHT, 92, OAK, dice)
    svg += chart(18, -34, 604, 240, -.8, kingdom(dice), dice) + things((":triangular-flag", 386, 160, 54, 0), (":compass", 592, 190, 80, 14))
    svg += light(84, 646, 172) + things((":tied-scroll", 560, 640, 130, 8)) + chart(70, 640, 500, 270, 3, island(dice), dice)
    svg += things((":books", 84, 700, 128, -4), (":lamp", 84, 624, 104, 0), (":quill", 590, 730, 108, 0)) + glass(426, 758, 46)
    svg += things((":coin", 566, 874, 56, 0), (":coin", 600, 896, 60, 0), (":coin", 552, 910, 54, 0), (":dividers", 76, 866, 116, -22))
    return place(svg)
