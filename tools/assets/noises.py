"""Sounds that no instrument makes: each gives the samples of one, by its pitch in hertz and its length."""
import numpy

from orchestra import RATE


def hiss(count, low, high, seed=1):
    """Noise between two pitches."""
    spectrum = numpy.fft.rfft(numpy.random.default_rng(seed).standard_normal(count))
    hertz = numpy.fft.rfftfreq(count, 1 / RATE)
    spectrum *= 1 / (1 + (low / numpy.maximum(hertz, 1)) ** 4) / (1 + (hertz / high) ** 4)
    noise = numpy.fft.irfft(spectrum, count)
    return noise / max(1e-9, abs(noise).max())


def whoosh(t, hertz):
    """Air that something cuts."""
    return hiss(len(t), hertz, hertz * 2.5, int(hertz)) * numpy.sin(numpy.pi * (t / t[-1]) ** .7) ** 2


def boom(t, hertz):
    """A dull explosion."""
    fall = numpy.sin(2 * numpy.pi * numpy.cumsum(hertz * (1 + numpy.exp(-t * 18))) / RATE)
    return (.5 * hiss(len(t), 30, hertz * 6, 3) * numpy.exp(-t * 5 / t[-1]) + fall * numpy.exp(-t * 7 / t[-1])) * numpy.minimum(1, t / .006)


def crackle(t, hertz):
    """A fire."""
    dice = numpy.random.default_rng(4)
    sparks = numpy.zeros(len(t))
    for at in dice.integers(0, max(1, len(t) - 900), int(t[-1] * 26)):
        burst = numpy.exp(-numpy.arange(900) / dice.uniform(40, 220)) * dice.uniform(.2, 1)
        sparks[at:at + 900] += burst * dice.standard_normal(900)
    return (sparks * .35 + hiss(len(t), 60, hertz, 5) * .5) * numpy.minimum(1, t / .15)


def rustle(t, hertz):
    """Cloth, paper, grass."""
    flutter = .6 + .4 * hiss(len(t), 8, 30, 9)
    return hiss(len(t), hertz, hertz * 3, 6) * flutter * numpy.sin(numpy.pi * (t / t[-1]) ** .5) ** 2


def clank(t, hertz):
    """Iron on iron."""
    ring = sum(strength * numpy.sin(2 * numpy.pi * hertz * ratio * t + ratio) * numpy.exp(-t * fall)
               for ratio, strength, fall in ((1, .7, 10), (1.48, .6, 14), (2.11, .4, 18), (2.93, .25, 26)))
    return (ring * .5 + hiss(len(t), 1500, 6000) * numpy.exp(-t * 120) * .2) * numpy.minimum(1, t / .003)


NOISES = {noise.__name__: noise for noise in (whoosh, boom, crackle, rustle, clank)}
