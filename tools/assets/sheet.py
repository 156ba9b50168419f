"""Renders pictures and packs them into an atlas: textures with a list of what lies where.

atlas/<sheet>.atlas is text. A texture begins with `sheet <png file> <width> <height> <scale>`, scale = pixels a point.
Small pictures share textures; a large one has its own. Each takes memory only while it is needed.
Then one line for each of its pictures, all in pixels:
`<name> <x> <y> <w> <h> <left> <bottom> <full width> <full height> [slice <left> <top> <right> <bottom>] [pivot <x> <y>]`.
x and y count from the png's upper left corner; left and bottom are the empty margin that was cut off; slice names the
borders that don't stretch; pivot is a joint, from the full picture's lower left corner.
"""
import hashlib
import io
import os
import pickle
import subprocess
import zlib
from dataclasses import dataclass, field
from itertools import accumulate
from math import ceil
from pathlib import Path

from PIL import Image, ImageStat

from drawing.paint import Picture, document
from report import Mistake
from svg import draw_svg

OUR_CODE = Path(__file__).read_bytes()
GAP = 2
LARGEST = 4096
LARGE_PICTURE = 256 * 256  # pixels
LARGE_TEXTURE = 1.2 * 2 ** 20  # pixels: what the game reads again within a frame
ONE_THREAD = os.environ | {"OMP_NUM_THREADS": "1"}  # pngquant's own threads are in each other's way


@dataclass
class Sheet:
    name: str
    file: Path
    scale: float
    frames: list = field(default_factory=list)


@dataclass
class Frame:
    """A picture on its way into the atlas."""
    name: str
    picture: Picture
    drawing: str = ""  # names its SVG: equal pictures share their place
    image: Image.Image = None  # cut to what is drawn
    left: int = 0
    bottom: int = 0
    full: tuple = (0, 0)
    x: int = 0
    y: int = 0


def cached_sheet(sheet, report):
    """Where the finished sheet is kept, by all that it is made from."""
    stamp = hashlib.sha1(OUR_CODE)
    for frame in sheet.frames:
        svg = document(frame.picture, sheet.scale).encode()
        frame.drawing = hashlib.sha1(svg).hexdigest()
        stamp.update(f"{frame.name} {frame.drawing} {frame.picture.slice} {frame.picture.pivot} {frame.picture.light} {sheet.scale}".encode())
    return report.cache / "sheets" / f"{sheet.name}-{stamp.hexdigest()}"


def render(frame, sheet):
    """SVG -> pixels, cut to what is visible."""
    picture, scale = frame.picture, sheet.scale
    try:
        image = draw_svg(document(picture, scale), picture.width * scale, picture.height * scale)
    except ValueError as fault:
        raise Mistake(sheet.file, 1, f"{frame.name}: {fault}") from None
    frame.full = image.size
    box = image.getchannel("A").getbbox() if sheet.name != "files" and not frame.picture.slice else None
    if box:
        frame.left, frame.bottom = box[0], image.height - box[3]
        image = image.crop(box)
    frame.image = bleed(image)


def bleed(image):
    """Gives transparent pixels the colour of their neighbours: no dark fringes when the picture is scaled."""
    alpha = image.getchannel("A")
    if alpha.getextrema()[0]:
        return image
    colours = image.convert("RGBa")  # weighted by their opacity
    filled = image
    for step in (2, 4, 8, 16):
        small = colours.resize((max(1, image.width // step), max(1, image.height // step)), Image.BOX).convert("RGBA")
        small.putalpha(small.getchannel("A").point(lambda a: 255 if a else 0))
        filled = Image.composite(filled, small.resize(image.size, Image.NEAREST), filled.getchannel("A").point(lambda a: 255 if a else 0))
    filled.putalpha(alpha)
    return filled


def room_of(frame):
    return frame.image.width + 2 * GAP, frame.image.height + 2 * GAP


def pack(frames):
    """Places the frames in rows, the tallest first. Returns the texture's size."""
    room = [room_of(frame) for frame in frames]
    area = sum(w * h for w, h in room)
    width = max(w for w, _ in room)
    while len(frames) > 1 and width < LARGEST and width * width < area * 1.05:
        width += 64
    x = y = row = 0
    for frame in sorted(frames, key=lambda f: (-f.image.height, -f.image.width, f.name)):
        w, h = room_of(frame)
        if x + w > width:
            x, y, row = 0, y + row, 0
        frame.x, frame.y = x + GAP, y + GAP
        x, row = x + w, max(row, h)
    return width, y + row


def make_sheet(sheet, report):
    """Packs the rendered frames. Returns the files' contents by name."""
    if sheet.name == "files":  # pictures that stand alone, such as backgrounds
        return {frame.name: png(frame.image) for frame in sheet.frames}
    drawn = {}
    for frame in sheet.frames:
        drawn.setdefault(frame.drawing, frame)
    large = [frame for frame in drawn.values() if frame.image.width * frame.image.height >= LARGE_PICTURE]
    small = [frame for frame in drawn.values() if frame.image.width * frame.image.height < LARGE_PICTURE]
    shares = [share for smooth in (False, True) for share in shared_out([f for f in small if is_smooth(f) == smooth])]
    textures = {f"{sheet.name}-{number}.png": frames for number, frames in enumerate(shares, 1)}
    textures |= {f"{sheet.name}-{Path(frame.name).stem}.png": [frame] for frame in large}

    made, lines = {}, []
    for file, frames in textures.items():
        page = paste_together(frames, sheet)
        made[f"atlas/{file}"] = full_png(page) if is_smooth(frames[0]) else png(page)
        lines.append(f"sheet {file} {page.width} {page.height} {sheet.scale:g}")
        places = {frame.drawing: frame for frame in frames}
        lines += [line_of(frame, places[frame.drawing], sheet.scale) for frame in sheet.frames if frame.drawing in places]
    return made | {f"atlas/{sheet.name}.atlas": ("\n".join(lines) + "\n").encode()}


def is_smooth(frame):
    """Lights grow large and panels are stretched: 256 colours would show as spots and streaks."""
    return frame.picture.light or bool(frame.picture.slice)


def shared_out(frames):
    """Among equally large textures; what stands together in the recipes stays together."""
    ends = list(accumulate(room_of(frame)[0] * room_of(frame)[1] for frame in frames))
    count = ceil(ends[-1] / LARGE_TEXTURE) if frames else 0
    shares = [[] for _ in range(count)]
    for frame, end in zip(frames, ends):
        shares[ceil(end / ends[-1] * count) - 1].append(frame)
    return shares


def paste_together(frames, sheet):
    size = pack(frames)
    if max(size) > LARGEST:
        raise Mistake(sheet.file, 1, f'the sheet "{sheet.name}" is too large ({size[0]} x {size[1]}): split it')
    page = Image.new("RGBA", size)
    for frame in frames:
        # The edge repeated all round keeps neighbours out when the game draws between pixels.
        for dx in (-1, 1, 0):
            for dy in (-1, 1, 0):
                page.paste(frame.image, (frame.x + dx, frame.y + dy))
    return page


def line_of(frame, place, scale):
    numbers = (place.x, place.y, *place.image.size, place.left, place.bottom, *place.full)
    line = f"{frame.name} {' '.join(map(str, numbers))}"
    for word in ("slice", "pivot"):
        if values := getattr(frame.picture, word):
            line += f" {word} " + " ".join(f"{v * scale:.4g}" for v in values)
    return line


def full_png(image, effort=9):
    file = io.BytesIO()
    image.save(file, "PNG", compress_level=effort)
    return file.getvalue()


def png(image):
    """A file of 256 colours, a third as large, unless the eye could tell."""
    made = subprocess.run(["pngquant", "--quality", "70-100", "-"], input=full_png(image, 1), capture_output=True, env=ONE_THREAD)
    if made.returncode != 99:  # the eye could tell
        made.check_returncode()  # Ctrl+C ends it, too, and the cache would keep half a picture for ever
    data = made.stdout
    palette, opacity = data.find(b"PLTE"), data.find(b"tRNS")
    few_colours = data[25] == 3
    if not few_colours or opacity < 0 or data[opacity + 4]:
        return data
    # The first colour is that of clear pixels: it takes the mean of all rims, again for the fringes' sake.
    rims = image.getchannel("A").point(lambda a: 255 if 0 < a < 255 else 0)
    mean = bytes(map(round, ImageStat.Stat(image.convert("RGB"), rims).mean)) if rims.getbbox() else bytes(3)
    chunk = b"PLTE" + mean + data[palette + 7:opacity - 8]
    return data[:palette] + chunk + zlib.crc32(chunk).to_bytes(4, "big") + data[opacity - 4:]


def write_sheet(sheet, cached, report):
    """Makes the sheet, or takes it from the cache, and hands it to the game."""
    if not cached.exists():
        cached.parent.mkdir(exist_ok=True)
        part = cached.with_suffix(f".{os.getpid()}")
        part.write_bytes(pickle.dumps(make_sheet(sheet, report)))
        part.rename(cached)
    for name, content in pickle.loads(cached.read_bytes()).items():
        report.write(name, content)
