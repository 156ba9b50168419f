"""Particles: many small pictures that an emitter throws out. One line each in assets/particles/*.particles,

    <name>  picture=fx_spark.png rate=20 life=1.2 speed=60 ...

with the settings below. The game loads particles/<name>.particles and knows the same settings.
"""
from animations import sheets_of_pictures
from lines import expand, lines_of, setting


SETTINGS = {
    "picture": "fx_spark.png",
    "add": False,      # brighten what lies below
    "rate": 20.0,      # new ones a second
    "burst": 0,        # as many at once when it begins
    "seconds": 0.0,    # how long new ones come; 0 = for ever
    "tied": True,      # they move with the emitter; no = they stay behind
    "life": 1.0,       # seconds; each value with a "spread" differs by up to that much
    "life_spread": 0.2,
    "angle": 90.0,     # where to: 0 right, 90 up
    "angle_spread": 180.0,
    "speed": 40.0,     # points a second
    "speed_spread": 15.0,
    "width": 0.0,      # they begin anywhere in this box around the emitter
    "height": 0.0,
    "pull_x": 0.0,     # gravity, in points a second each second
    "pull_y": 0.0,
    "orbit": 0.0,      # degrees a second around the emitter
    "size": 16.0,      # in points, at the beginning and the end
    "size_end": 4.0,
    "size_spread": 4.0,
    "spin": 0.0,       # degrees a second, to either side
    "colour": "#ffffff",
    "colour_end": "",  # as at the beginning
    "alpha": 1.0,      # in the middle of the life; it comes and goes softly
}


def build(source, out, report):
    sheets = sheets_of_pictures(out)
    for file in sorted((source / "particles").glob("*.particles")):
        for number, _, words in lines_of(file):
            try:
                for name, *settings in expand(words):
                    values = SETTINGS | dict(setting(word, SETTINGS, "a particle effect") for word in settings)
                    report.uses(values["picture"], f"{file.name}:{number}")
                    write(name, values, sheets, report)
            except ValueError as fault:
                report.error(file, number, fault)


def write(name, values, sheets, report):
    values["colour_end"] = values["colour_end"] or values["colour"]
    if values["picture"] in sheets:
        values = {"sheet": sheets[values["picture"]]} | values
    lines = (f"{key} {int(value) if isinstance(value, bool) else value}\n" for key, value in values.items())
    report.write(f"particles/{name}.particles", "".join(lines))
