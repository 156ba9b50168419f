#pragma once
#include "game/core/constants/events.h"
#include "game/core/constants/rankings.h"
#include <cstdint>

// What an event is called and drawn as, by its kind and its class.
struct EventLook {
    const char *title, *icon, *description, *pointsTitle;
};
EventLook lookOf(soloType, std::int64_t id);
RankingListType rankingOf(soloType);
