#pragma once
#include "game/core/MapPoint.h"
#include "localserver/marches/Battle.h"
#include "proto/NotityDataPB.pb.h"
#include "proto/WorldMapPB.pb.h"
#include <algorithm>
#include <cmath>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

class World;

// A city of the kingdom whose ruler never logs in.
struct Settler {
    std::int64_t id = 0;
    MapPoint city;
    std::string name;
    int level = 1;

    // He gives way to a player who has chosen his name, as residents do.
    std::string nameIn(const World &) const;

    // A share of those that he has.
    std::vector<Squad> troops(double share) const;
    std::int64_t power() const { return 1500 * level * level; }
    std::int64_t kills() const { return 90 * level; }
    // One of that power, somewhere.
    static Settler ofPower(std::int64_t power)
    {
        return {.level = std::clamp(int(std::sqrt(double(power) / 1500)), 1, 30)};
    }
    void addTo(const World &, tutorial::NotityPlayerListPB &, tutorial::NotityCityListPB &) const;
};

// The kingdom grows from its seed wherever somebody looks, always the same. Over it lie what has happened to
// its land, the players' cities and all armies.
struct Kingdom {
    static tutorial::MapBlockRecord tileAt(const World &, MapPoint);
    // The same, but of a city the tile that bears it.
    static tutorial::MapBlockRecord anchorAt(const World &, MapPoint);

    // Where there is neither water nor the throne.
    static bool isLand(MapPoint city);
    // ... and nothing else on the four tiles, but perhaps the city of the player who wants to go there.
    static bool isFree(const World &, MapPoint city, std::int64_t mover = 0);

    // Those whose cities stand there.
    static std::vector<Settler> settlers(const World &, MapPoint from, MapPoint to);
    static std::optional<Settler> settler(const World &, std::int64_t id);
    // A player or a settler. What a phone may ask of one, or do for him, holds for both.
    static bool isRuler(const World &, std::int64_t id);
    static int cityLevel(const World &, std::int64_t ruler);
};

// For many tiles at one moment: it looks once where the players and the armies are.
class Survey
{
public:
    explicit Survey(const World &);

    tutorial::MapBlockRecord tileAt(MapPoint) const;
    // On any of the four tiles of a city there. A settler gives way to a player.
    bool hasPlayerAt(MapPoint city) const;
    // As Kingdom::isFree.
    bool isFree(MapPoint city, std::int64_t mover = 0) const;

private:
    void layGround(tutorial::MapBlockRecord &) const;

    struct CityPart {
        std::int64_t ruler;
        int order;
    };
    const World &world;
    std::map<MapPoint, CityPart> cities;
    std::set<MapPoint> armies;
};
