"""The server's calendar: which events run on which day of the kingdom, and what they bring."""
from objects import named

MONSTERS, DAILY, ALLIANCE, BOXES, GIVE_BACK, RECHARGE, VIP_DRAWS = 1, 3, 4, 5, 7, 8, 9

# The event, its class, its first day, its days, after how many it comes again, its tasks, what an ordinary player earns in
# it, and its milestones. The server's own people compete where that is more than nothing.
PLANS = [
    (11, DAILY, 1, 1, 7, [4030, 4031, 4020, 4019, 4100], 3500, [5000, 15000, 30000]),
    (12, DAILY, 0, 1, 7, [4001, 4002, 4003, 4004, 4005, 4008], 2000, [800, 4000, 9000]),
    (13, DAILY, 2, 1, 7, [4010, 4011, 4012, 4016, 4067], 3500, [2000, 6000, 15000]),
    (14, DAILY, 3, 1, 7, [4022, 4023, 4021, 4028, 4043], 5000, [4500, 15000, 30000]),
    (15, DAILY, 4, 1, 7, [4081, 4082, 4083, 4084, 4069, 4103], 800, [2000, 8000, 20000]),
    (16, DAILY, 5, 1, 7, [4071, 4072, 4073, 4075, 4078], 900, [1500, 6000, 15000]),
    (19, DAILY, 6, 1, 7, [4029, 4024, 4025, 4026, 4027, 4068], 2500, [5000, 15000, 30000]),
    (21, ALLIANCE, 0, 3, 3, [4040, 4041, 4044, 4045, 4009, 4010, 4034, 4020], 6000, [2500, 60000, 150000]),
    (1, MONSTERS, 1, 3, 7, [4050], 24, [5, 20, 50]),
    (17, GIVE_BACK, 0, 30, 30, [4060], 0, [10, 30, 60, 100, 150, 200]),  # dollars
    (18, RECHARGE, 0, 7, 7, [4060], 3000, [5000, 15000, 30000, 50000]),
    (31, BOXES, 0, 5, 7, [5001], 0, []),
    (41, VIP_DRAWS, 0, 7, 7, [4070], 40, []),
]
MILESTONES = [
    "Food5K:2 Wood5K:2 SpeedUp5M:3", "GOLD:100 Stone5K:3 SpeedUp15M:4",
    "GOLD:300 GemBox:2 SpeedUp1H:3 CHIP_COIN:500", "GOLD:600 BlueBundle:2 SpeedUp3H:2",
    "GOLD:1000 LargeGemBox:2 PrincessFragment:5", "GOLD:2000 PurpleBundle:2 PrinceFragment:10",
]
BANDS = [(1, 1, 20), (2, 2, 12), (3, 3, 8), (4, 10, 4), (11, 50, 1)]  # from, to, and the share of the prizes


def rank_rewards():
    for kind, gold, second in ((MONSTERS, 25, "GIGOT"), (DAILY, 40, "SpeedUp1H"), (ALLIANCE, 10, "SpeedUp15M"),
                               (RECHARGE, 150, "BlueBundle"), (VIP_DRAWS, 150, "EmperorFragment")):
        for first, last, share in BANDS:
            yield kind, first, last, named(f"GOLD:{gold * share} {second}:{share} HeroExp10K:{share}")


def tables():
    milestones = [(plan[0], points, named(reward)) for plan in PLANS for points, reward in zip(plan[-1], MILESTONES)]
    windows = [(index, f"1970-01-01 {hour}:00:00", f"1970-01-01 {hour}:20:00")
               for index, hour in enumerate((10, 14, 16, 20, 22), 1)]
    return {
        "L_Solo_Activity": [("activityID", "Class", "FirstDay", "Days", "Every", "EventList", "Usual")] + [plan[:-1] for plan in PLANS],
        "L_ActivationReward": [("ID", "Activation", "RewardList"), *milestones],
        "L_EventRankReward": [("Class", "From", "To", "Reward"), *rank_rewards()],
        "L_ActivityMonster": [("Index", "BeginTime", "EndTime"), *windows],
    }
