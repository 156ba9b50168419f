/*
 * Plays whole visits to a city through the client's own screens while a local server, held in the
 * same process, answers. Each walk picks a prepared account, enters the game, acts by taps or
 * manager calls and then waits until the client's model shows the server's answer. Expected
 * figures are read before the act that changes them, so the checks rest on differences and not on
 * fixed amounts. The last walk also changes the server's world directly, and the client has to
 * learn of it by itself.
 */
#include "game/core/constants/items.h"
#include "game/core/global.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/city/BuildingLogic.h"
#include "game/model/city/CityMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/troops/BarracksMgr.h"
#include "localserver/alliance/membership.h"
#include "localserver/marches/allies.h"
#include "localserver/troops/troops.h"
#include "support/GameWalk.h"
#include <cmath>
#include <string>

// From an empty slot to a farm, its first harvest, its next level and its end.
TEST_F(GameWalk, ANewcomerBuildsAFarmAndHarvestsIt)
{
    constexpr int Slot = 2006;
    startAsTaughtNewcomer();
    enterGame();
    advance(1);
    // Looks the farm up anew on each call, because the building comes into being, changes level
    // and vanishes during the walk. After the demolition it returns null.
    const auto farm = [] {
        return cityMgr().GetCurrentCityItem()->GetHighestBuilding(Build_Cate::Build_Farm);
    };

    tapBuilding(Build_Cate::Build_Smithy);
    EXPECT_FALSE(shows("btn_upgrade")) << "it is locked";

    tapSlot(Slot);
    ASSERT_TRUE(sees("wheel"));
    tap("btn_build");
    ASSERT_TRUE(sees("panel_buildingup"));
    EXPECT_EQ(farm()->place, Slot);
    ASSERT_TRUE(sees("freeHarvest"));
    tap("freeHarvest");
    ASSERT_TRUE(waitUntil([&] { return farm()->Lv == 1; }));
    EXPECT_FALSE(shows("panel_buildingup"));

    advance(3);
    // Both amounts are taken before the tap, which moves the waiting food into the stock. With
    // 1000 in stock and 20 waiting, the manager must say 1020 at once, while the label still reads
    // 1000 until the coins have landed.
    const std::int64_t food = playerMgr().GetGoodsCount(FOOD), waiting = farm()->GetResource(FOOD);
    const std::string shown = text("lab_food");
    tap("resourceArmature");
    ASSERT_TRUE(sees("coin"));
    EXPECT_EQ(playerMgr().GetGoodsCount(FOOD), food + waiting);
    EXPECT_EQ(text("lab_food"), shown) << "the bar waits for the coins";
    advance(3);
    EXPECT_EQ(text("lab_food"), convertNumberWithUnit(double(food + waiting)));
    EXPECT_EQ(node("resourceArmature").opacity(), 0);

    tapBuilding(Build_Cate::Build_Farm);
    ASSERT_TRUE(sees("btn_deconstruct"));
    // The button is tapped twice with a second between, and only then does the walk wait for the
    // lookup to come back empty.
    tap("btn_deconstruct");
    advance(1);
    tap("btn_deconstruct");
    ASSERT_TRUE(waitUntil([&] { return !farm(); }));
    EXPECT_FALSE(shows("building_21000"));
}

// An order goes out, and the farm rises when its time is over.
TEST_F(GameWalk, APlayerRaisesAFarm)
{
    startAs("farmer");
    enterGame();
    const auto farm = [] {
        return cityMgr().GetCurrentCityItem()->GetHighestBuilding(Build_Cate::Build_Farm);
    };
    const ObjectId id = farm()->id;
    const int level = farm()->Lv;
    const std::int64_t wood = playerMgr().GetGoodsCount(WOOD), power = playerMgr().GetGoodsCount(POWER);
    // Asks afresh each time, as the answer carries both the state and the timer that stands in the
    // way.
    const auto check = [&] { return BuildingLogic::IsCanUpgradeBuilding(id.ObjectID, true, id.PrivateID); };
    ASSERT_EQ(check().state, OperateState::QueueFull) << "the quarry is being raised";
    // The full queue's answer names the timer that fills it, so cancelling that one makes room.
    // The state then becomes NotCond, from which the order below still goes through.
    timeQueueMgr().CancelTimeQueue(check().data->EndTime->timeID);
    ASSERT_TRUE(waitUntil([&] { return check().state == OperateState::NotCond; }));

    // Read before the order, so that the running timer can be held against the time the player was
    // told.
    const std::int64_t promised = check().data->RealTime;
    cityMgr().UpgradeBuilding(id.ObjectID, id.PrivateID, PM_Resources);
    ASSERT_TRUE(waitUntil([&] { return farm()->isBusy(); }));
    EXPECT_LT(playerMgr().GetGoodsCount(WOOD), wood);
    EXPECT_EQ(farm()->timeInfo->interval, promised);
    // One item has to cover all that is left of the timer, since nothing else here shortens it.
    timeQueueMgr().SpeedUp(farm()->timeInfo->timeID, SpeedUp8H, 1);
    ASSERT_TRUE(waitUntil([&] { return farm()->Lv == level + 1; }));
    EXPECT_FALSE(farm()->isBusy());
    EXPECT_GT(playerMgr().GetGoodsCount(POWER), power);
}

// The farm's panel is opened once and stays open. Both changes happen on the server, so the new
// texts can appear only if the panel refreshes itself.
TEST_F(GameWalk, AnOpenFarmFollowsWhatResearchBringsAndGuestsEat)
{
    startAs("veteran");
    enterGame();
    Player &host = *server.world.find(global().playerid), &ally = *server.world.rolesOf("ally")[0];
    tapBuilding(Build_Cate::Build_Farm);
    const ObjectId farm = cityMgr().GetCurrentCityItem()->GetHighestBuilding(Build_Cate::Build_Farm)->id;
    // Builds the text the panel should show from the model's current figures. The waits below
    // compare such texts, so a change must be large enough to survive the rounding to be noticed.
    const auto output = [&] {
        const auto figures = BuildingLogic::GetFarmInfo(farm.ObjectID, farm.PrivateID);
        return outOf(figures.OutPut, figures.TotalOutPut);
    };
    const auto eaten = [] { return convertkDecimalStyle(std::llround(barracksMgr().GetTroopUpKeep())); };
    const std::string outputBefore = output(), eatenBefore = eaten();
    ASSERT_TRUE(reads(outputBefore));
    EXPECT_TRUE(reads(eatenBefore));

    // The account must have a study under way, for at(0) throws on an empty list.
    host.finish(host.timers("study").at(0).id()); // better ploughs
    ASSERT_TRUE(waitUntil([&] { return output() != outputBefore; }));
    EXPECT_TRUE(reads(output()));

    // Membership comes before the reinforcement, and the ally needs at least one kind of troops at
    // home, as the first entry is dereferenced unchecked. Ending the army timers brings the march
    // in without waiting for it.
    enterAlliance(ally, allianceOf(host));
    ASSERT_EQ(reinforce(ally, host.id, {*troopsAtHome(ally).begin()}), Err_None);
    for (const Timer &march : server.world.timers("army"))
        server.world.finish(march.id());
    ASSERT_TRUE(waitUntil([&] { return eaten() != eatenBefore; }));
    EXPECT_TRUE(reads(eaten()));
}
