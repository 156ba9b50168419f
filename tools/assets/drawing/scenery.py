"""Large pictures behind whole screens: a painted valley with its castle."""
import random
from math import cos, pi, sin

from .buildings import scene_of
from .clay import outline
from .goods import pack
from .icons import icon as picture
from .isometry import project
from .monsters import creatures
from .nature import tree_shape
from .paint import Picture, gradient, recipe, shade, stops
from .wilds import LANDS, stamped_plant

MOODS = {
    "day": dict(sky=("#3f9fe0", "#8fd0f4", "#fdf0cf"), sun="#fff6cf", far="#8fb7d6", haze="#e8f4fb", hills=("#9ccf7a", "#86c157", "#72b04a"), water=("#dff3fb", "#4fa6dc"), light=0),
    "dusk": dict(sky=("#2b3f78", "#a86a92", "#ffc07a"), sun="#ffe7a8", far="#7a719f", haze="#e9a98c", hills=("#8a9a78", "#6f9060", "#587f52"), water=("#ffd9a0", "#7a86b8"), light=.16),
    "night": dict(sky=("#0b1b33", "#20406a", "#3f6690"), sun="#f3f6ff", far="#2c4a6b", haze="#5b82a8", hills=("#2f6360", "#265048", "#1c3f36"), water=("#9fc4e6", "#2f5f8a"), light=.3),
}

# What stands in the meadows of a valley: shape, middle, foot, size, swapped colours.
PLACES = {
    "village": "home_2,.1,.69,.9 home_4,.2,.725,1 cornfield,.88,.69,.9 home_1,.93,.74,1", "guard": "pedestal,.717,.7245,3",
    "camps": "camp,.05,.72,1.7,red:blue camp,.95,.72,1.7,blue:red camp,.15,.8,2.6,red:blue camp,.85,.8,2.6,blue:red",
    "hunt": "camp,.05,.72,1.7,red:blue camp,.15,.8,2.6,red:blue den,.86,.8,2.5", "": "",
}
LIT_GATE = "#4a2f1c:#ffc35a"  # light in place of the door's brown
STEPS = (50, 110, 0)  # where those before the castle's gate end
# Shapes of the land in hundredths of the picture: a lake, the hill below a castle, and the road to it, as wide as its third numbers.
LAKE = "M-2 60 C20 57.5 50 58.5 102 59.5 V70 H-2Z"
RISE = "M-2 101 V68 C10 67 16 63 34 62 H66 C84 63 90 66 102 67 V101Z"
ROAD = ((45.3, 76, 8.5), (50, 82, 12), (57, 88, 17), (60.5, 95, 24), (61, 110, 36))


def ridge(width, height, base, rise, dice, steps=9):
    """A hill's outline from the left to the right."""
    points = [(width * i / steps, height * base - dice.uniform(0, rise) * height) for i in range(steps + 1)]
    d = f"M-10 {height} L-10 {points[0][1]:.0f} "
    for (x0, y0), (x1, y1) in zip(points, points[1:]):
        d += f"C{(x0 + x1) / 2:.0f} {y0:.0f} {(x0 + x1) / 2:.0f} {y1:.0f} {x1:.0f} {y1:.0f} "
    return d + f"L{width + 10} {height}Z"


def heap(x, y, size, dice):
    """A cloud with a flat foot, white over its blue shade."""
    tops = [(x + size * k * .4, y - size * (.3 - abs(k) * .07) * dice.uniform(.8, 1.2), size * (.36 - abs(k) * .07)) for k in (-2, -1, 0, 1, 2)]
    lumps = lambda dx, dy, k, tone: "".join(f'<circle cx="{cx + dx * size:.1f}" cy="{cy + dy * size:.1f}" r="{r * k:.1f}" fill="{tone}"/>' for cx, cy, r in tops)
    foot = f'<rect x="{x - size * 1.08:.1f}" y="{y - size * .24:.1f}" width="{size * 2.16:.1f}" height="{size * .26:.1f}" rx="{size * .13:.1f}" fill='
    return lumps(0, 0, 1, "#bcd8ec") + foot + '"#bcd8ec"/>' + lumps(-.03, -.05, .9, "#ffffff")


def peak(x, top, half, foot, tone, snow, dice):
    """A mountain: lit on its left, with snow that runs down in tongues."""
    side = lambda k, way: (x + half * k * way * dice.uniform(.9, 1.1), top + (foot - top) * k)
    left, right = [side(k, -1) for k in (.2, .45, .7, 1.06)], [side(k, 1) for k in (.24, .5, .75, 1.06)]
    spine = [(x + half * dice.uniform(-.02, .16), top + (foot - top) * k) for k in (.3, .6, 1)]
    line = lambda points: " L".join(f"{a:.0f} {b:.0f}" for a, b in points)
    cap = [(x, top), right[0], (x + half * .2, top + (foot - top) * .34), (x + half * .1, top + (foot - top) * .24), (x - half * .02, top + (foot - top) * .4),
           (x - half * .12, top + (foot - top) * .25), (x - half * .28, top + (foot - top) * .36), left[0]]
    return (f'<path d="M{line([(x, top), *right, *left[::-1]])}Z" fill="{shade(tone, 1.12)}"/><path d="M{line([(x, top), *right, *spine[::-1]])}Z" fill="{shade(tone, .86)}"/>'
            f'<path d="M{line(cap)}Z" fill="#fff" opacity="{snow}"/><path d="M{line([(x, top), *cap[1:4], spine[0]])}Z" fill="{shade(tone, .9)}" opacity="{snow * .45}"/>')


def stand(name, x, foot, scale, stage=1, swap=""):
    """A shape of the city, its lowest corner at x, foot; and what tells where a point of it lies in the picture."""
    scene = scene_of(name, stage, swap)
    left, right = min(a for a, _ in scene.points), max(a for a, _ in scene.points)
    dx, dy = x - (left + right) / 2 * scale, foot - max(b for _, b in scene.points) * scale
    at = lambda *point: [shift + along * scale for shift, along in zip((dx, dy), project(*point))]
    return f'<g transform="translate({dx:.0f},{dy:.0f}) scale({scale:.2f})">{scene.svg()}</g>', at


def small(*place):
    return stand(*place)[0]


def sky(m, mood, width, height, dice, top=0):
    """Sun, clouds and mountains. top: where the picture begins; it shows no cloud's lower half alone."""
    halo = stops(*((at, m["sun"], strength) for at, strength in ((0, 1), (.13, 1), (.17, .5), (.5, .14), (1, 0))))
    svg = (f'<defs>{gradient("sky", m["sky"])}<radialGradient id="halo">{halo}</radialGradient></defs>'
           f'<rect width="{width}" height="{height * .62:.0f}" fill="url(#sky)"/><circle cx="{width * .22:.0f}" cy="{height * .21:.0f}" r="{width * .42:.0f}" fill="url(#halo)"/>')
    if mood == "night":
        svg += "".join(f'<circle cx="{dice.uniform(0, width):.0f}" cy="{dice.uniform(0, height * .4):.0f}" r="{dice.uniform(.6, 1.8):.1f}" fill="#fff" opacity="{dice.uniform(.4, 1):.1f}"/>' for _ in range(70))
    clouds = [(height * y - width * size * .72, heap(width * x, height * y, width * size, dice)) for x, y, size in ((.86, .17, .13), (.5, .1, .07), (.06, .3, .09), (.66, .33, .06))]
    svg += f'<g opacity="{1 if mood == "day" else .35}">{"".join(cloud for above, cloud in clouds if above >= top)}</g>'
    for i, (x, top, half) in enumerate(((-.02, .4, .2), (.3, .42, .2), (.62, .4, .22), (.95, .43, .2), (.12, .44, .2), (.45, .37, .24), (.8, .39, .25))):
        tone, snow = (shade(m["far"], 1.3), .5) if i < 4 else (m["far"], .92 if mood == "day" else .5)  # a far range and a near one
        svg += peak(width * x, height * (top + dice.uniform(-.01, .01)), width * half, height * .6, tone, snow, dice)
    return svg


def tufts(width, height, unit, colour, dice):
    """Grass and flowers, larger towards the eye."""
    svg = ""
    for _ in range(int(width * height / 9000)):
        x, y = dice.uniform(0, width), dice.uniform(.72, 1)
        drawn = f'<circle r="1" fill="{dice.choice(("#ffe27a", "#fff", "#f59ab5"))}"/>' if dice.random() < .3 else f'<path d="M0 0 q-1 -2 -2.4 -3 M0 0 v-4 M0 0 q1 -2 2.4 -3" fill="none" stroke="{colour}" stroke-width=".6" stroke-linecap="round"/>'
        svg += f'<g transform="translate({x:.0f} {height * y:.0f}) scale({(1 + (y - .7) * 5) * unit:.2f})">{drawn}</g>'
    return svg


def road(colour, x, y):
    """A road that comes from x, y."""
    way = ((x, y, 4), (x * .55 + 20.4, y * .45 + 41.8, 6.6), *ROAD)
    wide = lambda more: outline([(x, y, thick * more, False) for x, y, thick in way])
    return f'<path d="{wide(1.3)}" fill="#5f9a3e" opacity=".45"/><path d="{wide(1)}" fill="{shade(colour, .88)}"/><path d="{wide(.76)}" fill="{colour}"/>'


@recipe
def valley(mood="day", width=640, height=1136, castle=2.0, seed=7, of="castle", stage=3, trees=26, foot=True, around="village", cut=0.0):
    """A valley with a castle (or another shape; - for none) on its hill. mood: day dusk night; around: village camps hunt guard,
    joined by +, or nothing; cut: how much of the sky is left out, for those who stand in the valley."""
    shown, height = height, height / (1 - cut)
    m, dice, unit = MOODS[mood], random.Random(seed), min(1, height / 900 + .2)
    land = lambda svg: f'<g transform="scale({width / 100:g} {height / 100:g})">{svg}</g>'
    svg = sky(m, mood, width, height, dice, height - shown)
    svg += (f'<defs><linearGradient id="haze" x1="0" y1="0" x2="0" y2="1">{stops((0, m["haze"], 0), (1, m["haze"], .85))}</linearGradient>'
            + gradient("lake", m["water"]) + "".join(gradient(f"hill{i}", (shade(tone, 1.2), tone, shade(tone, .82))) for i, tone in enumerate(m["hills"])) + "</defs>")
    svg += f'<rect y="{height * .42:.0f}" width="{width}" height="{height * .17:.0f}" fill="url(#haze)"/><path d="{ridge(width, height, .56, .05, dice)}" fill="url(#hill0)"/>'
    svg += "".join(tree_shape(dice.gauss(width * wood, width * .07), height * dice.uniform(.555, .585), .6 * unit, shade(m["hills"][0], .62)) for wood in (.1, .36, .9) for _ in range(9))
    svg += land(f'<path d="{LAKE}" fill="url(#lake)"/>')
    svg += "".join(f'<path d="M{dice.uniform(0, width):.0f} {height * dice.uniform(.6, .64):.0f} h{dice.uniform(10, 40):.0f}" stroke="#fff" stroke-opacity=".7" stroke-width="1.6" stroke-linecap="round"/>' for _ in range(14))
    svg += f'<path d="{ridge(width, height, .675, .045, dice, 5)}" fill="url(#hill1)"/>' if of == "-" else land(f'<path d="{RISE}" fill="url(#hill1)"/>')
    home, gate = "", (46, 68)
    if of != "-":
        home, at = stand(of, width * .46, height * .68, castle, stage, LIT_GATE)
        gate = [100 * along / size for along, size in zip(at(*STEPS), (width, height))]
    svg += tufts(width, height, unit, shade(m["hills"][2], .8), dice) + land(road(shade("#ecd6a0", 1 - m["light"] * 1.4), *gate))
    for place in " ".join(PLACES[group] for group in around.split("+")).split():
        name, x, y, size, *swap = place.split(",")
        svg += small(name, width * float(x), height * float(y), float(size) * unit, 1, *swap)
    svg += home
    if foot:
        spots = [(dice.uniform(-.02, 1.02), dice.uniform(.7, 1.04)) for _ in range(trees * 4)]
        kept = sorted([(x, y) for x, y in spots if abs(x - .55) > .27 + (y - .7) * .55][:trees], key=lambda p: p[1])
        svg += "".join(stamped_plant(dice.choice(("fir", "fir", "leafy")), width * x, height * y, (.5 + (y - .7) * 3.4) * unit, dice.choice(LANDS["grass"][2])) for x, y in kept)
    if m["light"]:
        svg += f'<rect width="{width}" height="{height}" fill="#0b1b4a" opacity="{m["light"] * .8}"/>'
    return Picture(width, shown, f'<g transform="translate(0 {shown - height:.1f})">{svg}</g>' if cut else svg)


@recipe
def meadow(mood="day", width=640, height=260, seed=3):
    """The foreground of a valley: a grassy bank with trees at both sides, clear in the middle."""
    m, dice = MOODS[mood], random.Random(seed)
    svg = f'<path d="M-10 {height} L-10 {height * .5} C{width * .2} {height * .42} {width * .3} {height * .78} {width * .5} {height * .8} C{width * .7} {height * .82} {width * .82} {height * .44} {width + 10} {height * .5} L{width + 10} {height}Z" fill="{m["hills"][2]}"/>'
    for _ in range(60):
        x = dice.uniform(0, width)
        y = height * dice.uniform(.86, .99)
        if dice.random() < .35:
            svg += f'<circle cx="{x:.0f}" cy="{y:.0f}" r="2.6" fill="{dice.choice(("#ffe27a", "#fff", "#f2a0b8"))}"/>'
        else:
            svg += f'<path d="M{x:.0f} {y:.0f} l-3 -8 M{x:.0f} {y:.0f} l0 -10 M{x:.0f} {y:.0f} l4 -7" stroke="{shade(m["hills"][2], .75)}" stroke-width="1.6" stroke-linecap="round"/>'
    spots = [(.03, .64), (.13, .6), (.22, .74), (.97, .64), (.88, .62), (.79, .76), (.08, .86), (.93, .88)]
    svg += "".join(stamped_plant(dice.choice(("fir", "leafy")), width * x, height * y, dice.uniform(.95, 1.25), dice.choice(LANDS["grass"][2])) for x, y in sorted(spots, key=lambda p: p[1]))
    return Picture(width, height, svg)


@recipe
def banner(icon="party-popper", colour="#3c6ea5", width=640, height=250, side="right", of="", beast="", goods=-1, mood=""):
    """A wide picture over a page or an offer: its colour, rays of light and what it is about. That is an icon, a building
    (of), a monster (beast) or, with goods, a pack of that rank. mood: it stands in a valley instead, by day, dusk or night."""
    x = width * {"left": .22, "middle": .5, "right": .78 if goods < 0 else .735}[side]  # a present hangs beside a pack
    if mood:
        svg = valley(mood, width, height, of="-", trees=12, around="", cut=.3).svg
    else:
        svg = f'<defs>{gradient("ground", (shade(colour, 1.12), shade(colour, .45)))}</defs><rect width="{width}" height="{height}" fill="url(#ground)"/>'
        for i in range(14):
            a, b = 2 * pi * i / 14, 2 * pi * (i + .5) / 14
            svg += f'<path d="M{x} {height / 2} L{x + width * cos(a):.0f} {height / 2 + width * sin(a):.0f} L{x + width * cos(b):.0f} {height / 2 + width * sin(b):.0f}Z" fill="#fff" opacity=".07"/>'
        svg += f'<circle cx="{x}" cy="{height / 2}" r="{height * .46}" fill="#fff" opacity=".1"/>'
    if beast:
        svg += f'<g transform="translate({x - height * .5:.0f} {-height * .02:.0f})">{creatures[beast].draw(height * .98).svg}</g>'
    elif goods >= 0:
        svg += f'<g transform="translate({x - height * .38:.0f} {height * .13:.0f})">{pack(icon, goods, height * .76).svg}</g>'
    elif of:
        svg += small(of, x, height * .95, height / (240 if of == "castle" else 120), 3)
    else:
        svg += picture(icon, x - height * .37, height * .13, height * .74, outline=True)
    svg += f'<path d="M0 1.5 H{width} M0 {height - 1.5} H{width}" stroke="#e2b04a" stroke-width="3"/>'
    return Picture(width, height, svg)
