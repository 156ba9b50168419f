"""The empire's tasks (L_Task) and the orders in which they are recommended. An id is a series of four digits and a
step of two; a task's difficulty is about the castle level at which it is due."""
from goals import *

CONSTRUCTION, TECHNOLOGY, COLLECTION = 0, 1, 2
LEVELS = (1, 2, 3, 5, 7, 10, 13, 16, 20, 25, 30)  # of a building, step by step
DUE = (1, 2, 4, 6, 9, 12, 16, 20)  # the steps of what is counted
SLOW = (1, 2, 7, 10, 13, 16, 20, 24)  # and of what takes hours to come in: a young city has better things to do

# Series: the building, and the first step. Embassies, prisons and the like are asked for later.
BUILDINGS = {6118: (Build_Farm, 1), 6119: (Build_Loggingfield, 1), 6120: (Build_Quarry, 1), 6121: (Build_Ore, 1),
             6109: (Build_Institute, 1), 6301: (Build_Wall, 1), 6302: (Build_Market, 1), 6111: (Build_Villa, 2),
             6112: (Build_Watchtower, 2), 6102: (Build_Barrack, 2), 6103: (Build_Hospital, 2), 6104: (Build_Storehouse, 2),
             6107: (Build_Smithy, 3), 6110: (Build_HeroExpAltar, 3), 6115: (Build_Hores, 3), 6116: (Build_ShootingRange, 3),
             6117: (Build_Siege, 3), 6105: (Build_Embassy, 4), 6114: (Build_WarHalls, 5), 6106: (Build_Prison, 6),
             6113: (Build_Altar, 6)}
FIELDS = {6311: Build_Farm, 6312: Build_Loggingfield, 6313: Build_Quarry, 6314: Build_Ore, 6315: Build_Villa}
# Series: the technology, and when its first and its tenth level are due.
TECHNOLOGIES = {6233: (Ploughs, 1, 10), 6234: (SharpAxes, 2, 10), 6235: (Chisels, 2, 10), 6236: (Pickaxes, 2, 10),
                6237: (Wheelbarrows, 5, 16), 6220: (Masonry, 2, 18), 6221: (Libraries, 4, 20), 6222: (PavedRoads, 8, 24),
                6201: (TemperedBlades, 3, 20), 6202: (BarbedArrows, 3, 20), 6203: (WarSaddles, 4, 20),
                6204: (Counterweights, 4, 20), 6210: (TrapWorkshops, 3, 20)}
HARVESTS = {6701: FOOD, 6702: WOOD, 6703: STONE, 6704: ORE, 6705: SILVER}
ARMS = {6505: "troops", 6501: "infantry", 6502: "archers", 6503: "cavalry", 6504: "engines"}

# The first minutes, in which every new player goes the same way. Never are more than three buildings asked for in a row.
OPENING = (611801, 660001, 640401, 680201, 611901, 612001, 680301, 612101, 610901, 622001, 670101, 670201, 670301, 670401,
           670501, 630101, 630201, 670701, 660101, 610001, 640301, 611802, 611902, 680401, 612002, 612102, 610902, 623301,
           670102, 670202, 611102, 611202, 640402, 670302, 670402, 610202, 610302, 610402, 640201, 670502)
# From there to a castle of level 6, a line a level: what the next castle needs, and what pays for it.
ASCENT = (630102, 630202, 610002,
          623401, 611803, 611903, 612003, 680101, 623601, 612103, 610903, 610703, 640403, 630103, 630203, 610003,
          621001, 631101, 631201, 631301, 620101, 631401, 611103, 610203, 623501, 610403, 611503, 611603, 620201, 611203, 610004,
          620301, 611204, 610704, 610005)
# In the first hour a task also pays the speed-ups for the long wait that comes next.
SPEED_UPS = {610901: {SpeedUp5M: 1}, 630201: {SpeedUp5M: 1}, 630202: {SpeedUp5M: 1}, 610903: {SpeedUp5M: 1},
             630103: {SpeedUp5M: 1}, 630203: {SpeedUp15M: 1}, 611503: {SpeedUp5M: 2}, 611603: {SpeedUp15M: 1},
             611203: {SpeedUp1H: 1}, 623501: {SpeedUp15M: 2}, 611204: {SpeedUp15M: 3}, 610704: {SpeedUp1H: 2},
             612104: {SpeedUp15M: 1}, **dict.fromkeys((680101, 611804, 611904, 612004), {SpeedUp5M: 1})}
BATTLE = (650501, 650101, 650201, 650301, 650401, 650001, 650102, 650202, 650302, 650402, 650002, 640404, 640001,
          640101, 640002, 640102, 640003, 640405, 650103, 650203, 650303, 650403, 650003, 640103, 640004, 640406, 650104,
          650204, 650304, 650404, 650004, 640104, 640005, 640105, 640006, 640106, 650105, 650205, 650305, 650405, 650005,
          640007, 640008, 640107, 640108)


# The bar comes to these last, as nobody is to wait for them: whoever plunders has no room for large harvests, not everybody
# plunders, and three buildings take plans that are scarce.
PLUNDER = 6405
LAST = (*HARVESTS, 6114, 6106, 6113, PLUNDER)


def rising(goal, amounts, due=DUE):
    return [(step, goal(amount), when) for step, (amount, when) in enumerate(zip(amounts, due), 1)]


def series():
    """Number, group and priority of each, and its steps: their number, goal and difficulty."""
    yield 6100, CONSTRUCTION, 24, [(level - 1, building(Build_Castle, level), level - 1) for level in range(2, 31)]
    for number, (kind, first) in BUILDINGS.items():
        yield number, CONSTRUCTION, 10, [(step, building(kind, level), level) for step, level in enumerate(LEVELS, 1)][first - 1:]
    # It rises by what its owner gives to his allies' mines: with five gifts a day to level 6 in a month, and 8 in two.
    yield 6122, CONSTRUCTION, 10, [(step, building(Build_Gold, level), due)
                                   for step, level, due in zip(range(6, 12), range(3, 9), LEVELS[5:])]
    for number, kind in FIELDS.items():
        yield number, CONSTRUCTION, 14, rising(lambda count: buildings(kind, count), (2, 3), (4, 9))
    for number, (id, first, last) in TECHNOLOGIES.items():
        levels = (1, 3, 5, 8, 10)
        yield number, TECHNOLOGY, 16, rising(lambda level: technology(id, level), levels,
                                             [first + (last - first) * (level - 1) // 9 for level in levels])
    for number, resource in HARVESTS.items():
        yield number, COLLECTION, 18, rising(lambda amount: harvest(resource, amount),
                                             (10, 100, 2000, 10000, 50000, 200000, 1000000, 5000000), SLOW)
    for number, arm in ARMS.items():
        amounts = (20,) if arm == "troops" else (50, 300, 2000, 10000, 50000)
        yield number, COLLECTION, 20, rising(lambda count: train(arm, count), amounts, DUE[1:])
    yield 6404, COLLECTION, 18, rising(monster, (1, 2, 3, 5, 8, 12))
    for number, words, amounts, due in (
            (6500, "traps", (20, 200, 1000, 5000, 20000), DUE[1:]), (6400, "monsters", (5, 10, 25, 50, 100, 200, 500, 1000), DUE),
            (6401, "kill", (100, 500, 2000, 10000, 30000, 100000, 300000, 1000000), range(5, 29, 3)),
            (6402, "heal", (5, 50, 500, 5000, 50000), (2, *DUE[4:])), (6403, "gather", (100, 5000, 50000, 300000, 2000000), SLOW[1:]),
            (PLUNDER, "plunder", (1000, 50000, 500000), DUE[5:]), (6801, "hero", (5, 10, 20, 30, 40, 50), (4, 6, 12, 17, 22, 27)),
            (6802, "draw_silver", (1, 10, 50), (1, 5, 12)), (6803, "draw_gold", (1, 5, 20), (1, 8, 16))):
        yield number, COLLECTION, 22, rising(lambda amount: counted(words, amount), amounts, due)
    for number, words, jump, times, due in (
            (6600, "harvests", Build_Farm, (1,), DUE), (6601, "speak", ChatController, (1,), DUE),
            (6707, "chests", ChestsViewController, (1, 10, 50), (1, 6, 12)),
            (6804, "forge", Build_Smithy, (1, 5, 20), (6, 12, 20))):
        yield number, COLLECTION, 22, rising(lambda count: chore(words, count, jump), times, due)


def worth(difficulty):
    early = (600, 900, 1300, 1800, 2400, 3100, 3900, 4800, 5800, 7000)
    return early[difficulty - 1] if difficulty <= len(early) else int(round(7000 * 1.25 ** (difficulty - 10), -3))


def reward(number, group, difficulty):
    if number == 6100:
        extra = ({Food5K: 1, Stone5K: 1} if difficulty == 1 else
                 {GOLD: 70, SmallGemBox: 1} if (difficulty + 1) % 3 == 0 else {})
        return {FOOD: worth(difficulty), WOOD: worth(difficulty), **extra}
    goods = {CONSTRUCTION: (FOOD, WOOD, STONE, ORE), TECHNOLOGY: (SILVER, STONE, ORE), COLLECTION: (FOOD, SILVER, HERO_EXP)}
    even = dict.fromkeys(goods[group], worth(difficulty) // 2)
    # A young city makes little silver: what a research pays must be enough for the next one.
    return even | {SILVER: 3 * worth(difficulty)} if group == TECHNOLOGY else even


def with_speed_ups(id, goods):
    """The pages show four rewards: where a speed-up would be the fifth, it takes the place of the food."""
    return dict([*goods.items(), *SPEED_UPS.get(id, {}).items()][-4:])


def tasks():
    """Id, goal, group, the task before it, difficulty and priority."""
    for number, group, priority, steps in series():
        before = 0
        for step, goal, difficulty in steps:
            id = number * 100 + step
            yield id, goal, group, before, difficulty, 12 if id == 610001 else priority
            before = id


def mixed(rows):
    """By difficulty, and its castle last. Buildings, studies and deeds are spread among each other: while one takes its
    time, there is another to begin. Studies come a little later, as they need the academy of that level."""
    groups = {}
    for row in sorted(rows, key=lambda row: row[5]):
        groups.setdefault((row[4], row[0] // 100 == 6100, row[2]), []).append(row[0])
    places = {id: (difficulty, castle, (place + (2 if group == TECHNOLOGY else .5)) / len(ids))
              for (difficulty, castle, group), ids in groups.items() for place, id in enumerate(ids)}
    return sorted(places, key=places.get)


def tables():
    rows = list(tasks())
    goals = {id: goal for id, goal, *_ in rows}
    later = mixed([row for row in rows if row[0] not in OPENING + ASCENT + BATTLE])
    later.sort(key=lambda id: LAST.index(id // 100) if id // 100 in LAST else -1)
    return {
        "L_Task": [("TaskID", "Type", "PTID", "Target", "Prize", "JumpID", "BuildingLv", "DifficultyLv", "Priority")] + [
            (id, group, before, goal.text, prize(with_speed_ups(id, reward(id // 100, group, difficulty))),
             goal.jump, goal.level, difficulty, priority)
            for id, goal, group, before, difficulty, priority in rows],
        "L_TaskIndex": [("Index", "TaskID", "BuildID", "Lv")] + [
            (place, id, goals[id].jump, goals[id].level) for place, id in enumerate((*OPENING, *ASCENT, *later), 1)],
        "L_BattleTaskIndex": [("Index", "TaskID", "BuildID", "Lv")] + [
            (place, id, "icon_quest_train", 30) for place, id in enumerate(BATTLE, 1)],
    }
