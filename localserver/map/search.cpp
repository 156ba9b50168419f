#include "game/core/constants/ErrDefine.h"
#include "game/model/map/WorldMapLT.h"
#include "localserver/Handlers.h"
#include "localserver/World.h"
#include "localserver/map/Kingdom.h"
#include "localserver/map/map.h"

namespace
{
constexpr int Farthest = 40, MostResults = 20; // tiles; results

// The nearest tiles that are wanted, ring by ring.
template <class Wanted>
void answer(const Player &player, const tutorial::MapDataPB &request, int action, Wanted wanted)
{
    const MapPoint middle(request.point());
    const int count = std::clamp(request.err(), 0, MostResults);
    tutorial::MapDataPB reply;
    *reply.mutable_point() = request.point();
    for (int ring = 1; ring <= Farthest; ++ring)
        for (int x = -ring; x <= ring; ++x)
            for (int y = -ring; y <= ring; y += std::abs(x) == ring ? 1 : 2 * ring) {
                const MapPoint place = middle + MapPoint(x, y);
                if (reply.blockdata_size() >= count || !place.isOnMap())
                    continue;
                auto tile = Kingdom::tileAt(player.world, place);
                if (wanted(tile))
                    reply.add_blockdata()->Swap(&tile);
            }
    player.answer(CMD_WORLD_MAP_MODULE, action, reply, Err_None);
}

void monsters(Player &player, const tutorial::MapDataPB &request)
{
    answer(player, request, STC_REQUEST_NEARBY_MONSTER_BACK, [&](const tutorial::MapBlockRecord &tile) {
        return tile.cate() == int(Block_Monster) && WorldMapLT::GetLV(tile.blockid()) == request.request();
    });
}

void resources(Player &player, const tutorial::MapDataPB &request)
{
    answer(player, request, STC_REQUEST_NEARBY_RESOURCE_BACK, [&](const tutorial::MapBlockRecord &tile) {
        return tile.cate() == int(Block_Resources) && tile.lastresource().key() == request.request();
    });
}

void cities(Player &player, const tutorial::MapDataPB &request)
{
    answer(player, request, STC_REQUEST_NEARBY_CITY_BACK, [&](const tutorial::MapBlockRecord &tile) {
        if (tile.cate() != int(Block_City) || tile.blockord() != 1 || tile.playerid() == player.id)
            return false;
        const Player *owner = player.world.find(tile.playerid());
        const auto settler = owner ? std::nullopt : Kingdom::settler(tile.playerid());
        return request.request() == (owner ? owner->city().mapblock().lv() : settler ? settler->level : 0);
    });
}
}

void searchRules(Handlers &on)
{
    on.on(CMD_WORLD_MAP_MODULE, CTS_REQUEST_NEARBY_MONSTER, monsters);
    on.on(CMD_WORLD_MAP_MODULE, CTS_REQUEST_NEARBY_RESOURCE, resources);
    on.on(CMD_WORLD_MAP_MODULE, CTS_REQUEST_NEARBY_CITY, cities);
}
