"""Sources with one thing a line: `name word key=value`, and a comment from "# " on."""
import re


def lines_of(file):
    """Each line that says something: its number, whether it is indented, and its words."""
    for number, text in enumerate(file.read_text().splitlines(), 1):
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
