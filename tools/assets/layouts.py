"""Checks the layouts, gives every element its style and writes what the game loads.

assets/layouts/NAME.xml becomes NAME.csb. What the elements are and which attributes they take stands in
ELEMENTS below; how they arrange their contents is told in assets/layouts/README.md.
"""
import re
import xml.parsers.expat
from xml.sax.saxutils import quoteattr

import texts
from report import Mistake


# Every element takes these ...
PLACE = set("name tag x y width height at dx dy anchor scale rotation opacity hidden order grow style repeat "
            "flow gap pad align-items justify".split())
# ... and these of its own.
ELEMENTS = {
    "box": "",
    "row": "",
    "column": "",
    "color": "color",
    "panel": "picture flip color clip touch",
    "image": "picture flip grey",
    "label": "text text-style icon align vertical wrap lines shrink color",
    "button": "picture price flip pressed disabled text text-style enabled late",
    "check": "on off checked",
    "slider": "back fill knob percent",
    "field": "text placeholder text-style length digits multiline wrap picture",
    "bar": "back fill percent direction",
    "scroll": "direction bounce",
    "list": "direction gap-between bounce",
    "pages": "circular",
    "animation": "file movement loop",
    "figure": "figure movement",
    "particles": "file",
    "widget": "class",  # one of the game's own, listed in game/ui/widgets/layoutWidgets.cpp
    "include": "layout",
}
# Which attribute names another piece of the game, and its ending.
PIECES = {"animation": ("file", ".anim"), "particles": ("file", ".particles"), "figure": ("figure", ".anim"),
          "widget": ("class", ".widget")}
PICTURES = {"picture", "icon", "pressed", "disabled", "on", "off", "back", "fill", "knob"}
VALUES = {
    "flow": "free|row|column",
    "align-items": "start|center|end",
    "justify": "start|center|end",
    "align": "start|center|end|left|right",
    "vertical": "top|center|bottom",
    "direction": "vertical|horizontal|both",
    "flip": "yes|no|mirrored|back",
    "hidden clip touch grey wrap shrink enabled checked digits multiline bounce circular loop late price": "yes|no",
    "x y dx dy scale rotation opacity order grow gap percent length lines tag gap-between": r"-?\d+(\.\d+)?",
    "width height": r"\d+(\.\d+)?%?|fill",
    "anchor": r"-?[\d.]+ -?[\d.]+",
    "pad": r"\d+( \d+){0,3}",
    "at": r"(left|right|top|bottom|center)( (left|right|top|bottom|center))?",
    "repeat": r"\d+(\.\.\d+)?",
    "color": "#[0-9a-f]{6}([0-9a-f]{2})?",
}
PATTERNS = {name: re.compile(f"({pattern})$") for names, pattern in VALUES.items() for name in names.split()}


class Element:
    def __init__(self, kind, attributes, file, line):
        self.kind, self.attributes, self.file, self.line = kind, dict(attributes), file, line
        self.children = []

    def mistake(self, what):
        return Mistake(self.file, self.line, what)


def read(file):
    """The file's root element; every element knows its line."""
    parser, stack, root = xml.parsers.expat.ParserCreate(), [], []

    def start(kind, attributes):
        element = Element(kind, attributes, file, parser.CurrentLineNumber)
        (stack[-1].children if stack else root).append(element)
        stack.append(element)

    def text(data):
        if data.strip():
            raise Mistake(file, parser.CurrentLineNumber, f'text belongs into an attribute: "{data.strip()}"')

    parser.StartElementHandler = start
    parser.EndElementHandler = lambda kind: stack.pop()
    parser.CharacterDataHandler = text
    try:
        parser.Parse(file.read_bytes(), True)
    except xml.parsers.expat.ExpatError as error:
        raise Mistake(file, error.lineno, xml.parsers.expat.ErrorString(error.code)) from None
    return root[0]


class Builder:
    def __init__(self, source, report):
        self.folder, self.report = source / "layouts", report
        self.texts = texts.keys(source, report)
        self.styles = {}
        text_styles = []
        for style in read(self.folder / "styles.xml").children:
            if style.kind == "text":
                name = style.attributes.pop("name")
                text_styles.append(" ".join([name, *(f"{key} {value}" for key, value in style.attributes.items())]))
                continue
            self.check(style)
            self.styles[style.kind, style.attributes.pop("name", "")] = style.attributes
        report.write("layouts/text.styles", "\n".join(text_styles) + "\n")

    def check(self, element):
        if element.kind not in ELEMENTS:
            raise element.mistake(f"there is no element <{element.kind}>; there are: {', '.join(ELEMENTS)}")
        for name, value in element.attributes.items():
            if name not in PLACE and name not in ELEMENTS[element.kind].split():
                raise element.mistake(f"<{element.kind}> has no attribute {name}")
            if name in PATTERNS and "{i}" not in value and not PATTERNS[name].match(value):
                raise element.mistake(f'{name}="{value}" is not one of {PATTERNS[name].pattern[1:-2]}')

    def expand(self, element, number=None, depth=0):
        """The element with its style, its repetitions counted out and included files put in."""
        if depth > 40:
            raise element.mistake("it stands in itself")
        self.check(element)
        own = {k: v.replace("{i}", str(number)) if number is not None else v for k, v in element.attributes.items()}
        style = own.pop("style", "")
        if style and (element.kind, style) not in self.styles:
            names = ", ".join(name for kind, name in self.styles if kind == element.kind and name)
            raise element.mistake(f"<{element.kind}> has no style {style}; it has: {names}")
        own.pop("repeat", None)
        result = Element(element.kind, {**self.styles.get((element.kind, ""), {}), **self.styles.get((element.kind, style), {}),
                                        **own}, element.file, element.line)
        if element.kind == "include":
            file = self.folder / (result.attributes.pop("layout", "") + ".xml")
            if not file.exists():
                raise element.mistake(f"there is no layout {file.name}")
            included = self.expand(read(file), number, depth + 1)
            included.attributes.update(result.attributes)
            return included
        where = f"{element.file.name}:{element.line}"
        for name in PICTURES & result.attributes.keys():
            self.report.uses(result.attributes[name], where)
        attribute, ending = PIECES.get(element.kind, ("", ""))
        if name := result.attributes.get(attribute):
            self.report.uses(name + ending, where)
        for name in ("text", "placeholder"):
            key = result.attributes.get(name, "")
            if key.startswith("@") and key[1:] not in self.texts:
                raise element.mistake(f'there is no text "{key[1:]}" in assets/texts')
        for child in element.children:
            first, _, last = child.attributes.get("repeat", "").rpartition("..")
            if not last:
                result.children.append(self.expand(child, number, depth + 1))
            else:
                for i in range(int(first or 1), int(last) + 1):
                    result.children.append(self.expand(child, i, depth + 1))
        return result


def write(element, lines, indent=""):
    attributes = "".join(f" {k}={quoteattr(v)}" for k, v in element.attributes.items() if v != "")
    lines.append(f"{indent}<{element.kind}{attributes}{'' if element.children else '/'}>")
    for child in element.children:
        write(child, lines, indent + " ")
    if element.children:
        lines.append(f"{indent}</{element.kind}>")


def build(source, out, report):
    builder = Builder(source, report)
    seen = {}
    for file in sorted(builder.folder.rglob("*.xml")):
        if file.name == "styles.xml":
            continue
        if file.stem in seen:
            raise Mistake(file, 1, f"{seen[file.stem]} bears the same name")
        seen[file.stem] = file
        try:
            lines = []
            write(builder.expand(read(file)), lines)
            report.write(f"layouts/{file.stem}.csb", "\n".join(lines) + "\n")
        except Mistake as mistake:
            report.error(mistake.file, mistake.line, mistake.what)
