#!/usr/bin/python3
"""Shows which pages a change has changed: draws all sample pages in English and Arabic, and lays what differs side by side.

    tools/changed_pages.py draw <folder>   before the change
    tools/changed_pages.py <folder>        after it, once ./play has built the game: see <folder>/changed-*.png

What you didn't mean to change is a mistake. Each takes two minutes.
"""
import os
import subprocess
import sys
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

from PIL import Image, ImageChops

GAME = Path(__file__).parents[1] / "build/play/kingdom"
LANGUAGES = "en", "ar"
WIDTH, HEIGHT, GAP, COLUMNS, ROWS = 320, 568, 20, 4, 2  # of a page on the sheet, and of the pairs on it


def pages():
    told = subprocess.run([GAME, "--page", "?"], capture_output=True, text=True)
    sections = (line.partition(": ") for line in (told.stdout + told.stderr).splitlines() if line.startswith("  "))
    return [page for _, _, names in sections for page in names.split()]


def remove(former):
    for file in former:
        file.unlink()


def draw(folder):
    def one(language, page):
        file = folder / language / f"{page}.png"
        subprocess.run([GAME, "--page", page, "--language", language, "--size", f"{2 * WIDTH}x{2 * HEIGHT}", "--picture", file],
                       env=os.environ | {"SDL_VIDEODRIVER": "offscreen"}, capture_output=True, timeout=60)

    with ThreadPoolExecutor(4) as pool:
        for language in LANGUAGES:
            (folder / language).mkdir(parents=True, exist_ok=True)
            remove((folder / language).glob("*.png"))
            for page in pages():
                pool.submit(one, language, page)


def differs(before, now):
    light = ImageChops.difference(before, now).convert("L").point(lambda value: 255 * (value > 30))
    return light.histogram()[255] > 500  # running times and flickering lights are less


def compare(before, now, language):
    remove(before.glob(f"changed-{language}-*.png"))
    names = {file.name for folder in (before, now) for file in (folder / language).glob("*.png")}
    pairs = []
    for name in sorted(names):
        files = before / language / name, now / language / name
        if not all(file.exists() for file in files):
            print(language, name.removesuffix(".png"), "is new" if files[1].exists() else "is gone, or can't be drawn")
            continue
        pair = [Image.open(file).convert("RGB") for file in files]
        if differs(*pair):
            print(language, name.removesuffix(".png"), "has changed")
            pairs.append(pair)
    for first in range(0, len(pairs), COLUMNS * ROWS):
        sheet = Image.new("RGB", (COLUMNS * (2 * WIDTH + GAP), ROWS * (HEIGHT + GAP)), "white")
        for place, pair in enumerate(pairs[first:first + COLUMNS * ROWS]):
            for side, picture in enumerate(pair):
                sheet.paste(picture.resize((WIDTH, HEIGHT)),
                            (place % COLUMNS * (2 * WIDTH + GAP) + side * WIDTH, place // COLUMNS * (HEIGHT + GAP)))
        sheet.save(before / f"changed-{language}-{first // (COLUMNS * ROWS) + 1}.png")


if __name__ == "__main__":
    folder = Path(sys.argv[-1])
    if len(sys.argv) == 3 and sys.argv[1] == "draw":
        draw(folder)
    elif len(sys.argv) == 2 and (folder / "en").is_dir():
        draw(folder / "now")
        for each in LANGUAGES:
            compare(folder, folder / "now", each)
    else:
        sys.exit(__doc__)
