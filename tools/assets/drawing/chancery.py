"""The green room from which an alliance is managed."""
import random

from .furniture import across, books, box, candle, cord, down, lamp, lit, pile, shadow, solid
from .icons import icon as picture
from .paint import INK, recipe
from .places import GOLD, HEIGHT, WIDTH, place
from .scenery import valley

GREEN, DARK, WALNUT, OAK, SAND = "#1f5a44", "#04120e", "url(#walnut)", "url(#oak)", "#c9ae80"
LEATHER = "#7d2b26", "#2f6b4e", "#94602f", "#2c4a6e", "#5a3524", "#b08a4a", "#244a3a", "#6a2a3a"
MIDDLE, GROUND = WIDTH / 2, 774


def wall():
    stripes = "".join(f'<rect x="{x}" width="11" height="{HEIGHT}" fill="{DARK}" opacity=".26"/><rect x="{x + 11}" width="1.4" height="{HEIGHT}" fill="#8fc9a0" opacity=".16"/>' for x in range(4, WIDTH, 22))
    boards = "".join(f'<path d="M{MIDDLE + i * 34} {GROUND} L{MIDDLE + i * 90} {HEIGHT}" stroke="#120804" stroke-width="2" opacity=".5"/>' for i in range(-12, 13))
    return (f'<rect width="{WIDTH}" height="{HEIGHT}" fill="{GREEN}"/>{stripes}<rect width="{WIDTH}" height="{HEIGHT}" fill="url(#sides)"/>'
            f'<rect y="{GROUND}" width="{WIDTH}" height="{HEIGHT - GROUND}" fill="url(#boards)"/>{boards}' + box(-8, GROUND - 22, WIDTH + 16, 22, WALNUT))


def top_shelf(dice, board=104):
    """A row of ledgers above the room."""
    svg = f'<rect width="{WIDTH}" height="{board}" fill="#2a1710"/>' + books(dice, 8, WIDTH - 8, board, 92, LEATHER, (14, 25))
    svg += f'<rect width="{WIDTH}" height="{board}" fill="url(#recess)"/><rect width="{WIDTH}" height="{board}" fill="#0a0504" opacity=".34"/><rect y="{board + 18}" width="{WIDTH}" height="34" fill="{DARK}" opacity=".6" filter="url(#near)"/>'
    svg += box(-6, board, WIDTH + 12, 22, WALNUT) + f'<path d="M0 {board + 16} H{WIDTH}" stroke="{GOLD}" stroke-width="2.4" opacity=".8"/>'
    return svg + "".join(solid(f"M{x - 11} {board + 22} h22 v14 q-1 4 -5 20 q-6 10 -12 0 q-4 -16 -5 -20Z", WALNUT) for x in (40, 226, 414, 600))


def bookcase(dice, left, top, width=180, rows=3):
    floor = GROUND + 12
    high, inner = (floor - top - 18) / rows, width - 22
    svg = f'<rect x="{left - 8}" y="{top}" width="{width + 26}" height="{floor - top}" fill="{DARK}" opacity=".6" filter="url(#wide)"/>' + box(left, top, width, floor - top, WALNUT)
    for y in (top + 12 + i * high for i in range(rows)):
        recess = f'<rect x="{left + 11}" y="{y:.1f}" width="{inner}" height="{high - 9:.1f}" fill='
        svg += f'{recess}"#23120c"/>' + books(dice, left + 13, left + width - 13, y + high - 9, high - 17, LEATHER) + f'{recess}"url(#recess)"/>' + box(left + 8, y + high - 9, width - 16, 8, OAK, 1.8)
    return svg + box(left - 8, top - 10, width + 16, 15, OAK) + f'<path d="M{left - 5} {top + 1} h{width + 10}" stroke="{GOLD}" stroke-width="2" opacity=".8"/>'


def window(top, sill, half):
    """Daylight, and the kingdom."""
    arch = lambda more: f"M{MIDDLE - half - more} {sill} V{top + half} A{half + more} {half * .92 + more:.1f} 0 0 1 {MIDDLE + half + more} {top + half} V{sill}Z"
    bars = "".join(f"M{MIDDLE + way} {top} V{sill}" for way in (-half / 3, half / 3)) + "".join(f"M{MIDDLE - half} {y} h{2 * half}" for y in range(top + half, sill, 38))
    return (solid(arch(15), SAND) + f'<clipPath id="pane"><path d="{arch(0)}"/></clipPath><g clip-path="url(#pane)"><g transform="translate({MIDDLE - half - 10} {sill - 262})">'
            + valley("day", 2 * half + 20, 280, castle=.4, trees=5, cut=.1).svg + f'</g><path d="{bars}" stroke="#4a3a24" stroke-width="3.4"/></g><path d="{arch(0)}" fill="none" stroke="{INK}" stroke-width="3"/>'
            + box(MIDDLE - half - 24, sill, 2 * half + 48, 14, SAND))


def chair(x, foot):
    """The leader's, of studded leather."""
    top = foot - 128
    back = lambda inset, rise: (f"M{x - 52 + inset} {foot} L{x - 56 + inset} {top + 30} Q{x - 54 + inset} {top + rise} {x - 30 + inset * .3:.1f} {top + rise} "
                                f"Q{x} {top + rise - 24} {x + 30 - inset * .3:.1f} {top + rise} Q{x + 54 - inset} {top + rise} {x + 56 - inset} {top + 30} L{x + 52 - inset} {foot}Z")
    studs = "".join(f'<circle cx="{x + way * (47.5 - k * .4):.1f}" cy="{top + 34 + k * 15}" r="2.8" fill="{GOLD}" stroke="{INK}" stroke-width="1"/>' for way in (-1, 1) for k in range(6))
    tufts = "".join(f'<circle cx="{x + dx}" cy="{top + y}" r="2.4" fill="{DARK}"/>' for dx, y in ((-20, 48), (20, 48), (0, 66), (-20, 84), (20, 84), (0, 34)))
    return (f'<path d="{back(0, 8)}" fill="{DARK}" opacity=".5" filter="url(#wide)" transform="translate(8 4)"/>' + solid(back(0, 8), OAK) + solid(back(14, 21), "#2a7455", 2)
            + studs + tufts + picture(":crown", x - 17, top - 26, 34))


def desk(back, front):
    """Of walnut, with green cloth and brass."""
    left, right = 32, WIDTH - 32
    svg = solid(f"M{left + 12} {front + 12} H{right - 12} V{HEIGHT + 6} H{left + 12}Z", WALNUT) + f'<path d="M{left + 160} {front + 14} H{right - 160} V{HEIGHT} H{left + 160}Z" fill="#120a08" opacity=".72"/>'
    for x in (left + 26, right - 150):
        for y, high in ((front + 24, 34), (front + 64, 40)):
            svg += box(x, y, 124, high, OAK, 2) + cord(f"M{x + 46} {y + 14} q16 12 32 0", GOLD, 4)
    svg += solid(f"M{left + 34} {back} H{right - 34} L{right} {front} v15 H{left} v-15Z", OAK) + f'<path d="M{left} {front} H{right}" stroke="{INK}" stroke-width="1.6"/>'
    return svg + f'<path d="M{left + 68} {back + 7} H{right - 68} L{right - 52} {front - 8} H{left + 52}Z" fill="url(#baize)" stroke="{GOLD}" stroke-width="2.4"/>'


def letter(x, y, wide, turn, sealed=True):
    """A sheet that lies on the desk."""
    sheet = f"M{x - wide * .46:.1f} {y - 15} H{x + wide * .46:.1f} L{x + wide * .54:.1f} {y + 15} H{x - wide * .54:.1f}Z"
    lines = "".join(f"M{x - wide * .34 - k * 1.6:.1f} {y - 8 + k * 6} h{wide * .68 + k * 2:.1f}" for k in range(3))
    seal = f'<ellipse cx="{x + wide * .34:.1f}" cy="{y + 9}" rx="8" ry="5.4" fill="#c8332a" stroke="{INK}" stroke-width="1.6"/><ellipse cx="{x + wide * .33:.1f}" cy="{y + 8}" rx="4" ry="2.4" fill="#e8695a"/>'
    return (f'<g transform="rotate({turn} {x} {y})"><path d="{sheet}" fill="{DARK}" opacity=".45" transform="translate(4 4)"/><path d="{sheet}" fill="#f8e8c2" stroke="{INK}" stroke-width="1.6"/>'
            f'<path d="{lines}" stroke="#a58a5c" stroke-width="1.8"/>{seal if sealed else ""}</g>')


def stamp(x, foot):
    """For the alliance's seal."""
    return (shadow(x + 5, foot, 18, .3) + solid(f"M{x - 13} {foot - 9} Q{x} {foot + 7} {x + 13} {foot - 9} l-7 -9 h-12Z", GOLD, 2, True)
            + solid(f"M{x - 5} {foot - 16} l-4 -20 q9 -16 18 0 l-4 20Z", "#a8432e", 2))


@recipe
def chancery():
    """The room of those who manage an alliance: ledgers in walnut shelves, a window, and a desk with seals."""
    dice = random.Random(30)
    svg = lit(across("sides", (0, DARK, .6), (.25, DARK, .12), (.75, DARK, .12), (1, DARK, .66)), down("recess", (0, "#0a0504", .78), (.3, "#0a0504", .3), (1, "#0a0504", .1)),
              down("baize", (0, "#1d6a4c"), (1, "#2c8a62")), down("walnut", (0, "#8a5026"), (1, "#5c3216")), down("oak", (0, "#b06c34"), (1, "#7e4820")),
              down("day", (0, "#fff0b8", .34), (1, "#fff0b8", 0)), down("boards", (0, "#2c180e"), (1, "#5a3419")))
    svg += wall() + top_shelf(dice) + "".join(lamp(x, 130, 48, 126) for x in (134, 506)) + window(504, 742, 100)
    svg += bookcase(dice, 6, 530) + bookcase(dice, 454, 530)
    svg += "".join(picture(name, x, 521 - size * .96, size) for name, x, size in ((":globe-with-meridians", 24, 50), (":hourglass-done", 122, 44), (":trophy", 476, 46), (":tied-scroll", 556, 46)))
    svg += chair(MIDDLE, 806) + f'<path d="M{MIDDLE - 84} 570 h168 L{MIDDLE + 250} {HEIGHT} H{MIDDLE - 60}Z" fill="url(#day)" filter="url(#wide)" style="mix-blend-mode:screen"/>'
    svg += desk(800, 848) + letter(330, 826, 92, -3) + letter(250, 822, 70, 5, False) + letter(236, 832, 70, -6)
    svg += shadow(146, 826, 48) + pile(108, 824, 80, LEATHER[:3]) + candle(150, 784, 34) + stamp(404, 832)
    svg += shadow(440, 820, 26) + picture(":quill", 414, 764, 56) + shadow(520, 824, 44) + picture(":balance-scale", 474, 738, 90)
    return place(svg)
