"""The names of the hall of fame's groups and targets; a target is called by what is to be done."""
from pathlib import Path

from honors import ARMY, CITY, CONQUEST, WEALTH, honors  # the table's script
from texts import load

GROUPS = {
    CONQUEST: ("Conquest", "征战", "征戰", "الفتوحات"),
    CITY: ("City building", "城市建设", "城市建設", "بناء المدينة"),
    ARMY: ("Army and heroes", "军队与英雄", "軍隊與英雄", "الجيش والأبطال"),
    WEALTH: ("Wealth", "财富", "財富", "الثروة"),
}


def texts():
    goal_words = load(Path(__file__).parents[1] / "tasks" / "goal_words.py")
    names = goal_words.known_names()
    for id, name in GROUPS.items():
        yield (f"{id}.Name", *name)
    for id, _, _, goal, _ in honors():
        yield (f"{id}.Name", *goal_words.words(goal, names)[1])
