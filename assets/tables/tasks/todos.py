"""The day's to-do list (L_TodoTask, which only the server reads), and where the tasks of the limited challenges are
done (L_LimitedChallengeIndex)."""
from goals import *

# The goal, its points, and where its button leads.
TODOS = dict(enumerate((
    (chore("upgrades", 2), 15, Build_Castle), (chore("studies", 1), 15, Build_Institute), (train("troops", 100), 15, fourBarrack),
    (counted("traps", 50), 10, Build_Wall), (counted("heal", 20), 10, Build_Hospital), (chore("harvests", 10), 10, Build_Farm),
    (counted("monsters", 3), 15, FindMonsterController), (chore("trips", 2), 15, FindMonster),
    (counted("gifts", 3), 10, CityMenu), (chore("quests", 3, of=DAILY_TASK), 15, TaskControll),
    (chore("help", 5), 10, helpControll), (counted("draw", 1), 10, Build_HeroExpAltar), (chore("forge", 1), 10, Build_Smithy),
    (chore("buy", 1), 10, ShopControll), (chore("chests", 1), 10, ChestsViewController),
    (chore("speak", 1), 5, ChatController), (chore("hasten", 3), 10, fourBarrack), (chore("raise", 1), 10, HeroViewController),
), 24001))

WORLD = (goto_world, goto_world)
CHALLENGES = dict(enumerate((
    (Build_Farm, 1), (Build_Barrack, 1), (Build_Barrack, 31), (Build_Loggingfield, 3), (Build_Quarry, 3), (Build_Ore, 3),
    (Build_Villa, 3), *[WORLD] * 5, *[(Build_Institute, 31)] * 5, *[WORLD] * 3, *[(Build_Institute, 31)] * 4,
    *[(Build_Wall, 31)] * 3, *[WORLD] * 5, (Build_Institute, 31), (Build_Barrack, 31), *[(Build_Institute, 31)] * 3,
    *[(Build_Barrack, 31)] * 4, (Build_Castle, 3), (Build_Farm, 3),
), 4500))


def tables():
    return {
        "L_TodoTask": [("TaskID", "Target", "Points", "JumpID")] + [
            (id, goal.text, points, jump) for id, (goal, points, jump) in TODOS.items()],
        "L_LimitedChallengeIndex": [("Index", "TaskID", "BuildID", "Lv")] + [
            (place, id, *where) for place, (id, where) in enumerate(CHALLENGES.items(), 1)],
    }
