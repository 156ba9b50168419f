"""Equipment (L_EquipmentInfo), the designs by which the smithy makes it (L_MergeEquip), and gems (L_GemInfo)."""
from names import *

BONUSES = ("Atk", "Def", "Hp", "CasAtk", "CasDef", "Popu", "Load", "Collect", "Train", "Build", "Food", "Wood", "Stone",
           "Iron", "Silver")
COLUMNS = tuple(f"{bonus}Addition" for bonus in BONUSES)

# Eleven tiers: the hero's level, the grade of their materials, and the silver and seconds that forging takes.
TIERS = ((1, 1, 50, 3), (5, 1, 1000, 600), (10, 1, 2500, 1800), (15, 2, 7200, 3600), (20, 2, 15000, 7200),
         (25, 3, 30000, 10800), (30, 3, 56000, 18000), (35, 4, 96000, 28800), (40, 4, 160000, 43200),
         (45, 5, 260000, 64800), (50, 5, 400000, 86400))
FIRST_ORANGE_LEVEL = 30
QUALITY_FACTORS = (1, 1.3, 1.7, 2.2, 3)

# A line of pieces runs through all tiers: its first id, the ids from tier to tier, and its bonuses at level 1.
# Three lines follow each other: the commander's, the steward's and the guard's, each with bonuses that count at its post.
LINES = (
    (RecruitsSword, 3, dict(Atk=10, Def=4, Hp=4)),
    (RecruitsHammer, 3, dict(Build=10, Wood=4, Stone=6)),
    (RecruitsHalberd, 3, dict(Atk=8, Hp=6, CasAtk=10, Train=6)),
    (RecruitsHelmet, 3, dict(Def=8, Hp=4, Popu=6)),
    (RecruitsHeaddress, 3, dict(Build=8, Silver=8, Food=4)),
    (RecruitsGreatHelm, 3, dict(Hp=6, CasAtk=4, CasDef=8)),
    (RecruitsCuirass, 3, dict(Def=10, Hp=8)),
    (RecruitsRobe, 3, dict(Build=4, Food=10, Iron=6)),
    (RecruitsMail, 3, dict(Hp=8, CasDef=10)),
    (RecruitsBoots, 3, dict(Atk=4, Hp=4, Load=10)),
    (RecruitsShoes, 3, dict(Iron=10, Wood=6, Stone=4)),
    (RecruitsGreaves, 3, dict(Hp=4, CasAtk=6, CasDef=8)),
    (RecruitsWarRing, 6, dict(Atk=8, Popu=4)),
    (RecruitsSealRing, 6, dict(Iron=6, Silver=8)),
    (RecruitsBand, 6, dict(Hp=4, CasAtk=8)),
    (RecruitsTorque, 6, dict(Hp=6, Popu=4, Load=4)),
    (RecruitsNecklace, 6, dict(Food=6, Wood=4, Build=4)),
    (RecruitsAmulet, 6, dict(Hp=6, CasDef=6)),
)

# Materials of the first grade; those of the next one are six ids further on. Three lines of a kind take the same three of
# them, and each takes two of another one: the first line of the first material, the second of the second.
# Weapons, from tier to tier; from the last one on they stay the same.
WEAPONS = ((RawHide, CoarseCloth, CopperBar), (CopperBar, PineWood, Flint), (CopperBar, BoneSplinter, Flint),
           (CopperBar, PineWood, Flint), (CopperBar, PineWood, BoneSplinter))
# Helmets, armour, boots, rings and necklaces.
OTHERS = ((BoneSplinter, CoarseCloth, CopperBar), (CopperBar, CoarseCloth, RawHide), (RawHide, CoarseCloth, PineWood),
          (PineWood, Flint, BoneSplinter), (RawHide, PineWood, BoneSplinter))
# These tiers are called after the metal of their grade, and all their pieces take it: instead of wood, if they had none.
CALLED_AFTER_METAL = (1, 3, 6, 7)

# The bonuses of each kind of gem: three kinds for all who fight, two for armies, one that gives those who fight a little
# of everything, three for the walls, six for the city.
GEM_BONUSES = (("Atk",), ("Def",), ("Hp",), ("Load",), ("Collect",), ("Atk", "Def", "Hp"), ("CasAtk",), ("CasDef",),
               ("Train",), ("Build",), ("Food",), ("Wood",), ("Stone",), ("Iron",), ("Silver",))
GEM_VALUES = (10, 20, 40, 60, 90, 120, 160)


def pieces():
    """The white ones: their id, line and tier."""
    for line, (first, step, _) in enumerate(LINES):
        for tier in range(len(TIERS)):
            yield first + step * tier, line, tier


def gems():
    for kind in range(1, len(GEM_BONUSES) + 1):
        for level in range(1, len(GEM_VALUES) + 1):
            yield 75000 + 10 * kind + level, kind, level


def gem_value(kind, level):
    return GEM_VALUES[level - 1] * 2 // (len(GEM_BONUSES[kind - 1]) + 1)


def in_quality(piece, quality):
    return piece + 10000 * quality


def columns(bonuses):
    return [bonuses.get(bonus, 0) for bonus in BONUSES]


def equipment_rows(piece, line, tier):
    level = TIERS[tier][0]
    size = 1 if level == 1 else 0.7 * level
    for quality, factor in enumerate(QUALITY_FACTORS):
        bonuses = {bonus: round(value * size * factor) for bonus, value in LINES[line][2].items()}
        yield in_quality(piece, quality), level, {HERO_LV: level}, *columns(bonuses), line % 3 + 1


def design_rows(piece, line, tier):
    level, grade, silver, seconds = TIERS[tier]
    family, kind = line // 3, piece // 100000 - 10
    places = OTHERS[family - 1] if family else WEAPONS[min(tier, len(WEAPONS) - 1)]
    if tier in CALLED_AFTER_METAL and CopperBar not in places:
        places = [CopperBar if place == PineWood else place for place in places]
    materials = {place + 6 * (grade - 1): 2 if i == line % 3 else 1 for i, place in enumerate(places)}

    def row(design, orange, cond, time, results):
        return design, int(orange), {HERO_LV: level, **cond}, time, None, results, {GOLD: -(-time // 15)}, kind

    yield row(piece, False, {SILVER: silver, **materials}, seconds,
              {colour: in_quality(piece, colour - WHITE) for colour in range(WHITE, PURPLE + 1)})
    if level >= FIRST_ORANGE_LEVEL:
        orange, purple = in_quality(piece, ORANGE - WHITE), in_quality(piece, PURPLE - WHITE)
        cond = {SILVER: 4 * silver, **{id: 20 * count for id, count in materials.items()}, purple: 1}
        yield row(orange, True, cond, 2 * seconds, {ORANGE: orange})


def tables():
    return {
        "L_EquipmentInfo": [("EquipmentID", "Lv", "Limit", *COLUMNS, "HeroCate")]
                           + [row for piece in pieces() for row in equipment_rows(*piece)],
        "L_MergeEquip": [("Index", "DateType", "Cond", "NeedTime", "Reward", "MergeResult", "InstantCraft", "Type")]
                        + [row for piece in pieces() for row in design_rows(*piece)],
        "L_GemInfo": [("GemID", "Lv", *COLUMNS)]
                     + [(gem, level, *columns(dict.fromkeys(GEM_BONUSES[kind - 1], gem_value(kind, level))))
                                                     for gem, kind, level in gems()],
    }
