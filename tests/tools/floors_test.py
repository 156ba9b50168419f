"""The house has floors, and no include points the wrong way."""
import re
import unittest
from pathlib import Path

PROJECT = Path(__file__).resolve().parents[2]
NODES = "engine/(tree|widget|anim|effect)/"

# What a folder never includes.
FORBIDDEN = {
    "engine": "game/|proto/|localserver/",
    "proto": "game/|localserver/",
    "game": "localserver/|SDL",
    "game/core": f"game/(rules|model|ui|screens|app|samples)/|{NODES}",
    "game/rules": f"game/(model|ui|screens|app|samples)/|engine/layout/|{NODES}",
    "game/model": f"game/(ui|screens|app|samples)/|engine/layout/|{NODES}",
    "game/samples": "game/(model|ui|screens|app)/",
    "game/ui": "game/(screens|app|samples)/|game/core/net/",
    "game/screens": "game/(app|samples)/|game/core/net/",
    "localserver": "game/(model|ui|screens|app)/|game/core/net/",
}


class Floors(unittest.TestCase):
    def test_no_include_points_the_wrong_way(self):
        wrong = [f"{file.relative_to(PROJECT)} includes {included}"
                 for folder, forbidden in FORBIDDEN.items()
                 for file in sorted((PROJECT / folder).rglob("*")) if file.suffix in (".h", ".cpp")
                 for included in re.findall(r'#include ["<]([^">]+)', file.read_text())
                 if re.match(forbidden, included)]
        self.assertFalse(wrong, "\n" + "\n".join(wrong))

    def test_no_page_sends_anything(self):
        sending = [f"{file.relative_to(PROJECT)} names {request}, which is its manager's to send"
                   for folder in ("game/ui", "game/screens")
                   for file in sorted((PROJECT / folder).rglob("*")) if file.suffix in (".h", ".cpp")
                   for request in re.findall(r"\bCTS_\w+", file.read_text())]
        self.assertFalse(sending, "\n" + "\n".join(sending))


if __name__ == "__main__":
    unittest.main()
