"""The player's items: what using one needs and gives (L_Object), and the boosts (L_BuffObject)."""
import re

import names
from names import *

MINUTE, HOUR, DAY = 60, 3600, 86400

# Packages of one resource, smallest first.
PACKAGES = {
    FOOD: {90000: 200, 90001: 500, 90004: 300, 90003: 5000, 90002: 20000, 90005: 50000, 90100: 100000,
           90102: 250000, 90101: 500000},
    WOOD: {91000: 500, 91001: 300, 91002: 5000, 91003: 20000, 91004: 40000, 91005: 50000, 91100: 100000,
           91200: 500000},
    STONE: {92000: 500, 92001: 300, 92002: 5000, 92003: 20000, 92100: 40000, 92005: 50000, 92101: 100000,
            92200: 500000},
    ORE: {93000: 500, 93001: 300, 93002: 5000, 93003: 20000, 93004: 40000, 93005: 50000, 93100: 100000,
          93200: 500000},
    SILVER: {94000: 500, 94001: 300, 94002: 5000, 94003: 20000, 94004: 40000, 94100: 50000, 94200: 100000,
             94201: 500000},
    GOLD: {95000: 10, 95001: 50, 95002: 100, 95003: 500, 95004: 1000},
    CHIP_COIN: {95500: 100, 95501: 1000},
    HERO_EXP: {97008: 2000, 97009: 10000, 98001: 50000, 98002: 200000},
    VIP_EXP: {97010: 100, 97012: 300, 98000: 800},
}
SPEED_UPS = {46000: MINUTE, 46001: 5 * MINUTE, 46002: 8 * MINUTE, 46003: 10 * MINUTE, 46005: 15 * MINUTE,
             46200: HOUR, 46400: 3 * HOUR, 46401: 8 * HOUR, 46402: 15 * HOUR, 46403: 24 * HOUR,
             47000: 72 * HOUR, 47001: 168 * HOUR}

# Boxes with one of several things: gems of a level, each with its chance, and materials of a quality.
GEM_BOXES = {SMALL_GEM_BOX: {1: 1}, GEM_BOX: {2: 1}, LARGE_GEM_BOX: {4: 1}, NOBLE_GEM_BOX: {4: 0.9, 5: 0.1},
             ROYAL_GEM_BOX: {5: 1}}
MATERIAL_BOXES = {WHITE_BUNDLE: 70000, GREEN_BUNDLE: 70500, BLUE_BUNDLE: 71000, SMITHS_CHEST: 71000,
                  TRAVELLERS_CHEST: 71000, PURPLE_BUNDLE: 71500}
GIFTS = {99000: 5, 99100: 10, 99200: 20, 99300: 50, 99400: 100}  # what each ally finds in a gift, in gold

# What the player needs to use something from the bag: any castle will do, or the page on which it is used opens: a
# building's, or one that game/core/constants/jumps.h numbers. With None it can't be used there.
PAGE = 5000
ANYBODY = {CASTLE: 1}
HEROES, QUESTS, CHAT, ALLIANCES = {PAGE: 1}, {PAGE: 2}, {PAGE: 3}, {PAGE: 5}
FORGE, JAIL = {PAGE: SMITHY}, {PAGE: PRISON}
TOOLS = {SECOND_THOUGHTS: HEROES, NEW_DAILY_QUESTS: QUESTS, NEW_ALLIANCE_QUESTS: QUESTS, WANDERING_STAR: ANYBODY,
         GUIDING_STAR: ANYBODY, NAME_CARD: ANYBODY, CITY_NAME_CARD: ANYBODY, ALLIANCE_NAME_CARD: ALLIANCES,
         SMALL_TONGS: FORGE, FINE_TONGS: FORGE, MASTERS_TONGS: FORGE, PHOENIX_FEATHER: HEROES, FRIENDSHIP_SEAL: None,
         ALTAR_PLAN: None, PRISON_PLAN: None, WAR_HALL_PLAN: None, RALLY_BANNER: None, BLASTING_POWDER: None,
         HOMEWARD_HORN: None, HERO_NAME_CARD: HEROES, NICKNAME_CARD: JAIL, MUTTON: None, MEDAL: None, HORN: CHAT,
         LANTERN: None, CARRIER_PIGEON: ANYBODY, RED_PACKET: ANYBODY, WOODEN_TOKEN: None, BRONZE_TOKEN: None,
         SILVER_TOKEN: None, GOLDEN_TOKEN: None}


def short_amount(amount):
    return f"{amount // 1000}k" if amount >= 1000 else str(amount)


def short_time(seconds):
    length, letter = next(unit for unit in ((DAY, "d"), (HOUR, "h"), (MINUTE, "m")) if seconds >= unit[0])
    return f"{seconds // length}{letter}"


def named(text):
    """The text with ids in place of the names from names.py. Packages and speed-ups are called by what they give:
    FOOD_5K, SPEED_UP_8H."""
    ids = {name: id for name, id in vars(names).items() if name.isupper()}
    for name, resource in [*ids.items()]:
        ids |= {f"{name}_{short_amount(amount)}".upper(): id for id, amount in PACKAGES.get(resource, {}).items()}
    ids |= {f"SPEED_UP_{short_time(seconds)}".upper(): id for id, seconds in SPEED_UPS.items()}
    if unknown := re.findall(r"\b[A-Za-z]\w*", text) - ids.keys():
        raise ValueError(f'nothing is called "{unknown.pop()}", see core/names.py and the packages in core/objects.py')
    return re.sub(r"\b[A-Z]\w*", lambda name: str(ids[name[0]]), text)


def entry(key, value, rate=1):
    return f"{key}:{value}" if rate == 1 else f"{key}:{value}:{rate:.4g}"


def objects():
    rows = []
    for resource, packages in PACKAGES.items():
        rows += [(item, HEROES if resource == HERO_EXP else ANYBODY, entry(resource, amount)) for item, amount in packages.items()]
    rows += [(item, None, entry(SPEED_UP, seconds)) for item, seconds in SPEED_UPS.items()]
    for box, levels in GEM_BOXES.items():
        rows.append((box, ANYBODY, [entry(75000 + 10 * kind + level, 1, chance / 15)
                                    for level, chance in levels.items() for kind in range(1, 16)]))
    for box, first in MATERIAL_BOXES.items():
        rows.append((box, ANYBODY, [entry(first + place, 2 if box == SMITHS_CHEST else 1, 1 / 30) for place in range(30)]))
    rows += [(gift, ANYBODY, entry(GOLD, gold)) for gift, gold in GIFTS.items()]
    rows += [(tool, needs, None) for tool, needs in TOOLS.items()]
    rows += [(75000 + 10 * kind + level, None, None) for kind in range(1, 16) for level in range(1, 8)]
    return sorted(rows, key=lambda row: row[0])


BOOSTS = [
    # item, seconds, bonuses; the player needs a hero for all of them
    (PEACE_2H, 2 * HOUR, {PEACE_SHIELD: 1, NO_SCOUTING: 1}),
    (PEACE_8H, 8 * HOUR, {PEACE_SHIELD: 1, NO_SCOUTING: 1}),
    (PEACE_1D, DAY, {PEACE_SHIELD: 1, NO_SCOUTING: 1}),
    (PEACE_3D, 3 * DAY, {PEACE_SHIELD: 1, NO_SCOUTING: 1}),
    (WAR_DRUMS_1D, DAY, {TROOP_ATTACK_BOOST: 0.2}),
    (WAR_DRUMS_2D, 2 * DAY, {TROOP_ATTACK_BOOST: 0.2}),
    (IRON_WILL_1D, DAY, {TROOP_DEFENCE_BOOST: 0.2}),
    (IRON_WILL_2D, 2 * DAY, {TROOP_DEFENCE_BOOST: 0.2}),
    (LARGER_MARCH, 4 * HOUR, {MARCH_SIZE: 0.25}),
    (GREAT_MARCH, 4 * HOUR, {MARCH_SIZE: 0.5}),
    (FIELD_KITCHEN_1D, DAY, {FOOD_LASTS_LONGER: 0.3}),
    (FIELD_KITCHEN_7D, 7 * DAY, {FOOD_LASTS_LONGER: 0.3}),
    (MASTER_COOK_4D, 4 * DAY, {FOOD_LASTS_LONGER: 0.5}),
    (FIELD_KITCHEN_30D, 30 * DAY, {FOOD_LASTS_LONGER: 0.3}),
    (BOOK_OF_DEEDS, DAY, {HERO_EXP_BONUS: 0.25}),
    (FOG_1D, DAY, {NO_SCOUTING: 1}),
    (FOG_7D, 7 * DAY, {NO_SCOUTING: 1}),
    (STRAW_SOLDIERS, DAY, {FALSE_ARMY: 1}),
    (HARVEST_SONG, DAY, {GATHERING_SPEED: 0.5}),
    (HIDDEN_CAMP, HOUR, {HIDDEN_ARMY: 1}),
    (BUILDER_1D, DAY, {SECOND_BUILDER: 1}),
    (RICH_FIELDS_1D, DAY, {FOOD_PRODUCTION: 0.25}),
    (BETTER_PICKS_1D, DAY, {STONE_PRODUCTION: 0.25}),
    (DEEP_SHAFTS_1D, DAY, {ORE_PRODUCTION: 0.25}),
    (SHARP_SAWS_1D, DAY, {WOOD_PRODUCTION: 0.25}),
    (MARKET_DAYS_1D, DAY, {SILVER_PRODUCTION: 0.25}),
    (RICH_FIELDS_7D, 7 * DAY, {FOOD_PRODUCTION: 0.25}),
    (BETTER_PICKS_7D, 7 * DAY, {STONE_PRODUCTION: 0.25}),
    (DEEP_SHAFTS_7D, 7 * DAY, {ORE_PRODUCTION: 0.25}),
    (SHARP_SAWS_7D, 7 * DAY, {WOOD_PRODUCTION: 0.25}),
    (MARKET_DAYS_7D, 7 * DAY, {SILVER_PRODUCTION: 0.25}),
    (VIP_1D, DAY, {VIP: 1}),
    (VIP_7D, 7 * DAY, {VIP: 1}),
    (VIP_30D, 30 * DAY, {VIP: 1}),
]

# March boosts work at once, on one march.
MARCHES = [(LIGHT_BOOTS, 0, {MARCH_SPEED: 0.25}), (WINGED_BOOTS, 0, {MARCH_SPEED: 0.5})]

# The throne's titles, until the next war, and what the players who bear them get.
(KING, MARSHAL, GUARDIAN, MASTER_BUILDER, SAGE, DRILL_MASTER, STEWARD, OUTRIDER, HARVEST_LORD,
 CAPTAIN, WARDEN, MASON, SCHOLAR, SERGEANT, REEVE, HERALD, GRANGER) = range(900, 917)
TITLES = {
    45028: {THRONE_TITLE: KING, TROOP_ATTACK: 0.1, TROOP_AND_TRAP_DEFENCE: 0.1, CONSTRUCTION_SPEED: 0.1, RESEARCH_SPEED: 0.1,
            TRAINING_SPEED: 0.1},
    45010: {THRONE_TITLE: MARSHAL, TROOP_ATTACK: 0.1},
    45011: {THRONE_TITLE: GUARDIAN, TROOP_AND_TRAP_DEFENCE: 0.1},
    45012: {THRONE_TITLE: MASTER_BUILDER, CONSTRUCTION_SPEED: 0.1},
    45013: {THRONE_TITLE: SAGE, RESEARCH_SPEED: 0.1},
    45014: {THRONE_TITLE: DRILL_MASTER, TRAINING_SPEED: 0.1},
    45015: {THRONE_TITLE: STEWARD, GATHERING_SPEED: 0.15},
    45016: {THRONE_TITLE: OUTRIDER, MARCH_SPEED: 0.1},
    45017: {THRONE_TITLE: HARVEST_LORD, FOOD_PRODUCTION: 0.15, WOOD_PRODUCTION: 0.15},
    45020: {THRONE_TITLE: CAPTAIN, TROOP_ATTACK: 0.05},
    45021: {THRONE_TITLE: WARDEN, TROOP_AND_TRAP_DEFENCE: 0.05},
    45022: {THRONE_TITLE: MASON, CONSTRUCTION_SPEED: 0.05},
    45023: {THRONE_TITLE: SCHOLAR, RESEARCH_SPEED: 0.05},
    45024: {THRONE_TITLE: SERGEANT, TRAINING_SPEED: 0.05},
    45025: {THRONE_TITLE: REEVE, GATHERING_SPEED: 0.08},
    45026: {THRONE_TITLE: HERALD, MARCH_SPEED: 0.05},
    45027: {THRONE_TITLE: GRANGER, FOOD_PRODUCTION: 0.08, WOOD_PRODUCTION: 0.08},
}

# Technologies of an alliance: the first two work always and grow with their level, the others for a day, or
# in their strong form for a week.
ALLIANCE = [(42082, 0, {FOOD_PRODUCTION: 0.01}, 0.01), (42083, 0, {TROOP_LOAD: 0.01}, 0.01)]
for place, bonus in enumerate((CONSTRUCTION_SPEED, RESEARCH_SPEED, TRAINING_SPEED, GATHERING_SPEED, HEALING_SPEED, MARCH_SIZE,
                               MARCH_SPEED, TROOP_AND_TRAP_HEALTH, TROOP_AND_TRAP_DEFENCE, TROOP_ATTACK, FORGING_SPEED)):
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
