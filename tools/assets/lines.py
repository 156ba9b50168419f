"""Sources with one thing a line: `name word key=value`, and a comment from "# " on. And those of a spreadsheet."""
import csv
import io
import re

from report import Mistake


def text_of(file):
    """What it says, with or without the mark that a spreadsheet puts first."""
    data = file.read_bytes()
    try:
        return data.decode("utf-8-sig")
    except UnicodeDecodeError as fault:
        raise Mistake(file, 1 + data.count(b"\n", 0, fault.start), "isn't saved as UTF-8") from None


def cells_of(file, columns=None):
    """The rows of a CSV file, each with its line. The first one names the columns."""
    reader = csv.reader(io.StringIO(text_of(file), newline=""), strict=True)
    try:
        rows = [(reader.line_num, row) for row in reader if any(row)]
    except csv.Error as fault:
        raise Mistake(file, reader.line_num, str(fault)) from None
    first = rows[0][1] if rows else []
    if columns and first != columns:
        raise Mistake(file, 1, "the first line must be " + ",".join(columns))
    if len(first) == 1 and re.search("[;\t]", first[0]):
        raise Mistake(file, 1, "its cells must be separated by commas")
    return rows


def lines_of(file):
    """Each line that says something: its number, whether it is indented, and its words."""
    for number, text in enumerate(text_of(file).splitlines(), 1):
        words = re.sub(r"(^\s*#|\s# ).*", "", text).split()
        if words:
            yield number, text[0].isspace(), words


def setting(word, defaults, of):
    """`alpha=0.5` -> ("alpha", 0.5), of the kind that the default has"""
    key, equals, value = word.partition("=")
    if not equals:
        raise ValueError(f'"{word}" should be a setting with its value, such as size=80')
    if key not in defaults:
        raise ValueError(f'{of} has no setting "{key}"; it has: {", ".join(defaults)}')
    kind = type(defaults[key])
    try:
        return key, {"yes": True, "no": False}[value] if kind is bool else kind(value)
    except (KeyError, ValueError):
        wanted = {bool: "yes or no", int: "a whole number", float: "a number"}.get(kind, "a text")
        raise ValueError(f'{key}="{value}" should be {wanted}') from None


def counted(part):
    """`08..10` is 08, 09, 10"""
    span = re.fullmatch(r"(\d+)\.\.(\d+)", part)
    return [str(n).zfill(len(span[1])) for n in range(int(span[1]), int(span[2]) + 1)] if span else [part]


def expand(words):
    """`frame_{red,blue}.png item_frame quality={6,3}` and `x_{1..3,7}.png` stand for several lines."""
    lists = [text for word in words for text in re.findall(r"\{([^}]*)\}", word)]
    if not lists:
        return [words]
    options = [[value for part in text.split(",") for value in counted(part)] for text in lists]
    if len({len(option) for option in options}) > 1:
        raise ValueError("the lists in braces differ in length: " + ", ".join(str(len(o)) for o in options))
    lines = []
    for values in zip(*options):
        values = iter(values)
        lines.append([re.sub(r"\{[^}]*\}", lambda _: next(values), word) for word in words])
    return lines
