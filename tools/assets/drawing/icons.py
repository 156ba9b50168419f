"""Pictures from the icon packages: gold silhouettes and coloured objects."""
import json
import re
from functools import lru_cache
from pathlib import Path

from .paint import INK, paint

packages = None  # where the builder installed the icon packages


class NoSuchIcon(ValueError):
    pass


@lru_cache(None)
def package(name):
    return json.loads((Path(packages) / "node_modules" / "@iconify-json" / name / "icons.json").read_text())


def body_of(pack, name):
    icons = package(pack)
    icon = icons["icons"].get(name) or icons["icons"].get(icons.get("aliases", {}).get(name, {}).get("parent"))
    if not icon:
        near = [n for n in icons["icons"] if name.split("-")[0] in n][:6]
        raise NoSuchIcon(f'no icon "{name}" in {pack}' + (f': {", ".join(near)}?' if near else ""))
    return icon["body"]


def silhouette(name, x, y, size, fill="gold", outline=False):
    """An engraved shape of one colour or gradient, for light grounds with an ink outline."""
    body = body_of("game-icons", name)
    ink = f'<g stroke="{INK}" stroke-width="34" stroke-linejoin="round">{body.replace("currentColor", INK)}</g>' if outline else ""
    return f'<g transform="translate({x:g},{y:g}) scale({size / 512:g})">{ink}{body.replace("currentColor", paint(fill))}</g>'


def emoji(name, x, y, size):
    """A coloured object."""
    body = body_of("fluent-emoji", name)
    for own in set(re.findall(r'id="([^"]+)"', body)):
        new = f"{name}-{own}"
        body = (body.replace(f'id="{own}"', f'id="{new}"').replace(f"url(#{own})", f"url(#{new})")
                .replace(f'href="#{own}"', f'href="#{new}"'))
    return f'<g transform="translate({x:g},{y:g}) scale({size / 32:g})">{body}</g>'


def icon(name, x, y, size, fill="gold", outline=False):
    """`castle` is a silhouette, `:castle` the coloured object."""
    return emoji(name[1:], x, y, size) if name.startswith(":") else silhouette(name, x, y, size, fill, outline)
