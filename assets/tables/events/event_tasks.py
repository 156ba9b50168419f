"""The ways to earn points in an event. A target is "kind=subject=level=count": so many of a deed, about this subject
(0: any) and of at least this level. localserver/events/eventTasks.cpp counts them, assets/texts/events/task_words.py
names them."""
from typing import NamedTuple

from names import *

POINTS, BOX_POINTS = 500, 502
CHORE = 2  # its subject says which
KINDS = {
    "monster": (0, 0), "catch": (0, FestivalMonster), "help": (CHORE, 101), "donate": (CHORE, 102), "quest": (CHORE, 103),
    "scout": (CHORE, 104), "rally": (CHORE, 106), "reinforce": (CHORE, 107), "gather": (5, 0), "plunder": (6, 0),
    "heal": (7, 0), "train": (8, 0), "trap": (9, 0), "kill": (10, 0), "forge": (13, EQUIPMENT), "build": (14, 0),
    "research": (15, 0), "power": (16, 0), "harvest": (17, 0), "send": (18, 0), "spend": (19, 0), "buy": (20, 0),
    "chest": (21, 0), "hasten": (22, 0), "draw": (23, 0), "hero": (24, 0), "star": (25, 0), "combine": (27, 0),
    "spin": (28, 0), "conquer": (100, 0),
}


class Task(NamedTuple):
    words: str
    points: int
    count: int = 1
    subject: int = 0
    level: int = 0

    @property
    def target(self):
        kind, subject = KINDS[self.words]
        return f"{kind}={self.subject or subject}={self.level}={self.count}"


def by_resource(words, count, *points):
    return [Task(words, each, count, resource) for resource, each in zip((FOOD, WOOD, STONE, ORE, SILVER), points)]


def by_level(words, points):
    return [Task(words, each, level=level) for level, each in points.items()]


def by_arm(words, *points):
    return [Task(words, each, subject=arm) for arm, each in zip((Infantry, Cavalry, Ranged, Siege), points)]


# The id of a series' first task, and its tasks. Those of a higher level count on top of the lower ones.
SERIES = {
    4001: [Task("gather", 1, subject=GOLD), *by_resource("gather", 100, 1, 1, 2, 3, 4), Task("gather", 1, 100),
           Task("harvest", 1, 1000), Task("send", 1, 500)],
    4010: by_level("monster", {1: 200, 6: 300, 12: 500, 3: 100, 9: 400, 14: 600, 16: 800, 18: 1200, 20: 2000}),
    4019: [Task("trap", 2), Task("train", 2), Task("heal", 1), Task("kill", 2), Task("plunder", 2, 100),
           *by_arm("train", 2, 3, 2, 4), Task("conquer", 1500), Task("power", 1, 10)],
    4030: [Task("build", 300), Task("research", 300), Task("forge", 1000),
           *by_level("build", {5: 100, 10: 300, 15: 600, 20: 1200, 25: 2500}), Task("build", 2000, subject=Build_Castle),
           Task("research", 600, level=5)],
    4040: [Task("help", 20), Task("donate", 50), Task("quest", 100), Task("scout", 30), Task("rally", 400),
           Task("reinforce", 200), *by_arm("kill", 2, 3, 2, 4)],
    4050: [Task("catch", 1), *by_resource("plunder", 100, 1, 1, 2, 3, 4), *by_arm("heal", 1, 2, 1, 2)],
    4060: [Task("buy", 1), Task("spend", 1, subject=GOLD), *by_resource("spend", 1000, 1, 1, 2, 3, 4),
           Task("chest", 150), Task("spin", 100), Task("combine", 20)],
    4070: [Task("draw", 10, subject=3), Task("draw", 50, subject=1), Task("draw", 400, subject=2), Task("hero", 100),
           *by_level("hero", {10: 100, 20: 250, 30: 600, 40: 1500}), Task("star", 800), Task("star", 1600, level=3),
           Task("star", 3200, level=5)],
    4081: by_level("forge", {WHITE: 200, GREEN: 600, BLUE: 1500, PURPLE: 4000, ORANGE: 4000}),
    4086: [*by_resource("harvest", 1000, 1, 1, 2, 3, 4), *by_resource("send", 500, 1, 1, 2, 3, 4),
           *by_level("research", {3: 200, 8: 1200, 10: 2500}), Task("build", 4000, level=30)],
    4100: [Task("hasten", 1, 60), *(Task("hasten", 1, 60, queue) for queue in (1, 3, 5, 6, 7)), Task("hasten", 80, 3600),
           Task("gather", 12, 1000), Task("plunder", 25, 1000), Task("train", 250, 100), Task("trap", 250, 100),
           Task("heal", 120, 100), Task("kill", 250, 100), Task("power", 120, 1000), Task("spend", 120, 100, GOLD)],
    5000: [Task("buy", 1), Task("spend", 1, 10, GOLD), Task("gather", 1, 10, GOLD), Task("hasten", 1, 600)],
}


def tasks():
    for first, series in SERIES.items():
        yield from enumerate(series, first)


def tables():
    rows = [(id, task.target, f"{BOX_POINTS if id >= 5000 else POINTS}=0={task.points}") for id, task in tasks()]
    return {"L_SoloEvent": [("TaskID", "Target", "Prize")] + rows}
