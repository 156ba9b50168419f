"""The calendar of the alliances' one-day activities and their prizes. The client takes both from the server."""
from datetime import datetime, timedelta

from objects import named

FIRST_DAY, DAYS = datetime(2015, 2, 10), 16
# By activity: the event tasks that score in it, and the points of its three prizes.
ACTIVITIES = {
    21: ((4002, 4025, *range(4007, 4012)), (9000, 24000, 45000)),
    22: (range(4007, 4012), (10000, 20000, 40000)),
    23: (range(4025, 4029), (14000, 28000, 50000)),
    24: ((4001, *range(4021, 4025)), (16000, 32000, 60000)),
    25: ((4006, *range(4012, 4021), 4029), (18000, 36000, 70000)),
    26: ((4003,), (20000, 40000, 80000)),
    27: (range(4030, 4040), (30000, 60000, 100000)),
}
PRIZES = ("SpeedUp8M:5", "Food500:3 Stone500:3 Wood500:3",
          "Food500:5 Stone500:5 Wood500:5 Ore500:5 Silver5K:5 SpeedUp10M:5")


def tables():
    days = [("activityID", "BeginTime", "length", "EventList")]
    for day in range(DAYS):
        activity = min(ACTIVITIES) + day % len(ACTIVITIES)
        days.append((activity, str(FIRST_DAY + timedelta(days=day)), 86400, " ".join(map(str, ACTIVITIES[activity][0]))))
    tiers = [("ActivityID", "Activation", "Prize")]
    tiers += [(activity, points, named(prize)) for activity, (_, steps) in ACTIVITIES.items() for points, prize in zip(steps, PRIZES)]
    return {"L_AllianceActivity": days, "L_AllianceActivationReward": tiers}
