"""The monsters of the world map. art/monsters.art describes each as a `creature`: limbs and bodies line by line, which
turn about their joints, so that one set of movements serves all of them. They look to the left; when they attack or fall,
to the right, as the game expects."""
from math import pi, sin

from .clay import clay, flat, outline
from .paint import INK, Picture, PictureSet, recipe, shade

COLOURS = {"ink": INK, "bone": "#f6ead0", "steel": "#cdd8e4", "iron": "#4d5768", "wood": "#8f5f35", "leather": "#7a4a2b", "gold": "#f2bd45",
           "fire": "#ff9a3a", "flame": "#ffe27a", "mouth": "#7a1f2b", "white": "#ffffff", "eye": "#ffe27a"}
# What bears a part, and how far it turns about its joint, in degrees clockwise: breathing, drawing back, striking, lying.
MOVES = {
    "body": ("", 0, 3, 4, 0), "neck": ("body", 2, 12, -10, -16), "head": ("neck", 2, 6, -8, -8), "jaw": ("head", -2, -6, -22, -6),
    "tail": ("body", 5, -10, 14, 24), "wing": ("body", 7, 18, -22, 30), "fore": ("body", 0, -6, 24, 52), "hind": ("", 0, -3, -8, -52),
    "arm": ("body", -3, 30, -58, 22), "hand": ("body", 3, -14, 16, 40), "blast": ("head", 0, 0, 0, 0), "leg": ("", 0, 0, 0, 0),
}
creatures = {}  # name -> Creature


class Creature:
    def __init__(self, name, *settings):
        """`creature wolf coat=#8e98a5 ...`: its colours. It stands at the foot of a square of 200, or, with room=240, of more;
        with ground=no it flies, and casts no shadow."""
        self.colours = COLOURS | dict(word.split("=") for word in settings)
        self.room, self.ground = float(self.colours.pop("room", 200)), self.colours.pop("ground", "yes") != "no"
        self.shapes, self.joints = [], {}
        creatures[name] = self

    def add(self, words):
        """`head@60,80 coat 20,70 40,60 ...`: a part with its joint, a colour (- is darker, + lighter) and the points that a
        closed line runs round; ! is a corner. With a third number a point is as thick as that: a limb, a horn, a tail.
        `flat` lies on the shape below it; `eye x,y,size` looks (-size: the other one). `use lion head+jaw 5,-8` borrows."""
        if words[0] == "use":
            return self.borrow(creatures[words[1]], words[2].split("+"), *map(float, words[3].split(",")))
        (part, _, joint), *points = words[0].partition("@"), *words[1:]
        if kind_of(part) not in MOVES:
            raise ValueError(f'no part "{part}"; there are: {", ".join(MOVES)}')
        if joint:
            self.joints[part] = tuple(map(float, joint.split(",")))
        kind = points.pop(0) if points[0] in ("flat", "eye") else "form"
        colour = "eye" if kind == "eye" else points.pop(0)
        self.shapes.append((part, colour, kind, [(*map(float, p.rstrip("!").split(",")), p.endswith("!")) for p in points]))

    def borrow(self, other, parts, dx, dy):
        self.shapes += [(part, colour, kind, [(x + dx, y + dy, *rest) for x, y, *rest in points])
                        for part, colour, kind, points in other.shapes if part in parts]
        self.joints |= {part: (x + dx, y + dy) for part, (x, y) in other.joints.items() if part in parts}

    def colour(self, word):
        name = word.rstrip("+-")
        if name not in self.colours:
            raise ValueError(f'no colour "{name}"; there are: {", ".join(self.colours)}')
        return shade(self.colours[name], {"-": .72, "+": 1.35}.get(word[len(name):], 1))

    def place(self, part, turns):
        """The turns of a part and of those that bear it."""
        kind = kind_of(part)
        number, bearer = part[len(kind):], MOVES[kind][0]
        turn = f'rotate({turns[kind]:.1f} {" ".join(map(str, self.joints[part]))})' if part in self.joints and turns[kind] else ""
        return (self.place(bearer + number if bearer + number in self.joints else bearer, turns) if bearer else "") + turn

    def draw(self, size, wide=1.0, breath=0, back=0, strike=0, fallen=0):
        """wide: room at both sides for its movements."""
        turns = {part: breath * a + back * b + strike * c + fallen * d for part, (_, a, b, c, d) in MOVES.items()}
        upright, more = any(part.startswith("leg") for part, *_ in self.shapes), self.room - 200
        lift = f"translate({6 * back - 10 * strike:.1f} {-1.6 * breath + 4 * back + (0 if upright else 28 * fallen):.1f})"
        svg = ""
        for part, colour, kind, points in self.shapes:
            if part == "blast" and strike < .9:
                continue
            if kind == "eye":
                shape = eye(*points[0][:3], self.colour(colour), fallen > .5)
            else:
                shape = (clay if kind == "form" else flat)(outline(points), self.colour(colour))
            svg += f'<g transform="{lift if kind_of(part) not in ("leg", "hind") else ""}{self.place(part, turns)}">{shape}</g>'
        if upright and fallen:  # those on two legs fall on their backs
            svg = f'<g transform="translate({-62 * fallen:.0f} {-30 * fallen ** 3:.0f}) rotate({78 * fallen:.0f} 110 185)">{svg}</g>'
        shadow = f'<ellipse cx="104" cy="185" rx="{self.room * .38:.0f}" ry="{self.room * .06:.0f}" fill="{INK}" opacity=".3"/>' if self.ground else ""
        side, middle = -1 if back or strike or fallen else 1, size * wide / 2
        return Picture(size * wide, size, f'<g transform="translate({middle:g}) scale({side * size / self.room:.4f} {size / self.room:.4f}) translate(-100 {more:g})">{shadow}<g filter="url(#inked)">{svg}</g></g>')


def kind_of(part):
    return part.rstrip("0123456789")


def eye(x, y, size, colour, shut):
    way, size = (1, size) if size > 0 else (-1, -size)
    if shut:
        return f'<path d="M{x - size} {y} q{size} {size} {size * 2} 0" fill="none" stroke="{INK}" stroke-width="{size * .5}" stroke-linecap="round"/>'
    return (f'<ellipse cx="{x}" cy="{y}" rx="{size}" ry="{size * .9}" fill="{colour}" stroke="{INK}" stroke-width="{size * .24}"/>'
            f'<ellipse cx="{x - size * .3}" cy="{y + size * .1}" rx="{size * .42}" ry="{size * .6}" fill="{INK}"/><circle cx="{x - size * .1}" cy="{y - size * .3}" r="{size * .22}" fill="#fff"/>'
            f'<path d="M{x - size * 1.5 * way} {y - size * .35} L{x + size * 1.3 * way} {y - size * 1.35}" stroke="{INK}" stroke-width="{size * .62}" stroke-linecap="round"/>')


@recipe
def monster(of="wolf", size=140):
    """A creature as a still picture."""
    return creatures[of].draw(size)


@recipe
def monster_steps(name="", of="wolf", size=140, breaths=8):
    """The steps in which a creature breathes, attacks (_attack) and falls (_fall)."""
    steps = {f"{name}_{step:02}.png": {"breath": sin(2 * pi * step / 8)} for step in range(breaths)}
    attack = ((.5, 0), (1, 0), (0, .6), (0, 1), (0, .6), (.5, 0))
    steps |= {f"{name}_{step:02}_attack.png": {"back": back, "strike": strike} for step, (back, strike) in enumerate(attack)}
    steps |= {f"{name}_{step:02}_fall.png": {"fallen": fallen} for step, fallen in enumerate((.25, .6, 1))}
    return PictureSet({frame: creatures[of].draw(size, 1.6, **step) for frame, step in steps.items()})
