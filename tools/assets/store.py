"""What the pretend store asks for its products: assets/store/prices.csv, with the columns product, price, symbol.

The store reads store_prices.txt, in the form in which a phone's store tells its prices. Android knows each product
under a second name.
"""
import re

from lines import cells_of
from report import Mistake


def build(source, out, report):
    file = source / "store" / "prices.csv"
    _, *rows = cells_of(file, ["product", "price", "symbol"])
    for line, row in rows:
        if len(row) != 3 or not re.fullmatch(r"\d+(\.\d+)?", row[1]):
            raise Mistake(file, line, "needs a product, its price and the symbol of the money")
    report.write("store_prices.txt", "@@".join(f"{product}{ending}__{price}__{symbol}"
                                               for _, (product, price, symbol) in rows for ending in ("", ".android")))
