"""The places in which a feature's pages lie. Their head and foot are full of things; the wall between them is calm, and the
game stretches it to the screen's height. So all that crosses the middle runs straight up."""
from .icons import icon as picture
from .paint import INK, Picture, shade, stops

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


def planks(x, y, width, height, wide, colour, dice):
    """Boards that run straight up, each with its own tone and grain."""
    svg, end = "", x + width
    while x < end:
        w = wide * dice.uniform(.86, 1.12)
        tone = shade(colour, dice.uniform(.9, 1.08))
        grain = "".join(f"M{x + w * k:.1f} {y} q{dice.uniform(-5, 5):.1f} {height / 6:.0f} 0 {height / 3:.0f} t0 {height / 3:.0f} t0 {height / 3:.0f}" for k in (dice.uniform(.14, .3), dice.uniform(.42, .58), dice.uniform(.7, .86)))
        svg += (f'<rect x="{x:.1f}" y="{y}" width="{w + 1:.1f}" height="{height}" fill="{tone}"/><path d="{grain}" fill="none" stroke="{shade(colour, .68)}" stroke-opacity=".34" stroke-width="1.6"/>'
                f'<rect x="{x:.1f}" y="{y}" width="2.4" height="{height}" fill="{shade(colour, 1.4)}" opacity=".6"/><rect x="{x + w - 2.6:.1f}" y="{y}" width="2.6" height="{height}" fill="{shade(colour, .42)}" opacity=".75"/>')
        for _ in range(2):
            kx, ky = x + w * dice.uniform(.25, .75), dice.choice((dice.uniform(y + 30, y + height * .3), dice.uniform(y + height * .68, y + height - 30)))
            svg += f'<ellipse cx="{kx:.0f}" cy="{ky:.0f}" rx="4.4" ry="7" fill="{shade(colour, .62)}" opacity=".5"/><ellipse cx="{kx:.0f}" cy="{ky:.0f}" rx="2" ry="3.6" fill="{shade(colour, .42)}" opacity=".6"/>'
        x += w
    return svg
