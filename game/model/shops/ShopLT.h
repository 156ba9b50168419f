#pragma once
#include "game/rules/shops/Catalogue.h"

// The catalogue at today's prices.
struct ShopLT : Catalogue {
    // An activity may make the general shop's goods cheaper or dearer.
    static double todaysPrice(double gold);
    static PairList GetCond(int shop, int good);
};
