#pragma once

enum class TroopType {
    Infantry = 270,
    Cavalry = 271,
    Ranged = 272,
    Siege = 273,
    Trap = 274,
};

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
inline constexpr TroopRange armRank[] = {{80000, 81003}, {82000, 83003}, {83004, 85003}, {88000, 88013}};
inline constexpr TroopRange armFrameRank[] = {{55000, 55499}, {55500, 55999}, {56000, 56499}, {56500, 56515}};
inline constexpr TroopType armRankOrder[] = {TroopType::Infantry, TroopType::Cavalry, TroopType::Ranged,
                                             TroopType::Siege};
