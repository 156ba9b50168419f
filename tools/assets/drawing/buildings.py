"""Isometric buildings, drawn from the shapes that the recipe files describe line by line."""
import re
from inspect import Parameter, signature

from .blocks import Scene
from .isometry import project, swapped
from .paint import Picture, recipe

shapes = {}  # name -> [(stages, solid, place, size, settings)], filled by the reader of the recipe files

SOLIDS = {name: getattr(Scene, name) for name in (
    "plot", "box", "hip", "gable", "battlements", "tower", "drum", "cone", "dome", "flag", "emblem", "picture", "smoke",
    "crop", "tree", "fence", "gate", "wheel", "shadow", "turret", "crag", "barrel", "trunk", "sails", "target", "awning",
    "tent", "bush", "beam", "cross", "stairs")}


def new_shape(name):
    """Begins a shape. Returns what adds a line to it."""
    parts = shapes[name] = []
    return lambda words: parts.append(read_part(words))


def read_part(words):
    """`2+ tower 4,8,0 16x16x50 roof=red` -> what to draw, from which stage to which."""
    first, last = 1, 99
    if stage := re.fullmatch(r"(\d+)(\+|-\d+)?", words[0]):
        first = int(stage[1])
        last = 99 if stage[2] == "+" else -int(stage[2]) if stage[2] else first
        words = words[1:]
    kind, place, *rest = words
    if kind not in SOLIDS and kind != "use":
        raise ValueError(f'no solid "{kind}"; there are: use, {", ".join(SOLIDS)}')
    place = [float(v) for v in place.split(",")]
    place += [0] * (3 - len(place))
    size, settings = [], {}
    for word in rest:
        key, equals, value = word.partition("=")
        if not equals and re.fullmatch(r"[\d.x]+", word):
            size = [float(v) for v in word.split("x")]
        elif equals:
            settings[key] = float(value) if re.fullmatch(r"[\d.]+", value) else value
        else:
            settings[key] = True
    settings = dict(zip(("w", "d", "h"), size)) | settings
    known = {"of": None, "stage": 1} if kind == "use" else {k: p.default for k, p in signature(SOLIDS[kind]).parameters.items() if k not in ("self", "x", "y", "z")}
    for key in settings.keys() - known.keys():
        raise ValueError(f'{kind} has no setting "{key}"; it has: {", ".join(known)}')
    if missing := [key for key, default in known.items() if default in (None, Parameter.empty) and key not in settings]:
        raise ValueError(f"{kind} needs {', '.join(missing)}")
    return first, last, kind, place, settings


def put_together(scene, name, stage, at=(0, 0, 0)):
    if name not in shapes:
        raise ValueError(f'no shape "{name}"; there are: {", ".join(sorted(shapes))}')
    for first, last, kind, place, settings in shapes[name]:
        if not first <= stage <= last:
            continue
        place = [a + b for a, b in zip(place, at)]
        if kind == "use":
            put_together(scene, settings["of"], int(settings.get("stage", stage)), place)
        else:
            SOLIDS[kind](scene, *place, **settings)


def scene_of(shape, stage, swap=""):
    """What a shape looks like; swap=blue:gold;stone:white changes its colours."""
    scene = Scene()
    swapped.update(pair.split(":") for pair in swap.split(";") if pair)
    try:
        put_together(scene, shape, stage)
    finally:
        swapped.clear()
    if not scene.points:
        raise ValueError(f'the shape "{shape}" has nothing at stage {stage}')
    return scene


@recipe
def building(of="", stage=1, scale=2.0, size=0, swap="", foot=0.0):
    """A shape at a stage, its colours swapped as `scene_of` says. scale = points a unit; or size = its width.
    The pivot is the hindmost corner of its ground, or so many units (foot) before it on both axes."""
    scene = scene_of(of, stage, swap)
    left, right = min(x for x, _ in scene.points) - 1, max(x for x, _ in scene.points) + 1
    top, bottom = min(y for _, y in scene.points) - 1, max(y for _, y in scene.points) + 1
    if size:
        scale = size / (right - left)
    width, height = round((right - left) * scale), round((bottom - top) * scale)
    x, y = project(foot, foot, 0)
    return Picture(width, height, f'<g transform="scale({scale:.4f}) translate({-left:.2f},{-top:.2f})">{scene.svg()}</g>',
                   pivot=((x - left) * scale, height - (y - top) * scale))
