"""What everything is called: by the names that the game's code has in the headers of game/core/constants, for tables, game,
server and tests alike. `from names import *` brings them all, and IDS lists them. Below 100 nothing has an id."""
import pathlib
import re

HEADERS = pathlib.Path(__file__).parents[3] / "game" / "core" / "constants"
IDS = {}
for header in sorted(HEADERS.glob("*.h")):
    taken = {}
    for name, number in re.findall(r"\b(\w+) = (\d{3,})\b", re.sub("//.*", "", header.read_text())):
        if IDS.setdefault(name, int(number)) != int(number):
            raise ValueError(f'"{name}" is {IDS[name]}, and {number} in {header.name}: give one of them another name')
        if len(number) > 4 and taken.setdefault(number, name) != name:
            raise ValueError(f'"{taken[number]}" and "{name}" are both {number} in {header.name}: give one of them another number')
globals().update(IDS)
__all__ = ["IDS", *IDS]
