#!/usr/bin/env python3
"""Writes the traditional Chinese of texts that have none yet, from the simplified one. Read it before you commit.

    tools/traditional.py assets/texts/goods/items.csv ...      (needs Debian's package opencc)
"""
import csv
import subprocess
import sys


# Where the converter reads another word: a taxi in "的士兵", a levy in "出征".
SLIPS = {"計程車兵": "的士兵", "出徵": "出征", "併產": "並產"}


def traditional(texts):
    joined = "\x1e".join(texts)
    done = subprocess.run(["opencc", "-c", "s2twp.json"], input=joined, text=True, capture_output=True, check=True)
    converted = done.stdout
    for wrong, right in SLIPS.items():
        converted = converted.replace(wrong, right)
    return converted.split("\x1e")


for name in sys.argv[1:]:
    with open(name, newline="", encoding="utf-8-sig") as file:
        head, *rows = csv.reader(file)
    simplified, empty = head.index("zh_CN"), head.index("zh_TW")
    lacking = [row for row in rows if row and not row[empty] and row[simplified]]
    for row, text in zip(lacking, traditional([row[simplified] for row in lacking])):
        row[empty] = text
    with open(name, "w", newline="", encoding="utf-8") as file:
        csv.writer(file, lineterminator="\n").writerows([head, *rows])
    print(f"{name}: {len(lacking)} texts")
