"""What the asset builder has found and made: mistakes, pictures in use, files written, and what is up to date."""
import csv
import hashlib
import io
import json
import os
import re
import sys

from codenames import asked_by

STAMPS = ".built.json"
WORDS = {"png": "picture", "mp3": "sound", "anim": "animation", "particles": "effect", "widget": "widget", "xml": "name"}


class Mistake(Exception):
    """A fault in a source file. Raise it to stop the module, or call report.error to go on and find more."""

    def __init__(self, file, line, what):
        super().__init__(what)
        self.file, self.line, self.what = file, line, what


class Report:
    def __init__(self, project, out, scale=1):
        self.project, self.out, self.scale = project, out, scale
        self.cache = project / "build" / "cache"  # shared by all build folders: rendered pictures, icon packages
        self.cache.mkdir(parents=True, exist_ok=True)
        out.mkdir(parents=True, exist_ok=True)
        self.mistakes = 0
        self.named = set()
        self.kinds = {}  # kind -> its record of this run or the last one
        self.record = None
        try:
            self.last = json.loads((out / STAMPS).read_text())  # what the last run made there, kind by kind
        except (OSError, ValueError):
            self.last = {}

    def error(self, file, line, what):
        """Names a mistake as a compiler does. The build goes on, to find more of them, and fails at the end."""
        try:
            file = file.relative_to(self.project)
        except (AttributeError, ValueError):
            pass
        mistake = f"{file}:{line}: error: {what}"
        if mistake not in self.named:  # several kinds read the same tables
            print(mistake, file=sys.stderr, flush=True)
        self.named.add(mistake)
        self.mistakes += 1

    def counted(self, what, results, total):
        """Hands on these results, and shows in the terminal how many have come: who sees nothing move breaks off."""
        for number, result in enumerate(results, 1):
            if sys.stdout.isatty():
                print(f"assets: {number} of {total} {what}", end="\r" if number < total else "\n", flush=True)
            yield result

    def uses(self, name, where):
        """Tells that something asks for "x.png", "x.mp3" or the text "@x". `where` is what to print: "x.xml:12"."""
        if name:
            self.record["uses"].setdefault(name, str(where))

    def makes(self, name):
        self.record["makes"].append(name)

    def write(self, name, content):
        """Writes a file of the out folder if its content changed. Files that a later run no longer writes go."""
        path = self.out / name
        data = content.encode() if isinstance(content, str) else content
        if not path.exists() or path.read_bytes() != data:
            path.parent.mkdir(parents=True, exist_ok=True)
            path.write_bytes(data)
        self.wrote(name)

    def wrote(self, name):
        """For a file that the module wrote by itself."""
        self.record["files"].append(str(name))

    def begin(self, kind, sources):
        """False if nothing changed since the last run that went well."""
        stamp = hashlib.sha1(f"{self.scale}".encode())
        for file in sorted(set(sources)):
            if file.is_file():
                stamp.update(os.path.relpath(file, self.project).encode() + file.read_bytes())
        stamp = stamp.hexdigest()
        last = self.last.get(kind)
        if last and last["stamp"] == stamp and all((self.out / f).exists() for f in last["files"]):
            self.kinds[kind] = last
            return False
        if last:  # until it ends well: a mistake that is taken back must not leave its files there
            last["stamp"] = ""
            (self.out / STAMPS).write_text(json.dumps(self.last))
        self.record = self.kinds[kind] = {"stamp": stamp, "files": [], "uses": {}, "makes": []}
        self.mistakes_before = self.mistakes
        return True

    def end(self, kind):
        before = set(self.last.get(kind, {}).get("files", []))
        if self.mistakes > self.mistakes_before:  # the next run that ends well clears away what this one has left
            self.record |= {"stamp": "", "files": sorted(before.union(self.record["files"]))}
        else:
            for old in before.difference(self.record["files"]):
                (self.out / old).unlink(missing_ok=True)
        self.last[kind] = self.record
        (self.out / STAMPS).write_text(json.dumps(self.last))

    def list_missing(self, published=None, parts=()):
        """Writes down what is asked for and not there: in all that was built, or for players who have what is published
        there and now get these parts. Says whether that is a mistake: a page may be looked at before all is there, but
        nobody plays with a thing of the tables that is half there."""
        def is_sent(file):
            return not parts or file.partition("/")[0] in parts

        built = {file: self.out / file for record in self.kinds.values() for file in record["files"]}
        theirs = published_by(published / "state.json", published) if published else {}
        coming = {file: place for files in (theirs, built) for file, place in files.items() if is_sent(file) == (files is built)}
        new, made = names_in(built), names_in(coming).union(self.kinds["codenames"]["makes"])  # and the code's widgets
        uses = {}
        if published:
            tables = [place for file, place in coming.items() if file.startswith("tables/")]
            asks, brought = asked_by(self.project, tables), names_in(published_by(self.out / "program", published))
            uses = {name: name.rpartition("@")[0] or "assets/texts" for name in brought
                    if "@" in name and asks(re.split("[@,]", name)[1])}
        for kind, record in self.kinds.items():
            if is_sent(kind) or kind == "codenames":
                uses.update(record["uses"])
        missing = sorted(name for name in set(uses) - made if not ("%" in name and any(map(frames_of(name).fullmatch, made))))
        (self.out / "missing.txt").write_text("".join(f"{name}  {uses[name]}\n" for name in missing))
        for name in missing:
            place, _, key = name.rpartition("@")
            kind = WORDS.get((place or key).rpartition(".")[2], "text")
            remedy = (" by now: tools/publish --whole brings it" if name in new else
                      " any more, and the program asks for it" if uses[name] == (place or "assets/texts") else "")
            print(f'{uses[name]}: there is no {kind} "{key.removesuffix(".widget")}"{remedy}', file=sys.stderr, flush=True)
        needed = self.kinds["tables"]["uses"] if "tables" in self.kinds else {}
        return any(published or name in needed for name in missing)


def published_by(state, published):
    """Where the files of such a list lie: "state.json" has what was published last, "program" what came with the program."""
    return {file["name"]: published / "data" / file["code"] for file in json.loads(state.read_text())["fileInfoList"]}


def names_in(files):
    """What can be asked for where these files are: they themselves, the pictures of their sheets, the texts, and what has
    a name in a layout or in the server's words."""
    names = {*files, *(name.rpartition("/")[2] for name in files)}
    for name, place in files.items():
        if name.endswith(".atlas"):
            names.update(line.split()[0] for line in place.read_text().splitlines())
        if name == "texts/en_us.texts":
            names.update("@" + key.removesuffix(".other") for key in place.read_text().split("\0")[:-1:2])
        if name.endswith(".csb"):
            layout = name.rpartition("/")[2].replace(".csb", ".xml")
            names.update(f"{layout}@{element}" for element in re.findall(' name="([^"]+)"', place.read_text()))
        if name == "tables/L_ServerText.csv":
            rows = csv.DictReader(io.StringIO(place.read_text()))
            names.update(f"L_ServerText.csv@{row.get('Key')},{row.get('Language')}" for row in rows)
    return names


def frames_of(name):
    """`coin%04d.png` stands for numbered pictures."""
    return re.compile(re.sub(r"%0?\d*d", r"\\d+", re.escape(name).replace("\\%", "%")))
