"""The table on which a ruler plans what is to be done."""
import random
from math import cos, pi, sin

from .icons import icon as picture
from .nature import tree_shape
from .paint import INK, gradient, recipe, shade, stops
from .places import HEIGHT, WIDTH, glow, place, planks
from .scenery import peak, small

OAK, PAPER, SEPIA, LINE = "#8a4f2a", "#f4e2b6", "#8a5a34", "#3b2412"


def sheet(x, y, w, h, turn, inside, dice):
    """A map that lies on the table: worn edges, a double frame, and what is drawn on it; x, y is its upper left corner."""
    worn = lambda along, n: [(k / n, dice.uniform(-2.6, 2.6)) for k in range(1, n)]
    edge = ([(w * k, d) for k, d in worn(w, 16)] + [(w, 0)] + [(w + d, h * k) for k, d in worn(h, 8)] + [(w, h)]
            + [(w * (1 - k), h + d) for k, d in worn(w, 16)] + [(0, h)] + [(d, h * (1 - k)) for k, d in worn(h, 8)])
    way = "M0 0" + "".join(f"L{a:.1f} {b:.1f}" for a, b in edge) + "Z"
    cut = f"cut{x:.0f}{y:.0f}".replace("-", "m")
    return (f'<g transform="translate({x} {y}) rotate({turn} {w / 2} {h / 2})"><path d="{way}" transform="translate(7 10)" fill="#1c0c04" opacity=".42" filter="url(#blurred)"/>'
            f'<path d="{way}" fill="{PAPER}" stroke="{LINE}" stroke-width="2.4"/><clipPath id="{cut}"><path d="{way}"/></clipPath>'
            f'<clipPath id="{cut}in"><rect x="18" y="18" width="{w - 36}" height="{h - 36}"/></clipPath><g clip-path="url(#{cut}in)">{inside}</g>'
            f'<g clip-path="url(#{cut})">{"".join(f"""<rect x="{w * k:.0f}" width="26" height="{h}" fill="url(#crease)"/>""" for k in (.24, .49, .74))}'
            f'<path d="{way}" fill="none" stroke="#c98f4e" stroke-opacity=".35" stroke-width="26"/><path d="{way}" fill="none" stroke="#b9783f" stroke-opacity=".4" stroke-width="10"/></g>'
            f'<rect x="18" y="18" width="{w - 36}" height="{h - 36}" fill="none" stroke="{SEPIA}" stroke-width="2.4"/><rect x="23" y="23" width="{w - 46}" height="{h - 46}" fill="none" stroke="{SEPIA}" stroke-width="1"/></g>')


def mountains(*tops):
    """Some, each x, foot and size."""
    return "".join(f'<g stroke="#5a6f86" stroke-width="1">{peak(x, foot - size * 1.3, size, foot, "#9db4c8", 1, random.Random(x))}</g>' for x, foot, size in tops)


def wood(x, y, wide, high, count, dice):
    spots = sorted((y + dice.uniform(-high, high), x + dice.uniform(-wide, wide)) for _ in range(count))
    return "".join(tree_shape(tx, ty, .62, dice.choice(("#5f9a4a", "#6fa854", "#4f8a48")), dice.choice(("fir", "round"))) for ty, tx in spots)


def trail(points, colour="#c8322f"):
    """The way that somebody is to go, dotted."""
    return f'<path d="{points}" fill="none" stroke="{colour}" stroke-width="5" stroke-linecap="round" stroke-dasharray="1 11"/>'


def river(points, wide):
    return f'<path d="{points}" fill="none" stroke="#4f8fb8" stroke-width="{wide + 3}" stroke-linecap="round"/><path d="{points}" fill="none" stroke="#8cc8e6" stroke-width="{wide}" stroke-linecap="round"/>'


def goal(x, y, r):
    return f'<path d="M{x - r} {y - r * .8} L{x + r} {y + r * .8} M{x + r} {y - r * .8} L{x - r} {y + r * .8}" stroke="#c8322f" stroke-width="{r * .5:.1f}" stroke-linecap="round"/>'


def rose(x, y, r):
    """A map's wind rose."""
    svg = f'<circle cx="{x}" cy="{y}" r="{r * .62:.1f}" fill="none" stroke="{SEPIA}" stroke-width="1.6"/>'
    for i in range(8):
        turn, long = pi * i / 4, r if i % 2 == 0 else r * .62
        tip, sides = (x + long * sin(turn), y - long * cos(turn)), [(x + r * .17 * sin(turn + way), y - r * .17 * cos(turn + way)) for way in (-pi / 4, pi / 4)]
        for (sx, sy), tone in zip(sides, (SEPIA, "#f0d9a4")):
            svg += f'<path d="M{x} {y} L{sx:.1f} {sy:.1f} L{tip[0]:.1f} {tip[1]:.1f}Z" fill="{tone}" stroke="{SEPIA}" stroke-width="1"/>'
    return svg


def thing(name, x, y, size, turn=0):
    """It lies or stands at its middle x, y, with its shadow."""
    return (f'<ellipse cx="{x + size * .08:.0f}" cy="{y + size * .38:.0f}" rx="{size * .46:.0f}" ry="{size * .16:.0f}" fill="#1c0c04" opacity=".42" filter="url(#blurred)"/>'
            f'<g transform="rotate({turn} {x} {y})">{picture(name, x - size / 2, y - size / 2, size)}</g>')


def lens(x, y, r, turn):
    """A glass that shows what lies below it, larger: the goal between its trees."""
    seen = f'<circle r="{r}" fill="#cfe29a"/>' + tree_shape(-r * .5, r * .3, 1.1, "#5f9a4a") + tree_shape(r * .56, r * .44, 1.2, "#5f9a4a", "round") + goal(0, r * .1, r * .4)
    return (f'<g transform="translate({x} {y})"><ellipse cx="10" cy="14" rx="{r * 1.06}" ry="{r}" fill="#1c0c04" opacity=".4" filter="url(#blurred)"/>'
            f'<g transform="rotate({turn})"><path d="M-7 {r + 4} h14 l4 {r * 1.5:.0f} q-11 9 -22 0Z" fill="#a8713f" stroke="{INK}" stroke-width="2.6"/><path d="M-9 {r} h18 v12 h-18Z" fill="#f7bd38" stroke="{INK}" stroke-width="2.4"/></g>'
            f'<clipPath id="glass"><circle r="{r}"/></clipPath><g clip-path="url(#glass)">{seen}</g><circle r="{r}" fill="none" stroke="{INK}" stroke-width="11"/><circle r="{r}" fill="none" stroke="#f0b93c" stroke-width="6.5"/>'
            f'<path d="M{-r * .74:.0f} {-r * .2:.0f} A{r * .76:.0f} {r * .76:.0f} 0 0 1 {-r * .1:.0f} {-r * .76:.0f}" fill="none" stroke="#fff" stroke-width="6" stroke-linecap="round" opacity=".9"/></g>')


def kingdom(dice):
    """The map at the table's head, drawn for what shows of it below the bar."""
    svg = (f'<path d="M0 0 H604 V94 Q560 112 500 100 T380 96 T250 108 T120 92 T0 104Z" fill="#5fa8cc"/><path d="M604 94 Q560 112 500 100 T380 96 T250 108 T120 92 T0 104" fill="none" stroke="#5f9ab8" stroke-width="3"/>'
           f'<path d="M604 101 Q560 119 500 107 T380 103 T250 115 T120 99 T0 111" fill="none" stroke="#fffaf0" stroke-opacity=".7" stroke-width="4"/>'
           '<path d="M20 150 Q90 120 190 150 T250 226 H20Z" fill="#c3d68a" opacity=".6"/><path d="M360 160 Q440 130 590 150 V226 H340Z" fill="#c3d68a" opacity=".5"/>')
    svg += mountains((262, 152, 22), (344, 154, 24), (300, 160, 32))
    svg += river("M318 160 Q296 184 330 204 T330 260", 9)
    svg += wood(214, 168, 26, 10, 9, dice) + wood(424, 168, 40, 14, 15, dice)
    svg += small("castle", 104, 218, .48, 3) + small("home_2", 184, 216, .74) + small("home_1", 44, 214, .7) + small("den", 540, 206, .86)
    return svg + trail("M196 212 Q240 196 290 212 T400 208 T500 200") + goal(508, 206, 11)


def island(dice):
    """The map at the table's foot."""
    land = "M110 150 C120 96 190 84 236 104 S330 70 372 112 S410 196 340 214 S230 196 176 218 S100 200 110 150Z"
    svg = f'<rect width="520" height="280" fill="#b4d8dc"/><path d="{land}" fill="none" stroke="#d9eef4" stroke-width="26"/><path d="{land}" fill="#e9d99c" stroke="#5f9ab8" stroke-width="3"/>'
    svg += '<path d="M140 150 C150 112 210 108 240 122 S330 96 350 124 S370 184 320 192 S210 180 176 194 S130 186 140 150Z" fill="#bcd486"/>'
    svg += mountains((250, 150, 22), (284, 158, 30)) + wood(180, 152, 24, 12, 10, dice) + wood(330, 168, 22, 10, 8, dice)
    svg += trail("M160 196 Q210 168 240 186 T330 140") + goal(342, 132, 11) + rose(452, 92, 40) + picture(":sailboat", 92, 52, 50)
    return svg + "".join(f'<path d="M{x} {y} q7 -6 14 0 t14 0" fill="none" stroke="#5f9ab8" stroke-width="2.4" stroke-linecap="round"/>' for x, y in ((40, 150), (60, 230), (386, 60), (250, 244), (240, 50), (380, 246), (130, 60)))


@recipe
def map_table():
    """The table on which a ruler plans what is to be done: maps with ways and goals, and the tools for them."""
    dice = random.Random(11)
    svg = "<defs>" + glow("lamplight", "#ffcf70", .8) + '<filter id="blurred"><feGaussianBlur stdDeviation="5"/></filter>' + f'<linearGradient id="crease">{stops((0, "#7a4a20", 0), (.46, "#7a4a20", .26), (.5, "#fff8e0", .34), (1, "#fff8e0", 0))}</linearGradient></defs>'
    svg += planks(0, 0, WIDTH, HEIGHT, 92, OAK, dice)
    svg += sheet(18, -34, 604, 240, -.8, kingdom(dice), dice)
    svg += thing(":triangular-flag", 386, 160, 54) + thing(":compass", 592, 190, 80, 14)
    svg += f'<circle cx="84" cy="646" r="172" fill="url(#lamplight)"/>'
    svg += thing(":tied-scroll", 560, 640, 130, 8) + sheet(70, 640, 500, 270, 3, island(dice), dice)
    svg += thing(":books", 84, 700, 128, -4) + thing(":lamp", 84, 624, 104) + thing(":quill", 590, 730, 108) + lens(426, 758, 46, -38)
    svg += thing(":coin", 566, 874, 56) + thing(":coin", 600, 896, 60) + thing(":coin", 552, 910, 54) + thing(":dividers", 76, 866, 116, -22)
    return place(svg)
