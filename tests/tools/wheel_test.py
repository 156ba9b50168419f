"""What the shops sell is a host's affair, and the magic wheel does with it."""
import sys
import unittest
from pathlib import Path
from unittest import mock

PROJECT = Path(__file__).resolve().parent.parent.parent
sys.path.insert(0, str(PROJECT / "tools" / "assets"))

from texts import share_table_scripts  # noqa: E402

share_table_scripts(PROJECT / "assets")
import magic_wheel  # noqa: E402


class Wheel(unittest.TestCase):
    def prizes(self, change):
        goods = [(number, {money: change(place, price) for money, price in cost.items()}, result)
                 for place, (number, cost, result, *_) in enumerate(magic_wheel.general())]
        sold = [row for row in goods if None not in row[1].values()]
        with mock.patch.object(magic_wheel, "general", return_value=sold):
            return [prizes for *_, prizes in magic_wheel.reels()]

    def test_has_ten_prizes_a_reel_at_any_prices(self):
        for name, change in {"as it is": lambda place, price: price,
                             "half of it is sold": lambda place, price: price if place % 2 else None,
                             "dear": lambda place, price: 3 * price,
                             "cheap": lambda place, price: max(1, price // 10),
                             "some for nothing": lambda place, price: price if place % 3 else 0}.items():
            with self.subTest(name):
                for prizes in self.prizes(change):
                    self.assertEqual(len(prizes), 10)
                    self.assertGreater(min(prizes.values()), 0)

    def test_says_so_where_nothing_is_left(self):
        with self.assertRaisesRegex(ValueError, "the general shop sells none"):
            self.prizes(lambda place, price: None)


if __name__ == "__main__":
    unittest.main()
