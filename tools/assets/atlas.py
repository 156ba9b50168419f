"""Reads the atlases that art.py writes, for the tools that show them."""
from dataclasses import dataclass

from PIL import Image


@dataclass
class AtlasFrame:
    name: str
    image: Image.Image
    left: int
    bottom: int
    full: tuple
    slice: tuple = None
    pivot: tuple = None

    def whole(self):
        """The picture as it was drawn, with its empty margin."""
        page = Image.new("RGBA", self.full)
        page.paste(self.image, (self.left, self.full[1] - self.bottom - self.image.height))
        return page

    def stretched(self, width, height):
        """The picture at another size, its borders kept."""
        left, top, right, bottom = map(round, self.slice)
        w, h = self.full
        page = Image.new("RGBA", (width, height))
        columns = ((0, left, 0, left), (left, w - right, left, width - right), (w - right, w, width - right, width))
        rows = ((0, top, 0, top), (top, h - bottom, top, height - bottom), (h - bottom, h, height - bottom, height))
        for x0, x1, to_x0, to_x1 in columns:
            for y0, y1, to_y0, to_y1 in rows:
                if x1 > x0 and y1 > y0 and to_x1 > to_x0 and to_y1 > to_y0:
                    piece = self.image.crop((x0, y0, x1, y1)).resize((to_x1 - to_x0, to_y1 - to_y0), Image.BILINEAR)
                    page.paste(piece, (to_x0, to_y0))
        return page


def read_atlas(file):
    frames = []
    for line in file.read_text().splitlines():
        name, *rest = line.split()
        if name == "sheet":
            sheet = Image.open(file.parent / rest[0]).convert("RGBA")
            continue
        x, y, w, h, left, bottom, full_width, full_height = map(int, rest[:8])
        frame = AtlasFrame(name, sheet.crop((x, y, x + w, y + h)), left, bottom, (full_width, full_height))
        rest = rest[8:]
        while rest:
            count = {"slice": 4, "pivot": 2}[rest[0]]
            setattr(frame, rest[0], tuple(map(float, rest[1:1 + count])))
            rest = rest[1 + count:]
        frames.append(frame)
    return frames
