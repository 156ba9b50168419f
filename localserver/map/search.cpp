#include "game/core/constants/ErrDefine.h"
#include "game/model/map/WorldMapLT.h"
#include "localserver/Handlers.h"
#include "localserver/World.h"
#include "localserver/map/Kingdom.h"
#include "localserver/map/map.h"
#include "localserver/marches/warrior.h"

namespace
{
using Tile = tutorial::MapBlockRecord;
constexpr int Farthest = 40;                       // tiles
constexpr int FewestResults = 4, MostResults = 20; // also a city without a watchtower sees a little

// The nearest tiles that are wanted. Scouts look around the player's city, whichever place his phone names.
template <class Wanted>
void answer(Player &player, const tutorial::MapDataPB &request, int action, Wanted wanted)
{
    const Survey kingdom(player.world);
    const int count = std::clamp(request.err(), FewestResults, MostResults);
    tutorial::MapDataPB reply;
    std::set<std::int64_t> rulers;
    *reply.mutable_point() = player.city().mapblock().posinfo();
    for (const MapPoint place : tilesAround(MapPoint(reply.point()), Farthest)) {
        if (reply.blockdata_size() == count)
            break;
        if (Tile tile = kingdom.tileAt(place); wanted(tile)) {
            rulers.insert(tile.playerid());
            *reply.add_blockdata() = std::move(tile);
        }
    }
    tellOfRulers(player, rulers);
    player.answer(CMD_WORLD_MAP_MODULE, action, reply, Err_None);
    player.send(CMD_WORLD_MAP_MODULE, STC_UPDATE_MAPDATA, reply);
}

// Level 0 stands for all that the player may attack.
void monsters(Player &player, const tutorial::MapDataPB &request)
{
    answer(player, request, STC_REQUEST_NEARBY_MONSTER_BACK, [&](const Tile &tile) {
        const WorldTileRow *monster = tile.has_progress() ? nullptr : WorldMapLT::monster(tile.blockid());
        return monster && (request.request() ? monster->Lv == request.request()
                                             : monster->Lv <= beatenLevel(player) + 1);
    });
}

void resources(Player &player, const tutorial::MapDataPB &request)
{
    answer(player, request, STC_REQUEST_NEARBY_RESOURCE_BACK, [&](const Tile &tile) {
        return tile.cate() == int(Block_Resources) &&
               (!request.request() || tile.lastresource().key() == request.request());
    });
}

void cities(Player &player, const tutorial::MapDataPB &request)
{
    answer(player, request, STC_REQUEST_NEARBY_CITY_BACK, [&](const Tile &tile) {
        return tile.blockord() == 1 && tile.playerid() != player.id &&
               (!request.request() || Kingdom::cityLevel(player.world, tile.playerid()) == request.request());
    });
}
}

void searchRules(Handlers &on)
{
    on.on(CMD_WORLD_MAP_MODULE, CTS_REQUEST_NEARBY_MONSTER, monsters);
    on.on(CMD_WORLD_MAP_MODULE, CTS_REQUEST_NEARBY_RESOURCE, resources);
    on.on(CMD_WORLD_MAP_MODULE, CTS_REQUEST_NEARBY_CITY, cities);
}
