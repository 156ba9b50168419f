#pragma once
#include "game/core/constants/events.h"
#include "game/ui/UIViewController.h"

// What each milestone of a point event brings, and whether it was given.
class ActivityRewardLayer : public SimpleControllerBase
{
public:
    ActivityRewardLayer(soloType, std::int64_t id);
};
