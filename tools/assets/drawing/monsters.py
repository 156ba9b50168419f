"""The monsters of the world map: toy-like figures that look to the left and breathe in eight steps."""
from math import cos, pi, sin

from .paint import CREAM, INK, Picture, recipe, shade

LINE = f'stroke="{INK}" stroke-width="3" stroke-linejoin="round" stroke-linecap="round"'
BONE, FIRE, WOOD = "#f1e6c8", "#ffb03a", "#8a5a2b"


def path(way, fill):
    return f'<path d="{way}" fill="{fill}" {LINE}/>'


def oval(x, y, across, down, fill, line=LINE):
    return f'<ellipse cx="{x:.1f}" cy="{y:.1f}" rx="{across}" ry="{down}" fill="{fill}" {line}/>'


def limb(way, fill, width):
    return "".join(f'<path d="{way}" fill="none" stroke="{colour}" stroke-width="{thick}" stroke-linecap="round" stroke-linejoin="round"/>'
                   for colour, thick in ((INK, width + 6), (fill, width)))


def put(svg, x=0, y=0, turn=0, scale=1):
    return f'<g transform="translate({x:.1f} {y:.1f}) rotate({turn:.1f}) scale({scale})">{svg}</g>'


def both(svg):
    return svg + f'<g transform="scale(-1 1)">{svg}</g>'


def head(coat, trim, eyes, has):
    """About its middle, a little turned to the left."""
    behind = {
        "mane": path("M" + " L".join(f"{(34 - i % 2 * 8) * cos(i * pi / 10):.1f} {(33 - i % 2 * 8) * sin(i * pi / 10):.1f}" for i in range(20)) + "Z", trim),
        "flames": path("M-19 -6 Q-24 -26 -13 -34 Q-11 -24 -6 -24 Q-6 -38 5 -44 Q4 -28 11 -25 Q14 -30 18 -32 Q25 -18 19 -6Z", FIRE),
        "ears": both(path("M7 -16 L19 -33 L21 -8Z", shade(coat, .8))),
        "round_ears": both(oval(16, -17, 8, 8, shade(coat, .8))),
        "long_ears": both(path("M17 -7 L39 -15 L19 8Z", coat)),
        "horns": both(path("M11 -15 Q26 -17 25 -36 Q39 -14 19 -4Z", BONE)),
    }
    skull = path("M-19 -17 L17 -20 L21 15 L-17 19Z", coat) if "block" in has else oval(0, 0, 22, 20, coat)
    face = "".join(oval(x, -3, 4.6, 4.6, eyes, "") + oval(x - 1, -2.6, 2.2, 2.6, INK, "") for x in (-11, 5))
    face += f'<path d="M-17 -11 L-6 -7 M0 -7 L11 -11" fill="none" {LINE}/>'
    fangs = path("M-13 8 Q-3 12 7 8 Q-3 20 -13 8Z", "#5a1a1a") + f'<path d="M-11 9 l2 5 l2 -4 M1 10 l2 4 l2 -5" fill="{CREAM}"/>'
    before = {
        "snout": oval(-8, 9, 13, 9, shade(coat, 1.35)) + oval(-12, 6, 4.5, 3.2, INK, "") + f'<path d="M-16 13 q6 3 14 -1" fill="none" {LINE}/>',
        "tusks": path("M-20 15 Q-30 9 -26 -2 Q-23 7 -16 9Z", BONE) + path("M3 16 Q12 11 10 1 Q6 8 0 10Z", BONE),
        "beak": path("M-2 2 Q-20 -4 -29 17 Q-16 10 -3 14Z", "#f2c14e"),
        "hood": path("M-23 -6 Q-20 -27 2 -25 Q22 -24 23 -6 Q0 -17 -23 -6Z", trim) + path("M-21 4 Q0 8 21 4 Q14 22 -4 25 Q-17 18 -21 4Z", trim),
        "crown": path("M-13 -17 L-16 -35 L-7 -27 L0 -38 L7 -27 L16 -35 L13 -17Z", "#f2c14e"),
    }
    mouth = "" if has & {"snout", "beak", "hood"} else fangs
    return "".join(svg for name, svg in behind.items() if name in has) + skull + face + mouth + "".join(svg for name, svg in before.items() if name in has)


def wing(colour, has):
    edge = "L40 -36 L52 -30 L33 -20 L40 -10 L22 -7 L22 3Z" if "feathers" in has else "Q42 -36 50 -20 Q34 -24 34 -6 Q22 -12 16 4Z"
    return path(f"M0 0 Q8 -46 54 -50 {edge}", colour)


def on_four_legs(coat, trim, face, has, sway):
    dark = shade(coat, .75)
    tail = limb("M0 0 Q17 0 16 -24", coat, 7)
    if "sting" in has:
        tail = limb("M0 0 Q24 -10 12 -42", trim, 8) + path("M18 -42 L-4 -54 L6 -34Z", BONE)
    svg = put(wing(shade(trim, .8), has), 62, 84, -26 + 9 * sway) if "wings" in has else ""
    svg += put(tail, 106, 92, 10 * sway) + limb("M62 104 V122 M102 104 V121", dark, 11)
    if "spikes" in has:
        svg += path("M58 82 l8 -17 l7 11 l9 -12 l6 13 l10 -9 l3 13 l10 -3 l-3 14Z", trim)
    svg += oval(78, 96 + sway, 35, 22 - sway, coat) + oval(76, 106, 23, 7, shade(coat, 1.3), "") + limb("M54 106 V127 M93 108 V127", coat, 12)
    if "wings" in has:
        svg += put(wing(trim, has), 72, 88, 9 * sway)
    if "three_heads" not in has:
        return svg + put(face, 44, 76 + 2 * sway, 3 * sway, 1.1)
    for x, y, way in ((88, 42, 1), (56, 34, -1), (28, 58, 1)):
        svg += limb(f"M60 90 Q{x + 12} 76 {x} {y + 8}", coat, 11) + put(face, x, y + 3 * way * sway, 6 * way * sway, .72)
    return svg


def on_two_legs(coat, trim, face, has, sway):
    wide, thick = (31, 14) if "big" in has else (19, 8)
    svg = put(both(put(wing(trim, has), 10, 0, 9 * sway)), 70, 86) if "wings" in has else ""
    svg += limb(f"M{70 - wide / 2} 108 V126 h-5 M{70 + wide / 2} 108 V126 h-3", shade(coat, .8), thick + 1)
    svg += put(limb("M0 0 Q12 8 10 24", shade(coat, .85), thick), 66 + wide, 80, -6 * sway)
    svg += oval(70, 92 + sway, wide, 23 - sway, trim if "hood" in has else coat)
    if "ribs" in has:
        svg += f'<path d="M58 84 h24 M57 92 h26 M70 76 v26" fill="none" {LINE}/>'
    svg += path(f"M{72 - wide} 102 H{68 + wide} L{66 + wide} 115 L76 113 L70 119 L64 113 L{74 - wide} 115Z", shade(trim, .8))
    held = {
        "club": path("M-15 22 L-30 -22 Q-22 -36 -12 -25 L-8 21Z", WOOD),
        "blade": path("M-15 14 L-22 -22 L-17 -32 L-12 -23 L-9 13Z", "#cfd8e0") + limb("M-19 15 L-5 12", WOOD, 2),
        "axe": limb("M-11 26 L-18 -28", WOOD, 3) + path("M-17 -26 L-34 -34 Q-42 -18 -31 -4 L-16 -14Z", "#cfd8e0"),
    }
    arm = "".join(weapon for name, weapon in held.items() if name in has) + limb("M0 0 Q-10 6 -12 18", coat, thick)
    return svg + put(arm, 74 - wide, 82, 8 * sway) + put(face, 68, 58 + 2 * sway, 3 * sway, 1 if "big" in has else 1.1)


def on_eight_legs(coat, trim, face, has, sway):
    legs = "".join(limb(f"M0 0 L{24 + 7 * i} {-14 - 6 * i + 2 * sway * (-1) ** i:.1f} L{26 + 11 * i} {24 - 5 * i}", shade(coat, .85), 4) for i in range(4))
    return put(both(legs), 70, 103) + oval(80, 82 + sway, 30, 27, coat) + path("M84 62 l9 10 l-9 10 l-9 -10Z", trim) + put(face, 64, 101 + 2 * sway, 0, .9)


@recipe
def monster(legs=2, coat="#7fa650", trim="#8a5a2b", eyes="#ffe36b", has="", size=140, step=0):
    """`has` joins with "+": mane flames ears round_ears long_ears horns block snout tusks beak hood crown
    wings feathers sting spikes three_heads big ribs club blade axe."""
    parts = set(has.split("+"))
    body = {2: on_two_legs, 4: on_four_legs, 8: on_eight_legs}[legs]
    figure = body(coat, trim, head(coat, trim, eyes, parts), parts, sin(2 * pi * step / 8))
    return Picture(size, size, put(oval(72, 129, 48, 9, "#0b1622", 'opacity=".25"') + figure, scale=size / 140))
