"""The pictures of ids whose picture isn't simply called by their number. assets/art/items.art draws those of goods."""
from buildings import ORDER as BUILDINGS
from equipment import QUALITY_FACTORS, gems, in_quality, pieces
from honors import pictures as honor_pictures
from names import *
from objects import GEM_BOXES, GIFTS, MATERIAL_BOXES, PACKAGES, SPEED_UPS, TITLES, short_amount, short_time
from task_pictures import pictures as task_pictures

PICTURES = {
    SILVER: "res_coin", GOLD: "gold", 345: "icon_homepage_CE", FOOD: "res_grain", WOOD: "res_wood", STONE: "res_stone",
    ORE: "res_iron", SLAVES: "res_captives", CHIP_COIN: "res_chips", LOYALTY: "alliance_contribution",
    FUND: "alliance_integral", HERO_EXP: "item_experience", VIP_EXP: "item_vip", 356: "item_vip",
    SKILL_POINT: "item_skillpoint", 369: "item_culture", DUST: "item_dust", CARRIER_PIGEON: "item_pigeon",
    RED_PACKET: "item_packet", 2508: "icon_alliance", 2509: "alliance_member_1", 2510: "alliance_member_2",
    2511: "alliance_member_3", 2512: "alliance_member_4", 2515: "item_plan_prison", 2516: "item_plan_warhall",
    2517: "item_plan_altar", 2519: "item_box_gems", 2520: "item_box_materials", 2521: "item_experience",
    2522: "item_vip", 2523: "item_vip", 2524: "item_rally",

    SECOND_THOUGHTS: "item_second_thoughts", NEW_DAILY_QUESTS: "item_quests",
    NEW_ALLIANCE_QUESTS: "item_quests_alliance", WANDERING_STAR: "item_star_wandering",
    GUIDING_STAR: "item_star_guiding", NAME_CARD: "item_name_card", CITY_NAME_CARD: "item_name_city",
    ALLIANCE_NAME_CARD: "item_name_alliance", SMALL_TONGS: "item_tongs_small", FINE_TONGS: "item_tongs_fine",
    MASTERS_TONGS: "item_tongs_master", PHOENIX_FEATHER: "item_phoenix", FRIENDSHIP_SEAL: "item_friendship",
    ALTAR_PLAN: "item_plan_altar", PRISON_PLAN: "item_plan_prison", WAR_HALL_PLAN: "item_plan_warhall",
    RALLY_BANNER: "item_rally", BLASTING_POWDER: "item_powder", HOMEWARD_HORN: "item_horn_home",
    HERO_NAME_CARD: "item_name_hero", NICKNAME_CARD: "item_name_prisoner", MUTTON: "item_mutton",
    MEDAL: "item_medal_honour", HORN: "item_horn", LANTERN: "item_lantern", WOODEN_TOKEN: "item_token_wood",
    BRONZE_TOKEN: "item_token_bronze", SILVER_TOKEN: "item_token_silver", GOLDEN_TOKEN: "item_token_gold",

    PEACE_2H: "item_peace", PEACE_8H: "item_peace", PEACE_1D: "item_peace", PEACE_3D: "item_peace",
    WAR_DRUMS_1D: "item_drums", WAR_DRUMS_2D: "item_drums", IRON_WILL_1D: "item_shield", IRON_WILL_2D: "item_shield",
    LARGER_MARCH: "item_march", GREAT_MARCH: "item_march", FIELD_KITCHEN_1D: "item_kitchen",
    FIELD_KITCHEN_7D: "item_kitchen", MASTER_COOK_4D: "item_kitchen", FIELD_KITCHEN_30D: "item_kitchen",
    BOOK_OF_DEEDS: "item_deeds", FOG_1D: "item_fog", FOG_7D: "item_fog", STRAW_SOLDIERS: "item_straw",
    HARVEST_SONG: "item_harvest", HIDDEN_CAMP: "item_camp", BUILDER_1D: "item_builder", RICH_FIELDS_1D: "item_fields",
    RICH_FIELDS_7D: "item_fields", BETTER_PICKS_1D: "item_pick", BETTER_PICKS_7D: "item_pick",
    DEEP_SHAFTS_1D: "item_shaft", DEEP_SHAFTS_7D: "item_shaft", SHARP_SAWS_1D: "item_saw", SHARP_SAWS_7D: "item_saw",
    MARKET_DAYS_1D: "item_market", MARKET_DAYS_7D: "item_market", VIP_1D: "item_vip_1d", VIP_7D: "item_vip_7d",
    VIP_30D: "item_vip_30d", LIGHT_BOOTS: "item_boots", WINGED_BOOTS: "item_boots_winged",
}
# Kinds of goods and quests, bonuses and titles: many share a picture.
SHARED = {
    "item_quests": (100, 101), "item_quests_alliance": (102,), "gift": (103,), "Icon_activity_personal": (104,),
    "item_pack_gold": (200, 201, 202, 203, 204, 205, 2705), "item_vip": (206,),
    "item_name_card": (348,), "icon_portrait": (349,), "icon_hero_equip": (351, 352, 1000), "icon_mail_fighting": (365,),
    "icon_fuse_equip": (1001,), "icon_fuse_material": (1002,), "icon_fuse_gem": (1003,), "Icon_bag_special": (1004, 1006),
    "item_token_bronze": (1007,), "item_shield": (2604,), "item_speed_long": (459, 2605), "item_boots": (2619,),
    "icon_fragment_monster": (2623,), "item_pack_food": (2700,), "item_pack_wood": (2701,), "item_pack_stone": (2702,),
    "item_pack_ore": (2703,), "item_pack_silver": (2704,), "item_box_materials": (2706, 2710), "item_gift": (2707,),
    "item_pack_chips": (2708,), "icon_HDhero_fragment": (2709,), "item_experience": (427, 497, 9000001),

    "50001": (402,), "50002": (403,), "50003": (404,), "50004": (405,), "boost_troops_attack": (414, 432, 451, 463, 500, 503),
    "boost_troops_defense": (406, 407, 408, 409, 411, 413, 452, 465, 501, 504), "status_heal": (410, 433, 488, 489, 502),
    "icon_science_privates": (270, 271, 272, 273, *range(3010, 3017)), "icon_plan_expedition": (401, 487, 508), "icon_plan_defense": (274, 412), "boost_add_building_list": (415, 466, 509),
    "icon_plan_academy": (424,), "icon_plan_blacksmith": (462,), "boost_march_scale": (421, 426, 464, 484, 505),
    "Icon_resource": (420, 506), "boost_collect_speed": (422, 423, 507), "boost_loss_reduce": (431,),
    "boost_food_produce_speed_up": (417, 510), "boost_wood_produce_speed_up": (419, 511),
    "boost_stone_produce_speed_up": (416, 512), "boost_ore_produce_speed_up": (418, 513),
    "boost_silver_produce_speed_up": (425, 458, 495, 514), "Icon_resource_volume": (490, 491, 492, 493, 494),
    "icon_homepage_VIP": (450,), "boost_peacemaker": (455, 470), "boost_anti_reconnaissance": (456,),
    "boost_scarecrow": (457,), "boost_rid_peacemaker": (461, 467, 468, 469, 480, 481, 482, 483, 485),
    "icon_fragment_recruit": (486, 496), "title_900": (600,),
}
PLACES = {
    "30000_2": (30000,), "30151": range(30152, 30155), "grove_1": (30200,), "field_gold": range(30331, 30334),
    "30700": range(30912, 30916),
}
# Tiles with resources, by level: 1 to 6, then 7 to 16.
FIELDS = {field: (*range(low, low + 6), *range(high, high + 10)) for field, low, high in (
    ("silver", 30300, 30340), ("food", 30306, 30350), ("wood", 30312, 30360), ("stone", 30318, 30370), ("ore", 30324, 30380))}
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
        icons.update(dict.fromkeys((item, bonuses[THRONE_TITLE]), f"title_{bonuses[THRONE_TITLE]}"))
    icons.update({first + place: f"material_{place}" for first in (70000, 70500, 71000, 71500) for place in range(30)})
    icons.update({gem: f"gem_{kind}_{level}" for gem, kind, level in gems()})
    icons.update({in_quality(piece, quality): f"equip_{line}_{tier}"
                  for piece, line, tier in pieces() for quality in range(len(QUALITY_FACTORS))})
    icons.update({monster: monster for monster in (*range(30500, 30520), 30650, 30900)})
    icons.update(dict.fromkeys(range(30901, 30906), 30900))
    icons.update({133000 + 10 * rank + quality: f"chest_{quality}" for rank in range(1, 12) for quality in range(1, 5)})
    icons.update(dict.fromkeys(range(5500, 5514), "Icon_activity_personal"))
    for shared in (SHARED, PLACES):
        for picture, ids in shared.items():
            icons.update(dict.fromkeys(ids, picture))
    icons.update({tile: f"field_{field}" for field, tiles in FIELDS.items() for tile in tiles})
    icons.update({building: f"{building}_2" for building in BUILDINGS})
    icons.update({talent + level: talent + 1 for talent in range(150100, 153000, 100) for level in (2, 3)})
    return {"L_Icon": [("Index", "Icon")] + sorted(icons.items())}
