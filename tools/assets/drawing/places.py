"""The places in which a feature's pages lie. Their head and foot are full of things; the wall between them is calm, and the
game stretches it to the screen's height. So all that crosses the middle runs straight up."""
from .matter import definitions
from .paint import Picture, stops

WIDTH, HEIGHT, MIDDLE = 640, 940, 470
GOLD = "#f2c14e"


def place(svg):
    return Picture(WIDTH, HEIGHT, definitions(svg) + svg, slice=(2, MIDDLE - 1, 2, MIDDLE - 1))


def glow(name, colour, strength):
    return f'<radialGradient id="{name}">{stops((0, colour, strength), (.4, colour, strength * .45), (1, colour, 0))}</radialGradient>'
