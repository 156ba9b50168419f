"""The academy's technologies (L_Technology): what each level needs, costs, takes and gives."""
from names import *

ARMY, FORTIFICATION, ECONOMY, RESOURCE = 2606, 2607, 2608, 2626
SCOUTING = 50000

PRODUCTION = (FOOD_PRODUCTION, WOOD_PRODUCTION, STONE_PRODUCTION, ORE_PRODUCTION)
STORAGE = (FOOD_STORAGE, WOOD_STORAGE, STONE_STORAGE, ORE_STORAGE)


class Technology:
    """Opens at an academy level and needs another one for its last level. Each level adds as much to its bonus;
    a technology that lets the player train something has one level and no bonus."""

    def __init__(self, first, last, bonus=None, step=0.02, after=None, trains=None):
        self.first, self.last, self.bonus, self.step = first, last, bonus, step
        self.after, self.trains = after or {}, trains
        self.levels = 1 if trains else 10


def row(first_id, kinds, first, last=None, step=0.02, after=lambda place: {}):
    return {first_id + place: Technology(first, last, kind, step, after(place)) for place, kind in enumerate(kinds)}


def unlocks(first_id, things, first, after):
    return {first_id + place: Technology(first, first, after=after(place), trains=thing)
            for place, thing in enumerate(things)}


def all_of(first, last, level):
    """Every technology of the row above must have reached this level."""
    return lambda place: dict.fromkeys(range(first, last + 1), level)


def above(first, level):
    """The technology right above it in the tree."""
    return lambda place: {first + place: level}


# By category and in the order of the trees.
TECHNOLOGIES = {
    ARMY: {
        SCOUTING: None,  # has a table of its own below
        **row(50001, (INFANTRY_ATTACK, ARCHER_ATTACK, CAVALRY_ATTACK, SIEGE_ATTACK), 2, 20,
              after=all_of(SCOUTING, SCOUTING, 1)),
        **unlocks(50005, range(81000, 81004), 6, above(50001, 2)),
        **row(50009, (TROOP_AND_TRAP_DEFENCE,), 8, 22, after=all_of(50005, 50008, 1)),
        **unlocks(50010, range(82000, 82004), 14, all_of(50009, 50009, 3)),
        **row(50014, (TROOP_AND_TRAP_HEALTH,), 16, 28, after=all_of(50010, 50013, 1)),
        **unlocks(50015, range(83000, 83004), 22, all_of(50014, 50014, 3)),
    },
    FORTIFICATION: {
        **row(51000, (TRAP_BUILDING_SPEED,), 2, 20, 0.03),
        **unlocks(51001, (86001, 86002, 86003), 3, all_of(51000, 51000, 1)),
        **row(51004, (TRAP_ATTACK,), 6, 22, after=all_of(51001, 51003, 1)),
        **unlocks(51005, (86500, 86501, 86502), 9, all_of(51004, 51004, 2)),
        **unlocks(51008, (86503, 87000, 87001), 15, above(51005, 1)),
        **unlocks(51011, (87002, 87003, 87004), 21, above(51008, 1)),
    },
    ECONOMY: {
        **row(52000, (CONSTRUCTION_SPEED,), 1, 18),
        **row(52001, (RESEARCH_SPEED, SILVER_PRODUCTION, FORGING_SPEED), 3, 20, after=all_of(52000, 52000, 2)),
        **row(52004, (MARCH_SPEED,), 7, 24, after=all_of(52001, 52003, 2)),
        **row(52005, (TRAINING_SPEED, TROOP_LOAD, HEALING_SPEED), 10, 26, after=all_of(52004, 52004, 3)),
        **row(52008, (MARCH_SIZE,), 18, 30, after=all_of(52005, 52007, 3)),
    },
    RESOURCE: {
        **row(52100, PRODUCTION, 1, 10),
        **row(52104, (GATHERING_SPEED,), 5, 16, 0.03, all_of(52100, 52103, 2)),
        **row(52105, STORAGE, 6, 16, 0.05, all_of(52104, 52104, 1)),
        **row(52109, (SILVER_STORAGE,), 8, 18, 0.05, all_of(52105, 52108, 2)),
        **row(52110, PRODUCTION, 10, 20, 0.03, all_of(52109, 52109, 2)),
        **row(52114, (FOOD_LASTS_LONGER,), 13, 22, 0.01, all_of(52110, 52113, 2)),
        **row(52115, STORAGE, 15, 24, 0.08, all_of(52114, 52114, 2)),
        **row(52119, (GOLD_GATHERING_SPEED,), 17, 25, 0.03, all_of(52115, 52118, 2)),
        **row(52120, PRODUCTION, 19, 28, 0.04, all_of(52119, 52119, 2)),
        **row(52124, (SILVER_PRODUCTION,), 21, 29, 0.03, all_of(52120, 52123, 2)),
        **row(52125, STORAGE, 22, 30, 0.12, all_of(52124, 52124, 2)),
    },
}

# Scouting: the base amount of the cost, the seconds, the gold, and the academy that a level needs.
SCOUTING_LEVELS = [(20, 300, 10, None), (200, 600, 60, None), (600, 1200, 120, None), (1200, 2400, 360, 5),
                   (2000, 3600, 720, None), (4000, 7200, 1080, None), (6000, 10800, 1440, 7),
                   (8000, 18000, 1800, None), (10000, 18000, 2160, 9), (12000, 21600, 2520, 11)]


def cost(base):
    return {FOOD: base, WOOD: base * 105 // 100, STONE: base * 110 // 100, ORE: base * 95 // 100, SILVER: base * 5}


def rounded(number):
    """To two digits, as prices look."""
    unit = 10 ** max(0, len(str(int(number))) - 2)
    return int(number / unit + 0.5) * unit


def levels(id, technology):
    if not technology:
        yield {ACADEMY: 1}, None, 0, None, None
        for level, (base, seconds, gold, academy) in enumerate(SCOUTING_LEVELS, 1):
            needs = {id: level - 1, **({ACADEMY: academy} if academy else {})}
            yield needs, cost(base), seconds, None, {GOLD: gold}
        return
    yield {ACADEMY: technology.first, **technology.after}, None, 0, None, None
    academy = technology.first
    for level in range(1, technology.levels + 1):
        # What an academy of this level can pay and wait for.
        grade = technology.first + (technology.last - technology.first) * (level - 1) / max(1, technology.levels - 1)
        needs = {id: level - 1}
        if int(grade) > academy:
            needs[ACADEMY] = academy = int(grade)
        seconds = rounded(4 * 1.285 ** grade) * 60
        result = {technology.bonus: round(technology.step * level, 4)} if technology.bonus else None
        # Late prices rise more slowly, as the storehouse does.
        yield needs, cost(rounded(200 * 1.3 ** min(grade, 20) * 1.18 ** max(0, grade - 20))), seconds, result, {GOLD: max(10, seconds // 10)}


def tables():
    rows = [("Index", "Lv", "UnlockCond", "ResearchCond", "ResearchTime", "Result", "InstantCraft", "Cate")]
    for category, technologies in TECHNOLOGIES.items():
        for id, technology in technologies.items():
            rows += [(id, level, *values, category) for level, values in enumerate(levels(id, technology))]
    return {"L_Technology": rows}
