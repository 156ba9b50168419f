"""Thirty materials in four colours: what four of them or four gems become, and their way into dust and out of it."""
from equipment import GEM_VALUES, gems
from names import Dust_COUNT

COLOURS = (70000, 70500, 71000, 71500)  # the first white, green, blue and purple one
PLACES = range(30)  # six to a grade
# By grade: dust, slaves and seconds for making one.
MAKING = ((5, 1000, 3600), (10, 2000, 5400), (15, 3500, 7200), (20, 4500, 10800), (25, 6000, 10800))


def grade(place):
    return place // 6 + 1


def tables():
    merges = [(gem + 1, {gem: 4}, 1) for gem, _, level in gems() if level < len(GEM_VALUES)]
    merges += [(higher + place, {lower + place: 4}, 1) for lower, higher in zip(COLOURS, COLOURS[1:]) for place in PLACES]
    return {
        "L_MergeGem": [("Index", "Cond", "Rate")] + merges,
        "L_Material": [("Material", "Resolve", "Demand")] + [
            (first + place, {Dust_COUNT: grade(place) * 4 ** colour}, 1000 * 2 ** colour * (grade(place) + 1))
            for colour, first in enumerate(COLOURS) for place in PLACES],
        "L_MaterialCombining": [("ID", "Material", "Combining", "Time")] + [
            (place + 1, {COLOURS[0] + place: 0.75, COLOURS[1] + place: 0.25}, MAKING[place // 6][:2], MAKING[place // 6][2])
            for place in PLACES],
        "L_ReplaceMaterial": [("White", "Green", "Blue", "Purple")] + [[first + place for first in COLOURS] for place in PLACES],
    }
