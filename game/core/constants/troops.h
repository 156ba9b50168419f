#pragma once

enum class TroopType {
    Infantry = 270,
    Cavalry = 271,
    Ranged = 272,
    Siege = 273,
    Trap = 274,
};

// The troops, by the names that players read: a family a line, of footmen, archers, riders and an engine.
inline constexpr int Militia = 80000, Slingers = 80001, Scouts = 80002, Rams = 80003;
inline constexpr int Spearmen = 81000, Archers = 81001, LightRiders = 81002, CoveredRams = 81003;
inline constexpr int Swordsmen = 82000, Longbowmen = 82001, Lancers = 82002, Catapults = 82003;
inline constexpr int Guards = 83000, Crossbowmen = 83001, Knights = 83002, Ballistas = 83003;
inline constexpr int Axemen = 83004, FireArchers = 83005, CamelRiders = 83006, Trebuchets = 83007;
inline constexpr int ShieldBearers = 85000, Sharpshooters = 85001, HeavyCavalry = 85002, FireThrowers = 85003;
inline constexpr int Champions = 88000, MoonArchers = 88001, GriffinRiders = 88002, ThunderCannons = 88003;
inline constexpr int DragonGuards = 88010, SunArchers = 88011, DragonRiders = 88012, Colossi = 88013;
// The wall's traps.
inline constexpr int Caltrops = 86001, Pitfall = 86002, Stakes = 86003;
inline constexpr int RollingLogs = 86500, Boulders = 86501, Nets = 86502, BurningOil = 86503;
inline constexpr int ArrowWall = 87000, SpringSpears = 87001, FireMines = 87002;
inline constexpr int IronJaws = 87003, StormBolts = 87004;
// The fragment of each kind, which unlocks and strengthens it.
inline constexpr int MilitiaFragment = 55000, SlingersFragment = 55001, ScoutsFragment = 55002,
                     RamsFragment = 55003;
inline constexpr int SpearmenFragment = 55004, ArchersFragment = 55005, LightRidersFragment = 55006,
                     CoveredRamsFragment = 55007;
inline constexpr int SwordsmenFragment = 55500, LongbowmenFragment = 55501, LancersFragment = 55502,
                     CatapultsFragment = 55503;
inline constexpr int GuardsFragment = 55504, CrossbowmenFragment = 55505, KnightsFragment = 55506,
                     BallistasFragment = 55507;
inline constexpr int AxemenFragment = 56000, FireArchersFragment = 56001, CamelRidersFragment = 56002,
                     TrebuchetsFragment = 56003;
inline constexpr int ShieldBearersFragment = 56004, SharpshootersFragment = 56005,
                     HeavyCavalryFragment = 56006, FireThrowersFragment = 56007;
inline constexpr int ChampionsFragment = 56500, MoonArchersFragment = 56501, GriffinRidersFragment = 56502,
                     ThunderCannonsFragment = 56503;
inline constexpr int DragonGuardsFragment = 56504, SunArchersFragment = 56505, DragonRidersFragment = 56506,
                     ColossiFragment = 56507;

// The ranks whose names have a colour.
enum class ArmRankColor {
    ONE_RANK = 1,
    TWO_RANK = 2,
    THREE_RANK = 3,
    FOUR_RANK = 4,
};

// Objects whose ids follow each other, both ends included.
struct TroopRange {
    int BEGINID, ENDID;
    constexpr bool holds(int id) const { return id >= BEGINID && id <= ENDID; }
};

// The kinds of troops by rank, from the first to the fourth, and the fragments that unlock them.
inline constexpr TroopRange armRank[] = {
    {Militia, CoveredRams}, {Swordsmen, Ballistas}, {Axemen, FireThrowers}, {Champions, Colossi}};
inline constexpr TroopRange armFrameRank[] = {{55000, 55499}, {55500, 55999}, {56000, 56499}, {56500, 56515}};
inline constexpr TroopType armRankOrder[] = {TroopType::Infantry, TroopType::Cavalry, TroopType::Ranged,
                                             TroopType::Siege};
