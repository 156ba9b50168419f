#pragma once
#include "game/tables/TableCell.h"

// The hall of fame.
struct HonorLT {
    // Bonuses of a place in it.
    static PairList getHonorFamebuffList(int /*ranking*/) { return {}; }
};
