#!/usr/bin/python3
"""Shows all pictures of a sheet with their names on one picture; stretchable ones also stretched.

    tools/assets/contact.py <out folder of build.py> <sheet> <png> [part of the names to show]
"""
import sys
from pathlib import Path

from PIL import Image, ImageDraw, ImageFont

from atlas import read_atlas

CELL, COLUMNS, TEXT = 150, 8, 16


def main(out, sheet, png, part=""):
    frames = [f for f in read_atlas(Path(out) / "atlas" / f"{sheet}.atlas") if part in f.name]
    rows = -(-len(frames) // COLUMNS)
    page = Image.new("RGBA", (COLUMNS * CELL, rows * (CELL + TEXT)), "#6f9f58")
    pen = ImageDraw.Draw(page)
    font = ImageFont.load_default()
    for number, frame in enumerate(frames):
        x, y = number % COLUMNS * CELL, number // COLUMNS * (CELL + TEXT)
        if (number // COLUMNS + number) % 2:
            pen.rectangle((x, y, x + CELL, y + CELL + TEXT), fill="#54774a")
        image = frame.stretched(CELL - 10, min(CELL - 10, max(frame.full[1], 76))) if frame.slice else frame.whole()
        image.thumbnail((CELL - 6, CELL - 6))
        page.alpha_composite(image, (x + (CELL - image.width) // 2, y + (CELL - image.height) // 2))
        pen.text((x + 4, y + CELL + 1), frame.name.removesuffix(".png")[:24], fill="white", font=font)
    page.convert("RGB").save(png)
    print(f"{len(frames)} pictures of {sheet} in {png}")


if __name__ == "__main__":
    if len(sys.argv) < 4:
        sys.exit(__doc__)
    main(*sys.argv[1:])
