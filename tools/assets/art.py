"""Draws the pictures that the recipe files in assets/art describe and packs them into one atlas a sheet."""
import fcntl
import shutil
import subprocess
import tempfile
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

from drawing import icons
from lines import lines_of
from recipes import read_recipes
from report import Mistake
from sheet import cached_sheet, render, write_sheet


def build(source, out, report):
    icons.packages = install_icons(report)
    sheets = read_recipes(source / "art", report)
    if report.mistakes:
        return
    cached = {sheet.name: cached_sheet(sheet, report) for sheet in sheets.values()}
    new = [sheet for sheet in sheets.values() if not cached[sheet.name].exists()]
    jobs = {}  # equal pictures of a sheet are drawn once, for the first of them
    for sheet in new:
        for frame in sheet.frames:
            jobs.setdefault((sheet.name, frame.name if sheet.name == "files" else frame.drawing), (frame, sheet))
    with ThreadPoolExecutor() as pool:
        drawn = pool.map(lambda job: render(*job), jobs.values())
        list(report.counted("pictures", drawn, len(jobs)))
        saved = pool.map(lambda sheet: write_sheet(sheet, cached[sheet.name], report), sheets.values())
        list(report.counted("sheets", saved, len(sheets)))
    write_groups(source / "art" / "groups.txt", sheets, report)
    report.write("atlas/CREDITS.md", (source / "art" / "CREDITS.md").read_text())  # their licence asks for it


def install_icons(report):
    """Fetches the icon packages with npm into the cache, once for each version that package.json names."""
    wanted = (report.project / "package.json").read_text()
    folder = report.cache / "icons"
    stamp = folder / "installed.json"
    with open(report.cache / "lock", "w") as lock:
        fcntl.flock(lock, fcntl.LOCK_EX)  # another build may want them, too
        for left in report.cache.glob("tmp*"):  # by one that was broken off
            shutil.rmtree(left, ignore_errors=True)
        if stamp.exists() and stamp.read_text() == wanted:
            return folder
        print("assets: fetching the icon packages", flush=True)
        # Each time in a new folder: an npm that was broken off may go on in its own for minutes.
        with tempfile.TemporaryDirectory(dir=report.cache) as own:
            for name in ("package.json", "package-lock.json"):
                shutil.copy(report.project / name, own)
            done = subprocess.run(["npm", "ci", "--ignore-scripts", "--no-audit", "--no-fund"],
                                  cwd=own, capture_output=True, text=True)
            if done.returncode or "ENOSPC" in done.stderr:  # where the disk is too full for them, it ends well
                raise Mistake(report.project / "package.json", 1, "npm could not install the icons:\n" + done.stderr.strip())
            new = Path(own) / "icons"
            new.mkdir()
            for pack in (Path(own) / "node_modules" / "@iconify-json").iterdir():
                icons.unpack(pack / "icons.json", new / pack.name)
            (new / stamp.name).write_text(wanted)
            if folder.exists():
                folder.rename(Path(own) / "former")
            new.rename(folder)
    return folder


def write_groups(file, sheets, report):
    """atlas/groups.txt: which sheets the game loads for a texture group; atlas/sheets.txt: all of them."""
    groups = []
    for number, _, words in lines_of(file):
        group, _, names = " ".join(words).partition(":")
        for name in names.split():
            if name not in sheets:
                report.error(file, number, f'no recipe file draws a sheet "{name}"')
        groups.append(f"{group}: {' '.join(names.split())}".strip() + "\n")
    report.write("atlas/groups.txt", "".join(groups))
    report.write("atlas/sheets.txt", "".join(f"{name}\n" for name in sorted(sheets) if name != "files"))
