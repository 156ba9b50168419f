"""A build that fails begins anew after an upgrade of the system. Any other mistake is its author's, who reads it."""
import os
import shutil
import subprocess
import tempfile
import unittest
from pathlib import Path

BUILD = Path(__file__).resolve().parents[2] / "tools" / "build"
HEADERS = "stdlib.h 100\nzip.h 200\n"


class Build(unittest.TestCase):
    def test_only_an_upgrade_lets_a_failed_build_begin_anew(self):
        folder = Path(self.enterContext(tempfile.TemporaryDirectory(dir=Path.cwd())))  # some /tmp run no programs
        rules, known = folder / "build/play/CMakeFiles/rules.ninja", folder / "build/play/headers"
        rules.parent.mkdir(parents=True)
        rules.touch()
        (folder / "build/play/CMakeCache.txt").write_text(f"CMAKE_HOME_DIRECTORY:INTERNAL={folder}\n")
        (folder / "tools").mkdir()
        shutil.copy(BUILD, folder / "tools")
        for name, does in {"cmake": 'echo "$1"; [ "$1" = --fresh ]',
                           "find": 'echo "$HEADERS"; exit 1'}.items():  # a Linux may keep clang's headers elsewhere
            (folder / name).write_text(f"#!/bin/sh\n{does}\n")
            (folder / name).chmod(0o755)
        for what, now, anew in (("nothing", HEADERS, False), ("another package", "new.h 1\n" + HEADERS, False),
                                ("an upgrade", HEADERS.replace("100", "101"), True),
                                ("a package that is gone", "stdlib.h 100\n", True)):
            known.write_text(HEADERS)
            done = subprocess.run([folder / "tools/build", "play"], capture_output=True, text=True, env=os.environ | {
                "PATH": f"{folder}:{os.environ['PATH']}", "HEADERS": now.strip()})
            with self.subTest(what):
                self.assertEqual("--fresh" in done.stdout, anew, done.stderr)
                self.assertTrue(done.stdout.endswith("--build\n"))
                self.assertNotEqual(done.returncode, 0)


if __name__ == "__main__":
    unittest.main()
