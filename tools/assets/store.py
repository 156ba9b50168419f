"""What the pretend store asks for its products: assets/store/prices.csv, with the columns product, price, symbol.

The store reads store_prices.txt, in the form in which a phone's store tells its prices. Android knows each product
under a second name.
"""
import csv


def build(source, out, report):
    with (source / "store" / "prices.csv").open(encoding="utf-8", newline="") as file:
        rows = list(csv.DictReader(file))
    report.write("store_prices.txt", "@@".join(f"{row['product']}{ending}__{row['price']}__{row['symbol']}"
                                               for row in rows for ending in ("", ".android")))
