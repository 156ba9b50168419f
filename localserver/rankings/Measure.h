#pragma once
#include "game/core/constants/rankings.h"
#include <cstdint>
#include <map>

class World;

// By the id of a player or of an alliance, whichever the ranking is about.
using Scores = std::map<std::int64_t, double>;

// What one ranking goes by. Any feature adds its own with Handlers::add.
struct Measure {
    RankingListType kind;
    Scores (*scores)(const World &);
};
