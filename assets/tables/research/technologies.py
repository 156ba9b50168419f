"""The academy's technologies (L_Technology): what each level needs, costs, takes and gives."""
from names import *

PRODUCTION = (FoodProduction, WoodProduction, StoneProduction, OreProduction)
STORAGE = (FarmCapacity, WoodCapacity, StoneCapacity, IronOreCapacity)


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
    ARMY_TECH: {
        InvestigateTec: None,  # has a table of its own below
        **row(TemperedBlades, (InfantryAttack, RangedAttack, CavalryAttack, SiegeAttack), 2, 20,
              after=all_of(InvestigateTec, InvestigateTec, 1)),
        **unlocks(50005, range(Spearmen, CoveredRams + 1), 6, above(TemperedBlades, 2)),
        **row(PlateArmour, (TroopAndTrapDefense,), 8, 22, after=all_of(50005, 50008, 1)),
        **unlocks(50010, range(Swordsmen, Catapults + 1), 14, all_of(PlateArmour, PlateArmour, 3)),
        **row(50014, (TroopAndTrapHealth,), 16, 28, after=all_of(50010, 50013, 1)),
        **unlocks(50015, range(Guards, Ballistas + 1), 22, all_of(50014, 50014, 3)),
    },
    FORTIFICATION_TECH: {
        **row(TrapWorkshops, (TrapBuildSpeed,), 2, 20, 0.03),
        **unlocks(51001, (Caltrops, Pitfall, Stakes), 3, all_of(TrapWorkshops, TrapWorkshops, 1)),
        **row(51004, (TrapAttack,), 6, 22, after=all_of(51001, 51003, 1)),
        **unlocks(51005, (RollingLogs, Boulders, Nets), 9, all_of(51004, 51004, 2)),
        **unlocks(51008, (BurningOil, ArrowWall, SpringSpears), 15, above(51005, 1)),
        **unlocks(51011, (FireMines, IronJaws, StormBolts), 21, above(51008, 1)),
    },
    ECONOMY_TECH: {
        **row(Masonry, (Construction,), 1, 18),
        **row(Libraries, (ResearchSpeed, SliverProduction, MergeEquipSpeed), 3, 20, after=all_of(Masonry, Masonry, 2)),
        **row(PavedRoads, (MarchSpeed,), 7, 24, after=all_of(Libraries, 52003, 2)),
        **row(52005, (TrainSpeed, TroopLoad, CureSeep), 10, 26, after=all_of(PavedRoads, PavedRoads, 3)),
        **row(SupplyLines, (MarchAmountAdd,), 18, 30, after=all_of(52005, 52007, 3)),
    },
    RESOURCE_TECH: {
        **row(Ploughs, PRODUCTION, 1, 10),
        **row(Wheelbarrows, (Gathering,), 5, 16, 0.03, all_of(Ploughs, Pickaxes, 2)),
        **row(52105, STORAGE, 6, 16, 0.05, all_of(Wheelbarrows, Wheelbarrows, 1)),
        **row(52109, (SliverCapacity,), 8, 18, 0.05, all_of(52105, 52108, 2)),
        **row(52110, PRODUCTION, 10, 20, 0.03, all_of(52109, 52109, 2)),
        **row(52114, (ReduceUpKeep,), 13, 22, 0.01, all_of(52110, 52113, 2)),
        **row(52115, STORAGE, 15, 24, 0.08, all_of(52114, 52114, 2)),
        **row(52119, (GoldGathering,), 17, 25, 0.03, all_of(52115, 52118, 2)),
        **row(52120, PRODUCTION, 19, 28, 0.04, all_of(52119, 52119, 2)),
        **row(52124, (SliverProduction,), 21, 29, 0.03, all_of(52120, 52123, 2)),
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
        yield {Build_Institute: 1}, None, 0, None, None
        for level, (base, seconds, gold, academy) in enumerate(SCOUTING_LEVELS, 1):
            needs = {id: level - 1, **({Build_Institute: academy} if academy else {})}
            yield needs, cost(base), seconds, None, {GOLD: gold}
        return
    yield {Build_Institute: technology.first, **technology.after}, None, 0, None, None
    academy = technology.first
    for level in range(1, technology.levels + 1):
        # What an academy of this level can pay and wait for.
        grade = technology.first + (technology.last - technology.first) * (level - 1) / max(1, technology.levels - 1)
        needs = {id: level - 1}
        if int(grade) > academy:
            needs[Build_Institute] = academy = int(grade)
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
