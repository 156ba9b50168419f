"""Paper dolls three heads tall: people, troops and heroes, made of parts that turn about their joints.

A `figure` line makes one picture a part, `<figure>-<part>.png` with its joint as pivot, and a rig file,
figures/<figure>.rig, one line a part: `<part> <frame> <parent or root> <x> <y> <order> <angle>`. x and y are the
joint, from the parent's joint (root: from the feet), in points, y up; parts with a higher order lie in front; the
angle is how the part hangs at rest, in degrees clockwise. `person` and `portrait` draw the same figures as stills.
What they wear is drawn in art/wardrobe.art.
"""
from math import cos, pi, radians, sin

from .paint import Picture, PictureSet, gradient, recipe, shade
from .wardrobe import dress, pieces

# part: parent, joint in the parent's space (x right, y down), order, angle at rest
JOINTS = {
    "mount": ("root", (0, 0), -3, 0),
    "mount_head": ("mount", (38, -54), -2, 0),
    "cape": ("torso", (0, -2), -1, 0),
    "hair": ("head", (0, 0), 0, 0),
    "leg_left": ("hips", (-12, 15), 1, 0),
    "leg_right": ("hips", (12, 15), 2, 0),
    "hips": ("root", (0, -50), 3, 0),
    "dress": ("hips", (0, -10), 4, 0),
    "arm_left": ("torso", (-29, 3), 5, 12),
    "torso": ("hips", (0, -40), 6, 0),
    "shoulders": ("torso", (0, -2), 7, 0),
    "head": ("torso", (0, -9), 8, 0),
    "mouth": ("head", (0, -4), 8, 0),  # of those who laugh, and not in chains
    "weapon": ("arm_right", (0, 39), 9, 26),
    "arm_right": ("torso", (29, 3), 10, -14),
    "shield": ("arm_left", (-4, 34), 11, -8),
    "front": ("head", (0, 0), 12, 0),  # what lies over a face, see art/emotions.art
}
POSES = {
    "stand": {},
    "walk": {"leg_left": 16, "leg_right": -16, "arm_left": 20, "arm_right": -18},
    "fight": {"leg_left": 12, "leg_right": -14, "arm_right": -82, "weapon": 106, "arm_left": 24, "torso": 3},
    "cheer": {"arm_left": 130, "arm_right": -138, "weapon": 130, "shield": -126},
}

# In which order people put on their pieces, and which of these show only if another setting gives them a colour.
SLOTS = ("cloak", "wear", "head", "face", "whiskers", "cut", "hat", "mantle", "weapon", "crest", "steed")
NEEDS = {"cloak": "cape", "whiskers": "beard", "crest": "shield", "steed": "mount"}
LIFT = 26  # how much higher a rider sits
BUST = ("cape", "hair", "arm_left", "torso", "shoulders", "head", "mouth", "arm_right", "front")  # what a portrait shows

figures = {}  # name -> {part: (svg, box, angle added to that at rest)}
looks = {}  # name -> the settings of its line


def joint_of(part, parts):
    """Where a part is tied: parent, joint, order, angle at rest."""
    parent, (x, y), order, angle = JOINTS[part]
    if "mount" in parts:
        y -= LIFT if part == "hips" else 0
        order = -4 if part == "leg_left" else order
    return parent, (x, y), order, angle + parts[part][2]


@recipe
def figure(name="", wear="tunic", head="man", face="calm", whiskers="full", cut="short", hat="", mantle="", cloak="plain", weapon="",
           crest="kite", steed="horse", skin="#f0c8a0", hair="#5b3a21", beard="", eyes="#6a4526", shadow="#c98a9a", coat="#3c6ea5",
           trim="#e2b04a", legs="#5b4632", boots="#5a3a24", metal="#aab4c2", plume="#c8463c", cape="", shield="", mount="",
           build=1.0, turned=0.0, moves=True, scale=1.0):
    """A paper doll. First its pieces, as art/wardrobe.art names them (face=stern+scar takes two), then their colours: it has a
    beard, cape, shield or mount only if that has a colour. build: how broad. turned: how far it looks to the right.
    moves=no: it is only there for stills."""
    looks[name] = locals()
    figures[name] = parts = dressed(looks[name])
    made = PictureSet()
    if not moves:
        return made
    rig = [f"# {name}: part, frame, parent, joint x y, order, angle at rest"]
    # a parent stands above its children
    for part in sorted(parts, key=lambda p: (depth(p), JOINTS[p][2])):
        svg, (left, top, right, bottom), _ = parts[part]
        frame = f"{name}-{part}.png"
        made.pictures[frame] = Picture((right - left) * scale, (bottom - top) * scale,
                                       f'<g transform="scale({scale:g}) translate({-left:g},{-top:g})">{svg}</g>',
                                       pivot=(-left * scale, bottom * scale))
        parent, (x, y), order, angle = joint_of(part, parts)
        rig.append(f"{part} {frame} {parent} {x * scale:g} {-y * scale:g} {order} {angle}")
    made.files[f"figures/{name}.rig"] = "\n".join(rig) + "\n"
    return made


@recipe
def livery(name="", of="", colour="#2f74d0"):
    """Another figure in the colour of its side (coat, cape, shield and plume), with its face towards the other."""
    look = looks[of]
    worn = dict(coat=colour, plume=shade(colour, 1.25), cape=look["cape"] and shade(colour, .8), shield=look["shield"] and colour, turned=7)
    return figure(**look | worn | {"name": name})


def dressed(look):
    """The parts of whoever looks like that."""
    colours = {key: value for key, value in look.items() if str(value).startswith("#")} | {"cloth": look["cape"] or shade(look["coat"], .8)}
    parts = dress([(slot, look[slot]) for slot in SLOTS if look[NEEDS.get(slot, slot)]], colours, look["build"], look["turned"])
    return {part: (*drawn, pieces["weapon", look["weapon"]].turn if part == "weapon" else 0) for part, drawn in parts.items()}


def depth(part):
    parent = JOINTS[part][0]
    return 0 if parent == "root" else 1 + depth(parent)


def place_of(part, parts, pose):
    """Where a part goes: the transforms from the root down."""
    parent, (x, y), _, angle = joint_of(part, parts)
    own = f"translate({x},{y}) rotate({pose.get(part, angle)})"
    return own if parent == "root" else place_of(parent, parts, pose) + " " + own


def walking(frame, frames):
    """A step of a walk: arms and legs swing against each other."""
    swing = 22 * sin(2 * pi * (frame - 1) / frames)
    return {"leg_left": swing, "leg_right": -swing, "arm_left": 12 - swing * .7, "arm_right": -14 + swing * .7, "head": swing * .1}


def still(name, pose="stand", only=JOINTS):
    if name not in figures:
        raise ValueError(f'no figure "{name}"; there are: {", ".join(sorted(figures))}')
    turns = pose if isinstance(pose, dict) else POSES.get(pose)
    if turns is None:
        raise ValueError(f'no pose "{pose}"; there are: {", ".join(POSES)}')
    parts = sorted((p for p in figures[name] if p in only), key=lambda p: joint_of(p, figures[name])[2])
    return "".join(f'<g transform="{place_of(p, figures[name], turns)}">{figures[name][p][0]}</g>' for p in parts)


def extent(name, pose):
    """How far a figure reaches from its feet: left, top, right, bottom."""
    xs, ys = [-42, 42], [10]
    for part, (_, (left, top, right, bottom), _) in figures[name].items():
        for x, y in ((left, top), (right, top), (left, bottom), (right, bottom)):
            joint = part
            while joint != "root":
                parent, (jx, jy), _, angle = joint_of(joint, figures[name])
                turn = radians(POSES[pose].get(joint, angle))
                x, y = jx + x * cos(turn) - y * sin(turn), jy + x * sin(turn) + y * cos(turn)
                joint = parent
            xs.append(x)
            ys.append(y)
    return min(xs), min(ys), max(xs), max(ys)


@recipe
def person(of="", pose="stand", size=200, shadow=True, flip=False, frame=0, frames=8):
    """A figure as one still picture, `size` high. pose: stand, walk, fight, cheer; or a frame of a walk. Its pivot lies
    between the feet."""
    body = still(of, walking(frame, frames) if frame else pose)
    left, top, right, bottom = extent(of, "walk" if frame else pose)
    if flip:
        left, right = -right, -left
    ground = '<ellipse cx="0" cy="0" rx="42" ry="10" fill="#0b1622" opacity=".28"/>' if shadow else ""
    s = size / (bottom - top)
    return Picture(round((right - left) * s), size, f'<g transform="scale({s:.4f}) translate({-left:.1f},{-top:.1f}){" scale(-1,1)" if flip else ""}">{ground}{body}</g>',
                   pivot=(-left * s, bottom * s))


@recipe
def portrait(of="", size=100, ground="", zoom=1.0, face="", corner=.12):
    """A figure's head and shoulders, cut to a rounded square (corner=.5: a disc). ground: a colour behind it, or none. face: another than its own."""
    if face and of in looks:
        figures[f"{of} {face}"] = dressed(looks[of] | {"face": face})
        of = f"{of} {face}"
    s = size / 112 * zoom
    back = ""
    if ground:
        back = f'<defs>{gradient("back", (shade(ground, 1.25), shade(ground, .62)))}</defs><rect width="{size}" height="{size}" fill="url(#back)"/>'
    svg = (f'<defs><clipPath id="cut"><rect width="{size}" height="{size}" rx="{size * corner:g}"/></clipPath></defs><g clip-path="url(#cut)">{back}'
           f'<g transform="translate({size / 2:g},{size * .62:g}) scale({s:.4f}) translate(0,{122 + (LIFT if "mount" in figures.get(of, ()) else 0)})">{still(of, only=BUST)}</g></g>')
    return Picture(size, size, svg)
