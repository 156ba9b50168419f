"""Soft, round shapes as if kneaded: closed lines through a few points, which a filter (CLAY in paint.py) lights and edges."""
from math import hypot


def clay(way, colour, kind="clay"):
    return f'<path d="{way}" fill="{colour}" filter="url(#{kind})"/>'


def flat(way, colour):
    return f'<path d="{way}" fill="{colour}"/>'


def outline(points):
    """A closed line through the points, as an SVG path; thick points become a limb round which it runs."""
    points = around(points) if len(points[0]) == 4 else points
    way, count = f"M{points[0][0]:.1f} {points[0][1]:.1f}", len(points)
    for i in range(count):
        before, start, end, after = (points[(i + k) % count] for k in (-1, 0, 1, 2))
        a = [start[k] + (0 if start[2] else (end[k] - before[k]) / 6) for k in (0, 1)]
        b = [end[k] - (0 if end[2] else (after[k] - start[k]) / 6) for k in (0, 1)]
        way += f"C{a[0]:.1f} {a[1]:.1f} {b[0]:.1f} {b[1]:.1f} {end[0]:.1f} {end[1]:.1f}"
    return way + "Z"


def around(points):
    """The outline of a limb with round ends."""
    left, right, ends = [], [], []
    for i, (x, y, thick, _) in enumerate(points):
        (ax, ay, *_), (bx, by, *_) = points[max(0, i - 1)], points[min(len(points) - 1, i + 1)]
        part = thick / 2 / (hypot(bx - ax, by - ay) or 1)
        dx, dy = (bx - ax) * part, (by - ay) * part
        left.append((x + dy, y - dx, False))
        right.append((x - dy, y + dx, False))
        ends.append((x + dx, y + dy, False) if i else (x - dx, y - dy, False))
    return [ends[0], *left, ends[-1], *right[::-1]]
