#pragma once
#include "localserver/rankings/rows.h"

// The race for the honour targets, and the hall of fame that its points lead to.

// The fastest first; their points are the seconds that it took them, negated.
Standings finishersOf(const World &, int honorID);
// Seconds since he founded his city.
std::int64_t gameTime(const Player &);
// The server's own people finish what is due by now.
void residentsRace(World &);

// The best first, each with his strongest hero.
Standings hallOfFame(World &);
// 0 for one without points.
int hallPlace(const Player &);
// After a finish: places, privileges and skins follow, and those who play hear of theirs.
void recountHall(World &);
