/*
 * Follows one player's research through client and server together, from cancelling over a paid
 * order to an instant one. The server's player object is read directly to see what was spent,
 * while the academy and the boosts show what the client has learned. Answers take time, so each
 * order is followed by a wait for its effect before the next step.
 */
#include "engine/time/Scheduler.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/technologies.h"
#include "game/core/global.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/research/ResearchInstituteMgr.h"
#include "localserver/Player.h"
#include "support/GameWalk.h"

// The academy of a player against the real server, from the order to the bonus.
TEST_F(GameWalk, ResearchesAndGetsTheBonus)
{
    startAs("anna");
    enterGame();
    // The player's id is known only after entering the game, so the lookup has to come after it.
    Player &anna = *server.world.find(global().playerid);
    const ResearchInstituteMgr &academy = researchInstituteMgr();
    const auto order = [&](ProductionMode way) {
        researchInstituteMgr().ResearchTechnology(academy.find(Masonry)->id, way);
    };
    const auto speed = [] { return buffMgr().GetAdditionPercentage(PropertyAdditionID::Construction); };
    ASSERT_TRUE(academy.underWay());
    EXPECT_EQ(academy.underWay()->id.ObjectID, Ploughs);
    // This comes from Masonry at level 1, at 2 percent a level: 0.04 at level 2 and 0.06 at level
    // 3 below.
    EXPECT_DOUBLE_EQ(speed(), 0.02);

    timeQueueMgr().CancelTimeQueue(academy.underWay()->timeInfo->timeID);
    ASSERT_TRUE(waitUntil([&] { return !academy.underWay(); }));
    EXPECT_EQ(academy.GetTechnologyLevel(Ploughs), 1);

    // Read after the cancelling and right before the order, so that the difference is the order's
    // cost alone.
    const std::int64_t silver = anna.count(SILVER);
    order(PM_Resources);
    ASSERT_TRUE(waitUntil([&] { return academy.underWay(); }));
    EXPECT_LT(anna.count(SILVER), silver);
    // Ends the research on the server's side, which spares the test its running time.
    anna.finish(academy.underWay()->timeInfo->timeID);
    ASSERT_TRUE(waitUntil([&] { return academy.GetTechnologyLevel(Masonry) == 2; }));
    EXPECT_FALSE(academy.underWay());
    EXPECT_DOUBLE_EQ(speed(), 0.04);
    // Waited for separately, as the news of the opened technology may come after the new level.
    EXPECT_TRUE(waitUntil([&] { return academy.find(Libraries)->UnLock; })) << "it opens others";

    const std::int64_t gold = anna.count(GOLD);
    order(PM_Instant);
    ASSERT_TRUE(waitUntil([&] { return academy.GetTechnologyLevel(Masonry) == 3; }));
    EXPECT_LT(anna.count(GOLD), gold);
    EXPECT_DOUBLE_EQ(speed(), 0.06);
}
