#include "game/core/constants/map.h"
#include "game/core/messageParts.h"
#include "localserver/alliance/membership.h"
#include "localserver/map/Kingdom.h"
#include "localserver/map/land.h"
#include "localserver/marches/armies.h"
#include "proto/NotityDataPB.pb.h"
#include "support/ServerTest.h"

namespace
{
struct ServerMap : ServerTest {
    const MapPoint home{anna.player.city().mapblock().posinfo()};

    // What she hears when she looks there.
    tutorial::MapDataPB look(MapPoint place)
    {
        tutorial::MapDataPB request;
        write(*request.mutable_point(), place);
        anna.heard.clear();
        return anna.ask(CMD_WORLD_MAP_MODULE, CTS_REQUEST_MAPDATA, request);
    }
    static int freeTiles(const tutorial::MapDataPB &reply)
    {
        int count = 0;
        for (const char byte : reply.freeland())
            count += std::popcount(static_cast<unsigned char>(byte));
        return count;
    }
    template <class Message>
    std::vector<Message> allHeard(int module, int action) const
    {
        std::vector<Message> all;
        for (CommandMessage message : anna.heard)
            if (message.Cmd() == module && message.Action() == action)
                all.emplace_back().ParseFromString(std::string(message.ReadBinary()));
        return all;
    }
    // Whose city her map shows there, by what she has heard since.
    std::int64_t rulerAt(MapPoint place) const
    {
        std::int64_t ruler = 0;
        for (const auto &news : allHeard<tutorial::MapDataPB>(CMD_WORLD_MAP_MODULE, STC_UPDATE_MAPDATA))
            for (const auto &tile : news.blockdata())
                if (MapPoint(tile.point()) == place)
                    ruler = tile.playerid();
        return ruler;
    }
    std::map<std::int64_t, int> levelsHeard() const
    {
        std::map<std::int64_t, int> levels;
        for (const auto &news : allHeard<tutorial::NotityCityListPB>(CMD_NOTITY_MODULE, STC_NOTITY_CITYDATA))
            for (const auto &city : news.listdata())
                levels[city.playerid()] = city.citylv();
        return levels;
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
    const int side = 2 * all.reach() + 1;
    EXPECT_EQ(freeTiles(all) + all.blockdata_size(), side * side);

    look(home);
    EXPECT_LT(bytesHeard(), whole / 10);

    const auto monster =
        std::ranges::find(all.blockdata(), int(Block_Monster), &tutorial::MapBlockRecord::cate);
    ASSERT_NE(monster, all.blockdata().end());
    anna.player.forgetHeard(); // another line: nobody tells it that the monster has fallen meanwhile
    world.transaction([&] { clearTile(world, MapPoint(monster->point())); });
    anna.player.forgetHeard();
    EXPECT_EQ(freeTiles(look(home)), freeTiles(all) + 1);
}

TEST_F(ServerMap, ShowsAtOnceWhoSettlesAndWhereHeMoves)
{
    look(home);
    Player *cara = nullptr;
    world.transaction([&] { cara = world.rolesOf("cara")[0]; });
    const MapPoint first(cara->city().mapblock().posinfo()), next = first + MapPoint(2, 2);
    EXPECT_EQ(rulerAt(first), cara->id);

    world.transaction([&] { write(*cara->city().mutable_mapblock()->mutable_posinfo(), next); });
    EXPECT_EQ(rulerAt(next), cara->id);
    EXPECT_NE(rulerAt(first), cara->id);
}

// She looks at home, among the residents, and then where only settlers live.
TEST_F(ServerMap, TellsWithANewDayWhoHasGrownAroundThePlaceThatIsLookedAt)
{
    settleResidents(world);
    pass(1);
    int day = 0;
    for (const MapPoint place : {home, MapPoint(500, 200)}) {
        SCOPED_TRACE(place.x);
        const auto isAround = [&](const auto &ruler) {
            const MapPoint way = homeOf(world, ruler.first) - place;
            return std::abs(way.x) <= 25 && std::abs(way.y) <= 25;
        };
        look(place);
        std::map<std::int64_t, int> known = levelsHeard();
        pass(ONE_HOUR_SEC - 30);
        anna.heard.clear();
        beginDay(day += 9);
        pass(30);
        std::map<std::int64_t, int> now = levelsHeard();
        EXPECT_GT(now.size(), 20);
        EXPECT_TRUE(std::ranges::all_of(now, isAround));
        now.merge(known);
        for (const auto &ruler : now | std::views::filter(isAround))
            EXPECT_EQ(ruler.second, Kingdom::cityLevel(world, ruler.first)) << ruler.first;
    }
}
