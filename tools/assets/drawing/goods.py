"""Things a player owns: coins, heaps, chests, gems, bags."""
from math import cos, pi, sin

from .icons import icon as draw_icon
from .kit import amount_tag
from .matter import definitions, shining, sparkle
from .paint import INK, Picture, gradient, paint, recipe, shade
from .things import form, things

METALS = {"wood": ("#f3d6a6", "#d2a56c", "#7a5228"), "gold": ("#fff3b8", "#ffc83c", "#a8661a"), "silver": ("#ffffff", "#c3cfdb", "#6d7c8c"),
          "bronze": ("#ffcf9e", "#c9733a", "#6b3616"), "iron": ("#cdd6df", "#7f8c9a", "#46525f"),
          "purple": ("#f0d9ff", "#a76fd8", "#5a2d86"), "green": ("#d9ffe0", "#5fbf77", "#256b3c"), "red": ("#ffd5cc", "#e0574a", "#8a1f1f")}


def one_coin(x, y, r, metal, mark):
    """A minted coin with a thick edge; the smaller it is, the stronger its line."""
    light, middle, dark = METALS[metal]
    line = f'<path d="M50 48V56" stroke="{INK}" stroke-width="{92 + min(14, 160 / r):.1f}" stroke-linecap="round"/>'
    edge, face = (form({"ball"}, [(50, y, 44)], colour, metal != "wood")[1] for y, colour in ((57, dark), (48, middle)))
    rim = "".join(f'<circle cx="50" cy="{y}" r="34" fill="none" stroke="{colour}" stroke-width="3.4"/>' for y, colour in ((49.4, light), (47.6, dark)))
    sign = lambda dy, colour: (draw_icon(mark, 28, 25 + dy, 44, colour) if mark else
                               f'<path d="M28 {30 + dy}L39 {43 + dy}L50 {24 + dy}L61 {43 + dy}L72 {30 + dy}L67 {66 + dy}H33Z" fill="{colour}"/>')
    svg = line + edge + face + rim + sign(2.4, light) + sign(0, dark)
    return f'<g transform="translate({x - r * 1.06:.1f} {y - r:.1f}) scale({r / 47:.3f})">{definitions(svg)}{svg}</g>'


HEAPS = {1: [(.5, .5, .43)], 2: [(.64, .37, .29), (.37, .6, .32)], 3: [(.5, .3, .27), (.29, .64, .28), (.7, .66, .29)],
         4: [(.5, .27, .24), (.26, .5, .25), (.74, .5, .25), (.5, .7, .27)],
         5: [(.36, .28, .21), (.64, .28, .21), (.25, .62, .22), (.75, .62, .22), (.5, .66, .27)]}


@recipe
def coin(metal="gold", mark="", count=1, size=64):
    """One coin or a heap of up to five, with a crown or another mark. metal: gold silver bronze iron purple green red."""
    return Picture(size, size, "".join(one_coin(x * size, (y * .97 - .01) * size, r * .94 * size, metal, mark) for x, y, r in HEAPS[count]))


@recipe
def pair(icon="", badge="", size=84, fill="gold"):
    """A thing with a smaller one at its lower right."""
    ring = f'<circle cx="{size * .74}" cy="{size * .74}" r="{size * .24}" fill="#14263a" stroke="#e2b04a" stroke-width="{size * .03:.1f}"/>'
    return Picture(size, size, draw_icon(icon, size * .03, size * .03, size * .83, fill, True) + ring + draw_icon(badge, size * .57, size * .57, size * .34))


def chest_part(names, rank, colour):
    """Parts of the chest as they stand in art/things.art: 100 wide, their joint at 50, 50."""
    svg = "".join(things[name].shapes_of(rank, **{"colour": colour} if colour else {})[0] for name in names.split())
    return definitions(svg) + svg


@recipe
def treasure(rank=0, colour="", open=False, size=96):
    """A treasure chest as one picture, shut or open. rank: wood, green, blue, violet, silver, gold; or a colour of its own."""
    if open:
        svg = chest_part("chest-open", rank, colour) + chest_part("loot", 0, "") + chest_part("chest-box chest-lock", rank, colour)
    else:
        svg = chest_part("chest-lid chest-box chest-lock", rank, colour)
    return Picture(size, size, f'<g transform="scale({size / 110:g}) translate(5 3)">{svg}</g>')


@recipe
def chest(part="box", rank=0, size=160):
    """The same chest in parts, to be opened: box, lid, and inside, the raised lid with the treasure. Their joint is the hinge."""
    height, joint, names = {"box": (64, 12, "chest-box chest-lock"), "lid": (56, 48, "chest-lid"), "inside": (72, 56, "chest-open loot")}[part]
    scale = size / 110
    return Picture(size, height * scale, f'<g transform="scale({scale:g}) translate(5 {joint - 50})">{chest_part(names, rank, "")}</g>', pivot=(size / 2, (height - joint) * scale))


@recipe
def pack(icon=":crown", rank=0, size=180):
    """What an offer brings: a full chest (its rank as for `treasure`), gold at its foot, and the thing that it is about."""
    chest = treasure(rank, "", True, 140).svg
    coins = "".join(one_coin(x, y, r, "gold", "") for x, y, r in ((26, 140, 17), (54, 152, 19), (88, 158, 17), (17, 160, 13), (38, 164, 15)))
    svg = f'<ellipse cx="90" cy="162" rx="86" ry="14" fill="{INK}" opacity=".28"/><g transform="translate(4 14)">{chest}</g>{coins}{draw_icon(icon, 78, 70, 102)}'
    return Picture(size, size, f'<g transform="scale({size / 180:g})">{svg}</g>')


GEMS = {
    "drop": [(0, -1), (.55, -.35), (.8, .25), (.5, .8), (0, .98), (-.5, .8), (-.8, .25), (-.55, -.35)],
    "kite": [(0, -1), (.45, -.5), (.72, 0), (.45, .5), (0, 1), (-.45, .5), (-.72, 0), (-.45, -.5)],
    "square": [(-.9, -.5), (-.5, -.9), (.5, -.9), (.9, -.5), (.9, .5), (.5, .9), (-.5, .9), (-.9, .5)],
    "round": [(cos(a * pi / 4 + pi / 8), sin(a * pi / 4 + pi / 8)) for a in range(8)],
    "brilliant": [(-.5, -.72), (0, -.76), (.5, -.72), (.98, -.22), (.5, .38), (0, .92), (-.5, .38), (-.98, -.22)],
}
GEM_OF_LEVEL = ("drop", "kite", "square", "round", "round", "brilliant", "brilliant")


@recipe
def gem(colour="#5aa9e6", level=1, size=84):
    """A gem of level 1 to 7: cut more finely from level to level, the best two set in gold."""
    corners, r, gold = GEMS[GEM_OF_LEVEL[level - 1]], 34 + 1.5 * min(level, 4), METALS["gold"][1]
    at = lambda part: [(50 + x * r * part, 50 + y * r * part) for x, y in corners]
    points = lambda places: " ".join(f"{x:.1f},{y:.1f}" for x, y in places)
    outer, inner, svg = at(1), at(.55), ""
    if level > 5:
        svg = "".join(form(set(), [(x, y, True) for x, y in at(1.2)], gold) + sum((form({"ball"}, [(x, y, 6)], gold) for x, y in at(1.08)[::2]), ()))
    svg += f'<polygon points="{points(outer)}" fill="{INK}" stroke="{INK}" stroke-width="{4 if level > 5 else 7}" stroke-linejoin="round"/>'
    for i, (x, y) in enumerate(corners):
        j = (i + 1) % len(corners)
        light = -(x + corners[j][0]) * .3 - (y + corners[j][1]) * .42
        svg += f'<polygon points="{points([outer[i], outer[j], inner[j], inner[i]])}" fill="{shade(colour, 1 + (.4 if light > 0 else .7) * light)}"/>'
    svg += (f'<polygon points="{points(inner)}" fill="{shade(colour, 1.2)}"/><polygon points="{points([*inner[-2:], *inner[:2]])}" fill="#fff" opacity=".4"/>'
            + sparkle(50 - r * .42, 50 - r * .42, 7 + level) + (sparkle(84, 74, 5 + level) if level > 3 else ""))
    return Picture(size, size, f'{definitions(svg)}<g transform="scale({size / 100:g})">{shining(svg, shade(colour, 1.5)) if level == 7 else svg}</g>')


@recipe
def bag(icon=":coin", rank=0, size=84, holds=""):
    """Resources before a sack, or in a crate or coffer (rank 0 to 2). holds: 20k."""
    body = things[("sack", "crate", "coffer")[rank]].shapes_of()[0]
    svg = (draw_icon(icon, 40, 4, 54) if rank else "") + definitions(body) + body + draw_icon(icon, 30, 37, 70)
    return Picture(size, size, f'<g transform="scale({size / 106:.3f}) translate(2 3)">{svg}</g>' + amount_tag(holds, size))


@recipe
def award(icon="crown", colour="#3c6ea5", size=120):
    """A medal for what a player has achieved: a golden sign on an enamelled shield."""
    sign = "".join(draw_icon(icon, size * .25, size * (.15 + dy), size * .5, fill) for dy, fill in ((.02, INK), (0, "gold")))
    return Picture(size, size, things["award"].draw(0, 0, size, colour=colour) + sign)


@recipe
def card(fill="#5a2d86", lattice=False, width=216, height=294):
    """A playing card with a gilded border; its back has a lattice."""
    frame = lambda inset, corner, more: f'<rect x="{inset}" y="{inset}" width="{width - 2 * inset}" height="{height - 2 * inset}" rx="{corner}" {more}/>'
    svg = (f'<defs>{gradient("card", (shade(fill, 1.25), fill, shade(fill, .62)))}<pattern id="lattice" width="24" height="24" patternUnits="userSpaceOnUse" patternTransform="rotate(45)">'
           f'<path d="M0 0H24M0 0V24" stroke="{shade(fill, 1.4)}" stroke-width="2.4"/><circle cx="12" cy="12" r="3.4" fill="#e2b04a"/></pattern></defs>'
           + frame(5, 18, f'fill="url(#card)" stroke="{INK}" stroke-width="9"') + (frame(18, 9, 'fill="url(#lattice)" opacity=".7"') if lattice else "")
           + frame(6, 17, f'fill="none" stroke="{paint("gold")}" stroke-width="6"') + frame(17, 9, f'fill="none" stroke="{paint("gold")}" stroke-width="2.4"'))
    return Picture(width, height, svg)


@recipe
def plan(icon="castle", size=92):
    """The plan of a building."""
    return Picture(size, size, things["plan"].draw(0, 0, size) + draw_icon(icon, size * .24, size * .23, size * .52, "#ffffff"))


@recipe
def tumble(icon=":coin", frame=1, of=4, size=96, fill="gold", metal=""):
    """One picture of a thing, or of a coin of some metal, that spins about its upright axis."""
    turn = cos(pi * (frame - 1) / of)
    wide = max(.14, abs(turn))
    thing = one_coin(size / 2, size * .47, size * .4, metal, "") if metal else draw_icon(icon, size * .05, size * .05, size * .9, fill, True)
    return Picture(size, size, f'<g transform="translate({size / 2},0) scale({wide:.3f},1) translate({-size / 2},0)">{thing}</g>')
