"""What stands about in a war tent: banners, armour, weapons, and the table at which a war is planned."""
from .furniture import box, shadow, solid
from .icons import icon as picture
from .paint import INK, shade
from .places import GOLD

WOOD, STEEL, RED, BLUE = "#8f5932", "#c3d0dd", "#c8382c", "#3f68b8"


def standard(x, foot, height, icon="lion", colour="#2f4c8a"):
    """A banner on its pole."""
    top, half = foot - height, 31
    cloth = lambda inset: f"M{x - half + inset} {top + 14 + inset} H{x + half - inset} V{top + 150 - inset * .6} L{x} {top + 178 - inset * 1.4} L{x - half + inset} {top + 150 - inset * .6}Z"
    return (shadow(x, foot, 26) + box(x - 4, top, 8, height, WOOD, 2) + f'<path d="{cloth(0)}" fill="#12040a" opacity=".5" filter="url(#near)" transform="translate(7 9)"/>'
            + solid(cloth(0), colour) + f'<path d="{cloth(6)}" fill="none" stroke="{GOLD}" stroke-width="2.4"/>' + picture(icon, x - 23, top + 44, 46)
            + box(x - half - 8, top + 8, 2 * half + 16, 8, GOLD, 2, True) + solid(f"M{x} {top - 26} L{x + 9} {top - 8} L{x} {top + 4} L{x - 9} {top - 8}Z", GOLD, 2, True))


def armour(x, foot):
    """A suit with its cloak, on a stand."""
    cloak = f"M{x - 36} {foot - 158} Q{x} {foot - 176} {x + 36} {foot - 158} L{x + 44} {foot - 40} Q{x + 20} {foot - 30} {x} {foot - 40} Q{x - 20} {foot - 30} {x - 44} {foot - 40}Z"
    plume = f"M{x + 2} {foot - 226} Q{x + 30} {foot - 262} {x + 44} {foot - 206} Q{x + 30} {foot - 216} {x + 14} {foot - 204}Z"
    return (shadow(x, foot, 46, .26, .7) + solid(f"M{x - 5} {foot - 80} h10 v72 l22 8 h-54 l22 -8Z", WOOD) + solid(cloak, "#a52a24")
            + picture(":cuirass/4", x - 46, foot - 166, 92) + solid(plume, "#e04a36") + picture(":great-helm/4", x - 31, foot - 222, 62))


def rack(x, foot):
    """Spears, an axe and a shield at hand."""
    svg = shadow(x, foot, 56, .24, .7)
    for way, lean in ((-32, -4), (-10, 0), (14, 1), (33, 3)):
        at, top = x + way, foot - 236 + abs(way) * .5
        if lean:
            head = solid(f"M{at} {top - 34} l10 28 l-6 12 h-8 l-6 -12Z", STEEL, 2.2, True) + box(at - 5, top + 6, 10, 12, RED, 1.8)
        else:
            head = (solid(f"M{at + 2} {top + 8} l22 -12 Q{at + 36} {top + 22} {at + 22} {top + 46} l-20 -12Z", STEEL, 2.2, True)
                    + solid(f"M{at - 2} {top + 12} l-16 9 l16 9Z", STEEL, 2.2, True))
        svg += f'<g transform="rotate({lean} {at} {foot})">{box(at - 3.4, top, 6.8, foot - 4 - top, WOOD, 2)}{head}</g>'
    for y in (foot - 122, foot - 26):
        svg += f'<path d="M{x - 50} {y + 10} h100 v10 h-100Z" fill="#12040a" opacity=".4"/>' + box(x - 54, y, 108, 13, "#7d4c2a")
    return svg + "".join(box(x + way * 50 - 6, foot - 134, 12, 134, WOOD) for way in (-1, 1)) + picture(":shield", x - 40, foot - 96, 84)


def pawn(x, y, colour):
    """An army on the map."""
    return (shadow(x + 4, y, 10, .4) + solid(f"M{x - 8:.1f} {y:.1f} q8 5 16 0 l-4.6 -16 h-6.8Z", colour, 1.8)
            + f'<circle cx="{x:.1f}" cy="{y - 19:.1f}" r="5.4" fill="{shade(colour, 1.25)}" stroke="{INK}" stroke-width="1.8"/>')


def war_table(middle, back, front):
    """A heavy table with a map of sea and land, two armies and the road between them."""
    at = lambda u, v: (middle + (u - 50) * (3.7 + .92 * v / 100), back + (front - back) * (v / 100) ** 1.15)  # places from 0 to 100
    flat = lambda *places: "M" + " L".join("%.1f %.1f" % at(*place) for place in places)
    land = lambda colour, *places: f'<path d="{flat(*places)}Z" fill="{colour}"/>'
    line = lambda look, *places: f'<path d="{flat(*places)}" fill="none" stroke-linejoin="round" {look}/>'
    left, right = at(0, 100)[0], at(100, 100)[0]
    svg = shadow(middle, front + 62, 262, .2, .75)
    for x in (left + 34, right - 34):
        svg += solid(f"M{x - 15} {front} h30 l-4 26 l4 8 l-5 34 h-20 l-5 -34 l4 -8Z", "#6b3f22")
    svg += f'<path d="M{left + 52} {front} H{right - 52} v34 H{left + 52}Z" fill="#1a0806" opacity=".55"/>' + box(left, front - 2, right - left, 21, "#8a5430")
    svg += f'<path d="M{left + 6} {front + 13} H{right - 6}" stroke="{GOLD}" stroke-width="2.5" opacity=".8"/>'
    svg += f'<path d="{flat((0, 0), (100, 0), (100, 100), (0, 100))}Z" fill="url(#board)" stroke="{INK}" stroke-width="2.6" stroke-linejoin="round"/>'
    sheet = (17, 8), (50, 10), (84, 8), (85, 50), (87, 91), (50, 88), (13, 92), (15, 50)
    svg += f'<g opacity=".5" transform="translate(4 5)">{land("#3a1a10", *sheet)}</g>' + land("#f4e2b4", *sheet) + line('stroke="#8a6236" stroke-width="1.6"', *sheet, sheet[0])
    svg += land("#7fb6cf", (18, 12), (40, 13), (36, 26), (42, 40), (34, 56), (38, 70), (30, 87), (15, 88), (16, 50))
    svg += land("#b9c983", (44, 14), (82, 12), (83, 50), (84, 86), (40, 85), (44, 70), (40, 56), (48, 40), (42, 26))
    svg += line('stroke="#6aa6c6" stroke-width="4"', (83, 30), (70, 34), (62, 48), (52, 46), (46, 42))
    for x, y in (at(*hill) for hill in ((58, 24), (63, 20), (68, 25), (74, 62), (79, 66))):
        svg += f'<path d="M{x - 9:.1f} {y:.1f} l9 -10 l9 10Z" fill="#a98a5c" stroke="#5c4326" stroke-width="1.2"/><path d="M{x:.1f} {y - 10:.1f} l3 4 l-3 1 l-3 -1Z" fill="#fff"/>'
    svg += line(f'stroke="{RED}" stroke-width="3" stroke-dasharray="6 5"', (48, 78), (54, 66), (62, 62), (66, 50), (72, 44))
    x, y = at(93, 40)
    svg += shadow(x, y, 40, .2) + picture(":tied-scroll", x - 40, y - 40, 58)
    return svg + "".join(pawn(*at(u, v), colour) for u, v, colour in ((47, 80, RED), (52, 84, RED), (43, 86, RED), (74, 46, BLUE), (79, 42, BLUE)))
