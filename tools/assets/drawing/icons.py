"""Pictures from the icon packages: gold silhouettes and coloured objects."""
import json
import re
from functools import lru_cache

from .paint import INK, paint, shade, stops
from .things import things

packages = None  # where the builder installed the icon packages


def unpack(source, folder):
    """Lays out a package's icons one file each: most builds need a few of its thousands."""
    folder.mkdir(exist_ok=True)
    icons = json.loads(source.read_text())
    for name, icon in icons["icons"].items():
        (folder / name).write_text(icon["body"])
    for name, alias in icons.get("aliases", {}).items():
        (folder / name).write_text(icons["icons"][alias["parent"]]["body"])


@lru_cache(None)
def body_of(pack, name):
    file = packages / pack / name
    if not file.exists():
        near = sorted(other.name for other in file.parent.glob(f"*{name.split('-')[0]}*"))[:6]
        raise ValueError(f'no icon "{name}" in {pack}' + (f': {", ".join(near)}?' if near else ""))
    return file.read_text()


def silhouette(name, x, y, size, fill="gold", outline=False):
    """An engraved shape of one colour or gradient, for light grounds with an ink outline."""
    body = body_of("game-icons", name)
    ink = f'<g stroke="{INK}" stroke-width="34" stroke-linejoin="round">{body.replace("currentColor", INK)}</g>' if outline else ""
    if outline and fill.startswith("#"):  # lit from above, as all things are
        tone = f"lit{fill[1:]}"
        ink = (f'<defs><linearGradient id="{tone}" gradientUnits="userSpaceOnUse" x1="120" y1="0" x2="330" y2="512">'
               f'{stops((0, shade(fill, 1.45)), (.45, fill), (1, shade(fill, .62)))}</linearGradient></defs>' + ink)
        fill = f"url(#{tone})"
    return f'<g transform="translate({x:g},{y:g}) scale({size / 512:g})">{ink}{body.replace("currentColor", paint(fill))}</g>'


def emoji(name, x, y, size, outline=False):
    """A coloured object; its outline keeps a pale one from vanishing on parchment."""
    body = body_of("fluent-emoji", name)
    for own in set(re.findall(r'id="([^"]+)"', body)):
        new = f"{name}-{own}"
        body = (body.replace(f'id="{own}"', f'id="{new}"').replace(f"url(#{own})", f"url(#{new})")
                .replace(f'href="#{own}"', f'href="#{new}"'))
    drawn = f'<g transform="translate({x:g},{y:g}) scale({size / 32:g})">{body}</g>'
    return f'<g filter="url(#inked)">{drawn}</g>' if outline else drawn


def icon(name, x, y, size, fill="gold", outline=False):
    """`castle` is a silhouette, `:castle` the coloured object: our own, if art/things.art has one of that name (`:crown/3` in rank 3)."""
    own, _, rank = name[1:].partition("/")
    if name.startswith(":") and own in things:
        return things[own].draw(x, y, size, int(rank or 0))
    return emoji(name[1:], x, y, size, outline) if name.startswith(":") else silhouette(name, x, y, size, fill, outline)
