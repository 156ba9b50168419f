"""Animations: parts that move about each other, in files *.anim in assets/animations. Most names need one line,

    <name>  <template> [<setting>=<value> ...] [+ <template> ...] [| <template> ...]

with the templates of motions.py. What stands after + moves along with the rest; what stands after | is a further
movement, which shows only its own parts. Settings of every template: size=80 or size=300x60, at=10,-5 (from the
middle) and movements=open,close, new names for the template's movements in their order. The movement "An_Move" also
serves "An_Move_02" until there is one of that name. Braces stand for several lines, as in x{01..08}. What needs
more is written out:

    animation gaoshipai 120x140
        part board board.png y=-10             more settings: x y of=<part> turn scale alpha colour order add=yes
        part paper paper.png of=board y=12
        movement Animation1 2 loop             its name, seconds, and loop or once
            paper turn 0:-3 1:3 2:-3           a part, what changes (x y turn scale scalex scaley alpha), second:value
            board scale 0:1 0.4:1.1 over       the way between: smooth, linear, in, out, over, bounce or spring

x grows to the right, y upwards, turns are clockwise. A track adds to the part's place and turn and multiplies the rest.

What the game loads is animations/<name>.anim, one word list a line; the game's Animation.cpp reads it.
"""
import motions
from lines import expand, lines_of, setting
from motions import MOTIONS, Animation

WHAT = ("x", "y", "turn", "scale", "scalex", "scaley", "alpha")
EASES = ("smooth", "linear", "in", "out", "over", "bounce", "spring")


def build(source, out, report):
    motions.figures = read_figures(out)
    sheets = sheets_of_pictures(out)
    made = {}
    for file in sorted((source / "animations").glob("*.anim")):
        for name, animation, size, number in read(file, report):
            if name in made:
                report.error(file, number, f"{name} is made twice, first in {made[name]}")
                continue
            made[name] = f"{file.name}:{number}"
            write(name, animation, size, sheets, report, made[name])
    for name in motions.figures:
        figure = Animation()
        MOTIONS["figure"](figure, name)
        write(f"figures/{name}", scaled(figure, 1.9, 1.9, 0, 0), (190, 190), sheets, report, name)  # as they are drawn


def read_figures(out):
    """figures/<name>.rig -> name -> its parts, parents first"""
    figures = {}
    for file in sorted((out / "figures").glob("*.rig")):
        parts = figures[file.stem] = []
        for _, _, (part, frame, parent, x, y, order, angle) in lines_of(file):
            parts.append((part, frame, parent, float(x), float(y), int(order), float(angle)))
    return figures


def sheets_of_pictures(out):
    return {line.split()[0]: file.stem for file in (out / "atlas").glob("*.atlas")
            for line in file.read_text().splitlines() if not line.startswith("sheet ")}


# --- Reading

def read(file, report):
    """Yields each animation of a file: its name, parts and movements, size and line number."""
    written = None  # the animation whose indented lines follow
    for number, indented, words in lines_of(file):
        try:
            if indented:
                if not written:
                    raise ValueError('an indented line belongs to an "animation"')
                read_line(written[1], words)
                continue
            if written:
                yield written
            written = None
            if words[0] == "animation":
                written = (words[1], Animation(), size_of(words[2]), number)
            else:
                for name, *templates in expand(words):
                    yield name, *from_templates(templates), number
        except (ValueError, KeyError, IndexError) as fault:
            report.error(file, number, str(fault) if isinstance(fault, ValueError) else f"something is missing: {fault}")
    if written:
        yield written


def size_of(text):
    wide, _, high = text.partition("x")
    try:
        return float(wide), float(high or wide)
    except ValueError:
        raise ValueError(f'a size is 80 or 300x60, not "{text}"') from None


def split(words, mark):
    while mark in words:
        yield words[:words.index(mark)]
        words = words[words.index(mark) + 1:]
    yield words


def from_templates(words):
    """One animation of all templates of a line, as large as the largest"""
    groups = [together(group) for group in split(words, "|")]
    size = tuple(max(size[i] for _, size in groups) for i in (0, 1))
    if len(groups) == 1:
        return groups[0][0], size
    whole = Animation()
    holders = []
    for animation, _ in groups:
        holders.append(whole.part())
        first = len(whole.parts)
        new = {part["name"]: f'{part["name"]}.{first}' for part in animation.parts} | {"-": holders[-1]}
        whole.parts += [part | dict(name=new[part["name"]], of=new[part["of"]]) for part in animation.parts]
        for movement in animation.movements:
            for track in movement["tracks"]:
                track["part"] = new[track["part"]]
            whole.movements.append(movement | dict(shows=holders[-1]))
    for movement in whole.movements:
        movement["tracks"] += [dict(part=holder, what="alpha", ease="linear", keys=[(0, 0)])
                               for holder in holders if holder != movement["shows"]]
    return whole, size


def together(words):
    whole, size = Animation(), (0, 0)
    for name, *settings in split(words, "+"):
        if name not in MOTIONS:
            raise ValueError(f'no template "{name}"; there are: {", ".join(MOTIONS)}')
        defaults = {key: p.default for key, p in MOTIONS[name].signature.parameters.items() if key != "a"}
        common = {"size": "100", "at": "0,0", "movements": ""}
        given = dict(setting(word, defaults | common, name) for word in settings)
        own, (x, y) = size_of(given.pop("size", "100")), map(float, given.pop("at", "0,0").split(","))
        names = given.pop("movements", "")
        made = Animation()
        MOTIONS[name](made, **given)
        for movement, new in zip(made.movements, names.split(",") if names else ()):
            movement["name"] = new
        join(whole, scaled(made, own[0] / 100, own[1] / 100, x, y, name in motions.STRETCHING))
        size = max(size[0], own[0]), max(size[1], own[1])
    return whole, size


def scaled(animation, wide, high, x, y, stretching=False):
    """Only what hangs on nothing is scaled; the rest hangs on it. Pictures keep their shape in an oblong box."""
    roots = set()
    across, up = (wide, high) if stretching else (min(wide, high),) * 2
    for part in animation.parts:
        if part["of"] == "-":
            roots.add(part["name"])
            part.update(x=part["x"] * wide + x, y=part["y"] * high + y, wide=part["wide"] * across, high=part["high"] * up)
    for movement in animation.movements:
        for track in movement["tracks"]:
            factor = {"x": wide, "y": high}.get(track["what"], 1) if track["part"] in roots else 1
            track["keys"] = [(at, value * factor) for at, value in track["keys"]]
    return animation


def join(whole, more):
    """Puts the second's parts on top of the first's; their movements run together, as long as the longer one."""
    first = len(whole.parts)
    new = {part["name"]: f'{part["name"]}.{first}' if first else part["name"] for part in more.parts}
    top = max((part["order"] for part in whole.parts), default=0)
    for part in more.parts:
        whole.parts.append(part | dict(name=new[part["name"]], of=new.get(part["of"], "-"), order=part["order"] + top))
    for i, movement in enumerate(more.movements):
        for track in movement["tracks"]:
            track["part"] = new[track["part"]]
        if i >= len(whole.movements):
            whole.movements.append(movement)
            continue
        old = whole.movements[i]
        if old["name"] == "Animation1":  # whichever of them has a name of its own
            old["name"] = movement["name"]
        seconds = max(old["seconds"], movement["seconds"])
        for each in (old, movement):
            last(each, seconds)
        old["tracks"] += movement["tracks"]
        old["seconds"] = seconds


def last(movement, seconds):
    """Makes it fill that time; one that runs for ever does so in as many rounds as come closest to its own pace."""
    own = movement["seconds"]
    rounds = round(seconds / own) if movement["loop"] else 1
    pace = seconds / rounds / own
    for track in movement["tracks"]:
        keys = track["keys"]
        keys = [(0, keys[0][1]), *keys, (own, keys[-1][1])]  # what begins late or ends early waits for its turn
        track["keys"] = [((own * i + at) * pace, value) for i in range(rounds) for at, value in keys]


PART = {"x": 0.0, "y": 0.0, "of": "-", "turn": 0.0, "scale": 1.0, "alpha": 1.0, "colour": "#ffffff", "order": 0, "add": False}


def read_line(animation, words):
    if words[0] == "part":
        settings = dict(setting(word, PART, "a part") for word in words[3:])
        if settings.get("of", "-") not in ("-", *(part["name"] for part in animation.parts)):
            raise ValueError(f'no part "{settings["of"]}" stands above')
        animation.part(words[2], name=words[1], **settings)
    elif words[0] == "movement":
        if words[3] not in ("loop", "once") or float(words[2]) <= 0:
            raise ValueError('a movement has a name, its seconds, and "loop" or "once"')
        animation.movement(float(words[2]), words[3] == "loop", words[1])
    else:
        part, what, *keys = words
        ease = keys.pop() if ":" not in keys[-1] else "smooth"
        if part not in [each["name"] for each in animation.parts]:
            raise ValueError(f'there is no part "{part}"')
        if not animation.movements:
            raise ValueError("a track belongs to a movement")
        if what not in WHAT or ease not in EASES:
            raise ValueError(f'a track changes {", ".join(WHAT)}; between its keys it goes {", ".join(EASES)}')
        times = [tuple(map(float, key.split(":"))) for key in keys]
        if times != sorted(times, key=lambda key: key[0]):
            raise ValueError("the keys are out of order")
        animation.movements[-1]["tracks"].append(dict(part=part, what=what, ease=ease, keys=times))


# --- Writing

def write(name, animation, size, sheets, report, where):
    pictures = [part["picture"] for part in animation.parts if part["picture"] != "-"]
    for picture in pictures:
        report.uses(picture, where)
    lines = ["size {:g} {:g}".format(*size)]
    lines += [f"sheet {sheet}" for sheet in sorted({sheets[picture] for picture in pictures if picture in sheets})]
    for p in animation.parts:
        lines.append(f'part {p["name"]} {p["picture"]} {p["of"]} ' + numbers(p["x"], p["y"], p["turn"], p["wide"], p["high"], p["alpha"])
                     + f' {p["colour"]} {p["order"]}' + (" add" if p["add"] else ""))
    for movement in animation.movements:
        lines.append(f'movement {movement["name"]} {movement["seconds"]:g} {"loop" if movement["loop"] else "once"}')
        for track in movement["tracks"]:
            lines.append(f'track {track["part"]} {track["what"]} {track["ease"]} '
                         + numbers(*(value for key in track["keys"] for value in key)))
    report.write(f"animations/{name}.anim", "\n".join(lines) + "\n")


def numbers(*values):
    return " ".join(f"{round(value, 4):g}" for value in values)
