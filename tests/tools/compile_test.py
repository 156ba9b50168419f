"""Who saves a header during a build gets what was compiled with the old one made anew."""
import subprocess
import tempfile
import unittest
from pathlib import Path

COMPILE = Path(__file__).resolve().parents[2] / "tools" / "compile"


class Compile(unittest.TestCase):
    def test_a_header_that_is_saved_after_it_was_read_counts(self):
        compiler = "sh -c 'seen=$$(cat $in); sleep 0.1; echo new > $in; echo $$seen > $out'"
        with tempfile.TemporaryDirectory() as folder:
            header, object, rules = (Path(folder) / name for name in ("header", "object", "build.ninja"))
            header.write_text("old")
            rules.write_text(f"rule compile\n  command = \"{COMPILE}\" $out {compiler}\nbuild object: compile header\n")
            for made in "old\n", "new\n":
                subprocess.run(["ninja", "-C", folder], check=True, capture_output=True)
                self.assertEqual(object.read_text(), made)


if __name__ == "__main__":
    unittest.main()
