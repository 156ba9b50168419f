"""The day's to-do list (L_TodoTask, which only the server reads), and where the tasks of the limited challenges are
done (L_LimitedChallengeIndex)."""
from goals import *

TASKS, ALLIANCE_HELP, ANY_CAMP, FIELD_SEARCH, SHOP, ONLINE_GIFT = 22009, 22010, 22011, 22012, 22014, 23001

# The goal, its points, and where its button leads.
TODOS = dict(enumerate((
    (chore("upgrades", 2), 15, CASTLE), (chore("studies", 1), 15, ACADEMY), (train("troops", 100), 15, ANY_CAMP),
    (counted("traps", 50), 10, WALL), (counted("heal", 20), 10, HOSPITAL), (chore("harvests", 10), 10, FARM),
    (counted("monsters", 3), 15, SEARCH), (chore("trips", 2), 15, FIELD_SEARCH), (counted("gifts", 3), 10, ONLINE_GIFT),
    (chore("quests", 3, of=2611), 15, TASKS), (chore("help", 5), 10, ALLIANCE_HELP), (counted("draw", 1), 10, EXP_ALTAR),
    (chore("forge", 1), 10, SMITHY), (chore("buy", 1), 10, SHOP), (chore("chests", 1), 10, CHESTS),
    (chore("speak", 1), 5, CHAT), (chore("hasten", 3), 10, ANY_CAMP), (chore("raise", 1), 10, HEROES),
), 24001))

WORLD = (13014, 13014)
CHALLENGES = dict(enumerate((
    (FARM, 1), (BARRACKS, 1), (BARRACKS, 31), (SAWMILL, 3), (QUARRY, 3), (ORE_MINE, 3), (VILLA, 3), *[WORLD] * 5,
    *[(ACADEMY, 31)] * 5, *[WORLD] * 3, *[(ACADEMY, 31)] * 4, *[(WALL, 31)] * 3, *[WORLD] * 5, (ACADEMY, 31), (BARRACKS, 31),
    *[(ACADEMY, 31)] * 3, *[(BARRACKS, 31)] * 4, (CASTLE, 3), (FARM, 3),
), 4500))


def tables():
    return {
        "L_TodoTask": [("TaskID", "Target", "Points", "JumpID")] + [
            (id, goal.text, points, jump) for id, (goal, points, jump) in TODOS.items()],
        "L_LimitedChallengeIndex": [("Index", "TaskID", "BuildID", "Lv")] + [
            (place, id, *where) for place, (id, where) in enumerate(CHALLENGES.items(), 1)],
    }
