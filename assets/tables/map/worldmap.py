"""What stands on the kingdom's tiles: resources and monsters by level, and the lakes.

The kingdom's six zones lie around the throne, the sixth in the middle. A zone list such as {1: .68, 2: .32} says how
the tiles of a row are spread over them.
"""
from icons import FIELDS
from names import *
from objects import named
from troop_kinds import FAMILIES

COLLECTED = named("""STONE:12000:0.13 WOOD:12000:0.13 ORE:12000:0.13 FOOD:12000:0.13 SILVER:6000:0.13
    TravellersChest:1:0.1 SmallGemBox:1:0.11 HeroExp10K:1:0.12 GOLD:70:0.02""").split()
# Level: gathered an hour, amount, tiles, zones.
TILES = {
    1: (8000, 4000, 375, {1: 1}), 2: (8000, 12000, 752, {1: .68, 2: .32}), 3: (8000, 25000, 850, {1: .29, 2: .58, 3: .13}),
    4: (9000, 50000, 275, {3: .81, 4: .19}), 5: (10000, 80000, 261, {3: .28, 4: .45, 5: .27}),
    6: (11000, 120000, 57, {4: .3, 5: .52, 6: .18}), 7: (11000, 160000, 9, {5: .67, 6: .33}), 8: (11000, 200000, 2, {6: 1}),
}


def resources():
    yield "BlockID", "Lv", "BaseGatherSpeed", "TotalResource", "Reward", "count", "lvRate"
    for field, resource in {"silver": SILVER, "food": FOOD, "wood": WOOD, "stone": STONE, "ore": ORE}.items():
        for level, (speed, amount, count, zones) in TILES.items():
            yield FIELDS[field][level - 1], level, speed, {resource: amount}, COLLECTED if level > 3 else None, count, zones
    for level, amount in enumerate((100, 300, 600), 1):
        yield GoldVein - 1 + level, level, 100, {GOLD: amount}, None, 40, {3 + level: 1}


def spoils(amount, chance, *more):
    return [f"{resource}:{amount}:{chance}" for resource in (SILVER, FOOD, WOOD, STONE, ORE)] + [f"{Dust_COUNT}:2:0.2", *more]


def loot(level):
    """How much of a resource a monster brings; it grows like the buildings' prices."""
    return (200, 500, 800, 1200, 1800)[level - 1] if level <= 5 else round(1800 * 1.3 ** (level - 5), -2)


def pack(level):
    """Footmen, archers and riders of a family that rises with every fifth level; as many as its loot is worth."""
    family = (Militia, Spearmen, Swordsmen, Guards)[(level - 1) // 5]
    men = .12 * loot(level) / FAMILIES[family][1]
    return {family + kind: round(men * share) for kind, share in enumerate((.5, .3, .2))}


def ordinary_monsters():
    first = [
        (spoils(loot(1), .16), 2800, {1: 1}),
        (spoils(loot(2), .09, f"{BoneSplinter}:3:0.125", f"{PineWood}:3:0.125", f"{Garnet}:1:0.1"), 2600, {1: 1}),
        (spoils(loot(3), .09, f"{RawHide}:3:0.125", f"{CoarseCloth}:3:0.125", f"{Lapis}:1:0.1"), 2250, {1: 1}),
        (spoils(loot(4), .09, f"{CopperBar}:1:0.25", f"{Agate}:1:0.05", f"{Onyx}:1:0.05"), 2000, {1: 1}),
        (spoils(loot(5), .09, f"{Flint}:1:0.25", f"{Malachite}:1:0.05", f"{Citrine}:1:0.05"), 2500, {1: .6, 2: .4}),
    ]
    for level, (reward, count, zones) in enumerate(first, 1):
        yield Boar - 1 + level, level, reward, count, zones, pack(level)
    for level in range(6, 21):
        zone = min(6, level // 3)
        gem = Ruby + 10 * (level % 15) + level // 5
        reward = spoils(loot(level), .09, f"{RawHide + level}:2:0.2", f"{gem}:1:0.05")
        yield Boar - 1 + level, level, reward, 2600 - 100 * level, {zone - 1: .5, zone: .5}, pack(level)


def twice(reward):
    """The same things with the same chances, but twice as many of each."""
    entries = [entry.split(":") for entry in reward]
    return [f"{thing}:{2 * float(amount):.0f}:{chance}" for thing, amount, chance in entries]


def monsters():
    ordinary = list(ordinary_monsters())
    yield "BlockID", "Lv", "Reward", "count", "LvRate", "Troop"
    yield from ordinary
    # Each third one also wanders through all zones. It stays for an hour only, and brings twice as much.
    for kind, (_, level, reward, _, _, troops) in enumerate(ordinary[2:18:3], WanderingMonster):
        yield kind, level, twice(reward), 200, None, troops
    yield FestivalMonster, 1, [f"{GIGOT}:1"], 4000, None, pack(1)


def lakes():
    """Nobody can settle on them. Four squares lie around the throne, small ones far from it."""
    tiles = {(x, y): None for x in range(167, 183) for y in range(167, 183)}
    for left, top, width, height in ((517, 167, 16, 16), (167, 517, 16, 16), (517, 517, 16, 16), (315, 270, 4, 9),
                                     (285, 315, 7, 3), (403, 300, 5, 8), (300, 385, 9, 4), (395, 395, 6, 6),
                                     (60, 340, 10, 6), (630, 350, 8, 9), (345, 70, 7, 10), (350, 620, 9, 7)):
        tiles.update({(x, y): None for x in range(left, left + width) for y in range(top, top + height)})
    yield "Index", "x", "y"
    yield from ((number, *tile) for number, tile in enumerate(tiles, 1))


def tables():
    return {
        "L_ResourceGather": list(resources()),
        "L_Monster": list(monsters()),
        "L_ProtectBlock": list(lakes()),
        "L_ResourceHelpTime": [("time",), (21600,)],
    }
