/*
 * Builds a small stretch of world map out of protobuf records and plays it to the client as if the
 * messages had come in. Each maker goes through at(), which keeps one record per point, so a later
 * call on the same point changes that record and leaves the fields it doesn't touch. The tiles
 * reach nobody until tell() sends them or a caller takes message(); a city's own data is the
 * exception, as city() sends it at once. hearArmy and setOnFire keep nothing here and send their
 * messages directly.
 */
#include "game/app/gallery/sampleKingdom.h"
#include "game/app/gallery/Samples.h"
#include "game/core/constants/StateDefine.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/tiles.h"
#include "game/core/constants/troops.h"
#include "game/core/messageParts.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/rules/map/WorldMapLT.h"
#include "proto/ArmyPB.pb.h"
#include "proto/NotityDataPB.pb.h"
#include "proto/globalcmd.h"
#include <algorithm>
#include <tuple>

namespace
{
void setOwner(tutorial::ArmyOwnerPB &army, std::int64_t playerID, std::int64_t armyID)
{
    army.set_playerid(playerID);
    army.set_armyid(armyID);
}

void hearCity(MapPoint point, std::int64_t playerID, int level, bool shielded)
{
    // For a player without data the pointer is null and his city is called Oasis, so the players
    // have to be heard of first if the name matters.
    const PlayerData *ruler = otherMgr().GetPlayerData(playerID);
    tutorial::NotityCityListPB cities;
    auto &city = *cities.add_listdata();
    city.set_playerid(playerID);
    write(*city.mutable_cityid(), ObjectId(CityOnMap, playerID));
    write(*city.mutable_point(), point);
    city.set_citylv(level);
    city.set_cityname(ruler ? ruler->playerName + " Keep" : "Oasis");
    city.set_warfree(shielded ? 3600 : 0);
    hear(CMD_NOTITY_MODULE, STC_NOTITY_CITYDATA, cities);
}
}

SampleKingdom::Tile &SampleKingdom::at(MapPoint point)
{
    // try_emplace leaves a known tile as it is, so only a new one gets its point and becomes free
    // land.
    const auto [entry, isNew] = tiles.try_emplace(point);
    if (isNew) {
        write(*entry->second.mutable_point(), point);
        entry->second.set_cate(int(Block_Ldle));
    }
    return entry->second;
}

SampleKingdom::Tile &SampleKingdom::monster(MapPoint point, int blockID)
{
    Tile &tile = at(point);
    tile.set_cate(int(Block_Monster));
    tile.set_blockid(blockID);
    return tile;
}

SampleKingdom::Tile &SampleKingdom::field(MapPoint point, int blockID)
{
    Tile &tile = at(point);
    // The block has to be in the map's table of resources with at least one stock, as its first
    // entry is read straight away.
    const IdValue stock = WorldMapLT::resource(blockID)->TotalResource.front();
    tile.set_cate(int(Block_Resources));
    tile.set_blockid(blockID);
    write(*tile.mutable_lastresource(), stock);
    return tile;
}

SampleKingdom::Tile &SampleKingdom::gathered(MapPoint point, int blockID, std::int64_t playerID,
                                             std::int64_t armyID)
{
    Tile &tile = field(point, blockID);
    tile.set_playerid(playerID);
    auto &gathering = *tile.mutable_gatherdata();
    setOwner(*gathering.mutable_armyinfo(), playerID, armyID);
    constexpr int Most = 6000, Left = 3000;
    // 6000 in 3600 seconds is 5/3 a second, so what is still to gather is the time left times 5/3:
    // with 3000 seconds, 6000 - 5000 = 1000 are gathered. Once the time is over, the max holds it
    // at 0 and the stock at 6000. Multiplying comes before dividing, as 5 / 3 alone would be cut
    // to 1.
    gathering.set_resource(Most - int(std::max<std::int64_t>(fromNow(Left), 0)) * 5 / 3);
    gathering.set_maxgather(Most);
    fillTime(*gathering.mutable_timeinfo(), int(queueOf(armyID)), NoDefineQue, Left, 3600);
    return tile;
}

SampleKingdom::Tile &SampleKingdom::camp(MapPoint point, std::int64_t playerID, std::int64_t armyID)
{
    Tile &tile = at(point);
    tile.set_cate(int(Block_BeStationed));
    tile.set_playerid(playerID);
    setOwner(*tile.mutable_armyinfo(), playerID, armyID);
    return tile;
}

SampleKingdom::Tile &SampleKingdom::city(MapPoint point, std::int64_t playerID, int level, bool shielded)
{
    hearCity(point, playerID, level, shielded);
    // A city's tiles are numbered from 1, which leaves 0 for tiles of no city. message() and
    // tell() both tell them apart by this number.
    for (int order = 0; const MapPoint part : CityTiles) {
        Tile &tile = at(point + part);
        tile.set_cate(int(Block_City));
        tile.set_blockid(CityOnMap);
        tile.set_blockord(++order);
        tile.set_playerid(playerID);
        write(*tile.mutable_cityid(), ObjectId(CityOnMap, playerID));
    }
    return at(point);
}

SampleKingdom::Tile &SampleKingdom::garrison(int throneID, std::int64_t playerID, std::int64_t armyID)
{
    // The map's table has to know the throne. A second call for the same one adds another army to
    // those already there.
    Tile &tile = at(*WorldMapLT::getThronePos(throneID));
    tile.set_cate(int(throneID == Throne ? Block_Throne : Block_ThroneBarracks));
    tile.set_blockid(throneID);
    tile.mutable_thronedata()->set_throneid(throneID);
    setOwner(*tile.mutable_thronedata()->add_thronearmydata(), playerID, armyID);
    return tile;
}

void SampleKingdom::march(BattleQueue_Cate kind, MapPoint out, MapPoint target, std::int64_t playerID,
                          std::int64_t armyID, int left, int whole)
{
    // The reference stays good although at(target) below may add a tile, since a std::map doesn't
    // move its entries. The march is filled in whole before it is copied to the target's list, as
    // later changes to it wouldn't reach the copy.
    tutorial::MarchRecord &march = *at(out).add_battlelist();
    march.set_queueid(queueOf(armyID));
    march.set_cate(int(kind));
    setOwner(*march.mutable_armyinfo(), playerID, armyID);
    write(*march.mutable_out(), out);
    write(*march.mutable_target(), target);
    fillTime(*march.mutable_timeinfo(), int(queueOf(armyID)), MarchQue, left, whole);
    *at(target).add_atklist() = march;
}

tutorial::MapDataPB SampleKingdom::message() const
{
    tutorial::MapDataPB news;
    // A city goes in once, by its tile numbered 1; tiles of no city have 0 and go in too.
    for (const auto &[point, tile] : tiles)
        if (tile.blockord() <= 1)
            *news.add_blockdata() = tile;
    return news;
}

void SampleKingdom::tell() const
{
    tutorial::PlayerPointPB own;
    tutorial::MapDataPB news;
    for (const auto &[point, tile] : tiles) {
        *news.add_blockdata() = tile;
        // Among the player's own points are his camps and the fields he gathers, but not the tiles
        // of his city. garrison() sets no player on the tile itself, so thrones are known by their
        // data and listed whoever holds them.
        if (tile.has_thronedata() || (tile.playerid() == playerMgr().GetPlayerid() && !tile.blockord()))
            write(*own.add_pointlist(), point);
    }
    hear(CMD_WORLD_MAP_MODULE, STC_REQUEST_PLAYER_POINT_BACK, own);
    hear(CMD_WORLD_MAP_MODULE, STC_UPDATE_MAPDATA, news);
}

void hearArmy(std::int64_t armyID, ObjectId hero)
{
    tutorial::ArmyInfoPB army;
    army.set_armyid(armyID);
    write(*army.mutable_heroid(), hero);
    army.set_herolv(12);
    // Each row becomes a troop group of its own, so state 1 comes in two groups, of 600 and 300.
    for (const auto &[state, kind, count] :
         {std::tuple{1, Spearmen, 600}, {1, Slingers, 300}, {2, Spearmen, 40}}) {
        auto &group = *army.add_troopdata();
        group.set_state(state);
        auto &troop = *group.add_troopdata();
        troop.set_troopid(kind);
        troop.set_lv(1);
        troop.set_count(count);
    }
    write(*army.add_resourcedata(), {FOOD, 3200});
    hear(CMD_ARMY_MODULE, STC_ADD_ARMY, army);
}

void setOnFire(const SampleKingdom::Tile &tile)
{
    // Player, city and point are taken over from the tile, so it has to be one that city() made:
    // the other makers set no cityid.
    tutorial::NotityCityListPB cities;
    auto &city = *cities.add_listdata();
    city.set_playerid(tile.playerid());
    *city.mutable_cityid() = tile.cityid();
    *city.mutable_point() = tile.point();
    city.set_cityname("A name much longer than its city is wide");
    city.set_citylv(9);
    city.set_citystate(int(BlockState::Fired));
    hear(CMD_NOTITY_MODULE, STC_NOTITY_CITYDATA, cities);
}
