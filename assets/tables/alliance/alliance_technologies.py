"""The technologies of an alliance: their levels, what is donated to them, and what their boosts cost."""
from names import *

EXPERIENCE = (4000, 8000, 24000, 36000, 64000, 80000, 120000, 150000, 216000, 288000)

# These always work: technology, the resource that is donated, its boost.
BASE = [(60000, FOOD, 42082), (60001, SILVER, 42083)]
# These are switched on: technology, resource, how much of it a day costs, the gold for a week.
TIMED = [(60002, WOOD, 20000, 1750), (60003, STONE, 20000, 1750), (60004, FOOD, 20000, 1750), (60005, WOOD, 20000, 1750),
         (60006, ORE, 20000, 1750), (60007, SILVER, 30000, 2450), (60008, WOOD, 40000, 2100), (60009, STONE, 50000, 2100),
         (60010, ORE, 50000, 2450), (60011, FOOD, 50000, 3150), (60012, SILVER, 50000, 2450)]


def boosts():
    rows = [(technology, boost, None, 0, None) for technology, _, boost in BASE]
    for place, (technology, resource, amount, gold) in enumerate(TIMED):
        rows.append((technology, 42060 + place, {resource: amount, LOYAL_POINT: amount // 10},
                     42071 + place, {GOLD: gold, LOYAL_POINT: 3 * amount // 10}))
    return rows


def donations(resource):
    return ({resource: 5000}, {LOYAL_POINT: 100}, 10, {resource: 15000, GOLD: 210}, {LOYAL_POINT: 400}, 40,
            {resource: 30000, GOLD: 420}, {LOYAL_POINT: 1000}, 100)


def tables():
    resources = {technology: resource for technology, resource, *_ in BASE + TIMED}
    tiers = [size + column for size in ("Normal", "Middle", "Super") for column in ("DonateConsume", "Reward", "AcquireExp")]
    return {
        "L_AllianceTechnology": [("Index", "Lv", "UpgradeCond")] + [
            (technology, level, needed) for technology in resources for level, needed in enumerate(EXPERIENCE, 1)],
        "L_AllianceTechnologyAddBuff": [("TechnologyID", "NormalBuff", "NormalBuffCond", "SuperBuff", "SuperBuffCond")] + boosts(),
        "L_AllianceTechnologyDonate": [("Index", *tiers)] + [
            (technology, *donations(resource)) for technology, resource in resources.items()],
    }
