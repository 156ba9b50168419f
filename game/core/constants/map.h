#pragma once

// What stands on a tile of the map.
enum class MapBlockCate {
    Block_err = 0,
    InnerCityBlock = 1,
    SuburbsBlock = 2,
    Block_Ldle = 100,
    Block_Resources = 101,
    Block_Monster = 102,
    Block_City = 103,
    Block_NPCCity = 104,
    Block_BeStationed = 105,
    Block_ProtectBlock = 106,
    Block_Throne = 107,
    Block_ThroneBarracks = 108,
};
using enum MapBlockCate;

// What a march is under way for.
enum class BattleQueue_Cate {
    BattleQueue_Err = 0,
    BattleQueue_Battle = 1,
    BattleQueue_Help = 2,
    BattleQueue_BackCity = 3,
    BattleQueue_AllianceBattle = 4,
    BattleQueue_AllianceHelp = 5,
    BattleQueue_GatherResource = 6,
    BattleQueue_BeStationed = 7,
    BattleQueue_Business = 8,
    BattleQueue_HelpBack = 9,
    BattleQueue_MonsterBack = 10,
    BattleQueue_ThroneBattle = 11,
};
using enum BattleQueue_Cate;
