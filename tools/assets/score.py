"""Reads a tune (assets/sound/*.tune; backgroundmusic.tune tells how to write one) into the notes to play."""
import random
import re
from itertools import combinations

import numpy

from orchestra import INSTRUMENTS, Note
from report import Mistake

STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11, "#": 1, "b": -1, "": 0}
CHORDS = {"": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 7, 10), "m7": (0, 3, 7, 10), "maj7": (0, 4, 7, 11),
          "add9": (0, 2, 4, 7), "sus4": (0, 5, 7), "sus2": (0, 2, 7), "dim": (0, 3, 6), "5": (0, 7)}
MARKS = {"pp": .42, "p": .5, "mp": .58, "mf": .67, "f": .77, "ff": .9}


def key_of(note):
    """`C4` -> 60; also `F#5` and `Bb3`"""
    match = re.fullmatch(r"([A-G])([#b]?)(\d)", note)
    if not match:
        raise ValueError(f'"{note}" is no note')
    return STEPS[match[1]] + STEPS[match[2]] + 12 * int(match[3]) + 12


def tones_of(symbol):
    """`Am7/G` -> the half tones of its chord, and that of its bass"""
    match = re.fullmatch(r"([A-G][#b]?)([a-z]*\d?)(?:/([A-G][#b]?))?", symbol)
    if not match or match[2] not in CHORDS:
        raise ValueError(f'"{symbol}" is no chord')
    root = key_of(match[1] + "0")
    return {(root + step) % 12 for step in CHORDS[match[2]]}, key_of((match[3] or match[1]) + "0") % 12


class Part:
    def __init__(self, like, slower):
        self.chords, self.lines = (like.chords, dict(like.lines)) if like else ([], {})
        self.own = set()  # the instruments that have lines of their own here
        self.slower = slower


def read_tune(source, lines):
    """The notes of a tune, and how many seconds it takes."""
    tempo, beats, parts = 90, 4, {}
    for number, (word, *words) in lines:
        if word in ("tempo", "beats") and not "".join(words).isdigit():
            raise Mistake(source, number, f"{word} takes a whole number")
        if word == "tempo":
            tempo = int(words[0])
        elif word == "beats":
            beats = int(words[0])
        elif word == "part":
            like = words[2] if "like" in words else None
            if like and like not in parts:
                raise Mistake(source, number, f'there is no part "{like}" above')
            part = parts[words[0]] = Part(parts.get(like), "slower" in words)
        elif word == "chords":
            part.chords = words
        elif word not in INSTRUMENTS:
            raise Mistake(source, number, f'no instrument "{word}"; there are: {", ".join(INSTRUMENTS)}')
        else:
            part.lines[word] = (part.lines[word] if word in part.own else []) + [(number, words)]
            part.own.add(word)

    paces = [1 + (part.slower and bar == len(part.chords) - 1) * .3 * (beat + 1) / beats
             for part in parts.values() for bar in range(len(part.chords)) for beat in range(beats)]
    clock = numpy.cumsum([0, *paces]) * 60 / tempo
    notes, first, hands = [], 0, {}
    for part in parts.values():
        for player, written in part.lines.items():
            reached = first
            for number, (kind, *words) in written:
                marks = re.split("[<>]", words[0]) if words else []
                if marks and MARKS.keys() >= set(marks):
                    words.pop(0)
                else:
                    marks = ["mp"]
                try:
                    if kind == "melody":
                        strokes, bars = read_melody(words, beats), words.count("|")
                    elif kind in ("pattern", "bass", "holds"):
                        strokes, bars = read_pattern(kind, words, part.chords, beats, player, hands), 0
                    elif kind == "rests":
                        continue
                    else:
                        raise ValueError(f'"{kind}" should be melody, pattern, bass, holds or rests')
                    notes += perform(player, strokes, reached, beats, clock, MARKS[marks[0]], MARKS[marks[-1]])
                except ValueError as fault:
                    raise Mistake(source, number, fault) from None
                reached += bars * beats
        first += len(part.chords) * beats
    return notes, clock[-1]


def read_melody(words, beats):
    """`D5:2 C5 . _ |`: a note and its beats, 1 when none are given; a dot rests, _ holds on; every bar must be full."""
    at, bars, strokes, sounding = 0, 1, [], []
    for word in words:
        if word == "|":
            if abs(at - bars * beats) > .001:
                raise ValueError(f"bar {bars} of this line has {at - (bars - 1) * beats:g} beats, not {beats}")
            bars += 1
            continue
        note, _, share = word.partition(":")
        share = float(share or 1)
        if note == "_":
            for stroke in sounding:
                stroke[1] += share
        else:
            sounding = [[at, share, key_of(key), 1] for key in note.split("+") if key != "."]
            strokes += sounding
        at += share
    return strokes


def read_pattern(kind, words, chords, beats, player, hands):
    """`G3 1 3 5 . | ...`: tones of each bar's chord, counted from about G3 up; x and o strike a drum."""
    lowest = INSTRUMENTS[player].lowest
    low = key_of(words.pop(0)) if re.match("[A-G]", words[0]) else lowest
    bars = [bar.split() for bar in " ".join(words).split("|")]
    used = {int(tone) for tone in re.findall(r"\d+", " ".join(words))}
    strokes, sounding, struck, last = [], [], "-", None
    for bar, symbols in enumerate(chords):
        symbols = symbols.split("-")
        steps = ["+".join(words)] + ["."] * (len(symbols) - 1) if kind == "holds" else bars[bar % len(bars)]
        share = beats / len(steps)
        for i, step in enumerate(steps):
            symbol = symbols[i * len(symbols) // len(steps)]
            if symbol != last and used:  # what is held moves with the harmony
                keys = hands[player] = place(*tones_of(symbol), used, max(low, lowest + 5), kind == "bass", hands.get(player, {}))
                step, last = struck if step == "." else step, symbol
            if step == ".":
                for stroke in sounding:
                    stroke[1] += share
                continue
            before, sounding, struck = sounding, [], step
            for tone in step.split("+") if step != "-" else []:
                if not tone.isdigit() and tone not in ("x", "o"):
                    raise ValueError(f'"{tone}" should be the number of a tone, x or o, a dot or a dash')
                key = keys[int(tone)] if tone.isdigit() else low
                stroke = next((s for s in before if kind == "holds" and s[2] == key), None)
                if stroke:
                    stroke[1] += share
                else:
                    stroke = [bar * beats + i * share, share, key, .6 if tone == "o" else 1]
                    strokes.append(stroke)
                sounding.append(stroke)
    return strokes


def place(tones, bass, used, low, is_bass, before):
    """Tone number -> key. Voices move little, and no two of them in parallel fifths or octaves."""
    ring = [key for key in range(low - 5, low + 60) if key % 12 in tones or is_bass and key % 12 == bass]
    choices = [dict(enumerate(ring[i:], 1)) for i, key in enumerate(ring) if key < low + 7 and (not is_bass or key % 12 == bass)]

    def effort(keys):
        moves = [(before[tone], keys[tone]) for tone in sorted(used) if tone in before]
        parallels = sum(a != c and (b - a) % 12 == (d - c) % 12 in (0, 7) for (a, c), (b, d) in combinations(moves, 2))
        return sum(abs(a - b) for a, b in moves) + 8 * parallels + abs(keys[1] - low)
    return min(choices, key=effort)


def perform(player, strokes, first, beats, clock, begins, ends):
    """As people play: never quite on the beat, firmer where a bar begins, softer where a phrase ends."""
    who, dice = INSTRUMENTS[player], random.Random(f"{player} {first}")
    starts = [at for at, *_ in strokes]
    length = max(at + share for at, share, *_ in strokes)
    middle = sum(key for *_, key, _ in strokes) / len(strokes)

    def level(at):
        return begins + (ends - begins) * at / length + .07 * numpy.sin(numpy.pi * at / length) - .04

    for i, (at, share, key, accent) in enumerate(sorted(strokes)):
        if not who.lowest <= key <= who.highest:
            raise ValueError(f"{player} can't play half tone {key}, only {who.lowest} to {who.highest}")
        goes_on = any(abs(at + share - start) < .001 for start in starts)
        accent *= (1.05 if at % beats == 0 else .96) * dice.uniform(.95, 1.05) * (1 + .005 * (key - middle))
        start, end = numpy.interp([first + at, first + at + share], numpy.arange(len(clock)), clock)
        if who.bank == 17:  # blown or bowed
            end += .04 if goes_on else (start - end) * .08
        else:  # struck or plucked: it rings, and the notes of a chord come one after another
            end = max(end, start + .8)
            start += .014 * sorted(starts)[:i].count(at)
        start = max(0, start + dice.gauss(0, .006))
        yield Note(start, end - start, key, accent * level(at), accent * level(at + share) * (1 if goes_on else .7), player)
