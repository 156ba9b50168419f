"""What a designer or translator got wrong is named with its file and line."""
import contextlib
import io
import sys
import tempfile
import unittest
from pathlib import Path

PROJECT = Path(__file__).resolve().parent.parent.parent
CORE = PROJECT / "assets" / "tables" / "core"
sys.path[:0] = [str(PROJECT / "tools" / "assets"), str(CORE)]

from build import build  # noqa: E402
from report import Report  # noqa: E402

HEAD = "key,en,zh_CN,zh_TW,ar\n"


class Mistakes(unittest.TestCase):
    def complaints(self, kind, name, text):
        with tempfile.TemporaryDirectory() as folder:
            project = Path(folder)
            for file, content in {"layouts/styles.xml": '<styles><panel name="slate"/></styles>',
                                  "tables/core/icons.py": 'def tables():\n    return {"L_Icon": [["Index", "Icon"]]}\n',
                                  f"{kind}/{name}": text}.items():
                (project / file).parent.mkdir(parents=True, exist_ok=True)
                (project / file).write_bytes(content if isinstance(content, bytes) else content.encode())
            report = Report(project, project / "out")
            said = io.StringIO()
            with contextlib.redirect_stderr(said), contextlib.redirect_stdout(io.StringIO()):
                build(kind, project, project / "out", report)
            self.uses = report.kinds[kind]["uses"]
            self.made = {file: (project / "out" / file).read_text() for file in report.kinds[kind]["files"]}
            return said.getvalue()

    def test_names_the_line(self):
        for kind, name, text, line, words in (
                ("layouts", "a.xml", "<box>\n<labl/></box>", 2, "no element <labl>"),
                ("layouts", "a.xml", "<box>\n\n<label colour='red'/></box>", 3, "no attribute colour"),
                ("layouts", "a.xml", "<box>\n<panel width='wide'/></box>", 2, "width="),
                ("layouts", "a.xml", "<box>\n<panel style='gold'/></box>", 2, "no style gold"),
                ("layouts", "a.xml", "<box>\n<label text='@begn'/></box>", 2, 'no text "begn"'),
                ("layouts", "a.xml", "<box>\n<panel></box>", 2, "mismatched tag"),
                ("layouts", "a.xml", "<box>\n<include layout='a'/></box>", 2, "stands in itself"),
                ("tables", "L_A.csv", "Index,Name\n1,a\n2\n", 3, "1 cells for 2 columns"),
                ("tables", "L_A.csv", "Index,Index\n", 1, "each once"),
                ("tables", "a.py", "CASTLE = 1\nYIELD = {CASTEL: 1}\n", 2, "'CASTEL' is not defined"),
                ("tables", "a.py", "YIELD = {\n1: 1\n2: 1}\n", 2, "invalid syntax"),
                ("tables", "a.py", "YIELD = {1: {2: 1},\n3: {2: 1},\n1: {2: 2}}\n", 3, "1 stands there twice"),
                ("tables", "a.py", "NAMES = {}\nNAMES[20000]\n", 2, "something asks for 20000, which isn't there"),
                ("tables", "a.py", "def sell(goods):\n  raise ValueError(f'\"{goods[1]}\"?')  # such as 2=FOD\nsell(['1=FOOD',\n'2=FOD'])\n", 4, '"2=FOD"?'),
                ("texts", "a.csv", HEAD + "wood,Wood,木材,木材,خشب\nwood,Wood,木材,木材,خشب\n", 3, "already"),
                ("texts", "a.csv", HEAD + "wood,%{n} wood,木材,%{n}木材,%{n} خشب\n", 2, "has the slots none"),
                ("texts", "a.csv", HEAD + "wood,Wood,木材,木材,\n", 2, "no text in ar"),
                # As spreadsheets save them
                ("texts", "a.csv", HEAD + "wood,Wood,??,??,???\n", 2, "zh_CN: isn't written in this language"),
                ("texts", "a.csv", HEAD + "wood,Wood,خشب,木材,木材\n", 2, "ar: isn't written in this language"),
                ("texts", "a.csv", (HEAD + "wood,Wood,木材,木材,خشب\n").encode("utf-16"), 1, "isn't saved as UTF-8"),
                ("texts", "a.csv", (HEAD + "wood,Wood,木材,木材,\n").encode("gb18030"), 2, "isn't saved as UTF-8"),
                ("texts", "a.csv", "", 1, "must be key,en"),
                ("tables", "L_A.csv", "Index;Name\n1;a\n", 1, "separated by commas"),
                ("tables", "L_A.csv", "Key,Language,Text\ngone,en,100% gone\n", 2, 'a "%" begins no slot'),
                ("tables", "L_A.csv", "Key,Language,Text\ngone,en,%{n} gone\ngone,cn,%{m}没了\n", 3, "has the slots m"),
                ("tables", "L_A.csv", "Key,Language,Text\ngone,cn,没了\n", 2, "gone has no text in en"),
                ("tables", "L_A.csv", "Language,Text\nen,gone\nalb,????\n", 3, "isn't written in its language"),
                ("tables", "L_A.csv", "Language,Text\nfr,parti\n", 2, 'no language "fr"'),
                ("tables", "L_A.csv", "Key,Language,Text\ngone\n", 2, "1 cells for 3 columns"),
                ("store", "prices.csv", "product;price;symbol\n", 1, "must be product,price,symbol"),
                ("store", "prices.csv", "product,price,symbol\na,4.99\n", 2, "needs a product"),
                ("particles", "a.particles", "a rate=10\nb # \xe9".encode("latin-1"), 2, "isn't saved as UTF-8")):
            with self.subTest(text):
                said = self.complaints(kind, name, text)
                self.assertIn(f"{kind}/{name}:{line}: error: ", said)
                self.assertIn(words, said)

    def test_names_a_category_that_no_header_knows(self):
        """Else it would only be missing from the table, and the game play by other rules."""
        plan = (CORE / "itemID.py").read_text()
        line = plan[:plan.index('"TRAP_ARMY"')].count("\n") + 1
        said = self.complaints("tables", "itemID.py", plan.replace('"TRAP_ARMY"', '"TRAP"'))
        self.assertIn(f'tables/itemID.py:{line}: error: nothing is called "TRAP"', said)

    def test_takes_what_spreadsheets_leave(self):
        """Rows in another order, and empty ones, after which each row still has its own line."""
        self.assertEqual(self.complaints("tables", "L_A.csv", "Key,Language,Text\r\na,cn,没了\r\n,,\r\na,en,gone\r\n,,\r\n"), "")
        self.assertEqual(self.made["tables/L_A.csv"], "Key,Language,Text\na,cn,没了\n\na,en,gone\n")

    def test_takes_scripts_as_editors_save_them(self):
        script = 'def tables():\n    return {"L_A": [["Name"], ["é"]]}\n'
        for text in (script.encode("utf-8-sig"), ("# coding: latin-1\n" + script).encode("latin-1")):
            self.assertEqual(self.complaints("tables", "a.py", text), "")
            self.assertEqual(self.made["tables/L_A.csv"], "Name\né\n")

    def test_layouts_ask_for_all_that_they_name(self):
        self.complaints("layouts", "a.xml", "<box><panel picture='a.png'/><widget class='Tabs'/><figure figure='king'/>"
                                            "<animation file='coin'/><particles file='snow'/></box>")
        self.assertEqual(sorted(self.uses), ["Tabs.widget", "a.png", "coin.anim", "king.anim", "snow.particles"])


if __name__ == "__main__":
    unittest.main()
