"""The game's tables. One CSV file a table in its feature's folder under assets/tables, its first line naming the columns. A cell holds a
number, a text, entries with blanks between them, or pairs such as "341:1000 357:250".

A big regular table comes from a script, x.py, with a function tables() that gives one or more of them:

    def tables():
        rows = [["Lv", "Cost"]] + [[level, {341: 100 * level}] for level in range(1, 31)]
        return {"L_BuildLevel": rows}

None is an empty cell, a dict a pair list, a list or tuple its entries with blanks between them.
The game itself checks what the cells mean, when it starts and in its tests.
"""
import csv
import io
import re
from collections import defaultdict

from lines import cells_of
from report import Mistake
from texts import SCRIPTS, check_slots, load, share_table_scripts

# What each kind of building has besides its numbers, and where.
BUILDING = {"@{}.Name": "texts/city/buildings.csv", "@{}.Des": "texts/city/buildings.csv", "{}.mp3": "sound/effects.txt"}
LANGUAGES = {"en": "en", "cn": "zh_CN", "hk": "zh_TW", "alb": "ar", "0": "en", "1": "zh_CN", "13": "zh_TW", "12": "ar"}


def build(source, out, report):
    made = {}
    share_table_scripts(source)  # so that scripts can use each other's numbers
    for file in sorted((source / "tables").rglob("*.csv")):
        try:
            add(file, file.stem, cells_of(file), made, report)
        except Mistake as mistake:
            report.error(mistake.file, mistake.line, mistake.what)
    for file in sorted((source / "tables").rglob("*.py")):
        module = load(file)
        for name, rows in module.tables().items() if hasattr(module, "tables") else ():
            add(file, name, [(1, [cell(value) for value in row]) for row in rows], made, report)


def add(file, name, rows, made, report):
    if name in made:
        return report.error(file, 1, f"{name} comes from {made[name].name} already")
    made[name] = file
    columns = rows[0][1] if rows else []
    if not columns or len(set(columns)) != len(columns) or "" in columns:
        return report.error(file, 1, "the first line must name each column, and each once")
    for line, row in rows:
        if len(row) != len(columns):
            report.error(file, line, f"{len(row)} cells for {len(columns)} columns")
        for picture in re.findall(r"[^ ]+\.png", " ".join(row)):
            report.uses(picture, f"{file.name}:{line}")
    if name == "L_BuildList":
        for _, (kind, *_) in rows[1:]:
            for need, place in BUILDING.items():
                report.uses(need.format(kind), f"assets/{place}")
    if name == "L_BuildModel":
        for _, (*_, model) in rows[1:]:
            report.uses(f"{model}.png", "assets/art/main.art")
    if "Language" in columns:
        check_words(file, columns, rows[1:], report)
    text, last = io.StringIO(), 0
    writer = csv.writer(text, lineterminator="\n")
    for line, row in rows:  # each on its own line of the file, which the game names where it finds a mistake
        text.write("\n" * (line - sum(cell.count("\n") for cell in row) - last - 1))
        writer.writerow(row)
        last = line
    report.write(f"tables/{name}.csv", text.getvalue())


def check_words(file, columns, rows, report):
    """What the server itself says and writes, a row for each language. Texts with a key have slots, as in assets/texts."""
    rows = [(line, defaultdict(str, zip(columns, row))) for line, row in rows]
    english = {words["Key"]: words["Text"] for _, words in rows if words["Language"] == "en"}
    for line, words in rows:
        language, key = LANGUAGES.get(words["Language"]), words["Key"]
        if not language:
            report.error(file, line, f'there is no language "{words["Language"]}"; there are: {", ".join(LANGUAGES)}')
        elif not re.search(SCRIPTS[language], " ".join(words.values())):
            report.error(file, line, "isn't written in its language; a spreadsheet saves it as UTF-8")
        elif key and key not in english:
            report.error(file, line, f"{key} has no text in en")
        elif key:
            check_slots(file, line, key, language, words["Text"], [key, english[key]], report)


def cell(value):
    if value is None:
        return ""
    if isinstance(value, bool):
        return str(int(value))
    if isinstance(value, float):
        return f"{value:.12g}"
    if isinstance(value, dict):
        return " ".join(f"{key}:{cell(amount)}" for key, amount in value.items())
    if isinstance(value, (list, tuple)):
        return " ".join(map(cell, value))
    return str(value)
