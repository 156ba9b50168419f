#pragma once
#include "game/core/ObjectCount.h"
#include "game/screens/events/points/PointEventPage.h"
#include "game/screens/rankings/rankingsPages.h"
#include "game/ui/widgets/TableRow.h"
#include <string>

// What one place, or a band of places such as "4-10", wins: a row for the lists of events and of the throne.
struct RankBand {
    std::string ranking;
    ObjectCounts rewardList;
};
TableRow rankBandRow(RankBand);

// What the best of an event win at its end.
class ActivityRankLayer : public PointEventPage
{
public:
    // The kind of ranking, and the event.
    explicit ActivityRankLayer(Ranking);
};
