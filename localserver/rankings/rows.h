#pragma once
#include "game/core/ObjectId.h"
#include "game/core/constants/rankings.h"
#include "proto/RankingListPB.fwd.h"
#include <map>
#include <vector>

class Player;
class World;

// How any ranking is told to a phone.

// Of a player or an alliance, whichever the ranking is about.
struct Standing {
    std::int64_t id = 0;
    double points = 0;
    ObjectId hero; // that is ranked, or stands for the player
};
using Standings = std::vector<Standing>;

// Highest first, equal ones as they came. Who has nothing, or is no more, has no place.
Standings ranked(const World &, RankingListType, Standings);

tutorial::RankingPB rankingRow(const Player &asker, RankingListType, const Standing &, int place);
// Fills a reply that begins as its request with the places asked for, and the asker's own.
void fillRanking(tutorial::RankingListPB &, const Player &asker, const Standings &inOrder);
