"""The list of all data files, "flist", by which the launcher tells what an update has to bring. It carries the
numbers of what this machine's update server has published last (in the folder "published" beside the output),
since the installed data hold all of that already."""
import hashlib
import json


def build(source, out, report):
    published = out.parent / "published" / "state.json"
    state = json.loads(published.read_text()) if published.exists() else {}
    names = sorted({file for record in report.kinds.values() for file in record["files"]} - {"flist"})
    files = [{"name": name, "code": code((out / name).read_bytes())} for name in names]
    report.write("flist", json.dumps({"version": state.get("version", 1), "bgkVersion": state.get("bgkVersion", 1),
                                      "fileInfoList": files}))


def code(content):
    return hashlib.md5(content.hex().upper().encode()).hexdigest()
