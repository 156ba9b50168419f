"""The magic wheel's nine reels, for the server. The dearer a reel, the more of each prize it holds."""
RARE = [97501, 73600, 97504, 46403, 73601, 97500, 42001, 73602, 98002]
GOOD = [96500, 46200, 97001, 97009, 45000, 96501, 46400, 97010, 41007]
COMMON = [90002, 91003, 92003, 93003, 94003, 46005, 96000, 96001, 97008]
VALUES = [300, 120, 420, 180, 360, 600, 150, 480, 240]


def reels():
    for place, value in enumerate(VALUES):
        def some(things, count, each):
            return {things[(place + 2 * step) % len(things)]: each for step in range(count)}
        yield value, value // 2, 4 * value, some(RARE, 2, 1 + value // 400) | some(GOOD, 3, value // 100) | some(COMMON, 5, value // 40)


def tables():
    return {"L_Wheel": [("point", "cost", "allCost", "Rewards"), *reels()]}
