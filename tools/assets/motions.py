"""The templates of animations: functions that put parts into a box 100 by 100 around its middle and make them move.

A line in assets/animations names one of them with its settings; the function's defaults tell their kinds. What a
template makes is scaled to the size that the line asks for.
"""
import inspect
from math import cos, pi, radians, sin

from drawing.paint import shade

MOTIONS = {}
STRETCHING = ("sweep", "rim", "ring")  # these fill an oblong box; the others only spread in it
GOLD, FIRE, SKY, GREEN = "#ffd97a", "#ff9a3c", "#9fd4ff", "#8df0a8"


def motion(function):
    """Makes a function usable as a template, under its own name."""
    MOTIONS[function.__name__] = function
    function.signature = inspect.signature(function)
    return function


class Animation:
    """Parts and what they do. Numbers of a track add to a part's place and turn, and multiply its scale and alpha."""

    def __init__(self):
        self.parts, self.movements = [], []

    def part(self, picture="-", x=0, y=0, of="-", turn=0, scale=1, alpha=1, colour="#ffffff", add=False, order=0, name=None):
        """A picture (or a bare joint) standing at x, y from its parent's joint or the middle. Returns its name."""
        wide, high = scale if isinstance(scale, tuple) else (scale, scale)
        name = name or f"part{len(self.parts) + 1}"
        self.parts.append(dict(name=name, picture=picture, of=of, x=x, y=y, turn=turn, wide=wide, high=high, alpha=alpha,
                               colour=colour, order=order, add=add))
        return name

    def light(self, picture, **settings):
        """In its own colour, also on a green lawn; what is added to a green would turn yellow."""
        return self.part(f"fx_{picture}.png", **settings)

    def movement(self, seconds, loop=True, name="Animation1"):
        self.movements.append(dict(name=name, seconds=seconds, loop=loop, tracks=[]))

    def move(self, part, what, keys, ease="smooth"):
        """keys: {0: value at the beginning, .5: halfway, 1: at the end}"""
        movement = self.movements[-1]
        movement["tracks"].append(dict(part=part, what=what, ease=ease,
                                       keys=[(at * movement["seconds"], value) for at, value in keys.items()]))

    def cycle(self, part, what, function, phase=0, steps=8):
        """Runs the function's 0 to 1 again and again, beginning somewhere in the middle of it."""
        keys = {}
        for i in range(steps + 1):
            at = (i / steps - phase) % 1
            keys[at] = function(i / steps) if 0 < i < steps else None
        wrap = -phase % 1
        keys = {at: value for at, value in keys.items() if value is not None}
        if wrap:
            keys[max(0, wrap - 1e-3)], keys[wrap] = function(1), function(0)
            keys[0] = keys[1] = function(phase % 1)
        else:
            keys[0], keys[1] = function(0), function(1)
        self.move(part, what, dict(sorted(keys.items())), "linear")


def there_and_back(u):
    return sin(pi * u)


# --- Lights

@motion
def glow(a, colour=GOLD, seconds=1.6, once=False):
    """A halo that breathes."""
    halo = a.light("glow", colour=colour, scale=1.04)
    a.part("fx_glow.png", of=halo, scale=.5, alpha=.7, add=True)
    a.movement(seconds, not once)
    a.move(halo, "scale", {0: .82, .5: 1, 1: .82})
    a.move(halo, "alpha", {0: 0 if once else .55, .5: 1, 1: 0 if once else .55})


@motion
def rays(a, colour=GOLD, seconds=8.0):
    """A wheel of light that turns slowly behind a prize."""
    halo = a.light("glow", colour=colour, scale=.9, alpha=.8)
    wheels = [a.light("rays", colour=colour, scale=.62, alpha=.9), a.light("rays", colour=colour, scale=.5, alpha=.6)]
    a.movement(seconds)
    a.move(wheels[0], "turn", {0: 0, 1: 60}, "linear")
    a.move(wheels[1], "turn", {0: 0, 1: -60}, "linear")
    a.move(halo, "alpha", {0: .8, .25: 1, .5: .8, .75: 1, 1: .8})


@motion
def sparkle(a, colour="#fff3c4", count=5, seconds=2.4, once=False):
    """Stars that flash here and there."""
    stars = []
    for i in range(count):
        turn = 2.4 * i
        reach = 12 + 30 * ((i * .618 + .3) % 1)
        stars.append(a.light("star", x=reach * cos(turn), y=reach * sin(turn), colour=colour, scale=.3 + .14 * (i % 3)))
    a.movement(seconds, not once)
    for i, star in enumerate(stars):
        phase = i / count
        if once:
            a.move(star, "scale", {0: 0, phase / 2 + .01: 0, phase / 2 + .25: 1, phase / 2 + .5: 0})
        else:
            a.cycle(star, "scale", lambda u: max(0, there_and_back(u * 2)) if u < .5 else 0, phase, 12)
        a.cycle(star, "turn", lambda u: 90 * u, phase)


@motion
def burst(a, colour=GOLD, seconds=0.9, count=10):
    """A flash from which sparks fly, once."""
    flash, ring = a.light("glow", colour=colour), a.light("ring", colour=colour)
    sparks = [a.light("star" if i % 2 else "spark", colour=colour, scale=.3 - .06 * (i % 3)) for i in range(count)]
    a.movement(seconds, loop=False)
    a.move(flash, "scale", {0: .2, .2: 1.2, 1: .6}, "out")
    a.move(flash, "alpha", {0: 1, .25: 1, 1: 0})
    a.move(ring, "scale", {0: .1, .7: 1.05}, "out")
    a.move(ring, "alpha", {0: 1, .3: .8, .7: 0})
    for i, spark in enumerate(sparks):
        turn, reach = 2 * pi * (i + .3 * (i % 2)) / count, 44 - 9 * (i % 3)
        a.move(spark, "x", {0: 0, 1: reach * cos(turn)}, "out")
        a.move(spark, "y", {0: 0, 1: reach * sin(turn)}, "out")
        a.move(spark, "alpha", {0: 1, .5: 1, 1: 0})
        a.move(spark, "scale", {0: .5, .3: 1.2, 1: .5})


@motion
def sweep(a, colour="#fff3c4", seconds=0.9, once=True):
    """A band of light that runs over a button."""
    band = a.part("fx_beam.png", colour=colour, scale=(.3, .6), add=True)
    a.movement(seconds, not once)
    a.move(band, "x", {0: -36, 1: 36})
    a.move(band, "alpha", {0: 0, .2: .85, .8: .85, 1: 0})


@motion
def ring(a, colour=GOLD, seconds=1.2, count=2, loop=True):
    """Rings that spread one after the other, as around a tapped place."""
    rings = [a.light("ring", colour=colour, scale=1.04) for _ in range(count)]
    a.movement(seconds, loop)
    for i, each in enumerate(rings):
        phase = i / count if loop else 0
        delay = 0 if loop else i * .2
        if loop:
            a.cycle(each, "scale", lambda u: .15 + .85 * u, phase)
            a.cycle(each, "alpha", lambda u: (1 - u) ** .7, phase)
        else:
            a.move(each, "scale", {0: .1, delay: .1, .8 + delay: 1}, "out")
            a.move(each, "alpha", {0: 1, delay: 1, .8 + delay: 0})


@motion
def vortex(a, colour=SKY, seconds=1.6):
    """A whirl that draws things in."""
    halo = a.light("glow", colour=colour, alpha=.5)
    whirls = [a.light("swirl", colour=colour, scale=.62), a.light("swirl", colour="#ffffff", scale=.4, alpha=.6)]
    a.movement(seconds)
    a.move(whirls[0], "turn", {0: 0, 1: 120}, "linear")
    a.move(whirls[1], "turn", {0: 60, 1: 300}, "linear")
    a.move(halo, "scale", {0: .9, .5: 1.05, 1: .9})


@motion
def shield(a, colour=SKY, seconds=2.4):
    """A dome of light over something that nobody may attack."""
    dome = a.light("dome", colour=colour, scale=.62)
    shine = a.light("star", x=-22, y=24, scale=.3)
    a.movement(seconds)
    a.move(dome, "alpha", {0: .7, .5: 1, 1: .7})
    a.move(dome, "scale", {0: .98, .5: 1.02, 1: .98})
    a.move(shine, "scale", {0: 0, .3: 0, .45: 1, .6: 0})


@motion
def rim(a, colour=GOLD, seconds=1.4, once=False):
    """The edge of a button or cell, lighting up."""
    edge = a.light("edge", colour=colour, scale=.625)
    a.movement(seconds, not once)
    a.move(edge, "alpha", {0: 0 if once else .35, .5: 1, 1: 0 if once else .35})


@motion
def comet(a, colour=GOLD, seconds=0.6):
    """A ball of light on its way, with stars about it."""
    halo, core = a.light("glow", colour=colour), a.light("spark", scale=.5)
    stars = [a.light("star", colour=colour, scale=.42) for _ in range(4)]
    a.movement(seconds)
    a.move(halo, "scale", {0: .85, .5: 1, 1: .85})
    a.move(core, "scale", {0: 1, .5: 1.15, 1: 1})
    for i, star in enumerate(stars):
        turn = pi / 2 * i + .4
        a.cycle(star, "x", lambda u: (8 + 30 * u) * cos(turn + u), i / 4)
        a.cycle(star, "y", lambda u: (8 + 30 * u) * sin(turn + u), i / 4)
        a.cycle(star, "scale", lambda u: 1 - u, i / 4)


@motion
def firework(a, seconds=2.4, count=3):
    """Rockets that burst in different colours."""
    colours = ("#ffd35a", "#ff6f7f", "#7fc8ff", "#9dff9a", "#e29bff")
    places = ((-18, 16), (20, 24), (2, -2), (-26, -8), (26, -6))
    bursts = []
    for i in range(count):
        x, y = places[i % 5]
        bursts.append((a.light("glow", x=x, y=y, colour=colours[i % 5], scale=.6),
                       [a.light("spark", x=x, y=y, colour=colours[i % 5], scale=.13) for _ in range(12)]))
    a.movement(seconds)
    for i, (flash, sparks) in enumerate(bursts):
        phase = -i / count
        a.cycle(flash, "scale", lambda u: there_and_back(min(1, u * 4)), phase, 16)
        for j, spark in enumerate(sparks):
            turn, reach = 2 * pi * j / 12, 25 if j % 2 else 17
            a.cycle(spark, "x", lambda u: reach * cos(turn) * (1 - (1 - min(1, 1.6 * u)) ** 3), phase, 10)
            a.cycle(spark, "y", lambda u: reach * sin(turn) * (1 - (1 - min(1, 1.6 * u)) ** 3) - 14 * u * u, phase, 10)
            a.cycle(spark, "alpha", lambda u: max(0, 1 - 1.5 * u) ** .6, phase, 10)


# --- Fire, smoke, water, weather

@motion
def fire(a, colour=FIRE, inner="#ffe27a", seconds=0.8):
    """A flame with a brighter heart, a glow and sparks."""
    halo = a.light("glow", colour=colour, alpha=.55, y=-8)
    root = a.part(y=-40)
    flames = [a.part("fx_flame.png", of=root, y=38, colour=shade(colour, .82), scale=(.72, .86)),
              a.part("fx_flame.png", of=root, y=33, colour=colour, scale=(.56, .68)),
              a.part("fx_flame.png", of=root, y=24, colour=inner, scale=(.32, .42))]
    sparks = [a.light("spark", x=-10 + 10 * i, y=-12, colour=inner, scale=.1) for i in range(3)]
    a.movement(seconds)
    a.move(halo, "alpha", {0: .8, .3: 1, .6: .75, 1: .8})
    for i, each in enumerate(flames):
        way = 1 if i % 2 else -1
        a.move(each, "scaley", {0: 1, .25: 1.1, .5: .94, .75: 1.06, 1: 1})
        a.move(each, "scalex", {0: 1, .3: .93, .55: 1.06, 1: 1})
        a.move(each, "turn", {0: 0, .25: 5 * way, .7: -5 * way, 1: 0})
    for i, spark in enumerate(sparks):
        a.cycle(spark, "y", lambda u: 54 * u, i / 3)
        a.cycle(spark, "x", lambda u: 7 * sin(5 * u + i), i / 3)
        a.cycle(spark, "alpha", lambda u: 1 - u, i / 3)


@motion
def smoke(a, colour="#5c6672", seconds=3.0, count=6, alpha=1.0):
    """Puffs that rise, grow and fade."""
    puffs = [a.part("fx_puff.png", y=-34, colour=shade(colour, 1 + .12 * (i % 3)), scale=.42, alpha=alpha) for i in range(count)]
    a.movement(seconds)
    for i, puff in enumerate(puffs):
        phase = i / count
        a.cycle(puff, "y", lambda u: 66 * u, phase)
        a.cycle(puff, "x", lambda u: 12 * u * u + 5 * sin(4 * u + 2 * i), phase)
        a.cycle(puff, "scale", lambda u: .4 + 1.1 * u, phase)
        a.cycle(puff, "alpha", lambda u: min(1, 5 * u) * (1 - u ** 2), phase)
        a.cycle(puff, "turn", lambda u: 40 * u * (1 if i % 2 else -1), phase)


@motion
def dust(a, colour="#e8d5ae", seconds=1.2):
    """Low puffs to both sides, as under a hammer."""
    puffs = [a.part("fx_puff.png", y=-26, colour=shade(colour, 1 - .1 * (i % 2)), scale=.26) for i in range(6)]
    a.movement(seconds)
    for i, puff in enumerate(puffs):
        phase, way = i / 6, 1 if i % 2 else -1
        a.cycle(puff, "x", lambda u: way * 36 * u ** .6, phase)
        a.cycle(puff, "y", lambda u: (10 + 6 * (i % 3)) * u, phase)
        a.cycle(puff, "scale", lambda u: .5 + u, phase)
        a.cycle(puff, "alpha", lambda u: .9 * (1 - u), phase)


@motion
def fountain(a, colour="#d6f1ff", seconds=0.9, count=12):
    """Drops that rise and fall in two arcs."""
    drops = [a.part("fx_drop.png", y=-18, colour=colour, scale=.14 - .02 * (i % 3), alpha=.9) for i in range(count)]
    foam = a.part("fx_puff.png", y=-26, colour="#ffffff", scale=(.5, .16), alpha=.5)
    a.movement(seconds)
    for i, drop in enumerate(drops):
        phase, way = (i * .382) % 1, (1 if i % 2 else -1) * (16 + 8 * (i % 3))
        a.cycle(drop, "x", lambda u: way * u, phase)
        a.cycle(drop, "y", lambda u: 4 * (44 - 4 * (i % 3)) * u * (1 - u) - 6 * u, phase)
        a.cycle(drop, "turn", lambda u: (160 * u if way > 0 else -160 * u), phase)
        a.cycle(drop, "alpha", lambda u: min(1, 8 * u, 6 * (1 - u)), phase, 12)
    a.move(foam, "scale", {0: 1, .5: 1.15, 1: 1})


@motion
def waves(a, colour="#ffffff", seconds=4.0, count=5):
    """Crests that wash towards the shore and fade."""
    crests = [a.part("fx_wave.png", x=-30 + 15 * i, y=-24 + 20 * ((i * .618) % 1), colour=colour, scale=.2 + .04 * (i % 2))
              for i in range(count)]
    a.movement(seconds)
    for i, crest in enumerate(crests):
        phase = (i * .618) % 1
        a.cycle(crest, "x", lambda u: 16 * u - 8, phase)
        a.cycle(crest, "y", lambda u: 8 * u, phase)
        a.cycle(crest, "alpha", lambda u: .75 * there_and_back(u), phase)


@motion
def fall(a, picture="fx_flake.png", colour="#ffffff", seconds=4.0, count=7, zoom=0.16):
    """Snow, leaves or paper that come down, swaying."""
    things = [a.part(picture, x=-42 + 84 * ((i * .618) % 1), y=44, colour=colour, scale=zoom * (1 - .25 * (i % 3))) for i in range(count)]
    a.movement(seconds)
    for i, thing in enumerate(things):
        phase, way = i / count, 1 if i % 2 else -1
        a.cycle(thing, "y", lambda u: -88 * u, phase)
        a.cycle(thing, "x", lambda u: way * 6 * sin(2 * pi * u), phase, 12)
        a.cycle(thing, "turn", lambda u: way * 200 * u, phase)
        a.cycle(thing, "alpha", lambda u: min(1, 6 * u, 5 * (1 - u)), phase, 12)


# --- Things

@motion
def pulse(a, picture="fx_star.png", colour="#ffffff", seconds=1.2, zoom=1.0):
    """A picture that swells and shrinks."""
    thing = a.part(picture, colour=colour, scale=zoom)
    a.movement(seconds)
    a.move(thing, "scale", {0: 1, .5: 1.14, 1: 1})


@motion
def floating(a, picture="fx_star.png", colour="#ffffff", seconds=2.0, zoom=1.0, height=10.0):
    """A picture that hovers up and down."""
    thing = a.part(picture, colour=colour, scale=zoom)
    a.movement(seconds)
    a.move(thing, "y", {0: -height / 2, .5: height / 2, 1: -height / 2})


@motion
def flight(a, bird="", wing="", seconds=16.0, away=0.65):
    """A bird that sweeps across the screen to the left, and is away for that part of the time. Its wings' root lies in its middle."""
    body = a.part(bird, x=400)
    wings = [a.part(of=body, x=x, y=-8, turn=turn, order=order) for x, turn, order in ((18, 22, -1), (8, 8, 1))]
    for root in wings:
        a.part(wing, of=root, x=-2, y=8)
    a.movement(seconds)
    there, beats = 1 - away, int((1 - away) * seconds * 3)
    a.move(body, "x", {0: 0, there: -800, 1: -800}, "linear")
    a.move(body, "y", {0: 70, there / 2: 0, there: 70})
    for root in wings:
        a.move(root, "scaley", {there * i / beats / 2: (1, -.45)[i % 2] for i in range(2 * beats + 1)})


@motion
def shake(a, picture="fx_star.png", colour="#ffffff", seconds=1.6, zoom=1.0, once=False):
    """A picture that rings like a bell, then rests."""
    thing = a.part(picture, colour=colour, scale=zoom)
    a.movement(seconds, not once)
    a.move(thing, "turn", {0: 0, .06: 14, .14: -14, .22: 11, .3: -9, .38: 5, .46: 0})
    a.move(thing, "scale", {0: 1, .1: 1.1, .4: 1.1, .5: 1})


@motion
def hammer(a, picture="", seconds=0.9, zoom=1.0):
    """A tool that strikes, with sparks."""
    arm = a.part(x=20, y=-24, name="handle")
    a.part(picture, of=arm, x=-22, y=24, scale=zoom)
    sparks = [a.light("spark", x=-24, y=-18, colour=GOLD, scale=.14) for _ in range(5)]
    a.movement(seconds)
    a.move(arm, "turn", {0: 0, .35: 34, .55: -14, .66: -6, 1: 0})
    for i, spark in enumerate(sparks):
        turn = radians(30 + 30 * i)
        a.move(spark, "x", {.54: 0, .9: 26 * cos(turn)}, "out")
        a.move(spark, "y", {.54: 0, .9: 22 * sin(turn)}, "out")
        a.move(spark, "alpha", {0: 0, .53: 0, .54: 1, .7: 1, .92: 0}, "linear")


@motion
def chest(a, wood="wood", colour=GOLD):
    """A chest with six movements: it opens, shines, closes, jumps, rests, and falls into place."""
    halo = a.light("glow", y=16, colour=colour, alpha=.9)
    wheel = a.light("rays", y=16, colour=colour, scale=.6)
    body = a.part(y=-14, name="body")
    inside = a.part(f"fx_chest_{wood}_inside.png", of=body, y=12, scale=.585, name="inside")
    lid = a.part(f"fx_chest_{wood}_lid.png", of=body, y=12, scale=.585, name="lid")
    light = a.light("glow", of=body, y=16, colour=colour, scale=(.8, .5))
    a.part(f"fx_chest_{wood}_box.png", of=body, y=12, scale=.585)
    stars = [a.light("star", y=6, colour=colour, scale=.34) for _ in range(6)]

    def shine(strength, lid_turn=0):
        for part in (halo, wheel, light):
            a.move(part, "alpha", {0: strength})
        a.move(inside, "alpha", {0: 0})
        a.move(lid, "scaley", {0: lid_turn or 1})

    def no_stars():
        for star in stars:
            a.move(star, "alpha", {0: 0})

    a.movement(1.0, False, "open")
    a.move(body, "turn", {0: 0, .08: 4, .16: -4, .24: 4, .32: 0})
    a.move(body, "scaley", {0: 1, .3: .9, .42: 1.08, .55: 1})
    a.move(lid, "scaley", {0: 1, .32: 1, .46: -.55}, "out")
    a.move(lid, "y", {0: 0, .32: 0, .46: 4})
    a.move(inside, "alpha", {0: 0, .36: 0, .42: 1})
    a.move(inside, "scaley", {0: .3, .36: .3, .5: 1}, "over")
    for part in (halo, wheel, light):
        a.move(part, "alpha", {0: 0, .34: 0, .55: 1})
    a.move(wheel, "turn", {0: 0, 1: 20}, "linear")
    for i, star in enumerate(stars):
        turn = radians(25 + 26 * i)
        a.move(star, "x", {.36: 0, 1: 44 * cos(turn)}, "out")
        a.move(star, "y", {.36: 0, 1: 40 * sin(turn)}, "out")
        a.move(star, "alpha", {0: 0, .35: 0, .4: 1, .7: 1, 1: 0})

    a.movement(3.0, True, "shine")
    a.move(lid, "scaley", {0: -.55})
    a.move(lid, "y", {0: 4})
    a.move(wheel, "turn", {0: 20, 1: 80}, "linear")
    a.move(halo, "scale", {0: 1, .5: 1.12, 1: 1})
    no_stars()

    a.movement(0.4, False, "close")
    a.move(lid, "scaley", {0: -.55, .7: 1}, "in")
    a.move(inside, "alpha", {0: 1, .4: 1, .5: 0})
    a.move(lid, "y", {0: 4, .7: 0})
    a.move(body, "scaley", {0: 1, .7: 1, .8: .92, 1: 1})
    for part in (halo, wheel, light):
        a.move(part, "alpha", {0: 1, .7: 0})
    no_stars()

    a.movement(1.6, True, "jump")
    shine(0)
    a.move(halo, "alpha", {0: .4, .5: .8, 1: .4})
    a.move(body, "y", {0: 0, .12: 12, .24: 0, .32: 5, .4: 0})
    a.move(body, "scaley", {0: .92, .08: 1.06, .22: 1, .26: .92, .32: 1})
    a.move(body, "turn", {0: 0, .08: -5, .2: 5, .3: 0})
    no_stars()

    a.movement(1.0, True, "rest")
    shine(0)
    no_stars()

    a.movement(1.0, False, "start")
    shine(0)
    a.move(body, "y", {0: 70, .4: 0, .52: 12, .64: 0, .7: 4, .76: 0}, "in")
    a.move(body, "scaley", {0: 1, .38: 1.05, .42: .86, .52: 1.04, .64: .95, .72: 1})
    a.move(body, "turn", {.4: 0, .52: 5, .64: 0})
    no_stars()


@motion
def rise(a, picture="fx_chevron.png", colour=GREEN, seconds=1.2, count=3, once=False):
    """Arrows that climb one after the other: something can grow."""
    arrows = [a.part(picture, y=-34, colour=colour, scale=.34) for _ in range(count)]
    a.movement(seconds, not once)
    for i, arrow in enumerate(arrows):
        if once:
            late = .16 * i
            a.move(arrow, "y", {0: 0, late: 0, late + .6: 64})
            a.move(arrow, "alpha", {0: 0, late: 0, late + .15: 1, late + .4: 1, late + .6: 0})
        else:
            a.cycle(arrow, "y", lambda u: 64 * u, i / count)
            a.cycle(arrow, "alpha", lambda u: min(1, 4 * u, 3 * (1 - u)), i / count, 12)


@motion
def sound(a, colour="#ffffff", seconds=0.9, count=3):
    """Waves of sound that come one after the other."""
    arcs = [a.part("fx_arc.png", x=-26 + 18 * i, colour=colour, scale=.3 + .16 * i) for i in range(count)]
    a.movement(seconds)
    for i, each in enumerate(arcs):
        a.move(each, "alpha", {0: 0, .25 * i: 0, .25 * i + .15: 1, .9: 1, 1: 0} if i else {0: 1, .9: 1, 1: 0})


# --- People. `figures` is filled from the rigs that the pictures' builder has written.

figures = {}  # name -> [part, frame, parent, x, y, order, angle]

# What everybody can do: {part: {what: {time: value}}}. Figures that lack a part do the rest.
MOVEMENTS = {
    "stand": (2.4, True, {
        "torso": {"y": {0: 0, .5: 1.2, 1: 0}, "scaley": {0: 1, .5: 1.015, 1: 1}},
        "head": {"turn": {0: -1.5, .5: 1.5, 1: -1.5}, "y": {0: 0, .55: .8, 1: 0}}, "hair": {"turn": {0: 2, .6: -2, 1: 2}},
        "arm_left": {"turn": {0: 0, .5: 4, 1: 0}}, "arm_right": {"turn": {0: 0, .5: -4, 1: 0}},
        "mount_head": {"turn": {0: 0, .4: 5, .55: 3, 1: 0}},
        "cape": {"turn": {0: -1, .5: 1.5, 1: -1}, "scalex": {0: 1, .5: 1.03, 1: 1}}}),
    "captive": (3.6, True, {  # unarmed, his hands together
        "torso": {"y": {0: 0, .5: -1, 1: 0}}, "head": {"turn": {0: 4, .3: 4, .5: -4, .8: -4, 1: 4}}, "hair": {"turn": {0: 2, .5: -2, 1: 2}},
        "mouth": {"scaley": {0: -1, 1: -1}},
        "arm_left": {"turn": {0: -50, .5: -47, 1: -50}}, "arm_right": {"turn": {0: 50, .5: 47, 1: 50}},
        "weapon": {"alpha": {0: 0, 1: 0}}, "shield": {"alpha": {0: 0, 1: 0}}, "cape": {"turn": {0: -1, .5: 1, 1: -1}}}),
    "walk": (0.8, True, {
        "hips": {"y": {0: 0, .25: 3.5, .5: 0, .75: 3.5, 1: 0}, "turn": {0: -1.5, .5: 1.5, 1: -1.5}},
        "leg_left": {"turn": {0: 24, .5: -24, 1: 24}}, "leg_right": {"turn": {0: -24, .5: 24, 1: -24}},
        "arm_left": {"turn": {0: -22, .5: 22, 1: -22}}, "arm_right": {"turn": {0: 18, .5: -14, 1: 18}},
        "mount": {"y": {0: 0, .25: 3.5, .5: 0, .75: 3.5, 1: 0}, "turn": {0: -2.5, .5: 2.5, 1: -2.5}},
        "mount_head": {"turn": {0: 5, .5: -7, 1: 5}},
        "head": {"turn": {0: 2, .5: -2, 1: 2}}, "hair": {"turn": {0: 2, .25: 5, .5: 2, .75: 5, 1: 2}}, "dress": {"turn": {0: 4, .5: -4, 1: 4}},
        "cape": {"turn": {0: 5, .25: 2, .5: 5, .75: 2, 1: 5}}}),
    "fight": (0.9, True, {
        "hips": {"x": {0: 0, .3: -4, .45: 7, .7: 4, 1: 0}},
        "torso": {"turn": {0: 0, .3: -9, .45: 13, .7: 6, 1: 0}},
        "head": {"turn": {0: 0, .3: 5, .45: -7, 1: 0}},
        "arm_right": {"turn": {0: -24, .3: -138, .45: -66, .7: -58, 1: -24}},
        "weapon": {"turn": {0: 20, .3: 104, .45: 122, .7: 100, 1: 20}},
        "arm_left": {"turn": {0: 10, .3: 24, .45: -14, 1: 10}},
        "leg_left": {"turn": {0: 8, .3: 2, .45: 20, 1: 8}}, "leg_right": {"turn": {0: -8, .3: -4, .45: -18, 1: -8}},
        "cape": {"turn": {0: 0, .3: -6, .5: 10, 1: 0}}}),
    "cheer": (1.0, True, {
        "hips": {"y": {0: 0, .1: -2, .3: 14, .5: 0, .6: -2, .7: 0, 1: 0}},
        "arm_left": {"turn": {0: 104, .25: 130, .5: 104, .75: 122, 1: 104}}, "shield": {"turn": {0: -104, .25: -130, .5: -104, .75: -122, 1: -104}},
        "arm_right": {"turn": {0: -112, .25: -138, .5: -112, .75: -130, 1: -112}},
        "weapon": {"turn": {0: 94, .25: 114, .5: 94, 1: 94}},
        "head": {"turn": {0: -5, .5: 5, 1: -5}},
        "leg_left": {"turn": {0: 0, .3: 14, .5: 0}}, "leg_right": {"turn": {0: 0, .3: -14, .5: 0}}}),
}


def add_figure(a, name, x=0.0, y=0.0, scale=1.0, order=0):
    """Puts a figure's parts in, its feet at x, y."""
    if name not in figures:
        raise ValueError(f'no figure "{name}"; there are: {", ".join(sorted(figures))}')
    root = a.part(x=x, y=y, scale=scale)
    names = {}
    for part, frame, parent, px, py, depth, angle in figures[name]:
        names[part] = a.part(frame, of=names.get(parent, root), x=px, y=py, turn=angle, order=order + depth,
                             name=f"{root}.{part}" if order or x else part)
    return names


def act(a, names, movement, phase=0.0):
    rides = "mount" in names
    for part, tracks in MOVEMENTS[movement][2].items():
        if part not in names or rides and part.startswith("leg_"):
            continue
        for what, keys in tracks.items():
            if phase:
                a.cycle(names[part], what, lambda u: between(keys, u), phase, 16)
            else:
                a.move(names[part], what, keys)


def between(keys, at):
    """A track's value at a moment, eased as the game does it."""
    times = sorted(keys)
    after = next((t for t in times if t > at), times[-1])
    before = max((t for t in times if t <= at), default=times[0])
    part = 0 if after == before else (at - before) / (after - before)
    return keys[before] + (keys[after] - keys[before]) * (1 - cos(pi * part)) / 2


@motion
def figure(a, of="infantry", does="stand,captive,walk,fight,cheer"):
    """A paper doll, 190 points high in a box of 100: its feet stand on the lower edge."""
    names = add_figure(a, of, y=-50, scale=100 / 190)
    for each in does.split(","):
        seconds, loop, _ = MOVEMENTS[each]
        a.movement(seconds, loop, each)
        act(a, names, each)


@motion
def squad(a, of="infantry,archer,infantry", does="walk", spread=30.0, slope=0.0):
    """Several figures in a row, each a little behind the next."""
    people = of.split(",")
    teams = [add_figure(a, each, x=(i - (len(people) - 1) / 2) * spread, y=-34 - slope * (i - (len(people) - 1) / 2),
                        scale=.46, order=20 * i + 1) for i, each in enumerate(people)]
    for each in does.split(","):
        seconds, loop, _ = MOVEMENTS[each]
        a.movement(seconds, loop, each)
        for i, names in enumerate(teams):
            act(a, names, each, (i * .37) % 1)
