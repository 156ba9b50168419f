#pragma once

// The tutorials. Those of the main line, which every new player walks through, stand below 200; those that
// explain one feature above.
enum class newGuideID {
    op_NullCate = 0,
    op_Welcome = 1,
    op_BuildFarm = 2,
    op_GetRes = 3,
    op_CoinLottery = 4,
    op_GoldLottery = 5,
    op_HeroSYN = 6,
    op_Battle = 7,
    op_Produce = 8,
    op_World = 9,
    op_FMonster = 10,
    op_Chests = 11,
    op_FreeChests = 12,
    op_RecommendTask = 13,

    op_ExpPool = 201,
    op_Academy = 202,
    op_Bag = 203,
    op_Cemetery = 204,
    op_CityWall = 205,
    op_DebrisManage = 206,
    op_Embassy = 207,
    op_Equip = 208,
    op_Forge = 209,
    op_GoblinShop = 210,
    op_GoldOre = 211,
    op_HeroSkill = 212,
    op_Hieron = 213,
    op_Hores = 214,
    op_Hospital = 215,
    op_Inlay = 216,
    op_Mail = 217,
    op_MainBuild = 218,
    op_PalaceOfWar = 219,
    op_Prison = 220,
    op_Shooting = 221,
    op_Siege = 222,
    op_Task = 223,

    FirstLoad = 224, // no guide, but told like one: a newcomer has gathered something on the map
};
using enum newGuideID;
