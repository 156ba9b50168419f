"""The throne, its barracks and the camps around it, and the rules of the war for them. Times are seconds."""
from names import *
from objects import named

BIG_BOOK, SMALL_BOOK = "HeroExp200K", "HeroExp50K"
# Troop, level and count of each kind.
GUARDS = [Spearmen, 3, 2500, Archers, 3, 1500, LightRiders, 3, 3200, CoveredRams, 3, 675]
GUARDIANS = [Spearmen, 3, 2425, Archers, 3, 1500, LightRiders, 3, 2900, CoveredRams, 3, 675]
ARMY = ("AttackPercent", "DefendPercent", "HpPercent", "NPCTroop", "ExpRatio")

CONFIG = {
    "BeginTime": "2016-10-11 19:00:00", "WarInterval": 14400, "ProtectionInterval": 518400, "ActivityFlag": 1,
    "WinnerTitle": 900, "TaxRate": .05, "DailyTaxCount": 5, "InitResurrectionRate": .1,
    "AddResurrectionRateInterval": 3600, "AddResurrectionRate": .1, "MaxResurrectionRate": .3, "HonorExchange": 20,
    "KillExchange": 0, "NWeaponCoolTime": None, "MAXMailCount": 10,
}


def buildings(honour, *places):
    yield "BlockID", "x", "y", "AddExploitInterval", "Exploit", *ARMY
    for place in places:
        yield *place, 300, honour, .556, .565, .28, GUARDS, 1


def camps():
    yield "ID", "x", "y", "AtttackInterval", "RefreshInterval", "TroopNum", *ARMY
    for place in ((EastGuardian, 350, 356), (WestGuardian, 350, 344), (SouthGuardian, 356, 350), (NorthGuardian, 344, 350)):
        yield *place, 1200, 2400, 2, .48, .48, .24, GUARDIANS, 1


def kill_rewards():
    """By the first and the last place of a band; -1 stands for all the rest."""
    yield "Id", "Rank", "Award"
    bands = [
        (1, 1, 7000, BIG_BOOK, 10, 100), (2, 2, 6300, BIG_BOOK, 7, 85), (3, 3, 5600, BIG_BOOK, 5, 70),
        (4, 5, 4900, BIG_BOOK, 3, 60), (6, 7, 4200, SMALL_BOOK, 8, 50), (8, 10, 3500, SMALL_BOOK, 6, 40),
        (11, 12, 2800, SMALL_BOOK, 5, 30), (13, 15, 2100, SMALL_BOOK, 4, 20), (16, 18, 1400, SMALL_BOOK, 2, 20),
        (19, 20, 1050, SMALL_BOOK, 2, 15), (21, 50, 700, SMALL_BOOK, 1, 10),
    ]
    for number, (first, last, gold, book, books, medals) in enumerate(bands, 1):
        yield number, [first, last], named(f"GOLD:{gold} {book}:{books} HONOR_MEDAL:{medals}")
    yield 12, [51, -1], named("GOLD:350 AltarPlan:30 WarHallPlan:30")


def loss_rewards():
    """By the fewest and the most of a player's troops that died in the war."""
    yield "Id", "Rank", "Award"
    yield 1, [100, 999], named("HeroExp2K:5")
    yield 2, [1000, 9999], named("HeroExp10K:5 WarDrums1D:1")
    yield 3, [10000, -1], named(f"{SMALL_BOOK}:5 HONOR_MEDAL:20")


def honours():
    yield "HonorID", "BuffItem", "Count"
    for first, item in ((3000, 45010), (3011, 45020)):
        yield from ((first + place, item + place, 1) for place in range(8))


def tables():
    return {
        "L_Throne": list(buildings(20, (Throne, 350, 350))),
        "L_Subcamp": list(buildings(10, (EastBarrack, 342, 342), (WestBarrack, 342, 358), (SouthBarrack, 358, 342),
                                    (NorthBarrack, 358, 358))),
        "L_ThroneNpc": list(camps()),
        "L_ThroneWarConfig": [tuple(CONFIG), tuple(CONFIG.values())],
        "L_ThroneWarHonor": list(honours()),
        "L_ThroneFlag": [("Index",)] + [(flag,) for flag in range(700, 728) if flag != 709],
        "L_ThroneRankAward": list(kill_rewards()),
        "L_ThroneLossAward": list(loss_rewards()),
    }
