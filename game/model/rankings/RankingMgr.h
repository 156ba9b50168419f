#pragma once
#include "game/core/Manager.h"
#include "game/core/constants/rankings.h"

// Who is the best at what.
class RankingMgr : public Manager
{
public:
    void Refresh() override {}

    // From the first to the last of these places, which count from 0.
    void ReqRankingList(RankingListType, int start = 0, int stop = 149);
    // A player's place in the hall of fame; 0 as long as nobody has looked at its list.
    int getHallOfFameRanking(std::int64_t /*playerID*/) const { return 0; }
};

RankingMgr &rankingMgr();
