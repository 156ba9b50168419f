/*
 * Logs in as the veteran and compares the server's count of POWER with the sum of building, hero,
 * army and trap power that the client's managers give. It does so after the login, after research
 * has ended, and once more from the client's side when the server's count was altered and the
 * connection dropped.
 */
#include "game/core/constants/objectCateID.h"
#include "game/core/global.h"
#include "game/model/city/CityMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/research/ResearchInstituteMgr.h"
#include "game/model/troops/BarracksMgr.h"
#include "support/GameWalk.h"

// The main screen's number is the total of the profile's.
TEST_F(GameWalk, TheProfileExplainsAllPower)
{
    const auto total = [] {
        return cityMgr().city().GetBuildingPower() + heroMgr().getHeroPower() +
               barracksMgr().GetTroopDataPower(ARMY) + barracksMgr().GetTroopDataPower(TRAP_ARMY);
    };
    startAs("veteran");
    enterGame();
    advance(1);
    Player &veteran = *server.world.find(global().playerid);
    EXPECT_EQ(veteran.count(POWER), total());

    // Without running research the wait below would be over at once and prove nothing.
    ASSERT_TRUE(researchInstituteMgr().underWay());
    server.makeTrouble("skip", 3 * 3600); // research, training and building end
    ASSERT_TRUE(waitUntil([] { return !researchInstituteMgr().underWay(); }));
    advance(1);
    EXPECT_EQ(veteran.count(POWER), total());

    // The 500 go straight into the server's goods, past every manager; the client's own count must
    // then equal the sum of the parts.
    veteran.goods()[POWER] += 500; // as research did in an older world
    server.dropLines();
    EXPECT_TRUE(waitUntil([&] { return playerMgr().GetGoodsCount(POWER) == total(); }));
}
