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

// The army is on its way home.
constexpr bool isReturning(BattleQueue_Cate march)
{
    return march == BattleQueue_BackCity || march == BattleQueue_HelpBack || march == BattleQueue_MonsterBack;
}

// What a bookmark of the map stands for. One of free land bears this very number, which no player has.
enum class collectType {
    emptyType = -1,
    cityType = 1,
    resType = 2,
    monsterType = 3,
};

// Who holds a building of the throne.
enum class throneOccupyState {
    NPC = 0,
    Player = 1,
};

// The throne and what guards it.
enum Thorne : int {
    Throne = 30150,
    EastBarrack = 30151,
    WestBarrack = 30152,
    SouthBarrack = 30153,
    NorthBarrack = 30154,
    EastGuardian = 30912,
    WestGuardian = 30913,
    SouthGuardian = 30914,
    NorthGuardian = 30915,
};

// The kingdom in tiles: 0 to 699 both ways, the throne in the middle.
inline constexpr int MapMinX = 0, MapMinY = 0;
inline constexpr int MapMaxX = 700, MapMaxY = 700;
inline constexpr int ThroneZoneX = 18, ThroneZoneY = 18;
inline constexpr int ThroneMin = MapMaxX / 2 - ThroneZoneX / 2;
inline constexpr int ThroneMax = MapMaxX / 2 + ThroneZoneX / 2 - 1;
// The part of it that the screen shows.
inline constexpr int ScreenX = 20, ScreenY = 20;

// Rules of marches; times in seconds.
inline constexpr int Base_Move_Time = 10; // for one tile
inline constexpr int FirstMarchTime = 5;  // for any way, while a newcomer is led
inline constexpr int Max_Limit_distance = 3600;
inline constexpr int MaxMoveTime = Max_Limit_distance;
inline constexpr int HelpIntervalTime = 60;
inline constexpr int BusinessIntervalTime = 6 * 3600;
inline constexpr int SearchAgainTime = 30;
inline constexpr int BaseHelpSlot = 3, MaxHelpSlot = 6;
inline constexpr int Limit_City_lv = 6;    // who is smaller neither attacks cities nor is attacked
inline constexpr int GatherGoldRul = 1000; // load that a unit of gold takes
inline constexpr int InvestigateTec = 50000;
inline constexpr int RallyTimes[] = {300, 600, 900, 1800, 2700, 3600}; // that a rally may wait
inline constexpr int Limit_Help_lv = 5; // a smaller city takes no reinforcements
// Until the castle has this level, no monster is further away than this.
inline constexpr int NearMonsters_lv = 8, NearMonsterTime = 120;
