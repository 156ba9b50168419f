"""The places in which a feature's pages lie. Their head and foot are full of things; the wall between them is calm, and the
game stretches it to the screen's height. So all that crosses the middle runs straight up."""
from .icons import icon as picture
from .paint import INK, Picture, stops

WIDTH, HEIGHT, MIDDLE = 640, 940, 470
GOLD = "#f2c14e"


def place(svg):
    return Picture(WIDTH, HEIGHT, svg, slice=(2, MIDDLE - 1, 2, MIDDLE - 1))


def glow(name, colour, strength):
    return f'<radialGradient id="{name}">{stops((0, colour, strength), (.4, colour, strength * .45), (1, colour, 0))}</radialGradient>'


def lantern(x, y, size):
    """Hangs from above, in its own light."""
    return (f'<circle cx="{x}" cy="{y + size * .5}" r="{size * 3.2}" fill="url(#lamplight)"/><path d="M{x} {y - 60} V{y}" stroke="{INK}" stroke-width="3"/>'
            f'<path d="M{x - size * .42} {y + size * .16} Q{x} {y - size * .3} {x + size * .42} {y + size * .16}Z" fill="#b97f2c" stroke="{INK}" stroke-width="2.5"/>'
            f'<rect x="{x - size * .34}" y="{y + size * .16}" width="{size * .68}" height="{size * .74}" rx="4" fill="#ffe6a0" stroke="{INK}" stroke-width="2.5"/>'
            + picture(":fire", x - size * .26, y + size * .24, size * .52) +
            f'<path d="M{x - size * .46} {y + size * .9} h{size * .92} v{size * .14} h{-size * .92}Z M{x} {y + size * .16} v{size * .74}" fill="#b97f2c" stroke="{INK}" stroke-width="2"/>')
