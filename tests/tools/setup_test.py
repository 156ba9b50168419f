"""What can't end well is refused before it begins, and the player reads why."""
import os
import shutil
import subprocess
import tempfile
import unittest
from pathlib import Path

SETUP = Path(__file__).resolve().parents[2] / "setup"


class Setup(unittest.TestCase):
    def setUp(self):
        self.folder = Path(self.enterContext(tempfile.TemporaryDirectory()))
        for tool in ("ls", "grep", "sort", "head", "dirname", "stat", "id"):
            (self.folder / tool).symlink_to(shutil.which(tool))

    def run_script(self, script, *words, **settings):
        return subprocess.run([shutil.which("bash"), script, *words], env={"PATH": str(self.folder)} | settings,
                              capture_output=True, text=True)

    def test_an_old_compiler_is_named_as_the_reason(self):
        compiler = self.folder / "clang++"
        for version, taken in ("14.0.6", False), ("16", True), ("20.1.2", True):
            compiler.write_text(f"#!/bin/sh\necho {version}\n")
            compiler.chmod(0o755)
            answer = self.run_script(SETUP, "--compiler")
            with self.subTest(version):
                self.assertEqual(answer.stdout.strip(), str(compiler) if taken else "")
                self.assertEqual("needs clang++ 16 or later" in answer.stderr, not taken)

    @unittest.skipUnless(os.geteuid() == 0, "only root can give a folder away")
    def test_a_game_is_built_and_hosted_by_its_owner_alone(self):
        play = shutil.copy(SETUP.with_name("play"), self.folder)
        build = self.folder / "build/play"
        build.mkdir(parents=True)
        os.chown(build, 1000, 1000)
        self.assertIn("only that player can host it", self.run_script(play).stdout)
        os.chown(self.folder, 1000, 1000)
        self.assertIn("Without sudo", self.run_script(play, SUDO_USER="anna").stdout)


if __name__ == "__main__":
    unittest.main()
