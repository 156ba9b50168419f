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
