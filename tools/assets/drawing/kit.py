"""The parts of the interface: panels, buttons, tabs, bars, frames, medals and small signs.

Pictures that the game stretches keep their shape in the borders that `slice` names, and their colour runs only
through the middle, so that they look the same at any size. All leave PAD around them for the outline and shadow.
"""
from math import cos, pi, sin

from .icons import icon as picture
from .paint import CREAM, GRADIENTS, INK, QUALITY, Picture, gradient, paint, recipe, shade, stops

PAD = 5


def middle(name, colours, top, bottom, height):
    """A gradient that runs only between two borders."""
    first, last = top / height, 1 - bottom / height
    parts = max(1, len(colours) - 1)
    steps = stops(*((f"{first + (last - first) * i / parts:.3f}", colour) for i, colour in enumerate(colours)))
    return f'<linearGradient id="{name}" x1="0" y1="0" x2="0" y2="1">{steps}</linearGradient>'


def rectangle(x, y, w, h, r, fill, stroke=None, width=1, more=""):
    line = f' stroke="{stroke}" stroke-width="{width:g}"' if stroke else ""
    return f'<rect x="{x:g}" y="{y:g}" width="{w:g}" height="{h:g}" rx="{max(0, r):g}" fill="{fill}"{line}{more}/>'


@recipe
def panel(fill="slate", corner=12.0, width=64, height=64, rim="gold", pad=PAD):
    """A plate with an ink outline, a gold rim and a faint inner light. fill: slate, parchment, gold, ..."""
    x, w, h, r = pad, width - 2 * pad, height - 2 * pad, corner
    edge = pad + r + 2
    colours = GRADIENTS.get(fill, (fill, fill))
    light = "#ffffff" if fill != "parchment" else "#fffaf0"
    svg = (f'<defs>{middle("fill", colours, edge, edge, height)}</defs><g filter="url(#shadow)">'
           + rectangle(x, x, w, h, r, "url(#fill)", INK, 5)
           + rectangle(x, x, w, h, r, "none", paint(rim), 2.5) + "</g>"
           + rectangle(x + 3.5, x + 3.5, w - 7, h - 7, r - 3, "none", light, 1, ' stroke-opacity=".14"'))
    return Picture(width, height, svg, slice=(edge, edge, edge, edge))


@recipe
def button(fill="green", down=False, width=72, height=56, corner=15.0, rim="gold"):
    """A button, lit on its upper third; pressed (down=yes) it lies lower and darker."""
    colours = GRADIENTS.get(fill, (fill, shade(fill, .6) if fill.startswith("#") else fill))
    if down:
        colours = [shade(c, .8) for c in colours]
    x, w, h = PAD, width - 2 * PAD, height - 2 * PAD
    edge = PAD + corner
    svg = (f'<defs>{middle("fill", colours, PAD + 8, PAD + 8, height)}</defs><g{"" if down else " filter=" + chr(34) + "url(#shadow)" + chr(34)}>'
           + rectangle(x, x, w, h, corner, "url(#fill)", INK, 4)
           + rectangle(x + 1.5, x + 1.5, w - 3, h - 3, corner - 1.5, "none", paint(rim), 2) + "</g>")
    if down:
        svg += rectangle(x + 3, x + 3, w - 6, h * .3, corner - 3, INK, more=' opacity=".16"')
    else:
        svg += rectangle(x + 4.5, x + 4, w - 9, h * .38, corner - 4.5, "#fff", more=' opacity=".22"')
    return Picture(width, height, svg, slice=(edge + 1, edge, edge + 1, edge))


@recipe
def strip(fill="slate", line="bottom", width=32, height=64, alpha=1.0):
    """A bar across the whole screen with a gold line at its `line` edge: top, bottom or both. With a lower alpha, it is glass."""
    colours = GRADIENTS[fill]
    top, bottom = (8 if line in ("top", "both") else 0), (8 if line in ("bottom", "both") else 0)
    svg = (f'<defs>{middle("fill", colours, top, bottom, height)}</defs>'
           + rectangle(0, top / 2, width, height - top / 2 - bottom / 2, 0, "url(#fill)", more=f' opacity="{alpha:g}"'))
    for y in ([top - 4] if top else []) + ([height - bottom + 1] if bottom else []):
        svg += (rectangle(0, y - 1.5, width, 6, 0, INK) + rectangle(0, y, width, 2.5, 0, "url(#gold)"))
    return Picture(width, height, svg, slice=(4, max(2, top), 4, max(2, bottom)))


@recipe
def bar_back(width=48, height=20, rim="gold"):
    """The empty channel of a progress bar."""
    r = height / 2
    svg = rectangle(1, 1, width - 2, height - 2, r - 1, INK, paint(rim), 1.6)
    return Picture(width, height, svg, slice=(r + 1, r - 1, r + 1, r - 1))


@recipe
def bar(fill="green", width=40, height=16):
    """What fills a progress bar; it lies 2 inside the channel."""
    r = height / 2
    svg = (rectangle(0, 0, width, height, r, paint(fill))
           + rectangle(3, 2, width - 6, height * .34, height * .17, "#fff", more=' opacity=".3"'))
    return Picture(width, height, svg, slice=(r + 1, r - 1, r + 1, r - 1))


@recipe
def tab(on=False, width=64, height=48):
    """The head of a page among several: gold when it is the chosen one."""
    fill = GRADIENTS["amber" if on else "slate"]
    path = f"M3 {height} V14 Q3 3 14 3 H{width - 14} Q{width - 3} 3 {width - 3} 14 V{height}"
    svg = (f'<defs>{middle("fill", fill, 16, 4, height)}</defs><path d="{path}Z" fill="url(#fill)"/>'
           f'<path d="{path}" fill="none" stroke="{INK}" stroke-width="4"/>'
           f'<path d="{path}" fill="none" stroke="{"url(#gold)" if on else "#4d6a86"}" stroke-width="1.6"/>')
    return Picture(width, height, svg, slice=(16, 16, 16, 4))


@recipe
def item_frame(quality=1, size=92, corner=15.0, marked=False):
    """The square under goods and equipment, in the colour of their quality, 1 to 6. marked: with its diamonds, too."""
    light, dark = QUALITY[quality - 1]
    x, w = 4, size - 8
    svg = (f'<defs>{gradient("fill", (light, dark))}</defs><g filter="url(#shadow)">'
           + rectangle(x, x, w, w, corner, "url(#fill)", INK, 4)
           + rectangle(x + 1, x + 1, w - 2, w - 2, corner - 1, "none", shade(light, 1.15), 2.5) + "</g>"
           + rectangle(x + 5, x + 5, w - 10, w * .35, corner - 5, "#fff", more=' opacity=".14"'))
    return Picture(size, size, svg + diamonds(quality, size)) if marked else Picture(size, size, svg, slice=(corner + 6,) * 4)


def diamonds(quality, size):
    """Tell a quality without its colour: one more each, from none on. They stand on the left rim, between what lies in the corners."""
    half, high = size * .062, size * .078
    first = size * .56 - (quality - 2) * high * .92
    return "".join(f'<path d="M{size * .075:.1f} {first + i * high * 1.84 - high:.1f}l{half:.1f} {high:.1f}l{-half:.1f} {high:.1f}l{-half:.1f} {-high:.1f}Z" '
                   f'fill="{CREAM}" stroke="{INK}" stroke-width="{size * .022:.1f}" stroke-linejoin="round"/>' for i in range(quality - 1))


@recipe
def item(icon="", quality=0, size=92, holds=""):
    """Goods: a coloured picture (`:wood`) or a silhouette; with a quality, in its frame. holds: 20k, 3h."""
    if quality:
        svg = item_frame(quality, size).svg + picture(icon, size * .14, size * .12, size * .72, outline=True)
    else:
        svg = picture(icon, size * .04, size * .04, size * .92, outline=True)
    return Picture(size, size, svg + amount_tag(holds, size))


def amount_tag(text, size):
    """Tells goods apart that differ only in how much they hold. The lower corners belong to the count."""
    if not text:
        return ""
    height, width = size * .3, size * (.14 + .145 * len(text))
    return (rectangle(1.5, 1.5, width, height, height * .3, INK, "#e2b04a", 1.5, ' fill-opacity=".88"')
            + f'<text x="{1.5 + width / 2:.1f}" y="{1.5 + height * .78:.1f}" font-family="Noto Sans" font-weight="900" '
              f'font-size="{height * .8:.1f}" text-anchor="middle" fill="#ffe9a8">{text}</text>')


@recipe
def medal(icon="", size=72, fill="blue", rim="gold"):
    """A round enamel plate with a gold silhouette: kinds, skills, technologies, menu entries."""
    enamel = {"blue": ("#3f6d94", "#16304a"), "red": ("#a8443a", "#4e1512"), "green": ("#4b8f63", "#173a28"),
              "purple": ("#7a5aa6", "#2d1b4d"), "gold": ("#8a6a2c", "#3d2a0e"), "grey": ("#6d7884", "#2b333c")}[fill]
    c, r, half = size / 2, size / 2 - max(5, size / 26), (size - 10) * (.31 if icon.startswith(":") else .33)
    svg = (f'<defs>{gradient("enamel", enamel, radial=True)}</defs><g filter="url(#shadow)">'
           f'<circle cx="{c:g}" cy="{c:g}" r="{r:g}" fill="url(#enamel)" stroke="{INK}" stroke-width="{size / 13:.1f}"/>'
           f'<circle cx="{c:g}" cy="{c:g}" r="{r:g}" fill="none" stroke="{paint(rim)}" stroke-width="{size / 24:.1f}"/></g>')
    return Picture(size, size, svg + (picture(icon, size / 2 - half, size / 2 - half, half * 2) if icon else ""))


@recipe
def disc(fill="#7a2430", size=300, fields=1):
    """A wheel in a thin golden rim. Every other one of its fields is darker; the first lies at the top."""
    c, r = size / 2, size / 2 - 7
    edge = lambda field: f"{c + r * sin(2 * pi * field / fields):.1f} {c - r * cos(2 * pi * field / fields):.1f}"
    circle = f'<circle cx="{c:g}" cy="{c:g}" r="{r:g}"'
    darker = "".join(f'<path d="M{c:g} {c:g} L{edge(field - .5)} A{r:g} {r:g} 0 0 1 {edge(field + .5)}Z" opacity=".28"/>'
                     for field in range(1, fields, 2))
    return Picture(size, size, f'{circle} fill="{fill}"/>{darker}{circle} fill="none" stroke="{INK}" stroke-width="12"/>'
                               f'{circle} fill="none" stroke="{paint("gold")}" stroke-width="7"/>')


@recipe
def sign(icon="", size=48, fill="gold"):
    """A silhouette or coloured picture alone."""
    return Picture(size, size, picture(icon, size * .05, size * .05, size * .9, fill, outline=True))


@recipe
def badge(fill="#d9412f", size=30):
    """The round ground of a count at a picture's corner."""
    c = size / 2
    return Picture(size, size, f'<circle cx="{c}" cy="{c}" r="{c - 3}" fill="{fill}" stroke="#fff" stroke-width="2.2"/>'
                               f'<ellipse cx="{c}" cy="{c * .72}" rx="{c * .5}" ry="{c * .28}" fill="#fff" opacity=".25"/>',
                   slice=(c - 1, c - 1, c - 1, c - 1))


@recipe
def check(on=True, box=True, size=44, colour="#6fdc9a"):
    """A check box, or (box=no) the mark alone."""
    svg = ""
    if box:
        svg = (rectangle(4, 4, size - 8, size - 8, 8, INK, INK, 4) + rectangle(4, 4, size - 8, size - 8, 8, "none", "url(#gold)", 2))
    if on:
        mark = f"M{size * .26:g} {size * .53:g} L{size * .43:g} {size * .7:g} L{size * .75:g} {size * .32:g}"
        svg += "".join(f'<path d="{mark}" fill="none" stroke="{c}" stroke-width="{size * w:g}" stroke-linecap="round" '
                       f'stroke-linejoin="round"/>' for c, w in ((INK, .22), (colour, .12)))
    return Picture(size, size, svg)


@recipe
def knob(fill="amber", size=40):
    """What the finger drags on a slider."""
    c = size / 2
    return Picture(size, size, f'<g filter="url(#shadow)"><circle cx="{c}" cy="{c}" r="{c - 5}" fill="{paint(fill)}" '
                               f'stroke="{INK}" stroke-width="3"/></g><circle cx="{c}" cy="{c}" r="{c - 8}" fill="none" '
                               f'stroke="#fff" stroke-opacity=".35" stroke-width="1.5"/>')


@recipe
def field(width=48, height=48, fill="#0e1c2b"):
    """The sunken box of a text field."""
    svg = (rectangle(3, 3, width - 6, height - 6, 9, fill, INK, 4)
           + rectangle(3, 3, width - 6, height - 6, 9, "none", "#5b7894", 1.6)
           + rectangle(6, 5.5, width - 12, 3, 1.5, "#000", more=' opacity=".35"'))
    return Picture(width, height, svg, slice=(14, 14, 14, 14))


@recipe
def ribbon(fill="amber", rim="", width=96, height=62):
    """The title band across a window's upper edge."""
    m, h = 6, height
    path = f"M{m + 20} {m} H{width - m - 20} L{width - m} {h / 2} L{width - m - 20} {h - m} H{m + 20} L{m} {h / 2}Z"
    inner = (f"M{m + 22} {m + 5} H{width - m - 22} L{width - m - 6} {h / 2} L{width - m - 22} {h - m - 5} "
             f"H{m + 22} L{m + 6} {h / 2}Z")
    line = f'stroke="{paint(rim)}"' if rim else 'stroke="#fff" stroke-opacity=".35"'
    svg = (f'<g filter="url(#shadow)"><path d="{path}" fill="{paint(fill)}" stroke="{INK}" stroke-width="4" '
           f'stroke-linejoin="round"/></g><path d="{inner}" fill="none" {line} stroke-width="1.5"/>')
    return Picture(width, height, svg, slice=(34, h / 2 - 1, 34, h / 2 - 1))


@recipe
def pennant(fill="danger", width=320, height=38):
    """A cloth with a gold hem and a swallow tail, which the wind folds. Not to be stretched."""
    top, foot, tail = 4, height - 5, width - 6
    edge = (f"M4 {top} C{width * .3:g} {top - 2} {width * .6:g} {top + 3} {tail} {top} L{tail - 15} {height / 2} L{tail} {foot} "
            f"C{width * .6:g} {foot + 3} {width * .3:g} {foot - 2} 4 {foot}Z")
    folds = "".join(f'<path d="M{x:g} 0 h{w:g} l-12 {height} h{-w:g}Z" fill="{colour}" opacity="{alpha}"/>'
                    for x, w, colour, alpha in ((width * .16, 16, "#fff", .13), (width * .24, 22, INK, .16), (width * .52, 18, "#fff", .1),
                                                (width * .6, 26, INK, .14), (width * .85, 12, "#fff", .14), (width * .9, 20, INK, .2)))
    svg = (f'<defs><clipPath id="cloth"><path d="{edge}"/></clipPath></defs>'
           f'<g filter="url(#shadow)"><path d="{edge}" fill="{paint(fill)}" stroke="{INK}" stroke-width="5" stroke-linejoin="round"/></g>'
           f'<g clip-path="url(#cloth)">{folds}</g>'
           f'<path d="{edge}" fill="none" stroke="url(#gold)" stroke-width="2" stroke-linejoin="round"/>')
    return Picture(width, height, svg)


@recipe
def close(size=52, fill="danger"):
    """The cross that closes a window."""
    c, a = size / 2, size * .15
    svg = (f'<g filter="url(#shadow)"><circle cx="{c}" cy="{c}" r="{c - 6}" fill="{paint(fill)}" stroke="{INK}" '
           f'stroke-width="5"/><circle cx="{c}" cy="{c}" r="{c - 6}" fill="none" stroke="url(#gold)" stroke-width="2"/></g>')
    for colour, width in ((INK, size * .15), ("#fff4d6", size * .08)):
        svg += (f'<path d="M{c - a} {c - a} L{c + a} {c + a} M{c + a} {c - a} L{c - a} {c + a}" stroke="{colour}" '
                f'stroke-width="{width:.1f}" stroke-linecap="round"/>')
    return Picture(size, size, svg)


@recipe
def plain(colour="#ffffff", width=8, height=8):
    """One even colour, to be tinted and stretched."""
    return Picture(width, height, rectangle(0, 0, width, height, 0, colour), slice=(2, 2, 2, 2))


@recipe
def blank(width=92, height=92):
    """Room for a painted picture that was never drawn."""
    return Picture(width, height, "")


@recipe
def hero_frame(quality=1, size=100, ring=True, marked=False):
    """The frame round a hero's or player's portrait: a quality colour inside a gold or steel rim. marked: with its diamonds, too."""
    light, dark = QUALITY[quality - 1]
    x, w, r = 5, size - 10, size * .14
    rim = "url(#gold)" if quality > 1 else "#c3cfdb"
    svg = (f'<defs>{gradient("fill", (shade(light, 1.1), dark))}</defs><g filter="url(#shadow)">'
           + rectangle(x, x, w, w, r, "url(#fill)", INK, 6) + rectangle(x, x, w, w, r, "none", rim, 3.4) + "</g>")
    if ring:
        svg += rectangle(x + 4, x + 4, w - 8, w - 8, r - 3, "none", shade(light, 1.5), 1.2, ' stroke-opacity=".7"')
    return Picture(size, size, svg + diamonds(quality, size)) if marked else Picture(size, size, svg, slice=(r + 8,) * 4)


@recipe
def row(fill="#0b1622", alpha=.45, width=64, height=40, corner=10.0, rim="none", rim_alpha=.6):
    """A soft strip behind a text or a list row."""
    svg = rectangle(1, 1, width - 2, height - 2, corner, paint(fill), more=f' fill-opacity="{alpha}"')
    if rim != "none":
        svg += rectangle(1.5, 1.5, width - 3, height - 3, corner, "none", paint(rim), 1.4, f' stroke-opacity="{rim_alpha}"')
    edge = corner + 3
    return Picture(width, height, svg, slice=(edge, min(edge, height / 2 - 1), edge, min(edge, height / 2 - 1)))


@recipe
def headline(fill="steel", width=640, height=60):
    """A band with a gold line above and below that fades at both ends: the head of a section."""
    colour = {"steel": "#34557a", "gold": "#b07a2a", "blue": "#2f6fa8", "red": "#8a2f28", "green": "#2f7a5a"}.get(fill, fill)
    fade = lambda name, c, o: f'<linearGradient id="{name}">{stops((0, c, 0), (.2, c, o), (.8, c, o), (1, c, 0))}</linearGradient>'
    svg = (f'<defs>{fade("band", colour, .94)}{fade("line", "#ffd97a", 1)}</defs>' + rectangle(0, 3, width, height - 6, 0, "url(#band)")
           + rectangle(0, 2, width, 1.6, 0, "url(#line)") + rectangle(0, height - 3.6, width, 1.6, 0, "url(#line)"))
    return Picture(width, height, svg, light=True)


@recipe
def rule(colour="#ffd97a", width=320, height=4, upright=False):
    """A thin line that fades at both ends, between rows or columns."""
    w, h = (height, width) if upright else (width, height)
    way = 'x1="0" y1="0" x2="0" y2="1"' if upright else ""
    inner = rectangle(w * .25, 0, w * .5, h, 0, "url(#fade)") if upright else rectangle(0, h * .25, w, h * .5, 0, "url(#fade)")
    return Picture(w, h, f'<defs><linearGradient id="fade" {way}>{stops((0, colour, 0), (.5, colour, .8), (1, colour, 0))}</linearGradient></defs>{inner}', light=True)


@recipe
def dot(fill="#d9412f", size=18, rim="#fff4d6", crown=False):
    """A page mark or list bullet. crown: of the first among them."""
    c = size / 2
    if crown:
        way = "M" + "L".join(f"{x * size:.1f} {y * size:.1f}" for x, y in ((.05, .26), (.3, .5), (.5, .07), (.7, .5), (.95, .26), (.84, .9), (.16, .9))) + "Z"
        return Picture(size, size, f'<path d="{way}" fill="{fill}" stroke="{INK}" stroke-width="{size * .2:g}" stroke-linejoin="round"/>'
                                   f'<path d="{way}" fill="{fill}" stroke="{rim}" stroke-width="{size * .08:g}" stroke-linejoin="round"/>')
    return Picture(size, size, f'<circle cx="{c}" cy="{c}" r="{c - 2}" fill="{fill}" stroke="{INK}" stroke-width="1.6"/><circle cx="{c * .78}" cy="{c * .72}" r="{c * .22}" fill="{rim}" opacity=".7"/>')


@recipe
def arrow(way="right", fill="gold", size=48, kind="chevron"):
    """kind: chevron (>), long (an arrow with a shaft), solid (a triangle) or skip (two triangles and a bar). way: right left up down."""
    c = size / 2
    shapes = {"chevron": "M{0} {1} L{2} {3} L{0} {4}", "solid": "M{0} {1} L{2} {3} L{0} {4}Z", "long": "M{5} {3} H{6} M{7} {8} L{6} {3} L{7} {9}",
              "skip": "M{10} {1} L{11} {3} L{10} {4}Z M{11} {1} L{4} {3} L{11} {4}Z M{4} {1} H{12} V{4} H{4}Z"}
    k = [size * v for v in (.38, .2, .68, .5, .8, .14, .84, .58, .26, .74, .1, .45, .95)]
    path = shapes[kind].format(*(f"{v:.1f}" for v in k))
    if path.endswith("Z"):
        body = f'<path d="{path}" fill="{paint(fill)}" stroke="{INK}" stroke-width="{size * .07:.1f}" stroke-linejoin="round"/>'
    else:
        tone = GRADIENTS[fill][0] if fill in GRADIENTS else fill
        body = "".join(f'<path d="{path}" fill="none" stroke="{colour}" stroke-width="{size * width:.1f}" stroke-linecap="round" stroke-linejoin="round"/>'
                       for colour, width in ((INK, .24), (tone, .13)))
    return Picture(size, size, f'<g transform="rotate({dict(right=0, down=90, left=180, up=270)[way]} {c} {c})">{body}</g>')


@recipe
def glyph(text="+", fill="#fff4d6", size=40, ground="none"):
    """A plus, minus, cross, bang, i or question mark, alone or on a round ground of this colour."""
    c, a = size / 2, size * (.3 if ground == "none" else .22)
    shapes = {"+": f"M{c - a} {c} H{c + a} M{c} {c - a} V{c + a}", "-": f"M{c - a} {c} H{c + a}", "x": f"M{c - a} {c - a} L{c + a} {c + a} M{c + a} {c - a} L{c - a} {c + a}",
              "!": f"M{c} {c - a * 1.15} V{c + a * .25} M{c} {c + a * 1.1} V{c + a * 1.12}",
              "i": f"M{c} {c + a * 1.15} V{c - a * .15} M{c} {c - a * 1.1} V{c - a * 1.12}",
              "?": f"M{c - a * .62} {c - a * .55} C{c - a * .6} {c - a * 1.35} {c + a * .8} {c - a * 1.35} {c + a * .66} {c - a * .4} C{c + a * .5} {c} {c} {c} {c} {c + a * .45} M{c} {c + a * 1.1} V{c + a * 1.12}"}
    svg = ""
    if ground != "none":
        svg = (f'<circle cx="{c}" cy="{c}" r="{c - 3}" fill="{paint(ground)}" stroke="{INK}" stroke-width="{size * .08:.1f}"/>'
               f'<circle cx="{c}" cy="{c}" r="{c - 3.5}" fill="none" stroke="url(#gold)" stroke-width="{size * .045:.1f}"/>')
    svg += "".join(f'<path d="{shapes[text]}" fill="none" stroke="{colour}" stroke-width="{size * width:.1f}" stroke-linecap="round" stroke-linejoin="round"/>'
                   for colour, width in ((INK, .24), (fill, .13)))
    return Picture(size, size, svg)


@recipe
def bubble(side="left", fill="#e9eef4", rim="#8aa2b8", width=80, height=60, icon=""):
    """A speech bubble whose tail points to its speaker; side=none has no tail, side=down hangs from a head."""
    left, right = (12 if side == "left" else 3), width - (12 if side == "right" else 3)
    bottom = height - (13 if side == "down" else 3)
    r = 13
    tail = {"left": f"V28 L3 20 L{left} 16", "right": "", "down": "", "none": ""}[side]
    body = f"M{left + r} 3 H{right - r} Q{right} 3 {right} {3 + r} " + (f"L{width - 3} 20 L{right} 28 " if side == "right" else "") + f"V{bottom - r} Q{right} {bottom} {right - r} {bottom} "
    if side == "down":
        body += f"H{width / 2 + 9} L{width / 2} {height - 2} L{width / 2 - 9} {bottom} "
    body += f"H{left + r} Q{left} {bottom} {left} {bottom - r} {tail} V{3 + r} Q{left} 3 {left + r} 3Z"
    svg = f'<path d="{body}" fill="{fill}" stroke="{rim}" stroke-width="2.6" stroke-linejoin="round"/>'
    if icon:
        svg += picture(icon, right - 27 if side != "right" else left + 3, bottom - 25, 24)
    if side == "down":
        return Picture(width, height, svg, slice=(18, 18, 18, 20))
    plain, adorned = r + 2, 29  # what must not be stretched beside a corner, and beside one with the icon
    before, after = (plain, plain) if not icon else (adorned, plain) if side == "right" else (plain, adorned)
    return Picture(width, height, svg, slice=(left + before, 30, width - right + after, 28 if icon else 18))


@recipe
def plate(icon="", fill="slate", size=96, corner=16.0, rim="gold", colour="gold"):
    """A square enamel plate with a silhouette or picture: menu entries, tiles of a grid."""
    base = panel(fill, corner, size, size, rim)
    inner = picture(icon, size * .18, size * .17, size * .64, colour) if icon else ""
    return Picture(size, size, base.svg + inner, slice=None if icon else base.slice)


@recipe
def switch(on=True, width=84, height=44):
    """A switch, on or off."""
    r = height / 2
    x = width - r if on else r
    svg = (rectangle(3, 5, width - 6, height - 10, r - 5, paint("green" if on else "off"), INK, 4) + rectangle(3, 5, width - 6, height - 10, r - 5, "none", "url(#gold)", 1.6)
           + f'<g filter="url(#shadow)"><circle cx="{x}" cy="{r}" r="{r - 5}" fill="{paint("parchment")}" stroke="{INK}" stroke-width="3"/></g>')
    return Picture(width, height, svg)


@recipe
def shield(icon="", fill="#a83236", size=84, trim="gold", crown=False):
    """A coat of arms."""
    s = size / 84
    top = "M12 14 C24 16 34 12 42 6 C50 12 60 16 72 14 C76 44 66 66 42 79 C18 66 8 44 12 14Z"
    svg = (f'<defs>{gradient("cloth", (shade(fill, 1.2), shade(fill, .62)))}</defs><g filter="url(#shadow)"><path d="{top}" fill="url(#cloth)" stroke="{INK}" stroke-width="7" stroke-linejoin="round"/>'
           f'<path d="{top}" fill="none" stroke="{paint(trim)}" stroke-width="3.4" stroke-linejoin="round"/></g><path d="M42 12 C50 17 58 19 67 19 C69 42 62 60 42 73Z" fill="#000" opacity=".14"/>')
    if icon:
        svg += picture(icon, 20, 17, 44)
    return Picture(size, size, f'<g transform="scale({s:g})">{svg}</g>')


@recipe
def veil(colour="#08111c", alpha=.72, size=8):
    """An even, see-through colour to lay over a screen."""
    return Picture(size, size, rectangle(0, 0, size, size, 0, colour, more=f' fill-opacity="{alpha}"'), slice=(2, 2, 2, 2))


@recipe
def fade(colour="#08111c", width=8, height=28, both=False):
    """A colour that is full at the foot and gone at the top: what scrolls out of a list goes into it. both=yes: full at either end."""
    steps = stops(*((at, colour, strength) for at, strength in (((0, .85), (.12, .5), (.38, 0), (.62, 0), (.88, .5), (1, .85)) if both else ((0, 0), (.9, 1)))))
    return Picture(width, height, f'<defs><linearGradient id="fade" x1="0" y1="0" x2="0" y2="1">{steps}</linearGradient></defs>'
                   + rectangle(0, 0, width, height, 0, "url(#fade)"), slice=(2, 0, 2, 0), light=True)


@recipe
def title(text="KINGDOM", width=460, height=220, font="Noto Sans", size=74, icon="queen-crown"):
    """The game's name under a crown. Underscores stand for blanks."""
    words = text.replace("_", " ")
    y = height - size * .42
    letters = lambda fill, stroke, w: (f'<text x="{width / 2}" y="{y:.0f}" font-family="{font.replace("_", " ")}" font-weight="900" font-size="{size}" text-anchor="middle" fill="{fill}" '
                                       f'stroke="{stroke}" stroke-width="{w}" stroke-linejoin="round" paint-order="stroke">{words}</text>')
    crown = height - size * 1.55
    svg = (f'<g filter="url(#soft)">{letters(INK, INK, 17)}</g>{letters("#a86f22", "#a86f22", 9)}{letters("url(#gold)", "#7a4a12", 3)}'
           f'<g filter="url(#shadow)">{picture(icon, width / 2 - crown * .5, 4, crown, "#0b1622")}</g>' + picture(icon, width / 2 - crown * .47, 6, crown * .94))
    return Picture(width, height, svg)


@recipe
def vip_badge(level=1, width=72, height=28):
    """A tag with a VIP's level, to stand before his name."""
    fill = "#7a5220" if level < 5 else "#2f5a9a" if level < 10 else "#5a2d86"
    return Picture(width, height, rectangle(2, 2, width - 4, height - 4, 8, fill, "url(#gold)", 2)
                   + f'<text x="{width / 2}" y="{height * .7:.0f}" font-family="Noto Sans" font-weight="900" font-size="{height * .56:.0f}" '
                     f'text-anchor="middle" fill="#ffe9a8">VIP {level}</text>')


@recipe
def spinner(size=96, colour="#ffd97a"):
    """A wheel that turns while the player waits, on ink, to be seen on any button."""
    c = size / 2
    svg = f'<circle cx="{c}" cy="{c}" r="{c}" fill="{INK}" opacity=".75"/>'
    for i in range(12):
        svg += (f'<rect x="{c - size * .035:.1f}" y="{size * .1:.1f}" width="{size * .07:.1f}" height="{size * .22:.1f}" rx="{size * .035:.1f}" '
                f'fill="{colour}" opacity="{.15 + .85 * i / 11:.2f}" transform="rotate({i * 30} {c} {c})"/>')
    return Picture(size, size, svg)


@recipe
def pointer(size=96):
    """A gloved hand that shows the player where to tap; its finger ends at the upper left."""
    s = size / 96
    hand = ("M14 8 C20 2 28 4 32 11 L47 35 C52 29 59 30 62 35 C67 31 74 33 76 38 C81 36 87 39 88 45 L92 62 C95 78 84 92 68 92 L60 92 "
            "C50 92 42 88 36 80 L22 60 C18 54 25 46 32 50 L38 55 L13 20 C10 16 10 11 14 8Z")
    svg = (f'<g filter="url(#soft)"><path d="{hand}" fill="#fff4d6" stroke="{INK}" stroke-width="5" stroke-linejoin="round"/></g>'
           f'<path d="M47 35 L55 48 M62 36 L68 47 M76 39 L80 48" stroke="{INK}" stroke-width="3.4" stroke-linecap="round"/>'
           f'<path d="M19 11 L40 45" stroke="#fff" stroke-width="4" stroke-linecap="round"/>')
    return Picture(size, size, f'<g transform="scale({s:g})">{svg}</g>')


@recipe
def choice(size=100, colour="#ffe27a"):
    """Four bright corners round what is chosen."""
    a, b, k = 5, size - 5, size * .26
    path = f"M{a} {a + k} V{a + 9} Q{a} {a} {a + 9} {a} H{a + k} M{b - k} {a} H{b - 9} Q{b} {a} {b} {a + 9} V{a + k} M{b} {b - k} V{b - 9} Q{b} {b} {b - 9} {b} H{b - k} M{a + k} {b} H{a + 9} Q{a} {b} {a} {b - 9} V{b - k}"
    svg = "".join(f'<path d="{path}" fill="none" stroke="{c}" stroke-width="{w}" stroke-linecap="round"/>' for c, w in ((INK, 9), (colour, 5)))
    return Picture(size, size, svg, slice=(k + 8,) * 4)


@recipe
def vignette(colour="#d9412f", size=160):
    """Colour that closes in from the edges of the screen."""
    edge, svg = size * .4, ""
    for x1, y1, x2, y2, name in ((0, 0, 1, 0, "l"), (1, 0, 0, 0, "r"), (0, 0, 0, 1, "t"), (0, 1, 0, 0, "b")):
        svg += (f'<defs><linearGradient id="{name}" x1="{x1}" y1="{y1}" x2="{x2}" y2="{y2}">{stops((0, colour, .55), (.4, colour, 0))}</linearGradient></defs>'
                + rectangle(0, 0, size, size, 0, f"url(#{name})"))
    return Picture(size, size, svg, slice=(edge,) * 4)


@recipe
def star(fill="#ffd24a", rim="#8a4b12", size=48, points=5, deep=.5):
    """A star with a rim, as on heroes and chests."""
    c = size / 2
    shape = lambda k: " ".join(f"{c + c * k * (1 if i % 2 == 0 else deep) * sin(pi * i / points):.1f},{c + size * .02 - c * k * (1 if i % 2 == 0 else deep) * cos(pi * i / points):.1f}" for i in range(points * 2))
    corners = shape(.78).split()
    light = "".join(f'<polygon points="{corners[i]} {corners[(i + 1) % len(corners)]} {c:.1f},{c + size * .02:.1f}" fill="#fff" opacity=".45"/>' for i in range(0, points * 2, 2)) if rim != "none" else ""
    line = f'stroke="{rim}" stroke-width="{size * .09:.1f}" stroke-linejoin="round"' if rim != "none" else ""
    return Picture(size, size, f'<polygon points="{shape(.86)}" fill="{fill}" {line}/>{light}')


@recipe
def ellipse(width=96, height=32, colour="#0b1622", alpha=.4):
    """A soft shadow on the ground."""
    steps = stops(*((at, colour, f"{alpha * share:.2f}") for at, share in ((0, 1), (.6, .7), (1, 0))))
    return Picture(width, height, f'<defs><radialGradient id="dark">{steps}</radialGradient></defs><ellipse cx="{width / 2}" cy="{height / 2}" rx="{width / 2}" ry="{height / 2}" fill="url(#dark)"/>', light=True)


@recipe
def shimmer(frame=1, of=11, size=110, colour="#ffe27a"):
    """One picture of a light that runs round a frame."""
    a, b, r = 8, size - 16, size * .13
    around = 4 * (b - 2 * r) + 2 * pi * r
    svg = ""
    for length, width, strength in ((.26, 9, .25), (.18, 5.5, .6), (.08, 3, 1)):
        svg += (f'<rect x="{a}" y="{a}" width="{b}" height="{b}" rx="{r}" fill="none" stroke="{colour if strength < 1 else "#ffffff"}" stroke-opacity="{strength}" stroke-width="{width}" '
                f'stroke-linecap="round" stroke-dasharray="{around * length:.1f} {around * (.5 - length):.1f}" stroke-dashoffset="{-around * .5 * (frame - 1) / of + around * length:.1f}"/>')
    return Picture(size, size, svg)
