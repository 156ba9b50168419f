"""The magic wheel's nine reels, for the server. The ten prizes of a reel are worth about as much as it says, at the
general shop's prices; drawing them costs less. What the shop doesn't sell isn't drawn."""
from names import GOLD
from objects import named
from shops import general

PRIZES = [int(prize) for prize in named("""HeroExp10K SpeedUp1H Silver20K Ore20K Stone20K Wood20K Food20K GemBox
    VipExp300 ALLIANCE_PORTIAL DAILY_PORTIAL Vip1D VipExp100 SpeedUp15M Silver5K Ore5K Stone5K Wood5K Food5K
    SpeedUp8M TOWN_PORTIAL WhiteBundle SmallGemBox""").split()]
VALUES = [300, 140, 420, 180, 360, 600, 150, 480, 240]


def reels():
    price = {int(result[:-2]): cost[GOLD] for _, cost, result, *_ in general() if result.endswith(":1")}
    for place, value in enumerate(VALUES):
        counts = {prize: max(1, round(value / price[prize])) for prize in PRIZES if price.get(prize)}
        if not counts:
            raise ValueError("the general shop sells none of the wheel's PRIZES")
        beside = {prize: abs(count * price[prize] - value) for prize, count in counts.items()}
        fitting = [prize for prize in counts if beside[prize] <= value / 4]
        if len(fitting) < 10:
            fitting = sorted(counts, key=beside.get)[:10]
        ten = [fitting[(place + step * len(fitting) // 10) % len(fitting)] for step in range(10)]
        yield value, value // 2, 4 * value, {prize: counts[prize] for prize in ten}


def tables():
    return {"L_Wheel": [("point", "cost", "allCost", "Rewards"), *reels()]}
