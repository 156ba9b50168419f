"""Things that players collect, wear and open: art/things.art describes each as a `thing`, shape by shape."""
import re
from math import cos, pi, sin

from .clay import outline
from .matter import GLEAMING, MATTERS, definitions, pearls, round_gem, shining, sparkle, tone
from .paint import INK, Picture, recipe, shade

KINDS = ("half", "twin", "flat", "ball", "ring", "cut", "beads", "star")
# What a piece of equipment is made of, from the recruit's to the sovereign's, and the light round the best.
RANKS = [dict(zip(("metal", "trim", "cloth", "gem", "light"), colours.split())) for colours in (
    "#b5875a #8a5a36 #a08a6a #8f9aa6", "#d8703f #8a4f30 #a8763f #7fb0a0", "#c9963a #7a4a2b #8a6a3a #d9603a",
    "#78848f #a9b4c0 #5d6a5a #c8463c", "#c9d8e6 #5f7fb0 #3f6a9a #4a8fe0", "#4fbf8c #f0c050 #2f7a5a #f2f7d0",
    "#edf3fb #8fa6d8 #5a78c0 #4ac0f0", "#ffc42e #c8382c #b8322f #f0402f",
    "#5a7cf0 #dfe8ff #2a3a98 #8ff0ff #7fb4ff", "#e8402a #ffb42e #7a1420 #ffe04a #ff7a2a", "#f3e8ff #ffc02a #7a2fc0 #c04aff #ffe27a")]
things = {}  # name -> Thing


class Thing:
    def __init__(self, name, *settings):
        """`thing sword turn=45 hilt=#8f5a34,#c3d0dd`: drawn upright and turned, with colours of its own: one, or one a rank."""
        if name in things:
            raise ValueError(f"two things are called {name}")
        self.colours, self.shapes = dict(word.split("=") for word in settings), []
        self.turn = float(self.colours.pop("turn", 0)) * pi / 180
        things[name] = self

    def add(self, words):
        """`gold 20,80! 50,10 ...`: a matter (- is darker, + lighter) and the points that a closed line runs round; ! is a
        corner, and with a third number a point is as thick as that. Before it may stand the ranks that have the shape (`3-5`,
        `6+`); `half`, if the right side mirrors the left, or `twin` for two of them; `flat` for what lies on the shape below.
        `ball x,y,r`, `ring x,y,rx,ry,thick`, `cut x,y,r` (a gem), `beads thick,apart x,y ...` and `star x,y,r` are shapes, too."""
        low, high = 0, 99
        if ranks := re.fullmatch(r"(\d+)(\+|-\d+)?", words[0]):
            low, high = int(ranks[1]), 99 if ranks[2] == "+" else -int(ranks[2] or f"-{ranks[1]}")
            words = words[1:]
        count = next(i for i, word in enumerate(words) if word not in KINDS)
        kinds, matter, *points = set(words[:count]), *words[count:]
        points = [(*map(float, p.rstrip("!").split(",")), p.endswith("!")) for p in points]
        size = [points.pop(0)] if "beads" in kinds else []
        if "half" in kinds:
            points += [p for p in mirrored(points)[::-1] if p[0] != 50]
        for shape in ([points, mirrored(points)] if "twin" in kinds else [points]):
            self.shapes.append((low, high, kinds, matter, size + [self.turned(*p) for p in shape]))

    def turned(self, x, y, *rest):
        return 50 + (x - 50) * cos(self.turn) - (y - 50) * sin(self.turn), 50 + (x - 50) * sin(self.turn) + (y - 50) * cos(self.turn), *rest

    def shapes_of(self, rank=0, **colours):
        """Its drawing as it stands in the file, the thick line round all of it first, and the room that it takes."""
        own = {name: (given := value.split(","))[min(rank, len(given) - 1)] for name, value in self.colours.items()}
        colours, under, over, room = MATTERS | RANKS[rank] | own | colours, "", "", []
        for low, high, kinds, matter, points in self.shapes:
            if low <= rank <= high:
                name = matter.rstrip("+-")
                if name not in colours:
                    raise ValueError(f'no matter "{name}"; there are: {", ".join(colours)}')
                below, above = form(kinds, points, shade(colours[name], {"-": .68, "+": 1.4}.get(matter[len(name):], 1)), name in GLEAMING)
                under, over = under + below, over + above
                room += corners_of(kinds, points) if below else []
        return under + over, room

    def draw(self, x, y, size, rank=0, **colours):
        """Its picture, fitted into a square."""
        svg, room = self.shapes_of(rank, **colours)
        (left, *_, right), (top, *_, bottom) = (sorted(places) for places in zip(*room))
        scale = size * .92 / max(right - left, bottom - top)
        return (f'{definitions(svg)}<g transform="translate({x + size / 2:g} {y + size / 2:g}) scale({scale:.3f}) '
                f'translate({-(left + right) / 2:.1f} {-(top + bottom) / 2:.1f})">{svg}</g>')


def mirrored(points):
    return [(100 - x, *rest) for x, *rest in points]


def form(kinds, points, colour, gleams=True):
    """A shape's part of the line round the thing, and the shape itself."""
    (x, y, *size), thick = points[0], 0
    if "star" in kinds:
        return "", sparkle(x, y, size[0], colour)
    if "cut" in kinds:
        return f'<circle cx="{x}" cy="{y}" r="{size[0] + 2.4}" fill="{INK}"/>', round_gem(x, y, size[0], colour)
    if "ball" in kinds:
        shape = f'<circle cx="{x}" cy="{y}" r="{size[0]}"'
    elif "ring" in kinds:
        shape, thick = f'<ellipse cx="{x}" cy="{y}" rx="{size[0]}" ry="{size[1]}" fill="none"', size[2]
    else:
        shape = f'<path d="{pearls(x, y, points[1:]) if "beads" in kinds else outline(points)}"'
    if "flat" in kinds:
        return "", f'{shape} fill="{colour}"/>'
    line = lambda width: f'{shape} stroke="{INK}" stroke-width="{thick + width}" stroke-linejoin="round"/>'
    fill = f'stroke="{tone(colour, gleams)}" stroke-width="{thick}"' if thick else f'fill="{tone(colour, gleams)}"'
    return line(6), f'{line(2.6)}{shape} {fill} filter="url(#{"hard" if gleams else "mild"})"/>'


def corners_of(kinds, points):
    """The places that a shape's room must hold."""
    if "ring" in kinds:
        x, y, wide, high, thick, _ = points[0]
        return [(x + way * (wide + thick / 2), y + way * (high + thick / 2)) for way in (-1, 1)]
    reach = 1 if {"ball", "cut"} & kinds else .5
    return [(x + way * r, y + way * r) for x, y, *size in points["beads" in kinds:] for r in [size[0] * reach + 1 if size[1:] else 2] for way in (-1, 1)]


@recipe
def thing(of="sword", size=92, rank=0, colour="", metal="", mould=""):
    """Something that the player owns. rank: its grade, 0 to 10; colour and metal replace those of the thing, mould all of
    them, faintly: an empty place for it."""
    colours = dict.fromkeys((*MATTERS, *RANKS[rank]), mould) | {"ink": INK} if mould else {}
    svg = things[of].draw(0, 0, 100, rank, **colours, **{name: given for name, given in (("colour", colour), ("metal", metal)) if given})
    if mould:
        svg = f'<g opacity=".6">{svg}</g>'
    elif light := RANKS[rank].get("light"):
        svg = shining(svg, light) + sparkle(86, 14, 9) + sparkle(12, 80, 7)
    return Picture(size, size, f'<g transform="scale({size / 100:g})">{svg}</g>')
