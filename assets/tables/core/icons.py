"""The pictures of ids whose picture isn't simply called by their number. assets/art/items.art draws those of goods."""
from buildings import ORDER as BUILDINGS
from equipment import QUALITY_FACTORS, gems, in_quality, pieces
from honors import pictures as honor_pictures
from names import *
from objects import GEM_BOXES, GIFTS, MATERIAL_BOXES, PACKAGES, SPEED_UPS, TITLES, short_amount, short_time
from task_pictures import pictures as task_pictures

PICTURES = {
    SILVER: "res_coin", GOLD: "gold", POWER: "icon_homepage_CE", FOOD: "res_grain", WOOD: "res_wood", STONE: "res_stone",
    ORE: "res_iron", SLAVE_COUNT: "res_captives", CHIP_COIN: "res_chips", LOYAL_POINT: "alliance_contribution",
    ALLIANCE_FUND: "alliance_integral", HERO_EXP: "item_experience", VIP_EXP: "item_vip", VIP_LV: "item_vip",
    SKILL_POINT: "item_skillpoint", CULTURE_LEVEL: "item_culture", Dust_COUNT: "item_dust", CARRIER_PIGEON: "item_pigeon",
    Red_Count: "item_packet", 2508: "icon_alliance", 2509: "alliance_member_1", 2510: "alliance_member_2",
    2511: "alliance_member_3", 2512: "alliance_member_4", BUILD_PRISON_SHOP_ITEM: "item_plan_prison",
    BUILD_BATTLE_HALL_SHOP_ITEM: "item_plan_warhall", BUILD_TAMPLE_SHOP_ITEM: "item_plan_altar",
    GEM_GET_MORE_SHOP_ITEM: "item_box_gems", MATERIAL_GET_MORE_SHOP_ITEM: "item_box_materials",
    HERO_GET_EXP_SHOP_ITEM: "item_experience", VIP_GET_EXP_SHOP_ITEM: "item_vip", VIP_ACTIVITY_SHOP_ITEM: "item_vip",
    BATTLE_SLOT_SHOP_ITEM: "item_rally",

    REGRET_PORTIAL: "item_second_thoughts", DAILY_PORTIAL: "item_quests", ALLIANCE_PORTIAL: "item_quests_alliance",
    RANDOM_PORTIAL: "item_star_wandering", SENIOR_PORTIAL: "item_star_guiding", PLAYER_CHANGE_NAME: "item_name_card",
    CITY_CHANGE_NAME: "item_name_city", AllianceNameCard: "item_name_alliance", SmallTongs: "item_tongs_small",
    FineTongs: "item_tongs_fine", MastersTongs: "item_tongs_master", RELIVE: "item_phoenix",
    FriendshipSeal: "item_friendship", AltarPlan: "item_plan_altar", PrisonPlan: "item_plan_prison",
    WarHallPlan: "item_plan_warhall", RallyBanner: "item_rally", BlastingPowder: "item_powder",
    TOWN_PORTIAL: "item_horn_home", HeroNameCard: "item_name_hero", NicknameCard: "item_name_prisoner", GIGOT: "item_mutton",
    HONOR_MEDAL: "item_medal_honour", CHAT_RADIO: "item_horn", RAMADAN_LIGHT: "item_lantern", WoodenToken: "item_token_wood",
    BronzeToken: "item_token_bronze", SilverToken: "item_token_silver", GoldenToken: "item_token_gold",

    Peace2H: "item_peace", Peace8H: "item_peace", Peace1D: "item_peace", Peace3D: "item_peace", WarDrums1D: "item_drums",
    WarDrums2D: "item_drums", IronWill1D: "item_shield", IronWill2D: "item_shield", LargerMarch: "item_march",
    GreatMarch: "item_march", FieldKitchen1D: "item_kitchen", FieldKitchen7D: "item_kitchen", MasterCook4D: "item_kitchen",
    FieldKitchen30D: "item_kitchen", BookOfDeeds: "item_deeds", Fog1D: "item_fog", Fog7D: "item_fog",
    StrawSoldiers: "item_straw", HarvestSong: "item_harvest", HiddenCamp: "item_camp", SecondBuilder: "item_builder",
    RichFields1D: "item_fields", RichFields7D: "item_fields", BetterPicks1D: "item_pick", BetterPicks7D: "item_pick",
    DeepShafts1D: "item_shaft", DeepShafts7D: "item_shaft", SharpSaws1D: "item_saw", SharpSaws7D: "item_saw",
    MarketDays1D: "item_market", MarketDays7D: "item_market", Vip1D: "item_vip_1d", Vip7D: "item_vip_7d",
    Vip30D: "item_vip_30d", LightBoots: "item_boots", WingedBoots: "item_boots_winged",
}
# Kinds of goods and quests, bonuses and titles: many share a picture.
SHARED = {
    "item_quests": (RIGHT_DAILY_TASK, RIGHT_ALLIANCE_TASK), "item_quests_alliance": (RIGHT_AUTO_DAILY_TASK,),
    "gift": (RIGHT_AUTO_ALLIANCE_TASK,), "Icon_activity_personal": (RIGHT_CONSTRUCT_SPEED_UP,),
    "item_pack_gold": (200, 201, 202, 203, 204, 205, GOLD_PACKAGE), "item_vip": (206,), "item_name_card": (NAME,),
    "icon_portrait": (ICON,), "icon_hero_equip": (HERO_LV, HERO_STATE, HERO), "icon_mail_fighting": (KILLS,),
    "icon_fuse_equip": (EQUIPMENT,), "icon_fuse_material": (MATERIAL,), "icon_fuse_gem": (GEM,),
    "Icon_bag_special": (ITEM, ACTIVITY_ITEM), "item_token_bronze": (ARM_MONEY,), "item_shield": (BUFF_ITEM,),
    "item_speed_long": (SPEED_UP_TIME, SEEP_UP_ITEM), "item_boots": (EXPEDITION_ITEM,),
    "icon_fragment_monster": (ARMY_PIECE,), "item_pack_food": (FOOD_PACKAGE,), "item_pack_wood": (WOOD_PACKAGE,),
    "item_pack_stone": (STONE_PACKAGE,), "item_pack_ore": (ORE_PACKAGE,), "item_pack_silver": (SLIVER_PACKAGE,),
    "item_box_materials": (ANOTHER_PACKAGE, CHEST), "item_gift": (ALLIANCE_GIFT_PACKAGE,),
    "item_pack_chips": (CASINO_TOKEN_PACKAGE,), "icon_HDhero_fragment": (HERO_PIECE,),
    "item_experience": (HeroExpAdd, GoldExpUp, HERO_EXPPOOL), "50001": (InfantryAttack,), "50002": (RangedAttack,),
    "50003": (CavalryAttack,), "50004": (SiegeAttack,),
    "boost_troops_attack": (TrapAttack, TroopAttack, TroopAttackBuff, RallyAttack, AtkAddition, CasAtkAddition),
    "boost_troops_defense": (InfantryDefense, RangedDefense, CavalryDefense, SiegeDefense, TroopAndTrapDefense, TrapDefense,
                             TroopDefenseBuff, EmbassyDefense, DefAddition, CasDefAddition),
    "status_heal": (TroopAndTrapHealth, TroopResurreRate, CureSeep, CureTroopsLimit, HpAddition),
    "icon_science_privates": (Infantry, Cavalry, Ranged, Siege, *range(3010, 3017)),
    "icon_plan_expedition": (TrainSpeed, TrainTroopsLimit, TrainAddition), "icon_plan_defense": (Trap, TrapBuildSpeed),
    "boost_add_building_list": (Construction, ExConstructQue, BuildAddition), "icon_plan_academy": (ResearchSpeed,),
    "icon_plan_blacksmith": (MergeEquipSpeed,),
    "boost_march_scale": (MarchSpeed, MarchAmountAdd, TradeMarchSpeed, ReEnemyTroopsNum, PopuAddition),
    "Icon_resource": (TroopLoad, LoadAddition), "boost_collect_speed": (Gathering, GoldGathering, CollectAddition),
    "boost_loss_reduce": (ReduceUpKeep,), "boost_food_produce_speed_up": (FoodProduction, FoodAddition),
    "boost_wood_produce_speed_up": (WoodProduction, WoodAddition),
    "boost_stone_produce_speed_up": (StoneProduction, StoneAddition),
    "boost_ore_produce_speed_up": (OreProduction, IronAddition),
    "boost_silver_produce_speed_up": (SliverProduction, SilverRob, RateLower, SilverAddition),
    "Icon_resource_volume": (FarmCapacity, WoodCapacity, StoneCapacity, IronOreCapacity, SliverCapacity),
    "icon_homepage_VIP": (VipActiveBuff,), "boost_peacemaker": (WarFreeBuff, NewPlayer),
    "boost_anti_reconnaissance": (StopInvestigateBuff,), "boost_scarecrow": (ShowMoreTroop,),
    "boost_rid_peacemaker": (Weaken, PVPLostShopBuff, HeroDeathShopBuff, TroopDeathShopBuff, HiddenArmy, ReEnemyTroopsATK,
                             ReEnemyTroopsDEF, ReEnemyTroopsHP, EnemyTroopsReVive),
    "icon_fragment_recruit": (ReHeroBeCapture, RecruitmentLower), "title_900": (ThroneWarTitleBuff,),
}
PLACES = {
    "30000_2": (CityOnMap,), "30151": range(WestBarrack, NorthBarrack + 1), "grove_1": (30200,),
    "field_gold": range(GoldVein, GoldVein + 3), "30700": range(EastGuardian, NorthGuardian + 1),
}
# Tiles with resources, by level: 1 to 6, then 7 to 16.
FIELDS = {field: (*range(low, low + 6), *range(high, high + 10)) for field, low, high in (
    ("silver", SilverVein, 30340), ("food", WildFields, 30350), ("wood", OldForest, 30360), ("stone", RockyHill, 30370),
    ("ore", OreField, 30380))}
PACKS = {FOOD: "food", WOOD: "wood", STONE: "stone", ORE: "ore", SILVER: "silver", GOLD: "gold", CHIP_COIN: "chips"}


def tables():
    icons = {**PICTURES, **task_pictures(), **honor_pictures()}
    for resource, packages in PACKAGES.items():
        picture = f"item_pack_{PACKS[resource]}" if resource in PACKS else PICTURES[resource]
        icons.update({item: f"{picture}_{short_amount(amount)}" for item, amount in packages.items()})
    icons.update({item: f"item_speed_{short_time(seconds)}" for item, seconds in SPEED_UPS.items()})
    icons.update({box: f"item_box_gems_{min(levels)}" for box, levels in GEM_BOXES.items()})
    icons.update({box: f"item_box_materials_{1 + (first - 70000) // 500}" for box, first in MATERIAL_BOXES.items()})
    icons.update({gift: f"item_gift_{gold}" for gift, gold in GIFTS.items()})
    for item, bonuses in TITLES.items():
        icons.update(dict.fromkeys((item, bonuses[ThroneWarTitleBuff]), f"title_{bonuses[ThroneWarTitleBuff]}"))
    icons.update({first + place: f"material_{place}" for first in (70000, 70500, 71000, 71500) for place in range(30)})
    icons.update({gem: f"gem_{kind}_{level}" for gem, kind, level in gems()})
    icons.update({in_quality(piece, quality): f"equip_{line}_{tier}"
                  for piece, line, tier in pieces() for quality in range(len(QUALITY_FACTORS))})
    icons.update({monster: monster for monster in (*range(Boar, Dragon + 1), FestivalMonster, WanderingMonster)})
    icons.update(dict.fromkeys(range(WanderingMonster + 1, WanderingMonster + 6), WanderingMonster))
    icons.update({133000 + 10 * rank + quality: f"chest_{quality}" for rank in range(1, 12) for quality in range(1, 5)})
    icons.update(dict.fromkeys(range(5500, 5514), "Icon_activity_personal"))
    for shared in (SHARED, PLACES):
        for picture, ids in shared.items():
            icons.update(dict.fromkeys(ids, picture))
    icons.update({tile: f"field_{field}" for field, tiles in FIELDS.items() for tile in tiles})
    icons.update({building: f"{building}_2" for building in BUILDINGS})
    icons.update({talent + level: talent + 1 for talent in range(150100, 153000, 100) for level in (2, 3)})
    return {"L_Icon": [("Index", "Icon")] + sorted(icons.items())}
