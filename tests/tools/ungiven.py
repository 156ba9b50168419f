"""Runs after all walks: names each request of the game that none of them has given to the real server. What stands in
a folder "spare" has nobody who could give it."""
import re
import sys
from pathlib import Path

PROJECT = Path(__file__).resolve().parents[2]
WALKS = Path("requests")  # in the build folder; there GameWalk writes down what each test's game asks for

sent = set()
for source in (PROJECT / "game").rglob("*.cpp"):
    if "spare" not in source.parts:
        sent |= set(re.findall(r"\bCTS_\w+", source.read_text()))
given = set(re.findall(r"\bCTS_\w+", "".join(walk.read_text() for walk in WALKS.glob("*Walk*"))))
for walk in WALKS.glob("*"):  # one that is no more has given nothing; other tests may still be writing there
    walk.unlink(missing_ok=True)
sys.exit("No walk gives " + ", ".join(sorted(sent - given)) if sent - given else 0)
