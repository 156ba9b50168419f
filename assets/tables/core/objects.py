"""The player's items: what using one needs and gives (L_Object), and the boosts (L_BuffObject)."""
import re

from names import *

MINUTE, HOUR, DAY = 60, 3600, 86400

# How much each package holds of its resource, and how long a wait each speed-up takes away.
PACKAGES = {
    FOOD: {Food200: 200, Food500: 500, Food300: 300, Food5K: 5000, Food20K: 20000, Food50K: 50000, Food100K: 100000,
           Food250K: 250000, Food500K: 500000},
    WOOD: {Wood500: 500, Wood300: 300, Wood5K: 5000, Wood20K: 20000, Wood40K: 40000, Wood50K: 50000, Wood100K: 100000,
           Wood500K: 500000},
    STONE: {Stone500: 500, Stone300: 300, Stone5K: 5000, Stone20K: 20000, Stone40K: 40000, Stone50K: 50000,
            Stone100K: 100000, Stone500K: 500000},
    ORE: {Ore500: 500, Ore300: 300, Ore5K: 5000, Ore20K: 20000, Ore40K: 40000, Ore50K: 50000, Ore100K: 100000,
          Ore500K: 500000},
    SILVER: {Silver500: 500, Silver300: 300, Silver5K: 5000, Silver20K: 20000, Silver40K: 40000, Silver50K: 50000,
             Silver100K: 100000, Silver500K: 500000},
    GOLD: {Gold10: 10, Gold50: 50, Gold100: 100, Gold500: 500, Gold1K: 1000},
    CHIP_COIN: {ChipCoin100: 100, ChipCoin1K: 1000},
    HERO_EXP: {HeroExp2K: 2000, HeroExp10K: 10000, HeroExp50K: 50000, HeroExp200K: 200000},
    VIP_EXP: {VipExp100: 100, VipExp300: 300, VipExp800: 800},
}
SPEED_UPS = {SpeedUp1M: MINUTE, SpeedUp5M: 5 * MINUTE, SpeedUp8M: 8 * MINUTE, SpeedUp10M: 10 * MINUTE,
             SpeedUp15M: 15 * MINUTE, SpeedUp1H: HOUR, SpeedUp3H: 3 * HOUR, SpeedUp8H: 8 * HOUR, SpeedUp15H: 15 * HOUR,
             SpeedUp1D: DAY, SpeedUp3D: 3 * DAY, SpeedUp7D: 7 * DAY}

# Boxes with one of several things: gems of a level, each with its chance, and materials of a quality.
GEM_BOXES = {SmallGemBox: {1: 1}, GemBox: {2: 1}, LargeGemBox: {4: 1}, NobleGemBox: {4: 0.9, 5: 0.1},
             RoyalGemBox: {5: 1}}
MATERIAL_BOXES = {WhiteBundle: 70000, GreenBundle: 70500, BlueBundle: 71000, SmithsChest: 71000, TravellersChest: 71000,
                  PurpleBundle: 71500}
GIFTS = {99000: 5, 99100: 10, 99200: 20, 99300: 50, 99400: 100}  # what each ally finds in a gift, in gold

# What the player needs to use something from the bag: any castle will do, or the page on which it is used opens: a
# building's, or one that game/core/constants/jumps.h numbers. With None it can't be used there.
ANYBODY = {Build_Castle: 1}
HEROES, QUESTS, CHAT, ALLIANCES = {PAGE_JUMP: 1}, {PAGE_JUMP: 2}, {PAGE_JUMP: 3}, {PAGE_JUMP: 5}
FORGE, JAIL = {PAGE_JUMP: Build_Smithy}, {PAGE_JUMP: Build_Prison}
TOOLS = {REGRET_PORTIAL: HEROES, DAILY_PORTIAL: QUESTS, ALLIANCE_PORTIAL: QUESTS, RANDOM_PORTIAL: ANYBODY,
         SENIOR_PORTIAL: ANYBODY, PLAYER_CHANGE_NAME: ANYBODY, CITY_CHANGE_NAME: ANYBODY, AllianceNameCard: ALLIANCES,
         SmallTongs: FORGE, FineTongs: FORGE, MastersTongs: FORGE, RELIVE: HEROES, FriendshipSeal: None,
         AltarPlan: None, PrisonPlan: None, WarHallPlan: None, RallyBanner: None, BlastingPowder: None,
         TOWN_PORTIAL: None, HeroNameCard: HEROES, NicknameCard: JAIL, GIGOT: None, HONOR_MEDAL: None, CHAT_RADIO: CHAT,
         RAMADAN_LIGHT: None, CARRIER_PIGEON: ANYBODY, Red_Count: ANYBODY, WoodenToken: None, BronzeToken: None,
         SilverToken: None, GoldenToken: None}


def short_amount(amount):
    return f"{amount // 1000}k" if amount >= 1000 else str(amount)


def short_time(seconds):
    length, letter = next(unit for unit in ((DAY, "d"), (HOUR, "h"), (MINUTE, "m")) if seconds >= unit[0])
    return f"{seconds // length}{letter}"


def named(text):
    """The text with ids in place of names."""
    if unknown := [name for name in re.findall(r"\b[A-Za-z]\w*", text) if name not in IDS]:
        raise ValueError(f'nothing is called "{unknown[0]}" in game/core/constants')
    return re.sub(r"\b[A-Za-z]\w*", lambda name: str(IDS[name[0]]), text)


def entry(key, value, rate=1):
    return f"{key}:{value}" if rate == 1 else f"{key}:{value}:{rate:.4g}"


def objects():
    rows = []
    for resource, packages in PACKAGES.items():
        needs = HEROES if resource == HERO_EXP else ANYBODY
        rows += [(item, needs, entry(resource, amount)) for item, amount in packages.items()]
    rows += [(item, None, entry(SPEED_UP_TIME, seconds)) for item, seconds in SPEED_UPS.items()]
    for box, levels in GEM_BOXES.items():
        rows.append((box, ANYBODY, [entry(75000 + 10 * kind + level, 1, chance / 15)
                                    for level, chance in levels.items() for kind in range(1, 16)]))
    for box, first in MATERIAL_BOXES.items():
        rows.append((box, ANYBODY, [entry(first + place, 2 if box == SmithsChest else 1, 1 / 30) for place in range(30)]))
    rows += [(gift, ANYBODY, entry(GOLD, gold)) for gift, gold in GIFTS.items()]
    rows += [(tool, needs, None) for tool, needs in TOOLS.items()]
    rows += [(75000 + 10 * kind + level, None, None) for kind in range(1, 16) for level in range(1, 8)]
    return sorted(rows, key=lambda row: row[0])


BOOSTS = [
    # item, seconds, bonuses; the player needs a hero for all of them
    (Peace2H, 2 * HOUR, {WarFreeBuff: 1, StopInvestigateBuff: 1}),
    (Peace8H, 8 * HOUR, {WarFreeBuff: 1, StopInvestigateBuff: 1}),
    (Peace1D, DAY, {WarFreeBuff: 1, StopInvestigateBuff: 1}),
    (Peace3D, 3 * DAY, {WarFreeBuff: 1, StopInvestigateBuff: 1}),
    (WarDrums1D, DAY, {TroopAttackBuff: 0.2}),
    (WarDrums2D, 2 * DAY, {TroopAttackBuff: 0.2}),
    (IronWill1D, DAY, {TroopDefenseBuff: 0.2}),
    (IronWill2D, 2 * DAY, {TroopDefenseBuff: 0.2}),
    (LargerMarch, 4 * HOUR, {MarchAmountAdd: 0.25}),
    (GreatMarch, 4 * HOUR, {MarchAmountAdd: 0.5}),
    (FieldKitchen1D, DAY, {ReduceUpKeep: 0.3}),
    (FieldKitchen7D, 7 * DAY, {ReduceUpKeep: 0.3}),
    (MasterCook4D, 4 * DAY, {ReduceUpKeep: 0.5}),
    (FieldKitchen30D, 30 * DAY, {ReduceUpKeep: 0.3}),
    (BookOfDeeds, DAY, {HeroExpAdd: 0.25}),
    (Fog1D, DAY, {StopInvestigateBuff: 1}),
    (Fog7D, 7 * DAY, {StopInvestigateBuff: 1}),
    (StrawSoldiers, DAY, {ShowMoreTroop: 1}),
    (HarvestSong, DAY, {Gathering: 0.5}),
    (HiddenCamp, HOUR, {HiddenArmy: 1}),
    (SecondBuilder, DAY, {ExConstructQue: 1}),
    (RichFields1D, DAY, {FoodProduction: 0.25}),
    (BetterPicks1D, DAY, {StoneProduction: 0.25}),
    (DeepShafts1D, DAY, {OreProduction: 0.25}),
    (SharpSaws1D, DAY, {WoodProduction: 0.25}),
    (MarketDays1D, DAY, {SliverProduction: 0.25}),
    (RichFields7D, 7 * DAY, {FoodProduction: 0.25}),
    (BetterPicks7D, 7 * DAY, {StoneProduction: 0.25}),
    (DeepShafts7D, 7 * DAY, {OreProduction: 0.25}),
    (SharpSaws7D, 7 * DAY, {WoodProduction: 0.25}),
    (MarketDays7D, 7 * DAY, {SliverProduction: 0.25}),
    (Vip1D, DAY, {VipActiveBuff: 1}),
    (Vip7D, 7 * DAY, {VipActiveBuff: 1}),
    (Vip30D, 30 * DAY, {VipActiveBuff: 1}),
]

# March boosts work at once, on one march.
MARCHES = [(LightBoots, 0, {MarchSpeed: 0.25}), (WingedBoots, 0, {MarchSpeed: 0.5})]

# The throne's titles, until the next war, and what the players who bear them get.
(KING, MARSHAL, GUARDIAN, MASTER_BUILDER, SAGE, DRILL_MASTER, STEWARD, OUTRIDER, HARVEST_LORD,
 CAPTAIN, WARDEN, MASON, SCHOLAR, SERGEANT, REEVE, HERALD, GRANGER) = range(900, 917)
TITLES = {
    45028: {ThroneWarTitleBuff: KING, TroopAttack: 0.1, TroopAndTrapDefense: 0.1, Construction: 0.1, ResearchSpeed: 0.1,
            TrainSpeed: 0.1},
    45010: {ThroneWarTitleBuff: MARSHAL, TroopAttack: 0.1},
    45011: {ThroneWarTitleBuff: GUARDIAN, TroopAndTrapDefense: 0.1},
    45012: {ThroneWarTitleBuff: MASTER_BUILDER, Construction: 0.1},
    45013: {ThroneWarTitleBuff: SAGE, ResearchSpeed: 0.1},
    45014: {ThroneWarTitleBuff: DRILL_MASTER, TrainSpeed: 0.1},
    45015: {ThroneWarTitleBuff: STEWARD, Gathering: 0.15},
    45016: {ThroneWarTitleBuff: OUTRIDER, MarchSpeed: 0.1},
    45017: {ThroneWarTitleBuff: HARVEST_LORD, FoodProduction: 0.15, WoodProduction: 0.15},
    45020: {ThroneWarTitleBuff: CAPTAIN, TroopAttack: 0.05},
    45021: {ThroneWarTitleBuff: WARDEN, TroopAndTrapDefense: 0.05},
    45022: {ThroneWarTitleBuff: MASON, Construction: 0.05},
    45023: {ThroneWarTitleBuff: SCHOLAR, ResearchSpeed: 0.05},
    45024: {ThroneWarTitleBuff: SERGEANT, TrainSpeed: 0.05},
    45025: {ThroneWarTitleBuff: REEVE, Gathering: 0.08},
    45026: {ThroneWarTitleBuff: HERALD, MarchSpeed: 0.05},
    45027: {ThroneWarTitleBuff: GRANGER, FoodProduction: 0.08, WoodProduction: 0.08},
}

# Technologies of an alliance: the first two work always and grow with their level, the others for a day, or
# in their strong form for a week.
ALLIANCE = [(42082, 0, {FoodProduction: 0.01}, 0.01), (42083, 0, {TroopLoad: 0.01}, 0.01)]
for place, bonus in enumerate((Construction, ResearchSpeed, TrainSpeed, Gathering, CureSeep, MarchAmountAdd,
                               MarchSpeed, TroopAndTrapHealth, TroopAndTrapDefense, TroopAttack, MergeEquipSpeed)):
    ALLIANCE += [(42060 + place, DAY, {bonus: 0.02}, 0.01), (42071 + place, 7 * DAY, {bonus: 0.05}, 0.01)]


def tables():
    boosts = [(item, {HERO_LV: 0}, seconds, result, 0) for item, seconds, result in BOOSTS]
    boosts += [(item, None, seconds, result, 0) for item, seconds, result in MARCHES]
    boosts += [(item, None, 7 * DAY, result, 0) for item, result in TITLES.items()]
    boosts += [(item, None, seconds, result, ratio) for item, seconds, result, ratio in ALLIANCE]
    return {
        "L_Object": [("Index", "Cond", "Result")] + objects(),
        "L_BuffObject": [("ObjID", "Cond", "NeedTime", "Result", "Ratio")] + sorted(boosts, key=lambda row: row[0]),
    }
