#include "game/screens/map/MapMarches.h"
#include "game/core/gViewEvent.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/screens/map/MapLayer.h"
#include "game/screens/map/MarchRoute.h"

MapMarches::MapMarches(const MapLayer &map)
{
    // The player's own are known wherever the map opens.
    for (const MarchRecord &march : worldMapMgr().GetCityBattleQueue())
        take(march, 0);
    gViewEvent().on(this, event_worldmap_data, [this](const WorldMapData &news) {
        for (const MapPoint point : news.pointList)
            updateArmyData(point);
        if (!news.pointList.empty())
            gViewEvent().dispatch(eveny_jiaochan_cityToMap);
    });
    for (const ViewEventEnum end : {event_march_stop, event_callback_army})
        gViewEvent().on(this, end, [this](const MarchStop &march) { stop(march.queueID); });
    gViewEvent().on(this, event_march_speedup,
                    [this](const MarchSpeedUp &faster) { take(faster.armyData, 0); });
    otherMgr().addModuleEventListener(this, [this](const PlayerChange &change) {
        for (const auto &[queue, route] : armyCacheData)
            if (route->march().armyInfo.playerID == change.PlayerID ||
                route->targetPlayerID() == change.PlayerID)
                route->refreshLayer();
    });
    everyFrame([this, &map](double) { show(map.seenPart()); });
}

MapMarches::~MapMarches() = default;

std::optional<Vec2> MapMarches::getArmyOnMapPosition(std::int64_t queueID) const
{
    const auto found = armyCacheData.find(queueID);
    return found == armyCacheData.end() ? std::nullopt : std::optional(found->second->armyPosition());
}

void MapMarches::updateArmyData(MapPoint point)
{
    const BlockPtr tile = worldMapMgr().GetPointData(point);
    if (!tile)
        return;
    for (const MarchRecord &march : tile->battleList)
        take(march, 0);
    for (const MarchRecord &march : tile->atkList)
        take(march, tile->playerID);
}

void MapMarches::take(const MarchRecord &march, std::int64_t targetPlayer)
{
    if (march.out == march.target || !march.out.isOnMap() || !march.target.isOnMap() ||
        march.timeInfo->remaining() <= 0)
        return;
    Ref<MarchRoute> &route = armyCacheData[march.queueID];
    if (route && !targetPlayer)
        targetPlayer = route->targetPlayerID();
    // One that was made faster begins anew where it is.
    constexpr std::int64_t Slack = 2; // seconds
    if (!route || std::abs(route->march().timeInfo->remaining() - march.timeInfo->remaining()) > Slack) {
        if (route)
            route->removeFromParent();
        route = make<MarchRoute>(march);
        addChild(route);
    }
    route->setTargetPlayerID(targetPlayer);
}

void MapMarches::stop(std::int64_t queueID)
{
    if (const auto ended = armyCacheData.extract(queueID))
        ended.mapped()->removeFromParent();
}

void MapMarches::show(const Rect &seen)
{
    for (auto next = armyCacheData.begin(); next != armyCacheData.end();) {
        const auto &[queue, route] = *next++;
        route->isOver() ? stop(queue) : route->show(seen);
    }
}
