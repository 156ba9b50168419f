"""Makes sound/<name>.mp3 from notes: effects from the lines of assets/sound/effects.txt, one tune from each
assets/sound/<name>.tune. Both files explain themselves; the instruments are in synth.py."""
import hashlib
import os
import re
import subprocess
import wave
from concurrent.futures import ProcessPoolExecutor
from functools import lru_cache
from pathlib import Path

import numpy

from report import Mistake
from synth import RATE, VOICES, pitch, room

SOURCES = ("sound",)
OUR_CODE = b"".join((Path(__file__).parent / name).read_bytes() for name in ("sound.py", "synth.py"))


def build(source, out, report):
    jobs = []  # name, how to make it, its source
    effects = source / "sound" / "effects.txt"
    layers = {}
    for number, line in enumerate(effects.read_text().splitlines(), 1):
        words = line.split()
        if words and not words[0].startswith("#"):
            layers.setdefault(words[0], []).append((number, words[1:]))
    jobs += [(name, make_effect, effects, lines) for name, lines in layers.items()]
    for file in sorted((source / "sound").glob("*.tune")):
        lines = [(number, line.split()) for number, line in enumerate(file.read_text().splitlines(), 1)]
        jobs.append((file.stem, make_tune, file, [(n, words) for n, words in lines if words and not words[0].startswith("#")]))
    folder = report.cache / "sounds"
    folder.mkdir(exist_ok=True)
    with ProcessPoolExecutor() as pool:
        for (name, *_), (path, mistake) in zip(jobs, pool.map(make, jobs, [folder] * len(jobs))):
            if mistake:
                report.error(*mistake)
            else:
                report.write(f"sound/{name}.mp3", path.read_bytes())


def make(job, folder):
    """Makes one sound unless the cache has it. Returns its file, or the mistake that was found."""
    name, function, source, lines = job
    path = folder / (hashlib.sha1(OUR_CODE + repr(lines).encode()).hexdigest() + ".mp3")
    if path.exists():
        return path, None
    try:
        samples = function(source, lines)
    except Mistake as mistake:
        return None, (mistake.file, mistake.line, mistake.what)
    samples = numpy.clip(samples, -1, 1)
    part = path.with_suffix(f".{os.getpid()}")
    with wave.open(f"{part}.wav", "wb") as file:
        file.setnchannels(samples.ndim)
        file.setsampwidth(2)
        file.setframerate(RATE)
        file.writeframes((samples.T * 32767).astype("<i2").tobytes())
    # The encoder notes what it padded, so that players can loop without a gap.
    subprocess.run(["lame", "--quiet", "-V5" if samples.ndim == 2 else "-V6", f"{part}.wav", str(part)], check=True)
    os.remove(f"{part}.wav")
    part.rename(path)
    return path, None


def settings_of(words, known, source, number):
    """Splits `a b volume=.5` into the plain words and the settings."""
    plain, settings = [], dict(known)
    for word in words:
        key, equals, value = word.partition("=")
        if not equals:
            plain.append(word)
        elif key not in known:
            raise Mistake(source, number, f'no setting "{key}"; there are: {", ".join(known)}')
        else:
            settings[key] = float(value)
    return plain, settings


@lru_cache(None)
def play(voice, note, seconds, source, number):
    if voice not in VOICES:
        raise Mistake(source, number, f'no instrument "{voice}"; there are: {", ".join(VOICES)}')
    try:
        return VOICES[voice](pitch(note), seconds)
    except ValueError as fault:
        raise Mistake(source, number, fault) from None


def make_effect(source, layers):
    sound = numpy.zeros(RATE * 8)
    end = 0
    for number, (voice, *words) in layers:
        notes, s = settings_of(words, {"step": .1, "length": .4, "volume": .5, "at": 0}, source, number)
        for i, chord in enumerate(notes):
            start = int((s["at"] + i * s["step"]) * RATE)
            for note in chord.split("+") if chord != "." else []:
                samples = play(voice, note, s["length"], source, number) * s["volume"]
                sound[start:start + len(samples)] += samples
                end = max(end, start + len(samples))
    sound = room(sound[:end + RATE // 3], .25, .12)
    fade = min(len(sound), RATE // 20)
    sound[-fade:] *= numpy.linspace(1, 0, fade)
    return sound * min(1, .7 / max(1e-9, abs(sound).max()))


def make_tune(source, lines):
    """Tails that reach over the end sound on at the beginning, so that the tune can go round for ever."""
    tempo, beats, chords, tracks = 90, 4, [], []
    for number, (word, *words) in lines:
        if word == "tempo":
            tempo = float(words[0])
        elif word == "beats":
            beats = int(words[0])
        elif word == "chords":
            chords += words
        else:
            tracks.append((number, word, words))
    beat = 60 / tempo
    length = int(len(chords) * beats * beat * RATE)
    tune = numpy.zeros((2, length))
    reached = {}
    for number, voice, words in tracks:
        (kind, *notes), s = settings_of(words, {"volume": .3, "octave": 3, "side": .5, "hold": 1}, source, number)
        if kind == "melody":
            first = reached.get(voice, 0)
            score = read_melody(notes, first, beats, source, number)
            reached[voice] = first + sum(n == "|" for n in notes)
        elif kind == "pattern":
            score = read_pattern(notes, chords, beats, int(s["octave"]), source, number)
        else:
            raise Mistake(source, number, f'"{kind}" should be melody or pattern')
        for at, note, share in score:
            samples = play(voice, note, share * beat * s["hold"], source, number) * s["volume"]
            places = (int(at * beat * RATE) + numpy.arange(len(samples))) % length
            tune[0][places] += samples * (1 - s["side"]) ** .5
            tune[1][places] += samples * s["side"] ** .5
    tune = numpy.array([room(side, 1.6, .22, seed) for seed, side in enumerate(tune)])
    quiet = abs(tune[:, -RATE // 20:]).sum(0).argmin() - RATE // 20  # begins where nothing can click
    return numpy.roll(tune, -quiet, 1) * (.5 / abs(tune).max())


def read_melody(notes, first, beats, source, number):
    """`D5:2 C5 . |`: a note and its beats, 1 when none are given; a dot rests; every bar must be full."""
    at, score, bars, bar = first * beats, [], 1, 0
    for word in notes:
        if word == "|":
            if abs(bar - beats) > .001:
                raise Mistake(source, number, f"bar {bars} of this line has {bar:g} beats, not {beats}")
            bars, bar = bars + 1, 0
            continue
        note, _, share = word.partition(":")
        share = float(share or 1)
        if note != ".":
            score.append((at, note, share))
        at, bar = at + share, bar + share
    return score


def read_pattern(steps, chords, beats, octave, source, number):
    """`1 3 5 3`: tones of each bar's chord, 1 = its root, 4 = the root an octave higher; x just strikes."""
    score = []
    for bar, chord in enumerate(chords):
        match = re.fullmatch(r"([A-G][#b]?)(m?)", chord)
        if not match:
            raise Mistake(source, number, f'"{chord}" is no chord')
        root = pitch(f"{match[1]}{octave}")
        tones = (0, 3 if match[2] else 4, 7)
        for i, step in enumerate(steps):
            if step == ".":
                continue
            held = 1 + next((k for k, later in enumerate(steps[i + 1:] + ["1"]) if later != "."), 0)
            for tone in step.split("+"):
                n = int(tone) - 1 if tone != "x" else 0
                score.append((bar * beats + i * beats / len(steps), root * 2 ** ((tones[n % 3] + 12 * (n // 3)) / 12), held * beats / len(steps)))
    return score
