"""Where an alliance is managed: a green room full of ledgers."""
import random

from .furniture import BLUR, FLAME, across, books, box, candle, down, light, shadow, solid
from .icons import icon as picture
from .matter import definitions, tone
from .paint import INK, recipe, shade, stops
from .places import GOLD, HEIGHT, WIDTH, place
from .scenery import valley
from .things import things

GREEN, WALNUT, OAK = "#1f5a44", "url(#walnut)", "url(#oak)"
LEATHER = ("#7d2b26", "#2f6b4e", "#94602f", "#2c4a6e", "#5a3524", "#b08a4a", "#244a3a", "#6a2a3a")
MIDDLE = WIDTH / 2


def wall():
    svg = f'<rect width="{WIDTH}" height="{HEIGHT}" fill="{GREEN}"/>'
    svg += "".join(f'<rect x="{x}" width="11" height="{HEIGHT}" fill="#0c2c22" opacity=".28"/><rect x="{x + 11}" width="1.4" height="{HEIGHT}" fill="#8fc9a0" opacity=".16"/>' for x in range(4, WIDTH, 22))
    return svg + f'<rect width="{WIDTH}" height="{HEIGHT}" fill="url(#sides)"/>'


def top_shelf(dice):
    """The row of ledgers above the room."""
    board = 104
    svg = f'<rect width="{WIDTH}" height="{board}" fill="#2a1710"/>' + books(dice, 8, WIDTH - 8, board, 92, LEATHER, (14, 25))
    svg += f'<rect width="{WIDTH}" height="{board}" fill="url(#recess)"/><rect y="{board + 18}" width="{WIDTH}" height="34" fill="#061a14" opacity=".6" filter="url(#near)"/>'
    svg += box(-6, board, WIDTH + 12, 22, WALNUT) + f'<path d="M0 {board + 16} H{WIDTH}" stroke="{GOLD}" stroke-width="2.4" opacity=".8"/>'
    for x in (40, 226, 414, 600):
        svg += solid(f"M{x - 11} {board + 22} h22 v14 Q{x + 10} {board + 40} {x + 6} {board + 56} Q{x} {board + 66} {x - 6} {board + 56} Q{x - 10} {board + 40} {x - 11} {board + 36}Z", WALNUT)
    return svg


def shelves(dice, left, right, top, floor, rows=3):
    """A walnut case with ledgers."""
    high = (floor - top - 18) / rows
    svg = f'<rect x="{left - 8}" y="{top}" width="{right - left + 26}" height="{floor - top}" fill="#061a14" opacity=".6" filter="url(#wide)"/>' + box(left, top, right - left, floor - top, WALNUT)
    for i in range(rows):
        y = top + 12 + i * high
        svg += f'<rect x="{left + 11}" y="{y:.1f}" width="{right - left - 22}" height="{high - 9:.1f}" fill="#23120c"/>'
        svg += books(dice, left + 13, right - 13, y + high - 9, high - 17, LEATHER)
        svg += f'<rect x="{left + 11}" y="{y:.1f}" width="{right - left - 22}" height="{high - 9:.1f}" fill="url(#recess)"/>' + box(left + 8, y + high - 9, right - left - 16, 8, OAK, 1.8)
    return svg + box(left - 8, top - 10, right - left + 16, 15, OAK) + f'<path d="M{left - 5} {top + 1} H{right + 5}" stroke="{GOLD}" stroke-width="2" opacity=".8"/>'


def window(x, top, sill, half):
    """Daylight, and the kingdom."""
    arch = lambda w, y: f"M{x - w} {sill} V{y + w} A{w} {w * .92:.1f} 0 0 1 {x + w} {y + w} V{sill}Z"
    view = valley("day", 2 * half + 20, 280, of="castle", castle=.4, trees=5, around="village", cut=.1).svg
    bars = "".join(f"M{x + way} {top} V{sill}" for way in (-half / 3, half / 3)) + "".join(f"M{x - half} {y} h{2 * half}" for y in range(int(top + half), int(sill), 38))
    return (f'<path d="{arch(half + 16, top - 16)}" fill="{tone("#b79a6c", False)}" stroke="{INK}" stroke-width="2.6"/><clipPath id="pane"><path d="{arch(half, top)}"/></clipPath>'
            f'<g clip-path="url(#pane)"><g transform="translate({x - half - 10} {sill - 262})">{view}</g><path d="{bars}" stroke="#4a3a24" stroke-width="3.4"/></g>'
            f'<path d="{arch(half, top)}" fill="none" stroke="{INK}" stroke-width="3"/>' + box(x - half - 24, sill, 2 * half + 48, 14, "#c9ae80"))


def desk(back, front):
    left, right, near = 66, WIDTH - 66, 34
    svg = shadow(MIDDLE, HEIGHT - 6, 310, .08, .8)
    svg += solid(f"M{left - near + 12} {front + 12} H{right + near - 12} V{HEIGHT + 6} H{left - near + 12}Z", WALNUT)
    svg += f'<path d="M{left - near + 160} {front + 14} H{right + near - 160} V{HEIGHT} H{left - near + 160}Z" fill="#120a08" opacity=".72"/>'
    for x in (left - near + 26, right + near - 150):
        svg += box(x, front + 24, 124, 34, OAK, 2) + box(x, front + 64, 124, 40, OAK, 2)
        svg += "".join(f'<path d="M{x + 46} {y} q16 12 32 0" fill="none" stroke="{INK}" stroke-width="7" stroke-linecap="round"/><path d="M{x + 46} {y} q16 12 32 0" fill="none" stroke="{GOLD}" stroke-width="4" stroke-linecap="round"/>' for y in (front + 38, front + 78))
    svg += solid(f"M{left} {back} H{right} L{right + near} {front} V{front + 15} H{left - near} V{front}Z", OAK)
    svg += f'<path d="M{left - near} {front} H{right + near}" stroke="{INK}" stroke-width="1.6"/><path d="M{left + 34} {back + 7} H{right - 34} L{right - 18} {front - 8} H{left + 18}Z" fill="url(#baize)" stroke="{GOLD}" stroke-width="2.4"/>'
    return svg


def chair(x, foot):
    """The leader's, of studded leather."""
    top = foot - 128
    back = f"M{x - 52} {foot} L{x - 56} {top + 30} Q{x - 54} {top + 8} {x - 30} {top + 8} Q{x} {top - 16} {x + 30} {top + 8} Q{x + 54} {top + 8} {x + 56} {top + 30} L{x + 52} {foot}Z"
    inner = f"M{x - 39} {foot} L{x - 42} {top + 34} Q{x - 41} {top + 21} {x - 26} {top + 21} Q{x} {top + 2} {x + 26} {top + 21} Q{x + 41} {top + 21} {x + 42} {top + 34} L{x + 39} {foot}Z"
    studs = "".join(f'<circle cx="{x + way * (47.5 - k * .4):.1f}" cy="{top + 34 + k * 15}" r="2.8" fill="{GOLD}" stroke="{INK}" stroke-width="1"/>' for way in (-1, 1) for k in range(6))
    tufts = "".join(f'<circle cx="{x + dx}" cy="{top + y}" r="2.4" fill="#0c2a20"/>' for dx, y in ((-20, 48), (20, 48), (0, 66), (-20, 84), (20, 84), (0, 34)))
    return (f'<path d="{back}" fill="#04120e" opacity=".5" filter="url(#wide)" transform="translate(8 4)"/>' + solid(back, OAK) + solid(inner, "#2a7455", 2) + studs + tufts + picture(":crown", x - 17, top - 26, 34))


def letter(x, y, wide, turn=0, seal=True):
    """A sheet that lies on the desk."""
    lines = "".join(f"M{x - wide * .34 - k * 1.6:.1f} {y - 8 + k * 6} h{wide * .68 + k * 2:.1f}" for k in range(3))
    return (f'<g transform="rotate({turn} {x} {y})"><path d="M{x - wide * .46:.1f} {y - 15} H{x + wide * .46:.1f} L{x + wide * .54:.1f} {y + 15} H{x - wide * .54:.1f}Z" fill="#0c0408" opacity=".45" transform="translate(4 4)"/>'
            f'<path d="M{x - wide * .46:.1f} {y - 15} H{x + wide * .46:.1f} L{x + wide * .54:.1f} {y + 15} H{x - wide * .54:.1f}Z" fill="#f8e8c2" stroke="{INK}" stroke-width="1.6"/><path d="{lines}" stroke="#a58a5c" stroke-width="1.8"/>'
            + (f'<ellipse cx="{x + wide * .34:.1f}" cy="{y + 9}" rx="8" ry="5.4" fill="#c8332a" stroke="{INK}" stroke-width="1.6"/><ellipse cx="{x + wide * .33:.1f}" cy="{y + 8}" rx="4" ry="2.4" fill="#e8695a"/>' if seal else "") + "</g>")


def seal_press(x, foot):
    """A stamp of brass with a wooden grip."""
    return (shadow(x + 5, foot, 18, .3) + solid(f"M{x - 13} {foot - 9} Q{x} {foot + 7} {x + 13} {foot - 9} L{x + 6} {foot - 18} H{x - 6}Z", GOLD, 2, True)
            + solid(f"M{x - 5} {foot - 16} L{x - 9} {foot - 36} Q{x} {foot - 52} {x + 9} {foot - 36} L{x + 5} {foot - 16}Z", "#a8432e", 2))


@recipe
def chancery():
    """The room of those who manage an alliance: ledgers in walnut shelves, a window, and a desk with seals."""
    dice = random.Random(8)
    svg = ("<defs>" + FLAME + BLUR + across("sides", (0, "#04120e", .6), (.25, "#04120e", .12), (.75, "#04120e", .12), (1, "#04120e", .66))
           + down("recess", (0, "#0a0504", .78), (.3, "#0a0504", .3), (1, "#0a0504", .1)) + down("baize", (0, "#1d6a4c"), (1, "#2c8a62"))
           + down("walnut", (0, "#8a5026"), (1, "#5c3216")) + down("oak", (0, "#b06c34"), (1, "#7e4820"))
           + down("beam", (0, "#fff0b8", .34), (1, "#fff0b8", 0)) + down("boards", (0, "#2c180e"), (1, "#5a3419")) + "</defs>")
    svg += wall() + top_shelf(dice)
    for x in (134, 506):
        svg += light(x, 168, 120) + things["lamp"].draw(x - 24, 128, 48, iron="#c08a35", glass="#ffe9a8") + light(x, 160, 34)
    svg += f'<rect y="772" width="{WIDTH}" height="200" fill="url(#boards)"/>' + "".join(f'<path d="M{MIDDLE + i * 34} 772 L{MIDDLE + i * 90} {HEIGHT}" stroke="#120804" stroke-width="2" opacity=".5"/>' for i in range(-12, 13))
    svg += box(-8, 752, WIDTH + 16, 22, WALNUT)
    svg += window(MIDDLE, 504, 742, 100)
    svg += shelves(dice, 6, 186, 530, 786) + shelves(dice, 454, 634, 530, 786)
    svg += picture(":globe-with-meridians", 24, 474, 50) + picture(":hourglass-done", 122, 478, 44) + picture(":trophy", 476, 476, 46) + picture(":tied-scroll", 556, 484, 50)
    svg += chair(MIDDLE, 806)
    svg += f'<path d="M{MIDDLE - 84} 570 H{MIDDLE + 84} L{MIDDLE + 250} {HEIGHT} H{MIDDLE - 60}Z" fill="url(#beam)" filter="url(#wide)" style="mix-blend-mode:screen"/>'
    svg += desk(800, 848)
    svg += letter(330, 826, 92, -3) + letter(250, 822, 70, 5, False) + letter(236, 832, 70, -6)
    for i, (dx, wide, colour) in enumerate(((0, 78, "#7d2b26"), (5, 68, "#2c4a6e"), (-2, 72, "#94602f"))):
        y = 822 - i * 14
        svg += (shadow(146, 826, 48, .2) if not i else "") + box(110 + dx, y - 14, wide, 14, colour, 2) + f'<path d="M{110 + dx + wide * .2:.0f} {y - 12} v10 M{110 + dx + wide * .8:.0f} {y - 12} v10" stroke="{GOLD}" stroke-width="2.6"/>'
    svg += candle(150, 784, 34) + seal_press(404, 832) + shadow(440, 820, 26) + picture(":quill", 414, 764, 56) + shadow(520, 824, 44) + picture(":balance-scale", 474, 738, 90)
    return place(definitions(svg) + svg)
