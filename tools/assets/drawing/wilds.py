"""The land between the cities of the world map: its floor, and the woods, ponds and rocks that stand on it."""
import random
from base64 import b64encode
from functools import lru_cache
from io import BytesIO
from math import cos, pi, sin

from svg import draw_svg

from .clay import clay, outline
from .paint import Picture, document, recipe, shade

# The floor, the colour of what lies on it, and the leaves of its trees.
LANDS = {
    "grass": ("#94cd58", "#5f9f3d", ("#3f8f4a", "#4f9f45", "#6db043")), "meadow": ("#91c95e", "#69a944", ("#5aa843", "#8bbf4a", "#f0a3bd")),
    "dark": ("#88c455", "#56963a", ("#3f8f4a", "#34805a", "#4f9f45")), "sand": ("#f2dba0", "#c9a768", ("#5f9f4a", "#78ac4c", "#93b552")),
    "snow": ("#f6fafd", "#bfd3e4", ("#4c8f86", "#5b9b94", "#7fb3ad")), "mud": ("#b5a266", "#7c6b3f", ("#6d7a3c", "#7f8a46", "#8f7a3c")),
    "lava": ("#79595a", "#ff8a3a", ("#4a3a3e", "#5a4444", "#6a4a40")), "rock": ("#b3ab9c", "#8d8576", ()),
}
# What lies on it in groups, in the tones of its land.
MARKS = {
    "tuft": '<path d="M-10 0 Q-9 -6 -14 -10 Q-6 -9 -5 -3 Q-6 -11 -2 -17 Q2 -10 2 -3 Q5 -9 12 -12 Q8 -6 9 0 Q0 4 -10 0Z" fill="{mark}"/><path d="M-3 0 Q-4 -8 -2 -13 Q1 -7 1 0Z M4 0 Q5 -5 9 -8 Q6 -4 6 0Z" fill="{light}"/>',
    "flowers": '<g fill="{mark}"><circle cx="-9" cy="0" r="3.4"/><circle cx="1" cy="4" r="3.4"/><circle cx="9" cy="-2" r="3.4"/></g><g fill="{bloom}"><circle cx="-9" cy="-2" r="2.8"/><circle cx="1" cy="2" r="2.8"/><circle cx="9" cy="-4" r="2.8"/></g>',
    "stone": '<ellipse cx="2" cy="2" rx="11" ry="4" fill="{dark}"/><path d="M-8 1 Q-9 -7 -1 -8 Q8 -8 9 0 Q1 5 -8 1Z" fill="{stone}"/><path d="M-6 -2 Q-5 -7 0 -7 Q4 -7 5 -5 Q-1 -5 -6 -2Z" fill="#fff" opacity=".5"/>',
    "ripples": '<g fill="none" stroke-linecap="round"><path d="M-34 -4 Q-12 -15 8 -10 T38 -10 M-26 4 Q-6 -7 14 -2 T42 -3 M-12 12 Q4 3 20 6 T36 5" stroke="{mark}" stroke-opacity=".6" stroke-width="3"/><path d="M-34 -6 Q-12 -17 8 -12 T38 -12 M-26 2 Q-6 -9 14 -4 T42 -5" stroke="{light}" stroke-width="1.8"/></g>',
    "drift": '<path d="M-44 8 Q-20 -8 2 -4 Q26 -8 46 6 Q10 16 -44 8Z" fill="{mark}" filter="url(#soil)"/><path d="M-38 3 Q-20 -12 2 -8 Q24 -12 40 2 Q6 -2 -38 3Z" fill="#fff" filter="url(#edge)"/>',
    "puddle": '<path d="M-24 0 Q-20 -10 -4 -9 Q16 -12 24 -2 Q22 8 4 8 Q-20 10 -24 0Z" fill="{dark}"/><path d="M-19 1 Q-14 -6 -3 -5 Q13 -8 19 -1 Q15 6 3 6 Q-14 8 -19 1Z" fill="{water}"/><path d="M-9 -1 q6 -3 12 0" fill="none" stroke="#fff" stroke-opacity=".6" stroke-width="1.8" stroke-linecap="round"/>',
    "crack": '<g fill="none" stroke-linejoin="round" stroke-linecap="round"><path d="M-36 -8 L-20 2 L2 -5 L20 4 L36 -4 M-20 2 L-24 14 M2 -5 L8 -18 M20 4 L18 16" stroke="#ff7a2a" stroke-opacity=".6" stroke-width="13" filter="url(#soil)"/>'
             '<path d="M-50 -2 L-36 -8 L-20 2 L2 -5 L20 4 L36 -4 L50 0 M-36 -8 L-28 -18 M-20 2 L-24 14 L-8 20 M2 -5 L8 -18 L26 -20 M20 4 L18 16 L30 22" stroke="#ff8a3a" stroke-width="2.6"/><path d="M-30 -4 L-20 2 L2 -5 L20 4 L30 -1" stroke="#ffe07a" stroke-width="2.2"/></g>',
}
STREWN = {"grass": "tuft tuft flowers tuft tuft stone", "meadow": "tuft flowers", "dark": "tuft tuft tuft tuft flowers stone", "sand": "ripples", "snow": "drift",
          "mud": "puddle tuft tuft puddle stone", "lava": "crack stone", "rock": "stone"}


def blurs(**widths):
    """Filters by their names, with room for what they blur, or its edges would be cut off straight."""
    return "<defs>" + "".join(f'<filter id="{name}" x="-.5" y="-1" width="2" height="3"><feGaussianBlur stdDeviation="{width}"/></filter>' for name, width in widths.items()) + "</defs>"


@recipe
def ground(kind="grass", seed=1, width=204, road="", marks=5):
    """One diamond of the world's floor: grass meadow dark sand snow mud lava rock. Its edge strays over the tiles that lie
    behind it, so that no line shows between two of them. road: along the map's x (to the lower left), y or xy; marks: how
    many tufts, drifts or cracks lie on it, close together."""
    dice, (base, mark, _) = random.Random(seed), LANDS[kind]
    reach, h = width * .13, width / 2
    at = lambda u, v: (h + reach + (u - v) * h, h / 2 + reach * .6 + (u + v) * h / 2)  # u, v from -.5 to .5 along the sides
    corners, ring = [(-.5, -.5), (.5, -.5), (.5, .5), (-.5, .5)], []
    for (u, v), (u2, v2) in zip(corners, corners[1:] + corners[:1]):
        for step in range(5):
            out = dice.uniform(1.11, 1.2) if step else 1.08
            ring.append((*at((u + (u2 - u) * step / 5) * out, (v + (v2 - v) * step / 5) * out), False))
    svg = blurs(edge=3, soil=6) + f'<path d="{outline(ring)}" fill="{base}" filter="url(#edge)"/>'
    # It winds once a tile, and its ends go on so over the next ones, beyond the soft edge of their own.
    for wide, tone, end in ((32, shade(base, .84), 36), (25, "#d6bb82", 37), (15, "#e8d3a2", 38)):
        for axis in road:
            bend = [(k / 50, .04 * sin(k / 25 * pi)) for k in range(-end, end + 1)]
            way = " L".join("{:.1f} {:.1f}".format(*(at(k, off) if axis == "y" else at(off, k))) for k, off in bend)
            svg += f'<path d="M{way}" fill="none" stroke="{tone}" stroke-width="{wide}" stroke-linejoin="round"/>'
    tones = {"mark": mark, "dark": shade(base, .88), "light": shade(base, 1.35), "stone": "#5c4a54" if kind == "lava" else "#aea99c", "water": WATER.get(kind, ("#3f97d0",))[0]}
    groups = [(dice.uniform(-.24, .24), dice.uniform(-.24, .24)) for _ in range(1 + marks // 5)]
    spots = [[max(-.4, min(.4, dice.gauss(k, .1))) for k in groups[i % len(groups)]] for i in range(marks)]
    for u, v in groups if marks else ():
        svg += '<ellipse cx="{:.0f}" cy="{:.0f}" rx="46" ry="19" fill="{}" opacity=".7" filter="url(#soil)"/>'.format(*at(u, v), shade(base, .9))
    for i, (x, y) in enumerate(sorted((at(u, v) for u, v in spots), key=lambda spot: spot[1])):
        what = STREWN[kind].split()
        svg += f'<g transform="translate({x:.0f} {y:.0f}) scale({dice.uniform(.9, 1.5):.2f})">{MARKS[what[i % len(what)]].format(**tones, bloom=dice.choice(("#fff", "#ffe27a", "#f59ab5")))}</g>'
    return Picture(width + 2 * reach, h + reach * .6, svg)


@recipe
def trodden(width=190, seed=3):
    """A yard of bare ground, white for the land to colour it."""
    dice, h = random.Random(seed), width / 2
    edge = [(t * pi / 9, dice.uniform(.82, 1.04)) for t in range(18)]
    ring = lambda reach: outline([(h + h * reach * far * cos(way), h / 2 + h / 2 * reach * far * sin(way), False) for way, far in edge])
    return Picture(width, h, '<defs><filter id="edge"><feGaussianBlur stdDeviation="4"/></filter></defs>'
                   f'<path d="{ring(.84)}" fill="#d8d8d8" opacity=".7" filter="url(#edge)"/><path d="{ring(.66)}" fill="#fff" opacity=".8" filter="url(#edge)"/>')


def form(text, colour):
    return clay(outline([(*map(float, word.rstrip("!").split(",")), word.endswith("!")) for word in text.split()]), colour, "leaves")


# Plants and stones 100 high, about their foot.
def fir(tone, snow):
    svg = form("0,0,11 0,-24,11", "#7a5232")
    for y, wide, tall in ((-14, 36, 46), (-38, 29, 42), (-62, 21, 38)):
        tier = lambda k, rise=0: (f"{-wide * k},{y - rise}! {-wide * .5 * k},{y + 5 * k - rise} {-wide * .2 * k},{y + k - rise}! {wide * .15 * k},{y + 7 * k - rise} {wide * .45 * k},{y + k - rise}! "
                                  f"{wide * .75 * k},{y + 4 * k - rise} {wide * k},{y - rise}! {wide * .35 * k},{y - tall * .6} 0,{y - tall}! {-wide * .35 * k},{y - tall * .6}")
        svg += form(tier(1), tone) + (form(tier(.72, tall * .3), "#ffffff") if snow else "")
    return svg


def leafy(tone, _):
    crowns = (("4,-20 -2,-40 10,-56 30,-58 44,-44 42,-26 26,-16", .94), ("-6,-18 -30,-17 -44,-34 -40,-52 -24,-60 -2,-54 8,-36", 1), ("-26,-60 -24,-80 -4,-94 18,-88 30,-72 24,-54 2,-48 -18,-50", 1.08))
    return (form("0,0,15 -1,-16,12 0,-34,12", "#7a5232") + "".join(form(crown, shade(tone, light)) for crown, light in crowns)
            + '<path d="M-16 -74 q6 -12 20 -13 M-34 -44 q3 -9 12 -11 M14 -46 q6 -6 14 -4" fill="none" stroke="#fffbd8" stroke-opacity=".45" stroke-width="4" stroke-linecap="round"/>')


def palm(tone, _):
    leaves = ("0,-76,10 -24,-88,16 -46,-66,3", "0,-76,10 26,-90,16 48,-68,3", "0,-76,10 -30,-70,14 -44,-44,3", "0,-76,10 30,-70,14 46,-46,3", "0,-76,10 6,-98,14 26,-104,3")
    return form("0,0,12 -6,-30,10 0,-74,8", "#b08a5a") + "".join(form(leaf, shade(tone, .9 + .08 * i)) for i, leaf in enumerate(leaves)) + form("-4,-70,9 -3,-68,9", "#7a4a2b")


def dead(tone, _):
    return "".join(form(way, shade(tone, 1.1)) for way in ("14,-52,8 30,-66,6 34,-84,2", "-4,-44,8 -24,-58,6 -30,-80,2", "0,0,16 2,-34,12 -2,-66,8 8,-92,2"))


def cactus(tone, _):
    return "".join(form(way, tone) for way in ("0,-26,13 22,-30,13 24,-52,12", "0,-38,13 -22,-42,13 -24,-62,12", "0,0,20 0,-74,20")) + form("-2,-84,9 3,-85,9", "#f08aa8")


def boulder(tone, snow):
    return (form("-44,0! -38,-34! -12,-56! 20,-48! 44,-16! 40,2! 0,8!", tone) + form("-35,-33! -12,-53! 15,-46! -6,-28!", shade(tone, 1.25))
            + (form("-41,-34! -12,-62 22,-54 38,-28! 14,-34 -8,-26 -24,-36", "#ffffff") if snow else ""))


def reed(tone, _):
    return "".join(form(f"{x},0,5 {x + lean * .4},{-tall * .6},5 {x + lean},{-tall},2", shade(tone, .9)) for x, lean, tall in ((-12, -12, 62), (-4, -4, 84), (4, 8, 70), (12, 18, 50))) + form("-8,-70,9 -8,-84,9", "#8a5a33")


PLANTS = {f.__name__: f for f in (fir, leafy, palm, dead, cactus, boulder, reed)}
# What stands together: each plant with its x and y from the middle of the tile, in points, and its size.
SPOTS = {
    "wood": "fir -54,-18,.5 fir -22,-28,.56 fir 16,-26,.6 fir 50,-16,.5 fir -76,-2,.46 fir -38,-5,.6 fir 0,-8,.64 fir 38,-2,.6 fir 72,2,.44 fir -20,12,.56 fir 20,13,.54",
    "copse": "fir -26,-12,.52 fir 12,-18,.62 fir 40,-4,.48 boulder -48,6,.2 fir -6,10,.5",
    "grove": "leafy -44,-12,.5 leafy -2,-22,.62 leafy 40,-10,.54 leafy -20,8,.56 leafy 22,11,.48 boulder 56,12,.18",
    "thicket": "fir -62,-10,.48 leafy -30,-20,.54 fir 8,-24,.62 leafy 46,-14,.56 leafy -48,8,.46 fir -12,8,.56 leafy 22,11,.5 boulder 64,10,.22",
    "pond": "leafy -74,-16,.5 fir -54,-24,.5 boulder 76,-2,.26 reed 56,-10,.26 reed -62,8,.28 boulder -48,14,.16 leafy 84,-14,.44",
    "oasis": "palm -70,-14,.6 palm 58,-22,.68 palm 78,-4,.5 boulder -58,10,.2 reed 46,12,.24", "cacti": "boulder -34,0,.36 cactus 2,-12,.5 cactus 34,6,.4 boulder 52,12,.18",
    "dying": "dead -40,-8,.56 boulder -10,-14,.32 dead 22,-4,.68 dead 52,10,.42 boulder 2,14,.2", "shore": "dead -76,-10,.5 boulder 68,-14,.4 reed -58,10,.28 boulder 60,12,.2 dead 84,0,.4",
    "rocks": "boulder -34,-10,.5 boulder 18,-16,.72 boulder 50,2,.42 boulder -8,12,.34", "shards": "boulder -72,-8,.4 boulder 66,-14,.5 boulder -56,12,.22 boulder 78,6,.24", "flowers": "",
}
WATER = {"lava": ("#f0642a", "#ffc04a"), "snow": ("#9fd3ee", "#d5eefa"), "mud": ("#66744a", "#87945a")}


def plant(name, x, foot, size, tone, snow=False):
    """One of PLANTS at its place, with its shadow towards the lower right."""
    return f'<g transform="translate({x:.1f} {foot:.1f}) scale({size:.2f})"><ellipse cx="12" cy="0" rx="38" ry="13" fill="#1d3a1c" opacity=".28"/>{PLANTS[name](tone, snow)}</g>'


@lru_cache(None)
def stamp(name, tone, snow):
    file = BytesIO()
    draw_svg(document(Picture(115, 125, plant(name, 55, 105, 1, tone, snow)), 1.5), 172.5, 187.5).save(file, "PNG", compress_level=1)
    return b64encode(file.getvalue()).decode()


def stamped_plant(name, x, foot, size, tone, snow=False):
    """The same for large pictures, as pixels: on those each filter would take a tenth of a second."""
    return (f'<image x="{x - 55 * size:.1f}" y="{foot - 105 * size:.1f}" width="{115 * size:.1f}" height="{125 * size:.1f}" '
            f'xlink:href="data:image/png;base64,{stamp(name, tone, snow)}"/>')


# What lies in a lake.
AFLOAT = {
    "wave": '<path d="M-9 0 q4.5 -3.4 9 0 t9 0" fill="none" stroke="#dcf3ff" stroke-opacity=".7" stroke-width="1.6" stroke-linecap="round"/>',
    "glint": '<ellipse rx="44" ry="9" fill="#d8f2ff" opacity=".3" filter="url(#soft)"/><path d="M-24 -2 q6 -4 12 0 t12 0 M4 4 q6 -4 12 0 t12 0" fill="none" stroke="#fff" stroke-opacity=".85" stroke-width="1.8" stroke-linecap="round"/>',
    "lilies": '<g transform="scale(1.25)"><g fill="#2d7fb4" opacity=".55"><ellipse cx="-10" cy="3" rx="13" ry="5.6"/><ellipse cx="12" cy="8" rx="10" ry="4.4"/><ellipse cx="13" cy="-5" rx="8" ry="3.6"/></g>'
              '<g fill="#62ad48" stroke="#3d7d38" stroke-width="1.2" stroke-linejoin="round"><path d="M-10 0 L1 -3 A12.5 5.4 0 1 1 -5 -5Z"/><path d="M12 5 L3 3.6 A9.5 4.2 0 1 1 7 8.8Z"/><path d="M13 -8 L20 -6 A7.6 3.4 0 1 1 20 -9.6Z"/></g>'
              '<path d="M-15 -2 Q-21 -7 -18 -10 Q-14 -8 -14 -4 Q-16 -12 -12 -14 Q-9 -11 -11 -4 Q-10 -9 -6 -10 Q-4 -6 -10 -2Z" fill="#f7b4cb" stroke="#b8577e" stroke-width=".9" stroke-linejoin="round"/></g>',
    "rocks": '<ellipse cx="2" cy="2" rx="32" ry="11" fill="#c9ebfa" opacity=".6"/><ellipse cx="2" cy="1" rx="27" ry="8.4" fill="#4d9fd2"/>'
             + plant("reed", -19, 0, .3, "#5f9f4a") + plant("boulder", -3, 0, .36, "#aea99c") + plant("boulder", 16, 3, .2, "#aea99c"),
}


@recipe
def lake(shore="", seed=1, width=204, marks=""):
    """One diamond of a lake. Each has a beach on its lower sides, which the lake's next tiles cover; on the upper ones only
    where shore says that land lies there: left, right or left+right. marks: what lies in it, such as wave+lilies."""
    dice, h, reach, left, right = random.Random(seed), width / 2, width * .15, "left" in shore, "right" in shore
    high = h + reach * 1.12
    at = lambda u, v: (h + reach + (u - v) * h, high + (u + v - 1) * h / 2)  # u, v from -.5 to .5 along the sides
    # The same seen from a side's middle: so far along it, and so far out. The sides are counted clockwise from the upper left.
    place = lambda side, along, out: at(*((-out, -along), (along, -out), (out, along), (-along, out))[side])
    bends = [[(-.3, dice.uniform(0, .05)), (-.1, dice.uniform(0, .05)), (.1, dice.uniform(0, .05)), (.25, 0)] * beach for beach in (left, right, True, True)]
    svg = blurs(edge=1.6, soft=3)
    # How far out each tone goes: to land above, over the lake's tiles there, and to land below.
    for tone, land, over, below, edge in (("#ecd9a2", .6, .5, .52, "edge"), ("#a5dcf0", .5, .74, .34, "edge"), ("#62b6e6", .43, .86, .28, "soft")):
        # Land on the upper right hides where the beach of the tile before ends, so this one begins there.
        outs, ring = [land if left else over + .09 * right, land if right else over, below, below], []
        for side, out in enumerate(outs):
            ring += [(*place(side, -outs[side - 1], out), True), *((*place(side, along, out - bend), False) for along, bend in bends[side])]
        svg += f'<path d="{outline(ring)}" fill="{tone}" filter="url(#{edge})"/>'
    for mark in filter(None, marks.split("+")):
        x, y = at(dice.uniform(-.36, .1), dice.uniform(-.36, .1))
        svg += f'<g transform="translate({x:.0f} {y:.0f})">{AFLOAT[mark]}</g>'
    return Picture(width + 2 * reach, high, svg)


@recipe
def spot(of="wood", land="grass", seed=1, pond=False, flowers=0, hill=False):
    """What fills free land: wood copse grove thicket rocks cacti dying, or, with a pond: pond oasis shore shards. `flowers`
    strews so many, and a hill lifts it all."""
    width, high, dice = 230, 150, random.Random(seed)
    x0, y0, (base, mark, leaves) = width / 2, high - 34, LANDS[land]
    ring = lambda across, down, dy=0: outline([(x0 + across * cos(t * pi / 7) * dice.uniform(.92, 1.08), y0 + dy + down * sin(t * pi / 7) * dice.uniform(.92, 1.08), False) for t in range(14)])
    svg = '<defs><filter id="edge"><feGaussianBlur stdDeviation="2.4"/></filter></defs>'
    if hill:
        dome = outline([(x, y, False) for x, y in ((-31, 2), (-22, -9), (-8, -15), (9, -14), (23, -7), (31, 2), (20, 8), (0, 10), (-20, 8))])
        svg += ('<defs><linearGradient id="foot" x1="0" y1="0" x2="0" y2="1"><stop offset=".45" stop-color="#fff"/><stop offset=".95" stop-color="#000"/></linearGradient>'
                f'<mask id="melting"><rect x="0" y="{y0 - 52}" width="{width}" height="86" fill="url(#foot)"/></mask></defs>'
                f'<g mask="url(#melting)"><g transform="translate({x0} {y0}) scale(2.9)">{clay(dome, shade(base, .86), "mound")}</g></g>')
    if pond:
        deep, light = WATER.get(land, ("#3f97d0", "#6cc0ee"))
        bank = "#ecd9a2" if land in ("grass", "meadow", "dark", "sand") else shade(base, .72)
        svg += "".join(f'<path d="{ring(across, down)}" fill="{tone}"/>' for across, down, tone in ((82, 29, shade(base, .86)), (75, 25, bank), (68, 21, deep)))
        svg += (f'<ellipse cx="{x0 - 8}" cy="{y0 - 3}" rx="46" ry="12" fill="{light}" opacity=".75"/><path d="M{x0 - 34} {y0 - 4} q9 -5 18 0 t18 0 M{x0 + 4} {y0 + 8} q8 -4 16 0 t16 0" fill="none" stroke="#fff" stroke-opacity=".8" stroke-width="2" stroke-linecap="round"/>')
    for _ in range(flowers):
        turn, far = dice.uniform(0, 2 * pi), dice.random() ** .5
        x, y = x0 + 88 * far * cos(turn), y0 + 30 * far * sin(turn)
        svg += f'<circle cx="{x:.0f}" cy="{y + 1.6:.0f}" r="3.2" fill="{mark}"/><circle cx="{x:.0f}" cy="{y:.0f}" r="{dice.uniform(2, 3.2):.1f}" fill="{dice.choice(("#fff", "#ffe27a", "#f59ab5", "#c9a5ff"))}"/>'
    words = SPOTS[of].split()
    for name, place in sorted(zip(words[::2], words[1::2]), key=lambda each: float(each[1].split(",")[1])):
        x, y, size = map(float, place.split(","))
        tone = {"sand": "#c08a58", "lava": "#5c4a54"}.get(land, "#aea99c") if name == "boulder" else dice.choice(leaves)
        lift = 30 * max(0, 1 - (x / 80) ** 2) if hill else 0
        svg += plant(name, x0 + x, y0 + y * .9 - lift, size * dice.uniform(.94, 1.06), tone, land == "snow")
    return Picture(width, high, svg)


@recipe
def grown(of="fir", size=120, colour="#2c7a4a"):
    """A plant alone."""
    return Picture(size, size, plant(of, size * .46, size * .9, size * .0082, colour))


# The kingdom's zones from the coast to the throne, and what grows there.
ZONES = {"meadow": "leafy fir leafy", "dark": "fir fir leafy", "sand": "palm cactus boulder", "snow": "fir fir boulder",
         "mud": "dead leafy boulder", "lava": "dead boulder boulder"}


@recipe
def kingdom(width=1126, height=603, seed=5):
    """The whole kingdom as the mini map shows it: an island of six lands, one within the other. Its sides lie 512 points to
    the left and right of the middle, 256 above and below."""
    dice, corners, x0, y0 = random.Random(seed), ((0, -1), (1, 0), (0, 1), (-1, 0)), width / 2, height / 2

    def place(side, k, reach):
        """A point on a ring, so far along one of its sides."""
        (a, b), (c, d) = corners[side], corners[(side + 1) % 4]
        return x0 + 512 * reach * (a + (c - a) * k), y0 + 256 * reach * (b + (d - b) * k)

    def ring(reach, stray):
        return outline([(*place(side, k / 12, reach + dice.uniform(-stray, stray)), False) for side in range(4) for k in range(12)])

    coast = ring(1.012, .006)
    svg = "".join(f'<path d="{coast}" fill="{tone}" stroke="{tone}" stroke-opacity="{strength}" stroke-width="{wide}" stroke-linejoin="round"/>'
                  for tone, strength, wide in (("#9fdcf2", .35, 46), ("#c8eef8", .5, 28), ("#ecd9a2", 1, 14)))
    spots = []
    for i, (land, plants) in enumerate(ZONES.items()):
        base, _, leaves = LANDS[land]
        svg += f'<path d="{ring(1 - i / 6, .007 if i else .002)}" fill="{base}" stroke="{shade(base, .78)}" stroke-width="5"/>'
        for _ in range((90, 100, 56, 46, 26, 9)[i]):
            x, y = place(dice.randrange(4), dice.random(), dice.uniform(1 - (i + .8) / 6, 1 - (i + .2) / 6))
            name = dice.choice(plants.split())
            spots.append((y, x, name, {"sand": "#c08a58", "lava": "#5c4a54"}.get(land, "#aea99c") if name == "boulder" else dice.choice(leaves), land == "snow"))
    for i in range(8):  # streams of fire round the throne
        x, y = place(i % 4, dice.random(), dice.uniform(.05, .13))
        svg += f'<path d="M{x:.0f} {y:.0f} l-9 4 l7 5 l-12 5" fill="none" stroke="#ff8a3a" stroke-width="3.4" stroke-linecap="round" stroke-linejoin="round"/>'
    for y, x, name, tone, snow in sorted(spots):
        svg += stamped_plant(name, x, y, dice.uniform(.2, .3), tone, snow)
    return Picture(width, height, svg)


@recipe
def sea(width=640, height=1000, seed=3, colour="#3f97d0"):
    """Open water with ripples."""
    dice = random.Random(seed)
    svg = f'<rect width="{width}" height="{height}" fill="{colour}"/>'
    for _ in range(26):
        svg += f'<ellipse cx="{dice.uniform(0, width):.0f}" cy="{dice.uniform(0, height):.0f}" rx="{dice.uniform(50, 120):.0f}" ry="{dice.uniform(10, 22):.0f}" fill="{shade(colour, dice.choice((.94, 1.07)))}" opacity=".6"/>'
    for _ in range(70):
        svg += f'<path d="M{dice.uniform(0, width):.0f} {dice.uniform(0, height):.0f} q7 -5 14 0 t14 0" fill="none" stroke="#fff" stroke-opacity=".38" stroke-width="2.4" stroke-linecap="round"/>'
    return Picture(width, height, svg)
