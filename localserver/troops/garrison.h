#pragma once
#include "localserver/troops/troops.h"

// What the files of this folder share.

TroopCounts troopsIn(const Player &, TroopState);
// Adds to those in a state, or with -1 takes from them. Nobody is told.
void shift(Player &, TroopState, const TroopCounts &, int sign = 1);
bool holds(const Player &, TroopState, const TroopCounts &);
// Unlocks a kind or raises it, and tells the phone.
void setTroopLevel(Player &, std::int64_t troop, int level);

void beginTraining(Player &, std::int64_t troop, std::int64_t count, std::int64_t seconds,
                   PairList paid = {});
// The first family, and whatever the academy has found out by now.
void unlockResearchedTroops(Player &);
