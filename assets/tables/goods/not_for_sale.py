"""Packages and speed-ups that the general shop doesn't sell, or only in packs (L_ObjectNotForSale). The pages that sell the
others show these, too, to whoever has one."""
from objects import MARCHES, PACKAGES, SPEED_UPS
from shops import general


def tables():
    sold = {thing for _, _, thing, *_ in general()}
    kinds = (*PACKAGES.values(), SPEED_UPS, [item for item, *_ in MARCHES])
    return {"L_ObjectNotForSale": [("ObjID",)] + [(item,) for kind in kinds for item in kind if f"{item}:1" not in sold]}
