#include "game/screens/map/MapMarches.h"
#include "game/core/gViewEvent.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/screens/map/MarchRoute.h"

MapMarches::MapMarches()
{
    gViewEvent().on(this, event_worldmap_data, [this](const WorldMapData &news) {
        std::erase_if(armyCacheData, [](const auto &entry) { return !entry.second->parent(); }); // arrived
        for (const MapPoint point : news.pointList)
            updateArmyData(point);
        if (!news.pointList.empty())
            gViewEvent().dispatch(eveny_jiaochan_cityToMap);
    });
    for (const ViewEventEnum end : {event_march_stop, event_callback_army})
        gViewEvent().on(this, end, [this](const MarchStop &march) { stop(march.queueID); });
    otherMgr().addModuleEventListener(this, [this](const PlayerChange &change) {
        for (const auto &[queue, route] : armyCacheData)
            if (route->march().armyInfo.playerID == change.PlayerID)
                route->refresh();
    });
}

std::optional<Vec2> MapMarches::getArmyOnMapPosition(std::int64_t queueID) const
{
    const auto found = armyCacheData.find(queueID);
    return found == armyCacheData.end() || !found->second->parent()
               ? std::nullopt
               : std::optional(found->second->armyPosition());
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
    // One that was made faster begins anew where it is.
    constexpr std::int64_t Slack = 2; // seconds
    const bool same =
        route && std::abs(route->march().timeInfo->remaining() - march.timeInfo->remaining()) <= Slack;
    if (!same) {
        if (route)
            route->removeFromParent();
        route = make<MarchRoute>(march);
        addChild(route);
    }
    if (targetPlayer)
        route->setTargetPlayerID(targetPlayer);
}

void MapMarches::stop(std::int64_t queueID)
{
    const auto found = armyCacheData.find(queueID);
    if (found == armyCacheData.end())
        return;
    found->second->removeFromParent();
    armyCacheData.erase(found);
}
