"""Finds the pictures that the game's code names, so that one without a recipe is listed as missing."""
import re

NAME = re.compile(r'"#?([^"\s/_][^"\s]*\.png)"')  # not the end of an address or of a name made of pieces


def build(source, out, report):
    for file in sorted((source.parent / "game").rglob("*")):
        if file.suffix in (".cpp", ".h"):
            for number, line in enumerate(file.read_text().splitlines(), 1):
                for name in NAME.findall(line.split("// ")[0]):
                    report.uses_picture(name, f"{file.relative_to(source.parent)}:{number}")
