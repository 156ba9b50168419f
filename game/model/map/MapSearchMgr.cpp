#include "game/model/map/MapSearchMgr.h"
#include "engine/time/Scheduler.h"
#include "game/core/ErrHandle.h"
#include "game/core/ModuleMgr.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/gViewEvent.h"
#include "game/model/city/BuildLT.h"
#include "game/model/city/CityMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/player/OtherMgr.h"
#include "proto/WorldMapPB.pb.h"

namespace
{
// A higher watchtower sees more.
int searchCount()
{
    const CityItem *city = cityMgr().GetCurrentCityItem();
    const BuildingItem *tower = city ? city->GetHighestBuilding(Build_Cate::Build_Watchtower) : nullptr;
    return tower ? int(BuildLT::GetSearchNum(Build_Cate::Build_Watchtower, tower->Lv)) : 0;
}

void removeAt(std::vector<BlockPtr> &tiles, MapPoint point)
{
    std::erase_if(tiles, [&](const BlockPtr &tile) { return tile->point == point; });
}
}

MapSearchMgr &mapSearchMgr()
{
    return sharedMgr<MapSearchMgr>();
}

MapSearchMgr::MapSearchMgr()
{
    on(CMD_WORLD_MAP_MODULE, STC_REQUEST_NEARBY_MONSTER_BACK, &MapSearchMgr::monstersFound);
    on(CMD_WORLD_MAP_MODULE, STC_REQUEST_NEARBY_RESOURCE_BACK, &MapSearchMgr::resourcesFound);
    on(CMD_WORLD_MAP_MODULE, STC_REQUEST_NEARBY_CITY_BACK, &MapSearchMgr::citiesFound);
    // Other neighbours: the player may look again at once.
    cityMoves = gViewEvent().on(event_move_city, [this] { oldTime = 0; });
}

void MapSearchMgr::Refresh()
{
    for (Tiles *found : {&monsters, &resources, &cities})
        found->clear();
    oldTime = 0;
}

std::int64_t MapSearchMgr::waitingTime() const
{
    return std::max<std::int64_t>(0, oldTime + SearchAgainTime - scheduler().unixTime());
}

bool MapSearchMgr::ask(int action, MapPoint point, int what, bool first)
{
    if (!first && waitingTime() > 0)
        return false;
    if (!first)
        oldTime = scheduler().unixTime();
    tutorial::MapDataPB request;
    request.mutable_point()->set_x(point.x);
    request.mutable_point()->set_y(point.y);
    request.set_request(what);
    request.set_err(searchCount());
    send(CMD_WORLD_MAP_MODULE, action, request);
    return true;
}

bool MapSearchMgr::ReqMonsterData(MapPoint point, int level)
{
    return ask(CTS_REQUEST_NEARBY_MONSTER, point, level, false);
}

bool MapSearchMgr::ReqResourceData(MapPoint point, int resource, bool first)
{
    return ask(CTS_REQUEST_NEARBY_RESOURCE, point, resource, first);
}

bool MapSearchMgr::ReqCityData(MapPoint point, int level, bool first)
{
    return ask(CTS_REQUEST_NEARBY_CITY, point, level, first);
}

MapSearchMgr::Tiles MapSearchMgr::take(const tutorial::MapDataPB &reply) const
{
    screens().stopWaiting();
    Tiles tiles;
    if (reply.err() != Err_None)
        ErrHandle::Handle(reply.err());
    else
        for (const auto &record : reply.blockdata())
            tiles.push_back(std::make_shared<const BlockData>(record));
    return tiles;
}

void MapSearchMgr::monstersFound(const tutorial::MapDataPB &reply)
{
    monsters = take(reply);
    gViewEvent().dispatch(event_Find_Monster_Back);
}

void MapSearchMgr::resourcesFound(const tutorial::MapDataPB &reply)
{
    resources = take(reply);
    gViewEvent().dispatch(event_Find_Resource_Back, FindBack{2000});
}

void MapSearchMgr::citiesFound(const tutorial::MapDataPB &reply)
{
    cities = take(reply);
    gViewEvent().dispatch(event_Find_City_Back, FindBack{3000});
}

std::vector<MapSearchMgr::Found> MapSearchMgr::list(const Tiles &tiles) const
{
    const CityItem *city = cityMgr().GetCurrentCityItem();
    const MapPoint home = city ? MapPoint(city->x, city->y) : MapPoint();
    const auto armies = worldMapMgr().GetArmyList();
    std::vector<Found> found;
    for (const BlockPtr &tile : tiles) {
        const BlockPtr now = worldMapMgr().GetPointData(tile->point);
        found.push_back({now ? now : tile,
                         Base_Move_Time * std::int64_t(std::ceil(Vec2(tile->point - home).length())),
                         std::ranges::find(armies, tile->point, &MarchRecord::target) != armies.end()});
    }
    std::ranges::stable_sort(found, [](const Found &a, const Found &b) {
        return a.tile->blockID != b.tile->blockID ? a.tile->blockID > b.tile->blockID : a.time < b.time;
    });
    return found;
}

void MapSearchMgr::updateMapMonsterList(bool won, MapPoint point)
{
    if (won)
        removeAt(monsters, point);
    gViewEvent().dispatch(event_Atk_Monster_Back);
}

void MapSearchMgr::updateMapResourceList(MapPoint point)
{
    removeAt(resources, point);
}
