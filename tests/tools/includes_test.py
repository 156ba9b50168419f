"""Each file includes what it uses of the standard library, though a precompiled header or a neighbour brings it, too."""
import re
import unittest
from functools import cache
from pathlib import Path

PROJECT = Path(__file__).resolve().parents[2]
HOMES = {
    "algorithm": "min max clamp sort stable_sort find find_if any_of all_of none_of count count_if copy fill reverse transform "
                 "remove_if unique lower_bound upper_bound min_element max_element for_each rotate shuffle partition equal",
    "array": "array", "cmath": "sin cos sqrt pow hypot floor ceil round lround fmod", "deque": "deque",
    "functional": "function", "map": "map multimap", "memory": "unique_ptr shared_ptr weak_ptr make_unique make_shared",
    "numeric": "accumulate iota", "optional": "optional nullopt", "set": "set", "span": "span", "string": "string to_string",
    "unordered_map": "unordered_map", "variant": "variant visit", "vector": "vector",
}
HOME = {name: header for header, names in HOMES.items() for name in names.split()}


@cache
def includes(file):
    return re.findall(r'^#include ["<]([^">]+)', file.read_text(), re.M)


@cache
def brings(header):
    """All that a header of ours includes, itself and through others."""
    file = next((PROJECT / folder / header for folder in ("", "tests") if (PROJECT / folder / header).is_file()), None)
    return {header}.union(*map(brings, includes(file))) if file else {header}


class Includes(unittest.TestCase):
    def test_each_file_includes_what_it_uses(self):
        missing = []
        for folder in ("engine", "game", "localserver", "proto", "tests", "tools"):
            for file in sorted((PROJECT / folder).rglob("*")):
                if file.suffix in (".h", ".cpp"):
                    code = re.sub("//.*", "", file.read_text())
                    used = {HOME.get(name) for name in re.findall(r"\bstd::(?:ranges::)?(\w+)", code)} - {None}
                    own = includes(file)[:1] if file.suffix == ".cpp" else []  # its header stands first
                    known = set(includes(file)).union(*map(brings, own))
                    missing += [f"{file.relative_to(PROJECT)}: #include <{header}>" for header in sorted(used - known)]
        self.assertFalse(missing, "\n" + "\n".join(missing))


if __name__ == "__main__":
    unittest.main()
