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


def asked_by(project, tables):
    """Says whether the program can ask for a text or a part of a layout: its code has the name in double quotes, or makes
    it of up to three such pieces and numbers. Texts of ids begin with theirs, which a table or the code has, too."""
    code = [file.read_text() for folder in ("engine", "game", "localserver") for file in (project / folder).rglob("*")
            if file.suffix in (".cpp", ".h")]
    pieces = {piece for text in code for piece in re.findall(r'"([\w.]+)"', text)}
    ids = {number for text in (*code, *(table.read_text() for table in tables)) for number in re.findall(r"\d+", text)}

    def makes(name, most=3):
        return name in pieces or name[:1].isdigit() or most > 1 and any(
            name[:end] in pieces and makes(name[end:], most - 1) for end in range(1, len(name)))
    return lambda name: re.match(r"\d+", name)[0] in ids if name[:1].isdigit() else makes(name)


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
