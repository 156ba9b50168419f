"""Pieces of the world's ground, made of diamonds. One line each in assets/maps/*.maps:

    <name>  size=35x35 tile=204x102 seed=1 of=grass1.png*6,grass2.png*3,stones.png*1

The pictures are strewn by their share, always in the same way for a seed. The game loads maps/<name>.tiles: columns,
rows and the tile's size, a letter for each picture, and the rows of letters.
"""
import random

from animations import sheets_of_pictures, size_of
from lines import expand, lines_of, setting

SETTINGS = {"size": "35x35", "tile": "204x102", "seed": 1, "of": ""}


def build(source, out, report):
    sheets = sheets_of_pictures(out)
    for file in sorted((source / "maps").glob("*.maps")):
        for number, _, words in lines_of(file):
            try:
                for name, *settings in expand(words):
                    values = SETTINGS | dict(setting(word, SETTINGS, "a piece of ground") for word in settings)
                    columns, rows = map(int, size_of(values["size"]))
                    pictures, shares = zip(*((picture, float(share or 1)) for picture, _, share in
                                             (word.partition("*") for word in values["of"].split(","))))
                    for picture in pictures:
                        report.uses(picture, f"{file.name}:{number}")
                    dice, letters = random.Random(values["seed"]), "abcdefghijklmnopqrstuvwxyz"[:len(pictures)]
                    lines = ["{} {} {:g} {:g}".format(columns, rows, *size_of(values["tile"]))]
                    lines += [f"sheet {sheet}" for sheet in sorted({sheets[p] for p in pictures if p in sheets})]
                    lines += [f"{letter} {picture}" for letter, picture in zip(letters, pictures)]
                    lines += ["".join(dice.choices(letters, shares, k=columns)) for _ in range(rows)]
                    report.write(f"maps/{name}.tiles", "\n".join(lines) + "\n")
            except ValueError as fault:
                report.error(file, number, fault)
