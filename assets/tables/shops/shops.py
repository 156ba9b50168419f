"""What the shops sell: L_ShopManager names the shops, and each has a table of its goods.

A line of goods is: first number, what is bought with, then "item x count @ price" for each of them, the numbers
counting up; a gap is a dash. After a slash stand how often a player may buy it and, for offers, the full price.
"""
import re

from names import *

MUTTON, LANTERN = 74001, 74005
SPECIAL, RESOURCES, SPEED_UPS, WAR, TREASURE = 6, 7, 8, 9, 10
COLUMNS = ("Index", "Cond", "Result", "LimitCount", "oldCond", "DetailTab", "Order")
BLUEPRINTS = (1, 10, 50, 100, 500, 1000, 2000)


def goods(first, currency, text, tab=0):
    rows = []
    for number, entry in enumerate(text.split(","), first):
        entry = entry.strip()
        if entry == "-":
            continue
        if not re.fullmatch(r"\d+(x\d+)?@\d+(/\d+)?(<\d+)?", entry):
            raise ValueError(f'"{entry}" should read like 46005@140 or 46005x3@140/1<200')
        sale, _, offer = entry.partition("/")
        thing, price = sale.split("@")
        item, _, count = thing.partition("x")
        limit, _, full = offer.partition("<")
        rows.append([number, {currency: int(price)}, f"{int(item)}:{int(count or 1)}", int(limit or 0),
                     {currency: int(full or price)}, tab, None])
    return rows


def general():
    rows = goods(120000, GOLD, """41004@280, 42012@1400, 44001@4550, 97010@175, 97012@490, 98000@1260, 97009@700,
        98001@2800, 98002@10500, -, 44000@2450, 102000@3500, 102001@350, 102002@350, -, 102004@1680""", SPECIAL)
    rows += goods(120067, GOLD, "46002@84", SPEED_UPS)
    rows += goods(120016, GOLD, "46005@140, 46200@560, 46401@3500, 46403@9100", SPEED_UPS)
    rows += goods(120020, GOLD, "96000@70, 96500@490, 97000@5600, 96001@70", TREASURE)
    rows += goods(120024, GOLD, "102011@350, 102012@1050, 102013@3500", TREASURE)
    rows += goods(120027, GOLD, "102015@3500, 102003@700, 102005@1050, 102007@1050, 102010@1050, -, 102021@1750",
                  SPECIAL)
    rows += goods(120034, GOLD, """90003@140, 90002@525, 90005@1260, 90100@2450, 90102@5600, 90101@10500,
        91002@140, 91003@525, 91005@1260, 91100@2450, 91200@10500,
        92002@140, 92003@525, 92005@1260, 92101@2450, 92200@10500,
        93002@140, 93003@525, 93005@1260, 93100@2450, 93200@10500,
        94002@140, 94003@525, 94200@2450, 94201@10500""", RESOURCES)
    rows += goods(120059, GOLD, """41000@2100, 41001@3500, 41002@245, 41003@595, 47400@595, 47600@1050, 102025@70,
        42013@3416""", WAR)
    rows += goods(120108, GOLD, "74004@70", SPECIAL)
    for place, row in enumerate(rows, 2):
        row[-1] = place
    return rows


def boosts():
    rows, number = [], 122000
    for bonus, line in {455: "42015@105, 42000@700, 42001@1400, 42002@3500", 451: "45000@1050, 45001@1680",
                        452: "42003@1050, 42004@1680", 426: "41000@2100, 41001@3500",
                        431: "41003@595, 42005@2345, 42006@2345, 43004@9345", 427: "44000@2450",
                        456: "43000@700, 43001@3500", 457: "41002@245", 422: "41007@700", 480: "42016@105",
                        466: "42013@3416"}.items():
        rows += goods(number, GOLD, line, bonus)
        number = rows[-1][0] + 1
    return rows


def alliance():
    normal, combat, treasures, general_, speed = 0, 1, 2, 3, 4
    shop = goods(121000, LOYALTY, "42007@5000, 42008@5000, 42009@5000, 42010@5000, 42011@5000", normal)
    shop += goods(121005, LOYALTY, """42003@12000, 41002@3000, 41000@15000, 42000@10000, 102025@1000, 45000@12000,
        96000@4000""", combat)
    shop += goods(121013, LOYALTY, """102015@50000, 97008@8000, 102001@10000, 97012@10000, 102003@5000, 102007@50000,
        102004@15000, 42012@25000, 102011@5000, 41007@2000, 102000@50000, 102010@50000, 102005@50000, 45002@30000,
        45003@30000, 45004@30000, 45005@30000, 45006@30000""", treasures)
    shop += goods(121031, LOYALTY, "46000@1000, 46005@4000, 46200@10000, 46400@25000, 42013@40000", general_)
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
    rows = [[125000, {20000: 1}, ["90003:1", "92002:1", "91002:1", "93002:1", "94002:1"], 1, {GOLD: 10}, 0, None],
            [125001, {20000: 2}, ["102018:30", "46001:10", "1000001:1", "1200001:1"], 1, {GOLD: 12}, 0, None]]
    rare = {10: "98001:5", 20: "97500:1", 25: "98002:10"}
    special = {19: ["90002:19", "46200:19", "98001:50", "98001:20"], 30: ["97503:100", "98002:40", "73601:10", "75036:1"]}
    for level in range(3, 31):
        gift = [f"{90002 if level > 12 else 90003}:{max(1, level // 4)}", f"{46005 if level < 15 else 46200}:{level}",
                f"{97008 if level < 10 else 97009}:{level}", rare.get(level, f"95001:{level}")]
        rows.append([124999 + level, {20000: level}, special.get(level, gift), 1, {GOLD: 10 + level}, 0, None])
    return rows


def blueprints(first, item, count):
    return goods(first, GOLD, ", ".join(f"{item}x{units}@{35 * units}" for units in BLUEPRINTS[:count]))


def exchange(first, currency):
    return goods(first, currency, """90003@1/4, 92002@1/4, 91002@1/4, 93002@1/4, 94002@1/4, 90002@3/1, 92003@3/1,
        91003@3/1, 93003@3/1, 94003@3/1, 97010@1/4, 97012@3/2, 41004@2/1, 97009@1/10, 98001@5/2, 44000@3/1, 96000@1/5,
        96500@2/5, 46005@1/4, 46200@4/1, 55000@2/10, 55001@2/10, 55002@2/10, 55003@2/10, 55500@3/5, 55501@3/5,
        55502@3/5, 55503@3/5, 73601@10/2, 342x210@3/3""")


def shops():
    loyalty, fund = alliance()
    medals = [f"{55000 + 500 * tier + kind}@{price}/3" for tier, price in enumerate((3, 4, 5, 8)) for kind in range(4)]
    tokens = []
    for tier in range(4):
        for kind in range(4):
            tokens += goods(136100 + 4 * tier + kind, 74900 + kind, f"{55000 + 500 * tier + kind}@{5 * (tier + 1)}")
    return [
        (2500, "L_Shop", general()),
        (2505, "L_AllianceShop", loyalty),
        (2501, "L_BuffObjectShop", boosts()),
        (2503, "L_AllianceFundShop", fund),
        (2504, "L_CityLvShop", castleGifts()),
        (2515, "L_BuildPrisonShop", blueprints(126500, 102018, 6)),
        (2516, "L_BuildBattleHallShop", blueprints(126600, 102019, 6)),
        (2517, "L_BuildTampleShop", blueprints(126700, 102017, 6)),
        (2519, "L_GemGetMoreShop", goods(126900, GOLD, "96000@70, 96500@490, 97000@5600, 97500@21000, 97501@7000")),
        (2520, "L_MaterialGetMoreShop", goods(127000, GOLD, "96001@70, 96501@245, 97001@700, 97502@1050, 97504@1400")),
        (2521, "L_HeroGetExpShop", goods(127100, GOLD, "97008@140, 97009@700, 98001@2800, 98002@10500")),
        (2522, "L_VipGetExpShop", goods(127200, GOLD, "97010@175, 97012@525, 98000@1260")),
        (2523, "L_VipActivityShop", goods(127250, GOLD, "41004@280, 42012@1400, 44001@4550")),
        (2524, "L_BattleSlotShop", blueprints(127300, 102020, 7)),
        (2550, "L_GoblinShop", goods(126000, GOLD, """90100@1225/15, 90101@5250/10, 92101@1225/15, 92200@5250/10,
            94200@1225/15, 94201@5250/10, 91100@1225/15, 91200@5250/10, 93100@1225/15, 93200@5250/10, 46200@280/5,
            46401@1750/5, 42000@350/3, 42006@1170/3, 45001@840/3, 42004@840/3, 41001@1750/10, 47600@525/10, 102004@840/5,
            98000@630/3, 96500x5@1100/3, 97000@2800/3, 96501x10@2275/20, 97001x5@1750/30, 97502x10@5250/10""")),
        (2554, "L_PVPLostShop", goods(130000, GOLD, """46005@105/20<140, 46200@525/10<560, 90002@490/20<525,
            90100@2240/10<2450, 92003@490/10<525, 91003@490/10<525, 93003@490/10<525, 94003@490/20<525,
            42004@1400/1<1680""")),
        (2555, "L_HeroDeathShop", goods(131000, GOLD, """102015@2450/1<3500, 98001@2100/20<3150, 97009@490/20<700,
            44000@2100/1<2450""")),
        (2556, "L_TroopDeathShop", goods(132000, GOLD, """41003@525/1<595, 41007@595/1<700, 42005@1995/1<2345,
            90002@385/20<525, 90100@1890/20<2450""")),
        (2557, "L_ActivityExchangeShop", exchange(135001, MUTTON)),
        (2558, "L_ThroneShop", goods(136000, MEDAL, ", ".join(medals) + ", 73602@20/3")),
        (2559, "L_TroopTransformShop", tokens),
        (2560, "L_RamadanShop", exchange(137001, LANTERN)),
    ]


def tables():
    made = {"L_ShopManager": [("index", "csvname")]}
    for shop, name, rows in shops():
        made["L_ShopManager"].append((shop, name))
        made[name] = [COLUMNS] + rows
    return made
