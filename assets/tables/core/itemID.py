"""The one plan of all ids: which range belongs to what. The game refuses to start when two ranges overlap or
when a table uses an id outside its range. Looking for room for something new? Take it from a gap.

Each range is a category of objectCateID, its first and last id, and the colour of its quality, if it has one.
What has None in its place numbers things that are no objects; it stands here so that nobody uses it twice.
"""
from names import *
from objects import named

QUALITIES = (WHITE, GREEN, BLUE, PURPLE, ORANGE, RED)

PLAN = [
    # Heroes, by quality
    ("HERO", 10000, 10999, WHITE),
    ("HERO", 11000, 11999, GREEN),
    ("HERO", 12000, 12999, BLUE),
    ("HERO", 13000, 13999, PURPLE),
    ("HERO", 14000, 14999, ORANGE),
    ("HERO", 15000, 15999, RED),
    ("HERO", 18000, 18999, PURPLE),

    # Buildings, and the timers of everything that takes time
    ("BUILDING", 20000, 21999),
    ("TIME_BUILD", 22000, 22019),
    ("TIME_TECH_RESEARCH", 22020, 22039),
    ("TIME_DAILY_QUEST", 22040, 22240),
    ("TIME_ALLIANCE_QUEST", 22241, 22241),
    ("TIME_ONLINE_REWARD", 22242, 22642),
    ("TIME_TRAIN_TROOPS", 22643, 22653),
    ("TIME_TRAIN_TRAP", 22654, 22664),
    ("TIME_EQUIP_MERGE", 22665, 22675),
    ("TIME_TROOP_MARCH", 22676, 22686),
    ("TIME_SCOUT", 22687, 22697),
    ("TIME_GATHERING", 22698, 22708),
    ("TIME_REFRESH_DAILY_QUEST", 22709, 22709),
    ("TIME_REFRESH_ALLIANCE_QUEST", 22710, 22710),
    ("TIME_CURE_TROOPS", 22711, 22721),
    ("TIME_PRODUCE_RESOURCE", 22722, 22722),
    ("TIME_ALLIANCE_EVENT", 22723, 22743),
    ("TIME_SOLO_EVENT", 22744, 22764),
    ("TIME_BUFF", 22765, 23765),
    (None, 24000, 24999, "the adviser's to-do list"),

    # Tiles of the world map
    ("CITY", 30000, 30099),
    ("CAMP", 30100, 30199),
    ("EMPTY_BLOCK", 30200, 30299),
    ("RESOURCE_BLOCK", 30300, 30499),
    ("MONSTER_BLOCK", 30500, 30649),
    ("MONSTER_ACTIVITY_BLOCK", 30650, 30699),
    ("NPC_CITY", 30700, 30899),
    ("MONSTER_TIME_BLOCK", 30900, 30999),

    # Boosts and speed-ups
    ("BUFF_ITEM", 41000, 45999),
    ("SEEP_UP_ITEM", 46000, 47399),
    ("EXPEDITION_ITEM", 47400, 47999),

    # Technologies and hero skills
    ("ARMY_TECH", 50000, 50999),
    ("FORTIFICATION_TECH", 51000, 51999),
    ("ECONOMY_TECH", 52000, 52099),
    ("RESOURCE_TECH", 52100, 52999),
    ("HERO_TECH", 53000, 53999),
    ("ARMY_PIECE", 55000, 55499, WHITE),
    ("ARMY_PIECE", 55500, 55999, GREEN),
    ("ARMY_PIECE", 56000, 56499, BLUE),
    ("ARMY_PIECE", 56500, 56999, PURPLE),
    (None, 60000, 60999, "technologies of the alliance"),

    # Quests
    ("DAILY_TASK", 65000, 65499, WHITE),
    ("DAILY_TASK", 65500, 65999, GREEN),
    ("DAILY_TASK", 66000, 66499, BLUE),
    ("DAILY_TASK", 66500, 66999, PURPLE),
    ("ALLIANCE_TASK", 67000, 67499, WHITE),
    ("ALLIANCE_TASK", 67500, 67999, GREEN),
    ("ALLIANCE_TASK", 68000, 68499, BLUE),
    ("ALLIANCE_TASK", 68500, 68999, PURPLE),
    ("ONLINE_TASK", 69000, 69999),

    # What the forge needs
    ("MATERIAL", 70000, 70499, WHITE),
    ("MATERIAL", 70500, 70999, GREEN),
    ("MATERIAL", 71000, 71499, BLUE),
    ("MATERIAL", 71500, 71999, PURPLE),
    ("HERO_PIECE", 73000, 73299, GREEN),
    ("HERO_PIECE", 73300, 73599, BLUE),
    ("HERO_PIECE", 73600, 73999, PURPLE),
    ("ACTIVITY_ITEM", 74000, 74899),
    ("ARM_MONEY", 74900, 74999),
    ("GEM", 75000, 75999),

    # Packages
    ("FOOD_PACKAGE", 90000, 90999),
    ("WOOD_PACKAGE", 91000, 91999),
    ("STONE_PACKAGE", 92000, 92999),
    ("ORE_PACKAGE", 93000, 93999),
    ("SLIVER_PACKAGE", 94000, 94999),
    ("GOLD_PACKAGE", 95000, 95499),
    ("CASINO_TOKEN_PACKAGE", 95500, 95999),
    ("ANOTHER_PACKAGE", 96000, 97007),
    ("ITEM", 97008, 97499),  # experience of heroes and VIPs
    ("ANOTHER_PACKAGE", 97500, 97999),
    ("ITEM", 98000, 98999),
    ("ALLIANCE_GIFT_PACKAGE", 99000, 99999),

    ("ITEM", 100000, 109999),
    (None, 120000, 132999, "goods of the shops"),
    ("CHEST", 133000, 133999),
    (None, 135000, 139999, "goods of the exchanges"),
    (None, 140000, 141999, "skins"),
    (None, 150000, 152999, "talents of heroes"),
    ("EMPIRE_TASK", 600000, 699999),
    (None, 700000, 700999, "courses of the tutorial"),
    (None, 710000, 729999, "achievements and medals"),
    (None, 1460001, 1469999, "targets of the hall of honour"),
]

# Troops: the last digit tells infantry, archers, cavalry and siege engines apart.
PLAN += [
    ("ARMY", 80000, 81999, WHITE),
    ("ARMY", 82000, 83003, GREEN),
    ("ARMY", 83004, 85999, BLUE),
    ("ARMY", 88000, 88999, PURPLE),
]
PLAN += [
    ("TRAP_ARMY", 86000, 86499, WHITE),
    ("TRAP_ARMY", 86500, 86502, GREEN),
    ("TRAP_ARMY", 86503, 87001, BLUE),
    ("TRAP_ARMY", 87002, 87999, PURPLE),
]

# Equipment: a hundred thousand ids for each kind, in it ten thousand for each quality.
for kind in range(1000000, 1500000, 100000):
    PLAN += [("EQUIPMENT", kind + 10000 * rank, kind + 10000 * rank + 9999, colour)
             for rank, colour in enumerate(QUALITIES)]


def tables():
    rows = [(category, named(category), first, last, *(more or [None])) if category else (*more, None, first, last, None)
            for category, first, last, *more in PLAN]
    return {"itemID": [("Name", "Category", "BEGINID", "ENDID", "COLOR")] + sorted(rows, key=lambda row: row[2])}
