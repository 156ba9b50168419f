#pragma once
#include "game/core/tables/TableCell.h"

class TableReader;

// Gold for money, and what comes with it.
struct RechargePack {
    int Id = 0, ROriginalAmount = 0; // dollars
    PairList ROther;                 // first a gift for the alliance, then red packets and pigeons
    std::string productID;

    // The store's price, or the dollars while it has named none.
    std::string priceStr() const;
    void read(TableReader &cell);
};

struct RechargeLT {
    // Those that are always on sale, the dearest first.
    static std::vector<RechargePack> GetStandardPacks();
};
