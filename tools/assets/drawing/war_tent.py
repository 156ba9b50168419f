"""An alliance's round tent in its camp, seen from inside."""
import random
import re
from math import cos, pi, sin

from .icons import icon as picture
from .matter import definitions, tone
from .paint import INK, gradient, recipe, shade, stops
from .places import GOLD, HEIGHT, WIDTH, glow, place
from .scenery import small, valley
from .things import things

RED, CREAM = "#b8352b", "#f2dcae"
MIDDLE = WIDTH / 2
SEAMS = [MIDDLE + way * (41 * (i + .5) + 2.2 * (i + .5) ** 2) for way, steps in ((-1, range(9, -1, -1)), (1, range(10))) for i in steps]


def eave(x):
    """Where the roof rests on the round wall: lowest far away, in the middle."""
    return 178 - 56 * ((x - MIDDLE) / MIDDLE) ** 2


def ground(x):
    return 752 + 66 * ((x - MIDDLE) / MIDDLE) ** 2


def across(name, *steps):
    return f'<linearGradient id="{name}">{stops(*steps)}</linearGradient>'


def down(name, *steps):
    return f'<linearGradient id="{name}" x1="0" y1="0" x2="0" y2="1">{stops(*steps)}</linearGradient>'


def wall(dice):
    """Striped cloth in folds."""
    svg = ""
    for i, (left, right) in enumerate(zip(SEAMS, SEAMS[1:])):
        svg += f'<rect x="{left:.1f}" width="{right - left + .6:.1f}" height="{HEIGHT}" fill="{("#8a2a26", "#b98158")[i % 2]}"/>'
    x = -10
    while x < WIDTH:  # the folds know no stripes
        wide = dice.uniform(26, 44) * (1 + abs(x - MIDDLE) / 500)
        svg += f'<rect x="{x:.1f}" width="{wide:.1f}" height="{HEIGHT}" fill="url(#fold)" opacity="{dice.uniform(.6, 1):.2f}"/>'
        x += wide
    return svg


def roof():
    svg = ""
    top = (MIDDLE, -84)
    edge = lambda x: f"Q{MIDDLE + (x - MIDDLE) * .42:.0f} {top[1] + (eave(x) - top[1]) * .62:.0f}"
    for i, (left, right) in enumerate(zip(SEAMS, SEAMS[1:])):
        svg += (f'<path d="M{top[0]} {top[1]} {edge(left)} {left:.1f} {eave(left):.1f} L{right:.1f} {eave(right):.1f} {edge(right)} {top[0]} {top[1]}Z" '
                f'fill="url(#{("redroof", "creamroof")[i % 2]})"/>')
    for x in SEAMS:
        svg += f'<path d="M{top[0]} {top[1]} {edge(x)} {x:.1f} {eave(x):.1f}" fill="none" stroke="#5a1a18" stroke-width="2.4" opacity=".7"/>'
        svg += f'<path d="M{top[0]} {top[1]} {edge(x)} {x:.1f} {eave(x):.1f}" fill="none" stroke="#ffe9b8" stroke-width="1.2" opacity=".5" transform="translate(2 0)"/>'
    return svg


def valance():
    """Cloth that hangs from the eave in points, with a golden hem."""
    svg = shadow = ""
    for i, (left, right) in enumerate(zip(SEAMS, SEAMS[1:])):
        wide, middle = right - left, (left + right) / 2
        a, b, deep = eave(left), eave(right), 12 + wide * .62
        tip = (a + b) / 2 + deep
        d = f"M{left:.1f} {a:.1f} L{right:.1f} {b:.1f} V{b + deep * .4:.1f} Q{right - wide * .16:.1f} {tip - 2:.1f} {middle:.1f} {tip + 6:.1f} Q{left + wide * .16:.1f} {tip - 2:.1f} {left:.1f} {a + deep * .4:.1f}Z"
        hem = f"M{right:.1f} {b + deep * .4:.1f} Q{right - wide * .16:.1f} {tip - 2:.1f} {middle:.1f} {tip + 6:.1f} Q{left + wide * .16:.1f} {tip - 2:.1f} {left:.1f} {a + deep * .4:.1f}"
        shadow += d
        svg += (f'<path d="{d}" fill="{(CREAM, RED)[i % 2]}"/><path d="{d}" fill="url(#hang)"/>'
                f'<path d="{hem}" fill="none" stroke="{INK}" stroke-width="8"/><path d="{hem}" fill="none" stroke="{GOLD}" stroke-width="4.4"/>'
                f'<circle cx="{middle:.1f}" cy="{tip + 11:.1f}" r="5.4" fill="{GOLD}" stroke="{INK}" stroke-width="2"/>')
    rail = "M" + " L".join(f"{x} {eave(x):.1f}" for x in range(-10, WIDTH + 20, 10))
    return (f'<path d="{shadow}" transform="translate(8 26)" fill="#1c0608" opacity=".55" filter="url(#blurred)"/>{svg}'
            f'<path d="{rail}" fill="none" stroke="{INK}" stroke-width="11"/><path d="{rail}" fill="none" stroke="#c8892f" stroke-width="7"/><path d="{rail}" fill="none" stroke="#ffe6a0" stroke-width="2" transform="translate(0 -1.5)"/>')


def solid(way, colour, line=2.6, gleams=False, more=""):
    """A thing's part: lit from the upper left, with a line round it."""
    return (f'<path d="{way}" fill="{tone(colour, gleams)}" filter="url(#{"hard" if gleams else "mild"})" {more}/>'
            f'<path d="{way}" fill="none" stroke="{INK}" stroke-width="{line}" stroke-linejoin="round" {more}/>')


def shadow(x, y, reach, flat=.22, strength=.5):
    return f'<ellipse cx="{x}" cy="{y}" rx="{reach}" ry="{reach * flat:.1f}" fill="#140406" opacity="{strength}" filter="url(#close)"/>'


def door(floor):
    """The camp before the open door, and the cloth that is drawn aside."""
    top, tie = 506, floor - 92
    curve = lambda way, t, end: (  # one fold's line: from the rail to the cord, and on to the ground
        f"{MIDDLE + way * (52 + 126 * t):.1f} {top} C{MIDDLE + way * (62 + 122 * t):.1f} {top + 66} {MIDDLE + way * (116 + 52 * t):.1f} {tie - 74} {MIDDLE + way * (134 + 26 * t):.1f} {tie}"
        + (f" C{MIDDLE + way * (136 + 30 * t):.1f} {tie + 30} {MIDDLE + way * (118 + 66 * t):.1f} {floor - 30} {MIDDLE + way * (116 + 74 * t):.1f} {floor + 10 + 6 * t:.1f}" if end else ""))
    view = valley("day", 340, 300, of="castle", castle=.5, trees=0, around="", cut=.3, foot=False).svg
    tents = "".join(small("camp", x, y, size, 1, swap) for x, y, size, swap in (
        (98, 176, .62, "red:blue"), (242, 176, .62, ""), (64, 202, .86, "red:blue"), (272, 204, .9, ""), (80, 250, 1.35, "red:blue"), (268, 252, 1.35, "")))
    svg = (f'<clipPath id="door"><rect x="{MIDDLE - 165}" y="{top}" width="330" height="{floor - top + 8}"/></clipPath><g clip-path="url(#door)"><g transform="translate({MIDDLE - 170} {floor - 262})">{view}{tents}</g>'
           f'<rect x="{MIDDLE - 170}" y="{top}" width="340" height="{floor - top + 10}" fill="url(#noon)" opacity=".5" style="mix-blend-mode:multiply"/></g>')
    count = 7
    for way in (-1, 1):
        svg += f'<path d="M{curve(way, 0, True)} H{MIDDLE + way * 190} V{top}Z" fill="#1a0508" opacity=".5" filter="url(#blurred)" transform="translate({-4 * way} 0)"/>'
        for k in range(count):
            a, b = k / count, (k + 1) / count
            back = lambda t: " L".join(reversed(points(curve(way, t, True))))
            fill = ("#f4dca8", RED, "#a82e27", RED, "#f0d49c", RED, "#9c2a24")[k]
            svg += f'<path d="M{" L".join(points(curve(way, a, True)))} L{back(b)}Z" fill="{fill}"/><path d="M{" L".join(points(curve(way, a, True)))} L{back(b)}Z" fill="url(#fold)"/>'
        svg += "".join(f'<path d="M{curve(way, k, True)}" fill="none" stroke="{INK}" stroke-width="2.4"/>' for k in (0, 1))
        svg += (f'<path d="M{MIDDLE + way * 128} {tie - 3} Q{MIDDLE + way * 148} {tie + 8} {MIDDLE + way * 170} {tie - 12}" fill="none" stroke="{INK}" stroke-width="12" stroke-linecap="round"/>'
                f'<path d="M{MIDDLE + way * 128} {tie - 3} Q{MIDDLE + way * 148} {tie + 8} {MIDDLE + way * 170} {tie - 12}" fill="none" stroke="{GOLD}" stroke-width="7.5" stroke-linecap="round"/>')
    return svg


def points(way, steps=10):
    """Places along a line of cubic curves."""
    numbers = [float(n) for n in re.findall(r"-?[\d.]+", way)]
    (x, y), rest, found = numbers[:2], numbers[2:], [f"{numbers[0]:.1f} {numbers[1]:.1f}"]
    while rest:
        (a, b, c, d, e, f), rest = rest[:6], rest[6:]
        for t in (i / steps for i in range(1, steps + 1)):
            found.append(" ".join(f"{(1 - t) ** 3 * p + 3 * t * (1 - t) ** 2 * q + 3 * t * t * (1 - t) * r + t ** 3 * s:.1f}" for p, q, r, s in ((x, a, c, e), (y, b, d, f))))
        x, y = e, f
    return found


def floor_of(dice):
    """Planks that run towards the eye, and a round carpet."""
    rim = " L".join(f"{x} {ground(x):.1f}" for x in range(-10, WIDTH + 20, 10))
    svg = f'<clipPath id="ground"><path d="M{rim} V{HEIGHT} H-10Z"/></clipPath><g clip-path="url(#ground)"><rect y="740" width="{WIDTH}" height="200" fill="url(#boards)"/>'
    for i in range(-13, 13):
        a, b = MIDDLE + i * 30, MIDDLE + (i + 1) * 30
        far = lambda x: MIDDLE + (x - MIDDLE) * 2.6
        svg += f'<path d="M{a} 745 H{b} L{far(b):.0f} {HEIGHT} H{far(a):.0f}Z" fill="{dice.choice(("#000", "#ffd9a0"))}" opacity="{dice.uniform(.02, .12):.2f}"/><path d="M{a} 745 L{far(a):.0f} {HEIGHT}" stroke="#1a0806" stroke-width="2" opacity=".55"/>'
    for k, fill in ((1, "#2b1416"), (.985, GOLD), (.955, "#8f2420"), (.84, GOLD), (.82, "#20335e"), (.7, GOLD), (.68, "#a8322a")):
        svg += f'<ellipse cx="{MIDDLE}" cy="872" rx="{330 * k:.0f}" ry="{92 * k:.0f}" fill="{fill}"/>'
    for i in range(44):
        t = 2 * pi * i / 44
        svg += f'<ellipse cx="{MIDDLE + 297 * cos(t):.1f}" cy="{872 + 82.5 * sin(t):.1f}" rx="6" ry="3" fill="{CREAM}" opacity=".8"/>'
        svg += f'<ellipse cx="{MIDDLE + 250 * cos(t):.1f}" cy="{872 + 69.5 * sin(t):.1f}" rx="{(9, 4)[i % 2]}" ry="{(4.4, 2)[i % 2]}" fill="{(GOLD, "#d9503a")[i % 2]}"/>'
    svg += f'<path d="M{MIDDLE - 104} 750 H{MIDDLE + 104} L{MIDDLE + 250} {HEIGHT} H{MIDDLE - 190}Z" fill="url(#ray)"/></g>'
    return svg + f'<path d="M{rim}" fill="none" stroke="#12040a" stroke-width="16" opacity=".6" filter="url(#close)"/>'


def table(back, front):
    """A heavy table with a map, on which the alliance plans."""
    at = lambda u, v: (MIDDLE + (u - 50) * (3.7 + .92 * v / 100), back + (front - back) * (v / 100) ** 1.15)
    flat = lambda *places: " L".join("%.1f %.1f" % at(*place) for place in places)
    ring = lambda u, v, r, k=1.0: flat(*((u + r * cos(t * pi / 8), v + r * 2.2 * k * sin(t * pi / 8)) for t in range(16)))
    left, right = at(0, 100)[0], at(100, 100)[0]
    svg = shadow(MIDDLE, front + 62, 262, .2, .75)
    for x in (left + 34, right - 34):
        svg += solid(f"M{x - 15} {front} H{x + 15} L{x + 11} {front + 26} L{x + 15} {front + 34} L{x + 10} {front + 68} H{x - 10} L{x - 15} {front + 34} L{x - 11} {front + 26}Z", "#6b3f22")
    svg += f'<path d="M{left + 52} {front} H{right - 52} V{front + 34} H{left + 52}Z" fill="#1a0806" opacity=".55"/>'
    svg += solid(f"M{left} {front - 2} H{right} V{front + 19} H{left}Z", "#8a5430")
    svg += f'<path d="M{left + 6} {front + 13} H{right - 6}" stroke="{GOLD}" stroke-width="2.5" opacity=".8"/>'
    svg += f'<path d="M{flat((0, 0), (100, 0), (100, 100), (0, 100))}Z" fill="url(#board)" stroke="{INK}" stroke-width="2.6" stroke-linejoin="round"/>'
    # The map: sea and land, hills, a road and two armies.
    svg += f'<path d="M{flat((17, 8), (84, 10), (86, 92), (14, 90))}Z" fill="#3a1a10" opacity=".5" transform="translate(4 5)"/><path d="M{flat((17, 8), (50, 10), (84, 8), (85, 50), (87, 91), (50, 88), (13, 92), (15, 50))}Z" fill="#f4e2b4" stroke="#8a6236" stroke-width="1.6"/>'
    svg += f'<path d="M{flat((18, 12), (40, 13), (36, 26), (42, 40), (34, 56), (38, 70), (30, 87), (15, 88), (16, 50))}Z" fill="#7fb6cf"/><path d="M{flat((44, 14), (82, 12), (83, 50), (84, 86), (40, 85), (44, 70), (40, 56), (48, 40), (42, 26))}Z" fill="#b9c983"/>'
    svg += f'<path d="M{flat((83, 30), (70, 34), (62, 48), (52, 46), (46, 42))}" fill="none" stroke="#6aa6c6" stroke-width="4" stroke-linejoin="round"/>'
    for u, v in ((58, 24), (63, 20), (68, 25), (74, 62), (79, 66)):
        x, y = at(u, v)
        svg += f'<path d="M{x - 9:.1f} {y:.1f} L{x:.1f} {y - 10:.1f} L{x + 9:.1f} {y:.1f}Z" fill="#a98a5c" stroke="#5c4326" stroke-width="1.2"/><path d="M{x:.1f} {y - 10:.1f} l3 4 l-3 1 l-3 -1Z" fill="#fff"/>'
    svg += f'<path d="M{flat((48, 78), (54, 66), (62, 62), (66, 50), (72, 44))}" fill="none" stroke="#c22f24" stroke-width="3" stroke-dasharray="6 5"/>'
    svg += shadow(*at(93, 40), 40, .2) + picture(":tied-scroll", at(93, 40)[0] - 40, at(93, 40)[1] - 40, 58)
    for u, v, colour in ((47, 80, "#c8382c"), (52, 84, "#c8382c"), (43, 86, "#c8382c"), (74, 46, "#3f68b8"), (79, 42, "#3f68b8")):
        x, y = at(u, v)
        svg += shadow(x + 4, y, 10, .4) + solid(f"M{x - 8:.1f} {y:.1f} Q{x:.1f} {y + 5:.1f} {x + 8:.1f} {y:.1f} L{x + 3.4:.1f} {y - 16:.1f} H{x - 3.4:.1f}Z", colour, 1.8) + f'<circle cx="{x:.1f}" cy="{y - 19:.1f}" r="5.4" fill="{shade(colour, 1.25)}" stroke="{INK}" stroke-width="1.8"/>'
    return svg


def standard(x, foot, height):
    """A pole with the alliance's lion."""
    top, wide = foot - height, 62
    cloth = f"M{x - wide / 2} {top + 14} H{x + wide / 2} V{top + 150} L{x} {top + 178} L{x - wide / 2} {top + 150}Z"
    return (shadow(x, foot, 26) + solid(f"M{x - 4} {top} H{x + 4} V{foot} H{x - 4}Z", "#9a6a38", 2)
            + f'<path d="{cloth}" fill="#12040a" opacity=".5" filter="url(#close)" transform="translate(7 9)"/>'
            + solid(cloth, "#2f4c8a") + f'<path d="M{x - wide / 2 + 6} {top + 20} H{x + wide / 2 - 6} V{top + 146} L{x} {top + 169} L{x - wide / 2 + 6} {top + 146}Z" fill="none" stroke="{GOLD}" stroke-width="2.4"/>'
            + picture("lion", x - 23, top + 44, 46) + solid(f"M{x - wide / 2 - 8} {top + 8} H{x + wide / 2 + 8} V{top + 16} H{x - wide / 2 - 8}Z", GOLD, 2, True)
            + solid(f"M{x} {top - 26} L{x + 9} {top - 8} L{x} {top + 4} L{x - 9} {top - 8}Z", GOLD, 2, True))


def pelmet():
    """The beam above the door, with a short hanging of its own."""
    top, half, svg = 498, 182, ""
    wide = 2 * half / 9
    for i in range(9):
        x = MIDDLE - half + i * wide
        d = f"M{x:.1f} {top} h{wide:.1f} v22 Q{x + wide * .84:.1f} {top + 36} {x + wide / 2:.1f} {top + 42} Q{x + wide * .16:.1f} {top + 36} {x:.1f} {top + 22}Z"
        svg += (f'<path d="{d}" fill="{(RED, CREAM)[i % 2]}"/><path d="{d}" fill="url(#hang)"/>'
                f'<path d="M{x:.1f} {top + 22} Q{x + wide * .16:.1f} {top + 36} {x + wide / 2:.1f} {top + 42} Q{x + wide * .84:.1f} {top + 36} {x + wide:.1f} {top + 22}" fill="none" stroke="{INK}" stroke-width="6"/>'
                f'<path d="M{x:.1f} {top + 22} Q{x + wide * .16:.1f} {top + 36} {x + wide / 2:.1f} {top + 42} Q{x + wide * .84:.1f} {top + 36} {x + wide:.1f} {top + 22}" fill="none" stroke="{GOLD}" stroke-width="3"/>')
    return (f'<rect x="{MIDDLE - half}" y="{top}" width="{2 * half}" height="62" fill="#1a0508" opacity=".55" filter="url(#close)"/>{svg}'
            + solid(f"M{MIDDLE - half - 10} {top - 8} h{2 * half + 20} v13 h{-2 * half - 20}Z", "#9a6236", 2.2)
            + "".join(f'<circle cx="{MIDDLE + way * (half + 12)}" cy="{top - 1.5}" r="10" fill="{tone(GOLD, True)}" stroke="{INK}" stroke-width="2.2"/>' for way in (-1, 1)))


def lantern(x, y, size):
    """Hangs from the eave in its own light."""
    return (f'<circle cx="{x}" cy="{y + size * .6}" r="{size * 2.6}" fill="url(#lamplight)" style="mix-blend-mode:screen"/>'
            f'<path d="M{x} {eave(x):.0f} V{y + 4}" stroke="{INK}" stroke-width="3.4"/>' + things["lamp"].draw(x - size / 2, y, size, iron="#c08a35", glass="#ffe9a8")
            + f'<circle cx="{x}" cy="{y + size * .6}" r="{size * .8}" fill="url(#lamplight)" style="mix-blend-mode:screen"/>')


def candle(x, foot, height):
    top = foot - height
    return (shadow(x + 5, foot, 20, .3) + solid(f"M{x - 15} {foot - 5} Q{x} {foot + 6} {x + 15} {foot - 5} L{x + 8} {foot - 10} H{x - 8}Z", GOLD, 2, True)
            + solid(f"M{x - 6.5} {foot - 8} V{top + 3} Q{x} {top - 3} {x + 6.5} {top + 3} V{foot - 8}Z", "#fff0cf", 2)
            + f'<circle cx="{x}" cy="{top - 12}" r="74" fill="url(#lamplight)" style="mix-blend-mode:screen"/>' + picture(":fire", x - 11, top - 24, 22))


def armour(x, foot):
    """A suit on its stand."""
    return (shadow(x, foot, 46, .26, .7) + solid(f"M{x - 5} {foot - 80} h10 v72 l22 8 h-54 l22 -8Z", "#7a4a28", 2.2)
            + solid(f"M{x - 36} {foot - 158} Q{x} {foot - 176} {x + 36} {foot - 158} L{x + 44} {foot - 40} Q{x + 20} {foot - 30} {x} {foot - 40} Q{x - 20} {foot - 30} {x - 44} {foot - 40}Z", "#a52a24", 2.2)
            + picture(":cuirass/4", x - 46, foot - 166, 92) + solid(f"M{x + 2} {foot - 226} Q{x + 30} {foot - 262} {x + 44} {foot - 206} Q{x + 30} {foot - 216} {x + 14} {foot - 204}Z", "#e04a36", 2.2) + picture(":great-helm/4", x - 31, foot - 222, 62))


def rack(x, foot):
    """Weapons at hand."""
    svg = shadow(x, foot, 56, .24, .7)
    for way, name, lean in ((-32, "spear", -4), (-10, "axe", 0), (14, "spear", 1), (33, "spear", 3)):
        top = foot - 236 + abs(way) * .5
        svg += f'<g transform="rotate({lean} {x + way} {foot})">' + solid(f"M{x + way - 3.4} {top} h6.8 V{foot - 4} h-6.8Z", "#9a6a3a", 2)
        if name == "axe":
            svg += solid(f"M{x + way + 2} {top + 8} L{x + way + 24} {top - 4} Q{x + way + 36} {top + 22} {x + way + 22} {top + 46} L{x + way + 2} {top + 34}Z", "#c3d0dd", 2.2, True) + solid(f"M{x + way - 2} {top + 12} L{x + way - 18} {top + 21} L{x + way - 2} {top + 30}Z", "#c3d0dd", 2.2, True)
        else:
            svg += solid(f"M{x + way} {top - 34} L{x + way + 10} {top - 6} L{x + way + 4} {top + 6} h-8 L{x + way - 10} {top - 6}Z", "#c3d0dd", 2.2, True) + solid(f"M{x + way - 5} {top + 6} h10 v12 h-10Z", "#c8382c", 1.8)
        svg += "</g>"
    for y in (foot - 122, foot - 26):
        svg += f'<path d="M{x - 50} {y + 10} h100 v10 h-100Z" fill="#12040a" opacity=".4"/>' + solid(f"M{x - 54} {y} h108 v13 h-108Z", "#7d4c2a", 2.2)
    svg += "".join(solid(f"M{x + way * 50 - 6} {foot - 134} h12 V{foot} h-12Z", "#8f5932", 2.2) for way in (-1, 1))
    return svg + picture(":shield", x - 40, foot - 96, 84)


@recipe
def war_tent():
    """The tent of an alliance in its camp: striped cloth, arms, and a table with a map before its open door."""
    dice = random.Random(4)
    svg = ("<defs>" + glow("lamplight", "#ffb850", .7)
           + across("fold", (0, "#1a0508", .5), (.22, "#1a0508", .12), (.45, "#ffd9a0", .2), (.62, "#ffd9a0", .04), (1, "#1a0508", .5))
           + down("redroof", (0, "#4a1013"), (.45, "#8f2521"), (.75, "#bd3a2e"), (1, "#dc5a40")) + down("creamroof", (0, "#6a3a28"), (.45, "#a87248"), (.75, "#e6c288"), (1, "#fff0c8"))
           + down("hang", (0, "#1a0508", .42), (.3, "#1a0508", .08), (1, "#1a0508", 0)) + down("noon", (0, "#ffb04a", 1), (.5, "#ffd08a", 1), (1, "#f0b070", 1))
           + down("boards", (0, "#6e4228"), (1, "#4a2a1c")) + down("board", (0, "#a66c3c"), (1, "#c68a50")) + down("ray", (0, "#ffe2a0", .5), (1, "#ffe2a0", 0))
           + across("sides", (0, "#12040a", .62), (.24, "#12040a", 0), (.76, "#12040a", 0), (1, "#12040a", .7))
           + down("dusk", (0, "#2a0a10", 0), (.16, "#2a0a10", 0), (.26, "#2a0a10", .5), (.62, "#2a0a10", .5), (.82, "#2a0a10", .1), (1, "#2a0a10", 0))
           + '<filter id="blurred" x="-20%" y="-20%" width="140%" height="140%"><feGaussianBlur stdDeviation="9"/></filter>'
           + '<filter id="close" x="-20%" y="-60%" width="140%" height="220%"><feGaussianBlur stdDeviation="4"/></filter></defs>')
    svg += wall(dice) + f'<rect width="{WIDTH}" height="{HEIGHT}" fill="url(#dusk)"/><rect width="{WIDTH}" height="{HEIGHT}" fill="url(#sides)"/>'
    svg += valance() + roof()
    svg += floor_of(dice) + door(752) + pelmet()
    svg += standard(98, 790, 254) + standard(542, 790, 254)
    svg += armour(44, 856) + rack(582, 850)
    svg += table(782, 842) + candle(150, 800, 44)
    svg += lantern(82, 176, 58) + lantern(558, 176, 58)
    return place(definitions(svg) + svg)
