"""Halls with pillars and banners, in whose light a hero, a prisoner or an anvil stands."""
from .icons import icon as picture
from .paint import Picture, gradient, recipe, shade, stops

GOLD = "#f2c14e"


def edge(wall, width):
    """The line round whatever is made of the wall's stone."""
    return f'stroke="{shade(wall, .42)}" stroke-linejoin="round" stroke-width="{width}"'


def colours(wall, carpet):
    glow = lambda name, tone, strength: f'<radialGradient id="{name}">{stops((0, tone, strength), (1, tone, 0))}</radialGradient>'
    stone = stops(*((at, shade(wall, light), 1) for at, light in ((0, 1.3), (.28, 1.7), (.6, 1.3), (1, .8))))
    return ("<defs>" + gradient("wall", (shade(wall, .62), shade(wall, 1.12))) + gradient("floor", (shade(wall, 1.3), shade(wall, .72)))
            + gradient("carpet", (shade(carpet, .78), shade(carpet, 1.12))) + gradient("pane", ("#fff3c4", "#f5b45c"))
            + f'<linearGradient id="stone">{stone}</linearGradient>' + glow("torch", "#ffc25e", .7) + glow("sun", "#ffe2a0", .62)
            + f'<linearGradient id="shaft" x1="0" y1="0" x2="0" y2="1">{stops((0, "#fff0c0", .34), (1, "#fff0c0", 0))}</linearGradient></defs>')


def masonry(width, height, floor):
    """The wall's bricks, and flagstones that run towards the eye."""
    rows = range(0, int(floor), 26)
    bricks = "".join(f"M0 {y} H{width}" + "".join(f"M{x + y // 26 % 2 * 30} {y} v26" for x in range(20, width, 60)) for y in rows)
    flags = "".join(f"M{width / 2 + i * 34:.0f} {floor} L{width / 2 + i * 110:.0f} {height}" for i in range(-14, 15))
    flags += "".join(f"M0 {floor + (height - floor) * k:.0f} H{width}" for k in (.1, .26, .5, .8))
    return (f'<rect width="{width}" height="{floor}" fill="url(#wall)"/><rect y="{floor}" width="{width}" height="{height - floor}" fill="url(#floor)"/>'
            f'<path d="{bricks}" fill="none" stroke="#000" stroke-opacity=".09"/><path d="{flags}" fill="none" stroke="#000" stroke-opacity=".14" stroke-width="1.5"/>')


def chimney(x, floor, w, wall):
    """A hearth of bricks, 2 w wide, with a fire in its arch."""
    top = floor - w * 1.2
    joints = "".join(f"M{x - w} {top + y} h{2 * w}" for y in range(26, int(floor - top) + 1, 26))
    flames = "".join(picture(":fire", x + w * (dx - size / 2), floor - w * size, w * size) for dx, size in ((-.22, .7), (.22, .7), (-.44, .74), (.44, .74), (0, .9)))
    return (f'<path d="M{x - w * .62} 0 H{x + w * .62} L{x + w * 1.1} {top} H{x - w * 1.1}Z" fill="#8a5a44" {edge(wall, 3)}/>'
            f'<rect x="{x - w}" y="{top}" width="{2 * w}" height="{floor - top}" fill="#a06a4e" {edge(wall, 3)}/><path d="{joints}" stroke="#000" stroke-opacity=".18" stroke-width="2"/>'
            f'<path d="M{x - w * 1.16} {top - 12} h{w * 2.32} v24 h{-w * 2.32}Z" fill="#c9a27e" {edge(wall, 3)}/>'
            f'<path d="M{x - w * .8} {floor} V{top + w * .56} a{w * .8} {w * .44} 0 0 1 {w * 1.6} 0 V{floor}Z" fill="#3a1408" {edge(wall, 4)}/>'
            f'<circle cx="{x}" cy="{floor - w * .2}" r="{w * 1.9}" fill="url(#torch)"/>{flames}')


def window(x, w, height, wall, icon):
    """A lit window over a banner with a sign."""
    sill, arch, top, hem = (height * k for k in (.3, .11, .005, .58))
    return (f'<path d="M{x - w * .55} {sill} V{arch} Q{x - w * .5} {height * .03} {x} {top} Q{x + w * .5} {height * .03} {x + w * .55} {arch} V{sill}Z" fill="url(#pane)" {edge(wall, w * .12)}/>'
            f'<path d="M{x} {sill} V{top} M{x - w * .55} {arch} h{w * 1.1} M{x - w * .55} {height * .21} h{w * 1.1}" fill="none" {edge(wall, w * .06)}/>'
            f'<path d="M{x - w * .72} {sill} h{w * 1.44} v{w * .14} h{-w * 1.44}Z" fill="{shade(wall, 1.5)}"/>'
            f'<path d="M{x - w / 2} {height * .36} h{w} V{hem} l{-w / 2} {w * .34} l{-w / 2} {-w * .34}Z" fill="url(#carpet)" stroke="{GOLD}" stroke-width="2.6"/>'
            f'<path d="M{x - w * .66} {height * .36} h{w * 1.32}" stroke="{GOLD}" stroke-width="5" stroke-linecap="round"/>' + picture(icon, x - w * .36, height * .4, w * .72))


def pillar(x, w, floor, wall):
    """A round column with a ring of gold, on a foot of three rolls and a slab."""
    grooves = "".join(f"M{x + w * k} {w} V{floor - w * .4}" for k in (-.2, .02, .24))
    block = lambda reach, top, high: f'<rect x="{x - w * reach}" y="{top}" width="{w * reach * 2}" height="{high}" rx="{min(high, w * .3) * .42:.1f}" fill="url(#stone)" {edge(wall, 1.6)}/>'
    under = lambda reach, y: f'<rect x="{x - w * reach}" y="{y}" width="{w * reach * 2}" height="{w * .09:.1f}" fill="#000" opacity=".22"/>'
    slab = f"M{x - w * .82} {floor + w * .04} l{w * .1} {-w * .13} h{w * 1.44} l{w * .1} {w * .13}Z"
    capital = f"M{x - w * .82} {w * .24} h{w * 1.64} l{-w * .3} {w * .46} h{-w * 1.04}Z"
    return (f'<ellipse cx="{x + w * .16}" cy="{floor + w * .32}" rx="{w * 1.12}" ry="{w * .17}" fill="#000" opacity=".3"/><rect x="{x - w / 2}" width="{w}" height="{floor}" fill="url(#stone)"/><path d="{grooves}" stroke="#000" stroke-opacity=".13" stroke-width="2"/>'
            f'<path d="{capital}" fill="url(#stone)" {edge(wall, 1.6)}/>{block(.9, -w * .1, w * .36)}<path d="M{x - w * .54} {w * .86} h{w * 1.08}" stroke="{GOLD}" stroke-width="{w * .1}"/>'
            + under(.5, floor - w * .5) + block(.56, floor - w * .42, w * .12) + block(.64, floor - w * .31, w * .2)
            + f'<path d="{slab}" fill="url(#stone)" {edge(wall, 1.6)}/>' + block(.82, floor + w * .03, w * .3) + under(.8, floor + w * .22))


def torch(x, y, w):
    return (f'<circle cx="{x}" cy="{y - w * .3}" r="{w * 2.8}" fill="url(#torch)"/>'
            f'<path d="M{x - w * .36} {y} h{w * .72} l{-w * .2} {w * .36} v{w * .6} h{-w * .32} v{-w * .6}Z" fill="#c98a2e" stroke="#3a2a1c" stroke-width="2"/>'
            + picture(":fire", x - w * .5, y - w * 1.02, w))


def dais(x, y, reach, wall):
    """Two round steps with a carpet."""
    svg = ""
    for k, down, light in ((1.12, 20, 1.1), (1, 8, 1.36)):
        r = reach * k
        svg += (f'<path d="M{x - r} {y + down} a{r} {r * .24} 0 0 0 {2 * r} 0 v12 a{r} {r * .24} 0 0 1 {-2 * r} 0Z" fill="{shade(wall, light * .72)}"/>'
                f'<ellipse cx="{x}" cy="{y + down}" rx="{r}" ry="{r * .24}" fill="{shade(wall, light)}" stroke="{GOLD}" stroke-width="2.6"/>')
    return svg + f'<ellipse cx="{x}" cy="{y + 8}" rx="{reach * .8}" ry="{reach * .19}" fill="url(#carpet)"/>'


@recipe
def hall(width=640, height=460, wall="#3f5578", carpet="#a3352c", icon="crown", pillars=4, fire=True, hearth=False, wall_part=.72):
    """A hall with pillars, windows and banners, or with a hearth; in its light a dais for whoever stands before it.
    wall_part: how much of its height the wall takes, above the floor."""
    floor, middle, bay = height * wall_part, width / 2, width / pillars
    between, thick = [i * bay for i in range(1, pillars)], min(bay * .26, height * .09)
    svg = colours(wall, carpet) + masonry(width, height, floor)
    if hearth:
        svg += chimney(middle, floor, width * .25, wall)
    else:
        svg += "".join(window(x, min(bay * .34, height * .14), height, wall, icon) for x in between)
    svg += (f'<path d="M{width * .4} {floor} H{width * .6} L{width * .8} {height} H{width * .2}Z" fill="url(#carpet)"/>'
            f'<path d="M{width * .412} {floor} L{width * .23} {height} M{width * .588} {floor} L{width * .77} {height}" stroke="{GOLD}" stroke-width="5"/>')
    for x in [(i + .5) * bay for i in range(pillars)]:
        svg += pillar(x, thick, floor, wall) + (torch(x, floor * .555, thick) if fire else "")
    svg += dais(middle, floor + height * .12, width * .3, wall)
    if not hearth:
        svg += "".join(f'<path d="M{x - bay * .16} 0 h{bay * .32} l{(middle - x) * .5 + bay * .3:.0f} {height} h{-bay * .9:.0f}Z" fill="url(#shaft)"/>' for x in between)
        svg += f'<ellipse cx="{middle}" cy="{height * .56}" rx="{width * .38}" ry="{height * .5}" fill="url(#sun)"/>'
    return Picture(width, height, svg)
