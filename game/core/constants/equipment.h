#pragma once

// The place that a piece of equipment takes on a hero.
enum class EquipCate {
    Weapon = 10011,
    Helmet = 10012,
    Armor = 10013,
    FootArmor = 10014,
    Accessory = 10015,
    DragonEquip = 10016,
};

// How a gem is taken out again.
enum class GemDown_Cate {
    DownCate_Err = 0,
    Down_Normal = 1,
    Down_Primary = 2,
    Down_Middle = 3,
    Down_High = 4,
};
using enum GemDown_Cate;

// What the window of a fragment explains.
enum class DebrisManageType {
    armDebris = 1,
    heroDebris = 2,
    recommEquip = 3,
};

// Where a fragment can be found.
enum class sourceType {
    chests = 1,
    material_box = 2,
    monster = 3,
    recruit = 4,
    alkan = 5,
};

inline constexpr int GemMaxLv = 10;
