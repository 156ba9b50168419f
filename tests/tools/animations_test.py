"""Animations, particles and ground, as a designer writes them: a line each, mistakes named with theirs."""
import contextlib
import io
import sys
import tempfile
import unittest
from pathlib import Path

PROJECT = Path(__file__).resolve().parent.parent.parent
sys.path.insert(0, str(PROJECT / "tools" / "assets"))

import animations  # noqa: E402
import maps  # noqa: E402
import particles  # noqa: E402
from report import Report  # noqa: E402


class Designer(unittest.TestCase):
    def build(self, module, text):
        """Builds one file. Returns what the game would read, by name, and what was complained of."""
        kind = module.__name__
        with tempfile.TemporaryDirectory() as folder:
            project = Path(folder)
            ending = {"animations": "anim"}.get(kind, kind)
            (project / kind).mkdir()
            (project / kind / f"test.{ending}").write_text(text)
            report = Report(project, project / "out")
            report.begin(kind, [])
            complaints = io.StringIO()
            with contextlib.redirect_stderr(complaints):
                module.build(project, project / "out", report)
            made = {file.stem: file.read_text().splitlines() for file in (project / "out" / kind).glob("*")}
            return made, complaints.getvalue()

    def test_names_every_mistake_with_its_line(self):
        for module, text, line, words in (
                (animations, "a glow\na rays", 2, "made twice, first in test.anim:1"),
                (animations, "\na glov", 2, 'no template "glov"'),
                (animations, "a glow size=big", 1, "a size is 80 or 300x60"),
                (animations, "a glow sice=8", 1, 'no setting "sice"'),
                (animations, "a glow seconds=long", 1, "should be a number"),
                (animations, "a figure of=nobody", 1, 'no figure "nobody"'),
                (animations, "    part x y.png", 1, 'belongs to an "animation"'),
                (animations, "animation a 9x9\n    part p q.png of=r", 2, 'no part "r"'),
                (animations, "animation a 9x9\n    movement m 0 loop", 2, "its seconds"),
                (animations, "animation a 9x9\n    part p q.png\n    movement m 1 loop\n    p x 1:0 0:1", 4, "out of order"),
                (animations, "animation a 9x9\n    part p q.png\n    movement m 1 loop\n    p z 0:1", 4, "a track changes"),
                (particles, "a rate=10\nb rat=10", 2, 'no setting "rat"'),
                (maps, "a of=x.png*many", 1, "many")):
            with self.subTest(text):
                complaint = self.build(module, text)[1]
                self.assertIn(f":{line}: error: ", complaint)
                self.assertIn(words, complaint)

    def test_one_line_makes_an_animation_of_any_size_and_name(self):
        made, complaint = self.build(animations, "flame{1,2} fire size=200x100 at=5,0 movements=burn")
        self.assertEqual((complaint, sorted(made)), ("", ["flame1", "flame2"]))
        self.assertEqual(made["flame1"][0], "size 200 100")
        self.assertIn("movement burn 0.8 loop", made["flame1"])

    def test_any_of_the_joined_templates_may_name_the_movement(self):
        for line in ("a glow movements=rest + smoke", "a glow + smoke movements=rest"):
            made, _ = self.build(animations, line)
            self.assertIn("movement rest 3 loop", made["a"])

    def test_a_quick_loop_keeps_its_pace_beside_a_slow_one(self):
        made, _ = self.build(animations, "a rays seconds=8 + floating seconds=2 height=10")
        heights = next(line for line in made["a"] if line.startswith("track") and " y " in line).split()[4:]
        self.assertEqual([at for at, height in zip(heights[::2], heights[1::2]) if height == "5"], ["1", "3", "5", "7"])

    def test_further_movements_show_only_their_own_parts(self):
        made, _ = self.build(animations, "a glow movements=wait | burst movements=go")
        lines = made["a"]
        wait, go = (lines.index(next(line for line in lines if line.startswith(f"movement {name}"))) for name in ("wait", "go"))
        holders = [line.split()[1] for line in lines if line.startswith("part ") and line.split()[2:4] == ["-", "-"]]
        self.assertIn(f"track {holders[1]} alpha linear 0 0", lines[wait:go])
        self.assertIn(f"track {holders[0]} alpha linear 0 0", lines[go:])

    def test_written_out_animations_keep_what_they_say(self):
        made, complaint = self.build(animations, "animation sign 120x140\n    part board b.png y=-10 turn=3\n"
                                                 "    part paper p.png of=board add=yes\n    movement swing 2 once\n"
                                                 "        paper turn 0:-3 1:3 over")
        self.assertEqual(complaint, "")
        self.assertEqual(made["sign"], ["size 120 140", "part board b.png - 0 -10 3 1 1 1 #ffffff 0",
                                        "part paper p.png board 0 0 0 1 1 1 #ffffff 0 add",
                                        "movement swing 2 once", "track paper turn over 0 -3 1 3"])

    def test_ground_is_strewn_the_same_way_every_time(self):
        line = "a size=20x10 seed=3 of=grass.png*3,stone.png"
        first, second = (self.build(maps, line)[0]["a"] for _ in range(2))
        self.assertEqual(first, second)
        self.assertEqual(first[:3], ["20 10 204 102", "a grass.png", "b stone.png"])
        rows = first[3:]
        self.assertEqual((len(rows), {len(row) for row in rows}), (10, {20}))
        self.assertGreater("".join(rows).count("a"), "".join(rows).count("b"))


if __name__ == "__main__":
    unittest.main()
