"""The game is whole: every way leads to a page, every request finds the server, every bonus counts, every text is
translated."""
import csv
import re
import sys
import unittest
from collections import Counter, defaultdict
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


def built_tables():
    """By name, each a list of rows."""
    made = {}
    tables.build(PROJECT / "assets", None, SimpleNamespace(write=made.__setitem__, error=print, uses=lambda *_: None))
    return {Path(name).stem: list(csv.DictReader(table.splitlines())) for name, table in made.items()}


class Whole(unittest.TestCase):
    def expect_none(self, left, remedy):
        if left:
            self.fail(f"{remedy}\n  " + "\n  ".join(map(str, sorted(left))))

    def test_every_page_that_others_open_is_made(self):
        named = found(r"constexpr Page<\w*> (\w+)\{", "game")
        made = "".join(found(r"(?s)addPages\(\{.*?\}\s*,?\s*\}\);", "game"))
        self.expect_none(named - set(re.findall(r"\{(\w+),", made)),
                         "Others may open these pages. Say with addPages who makes them, in the ...Screens.cpp of their feature:")

    def test_the_server_knows_every_request(self):
        request = r"\bCTS_\w+"
        self.expect_none(found(request, "game") - found(request, "localserver"),
                         "The game sends these requests. Answer them in the feature's folder of localserver:")

    def test_every_refusal_tells_the_player_why(self):
        codes = dict(re.findall(r"(\w+) = (\d+)", (PROJECT / "game/core/constants/ErrDefine.h").read_text()))
        others = dict(re.findall(r'\{(\w+), "(\w+)"\}', (PROJECT / "game/core/ErrHandle.cpp").read_text()))
        keys = texts.keys(PROJECT / "assets", report=None)
        told = {name for name, code in codes.items() if {f"tip_errdefine_{code}", others.get(name)} & keys}
        self.expect_none((found(r"\w+", "localserver") & codes.keys()) - told - {"Err_None"},
                         "The server refuses with these codes. Say why in assets/texts, under tip_errdefine_ and the number:")

    def test_every_feature_stands_in_its_list(self):
        for function, features in ((r"void (\w+)Screens\(\)", "game/app"), (r"Samples (\w+)Samples\(\)", "game/app"),
                                   (r"void (\w+)Rules\(Handlers.*\)", "localserver")):
            folder = features.partition("/")[0]
            brought = found(function + r"\s*\{", folder) - found(function + ";", folder)  # a part of a feature has a header
            listed = re.findall(r"(?:FEATURE|RULES)\((\w+)\)", (PROJECT / features / "features.def").read_text())
            self.expect_none(brought ^ set(listed), f"Each feature needs its function and its line in {features}/features.def. One is missing:")

    def test_every_milestone_is_reported_by_somebody(self):
        header = (PROJECT / "game/model/login/DataAnalysisMgr.h").read_text().partition("private:")[0]
        milestones = set(re.findall(r"void (\w+)\(", header)) - {"Refresh"}
        self.expect_none(milestones - found(r"dataAnalysisMgr\(\)\.(\w+)", "game"),
                         "Nobody reports these milestones. Call them on dataAnalysisMgr() where players reach them:")

    def test_every_place_of_a_guide_is_asked_for_and_offered(self):
        places = set(re.findall(r"(?m)^    (\w+),", (PROJECT / "game/model/tutorial/GuidePlace.h").read_text())) - {"None"}
        asked = re.findall(r"\w+", (PROJECT / "game/model/tutorial/guideScripts.cpp").read_text())
        self.expect_none(places - set(asked), "No guide asks for these places. Drop them:")
        # Who only says what a tap has led to offers nothing.
        offer = r"(?<!stepDone\()(?<!isGuide\()(?<!isWaitingFor\()GuidePlace::(\w+)"
        offered = found(offer, "game/screens") | found(offer, "game/ui")
        self.expect_none(places - offered, "Guides point at these places. Call SetGuideWidget where they are shown:")

    def test_every_bonus_that_a_table_names_counts(self):
        made = built_tables()
        del made["L_Object"]  # there the same numbers are things
        named = {number for table in made.values() for row in table for cell in row.values()
                 for number in re.findall(r"(?<![\d.:])([45]\d\d|600):", cell)}
        header = (PROJECT / "game/core/constants/PropertyAdditionID.h").read_text()
        # A page that only lists a bonus changes nothing, nor does a list of them. The server plays by the rules.
        use = r"(?:PropertyAdditionID|Bonus)::(\w+)"
        read = found(use, "localserver")
        for file in (PROJECT / "game/rules/city/producers.h", *(PROJECT / "game/rules").rglob("*.cpp")):
            read |= set(re.findall(use, file.read_text()))
        counted = {number for name, number in re.findall(r"(\w+) = (\d+)", header) if name in read}
        self.expect_none(named - counted, "Tables give these bonuses. Let a rule in localserver count them:")

    def test_every_thing_that_a_shop_sells_is_good_for_something(self):
        made = built_tables()
        shops = {row["csvname"]: made.pop(row["csvname"]) for row in made["L_ShopManager"]}
        del shops["L_AllianceFundShop"]  # it sells goods for another shop
        sold = {thing.partition(":")[0] for table in shops.values() for row in table for thing in row["Result"].split()}
        opened = {row["Index"] for row in made["L_Object"] if row["Result"] or "5000:" in row["Cond"]}  # or it opens a page
        boosts = {row["ObjID"] for row in made["L_BuffObject"]}
        # What costs it, or what it is: a piece, a gem, a hero's fragment.
        needed = {number for table in made.values() for row in table for column, cell in row.items()
                  if re.search("[Cc]ond|^EquipmentID|^GemID|^Debris", column) for number in re.findall(r"\d{3,}", cell)}
        rules = found(r"\w+", "localserver")
        taken = rules | {number for name, number in found(r"(\w+) = (\d{3,})\b", "game") if name in rules}
        self.expect_none(sold - opened - boosts - needed - taken,
                         "Shops sell these things. Let tables/core/objects.py say what they give, raise or open, let something "
                         "cost them, or name them in a rule of localserver:")

    def test_everything_that_something_asks_for_can_be_had(self):
        """As a player comes by it: a row opens once he has all that it asks for, and then he has what it gives."""
        made = built_tables()
        del made["L_MoreInfoDesc"]  # it only describes levels
        had = Counter(["5000"])  # it opens a page
        had.update(row["ID"] for row in made["L_Fragment"] if row["show"] == "0")  # the game calls them "not open yet"
        asks = re.compile("[Cc]ond|Consume|InstantCraft|^Limit$|^Active$")
        closed = []
        for name, table in made.items():
            for thing, row in ((next(iter(row.values())), row) for row in table):
                level = row.get("Lv") or row.get("level") or ""
                asked, given = [], [(thing, int(level) if level.isdigit() else 0)]
                for column, cell in [*row.items()][1:]:
                    if asks.search(column):
                        asked += [(other, int(count)) for other, count in re.findall(r"(\d{3,}):(\d+)", cell)]
                    else:
                        given += [(other, 1) for other in re.findall(r"(?<![\d.:=])\d{3,}(?![\d.=])", cell or "")]
                closed.append((name, asked, given))
        rows = Counter(given[0][0] for _, _, given in closed if given[0][1])
        before = None
        while len(closed) != before:
            before, still = len(closed), []
            for name, asked, given in closed:
                if all(had[thing] >= (count if rows[thing] > 1 else min(count, 1)) for thing, count in asked):
                    for thing, level in given:
                        had[thing] = max(had[thing], level)
                else:
                    still.append((name, asked, given))
            closed = still
        self.expect_none([(name, *given[0]) for name, _, given in closed],
                         "Nobody can have these (table, thing, level). Sell or give what they ask for, or ask for less:")

    def test_every_deed_is_done_by_somebody(self):
        kinds = re.search(r"(?s)enum Kind \{(.*?)\}", (PROJECT / "localserver/Deed.h").read_text())[1]
        kinds = set(re.findall(r"\w+", re.sub("//.*", "", kinds)))
        self.expect_none(kinds - found(r"did\(\{(?:\.kind = )?Deed::(\w+)", "localserver"),
                         "Nobody does these deeds. Call did({Deed::...}) in the rule for them:")

    def test_every_rule_that_takes_gold_has_its_button_tried(self):
        taking = set()
        for file in (PROJECT / "localserver").rglob("*.cpp"):
            code = file.read_text()
            if re.search(r"\b(payInShop|charge)\(|\bGOLD, -", code) or (
                    re.search(r"\bpay\(", code) and re.search(r"\bGOLD\b|DrawPrice|GetOldCond|->Active\b", code)):
                taking.add(f"{file.parent.name}/{file.stem}")
        taking -= {"goods/bill", "marches/allies"}  # the others' tool, and one that refuses gold
        tried = re.findall(r'\{"(\w+/\w+)"', (PROJECT / "tests/game/shops/GoldButtonsTest.cpp").read_text())
        self.expect_none(taking ^ set(tried), "Each rule that takes gold needs its line in GoldButtonsTest.cpp, and no other one:")

    def test_what_nobody_uses_says_so(self):
        uses = Counter()
        for code in code_in("engine") + code_in("game") + code_in("localserver"):
            code = re.sub(r'(?m)"[^"\n]*"|^\S.*?::\w+(?=\()', "", code)  # without words, and names of what is defined
            uses.update(re.findall(r"\w+", code))
        unsaid = []
        for header in (PROJECT / "game").rglob("*.h"):
            for block in header.read_text().split("\n\n") if header.parent.name != "spare" else ():
                used = re.split("Came with the game's design|For tests", block)[0]
                unsaid += [f"{header.relative_to(PROJECT)}: {name}" for name in re.findall(r"(\w+)\(", re.sub("//.*", "", used))
                           if uses[name] == 1]
        self.expect_none(unsaid, "Nobody calls these functions. Drop them, or put them under the line \"Came with the game's "
                                 "design; nothing depends on it today\":")

    def test_the_guide_to_the_code_names_what_is_there(self):
        examples = re.findall(r"(?s)```.+?```|`.+?`", (PROJECT / "ARCHITECTURE.md").read_text())
        folders = ("engine", "game", "localserver", "proto", "assets", "tests", "tools")
        files = [PROJECT / "CMakeLists.txt", *(file for folder in folders for file in (PROJECT / folder).rglob("*"))]
        there = "".join(str(file) + file.read_text() for file in files
                        if file.suffix in (".h", ".cpp", ".proto", ".def", ".py", ".txt", ".xml"))
        self.expect_none({word for example in examples for word in re.findall(r"[A-Za-z]\w{3,}", re.sub("//.*", "", example))
                          if word not in there}, "ARCHITECTURE.md names these, and nothing else does:")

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
        self.expect_none(english, "Some language has these in English. Translate them in assets/texts:")

    def test_every_text_stands_with_a_feature_that_uses_it(self):
        def feature(file):
            floor, *folders = file.relative_to(PROJECT / "game").parts[:-1]
            return folders[0] if folders and floor in ("model", "rules", "screens") else floor

        users = defaultdict(set)
        for file in (PROJECT / "game").rglob("*.*"):
            if not {"gallery", "spare"} & set(file.parts):
                for name in re.findall(r'"(\w+)"', file.read_text()):
                    users[name].add(feature(file))
        for file in (PROJECT / "assets/layouts").rglob("*.xml"):
            for name in re.findall(r"@(\w+)", file.read_text()):
                users[name].add(file.parent.name)
        astray = []
        texts.share_table_scripts(PROJECT / "assets")
        for file in texts.files(PROJECT / "assets"):
            for _, (key, *_) in texts.rows(file, report=None):
                asking = users[re.sub(r"\.(one|other)$", "", key)]
                if asking and file.parent.name not in asking | {"core"}:
                    astray.append(f"{file.parent.name}/{file.name}: {key} is asked for by {', '.join(sorted(asking))}")
        self.expect_none(astray, "Move these texts in assets/texts to who uses them, or to core/shared.csv where several do:")


if __name__ == "__main__":
    unittest.main()
