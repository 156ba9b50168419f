"""Isometric solids, from which buildings are put together.

x runs to the lower right, y to the lower left, z up; a ground tile is twice as wide as it is high. Light falls from
the upper left. Every solid knows the space it fills, and the scene draws those behind first.
"""
from dataclasses import dataclass
from math import cos, dist, pi, sin

from .icons import icon
from .isometry import ACROSS, COLOURS, DOWN, ROUND, between, colour_of, in_shade, project
from .paint import shade, stops
from .props import Props


SOFT_EDGE = '<defs><filter id="edge" x="-20%" y="-30%" width="140%" height="160%"><feGaussianBlur stdDeviation="1.4"/></filter></defs>'


@dataclass
class Solid:
    """Its bounds in space, lower and upper corner, and what to draw, back to front."""
    low: tuple
    high: tuple
    shapes: list

    def on_screen(self):
        (x0, y0, z0), (x1, y1, z1) = self.low, self.high
        return ((x0 - y1) * ACROSS, (x1 - y0) * ACROSS, (x0 + y0) * DOWN - z1, (x1 + y1) * DOWN - z0)


def in_front(a, b):
    """1 if a hides b, -1 if b hides a, 0 if they don't touch on the screen."""
    left, right, top, bottom = a.on_screen()
    other_left, other_right, other_top, other_bottom = b.on_screen()
    if right <= other_left or other_right <= left or bottom <= other_top or other_bottom <= top:
        return 0
    before = max(a.low[i] - b.high[i] for i in range(3))
    behind = max(b.low[i] - a.high[i] for i in range(3))
    return 0 if before == behind else 1 if before > behind else -1


class Scene(Props):
    """Collects solids; svg() draws them in the right order."""

    def __init__(self):
        self.solids = []
        self.ground = []  # flat things, under all others
        self.overlay = []  # flags and smoke, over all others
        self.points = []  # every corner, for the picture's size

    # --- flat shapes -------------------------------------------------------------------------------------------

    def polygon(self, corners, fill, more="", outline=None):
        points = [project(*c) for c in corners]
        self.points += points
        path = " ".join(f"{x:.1f},{y:.1f}" for x, y in points)
        line = outline or (shade(fill, .72) if fill.startswith("#") else "none")
        return f'<polygon points="{path}" fill="{fill}" stroke="{line}" stroke-width=".5" stroke-linejoin="round" {more}/>'

    def shadow(self, x, y, z, w, d, h=20):
        reach = 6 + h * .35
        corners = [(x - 2, y + d + 2, 0), (x - 2, y, 0), (x + reach, y - reach * .6, 0), (x + w + reach, y - reach * .6, 0),
                   (x + w + reach, y + d - reach * .5, 0), (x + w + 2, y + d + 2, 0)]
        self.ground.append(SOFT_EDGE + self.polygon(corners, "#14261c", 'opacity=".34" filter="url(#edge)"', "none"))
        self.points += [(px + side, py + side) for px, py in self.points[-len(corners):] for side in (-3, 3)]

    def plot(self, x, y, z, w, d, h=0, colour="soil", rows=0):
        """A flat piece of ground: a yard, a field with rows, a pool."""
        fill = colour_of(colour)
        shapes = [self.polygon([(x, y, z), (x + w, y, z), (x + w, y + d, z), (x, y + d, z)], fill)]
        for i in range(int(rows)):
            at = y + d * (i + .5) / rows
            shapes.append(self.polygon([(x + 1, at - .7, z), (x + w - 1, at - .7, z), (x + w - 1, at + .7, z),
                                        (x + 1, at + .7, z)], shade(fill, .8), outline="none"))
        self.ground += shapes

    # --- solids ------------------------------------------------------------------------------------------------

    def add(self, low, high, shapes):
        self.solids.append(Solid(low, high, shapes))

    def box(self, x, y, z, w, d, h, colour="stone", bricks=False, beams=False, planks=False, windows=0, door=False,
            lit=True):
        """A block. Its walls may have bricks, timber beams or planks, a row of windows and a door."""
        fill = colour_of(colour)
        left, right = shade(fill, 1.02), in_shade(fill)
        shapes = [self.wall("left", x, y, z, w, d, h, 0, 0, 1, 1, left), self.wall("right", x, y, z, w, d, h, 0, 0, 1, 1, right),
                  self.polygon([(x, y, z + h), (x + w, y, z + h), (x + w, y + d, z + h), (x, y + d, z + h)], shade(fill, 1.28))]
        for side, length, tone in (("left", w, left), ("right", d, right)):
            part = lambda u0, v0, u1, v1, c: self.wall(side, x, y, z, w, d, h, u0, v0, u1, v1, c)
            if bricks:
                shapes += [part(*brick, shade(tone, light)) for *brick, light in masonry(length, h)]
            if h > 9:  # damp at its foot, and in the shade of what lies on it
                dusk = lambda v0, v1, alpha: f'<g fill-opacity="{alpha}">{part(0, v0, 1, v1, "#221a2e")}</g>'
                shapes += [dusk(0, 1.5 / h, .1), dusk(0, 3.5 / h, .07), dusk(1 - 2.5 / h, 1, .1), dusk(1 - 4.5 / h, 1, .07)]
            if planks:
                for i in range(1, int(length / 4)):
                    shapes.append(part(i * 4 / length, 0, (i * 4 + .5) / length, 1, shade(tone, .78)))
            if beams:
                beam = shade(COLOURS["wood"], 1 if side == "left" else .72)
                thick = 2.2 / length
                for i in range(3):
                    u = i * (1 - thick) / 2
                    shapes.append(part(u, 0, u + thick, 1, beam))
                shapes += [part(0, 1 - 2.2 / h, 1, 1, beam), part(0, 0, 1, 2 / h, beam)]
            if windows:
                count = int(windows)
                size = min(4.5, length / count * .45)
                for i in range(count):
                    u = (i + .5) / count
                    if door and side == "left" and abs(u - .5) < .2:
                        continue
                    glow = "#ffd36b" if lit else "#33475c"
                    shapes.append(self.window(side, x, y, z, w, d, h, u, .34, size, min(8, h * .4), shade(glow, 1 if side == "left" else .84)))
            if door and side == "left":
                shapes.append(self.window(side, x, y, z, w, d, h, .5, 0, min(10, w * .3), min(15, h * .72), "#4a2f1c", True))
        self.add((x, y, z), (x + w, y + d, z + h), shapes)

    def wall(self, side, x, y, z, w, d, h, u0, v0, u1, v1, fill):
        """Part of a wall: u runs along it from the left, v from its foot, both 0 to 1."""
        if side == "left":
            a, b, corner = x + w * u0, x + w * u1, lambda at, v: (at, y + d, z + h * v)
        else:
            a, b, corner = y + d * (1 - u0), y + d * (1 - u1), lambda at, v: (x + w, at, z + h * v)
        return self.polygon([corner(a, v0), corner(b, v0), corner(b, v1), corner(a, v1)], fill,
                            outline=None if (u0, v0, u1, v1) == (0, 0, 1, 1) else "none")

    def window(self, side, x, y, z, w, d, h, u, v, width, height, fill, handle=False):
        """An arched opening, its foot at v, its middle at u."""
        length = w if side == "left" else d
        at = (lambda a, up: (x + length * u + a, y + d, z + h * v + up)) if side == "left" else \
            (lambda a, up: (x + w, y + length * (1 - u) - a, z + h * v + up))
        half = width / 2
        shape = [at(-half, 0), at(half, 0), at(half, height * .75), at(half * .55, height * .94), at(0, height),
                 at(-half * .55, height * .94), at(-half, height * .75)]
        frame = self.polygon(shape, fill, 'style="stroke-width:.9"', "#5a4630")
        if handle:
            frame += self.polygon([at(-.25, 0), at(.25, 0), at(.25, height), at(-.25, height)], "#2b1a0f", outline="none")
        return frame

    def line(self, start, end, colour, width):
        (ax, ay), (bx, by) = project(*start), project(*end)
        self.points += [(px + side, py + side) for px, py in ((ax, ay), (bx, by)) for side in (-width / 2, width / 2)]
        return f'<path d="M{ax:.1f} {ay:.1f} L{bx:.1f} {by:.1f}" stroke="{colour}" stroke-width="{width}" stroke-linecap="round"/>'

    def tiles(self, eave_from, eave_to, top_from, top_to, fill):
        """Rows of tiles, no two neighbours alike, on a slope between its eave and its ridge or tip."""
        rows = max(2, round(dist(between(eave_from, eave_to, .5), between(top_from, top_to, .5)) / 5))
        shapes = []
        for row in range(rows):
            low, high = ((between(eave_from, top_from, t), between(eave_to, top_to, t)) for t in (row / rows, (row + 1) / rows))
            count = max(1, round(dist(*low) / 6))
            cuts = sorted({0, 1, *((i + row % 2 / 2) / count for i in range(count))})
            for i, (u, v) in enumerate(zip(cuts, cuts[1:])):
                tone = shade(fill, .94 + .1 * row / rows + .03 * ((i * 5 + row * 3) % 4))
                shapes.append(self.polygon([between(*low, u), between(*low, v), between(*high, v), between(*high, u)], tone,
                                           outline=shade(fill, .86)))
            shapes.append(self.line(*low, shade(fill, .7), .6))
        return shapes

    def hip(self, x, y, z, w, d, h, colour="blue", over=3):
        """A roof that rises to one point, or to a ridge when the house is long."""
        fill = colour_of(colour)
        x, y, w, d = x - over, y - over, w + 2 * over, d + 2 * over
        ridge = (w - d) / 2
        first = (x + min(w, d) / 2, y + d / 2, z + h) if ridge > 0 else (x + w / 2, y + w / 2, z + h)
        last = (x + w - min(w, d) / 2, y + d / 2, z + h) if ridge > 0 else (x + w / 2, y + d - w / 2, z + h)
        a, b, c, e = (x, y, z), (x + w, y, z), (x + w, y + d, z), (x, y + d, z)
        near_right, near_left = (last, last) if ridge > 0 else (first, last)
        left_top = (first, last) if ridge > 0 else (last, last)
        shapes = [self.polygon([a, b, last if ridge > 0 else first, first], shade(fill, .82)),
                  self.polygon([a, e, left_top[0] if ridge > 0 else last, first], shade(fill, 1.1)),
                  self.polygon([e, c, left_top[1], left_top[0]], fill),
                  self.polygon([b, c, near_left, near_right], shade(fill, .7))]
        shapes += self.tiles(e, c, *left_top, fill) + self.tiles(c, b, near_left, near_right, in_shade(fill, .72))
        shapes += [self.line(c, near_left, shade(fill, 1.3), 1), self.line(first, last, shade(fill, 1.3), 1.4)]
        self.add((x + over, y + over, z), (x + w - over, y + d - over, z + h), shapes)

    def gable(self, x, y, z, w, d, h, colour="red", wall="plaster", over=3, turn=False):
        """A saddle roof; its ridge runs along x, with `turn` along y."""
        fill, side = colour_of(colour), colour_of(wall)
        low, high = (x, y, z), (x + w, y + d, z + h)
        if turn:
            middle = x + w / 2
            y0, y1 = y - over, y + d + over
            shapes = [self.polygon([(x - over, y0, z - 1), (x - over, y1, z - 1), (middle, y1, z + h), (middle, y0, z + h)], shade(fill, 1.08)),
                      self.polygon([(x, y + d, z), (x + w, y + d, z), (middle, y + d, z + h - 2)], shade(side, .96)),
                      self.polygon([(x + w + over, y0, z - 1), (x + w + over, y1, z - 1), (middle, y1, z + h), (middle, y0, z + h)], shade(fill, .74))]
            line = lambda t: [(x + w + over + (middle - x - w - over) * t, at, z - 1 + (h + 1) * t) for at in (y0, y1)]
            tone = in_shade(fill, .8)
            # the far slope shows only as an edge over the gable wall
            shapes.insert(2, self.polygon([(x - over, y1, z - 1), (middle, y1, z + h), (middle, y1, z + h - 2.4), (x - over + 2, y1, z - 2)], shade(fill, .9)))
        else:
            middle = y + d / 2
            x0, x1 = x - over, x + w + over
            shapes = [self.polygon([(x0, y - over, z - 1), (x1, y - over, z - 1), (x1, middle, z + h), (x0, middle, z + h)], shade(fill, .78)),
                      self.polygon([(x + w, y, z), (x + w, y + d, z), (x + w, middle, z + h - 2)], shade(side, .7)),
                      self.polygon([(x1, y - over, z - 1), (x1, middle, z + h), (x1, middle, z + h - 2.4), (x1, y - over + 2, z - 2)], shade(fill, .6)),
                      self.polygon([(x0, y + d + over, z - 1), (x1, y + d + over, z - 1), (x1, middle, z + h), (x0, middle, z + h)], fill)]
            line = lambda t: [(at, y + d + over + (middle - y - d - over) * t, z - 1 + (h + 1) * t) for at in (x0, x1)]
            tone = fill
        shapes += self.tiles(*line(0), *line(1), tone) + [self.line(*line(1), shade(fill, 1.25), 1.6)]
        self.add(low, high, shapes)

    def battlements(self, x, y, z, w, d, h, colour="stone", thick=3.5):
        """Merlons round the top of a wall."""
        def places(length):
            count = max(2, round(length / 10))
            return [i * (length - thick) / (count - 1) for i in range(count)]
        for along in places(w):
            for side in (0, d - thick):
                self.box(x + along, y + side, z, thick, thick, h, colour)
        for along in places(d)[1:-1]:  # the corners stand
            for side in (0, w - thick):
                self.box(x + side, y + along, z, thick, thick, h, colour)

    def tower(self, x, y, z, w, d, h, colour="stone", roof="blue", peak=0, windows=1):
        """A square tower with a collar and a pointed roof (roof=none: battlements)."""
        self.box(x, y, z, w, d, h, colour, bricks=True, windows=windows)
        self.box(x - 1.5, y - 1.5, z + h, w + 3, d + 3, 3.5, shade(colour_of(colour), 1.08))
        if roof == "none":
            self.battlements(x - 1.5, y - 1.5, z + h + 3.5, w + 3, d + 3, 4, colour)
        else:
            self.hip(x, y, z + h + 3.5, w, d, peak or w * 1.5, roof, over=2)

    def turret(self, x, y, z, w, d, h, colour="stone", roof="blue", peak=0, windows=1, flag=""):
        """A round tower with a collar and a pointed roof (roof=none: an open top)."""
        self.drum(x, y, z, w, d, h, colour, windows=windows, bricks=True)
        self.drum(x - 1.2, y - 1.2, z + h, w + 2.4, d, 4, shade(colour_of(colour), 1.1))
        top = z + h + 4
        if roof == "none":
            for turn in (pi / 4 * i for i in range(8)):
                self.box(x + w / 2 * (1 + cos(turn)) - 1.6, y + w / 2 * (1 + sin(turn)) - 1.6, top, 3.2, 3.2, 4, colour)
        else:
            self.cone(x, y, top, w, d, peak or w * 1.5, roof, over=2.2)
            top += peak or w * 1.5
        if flag:
            self.flag(x + w / 2, y + w / 2, top - 1, h=13, colour=flag)

    # --- round ones --------------------------------------------------------------------------------------------

    def drum(self, x, y, z, w, d, h, colour="stone", top=1.0, windows=0, bricks=False):
        """A round block, narrower above when `top` is below 1."""
        fill = colour_of(colour)
        r = w / 2
        cx, cy = project(x + r, y + r, z)
        rx, up = r * ROUND, h
        rt = rx * top
        self.points += [(cx - rx, cy), (cx + rx, cy + rx / 2), (cx, cy - up - rt / 2)]
        name = "drum" + fill.strip("#")
        shapes = [f'<defs><linearGradient id="{name}">{stops((0, shade(fill, 1.15)), (.35, fill), (1, shade(fill, .6)))}</linearGradient></defs>'
                  f'<path d="M{cx - rx:.1f} {cy:.1f} A{rx:.1f} {rx / 2:.1f} 0 0 0 {cx + rx:.1f} {cy:.1f} L{cx + rt:.1f} {cy - up:.1f} '
                  f'A{rt:.1f} {rt / 2:.1f} 0 0 1 {cx - rt:.1f} {cy - up:.1f}Z" fill="url(#{name})" stroke="{shade(fill, .6)}" stroke-width=".5"/>']
        if top > .02:
            shapes.append(f'<ellipse cx="{cx:.1f}" cy="{cy - up:.1f}" rx="{rt:.1f}" ry="{rt / 2:.1f}" fill="{shade(fill, 1.28)}" stroke="{shade(fill, .72)}" stroke-width=".5"/>')
        if bricks:
            for i in range(int(h / 7)):
                for k in (-.62, -.2, .25, .66):
                    k += .18 * (i % 2)
                    bx, by = cx + rx * k, cy - 4 - i * 7 + rx / 2 * (1 - k * k) ** .5
                    shapes.append(f'<rect x="{bx:.1f}" y="{by - 2:.1f}" width="{rx * min(.22, .98 - k):.1f}" height="2.2" fill="{shade(fill, .8)}" opacity=".7"/>')
        for i in range(int(windows)):
            k = (i + .5) / windows * 1.2 - .75
            bx, by = cx + rx * k, cy - h * .5 + rx / 2 * (1 - k * k) ** .5
            shapes.append(f'<path d="M{bx - 2:.1f} {by:.1f} v-5 q2 -4 4 0 v5z" fill="#ffd36b" stroke="#5a4630" stroke-width=".8"/>')
        self.add((x, y, z), (x + w, y + w, z + h), shapes)

    def cone(self, x, y, z, w, d, h, colour="blue", over=2):
        """A pointed round roof."""
        fill = colour_of(colour)
        self.round_cap(x, y, z, w, over, fill, h, lambda cx, cy, rx: f"L{cx:.1f} {cy - h:.1f}Z")
        cx, cy = project(x + w / 2, y + w / 2, z)
        for part in (i / int(h / 4.5 + 1) for i in range(1, int(h / 4.5 + 1))):
            rx = (w / 2 + over) * ROUND * (1 - part)
            self.solids[-1].shapes.append(f'<path d="M{cx - rx:.1f} {cy - h * part:.1f} a{rx:.1f} {rx / 2:.1f} 0 0 0 {2 * rx:.1f} 0" '
                                          f'fill="none" stroke="{shade(fill, .6)}" stroke-width=".6" opacity=".6"/>')

    def dome(self, x, y, z, w, d, h, colour="gold", over=0):
        """A round cap."""
        self.round_cap(x, y, z, w, over, colour_of(colour), h,
                       lambda cx, cy, rx: f"C{cx + rx:.1f} {cy - h * .75:.1f} {cx + rx * .45:.1f} {cy - h:.1f} {cx:.1f} {cy - h * 1.08:.1f} "
                                          f"C{cx - rx * .45:.1f} {cy - h:.1f} {cx - rx:.1f} {cy - h * .75:.1f} {cx - rx:.1f} {cy:.1f}Z")

    def round_cap(self, x, y, z, w, over, fill, h, side):
        r = w / 2
        cx, cy = project(x + r, y + r, z)
        rx = (r + over) * ROUND
        self.points += [(cx - rx, cy), (cx + rx, cy + rx / 2), (cx, cy - h * 1.1)]
        name = "cap" + fill.strip("#")
        self.add((x, y, z), (x + w, y + w, z + h), [
            f'<defs><linearGradient id="{name}">{stops((0, shade(fill, 1.2)), (.4, fill), (1, shade(fill, .58)))}</linearGradient></defs>'
            f'<path d="M{cx - rx:.1f} {cy:.1f} A{rx:.1f} {rx / 2:.1f} 0 0 0 {cx + rx:.1f} {cy:.1f} {side(cx, cy, rx)}" '
            f'fill="url(#{name})" stroke="{shade(fill, .55)}" stroke-width=".6" stroke-linejoin="round"/>'])

    # --- ornaments ---------------------------------------------------------------------------------------------

    def flag(self, x, y, z, w=0, d=0, h=16, colour="#d9412f"):
        """A pennant on a pole of height h."""
        (ax, ay), (bx, by) = project(x, y, z), project(x, y, z + h)
        self.points += [(ax, ay), (bx + 13, by - 1)]
        fill = colour_of(colour)
        self.overlay.append(f'<path d="M{ax:.1f} {ay:.1f} L{bx:.1f} {by:.1f}" stroke="#5b4026" stroke-width="1.4"/>'
                            f'<path d="M{bx:.1f} {by:.1f} q4 -2 7 0 t6 0 l-3 4 l3 4 q-3 2 -6 0 t-7 0z" fill="{fill}" stroke="{shade(fill, .6)}" stroke-width=".6"/>')

    def emblem(self, x, y, z, w, d=0, h=0, icon="castle", colour="blue", side="left", fill="gold"):
        """A cloth with a silhouette that hangs on a wall; w wide, its lower middle at x, y, z."""
        cloth = colour_of(colour)
        slope = DOWN if side == "left" else -DOWN
        px, py = project(x, y, z)
        self.points.append((px, py))
        tall = h or w * 1.25
        shape = (f'<g transform="matrix({ACROSS},{slope},0,1,{px:.1f},{py:.1f})"><path d="M{-w / 2} {-tall} H{w / 2} V{-w * .16} L0 0 L{-w / 2} {-w * .16}Z" '
                 f'fill="{cloth}" stroke="#e2b04a" stroke-width=".9"/>{draw_on_cloth(icon, w, tall, fill)}</g>')
        self.add((x - w / 2 if side == "left" else x, y if side == "left" else y - w / 2, z), (x + (w / 2 if side == "left" else .4), y + (.4 if side == "left" else w / 2), z + tall), [shape])

    def gate(self, x, y, z, w, d=0, h=18, colour="#4a2f1c", side="left", bars=False):
        """An arched opening in a wall, w wide, its lower middle at x, y, z."""
        box = (x - w / 2, y, z, w, 0, h) if side == "left" else (x, y - w / 2, z, 0, w, h)
        shape = self.window(side, *box, .5, 0, w, h, colour_of(colour))
        if bars:
            at = (lambda a, up: (x + a, y, z + up)) if side == "left" else (lambda a, up: (x, y - a, z + up))
            for i in range(1, 4):
                a = w * (i / 4 - .5)
                shape += self.polygon([at(a - .4, 0), at(a + .4, 0), at(a + .4, h * .86), at(a - .4, h * .86)], "#aab4c2", outline="none")
        self.add(box[:3], (box[0] + box[3] + .3, box[1] + box[4] + .3, z + h), [shape])

    def wheel(self, x, y, z, w, d=0, h=0, colour="wood", side="left"):
        """A cart or mill wheel that leans on a wall, w across, its middle at x, y, z."""
        px, py = project(x, y, z)
        fill = colour_of(colour)
        r = w / 2
        self.points += [(px - r, py - r), (px + r, py + r)]
        spokes = "".join(f'<path d="M0 0 L{r * .9 * c:.1f} {r * .9 * s:.1f}" stroke="{shade(fill, .8)}" stroke-width="{w * .07:.1f}"/>'
                         for c, s in ((1, 0), (-1, 0), (0, 1), (0, -1), (.7, .7), (-.7, .7), (.7, -.7), (-.7, -.7)))
        shape = (f'<g transform="matrix({ACROSS},{DOWN if side == "left" else -DOWN},0,1,{px:.1f},{py:.1f})">{spokes}'
                 f'<circle r="{r * .92:.1f}" fill="none" stroke="{shade(fill, .5)}" stroke-width="{w * .17:.1f}"/><circle r="{r * .92:.1f}" fill="none" stroke="{fill}" stroke-width="{w * .11:.1f}"/>'
                 f'<circle r="{w * .09:.1f}" fill="{shade(fill, .7)}"/></g>')
        self.add((x - r, y, z - r) if side == "left" else (x, y - r, z - r), (x + r, y + 1, z + r) if side == "left" else (x + 1, y + r, z + r), [shape])

    def picture(self, x, y, z, w, d=0, h=0, icon=":fire", fill="gold"):
        """An upright picture from the icon packages, w wide, its lower middle at x, y, z."""
        px, py = project(x, y, z)
        self.points += [(px - w / 2, py), (px + w / 2, py - w)]
        self.add((x - w / 4, y - w / 4, z), (x + w / 4, y + w / 4, z + w), [globals()["icon"](icon, px - w / 2, py - w * .95, w, fill)])

    def smoke(self, x, y, z, w=10, d=0, h=18, colour="#dfe5ea"):
        """A few puffs over a chimney."""
        px, py = project(x, y, z)
        for i in range(4):
            r = w * (.22 + .1 * i)
            cx, cy = px + (1.6 * i * i * .6), py - r - i * h / 4
            self.points.append((cx + r, cy - r))
            self.overlay.append(f'<circle cx="{cx:.1f}" cy="{cy:.1f}" r="{r:.1f}" fill="{colour}" opacity="{.75 - i * .15:.2f}"/>')

    def crop(self, x, y, z, w, d, h=7, colour="straw"):
        """A field of standing corn."""
        self.plot(x - 1, y - 1, z, w + 2, d + 2, 0, "soil")
        fill = colour_of(colour)
        steps = int(d / 6)
        for row in range(steps):
            shapes = []
            at = y + row * 6
            for i in range(int(w / 4)):
                px, py = project(x + 2 + i * 4, at + 3, z)
                tone = shade(fill, .92 + .12 * ((i * 7 + row * 3) % 3))
                self.points += [(px - 2, py), (px + 2, py - h)]
                shapes.append(f'<path d="M{px - 1.6:.1f} {py:.1f} L{px - 1.4:.1f} {py - h * .8:.1f} L{px:.1f} {py - h:.1f} L{px + 1.4:.1f} {py - h * .8:.1f} L{px + 1.6:.1f} {py:.1f}Z" '
                              f'fill="{tone}" stroke="{shade(fill, .62)}" stroke-width=".4"/>')
            self.add((x, at, z), (x + w, at + 6, z + h), shapes)

    def tree(self, x, y, z, w=10, d=0, h=0, colour="#37803b", kind="fir"):
        """A fir, or kind=round a leafy tree."""
        from .nature import tree_shape
        px, py = project(x, y, z)
        self.points += [(px - w * .75, py + w * .3), (px + w * 1.1, py - w * 2.65)]
        self.add((x - w / 3, y - w / 3, z), (x + w / 3, y + w / 3, z + w * 2), [tree_shape(px, py, w / 20, colour_of(colour), kind)])

    def fence(self, x, y, z, w, d, h=5, colour="timber"):
        """A fence round a yard, open at the lower left."""
        thick = .9
        for i in range(int(w / 6) + 1):
            self.box(x + i * w / int(w / 6), y, z, thick, thick, h, colour)
            if i < 2 or i > int(w / 6) - 2:
                self.box(x + i * w / int(w / 6), y + d, z, thick, thick, h, colour)
        for i in range(1, int(d / 6)):
            self.box(x, y + i * d / int(d / 6), z, thick, thick, h, colour)
            self.box(x + w, y + i * d / int(d / 6), z, thick, thick, h, colour)
        self.box(x, y, z + h * .55, w, .6, 1, colour)
        self.box(x, y, z + h * .55, .6, d, 1, colour)
        self.box(x + w, y, z + h * .55, .6, d, 1, colour)

    # --- result ------------------------------------------------------------------------------------------------

    def svg(self):
        """Everything, farthest first."""
        order, rest = [], list(self.solids)
        hides = {id(a): [b for b in rest if b is not a and in_front(a, b) > 0] for a in rest}
        done = set()
        while rest:
            free = next((s for s in rest if all(id(b) in done for b in hides[id(s)])), rest[0])
            rest.remove(free)
            done.add(id(free))
            order.append(free)
        return "".join(self.ground) + "".join("".join(s.shapes) for s in order) + "".join(self.overlay)


def masonry(length, height):
    """The stones of a wall that stand out from the others: left, foot, right and top from 0 to 1, and their light."""
    courses = max(1, round(height / 4.2))
    for course in range(courses):
        for i in range(int(length / 7) + 1):
            left, right = max(0, 7 * i - 3.5 * (course % 2)) + .3, min(length, 7 * i + 7 - 3.5 * (course % 2)) - .3
            light = (.9, 1, 1.1, .95, 1, 1.16, .86)[(i * 3 + course * 5 + i * course) % 7]
            if right > left and light != 1:
                yield left / length, (course + .08) / courses, right / length, (course + .92) / courses, light


def draw_on_cloth(name, w, tall, fill):
    size = w * .78
    return icon(name, -size / 2, -tall + (tall - w * .16 - size) / 2, size, fill)
