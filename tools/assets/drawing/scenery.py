"""Large pictures behind whole screens: a painted valley with its castle."""
import random
from math import cos, pi, sin

from .blocks import Scene
from .buildings import put_together
from .clay import outline
from .goods import pack
from .icons import icon as picture
from .monsters import creatures
from .nature import tree_shape
from .paint import Picture, gradient, recipe, shade
from .wilds import LANDS, stamped_plant

MOODS = {
    "day": dict(sky=("#3f9fe0", "#8fd0f4", "#fdf0cf"), sun="#fff6cf", far="#8fb7d6", haze="#e8f4fb", hills=("#9ccf7a", "#86c157", "#72b04a"), water=("#dff3fb", "#4fa6dc"), light=0),
    "dusk": dict(sky=("#2b3f78", "#a86a92", "#ffc07a"), sun="#ffe7a8", far="#7a719f", haze="#e9a98c", hills=("#8a9a78", "#6f9060", "#587f52"), water=("#ffd9a0", "#7a86b8"), light=.16),
    "night": dict(sky=("#0b1b33", "#20406a", "#3f6690"), sun="#f3f6ff", far="#2c4a6b", haze="#5b82a8", hills=("#2f6360", "#265048", "#1c3f36"), water=("#9fc4e6", "#2f5f8a"), light=.3),
}

# What stands in the meadows of a valley: shape, middle, foot, size.
PLACES = {
    "village": "home_2,.1,.69,.9 home_4,.2,.725,1 cornfield,.88,.69,.9 home_1,.93,.74,1", "guard": "pedestal,.737,.7245,3",
    "camps": "camp,.05,.72,1.7 camp,.95,.72,1.7 camp,.15,.8,2.6 camp,.85,.8,2.6", "": "",
}
# Shapes of the land in hundredths of the picture: a lake, the hill below a castle, and the road from its gate, as wide as its third numbers.
LAKE = "M-2 60 C20 57.5 50 58.5 102 59.5 V70 H-2Z"
RISE = "M-2 101 V68 C10 67 16 63 34 62 H66 C84 63 90 66 102 67 V101Z"
ROAD = ((46, 68, 4), (46.2, 71, 5.5), (45.3, 76, 8.5), (50, 82, 12), (57, 88, 17), (60.5, 95, 24), (61, 110, 36))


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


def small(name, x, foot, scale, stage=1):
    """A shape of the city, its lowest corner at x, foot."""
    scene = Scene()
    put_together(scene, name, stage)
    left, right = min(a for a, _ in scene.points), max(a for a, _ in scene.points)
    return f'<g transform="translate({x - (left + right) / 2 * scale:.0f},{foot - max(b for _, b in scene.points) * scale:.0f}) scale({scale:.2f})">{scene.svg()}</g>'


def sky(m, mood, width, height, dice):
    """Sun, clouds and mountains."""
    fade = lambda at, strength: f'<stop offset="{at}" stop-color="{m["sun"]}" stop-opacity="{strength}"/>'
    svg = (f'<defs>{gradient("sky", m["sky"])}<radialGradient id="halo">{fade(0, 1)}{fade(.13, 1)}{fade(.17, .5)}{fade(.5, .14)}{fade(1, 0)}</radialGradient></defs>'
           f'<rect width="{width}" height="{height * .62:.0f}" fill="url(#sky)"/><circle cx="{width * .22:.0f}" cy="{height * .21:.0f}" r="{width * .42:.0f}" fill="url(#halo)"/>')
    if mood == "night":
        svg += "".join(f'<circle cx="{dice.uniform(0, width):.0f}" cy="{dice.uniform(0, height * .4):.0f}" r="{dice.uniform(.6, 1.8):.1f}" fill="#fff" opacity="{dice.uniform(.4, 1):.1f}"/>' for _ in range(70))
    clouds = "".join(heap(width * x, height * y, width * size, dice) for x, y, size in ((.86, .17, .13), (.5, .1, .07), (.06, .3, .09), (.66, .33, .06)))
    svg += f'<g opacity="{1 if mood == "day" else .35}">{clouds}</g>'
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


def road(colour):
    wide = lambda more: outline([(x, y, thick * more, False) for x, y, thick in ROAD])
    return f'<path d="{wide(1.3)}" fill="#5f9a3e" opacity=".45"/><path d="{wide(1)}" fill="{shade(colour, .88)}"/><path d="{wide(.76)}" fill="{colour}"/>'


@recipe
def valley(mood="day", width=640, height=1136, castle=2.0, seed=7, of="castle", stage=3, trees=26, foot=True, around="village", cut=0.0):
    """A valley with a castle (or another shape; - for none) on its hill. mood: day dusk night; around: village camps guard,
    joined by +, or nothing; cut: how much of the sky is left out, for those who stand in the valley."""
    shown, height = height, height / (1 - cut)
    m, dice, unit = MOODS[mood], random.Random(seed), min(1, height / 900 + .2)
    land = lambda svg: f'<g transform="scale({width / 100:g} {height / 100:g})">{svg}</g>'
    svg = sky(m, mood, width, height, dice)
    svg += (f'<defs><linearGradient id="haze" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="{m["haze"]}" stop-opacity="0"/><stop offset="1" stop-color="{m["haze"]}" stop-opacity=".85"/></linearGradient>'
            + gradient("lake", m["water"]) + "".join(gradient(f"hill{i}", (shade(tone, 1.2), tone, shade(tone, .82))) for i, tone in enumerate(m["hills"])) + "</defs>")
    svg += f'<rect y="{height * .42:.0f}" width="{width}" height="{height * .17:.0f}" fill="url(#haze)"/><path d="{ridge(width, height, .56, .05, dice)}" fill="url(#hill0)"/>'
    svg += "".join(tree_shape(dice.gauss(width * wood, width * .07), height * dice.uniform(.555, .585), .6 * unit, shade(m["hills"][0], .62)) for wood in (.1, .36, .9) for _ in range(9))
    svg += land(f'<path d="{LAKE}" fill="url(#lake)"/>')
    svg += "".join(f'<path d="M{dice.uniform(0, width):.0f} {height * dice.uniform(.6, .64):.0f} h{dice.uniform(10, 40):.0f}" stroke="#fff" stroke-opacity=".7" stroke-width="1.6" stroke-linecap="round"/>' for _ in range(14))
    svg += f'<path d="{ridge(width, height, .675, .045, dice, 5)}" fill="url(#hill1)"/>' if of == "-" else land(f'<path d="{RISE}" fill="url(#hill1)"/>')
    svg += tufts(width, height, unit, shade(m["hills"][2], .8), dice) + land(road(shade("#ecd6a0", 1 - m["light"] * 1.4)))
    for place in " ".join(PLACES[group] for group in around.split("+")).split():
        name, x, y, size = place.split(",")
        svg += small(name, width * float(x), height * float(y), float(size) * unit)
    if of != "-":
        svg += small(of, width * .46, height * .68, castle, stage)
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
def hall(width=640, height=460, wall="#3f5578", carpet="#a3352c", icon="crown", pillars=4, fire=True, hearth=False):
    """A hall with pillars, windows and banners, and in its light a dais for whoever stands before it."""
    floor, middle, bay = height * .72, width / 2, width / pillars
    dark, line = shade(wall, .42), f'stroke="{shade(wall, .42)}" stroke-linejoin="round"'
    across = lambda name, *stops: f'<linearGradient id="{name}">' + "".join(f'<stop offset="{at}" stop-color="{tone}"/>' for at, tone in stops) + "</linearGradient>"
    glow = lambda name, tone, strength: f'<radialGradient id="{name}"><stop offset="0" stop-color="{tone}" stop-opacity="{strength}"/><stop offset="1" stop-color="{tone}" stop-opacity="0"/></radialGradient>'
    svg = (f'<defs>{gradient("wall", (shade(wall, .62), shade(wall, 1.12)))}{gradient("floor", (shade(wall, 1.3), shade(wall, .72)))}{gradient("carpet", (shade(carpet, .78), shade(carpet, 1.12)))}{gradient("pane", ("#fff3c4", "#f5b45c"))}'
           f'{across("stone", (0, shade(wall, 1.3)), (.28, shade(wall, 1.7)), (.6, shade(wall, 1.3)), (1, shade(wall, .8)))}{glow("torch", "#ffc25e", .7)}{glow("sun", "#ffe2a0", .62)}'
           f'<linearGradient id="shaft" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#fff0c0" stop-opacity=".34"/><stop offset="1" stop-color="#fff0c0" stop-opacity="0"/></linearGradient></defs>'
           f'<rect width="{width}" height="{floor}" fill="url(#wall)"/><rect y="{floor}" width="{width}" height="{height - floor}" fill="url(#floor)"/>')
    for row in range(int(floor / 26)):
        svg += f'<path d="M0 {row * 26} H{width}" stroke="#000" stroke-opacity=".1"/>' + "".join(f'<path d="M{x + (row % 2) * 30} {row * 26} v26" stroke="#000" stroke-opacity=".08"/>' for x in range(20, width, 60))
    for i in range(-14, 15):  # flagstones, towards the eye
        svg += f'<path d="M{middle + i * 34:.0f} {floor} L{middle + i * 110:.0f} {height}" stroke="#000" stroke-opacity=".14" stroke-width="1.5"/>'
    for k in (.1, .26, .5, .8):
        svg += f'<path d="M0 {floor + (height - floor) * k:.0f} H{width}" stroke="#000" stroke-opacity=".14" stroke-width="1.5"/>'
    if hearth:
        w, top = width * .25, floor - width * .3
        joints = " ".join(f"M{middle - w} {top + k * 26} h{2 * w}" for k in range(1, int((floor - top) / 26) + 1))
        flames = "".join(picture(":fire", middle + w * (dx - size / 2), floor - w * size, w * size) for dx, size in ((-.22, .7), (.22, .7), (-.44, .74), (.44, .74), (0, .9)))
        svg += (f'<path d="M{middle - w * .62} 0 H{middle + w * .62} L{middle + w * 1.1} {top} H{middle - w * 1.1}Z" fill="#8a5a44" stroke-width="3" {line}/>'
                f'<rect x="{middle - w}" y="{top}" width="{2 * w}" height="{floor - top}" fill="#a06a4e" stroke-width="3" {line}/><path d="{joints}" stroke="#000" stroke-opacity=".18" stroke-width="2"/>'
                f'<path d="M{middle - w * 1.16} {top - 12} h{w * 2.32} v24 h{-w * 2.32}Z" fill="#c9a27e" stroke-width="3" {line}/>'
                f'<path d="M{middle - w * .8} {floor} V{top + w * .56} a{w * .8} {w * .44} 0 0 1 {w * 1.6} 0 V{floor}Z" fill="#3a1408" stroke-width="4" {line}/>'
                f'<circle cx="{middle}" cy="{floor - w * .2}" r="{w * 1.9}" fill="url(#torch)"/>{flames}')
    for i in range(1, 1 if hearth else pillars):  # a window, its light, and a banner below it
        x, w, sill = i * bay, min(bay * .34, height * .14), height * .3
        svg += (f'<path d="M{x - w * .55} {sill} V{height * .11} Q{x - w * .5} {height * .03} {x} {height * .005} Q{x + w * .5} {height * .03} {x + w * .55} {height * .11} V{sill}Z" fill="url(#pane)" stroke-width="{w * .12}" {line}/>'
                f'<path d="M{x} {sill} V{height * .02} M{x - w * .55} {height * .12} H{x + w * .55} M{x - w * .55} {height * .21} H{x + w * .55}" fill="none" stroke-width="{w * .06}" {line}/><path d="M{x - w * .72} {sill} h{w * 1.44} v{w * .14} h{-w * 1.44}Z" fill="{shade(wall, 1.5)}"/>'
                f'<path d="M{x - w / 2} {height * .36} h{w} V{height * .58} l{-w / 2} {w * .34} l{-w / 2} {-w * .34}Z" fill="url(#carpet)" stroke="#f2c14e" stroke-width="2.6"/><path d="M{x - w * .66} {height * .36} h{w * 1.32}" stroke="#f2c14e" stroke-width="5" stroke-linecap="round"/>' + picture(icon, x - w * .36, height * .4, w * .72))
    svg += (f'<path d="M{width * .4} {floor} H{width * .6} L{width * .8} {height} H{width * .2}Z" fill="url(#carpet)"/>'
            f'<path d="M{width * .412} {floor} L{width * .23} {height} M{width * .588} {floor} L{width * .77} {height}" stroke="#f2c14e" stroke-width="5"/>')
    for i in range(pillars):
        x, w = (i + .5) * bay, min(bay * .26, height * .09)
        svg += (f'<rect x="{x - w / 2}" width="{w}" height="{floor + 6}" fill="url(#stone)"/>' + "".join(f'<path d="M{x + w * k} {w} V{floor - 8}" stroke="#000" stroke-opacity=".13" stroke-width="2"/>' for k in (-.2, .02, .24))
                + f'<path d="M{x - w * .9} 0 h{w * 1.8} v{w * .24} l{-w * .36} {w * .5} h{-w * 1.08} l{-w * .36} {-w * .5}Z M{x - w * .62} {floor - w * .5} h{w * 1.24} l{w * .2} {w * .44} v{w * .36} h{-w * 1.64} v{-w * .36}Z" fill="{shade(wall, 1.6)}" stroke-width="1.6" {line}/>'
                f'<path d="M{x - w * .54} {w * .86} h{w * 1.08}" stroke="#f2c14e" stroke-width="{w * .1}"/>')
        if fire:
            svg += (f'<circle cx="{x}" cy="{height * .37}" r="{w * 2.8}" fill="url(#torch)"/><path d="M{x - w * .36} {height * .4} h{w * .72} l{-w * .2} {w * .36} v{w * .6} h{-w * .32} v{-w * .6}Z" fill="#c98a2e" stroke="#3a2a1c" stroke-width="2"/>'
                    + picture(":fire", x - w * .5, height * .4 - w * 1.02, w))
    top, reach = height * .84, width * .3  # the dais
    for k, y, tone in ((1.12, 20, 1.1), (1, 8, 1.36)):
        svg += f'<path d="M{middle - reach * k} {top + y} a{reach * k} {reach * k * .24} 0 0 0 {2 * reach * k} 0 v12 a{reach * k} {reach * k * .24} 0 0 1 {-2 * reach * k} 0Z" fill="{shade(wall, tone * .72)}"/><ellipse cx="{middle}" cy="{top + y}" rx="{reach * k}" ry="{reach * k * .24}" fill="{shade(wall, tone)}" stroke="#f2c14e" stroke-width="2.6"/>'
    svg += f'<ellipse cx="{middle}" cy="{top + 8}" rx="{reach * .8}" ry="{reach * .19}" fill="url(#carpet)"/>'
    if not hearth:
        svg += "".join(f'<path d="M{i * bay - bay * .16} 0 h{bay * .32} l{(middle - i * bay) * .5 + bay * .3:.0f} {height} h{-bay * .9:.0f}Z" fill="url(#shaft)"/>' for i in range(1, pillars))
        svg += f'<ellipse cx="{middle}" cy="{height * .56}" rx="{width * .38}" ry="{height * .5}" fill="url(#sun)"/>'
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
