"""The instruments: each gives the samples of one note. Plain additive synthesis, kept soft."""
import re

import numpy

RATE = 44100
STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}
VOICES = {}


def pitch(note):
    """`A4`, `F#3`, `Bb5` or a plain number -> hertz"""
    if isinstance(note, float):
        return note
    if match := re.fullmatch(r"([A-G])([#b]?)(\d)", note):
        half = STEPS[match[1]] + {"#": 1, "b": -1, "": 0}[match[2]] + 12 * (int(match[3]) + 1)
        return 440 * 2 ** ((half - 69) / 12)
    if re.fullmatch(r"\d+", note):
        return float(note)
    raise ValueError(f'"{note}" is no note')


def voice(function):
    VOICES[function.__name__] = function
    return function


def time_of(seconds):
    return numpy.arange(int(seconds * RATE)) / RATE


def swell(t, rise, fall):
    """Comes in `rise` seconds and leaves in `fall`."""
    return numpy.minimum(1, t / rise) * numpy.clip((t[-1] - t) / fall, 0, 1)


def waves(t, hertz, partials):
    return sum(strength * numpy.sin(2 * numpy.pi * hertz * ratio * t) for ratio, strength in partials if hertz * ratio < 16000)


def hiss(count, low, high, seed=1):
    """Noise between two pitches."""
    spectrum = numpy.fft.rfft(numpy.random.default_rng(seed).standard_normal(count))
    hertz = numpy.fft.rfftfreq(count, 1 / RATE)
    spectrum *= 1 / (1 + (low / numpy.maximum(hertz, 1)) ** 4) / (1 + (hertz / high) ** 4)
    noise = numpy.fft.irfft(spectrum, count)
    return noise / max(1e-9, abs(noise).max())


def room(samples, seconds, strength, seed=0):
    """The echo of a hall. It goes round: what would follow the end is heard at the beginning."""
    t = time_of(min(seconds * 2, len(samples) / RATE))
    answer = numpy.zeros(len(samples))
    tail = hiss(len(t), 150, 4500, seed + 7) * numpy.exp(-t * 5 / seconds)
    answer[:len(t)] = tail / numpy.sqrt((tail ** 2).sum())
    wet = numpy.fft.irfft(numpy.fft.rfft(samples) * numpy.fft.rfft(answer), len(samples))
    return samples + wet * strength * 2


@voice
def harp(hertz, seconds):
    t = time_of(max(seconds, 1.6))
    return sum(numpy.sin(2 * numpy.pi * hertz * n * t) * numpy.exp(-t * (1.8 + n * 1.3)) / n ** 1.4
               for n in range(1, 7)) * numpy.minimum(1, t / .004) * numpy.clip((t[-1] - t) / .1, 0, 1)


@voice
def lute(hertz, seconds):
    t = time_of(max(seconds, .9))
    return sum(numpy.sin(2 * numpy.pi * hertz * n * t) * numpy.exp(-t * (3 + n * 1.6)) / n * (1.2 if n % 2 else .6)
               for n in range(1, 9)) * numpy.minimum(1, t / .002) * numpy.clip((t[-1] - t) / .08, 0, 1)


@voice
def flute(hertz, seconds):
    t = time_of(seconds + .12)
    shake = 1 + .004 * numpy.sin(2 * numpy.pi * 5 * t) * numpy.clip(t / .5, 0, 1)
    phase = 2 * numpy.pi * numpy.cumsum(hertz * shake) / RATE
    tone = numpy.sin(phase) + .28 * numpy.sin(2 * phase) + .1 * numpy.sin(3 * phase)
    return (tone + .05 * hiss(len(t), hertz, hertz * 4)) * swell(t, .07, .14) * .7


@voice
def strings(hertz, seconds):
    t = time_of(seconds + .4)
    tone = sum(waves(t, hertz * detune, [(n, 1 / n ** 1.5) for n in range(1, 9)]) for detune in (.997, 1, 1.0035))
    return tone * swell(t, .3, .45) * .3


@voice
def horn(hertz, seconds):
    t = time_of(seconds + .15)
    bright = numpy.clip(t / .12, 0, 1)
    tone = sum(numpy.sin(2 * numpy.pi * hertz * n * t) * bright ** (n * .5) / n ** 1.25 for n in range(1, 8))
    return tone * swell(t, .05, .18) * .55


@voice
def bass(hertz, seconds):
    t = time_of(max(seconds, .5))
    return waves(t, hertz, [(1, 1), (2, .35), (3, .1)]) * numpy.exp(-t * 2.2) * swell(t, .008, .1)


@voice
def bell(hertz, seconds):
    t = time_of(max(seconds, .8))
    return sum(s * numpy.sin(2 * numpy.pi * hertz * r * t) * numpy.exp(-t * d)
               for r, s, d in ((1, 1, 4), (2.01, .5, 6), (2.76, .3, 8), (5.4, .15, 14))) * numpy.minimum(1, t / .002) * .7 * numpy.clip((t[-1] - t) / .1, 0, 1)


@voice
def drum(hertz, seconds):
    t = time_of(max(seconds, .35))
    fall = hertz * (1 + 1.4 * numpy.exp(-t * 30))
    return (numpy.sin(2 * numpy.pi * numpy.cumsum(fall) / RATE) * numpy.exp(-t * 11) + .15 * hiss(len(t), 200, 3000) * numpy.exp(-t * 60)) * numpy.clip((t[-1] - t) / .05, 0, 1)


@voice
def shaker(hertz, seconds):
    t = time_of(.12)
    return hiss(len(t), 3500, 9000) * numpy.exp(-t * 40) * numpy.minimum(1, t / .006) * .5


@voice
def wood(hertz, seconds):
    """A dry knock."""
    t = time_of(.16)
    return waves(t, hertz, [(1, 1), (2.4, .5), (4.1, .2)]) * numpy.exp(-t * 42) * numpy.minimum(1, t / .001) * .8


@voice
def metal(hertz, seconds):
    """A clank: anvil, sword, chain."""
    t = time_of(max(seconds, .3))
    ring = sum(s * numpy.sin(2 * numpy.pi * hertz * r * t + r) * numpy.exp(-t * d)
               for r, s, d in ((1, .7, 9), (1.48, .6, 12), (2.11, .5, 14), (2.93, .4, 18), (4.37, .3, 26)))
    return (ring * .4 + hiss(len(t), 2000, 9000) * numpy.exp(-t * 90) * .25) * numpy.minimum(1, t / .001)


@voice
def whoosh(hertz, seconds):
    """Air that something cuts."""
    t = time_of(seconds)
    return hiss(len(t), hertz, hertz * 2.5, int(hertz)) * numpy.sin(numpy.pi * t / t[-1]) ** 2 * .7


@voice
def boom(hertz, seconds):
    """A dull explosion."""
    t = time_of(seconds)
    return (hiss(len(t), 30, hertz * 6, 3) * numpy.exp(-t * 5 / seconds) + numpy.sin(2 * numpy.pi * numpy.cumsum(hertz * (1 + numpy.exp(-t * 18))) / RATE) * numpy.exp(-t * 7 / seconds)) * .6 * swell(t, .004, .1)


@voice
def crackle(hertz, seconds):
    """A fire."""
    t = time_of(seconds)
    dice = numpy.random.default_rng(4)
    sparks = numpy.zeros(len(t))
    for at in dice.integers(0, max(1, len(t) - 900), int(seconds * 26)):
        burst = numpy.exp(-numpy.arange(900) / dice.uniform(40, 220)) * dice.uniform(.2, 1)
        sparks[at:at + 900] += burst * dice.standard_normal(900)
    return (sparks * .35 + hiss(len(t), 60, hertz, 5) * .5) * swell(t, .15, .3)


@voice
def slide(hertz, seconds):
    """A tone that glides up by a fifth."""
    t = time_of(seconds)
    phase = 2 * numpy.pi * numpy.cumsum(hertz * 1.5 ** (t / t[-1])) / RATE
    return (numpy.sin(phase) + .25 * numpy.sin(2 * phase)) * swell(t, .02, seconds * .6) * .7
