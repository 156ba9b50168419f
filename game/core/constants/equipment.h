#pragma once
#include "game/core/constants/qualities.h"
#include <cstdint>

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

// The white pieces of the first tier, by the names that players read: for commanders, stewards and guards.
inline constexpr int RecruitsSword = 1000000, RecruitsHammer = 1000001, RecruitsHalberd = 1000002;
inline constexpr int RecruitsHelmet = 1100000, RecruitsHeaddress = 1100001, RecruitsGreatHelm = 1100002;
inline constexpr int RecruitsCuirass = 1200000, RecruitsRobe = 1200001, RecruitsMail = 1200002;
inline constexpr int RecruitsBoots = 1300000, RecruitsShoes = 1300001, RecruitsGreaves = 1300002;
inline constexpr int RecruitsWarRing = 1400000, RecruitsSealRing = 1400001, RecruitsBand = 1400002;
inline constexpr int RecruitsTorque = 1400003, RecruitsNecklace = 1400004, RecruitsAmulet = 1400005;
// The swords of the other tiers.
inline constexpr int CopperSword = 1000003, SoldiersSword = 1000006, IronSword = 1000009,
                     KnightsSword = 1000012, BaronsSword = 1000015, SilverSword = 1000018,
                     GoldenSword = 1000021, StarlitSword = 1000024, DragonSword = 1000027,
                     SovereignsSword = 1000030;

// The white materials, a grade after the other: hide, cloth, metal, bone, wood and stone.
inline constexpr int RawHide = 70000, CoarseCloth = 70001, CopperBar = 70002, BoneSplinter = 70003,
                     PineWood = 70004, Flint = 70005;
inline constexpr int Leather = 70006, Linen = 70007, IronBar = 70008, Antler = 70009, OakWood = 70010,
                     Granite = 70011;
inline constexpr int HardLeather = 70012, Wool = 70013, SilverBar = 70014, Tusk = 70015, YewWood = 70016,
                     Marble = 70017;
inline constexpr int ScaledLeather = 70018, Silk = 70019, GoldBar = 70020, Ivory = 70021, Ebony = 70022,
                     Crystal = 70023;
inline constexpr int DragonHide = 70024, MoonSilk = 70025, MeteoricIron = 70026, DragonBone = 70027,
                     Heartwood = 70028, Sunstone = 70029;

// The same piece or material in another colour.
constexpr std::int64_t inColour(std::int64_t white, Colors colour)
{
    return white + (int(colour) - int(Colors::WHITE)) * (white < RecruitsSword ? 500 : 10000);
}

// Gems of level 1; those of the next six levels follow each.
inline constexpr int Ruby = 75011, Sapphire = 75021, Emerald = 75031, Garnet = 75041, Lapis = 75051,
                     Amethyst = 75061;
inline constexpr int Jasper = 75071, Citrine = 75081, Carnelian = 75091, Topaz = 75101, Peridot = 75111,
                     Malachite = 75121;
inline constexpr int Agate = 75131, Onyx = 75141, Opal = 75151;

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
    {RecruitsHelmet, RecruitsHeaddress, RecruitsGreatHelm},
    {RecruitsCuirass, RecruitsRobe, RecruitsMail},
    {RecruitsBoots, RecruitsShoes, RecruitsGreaves},
    {RecruitsSword, RecruitsHammer, RecruitsHalberd},
    {RecruitsWarRing, RecruitsSealRing, RecruitsBand},
    {RecruitsTorque, RecruitsNecklace, RecruitsAmulet},
};
