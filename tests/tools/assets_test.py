"""The asset builder, as a designer meets it: short files in, pictures out, mistakes named with their line."""
import contextlib
import io
import json
import os
import subprocess
import sys
import tempfile
import unittest
import wave
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path
from unittest.mock import patch

PROJECT = Path(__file__).resolve().parent.parent.parent
sys.path.insert(0, str(PROJECT / "tools" / "assets"))

import numpy  # noqa: E402
from PIL import Image  # noqa: E402

import art  # noqa: E402
from atlas import read_atlas  # noqa: E402
from recipes import expand, read_recipes  # noqa: E402
from report import Mistake, Report  # noqa: E402
import sheet  # noqa: E402
from sheet import cached_sheet, render, write_sheet  # noqa: E402
import sound  # noqa: E402


class Builder(unittest.TestCase):
    def setUp(self):
        folder = tempfile.TemporaryDirectory(dir=Path.cwd())  # not in /tmp, which runs no programs on some machines
        self.addCleanup(folder.cleanup)
        self.project = Path(folder.name)
        self.out = self.project / "out"
        (self.project / "art").mkdir()
        self.report = Report(self.project, self.out)
        self.report.begin("art", [])

    def draw(self, text):
        """Builds one sheet from this recipe file. Returns its pictures by name and what was complained of."""
        (self.project / "art" / "test.art").write_text(text)
        complaints = io.StringIO()
        with contextlib.redirect_stderr(complaints):
            sheets = read_recipes(self.project / "art", self.report)
        if complaints.getvalue():
            return {}, complaints.getvalue()
        made = sheets["test"]
        cached = cached_sheet(made, self.report)
        for frame in made.frames:
            render(frame, made)
        write_sheet(made, cached, self.report)
        return {frame.name: frame for frame in read_atlas(self.out / "atlas" / "test.atlas")}, ""

    def test_names_every_mistake_with_its_line(self):
        for text, line, words in (("a.png plate\na.png badge", 2, "drawn twice"),
                                  ("\na.png pannel", 2, 'no recipe "pannel"'),
                                  ("a.png panel fil=slate", 1, 'no setting "fil"'),
                                  ("a.png panel corner=big", 1, "should be a number"),
                                  ("a.png tab on=maybe", 1, "should be yes or no"),
                                  ("a.png panel fill=ambr", 1, 'no colour "ambr"'),
                                  ("sheet a scale=big\na.png badge", 1, "should be a number"),
                                  ("land\n    street 2650,1630\na.png badge", 2, "should read like"),
                                  ("a.png building of=hut", 1, 'no shape "hut"'),
                                  ("shape hut\n    box 0,0,0 4x4x4 colur=red\na.png badge", 2, 'no setting "colur"'),
                                  ("a{1..3}.png medal size={40,50}", 1, "differ in length")):
            with self.subTest(text):
                complaint = self.draw(text)[1]
                self.assertIn(f"test.art:{line}: error: ", complaint)
                self.assertIn(words, complaint)

    def test_lists_in_braces_stand_for_several_lines(self):
        self.assertEqual(expand("x{08..10}.png coin count={1,2,3}".split()),
                         [["x08.png", "coin", "count=1"], ["x09.png", "coin", "count=2"], ["x10.png", "coin", "count=3"]])

    def test_keeps_size_margin_and_borders(self):
        pictures, _ = self.draw("dot.png dot size=40\nbox.png panel width=64 height=50\nsame.png dot size=40")
        dot, box = pictures["dot.png"], pictures["box.png"]
        self.assertEqual((dot.full, box.full), ((40, 40), (64, 50)))
        self.assertLess(dot.image.width, 40)
        self.assertEqual(dot.whole().getchannel("A").getbbox()[0], dot.left)
        self.assertEqual(dot.image.tobytes(), pictures["same.png"].image.tobytes())
        self.assertEqual(len(box.slice), 4)
        self.assertLess(box.slice[0] + box.slice[2], 64)

    def test_a_painted_file_is_as_large_as_the_drawing_that_it_replaces(self):
        (self.project / "art" / "painted").mkdir()
        Image.new("RGB", (128, 100), "#ff0000").save(self.project / "art" / "painted" / "box.png")
        box = self.draw("box.png panel width=64 height=50 painted=box.png")[0]["box.png"]
        self.assertEqual((box.full, len(box.slice), box.image.getpixel((9, 9))), ((64, 50), 4, (255, 0, 0, 255)))
        for size, file, words in (("width=64 height=50", "bx.png", 'no PNG file "bx.png"'),
                                  ("width=64 height=64", "box.png", "has 128 x 100 pixels"),
                                  ("width=256 height=200", "box.png", "needs 256 x 200")):
            with self.subTest(words):
                complaint = self.draw(f"a.png dot\nbox.png panel {size} painted={file}")[1]
                self.assertIn("test.art:2: error: ", complaint)
                self.assertIn(words, complaint)

    def test_transparent_pixels_have_their_neighbours_colour(self):
        red = self.draw("a.png dot fill=#ff0000 rim=#ff0000 size=60")[0]["a.png"].image
        corner = red.getpixel((0, 0))
        self.assertEqual(corner[3], 0)
        self.assertNotEqual(corner[:3], (0, 0, 0))

    def test_what_grows_or_is_stretched_keeps_all_its_colours(self):
        self.draw("dot.png dot size=60\nglow.png light size=60\nbox.png panel")
        modes = [Image.open(self.out / "atlas" / f"test-{number}.png").mode for number in (1, 2)]
        self.assertEqual(modes, ["P", "RGBA"])

    def test_who_breaks_off_a_build_keeps_no_torn_picture(self):
        broken_off = self.project / "pngquant"
        broken_off.write_text("#!/bin/sh\nhead -c 200\nkill -INT $$\n")
        broken_off.chmod(0o755)
        path = f"{self.project}:{sheet.ONE_THREAD['PATH']}"
        with patch.dict(sheet.ONE_THREAD, PATH=path), contextlib.suppress(subprocess.CalledProcessError):
            self.draw("dot.png dot size=60")
        self.assertIn("dot.png", self.draw("dot.png dot size=60")[0])

    def test_who_tries_other_icons_in_vain_goes_back_to_those_he_has(self):
        npm = self.project / "npm"  # which clears its folder before it fetches
        npm.write_text("#!/bin/sh\nrm -rf node_modules\ngrep 1.0 package.json && mkdir -p node_modules/@iconify-json\n")
        npm.chmod(0o755)
        (self.project / "package-lock.json").touch()
        installed = []
        with patch.dict(os.environ, PATH=f"{self.project}:{os.environ['PATH']}"):
            for version in "1.0", "2.0", "1.0":
                (self.project / "package.json").write_text(version)
                with contextlib.suppress(Mistake):
                    art.install_icons(self.report)
                    installed.append(version)
        self.assertEqual(installed, ["1.0", "1.0"])

    def test_two_builds_at_once_fetch_the_icons_once_and_clear_what_a_broken_one_left(self):
        npm = self.project / "npm"
        npm.write_text(f"#!/bin/sh\necho >>{self.project}/fetched\nsleep .1\nmkdir -p node_modules/@iconify-json\n")
        npm.chmod(0o755)
        for name in "package.json", "package-lock.json":
            (self.project / name).write_text("{}")
        tempfile.mkdtemp(dir=self.report.cache)
        with patch.dict(os.environ, PATH=f"{self.project}:{os.environ['PATH']}"), ThreadPoolExecutor() as pool:
            self.assertEqual(len(list(pool.map(art.install_icons, [self.report] * 2))), 2)
        self.assertEqual((self.project / "fetched").read_text(), "\n")
        self.assertEqual(list(self.report.cache.glob("tmp*")), [])

    def test_figures_hang_together(self):
        (self.project / "art" / "wardrobe.art").write_text((PROJECT / "assets" / "art" / "wardrobe.art").read_text())
        pictures, _ = self.draw("hero figure hat=crown weapon=sword mount=#8a5a33")
        known = {"root"}
        for line in (self.out / "figures" / "hero.rig").read_text().splitlines()[1:]:
            part, frame, parent, *_ = line.split()
            self.assertIn(parent, known, "a parent stands above its children")
            self.assertIsNotNone(pictures[frame].pivot)
            known.add(part)
        self.assertLessEqual({"head", "torso", "arm_left", "leg_right", "weapon", "mount"}, known)

    def test_names_what_is_asked_for_and_not_there(self):
        (self.project / "game").mkdir()
        (self.project / "game" / "Page.cpp").write_text('find("lst"); what = "sign"; find("lab_" + what + "_count");'
                                                      'i18n("field_" + std::to_string(3)); say("paid");')
        words = "Key,Language,Text\n"
        players = {"atlas/a.atlas": "coin01.png 0 0\n", "sound/Lose.mp3": "",
                   "texts/en_us.texts": "end\0End\0field_3\0Farm\0my_joke\0Ha\0" "7.Des\0Used\0" "8.Des\0In no table\0",
                   "layouts/list.csb": '<box name="lb_mistyped">\n <list x="1" name="lst"/>\n <label name="lab_sign_count"/>',
                   "tables/L_ServerText.csv": words + "paid,en,Paid\n"}
        built = {**players, "atlas/a.atlas": "coin01.png 0 0\nnew.png 0 0\n", "texts/en_us.texts": "begin\0Begin\0end\0End\0",
                 "layouts/list.csb": '<box name="lst_2"/>\n', "tables/L_ServerText.csv": words + "payed,en,Paid\n",
                 "tables/L_Object.csv": "Index\n7\n"}
        published = self.project / "published"
        (published / "data").mkdir(parents=True)
        own = {**players, "texts/en_us.texts": players["texts/en_us.texts"] + "field_4\0My own\0"}
        for state, files in ((self.out / "program", players), (published / "state.json", own)):
            state.write_text(json.dumps(
                {"fileInfoList": [{"name": name, "code": f"{state.name}{code}"} for code, name in enumerate(files)]}))
            for code, content in enumerate(files.values()):
                (published / "data" / f"{state.name}{code}").write_text(content)
        for name, content in built.items():
            self.report.write(name, content)
        self.report.begin("codenames", [])
        self.report.makes("Tabs.widget")
        for name in ("coin01.png", "coin%02d.png", "lost%d.png", "new.png", "Lose.mp3", "Loose.mp3", "@begin", "@begn",
                     "Tabs.widget", "Tab.widget"):
            self.report.uses(name, "page.xml:3")
        gone = "any more, and the program asks for it"
        missing = [f'assets/texts: there is no text "7.Des" {gone}',
                   'page.xml:3: there is no text "begn"', f'assets/texts: there is no text "field_3" {gone}',
                   f'L_ServerText.csv: there is no text "paid,en" {gone}',
                   'page.xml:3: there is no sound "Loose.mp3"', 'page.xml:3: there is no widget "Tab"',
                   f'list.xml: there is no name "lab_sign_count" {gone}', f'list.xml: there is no name "lst" {gone}',
                   'page.xml:3: there is no picture "lost%d.png"']
        new = 'page.xml:3: there is no picture "new.png" by now: tools/publish --whole brings it'
        for parts, expected in (([], missing), (["texts", "tables", "layouts"], [*missing, new])):
            complaints = io.StringIO()
            with contextlib.redirect_stderr(complaints):
                self.assertTrue(self.report.list_missing(published, parts))
            self.assertEqual(complaints.getvalue().splitlines(), expected)

    def test_builds_again_only_after_a_change(self):
        source = self.project / "a.txt"
        source.write_text("1")
        self.assertTrue(self.report.begin("texts", [source]))
        self.report.write("a.txt", "made")
        self.report.end("texts")
        self.assertFalse(Report(self.project, self.out).begin("texts", [source]))
        (self.out / "a.txt").unlink()
        self.assertTrue(Report(self.project, self.out).begin("texts", [source]), "what was lost is made again")
        source.write_text("2")
        self.assertTrue(Report(self.project, self.out).begin("texts", [source]))

    def test_makes_anew_what_a_mistake_has_left(self):
        source = self.project / "a.txt"
        for content, is_mistaken in (("good", False), ("bad", True), ("good", False)):
            source.write_text(content)
            report = Report(self.project, self.out)
            self.assertTrue(report.begin("texts", [source]))
            report.write("a.txt", content)
            if is_mistaken:
                report.write("new.txt", content)
            report.mistakes += is_mistaken
            report.end("texts")
        self.assertEqual([file.name for file in self.out.glob("*.txt")], ["a.txt"])


class Tunes(unittest.TestCase):
    def test_names_a_bar_that_is_not_full(self):
        lines = ["part a", "chords C", "harp melody C4 D4 E4 F4 | C4:2 D4 |"]
        with self.assertRaisesRegex(sound.Mistake, "bar 2 of this line has 3 beats, not 4"):
            sound.read_tune("x.tune", [(number, line.split()) for number, line in enumerate(lines, 1)])

    def test_names_what_it_does_not_know(self):
        for line, words in (("tempo fast", "takes a whole number"), ("harp pattern C4 1 q", '"q" should be')):
            with self.subTest(line), self.assertRaisesRegex(sound.Mistake, words):
                sound.read_tune("x.tune", enumerate([text.split() for text in ("part a", "chords C", line)], 1))

    def test_goes_round_without_a_gap(self):
        lines = ["tempo 120", "part a", "chords C G", "harp pattern C4 1 2 3 2"]
        tune = sound.make_tune("x.tune", [(number, line.split()) for number, line in enumerate(lines, 1)])
        self.assertEqual(tune.shape, (2, 4 * sound.RATE))
        self.assertLess(abs(tune[:, 0] - tune[:, -1]).max(), .05)

    def test_an_effect_is_heard_on_both_sides_as_loudly_as_its_level_says(self):
        effect, = sound.make_effect("effects.txt", [(1, -30), (2, "clank 900 length=.5".split())])
        self.assertAlmostEqual(sound.loudness(numpy.array([effect, effect]), sound.PHONE).max(), -30, 3)

    def test_a_full_disk_leaves_no_torn_sound(self):
        with tempfile.TemporaryDirectory(dir=Path.cwd()) as folder:
            encoder = Path(folder) / "lame"
            encoder.write_text('#!/bin/sh\necho torn > "$4"\necho "fatal error: can\'t update LAME-tag frame!" >&2\n')
            encoder.chmod(0o755)
            job = "clank", sound.make_effect, Path(folder) / "effects.txt", [(1, -30), (2, "clank 900 length=.5".split())]
            with patch.dict(os.environ, PATH=f"{folder}:{os.environ['PATH']}"), self.assertRaisesRegex(OSError, "can't update"):
                sound.make(job, Path(folder))
            self.assertFalse(list(Path(folder).glob("*.mp3")))
            with patch.dict(os.environ, LD_PRELOAD="gone.so"):  # each program says that it isn't there
                self.assertTrue(sound.make(job, Path(folder))[0].exists())

    def test_a_recording_takes_the_place_of_notes(self):
        with tempfile.TemporaryDirectory() as folder:
            source = Path(folder) / "effects.txt"
            (source.parent / "recorded").mkdir()
            for name, rate in (("good.wav", sound.RATE), ("slow.wav", 22050)):
                with wave.open(str(source.parent / "recorded" / name), "wb") as file:
                    file.setparams((1, 2, rate, 0, "NONE", ""))
                    file.writeframes(numpy.tile([0, 9000, 0, -9000], sound.RATE // 4).astype("<i2").tobytes())
            good = [(7, ["recorded", "good.wav"])]
            self.assertEqual(sound.make_tune(source, good).shape, (2, sound.RATE))
            self.assertEqual(sound.make_effect(source, [(1, -30), *good]).shape, (1, sound.RATE))
            for name in ("slow.wav", "gone.wav"):
                with self.assertRaisesRegex(sound.Mistake, f'no WAV file "{name}"') as caught:
                    sound.make_tune(source, [(7, ["recorded", name])])
                self.assertEqual(caught.exception.line, 7)


if __name__ == "__main__":
    unittest.main()
