"""How solids are seen: from where, in which colours and in what light."""
from .paint import shade

ACROSS, DOWN = .8944, .4472
ROUND = ACROSS * 2 ** .5  # the half width of a circle of radius 1 on the ground; its half height is half of that

COLOURS = {
    "stone": "#c6bba6", "pale": "#e0d5bd", "dark": "#8b8378", "rock": "#9a9488", "plaster": "#e4d3ad",
    "white": "#efe9dc", "wood": "#8a5a33", "timber": "#a9764a", "brick": "#b46a4c", "red": "#c64a36",
    "blue": "#3a76bd", "green": "#4a7a4f", "gold": "#e0b040", "amber": "#c58b3a", "purple": "#75509a",
    "night": "#3d4657", "straw": "#d9b25a", "soil": "#7b5b2e", "grass": "#7db955", "water": "#4f9bd0",
    "iron": "#7f8a99", "crystal": "#7fd0e8", "fire": "#ff9a3c", "teal": "#3b8686", "bone": "#e8e2d6",
}


swapped = {}  # colours that a picture wants in place of others


def colour_of(name):
    name = swapped.get(name, name)
    return COLOURS.get(name, name)


def project(x, y, z):
    return (x - y) * ACROSS, (x + y) * DOWN - z


def between(p, q, part):
    return tuple(a + (b - a) * part for a, b in zip(p, q))


def in_shade(colour, factor=.76):
    """A side that only the sky lights: darker, and a little blue."""
    parts = [int(shade(colour, factor)[i:i + 2], 16) for i in (1, 3, 5)]
    return "#%02x%02x%02x" % tuple(round(v) for v in between(parts, (52, 64, 120), .1))
