"""What stands about a building and tells its trade: rocks, barrels, timber, sails, targets, awnings and tents."""
import random
from math import cos, pi, sin

from .isometry import ACROSS, DOWN, ROUND, between, colour_of, in_shade, project
from .paint import shade


def upright(x, y, z, side, svg):
    """A flat drawing that stands along the left or the right wall, its origin at x, y, z."""
    px, py = project(x, y, z)
    return f'<g transform="matrix({ACROSS},{DOWN if side == "left" else -DOWN},0,1,{px:.1f},{py:.1f})">{svg}</g>'


class Props:
    """More solids of a Scene."""

    def crag(self, x, y, z, w, d, h, colour="rock", veins="", seed=1):
        """A rock of flat faces; with veins, lumps of that colour shine in it."""
        dice, fill, sides = random.Random(seed), colour_of(colour), 8
        turns = [2 * pi * (i + dice.uniform(-.2, .2)) / sides for i in range(sides)]
        ring = lambda reach, up: [(x + w / 2 * (1 + cos(t) * reach * dice.uniform(.92, 1.1)), y + d / 2 * (1 + sin(t) * reach * dice.uniform(.92, 1.1)),
                                   z + h * up * dice.uniform(.85, 1.1)) for t in turns]
        rings = [ring(1.08, 0), ring(.86, .55), ring(.42, .95)]
        shapes = []
        for i in sorted(range(sides), key=lambda i: sin(turns[i] + pi / sides + pi / 4)):
            light = sin(turns[i] + pi / sides - pi / 4)  # towards the left
            for level, (low, high) in enumerate(zip(rings, rings[1:])):
                face = [low[i], low[(i + 1) % sides], high[(i + 1) % sides], high[i]]
                tone = shade(fill, .9 + .2 * light + .12 * level)
                shapes.append(self.polygon(face, tone if light > -.2 else in_shade(tone, .95)))
                if veins:
                    a, b, c = between(face[0], face[2], dice.uniform(.35, .65))
                    lump = [(a - 2, b + 2, c), (a, b, c + 3), (a + 2, b - 2, c + .5), (a, b, c - 2)]
                    shapes.append(self.polygon(lump, colour_of(veins)))
        shapes.append(self.polygon(rings[-1], shade(fill, 1.3)))
        self.add((x, y, z), (x + w, y + d, z + h), shapes)

    def barrel(self, x, y, z, w=7, d=0, h=8, colour="timber"):
        self.drum(x, y, z, w, w, h, colour)
        cx, cy = project(x + w / 2, y + w / 2, z)
        rx = w / 2 * ROUND
        self.solids[-1].shapes += [f'<path d="M{cx - rx:.1f} {cy - h * up:.1f} a{rx:.1f} {rx / 2:.1f} 0 0 0 {2 * rx:.1f} 0" fill="none" '
                                   f'stroke="#4a4f5a" stroke-width=".8"/>' for up in (.22, .78)]

    def trunk(self, x, y, z, w, d=5, h=0, colour="wood"):
        """A felled tree, w thick, that lies d long towards the lower left."""
        fill, r = colour_of(colour), w / 2
        bark = self.line((x + r, y, z + r), (x + r, y + d, z + r), shade(fill, .6), w * 1.06)
        bark += self.line((x + r, y, z + r + .5), (x + r, y + d, z + r + .5), fill, w * .7)
        cut = f'<circle r="{r:.1f}" fill="#ecc88c" stroke="{shade(fill, .6)}" stroke-width=".6"/><circle r="{r / 2:.1f}" fill="none" stroke="#c4975a" stroke-width=".5"/>'
        self.add((x, y, z), (x + w, y + d, z + w * .8), [bark, upright(x + r, y + d, z + r, "left", cut)])

    def beam(self, x, y, z, w=0, d=0, h=0, colour="wood", thick=2.0, back=False):
        """A pole from x, y, z to w, d, h further on (back: w and d less far)."""
        way, fill = -1 if back else 1, colour_of(colour)
        start, end = (x, y, z), (x + w * way, y + d * way, z + h)
        self.add(tuple(map(min, start, end)), tuple(map(max, start, end)),
                 [self.line(start, end, shade(fill, .55), thick + .8), self.line(start, end, fill, thick)])

    def sails(self, x, y, z, w, d=0, h=0, colour="white"):
        """A windmill's cross, w across, its hub at x, y, z."""
        r = w / 2
        arm = (f'<rect x=".6" y="{-r}" width="{r * .3:.1f}" height="{r * .76:.1f}" fill="{colour_of(colour)}" stroke="#6b4a2b" stroke-width=".6"/>'
               f'<path d="M0 0 V{-r}" stroke="#6b4a2b" stroke-width="1.4"/>'
               + "".join(f'<path d="M0 {-r * k:.1f} h{r * .32:.1f}" stroke="#6b4a2b" stroke-width=".4"/>' for k in (.43, .62, .81)))
        px, py = project(x, y, z)
        self.points += [(px - r, py - r * 1.2), (px + r, py + r)]
        self.overlay.append(upright(x, y, z, "left", "".join(f'<g transform="rotate({turn})">{arm}</g>' for turn in (25, 115, 205, 295))
                                    + '<circle r="1.8" fill="#4a311a"/>'))

    def target(self, x, y, z, w=13, d=0, h=0):
        """An archers' butt on its legs."""
        rings = "".join(f'<circle cy="{-w * .8:.1f}" r="{w / 2 * k:.1f}" fill="{c}" stroke="#6b4a2b" stroke-width=".4"/>'
                        for k, c in ((1, "#e6c670"), (.8, "#fff6e4"), (.56, "#d9412f"), (.34, "#fff6e4"), (.16, "#d9412f")))
        legs = f'<path d="M{-w * .36:.1f} 0 L0 {-w:.1f} L{w * .36:.1f} 0" fill="none" stroke="#6b4a2b" stroke-width="1.5"/>'
        px, py = project(x, y, z)
        self.points += [(px - w / 2, py + w / 4), (px + w / 2, py - w * 1.4)]
        self.add((x - w / 2, y - 1, z), (x + w / 2, y, z + w * 1.3), [upright(x, y, z, "left", legs + rings)])

    def cross(self, x, y, z, w=12, d=0, h=0, colour="teal"):
        """A healers' sign on a white disc, its middle at x, y, z. Never red: that one is a protected emblem."""
        arms = f'<path d="M{-w * .33:.1f} 0 H{w * .33:.1f} M0 {-w * .33:.1f} V{w * .33:.1f}" stroke="{colour_of(colour)}" stroke-width="{w * .24:.1f}"/>'
        self.overlay.append(upright(x, y, z, "left", f'<circle r="{w / 2}" fill="#fffaf0" stroke="#b9a98a" stroke-width=".8"/>{arms}'))

    def awning(self, x, y, z, w, d, h=5, colour="red", stripe="white"):
        """A striped cloth that slopes down towards the lower left, z high at its front."""
        count, shapes = max(3, round(w / 4) | 1), []
        for i in range(count):
            a, b, fill = x + w * i / count, x + w * (i + 1) / count, colour_of(stripe if i % 2 else colour)
            shapes += [self.polygon([(a, y, z + h), (b, y, z + h), (b, y + d, z), (a, y + d, z)], shade(fill, 1.08)),
                       self.polygon([(a, y + d, z), (b, y + d, z), (b, y + d, z - 1.6), ((a + b) / 2, y + d, z - 2.8), (a, y + d, z - 1.6)], shade(fill, .9))]
        self.add((x, y, z), (x + w, y + d, z + h), shapes)

    def tent(self, x, y, z, w, d, h, colour="red", stripe="white"):
        """A round pavilion of striped cloth."""
        r, count, eave, shapes = w / 2, 16, z + h * .45, []
        at = lambda turn, reach, up: (x + r + reach * cos(turn), y + r + reach * sin(turn), up)
        for i in sorted(range(count), key=lambda i: sin(2 * pi * (i + .5) / count + pi / 4)):
            a, b = 2 * pi * i / count, 2 * pi * (i + 1) / count
            fill = shade(colour_of(stripe if i % 2 else colour), .9 + .18 * sin((a + b) / 2 - pi / 4))
            shapes.append(self.polygon([at(a, r, z), at(b, r, z), at(b, r * .94, eave), at(a, r * .94, eave)], shade(fill, .9)))
            if i == 3:
                shapes[-1] = self.polygon([at(a, r, z), at(b, r, z), at(b, r * .94, eave), at(a, r * .94, eave)], "#2b1a14")
            shapes.append(self.polygon([at(a, r * 1.06, eave - 1), at(b, r * 1.06, eave - 1), (x + r, y + r, z + h)], fill))
        self.add((x, y, z), (x + w, y + w, z + h), shapes)

    def bush(self, x, y, z, w=9, d=0, h=0, colour="#4c9440", flowers=""):
        (px, py), fill, r = project(x, y, z), colour_of(colour), w / 2
        blobs = [(-.5, .5, .62, .9), (.5, .5, .6, .76), (0, .95, .68, 1), (-.2, 1.1, .36, 1.18)]
        svg = "".join(f'<circle cx="{px + a * r:.1f}" cy="{py - b * r:.1f}" r="{k * r:.1f}" fill="{shade(fill, t)}"/>' for a, b, k, t in blobs)
        if flowers:
            svg += "".join(f'<circle cx="{px + a * r:.1f}" cy="{py - b * r:.1f}" r="{r * .15:.1f}" fill="{colour_of(flowers)}"/>'
                           for a, b in ((-.6, .6), (0, .7), (.3, 1.25), (.65, .5), (-.3, 1.2)))
        self.points += [(px - w * .6, py + 1), (px + w * .6, py - w)]
        self.add((x - r / 2, y - r / 2, z), (x + r / 2, y + r / 2, z + w), [svg])

    def stairs(self, x, y, z, w, d, h, colour="pale"):
        """Steps that lead down towards the lower left."""
        steps = max(2, round(h / 2))
        for i in range(steps):
            self.box(x, y + d * i / steps, z, w, d / steps, h * (1 - i / steps), colour)
