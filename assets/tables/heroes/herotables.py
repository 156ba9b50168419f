"""What heroes are made of. Thirteen lines of four: the last digit of a kind is its character (1 attacks, 2 defends,
3 builds, 4 does a little of everything). Skills and talents give the bonuses of game/core/constants/PropertyAdditionID.h."""
from names import *

COMMANDER, AEDILES, VINDICATOR = 1, 2, 3
PROPERTIES = "Atk Def Hp CasAtk CasDef Popu Load Collect Train Build Food Wood Stone Iron Silver".split()

LINES = {  # line: quality, shard, strength, the stars that bring talents and how good these are
    10000: (1, BlackKnightFragment, 1.00, {2: 1, 4: 1}),
    10010: (1, GeneralFragment, 0.95, {2: 1, 4: 1}),
    10020: (1, WhiteKnightFragment, 1.00, {2: 1, 4: 1}),
    12000: (2, MinisterFragment, 1.30, {2: 1, 3: 2, 5: 2}),
    12010: (2, KingFragment, 1.35, {2: 1, 3: 2, 5: 2}),
    12020: (2, QueenFragment, 1.30, {2: 1, 3: 2, 5: 2}),
    14000: (3, PrincessFragment, 1.65, {1: 2, 2: 2, 4: 2, 5: 3}),
    14010: (3, PrinceFragment, 1.65, {1: 2, 2: 2, 4: 2, 5: 3}),
    14020: (3, EmirFragment, 1.70, {1: 2, 2: 2, 4: 2, 5: 3}),
    14030: (3, ShieldMaidenFragment, 1.70, {1: 2, 2: 2, 4: 2, 5: 3}),
    14040: (3, PaladinFragment, 1.80, {1: 2, 2: 2, 3: 3, 5: 3}),
    14050: (3, AssassinFragment, 1.80, {1: 2, 2: 2, 3: 2, 4: 3, 5: 3}),
    18000: (3, EmperorFragment, 1.95, {1: 2, 2: 2, 3: 3, 4: 3, 5: 3}),
}
# Set by hand. The first line is the pattern of all others.
BASE = {
    Corvin: (90, 75, 95, 15, 25, 85, 75, 85, 15, 25, 15, 20, 15, 25, 30),
    Brandt: (80, 90, 90, 85, 75, 75, 25, 25, 65, 15, 25, 30, 15, 35, 15),
    Osric: (25, 25, 25, 15, 30, 25, 15, 20, 30, 75, 70, 80, 85, 65, 90),
    Ragnar: (55, 50, 50, 45, 45, 55, 60, 65, 50, 45, 65, 55, 60, 45, 60),
    Marcus: (100, 70, 70, 20, 20, 75, 70, 65, 25, 30, 15, 25, 10, 35, 20),
}
OWN_TALENTS = {Corvin: (1, 4), Brandt: (3, 13), Osric: (22, 14), Ragnar: (3, 28), Marcus: (2, 9)}
TALENTS_BY_CHARACTER = {
    1: (6, 4, 1, 15, 2, 9, 8, 10, 5, 12, 11),
    2: (7, 18, 3, 16, 13, 17, 8, 1, 12),
    3: (19, 20, 14, 21, 24, 26, 22, 29, 23, 25, 27, 28),
    4: (6, 19, 7, 10, 24, 18, 4, 28, 8, 14, 25),
}
GROWTH, STAR_BONUS = 0.03, (0, 0.4, 0.9, 1.5, 2.2)

SMALL, LARGE, SPEED, OUTPUT = (0.05, 0.1, 0.15), (0.1, 0.2, 0.3), (0.08, 0.13, 0.2), (0.08, 0.15, 0.25)
TALENTS = [  # from 1: the bonus, and its share at the three levels
    (ReEnemyTroopsATK, SMALL), (ReEnemyTroopsDEF, SMALL), (ReEnemyTroopsHP, SMALL), (MarchSpeed, LARGE),
    (ReEnemyTroopsNum, LARGE), (TroopAttackBuff, SMALL), (TroopDefenseBuff, SMALL),
    (TroopAndTrapHealth, SMALL), (TroopLoad, LARGE), (Gathering, LARGE),
    (EnemyTroopsReVive, (0.03, 0.06, 0.1)), (ReHeroBeCapture, (0.15, 0.3, 0.5)),
    (TrainTroopsLimit, LARGE), (ResearchSpeed, SPEED), (MarchAmountAdd, SMALL), (TrapAttack, SMALL),
    (TrapDefense, SMALL), (TrainSpeed, SPEED), (Construction, SPEED), (FoodProduction, OUTPUT),
    (WoodProduction, OUTPUT), (StoneProduction, OUTPUT), (OreProduction, OUTPUT), (SliverProduction, OUTPUT),
    (HeroExpAdd, SPEED), (CureSeep, LARGE), (CureTroopsLimit, LARGE), (ReduceUpKeep, SMALL),
    (MergeEquipSpeed, LARGE),
]

SKILL_LEVELS = 5
SKILLS = {  # post: skill: the bonus, its share a level, and what opens the skill
    COMMANDER: {
        BattleCry: (TroopAttackBuff, 0.005, {HERO_LV: 1}), Foragers: (Gathering, 0.01, {BattleCry: 1}),
        ForcedMarch: (MarchSpeed, 0.01, {BattleCry: 1}), ClosedRanks: (TroopDefenseBuff, 0.005, {ForcedMarch: 2}),
        SwordDrill: (InfantryAttack, 0.01, {ClosedRanks: 2}), Volley: (RangedAttack, 0.01, {ClosedRanks: 2}),
        Charge: (CavalryAttack, 0.01, {ClosedRanks: 2}), Bombardment: (SiegeAttack, 0.01, {ClosedRanks: 2}),
        BaggageTrain: (TroopLoad, 0.02, {Volley: 3}), GreatHost: (MarchAmountAdd, 0.01, {Charge: 3}),
        FieldSurgeons: (TroopAndTrapHealth, 0.01, {GreatHost: 3}), Warlord: (TroopAttackBuff, 0.015, {FieldSurgeons: 5}),
        UnbrokenLine: (TroopDefenseBuff, 0.015, {FieldSurgeons: 5}),
    },
    VINDICATOR: {
        DrillYard: (TrainSpeed, 0.01, {HERO_LV: 1}), Barbs: (TrapAttack, 0.01, {DrillYard: 1}),
        Camouflage: (TrapDefense, 0.01, {DrillYard: 1}), Sappers: (TrapBuildSpeed, 0.02, {Barbs: 2}),
        Sally: (TroopAttackBuff, 0.01, {Sappers: 2}), Battlements: (TroopDefenseBuff, 0.01, {Sappers: 2}),
        FullGranary: (TroopAndTrapHealth, 0.01, {Sappers: 2}), Muster: (TrainTroopsLimit, 0.02, {Sally: 3}),
        GuestQuarters: (EmbassyDefense, 0.02, {FullGranary: 3}), VeteranTrainers: (TrainSpeed, 0.02, {Muster: 3}),
        BurningPitch: (TrapAttack, 0.02, {VeteranTrainers: 3}), IronStakes: (TrapDefense, 0.02, {VeteranTrainers: 3}),
        LastBastion: (TroopDefenseBuff, 0.02, {IronStakes: 5}),
    },
    AEDILES: {
        Foreman: (Construction, 0.01, {HERO_LV: 1}), CropRotation: (FoodProduction, 0.02, {Foreman: 1}),
        Forestry: (WoodProduction, 0.02, {Foreman: 1}), Stonecutting: (StoneProduction, 0.02, {CropRotation: 2}),
        Prospecting: (OreProduction, 0.02, {CropRotation: 2}), FairTaxes: (SliverProduction, 0.02, {Forestry: 2}),
        PatronOfScholars: (ResearchSpeed, 0.01, {Prospecting: 2}), HerbGarden: (CureSeep, 0.02, {PatronOfScholars: 2}),
        Infirmary: (CureTroopsLimit, 0.02, {PatronOfScholars: 2}), Rationing: (ReduceUpKeep, 0.01, {PatronOfScholars: 2}),
        Bellows: (MergeEquipSpeed, 0.02, {Infirmary: 3}), Irrigation: (FoodProduction, 0.04, {Bellows: 2}),
        Sawmills: (WoodProduction, 0.04, {Bellows: 2}), Cranes: (StoneProduction, 0.04, {Irrigation: 3}),
        DeepShafts: (OreProduction, 0.04, {Irrigation: 3}), Mint: (SliverProduction, 0.04, {Sawmills: 3}),
        MasterBuilder: (Construction, 0.02, {DeepShafts: 3}), GreatLibrary: (ResearchSpeed, 0.02, {MasterBuilder: 3}),
        Mentor: (HeroExpAdd, 0.02, {MasterBuilder: 3}), Quartermaster: (ReduceUpKeep, 0.02, {GreatLibrary: 5}),
        MasterSmith: (MergeEquipSpeed, 0.04, {Mentor: 5}),
    },
}

EXPERIENCE = (  # in thousands, from each level to the next
    1.5, 3, 4.5, 7, 10, 15, 20, 25, 35, 45, 55, 65, 75, 85, 105, 135, 175, 225, 285, 385, 505, 645, 805, 1005, 1245,
    1525, 1845, 2205, 2605, 3045, 3485, 3965, 4485, 5045, 5625, 6225, 6925, 7725, 8625, 9625, 10725, 11925, 13125,
    14325, 15525, 16725, 17925, 19125, 20325, 22325, 25325, 29325, 34325, 40325, 47325, 55325, 64325, 74325, 85325)
RANSOM = {1: 70, 2: 105, 3: 175, 4: 245, 5: 315}  # gold a level, by quality
# What the draws choose from: by type, first shards and then heroes of these lines.
POOLS = ((10000, 10010, 10020), (12000, 12010, 12020), (14000, 14010, 14020, 14030), (18000,))
SHARD_TYPES, HERO_TYPES = (1, 2, 3, 7), (4, 5, 6, 8)


def kinds(line):
    return range(line + 1, line + 5)


def talent_id(number, level):
    return 150000 + 100 * number + level


def base_values(kind, number, strength):
    """The character's pattern, with strong and weak sides that differ from line to line."""
    if kind in BASE:
        return BASE[kind]
    pattern = BASE[10000 + kind % 10]
    return [5 * round(value * strength * (1 + ((number * 3 + place * 7) % 5 - 2) * 0.05) / 5)
            for place, value in enumerate(pattern)]


def talents(kind, number, stars):
    choice = TALENTS_BY_CHARACTER[kind % 10]
    numbers = OWN_TALENTS.get(kind) or [choice[(number * 2 + n) % len(choice)] for n in range(len(stars))]
    by_star = {star: talent_id(talent, level) for talent, (star, level) in zip(numbers, stars.items())}
    return [by_star.get(star) for star in range(1, 6)]


def hero_tables():
    grow_columns = [f"{name}Grow" for name in PROPERTIES]
    attribute = [["Id", *(f"{name}Addition" for name in PROPERTIES), "Quality",
                  *(f"{star}StarSkill" for star in ("One", "Two", "Three", "Four", "Five")), "Debris"]]
    grow, by_star = [["Id", *grow_columns]], [["Id", "Lv", *grow_columns]]
    for number, (line, (quality, shard, strength, stars)) in enumerate(LINES.items()):
        for kind in kinds(line):
            values = base_values(kind, number, strength)
            attribute.append([kind, *values, quality, *talents(kind, number, stars), shard])
            grow.append([kind, *(round(value * GROWTH, 4) for value in values)])
            by_star += [[kind, star, *(round(value * factor, 4) for value in values)]
                        for star, factor in enumerate(STAR_BONUS, 1)]
    return {"L_HeroAttribute": attribute, "L_HeroGrow": grow, "L_HeroStarAttribute": by_star}


def skill_rows():
    yield "Index", "Lv", "UnlockCond", "ResearchCond", "Result", "Cate"
    for post, skills in SKILLS.items():
        for skill, (bonus, share, opened_by) in skills.items():
            yield skill, 0, opened_by, None, None, post
            for level in range(1, SKILL_LEVELS + 1):
                yield skill, level, {skill: level - 1}, {SKILL_POINT: 1}, {bonus: round(share * level, 4)}, post


def draw_rows():
    pools = {}
    for lines, shard_type, hero_type in zip(POOLS, SHARD_TYPES, HERO_TYPES):
        pools[shard_type] = [LINES[line][1] for line in lines]
        pools[hero_type] = [kind for line in lines for kind in kinds(line)]
    return [("Id", "Type", "ItemId")] + [(type, type, [f"{thing}:1:{1 / len(things):.6f}" for thing in things])
                                         for type, things in sorted(pools.items())]


def tables():
    return {
        **hero_tables(),
        "L_HeroSkill": list(skill_rows()),
        "L_ExHeroSkill": [("Id", "Lv", "Effect")] + [
            (talent_id(number, level), level, {bonus: share})
            for number, (bonus, shares) in enumerate(TALENTS, 1) for level, share in enumerate(shares, 1)],
        "L_HeroExp": [("HeroLv", "Exp", "Reward")] + [
            (level, round(1000 * need), {SKILL_POINT: 1}) for level, need in enumerate(EXPERIENCE, 1)],
        "L_HDrawRate": draw_rows(),
        "L_Blackmail": [("heroLv", "money")] + [
            (level, {quality: level * gold for quality, gold in RANSOM.items()}) for level in range(1, 61)],
    }
