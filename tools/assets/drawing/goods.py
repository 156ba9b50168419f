"""Things a player owns: coins, heaps, chests, gems, bags."""
from math import cos, pi, sin

from .icons import icon as draw_icon
from .kit import amount_tag
from .paint import INK, Picture, gradient, recipe, shade

METALS = {"wood": ("#d9a878", "#a8743f", "#5f3c20"), "gold": ("#fff0b0", "#f2b93b", "#a8691a"), "silver": ("#ffffff", "#c3cfdb", "#6d7c8c"),
          "bronze": ("#ffd9b0", "#c98950", "#7a4520"), "iron": ("#cdd6df", "#7f8c9a", "#46525f"),
          "purple": ("#f0d9ff", "#a76fd8", "#5a2d86"), "green": ("#d9ffe0", "#5fbf77", "#256b3c"), "red": ("#ffd5cc", "#e0574a", "#8a1f1f")}


def one_coin(x, y, r, metal, mark):
    light, middle, dark = METALS[metal]
    return (f'<ellipse cx="{x:.1f}" cy="{y + r * .16:.1f}" rx="{r:.1f}" ry="{r:.1f}" fill="{dark}" stroke="{INK}" stroke-width="{r * .2:.1f}"/>'
            f'<circle cx="{x:.1f}" cy="{y:.1f}" r="{r * 1.1:.1f}" fill="{INK}"/>'
            f'<circle cx="{x:.1f}" cy="{y + r * .14:.1f}" r="{r * .92:.1f}" fill="{dark}"/>'
            f'<circle cx="{x:.1f}" cy="{y:.1f}" r="{r:.1f}" fill="{middle}" stroke="{dark}" stroke-width="{r * .05:.1f}"/>'
            f'<circle cx="{x:.1f}" cy="{y:.1f}" r="{r * .76:.1f}" fill="none" stroke="{light}" stroke-width="{r * .08:.1f}"/>'
            + draw_icon(mark, x - r * .5, y - r * .52, r, dark)
            + f'<path d="M{x - r * .72:.1f} {y - r * .3:.1f} A{r * .8:.1f} {r * .8:.1f} 0 0 1 {x:.1f} {y - r * .8:.1f}" fill="none" stroke="#fff" stroke-opacity=".8" stroke-width="{r * .11:.1f}" stroke-linecap="round"/>')


HEAPS = {1: [(.5, .5, .43)], 2: [(.64, .38, .3), (.37, .6, .33)], 3: [(.5, .3, .27), (.29, .64, .28), (.7, .66, .29)],
         4: [(.5, .27, .24), (.26, .5, .25), (.74, .5, .25), (.5, .7, .27)],
         5: [(.34, .27, .22), (.66, .27, .22), (.22, .62, .23), (.78, .62, .23), (.5, .66, .28)]}


@recipe
def coin(metal="gold", mark="crown", count=1, size=64):
    """One coin or a heap of up to five. metal: gold silver bronze iron purple green red."""
    return Picture(size, size, "".join(one_coin(x * size, (y * .97 - .01) * size, r * .94 * size, metal, mark) for x, y, r in HEAPS[count]))


@recipe
def heap(icon=":wood", count=1, size=84):
    """The same thing once or up to five times."""
    svg = "".join(draw_icon(icon, (x - r * 1.08) * size, (y - r * 1.08) * size, r * 2.16 * size) for x, y, r in HEAPS[count])
    return Picture(size, size, svg)


@recipe
def pair(icon="", badge="", size=84, fill="gold"):
    """A thing with a smaller one at its lower right."""
    ring = f'<circle cx="{size * .74}" cy="{size * .74}" r="{size * .24}" fill="#14263a" stroke="#e2b04a" stroke-width="{size * .03:.1f}"/>'
    return Picture(size, size, draw_icon(icon, size * .03, size * .03, size * .83, fill, True) + ring + draw_icon(badge, size * .57, size * .57, size * .34))


@recipe
def treasure(colour="#a8743f", metal="gold", open=False, size=96):
    """A treasure chest as one picture, shut or open."""
    light, middle, dark = METALS[metal]
    s = size / 96
    wood, deep = colour, shade(colour, .66)
    ink = f'stroke="{INK}" stroke-width="3.4" stroke-linejoin="round"'
    svg = f'<defs>{gradient("wood", (shade(wood, 1.2), deep))}{gradient("band", METALS[metal])}</defs><ellipse cx="48" cy="84" rx="42" ry="7" fill="#0b1622" opacity=".3"/>'
    if open:
        svg += (f'<path d="M12 42 L18 12 C30 4 66 4 78 12 L84 42Z" fill="{deep}" {ink}/><path d="M18 40 L23 17 C34 11 62 11 73 17 L78 40Z" fill="{shade(wood, .42)}"/>'
                f'<path d="M14 44 C24 24 72 24 82 44Z" fill="#ffe27a" stroke="#c98a25" stroke-width="1.5"/>'
                + "".join(f'<circle cx="{x}" cy="{y}" r="6.5" fill="{middle}" stroke="{dark}" stroke-width="1.6"/>' for x, y in ((26, 38), (40, 33), (56, 32), (70, 38), (48, 39)))
                + '<path d="M58 36 l6 -8 l8 0 l5 7 l-9 9z" fill="#5ad0e8" stroke="#1f5f96" stroke-width="1.5"/>')
    else:
        svg += f'<path d="M10 46 C10 14 24 10 48 10 C72 10 86 14 86 46Z" fill="url(#wood)" {ink}/><path d="M20 40 C21 22 30 17 44 16" fill="none" stroke="#fff" stroke-opacity=".35" stroke-width="4" stroke-linecap="round"/>'
    svg += f'<path d="M10 44 H86 L83 82 H13Z" fill="url(#wood)" {ink}/><path d="M12 58 H84 M12 70 H83" stroke="{deep}" stroke-width="2"/>'
    for x in (18, 70):
        svg += f'<path d="M{x} 44 h9 l-.5 38 h-8z" fill="url(#band)" stroke="{INK}" stroke-width="1.8"/>'
        if not open:
            svg += f'<path d="M{x} 44 C{x} 24 {x + (4 if x < 48 else -1)} 14 {x + (9 if x < 48 else -3)} 11.5 L{x + (14 if x < 48 else 3)} 11 C{x + 9} 18 {x + 9} 30 {x + 9} 44Z" fill="url(#band)" stroke="{INK}" stroke-width="1.6"/>'
    svg += (f'<path d="M9 42 H87 V50 H9Z" fill="url(#band)" stroke="{INK}" stroke-width="2"/><rect x="39" y="40" width="18" height="20" rx="4" fill="{middle}" stroke="{INK}" stroke-width="2.4"/>'
            f'<circle cx="48" cy="48" r="3" fill="{INK}"/><path d="M46.6 49 h2.8 l1 6 h-4.8z" fill="{INK}"/>')
    return Picture(size, size, f'<g transform="scale({s:g})">{svg}</g>')


GEM_SHAPES = {
    "round": [(cos(a * pi / 4 + pi / 8), sin(a * pi / 4 + pi / 8)) for a in range(8)],
    "square": [(-.9, -.5), (-.5, -.9), (.5, -.9), (.9, -.5), (.9, .5), (.5, .9), (-.5, .9), (-.9, .5)],
    "drop": [(0, -1), (.55, -.35), (.8, .25), (.5, .8), (0, .98), (-.5, .8), (-.8, .25), (-.55, -.35)],
    "kite": [(0, -1), (.45, -.5), (.72, 0), (.45, .5), (0, 1), (-.45, .5), (-.72, 0), (-.45, -.5)],
    "brilliant": [(-.5, -.72), (0, -.76), (.5, -.72), (.98, -.22), (.5, .38), (0, .92), (-.5, .38), (-.98, -.22)],
}


@recipe
def gem(colour="#5aa9e6", shape="round", size=84, stars=0):
    """A cut gem with lit facets. shape: round square drop kite brilliant."""
    corners = GEM_SHAPES[shape]
    c, r = size / 2, size * .4
    outer = [(c + x * r, c + y * r) for x, y in corners]
    inner = [(c + x * r * .56, c + y * r * .56 - r * .04) for x, y in corners]
    points = lambda p: " ".join(f"{x:.1f},{y:.1f}" for x, y in p)
    svg = f'<polygon points="{points(outer)}" fill="{colour}" stroke="{INK}" stroke-width="{size * .055:.1f}" stroke-linejoin="round"/>'
    for i, a in enumerate(outer):
        j = (i + 1) % len(outer)
        (x0, y0), (x1, y1) = corners[i], corners[j]
        tone = 1.06 - .42 * ((x0 + x1) * .4 + (y0 + y1) * .6) / 1.6
        svg += f'<polygon points="{points([a, outer[j], inner[j], inner[i]])}" fill="{shade(colour, max(.45, tone))}" stroke="{shade(colour, .7)}" stroke-width=".6"/>'
    svg += (f'<polygon points="{points(inner)}" fill="{shade(colour, 1.28)}"/>'
            f'<polygon points="{points([inner[0], inner[1], inner[2], (c, c)])}" fill="#fff" opacity=".35"/>')
    for i in range(stars):
        x, y, k = ((.78, .2, .16), (.2, .74, .12), (.82, .72, .1))[i]
        svg += sparkle(x * size, y * size, k * size)
    return Picture(size, size, svg)


def sparkle(x, y, r, colour="#ffffff"):
    return (f'<path d="M{x:.1f} {y - r:.1f} Q{x + r * .14:.1f} {y - r * .14:.1f} {x + r:.1f} {y:.1f} Q{x + r * .14:.1f} {y + r * .14:.1f} {x:.1f} {y + r:.1f} '
            f'Q{x - r * .14:.1f} {y + r * .14:.1f} {x - r:.1f} {y:.1f} Q{x - r * .14:.1f} {y - r * .14:.1f} {x:.1f} {y - r:.1f}Z" fill="{colour}"/>')


@recipe
def bag(icon=":coin", colour="#b98a55", fill="gold", size=84, holds=""):
    """A sack with something that looks out of it. holds: 20k."""
    s = size / 84
    svg = (f'<defs>{gradient("cloth", (shade(colour, 1.2), shade(colour, .7)))}</defs>' + draw_icon(icon, 18, 2, 48, fill, True)
           + f'<path d="M22 32 C4 46 2 80 18 81 H66 C82 80 80 46 62 32 C50 40 34 40 22 32Z" fill="url(#cloth)" stroke="{INK}" stroke-width="3" stroke-linejoin="round"/>'
           f'<path d="M22 33 C34 42 50 42 62 33" fill="none" stroke="#e2b04a" stroke-width="4.4"/><path d="M22 33 C34 42 50 42 62 33" fill="none" stroke="{INK}" stroke-width="1" opacity=".5"/>'
           f'<path d="M17 56 C17 66 20 72 24 75" fill="none" stroke="#fff" stroke-opacity=".35" stroke-width="4" stroke-linecap="round"/>')
    if holds:  # the tag covers its mouth
        svg += draw_icon(icon, 25, 42, 35, fill, True)
    return Picture(size, size, f'<g transform="scale({s:g})">{svg}</g>' + amount_tag(holds, size))


@recipe
def ingot(metal="iron", count=3, size=64):
    """Cast bars, up to three."""
    light, middle, dark = METALS[metal]
    s, svg = size / 64, ""
    for x, y in ((14, 10), (3, 27), (26, 27))[3 - count:] if count < 3 else ((14, 10), (3, 27), (26, 27)):
        svg += (f'<g transform="translate({x},{y})" stroke="{INK}" stroke-width="2.2" stroke-linejoin="round"><path d="M6 8 L24 3 L31 8 L13 14Z" fill="{light}"/>'
                f'<path d="M6 8 L13 14 L12 27 L1 20Z" fill="{middle}"/><path d="M13 14 L31 8 L36 19 L12 27Z" fill="{shade(middle, .82)}"/></g>'
                f'<path d="M{x + 16} {y + 18} L{x + 29} {y + 13.6}" stroke="{light}" stroke-width="1.8" stroke-linecap="round"/>')
    return Picture(size, size, f'<g transform="scale({s:g})">{svg}</g>')


@recipe
def tumble(icon=":coin", frame=1, of=4, size=96, fill="gold", metal=""):
    """One picture of a thing, or of a coin of some metal, that spins about its upright axis."""
    turn = cos(pi * (frame - 1) / of)
    wide = max(.14, abs(turn))
    thing = one_coin(size / 2, size * .47, size * .4, metal, "crown") if metal else draw_icon(icon, size * .05, size * .05, size * .9, fill, True)
    return Picture(size, size, f'<g transform="translate({size / 2},0) scale({wide:.3f},1) translate({-size / 2},0)">{thing}</g>')
