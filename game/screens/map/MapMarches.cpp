/*
 * Keeps one route for each march queue and draws them anew each frame. Tiles and speed-up events
 * bring records to take(), which adds a route or begins it again; stop events and routes that have
 * run out of time go through stop(). The dash batch is shared: show() empties it, then the routes
 * fill it. lastSeen carries an army's place from its ended march to its next one.
 */
#include "game/screens/map/MapMarches.h"
#include "engine/base/find.h"
#include "game/core/gViewEvent.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/screens/map/MapCitiesLayer.h"
#include "game/screens/map/MapLayer.h"

MapMarches::MapMarches(const MapLayer &map, const MapCitiesLayer &cities)
    : layers{make<SpriteBatch>("dispatch_camel.png"), make<Node>(), make<Node>()}
{
    addChild(layers.dashes);
    addChild(layers.armies);
    addChild(layers.names);

    // The server doesn't tell again of those that are known when the map opens.
    for (const MapPoint point : worldMapMgr().GetUsedPoints())
        updateArmyData(point);
    gViewEvent().on(this, event_worldmap_data, [this](const WorldMapData &news) {
        for (const MapPoint point : news.pointList)
            updateArmyData(point);
        // Only after the whole batch, since take() looks up the starts here. A place kept longer
        // would set a later march off from where the army no longer is.
        lastSeen.clear();
        if (!news.pointList.empty())
            gViewEvent().dispatch(eveny_jiaochan_cityToMap);
    });
    for (const auto *end : {&event_march_stop, &event_callback_army})
        gViewEvent().on(this, *end, [this](const MarchStop &march) {
            // Must come before stop(), which drops the route that knows the place.
            if (const auto place = getArmyOnMapPosition(march.queueID))
                lastSeen[march.armyID] = place;
            stop(march.queueID);
        });
    gViewEvent().on(this, event_march_speedup,
                    [this](const MarchSpeedUp &faster) { take(faster.armyData, 0); });
    otherMgr().addModuleEventListener(this, [this](const PlayerChange &change) {
        for (auto &[queue, route] : armyCacheData)
            if (route.march().armyInfo.playerID == change.PlayerID ||
                route.targetPlayerID() == change.PlayerID)
                route.refreshLayer();
    });
    everyFrame([this, &map, &cities](double) {
        show(map.seenPart(), armyCacheData.empty() ? std::vector<Rect>() : cities.boxes());
    });
}

std::optional<Vec2> MapMarches::getArmyOnMapPosition(std::int64_t queueID) const
{
    const auto *found = findIn(armyCacheData, queueID);
    return found ? std::optional(found->armyPosition()) : std::nullopt;
}

void MapMarches::updateArmyData(MapPoint point)
{
    const BlockPtr tile = worldMapMgr().GetPointData(point);
    if (!tile)
        return;
    for (const MarchRecord &march : tile->battleList)
        take(march, 0);
    // These marches head for this tile, so its owner is passed on as their target. The 0 above
    // means unknown and leaves an owner already learned in place.
    for (const MarchRecord &march : tile->atkList)
        take(march, tile->playerID);
}

void MapMarches::take(const MarchRecord &march, std::int64_t targetPlayer)
{
    if (march.out == march.target || !march.out.isOnMap() || !march.target.isOnMap() ||
        march.timeInfo->remaining() <= 0)
        return;
    if (const auto *known = findIn(armyCacheData, march.queueID)) {
        if (!targetPlayer)
            targetPlayer = known->targetPlayerID();
        // One that was made faster, or goes elsewhere, begins anew where it is.
        constexpr std::int64_t Slack = 2; // seconds
        const MarchRecord &before = known->march();
        // With 100 seconds left on the known route, news of 98 changes nothing, while 97 differs
        // by 3 and replaces it.
        if (std::abs(before.timeInfo->remaining() - march.timeInfo->remaining()) > Slack ||
            before.armyInfo.playerID != march.armyInfo.playerID || before.out != march.out ||
            before.target != march.target)
            stop(march.queueID);
    }
    // A route that is still there keeps its clock and its army; only the owner of its goal is set.
    armyCacheData.try_emplace(march.queueID, march, valueIn(lastSeen, march.armyInfo.armyID))
        .first->second.setTargetPlayerID(targetPlayer);
}

void MapMarches::stop(std::int64_t queueID)
{
    // Army and label hang in the shared layers, so they are taken off before the route goes. An
    // unknown queue does nothing.
    if (const auto ended = armyCacheData.extract(queueID))
        ended.mapped().hideArmy();
}

void MapMarches::show(const Rect &seen, const std::vector<Rect> &standing)
{
    layers.dashes->copies.clear();
    for (auto next = armyCacheData.begin(); next != armyCacheData.end();) {
        // The iterator moves on first, because stop() erases the entry that it stood on.
        auto &[queue, route] = *next++;
        route.isOver() ? stop(queue) : route.show(seen, standing, layers);
    }
}
