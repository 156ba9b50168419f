"""The game is whole: every way leads to a page, every request finds the server, every text is translated."""
import re
import sys
import unittest
from pathlib import Path
from types import SimpleNamespace

PROJECT = Path(__file__).resolve().parents[2]
sys.path.insert(0, str(PROJECT / "tools" / "assets"))

import tables  # noqa: E402
import texts  # noqa: E402


def code_in(folder):
    """File by file, without the comments."""
    return [re.sub(r"// .*", "", file.read_text()) for file in (PROJECT / folder).rglob("*")
            if file.suffix in (".h", ".cpp")]


def found(pattern, folder):
    return {match for code in code_in(folder) for match in re.findall(pattern, code)}


class Whole(unittest.TestCase):
    def test_every_page_that_is_named_exists(self):
        named = found(r'(?:pushPage|openPage|pushOnce)\(\s*"(\w+)"', "game")
        # A page's name in a table, or handed on; not where it is only the key of a page made on the spot.
        classes = found(r"class (\w+) : public", "game/screens")
        for code in code_in("game/screens"):
            named |= {name for name in re.findall(r'(?<!IsOpend\()"(\w+Controller)"', code)
                      if name in classes and f"<{name}>" not in code}
        brought = "".join(found(r"(?s)addPages\(\{.*?\}\s*,?\s*\}\);", "game"))
        self.assertEqual(named - set(re.findall(r'"(\w+)"', brought)), set())

    def test_the_server_knows_every_request(self):
        request = r"\bCTS_\w+"
        self.assertEqual(found(request, "game") - found(request, "localserver"), set())

    def test_every_feature_stands_in_its_list(self):
        for function, features in ((r"void (\w+)Screens\(\)", "game/app"), (r"Samples (\w+)Samples\(\)", "game/app"),
                                   (r"void (\w+)Rules\(Handlers.*\)", "localserver")):
            folder = features.partition("/")[0]
            brought = found(function + r"\s*\{", folder) - found(function + ";", folder)  # a part of a feature has a header
            listed = re.findall(r"(?m)^FEATURE\((\w+)\)", (PROJECT / features / "features.def").read_text())
            self.assertEqual(brought, set(listed), f"{features}/features.def")

    def test_every_milestone_is_reported_by_somebody(self):
        header = (PROJECT / "game/model/login/DataAnalysisMgr.h").read_text().partition("private:")[0]
        milestones = set(re.findall(r"void (\w+)\(", header)) - {"Refresh"}
        self.assertEqual(milestones - found(r"dataAnalysisMgr\(\)\.(\w+)", "game"), set())

    def test_every_bonus_that_a_table_gives_counts_on_the_server(self):
        built = {}
        tables.build(PROJECT / "assets", None, SimpleNamespace(write=built.__setitem__, error=self.fail))
        # From 500 on are the properties of heroes, which feed the bonuses.
        given = set(re.findall(r"(?<![\w.:])(4\d\d)[:,](?:0?\.\d|1\b)", "\n".join(built.values())))
        header = (PROJECT / "game/core/constants/PropertyAdditionID.h").read_text()
        named = {name for name, bonus in re.findall(r"(\w+) = (\d+),", header) if bonus in given}
        bonus = r"(?:PropertyAdditionID|Bonus)::(\w+)"
        # What a field yields and holds stands in a table that both sides read.
        read = found(bonus, "localserver") | set(re.findall(bonus, (PROJECT / "game/model/city/producers.h").read_text()))
        self.assertEqual(named - read, set())

    def test_every_text_is_translated(self):
        assets = PROJECT / "assets"
        texts.share_table_scripts(assets)
        english = []
        for file in texts.files(assets):
            for _, (key, en, *others) in texts.rows(file, report=None):
                words = texts.SLOT.sub("", en)
                # An abbreviation such as VIP may serve some languages as it is.
                copied = any if re.search("[a-z]{3}", words) else all
                if re.search("[A-Za-z]{2}", words) and copied(text == en for text in others):
                    english.append(f"{file.name}: {key}")
        self.assertEqual(english, [])
