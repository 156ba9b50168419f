"""The parts of the interface: panels, buttons, tabs, bars, frames, medals and small signs.

Pictures that the game stretches keep their shape in the borders that `slice` names, and their colour runs only
through the middle, so that they look the same at any size. All leave PAD around them for the outline and shadow.
"""
from .icons import icon
from .paint import GRADIENTS, INK, QUALITY, Picture, gradient, paint, recipe, shade

PAD = 5


def middle(name, colours, top, bottom, height):
    """A gradient that runs only between two borders."""
    first, last = top / height, 1 - bottom / height
    steps = max(1, len(colours) - 1)
    stops = "".join(f'<stop offset="{first + (last - first) * i / steps:.3f}" stop-color="{c}"/>'
                    for i, c in enumerate(colours))
    return f'<linearGradient id="{name}" x1="0" y1="0" x2="0" y2="1">{stops}</linearGradient>'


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
def strip(fill="slate", line="bottom", width=32, height=64):
    """A bar across the whole screen with a gold line at its `line` edge: top, bottom or both."""
    colours = GRADIENTS[fill]
    top, bottom = (8 if line in ("top", "both") else 0), (8 if line in ("bottom", "both") else 0)
    svg = (f'<defs>{middle("fill", colours, top, bottom, height)}</defs>'
           + rectangle(0, top / 2, width, height - top / 2 - bottom / 2, 0, "url(#fill)"))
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
def item_frame(quality=1, size=92, corner=15.0):
    """The square under goods and equipment, in the colour of their quality, 1 to 6."""
    light, dark = QUALITY[quality - 1]
    x, w = 4, size - 8
    svg = (f'<defs>{gradient("fill", (light, dark))}</defs><g filter="url(#shadow)">'
           + rectangle(x, x, w, w, corner, "url(#fill)", INK, 4)
           + rectangle(x + 1, x + 1, w - 2, w - 2, corner - 1, "none", shade(light, 1.15), 2.5) + "</g>"
           + rectangle(x + 5, x + 5, w - 10, w * .35, corner - 5, "#fff", more=' opacity=".14"'))
    return Picture(size, size, svg, slice=(corner + 6,) * 4)


@recipe
def item(icon="", quality=0, size=92):
    """Goods: a coloured picture (`:wood`) or a silhouette; with a quality, in its frame."""
    from .icons import icon as draw
    inner = draw(icon, size * .14, size * .12, size * .72)
    if not quality:
        return Picture(size, size, draw(icon, size * .04, size * .04, size * .92))
    frame = item_frame(quality, size)
    return Picture(size, size, frame.svg + inner)


@recipe
def medal(icon="", size=72, fill="blue", rim="gold"):
    """A round enamel plate with a gold silhouette: kinds, skills, technologies, menu entries."""
    enamel = {"blue": ("#3f6d94", "#16304a"), "red": ("#a8443a", "#4e1512"), "green": ("#4b8f63", "#173a28"),
              "purple": ("#7a5aa6", "#2d1b4d"), "gold": ("#8a6a2c", "#3d2a0e"), "grey": ("#6d7884", "#2b333c")}[fill]
    c, r = size / 2, size / 2 - 5
    svg = (f'<defs>{gradient("enamel", enamel, radial=True)}</defs><g filter="url(#shadow)">'
           f'<circle cx="{c:g}" cy="{c:g}" r="{r:g}" fill="url(#enamel)" stroke="{INK}" stroke-width="{size / 13:.1f}"/>'
           f'<circle cx="{c:g}" cy="{c:g}" r="{r:g}" fill="none" stroke="{paint(rim)}" stroke-width="{size / 24:.1f}"/></g>')
    return Picture(size, size, svg + (draw_icon(icon, size) if icon else ""))


def draw_icon(name, size):
    half = (size - 10) * (.33 if not name.startswith(":") else .31)
    return icon(name, size / 2 - half, size / 2 - half, half * 2)


@recipe
def sign(icon="", size=48, fill="gold"):
    """A silhouette or coloured picture alone."""
    from .icons import icon as draw
    return Picture(size, size, draw(icon, size * .04, size * .04, size * .92, fill))


@recipe
def badge(fill="#d9412f", size=30):
    """The round ground of a count at a picture's corner."""
    c = size / 2
    return Picture(size, size, f'<circle cx="{c}" cy="{c}" r="{c - 3}" fill="{fill}" stroke="#fff" stroke-width="2.2"/>'
                               f'<ellipse cx="{c}" cy="{c * .72}" rx="{c * .5}" ry="{c * .28}" fill="#fff" opacity=".25"/>',
                   slice=(c - 1, c - 1, c - 1, c - 1))


CHECK = "M{0:g} {1:g} l{2:g} {2:g} l{3:g} -{3:g}"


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
def ribbon(fill="amber", width=96, height=62):
    """The title band across a window's upper edge."""
    m, h = 6, height
    path = f"M{m + 20} {m} H{width - m - 20} L{width - m} {h / 2} L{width - m - 20} {h - m} H{m + 20} L{m} {h / 2}Z"
    inner = (f"M{m + 22} {m + 5} H{width - m - 22} L{width - m - 6} {h / 2} L{width - m - 22} {h - m - 5} "
             f"H{m + 22} L{m + 6} {h / 2}Z")
    svg = (f'<g filter="url(#shadow)"><path d="{path}" fill="{paint(fill)}" stroke="{INK}" stroke-width="4" '
           f'stroke-linejoin="round"/></g><path d="{inner}" fill="none" stroke="#fff" stroke-opacity=".35" stroke-width="1.5"/>')
    return Picture(width, height, svg, slice=(34, h / 2 - 1, 34, h / 2 - 1))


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
