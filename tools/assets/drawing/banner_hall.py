"""The hall in which the kingdom ranks its rulers: their banners hang from its beams."""
from .furniture import across, box, cord, down, light, lit, shadow, solid
from .icons import icon as picture
from .paint import INK, recipe, shade
from .places import GOLD, HEIGHT, WIDTH, glow, place

WALL, FLOOR, STEPS = "#4d3f86", 760, 892
BANNERS = ((40, 110, 80, "#b8322f"), (136, 92, 72, "#2f7f8f"), (320, 104, 104, "#e0a52e"),
           (504, 92, 72, "#3f8a4f"), (600, 110, 80, "#3569c0"))


def banner(x, hem, w, colour):
    """A long cloth that hangs from above the picture; folds run down it."""
    left, right, tip, name = x - w / 2, x + w / 2, hem + w * .42, f"cloth{colour[1:]}"
    folds = across(name, *((at, shade(colour, tone)) for at, tone in ((0, .7), (.22, 1.2), (.46, .84), (.7, 1.14), (1, .62))))
    hangs = lambda dx, up: f"M{left + dx} -9 V{hem - up} L{x} {tip - up * 2.2:.0f} L{right - dx} {hem - up} V-9Z"
    return (f'<defs>{folds}</defs><path d="{hangs(0, 0)}" transform="translate(10 14)" fill="#0c0418" opacity=".5" filter="url(#near)"/>{solid(hangs(0, 0), f"url(#{name})", 3)}'
            f'<path d="{hangs(7, 4)}" fill="none" stroke="{GOLD}" stroke-width="3"/>'
            + f'<circle cx="{x}" cy="{tip + 4:.0f}" r="6" fill="{GOLD}" stroke="{INK}" stroke-width="2"/>')


def column(x, w):
    """From the floor to the beams, lit from the left."""
    grooves = "".join(f"M{x + w * k:.0f} 0 V{FLOOR - 40}" for k in (-.26, -.04, .18))
    return (shadow(x + 26, FLOOR + 16, w * 1.3) + f'<rect x="{x - w / 2}" width="{w}" height="{FLOOR}" fill="url(#shaft)"/><path d="{grooves}" stroke="#1b1238" stroke-opacity=".3" stroke-width="3"/>'
            + solid(f"M{x - w * .64} {FLOOR - 44} h{w * 1.28} l{w * .2} 34 v26 h{-w * 1.68} v-26Z", "url(#shaft)", 2.6) + box(x - w * .7, FLOOR - 52, w * 1.4, 10, GOLD, 2, True))


def torch(x, y, size):
    return (light(x, y - size * .4, size * 3.4) + cord(f"M{x} {y + size * .5} V{y + size * 1.5}", "#7a4c28", 9)
            + solid(f"M{x - size * .4} {y} h{size * .8} l{-size * .16} {size * .5} h{-size * .48}Z", GOLD, 2.4, True) + picture(":fire", x - size * .56, y - size * 1.02, size * 1.12))


def step(x, top, w, metal, prize, size):
    """A place of honour with what it has won."""
    left = x - w / 2
    return (solid(f"M{left} {top} V{STEPS} h{w} V{top}Z", "url(#stone)", 3) + solid(f"M{left - 5} {top + 5} L{left + 16} {top - 20} H{left + w - 16} L{left + w + 5} {top + 5}Z", "#d8cdf6", 3)
            + box(left - 5, top + 5, w + 10, 11, metal, 2.4, True) + picture("laurels", x - 25, (top + STEPS) / 2 - 14, 50, "gold")
            + shadow(x + 5, top - 9, size * .4, .16) + picture(prize, x - size / 2, top - size * .96 - 5, size))


@recipe
def banner_hall():
    """Where rulers are ranked: banners, columns, and prizes on three steps."""
    pillar = "#8a7bc8"
    svg = lit(glow("halo", "#ffe6a0", .9), across("wall", (0, shade(WALL, .5)), (.5, shade(WALL, 1.18)), (1, shade(WALL, .5))),
              across("shaft", (0, shade(pillar, .8)), (.3, shade(pillar, 1.4)), (.62, shade(pillar, .85)), (1, shade(pillar, .45))),
              down("floor", (0, "#6b5aa8"), (1, "#2a2052")), down("stone", (0, "#9a8bd6"), (1, "#43367c")), down("runner", (0, "#8f2430"), (1, "#cc4440")))
    svg += f'<rect width="{WIDTH}" height="{HEIGHT}" fill="url(#wall)"/>'
    joints = "".join(f"M{x} 0 V{FLOOR}" for x in range(128, 540, 32))
    svg += f'<path d="{joints}" stroke="#1b1238" stroke-opacity=".16" stroke-width="2"/><ellipse cx="320" cy="710" rx="340" ry="236" fill="url(#halo)" style="mix-blend-mode:screen"/>'
    flags = "".join(f"M{320 + i * 30} {FLOOR} L{320 + i * 86} {HEIGHT}" for i in range(-12, 13)) + "".join(f"M0 {FLOOR + d} H{WIDTH}" for d in (16, 44, 88, 146))
    svg += (f'<rect y="{FLOOR}" width="{WIDTH}" height="{HEIGHT - FLOOR}" fill="url(#floor)"/><path d="{flags}" stroke="#120a2a" stroke-opacity=".34" stroke-width="2"/>'
            + solid(f"M236 {FLOOR} H404 L520 {HEIGHT + 9} H120Z", "url(#runner)") + f'<path d="M248 {FLOOR} L140 {HEIGHT} M392 {FLOOR} L500 {HEIGHT}" stroke="{GOLD}" stroke-width="5"/>')
    # Further banners hang along the back wall, in its dusk.
    far = "".join(banner(x, 74 + abs(x - 320) * .1, 42, colour) for x, colour in ((204, "#7a3a6a"), (254, "#3a4a9a"), (386, "#3a4a9a"), (436, "#7a3a6a")))
    svg += f'<g opacity=".6">{far}</g>{column(88, 50)}{column(552, 50)}{"".join(banner(*each) for each in BANNERS)}{torch(88, 640, 46)}{torch(552, 640, 46)}'
    svg += f'<ellipse cx="330" cy="{STEPS}" rx="300" ry="26" fill="#0c0418" opacity=".6" filter="url(#wide)"/>'
    svg += step(166, 800, 158, "#d5dfe8", ":2nd-place-medal", 100) + step(474, 816, 158, "#d08a4a", ":3rd-place-medal", 94) + step(320, 762, 172, "#ffd24a", ":trophy", 148)
    return place(svg)
