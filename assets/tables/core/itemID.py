"""The one plan of all ids: which range belongs to what. The game refuses to start when two ranges overlap or
when a table uses an id outside its range. Looking for room for something new? Take it from a gap.

Each range is a category of objectCateID, its first and last id, and the colour of its quality, if it has one.
Ranges without a category number things that are no objects; they stand here so that nobody uses them twice.
"""
WHITE, GREEN, BLUE, PURPLE, ORANGE, RED, YELLOW, BLACK = range(210, 218)
QUALITIES = (WHITE, GREEN, BLUE, PURPLE, ORANGE, RED)

PLAN = [
    # Heroes, by quality
    ("HERO", 1000, 10000, 10999, WHITE),
    ("HERO", 1000, 11000, 11999, GREEN),
    ("HERO", 1000, 12000, 12999, BLUE),
    ("HERO", 1000, 13000, 13999, PURPLE),
    ("HERO", 1000, 14000, 14999, ORANGE),
    ("HERO", 1000, 15000, 15999, RED),
    ("HERO", 1000, 18000, 18999, PURPLE),

    # Buildings, and the timers of everything that takes time
    ("BUILDING", 2600, 20000, 21999),
    ("TIME_BUILD", 2800, 22000, 22019),
    ("TIME_TECH_RESEARCH", 2801, 22020, 22039),
    ("TIME_DAILY_QUEST", 2802, 22040, 22240),
    ("TIME_ALLIANCE_QUEST", 2803, 22241, 22241),
    ("TIME_ONLINE_REWARD", 2804, 22242, 22642),
    ("TIME_TRAIN_TROOPS", 2805, 22643, 22653),
    ("TIME_TRAIN_TRAP", 2806, 22654, 22664),
    ("TIME_EQUIP_MERGE", 2807, 22665, 22675),
    ("TIME_TROOP_MARCH", 2808, 22676, 22686),
    ("TIME_SCOUT", 2809, 22687, 22697),
    ("TIME_GATHERING", 2810, 22698, 22708),
    ("TIME_REFRESH_DAILY_QUEST", 2811, 22709, 22709),
    ("TIME_REFRESH_ALLIANCE_QUEST", 2812, 22710, 22710),
    ("TIME_CURE_TROOPS", 2813, 22711, 22721),
    ("TIME_PRODUCE_RESOURCE", 2814, 22722, 22722),
    ("TIME_ALLIANCE_EVENT", 2815, 22723, 22743),
    ("TIME_SOLO_EVENT", 2816, 22744, 22764),
    ("TIME_BUFF", 2817, 22765, 23765),
    ("the adviser's to-do list", None, 24000, 24999),

    # Tiles of the world map
    ("CITY", 2601, 30000, 30099),
    ("CAMP", 2614, 30100, 30199),
    ("EMPTY_BLOCK", 2618, 30200, 30299),
    ("RESOURCE_BLOCK", 2617, 30300, 30499),
    ("MONSTER_BLOCK", 2616, 30500, 30649),
    ("MONSTER_ACTIVITY_BLOCK", 2624, 30650, 30699),
    ("NPC_CITY", 2615, 30700, 30899),
    ("MONSTER_TIME_BLOCK", 2621, 30900, 30999),

    # Boosts and speed-ups
    ("BUFF_ITEM", 2604, 41000, 45999),
    ("SEEP_UP_ITEM", 2605, 46000, 47399),
    ("EXPEDITION_ITEM", 2619, 47400, 47999),

    # Technologies and hero skills
    ("ARMY_TECH", 2606, 50000, 50999),
    ("FORTIFICATION_TECH", 2607, 51000, 51999),
    ("ECONOMY_TECH", 2608, 52000, 52099),
    ("RESOURCE_TECH", 2626, 52100, 52999),
    ("HERO_TECH", 2609, 53000, 53999),
    ("ARMY_PIECE", 2623, 55000, 55499, WHITE),
    ("ARMY_PIECE", 2623, 55500, 55999, GREEN),
    ("ARMY_PIECE", 2623, 56000, 56499, BLUE),
    ("ARMY_PIECE", 2623, 56500, 56999, PURPLE),
    ("technologies of the alliance", None, 60000, 60999),

    # Quests
    ("DAILY_TASK", 2611, 65000, 65499, WHITE),
    ("DAILY_TASK", 2611, 65500, 65999, GREEN),
    ("DAILY_TASK", 2611, 66000, 66499, BLUE),
    ("DAILY_TASK", 2611, 66500, 66999, PURPLE),
    ("ALLIANCE_TASK", 2612, 67000, 67499, WHITE),
    ("ALLIANCE_TASK", 2612, 67500, 67999, GREEN),
    ("ALLIANCE_TASK", 2612, 68000, 68499, BLUE),
    ("ALLIANCE_TASK", 2612, 68500, 68999, PURPLE),
    ("ONLINE_TASK", 2613, 69000, 69999),

    # What the forge needs
    ("MATERIAL", 1002, 70000, 70499, WHITE),
    ("MATERIAL", 1002, 70500, 70999, GREEN),
    ("MATERIAL", 1002, 71000, 71499, BLUE),
    ("MATERIAL", 1002, 71500, 71999, PURPLE),
    ("HERO_PIECE", 2709, 73000, 73299, GREEN),
    ("HERO_PIECE", 2709, 73300, 73599, BLUE),
    ("HERO_PIECE", 2709, 73600, 73999, PURPLE),
    ("ACTIVITY_ITEM", 1006, 74000, 74899),
    ("ARM_MONEY", 1007, 74900, 74999),
    ("GEM", 1003, 75000, 75999),

    # Packages
    ("FOOD_PACKAGE", 2700, 90000, 90999),
    ("WOOD_PACKAGE", 2701, 91000, 91999),
    ("STONE_PACKAGE", 2702, 92000, 92999),
    ("ORE_PACKAGE", 2703, 93000, 93999),
    ("SLIVER_PACKAGE", 2704, 94000, 94999),
    ("GOLD_PACKAGE", 2705, 95000, 95499),
    ("CASINO_TOKEN_PACKAGE", 2708, 95500, 95999),
    ("ANOTHER_PACKAGE", 2706, 96000, 97007),
    ("ITEM", 1004, 97008, 97499),  # experience of heroes and VIPs
    ("ANOTHER_PACKAGE", 2706, 97500, 97999),
    ("ITEM", 1004, 98000, 98999),
    ("ALLIANCE_GIFT_PACKAGE", 2707, 99000, 99999),

    ("ITEM", 1004, 100000, 109999),
    ("goods of the shops", None, 120000, 132999),
    ("CHEST", 2710, 133000, 133999),
    ("goods of the exchanges", None, 135000, 139999),
    ("skins", None, 140000, 141999),
    ("talents of heroes", None, 150000, 152999),
    ("EMPIRE_TASK", 2610, 600000, 699999),
    ("courses of the tutorial", None, 700000, 700999),
    ("achievements and medals", None, 710000, 729999),
    ("targets of the hall of honour", None, 1460001, 1469999),
]

# Troops: the last digit tells infantry, archers, cavalry and siege engines apart.
PLAN += [
    ("ARMY", 2602, 80000, 81999, WHITE),
    ("ARMY", 2602, 82000, 83003, GREEN),
    ("ARMY", 2602, 83004, 85999, BLUE),
    ("ARMY", 2602, 88000, 88999, PURPLE),
]
PLAN += [
    ("TRAP_ARMY", 2603, 86000, 86499, WHITE),
    ("TRAP_ARMY", 2603, 86500, 86502, GREEN),
    ("TRAP_ARMY", 2603, 86503, 87001, BLUE),
    ("TRAP_ARMY", 2603, 87002, 87999, PURPLE),
]

# Equipment: a hundred thousand ids for each kind, in it ten thousand for each quality.
for kind in range(1000000, 1500000, 100000):
    PLAN += [("EQUIPMENT", 1001, kind + 10000 * rank, kind + 10000 * rank + 9999, colour)
             for rank, colour in enumerate(QUALITIES)]


def tables():
    rows = [(row + (None,))[:5] for row in PLAN]
    return {"itemID": [("Name", "Category", "BEGINID", "ENDID", "COLOR")] + sorted(rows, key=lambda row: row[2])}
