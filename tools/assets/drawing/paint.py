"""The palette, the picture record and the register of recipes: what every drawing module starts from."""
import inspect
import re
from dataclasses import dataclass, field

INK, NIGHT, STEEL, CREAM = "#0b1622", "#14263a", "#2c4763", "#fff4d6"
GREEN, RED, GOLD = "#4fb286", "#d9412f", "#e2b04a"
# Quality 1 to 6: the light and the dark end of each frame.
QUALITY = [("#8d99a6", "#4b5763"), ("#6cc070", "#2b6b3a"), ("#5aa9e6", "#1f4f86"),
           ("#b57edc", "#5a2d86"), ("#f2a33c", "#8a4b12"), ("#ef6351", "#8a1f1f")]

# Gradients by name, from the top down. `paint("gold")` gives the fill; a colour stands for itself.
GRADIENTS = {
    "gold": ("#ffe9a8", "#e2b04a", "#a86f22"),
    "slate": ("#2c4763", "#14263a"),
    "night": (NIGHT, INK),
    "parchment": ("#f8ecd0", "#e6d2a6"),
    "green": ("#4fb286", "#1f7a59"),
    "amber": ("#f7cf6b", "#c98a25"),
    "danger": ("#d2503f", "#9c2a20"),
    "off": ("#717d89", "#48525c"),
    "blue": ("#5aa9e6", "#1f5f96"),
    "red": ("#ef6351", "#a82d22"),
    "purple": ("#b57edc", "#5a2d86"),
    # Metal and silk: a second gleam runs through the middle.
    "silver_card": ("#9fb4ca", "#5a7088", "#71879f", "#35465a"),
    "gold_card": ("#dca23c", "#8f5c1a", "#a5701f", "#553510"),
    "silk_card": ("#a06ad6", "#5b3294", "#7446b0", "#341a5e"),
}


@dataclass
class Picture:
    """One drawn picture: its size in design points, its SVG, and what the game must know to use it."""
    width: float
    height: float
    svg: str
    slice: tuple = None  # left, top, right, bottom: the borders that don't stretch
    pivot: tuple = None  # a joint, from the lower left corner
    light: bool = False  # fades softly


@dataclass
class PictureSet:
    """What a recipe makes that draws several pictures at once, and text files that tell how they belong together."""
    pictures: dict = field(default_factory=dict)
    files: dict = field(default_factory=dict)


RECIPES = {}


def recipe(function):
    """Makes a function usable in the recipe files, under its own name; its defaults tell the kinds of its values."""
    assert function.__name__ not in RECIPES, f"two recipes are called {function.__name__}"
    RECIPES[function.__name__] = function
    function.signature = inspect.signature(function)
    return function


def paint(name):
    return f"url(#{name})" if name in GRADIENTS else name


def shade(colour, factor):
    """Darker below 1, lighter above."""
    parts = [int(colour[i:i + 2], 16) for i in (1, 3, 5)]
    parts = [int(c * factor) if factor <= 1 else int(c + (255 - c) * min(1, factor - 1)) for c in parts]
    return "#%02x%02x%02x" % tuple(parts)


def stops(*steps):
    """What a gradient goes through: (place, colour), or (place, colour, strength), ..."""
    return "".join(f'<stop offset="{at}" stop-color="{colour}"' + "".join(f' stop-opacity="{s}"' for s in strength) + "/>"
                   for at, colour, *strength in steps)


def gradient(name, colours, radial=False):
    last = max(1, len(colours) - 1)
    steps = stops(*((f"{i / last:.2f}", colour) for i, colour in enumerate(colours)))
    if radial:
        return f'<radialGradient id="{name}">{steps}</radialGradient>'
    return f'<linearGradient id="{name}" x1="0" y1="0" x2="0" y2="1">{steps}</linearGradient>'


SHADOWS = {"shadow": (1.6, 1.6, .5), "soft": (3, 3, .5)}  # blur, drop, strength
# A thin round line about whatever is drawn: its blurred shape, made solid again.
INKED = ('<filter id="inked" x="-20%" y="-20%" width="140%" height="140%"><feGaussianBlur in="SourceAlpha" stdDeviation="1.9"/>'
         '<feComponentTransfer result="wider"><feFuncA type="linear" slope="7" intercept="-.25"/></feComponentTransfer>'
         f'<feFlood flood-color="{INK}"/><feComposite in2="wider" operator="in" result="line"/>'
         '<feMerge><feMergeNode in="line"/><feMergeNode in="SourceGraphic"/></feMerge></filter>')
# Filters that give a shape the roundness of a toy, lit from the upper left, and a thin line: its colour, strength and width;
# then how much the light does, and how light the shade stays.
CLAY = {"clay": (INK, .62, 1.1, 1.22, .15), "leaves": ("#1f4a2c", .5, .9, 1.05, .3), "mound": (INK, 0, .1, .8, .44)}


def clay_filter(name):
    colour, strength, width, light, shade = CLAY[name]
    return (f'<filter id="{name}" x="-15%" y="-15%" width="130%" height="130%" color-interpolation-filters="sRGB"><feGaussianBlur in="SourceAlpha" stdDeviation="4"/>'
            '<feDiffuseLighting surfaceScale="9" diffuseConstant="1.06" lighting-color="#fff6e6" result="light"><feDistantLight azimuth="235" elevation="46"/></feDiffuseLighting>'
            f'<feComposite in="SourceGraphic" in2="light" operator="arithmetic" k1="{light}" k2="{shade}"/><feComposite in2="SourceAlpha" operator="in" result="lit"/>'
            f'<feMorphology in="SourceAlpha" operator="dilate" radius="{width}" result="wide"/><feFlood flood-color="{colour}" flood-opacity="{strength}"/><feComposite in2="wide" operator="in" result="line"/>'
            '<feMerge><feMergeNode in="line"/><feMergeNode in="lit"/></feMerge></filter>')


def document(picture, scale=1):
    """The picture as an SVG file, with only those gradients and shadows that it uses."""
    used = set(re.findall(r"url\(#([\w-]+)\)", picture.svg)) - set(re.findall(r'id="([\w-]+)"', picture.svg))
    definitions = "".join(gradient(name, GRADIENTS[name]) for name in sorted(used) if name in GRADIENTS)
    definitions += (INKED if "inked" in used else "") + "".join(map(clay_filter, sorted(used & CLAY.keys())))
    for name in sorted(used & SHADOWS.keys()):
        blur, drop, strength = SHADOWS[name]
        definitions += (f'<filter id="{name}" x="-30%" y="-30%" width="160%" height="170%">'
                        f'<feGaussianBlur in="SourceAlpha" stdDeviation="{blur}"/><feOffset dy="{drop}"/>'
                        f'<feComponentTransfer result="s"><feFuncA type="linear" slope="{strength}"/></feComponentTransfer>'
                        f'<feMerge><feMergeNode in="s"/><feMergeNode in="SourceGraphic"/></feMerge></filter>')
    return (f'<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" '
            f'width="{picture.width * scale:g}" height="{picture.height * scale:g}" '
            f'viewBox="0 0 {picture.width:g} {picture.height:g}"><defs>{definitions}</defs>{picture.svg}</svg>')
