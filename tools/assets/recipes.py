#!/usr/bin/python3
"""Reads the recipe files of assets/art. Run as a program, it lists all recipes with their settings.

    name.png   recipe   setting=value ...     one picture
    x_{1..3}.png  medal icon={anvil,bow,axe}  three of them: each list in braces gives one value after the other
    name.png   recipe   ... painted=x.png     an artist's art/painted/x.png, as large as the drawing would be
    sheet ui scale=1                          the following pictures go to this sheet (else to one named as the file)
    sheet files                               they become files of their own (large backgrounds)
    shape barracks                            and its indented lines: a building's solids, see buildings.art
    thing sword turn=45                       and its indented lines: goods and equipment, see things.art
    creature wolf coat=#93a0af                and its indented lines: a monster's limbs, see monsters.art
    piece hat crown                           and its indented lines: what people wear, see wardrobe.art
    land                                      and its indented lines: the city's streets and homes, see town.art
    king  figure hat=crown ...                a paper doll: one picture a part, and its rig
"""
import re
from base64 import b64encode
from contextlib import contextmanager
from dataclasses import dataclass, replace
from io import BytesIO
from pathlib import Path

from PIL import Image

from drawing import buildings, things, town
from drawing.monsters import Creature
from drawing.paint import GRADIENTS, RECIPES, Picture, PictureSet
from drawing.wardrobe import Piece
from lines import expand, lines_of, setting
from sheet import Frame, Sheet


@dataclass
class Line:
    file: Path
    number: int
    sheet: Sheet
    indented: bool
    words: list

    @contextmanager
    def naming_mistakes(self, report):
        try:
            yield
        except (ValueError, KeyError, TypeError, IndexError, AttributeError) as fault:
            report.error(self.file, self.number, fault)


def read_recipes(folder, report):
    """Draws every line of every recipe file. Returns the sheets by name."""
    sheets, lines = {}, []
    for file in sorted(folder.rglob("*.art")):
        lines += read_lines(file, sheets, report)
    pictures = read_shapes(lines, report)
    seen = {}
    for line in sorted(pictures, key=lambda line: line.words[1:2] != ["figure"]):  # stills of figures come after them
        with line.naming_mistakes(report):
            for name, *words in expand(line.words):
                made = draw(name, words, line, report)
                for file, text in made.files.items():
                    report.write(file, text)
                for frame, picture in made.pictures.items():
                    if frame in seen:
                        raise ValueError(f"{frame} is drawn twice, first in {seen[frame]}")
                    seen[frame] = f"{line.file.name}:{line.number}"
                    line.sheet.frames.append(Frame(frame, picture))
    return {name: sheet for name, sheet in sheets.items() if sheet.frames}


def read_lines(file, sheets, report):
    sheet = None
    for number, indented, words in lines_of(file):
        if words[0] == "sheet" or not sheet:
            name = words[1] if words[0] == "sheet" else file.stem
            sheet = sheets.setdefault(name, Sheet(name, file, report.scale))
        line = Line(file, number, sheet, indented, words)
        if words[0] != "sheet":
            yield line
        elif words[2:]:
            with line.naming_mistakes(report):
                sheet.scale = report.scale * setting(words[2], {"scale": 1.}, "a sheet")[1]


def read_shapes(lines, report):
    """Keeps the shapes of buildings and creatures, and the city's land, for the pictures of any file. Returns the other lines."""
    rest, add = [], None
    for line in lines:
        with line.naming_mistakes(report):
            if line.words[0] == "shape":
                add = buildings.new_shape(line.words[1])
            elif line.words[0] == "thing":
                add = things.Thing(*line.words[1:]).add
            elif line.words[0] == "creature":
                add = Creature(*line.words[1:]).add
            elif line.words == ["land"]:
                add = town.read_land
            elif line.words[0] == "piece":
                add = Piece(*line.words[1:]).add
            elif not line.indented:
                rest.append(line)
                add = None
            elif add is None:
                raise ValueError("an indented line belongs to a shape, a creature or a piece")
            else:
                add(line.words)
    return rest


def draw(name, words, line, report):
    """`panel fill=slate corner=12` -> the picture"""
    if not words or words[0] not in RECIPES:
        raise ValueError(f'no recipe "{" ".join(words[:1])}"; there are: {", ".join(sorted(RECIPES))}')
    function = RECIPES[words[0]]
    defaults = {key: parameter.default for key, parameter in function.signature.parameters.items()}
    settings = {"name": name} if "name" in defaults else {}
    settings |= dict(setting(word, defaults | {"painted": ""}, words[0]) for word in words[1:])
    file = settings.pop("painted", None)
    made = function(**settings)
    made = painted(made, line.file.parent / "painted" / file, line.sheet.scale, report.scale) if file else made
    made = PictureSet({name: made}) if isinstance(made, Picture) else made
    for picture in made.pictures.values():
        if unknown := re.search(r'(?:fill|stroke|stop-color)="(?!none|white)([a-zA-Z]+)"', picture.svg):
            raise ValueError(f'no colour "{unknown[1]}"; a colour is #rrggbb or one of: {", ".join(GRADIENTS)}')
    return made


def painted(drawn, file, scale, enlarged):
    """What an artist has painted. The drawing still gives its size, its borders and its joint."""
    if not isinstance(drawn, Picture):
        raise ValueError("this recipe draws several pictures, which can't be painted as one")
    try:
        image = Image.open(file, formats=["PNG"]).convert("RGBA")
    except OSError:
        raise ValueError(f'art/painted has no PNG file "{file.name}"') from None
    width, height = round(drawn.width * scale), round(drawn.height * scale)
    if image.width < width // enlarged or abs(image.height - image.width * height / width) > 1:
        raise ValueError(f"{file.name} has {image.width} x {image.height} pixels. It needs {width} x {height}, or more in this shape")
    data = BytesIO()
    image.resize((width, height), Image.LANCZOS).save(data, "PNG", compress_level=1)
    return replace(drawn, svg=f'<image width="{drawn.width}" height="{drawn.height}" preserveAspectRatio="none" '
                              f'xlink:href="data:image/png;base64,{b64encode(data.getvalue()).decode()}"/>')


if __name__ == "__main__":
    for recipe, function in sorted(RECIPES.items()):
        settings = " ".join(f"{k}={'yes' if p.default is True else 'no' if p.default is False else p.default}"
                            for k, p in function.signature.parameters.items() if k != "name")
        print(f"{recipe}\n    {' '.join((function.__doc__ or '').split())}\n    {settings}\n")
