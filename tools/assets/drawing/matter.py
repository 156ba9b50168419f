"""Matter that one can feel: metals gleam, leather and wood are soft, gems are cut. All is lit from the upper left, in a
square of 100."""
import re
from math import cos, hypot, pi, sin

from .paint import INK, shade, stops

MATTERS = {"ink": INK, "white": "#ffffff", "steel": "#c3d0dd", "iron": "#7d8a99", "gold": "#f7bd38", "silver": "#e6edf5", "glass": "#bfe6f7",
           "wood": "#a8713f", "bark": "#6f4a2e", "leather": "#8f5a34", "rope": "#d8b780", "paper": "#f6e3b8", "bone": "#f4e8cf", "stone": "#a9adb6",
           "red": "#d93a2f", "blue": "#3f78d8", "green": "#4aa84e", "purple": "#8a4cc8", "fire": "#ff8a2a"}
GLEAMING = ("metal", "trim", "steel", "iron", "gold", "silver", "glass", "gem")


def tone(colour, gleams):
    """A gradient of this colour, which `definitions` will draw."""
    return f"url(#{'metal' if gleams else 'matter'}-{colour[1:]})"


def definitions(svg):
    """The gradients and filters that a drawing uses. Metals mirror a horizon."""
    made = ""
    for kind, colour in sorted(set(re.findall(r"url\(#(metal|matter)-(\w+)\)", svg))):
        steps = ((0, 1.5), (.38, 1.1), (.56, .72), (.8, 1), (1, .8)) if kind == "metal" else ((0, 1.18), (.5, 1), (1, .74))
        tones = stops(*((at, shade("#" + colour, light)) for at, light in steps))
        made += f'<linearGradient id="{kind}-{colour}" x1=".25" y1="0" x2=".75" y2="1">{tones}</linearGradient>'
    return f"<defs>{made}{''.join(text for name, text in RELIEF.items() if f'url(#{name})' in svg)}</defs>"


def relief(name, depth, blur, light, dark):
    """A filter that lights a shape's upper left edge and darkens the lower right one."""
    edge = lambda way, colour, strength, result: (
        f'<feOffset in="SourceAlpha" dx="{way * depth}" dy="{way * depth * 1.2:.2f}"/><feGaussianBlur stdDeviation="{blur}" result="moved"/>'
        f'<feComposite in="SourceAlpha" in2="moved" operator="out" result="rim"/><feFlood flood-color="{colour}" flood-opacity="{strength}"/>'
        f'<feComposite in2="rim" operator="in" result="{result}"/>')
    return (f'<filter id="{name}" x="-15%" y="-15%" width="130%" height="130%" color-interpolation-filters="sRGB">'
            + edge(-1, "#0a1230", dark, "shade") + edge(1, "#fffbe8", light, "light")
            + '<feMerge><feMergeNode in="SourceGraphic"/><feMergeNode in="shade"/><feMergeNode in="light"/></feMerge></filter>')


RELIEF = {"hard": relief("hard", 2.2, .8, .95, .6), "mild": relief("mild", 3, 1.8, .55, .6)}


def shining(svg, colour):
    """A drawing with light round its outline."""
    return (f'<defs><filter id="aura" x="-20%" y="-20%" width="140%" height="140%"><feGaussianBlur in="SourceAlpha" stdDeviation="4.5"/>'
            f'<feComponentTransfer result="wide"><feFuncA type="linear" slope="1.5"/></feComponentTransfer><feFlood flood-color="{colour}"/>'
            '<feComposite in2="wide" operator="in" result="shine"/><feMerge><feMergeNode in="shine"/><feMergeNode in="SourceGraphic"/></feMerge></filter></defs>'
            f'<g filter="url(#aura)">{svg}</g>')


def sparkle(x, y, r, colour="#ffffff"):
    return (f'<path d="M{x:.1f} {y - r:.1f} Q{x + r * .14:.1f} {y - r * .14:.1f} {x + r:.1f} {y:.1f} Q{x + r * .14:.1f} {y + r * .14:.1f} {x:.1f} {y + r:.1f} '
            f'Q{x - r * .14:.1f} {y + r * .14:.1f} {x - r:.1f} {y:.1f} Q{x - r * .14:.1f} {y - r * .14:.1f} {x:.1f} {y - r:.1f}Z" fill="{colour}"/>')


def round_gem(x, y, r, colour, sides=8):
    at = lambda i, k: f"{x + r * k * cos(2 * pi * (i + .5) / sides):.1f},{y + r * k * sin(2 * pi * (i + .5) / sides):.1f}"
    svg = f'<circle cx="{x}" cy="{y}" r="{r + 1.2}" fill="{INK}"/>'
    for i in range(sides):
        light = -cos(2 * pi * (i + 1) / sides - pi / 4)
        svg += f'<polygon points="{at(i, 1)} {at(i + 1, 1)} {at(i + 1, .55)} {at(i, .55)}" fill="{shade(colour, 1 + .45 * light)}"/>'
    return (f'{svg}<polygon points="{" ".join(at(i, .56) for i in range(sides))}" fill="{shade(colour, 1.35)}"/>'
            f'<circle cx="{x - r * .3:.1f}" cy="{y - r * .35:.1f}" r="{r * .2:.1f}" fill="#fff"/>')


def pearls(thick, apart, points):
    """Balls along the line through the points, as one path."""
    way, left = "", 0
    for (x, y, *_), (to_x, to_y, *_) in zip(points, points[1:]):
        length = hypot(to_x - x, to_y - y)
        while left < length:
            part = left / length
            way += f"M{x + (to_x - x) * part - thick / 2:.1f} {y + (to_y - y) * part:.1f}" + "".join(f"a{thick / 2} {thick / 2} 0 1 0 {step} 0" for step in (thick, -thick)) + "Z"
            left += apart
        left -= length
    return way
