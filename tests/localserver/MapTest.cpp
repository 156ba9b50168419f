/*
 * Checks that a phone's map stays complete although the server sends a line only what is new to
 * it. `ServerMap` asks for the map around a place and measures the reply. `KnownMap` rebuilds from
 * the messages heard what a client would show. `LivingKingdom` lets Anna keep a map open and
 * compares it with that of a latecomer, whose record of what he was told is wiped before each
 * look, so that he gets everything afresh.
 */
#include "game/core/constants/map.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/messageParts.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/boosts/boosts.h"
#include "localserver/map/Kingdom.h"
#include "localserver/map/land.h"
#include "localserver/marches/armies.h"
#include "proto/NotityDataPB.pb.h"
#include "support/ServerTest.h"
#include "support/fields.h"
#include <algorithm>
#include <bit>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace
{
struct ServerMap : ServerTest {
    // Read once when the fixture is built; it doesn't follow the city if that moves.
    const MapPoint home{anna.player.city().mapblock().posinfo()};

    // What she hears when she looks there.
    tutorial::MapDataPB look(MapPoint place)
    {
        tutorial::MapDataPB request;
        write(*request.mutable_point(), place);
        // Emptied before the question, so that bytesHeard() measures this one look.
        anna.heard.clear();
        return anna.ask(CMD_WORLD_MAP_MODULE, CTS_REQUEST_MAPDATA, request);
    }
    static int freeTiles(const tutorial::MapDataPB &reply)
    {
        int count = 0;
        // Each set bit stands for one free tile. The cast is needed because std::popcount takes
        // unsigned types only.
        for (const char byte : reply.freeland())
            count += std::popcount(static_cast<unsigned char>(byte));
        return count;
    }
    std::size_t bytesHeard() const
    {
        std::size_t sum = 0;
        for (const CommandMessage &message : anna.heard)
            sum += message.encode().size();
        return sum;
    }
};
}

TEST_F(ServerMap, TellsALineOnlyWhatIsNewToIt)
{
    const tutorial::MapDataPB all = look(home);
    const std::size_t whole = bytesHeard();
    // The square reaches equally far to all sides: a reach of 9 gives 19 * 19 = 361 tiles. Each
    // must be told exactly once, as a bit for free land or as a record.
    const int side = 2 * all.reach() + 1;
    EXPECT_EQ(freeTiles(all) + all.blockdata_size(), side * side);

    look(home);
    // Nothing has changed, so the second reply may take less than a tenth of the first one's
    // bytes.
    EXPECT_LT(bytesHeard(), whole / 10);

    const auto monster =
        std::ranges::find(all.blockdata(), int(Block_Monster), &tutorial::MapBlockRecord::cate);
    ASSERT_NE(monster, all.blockdata().end());
    anna.player.forgetHeard(); // another line: nobody tells it that the monster has fallen meanwhile
    world.transaction([&] { clearTile(world, MapPoint(monster->point())); });
    // Forgotten again after the change, so that the whole square is told once more and the two
    // counts can be compared.
    anna.player.forgetHeard();
    EXPECT_EQ(freeTiles(look(home)), freeTiles(all) + 1);
}

namespace
{
// The map by all that a phone has heard.
struct KnownMap {
    // A point that is missing here counts as free.
    std::map<MapPoint, std::string> tiles; // but free land
    std::map<std::int64_t, std::string> players, cities;

    // Applies one message; the order of the calls is the order in which the phone heard them.
    // Records are kept as text, which makes two maps comparable and a difference readable. A
    // record replaces the one before it.
    void hear(const CommandMessage &message)
    {
        if (const auto news = read<tutorial::NotityPlayerListPB>(message, STC_NOTITY_PLAYERDATA))
            for (tutorial::NotityPlayerPB player : news->listdata()) {
                player.clear_logintime(); // for who is there it is always now
                players[player.playerid()] = written(player.SerializeAsString());
            }
        if (const auto news = read<tutorial::NotityCityListPB>(message, STC_NOTITY_CITYDATA))
            for (const auto &city : news->listdata())
                cities[city.playerid()] = written(city.SerializeAsString());
        for (const int action : {STC_UPDATE_MAPDATA, STC_REQUEST_MAPDATA_BACK})
            if (const auto news = read<tutorial::MapDataPB>(message, action)) {
                for (const auto &tile : news->blockdata())
                    put(tile);
                const int side = 2 * news->reach() + 1;
                // Bits run through the square column by column, the lowest bit of each byte first.
                // With a reach of 2 the side is 5, and bit 7 is x = 1 - 2 = -1, y = 2 - 2 = 0 from
                // the centre.
                for (int bit = 0; bit < 8 * int(news->freeland().size()); ++bit)
                    if (news->freeland()[std::size_t(bit) / 8] >> bit % 8 & 1)
                        tiles.erase(MapPoint(news->point()) +
                                    MapPoint(bit / side - news->reach(), bit % side - news->reach()));
            }
    }

private:
    template <class News>
    static std::optional<News> read(CommandMessage message, int action)
    {
        // The message is taken by value, so each attempt to read it as another type starts from a
        // fresh copy.
        News news;
        const int module =
            std::is_same_v<News, tutorial::MapDataPB> ? CMD_WORLD_MAP_MODULE : CMD_NOTITY_MODULE;
        if (message.Cmd() != module || message.Action() != action ||
            !news.ParseFromString(std::string(message.ReadBinary())))
            return {};
        return news;
    }
    // What runs counts on by itself: only its end is told.
    void put(tutorial::MapBlockRecord tile)
    {
        const MapPoint point(tile.point());
        // Free land is kept by leaving it out, but a free tile with a march to or from it stays,
        // for the phone has to draw that.
        if (tile.cate() == int(Block_Ldle) && tile.battlelist().empty() && tile.atklist().empty())
            return void(tiles.erase(point));
        // Two looks at different times would differ in every countdown, so these go before the
        // comparison. A mutable_ call also creates a part that was absent; that does no harm,
        // because each stored tile of both maps passes through here.
        for (auto *list : {tile.mutable_battlelist(), tile.mutable_atklist(), tile.mutable_declarelist(),
                           tile.mutable_bedeclarelist()})
            for (auto &march : *list)
                march.mutable_timeinfo()->clear_remaining();
        tile.mutable_timeinfo()->clear_remaining();
        tile.mutable_gatherdata()->clear_resource();
        tile.mutable_gatherdata()->mutable_timeinfo()->clear_remaining();
        tile.mutable_thronedata()->clear_occupantinterval();
        tile.mutable_thronedata()->mutable_wartimeinfo()->clear_remaining();
        tile.mutable_thronedata()->mutable_addhonortimeinfo()->clear_remaining();
        tiles[point] = written(tile.SerializeAsString());
    }
};

// Anna plays on. The latecomer opens his map anew each time.
struct LivingKingdom : ServerMap {
    Phone latecomer{world, "latecomer"};
    KnownMap hers;

    static void listen(Phone &phone, KnownMap &map)
    {
        // Takes the messages out of the phone, so none is applied twice.
        for (const CommandMessage &message : std::exchange(phone.heard, {}))
            map.hear(message);
    }
    static void lookAt(MapPoint place, Phone &phone, KnownMap &map)
    {
        tutorial::MapDataPB request;
        write(*request.mutable_point(), place);
        phone.ask(CMD_WORLD_MAP_MODULE, CTS_REQUEST_MAPDATA, request);
        listen(phone, map);
    }
    // Of the tiles around the place that she looks at, and with `rulers` of those who live there.
    void expectToldAll(MapPoint place, bool rulers = true)
    {
        // His map starts empty and his line forgets everything, so he is told all there is now.
        // Anna only listens: whatever she lacks, no notice has brought her.
        KnownMap his;
        latecomer.player.forgetHeard();
        latecomer.heard.clear();
        lookAt(place, latecomer, his);
        listen(anna, hers);
        for (int x = -25; x <= 25; ++x)
            for (int y = -25; y <= 25; ++y)
                EXPECT_EQ(valueIn(hers.tiles, place + MapPoint(x, y)),
                          valueIn(his.tiles, place + MapPoint(x, y)));
        // Goes by what he was told. Anna may know more rulers from before, which is no mistake.
        for (const auto &[id, player] : his.players)
            EXPECT_TRUE(!rulers || hers.players[id] == player) << hers.players[id] << " is " << player;
        for (const auto &[id, city] : his.cities)
            EXPECT_TRUE(!rulers || hers.cities[id] == city) << hers.cities[id] << " is " << city;
    }
};
}

TEST_F(LivingKingdom, ShowsOnAnOpenMapWhatWhoOpensItNowIsTold)
{
    settleResidents(world);
    pass(60);
    const std::vector<Settler> settlers =
        Kingdom::settlers(world, home - MapPoint(9, 9), home + MapPoint(9, 9));
    Player *friendOfHers = nullptr;
    std::int64_t alliance = 0;
    // Writes the position straight into the city, with no request to move. `friendOfHers` is null
    // until the first event has run, so the order of the events matters: each builds on those
    // before it.
    const auto settle = [&](MapPoint place) {
        write(*friendOfHers->city().mutable_mapblock()->mutable_posinfo(), place);
    };
    const auto bear = [&](const std::string &name) { friendOfHers->state<saved::Role>().set_name(name); };
    const auto trouble = [&](const char *what, std::int64_t value) {
        handlers().troubleNamed(what)(world, value);
    };
    const std::map<std::int64_t, double> shield{{PropertyAdditionID::WarFreeBuff, 1}};
    const std::pair<const char *, std::function<void()>> events[] = {
        {"a friend settles", [&] { friendOfHers = world.rolesOf("cara")[0]; }},
        {"she takes a settler's name", [&] { bear(settlers[0].name); }},
        {"and the one that he has taken then",
         [&] { ben.player.state<saved::Role>().set_name(settlers[0].name + " II"); }},
        {"she moves where another settler lives", [&] { settle(settlers[1].city); }},
        {"and away", [&] { settle(home + MapPoint(2, 3)); }},
        {"and gives the name back", [&] { bear("Cara"); }},
        {"she founds an alliance", [&] { alliance = foundAlliance(*friendOfHers, {}); }},
        {"which takes another tag",
         [&] { changeAlliance(world, alliance).mutable_record()->set_sign("NEW"); }},
        {"she is under a shield", [&] { startBuff(*friendOfHers, shield, 60); }},
        {"her city burns", [&] { trouble("burn", friendOfHers->id); }},
        {"and a settler's",
         [&] { world.start({.kind = "raid", .seconds = 3000, .subject = settlers[2].id}); }},
        {"a settler attacks her", [&] { trouble("attack", friendOfHers->id); }},
        {"festival monsters come", [&] { trouble("flock", friendOfHers->id); }},
        {"she is queen", [&] { trouble("crown", friendOfHers->id); }},
        {"there is war", [&] { trouble("war", 1); }},
    };
    // The only time that Anna asks during the events. From here on her map lives on notices alone.
    lookAt(home, anna, hers);
    for (const auto &[what, happens] : events) {
        SCOPED_TRACE(what);
        world.transaction(happens);
        // Tiles must be right at once, but names and cities of rulers may lag a little: they are
        // compared after ten seconds.
        expectToldAll(home, false);
        pass(10);
        expectToldAll(home);
    }
    constexpr MapPoint throne{MapMaxX / 2, MapMaxY / 2}, corner{0, MapMaxY - 1};
    // Home comes twice, so that she also returns to a place that she saw days ago. The corner
    // makes the square reach over the map's edge.
    for (const MapPoint place : {home, throne, corner, home})
        for (const int seconds : {590, 3590, ONE_DAY_SEC}) {
            SCOPED_TRACE(place.x + seconds);
            lookAt(place, anna, hers);
            expectToldAll(place);
            pass(seconds);
            // Rounds the pauses up to 600 and 3600 seconds, so that the look comes just after what
            // ends on the full ten minutes or the full hour.
            pass(10);
            expectToldAll(place);
        }
}
