"""The picture of each task, achievement and medal, for the table of all pictures (core/icons.py)."""
from achievements import achievements
from empire_tasks import tasks
from todos import CHALLENGES, TODOS


def pictures():
    icons = {id: goal.icon for id, goal, *_ in tasks()}
    icons.update({id: goal.icon for id, (goal, _, _) in TODOS.items()})
    icons.update({id: medal for id, _, _, medal in achievements()})
    icons.update(dict.fromkeys((*CHALLENGES, 4600), "task_hasten"))
    return icons
