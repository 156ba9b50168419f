#pragma once
#include "localserver/marches/armies.h"
#include <optional>
#include <vector>

using Rally = saved::Rally;

// Allies gather their armies in the leader's city and attack as one. A player leads one rally at a time. Each
// order answers with an ErrDefine code; its hero may be {}.

int openRally(Player &, ObjectId hero, const TroopCounts &, MapPoint target, std::int64_t wait);
int joinRally(Player &, std::int64_t rally, ObjectId hero, const TroopCounts &);

// The war hall, where they are joined, stands open to him.
bool mayRally(const Player &);

// All that wait or march, the oldest first. Kingdom::tileAt tells whom one is against, and
// world.timeInfo(rally.timeid()) how long it still waits or marches.
std::vector<Rally> allRallies(const World &);
bool isRalliedAgainst(const World &, MapPoint);
std::optional<Rally> rallyLedBy(const Player &);
// The leader's first; those that are still on their way to it MARCH.
std::vector<Army> armiesOf(const World &, const Rally &);
// The same as the player sees them: while he can join, without the residents who would make way for him.
std::vector<Army> armiesFor(const Player &, const Rally &);
// How many armies may gather for each rally of his, his own among them.
int rallySlots(const Player &leader);
// One more, in the rally that he leads and in all that he will.
void addSlot(Player &leader, const Rally &);
// Both sides see it as it is now; nobody, once it is over.
void tellOfRally(const World &, std::int64_t id);
