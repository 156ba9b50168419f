"""Makes sound/<name>.mp3 from notes: effects from the lines of assets/sound/effects.txt, one tune from each
assets/sound/<name>.tune. Both files explain themselves; orchestra.py has the instruments, noises.py the rest."""
import hashlib
import os
import subprocess
import wave
from concurrent.futures import ProcessPoolExecutor
from multiprocessing import get_context
from pathlib import Path

import numpy

from lines import lines_of, setting
from noises import NOISES
from orchestra import INSTRUMENTS, RATE, Note, fluidsynth, loudness, play
from report import Mistake
from score import key_of, read_tune

OUR_CODE = b"".join((Path(__file__).parent / f"{name}.py").read_bytes() for name in ("sound", "orchestra", "score", "noises"))
MUSIC = -20  # LUFS
PHONE = 200  # hertz: what is lower hardly leaves a phone's loudspeaker
LAYER = {"at": 0., "step": .1, "length": .4, "loud": .5, "swell": 0.}  # what an effect's line can set
ECHO = 5  # seconds in which the last notes of a tune fade


def build(source, out, report):
    effects = source / "sound" / "effects.txt"
    layers, level = {}, -26
    for number, _, (name, *words) in lines_of(effects):
        if name == "level":
            try:
                level = float(*words)
            except (TypeError, ValueError):
                raise Mistake(effects, number, "a level is a number, such as -24") from None
        else:
            layers.setdefault(name, [(number, level)]).append((number, words))
    # A sound's name, how to make it, its source, its lines; tunes take longest and come first.
    jobs = [(file.stem, make_tune, file, [(number, words) for number, _, words in lines_of(file)])
            for file in sorted((source / "sound").glob("*.tune"))]
    jobs += [(name, make_effect, effects, lines) for name, lines in layers.items()]
    for name, _, file, lines in jobs:
        if not lines or [] in [words for _, words in lines]:
            raise Mistake(file, lines[-1][0] if lines else 1, f"{name} has neither notes nor a recording")
    folder = report.cache / "sounds"
    folder.mkdir(exist_ok=True)
    if not all(cached(job, folder).exists() for job in jobs):
        fluidsynth()
    with ProcessPoolExecutor(mp_context=get_context("fork")) as pool:  # else Ctrl+C leaves them there from Python 3.14 on
        made = report.counted("sounds", pool.map(make, jobs, [folder] * len(jobs)), len(jobs))
        for (name, *_), (path, mistake) in zip(jobs, made):
            if mistake:
                report.error(*mistake)
            else:
                report.write(f"sound/{name}.mp3", path.read_bytes())


def cached(job, folder):
    _, _, source, lines = job
    said = repr([line for _, line in lines])
    heard = [file.read_bytes() for file in sorted(source.parent.glob("recorded/*")) if file.name in said]
    return folder / (hashlib.sha1(b"".join([OUR_CODE, said.encode(), *heard])).hexdigest() + ".mp3")


def make(job, folder):
    """Makes one sound unless the cache has it. Returns its file, or the mistake that was found."""
    name, function, source, lines = job
    path = cached(job, folder)
    if path.exists():
        return path, None
    try:
        samples = function(source, lines)
    except Mistake as mistake:
        return None, (mistake.file, mistake.line, mistake.what)
    part = path.with_suffix(f".{os.getpid()}")
    with wave.open(f"{part}.wav", "wb") as file:
        file.setnchannels(len(samples))
        file.setsampwidth(2)
        file.setframerate(RATE)
        file.writeframes((numpy.clip(samples, -1, 1).T * 32767).astype("<i2").tobytes())
    # The encoder notes what it padded, so that players can loop without a gap.
    done = subprocess.run(["lame", "--quiet", "-V7", f"{part}.wav", str(part)], stderr=subprocess.PIPE, text=True)
    if done.returncode or "LAME-tag" in done.stderr:  # where the disk was too full for the last of the sound, it ends well
        raise OSError(f"lame: {done.stderr.strip()}")
    os.remove(f"{part}.wav")
    part.rename(path)
    return path, None


def recording(source, line, *notes):
    """The left and right channel of sound/recorded/x.wav: `recorded x.wav` takes the place of all notes."""
    if notes:
        raise Mistake(source, notes[0][0], "what is recorded has no other lines")
    number, (_, *name) = line
    try:
        with wave.open(str(source.parent / "recorded" / " ".join(name))) as file:
            samples = numpy.frombuffer(file.readframes(file.getnframes()), "<i2").reshape(-1, file.getnchannels()).T
            if (file.getsampwidth(), file.getframerate()) == (2, RATE) and samples.any():
                return samples[[0, -1]] / 32768
    except (OSError, EOFError, ValueError, wave.Error):
        pass
    raise Mistake(source, number, f'sound/recorded has no WAV file "{" ".join(name)}" with a sound of 16 bits and {RATE} hertz')


def make_effect(source, lines):
    (_, level), *layers = lines
    sound = recording(source, *layers).mean(0) if layers[0][1][0] == "recorded" else play_layers(source, layers)
    loud = loudness(numpy.array([sound, sound]), PHONE).max()  # one channel, heard on both sides
    return sound[None] * min(10 ** ((level - loud) / 20), .6 / abs(sound).max())


def play_layers(source, layers):
    notes, noises, end = [], [], 0
    for number, (voice, *words) in layers:
        try:
            if voice not in INSTRUMENTS | NOISES:
                raise ValueError(f'no instrument "{voice}"; there are: {", ".join(INSTRUMENTS | NOISES)}')
            s = LAYER | dict(setting(word, LAYER, voice) for word in words if "=" in word)
            for i, chord in enumerate(word for word in words if "=" not in word):
                at = s["at"] + i * s["step"] + .005
                for pitch in chord.split("+") if chord != "." else []:
                    if voice in NOISES:
                        noise = NOISES[voice](numpy.arange(int(s["length"] * RATE)) / RATE, float(pitch))
                        noises.append((int(at * RATE), noise * s["loud"] / 4))
                        end = max(end, at + s["length"])
                    else:
                        key = INSTRUMENTS[voice].lowest if pitch == "x" else key_of(pitch)
                        notes.append(Note(at, s["length"], key, s["loud"], s["swell"] or s["loud"], voice))
                        end = max(end, at + s["length"] * 1.5 + .12)  # it rings on for a while
        except ValueError as fault:
            raise Mistake(source, number, fault) from None
    sound = play(notes, end, room=.5).mean(0)
    for start, noise in noises:
        sound[start:start + len(noise)] += noise[:len(sound) - start]
    sound *= numpy.minimum(1, numpy.linspace(3, 0, len(sound)))
    return sound


def make_tune(source, lines):
    tune = recording(source, *lines) if lines[0][1][0] == "recorded" else play_round(source, lines)
    loud = loudness(tune)
    loud = 10 * numpy.log10((10 ** (loud[loud > loud.max() - 20] / 10)).mean())
    return tune * min(10 ** ((MUSIC - loud) / 20), .9 / abs(tune).max())


def play_round(source, lines):
    """What still rings at the end sounds on at the beginning, so that the tune can go round for ever."""
    notes, seconds = read_tune(source, lines)
    length = int(seconds * RATE)
    sound = play(notes, seconds + ECHO)
    return numpy.pad(sound, ((0, 0), (0, -sound.shape[1] % length))).reshape(2, -1, length).sum(1)
