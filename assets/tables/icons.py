"""The pictures of ids whose picture isn't simply called by their number. assets/art/items.art draws those of goods."""
from objects import GEM_BOXES, GIFTS, MATERIAL_BOXES, PACKAGES, SPEED_UPS, TITLES

PICTURES = {
    341: "res_coin", 342: "gold", 345: "icon_homepage_CE", 357: "res_grain", 358: "res_wood", 359: "res_stone",
    360: "res_iron", 368: "res_captives", 366: "res_chips",
    362: "item_loyalty", 364: "item_fund", 350: "item_experience", 355: "item_vip", 356: "item_vip",
    363: "item_skillpoint", 369: "item_culture", 370: "item_dust", 372: "item_pigeon", 373: "item_packet",

    102000: "item_second_thoughts", 102001: "item_quests", 102002: "item_quests_alliance",
    102003: "item_star_wandering", 102004: "item_star_guiding", 102005: "item_name_card", 102007: "item_name_city",
    102010: "item_name_alliance", 102011: "item_tongs_small", 102012: "item_tongs_fine", 102013: "item_tongs_master",
    102015: "item_phoenix", 102016: "item_friendship", 102017: "item_plan_altar", 102018: "item_plan_prison",
    102019: "item_plan_warhall", 102020: "item_rally", 102021: "item_powder", 102025: "item_horn_home",
    102026: "item_name_hero", 102027: "item_name_prisoner",
    74001: "item_mutton", 74002: "item_medal_honour", 74004: "item_horn", 74005: "item_lantern",
    74900: "item_token_wood", 74901: "item_token_bronze", 74902: "item_token_silver", 74903: "item_token_gold",

    42015: "item_peace", 42000: "item_peace", 42001: "item_peace", 42002: "item_peace",
    45000: "item_drums", 45001: "item_drums", 42003: "item_shield", 42004: "item_shield",
    41000: "item_march", 41001: "item_march", 41003: "item_kitchen", 42005: "item_kitchen", 42006: "item_kitchen",
    43004: "item_kitchen", 44000: "item_deeds", 43000: "item_fog", 43001: "item_fog", 41002: "item_straw",
    41007: "item_harvest", 42016: "item_camp", 42013: "item_builder", 42007: "item_fields", 45002: "item_fields",
    42008: "item_pick", 45003: "item_pick", 42010: "item_shaft", 45005: "item_shaft", 42009: "item_saw",
    45004: "item_saw", 42011: "item_market", 45006: "item_market", 41004: "item_vip", 42012: "item_vip",
    44001: "item_vip", 47400: "item_boots", 47600: "item_boots_winged",
}
PACKS = {357: "food", 358: "wood", 359: "stone", 360: "ore", 341: "silver", 342: "gold", 366: "chips"}


def tables():
    icons = dict(PICTURES)
    for resource, packages in PACKAGES.items():
        picture = f"item_pack_{PACKS[resource]}" if resource in PACKS else PICTURES[resource]
        icons.update(dict.fromkeys(packages, picture))
    icons.update({item: "item_speed_short" if seconds < 3600 else "item_speed_long"
                  for item, seconds in SPEED_UPS.items()})
    icons.update(dict.fromkeys(GEM_BOXES, "item_box_gems"))
    icons.update(dict.fromkeys(MATERIAL_BOXES, "item_box_materials"))
    icons.update(dict.fromkeys(GIFTS, "item_gift"))
    icons.update({item: "item_title_king" if item == 45028 else "item_title_high" if item < 45020 else "item_title_low"
                  for item in TITLES})
    icons.update({first + place: f"material_{place}" for first in (70000, 70500, 71000, 71500) for place in range(30)})
    icons.update({75000 + 10 * kind + level: f"gem_{kind}" for kind in range(1, 16) for level in range(1, 8)})
    return {"L_Icon": [("Index", "Icon")] + sorted(icons.items())}
