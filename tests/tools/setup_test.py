"""What can't end well is refused before it begins, and the player reads why."""
import os
import shutil
import subprocess
import tempfile
import unittest
from pathlib import Path

SETUP = Path(__file__).resolve().parents[2] / "setup"


class Setup(unittest.TestCase):
    def test_an_old_compiler_is_named_as_the_reason(self):
        with tempfile.TemporaryDirectory() as folder:
            for tool in ("ls", "grep", "sort", "head"):
                (Path(folder) / tool).symlink_to(shutil.which(tool))
            compiler = Path(folder) / "clang++"
            for version, taken in ("14.0.6", False), ("16", True), ("20.1.2", True):
                compiler.write_text(f"#!/bin/sh\necho {version}\n")
                compiler.chmod(0o755)
                answer = subprocess.run([shutil.which("bash"), SETUP, "--compiler"], env={"PATH": folder},
                                        capture_output=True, text=True)
                with self.subTest(version):
                    self.assertEqual(answer.stdout.strip(), str(compiler) if taken else "")
                    self.assertEqual("needs clang++ 16 or later" in answer.stderr, not taken)

    @unittest.skipUnless(os.geteuid() == 0, "only root can give a file away")
    def test_a_player_builds_without_sudo(self):
        with tempfile.TemporaryDirectory() as folder:
            setup = shutil.copy(SETUP, folder)
            os.chown(setup, 1000, 1000)
            answer = subprocess.run([shutil.which("bash"), setup], env=os.environ | {"SUDO_USER": "anna"},
                                    capture_output=True, text=True)
            self.assertIn("Without sudo", answer.stdout)


if __name__ == "__main__":
    unittest.main()
