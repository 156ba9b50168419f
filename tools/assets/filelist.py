"""The list of all data files, "flist", by which the launcher tells what an update has to bring. It is true even when
there are mistakes, and what they concern is still the former."""
import hashlib
import json


def build(source, out, report):
    written = {file for kinds in (report.last, report.kinds) for record in kinds.values() for file in record["files"]}
    files = [{"name": name, "code": code((out / name).read_bytes())} for name in sorted(written - {"flist"})
             if (out / name).exists()]
    program = report.kinds["codenames"]["stamp"]  # the code that they are made for
    report.write("flist", json.dumps({"version": 1, "bgkVersion": 1, "program": program, "fileInfoList": files}))


def code(content):
    return hashlib.md5(content.hex().upper().encode()).hexdigest()
