/*
 * Runs one shift of the gold mine against the local server and then raises the mine's level by
 * gifts, taking every expected figure from the rule table for the mine's current level.
 */
#include "game/core/constants/Build_Cate.h"
#include "game/core/text/I18n.h"
#include "game/model/player/PlayerMgr.h"
#include "game/rules/city/BuildLT.h"
#include "game/ui/screenJumps.h"
#include "localserver/alliance/membership.h"
#include "localserver/city/goldMine.h"
#include "support/GameWalk.h"

TEST_F(GameWalk, SetsTheGoldMineToWorkAndCollects)
{
    constexpr auto Mine = Build_Cate::Build_Gold;
    Player &anna = *server.world.rolesOf("anna")[0];
    enterAlliance(anna, settleResidents(server.world));
    const BuildingLevel level = *BuildLT::GetBaseInfo(Mine, int(anna.level(Mine)));
    // Filled before the login, so the request can start the clock at once.
    anna.city().mutable_goldmine()->set_accumulativeslave(level.NeedSlave);
    startAs("anna");
    enterGame();

    openBuildingLayerByObjID(Mine);
    advance(0.5);
    tap("btn_request");
    ASSERT_TRUE(sees("panel_clock"));
    // Skips the whole shift. The count of slaves then reads 0, so a new shift needs a full set
    // again.
    server.makeTrouble("skip", *level.TimeLimit);
    ASSERT_TRUE(reads(i18n("need_slaves", {{"num", 0}, {"maxNum", level.NeedSlave}})));
    const std::int64_t before = playerMgr().GetGoodsCount(GOLD);
    tap("btn_get");
    EXPECT_TRUE(waitUntil([&] { return playerMgr().GetGoodsCount(GOLD) == before + *level.Capacity; }));

    // Five points above the need must carry over: with a need of 100, a gift of 105 raises the
    // level and leaves 5. The copy in level still holds the old figures.
    learnByGiving(anna, *level.NeedEXP + 5);
    EXPECT_EQ(anna.level(Mine), level.Lv + 1);
    EXPECT_EQ(anna.city().goldmine().accumulativeexp(), 5);
}
