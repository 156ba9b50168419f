"""The targets of the hall of fame: feats that players race to finish, in four groups."""
from functools import partial

from goals import FINISH_COUNT, KILL_MONSTER, building, counted, harvest, monster, train
from names import Build_Castle, Build_Institute, FOOD, WOOD

CONQUEST, CITY, ARMY, WEALTH = range(1461000, 1461004)
GROUP_PICTURES = {CONQUEST: "honor_conquest", CITY: "honor_city", ARMY: "honor_army", WEALTH: "honor_wealth"}
MONSTER_OF_LEVEL = 105  # what FINISH_COUNT counts here


def castle_day(level):
    """As the castles of the server's own people rise (localserver/alliance/residents.cpp)."""
    return round(((level - 3.8) / 3.3) ** 3, 3)


# A group, the kind of feat within it, the id of the series' first target, its goals, and the day on which an ordinary
# player reaches each.
SERIES = (
    (CONQUEST, 1, 1460001, monster, {4: .01, 7: .04, 9: .5, 10: .8, 11: 1.4, 12: 13, 13: 14, 14: 15, 15: 48}),
    (CONQUEST, 1, 1460215, monster, {16: 52, 17: 60, 18: 90, 19: 100, 20: 120}),
    (CONQUEST, 2, 1460010, partial(counted, "kill"),
     {200_000: 24, 1_000_000: 90, 3_000_000: 200, 10_000_000: 400, 30_000_000: 800}),
    (CITY, 1, 1460020, partial(building, Build_Castle),
     {level: castle_day(level) for level in (5, 8, 10, 12, 15, 18, 20, 22, 25, 28, 30)}),
    (CITY, 2, 1460040, partial(building, Build_Institute), {10: 6.5, 20: 120, 30: 500}),
    (ARMY, 1, 1460050, partial(train, "troops"), {5_000: 2, 20_000: 9, 100_000: 52, 500_000: 250, 2_000_000: 900}),
    (ARMY, 2, 1460060, partial(counted, "traps"), {2_000: 10, 20_000: 60, 100_000: 250}),
    (ARMY, 3, 1460070, partial(counted, "heal"), {5_000: 2.5, 50_000: 23, 500_000: 230}),
    (ARMY, 4, 1460080, partial(counted, "hero"), {15: 4, 25: 20, 35: 80, 45: 200}),
    (WEALTH, 1, 1460090, partial(counted, "gather"),
     {100_000: 1.5, 500_000: 5.5, 2_000_000: 17, 10_000_000: 46, 50_000_000: 170}),
    (WEALTH, 2, 1460100, partial(harvest, FOOD), {500_000: 16, 10_000_000: 180}),
    (WEALTH, 2, 1460102, partial(harvest, WOOD), {500_000: 16, 10_000_000: 180}),
    (WEALTH, 3, 1460110, partial(counted, "plunder"), {200_000: 4.2, 2_000_000: 13, 20_000_000: 57}),
)


def honors():
    for group, kind, first, goal, days in SERIES:
        for id, amount in enumerate(days, first):
            yield id, group, kind, goal(amount), days[amount]


def target(goal):
    kind, _, level, amount = goal.target
    return f"{FINISH_COUNT}={MONSTER_OF_LEVEL}={level}={amount}" if kind == KILL_MONSTER else goal.text


def pictures():
    return {**GROUP_PICTURES, **{id: goal.icon for id, _, _, goal, _ in honors()}}


def tables():
    rows = [(id, group, kind, target(goal), goal.words, day) for id, group, kind, goal, day in honors()]
    return {"L_Honor": [("HonorID", "Type1", "Type2", "Target", "Name", "Days")] + rows}
