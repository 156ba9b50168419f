"""What the shops sell: L_ShopManager names the shops, and each has a table of its goods.

"34=Food5K@140" sells this thing for 140, and "34=3 Food5K@140/5" three of them, five times at most to a player. 34 is
its number in the shop, by which the game knows it. Players see the goods in the order that stands here, so something new
may stand anywhere, with a number that nothing in its shop has. What the general shop sells, too, stands in the others
without a price, such as "0=GemBox": it costs the same there.
"""
import re

from names import *
from objects import named

SPECIAL, RESOURCES, SPEED_UPS, WAR, TREASURE = 6, 7, 8, 9, 10
COLUMNS = ("Index", "Cond", "Result", "LimitCount", "oldCond", "DetailTab", "Order")
BLUEPRINTS = {0: 1, 1: 10, 2: 50, 3: 100, 4: 500, 5: 1000}  # how many, by their number


def goods(first, currency, shelves, usual=()):
    """Their rows, from a text or one for each tab. `first` is the game's number for the shop's number 0. What has no price
    costs what it does in the `usual` rows."""
    prices = {thing: price for _, price, thing, *_ in usual}
    shelves = shelves if isinstance(shelves, dict) else {0: shelves}
    free = 1 + max(map(int, re.findall(r"(\d+)=", " ".join(shelves.values()))), default=0)
    rows, known = [], {}
    for tab, text in shelves.items():
        for entry in filter(None, map(str.strip, text.split(","))):
            sale = re.fullmatch(r"(\d+)=(?:(\d+) )?(\w+)(?:@(\d+))?(?:/(\d+))?", entry)
            if not sale:
                raise ValueError(f'"{entry}" should read like 34=Food5K@140 or 34=3 Food5K@140/5')
            number, count, item, price, limit = sale.groups()
            thing = named(f"{item}:{count or 1}")
            if not price and thing not in prices:
                raise ValueError(f'"{entry}" needs a price, as in 34=Food5K@140')
            if number in known:
                raise ValueError(f'"{entry}" has the number of {known[number]}; {free} is free')
            known[number] = item
            cost = {currency: int(price)} if price else prices[thing]
            rows.append([first + int(number), cost, thing, int(limit or 0), cost, tab, None])
    return rows


def general():
    rows = goods(120000, GOLD, {
        SPECIAL: """0=Vip1D@280, 1=Vip7D@1400, 2=Vip30D@4550, 3=VipExp100@175, 4=VipExp300@490, 5=VipExp800@1260,
            6=HeroExp10K@700, 7=HeroExp50K@2800, 8=HeroExp200K@10500, 10=BookOfDeeds@2450, 11=REGRET_PORTIAL@3500,
            12=DAILY_PORTIAL@350, 13=ALLIANCE_PORTIAL@350, 15=SENIOR_PORTIAL@1680, 27=RELIVE@3500,
            28=RANDOM_PORTIAL@700, 29=PLAYER_CHANGE_NAME@1050, 30=CITY_CHANGE_NAME@1050, 31=AllianceNameCard@1050,
            33=BlastingPowder@1750, 108=CHAT_RADIO@70""",
        SPEED_UPS: """67=SpeedUp8M@84, 16=SpeedUp15M@140, 17=SpeedUp1H@560, 18=SpeedUp8H@3500,
            19=SpeedUp1D@9100""",
        TREASURE: """20=SmallGemBox@70, 21=GemBox@490, 22=LargeGemBox@5600, 23=WhiteBundle@70, 24=SmallTongs@350,
            25=FineTongs@1050, 26=MastersTongs@3500""",
        RESOURCES: """34=Food5K@140, 35=Food20K@525, 36=Food50K@1260, 37=Food100K@2450, 38=Food250K@5600,
            39=Food500K@10500, 40=Wood5K@140, 41=Wood20K@525, 42=Wood50K@1260, 43=Wood100K@2450, 44=Wood500K@10500,
            45=Stone5K@140, 46=Stone20K@525, 47=Stone50K@1260, 48=Stone100K@2450, 49=Stone500K@10500, 50=Ore5K@140,
            51=Ore20K@525, 52=Ore50K@1260, 53=Ore100K@2450, 54=Ore500K@10500, 55=Silver5K@140, 56=Silver20K@525,
            57=Silver100K@2450, 58=Silver500K@10500""",
        WAR: """59=LargerMarch@2100, 60=GreatMarch@3500, 61=StrawSoldiers@245, 62=FieldKitchen1D@595,
            63=LightBoots@595, 64=WingedBoots@1050, 65=TOWN_PORTIAL@70, 66=SecondBuilder@3416"""})
    for place, row in enumerate(rows, 2):
        row[-1] = place
    return rows


def boosts():
    return goods(122000, GOLD, {
        WarFreeBuff: "0=Peace2H@105, 1=Peace8H@700, 2=Peace1D@1400, 3=Peace3D@3500",
        TroopAttackBuff: "4=WarDrums1D@1050, 5=WarDrums2D@1680",
        TroopDefenseBuff: "6=IronWill1D@1050, 7=IronWill2D@1680",
        MarchAmountAdd: "8=LargerMarch, 9=GreatMarch",
        ReduceUpKeep: """10=FieldKitchen1D, 11=FieldKitchen7D@2345, 12=MasterCook4D@2345,
            13=FieldKitchen30D@9345""",
        HeroExpAdd: "14=BookOfDeeds",
        StopInvestigateBuff: "15=Fog1D@700, 16=Fog7D@3500",
        ShowMoreTroop: "17=StrawSoldiers",
        Gathering: "18=HarvestSong@700",
        HiddenArmy: "19=HiddenCamp@105",
        ExConstructQue: "20=SecondBuilder"}, general())


def offers(first, text):
    """After a loss, cheaper than every day: the full price is what the thing costs in the ordinary shops."""
    full = {thing: price for _, price, thing, *_ in general() + boosts()}
    rows = goods(first, GOLD, text)
    for row in rows:
        row[COLUMNS.index("oldCond")] = full[row[COLUMNS.index("Result")]]
    return rows


def alliance():
    normal, combat, treasures, general_, speed = 0, 1, 2, 3, 4
    shop = goods(121000, LOYAL_POINT, {
        normal: """0=RichFields1D@5000, 1=BetterPicks1D@5000, 2=SharpSaws1D@5000, 3=DeepShafts1D@5000,
            4=MarketDays1D@5000""",
        combat: """5=IronWill1D@12000, 6=StrawSoldiers@3000, 7=LargerMarch@15000, 8=Peace8H@10000, 9=TOWN_PORTIAL@1000,
            10=WarDrums1D@12000, 11=SmallGemBox@4000""",
        treasures: """13=RELIVE@50000, 14=HeroExp2K@8000, 15=DAILY_PORTIAL@10000, 16=VipExp300@10000,
            17=RANDOM_PORTIAL@5000, 18=CITY_CHANGE_NAME@50000, 19=SENIOR_PORTIAL@15000, 20=Vip7D@25000, 21=SmallTongs@5000,
            22=HarvestSong@2000, 23=REGRET_PORTIAL@50000, 24=AllianceNameCard@50000, 25=PLAYER_CHANGE_NAME@50000,
            26=RichFields7D@30000, 27=BetterPicks7D@30000, 28=SharpSaws7D@30000, 29=DeepShafts7D@30000,
            30=MarketDays7D@30000""",
        general_: """31=SpeedUp1M@1000, 32=SpeedUp15M@4000, 33=SpeedUp1H@10000, 34=SpeedUp3H@25000,
            35=SecondBuilder@40000"""})
    # The fund buys what the alliance then has in stock, and has a tab for gems alone.
    prices, gems = {121005: 6000, 121010: 6000}, 121011
    fund = []
    for number, cost, _, _, _, tab, _ in shop:
        if tab != normal:
            price = {ALLIANCE_FUND: prices.get(number, cost[LOYAL_POINT])}
            tab = treasures if number == gems else {combat: combat, treasures: general_, general_: speed}[tab]
            fund.append([number + 2995, price, f"{number}:1", 0, price, tab, None])
    return shop, fund


def castleGifts():
    """A gift for each level of the castle: resources, then speed-ups, and now and then something rare."""
    rare = {10: "HeroExp50K:5", 20: "RoyalGemBox:1", 25: "HeroExp200K:10"}
    special = {1: "Food5K:1 Stone5K:1 Wood5K:1 Ore5K:1 Silver5K:1",
               2: "PrisonPlan:30 SpeedUp5M:10 RecruitsHammer:1 RecruitsRobe:1",
               19: "Food20K:19 SpeedUp1H:19 HeroExp50K:50 HeroExp50K:20",
               30: f"TravellersChest:100 HeroExp200K:40 PrinceFragment:10 {Emerald + 5}:1"}
    rows = []
    for level in range(1, 31):
        gift = special.get(level) or (
            f"{'Food20K' if level > 12 else 'Food5K'}:{max(1, level // 4)} "
            f"{'SpeedUp15M' if level < 15 else 'SpeedUp1H'}:{level} "
            f"{'HeroExp2K' if level < 10 else 'HeroExp10K'}:{level} {rare.get(level, f'Gold50:{level}')}")
        price = 10 + level if level > 1 else 10
        rows.append([124999 + level, {Build_Castle: level}, named(gift), 1, {GOLD: price}, 0, None])
    return rows


def blueprints(first, item, sizes=BLUEPRINTS):
    return goods(first, GOLD, ", ".join(f"{number}={units} {item}@{35 * units}" for number, units in sizes.items()))


def exchange(first, currency):
    return goods(first, currency, """0=Food5K@1/4, 1=Stone5K@1/4, 2=Wood5K@1/4, 3=Ore5K@1/4, 4=Silver5K@1/4,
        5=Food20K@3/1, 6=Stone20K@3/1, 7=Wood20K@3/1, 8=Ore20K@3/1, 9=Silver20K@3/1, 10=VipExp100@1/4,
        11=VipExp300@3/2, 12=Vip1D@2/1, 13=HeroExp10K@1/10, 14=HeroExp50K@5/2, 15=BookOfDeeds@3/1,
        16=SmallGemBox@1/5, 17=GemBox@2/5, 18=SpeedUp15M@1/4, 19=SpeedUp1H@4/1, 20=MilitiaFragment@2/10,
        21=SlingersFragment@2/10, 22=ScoutsFragment@2/10, 23=RamsFragment@2/10, 24=SwordsmenFragment@3/5,
        25=LongbowmenFragment@3/5, 26=LancersFragment@3/5, 27=CatapultsFragment@3/5, 28=PrinceFragment@10/2, 29=210 GOLD@3/3""")


def shops():
    loyalty, fund = alliance()
    medals = [f"{4 * tier + kind}={MilitiaFragment + 500 * tier + kind}@{price}/3"
              for tier, price in enumerate((3, 4, 5, 8)) for kind in range(4)]
    tokens = []
    for tier in range(4):
        for kind in range(4):
            sale = f"{4 * tier + kind}={MilitiaFragment + 500 * tier + kind}@{5 * (tier + 1)}"
            tokens += goods(136100, WoodenToken + kind, sale)
    return [
        (SHOP_ITEM, "L_Shop", general()),
        (ALLIANCE_LOYALTY_SHOP_ITEM, "L_AllianceShop", loyalty),
        (BUFF_SHOP_ITEM, "L_BuffObjectShop", boosts()),
        (ALLIANCE_FUND_SHOP_ITME, "L_AllianceFundShop", fund),
        (CITY_LV_REWARD_SHOP_ITEM, "L_CityLvShop", castleGifts()),
        (BUILD_PRISON_SHOP_ITEM, "L_BuildPrisonShop", blueprints(126500, "PrisonPlan")),
        (BUILD_BATTLE_HALL_SHOP_ITEM, "L_BuildBattleHallShop", blueprints(126600, "WarHallPlan")),
        (BUILD_TAMPLE_SHOP_ITEM, "L_BuildTampleShop", blueprints(126700, "AltarPlan")),
        (GEM_GET_MORE_SHOP_ITEM, "L_GemGetMoreShop", goods(126900, GOLD, """0=SmallGemBox, 1=GemBox, 2=LargeGemBox,
            3=RoyalGemBox@21000, 4=NobleGemBox@7000""", general())),
        (MATERIAL_GET_MORE_SHOP_ITEM, "L_MaterialGetMoreShop", goods(127000, GOLD, """0=WhiteBundle, 1=GreenBundle@245, 2=BlueBundle@700,
            3=SmithsChest@1050, 4=PurpleBundle@1400""", general())),
        (HERO_GET_EXP_SHOP_ITEM, "L_HeroGetExpShop", goods(127100, GOLD, """0=HeroExp2K@140, 1=HeroExp10K, 2=HeroExp50K,
            3=HeroExp200K""", general())),
        (VIP_GET_EXP_SHOP_ITEM, "L_VipGetExpShop", goods(127200, GOLD, "0=VipExp100, 1=VipExp300@525, 2=VipExp800", general())),
        (VIP_ACTIVITY_SHOP_ITEM, "L_VipActivityShop", goods(127250, GOLD, "0=Vip1D, 1=Vip7D, 2=Vip30D", general())),
        (BATTLE_SLOT_SHOP_ITEM, "L_BattleSlotShop", blueprints(127300, "RallyBanner", {**BLUEPRINTS, 6: 2000})),
        (GOBLIN_SHOP_ITEM, "L_GoblinShop", goods(126000, GOLD, """0=Food100K@1225/15, 1=Food500K@5250/10, 2=Stone100K@1225/15,
            3=Stone500K@5250/10, 4=Silver100K@1225/15, 5=Silver500K@5250/10, 6=Wood100K@1225/15, 7=Wood500K@5250/10,
            8=Ore100K@1225/15, 9=Ore500K@5250/10, 10=SpeedUp1H@280/5, 11=SpeedUp8H@1750/5, 12=Peace8H@350/3,
            13=MasterCook4D@1170/3, 14=WarDrums2D@840/3, 15=IronWill2D@840/3, 16=GreatMarch@1750/10,
            17=WingedBoots@525/10, 18=SENIOR_PORTIAL@840/5, 19=VipExp800@630/3, 20=5 GemBox@1100/3,
            21=LargeGemBox@2800/3, 22=10 GreenBundle@2275/20, 23=5 BlueBundle@1750/30, 24=10 SmithsChest@5250/10""")),
        (PVPLOST_SHOP_ITEM, "L_PVPLostShop", offers(130000, """0=SpeedUp15M@105/20, 1=SpeedUp1H@525/10,
            2=Food20K@490/20, 3=Food100K@2240/10, 4=Stone20K@490/10, 5=Wood20K@490/10,
            6=Ore20K@490/10, 7=Silver20K@490/20, 8=IronWill2D@1400/1""")),
        (HERO_DEATH_SHOP_ITEM, "L_HeroDeathShop", offers(131000, """0=RELIVE@2450/1, 1=HeroExp50K@2100/20,
            2=HeroExp10K@490/20, 3=BookOfDeeds@2100/1""")),
        (TROOP_DEATH_SHOP_ITEM, "L_TroopDeathShop", offers(132000, """0=FieldKitchen1D@525/1, 1=HarvestSong@595/1,
            2=FieldKitchen7D@1995/1, 3=Food20K@385/20, 4=Food100K@1890/20""")),
        (ACTIVITY_SHOP_ITEM, "L_ActivityExchangeShop", exchange(135001, GIGOT)),
        (THRONE_SHOP, "L_ThroneShop", goods(136000, HONOR_MEDAL, ", ".join(medals) + ", 16=EmirFragment@20/3")),
        (ARM_MONEY_SHOP, "L_TroopTransformShop", tokens),
        (FASTING_MONTH_SHOP, "L_RamadanShop", exchange(137001, RAMADAN_LIGHT)),
    ]


def tables():
    made = {"L_ShopManager": [("index", "csvname")]}
    for shop, name, rows in shops():
        made["L_ShopManager"].append((shop, name))
        made[name] = [COLUMNS] + rows
    return made
