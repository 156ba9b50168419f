/*
 * Checks how the keeper of the troops turns the server's notices into counts, orders, upkeep and
 * power, and what it sends back. The tests speak as the server through muster, trains, heals and
 * say, then read barracksMgr or listen for its events, toasts and messages. The manager is shared
 * with the rest of the game, so the fixture only holds a reference to it and gives the city a
 * single unit of food.
 */
#include "game/model/troops/BarracksMgr.h"
#include "TroopsTest.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/gViewEvent.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/model/player/LvUpMgr.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/rules/troops/TroopLT.h"
#include <cmath>
#include <string>
#include <vector>

namespace
{
using enum TroopState;

struct Barracks : CityTest {
    Barracks() { cityMgr().AddData(city({}, {{FOOD, 1}})); }

    // Gives a kind its level alone, without any counts, as if the server had stored the
    // strengthening before answering the order.
    void raise(std::int64_t troop, int level)
    {
        tutorial::StoreItemPB item;
        item.mutable_objectid()->set_objectid(int(troop));
        item.mutable_troopdata()->set_lv(level);
        barracks.AddData(item);
    }

    BarracksMgr &barracks = barracksMgr();
};
}

TEST_F(Barracks, ANoticeReplacesAllCountsAndUnlocksWhatItNames)
{
    muster({{Militia, 100}, {Militia, 7, Troop_Injured}, {Spearmen, 0, Troop_Idle, 0}, {80500, 9}});
    // Being named is enough: a kind with no troops and level 0 is unlocked, and its level reads as
    // 1.
    EXPECT_TRUE(barracks.CheckTroopLock(Spearmen));
    EXPECT_EQ(barracks.getTroopLv(Spearmen), 1);
    // Of 100 idle, 7 wounded and 9 of an unknown kind, only the 100 count.
    EXPECT_EQ(barracks.GetIdleTroopTotalCount(), 100) << "an unknown kind is skipped";

    muster({{Slingers, 5}, {Caltrops, 3}});
    // The second notice leaves Militia out. That clears its counts, the wounded included, but does
    // not lock it again; only Refresh does.
    EXPECT_EQ(barracks.GetTroopItem(Militia)->count(Troop_Injured), 0);
    EXPECT_EQ(barracks.GetIdleTroopTotalCount(), 5);
    EXPECT_EQ(barracks.GetIdleTroopTotalCount(TRAP_ARMY), 3);
    EXPECT_TRUE(barracks.CheckTroopLock(Militia));

    barracks.Refresh();
    EXPECT_FALSE(barracks.CheckTroopLock(Militia));
}

// The server sends the list whenever an army turns round, and a page that is filled anew forgets what the
// player has chosen.
TEST_F(Barracks, AListThatChangesNothingIsNoNews)
{
    int atHome = 0, marching = 0;
    // The subscriptions are kept in variables because listening lasts no longer than they do.
    const Subscription counts = gViewEvent().on(event_ArmyCount_Change, [&] { ++atHome; }),
                       armies = gViewEvent().on(event_march_army, [&] { ++marching; });
    // The first list holds the troops at home and the second those on the march. Each has its own
    // event, and a first notice that fills both raises both.
    muster({{Militia, 100}}, {{Slingers, 50}});
    EXPECT_EQ(std::pair(atHome, marching), std::pair(1, 1));
    muster({{Militia, 100}}, {{Slingers, 50}});
    EXPECT_EQ(std::pair(atHome, marching), std::pair(1, 1));
    muster({{Militia, 100}}, {{Slingers, 20}});
    EXPECT_EQ(std::pair(atHome, marching), std::pair(1, 2)) << "fewer of them eat";
    // A change of level is news too, though the count stays at 100.
    muster({{Militia, 100, Troop_Idle, 2}}, {{Slingers, 20}});
    EXPECT_EQ(std::pair(atHome, marching), std::pair(2, 2));
}

TEST_F(Barracks, OnlyReadyTroopsEatAndHavePower)
{
    // Rounds up for each kind and level apart, not once for the sum. With an upkeep of 0.3 each,
    // one Militia and one Slinger would eat 1 + 1 = 2, where the rounded sum of 0.6 would be 1.
    const auto eat = [](double count, std::int64_t troop, int level = 1) {
        return std::ceil(count * TroopLT::GetUpKeep(troop, level));
    };
    // The wounded are left out at home and on the march alike, while the seven healthy marchers
    // count at their own level 3. Traps eat nothing and have a sum of power to themselves.
    muster({{Militia, 1}, {Slingers, 1}, {Militia, 500, Troop_Injured}, {Caltrops, 40}},
           {{Militia, 7, Troop_Idle, 3}, {Slingers, 500, Troop_Injured}});
    EXPECT_EQ(barracks.GetTroopUpKeep(), eat(1, Militia) + eat(1, Slingers) + eat(7, Militia, 3));
    EXPECT_EQ(barracks.GetTroopDataPower(ARMY),
              TroopLT::GetPower(Militia) + TroopLT::GetPower(Slingers) + 7 * TroopLT::GetPower(Militia, 3));
    EXPECT_EQ(barracks.GetTroopDataPower(TRAP_ARMY), 40 * TroopLT::GetPower(Caltrops));
}

TEST_F(Barracks, TroopsEatTheStoresEmptyButNoFurther)
{
    muster({{Militia, 12000}});
    scheduler().advance(5);
    EXPECT_DOUBLE_EQ(now().GetResourceCount(FOOD), 1 - barracks.GetTroopUpKeep() / 3600);
    // Three more meals must cost more than is left, or the floor is never reached. If each takes
    // as much as the first, the four together pass 1 food once the upkeep is above 900; an exact 0
    // then shows that the store does not go negative.
    for (int meal = 0; meal < 3; ++meal)
        scheduler().advance(5);
    EXPECT_EQ(now().GetResourceCount(FOOD), 0);
}

TEST_F(Barracks, TrainingsStayUntilTheyEndAndHealingsWhileTheyAreListed)
{
    using enum OperateType;
    std::vector<std::pair<OperateType, std::int64_t>> heard;
    const Subscription listening = timeQueueMgr().addModuleEventListener(
        [&](const QueueChange &change) { heard.emplace_back(change.type, change.timeID); });
    trains(ArmyProQue, 1, Militia, 50);
    const auto time = barracks.GetQueueOrders(ArmyProQue).front().timeInfo;
    trains(TrapProQue, 2, Caltrops, 20);
    // The same order told again: it must neither be heard as a second ADD nor replace the time
    // record that progress bars hold on to.
    trains(ArmyProQue, 1, Militia, 50);
    EXPECT_EQ(barracks.GetQueueOrders(ArmyProQue).front().timeInfo, time) << "bars keep their record";
    heals({3});
    heals({4});
    // The list of healings is complete each time, so naming only 4 ends 3, and the removal is
    // heard before the addition. Trainings 1 and 2 are untouched by it.
    EXPECT_EQ(heard, (decltype(heard){{ADD, 1}, {ADD, 2}, {ADD, 3}, {REMOVE, 3}, {ADD, 4}}));

    // The finish names no queue, so its time id has to lead to the right one: 1 lies with the army
    // and 2 with the traps.
    for (const auto &[timeID, troop] : {std::pair{1, Militia}, {2, Caltrops}}) {
        auto finish = underWay(NoDefineQue, 0, troop, 50);
        finish.set_timeid(timeID);
        say(CMD_TROOP_MODULE, STC_TROOP_PRODUCT_FINISH, finish);
    }
    EXPECT_TRUE(barracks.GetQueueOrders(ArmyProQue).empty());
    EXPECT_TRUE(barracks.GetQueueOrders(TrapProQue).empty());
    EXPECT_EQ(toasts, std::vector<std::string>{"Militia: 50 more are at your service."}) << "none for traps";
}

TEST_F(Barracks, SendsNothingForALockedKindAndNoZerosToBeHealed)
{
    // No notice has named Spearmen in this test, so the kind is locked.
    EXPECT_FALSE(barracks.ProductTroop(Spearmen, 5, PM_Resources));
    EXPECT_FALSE(barracks.StrengthenTroop(Spearmen));
    barracks.DismissTroop(Spearmen, 5);
    for (const int action : {CTS_REQUEST_TROOP_PRODUCT, CTS_UPGRADE_TROOP, CTS_DISMISS_TROOP})
        EXPECT_EQ(asked(CMD_TROOP_MODULE, action), 0);

    barracks.CureTroop({{Militia, 0}, {Slingers, 4}}, PM_Replace);
    const auto order = request<tutorial::CureTroopPB>(CMD_TROOP_MODULE, CTS_CURE_TROOP);
    // The entry with zero Militia is dropped, which leaves the 4 Slingers. The manager itself adds
    // the current city.
    ASSERT_EQ(order.troop_size(), 1);
    EXPECT_EQ(order.troop(0).key(), Slingers);
    EXPECT_EQ(order.productionmode(), int(PM_Replace));
    EXPECT_EQ(ObjectId(order.city()), cityMgr().GetCurrentCityID());
}

TEST_F(Barracks, AStrengtheningIsCelebratedUnlessItIsRefused)
{
    std::vector<LvUp> celebrated;
    const Subscription listening =
        lvUpMgr().addModuleEventListener([&](const LvUp &record) { celebrated.push_back(record); });
    // The level is raised before the reply because the reply carries none: the old level 2 is
    // worked out from the 3 already stored.
    raise(Militia, 3);
    tutorial::TroopPB reply;
    reply.mutable_troopid()->set_objectid(Militia);
    say(CMD_TROOP_MODULE, STC_UPGRADE_TROOP_BACK, reply);
    reply.set_err(Err_Up_Not_Enough);
    say(CMD_TROOP_MODULE, STC_UPGRADE_TROOP_BACK, reply);

    ASSERT_EQ(celebrated.size(), 1u);
    EXPECT_EQ(celebrated[0].lv.old, 2);
    EXPECT_EQ(celebrated[0].power.fresh, TroopLT::GetPower(Militia, 3));
    // Two replies end in one celebration and one message.
    EXPECT_EQ(messages.size(), 1u);
}
