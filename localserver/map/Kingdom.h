#pragma once
#include "game/model/map/MapPoint.h"
#include "proto/NotityDataPB.pb.h"
#include "proto/WorldMapPB.pb.h"
#include <optional>

class World;

// A city of the kingdom whose ruler never logs in.
struct Settler {
    std::int64_t id = 0;
    MapPoint city;
    std::string name;
    int level = 1;

    tutorial::ObjectIDPB cityID() const;
    void addTo(tutorial::NotityPlayerListPB &, tutorial::NotityCityListPB &) const;
};

// The kingdom grows from its seed wherever somebody looks, always the same, and nothing of it is kept. The
// players' cities lie over it.
struct Kingdom {
    static tutorial::MapBlockRecord tileAt(const World &, MapPoint);
    // The tiles from one corner to the other, with the armies that march there now.
    static void area(const World &, MapPoint from, MapPoint to, tutorial::MapDataPB &into);

    // Where there is neither water nor the throne.
    static bool isLand(MapPoint city);
    // ... and nothing else on the four tiles.
    static bool isFree(const World &, MapPoint city);

    // Those whose cities stand there.
    static std::vector<Settler> settlers(const World &, MapPoint from, MapPoint to);
    static std::optional<Settler> settler(std::int64_t id);
};
