"""Draws the pictures that the recipe files in assets/art describe and packs them into one atlas a sheet.

atlas/<sheet>.atlas is text. Its first line: `sheet <png file> <width> <height> <scale>`. Then one line a picture:
`<name> <x> <y> <w> <h> <left> <bottom> <full width> <full height> [slice <left> <top> <right> <bottom>] [pivot <x> <y>]`,
all in pixels; x and y from the png's upper left corner, left and bottom = the empty margin that was cut off.
"""
import hashlib
import io
import re
import subprocess
from concurrent.futures import ThreadPoolExecutor
from contextlib import contextmanager
from dataclasses import dataclass

from PIL import Image

import drawing
from drawing import buildings, icons
from drawing.paint import RECIPES, document
from report import Mistake

SOURCES = ("art",)
GAP = 2
LARGEST = 4096


@dataclass
class Frame:
    """A picture on its way into the atlas."""
    name: str
    picture: object
    image: Image.Image = None  # cut to what is drawn
    left: int = 0
    bottom: int = 0
    full: tuple = (0, 0)
    x: int = 0
    y: int = 0


def build(source, out, report):
    icons.packages = install_icons(report)
    sheets = read_recipes(source / "art", report)
    if report.mistakes:
        return
    frames = [frame for sheet in sheets.values() for frame in sheet]
    with ThreadPoolExecutor() as pool:
        list(pool.map(lambda frame: render(frame, report), frames))
        list(pool.map(lambda name: write_sheet(name, sheets[name], report), sheets))
    for frame in frames:
        report.makes_picture(frame.name)
    write_groups(source / "art" / "groups.txt", sheets, report)


def install_icons(report):
    """Fetches the icon packages with npm into the cache, once for each version that package.json names."""
    wanted = (report.project / "package.json").read_text()
    folder = report.cache / "icons"
    stamp = folder / "installed.json"
    if not stamp.exists() or stamp.read_text() != wanted:
        folder.mkdir(parents=True, exist_ok=True)
        (folder / "package.json").write_text(wanted)
        print("assets: fetching the icon packages", flush=True)
        done = subprocess.run(["npm", "install", "--no-package-lock", "--ignore-scripts", "--no-audit", "--no-fund"],
                              cwd=folder, capture_output=True, text=True)
        if done.returncode:
            raise Mistake(report.project / "package.json", 1, "npm could not install the icons:\n" + done.stderr.strip())
        stamp.write_text(wanted)
    return folder


def read_recipes(folder, report):
    """Draws every line of every recipe file. Returns the frames of each sheet."""
    lines = [line for file in sorted(folder.rglob("*.art")) for line in read_lines(file, report)]
    shape = None
    for line in lines:  # first the shapes that pictures of any file may use
        if line.words[0] == "shape":
            shape = buildings.shapes.setdefault(line.words[1], [])
        elif line.indented:
            with line.naming_mistakes(report):
                shape.append(buildings.read_part(line.words))
    sheets, seen = {}, {}
    for line in lines:
        if line.indented or line.words[0] == "shape":
            continue
        with line.naming_mistakes(report):
            for name, *recipe in expand(line.words):
                if name in seen:
                    raise ValueError(f"{name} is drawn twice, first in {seen[name]}")
                seen[name] = f"{line.file.name}:{line.number}"
                sheets.setdefault(line.sheet, []).append(Frame(name, draw(recipe)))
    return sheets


@dataclass
class Line:
    file: object
    number: int
    sheet: str
    indented: bool
    words: list

    @contextmanager
    def naming_mistakes(self, report):
        try:
            yield
        except (ValueError, KeyError, TypeError, IndexError, AttributeError) as fault:
            report.error(self.file, self.number, fault)


def read_lines(file, report):
    """The lines that say something. Those after `sheet <name>` belong to that sheet, else to one of the file's name."""
    sheet = file.stem
    for number, text in enumerate(file.read_text().splitlines(), 1):
        words = text.split()
        if not words or words[0].startswith("#"):
            continue
        if words[0] == "sheet":
            sheet = words[1]
        else:
            yield Line(file, number, sheet, text[0].isspace(), words)


def expand(words):
    """`frame_{red,blue}.png item_frame quality={6,3}` and `x_{1..3}.png` stand for several lines."""
    choices = [re.findall(r"\{([^}]*)\}", word) for word in words]
    lists = [choice for found in choices for choice in found]
    if not lists:
        return [words]
    options = []
    for text in lists:
        if span := re.fullmatch(r"(\d+)\.\.(\d+)", text):
            options.append([str(n).zfill(len(span[1])) for n in range(int(span[1]), int(span[2]) + 1)])
        else:
            options.append(text.split(","))
    count = len(options[0])
    if any(len(option) != count for option in options):
        raise ValueError("the lists in braces differ in length: " + ", ".join(str(len(o)) for o in options))
    lines = []
    for i in range(count):
        values = iter([option[i] for option in options])
        lines.append([re.sub(r"\{[^}]*\}", lambda _: next(values), word) for word in words])
    return lines


def draw(words):
    """`panel fill=slate corner=12` -> the picture"""
    if not words or words[0] not in RECIPES:
        raise ValueError(f'no recipe "{" ".join(words[:1])}"; there are: {", ".join(sorted(RECIPES))}')
    function = RECIPES[words[0]]
    settings = {}
    for word in words[1:]:
        key, _, value = word.partition("=")
        if key not in function.signature.parameters:
            raise ValueError(f'{words[0]} has no setting "{key}"; it has: {", ".join(function.signature.parameters)}')
        settings[key] = convert(key, value, function.signature.parameters[key].default)
    return function(**settings)


def convert(key, value, default):
    try:
        if isinstance(default, bool):
            return {"yes": True, "no": False}[value]
        return type(default)(value)
    except (KeyError, ValueError):
        kind = {bool: "yes or no", int: "a whole number", float: "a number"}.get(type(default), "a text")
        raise ValueError(f'{key}="{value}" should be {kind}') from None


def render(frame, report):
    """SVG -> pixels, from the cache if it was drawn before, and cut to what is visible."""
    svg = document(frame.picture, report.scale).encode()
    cached = report.cache / "pictures" / (hashlib.sha1(svg).hexdigest() + ".png")
    if not cached.exists():
        cached.parent.mkdir(exist_ok=True)
        done = subprocess.run(["rsvg-convert"], input=svg, capture_output=True)
        if done.returncode:
            raise Mistake(frame.name, 1, done.stderr.decode())
        part = cached.with_suffix(f".{id(frame)}")
        part.write_bytes(done.stdout)
        part.rename(cached)
    image = Image.open(io.BytesIO(cached.read_bytes())).convert("RGBA")
    frame.full = image.size
    box = None if frame.picture.slice else image.getchannel("A").getbbox()
    if box:
        frame.left, frame.bottom = box[0], image.height - box[3]
        image = image.crop(box)
    frame.image = image


def bleed(image):
    """Gives transparent pixels the colour of their neighbours: no dark fringes when the picture is scaled."""
    if image.getchannel("A").getextrema()[0]:
        return image
    colour = image.convert("RGBa")
    filled = image
    for step in (1, 2, 4, 8):
        spread = colour.resize((max(1, image.width // (2 * step)), max(1, image.height // (2 * step))), Image.BOX)
        spread = spread.convert("RGBA").resize(image.size, Image.BILINEAR)
        solid = filled.getchannel("A").point(lambda a: 255 if a else 0)
        under = Image.merge("RGBA", (*spread.split()[:3], spread.getchannel("A").point(lambda a: 255 if a else 0)))
        filled = Image.composite(filled, under, solid)
    filled.putalpha(image.getchannel("A"))
    return filled


def pack(frames):
    """Places frames in rows, tallest first. Returns the sheet's size."""
    area = sum((f.image.width + 2 * GAP) * (f.image.height + 2 * GAP) for f in frames)
    width = max(256, *(f.image.width + 2 * GAP for f in frames))
    while width < LARGEST and width * width < area * 1.1:
        width += 128
    x = y = row = 0
    for frame in sorted(frames, key=lambda f: (-f.image.height, -f.image.width, f.name)):
        w, h = frame.image.width + 2 * GAP, frame.image.height + 2 * GAP
        if x + w > width:
            x, y, row = 0, y + row, 0
        frame.x, frame.y = x + GAP, y + GAP
        x, row = x + w, max(row, h)
    return width, y + row


def write_sheet(name, frames, report):
    size = pack(frames)
    if max(size) > LARGEST:
        raise Mistake(f"assets/art/{name}.art", 1, f"the sheet {name} is too large ({size[0]} x {size[1]}): split it")
    sheet = Image.new("RGBA", size)
    lines = [f"sheet {name}.png {size[0]} {size[1]} {report.scale:g}"]
    for frame in frames:
        image = bleed(frame.image)
        w, h = image.size
        # The edge repeated all round keeps neighbours out when the game draws between pixels.
        for dx in (-1, 1, 0):
            for dy in (-1, 1, 0):
                sheet.paste(image, (frame.x + dx, frame.y + dy))
        line = f"{frame.name} {frame.x} {frame.y} {w} {h} {frame.left} {frame.bottom} {frame.full[0]} {frame.full[1]}"
        for word in ("slice", "pivot"):
            if values := getattr(frame.picture, word):
                line += f" {word} " + " ".join(f"{round(v * report.scale)}" for v in values)
        lines.append(line)
    file = io.BytesIO()
    sheet.save(file, "PNG", compress_level=3)
    report.write(f"atlas/{name}.png", file.getvalue())
    report.write(f"atlas/{name}.atlas", "\n".join(lines) + "\n")


def write_groups(file, sheets, report):
    groups = []
    for number, line in enumerate(file.read_text().splitlines(), 1):
        if line.strip() and not line.startswith("#"):
            group, _, names = line.partition(":")
            for name in names.split():
                if name not in sheets:
                    report.error(file, number, f'no recipe file draws a sheet "{name}"')
            groups.append(f"{group}: {' '.join(names.split())}\n")
    report.write("atlas/groups.txt", "".join(groups))
