/*
 * Passes the player's own realm to the catalogue's price rules, so that callers needn't name it.
 */
#pragma once
#include "game/model/player/ownRealm.h"
#include "game/rules/shops/Catalogue.h"

// The catalogue at today's prices.
struct ShopLT : Catalogue {
    static double todaysPrice(double gold) { return Catalogue::todaysPrice(ownRealm(), gold); }
    static PairList GetCond(int shop, int good) { return Catalogue::GetCond(ownRealm(), shop, good); }
};
