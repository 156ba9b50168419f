"""The land of the player's city: walls and moat, streets, the drill ground, fields, woods and the shore.

Where all of it lies stands in assets/art/town.art, and where buildings stand in the city's layout.
"""
import random
import re
import xml.etree.ElementTree as ElementTree
from math import dist, sin
from pathlib import Path

from .buildings import scene_of
from .isometry import ACROSS, between
from .nature import tree_shape
from .paint import Picture, gradient, recipe, shade, stops
from .scenery import ridge

LAYOUT = Path(__file__).resolve().parents[3] / "assets/layouts/city/map/changjing.xml"
WIDTH, HEIGHT, HORIZON = 4864, 3400, 3190
UNIT = 3.3  # points of the map for one of a building's

# Filled by the reader of the recipe files: each kind's lines, their words apart from their places.
land = {kind: [] for kind in ("wall", "gate", "moat", "shore", "pond", "square", "rings", "carpet", "drill", "adviser", "street",
                              "road", "place", "home")}
# What stands before their places.
FIRST = {"street": r" \d+", "road": r" \d+", "place": r" \w+ \d+"}
EXAMPLES = {"street": "street 120 2650,1630 1820,2075", "road": "road 56 3000,1455 1480,690", "place": "place well 60 1000,1590"}


def read_land(words):
    """`street 120 2650,1630 1820,2075`"""
    kind, *rest = words
    if kind not in land:
        raise ValueError(f'the land has no "{kind}"; it has: {", ".join(land)}')
    if not re.fullmatch(FIRST.get(kind, "") + r"( -?\d+,-?\d+)+", "".join(f" {word}" for word in rest)):
        raise ValueError(f'this should read like "{EXAMPLES.get(kind, f"{kind} 2650,1630")}"')
    places = [tuple(map(int, word.split(","))) for word in rest if "," in word]
    land[kind].append(([word for word in rest if "," not in word], places))


def places_of(kind):
    return [at for _, places in land[kind] for at in places]


def ways(kind):
    return [(int(width), corners) for (width,), corners in land[kind]]


def walled():
    wall = places_of("wall")
    return [*wall, (wall[0][0], wall[-1][1])]


def slots():
    """Each slot's tag and place."""
    buttons = ElementTree.parse(LAYOUT).iter("button")
    return [(int(b.get("tag")), (float(b.get("x")), float(b.get("y")))) for b in buttons]


# --- Geometry

def points(corners):
    return " ".join(f"{x:.0f},{HEIGHT - y:.0f}" for x, y in corners)


def diamond(centre, half):
    x, y = centre
    return [(x - half, y), (x, y - half / 2), (x + half, y), (x, y + half / 2)]


def apart(p, q):
    """On the ground, which we see from the side: a step upwards counts double."""
    return dist((p[0], 2 * p[1]), (q[0], 2 * q[1]))


def nearest(point, lines):
    def on_piece(a, b):
        along = ((point[0] - a[0]) * (b[0] - a[0]) + 4 * (point[1] - a[1]) * (b[1] - a[1])) / apart(a, b) ** 2
        return between(a, b, min(1, max(0, along)))
    return min((on_piece(a, b) for line in lines for a, b in zip(line, line[1:])), key=lambda other: apart(point, other))


def from_line(point, corners):
    return apart(point, nearest(point, [corners]))


def within(point, corners):
    x, y = point
    edges = zip(corners, corners[1:] + corners[:1])
    return sum((a[1] > y) != (b[1] > y) and x < a[0] + (y - a[1]) * (b[0] - a[0]) / (b[1] - a[1]) for a, b in edges) % 2


def at_sea(point, margin=0):
    shore = places_of("shore")
    return within(point, [*shore, (shore[-1][0], shore[0][1])]) or from_line(point, shore) < margin


# --- What lies flat

def band(corners, width, paint, more=""):
    """A line as wide as this on the ground."""
    path = " ".join(f"{x:.0f},{2 * (HEIGHT - y):.0f}" for x, y in corners)
    return (f'<polyline transform="scale(1,.5)" points="{path}" fill="none" stroke="{paint}" stroke-width="{width}" '
            f'stroke-linejoin="round" stroke-linecap="round" {more}/>')


def area(corners, paint, grown=0):
    path = " ".join(f"{x:.0f},{2 * (HEIGHT - y):.0f}" for x, y in corners)
    return f'<polygon transform="scale(1,.5)" points="{path}" fill="{paint}" stroke="{paint}" stroke-width="{2 * grown}" stroke-linejoin="round"/>'


def disc(centre, radius, paint, more=""):
    return f'<ellipse cx="{centre[0]:.0f}" cy="{HEIGHT - centre[1]:.0f}" rx="{radius}" ry="{radius / 2}" fill="{paint}" {more}/>'


def network(ways, squares, layers):
    """Ways and squares that flow into each other: each layer, (paint, how much wider), lies on all of the one before."""
    return "".join("".join(band(line, width * 1.25 + 2 * grown, paint) for width, line in ways)
                   + "".join(area(corners, paint, grown + 8) for corners in squares) for paint, grown in layers)


def cobbles(dice):
    stones = "".join(f'<rect x="{x * 24 + 1.5 - y % 2 * 12}" y="{y * 20 + 1.5}" width="21" height="17" rx="5" fill="{shade("#dccfb0", tone)}"/>'
                     for y in range(6) for tones in [[dice.uniform(.93, 1.2) for _ in range(5)]] for x, tone in enumerate(tones + tones[:1]))
    return f'<pattern id="cobbles" width="120" height="120" patternUnits="userSpaceOnUse" patternTransform="rotate(45)"><rect width="120" height="120" fill="#bfb08e"/>{stones}</pattern>'


def earth(name, colour, dice):
    grains = "".join(f'<circle cx="{dice.uniform(6, 194):.0f}" cy="{dice.uniform(6, 194):.0f}" r="{dice.uniform(2, 5):.1f}" fill="{shade(colour, dice.choice((.9, .94, 1.25)))}"/>'
                     for _ in range(40))
    return f'<pattern id="{name}" width="200" height="200" patternUnits="userSpaceOnUse"><rect width="200" height="200" fill="{colour}"/>{grains}</pattern>'


def grass(dice):
    skyline = [(x, HORIZON + 30 * sin(x / 310) + 18 * sin(x / 130)) for x in range(-40, WIDTH + 80, 40)]
    land = points(skyline + [(WIDTH + 40, -10), (-40, -10)])
    svg = f'<clipPath id="land"><polygon points="{land}"/></clipPath><g clip-path="url(#land)"><polygon points="{land}" fill="url(#meadow)"/>'
    svg += f'<polygon points="{points(walled())}" fill="#b4dc6e" opacity=".2"/>'
    for _ in range(260):
        x, y, r = dice.uniform(0, WIDTH), dice.uniform(0, HEIGHT), dice.uniform(130, 380)
        svg += f'<ellipse cx="{x:.0f}" cy="{y:.0f}" rx="{r:.0f}" ry="{r / 2:.0f}" fill="url(#{dice.choice(("sunny", "shady"))})"/>'
    for _ in range(3000):
        x, y = dice.uniform(0, WIDTH), dice.uniform(0, HEIGHT)
        svg += f'<path d="M{x:.0f} {y:.0f} l-5 -9 m5 9 l1 -12 m-1 12 l6 -8" stroke="{dice.choice(("#4f9138", "#5fa040", "#aad86c"))}" stroke-width="2.4" stroke-linecap="round"/>'
    for _ in range(170):
        x, y, colour = dice.uniform(0, WIDTH), dice.uniform(0, HEIGHT), dice.choice(("#fff8e0", "#ffe066", "#f7a8c4", "#c9b4f5"))
        svg += "".join(f'<circle cx="{x + dice.gauss(0, 30):.0f}" cy="{y + dice.gauss(0, 13):.0f}" r="3.6" fill="{colour}"/>' for _ in range(8))
    return svg + "</g>"


def ripples(places):
    return "".join(f'<path d="M{x - 18:.0f} {HEIGHT - y:.0f} q9 -7 18 0 t18 0" fill="none" stroke="#fff" stroke-opacity=".45" stroke-width="3" stroke-linecap="round"/>'
                   for x, y in places)


def water(dice):
    moat, shore = places_of("moat"), places_of("shore")
    svg = "".join(band(moat, width, paint) for width, paint in ((170, "#5d9a3e"), (146, "#a8966c"), (126, "#2f7cb4"), (96, "#48a2d6"), (44, "#5cb6e2")))
    svg += ripples((x, y + dice.uniform(-14, 14)) for a, b in zip(moat, moat[1:]) for x, y in (between(a, b, dice.random()) for _ in range(22)))
    coast = [(x + 26 * sin(y / 23), y + 14 * sin(x / 70)) for a, b in zip(shore, shore[1:]) for x, y in (between(a, b, i / 14) for i in range(14))]
    for paint, inland in (("#c9c27a", 96), ("#f0dfa8", 76), ("#dcc68a", 16), ("#f4fcff", 0), ("#86dbe0", -12), ("#5cc2dc", -60), ("#45a8d6", -140), ("#388fc8", -260)):
        svg += f'<polygon points="{points([(x - inland, y + inland * .6) for x, y in coast] + [(5300, 900), (5300, -300), (2000, -300)])}" fill="{paint}"/>'
    spots = [(dice.uniform(2200, WIDTH), dice.uniform(0, 700)) for _ in range(170)]
    return svg + ripples(p for p in spots if at_sea(p) and from_line(p, shore) > 90)


def pond():
    (x, y), = places_of("pond")
    svg = "".join(disc((x + dx, y + dy), radius + more, paint) for more, paint in ((16, "#5d9a3e"), (8, "#d8cbaa"), (0, "#3f97cf"), (-22, "#5cb6e2"))
                  for dx, dy, radius in ((-35, -6, 95), (50, 10, 75)))
    for dx, dy in ((-80, -8), (-52, -26), (70, 20)):
        svg += disc((x + dx, y + dy), 15, "#4f9e3c") + disc((x + dx + 3, y + dy + 3), 6, "#ffc4d8")
    return svg + ripples([(x + 10, y + 2)])


def lanes(places, ways):
    """From each slot to the nearest way."""
    return [(40, [at, nearest(at, [line for _, line in ways])]) for at in places]


def ornaments():
    """Rings of coloured stone round the fountains, the castle's carpet, and the lines on which the squads stand."""
    svg = "".join(disc(at, radius, paint, 'fill-opacity=".6"') for at in places_of("rings")
                  for radius, paint in ((150, "#b5714f"), (136, "#f6edd6"), (104, "#6f9cc4"), (92, "#f6edd6")))
    svg += "".join(band(places_of("carpet"), width, paint).replace('linecap="round"', 'linecap="butt"')
                   for width, paint in ((104, "#e0b040"), (92, "#b8352e"), (62, "#cf4a3a")))
    return svg + "".join(f'<polygon points="{points(diamond((1223 - 165 * i - 194 * row, 1250 - 82 * i + 86 * row), 140))}" '
                         'fill="#c9a968" fill-opacity=".3" stroke="#fff6dc" stroke-opacity=".55" stroke-width="3"/>'
                         for row in range(4) for i in range(4))


def paving(places):
    inner = [diamond(at, 420 if tag == 1001 else 196) for tag, at in places if tag < 1027]
    outer = [diamond(at, 190) for tag, at in places if 2000 < tag < 2100]
    small = [diamond(at, 90) for tag, at in places if tag in (2101, 2103)] + [diamond(places_of("adviser")[0], 60)]
    roads, streets = ways("road"), ways("street")
    svg = network(roads + lanes([at for tag, at in places if 2000 < tag < 2100], roads), [diamond(at, 120) for tag, at in places if tag in (2104, 2105)], (("#6a9e40", 16), ("#bfa068", 6), ("url(#dirt)", 0)))
    svg += network([], outer, (("#6a9e40", 14), ("#a98a56", 4), ("url(#soil)", 0)))
    svg += network([], [places_of("drill")], (("#6a9e40", 16), ("#bfa068", 6), ("url(#dirt)", 0)))
    streets += lanes([at for tag, at in places if 1001 < tag < 1027], streets)
    svg += network(streets, inner + small + [corners for _, corners in land["square"]], (("#5f963c", 20), ("#988a6c", 12), ("#efe5cc", 8), ("url(#cobbles)", 0)))
    return svg + "".join(f'<polygon points="{points(diamond(at, 168))}" fill="#fff6dc" fill-opacity=".2" stroke="#a89a78" stroke-width="3"/>'
                         for tag, at in places if 1001 < tag < 1027)


# --- What stands: (place, the name of its drawing, scale)

def drawing(shape):
    return f'<g id="{shape}">{scene_of(shape, 1).svg()}</g>'


def wall(start, end, shape):
    """Pieces of 40 units, with a tower after every fourth, but none at the gate."""
    gate, = places_of("gate")
    pieces = round(abs(end[0] - start[0]) / (40 * ACROSS * UNIT))
    for i in range(pieces + 1):
        if i < pieces:
            yield between(start, end, (i + .5) / pieces), shape, UNIT
        if i % 4 == 0 and pieces - i > 1 or i == pieces:
            x, y = between(start, end, i / pieces)
            if dist((x, y), gate) > 300:
                yield (x, y - 34), "wall_tower", UNIT


def walls():
    west, south, east, north = places_of("wall")
    (x, y), = places_of("gate")
    return [*wall(south, west, "wall_down"), *wall(south, (x - 90, y - 45), "wall_up"), *wall(east, (x + 90, y + 45), "wall_up"),
            *wall(east, north, "wall_down"), ((x + 130, y - 65), "drawbridge", UNIT)]


def is_free(point, places, room):
    """Nothing is built or walked on here, or just behind: a tree would seem to stand in front of it."""
    x, y = point
    taken = [(at, 520 if tag == 1001 else 215 if tag < 2100 else 130) for tag, at in places]
    taken += [(at, float(reach)) for (_, reach), spots in land["place"] for at in spots]
    taken += [(at, reach) for kind, reach in (("adviser", 120), ("pond", 130), ("home", 70)) for at in places_of(kind)]
    lines = [(width * .65, line) for width, line in ways("street") + ways("road")] + [(85, places_of("moat")), (50, places_of("wall"))]
    return not (at_sea(point, 170)
                or any(apart(p, at) < reach + room / 2 for at, reach in taken for p in (point, (x, y + room)))
                or any(from_line(point, line) < reach + room / 2 for reach, line in lines)
                or any(within(p, square) for _, square in land["square"] + land["drill"] for p in ((x, y - 24), (x, y + room))))


def homes():
    """They are smaller than what the player builds, and all in the colours of clay and straw."""
    return [(at, f"home_{number * 2 % 5 + 1}", UNIT * .85) for number, at in enumerate(places_of("home"))]


TREES = {"fir": ("fir", "#2f7a44"), "pine": ("fir", "#3f8c46"), "oak": ("round", "#4f9e3c"), "lime": ("round", "#79b43c"),
         "maple": ("round", "#e09a32"), "cherry": ("round", "#f0a6bc")}


def plants(places, dice):
    """Woods close in from the edges; nearer to people stand single trees and bushes."""
    for x, y in ((x + dice.uniform(-34, 34), y + dice.uniform(-20, 20)) for y in range(-20, HORIZON + 20, 50) for x in range(0, WIDTH + 80, 84)):
        wild = max((y - 2930) / 130, (470 - y - x / 7) / 170, (x + 2 * y - 9900) / 200, (x - 4640) / 190, (150 - x) / 170 if y > 1700 else 0)
        grove = sin(x / 230 + 2 * sin(y / 170)) * sin(y / 140 + x / 610)
        luck, in_town = dice.random(), within((x, y), walled())
        if luck < wild * .85:
            kind, room = dice.choice(("fir", "fir", "pine", "pine", "oak")), 60
        elif luck < (.55 if grove > .35 else .05):
            kind, room = dice.choice(("oak", "lime", "cherry", "oak") if in_town else ("oak", "pine", "lime", "maple", "fir")), 70
        elif luck > .86:
            kind, room = dice.choice(("shrub", "roses") if in_town else ("shrub", "shrub", "boulders", "roses")), 24
        else:
            continue
        if is_free((x, y), places, room):
            yield (x, y), kind, dice.uniform(2.3, 3.2)


def lamps():
    start, end, *_ = land["street"][0][1]
    for part in (.3, .55, .8):
        x, y = between(start, end, part)
        yield from (((x + side * 62, y + side * 31), "lamp", UNIT) for side in (-1, 1))


@recipe
def town(seed=11):
    """The ground of the player's city with all that never changes on it."""
    dice, places = random.Random(seed), slots()
    standing = [*walls(), *homes(), *plants(places, dice), *lamps(),
                *((at, shape, UNIT) for (shape, _), spots in land["place"] for at in spots),
                ((3560, 190), "boat", UNIT), ((4120, 130), "boat", UNIT * .8)]
    patch = lambda name, colour: f'<radialGradient id="{name}">{stops((0, colour, .4), (1, colour, 0))}</radialGradient>'
    definitions = (gradient("meadow", ("#69a94c", "#80bd50", "#7ab84c", "#6cac46")) + patch("sunny", "#b8dc6a") + patch("shady", "#4c9440")
                   + cobbles(dice) + earth("dirt", "#e2c990", dice) + earth("soil", "#c9aa70", dice)
                   + "".join(f'<g id="{name}">{tree_shape(0, 0, 1, colour, kind)}</g>' for name, (kind, colour) in TREES.items())
                   + "".join(drawing(shape) for shape in sorted({shape for _, shape, _ in standing} - TREES.keys())))
    things = "".join(f'<use xlink:href="#{shape}" transform="translate({x:.0f},{HEIGHT - y:.0f}) scale({scale:.2f})"/>'
                     for (x, y), shape, scale in sorted(standing, key=lambda thing: -thing[0][1]))
    svg = f"<defs>{definitions}</defs>{grass(dice)}{paving(places)}{ornaments()}{water(dice)}{pond()}{things}"
    # Each filter and each translucent group would be drawn on a sheet of its own, as large as the whole map.
    return Picture(WIDTH, HEIGHT, re.sub(r' filter="[^"]*"', "", svg).replace(' opacity="', ' fill-opacity="'))


HEAVENS = {  # the sky from the top down, the far mountains, their snow, and the hills
    "day": (("#58aee8", "#a9dcf7", "#eaf7f4"), ("#a5c4e0", "#86abcf"), "#f6fbff", ("#86b8a0", "#66a476")),
    "golden": (("#3f86c8", "#f3b98c", "#ffd98a", "#fff0b8"), ("#e8b49a", "#c08f98"), "#fff0cc", ("#b9a268", "#8f9a50")),
    "burning": (("#120d2e", "#3c1a48", "#a8324a", "#ff8a3c"), ("#5c2448", "#3a1a40"), "#e0704c", ("#2c1838", "#20142e")),
    "dawn": (("#47608e", "#9a8fb4", "#f0b8a4", "#ffe6b4"), ("#a99ab8", "#85809f"), "#f6e0dc", ("#7a8288", "#5f6c6c")),
}


@recipe
def skyline(width=3072, height=520, seed=4, mood="day"):
    """The sky and the far mountains behind the city. mood: day golden burning dawn."""
    heaven, far, snow, hills = HEAVENS[mood]
    dice = random.Random(seed)
    svg = f'<defs>{gradient("sky", heaven)}</defs><rect width="{width}" height="{height}" fill="url(#sky)"/>'
    ground = min(height, 520)  # a higher picture has more sky
    level = lambda part: height - ground * (1 - part)
    for colour, highest in zip(far, (.14, .3)):
        for x in range(-100, width + 200, 330):
            x, top, half = x + dice.uniform(-90, 90), level(highest + dice.uniform(0, .16)), dice.uniform(330, 460)
            slope = lambda part, side: f"{x + half * part * side:.0f},{top + (height - top) * part:.0f}"
            svg += (f'<polygon points="{slope(1, -1)} {slope(0, 0)} {slope(1, 1)}" fill="{colour}"/>'
                    f'<polygon points="{slope(0, 0)} {slope(.2, -1)} {slope(.15, -.4)} {slope(.24, 0)} {slope(.15, .5)} {slope(.2, 1)}" fill="{snow}"/>'
                    f'<polygon points="{slope(0, 0)} {slope(.4, .25)} {slope(1, .05)} {slope(1, 1)}" fill="#3c5a96" opacity=".16"/>')
    for colour, base in zip(hills, (.68, .76)):
        svg += f'<path d="{ridge(width, height, level(base) / height, .12 * ground / height, dice, 14)}" fill="{colour}"/>'
    return Picture(width, height, svg)


@recipe
def balloon(size=124):
    """A round sign that points down at what it is about."""
    r, height = size / 2 - 7, size * 1.16
    outline = f"M{size / 2 - r * .3:.1f} {size / 2 + r * .954:.1f} A{r} {r} 0 1 1 {size / 2 + r * .3:.1f} {size / 2 + r * .954:.1f} L{size / 2} {height - 7:.1f}Z"
    return Picture(size, height, f'<g filter="url(#shadow)" stroke-linejoin="round"><path d="{outline}" fill="url(#blue)" stroke="#0b1622" stroke-width="8"/>'
                                 f'<path d="{outline}" fill="none" stroke="url(#gold)" stroke-width="5"/></g>')
