"""The castle that is engraved, tone on tone, at the foot of every page."""
import random

from .paint import Picture, recipe, stops
from .scenery import ridge

WIDTH, HEIGHT = 640, 480
WALL = 262  # the top of the castle's wall
# The middle of each, its width, its top, and how high its roof is; without a roof it has battlements.
TOWERS = ((168, 40, 226, 0), (226, 34, 186, 50), (278, 30, 150, 46), (320, 58, 118, 74), (366, 30, 164, 44),
          (418, 36, 200, 0), (474, 38, 222, 48))


def battlements(left, right, top):
    count = max(3, round((right - left) / 15))
    step = (right - left) / (count - .4)
    return "".join(f"M{left + i * step:.1f} {top + 1} v-10 h{step * .6:.1f} v10Z" for i in range(count))


def tower(middle, width, top, roof):
    left, right = middle - width / 2, middle + width / 2
    body = f"M{left} {HEIGHT} V{top} H{right} V{HEIGHT}Z"
    if not roof:
        return body + f"M{left - 4} {top + 12} v-12 H{right + 4} v12Z" + battlements(left - 4, right + 4, top)
    tip = top - roof
    flag = f"M{middle - 1} {tip + 4} v-28 l24 7 l-22 7 v14Z"
    return body + f"M{left - 7} {top + 1} L{middle} {tip} L{right + 7} {top + 1}Z" + flag


def fir(x, foot, size):
    return "".join(f"M{x - size * (.34 - tier * .07):.0f} {foot - size * tier * .26:.0f} L{x:.0f} {foot - size * (.48 + tier * .26):.0f} "
                   f"L{x + size * (.34 - tier * .07):.0f} {foot - size * tier * .26:.0f}Z" for tier in range(3))


@recipe
def horizon(colour="#6f9cc8", scale=.75):
    """A castle among hills, so faint that rows and texts can stand on it."""
    dice = random.Random(5)
    castle = (f"M168 {HEIGHT} V{WALL} H474 V{HEIGHT}Z" + battlements(188, 455, WALL)
              + "".join(tower(*each) for each in TOWERS))
    windows = "".join(f'<rect x="{middle - 3.5}" y="{top + 20}" width="7" height="15" rx="3.5"/>' for middle, _, top, _ in TOWERS)
    firs = "".join(fir(x, 345, dice.uniform(62, 96)) for x in (14, 52, 96, 538, 580, 622))
    fading = lambda name, top, strength: (
        f'<linearGradient id="{name}" gradientUnits="userSpaceOnUse" x1="0" y1="{top}" x2="0" y2="{HEIGHT}">'
        f'{stops((0, colour, strength), (1, colour, 0))}</linearGradient>')
    far, near = ridge(WIDTH, HEIGHT, .56, .17, dice, 5), ridge(WIDTH, HEIGHT, .73, .06, dice, 4)
    # All is glass: what stands behind must end where the next thing begins.
    behind = lambda name, front: f'<mask id="{name}"><rect width="{WIDTH}" height="{HEIGHT}" fill="#fff"/><path d="{front}"/></mask>'
    svg = (f'<defs>{fading("far", 200, .16)}{fading("walls", 60, .3)}{fading("near", 300, .2)}{behind("castle", castle + firs + near)}{behind("hill", near)}</defs>'
           f'<path d="{far}" fill="url(#far)" mask="url(#castle)"/><path d="{castle}{firs}" fill="url(#walls)" mask="url(#hill)"/>'
           f'<g fill="#ffd97a" opacity=".45">{windows}</g><path d="{near}" fill="url(#near)"/>')
    return Picture(WIDTH * scale, HEIGHT * scale, f'<g transform="scale({scale})">{svg}</g>')
