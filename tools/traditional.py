#!/usr/bin/python3 -Xutf8
"""Writes the traditional Chinese of texts anew from the simplified one. Read what changed before you commit.

    tools/traditional.py assets/texts/goods/items.csv ...      (needs Debian's package opencc)

opencc changes the characters; traditional.csv beside this file has the words for which Taiwan has others.
"""
import csv
import pathlib
import subprocess
import sys

with pathlib.Path(__file__).with_suffix(".csv").open(newline="", encoding="utf-8") as file:
    WORDS = list(csv.reader(file))[1:]


def traditional(texts):
    joined = "\x1e".join(texts)
    try:
        done = subprocess.run(["opencc", "-c", "s2tw.json"], input=joined, text=True, capture_output=True, check=True)
    except FileNotFoundError:
        sys.exit("opencc is missing: apt install opencc")
    converted = done.stdout
    for word, better in WORDS:
        converted = converted.replace(word, better)
    return converted.split("\x1e")


def main(names):
    for name in names:
        with open(name, newline="", encoding="utf-8-sig") as file:
            head, *rows = csv.reader(file)
        rows = [row for row in rows if row]
        simplified, column = head.index("zh_CN"), head.index("zh_TW")
        changed = 0
        for row, text in zip(rows, traditional([row[simplified] for row in rows])):
            changed += row[column] != text
            row[column] = text
        with open(name, "w", newline="", encoding="utf-8") as file:
            csv.writer(file, lineterminator="\n").writerows([head, *rows])
        print(f"{name}: {changed} texts changed")


if __name__ == "__main__":
    main(sys.argv[1:])
