/*
 * Sends the map to the phones, both on request and when something on it changes. A Survey gives
 * the tiles, tilesFor removes what the viewer may not see, and tellOfRulers sends the records of
 * those who live or march there. Rulers go out before the tiles that name them. Player::isNews is
 * what decides whether a record has already been heard, so both functions ask it about exactly
 * what they are about to send.
 */
#include "localserver/map/map.h"
#include "game/core/messageParts.h"
#include "localserver/Handlers.h"
#include "localserver/eraseIf.h"
#include "localserver/map/Kingdom.h"
#include "localserver/map/map.pb.h"
#include "localserver/marches/armies.h"
#include "localserver/player/player.h"
#include <algorithm>
#include <string>

namespace
{
constexpr int Reach = 25; // tiles around the point that are sent with it

// What a map shows that opens there.
tutorial::MapDataPB tilesAt(const Survey &kingdom, MapPoint middle)
{
    tutorial::MapDataPB tiles;
    write(*tiles.mutable_point(), middle);
    *tiles.add_blockdata() = kingdom.tileAt(middle);
    // The middle is added before the loop because tilesAround leaves it out. Far from the edge
    // this makes 51 * 51 = 2601 tiles.
    for (const MapPoint point : tilesAround(middle, Reach))
        *tiles.add_blockdata() = kingdom.tileAt(point);
    return tiles;
}

std::set<std::int64_t> rulersOf(const tutorial::MapDataPB &tiles)
{
    std::set<std::int64_t> rulers;
    for (const auto &tile : tiles.blockdata())
        if (tile.playerid())
            rulers.insert(tile.playerid());
    return rulers;
}

// First who lives there and who marches there, then the tiles, so that the phone can name every city that it
// draws, and tells an ally from an enemy. It keeps what it has heard as long as the line lasts.
tutorial::MapDataPB newsOf(Player &player, const tutorial::MapDataPB &tiles)
{
    tutorial::MapDataPB news = tilesFor(player, tiles, true);
    // Rulers come from all the tiles, even those that are no news, since a ruler may have changed
    // while his tile did not. The marchers below come from the filtered tiles, so the owner of a
    // hidden army is not given away by it.
    std::set<std::int64_t> rulers = rulersOf(tiles);
    for (const auto &tile : news.blockdata())
        for (const auto &march : tile.atklist())
            rulers.insert(march.armyinfo().playerid());
    tellOfRulers(player, rulers, true);
    return news;
}

bool isFreeLand(const tutorial::MapBlockRecord &tile)
{
    return tile.cate() == int(Block_Ldle) && tile.battlelist().empty() && tile.atklist().empty() &&
           tile.declarelist().empty() && tile.bedeclarelist().empty();
}

// Replaces whole records of empty tiles by one bit each. The message must have its point set, and
// its tiles must lie within Reach of that point, or the index would leave the string.
void packFreeLand(tutorial::MapDataPB &message)
{
    constexpr int Side = 2 * Reach + 1;
    const MapPoint corner = MapPoint(message.point()) - MapPoint(Reach, Reach);
    // 2601 bits rounded up to whole bytes are 326.
    std::string bits((Side * Side + 7) / 8, '\0');
    const int before = message.blockdata_size();
    eraseIf(*message.mutable_blockdata(), [&](const tutorial::MapBlockRecord &tile) {
        const MapPoint place = MapPoint(tile.point()) - corner;
        // Around the middle (100, 100) the corner is (75, 75). Tile (76, 80) is then at (1, 5),
        // which gives bit 1 * 51 + 5 = 56, the lowest of byte 7.
        const int bit = place.x * Side + place.y;
        if (isFreeLand(tile))
            bits[std::size_t(bit) / 8] |= char(1 << bit % 8);
        return isFreeLand(tile);
    });
    // Nothing was packed, so reach and freeland stay unset. A bit of 0 does not mean that a tile
    // is taken: it may just have been left out as no news.
    if (message.blockdata_size() == before)
        return;
    message.set_reach(Reach);
    message.set_freeland(bits);
}

tutorial::MapDataPB mapData(Player &player, const tutorial::MapDataPB &request)
{
    // A point beyond the edge is moved to the nearest one on the map, and the reply is built
    // around that one.
    const MapPoint middle(std::clamp(request.point().x(), 0, MapMaxX - 1),
                          std::clamp(request.point().y(), 0, MapMaxY - 1));
    // Remembered for lookedAt, by which tellOfRulersAround knows whose surroundings to send later.
    write(*player.state<saved::Lookout>().mutable_place(), middle);
    tutorial::MapDataPB reply = newsOf(player, tilesAt(Survey(player.world), middle));
    packFreeLand(reply);
    return reply;
}

// The phone lists an army that stays somewhere by its tile, however far that is.
void ownPoints(Player &player)
{
    const Survey kingdom(player.world);
    tutorial::MapDataPB tiles;
    for (const Army &army : armiesOf(player))
        *tiles.add_blockdata() = kingdom.tileAt(MapPoint(army.target()));
    sendOwnPoints(player);
    if (tiles.blockdata_size() > 0)
        player.send(CMD_WORLD_MAP_MODULE, STC_UPDATE_MAPDATA, newsOf(player, tiles));
}

// Rulers grow, their cities burn, and a settler changes his name for a player who has chosen it.
void tellOfRulersAround(World &world)
{
    if (world.isCatchingUp())
        return;
    // One survey serves all the players in this round. Those without a phone on the line, or who
    // have not yet asked for a map, are passed over.
    const Survey kingdom(world);
    for (const auto &[id, player] : world.everybody())
        if (const auto place = lookedAt(*player); place && player->toPhone)
            tellOfRulers(*player, rulersOf(tilesAt(kingdom, *place)), true);
}
}

void tellOfTiles(const World &world, const std::set<MapPoint> &points)
{
    const Survey kingdom(world);
    tutorial::MapDataPB notice;
    // Callers may name tiles beyond the edge, as tellOfCity does for a city close to it.
    for (const MapPoint point : points)
        if (point.isOnMap())
            *notice.add_blockdata() = kingdom.tileAt(point);
    const std::set<std::int64_t> rulers = rulersOf(notice);
    for (const auto &[id, player] : world.everybody())
        if (player->toPhone) {
            tellOfRulers(*player, rulers, true);
            player->send(CMD_WORLD_MAP_MODULE, STC_UPDATE_MAPDATA, tilesFor(*player, notice));
        }
}

tutorial::MapDataPB tilesFor(Player &viewer, tutorial::MapDataPB tiles, bool onlyNews)
{
    const auto isHidden = [&](const tutorial::MarchRecord &march) {
        const auto army = findArmy(viewer.world, march.armyinfo().armyid());
        return army && army->ishidden() && army->owner() != viewer.id;
    };
    // Hidden marches go before the comparison below, so that a hidden army's coming or going does
    // not by itself make a tile news to others.
    for (auto &tile : *tiles.mutable_blockdata()) {
        eraseIf(*tile.mutable_atklist(), isHidden);
        eraseIf(*tile.mutable_battlelist(), isHidden);
    }
    constexpr int Row = 1000;
    eraseIf(*tiles.mutable_blockdata(), [&](const tutorial::MapBlockRecord &tile) {
        const std::int64_t place = tile.point().x() * Row + tile.point().y();
        // isNews stands first so that it is asked about every tile, also when all of them are sent
        // anyway.
        return !viewer.isNews(Player::Topic::Tile, place, tile.SerializeAsString()) && onlyNews;
    });
    return tiles;
}

void tellOfCity(const World &world, MapPoint city)
{
    std::set<MapPoint> around;
    // For a city at (100, 100) these are the sixteen tiles from (98, 98) to (101, 101).
    for (int x = -2; x <= 1; ++x)
        for (int y = -2; y <= 1; ++y)
            around.insert(city + MapPoint(x, y));
    tellOfTiles(world, around);
}

void tellOfRulers(Player &to, const std::set<std::int64_t> &rulers, bool onlyNews)
{
    tutorial::NotityPlayerListPB players;
    tutorial::NotityCityListPB cities;
    // Players are sent one by one through sendRecord, while settlers are gathered into one pair of
    // messages at the end. An id that belongs to neither is skipped.
    for (const std::int64_t id : rulers)
        if (const Player *player = to.world.find(id)) {
            sendRecord(to, *player, onlyNews);
        } else if (const auto settler = Kingdom::settler(to.world, id)) {
            tutorial::NotityPlayerListPB him;
            tutorial::NotityCityListPB his;
            settler->addTo(to.world, him, his);
            // The player record and the city record are compared as one, so a change in either
            // sends both.
            if (to.isNews(Player::Topic::Ruler, id, him.SerializeAsString() + his.SerializeAsString()) ||
                !onlyNews) {
                players.MergeFrom(him);
                cities.MergeFrom(his);
            }
        }
    // Looks at the settlers alone. The players' records are already on their way by now.
    if (players.listdata().empty())
        return;
    to.send(CMD_NOTITY_MODULE, STC_NOTITY_PLAYERDATA, players);
    to.send(CMD_NOTITY_MODULE, STC_NOTITY_CITYDATA, cities);
}

std::optional<MapPoint> lookedAt(const Player &player)
{
    const auto &lookout = player.state<saved::Lookout>();
    return lookout.has_place() ? std::optional(MapPoint(lookout.place())) : std::nullopt;
}

std::vector<MapPoint> tilesAround(MapPoint middle, int farthest)
{
    std::vector<MapPoint> tiles;
    // On the left and right edge of a ring y takes every step, and between them it jumps from the
    // lower end to the upper. Ring 2 thus gives 5 + 3 * 2 + 5 = 16 tiles, none of them twice.
    for (int ring = 1; ring <= farthest; ++ring)
        for (int x = -ring; x <= ring; ++x)
            for (int y = -ring; y <= ring; y += std::abs(x) == ring ? 1 : 2 * ring)
                if (const MapPoint tile = middle + MapPoint(x, y); tile.isOnMap())
                    tiles.push_back(tile);
    return tiles;
}

void mapRules(Handlers &on)
{
    on.on(CMD_WORLD_MAP_MODULE, CTS_REQUEST_MAPDATA, mapData);
    on.on(CMD_WORLD_MAP_MODULE, CTS_REQUEST_PLAYER_POINT, ownPoints);
    on.every(10, tellOfRulersAround);
}
