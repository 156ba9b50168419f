/*
 * Answers what the phone asks about the world map. Wild tiles are computed from their coordinates
 * on request, and mapData then lays the players' cities over them, so a city hides what the tile
 * bore. Two smaller handlers give the position of the player's own city and the time to the throne
 * war, for which NoWar is sent.
 */
#include "game/core/constants/map.h"
#include "game/core/constants/ErrDefine.h"
#include "localserver/Handlers.h"
#include "localserver/World.h"
#include "proto/WorldMapPB.pb.h"

namespace
{
constexpr int Reach = 15; // tiles around the point that are sent with it
constexpr int FirstResource = 30300, ResourceKinds = 5, ResourceLevels = 6;
constexpr int FirstMonster = 30500, MonsterLevels = 20;

// The same tile bears the same thing whoever looks, without a map being kept anywhere.
std::uint32_t diceAt(int x, int y)
{
    // Unsigned products wrap round by definition, so large coordinates do no harm. Changing a
    // constant here changes the land of the whole world.
    std::uint32_t dice = std::uint32_t(x) * 374761393u + std::uint32_t(y) * 668265263u;
    dice = (dice ^ (dice >> 13)) * 1274126177u;
    return dice ^ (dice >> 16);
}

tutorial::MapBlockRecord wildTile(int x, int y)
{
    tutorial::MapBlockRecord tile;
    tile.mutable_point()->set_x(x);
    tile.mutable_point()->set_y(y);
    tile.set_cate(int(Block_Ldle));
    // dice % 100 decides what is here: 0 to 4 a resource, 5 to 8 a monster, otherwise nothing.
    // kind is the part above it, so level and sort do not hang on that choice.
    const std::uint32_t dice = diceAt(x, y), kind = dice / 100;
    // The land is richer and wilder towards the throne in the middle.
    const int distance = std::max(std::abs(x - MapMaxX / 2), std::abs(y - MapMaxY / 2));
    // The + 1 in the divisor keeps the middle from gaining one step too many. With a MapMaxX of
    // 600 and a distance of 150, 150 * 6 / 301 is 2, so wealth is 3.
    const int wealth = 1 + (MapMaxX / 2 - distance) * ResourceLevels / (MapMaxX / 2 + 1);
    if (x == MapMaxX / 2 && y == MapMaxY / 2) {
        tile.set_cate(int(Block_Throne));
        tile.set_blockid(Throne);
        tile.mutable_thronedata()->set_throneid(Throne);
    } else if (dice % 100 < 5) {
        const int level = 1 + int(kind) % std::max(wealth, 1);
        tile.set_cate(int(Block_Resources));
        // IDs run through the six levels of one resource, then the next. With kind 345 and wealth
        // 4, level is 1 + 345 % 4 = 2 and the resource is 49 % 5 = 4, ORE: the ID is 30300 + 24 +
        // 1 = 30325 and the value 4000 * 2 * 2 = 16000.
        tile.set_blockid(FirstResource + int(kind / 7 % ResourceKinds) * ResourceLevels + level - 1);
        constexpr int resources[ResourceKinds] = {SILVER, FOOD, WOOD, STONE, ORE};
        tile.mutable_lastresource()->set_key(resources[kind / 7 % ResourceKinds]);
        tile.mutable_lastresource()->set_value(4000 * level * level);
    } else if (dice % 100 < 9) {
        tile.set_cate(int(Block_Monster));
        // Wealth 1 allows the first 3 monsters, wealth 6 the first 18.
        tile.set_blockid(FirstMonster + int(kind) % std::clamp(wealth * 3, 1, MonsterLevels));
    }
    return tile;
}

// A city covers four tiles; its own position is that of the first.
void layCity(const Player &player, std::map<std::pair<int, int>, tutorial::MapBlockRecord> &tiles)
{
    constexpr std::pair<int, int> parts[] = {{0, 0}, {0, -1}, {-1, -1}, {-1, 0}};
    const auto &place = player.city.mapblock().posinfo();
    int part = 0;
    for (const auto &[x, y] : parts) {
        // Counted before the lookup, so a part keeps its number when others lie outside the
        // section being sent.
        ++part;
        const auto found = tiles.find({place.x() + x, place.y() + y});
        if (found == tiles.end())
            continue;
        auto &tile = found->second;
        // A copy, since Clear wipes the point along with the rest.
        const auto point = tile.point();
        tile.Clear();
        *tile.mutable_point() = point;
        tile.set_cate(int(Block_City));
        tile.set_blockid(player.city.cityid().objectid());
        tile.set_blockord(part);
        tile.set_playerid(player.id);
        *tile.mutable_cityid() = player.city.cityid();
    }
}

void mapData(Player &player, const tutorial::MapDataPB &request)
{
    std::map<std::pair<int, int>, tutorial::MapBlockRecord> tiles;
    // A point off the map is moved to its edge. Away from the edges 31 by 31 tiles are sent, 961
    // in all; in a corner 16 by 16.
    const int x = std::clamp(request.point().x(), 0, MapMaxX - 1),
              y = std::clamp(request.point().y(), 0, MapMaxY - 1);
    for (int column = std::max(x - Reach, 0); column <= std::min(x + Reach, MapMaxX - 1); ++column)
        for (int row = std::max(y - Reach, 0); row <= std::min(y + Reach, MapMaxY - 1); ++row)
            tiles[{column, row}] = wildTile(column, row);
    for (const auto &[id, other] : player.world.everybody())
        layCity(*other, tiles);

    tutorial::MapDataPB reply;
    *reply.mutable_point() = request.point();
    for (const auto &[place, tile] : tiles)
        *reply.add_blockdata() = tile;
    player.answer(CMD_WORLD_MAP_MODULE, STC_REQUEST_MAPDATA_BACK, reply, Err_None);
}

void ownPoints(Player &player)
{
    tutorial::PlayerPointPB reply;
    *reply.add_pointlist() = player.city.mapblock().posinfo();
    player.send(CMD_WORLD_MAP_MODULE, STC_REQUEST_PLAYER_POINT_BACK, reply);
}

void untilThroneWar(Player &player)
{
    constexpr std::int64_t NoWar = -1;
    player.send(CMD_WORLD_MAP_MODULE, STC_REQUEST_THRONEWAR_LEFT_BACK,
                [](CommandMessage &body) { body.WriteInt(NoWar); });
}
}

void mapRequests(Handlers &on)
{
    on.on(CMD_WORLD_MAP_MODULE, CTS_REQUEST_MAPDATA, mapData);
    on.on(CMD_WORLD_MAP_MODULE, CTS_REQUEST_PLAYER_POINT, ownPoints);
    on.on(CMD_WORLD_MAP_MODULE, CTS_REQUEST_THRONEWAR_LEFT, untilThroneWar);
}
