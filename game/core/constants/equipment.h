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

// Its object ids, both ends included. Dragons wear what heroes carry as weapons.
constexpr int firstEquipmentOf(EquipCate kind)
{
    return kind == EquipCate::DragonEquip ? 1000000 : 1000000 + (int(kind) - int(EquipCate::Weapon)) * 100000;
}
constexpr int lastEquipmentOf(EquipCate kind)
{
    return firstEquipmentOf(kind) + 60000;
}
// The number by which the forge's tables know it.
constexpr int forgeTypeOf(EquipCate kind)
{
    return int(kind) - int(EquipCate::Weapon);
}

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
