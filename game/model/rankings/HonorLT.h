#pragma once
#include "game/core/tables/TableCell.h"

// The hall of fame.
struct HonorLT {
    // The honour, from 1 to 6, of a place in it; 0 for none.
    static int getHonorLevel(int /*ranking*/) { return 0; }
    // Bonuses of a place in it.
    static PairList getHonorFamebuffList(int /*ranking*/) { return {}; }
};
