#pragma once
#include "game/core/ViewEvent.h"
#include "game/core/constants/map.h"
#include "game/rules/troops/Troop.h"
#include "proto/WorldMapPB.fwd.h"
#include <vector>

// One army in a building of the throne: a player's, or all of its guards.
struct Garrison {
    std::int64_t playerID = 0, armyID = 0; // 0 for the guards
    std::vector<Troop> troopDataList;
};

// Who stands in the throne, a barracks or a camp.
struct ThroneArmies {
    explicit ThroneArmies(const tutorial::ThroneDataPB &);

    int throneID = 0;
    throneOccupyState mType = throneOccupyState::Player; // NPC as long as guards are left
    std::vector<Garrison> troopListData;                 // the guards first; empty when nobody does
};
inline constexpr ViewEvent<ThroneArmies> event_throne_invest_success;
