"""Achievements in series of five levels (L_Achievement), and the medal of each series (L_AchievementMedal)."""
from goals import *

USUAL_PRICES = (70, 140, 210, 350, 560)


def amounts(goal, words, *steps):
    return [goal(words, amount) for amount in steps]


# The goals of the five levels; the medal's bonus, and how many hundredths each level adds to it.
SERIES = (
    ([building(Build_Barrack, 10), buildings(Build_Farm, 3, 15), building(Build_Institute, 20),
      building(Build_Storehouse, 25), building(Build_Castle, 30)],
     Construction, 2),
    (amounts(counted, "gather", 500000, 3000000, 15000000, 40000000, 120000000), Gathering, 2),
    (amounts(counted, "traps", 2000, 10000, 40000, 100000, 300000), TrapDefense, 4),
    (amounts(chore, "forge", 10, 30, 80, 200, 500), MergeEquipSpeed, 4),
    (amounts(chore, "studies", 20, 60, 150, 300, 450), ResearchSpeed, 2),
    (amounts(counted, "monsters", 30, 150, 600, 2000, 6000), MarchSpeed, 2),
    (amounts(train, "troops", 5000, 30000, 150000, 500000, 2000000), TrainSpeed, 2),
    (amounts(counted, "kill", 10000, 100000, 500000, 2000000, 10000000), TroopAttack, 1),
    (amounts(counted, "heal", 5000, 30000, 150000, 500000, 2000000), CureSeep, 4),
    (amounts(counted, "plunder", 300000, 2000000, 10000000, 40000000, 120000000), TroopLoad, 3),
    (amounts(chore, "help", 100, 500, 2000, 6000, 15000), TroopAndTrapDefense, 1),
    (amounts(counted, "hero", 20, 30, 40, 50, 60), HeroExpAdd, 3),
)


def achievements():
    """Id, level, goal and medal."""
    for number, (goals, _, _) in enumerate(SERIES, 1):
        for level, goal in enumerate(goals, 1):
            yield 710000 + 100 * number + level, level, goal, 720001 + 100 * number


def medals():
    for number, (_, bonus, step) in enumerate(SERIES, 1):
        prices, times = ((70, 350, 700, 1050, 1400), 2) if number == 1 else (USUAL_PRICES, 3)
        for level, price in enumerate(prices, 1):
            yield 720001 + 100 * number, level, {bonus: step * level}, {GOLD: price}, times


def tables():
    return {
        "L_Achievement": [("AchievementID", "Lv", "ReachedCond", "Reward", "UnlockMedal")] + [
            (id, level, goal.text, prize({GOLD: 700 * level}), {medal: level}) for id, level, goal, medal in achievements()],
        "L_AchievementMedal": [("AchievementMedalID", "Lv", "Property", "Active", "ActiveOverride"), *medals()],
    }
