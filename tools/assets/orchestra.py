"""The instruments: recordings in a sound font, which fluidsynth plays."""
import ctypes
from collections import namedtuple
from functools import lru_cache

import numpy

RATE = 44100
STEP = .04  # seconds
PACKAGE = "musescore-general-soundfont-small"
FONT = "/usr/share/sounds/sf3/MuseScore_General_Lite.sf3"

# `key` counts half tones (60 is C4); `loud` goes from 0 to 1, and to `swell` while the note lasts.
Note = namedtuple("Note", "at seconds key loud swell instrument")
# Where it is in the font (those of bank 17 can swell), its lowest and highest note, its place from left (0) to
# right (1), how much of the room is heard, and the decibels that make all equally loud, for each octave above C4 too.
Instrument = namedtuple("Instrument", "bank program lowest highest side room gain tilt", defaults=[0])
INSTRUMENTS = {name: Instrument(*rest) for name, *rest in (
    ("lute", 0, 24, 40, 81, .35, .35, -4, 4),
    ("dulcimer", 0, 15, 48, 86, .68, .4, 7),
    ("harp", 0, 46, 24, 103, .68, .5, -3, 6),
    ("celesta", 0, 8, 60, 108, .6, .5, 3),
    ("glockenspiel", 0, 9, 72, 108, .6, .5, 1),
    ("marimba", 0, 12, 45, 96, .5, .3, 1),
    ("xylophone", 0, 13, 65, 108, .5, .3, 8),
    ("churchbell", 8, 14, 36, 79, .5, .5, -4),
    ("recorder", 17, 74, 60, 88, .55, .5, 1, -3),
    ("flute", 17, 73, 60, 96, .58, .5, -6),
    ("ocarina", 17, 79, 60, 91, .5, .5, -9),
    ("oboe", 17, 68, 58, 91, .45, .5, -6),
    ("clarinet", 17, 71, 50, 91, .55, .5, -4),
    ("bassoon", 17, 70, 34, 74, .55, .5, -3),
    ("horn", 17, 60, 41, 77, .35, .6, -5),
    ("trumpet", 17, 56, 54, 84, .6, .5, -5),
    ("trombone", 17, 57, 40, 72, .65, .5, -9),
    ("tuba", 17, 58, 28, 58, .6, .4, -7),
    ("cello", 17, 42, 36, 81, .62, .5, -6),
    ("contrabass", 17, 43, 28, 60, .6, .4, -2),
    ("violins", 17, 49, 55, 96, .3, .55, -4),
    ("strings", 17, 49, 36, 96, .5, .55, -9),
    ("spiccato", 17, 48, 36, 96, .45, .45, -3),
    ("tremolo", 17, 44, 36, 96, .5, .5, 4),
    ("pizzicato", 0, 45, 28, 96, .55, .45, 4),
    ("choir", 17, 52, 43, 81, .5, .6, -7),
    ("voices", 17, 53, 43, 81, .5, .6, -1),
    ("timpani", 0, 47, 36, 60, .55, .5, 3),
    ("taiko", 0, 116, 36, 84, .5, .5, 2),
    ("tom", 0, 117, 60, 84, .5, .4, 5),
    ("templeblock", 1, 115, 58, 62, .5, .3, 8),
    ("tinker", 0, 112, 48, 108, .5, .4, 1),
    ("tambourine", 128, 48, 54, 54, .7, .4, 1),
    ("snare", 128, 48, 38, 38, .5, .4, 1),
    ("triangle", 128, 48, 81, 81, .7, .5, -2),
    ("shaker", 128, 0, 82, 82, .7, .3, 7),
    ("cymbal", 128, 48, 59, 59, .6, .5, -3),
    ("handdrum", 128, 0, 64, 64, .4, .35, 4),
)}


@lru_cache(None)
def fluidsynth():
    """The library, its settings and the font. Reading that takes seconds: what is forked afterwards has it already."""
    fluid = ctypes.CDLL("libfluidsynth.so.3")
    fluid.fluid_set_log_function(2, None, None)  # newer ones warn each time that nothing can be heard now
    fluid.new_fluid_settings.restype = fluid.new_fluid_synth.restype = fluid.fluid_synth_get_sfont.restype = ctypes.c_void_p
    settings = ctypes.c_void_p(fluid.new_fluid_settings())
    for name, value in {"gain": 1, "reverb.room-size": .7, "reverb.damp": .35, "reverb.level": .6, "reverb.width": .8}.items():
        fluid.fluid_settings_setnum(settings, f"synth.{name}".encode(), ctypes.c_double(value))
    fluid.fluid_settings_setint(settings, b"synth.midi-channels", 32)
    fluid.fluid_settings_setint(settings, b"synth.chorus.active", 0)
    synth = ctypes.c_void_p(fluid.new_fluid_synth(settings))
    if fluid.fluid_synth_sfload(synth, FONT.encode(), 0) < 0:
        raise FileNotFoundError(2, "no sound font", PACKAGE)
    return fluid, settings, ctypes.c_void_p(fluid.fluid_synth_get_sfont(synth, 0))


def strength(loud):
    return round(1 + 126 * min(1, loud))


def play(notes, seconds, room=1):
    """Both channels of these notes' sound, `seconds` long."""
    fluid, settings, sounds = fluidsynth()
    synth = ctypes.c_void_p(fluid.new_fluid_synth(settings))  # a fresh one: what it played before would ring on
    font = fluid.fluid_synth_add_sfont(synth, sounds)

    def call(function, *values):
        getattr(fluid, "fluid_synth_" + function)(synth, *values)

    players = list(dict.fromkeys(note.instrument for note in notes))
    for channel, player in enumerate(players):
        who = INSTRUMENTS[player]
        call("program_select", channel, font, who.bank, who.program)
        for control, part in ((7, .6 * 10 ** (who.gain / 40)), (10, who.side), (91, who.room * room)):
            call("cc", channel, control, strength(part))

    events, again = [], {}
    breath = numpy.zeros((len(players), int(seconds / STEP) + 1))  # how loudly each player blows or bows at every step
    for note in sorted(notes, reverse=True):
        channel = players.index(note.instrument)
        even = 10 ** (INSTRUMENTS[note.instrument].tilt * max(0, note.key - 60) / 12 / 40)
        loud, swell = note.loud * even, note.swell * even
        end = min(note.at + note.seconds, again.get((channel, note.key), seconds) - .005)  # before the same key comes again
        again[channel, note.key] = note.at
        events += [(note.at, 1, "noteon", channel, note.key, strength(loud)), (end, 0, "noteoff", channel, note.key)]
        now = breath[channel, int(note.at / STEP):int(end / STEP) + 1]
        part = numpy.linspace(0, 1, len(now))
        bloom = 1 + .15 * min(1, note.seconds) * (numpy.sin(numpy.pi * part) - .5)  # long notes open and close
        numpy.maximum(now, (loud + (swell - loud) * part) * bloom, now)
    for channel, levels in enumerate(breath):
        events += [(i * STEP, 0, "cc", channel, 2, strength(level)) for i, level in enumerate(levels) if level]

    sound = numpy.zeros((2, int(seconds * RATE)), "f4")
    left, right = (side.ctypes.data_as(ctypes.c_void_p) for side in sound)
    done = 0
    for at, _, *event in [*sorted(events), (seconds, 0, "cc", 0, 2, 0)]:
        until = min(int(at * RATE), sound.shape[1])
        if until > done:
            call("write_float", until - done, left, done, 1, right, done, 1)
            done = until
        call(*event)
    return sound


def loudness(sound, lowest=38):
    """How loud people find each 0.4 seconds of a sound, 0.1 apart, in LUFS; less is heard of what is below `lowest` hertz."""
    step = RATE // 10
    hertz = numpy.fft.rfftfreq(step, 1 / RATE)
    ear = hertz ** 2 / (hertz ** 2 + lowest ** 2) * ((1500 ** 4 + 2.51 * hertz ** 4) / (1500 ** 4 + hertz ** 4)) ** .5
    pieces = numpy.pad(sound, ((0, 0), (0, -sound.shape[1] % step))).reshape(len(sound), -1, step)
    power = (abs(numpy.fft.rfft(pieces) * ear) ** 2).sum((0, 2)) * 2 / step ** 2
    return 10 * numpy.log10(numpy.convolve(power, numpy.ones(4) / 4) + 1e-12) - .69
