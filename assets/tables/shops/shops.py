"""What the shops sell: L_ShopManager names the shops, and each has a table of its goods.

A line of goods is: first number, what is bought with, then "count item @ price" for each of them, the numbers
counting up; a gap is a dash. After a slash stand how often a player may buy it and, for offers, the full price.
"""
import re

from names import *
from objects import named

SPECIAL, RESOURCES, SPEED_UPS, WAR, TREASURE = 6, 7, 8, 9, 10
COLUMNS = ("Index", "Cond", "Result", "LimitCount", "oldCond", "DetailTab", "Order")
BLUEPRINTS = (1, 10, 50, 100, 500, 1000, 2000)


def goods(first, currency, text, tab=0):
    rows = []
    for number, entry in enumerate(text.split(","), first):
        entry = entry.strip()
        if entry == "-":
            continue
        sale = re.fullmatch(r"(?:(\d+) )?(\w+)@(\d+)(?:/(\d+)(?:<(\d+))?)?", entry)
        if not sale:
            raise ValueError(f'"{entry}" should read like FOOD_5K@140 or 3 FOOD_5K@140/1<200')
        count, item, price, limit, full = sale.groups()
        rows.append([number, {currency: int(price)}, named(f"{item}:{count or 1}"), int(limit or 0),
                     {currency: int(full or price)}, tab, None])
    return rows


def general():
    rows = goods(120000, GOLD, """VIP_1D@280, VIP_7D@1400, VIP_30D@4550, VIP_EXP_100@175, VIP_EXP_300@490,
        VIP_EXP_800@1260, HERO_EXP_10K@700, HERO_EXP_50K@2800, HERO_EXP_200K@10500, -, BOOK_OF_DEEDS@2450,
        SECOND_THOUGHTS@3500, NEW_DAILY_QUESTS@350, NEW_ALLIANCE_QUESTS@350, -, GUIDING_STAR@1680""", SPECIAL)
    rows += goods(120067, GOLD, "SPEED_UP_8M@84", SPEED_UPS)
    rows += goods(120016, GOLD, "SPEED_UP_15M@140, SPEED_UP_1H@560, SPEED_UP_8H@3500, SPEED_UP_1D@9100", SPEED_UPS)
    rows += goods(120020, GOLD, "SMALL_GEM_BOX@70, GEM_BOX@490, LARGE_GEM_BOX@5600, WHITE_BUNDLE@70", TREASURE)
    rows += goods(120024, GOLD, "SMALL_TONGS@350, FINE_TONGS@1050, MASTERS_TONGS@3500", TREASURE)
    rows += goods(120027, GOLD, """PHOENIX_FEATHER@3500, WANDERING_STAR@700, NAME_CARD@1050, CITY_NAME_CARD@1050,
        ALLIANCE_NAME_CARD@1050, -, BLASTING_POWDER@1750""", SPECIAL)
    rows += goods(120034, GOLD, """FOOD_5K@140, FOOD_20K@525, FOOD_50K@1260, FOOD_100K@2450, FOOD_250K@5600, FOOD_500K@10500,
        WOOD_5K@140, WOOD_20K@525, WOOD_50K@1260, WOOD_100K@2450, WOOD_500K@10500,
        STONE_5K@140, STONE_20K@525, STONE_50K@1260, STONE_100K@2450, STONE_500K@10500,
        ORE_5K@140, ORE_20K@525, ORE_50K@1260, ORE_100K@2450, ORE_500K@10500,
        SILVER_5K@140, SILVER_20K@525, SILVER_100K@2450, SILVER_500K@10500""", RESOURCES)
    rows += goods(120059, GOLD, """LARGER_MARCH@2100, GREAT_MARCH@3500, STRAW_SOLDIERS@245, FIELD_KITCHEN_1D@595,
        LIGHT_BOOTS@595, WINGED_BOOTS@1050, HOMEWARD_HORN@70, BUILDER_1D@3416""", WAR)
    rows += goods(120108, GOLD, "HORN@70", SPECIAL)
    for place, row in enumerate(rows, 2):
        row[-1] = place
    return rows


def boosts():
    rows, number = [], 122000
    for bonus, line in {PEACE_SHIELD: "PEACE_2H@105, PEACE_8H@700, PEACE_1D@1400, PEACE_3D@3500",
                        TROOP_ATTACK_BOOST: "WAR_DRUMS_1D@1050, WAR_DRUMS_2D@1680",
                        TROOP_DEFENCE_BOOST: "IRON_WILL_1D@1050, IRON_WILL_2D@1680",
                        MARCH_SIZE: "LARGER_MARCH@2100, GREAT_MARCH@3500",
                        FOOD_LASTS_LONGER: """FIELD_KITCHEN_1D@595, FIELD_KITCHEN_7D@2345, MASTER_COOK_4D@2345,
                            FIELD_KITCHEN_30D@9345""",
                        HERO_EXP_BONUS: "BOOK_OF_DEEDS@2450", NO_SCOUTING: "FOG_1D@700, FOG_7D@3500",
                        FALSE_ARMY: "STRAW_SOLDIERS@245", GATHERING_SPEED: "HARVEST_SONG@700",
                        HIDDEN_ARMY: "HIDDEN_CAMP@105", SECOND_BUILDER: "BUILDER_1D@3416"}.items():
        rows += goods(number, GOLD, line, bonus)
        number = rows[-1][0] + 1
    return rows


def alliance():
    normal, combat, treasures, general_, speed = 0, 1, 2, 3, 4
    shop = goods(121000, LOYALTY, """RICH_FIELDS_1D@5000, BETTER_PICKS_1D@5000, SHARP_SAWS_1D@5000,
        DEEP_SHAFTS_1D@5000, MARKET_DAYS_1D@5000""", normal)
    shop += goods(121005, LOYALTY, """IRON_WILL_1D@12000, STRAW_SOLDIERS@3000, LARGER_MARCH@15000, PEACE_8H@10000,
        HOMEWARD_HORN@1000, WAR_DRUMS_1D@12000, SMALL_GEM_BOX@4000""", combat)
    shop += goods(121013, LOYALTY, """PHOENIX_FEATHER@50000, HERO_EXP_2K@8000, NEW_DAILY_QUESTS@10000,
        VIP_EXP_300@10000, WANDERING_STAR@5000, CITY_NAME_CARD@50000, GUIDING_STAR@15000, VIP_7D@25000,
        SMALL_TONGS@5000, HARVEST_SONG@2000, SECOND_THOUGHTS@50000, ALLIANCE_NAME_CARD@50000, NAME_CARD@50000,
        RICH_FIELDS_7D@30000, BETTER_PICKS_7D@30000, SHARP_SAWS_7D@30000, DEEP_SHAFTS_7D@30000,
        MARKET_DAYS_7D@30000""", treasures)
    shop += goods(121031, LOYALTY, """SPEED_UP_1M@1000, SPEED_UP_15M@4000, SPEED_UP_1H@10000, SPEED_UP_3H@25000,
        BUILDER_1D@40000""", general_)
    # The fund buys what the alliance then has in stock.
    prices = {121005: 6000, 121010: 6000}
    fund = []
    for row in shop:
        if row[0] < 121005:
            continue
        number = row[0] + 2995
        price = prices.get(row[0], row[1][LOYALTY])
        tab = combat if number <= 124005 else treasures if number == 124006 else general_ if number <= 124025 else speed
        fund.append([number, {FUND: price}, f"{row[0]}:1", 0, {FUND: price}, tab, None])
    return shop, fund


def castleGifts():
    """A gift for each level of the castle: resources, then speed-ups, and now and then something rare."""
    rare = {10: "HERO_EXP_50K:5", 20: "ROYAL_GEM_BOX:1", 25: "HERO_EXP_200K:10"}
    special = {1: "FOOD_5K:1 STONE_5K:1 WOOD_5K:1 ORE_5K:1 SILVER_5K:1",
               2: "PRISON_PLAN:30 SPEED_UP_5M:10 1000001:1 1200001:1",  # with a recruit's hammer and robe
               19: "FOOD_20K:19 SPEED_UP_1H:19 HERO_EXP_50K:50 HERO_EXP_50K:20",
               30: "TRAVELLERS_CHEST:100 HERO_EXP_200K:40 PRINCE:10 75036:1"}  # and an emerald
    rows = []
    for level in range(1, 31):
        gift = special.get(level) or (
            f"{'FOOD_20K' if level > 12 else 'FOOD_5K'}:{max(1, level // 4)} "
            f"{'SPEED_UP_15M' if level < 15 else 'SPEED_UP_1H'}:{level} "
            f"{'HERO_EXP_2K' if level < 10 else 'HERO_EXP_10K'}:{level} {rare.get(level, f'GOLD_50:{level}')}")
        price = 10 + level if level > 1 else 10
        rows.append([124999 + level, {CASTLE: level}, named(gift), 1, {GOLD: price}, 0, None])
    return rows


def blueprints(first, item, count):
    return goods(first, GOLD, ", ".join(f"{units} {item}@{35 * units}" for units in BLUEPRINTS[:count]))


def exchange(first, currency):
    return goods(first, currency, """FOOD_5K@1/4, STONE_5K@1/4, WOOD_5K@1/4, ORE_5K@1/4, SILVER_5K@1/4, FOOD_20K@3/1,
        STONE_20K@3/1, WOOD_20K@3/1, ORE_20K@3/1, SILVER_20K@3/1, VIP_EXP_100@1/4, VIP_EXP_300@3/2, VIP_1D@2/1,
        HERO_EXP_10K@1/10, HERO_EXP_50K@5/2, BOOK_OF_DEEDS@3/1, SMALL_GEM_BOX@1/5, GEM_BOX@2/5, SPEED_UP_15M@1/4,
        SPEED_UP_1H@4/1, MILITIA@2/10, SLINGERS@2/10, SCOUTS@2/10, RAMS@2/10, SWORDSMEN@3/5, LONGBOWMEN@3/5,
        LANCERS@3/5, CATAPULTS@3/5, PRINCE@10/2, 210 GOLD@3/3""")


def shops():
    loyalty, fund = alliance()
    medals = [f"{MILITIA + 500 * tier + kind}@{price}/3" for tier, price in enumerate((3, 4, 5, 8)) for kind in range(4)]
    tokens = []
    for tier in range(4):
        for kind in range(4):
            tokens += goods(136100 + 4 * tier + kind, WOODEN_TOKEN + kind, f"{MILITIA + 500 * tier + kind}@{5 * (tier + 1)}")
    return [
        (2500, "L_Shop", general()),
        (2505, "L_AllianceShop", loyalty),
        (2501, "L_BuffObjectShop", boosts()),
        (2503, "L_AllianceFundShop", fund),
        (2504, "L_CityLvShop", castleGifts()),
        (2515, "L_BuildPrisonShop", blueprints(126500, "PRISON_PLAN", 6)),
        (2516, "L_BuildBattleHallShop", blueprints(126600, "WAR_HALL_PLAN", 6)),
        (2517, "L_BuildTampleShop", blueprints(126700, "ALTAR_PLAN", 6)),
        (2519, "L_GemGetMoreShop", goods(126900, GOLD, """SMALL_GEM_BOX@70, GEM_BOX@490, LARGE_GEM_BOX@5600,
            ROYAL_GEM_BOX@21000, NOBLE_GEM_BOX@7000""")),
        (2520, "L_MaterialGetMoreShop", goods(127000, GOLD, """WHITE_BUNDLE@70, GREEN_BUNDLE@245, BLUE_BUNDLE@700,
            SMITHS_CHEST@1050, PURPLE_BUNDLE@1400""")),
        (2521, "L_HeroGetExpShop", goods(127100, GOLD, """HERO_EXP_2K@140, HERO_EXP_10K@700, HERO_EXP_50K@2800,
            HERO_EXP_200K@10500""")),
        (2522, "L_VipGetExpShop", goods(127200, GOLD, "VIP_EXP_100@175, VIP_EXP_300@525, VIP_EXP_800@1260")),
        (2523, "L_VipActivityShop", goods(127250, GOLD, "VIP_1D@280, VIP_7D@1400, VIP_30D@4550")),
        (2524, "L_BattleSlotShop", blueprints(127300, "RALLY_BANNER", 7)),
        (2550, "L_GoblinShop", goods(126000, GOLD, """FOOD_100K@1225/15, FOOD_500K@5250/10, STONE_100K@1225/15,
            STONE_500K@5250/10, SILVER_100K@1225/15, SILVER_500K@5250/10, WOOD_100K@1225/15, WOOD_500K@5250/10,
            ORE_100K@1225/15, ORE_500K@5250/10, SPEED_UP_1H@280/5, SPEED_UP_8H@1750/5, PEACE_8H@350/3,
            MASTER_COOK_4D@1170/3, WAR_DRUMS_2D@840/3, IRON_WILL_2D@840/3, GREAT_MARCH@1750/10, WINGED_BOOTS@525/10,
            GUIDING_STAR@840/5, VIP_EXP_800@630/3, 5 GEM_BOX@1100/3, LARGE_GEM_BOX@2800/3, 10 GREEN_BUNDLE@2275/20,
            5 BLUE_BUNDLE@1750/30, 10 SMITHS_CHEST@5250/10""")),
        (2554, "L_PVPLostShop", goods(130000, GOLD, """SPEED_UP_15M@105/20<140, SPEED_UP_1H@525/10<560,
            FOOD_20K@490/20<525, FOOD_100K@2240/10<2450, STONE_20K@490/10<525, WOOD_20K@490/10<525, ORE_20K@490/10<525,
            SILVER_20K@490/20<525, IRON_WILL_2D@1400/1<1680""")),
        (2555, "L_HeroDeathShop", goods(131000, GOLD, """PHOENIX_FEATHER@2450/1<3500, HERO_EXP_50K@2100/20<3150,
            HERO_EXP_10K@490/20<700, BOOK_OF_DEEDS@2100/1<2450""")),
        (2556, "L_TroopDeathShop", goods(132000, GOLD, """FIELD_KITCHEN_1D@525/1<595, HARVEST_SONG@595/1<700,
            FIELD_KITCHEN_7D@1995/1<2345, FOOD_20K@385/20<525, FOOD_100K@1890/20<2450""")),
        (2557, "L_ActivityExchangeShop", exchange(135001, MUTTON)),
        (2558, "L_ThroneShop", goods(136000, MEDAL, ", ".join(medals) + ", EMIR@20/3")),
        (2559, "L_TroopTransformShop", tokens),
        (2560, "L_RamadanShop", exchange(137001, LANTERN)),
    ]


def tables():
    made = {"L_ShopManager": [("index", "csvname")]}
    for shop, name, rows in shops():
        made["L_ShopManager"].append((shop, name))
        made[name] = [COLUMNS] + rows
    return made
