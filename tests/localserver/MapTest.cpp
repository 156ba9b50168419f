#include "game/core/constants/map.h"
#include "game/core/messageParts.h"
#include "localserver/map/land.h"
#include "support/ServerTest.h"

namespace
{
struct ServerMap : ServerTest {
    const MapPoint home{anna.player.city().mapblock().posinfo()};

    // What she hears when she looks at home.
    tutorial::MapDataPB look()
    {
        tutorial::MapDataPB request;
        write(*request.mutable_point(), home);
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
    const tutorial::MapDataPB all = look();
    const std::size_t whole = bytesHeard();
    const int side = 2 * all.reach() + 1;
    EXPECT_EQ(freeTiles(all) + all.blockdata_size(), side * side);

    look();
    EXPECT_LT(bytesHeard(), whole / 10);

    const auto monster =
        std::ranges::find(all.blockdata(), int(Block_Monster), &tutorial::MapBlockRecord::cate);
    ASSERT_NE(monster, all.blockdata().end());
    anna.player.forgetHeard(); // another line: nobody tells it that the monster has fallen meanwhile
    world.transaction([&] { clearTile(world, MapPoint(monster->point())); });
    anna.player.forgetHeard();
    EXPECT_EQ(freeTiles(look()), freeTiles(all) + 1);
}
