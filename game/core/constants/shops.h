#pragma once

// The tabs of the alliance's shop.
enum class AllianceDetailTabs {
    Normal_AS = 0,
    Combat_AS = 1,
    Treasures_AS = 2,
    General_AS = 3,
    SpeedUp_AS = 4,
    Resources_AS = 5,
};
using enum AllianceDetailTabs;

// The tabs of the shop and the bag.
enum class DetailTabs {
    Special_S = 6,
    ResChest_S = 7,
    SpeedUp_S = 8,
    War_S = 9,
    Treasure_S = 10,
};
using enum DetailTabs;

// What a VIP level brings.
enum class Vip_cate {
    DailyQuestsCount = 100,
    AllianceQuestCount = 101,
    DailyQuestAutoComplete = 102,
    AllianceQuestAutoComplete = 103,
    BuildingSpeedUp = 104,
    OneKeyGetResource = 105,
};
