"""What people look like and wear. art/wardrobe.art draws each piece (a face, a hat, a coat, a sword) line by line, about
the joints of the parts that bear it; a `figure` line (figures.py) says who has which, and in which colours."""
from functools import cache
from math import dist
from zlib import crc32

from .clay import outline
from .paint import INK, gradient

METALS = {"steel": "#c3cedb", "iron": "#6d7888", "gold": "#f0b93c", "metal": ""}  # they shine; metal: the figure's own
COLOURS = METALS | {"ink": INK, "white": "#ffffff", "linen": "#f3ead6", "bone": "#efe4c8", "wood": "#8a5a33", "leather": "#74492a",
                    "fur": "#9c7346", "ermine": "#fbf6ea", "ruby": "#e0342f", "sapphire": "#3d9bf0", "emerald": "#2fb56a",
                    "glass": "#8fd4ff", "heart": "#e8344a", "fire": "#ff8a2a", "flame": "#ffe27a", "mouth": "#7a2a26", "lips": "#c2454a", "blush": "#e8604a55", "warm": "#8f240e5c"}
FLAGS = {"flat", "both", "eyes"}
BODY = {"torso", "hips", "dress", "arm", "leg", "shoulders"}  # what is broader or slimmer
pieces = {}  # (slot, name) -> Piece


class Piece:
    def __init__(self, slot, name, turn=0):
        """`piece weapon sword 16`: held 16 degrees further from the body."""
        self.shapes, self.turn = [], float(turn)
        pieces[slot, name] = self

    def add(self, words):
        """`head gold 20,-30 40,-60! ...`: a part, a colour (- is darker, + lighter) and the points that a closed line runs
        round; ! is a corner. With a third number a point is as thick as that: a limb, a lock, or alone a ball. `both` draws
        it once more, mirrored; `flat` lies on the shape below it. `head eyes 4 8`: how far the lids hang, and slant."""
        part, *rest = words
        flags = [rest.pop(0) for _ in words if rest[0] in FLAGS]
        colour = "" if "eyes" in flags else rest.pop(0)
        points = [(*map(float, p.rstrip("!").split(",")), p.endswith("!")) for p in rest]
        self.shapes.append((part, flags, colour, points))
        if "both" in flags:
            self.shapes.append((part, flags, colour, [(-x, *more) for x, *more in points]))


def dress(slots, colours, build=1.0, turned=0.0):
    """Draws the chosen pieces, [(slot, "stern+scar"), ...], one over the other. Returns each part's SVG and its box. turned:
    so far to the right lie the features of a face that looks there."""
    colours = COLOURS | colours
    parts = {}  # name -> its outlines, its drawing, all its points
    for slot, names in slots:
        for name in filter(None, names.split("+")):
            if (slot, name) not in pieces:
                raise ValueError(f'no {slot} "{name}"; there are: {", ".join(n for s, n in pieces if s == slot)}')
            for part, flags, colour, points in pieces[slot, name].shapes:
                edges, drawing, spots = parts.setdefault(part, ([], [], []))
                if "eyes" in flags:
                    drawing.append(f'<g transform="translate({turned:g},0)">{eyes(colours, *(p[0] for p in points))}</g>')
                    continue
                if slot == "whiskers" or slot == "face" and "flat" in flags:
                    points = [(x + turned, *more) for x, *more in points]
                if part in BODY:
                    points = [(x * build, y, *(size * build for size in more), corner) for x, y, *more, corner in points]
                spots += points
                way, fill = way_round(tuple(points)), tone(colour, colours)
                if "flat" in flags:
                    drawing.append(f'<path d="{way}" fill="{fill}"/>')
                else:
                    left, top, right, bottom = box(points, 0)
                    drawing.append(lit(way, fill, colour.rstrip("+-") in METALS, min(right - left, bottom - top)))
                    edges.append(way)
    for limb in {"arm", "leg"} & parts.keys():
        parts[f"{limb}_left"] = parts[f"{limb}_right"] = parts.pop(limb)
    return {part: (f'<path d="{"".join(edges)}" fill="{INK}" stroke="{INK}" stroke-width="3.6" stroke-linejoin="round"/>{"".join(drawing)}', box(spots, 5))
            for part, (edges, drawing, spots) in parts.items()}


@cache
def way_round(points):
    if len(points) == 1:
        x, y, size, _ = points[0]
        return f"M{x - size / 2} {y}a{size / 2} {size / 2} 0 1 0 {size} 0a{size / 2} {size / 2} 0 1 0 {-size} 0Z"
    if len(points[0]) == 4:  # a limb gets one more point close to each end, lest its line overshoots

        def near(a, b):
            return [p + (q - p) * min(.4, a[2] / (dist(a[:2], b[:2]) or 1)) for p, q in zip(a, b)]
        points = [points[0], near(*points[:2]), *points[1:-1], near(*points[:-3:-1]), points[-1]]
    return outline(points)


def box(points, margin):
    """Left, top, right, bottom."""
    reach = [(x, y, margin + (more[0] / 2 if len(more) > 1 else 0)) for x, y, *more in points]
    return min(x - r for x, _, r in reach), min(y - r for _, y, r in reach), max(x + r for x, _, r in reach), max(y + r for _, y, r in reach)


def tone(word, colours):
    name = word.rstrip("+-")
    if name not in colours:
        raise ValueError(f'no colour "{name}"; there are: {", ".join(colours)}')
    colour = colours[name]
    for sign in word[len(name):]:
        colour = tint(colour, .74 if sign == "-" else 1.3)
    return colour


def tint(colour, light):
    """Lighter above 1; below it darker, and as deep as paint is in the shade."""
    parts = [int(colour[i:i + 2], 16) / 255 for i in (1, 3, 5)]
    if light < 1:
        parts = [part ** (2 - light) * light ** .7 for part in parts]
    else:
        gain = min(light, 1 / max(*parts, .01))
        parts = [1 - (1 - part * gain) / light ** .8 for part in parts]
    return "#" + "".join(f"{round(255 * part):02x}" for part in parts)


@cache
def lit(way, colour, polished=False, size=24):
    """A round shape: light on its upper left edge, shade on its lower right, and a thin line. Strokes that are clipped to the
    shape do it twenty times as fast as a filter. size: of its shorter side."""
    name, soft = f"{crc32((way + colour).encode()):x}", max(.3, min(1, size / 24))
    fill = [tint(colour, t) for t in ((1.1, 1.6, 1, .6, .95, 1.3) if polished else (1.1, 1, .9))]
    again = f'<use xlink:href="#p{name}" stroke-linejoin="round" fill='
    edges = "".join(f'{again}"none" stroke="{tint}" stroke-opacity="{strength}" stroke-width="{width * soft:.1f}" '
                    f'transform="translate({off * .7 * soft:.1f} {off * soft:.1f})"/>'
                    for tint, strength, width, off in ((tint(colour, .42), .36, 12, -3.6), (tint(colour, .42), .4, 5, -2), (tint(colour, 1.35), .5, 7, 3)))
    return (f'<defs>{gradient("f" + name, fill)}<path id="p{name}" d="{way}"/><clipPath id="c{name}"><path d="{way}"/></clipPath></defs>'
            f'<g clip-path="url(#c{name})">{again}"url(#f{name})"/>{edges}</g>{again}"none" stroke="{INK}" stroke-width="1.8"/>')


def eyes(colours, hang, slant, lashes=0):
    """Both eyes, looking a little to the right, under lids that hang and slant; with lashes they are made up."""
    drawing = ""
    lid, edge = (colours["shadow"], -33) if lashes else (tint(colours["skin"], .93), -29)
    for side in (-1, 1):
        x, top = 12 * side, -31 + hang
        inner, outer = top + slant * .4 + 2, top - slant * .3 + 2
        left, right = (outer, inner) if side < 0 else (inner, outer)
        line = f"M{x - 8} {left} Q{x} {top - 3} {x + 8} {right}"
        drawing += (f'<ellipse cx="{x}" cy="-22.5" rx="7.2" ry="8.4" fill="#fffaf2" stroke="{INK}" stroke-width="1.2"/>'
                    f'<ellipse cx="{x + 1}" cy="-21.5" rx="5" ry="6.6" fill="{colours["eyes"]}"/><ellipse cx="{x + 1}" cy="-21.5" rx="2.8" ry="4.2" fill="{INK}"/>'
                    f'<circle cx="{x - 1}" cy="-24.4" r="2.1" fill="#fff"/><path d="{line} L{x + 7.5} {edge} Q{x} {edge - 4} {x - 7.5} {edge}Z" fill="{lid}"/>'
                    f'<path d="{line}" fill="none" stroke="{INK}" stroke-width="3.2" stroke-linecap="round"/>')
        if lashes:
            drawing += f'<path d="M{x + 7 * side} {outer} l{5 * side} -4 M{x + 8 * side} {outer + 3} l{4.5 * side} -1.5" stroke="{INK}" stroke-width="2.2" stroke-linecap="round"/>'
    return drawing
