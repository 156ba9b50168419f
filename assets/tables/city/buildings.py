"""What each level of each kind of building costs, needs and brings: L_Build20000 (the castle) to L_Build21005,
the order in which they are offered (L_BuildList) and their pictures (L_BuildModel).

Prices, times and powers are the castle's, times the kind's share of them; series() carries on what is set by hand.
"""
from names import *
from troop_kinds import FAMILIES

TOP = 30

# The order of the list in which the player chooses what to build.
ORDER = (Build_Castle, Build_Wall, Build_Barrack, Build_Hores, Build_ShootingRange, Build_Siege, Build_Hospital,
         Build_Storehouse, Build_Villa, Build_Institute, Build_Smithy, Build_HeroExpAltar, Build_Embassy, Build_Market,
         Build_WarHalls, Build_Altar, Build_Prison, Build_Watchtower, Build_HeroCemetery, Build_Farm, Build_Loggingfield,
         Build_Quarry, Build_Ore, Build_Gold, Build_GoblinShop)

# Where a kind stands, and whether more than one may: OnlyOne.
INSIDE, INSIDE_MORE, OUTSIDE, OUTSIDE_MORE = range(4)
PLACE = {Build_Hospital: INSIDE_MORE, Build_Villa: INSIDE_MORE, Build_HeroCemetery: OUTSIDE, Build_Gold: OUTSIDE,
         Build_GoblinShop: OUTSIDE, Build_Farm: OUTSIDE_MORE, Build_Loggingfield: OUTSIDE_MORE, Build_Quarry: OUTSIDE_MORE,
         Build_Ore: OUTSIDE_MORE}

TROOPS = {Build_Barrack: 0, Build_ShootingRange: 1, Build_Hores: 2, Build_Siege: 3}
TRAPS = (Caltrops, Pitfall, Stakes, RollingLogs, Boulders, Nets, BurningOil, ArrowWall, SpringSpears, FireMines, IronJaws,
         StormBolts)
PRODUCTS = {Build_Villa: SILVER, Build_Farm: FOOD, Build_Loggingfield: WOOD, Build_Quarry: STONE, Build_Ore: ORE}
# How much they give: 1.2 is a fifth more at each level.
YIELD = {Build_Villa: 1, Build_Farm: 1, Build_Loggingfield: 1, Build_Quarry: 1, Build_Ore: 1}


def series(*first, growth=1.0, unit=1):
    """One value a level: those given, then steps like their last one, each `growth` times the one before."""
    values = list(first)
    step = values[-1] - values[-2]
    while len(values) < TOP:
        step *= growth
        values.append(values[-1] + step)
    return values[:len(first)] + [round(value / unit) * unit for value in values[len(first):]]


TIME = series(300, 480, 720, 1800, 4800, 9000, 18000, growth=1.12, unit=60)
INSTANT = series(20, 60, 120, 240, 480, 960, 1440, growth=1.08, unit=10)
# How much more a level costs than the first: what fields, marches and hunts bring while it is built.
PRICE = [level ** 2.03 * 1.06 ** max(0, level - 2) * min(5, max(1, level ** 2 / 20)) for level in range(1, TOP + 1)]
# From these levels on, something else is short: shares of food, wood, stone and ore.
MIX = {1: (1, 1, 1, 1), 3: (.8, 1.3, 1, .9), 8: (.7, .9, 1.7, .7), 13: (.7, .7, .9, 1.7), 19: (1.5, .9, .8, .8)}

# Each kind's share of the castle's time and of its gold, the power and hero experience that its first level brings,
# and what its first levels cost in food, wood, stone and ore.
SHARES = {
    Build_Castle: (1, 1, 50, 500, (66, 62, 59, 64), (269, 255, 242, 263)),
    Build_Wall: (0.8, 0.8, 30, 400, (48, 54, 62, 52)),
    Build_Barrack: (0.4, 0.4, 15, 200, (28, 30, 26, 28)),
    Build_Hospital: (0.4, 0.4, 15, 200, (30, 26, 26, 24)),
    Build_Embassy: (0.4, 0.4, 15, 200, (26, 28, 28, 26)),
    Build_Prison: (0.32, 0.35, 20, 150, (13, 17, 12, 13)),
    Build_Villa: (0.3, 0.3, 10, 150, (20, 22, 20, 18)),
    Build_Smithy: (0.5, 0.5, 20, 250, (30, 32, 34, 40)),
    Build_Storehouse: (0.5, 0.5, 10, 300, (33, 31, 33, 33)),
    Build_Institute: (0.6, 0.6, 25, 300, (40, 38, 36, 36)),
    Build_Watchtower: (0.5, 0.5, 15, 250, (28, 34, 36, 30)),
    Build_HeroExpAltar: (0.4, 0.4, 15, 200, (28, 24, 30, 26)),
    Build_Altar: (0.4, 0.4, 20, 200, (18, 18, 22, 18)),
    Build_WarHalls: (0.5, 0.5, 20, 250, (22, 24, 22, 24)),
    Build_Market: (0.5, 0.5, 15, 250, (32, 34, 28, 28)),
    Build_Hores: (0.4, 0.4, 15, 200, (32, 28, 24, 28)),
    Build_ShootingRange: (0.4, 0.4, 15, 200, (26, 34, 24, 28)),
    Build_Siege: (0.4, 0.4, 15, 200, (24, 32, 28, 32)),
    Build_Farm: (0.2, 0.2, 5, 100, (11, 16, 16, 16), (43, 60, 60, 60)),
    Build_Loggingfield: (0.2, 0.2, 5, 100, (16, 11, 16, 16), (60, 43, 60, 60)),
    Build_Quarry: (0.2, 0.2, 5, 100, (16, 16, 11, 16), (60, 60, 43, 60)),
    Build_Ore: (0.2, 0.2, 5, 100, (16, 16, 16, 11), (60, 60, 60, 43)),
    Build_Gold: (0.21, 0.2, 5, 100),
}

# The blueprints of the great buildings, and how many each level takes.
BLUEPRINTS = {Build_Altar: AltarPlan, Build_Prison: PrisonPlan, Build_WarHalls: WarHallPlan}
BLUEPRINT_COUNT = series(1, 2, 5, 12, 25, 50, 65, growth=1.08, unit=5)


def needed(kind, level):
    """The buildings that must stand first: they take turns, so that the city grows as a whole."""
    turn = (level - 1) // 3
    if kind == Build_Castle:
        return {(Build_Market, Build_Smithy)[(level - 2) // 3 % 2]: level - 1} if level > 1 else {}
    if kind in (Build_Villa, Build_Farm, Build_Loggingfield, Build_Quarry, Build_Ore):
        return {Build_Castle: level} if level % 3 == 0 else {}
    first = {Build_Hospital: Build_Barrack, Build_Market: Build_Wall, Build_HeroExpAltar: Build_Farm,
             Build_Smithy: (Build_Institute, Build_Watchtower)[turn % 2],
             Build_Storehouse: (Build_Farm, Build_Loggingfield, Build_Quarry, Build_Ore)[turn % 4]}
    return {first.get(kind, Build_Castle): level}


def price(kind, level):
    given = SHARES[kind][4:]
    if level <= len(given):
        amounts = given[level - 1]
    else:
        mix = MIX[max(first for first in MIX if first <= level)]
        dearer = PRICE[level - 1] / PRICE[len(given) - 1] if given else 0
        amounts = [round(amount * share * dearer) for amount, share in zip(given[-1], mix)] if given else ()
    return dict(zip((FOOD, WOOD, STONE, ORE), amounts))


# The one bonus that a kind brings: the first level's share, and what each further level adds.
BENEFITS = {Build_Wall: (TroopAndTrapDefense, 0.001), Build_Barrack: (TroopAttack, 0.001),
            Build_Hospital: (TroopAndTrapHealth, 0.001), Build_Embassy: (TroopAndTrapDefense, 0.001),
            Build_Villa: (TrainSpeed, 0.001), Build_Smithy: (MergeEquipSpeed, 0.01, 0.005),
            Build_Institute: (ResearchSpeed, 0.003), Build_Watchtower: (TroopAndTrapDefense, 0.001),
            Build_HeroExpAltar: (HeroExpAdd, 0.005), Build_WarHalls: (TroopAttack, 0.001),
            Build_Market: (TradeMarchSpeed, 0.01), Build_Hores: (TroopAttack, 0.001), Build_ShootingRange: (TroopAttack, 0.001),
            Build_Siege: (TroopAttack, 0.001)}


def benefits(kind, level):
    if kind == Build_Storehouse:
        return {SilverRob: 0.15 + 0.01 * ((level - 1) // 3)}
    if kind not in BENEFITS:
        return None
    bonus, first, *step = BENEFITS[kind]
    return {bonus: first + (step or [first])[0] * (level - 1)}


OUTPUT = {kind: [round(amount * share) for amount in series(120, 240, growth=1.04, unit=10)]
          for kind, share in YIELD.items()}  # an hour's
TRAINING = series(50, 100, growth=1.04, unit=10)
TRAINED = {kind: {"MarchSize": TRAINING, "TroopList": [[family + last for family in FAMILIES]] * TOP}
           for kind, last in TROOPS.items()}
PRODUCED = {kind: {"ProductReward": [{product: amount} for amount in OUTPUT[kind]], "ProductTime": [3600] * TOP,
                   # At first two hours' work, later what a night brings.
                   "Capacity": [round(amount * (2 + 2 * level / 3)) for level, amount in enumerate(OUTPUT[kind])],
                   "MaxNumber": [3] * TOP}
            for kind, product in PRODUCTS.items()}
LEVELS = range(1, TOP + 1)
MINED = series(140, 147, 154, 161, 168, 175)

# What only some kinds have, a value a level.
OWN = TRAINED | PRODUCED | {
    Build_Castle: {"MarchSize": series(1000, 1500, 2000, 2400, 2800, 3200, 3600, growth=1.06, unit=100),
                   "AllianceHelpMax": LEVELS,
                   "HeroMaxLev": [5, 6, 7, 8, 9, 10] + [12 + round(48 * (level - 7) / (TOP - 7)) for level in LEVELS[6:]],
                   "Investigate": series(200, 400)},
    Build_Wall: {"MarchSize": series(200, 400, growth=1.06, unit=50), "TroopList": [TRAPS] * TOP,
                 "Boom": series(100, 150, growth=1.05, unit=10)},
    Build_Hospital: {"MarchSize": series(200, 400, growth=1.05, unit=50), "MaxNumber": [3] * TOP},
    Build_Embassy: {"MarchSize": series(500, 1000, growth=1.06, unit=100),
                    "ForceLimit": [1 + (level - 1) // 6 for level in LEVELS]},
    Build_Prison: {"CapturedCount": [1 + (level - 1) // 3 for level in LEVELS], "CapturedTime": [90000] * TOP,
                   "ExecutedReduction": [86400 - 3600 * min(level - 1, 5) - 1800 * max(0, level - 6) for level in LEVELS],
                   "CapturedMaxLv": [55 if level <= 6 else 60 for level in LEVELS], "SlaveLimit": series(10000, 15000)},
    Build_Storehouse: {"ResourceAmount": [{resource: amount for resource in (FOOD, WOOD, STONE, ORE)}
                                          for amount in series(6000, 12000, growth=1.05, unit=1000)],
                       "ResourceLimit": series(20000, 40000, growth=1.1, unit=1000)},
    Build_Watchtower: {"SearchNum": [6 + 2 * ((level - 1) // 3) for level in LEVELS]},
    Build_HeroExpAltar: {"ProductReward": [{HERO_EXP: amount} for amount in series(20, 40, growth=1.05, unit=5)],
                         "ProductTime": [600] * TOP, "Capacity": [999999999] * TOP,
                         "InheritExp": [0.5 + 0.02 * min(level, 6) + 0.015 * max(0, level - 6) for level in LEVELS],
                         "LeadAmryNum": [sum(level >= first for first in (1, 5, 12, 19, 26, 30)) for level in LEVELS]},
    Build_Altar: {"ExecuteBuff": [dict.fromkeys((TroopAttack, TroopAndTrapDefense, TroopAndTrapHealth, MarchSpeed),
                                                0.005 * level) for level in LEVELS],
                  "BuffTime": [86400] * TOP},
    Build_WarHalls: {"Capacity": series(5000, 8000, growth=1.05, unit=500)},
    Build_Market: {"HelpCapacity": series(1000, 3000, growth=1.08, unit=500),
                   "Tax": [0.5 - 0.01 * (level - 1) for level in LEVELS]},
    Build_Gold: {"ProductReward": [{GOLD: amount} for amount in MINED], "ProductTime": [3600] * TOP,
                 "Capacity": series(280, 294, 308, 349, 364, 380), "TimeLimit": [7200 + 600 * ((level - 1) // 3)
                                                                              for level in LEVELS],
                 "NeedSlave": series(200, 300), "DonateAmount": series(40, 60), "DonateSlave": [1] * TOP,
                 "NeedEXP": series(480, 720, 1920, 3600, 7200, 11760, growth=1.1, unit=120)},
}

COMMON = ["BuildID", "OnlyOne", "Lv", "InstantCraft", "BuildCond", "NeedTime", "DeconstructTime", "Power",
          "UpgradeReward", "Benefits"]


def demolition(kind, level):
    if kind == Build_Gold:
        return None
    if kind in (Build_Castle, Build_Wall, Build_Storehouse):
        return 0
    return 1 if level == 1 else int(TIME[level - 1] * SHARES[kind][0] * 3 / 16)


def levels(kind):
    time, gold, power, experience = SHARES[kind][:4]
    own = OWN.get(kind, {})
    rows = [COMMON + list(own)]
    for level in LEVELS:
        blueprints = {BLUEPRINTS[kind]: BLUEPRINT_COUNT[level - 1]} if kind in BLUEPRINTS else {}
        rows.append([kind, PLACE.get(kind, INSIDE), level, {GOLD: round(INSTANT[level - 1] * gold)},
                     blueprints | needed(kind, level) | price(kind, level), round(TIME[level - 1] * time),
                     demolition(kind, level), power * level,
                     None if (kind, level) == (Build_Castle, 1) else {HERO_EXP: experience + 50 * (level - 1)},
                     benefits(kind, level)] + [values[level - 1] for values in own.values()])
    return rows


def tables():
    nothing = {0: 0}
    made = {f"L_Build{kind}": levels(kind) for kind in SHARES}
    made[f"L_Build{Build_HeroCemetery}"] = [COMMON, [Build_HeroCemetery, OUTSIDE, 1, {GOLD: 40}, {Build_Castle: 15}, 4, 0, 0,
                                                     {HERO_EXP: 0}, None]]
    made[f"L_Build{Build_GoblinShop}"] = [COMMON + ["ProductReward", "ProductTime", "Capacity"],
                                          [Build_GoblinShop, OUTSIDE, 1, nothing, nothing, 0, 0, 0, nothing, nothing, nothing, 0, 0]]
    made["L_BuildList"] = [["BuildID"]] + [[kind] for kind in ORDER]

    # A player's city on the map of the kingdom looks like its castle.
    made["L_BuildModel"] = [["BuildID", "Lv", "ModelID", "Picture"]]
    for kind in ORDER + (CityOnMap,):
        # Where its looks end.
        first, second = {Build_Castle: (10, 20), CityOnMap: (10, 20), Build_Wall: (11, 20)}.get(kind, (5, 15))
        for level in range(1, len(made.get(f"L_Build{kind}", range(TOP + 1)))):
            stage = 1 if level <= first else 2 if level <= second else 3
            model = f"{kind}_{stage}"
            # A newcomer sees his castle for weeks: so it gets something new every few levels.
            young = "a" if level < 3 else "b" if level < 6 else "c" if level < 8 else ""
            made["L_BuildModel"].append([kind, level, model, model + young if kind in (Build_Castle, CityOnMap) else model])
    return made
