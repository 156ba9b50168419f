#include "localserver/map/map.h"
#include "game/core/constants/ErrDefine.h"
#include "localserver/Handlers.h"
#include "localserver/World.h"
#include "localserver/map/Kingdom.h"
#include "localserver/player/player.h"

namespace
{
constexpr int Reach = 25; // tiles around the point that are sent with it

// First who lives there, then the tiles, so that the phone can name every city that it draws.
void mapData(Player &player, const tutorial::MapDataPB &request)
{
    const int x = std::clamp(request.point().x(), 0, MapMaxX - 1),
              y = std::clamp(request.point().y(), 0, MapMaxY - 1);
    const MapPoint from(std::max(x - Reach, 0), std::max(y - Reach, 0)),
        to(std::min(x + Reach, MapMaxX - 1), std::min(y + Reach, MapMaxY - 1));
    tutorial::NotityPlayerListPB players;
    tutorial::NotityCityListPB cities;
    for (const Settler &settler : Kingdom::settlers(player.world, from, to))
        settler.addTo(players, cities);
    player.send(CMD_NOTITY_MODULE, STC_NOTITY_PLAYERDATA, players);
    player.send(CMD_NOTITY_MODULE, STC_NOTITY_CITYDATA, cities);
    for (const auto &[id, other] : player.world.everybody()) {
        const MapPoint city(other->city().mapblock().posinfo());
        if (city.x >= from.x && city.y >= from.y && city.x <= to.x + 1 && city.y <= to.y + 1)
            sendRecord(player, *other);
    }

    tutorial::MapDataPB reply;
    *reply.mutable_point() = request.point();
    Kingdom::area(player.world, from, to, reply);
    player.answer(CMD_WORLD_MAP_MODULE, STC_REQUEST_MAPDATA_BACK, reply, Err_None);
}

// Where the player's armies stay.
void ownPoints(Player &player)
{
    player.send(CMD_WORLD_MAP_MODULE, STC_REQUEST_PLAYER_POINT_BACK, tutorial::PlayerPointPB());
}

void untilThroneWar(Player &player)
{
    constexpr std::int64_t NoWar = -1;
    player.send(CMD_WORLD_MAP_MODULE, STC_REQUEST_THRONEWAR_LEFT_BACK,
                [](CommandMessage &body) { body.WriteInt(NoWar); });
}
}

void tellOfCity(const World &world, MapPoint city)
{
    tutorial::MapDataPB notice;
    for (const MapPoint part : {MapPoint{0, 0}, {0, -1}, {-1, -1}, {-1, 0}})
        if ((city + part).isOnMap())
            *notice.add_blockdata() = Kingdom::tileAt(world, city + part);
    for (const auto &[id, player] : world.everybody())
        player->send(CMD_WORLD_MAP_MODULE, STC_UPDATE_MAPDATA, notice);
}

void mapRules(Handlers &on)
{
    bookmarkRules(on);
    searchRules(on);
    on.on(CMD_WORLD_MAP_MODULE, CTS_REQUEST_MAPDATA, mapData);
    on.on(CMD_WORLD_MAP_MODULE, CTS_REQUEST_PLAYER_POINT, ownPoints);
    on.on(CMD_WORLD_MAP_MODULE, CTS_REQUEST_THRONEWAR_LEFT, untilThroneWar);
}
