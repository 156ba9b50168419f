"""Finds what the game's code names, so that a picture, text or sound that nobody makes is listed as missing, and the
widgets that it makes for layouts."""
import re

# Not the end of an address, or a piece of a name.
PICTURE = re.compile(r'"#?([^"\s/_][^"\s]*\.png)"')
TEXT = re.compile(r'(?<![+] )"(\w+)"(?! *[+])')
ASKED = re.compile(r"\bi18n(?:\.has)?\(([^,()]*)[,)]")
SOUND = re.compile(r'"(\w+\.mp3)"')
WIDGET = re.compile(r'addWidgetClass<\w+>\("(\w+)"\);')
EFFECT = re.compile(r'constexpr const char \*\w+ = "(\w+)"')


def build(source, out, report):
    for file in sorted((source.parent / "game").rglob("*")):
        if file.suffix not in (".cpp", ".h"):
            continue
        for number, line in enumerate(file.read_text().splitlines(), 1):
            line = line.split("// ")[0]
            for name in WIDGET.findall(line):
                report.makes(f"{name}.widget")
            names = PICTURE.findall(line) + SOUND.findall(line)
            names += [f"@{key}" for asked in ASKED.findall(line) for key in TEXT.findall(asked)]
            if file.name == "sounds.h":
                names += [f"{name}.mp3" for name in EFFECT.findall(line)]
            for name in names:
                report.uses(name, f"{file.relative_to(source.parent)}:{number}")
