#!/usr/bin/python3 -Xutf8
"""Turns assets/ into what the game loads, in the folder given. Only what changed is made again.

    tools/assets/build.py <out folder> [--scale 2] [--publish <what players have> --parts texts,layouts]

Each kind of data has a module of its own beside this file (see KINDS) with one function:

    def build(source, out, report): ...

`source` is assets/, `out` the folder that the game loads from, `report` a Report (report.py) that takes
mistakes, the names of pictures in use and the files written. A kind is made again only when one of the folders
that it reads, or the code that makes it, has changed.
"""
import argparse
import importlib
import re
import signal
import sys
import time
import traceback
from pathlib import Path

from report import Report, Mistake

NAMES = "../game/core/constants"  # by which the tables' scripts call things
KINDS = {  # and the folders of assets/ that each of them reads
    "art": ["art", "layouts/city/map"],  # the city's ground is paved where its layout has slots
    "sound": ["sound"],
    "layouts": ["layouts", "texts", "tables", NAMES],  # their texts exist
    "tables": ["tables", "texts/core", NAMES],  # with the loading tips
    "texts": ["texts", "tables", NAMES],  # names often follow from a table's numbers
    "animations": ["animations", "art"],  # figures and their joints come with the art
    "particles": ["particles", "art"],
    "maps": ["maps", "art"],
    "store": ["store"],
    "codenames": ["../game", "../engine"],
    "filelist": ["", "../game", "../engine"],
}
TOOLS = Path(__file__).resolve().parent
PROJECT = TOOLS.parent.parent


def main():
    arguments = argparse.ArgumentParser(description="Turns assets/ into what the game loads.")
    arguments.add_argument("out", type=Path)
    arguments.add_argument("--scale", type=float, default=1, help="pixels a design point, for sharper pictures")
    arguments.add_argument("--publish", type=Path, metavar="PUBLISHED", help="for players who have what was published "
                           "there: fails when a picture, text or sound is asked for and not there")
    arguments.add_argument("--parts", help="the kinds that they shall get, such as texts,layouts; without it all")
    chosen = arguments.parse_args()

    out = chosen.out.resolve()
    source = PROJECT / "assets"
    report = Report(PROJECT, out, chosen.scale)
    for kind in KINDS:
        # Without its pictures a kind would be made in vain, and count as up to date.
        if not report.mistakes or kind == "art" or "art" not in KINDS[kind]:
            build(kind, source, out, report)
    if report.mistakes:
        return 1
    return int(report.list_missing(chosen.publish, chosen.parts.split(",") if chosen.parts else []))


def build(kind, source, out, report):
    began = time.time()
    if not report.begin(kind, sources_of(kind, source)):
        return
    try:
        importlib.import_module(kind).build(source, out, report)
    except Mistake as mistake:
        report.error(mistake.file, mistake.line, mistake.what)
    except FileNotFoundError as missing:
        if "/" in str(missing.filename):
            raise
        report.error(PROJECT / "setup", 1, f"{missing.filename} is missing: this script installs it")
    except Exception as fault:
        if not (lines := lines_of_scripts(fault, source)):
            raise
        said = {ValueError: f"{fault}", KeyError: f"something asks for {fault}, which isn't there"}.get(
            type(fault), f"{type(fault).__name__}: {fault}")
        report.error(*line_quoted(said, lines), said)
    report.end(kind)
    print(f"assets: {kind} in {time.time() - began:.1f} s", flush=True)


def lines_of_scripts(fault, source):
    """Through which lines of scripts in assets/ it came."""
    if isinstance(fault, SyntaxError):
        return [(Path(fault.filename), fault.lineno)]
    return [(Path(call.filename), call.lineno) for call in traceback.extract_tb(fault.__traceback__)
            if source in Path(call.filename).parents]


def line_quoted(fault, lines):
    """Where the scripts have what one of them complains of, such as "34=FOOD_5K": first from the call on, then above it.
    Else where the fault came up."""
    if quoted := re.search('"(.+?)"', fault):
        word = re.compile(rf"(?<!\w){re.escape(quoted[1])}(?!\w)")
        for file, first in (*reversed(lines[:-1]), *((file, 1) for file, _ in lines)):
            for number, text in enumerate(file.read_text().splitlines()[first - 1:], first):
                if word.search(text):
                    return file, number
    return lines[-1]


def sources_of(kind, source):
    """The files on which a kind's output depends: what it reads, and the code that it runs."""
    code = TOOLS.rglob("*.py") if kind == "filelist" else code_of(kind)  # which depends on all makers
    return [f for folder in KINDS[kind] for f in (source / folder).rglob("*")] + list(code) + [PROJECT / "package.json"]


def code_of(module, seen=None):
    """A module's file and those that it imports from here."""
    seen = set() if seen is None else seen
    for file in [TOOLS / f"{module}.py", *(TOOLS / module).glob("*.py")]:
        if file.exists() and file not in seen:
            seen.add(file)
            for name in re.findall(r"^\s*(?:from|import) (\w+)", file.read_text(), re.M):
                code_of(name, seen)
    return seen


if __name__ == "__main__":
    signal.signal(signal.SIGINT, signal.SIG_DFL)  # Ctrl+C ends it at once, and isn't told as a fault of the program
    sys.exit(main())
