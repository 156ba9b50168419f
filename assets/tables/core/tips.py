"""What the loading screen tells, from assets/texts/core/tips.csv: a table for each language."""
import csv
import pathlib

TEXTS = pathlib.Path(__file__).parents[2] / "texts" / "core" / "tips.csv"
TABLES = {"L_Tip": "zh_CN", "L_Tip_HK": "zh_TW", "L_Tip_EN": "en", "L_Tip_AR": "ar"}


def tables():
    with TEXTS.open(newline="", encoding="utf-8-sig") as file:
        rows = list(csv.DictReader(file))
    return {table: [["Index", "Tip"]] + [[number, row[language]] for number, row in enumerate(rows, 1)]
            for table, language in TABLES.items()}
