#pragma once
#include "game/core/MapPoint.h"
#include <optional>
#include <vector>

struct ResourceRequest;

// An ally to whom the market can send resources.
struct TradePartner {
    std::int64_t playerID = 0;
    std::optional<MapPoint> point; // nothing until his city is known
    double moveTime = 0;           // seconds
};

struct MarketLogic {
    // Those who ask for something, then the others; each group with the nearest first. Cities that aren't
    // known are asked for.
    static std::vector<TradePartner> GetPartners();
    // While it stands.
    static const ResourceRequest *GetRequest(std::int64_t playerID);
};
