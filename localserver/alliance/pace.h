#pragma once
#include <cstdint>

class Player;

// How far the server's own people have come, in one measure for every ranking. Each of them lives the life of
// an ordinary player, who comes four times a day, but at his own pace: whatever such a player reaches in so
// many days, he reaches in as many of his.

// 1 is the ordinary player's.
double paceOf(const Player &resident);
// The days of that life that lie behind him.
double daysLived(const Player &resident);
// How much he is given to something, such as a feat or an event, from 0 to 1. It never changes.
double bentFor(const Player &resident, std::int64_t what);
