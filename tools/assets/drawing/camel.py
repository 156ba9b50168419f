"""The camel that walks along the loading bar."""
from math import pi, sin

from .paint import INK, Picture, recipe, shade


@recipe
def camel(step=1, size=160, coat="#d9a45c", blanket="#a83236"):
    """A laden camel that walks to the right, in one of eight steps."""
    phase = 2 * pi * (step - 1) / 8
    dark, trim = shade(coat, .78), "#f2c14e"
    line = f'stroke="{INK}" stroke-width="4" stroke-linejoin="round" stroke-linecap="round"'

    def leg(x, y, offset, colour):
        """From the hip over the knee to the foot, which lifts on its way forward."""
        swing, lift = sin(phase + offset), max(0, sin(phase + offset + pi / 2))
        foot_x, foot_y = x + 19 * swing, 160 - 9 * lift
        knee_x, knee_y = x + 9 * swing + 5 * lift, (y + foot_y) / 2 - 2 * lift
        way = f"M{x} {y} L{knee_x:.1f} {knee_y:.1f} L{foot_x:.1f} {foot_y:.1f} l6 0"
        return "".join(f'<path d="{way}" fill="none" stroke="{c}" stroke-width="{w}" stroke-linejoin="round" stroke-linecap="round"/>'
                       for c, w in ((INK, 15), (colour, 8.5)))

    bob, nod = 2 * sin(2 * phase), 3 * sin(2 * phase + 1)
    body = (
        f'<g transform="translate(0,{bob:.1f})">{leg(74, 92, pi, dark)}{leg(106, 92, pi / 2, dark)}{leg(62, 92, 0, coat)}{leg(116, 92, 3 * pi / 2, coat)}'
        f'<path d="M54 74 C44 78 40 92 43 100" fill="none" {line}/><path d="M54 74 C44 78 40 92 43 100" fill="none" stroke="{dark}" stroke-width="1"/>'
        # neck and head
        f'<g transform="rotate({nod:.1f} 118 74)"><path d="M108 66 C126 84 130 78 134 56 C136 46 136 38 142 34 L156 36 C162 37 162 45 156 46 L148 47 '
        f'C148 66 146 96 118 98Z" fill="{coat}" {line}/><path d="M141 35 L139 26 L147 33" fill="{coat}" {line}/>'
        f'<circle cx="149" cy="39.500" r="2.200" fill="{INK}"/><path d="M144 47 L158 45" stroke="{blanket}" stroke-width="3"/></g>'
        # body with two humps
        f'<path d="M52 84 C50 66 58 62 66 60 C70 38 82 38 86 58 L92 58 C96 38 108 38 112 60 C122 62 126 72 124 84 C122 104 56 106 52 84Z" fill="{coat}" {line}/>'
        f'<path d="M56 92 C70 102 108 102 122 90 C118 104 60 104 56 92Z" fill="{dark}"/>'
        # blanket and packs
        f'<path d="M74 58 C84 54 96 54 104 58 L108 86 C96 91 82 91 70 86Z" fill="{blanket}" {line}/>'
        f'<path d="M70.500 80 C82 85 96 85 107.500 80" fill="none" stroke="{trim}" stroke-width="3.500"/>'
        f'<path d="M78 44 C86 38 96 40 98 48 C102 58 98 64 89 64 C79 64 74 54 78 44Z" fill="{shade(blanket, 1.25)}" {line}/>'
        f'<path d="M82 48 C88 44 94 46 95 52" fill="none" stroke="{trim}" stroke-width="3"/>'
        "</g>")
    return Picture(size, size, f'<g transform="scale({size / 170:g})">{body}</g>')
