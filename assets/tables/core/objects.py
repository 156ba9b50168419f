"""The player's items: what using one needs and gives (L_Object), and the boosts (L_BuffObject)."""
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

# Boxes with one of several things: gems and materials of rising quality.
GEM_BOXES = {96000: {1: 1}, 96500: {2: 1}, 97000: {4: 1}, 97501: {4: 0.9, 5: 0.1}, 97500: {5: 1}}  # level: its chance
MATERIAL_BOXES = {96001: 70000, 96501: 70500, 97001: 71000, 97502: 71000, 97503: 71000, 97504: 71500}
SMITHS_CHEST = 97502  # holds two
GIFTS = {99000: 5, 99100: 10, 99200: 20, 99300: 50, 99400: 100}  # what each ally finds in a gift, in gold

# What the player needs to use something from the bag: any castle will do, or the page on which it is used opens.
PAGE = 5000
ANYBODY = {CASTLE: 1}
HEROES, QUESTS, CHAT, ALLIANCES, FORGE, JAIL = ({PAGE: page} for page in (1, 2, 3, 5, SMITHY, PRISON))
TOOLS = {102000: HEROES, 102001: QUESTS, 102002: QUESTS, 102003: ANYBODY, 102004: ANYBODY, 102005: ANYBODY,
         102007: ANYBODY, 102010: ALLIANCES, 102011: FORGE, 102012: FORGE, 102013: FORGE, 102015: HEROES,
         102016: None, 102017: None, 102018: None, 102019: None, 102020: None, 102021: None, 102025: None,
         102026: HEROES, 102027: JAIL, 74001: None, 74002: None, 74004: CHAT, 74005: None,
         372: None, 373: None, 74900: None, 74901: None, 74902: None, 74903: None}


def entry(key, value, rate=1):
    return f"{key}:{value}" if rate == 1 else f"{key}:{value}:{rate:.4g}"


def objects():
    rows = []
    for resource, packages in PACKAGES.items():
        rows += [(item, HEROES if resource == HERO_EXP else ANYBODY, entry(resource, amount)) for item, amount in packages.items()]
    rows += [(item, None, entry(459, seconds)) for item, seconds in SPEED_UPS.items()]
    for box, levels in GEM_BOXES.items():
        rows.append((box, ANYBODY, [entry(75000 + 10 * kind + level, 1, chance / 15)
                                    for level, chance in levels.items() for kind in range(1, 16)]))
    for box, first in MATERIAL_BOXES.items():
        rows.append((box, ANYBODY, [entry(first + place, 1 + (box == SMITHS_CHEST), 1 / 30) for place in range(30)]))
    rows += [(gift, ANYBODY, entry(GOLD, gold)) for gift, gold in GIFTS.items()]
    rows += [(tool, needs, None) for tool, needs in TOOLS.items()]
    rows += [(75000 + 10 * kind + level, None, None) for kind in range(1, 16) for level in range(1, 8)]
    return sorted(rows, key=lambda row: row[0])


BOOSTS = [
    # item, seconds, bonuses; the player needs a hero for all of them
    (42015, 2 * HOUR, {455: 1, 456: 1}),
    (42000, 8 * HOUR, {455: 1, 456: 1}),
    (42001, DAY, {455: 1, 456: 1}),
    (42002, 3 * DAY, {455: 1, 456: 1}),
    (45000, DAY, {451: 0.2}),
    (45001, 2 * DAY, {451: 0.2}),
    (42003, DAY, {452: 0.2}),
    (42004, 2 * DAY, {452: 0.2}),
    (41000, 4 * HOUR, {426: 0.25}),
    (41001, 4 * HOUR, {426: 0.5}),
    (41003, DAY, {431: 0.3}),
    (42005, 7 * DAY, {431: 0.3}),
    (42006, 4 * DAY, {431: 0.5}),
    (43004, 30 * DAY, {431: 0.3}),
    (44000, DAY, {427: 0.25}),
    (43000, DAY, {456: 1}),
    (43001, 7 * DAY, {456: 1}),
    (41002, DAY, {457: 1}),
    (41007, DAY, {422: 0.5}),
    (42016, HOUR, {480: 1}),
    (42013, DAY, {466: 1}),
    (42007, DAY, {417: 0.25}),
    (42008, DAY, {416: 0.25}),
    (42010, DAY, {418: 0.25}),
    (42009, DAY, {419: 0.25}),
    (42011, DAY, {425: 0.25}),
    (45002, 7 * DAY, {417: 0.25}),
    (45003, 7 * DAY, {416: 0.25}),
    (45005, 7 * DAY, {418: 0.25}),
    (45004, 7 * DAY, {419: 0.25}),
    (45006, 7 * DAY, {425: 0.25}),
    (41004, DAY, {450: 1}),
    (42012, 7 * DAY, {450: 1}),
    (44001, 30 * DAY, {450: 1}),
]

# March boosts work at once, on one march.
MARCHES = [(47400, 0, {421: 0.25}), (47600, 0, {421: 0.5})]

# The throne's titles, until the next war: what bonus 600 gives is the title itself.
TITLES = {
    45028: {600: 900, 432: 0.1, 411: 0.1, 415: 0.1, 424: 0.1, 401: 0.1},
    45010: {600: 901, 432: 0.1}, 45011: {600: 902, 411: 0.1}, 45012: {600: 903, 415: 0.1},
    45013: {600: 904, 424: 0.1}, 45014: {600: 905, 401: 0.1}, 45015: {600: 906, 422: 0.15},
    45016: {600: 907, 421: 0.1}, 45017: {600: 908, 417: 0.15, 419: 0.15},
    45020: {600: 909, 432: 0.05}, 45021: {600: 910, 411: 0.05}, 45022: {600: 911, 415: 0.05},
    45023: {600: 912, 424: 0.05}, 45024: {600: 913, 401: 0.05}, 45025: {600: 914, 422: 0.08},
    45026: {600: 915, 421: 0.05}, 45027: {600: 916, 417: 0.08, 419: 0.08},
}

# Technologies of an alliance: the first two work always and grow with their level, the others for a day, or
# in their strong form for a week.
ALLIANCE = [(42082, 0, {417: 0.01}, 0.01), (42083, 0, {420: 0.01}, 0.01)]
for place, bonus in enumerate((415, 424, 401, 422, 488, 426, 421, 410, 411, 432, 462)):
    ALLIANCE += [(42060 + place, DAY, {bonus: 0.02}, 0.01), (42071 + place, 7 * DAY, {bonus: 0.05}, 0.01)]


def tables():
    boosts = [(item, {351: 0}, seconds, result, 0) for item, seconds, result in BOOSTS]
    boosts += [(item, None, seconds, result, 0) for item, seconds, result in MARCHES]
    boosts += [(item, None, 7 * DAY, result, 0) for item, result in TITLES.items()]
    boosts += [(item, None, seconds, result, ratio) for item, seconds, result, ratio in ALLIANCE]
    return {
        "L_Object": [("Index", "Cond", "Result")] + objects(),
        "L_BuffObject": [("ObjID", "Cond", "NeedTime", "Result", "Ratio")] + sorted(boosts, key=lambda row: row[0]),
    }
