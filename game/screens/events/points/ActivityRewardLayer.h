#pragma once
#include "game/core/constants/events.h"
#include "game/screens/events/points/PointEventPage.h"

// What each milestone of a point event brings, and whether it was given.
class ActivityRewardLayer : public PointEventPage
{
public:
    ActivityRewardLayer(soloType, std::int64_t id);
};
