/*
 * Plays longer stretches of the game through its real pages against the local server. A prepared
 * player sits down, buttons are pressed by name, and the outcome is read from the server's own
 * record of the player through me(). Answers take time, so most checks wait for a condition
 * instead of looking once. The steps build on each other: later ones use the city, timers and
 * goods that earlier ones left behind.
 */
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/times.h"
#include "game/core/tables/ObjectLT.h"
#include "game/core/text/TimeText.h"
#include "game/model/research/ResearchInstituteMgr.h"
#include "game/screens/city/pages/CityWallController.h"
#include "game/screens/goods/UseItemsController.h"
#include "game/ui/UINavigationController.h"
#include "localserver/alliance/activities.pb.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/troops/garrison.h"
#include "support/Sitting.h"
#include <algorithm>
#include <map>
#include <string>

namespace
{
using CityOrdersWalk = Sitting;
}

TEST_F(CityOrdersWalk, PutTheCityInOrderAfterADefeat)
{
    sitDown("veteran");
    meet("wound");
    openBuilding(Build_Cate::Build_Hospital);
    const auto wounded = [&] { return troopsIn(me(), TroopState::Troop_Injured); };
    TroopCounts left = wounded();
    // The second kind in map order, which must match the second row of the page (index 1 below).
    // The prepared player needs at least two kinds of wounded troops for this.
    const std::int64_t second = std::next(left.begin())->first;
    press("btn_dismiss", 1);
    press("btn_dismiss_wounded");
    ASSERT_TRUE(waitUntil([&] { return wounded() != left; }));
    // Kinds whose number has not changed are dropped from the old counts. What remains are the
    // kinds that were dismissed, and that must be the second one alone.
    std::erase_if(left,
                  [now = wounded()](const auto &kind) { return valueIn(now, kind.first) == kind.second; });
    ASSERT_EQ(left.size(), 1u);
    EXPECT_EQ(left.begin()->first, second);

    meet("burn");
    const std::int64_t culture = me().count(CULTURE_LEVEL);
    popToMain();
    CityWallController::openCulture();
    press("btn_gold_resume");
    // The server has to record the higher culture and the page has to take its button away.
    EXPECT_TRUE(waitUntil([&] { return me().count(CULTURE_LEVEL) > culture && !shows("btn_gold_resume"); }));

    openBuilding(Build_Cate::Build_Gold);
    press("btn_request");
    EXPECT_TRUE(waitUntil([&] { return asksForSlaves(me()); }));

    server.world.transaction([&] { // for want of any, he buys what hastens it
        std::map<std::int64_t, std::int64_t> all;
        for (const auto &[object, count] : me().goods())
            if (const auto gives = ObjectLT::GetResult(object);
                !gives.empty() && gives[0].key == SPEED_UP_TIME)
                all[object] = -count;
        me().change(all);
    });
    popToMain();
    const auto study = researchInstituteMgr().underWay()->timeInfo;
    const std::int64_t end = me().timer(study->timeID)->end();
    openOver<UseItemsController>(study);
    press("btn_buy_new");
    press("btn_up");
    // Read before the items are used, while the page still shows what the two pieces would save.
    const std::string saved = text("lab_saved");
    press("btn_use");
    const auto now = [&] { return std::int64_t(me().timer(study->timeID)->end()); };
    EXPECT_TRUE(waitUntil([&] { return now() < end; }));
    // The timer's end has moved forward by some seconds, and written out they must match what the
    // page had promised.
    EXPECT_EQ(i18n("items_saves", {{"time", getTimeStringBySeconds(end - now())}}), saved) << "two pieces";
}

TEST_F(CityOrdersWalk, ServeTheChosenOfTwoFarms)
{
    constexpr int First = 2002, Second = 2006;
    // With one charge in the bag, btn_destroy further down can demolish without buying first.
    sitDown("veteran", {{BlastingPowder, 1}});
    pass(ONE_HOUR_SEC); // the builder is free
    // Looks the building up anew on each call, because buildings come and go during the test. An
    // empty slot gives null.
    const auto at = [&](int slot) -> const tutorial::BuildingPB * {
        for (const auto &building : std::as_const(me()).city().buildinglist())
            if (building.mapblock().posinfo().x() == slot)
                return &building;
        return nullptr;
    };
    const auto stock = [&](int slot) { return at(slot)->resource().resourcelist(0).value(); };
    // Timer id 0 means that no work is running on the building.
    const auto isRaised = [&](int slot) { return at(slot)->timeinfo().timeid() != 0; };
    // The first farm's stock before the harvest is the measure: the second must fall below a tenth
    // of it, which allows for new yield before the check, and the first must not lose anything.
    const auto waiting = stock(First);
    tapSlot(Second);
    press("@bonus_get_reward");
    EXPECT_TRUE(waitUntil([&] { return stock(Second) < waiting / 10; }));
    EXPECT_GE(stock(First), waiting);

    press("btn_upgrade");
    press("btn_upgrade");
    ASSERT_TRUE(waitUntil([&] { return isRaised(Second); }));
    EXPECT_FALSE(isRaised(First));
    press("btn_speedup"); // his allies help first
    const auto &pleas = std::as_const(me()).state<saved::Pleas>().waits();
    EXPECT_TRUE(waitUntil([&] {
        // Exactly one plea may carry the timer of this work.
        return std::ranges::count(pleas, at(Second)->timeinfo().timeid(), &saved::Pleas::Wait::timeid) == 1;
    }));

    press("btn_cancel_build"); // its question goes with the work
    me().finish(at(Second)->timeinfo().timeid());
    press("btn_deconstruct");
    press("btn_destroy");
    EXPECT_TRUE(waitUntil([&] { return !at(Second); }));
    EXPECT_TRUE(at(First));

    tapSlot(Second);
    press("btn_instant_build");
    // The question does not come up in each state of the city, so it is answered just when it is
    // there.
    if (shows("btn_left"))
        press("btn_left");
    ASSERT_TRUE(waitUntil([&] { return at(Second); }));
    EXPECT_FALSE(isRaised(Second)) << "for gold it stands at once";
}
