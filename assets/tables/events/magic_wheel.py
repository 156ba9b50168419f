"""The magic wheel's nine reels, for the server. The ten prizes of a reel are worth about as much as it says, at the
general shop's prices; drawing them costs less."""
from names import GOLD
from shops import general

PRIZES = [97009, 46200, 94003, 93003, 92003, 91003, 90002, 96500, 97012, 102002, 102001, 41004, 97010, 46005, 94002,
          93002, 92002, 91002, 90003, 46002, 102025, 96001, 96000]
VALUES = [300, 140, 420, 180, 360, 600, 150, 480, 240]


def reels():
    price = {int(result.removesuffix(":1")): cost[GOLD] for _, cost, result, *_ in general()}
    for place, value in enumerate(VALUES):
        counts = {prize: round(value / price[prize]) for prize in PRIZES}
        fitting = [prize for prize in PRIZES if abs(counts[prize] * price[prize] - value) <= value / 4]
        ten = [fitting[(place + step * len(fitting) // 10) % len(fitting)] for step in range(10)]
        yield value, value // 2, 4 * value, {prize: counts[prize] for prize in ten}


def tables():
    return {"L_Wheel": [("point", "cost", "allCost", "Rewards"), *reels()]}
