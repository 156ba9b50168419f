"""The targets of the hall of fame: feats that players race to finish, in four groups."""
from goals import FINISH_COUNT, KILL_MONSTER, building, counted, harvest, monster, train
from names import ACADEMY, CASTLE, FOOD, WOOD

CONQUEST, CITY, ARMY, WEALTH = range(1461000, 1461004)
GROUP_PICTURES = {CONQUEST: "honor_conquest", CITY: "honor_city", ARMY: "honor_army", WEALTH: "honor_wealth"}
MONSTER_OF_LEVEL = 105  # what FINISH_COUNT counts here

# A group, the kind of feat within it, the id of the series' first target, and its goals.
SERIES = (
    (CONQUEST, 1, 1460001, [monster(level) for level in (4, 7, 9, 10, 11, 12, 13, 14, 15)]),
    (CONQUEST, 1, 1460215, [monster(level) for level in range(16, 21)]),
    (CONQUEST, 2, 1460010, [counted("kill", n) for n in (200_000, 1_000_000, 3_000_000, 10_000_000, 30_000_000)]),
    (CITY, 1, 1460020, [building(CASTLE, level) for level in (5, 8, 10, 12, 15, 18, 20, 22, 25, 28, 30)]),
    (CITY, 2, 1460040, [building(ACADEMY, level) for level in (10, 20, 30)]),
    (ARMY, 1, 1460050, [train("troops", n) for n in (5_000, 20_000, 100_000, 500_000, 2_000_000)]),
    (ARMY, 2, 1460060, [counted("traps", n) for n in (2_000, 20_000, 100_000)]),
    (ARMY, 3, 1460070, [counted("heal", n) for n in (5_000, 50_000, 500_000)]),
    (ARMY, 4, 1460080, [counted("hero", level) for level in (15, 25, 35, 45)]),
    (WEALTH, 1, 1460090, [counted("gather", n) for n in (100_000, 500_000, 2_000_000, 10_000_000, 50_000_000)]),
    (WEALTH, 2, 1460100, [harvest(resource, n) for resource in (FOOD, WOOD) for n in (500_000, 10_000_000)]),
    (WEALTH, 3, 1460110, [counted("plunder", n) for n in (200_000, 2_000_000, 20_000_000)]),
)


def honors():
    for group, kind, first, goals in SERIES:
        for id, goal in enumerate(goals, first):
            yield id, group, kind, goal


def target(goal):
    kind, _, level, amount = goal.target
    return f"{FINISH_COUNT}={MONSTER_OF_LEVEL}={level}={amount}" if kind == KILL_MONSTER else goal.text


def pictures():
    return {**GROUP_PICTURES, **{id: goal.icon for id, _, _, goal in honors()}}


def tables():
    rows = [(id, group, kind, target(goal), goal.words) for id, group, kind, goal in honors()]
    return {"L_Honor": [("HonorID", "Type1", "Type2", "Target", "Name")] + rows}
