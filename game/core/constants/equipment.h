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

inline constexpr int GemMaxLv = 7;
inline constexpr int GemSockets = 3;   // of a piece
inline constexpr int EquipSlots = 6;   // of a hero
inline constexpr int CombineCount = 4; // gems or materials that become one
inline constexpr int DustSlots = 10;   // in which dust becomes materials
inline constexpr int MaterialGrades = 5, MaterialsOfAGrade = 6;

// For each slot of a hero the first tier of what is recommended, for commanders, stewards and guards.
inline constexpr int recommEquip[EquipSlots][3] = {
    {1100000, 1100001, 1100002}, {1200000, 1200001, 1200002}, {1300000, 1300001, 1300002},
    {1000000, 1000001, 1000002}, {1400000, 1400001, 1400002}, {1400003, 1400004, 1400005},
};
