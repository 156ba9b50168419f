#pragma once
#include "localserver/marches/armies.h"
#include <map>
#include <vector>

// Armies that go to an ally: troops that guard his city, and merchants with resources. Each order answers
// with an ErrDefine code.

int reinforce(Player &, std::int64_t ally, const TroopCounts &);
// Those that the player has sent and those that he gets, on their way (MARCHES) or there (GUARDS). Their
// owner is the helper, their host who is helped.
std::vector<Army> reinforcementsOf(const Player &);
// Sends one home, whoever of the two wants it.
void withdraw(World &, const Army &);
// The allied troops that a player's embassy can host, and for how many of them it still has room. One that
// takes no further army can host those that it has.
std::int64_t embassySize(const Player &);
std::int64_t embassyRoom(const Player &);

// What leaves the city, by resource; the market's tax is taken from it.
int transport(Player &, std::int64_t ally, std::map<std::int64_t, std::int64_t>);
// The same for what doesn't come from his stores, whatever his market carries.
int sendMerchants(Player &, std::int64_t ally, const std::map<std::int64_t, std::int64_t> &);
