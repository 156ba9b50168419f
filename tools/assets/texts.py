"""The game's texts. CSV files in a folder a feature under assets/texts, with the columns key, en, zh_CN, zh_TW, ar:

    before_min,%{time} min ago,%{time}分钟前,%{time}分鐘前,قبل %{time} د
    hero_count.one,one hero,...          chosen by the value "count"; the rest is hero_count.other
    20000.Name,Castle,城堡,城堡,القلعة     what an id is called; also .Des, .Tip and .MoreInfo
    "tip_{7,11..13}",Not now.,...        the same text under several keys

A slot is %{name}, %<name>.d, %s or %d, the same ones in every language, and "%%" is a percent sign. The
texts of an id have no slots and are shown as they stand. Texts that follow a rule may come from a script,
x.py, with a function texts() that yields such rows. Files named x_1.csv hold texts that replace those of the
same key for a while, such as a season's; they may leave languages out.

terms.csv has a word in four languages and, in its last column, the words by which no text may call the same thing.
"""
import ast
import importlib.util
import re
import sys

from lines import cells_of, expand
from report import Mistake

LOCALES = {"en": "en_us", "zh_CN": "zh_cn", "zh_TW": "zh_hk", "ar": "arab"}
TERMS = "terms.csv"
COLUMNS = ["key", *LOCALES]
KEY = re.compile(r"[A-Za-z0-9_]+(\.[A-Za-z0-9_]+)*")
SCRIPTS = {"en": "[A-Za-z]", "zh_CN": "[\u3400-\u9fff]", "zh_TW": "[\u3400-\u9fff]", "ar": "[\u0620-\u064a]"}
SLOT = re.compile(r"%(?:(%)|\{ *([^}]+?) *\}|< *([^>]+?) *>\.([cdEefgGiouXxsq])|([-+#0-9.]*[cdEefgGiouXxsq])|)")


def build(source, out, report):
    tables = {locale + part: {} for locale in LOCALES.values() for part in ("", "_1")}
    seen = {}
    share_table_scripts(source)  # names often follow from a table's numbers
    wrong = wrong_words(source / "texts" / TERMS)
    for file in files(source):
        override = file.stem.endswith("_1")
        for line, row in rows(file, report):
            if not check(file, line, row, override, seen, report):
                continue
            for word, better in wrong.items():
                if any(word in text for text in row[1:]):
                    report.error(file, line, f'{row[0]}: "{word}" is called {better} (terms.csv)')
            for locale, text in zip(LOCALES.values(), row[1:]):
                if text:
                    tables[locale + "_1" * override][row[0]] = text
    for (key, override), where in seen.items():
        if key.endswith(".one") and (key[:-4] + ".other", override) not in seen:
            report.error(*where, f"{key} has no {key[:-4]}.other")
    tell_pictures(source, [int(key[:-5]) for key in tables["en_us"] if re.fullmatch(r"\d+\.Name", key)], report)
    for name, texts in tables.items():
        report.write(f"texts/{name}.texts", "".join(f"{k}\0{t}\0" for k, t in sorted(texts.items())))


def files(source):
    """Those that bring texts."""
    return [file for kind in ("*.csv", "*.py") for file in sorted((source / "texts").rglob(kind)) if file.name != TERMS]


def keys(source, report):
    """What all texts are called, for those that name them."""
    share_table_scripts(source)
    return {row[0] for file in files(source) for _, row in rows(file, report)}


def wrong_words(terms):
    """What no text may say, and the terms in its place."""
    if not terms.exists():
        return {}
    return {word: " / ".join(names) for _, (*names, wrong) in cells_of(terms, [*COLUMNS[1:], "not"])[1:]
            for word in wrong.split()}


def rows(file, report):
    if file.suffix == ".py":
        yield from ((1, [str(cell) for cell in row]) for row in load(file).texts())
        return
    line = 1
    try:
        for line, row in cells_of(file, COLUMNS)[1:]:
            yield from ((line, [*key, *row[1:]]) for key in expand(row[:1]))
    except Mistake as mistake:
        report.error(mistake.file, mistake.line, mistake.what)
    except ValueError as fault:  # in the braces of a key
        report.error(file, line, str(fault))


def share_table_scripts(source):
    """Scripts import the tables' scripts by name, whichever feature's folder they lie in."""
    sys.path[:0] = sorted({str(file.parent) for file in (source / "tables").rglob("*.py")})


def load(file):
    """A generator script of assets/, as a module. Of two entries with one key Python would keep the later."""
    for part in ast.walk(ast.parse(file.read_bytes(), str(file))):
        keys = set()
        for key in filter(None, part.keys if isinstance(part, ast.Dict) else ()):
            if (name := ast.unparse(key)) in keys:
                raise Mistake(file, key.lineno, f"{name} stands there twice")
            keys.add(name)
    spec = importlib.util.spec_from_file_location(f"{file.parent.name}_{file.stem}", file)
    module = importlib.util.module_from_spec(spec)
    spec.loader.exec_module(module)
    return module


def check(file, line, row, override, seen, report):
    key = row[0]
    if len(row) != len(COLUMNS):
        report.error(file, line, f"{key} has {len(row)} cells; a text with a comma stands in double quotes")
        return False
    if not KEY.fullmatch(key):
        report.error(file, line, f'"{key}" is no key: letters, digits and _ only')
        return False
    if (key, override) in seen:
        first, at = seen[key, override]
        report.error(file, line, f"{key} stands in {first.name}:{at} already")
        return False
    seen[key, override] = (file, line)
    good = True
    for column, text in zip(COLUMNS[1:], row[1:]):
        if not text and not override:
            report.error(file, line, f"{key} has no text in {column}")
            good = False
        elif text and not key[0].isdigit():
            good &= check_slots(file, line, key, column, text, row, report)
    for column in strange(row):
        report.error(file, line, f"{key}, {column}: isn't written in this language; a spreadsheet saves it as UTF-8")
        good = False
    return good


def strange(row):
    """The columns without a letter of their language, where the text has words. "VIP" may serve Chinese as it is."""
    texts = {column: SLOT.sub("", text) for column, text in zip(SCRIPTS, row[1:]) if text}
    if not re.search("[A-Za-z]{2}|" + SCRIPTS["zh_CN"] + "|" + SCRIPTS["ar"], " ".join(texts.values())):
        return []
    return [column for column, text in texts.items() if not re.search(SCRIPTS[column], text)
            and (text != texts.get("en") or re.search("[a-z]{2}", text))]


def check_slots(file, line, key, column, text, row, report):
    slots = slots_of(text)
    if slots is None:
        report.error(file, line, f'{key}, {column}: a "%" begins no slot; write "%%" for a percent sign')
        return False
    expected = slots_of(row[1] or text)
    if expected is not None and slots != expected and not key.endswith(".one"):
        report.error(file, line, f"{key}, {column}: has the slots {show(slots)}, English has {show(expected)}")
        return False
    return True


def slots_of(text):
    """Named slots in any order, then the others in theirs; None if there is a fault."""
    named, ordered = set(), []
    for percent, name, formatted, _, positional in SLOT.findall(text):
        if name or formatted:
            named.add(name or formatted)
        elif positional:
            ordered.append(positional)
        elif not percent:
            return None
    return sorted(named) + ordered


def tell_pictures(source, ids, report):
    """Whatever has a name has a picture: its own number, unless icons.py gives it another one."""
    icons = dict(load(source / "tables" / "core" / "icons.py").tables()["L_Icon"][1:])
    for id in ids:
        portrait = "avatar_" if 10000 <= id < 19000 else ""  # heroes
        report.uses(f"{portrait}{icons.get(id, id)}.png", "assets/tables/core/icons.py")


def show(slots):
    return " ".join(slots) or "none"
