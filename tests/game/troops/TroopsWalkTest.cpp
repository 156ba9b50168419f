/*
 * Plays the troop pages as the account "anna" against a local server. The tests open a building's
 * page, tap its buttons by name and compare what the client shows or holds with the server's
 * Player. Some changes, such as gained or wounded troops and finished orders, are made on the
 * server directly. The client hears of them later, so the tests wait for its numbers instead of
 * reading them at once.
 */
#include "engine/tree/Sprite.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/troops.h"
#include "game/core/global.h"
#include "game/core/text/I18n.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/rules/troops/TroopLT.h"
#include "game/screens/troops/CircleScroll.h"
#include "game/screens/troops/troopsPages.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"
#include "localserver/Player.h"
#include "localserver/troops/troops.h"
#include "support/GameWalk.h"
#include <string>
#include <string_view>

namespace
{
struct TroopsWalk : GameWalk {
    TroopsWalk()
    {
        startAs("anna");
        enterGame();
    }
    // The id comes from the client's global state, so this is for use after the constructor has
    // entered the game.
    static Player &in(LocalServer &server) { return *server.world.find(global().playerid); }
    void visit(std::int64_t building)
    {
        popToMain();
        openBuildingLayerByObjID(building);
        advance(0.6);
    }
    std::int64_t shown(std::string_view label)
    {
        // The commas must go, since std::stoll stops at the first character that isn't part of the
        // number: "1,200" would read as 1.
        std::string number = text(label);
        std::erase(number, ',');
        return std::stoll(number);
    }
    bool has(std::int64_t troop, std::int64_t count)
    {
        // Counts idle troops, so those still in a queue or in the hospital don't make up the
        // number.
        return waitUntil([=] { return barracksMgr().GetIdleTroopCount(troop) == count; });
    }
    void finish(QueueType queue)
    {
        // The order's id is taken from the client, which must have heard of the order first;
        // front() on an empty list would be undefined.
        ASSERT_TRUE(waitUntil([=] { return !barracksMgr().GetQueueOrders(queue).empty(); }));
        in(server).finish(barracksMgr().GetQueueOrders(queue).front().timeInfo->timeID);
    }
};
}

TEST_F(TroopsWalk, TrainsHealsAndBuildsForThePricesShown)
{
    Player &anna = in(server);
    std::int64_t slingers = troopsAtHome(anna)[Slingers];

    visit(Build_Cate::Build_ShootingRange);
    // Batch and price are read before the tap, as they are the promise that it must keep. The
    // variable wood is what should be left afterwards.
    const std::int64_t batch = shown("lab_count"), wood = anna.count(WOOD) - shown("lab_resource_358");
    tap("btn_product_army");
    ASSERT_TRUE(sees("barlayer"));
    EXPECT_EQ(anna.count(WOOD), wood);
    finish(ShootingRangeProQue);
    // The expected number grows within the condition, so that the later checks build on it.
    ASSERT_TRUE(has(Slingers, slingers += batch));
    ASSERT_TRUE(sees("BottomPopLayer"));
    EXPECT_TRUE(node("BottomPopLayer").find<Sprite>("img_icon")->picture())
        << "news of archers show their face";
    const std::int64_t gold = anna.count(GOLD) - shown("lab_dm_count");
    tap("btn_pro_instant");
    ASSERT_TRUE(has(Slingers, slingers += batch));
    EXPECT_EQ(anna.count(GOLD), gold);

    // Fifty leave the troops at home and return as wounded. Once cured, the idle number must be
    // back at its value from before.
    takeTroops(anna, {{Slingers, 50}});
    woundTroops(anna, {{Slingers, 50}});
    visit(Build_Cate::Build_Hospital);
    ASSERT_TRUE(sees("lab_row_time"));
    tap("btn_craft_time");
    ASSERT_TRUE(sees("cure_bar"));
    finish(CureProQue);
    ASSERT_TRUE(has(Slingers, slingers));
    EXPECT_TRUE(shows("empty") && !shows("cure_bar"));

    gainTroops(anna, {{Caltrops, 10}});
    ASSERT_TRUE(has(Caltrops, 10));
    visit(Build_Cate::Build_Wall);
    // One tap adds one trap to the order, so the 10 that were given become 11. The drill ground's
    // label shows the same number before its slash.
    tap("btn_add");
    tap("btn_train");
    finish(TrapProQue);
    ASSERT_TRUE(has(Caltrops, 11));

    openPage(DrillGroundPage);
    advance(0.6);
    EXPECT_TRUE(text("lab_defence_num").starts_with("11/"));
    EXPECT_TRUE(reads("Slingers"));
}

TEST_F(TroopsWalk, TearsTrapsDownOnceThoughTheServerIsSlowAndTheLineFalls)
{
    Player &anna = in(server);
    gainTroops(anna, {{Caltrops, 40}});
    ASSERT_TRUE(has(Caltrops, 40));
    visit(Build_Cate::Build_Wall);
    // Two traps go in each round: 40, 38, 36.
    for (const std::int64_t left : {38, 36}) {
        tap("btn_reduce");
        tap("btn_reduce");
        server.trouble.slow = 3;
        tap("btn_dismiss");
        // These taps land while the slow answer is still due. If one of them started a second
        // order, fewer traps than left would remain.
        for (const char *again : {"btn_dismiss", "btn_reduce", "btn_dismiss"}) {
            advance(0.6);
            tapAt(node(again).worldBox().center());
        }
        // In the second round the connection is also cut after the order was given, and the order
        // must still count exactly once, on the client and on the server.
        if (left == 36)
            server.dropLines();
        EXPECT_TRUE(has(Caltrops, left));
        EXPECT_EQ(trapsOf(anna)[Caltrops], left);
        // The delay is lifted and a second passes, so that the next round starts from a settled
        // page.
        server.trouble.slow = 0;
        advance(1);
    }
}

TEST_F(TroopsWalk, UnlocksAKindWithFragmentsAndStrengthensIt)
{
    in(server).change(TroopLT::GetFragment(Axemen), 100, int(WheelSys));
    visit(Build_Cate::Build_Barrack);
    node<CircleScroll>("wheel").rotationToIndex(5);
    // The button's text depends on the kind that the wheel has turned to, so the tap waits for the
    // right one.
    ASSERT_TRUE(waitUntil([&] { return text("btn_goto_unlock") == i18n("open_slot_btn_text"); }));
    tap("btn_goto_unlock");
    ASSERT_TRUE(waitUntil([&] { return shows("btn_strengthen"); }));
    EXPECT_FALSE(node("head_83004").isGrey());
    advance(3);
    back(); // the new troop's popup
    advance(2);

    tap("btn_strengthen");
    advance(1);
    tap("btn_use");
    ASSERT_TRUE(waitUntil([] { return barracksMgr().getTroopLv(Axemen) == 2; }));
    EXPECT_TRUE(waitUntil([&] { return reads("Axemen LV.2"); }));
    const std::string attack = std::to_string(std::int64_t(TroopLT::GetBaseInfo(Axemen).Attack));
    // The text ends at the plus sign, so the size of the gain isn't checked.
    EXPECT_TRUE(waitUntil([&] { return reads("Attack: " + attack + " +"); })) << "it is celebrated";
}
