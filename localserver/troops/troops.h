#pragma once
#include "game/rules/troops/TroopItem.h"

class Player;

// A player's troops and traps, for those who send them out or fight them. Every change is told to the phone.
// Troops are first taken from the city; then they return or are lost. Some of the lost are only wounded: they
// lie in the hospital once they are home.

bool isTrap(std::int64_t troop);
// Those that are free, without the kinds of which there are none.
TroopCounts troopsAtHome(const Player &);
TroopCounts trapsOf(const Player &);
// Both, and who is on the march: they count for the player's power.
TroopCounts readyTroops(const Player &);
// 0 for a kind that is locked.
int troopLevel(const Player &, std::int64_t troop);
std::int64_t troopPower(const Player &, const TroopCounts &);
// The troops that all buildings of a kind train, heal, hold or let march at once.
std::int64_t capacityOf(const Player &, std::int64_t building);
// Those that neither a patient has nor a wounded man of an army that is still out.
std::int64_t freeBeds(const Player &);

// All or nothing; a count below 0 is refused. Taken troops still count for the player's power.
bool takeTroops(Player &, const TroopCounts &);
void returnTroops(Player &, const TroopCounts &);
void loseTroops(Player &, const TroopCounts &);
// Of those lost, into the hospitals. The battle has counted the beds, and a promised bed is kept.
void woundTroops(Player &, const TroopCounts &);
// Of those lost, back into the city: healed or alive again. Their power is none that the player hasn't had.
void regainTroops(Player &, const TroopCounts &);
// New ones, as from a training or a gift; their kind is unlocked by it.
void gainTroops(Player &, const TroopCounts &);

// Settles what those at home have eaten so far, by the bonuses that the player has now.
void feedTroops(Player &);

// With the armies outside, which eat too and count for the player's power.
void tellTroops(const Player &);
