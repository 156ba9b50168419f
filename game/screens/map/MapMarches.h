#pragma once
#include "game/core/ViewEvent.h"
#include "game/screens/map/MarchRoute.h"
#include <map>
#include <optional>
#include <vector>

class MapCitiesLayer;
class MapLayer;

inline constexpr ViewEvent<> eveny_jiaochan_cityToMap; // the map shows what happens on it

// All armies of which the server has told, on their ways across the map.
class MapMarches : public Node
{
public:
    MapMarches(const MapLayer &, const MapCitiesLayer &);

    // Where the army is now, on the map's plane; nothing when it isn't on its way.
    std::optional<Vec2> getArmyOnMapPosition(std::int64_t queueID) const;

private:
    void updateArmyData(MapPoint);
    void take(const MarchRecord &, std::int64_t targetPlayer);
    void stop(std::int64_t queueID);
    void show(const Rect &seen, const std::vector<Rect> &standing);

    const MarchLayers layers;
    std::map<std::int64_t, MarchRoute> armyCacheData; // by queue
    // Where the armies were whose marches have just ended: the next one begins there.
    std::map<std::int64_t, std::optional<Vec2>> lastSeen;
};
