"""Large pictures behind whole screens: a painted valley with its castle."""
import random
from math import cos, pi, sin

from .blocks import Scene
from .buildings import put_together
from .icons import icon as picture
from .nature import tree_shape
from .paint import Picture, gradient, recipe, shade

MOODS = {
    "day": dict(sky=("#5fb4e8", "#cfeefc"), sun="#fff7d0", far="#9cc3d6", hills=("#7fb87a", "#6aa95a", "#579a48"), water="#5aa9d6", light=0),
    "dusk": dict(sky=("#2b3f78", "#f0a070"), sun="#ffe0a0", far="#6f6f9c", hills=("#5d7a78", "#476a55", "#345a40"), water="#7a86b8", light=.18),
    "night": dict(sky=("#0b1b33", "#2f5277"), sun="#f3f6ff", far="#2c4a6b", hills=("#2c5a56", "#234b42", "#1a3a32"), water="#2f5f8a", light=.3),
}


def ridge(width, height, base, rise, dice, steps=9):
    """A hill's outline from the left to the right."""
    points = [(width * i / steps, height * base - dice.uniform(0, rise) * height) for i in range(steps + 1)]
    d = f"M-10 {height} L-10 {points[0][1]:.0f} "
    for (x0, y0), (x1, y1) in zip(points, points[1:]):
        d += f"C{(x0 + x1) / 2:.0f} {y0:.0f} {(x0 + x1) / 2:.0f} {y1:.0f} {x1:.0f} {y1:.0f} "
    return d + f"L{width + 10} {height}Z"


@recipe
def valley(mood="day", width=640, height=1136, castle=2.0, seed=7, of="castle", stage=3, trees=26, foot=True):
    """A valley with a castle (or another shape; - for none) on its hill. mood: day dusk night."""
    m, dice = MOODS[mood], random.Random(seed)
    svg = f'<defs>{gradient("sky", m["sky"])}<radialGradient id="halo"><stop offset="0" stop-color="{m["sun"]}" stop-opacity=".8"/><stop offset=".45" stop-color="{m["sun"]}" stop-opacity=".2"/><stop offset="1" stop-color="{m["sun"]}" stop-opacity="0"/></radialGradient></defs><rect width="{width}" height="{height}" fill="url(#sky)"/>'
    svg += f'<circle cx="{width * .76}" cy="{height * .16}" r="{width * .34}" fill="url(#halo)"/><circle cx="{width * .76}" cy="{height * .16}" r="{width * .085}" fill="{m["sun"]}"/>'
    if mood == "night":
        svg += "".join(f'<circle cx="{dice.uniform(0, width):.0f}" cy="{dice.uniform(0, height * .4):.0f}" r="{dice.uniform(.6, 1.8):.1f}" fill="#fff" opacity="{dice.uniform(.4, 1):.1f}"/>' for _ in range(70))
    for _ in range(5):
        x, y, r = dice.uniform(0, width), dice.uniform(height * .06, height * .32), dice.uniform(20, 42)
        svg += f'<g fill="#fff" opacity="{.28 if mood != "day" else .75}">' + "".join(f'<ellipse cx="{x + k * r * .9:.0f}" cy="{y + abs(k) * 5:.0f}" rx="{r * (1 - abs(k) * .22):.0f}" ry="{r * (.5 - abs(k) * .1):.0f}"/>' for k in (-2, -1, 0, 1, 2)) + "</g>"
    for i, (x, top) in enumerate(((.1, .42), (.47, .39), (.86, .41), (.28, .45), (.67, .46))):
        y, half, foot_y = height * (top + dice.uniform(-.01, .01)), width * dice.uniform(.2, .27), height * .6
        tone = shade(m["far"], 1 if i < 3 else .92)
        cap = lambda k, side: (width * x + half * k * side, y + (foot_y - y) * k)
        svg += f'<path d="M{width * x - half:.0f} {foot_y:.0f} L{width * x:.0f} {y:.0f} L{width * x + half:.0f} {foot_y:.0f}Z" fill="{tone}"/>'
        svg += f'<path d="M{width * x:.0f} {y:.0f} L{width * x + half:.0f} {foot_y:.0f} L{width * x + half * .1:.0f} {foot_y:.0f}Z" fill="{shade(tone, .9)}"/>'
        (lx, ly), (rx, ry) = cap(.27, -1), cap(.27, 1)
        svg += f'<path d="M{width * x:.0f} {y:.0f} L{rx:.0f} {ry:.0f} L{rx - half * .13:.0f} {ry - 7:.0f} L{width * x:.0f} {ry + 8:.0f} L{lx + half * .13:.0f} {ly - 7:.0f} L{lx:.0f} {ly:.0f}Z" fill="#fff" opacity="{.85 if mood == "day" else .35}"/>'
    svg += f'<path d="{ridge(width, height, .56, .05, dice)}" fill="{m["hills"][0]}"/>'
    svg += "".join(tree_shape(dice.uniform(0, width), height * dice.uniform(.545, .575), .5, shade(m["hills"][0], .72)) for _ in range(18))
    svg += f'<path d="{ridge(width, height, .66, .05, dice)}" fill="{m["hills"][1]}"/>'
    svg += (f'<path d="M{width * .5} {height * .68} C{width * .2} {height * .76} {width * .9} {height * .82} {width * .42} {height + 9} L{width * .78} {height + 9} '
            f'C{width * 1.05} {height * .82} {width * .42} {height * .76} {width * .56} {height * .68}Z" fill="{shade("#e0c98e", 1 - m["light"] * 1.4)}"/>')
    if of != "-":
        scene = Scene()
        put_together(scene, of, stage)
        left, right = min(x for x, _ in scene.points), max(x for x, _ in scene.points)
        bottom = max(y for _, y in scene.points)
        svg += f'<g transform="translate({width / 2 - (left + right) / 2 * castle:.0f},{height * .715 - bottom * castle:.0f}) scale({castle})">{scene.svg()}</g>'
    if foot:
        spots = sorted(((dice.uniform(-10, width + 10), dice.uniform(.7, 1.02)) for _ in range(trees * 3)), key=lambda p: p[1])
        kept = [(x, y) for x, y in spots if abs(x - width * .55) > width * (.22 + (y - .7) * .4)][:trees]
        svg += "".join(tree_shape(x, height * y, (.9 + (y - .7) * 5) * min(1, height / 900 + .2), shade("#37803b", 1 - m["light"]), dice.choice(("fir", "fir", "round"))) for x, y in kept)
    if m["light"]:
        svg += f'<rect width="{width}" height="{height}" fill="#0b1b4a" opacity="{m["light"] * .8}"/>'
    return Picture(width, height, svg)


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
    svg += "".join(tree_shape(width * x, height * y, dice.uniform(1.9, 2.5), shade("#37803b", 1 - m["light"]), dice.choice(("fir", "round"))) for x, y in sorted(spots, key=lambda p: p[1]))
    return Picture(width, height, svg)


@recipe
def hall(width=640, height=460, wall="#2a3648", carpet="#8a2f28", icon="crown", pillars=4, fire=True):
    """A hall with pillars, banners and a carpet, behind heroes and their pages."""
    floor = height * .74
    svg = f'<defs>{gradient("wall", (shade(wall, .62), shade(wall, 1.12)))}{gradient("floor", (shade(wall, .8), shade(wall, .5)))}{gradient("carpet", (shade(carpet, .75), carpet))}<radialGradient id="torch"><stop offset="0" stop-color="#ffb347" stop-opacity=".5"/><stop offset="1" stop-color="#ffb347" stop-opacity="0"/></radialGradient></defs>'
    svg += f'<rect width="{width}" height="{floor}" fill="url(#wall)"/><rect y="{floor}" width="{width}" height="{height - floor}" fill="url(#floor)"/>'
    for row in range(int(floor / 26)):
        svg += f'<path d="M0 {row * 26} H{width}" stroke="#000" stroke-opacity=".16"/>'
        svg += "".join(f'<path d="M{x + (row % 2) * 30} {row * 26} v26" stroke="#000" stroke-opacity=".12"/>' for x in range(20, width, 60))
    svg += f'<path d="M{width * .38} {floor} H{width * .62} L{width * .78} {height} H{width * .22}Z" fill="url(#carpet)"/>'
    svg += f'<path d="M{width * .38} {floor} L{width * .22} {height} M{width * .62} {floor} L{width * .78} {height}" stroke="#e2b04a" stroke-width="4"/>'
    places = [width * (i + .5) / pillars for i in range(pillars)]
    for left, right in zip(places, places[1:]):
        x, w = (left + right) / 2, width * .085
        svg += (f'<path d="M{x - w / 2} {height * .1} h{w} V{height * .46} l{-w / 2} {w * .34} l{-w / 2} {-w * .34}Z" fill="{carpet}" stroke="#e2b04a" stroke-width="2.4"/>'
                + picture(icon, x - w * .36, height * .17, w * .72))
    for x in places:
        w = width * .055
        svg += (f'<rect x="{x - w / 2}" y="0" width="{w}" height="{floor + 8}" fill="{shade(wall, 1.45)}"/><rect x="{x - w / 2}" y="0" width="{w * .3}" height="{floor + 8}" fill="#fff" opacity=".12"/>'
                f'<rect x="{x + w * .22}" y="0" width="{w * .28}" height="{floor + 8}" fill="#000" opacity=".2"/><rect x="{x - w * .72}" y="{floor - 6}" width="{w * 1.44}" height="18" rx="3" fill="{shade(wall, 1.6)}"/>')
        if fire:
            svg += f'<circle cx="{x}" cy="{height * .4}" r="{w * 2.2}" fill="url(#torch)"/>' + picture(":fire", x - w * .5, height * .34, w)
    return Picture(width, height, svg)


@recipe
def banner(icon="party-popper", colour="#3c6ea5", width=640, height=250, side="right"):
    """A wide picture over a page or an offer: its colour, rays of light and what it is about."""
    x = width * {"left": .22, "middle": .5, "right": .78}[side]
    svg = f'<defs>{gradient("ground", (shade(colour, 1.12), shade(colour, .45)))}</defs><rect width="{width}" height="{height}" fill="url(#ground)"/>'
    for i in range(14):
        a, b = 2 * pi * i / 14, 2 * pi * (i + .5) / 14
        svg += f'<path d="M{x} {height / 2} L{x + width * cos(a):.0f} {height / 2 + width * sin(a):.0f} L{x + width * cos(b):.0f} {height / 2 + width * sin(b):.0f}Z" fill="#fff" opacity=".07"/>'
    size = height * .74
    svg += f'<circle cx="{x}" cy="{height / 2}" r="{size * .62}" fill="#fff" opacity=".1"/>' + picture(icon, x - size / 2, (height - size) / 2, size, outline=True)
    svg += f'<path d="M0 1.5 H{width} M0 {height - 1.5} H{width}" stroke="#e2b04a" stroke-width="3"/>'
    return Picture(width, height, svg)
