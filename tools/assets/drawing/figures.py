"""Paper dolls three heads tall: people, troops, heroes and monsters, made of parts that turn about their joints.

A `figure` line makes one picture a part, `<figure>-<part>.png` with its joint as pivot, and a rig file,
figures/<figure>.rig, one line a part: `<part> <frame> <parent or root> <x> <y> <order> <angle>`. x and y are the
joint, from the parent's joint (root: from the feet), in points, y up; parts with a higher order lie in front; the
angle is how the part hangs at rest, in degrees clockwise. `person` and `portrait` draw the same figures as stills.
"""
from math import cos, pi, radians, sin

from .paint import Picture, PictureSet, gradient, recipe, shade

INK = "#1a2230"
STEEL = "#dfe6ee"

# part: parent, joint in the parent's space (x right, y down), order, angle at rest
JOINTS = {
    "mount": ("root", (0, 0), -2, 0),
    "mount_head": ("mount", (38, -54), -1, 0),
    "cape": ("torso", (0, -2), 0, 0),
    "leg_left": ("hips", (-12, 15), 1, 0),
    "leg_right": ("hips", (12, 15), 2, 0),
    "hips": ("root", (0, -50), 3, 0),
    "dress": ("hips", (0, -10), 4, 0),
    "arm_left": ("torso", (-29, 3), 5, 12),
    "torso": ("hips", (0, -40), 6, 0),
    "shoulders": ("torso", (0, -2), 7, 0),
    "head": ("torso", (0, -9), 8, 0),
    "weapon": ("arm_right", (0, 39), 9, 8),
    "arm_right": ("torso", (29, 3), 10, -14),
    "shield": ("arm_left", (-4, 34), 11, -8),
}
POSES = {
    "stand": {},
    "walk": {"leg_left": 16, "leg_right": -16, "arm_left": 20, "arm_right": -18},
    "fight": {"leg_left": 12, "leg_right": -14, "arm_right": -82, "weapon": 112, "arm_left": 24, "torso": 3},
    "cheer": {"arm_left": 150, "arm_right": -150, "weapon": 150},
}

LIFT = 26  # how much higher a rider sits

figures = {}  # name -> {part: (svg, box)}


def joint_of(part, parts):
    """Where a part is tied: parent, joint, order, angle at rest."""
    parent, (x, y), order, angle = JOINTS[part]
    if "mount" in parts:
        y -= LIFT if part == "hips" else 0
        order = -3 if part == "leg_left" else order
    return parent, (x, y), order, angle


def beast(steed, colour):
    """What makes another animal of a horse: what stands behind its body, and its own head."""
    eye = thin("M25 -34 L25 -31", INK, 4.6)
    neck = path("M-12 10 C-6 -10 0 -24 8 -40 L26 -36 C28 -20 22 0 10 22 C2 26 -8 22 -12 10Z", colour)
    skull = path("M6 -38 C12 -52 30 -48 36 -40 L54 -34 C58 -24 52 -18 42 -19 L20 -18 C10 -20 6 -28 6 -38Z", colour)
    beasts = {
        "camel": (path("M-54 -56 C-54 -100 -22 -100 -18 -62Z", colour), neck + path("M10 -42 L4 -54 L18 -46Z", colour) + skull + eye + thin("M42 -25 L54 -26", INK, 2)),
        "griffin": (path("M-10 -62 C-24 -108 -58 -122 -88 -116 L-74 -104 L-88 -96 L-70 -88 L-80 -76 L-58 -72 L-46 -58Z", "#ffffff"),
                    neck + path("M4 -30 L-8 -44 L6 -42 L2 -56 C20 -52 36 -50 38 -36 L34 -16 L22 -6 L18 -16 L8 -10Z", "#ffffff")
                    + path("M36 -40 C54 -40 60 -26 54 -14 C48 -22 42 -22 34 -20Z", "#f2c14e") + eye),
        "dragon": (path("M-10 -62 L-40 -120 L-90 -106 C-74 -100 -72 -92 -78 -80 C-62 -82 -54 -72 -50 -58Z", shade(colour, 1.35)) + thin("M-40 -120 L-76 -82 M-40 -120 L-48 -62", INK, 2),
                   path("M6 -36 L-12 -32 L0 -22 L-16 -14 L-6 -6 L-20 4 L-8 10Z M12 -44 L-4 -58 L22 -47Z", "#efe4c8") + neck + skull
                   + path("M36 -19 l3 7 l4 -7 l3 6 l3 -7Z", "#ffffff", 'stroke-width="1.5"') + thin("M25 -35 L28 -33", "#ffe27a", 5)),
    }
    if steed not in beasts:
        raise ValueError(f'no steed "{steed}"; there are: horse, {", ".join(beasts)}')
    return beasts[steed]


def horse(colour, cloth, trim, steed):
    """A horse from its side; its rider looks at us."""
    dark, mane = shade(colour, .72), shade(colour, .45)
    leg = lambda x, fill: path(f"M{x - 7} -34 L{x + 7} -34 L{x + 5} -7 L{x - 5} -7Z", fill) + path(f"M{x - 6} -9 L{x + 6} -9 L{x + 8} 0 L{x - 7} 0Z", mane)
    tail = path("M-48 -62 C-68 -62 -72 -34 -64 -14 C-56 -22 -52 -40 -42 -50Z", mane)
    body = (leg(-30, dark) + leg(26, dark) + tail + leg(-42, colour) + leg(38, colour)
            + path("M-50 -62 C-56 -34 -46 -26 -24 -27 C0 -21 24 -22 42 -29 C54 -36 52 -56 44 -68 C20 -62 -22 -72 -50 -62Z", colour)
            + soft("M-52 -46 C-30 -36 20 -36 50 -46 C50 -36 46 -31 40 -28 C20 -22 0 -22 -24 -27 C-42 -26 -50 -32 -52 -46Z")
            + path("M-24 -68 L18 -66 L16 -34 L-22 -35Z", cloth) + thin("M-21 -39 L15 -38", trim, 3.6))
    head = (path("M-12 10 C-6 -10 0 -24 8 -40 L26 -36 C28 -20 22 0 10 22 C2 26 -8 22 -12 10Z", colour) + path("M12 -42 L12 -56 L22 -44Z", colour)
            + path("M6 -38 C12 -50 28 -46 34 -36 L50 -22 C56 -14 48 -4 38 -8 L20 -16 C10 -18 6 -28 6 -38Z", colour) + path("M40 -29 L50 -22 C56 -14 48 -4 38 -8 L33 -10Z", shade(colour, 1.35))
            + path("M14 -48 C-4 -44 -16 -22 -18 6 C-14 12 -8 12 -5 8 C-4 -12 4 -28 18 -40Z", mane) + thin("M24 -33 L24 -30", INK, 4.6) + thin("M46 -17 L46.5 -16.5", INK, 3) + thin("M30 -37 L28 -13", trim, 3))
    if steed != "horse":
        behind, head = beast(steed, colour)
        return {"mount": (behind + body, (-94, -126, 58, 4)), "mount_head": (head, (-24, -62, 62, 30))}
    return {"mount": (body, (-74, -76, 58, 4)), "mount_head": (head, (-24, -62, 60, 30))}


def path(d, fill, more=""):
    return f'<path d="{d}" fill="{fill}" {more}/>'


def thin(d, colour=INK, width=2.5):
    return path(d, "none", f'stroke="{colour}" stroke-width="{width}"')


def soft(d, colour="#0b1622", strength=.16):
    return path(d, colour, f'stroke="none" opacity="{strength}"')


def weapon(kind, trim):
    """Drawn about the hand that holds it. Returns its shape and its box."""
    wood = "#6b4a2b"
    shapes = {
        "sword": (path("M-3.8 -6 L-4.4 -74 L0 -86 L4.4 -74 L3.8 -6Z", STEEL) + thin("M0 -72 L0 -10", "#aab6c4", 1.8)
                  + path("M-13 -8 L13 -8 L13 -2 L-13 -2Z", trim) + path("M-3 -2 L3 -2 L3 11 L-3 11Z", "#5b3a21")
                  + f'<circle cx="0" cy="13" r="4" fill="{trim}"/>', (-16, -90, 16, 20)),
        "staff": (path("M-3 -104 L3 -104 L3 44 L-3 44Z", wood) + thin("M-7 -100 C-16 -112 -14 -126 0 -126 M7 -100 C16 -112 14 -126 0 -126", INK, 6)
                  + thin("M-7 -100 C-16 -112 -14 -126 0 -126 M7 -100 C16 -112 14 -126 0 -126", trim, 3)
                  + '<circle cx="0" cy="-111" r="10" fill="#5aa9e6"/><circle cx="-3" cy="-114" r="3" fill="#fff" stroke="none"/>', (-18, -132, 18, 48)),
        "spear": (path("M-2.6 -96 L2.6 -96 L2.6 46 L-2.6 46Z", wood) + path("M0 -126 L9 -102 L0 -92 L-9 -102Z", STEEL), (-13, -130, 13, 50)),
        "pike": (path("M-2.6 -96 L2.6 -96 L2.6 46 L-2.6 46Z", wood) + path("M0 -128 L6 -100 C22 -108 24 -90 20 -82 C14 -90 8 -90 4 -88 L-8 -94Z", STEEL), (-13, -132, 27, 50)),
        "bow": (thin("M-4 -58 C30 -38 30 38 -4 58", INK, 8) + thin("M-4 -58 C30 -38 30 38 -4 58", "#a8743f", 4) + thin("M-4 -58 L-4 58", "#eef2f6", 1.5), (-10, -64, 28, 64)),
        "firebow": (thin("M-4 -58 C30 -38 30 38 -4 58", INK, 8) + thin("M-4 -58 C30 -38 30 38 -4 58", "#d9412f", 4) + thin("M-4 -58 L-4 58", "#eef2f6", 1.5)
                    + thin("M-4 0 L38 0", wood, 3) + path("M42 -24 C52 -12 52 -2 46 5 L36 5 C30 -4 39 -10 42 -24Z", "#ff9a3c", 'stroke-width="2"'), (-10, -64, 54, 64)),
        "crossbow": (thin("M-26 -36 L0 -20 L26 -36", "#eef2f6", 1.5) + path("M-4 -54 L4 -54 L5 18 L-5 18Z", wood) + thin("M-27 -36 C-14 -56 14 -56 27 -36", INK, 8)
                     + thin("M-27 -36 C-14 -56 14 -56 27 -36", STEEL, 4) + path("M0 -70 L5 -56 L-5 -56Z", STEEL, 'stroke-width="2"'), (-33, -74, 33, 22)),
        "sling": (thin("M0 0 C4 -20 10 -36 14 -50 M0 0 C12 -14 22 -30 28 -44", "#c9a36a", 2.6) + path("M10 -50 C14 -70 38 -62 31 -42Z", wood)
                  + '<circle cx="21" cy="-50" r="6" fill="#a59c94"/>', (-6, -70, 40, 6)),
        "fan": (path("M0 4 L-27 -26 C-13 -42 13 -42 27 -26Z", "#e88bb0") + thin("M0 4 L-12 -32 M0 4 L0 -35 M0 4 L12 -32", "#b05a80", 1.6), (-31, -42, 31, 9)),
        "axe": (path("M-3 -62 L3 -62 L3 26 L-3 26Z", wood) + path("M3 -60 C18 -70 28 -60 28 -46 C24 -34 14 -32 3 -38Z", STEEL)
                + path("M-3 -58 L-14 -52 L-3 -44Z", STEEL), (-18, -72, 32, 30)),
        "hammer": (path("M-3 -56 L3 -56 L3 24 L-3 24Z", wood) + path("M-18 -72 L18 -72 L18 -50 L-18 -50Z", "#8d99a6") + soft("M0 -72 L18 -72 L18 -50 L0 -50Z"), (-22, -76, 22, 28)),
        "mace": (path("M-3 -48 L3 -48 L3 22 L-3 22Z", wood) + path("M0 -76 L6 -66 L16 -68 L13 -57 L18 -48 L7 -46 L0 -38 L-7 -46 L-18 -48 L-13 -57 L-16 -68 L-6 -66Z", "#9aa6b4"), (-22, -80, 22, 26)),
        "club": (path("M-4 20 L-5 -10 L-11 -52 C-10 -66 10 -66 11 -52 L5 -10 L4 20Z", wood) + thin("M-4 -50 L-2 -46 M4 -40 L6 -36 M-3 -28 L0 -25", "#3f2a16"), (-16, -66, 16, 24)),
        "torch": (path("M-4 -26 L4 -26 L2.5 26 L-2.5 26Z", wood) + path("M0 -62 C12 -48 14 -38 8 -28 L-8 -28 C-15 -40 -4 -46 0 -62Z", "#ff9a3c")
                  + path("M0 -48 C6 -40 6 -34 3 -29 L-3 -29 C-7 -36 -2 -40 0 -48Z", "#ffe27a", 'stroke="none"'), (-16, -66, 16, 30)),
        "pick": (path("M-3 -54 L3 -54 L3 28 L-3 28Z", wood) + path("M-30 -42 C-16 -62 16 -62 30 -42 C16 -52 -16 -52 -30 -42Z", "#8d99a6"), (-34, -62, 34, 32)),
        "banner": (path("M-2.6 -118 L2.6 -118 L2.6 44 L-2.6 44Z", wood) + path("M2 -116 C16 -122 26 -108 42 -114 L42 -80 C26 -74 16 -88 2 -82Z", "#a83236")
                   + f'<circle cx="22" cy="-98" r="7" fill="{trim}"/>', (-8, -124, 46, 48)),
        "book": (path("M-15 -16 C-8 -20 -3 -19 0 -15 C3 -19 8 -20 15 -16 L15 7 C8 3 3 4 0 8 C-3 4 -8 3 -15 7Z", "#f6ecd2") + thin("M0 -15 L0 8 M-11 -11 L-4 -11 M-11 -5 L-4 -5 M4 -11 L11 -11 M4 -5 L11 -5", "#8a6a3a", 1.6), (-19, -22, 19, 12)),
    }
    if kind not in shapes:
        raise ValueError(f'no weapon "{kind}"; there are: {", ".join(shapes)}')
    return shapes[kind]


def head(o):
    """The head stands on the neck; its joint is the neck."""
    skin, hair, trim = o["skin"], o["hair"], o["trim"]
    hat, face = o["hat"], o["face"]
    h = ""
    if o["longhair"]:
        h += path("M-34 -44 C-43 -4 -38 22 -31 27 C-20 32 -14 26 -12 18 L12 18 C14 26 20 32 31 27 C38 22 43 -4 34 -44Z", hair)
    if face == "goblin":
        h += path("M-24 -34 L-52 -48 L-28 -16Z M24 -34 L52 -48 L28 -16Z", skin)
    h += f'<ellipse cx="0" cy="-27" rx="30" ry="29" fill="{skin}"/>'
    h += soft("M8 -55 C34 -48 36 -8 10 1 C24 -10 26 -42 8 -55Z", "#5a2a10", .14)
    if face == "skull":
        h += (path("M-20 -30 C-20 -40 -5 -40 -5 -29 C-6 -20 -19 -20 -20 -30Z M20 -30 C20 -40 5 -40 5 -29 C6 -20 19 -20 20 -30Z", INK)
              + path("M0 -20 L-4 -13 L4 -13Z", INK) + thin("M-13 -6 L13 -6 M-8 -10 L-8 -2 M0 -10 L0 -2 M8 -10 L8 -2", INK, 2))
        h += '<circle cx="-12" cy="-30" r="2.6" fill="#ff6a4a" stroke="none"/><circle cx="12" cy="-30" r="2.6" fill="#ff6a4a" stroke="none"/>'
    else:
        if face in ("orc", "goblin"):
            h += path("M-20 -33 L-6 -28 L-8 -22 L-18 -24Z M20 -33 L6 -28 L8 -22 L18 -24Z", "#ffe27a", 'stroke-width="2"')
            h += '<circle cx="-12" cy="-26" r="2.6" fill="#7a1f1f" stroke="none"/><circle cx="12" cy="-26" r="2.6" fill="#7a1f1f" stroke="none"/>'
            h += thin("M-23 -38 L-5 -31 M23 -38 L5 -31", INK, 3.4) + thin("M-12 -9 C-4 -13 4 -13 12 -9", INK, 2.6)
            h += path("M-12 -9 L-10 -19 L-6 -10Z M12 -9 L10 -19 L6 -10Z", "#fff6dc", 'stroke-width="1.6"')
        else:
            h += thin("M-12 -26 L-12 -19 M12 -26 L12 -19", INK, 5.5)
            h += '<circle cx="-11" cy="-26" r="1.5" fill="#fff" stroke="none"/><circle cx="13" cy="-26" r="1.5" fill="#fff" stroke="none"/>'
            h += thin("M-19 -36 C-16 -39 -11 -39 -8 -37 M19 -36 C16 -39 11 -39 8 -37", shade(hair, .7), 2.8) + thin("M-6 -10 C-2 -7 2 -7 6 -10", INK, 2.4)
            h += '<circle cx="-20" cy="-15" r="5" fill="#e88b78" opacity=".45" stroke="none"/><circle cx="20" cy="-15" r="5" fill="#e88b78" opacity=".45" stroke="none"/>'
            if o["longhair"]:
                h += thin("M-17 -27 L-20 -30 M17 -27 L20 -30", INK, 2)
    beard = o["beard"]
    if beard:
        h += (path("M-29 -24 C-28 2 -12 16 0 20 C12 16 28 2 29 -24 C20 -12 10 -14 0 -14 C-10 -14 -20 -12 -29 -24Z", beard)
              + soft("M6 -13 C16 -13 24 -16 29 -24 C28 2 14 15 2 19 C14 8 16 -4 6 -13Z") + thin("M-6 -6 C-2 -4 2 -4 6 -6", shade(beard, .45), 2.4))
    if hat not in ("helm", "horns", "hood", "bald", "great") and face != "skull":
        h += path("M-31 -30 C-36 -64 -14 -66 0 -64 C14 -66 36 -64 31 -30 C24 -42 14 -48 -4 -46 C-18 -46 -26 -42 -31 -30Z", hair)
        h += soft("M-22 -48 C-18 -58 -8 -61 2 -60 C-8 -57 -15 -53 -18 -46Z", "#fff", .25)
    metal = o["metal"]
    crowns = {
        "crown": path("M-26 -50 L-31 -78 L-14 -66 L0 -84 L14 -66 L31 -78 L26 -50 C10 -56 -10 -56 -26 -50Z", "#f2c14e") + soft("M4 -54 L14 -66 L31 -78 L26 -50 C18 -53 10 -54 4 -54Z", "#7a4a00", .25)
                 + '<circle cx="0" cy="-63" r="4.4" fill="#d9412f"/><circle cx="-17" cy="-59" r="2.6" fill="#5aa9e6" stroke-width="1.5"/><circle cx="17" cy="-59" r="2.6" fill="#5aa9e6" stroke-width="1.5"/>',
        "tiara": path("M-22 -54 L-10 -60 L0 -73 L10 -60 L22 -54 C10 -58 -10 -58 -22 -54Z", "#f2c14e") + '<circle cx="0" cy="-62" r="3.8" fill="#5aa9e6"/>',
        "helm": path("M-33 -22 C-38 -70 38 -70 33 -22 L22 -20 C22 -36 -22 -36 -22 -20Z", metal) + soft("M6 -57 C30 -54 36 -36 33 -22 L22 -20 C22 -28 18 -32 12 -33 C18 -42 14 -52 6 -57Z")
                + soft("M-26 -36 C-26 -48 -18 -55 -10 -56 C-18 -50 -21 -42 -20 -35Z", "#fff", .4)
                + path("M-4 -66 L4 -66 L3 -30 L-3 -30Z", trim) + path("M0 -62 C-4 -90 22 -94 34 -74 C22 -78 10 -74 4 -62Z", o["plume"]),
        "great": path("M-33 -2 L-33 -38 C-30 -66 30 -66 33 -38 L33 -2 C14 6 -14 6 -33 -2Z", metal) + path("M-25 -31 L-4 -27 L-4 -22 L-25 -24Z M25 -31 L4 -27 L4 -22 L25 -24Z", INK)
                 + thin("M0 -60 L0 0", trim, 3.4) + thin("M8 -12 L20 -14 M8 -6 L19 -8", INK, 1.8) + soft("M4 -60 C24 -58 33 -50 33 -38 L33 -2 C24 2 14 4 4 4Z")
                 + path("M0 -60 C-4 -88 22 -92 34 -72 C22 -76 10 -72 4 -60Z", o["plume"]),
        "horns": path("M-30 -42 C-52 -46 -52 -66 -46 -78 C-42 -64 -34 -58 -24 -56Z M30 -42 C52 -46 52 -66 46 -78 C42 -64 34 -58 24 -56Z", "#efe4c8")
                 + path("M-32 -28 C-36 -70 36 -70 32 -28 C14 -36 -14 -36 -32 -28Z", metal) + thin("M-32 -30 C-14 -38 14 -38 32 -30", trim, 4) + soft("M6 -58 C28 -55 34 -42 32 -28 C26 -31 20 -33 14 -34 C18 -44 14 -52 6 -58Z"),
        "hood": path("M-37 -2 C-46 -50 -26 -66 4 -80 C2 -70 8 -66 14 -62 C40 -50 42 -26 37 -2 C34 -4 31 -8 30 -14 C30 -40 16 -47 0 -47 C-16 -47 -30 -40 -30 -14 C-31 -8 -34 -4 -37 -2Z", o["cape"] or o["coat"])
                + soft("M14 -62 C40 -50 42 -26 37 -2 C34 -4 31 -8 30 -14 C30 -34 24 -42 14 -45Z"),
        "wizard": path("M-46 -48 C-20 -60 20 -60 46 -48 C20 -38 -20 -38 -46 -48Z", o["coat"]) + path("M-26 -52 C-16 -84 -4 -108 22 -116 C14 -96 22 -74 26 -52 C10 -58 -10 -58 -26 -52Z", o["coat"])
                  + path("M-26 -52 C-10 -58 10 -58 26 -52 L25 -60 C10 -66 -10 -66 -24 -60Z", trim) + soft("M8 -57 C6 -80 10 -100 22 -116 C14 -96 22 -74 26 -52 C20 -55 14 -56 8 -57Z"),
        "cap": path("M-33 -36 C-36 -68 30 -72 33 -38 C14 -46 -14 -46 -33 -36Z", o["coat"]) + path("M-35 -34 C-14 -44 14 -44 35 -36 L33 -43 C14 -52 -14 -52 -33 -42Z", trim) + path("M24 -48 C36 -68 44 -72 54 -74 C50 -60 42 -50 28 -44Z", o["plume"]),
        "turban": path("M-35 -34 C-46 -64 -10 -76 0 -72 C14 -76 46 -62 35 -34 C14 -44 -14 -44 -35 -34Z", o["cape"] or "#efe9dc") + thin("M-34 -40 C-10 -44 14 -52 26 -66 M-30 -52 C-16 -52 0 -58 10 -70", shade(o["cape"] if o["cape"].startswith("#") else "#efe9dc", .7), 2)
                  + f'<circle cx="0" cy="-53" r="5" fill="{trim}"/>',
        "band": path("M-32 -36 C-14 -46 14 -46 32 -36 L32 -43 C14 -53 -14 -53 -32 -43Z", o["plume"]),
        "bald": "", "none": "",
    }
    if hat not in crowns:
        raise ValueError(f'no hat "{hat}"; there are: {", ".join(crowns)}')
    if hat == "hood":
        h += path("M-29 -30 C-24 -54 24 -54 29 -30 C18 -42 4 -44 -6 -38 C-14 -42 -24 -38 -29 -30Z", hair)
    return h + crowns[hat], (-58, -120, 58, 34)


def dress_up(o):
    """All parts of a figure: their shapes, drawn about their joints, and their boxes."""
    skin, coat, trim, legs = o["skin"], o["coat"], o["trim"], o["legs"]
    boots = o["boots"] or shade(legs, .6)
    parts = horse(o["mount"], o["cape"] or shade(coat, .8), trim, o["steed"]) if o["mount"] else {}
    if o["cape"]:
        cape = (path("M-24 0 C-46 40 -42 74 -50 88 C-20 96 20 96 50 88 C42 74 46 40 24 0Z", o["cape"])
                + soft("M-30 58 C-32 72 -34 82 -38 90 L-20 92 C-20 78 -22 68 -22 54Z M30 58 C32 72 34 82 38 90 L20 92 C20 78 22 68 22 54Z"))
        parts["cape"] = (f'<g transform="scale(.9,.56)">{cape}</g>', (-50, -4, 50, 56)) if o["mount"] else (cape, (-54, -4, 54, 97))
    leg = path("M-9 -2 L9 -2 L8 28 L14 34 L-9 34Z", legs) + path("M-10 20 L9 20 L14 34 L-10 34Z", boots) + soft("M3 -2 L9 -2 L8 20 L3 20Z")
    parts["leg_left"] = parts["leg_right"] = (leg, (-14, -6, 18, 38))
    parts["hips"] = (path("M-23 -4 L23 -4 L22 17 C8 23 -8 23 -22 17Z", legs), (-27, -8, 27, 26))
    if o["dress"]:
        parts["dress"] = (path("M-22 -6 L22 -6 C30 24 40 44 42 56 C16 64 -16 64 -42 56 C-40 44 -30 24 -22 -6Z", coat)
                          + soft("M8 -6 L22 -6 C30 24 40 44 42 56 C34 59 26 60 18 61 C20 40 16 16 8 -6Z") + thin("M-10 10 C-13 26 -17 38 -18 46 M4 12 C4 28 4 38 4 46", shade(coat, .78), 2)
                          + path("M-40 46 C-14 54 14 54 40 46 L42 56 C16 64 -16 64 -42 56Z", trim), (-46, -10, 46, 66))
    sleeve = coat
    arm = (path("M-8 -6 C-12 10 -10 24 -8 30 L8 30 C10 20 10 6 8 -6 C4 -10 -4 -10 -8 -6Z", sleeve) + soft("M2 -8 C10 0 10 18 8 30 L3 30 C5 18 5 4 2 -8Z")
           + path("M-9 23 L9 23 L9 31 L-9 31Z", trim) + f'<circle cx="0" cy="38" r="8.5" fill="{skin}"/>')
    parts["arm_left"] = parts["arm_right"] = (arm, (-14, -12, 14, 50))
    torso = path("M-26 -4 C-30 18 -27 34 -24 46 L24 46 C27 34 30 18 26 -4 C12 -12 -12 -12 -26 -4Z", coat) + soft("M10 -9 C16 -8 22 -6 26 -4 C30 18 27 34 24 46 L12 46 C17 28 17 8 10 -9Z")
    if o["armor"]:
        torso += (path("M-20 4 C-8 12 8 12 20 4 L18 28 C8 34 -8 34 -18 28Z", shade(coat, 1.35)) + soft("M-16 8 C-12 10 -8 11 -5 11 L-6 26 C-10 26 -13 25 -15 24Z", "#fff", .3)
                  + thin("M0 9 L0 32", shade(coat, .7)))
    else:
        torso += thin("M-8 -8 L0 6 L8 -8", INK, 2.6) + thin("M0 6 L0 30", shade(coat, .6), 2)
    torso += path("M-25 29 L25 29 L24 39 L-24 39Z", shade(legs, .7)) + f'<rect x="-7" y="27" width="14" height="14" rx="3" fill="{trim}"/>'
    parts["torso"] = (torso, (-32, -14, 32, 50))
    if o["shoulders"]:
        parts["shoulders"] = ("".join(path(f"M{x - 15} 10 C{x - 17} -11 {x + 17} -11 {x + 15} 10Z", shade(coat, 1.3)) + soft(f"M{x - 10} 5 C{x - 11} -4 {x - 4} -6 {x} -6 C{x - 4} -3 {x - 6} 1 {x - 6} 5Z", "#fff", .4)
                                      for x in (-29, 29)), (-50, -10, 50, 14))
    parts["head"] = head(o)
    if o["weapon"]:
        parts["weapon"] = weapon(o["weapon"], trim)
    if o["shield"]:
        colour = o["shield"]
        parts["shield"] = (path("M-22 -26 L22 -26 C24 6 10 20 0 26 C-10 20 -24 6 -22 -26Z", colour) + soft("M0 -26 L22 -26 C24 6 10 20 0 26Z") + thin("M0 -22 L0 20 M-16 -8 L16 -8", trim, 5)
                           + thin("M-22 -26 L22 -26 C24 6 10 20 0 26 C-10 20 -24 6 -22 -26Z", STEEL, 1.2), (-27, -31, 27, 31))
    return parts


def ink(svg):
    return f'<g stroke="{INK}" stroke-width="3" stroke-linejoin="round" stroke-linecap="round">{svg}</g>'


@recipe
def figure(name="", coat="#3c6ea5", trim="#e2b04a", legs="#5b4632", boots="", skin="#f0c8a0", hair="#5b3a21", longhair=False,
           beard="", face="human", hat="none", metal="#aab4c2", plume="#c8463c", cape="", dress=False, armor=False,
           shoulders=False, weapon="", shield="", mount="", steed="horse", scale=1.0):
    """A paper doll. Colours: coat trim legs boots skin hair beard metal plume cape shield mount (a horse, or the steed: camel, griffin, dragon). face: human, orc, goblin, skull."""
    figures[name] = parts = dress_up({k: v for k, v in locals().items()})
    made = PictureSet()
    rig = [f"# {name}: part, frame, parent, joint x y, order, angle at rest"]
    # a parent stands above its children
    for part in sorted(parts, key=lambda p: (depth(p), JOINTS[p][2])):
        svg, (left, top, right, bottom) = parts[part]
        frame = f"{name}-{part}.png"
        made.pictures[frame] = Picture((right - left) * scale, (bottom - top) * scale,
                                       f'<g transform="scale({scale:g}) translate({-left},{-top})">{ink(svg)}</g>',
                                       pivot=(-left * scale, bottom * scale))
        parent, (x, y), order, angle = joint_of(part, parts)
        rig.append(f"{part} {frame} {parent} {x * scale:g} {-y * scale:g} {order} {angle}")
    made.files[f"figures/{name}.rig"] = "\n".join(rig) + "\n"
    return made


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


def still(name, pose="stand", without=()):
    if name not in figures:
        raise ValueError(f'no figure "{name}"; there are: {", ".join(sorted(figures))}')
    turns = pose if isinstance(pose, dict) else POSES.get(pose)
    if turns is None:
        raise ValueError(f'no pose "{pose}"; there are: {", ".join(POSES)}')
    parts = sorted((p for p in figures[name] if p not in without), key=lambda p: JOINTS[p][2])
    return "".join(f'<g transform="{place_of(p, figures[name], turns)}">{ink(figures[name][p][0])}</g>' for p in parts)


def extent(name, pose):
    """How far a figure reaches from its feet: left, top, right, bottom."""
    xs, ys = [-42, 42], [10]
    for part, (_, (left, top, right, bottom)) in figures[name].items():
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
def portrait(of="", size=100, ground="", zoom=1.0):
    """A figure's head and shoulders, cut to a rounded square. ground: a colour behind it, or none."""
    s = size / 112 * zoom
    back = ""
    if ground:
        back = f'<defs>{gradient("back", (shade(ground, 1.25), shade(ground, .62)))}</defs><rect width="{size}" height="{size}" fill="url(#back)"/>'
    svg = (f'<defs><clipPath id="cut"><rect width="{size}" height="{size}" rx="{size * .12:g}"/></clipPath></defs><g clip-path="url(#cut)">{back}'
           f'<g transform="translate({size / 2:g},{size * .62:g}) scale({s:.4f}) translate(0,{122 + (LIFT if "mount" in figures.get(of, ()) else 0)})">{still(of, without=("weapon", "shield", "mount_head"))}</g></g>')
    return Picture(size, size, svg)
