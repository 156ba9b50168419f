"""What the shops sell: L_ShopManager names the shops, and each has a table of its goods.

"34=FOOD_5K@140" sells this thing for 140, and "34=3 FOOD_5K@140/5" three of them, five times at most to a player. 34 is
its number in the shop, by which the game knows it. Players see the goods in the order that stands here, so something new
may stand anywhere, with a number that nothing in its shop has.
"""
import re

from names import *
from objects import named

SPECIAL, RESOURCES, SPEED_UPS, WAR, TREASURE = 6, 7, 8, 9, 10
COLUMNS = ("Index", "Cond", "Result", "LimitCount", "oldCond", "DetailTab", "Order")
BLUEPRINTS = {0: 1, 1: 10, 2: 50, 3: 100, 4: 500, 5: 1000}  # how many, by their number


def goods(first, currency, shelves):
    """Their rows, from a text or one for each tab. `first` is the game's number for the shop's number 0."""
    shelves = shelves if isinstance(shelves, dict) else {0: shelves}
    free = 1 + max(map(int, re.findall(r"(\d+)=", " ".join(shelves.values()))), default=0)
    rows, known = [], {}
    for tab, text in shelves.items():
        for entry in filter(None, map(str.strip, text.split(","))):
            sale = re.fullmatch(r"(\d+)=(?:(\d+) )?(\w+)@(\d+)(?:/(\d+))?", entry)
            if not sale:
                raise ValueError(f'"{entry}" should read like 34=FOOD_5K@140 or 34=3 FOOD_5K@140/5')
            number, count, item, price, limit = sale.groups()
            if number in known:
                raise ValueError(f'"{entry}" has the number of {known[number]}; {free} is free')
            known[number] = item
            rows.append([first + int(number), {currency: int(price)}, named(f"{item}:{count or 1}"), int(limit or 0),
                         {currency: int(price)}, tab, None])
    return rows


def general():
    rows = goods(120000, GOLD, {
        SPECIAL: """0=VIP_1D@280, 1=VIP_7D@1400, 2=VIP_30D@4550, 3=VIP_EXP_100@175, 4=VIP_EXP_300@490, 5=VIP_EXP_800@1260,
            6=HERO_EXP_10K@700, 7=HERO_EXP_50K@2800, 8=HERO_EXP_200K@10500, 10=BOOK_OF_DEEDS@2450, 11=SECOND_THOUGHTS@3500,
            12=NEW_DAILY_QUESTS@350, 13=NEW_ALLIANCE_QUESTS@350, 15=GUIDING_STAR@1680, 27=PHOENIX_FEATHER@3500,
            28=WANDERING_STAR@700, 29=NAME_CARD@1050, 30=CITY_NAME_CARD@1050, 31=ALLIANCE_NAME_CARD@1050,
            33=BLASTING_POWDER@1750, 108=HORN@70""",
        SPEED_UPS: """67=SPEED_UP_8M@84, 16=SPEED_UP_15M@140, 17=SPEED_UP_1H@560, 18=SPEED_UP_8H@3500,
            19=SPEED_UP_1D@9100""",
        TREASURE: """20=SMALL_GEM_BOX@70, 21=GEM_BOX@490, 22=LARGE_GEM_BOX@5600, 23=WHITE_BUNDLE@70, 24=SMALL_TONGS@350,
            25=FINE_TONGS@1050, 26=MASTERS_TONGS@3500""",
        RESOURCES: """34=FOOD_5K@140, 35=FOOD_20K@525, 36=FOOD_50K@1260, 37=FOOD_100K@2450, 38=FOOD_250K@5600,
            39=FOOD_500K@10500, 40=WOOD_5K@140, 41=WOOD_20K@525, 42=WOOD_50K@1260, 43=WOOD_100K@2450, 44=WOOD_500K@10500,
            45=STONE_5K@140, 46=STONE_20K@525, 47=STONE_50K@1260, 48=STONE_100K@2450, 49=STONE_500K@10500, 50=ORE_5K@140,
            51=ORE_20K@525, 52=ORE_50K@1260, 53=ORE_100K@2450, 54=ORE_500K@10500, 55=SILVER_5K@140, 56=SILVER_20K@525,
            57=SILVER_100K@2450, 58=SILVER_500K@10500""",
        WAR: """59=LARGER_MARCH@2100, 60=GREAT_MARCH@3500, 61=STRAW_SOLDIERS@245, 62=FIELD_KITCHEN_1D@595,
            63=LIGHT_BOOTS@595, 64=WINGED_BOOTS@1050, 65=HOMEWARD_HORN@70, 66=BUILDER_1D@3416"""})
    for place, row in enumerate(rows, 2):
        row[-1] = place
    return rows


def boosts():
    return goods(122000, GOLD, {
        PEACE_SHIELD: "0=PEACE_2H@105, 1=PEACE_8H@700, 2=PEACE_1D@1400, 3=PEACE_3D@3500",
        TROOP_ATTACK_BOOST: "4=WAR_DRUMS_1D@1050, 5=WAR_DRUMS_2D@1680",
        TROOP_DEFENCE_BOOST: "6=IRON_WILL_1D@1050, 7=IRON_WILL_2D@1680",
        MARCH_SIZE: "8=LARGER_MARCH@2100, 9=GREAT_MARCH@3500",
        FOOD_LASTS_LONGER: """10=FIELD_KITCHEN_1D@595, 11=FIELD_KITCHEN_7D@2345, 12=MASTER_COOK_4D@2345,
            13=FIELD_KITCHEN_30D@9345""",
        HERO_EXP_BONUS: "14=BOOK_OF_DEEDS@2450",
        NO_SCOUTING: "15=FOG_1D@700, 16=FOG_7D@3500",
        FALSE_ARMY: "17=STRAW_SOLDIERS@245",
        GATHERING_SPEED: "18=HARVEST_SONG@700",
        HIDDEN_ARMY: "19=HIDDEN_CAMP@105",
        SECOND_BUILDER: "20=BUILDER_1D@3416"})


def offers(first, text):
    """After a loss, cheaper than every day: the full price is what the thing costs in the ordinary shops."""
    full = {thing: price for _, price, thing, *_ in general() + boosts()}
    rows = goods(first, GOLD, text)
    for row in rows:
        row[COLUMNS.index("oldCond")] = full[row[COLUMNS.index("Result")]]
    return rows


def alliance():
    normal, combat, treasures, general_, speed = 0, 1, 2, 3, 4
    shop = goods(121000, LOYALTY, {
        normal: """0=RICH_FIELDS_1D@5000, 1=BETTER_PICKS_1D@5000, 2=SHARP_SAWS_1D@5000, 3=DEEP_SHAFTS_1D@5000,
            4=MARKET_DAYS_1D@5000""",
        combat: """5=IRON_WILL_1D@12000, 6=STRAW_SOLDIERS@3000, 7=LARGER_MARCH@15000, 8=PEACE_8H@10000, 9=HOMEWARD_HORN@1000,
            10=WAR_DRUMS_1D@12000, 11=SMALL_GEM_BOX@4000""",
        treasures: """13=PHOENIX_FEATHER@50000, 14=HERO_EXP_2K@8000, 15=NEW_DAILY_QUESTS@10000, 16=VIP_EXP_300@10000,
            17=WANDERING_STAR@5000, 18=CITY_NAME_CARD@50000, 19=GUIDING_STAR@15000, 20=VIP_7D@25000, 21=SMALL_TONGS@5000,
            22=HARVEST_SONG@2000, 23=SECOND_THOUGHTS@50000, 24=ALLIANCE_NAME_CARD@50000, 25=NAME_CARD@50000,
            26=RICH_FIELDS_7D@30000, 27=BETTER_PICKS_7D@30000, 28=SHARP_SAWS_7D@30000, 29=DEEP_SHAFTS_7D@30000,
            30=MARKET_DAYS_7D@30000""",
        general_: """31=SPEED_UP_1M@1000, 32=SPEED_UP_15M@4000, 33=SPEED_UP_1H@10000, 34=SPEED_UP_3H@25000,
            35=BUILDER_1D@40000"""})
    # The fund buys what the alliance then has in stock, and has a tab for gems alone.
    prices, gems = {121005: 6000, 121010: 6000}, 121011
    fund = []
    for number, cost, _, _, _, tab, _ in shop:
        if tab != normal:
            price = {FUND: prices.get(number, cost[LOYALTY])}
            tab = treasures if number == gems else {combat: combat, treasures: general_, general_: speed}[tab]
            fund.append([number + 2995, price, f"{number}:1", 0, price, tab, None])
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


def blueprints(first, item, sizes=BLUEPRINTS):
    return goods(first, GOLD, ", ".join(f"{number}={units} {item}@{35 * units}" for number, units in sizes.items()))


def exchange(first, currency):
    return goods(first, currency, """0=FOOD_5K@1/4, 1=STONE_5K@1/4, 2=WOOD_5K@1/4, 3=ORE_5K@1/4, 4=SILVER_5K@1/4,
        5=FOOD_20K@3/1, 6=STONE_20K@3/1, 7=WOOD_20K@3/1, 8=ORE_20K@3/1, 9=SILVER_20K@3/1, 10=VIP_EXP_100@1/4,
        11=VIP_EXP_300@3/2, 12=VIP_1D@2/1, 13=HERO_EXP_10K@1/10, 14=HERO_EXP_50K@5/2, 15=BOOK_OF_DEEDS@3/1,
        16=SMALL_GEM_BOX@1/5, 17=GEM_BOX@2/5, 18=SPEED_UP_15M@1/4, 19=SPEED_UP_1H@4/1, 20=MILITIA@2/10,
        21=SLINGERS@2/10, 22=SCOUTS@2/10, 23=RAMS@2/10, 24=SWORDSMEN@3/5, 25=LONGBOWMEN@3/5, 26=LANCERS@3/5,
        27=CATAPULTS@3/5, 28=PRINCE@10/2, 29=210 GOLD@3/3""")


def shops():
    loyalty, fund = alliance()
    medals = [f"{4 * tier + kind}={MILITIA + 500 * tier + kind}@{price}/3"
              for tier, price in enumerate((3, 4, 5, 8)) for kind in range(4)]
    tokens = []
    for tier in range(4):
        for kind in range(4):
            tokens += goods(136100, WOODEN_TOKEN + kind, f"{4 * tier + kind}={MILITIA + 500 * tier + kind}@{5 * (tier + 1)}")
    return [
        (2500, "L_Shop", general()),
        (2505, "L_AllianceShop", loyalty),
        (2501, "L_BuffObjectShop", boosts()),
        (2503, "L_AllianceFundShop", fund),
        (2504, "L_CityLvShop", castleGifts()),
        (2515, "L_BuildPrisonShop", blueprints(126500, "PRISON_PLAN")),
        (2516, "L_BuildBattleHallShop", blueprints(126600, "WAR_HALL_PLAN")),
        (2517, "L_BuildTampleShop", blueprints(126700, "ALTAR_PLAN")),
        (2519, "L_GemGetMoreShop", goods(126900, GOLD, """0=SMALL_GEM_BOX@70, 1=GEM_BOX@490, 2=LARGE_GEM_BOX@5600,
            3=ROYAL_GEM_BOX@21000, 4=NOBLE_GEM_BOX@7000""")),
        (2520, "L_MaterialGetMoreShop", goods(127000, GOLD, """0=WHITE_BUNDLE@70, 1=GREEN_BUNDLE@245, 2=BLUE_BUNDLE@700,
            3=SMITHS_CHEST@1050, 4=PURPLE_BUNDLE@1400""")),
        (2521, "L_HeroGetExpShop", goods(127100, GOLD, """0=HERO_EXP_2K@140, 1=HERO_EXP_10K@700, 2=HERO_EXP_50K@2800,
            3=HERO_EXP_200K@10500""")),
        (2522, "L_VipGetExpShop", goods(127200, GOLD, "0=VIP_EXP_100@175, 1=VIP_EXP_300@525, 2=VIP_EXP_800@1260")),
        (2523, "L_VipActivityShop", goods(127250, GOLD, "0=VIP_1D@280, 1=VIP_7D@1400, 2=VIP_30D@4550")),
        (2524, "L_BattleSlotShop", blueprints(127300, "RALLY_BANNER", {**BLUEPRINTS, 6: 2000})),
        (2550, "L_GoblinShop", goods(126000, GOLD, """0=FOOD_100K@1225/15, 1=FOOD_500K@5250/10, 2=STONE_100K@1225/15,
            3=STONE_500K@5250/10, 4=SILVER_100K@1225/15, 5=SILVER_500K@5250/10, 6=WOOD_100K@1225/15, 7=WOOD_500K@5250/10,
            8=ORE_100K@1225/15, 9=ORE_500K@5250/10, 10=SPEED_UP_1H@280/5, 11=SPEED_UP_8H@1750/5, 12=PEACE_8H@350/3,
            13=MASTER_COOK_4D@1170/3, 14=WAR_DRUMS_2D@840/3, 15=IRON_WILL_2D@840/3, 16=GREAT_MARCH@1750/10,
            17=WINGED_BOOTS@525/10, 18=GUIDING_STAR@840/5, 19=VIP_EXP_800@630/3, 20=5 GEM_BOX@1100/3,
            21=LARGE_GEM_BOX@2800/3, 22=10 GREEN_BUNDLE@2275/20, 23=5 BLUE_BUNDLE@1750/30, 24=10 SMITHS_CHEST@5250/10""")),
        (2554, "L_PVPLostShop", offers(130000, """0=SPEED_UP_15M@105/20, 1=SPEED_UP_1H@525/10,
            2=FOOD_20K@490/20, 3=FOOD_100K@2240/10, 4=STONE_20K@490/10, 5=WOOD_20K@490/10,
            6=ORE_20K@490/10, 7=SILVER_20K@490/20, 8=IRON_WILL_2D@1400/1""")),
        (2555, "L_HeroDeathShop", offers(131000, """0=PHOENIX_FEATHER@2450/1, 1=HERO_EXP_50K@2100/20,
            2=HERO_EXP_10K@490/20, 3=BOOK_OF_DEEDS@2100/1""")),
        (2556, "L_TroopDeathShop", offers(132000, """0=FIELD_KITCHEN_1D@525/1, 1=HARVEST_SONG@595/1,
            2=FIELD_KITCHEN_7D@1995/1, 3=FOOD_20K@385/20, 4=FOOD_100K@1890/20""")),
        (2557, "L_ActivityExchangeShop", exchange(135001, MUTTON)),
        (2558, "L_ThroneShop", goods(136000, MEDAL, ", ".join(medals) + ", 16=EMIR@20/3")),
        (2559, "L_TroopTransformShop", tokens),
        (2560, "L_RamadanShop", exchange(137001, LANTERN)),
    ]


def tables():
    made = {"L_ShopManager": [("index", "csvname")]}
    for shop, name, rows in shops():
        made["L_ShopManager"].append((shop, name))
        made[name] = [COLUMNS] + rows
    return made
