"""Packages and speed-ups that the general shop doesn't sell (L_ObjectNotForSale). The pages that sell the others show these,
too, to whoever has one."""
from objects import MARCHES, PACKAGES, SPEED_UPS
from shops import general


def tables():
    sold = {int(thing.partition(":")[0]) for _, _, thing, *_ in general()}  # also in packs of several
    kinds = (*PACKAGES.values(), SPEED_UPS, [item for item, *_ in MARCHES])
    return {"L_ObjectNotForSale": [("ObjID",)] + [(item,) for kind in kinds for item in kind if item not in sold]}
