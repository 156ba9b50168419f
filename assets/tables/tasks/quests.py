"""Quests that only take time: those of the day and of the alliance in four qualities, and the online gifts."""
from names import *
from objects import named

HEAD = ("Index", "NeedTime", "Result")


def daily():
    pairs = ((FOOD, SILVER), (WOOD, STONE), (SILVER, ORE))
    for first, count, seconds, times, items in (
            (65000, 19, 200, 1, "SpeedUp1M Food300 Wood300 Stone300 Ore300 Silver300"),
            (65500, 9, 500, 2, "SpeedUp5M VipExp100 AltarPlan"), (66000, 6, 800, 3, "SpeedUp8M PrisonPlan WarHallPlan"),
            (66500, 3, 1100, 8, "SpeedUp10M HeroExp2K SmallGemBox")):
        items = named(items).split()
        for place in range(count):
            resources = dict.fromkeys(pairs[place % 3], (400 + 10 * (place // 3)) * times)
            yield (first + place, seconds + 5 * place,
                   {HERO_EXP: 200 * times, **resources, SLAVE_COUNT: 400 * times, items[place % len(items)]: 1})


def alliance():
    singles = [(SILVER,), (FOOD,), (WOOD,), (STONE,), (ORE,)]
    doubles = [(SILVER, FOOD), (SILVER, WOOD), (SILVER, STONE), (SILVER, ORE), (FOOD, WOOD), (STONE, ORE)]
    for first, seconds, experience, points, single, double in (
            (67000, 250, 200, 200, 500, 300), (67500, 550, 300, 400, 800, 500),
            (68000, 850, 500, 800, 1200, 750), (68500, 1150, 2000, 2400, 5000, 3000)):
        for place, resources in enumerate(singles + doubles):
            tail = dict.fromkeys(resources, single if len(resources) == 1 else double)
            yield first + place, seconds + 5 * place, {HERO_EXP: experience, LOYAL_POINT: points, ALLIANCE_FUND: points, **tail}


def tables():
    return {"L_DailyQuest": [HEAD, *daily()], "L_AllianceQuest": [HEAD, *alliance()]}
