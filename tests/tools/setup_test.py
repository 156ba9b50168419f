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
        for tool in ("ls", "grep", "sort", "head", "dirname", "stat", "id", "flock", "mkdir"):
            (self.folder / tool).symlink_to(shutil.which(tool))

    def run_script(self, script, *words, user=None, **settings):
        return subprocess.run([shutil.which("bash"), script, *words], env={"PATH": str(self.folder)} | settings,
                              user=user, capture_output=True, text=True)

    def test_an_old_compiler_is_named_as_the_reason(self):
        # Not in /tmp, which runs no programs on some machines.
        compiler = Path(self.enterContext(tempfile.TemporaryDirectory(dir=Path.cwd()))) / "clang++"
        for version, taken in ("14.0.6", False), ("16", True), ("20.1.2", True):
            compiler.write_text(f"#!/bin/sh\necho {version}\n")
            compiler.chmod(0o755)
            answer = self.run_script(SETUP, "--compiler", PATH=f"{self.folder}:{compiler.parent}")
            with self.subTest(version):
                self.assertEqual(answer.stdout.strip(), str(compiler) if taken else "")
                self.assertEqual("needs clang++ 16 or later" in answer.stderr, not taken)

    def test_what_conda_sets_in_the_shell_is_left_aside(self):
        (self.folder / "pkg-config").symlink_to("/usr/bin/false")
        (self.folder / "sdl2.pc").write_text("Name: SDL\nDescription: conda's\nVersion: 2\nRequires: strange\n")
        settings = dict.fromkeys(("CMAKE_PREFIX_PATH", "PKG_CONFIG_PATH"), str(self.folder))
        settings |= dict.fromkeys(("CXX", "CXXFLAGS", "LDFLAGS"), "--strange")
        done = subprocess.run(["cmake", "--preset", "play", "-B", self.folder / "build"], cwd=SETUP.parent, text=True,
                              env=os.environ | settings | {"PATH": f"{self.folder}:{os.environ['PATH']}"},
                              capture_output=True)
        self.assertEqual(done.returncode, 0, done.stderr)

    @unittest.skipUnless(os.geteuid() == 0, "only root can give a folder away")
    def test_a_game_is_built_and_hosted_by_its_owner_alone(self):
        play = shutil.copy(SETUP.with_name("play"), self.folder)
        self.folder.chmod(0o755)
        self.assertIn("You can't build the game here", self.run_script(play, user=1000).stdout)
        key = self.folder / "build/play/published/key"
        key.parent.mkdir(parents=True)
        os.chown(key.parents[1], 1000, 1000)
        for words in (), ("--server", "127.0.0.1:8090", "--open_id", "bob"):
            self.assertIn("hasn't built the game here to its end", self.run_script(play, *words).stdout)
        key.touch(0o600)
        key.with_name("program").touch()
        for owner, user in (1000, 0), (0, 1000):
            os.chown(key, owner, owner)
            self.assertIn("only that player can host it", self.run_script(play, user=user).stdout)
        key.chmod(0o666)  # as in a folder that another machine shares, where all belongs to root
        self.assertIn("./setup", self.run_script(play, user=1000).stderr)
        os.chown(self.folder, 1000, 1000)
        for script in play, shutil.copy(SETUP.with_name("test"), self.folder):
            self.assertIn("Without sudo", self.run_script(script, SUDO_USER="anna").stdout)

    def test_a_second_player_waits_for_the_build_and_not_for_the_game(self):
        folder = Path(self.enterContext(tempfile.TemporaryDirectory(dir=Path.cwd())))
        for program, script in {"setup": "echo builds; read line", "tools/build": "", "build/play/published/program": "",
                                "build/play/kingdom": "flock -n . echo plays"}.items():
            (folder / program).parent.mkdir(parents=True, exist_ok=True)
            (folder / program).write_text(f"#!/bin/sh\n{script}\n")
            (folder / program).chmod(0o755)
        play = shutil.copy(SETUP.with_name("play"), folder), "--server", "127.0.0.1:8090", "--open_id", "bob"
        pipes = dict.fromkeys(("stdin", "stdout"), subprocess.PIPE)
        with subprocess.Popen(play, text=True, **pipes) as first:
            self.assertEqual(first.stdout.readline(), "builds\n")
            with subprocess.Popen(play, text=True, **pipes) as second:
                self.assertIn("Another ./play is still building", second.stdout.readline())
                first.communicate("\n")
                self.assertEqual(second.communicate("\n")[0], "builds\nplays\n")


if __name__ == "__main__":
    unittest.main()
