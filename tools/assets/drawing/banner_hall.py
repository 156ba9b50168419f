"""The hall in which the kingdom ranks its rulers: their banners hang from its beams."""
from .icons import icon as picture
from .paint import INK, gradient, recipe, shade, stops
from .places import GOLD, HEIGHT, WIDTH, glow, place

WALL, FLOOR = "#4d3f86", 760
BANNERS = ((40, 110, 80, "#b8322f", "lion"), (136, 92, 72, "#2f7f8f", "falcon-moon"), (320, 104, 104, "#e0a52e", "queen-crown"),
           (504, 92, 72, "#3f8a4f", "deer-head"), (600, 110, 80, "#3569c0", "eagle-emblem"))


def banner(x, hem, w, colour, sign):
    """A long cloth that hangs from above the picture; folds run down it."""
    left, right, name = x - w / 2, x + w / 2, f"cloth{colour[1:]}"
    way = f"M{left} 0 V{hem} L{x} {hem + w * .42:.0f} L{right} {hem} V0Z"
    inner = f"M{left + 7} 0 V{hem - 4} L{x} {hem + w * .42 - 9:.0f} L{right - 7} {hem - 4} V0"
    return (f'<defs><linearGradient id="{name}">{stops((0, shade(colour, .72), 1), (.22, shade(colour, 1.16), 1), (.46, shade(colour, .86), 1), (.7, shade(colour, 1.12), 1), (1, shade(colour, .66), 1))}</linearGradient></defs>'
            f'<path d="{way}" transform="translate(9 12)" fill="#150c2e" opacity=".34"/><path d="{way}" fill="url(#{name})" stroke="{INK}" stroke-width="3"/>'
            f'<path d="{inner}" fill="none" stroke="{GOLD}" stroke-width="3"/>' + (picture(sign, x - w * .33, hem - w * .74, w * .66, "gold", outline=True) if sign else "")
            + f'<circle cx="{x}" cy="{hem + w * .42 + 5:.0f}" r="6" fill="{GOLD}" stroke="{INK}" stroke-width="2"/>')


def column(x, w):
    """From the floor to the beams, lit from the left."""
    foot = f"M{x - w * .62} {FLOOR - 30} h{w * 1.24} l{w * .16} 20 v24 h{-w * 1.56} v-24Z"
    return (f'<rect x="{x - w / 2}" width="{w}" height="{FLOOR}" fill="url(#shaft)"/><path d="M{x - w * .18} 0 V{FLOOR - 30} M{x + w * .16} 0 V{FLOOR - 30}" stroke="#1b1238" stroke-opacity=".28" stroke-width="3"/>'
            f'<path d="{foot}" fill="url(#shaft)" stroke="#1b1238" stroke-opacity=".7" stroke-width="2.5"/><path d="M{x - w * .62} {FLOOR - 30} h{w * 1.24}" stroke="{GOLD}" stroke-width="4"/>')


def step(x, top, w, colour, cup, size):
    """A place of honour with what it has won."""
    side = shade(colour, .6)
    return (f'<path d="M{x - w / 2} {top} v{890 - top} h{w} V{top}Z" fill="url(#step)" stroke="{INK}" stroke-width="3"/>'
            f'<path d="M{x - w / 2} {top} l16 -20 h{w - 32} l16 20Z" fill="#cfc4ee" stroke="{INK}" stroke-width="3"/><rect x="{x - w / 2 + 8}" y="{top + 12}" width="{w - 16}" height="7" fill="{colour}" stroke="{side}"/>'
            f'<ellipse cx="{x}" cy="{top - 8}" rx="{size * .36}" ry="7" fill="#150c2e" opacity=".4"/>' + picture(cup, x - size / 2, top - size * .96 - 6, size))


@recipe
def banner_hall():
    """Where rulers are ranked: banners, columns, and cups on three steps."""
    svg = ("<defs>" + glow("torchlight", "#ffbf66", .8) + glow("halo", "#ffe9a8", .85)
           + f'<linearGradient id="wall">{stops((0, shade(WALL, .6), 1), (.5, shade(WALL, 1.22), 1), (1, shade(WALL, .6), 1))}</linearGradient>'
           + f'<linearGradient id="shaft">{stops((0, "#8f80cc", 1), (.3, "#b5a8e6", 1), (.62, "#7768b4", 1), (1, "#493c80", 1))}</linearGradient>'
           + gradient("floor", ("#6b5aa8", "#2e2458")) + gradient("step", ("#9384cf", "#4b3e85")) + gradient("runner", ("#8f2430", "#c43a3c")) + "</defs>")
    svg += f'<rect width="{WIDTH}" height="{HEIGHT}" fill="url(#wall)"/>'
    joints = "".join(f"M{x} 0 V{FLOOR}" for x in range(112, 560, 32))
    svg += f'<path d="{joints}" stroke="#1b1238" stroke-opacity=".12" stroke-width="2"/>'
    # Light falls on the middle of the back wall, from where the first stand.
    svg += '<ellipse cx="320" cy="700" rx="330" ry="230" fill="url(#halo)"/>'
    flags = "".join(f"M{320 + i * 30} {FLOOR} L{320 + i * 86} {HEIGHT}" for i in range(-12, 13)) + "".join(f"M0 {FLOOR + d} H{WIDTH}" for d in (16, 44, 88, 146))
    svg += (f'<rect y="{FLOOR}" width="{WIDTH}" height="{HEIGHT - FLOOR}" fill="url(#floor)"/><path d="{flags}" stroke="#1b1238" stroke-opacity=".3" stroke-width="2"/>'
            f'<path d="M236 {FLOOR} H404 L520 {HEIGHT} H120Z" fill="url(#runner)"/><path d="M244 {FLOOR} L136 {HEIGHT} M396 {FLOOR} L504 {HEIGHT}" stroke="{GOLD}" stroke-width="5"/>')
    # Further banners hang along the back wall, in its dusk.
    far = "".join(banner(x, 74 + abs(x - 320) * .1, 42, colour, "") for x, colour in ((204, "#7a3a6a"), (254, "#3a4a9a"), (386, "#3a4a9a"), (436, "#7a3a6a")))
    svg += f'<g opacity=".55">{far}</g>' + column(90, 46) + column(550, 46)
    svg += '<rect width="640" height="26" fill="#2a1d18"/><path d="M0 26 H640" stroke="#120b20" stroke-width="5"/>'
    svg += "".join(banner(*each) for each in BANNERS)
    for x in (90, 550):
        svg += (f'<circle cx="{x}" cy="626" r="130" fill="url(#torchlight)"/><path d="M{x - 17} 640 h34 l-8 15 v30 h-18 v-30Z" fill="#c98a2e" stroke="{INK}" stroke-width="2.5"/>' + picture(":fire", x - 25, 592, 50))
    svg += '<ellipse cx="320" cy="884" rx="280" ry="26" fill="#150c2e" opacity=".45"/>'
    svg += step(166, 800, 158, "#d5dfe8", ":2nd-place-medal", 96) + step(474, 816, 158, "#d08a4a", ":3rd-place-medal", 90) + step(320, 764, 170, "#ffd24a", ":trophy", 140)
    return place(svg)
