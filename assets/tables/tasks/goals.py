"""What tasks, achievements and the day's to-do list can ask for. A goal knows its target, the words for it
(assets/texts/tasks/goal_words.py), its picture, and where it is done."""
from typing import NamedTuple

from names import *

ANY_LEVEL = 31

# The game's TaskClass, and what FINISH_COUNT can count (localserver/tasks/targets.cpp)
KILL_MONSTER, COLLECT_GOOD, FINISH_COUNT, EVENT_LEVEL = 0, 1, 2, 3
PICK_RES, GRAB_RES, CURE_ARMY, PRODUCE_ARMY, PRODUCE_TRAP, KILL_ARMY, BUILDING_COUNT, TAVERN_LOTTERY = 5, 6, 7, 8, 9, 10, 11, 23
CHORES = ("upgrades", "studies", "harvests", "trips", "forge", "chests", "speak", "help", "quests", "buy", "hasten", "raise")


class Goal(NamedTuple):
    words: str
    target: tuple  # its class, two ids and the amount
    icon: str
    jump: int
    level: int = ANY_LEVEL  # the jump leads to a building below it
    about: int = 0  # what its words name

    @property
    def text(self):
        return "=".join(map(str, self.target))


def prize(goods):
    return ",".join(f"{id}=0={amount}" for id, amount in goods.items())


def building(kind, level):
    return Goal("build" if level == 1 else "upgrade", (EVENT_LEVEL, 0, kind, level), f"{kind}_2", kind, level, kind)


def buildings(kind, count, level=1):
    return Goal("own" if level == 1 else "own_level", (BUILDING_COUNT, kind, level, count), f"{kind}_2", kind, level, kind)


def technology(id, level):
    return Goal("research", (EVENT_LEVEL, 0, id, level), str(id), Build_Institute, about=id)


def harvest(resource, amount):
    field = {FOOD: Build_Farm, WOOD: Build_Loggingfield, STONE: Build_Quarry, ORE: Build_Ore, SILVER: Build_Villa}[resource]
    icon = {FOOD: "food", WOOD: "wood", STONE: "stone", ORE: "iron", SILVER: "coin"}[resource]
    return Goal("harvest", (COLLECT_GOOD, resource, 0, amount), f"Icon_{icon}_output", field, about=resource)


def train(arm, count):
    type, camp = {"troops": (0, Build_Barrack), "infantry": (Infantry, Build_Barrack), "cavalry": (Cavalry, Build_Hores),
                  "archers": (Ranged, Build_ShootingRange), "engines": (Siege, Build_Siege)}[arm]
    return Goal(arm, (PRODUCE_ARMY, type, 0, count), f"task_{arm}", camp)


def monster(level):
    return Goal("monster", (KILL_MONSTER, 0, level, 1), str(Boar + level - 1), FindMonsterController)


def counted(words, amount):
    kind, first, second, jump = {
        "monsters": (KILL_MONSTER, 0, 0, FindMonsterController), "gather": (PICK_RES, 0, 0, FindMonster),
        "plunder": (GRAB_RES, 0, 0, worldMap), "heal": (CURE_ARMY, 0, 0, Build_Hospital),
        "traps": (PRODUCE_TRAP, 0, 0, Build_Wall), "kill": (KILL_ARMY, 0, 0, worldMap),
        "draw": (TAVERN_LOTTERY, 0, 0, Build_HeroExpAltar), "draw_silver": (TAVERN_LOTTERY, 1, 0, Build_HeroExpAltar),
        "draw_gold": (TAVERN_LOTTERY, 2, 0, Build_HeroExpAltar), "hero": (EVENT_LEVEL, 0, HERO, HeroViewController),
        "gifts": (FINISH_COUNT, CHORES.index("quests") + 1, ONLINE_TASK, 0),
    }[words]
    return Goal(words, (kind, first, second, amount), f"task_{words}", jump)


def chore(words, times, jump=0, of=0):
    return Goal(words, (FINISH_COUNT, CHORES.index(words) + 1, of, times), f"task_{words}", jump)
