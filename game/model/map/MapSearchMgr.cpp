/*
 * Searches for monsters, resources and cities near a point and keeps one result list for each
 * kind. Requests pass through ask, which holds the waiting time they share; answers pass through
 * take, which fills the list before the event goes out. Tile news then keeps the stored results
 * current. March times, attack marks and the sorting of monsters and fields are worked out anew at
 * each call of their getters.
 */
#include "game/model/map/MapSearchMgr.h"
#include "engine/time/Scheduler.h"
#include "game/core/ErrHandle.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/model/city/CityMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/marches/BattleLogic.h"
#include "game/model/player/OtherMgr.h"
#include "game/rules/city/BuildLT.h"
#include "proto/WorldMapPB.pb.h"
#include "proto/globalcmd.h"
#include <cmath>

namespace
{
// A higher watchtower sees more.
int searchCount()
{
    constexpr auto Tower = Build_Cate::Build_Watchtower;
    return int(BuildLT::GetSearchNum(Tower, cityMgr().city().GetBuildingLevel(Tower)));
}

// Works on a copy, so the stored lists keep the server's order and carry no march times.
std::vector<FoundTile> withMarches(std::vector<FoundTile> tiles, int category)
{
    const auto armies = worldMapMgr().GetArmyList();
    for (FoundTile &found : tiles) {
        found.time = BattleLogic::GetMoveTime({}, found.tile->point, BattleQueue_Battle, category);
        found.isAttcking = std::ranges::find(armies, found.tile->point, &MarchRecord::target) != armies.end();
    }
    // The negated block id puts high ids first, and the time decides between equal ones: ids 5 (40
    // s), 7 (90 s) and 7 (30 s) come out as 7 (30 s), 7 (90 s), 5 (40 s).
    std::ranges::stable_sort(
        tiles, {}, [](const FoundTile &found) { return std::pair(-found.tile->blockID, found.time); });
    return tiles;
}

void renew(std::vector<FoundTile> &tiles, const BlockPtr &news)
{
    for (FoundTile &found : tiles)
        if (found.tile->point == news->point) {
            // A tile that is gone keeps its old record, so the entry still tells what was found.
            // News that matches that record again clears the mark.
            found.gone = news->cate != found.tile->cate || news->blockID != found.tile->blockID;
            if (!found.gone)
                found.tile = news;
        }
}
}

MapSearchMgr::MapSearchMgr()
{
    on<tutorial::MapDataPB>(CMD_WORLD_MAP_MODULE, STC_REQUEST_NEARBY_MONSTER_BACK, [this](auto &reply) {
        if (take(reply, monsters))
            gViewEvent().dispatch(event_Find_Monster_Back);
    });
    on<tutorial::MapDataPB>(CMD_WORLD_MAP_MODULE, STC_REQUEST_NEARBY_RESOURCE_BACK, [this](auto &reply) {
        if (take(reply, resources))
            gViewEvent().dispatch(event_Find_Resource_Back, FindBack{2000});
    });
    on<tutorial::MapDataPB>(CMD_WORLD_MAP_MODULE, STC_REQUEST_NEARBY_CITY_BACK, [this](auto &reply) {
        if (take(reply, cities))
            gViewEvent().dispatch(event_Find_City_Back, FindBack{3000});
    });
    // Other neighbours: the player may look again at once.
    cityMoves = gViewEvent().on(event_move_city, [this] { freeAgain = 0; });
}

void MapSearchMgr::Refresh()
{
    for (Tiles *found : {&monsters, &resources, &cities})
        found->clear();
    freeAgain = 0;
    searching = false;
}

std::int64_t MapSearchMgr::waitingTime() const
{
    // Rounded up, so that 0.2 seconds left count as 1 and 0 means that ask will accept a search.
    return std::int64_t(std::ceil(std::max(0.0, freeAgain - scheduler().now())));
}

bool MapSearchMgr::ask(int action, MapPoint point, int what, bool first)
{
    // A first look neither waits nor starts the waiting time.
    if (!first && waitingTime() > 0)
        return false;
    if (!first)
        freeAgain = scheduler().now() + SearchAgainTime;
    tutorial::MapDataPB request;
    write(*request.mutable_point(), point);
    // The request carries the wanted number of results in its err field.
    request.set_request(what);
    request.set_err(searchCount());
    searching = true;
    ::fetch(CMD_WORLD_MAP_MODULE, action, request, {.lost = [this] {
                // Without an answer the wait is lifted too, so the player can try again at once.
                searching = false;
                freeAgain = 0;
                gViewEvent().dispatch(event_worldmap_data, WorldMapData());
            }});
    return true;
}

// The old monsters stay listed until the answer comes, while the two searches below clear their
// lists as soon as ask accepts.
bool MapSearchMgr::ReqMonsterData(MapPoint point, int level)
{
    return ask(CTS_REQUEST_NEARBY_MONSTER, point, level, false);
}

bool MapSearchMgr::ReqResourceData(MapPoint point, int wanted, bool first)
{
    // A search that comes too early must leave the last wish and its results untouched.
    if (!ask(CTS_REQUEST_NEARBY_RESOURCE, point, wanted, first))
        return false;
    resource = wanted;
    resources.clear();
    return true;
}

bool MapSearchMgr::ReqCityData(MapPoint point, int level, bool first)
{
    if (!ask(CTS_REQUEST_NEARBY_CITY, point, level, first))
        return false;
    cities.clear();
    return true;
}

bool MapSearchMgr::take(const tutorial::MapDataPB &reply, Tiles &into)
{
    // Reset before the error check, since a refusal ends the search as well. The old list then
    // stays and the caller dispatches no event.
    searching = false;
    if (!ErrHandle::isGranted(reply.err()))
        return false;
    into.clear();
    for (const auto &record : reply.blockdata())
        if (MapPoint(record.point()).isOnMap())
            into.push_back({std::make_shared<const BlockData>(record)});
    return true;
}

std::vector<FoundTile> MapSearchMgr::getMapMonsterList() const
{
    return withMarches(monsters, MONSTER_BLOCK);
}

std::vector<FoundTile> MapSearchMgr::getMapResourceList() const
{
    return withMarches(resources, RESOURCE_BLOCK);
}

void MapSearchMgr::updateMapMonsterList(bool won, MapPoint point)
{
    // After a lost battle the monster keeps its place, but the event goes out either way.
    if (won)
        std::erase_if(monsters, [point](const FoundTile &found) { return found.tile->point == point; });
    gViewEvent().dispatch(event_Atk_Monster_Back);
}

void MapSearchMgr::tileArrived(const BlockPtr &tile)
{
    // Monsters that are gone stay in the list with their mark; the loop below removes fields and
    // cities.
    renew(monsters, tile);
    for (Tiles *found : {&resources, &cities}) {
        renew(*found, tile);
        std::erase_if(*found, std::mem_fn(&FoundTile::gone));
    }
}
