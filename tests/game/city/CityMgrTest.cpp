/*
 * Tests the city model without any page. Messages of the server and the test clock go in, and the
 * results are read from the current city, from the recorded toasts, messages and gains, or from
 * the requests that went out. The fixture also writes down the events of the time queues as text
 * such as "ADD 77", which each test compares exactly, so a surplus event fails as well. Several
 * tests depend on the order in which an order, its answer and the next report of the city arrive.
 */
#include "game/model/city/CityMgr.h"
#include "engine/time/Scheduler.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/tasks.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/core/net/Svrconn.h"
#include "game/core/text/I18n.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/tasks/TaskLogic.h"
#include "proto/GameTask.pb.h"
#include "proto/PrisonPB.pb.h"
#include "support/CityTest.h"
#include <ctime>
#include <optional>
#include <string>
#include <vector>

namespace
{
struct CityMgrTest : CityTest {
    CityMgrTest()
    {
        queues = timeQueueMgr().addModuleEventListener([this](const QueueChange &change) {
            const char *names[] = {"ADD", "CHANGE", "REMOVE"};
            for (const auto type : {OperateType::ADD, OperateType::CHANGE, OperateType::REMOVE})
                if (change.type == type)
                    told += std::string(told.empty() ? "" : ", ") +
                            names[type == OperateType::ADD      ? 0
                                  : type == OperateType::CHANGE ? 1
                                                                : 2] +
                            " " + std::to_string(change.timeID);
        });
    }
    // Reading empties the log, so each expectation covers just what happened since the last one.
    std::string heard() { return std::exchange(told, ""); }

    std::string told;
    // Declared after told, and so destroyed before the string that its listener appends to.
    Subscription queues;
};
}

TEST_F(CityMgrTest, FollowsABuildingFromItsOrderToItsEnd)
{
    // Before the first data there is no current city, and callers get null.
    EXPECT_EQ(cityMgr().GetCurrentCityItem(), nullptr);
    cityMgr().AddData(city({building(Kind::Build_Farm, 1, 4)}));
    notice("CHANGE", building(Kind::Build_Farm, 1, 4, 77, 600));
    EXPECT_EQ(heard(), "ADD 77");
    const auto orders = cityMgr().GetQueueOrders(BuildingProQue);
    ASSERT_EQ(orders.size(), 1u);
    // The order names the level that the work leads to: the farm stands at 4, so 5.
    EXPECT_EQ(orders[0].level, 5);

    tutorial::TimeInfoPB shorter;
    shorter.set_timeid(77);
    shorter.set_remaining(100);
    // The same timer id with another remaining time alters the record in place. The list that was
    // fetched before the update sees the new 100 seconds.
    cityMgr().UpdateTimeQueue(TimeInfo(shorter));
    EXPECT_EQ(heard(), "CHANGE 77");
    EXPECT_EQ(orders[0].timeInfo->remaining(), 100) << "bars on the screen go on with the same record";

    // When its time is up the order leaves the queue without a word from the server. The report of
    // the finished level 5 comes afterwards, and the toast names that level.
    scheduler().advance(100);
    EXPECT_TRUE(cityMgr().GetQueueOrders(BuildingProQue).empty());
    notice("CHANGE", building(Kind::Build_Farm, 1, 5));
    EXPECT_EQ(heard(), "REMOVE 77");
    ASSERT_EQ(toasts.size(), 1u);
    EXPECT_NE(toasts[0].find('5'), std::string::npos);

    notice("REMOVE", building(Kind::Build_Farm, 1, 0));
    EXPECT_EQ(now().GetBuildings(Kind::Build_Farm).size(), 0u);
    notice("CHANGE", building(Kind::Build_Farm, 1, 5)); // nobody knows it any more
    EXPECT_EQ(now().GetBuildings(Kind::Build_Farm).size(), 0u);
}

TEST_F(CityMgrTest, OneWorkThatFollowsAnotherIsAChange)
{
    cityMgr().AddData(city({building(Kind::Build_Farm, 1, 4, 5, 600)}));
    EXPECT_EQ(heard(), "ADD 5");
    // Timer 9 takes the place of timer 5 on the same building. This is told as one CHANGE with the
    // new id, not as REMOVE and ADD.
    notice("CHANGE", building(Kind::Build_Farm, 1, 5, 9, 900));
    EXPECT_EQ(heard(), "CHANGE 9");
    notice("CHANGE", building(Kind::Build_Farm, 1, 5, 9, 900));
    EXPECT_EQ(heard(), "") << "that is known";
}

TEST_F(CityMgrTest, OnlyAWholeCityTakesAwayWhatItDoesNotName)
{
    cityMgr().SetData(city({building(Kind::Build_Farm, 1, 4), building(Kind::Build_Farm, 2, 3)}));
    // AddData() merges: farm 1 is updated and farm 2, which is not named, stays.
    cityMgr().AddData(city({building(Kind::Build_Farm, 1, 5)}));
    EXPECT_EQ(now().GetBuildings(Kind::Build_Farm).size(), 2u);
    std::vector<OperateType> changes;
    const Subscription listening = cityMgr().addModuleEventListener(
        [&](const BuildingChange &change) { changes.push_back(change.type); });
    // SetData() takes the city as complete, so farm 2 goes. Farm 1 comes with the level it already
    // has, and that must not be told as a change.
    cityMgr().SetData(city({building(Kind::Build_Farm, 1, 5)}));
    EXPECT_EQ(now().GetBuildings(Kind::Build_Farm).size(), 1u);
    EXPECT_EQ(changes, std::vector{OperateType::REMOVE});
}

TEST_F(CityMgrTest, TheTaskToBuildGivesWayToTheNextWhileTheBuildingRises)
{
    tutorial::GroupTaskPB tasks;
    for (const int task : {BuildAFarm, BuildASawmill}) {
        tasks.add_taskgroup()->set_taskid(task);
        // The last element is the task just added. Its target is one building.
        tasks.mutable_taskgroup()->rbegin()->add_targetgroup()->set_targetnum(1);
    }
    ASSERT_FALSE(TaskLogic::GetNextTask());
    say(CMD_GAME_TASK, STC_TASK_GET_TASK_LIST_BACK, tasks);
    EXPECT_EQ(TaskLogic::GetNextTask()->TaskID, BuildAFarm);
    // Level 0 with a running timer is a farm still under construction, and that is enough for its
    // task to step back.
    cityMgr().AddData(city({building(Kind::Build_Farm, 1, 0, 5, 60)}));
    EXPECT_EQ(TaskLogic::GetNextTask()->TaskID, BuildASawmill);
}

TEST_F(CityMgrTest, SendsOrdersOnlyForWhatStands)
{
    // No city is known yet, so neither call may send anything.
    cityMgr().UpgradeBuilding(Kind::Build_Farm, 1, PM_Resources);
    cityMgr().CreateBuilding(Kind::Build_Farm, 2002, PM_Resources);
    EXPECT_EQ(asked(CMD_CITY_MODULE, CTS_UPGRADE_BUILDING) + asked(CMD_CITY_MODULE, CTS_CREATE_BUILDING), 0);

    // Food is at 20,000, where the store is full. The harvest at the end of the test depends on
    // this.
    cityMgr().AddData(city({building(Kind::Build_Farm, 1, 4)}, {{FOOD, 20000}, {WOOD, 19999}}));
    // A farm stands, but under id 1. The kind alone must not be enough to send an order for id 2.
    cityMgr().UpgradeBuilding(Kind::Build_Farm, 2, PM_Resources);
    EXPECT_EQ(asked(CMD_CITY_MODULE, CTS_UPGRADE_BUILDING), 0);
    cityMgr().UpgradeBuilding(Kind::Build_Farm, 1, PM_Replace);
    const auto order = request<tutorial::BuildingDataPB>(CMD_CITY_MODULE, CTS_UPGRADE_BUILDING);
    EXPECT_EQ(order.buildingid().privateid(), 1);
    EXPECT_EQ(order.productionmode(), int(PM_Replace));

    cityMgr().sendGetBuildingResource(Kind::Build_Farm, 1);
    EXPECT_EQ(asked(CMD_CITY_MODULE, CTS_COLLECT_GOLD), 0) << "there is no room for more food";
}

// The same error code is worded by the command it answers: a lack of resources reads differently
// for an upgrade and for a new building.
TEST_F(CityMgrTest, TellsWhyTheServerRefuses)
{
    struct Case {
        int action, err;
        const char *text;
    };
    for (const Case &c :
         {Case{STC_UPGRADE_BUILDING_BACK, Err_Resource, "tip_error_upgrade_resource_lack"},
          Case{STC_CREATE_BUILDING_BACK, Err_Resource, "tip_error_build_resource_lack"},
          Case{STC_DEMOLISH_BUILDING_BACK, Err_Building_Queue_Is_Full, "tip_error_buildqueue_is_full"}}) {
        SCOPED_TRACE(c.text);
        tutorial::BuildingDataPB reply;
        reply.set_err(c.err);
        // The bare call creates the manager before the message arrives, since nothing earlier in
        // this test has used it.
        cityMgr();
        say(CMD_CITY_MODULE, c.action, reply);
        ASSERT_FALSE(messages.empty());
        EXPECT_EQ(messages.back(), i18n(c.text));
    }
}

TEST_F(CityMgrTest, BringsAHarvestToItsBuildingAndOtherGainsToTheBar)
{
    cityMgr().AddData(city({building(Kind::Build_Farm, 1, 4)}, {{FOOD, 500}}));
    std::optional<Harvest> harvest;
    Subscription listens = gViewEvent().on(event_get_resource, [&](const Harvest &got) { harvest = got; });
    // The city data holds the new total of 650, while the added list holds the parts 100 and 50.
    // The total replaces the old 500 and is not added to it, and the parts are shown as one gain
    // of 150.
    tutorial::CityDataListPB stores;
    *stores.add_citydatalist() = city({}, {{FOOD, 650}});
    for (const int part : {100, 50}) {
        write(*stores.add_addresourcelist(), {FOOD, part});
    }
    say(CMD_CITY_RESOURCE_MODULE, STC_UPDATE_CITY_RESOURCE_DATA, stores);
    ASSERT_EQ(gains.size(), 1u);
    EXPECT_EQ(gains[0].count, 150);
    EXPECT_EQ(now().GetResourceCount(FOOD), 650);

    gains.clear();
    // Marked as a harvest, the same gain stays away from the bar. It is kept until the answer to
    // the collection arrives, which passes it on in an event.
    stores.set_systemcate(int(ResourceGet));
    say(CMD_CITY_RESOURCE_MODULE, STC_UPDATE_CITY_RESOURCE_DATA, stores);
    EXPECT_TRUE(gains.empty());
    say(CMD_CITY_MODULE, STC_COLLECT_GOLD_BACK, tutorial::BuildingDataPB());
    ASSERT_TRUE(harvest && harvest->res);
    // The event carries the first part, 100, and not the sum.
    EXPECT_EQ(*harvest->res, (IdValue{FOOD, 100}));
    // The second answer raises the event again, now without an amount, because the first one has
    // used it up.
    say(CMD_CITY_MODULE, STC_COLLECT_GOLD_BACK, tutorial::BuildingDataPB());
    EXPECT_FALSE(harvest->res) << "that one was known already";
}

// An execution is recognised from two things together: an order for a place in the prison, and a
// later report in which that place is empty. Each block below breaks one of these and expects no
// message, and the last one has both.
TEST_F(CityMgrTest, AnExecutionGivesTheCityWhatTheAltarPromises)
{
    cityMgr().AddData(city({building(Kind::Build_Altar, 1, 2)}));
    tutorial::CityDataPB prison = city();
    prison.mutable_prisondata()->mutable_timeinfo()->set_remaining(3600);
    say(CMD_CITY_MODULE, STC_UPDATE_PRISON_DATA, prison);
    EXPECT_TRUE(messages.empty());
    // The bonus depends on the running prison timer and the altar, not on an order given here.
    EXPECT_DOUBLE_EQ(now().GetExecuteBuff(432), 0.01);

    tutorial::PrisonRequestPB refusal;
    refusal.set_err(Err_NOT_USE);
    cityMgr().ExecuteHero(3);
    say(CMD_CITY_MODULE, STC_EXECUTED_HERO_BACK, refusal);
    // Counted after the refusal, so that a message about the refusal itself is not taken for one
    // about an execution.
    const std::size_t errors = messages.size();
    say(CMD_CITY_MODULE, STC_UPDATE_PRISON_DATA, prison);
    EXPECT_EQ(messages.size(), errors) << "nobody was executed";

    tutorial::CityDataPB before = prison;
    // This report differs from the other by the prisoner in place 3. Going from this one to the
    // other makes him disappear.
    before.mutable_prisondata()->add_prisondata()->set_index(3);
    say(CMD_CITY_MODULE, STC_UPDATE_PRISON_DATA, before);
    cityMgr().ExecuteHero(3);
    svrconn().close();
    // A moment has to pass for the closed connection to be noticed and the waiting order to be
    // dropped.
    scheduler().advance(0.1);
    say(CMD_CITY_MODULE, STC_UPDATE_PRISON_DATA, prison);
    EXPECT_EQ(messages.size(), errors) << "the order went down with the line";

    say(CMD_CITY_MODULE, STC_UPDATE_PRISON_DATA, before);
    cityMgr().ExecuteHero(3);
    say(CMD_CITY_MODULE, STC_UPDATE_PRISON_DATA, before);
    EXPECT_EQ(messages.size(), errors) << "he still sits there";
    say(CMD_CITY_MODULE, STC_UPDATE_PRISON_DATA, prison);
    ASSERT_EQ(messages.size(), errors + 1);
    EXPECT_NE(messages.back().find("+1%"), std::string::npos);
    scheduler().advance(3600);
    EXPECT_EQ(now().GetExecuteBuff(432), 0);
}

TEST_F(CityMgrTest, AnEventHelpsWhileItLasts)
{
    cityMgr();
    // Event times travel as text in local time, so the text is built with localtime and does not
    // depend on the zone of the machine.
    const auto at = [](std::int64_t seconds) {
        const std::time_t time = seconds;
        char text[32];
        std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", std::localtime(&time));
        return std::string(text);
    };
    tutorial::LimitActivityListPB list;
    auto &event = *list.add_data();
    event.set_id(int(Get_Buildings));
    event.set_begintime(at(1'000'000));
    event.set_endtime(at(1'000'010));
    // One reader gives the value to two decimals, -0.12, the other gives it unchanged.
    event.set_result(-0.123);
    say(CMD_CITY_MODULE, STC_REQUEST_LIMIT_ACTIVITY_BACK, list);
    EXPECT_DOUBLE_EQ(cityMgr().getSingleActivites(Get_Buildings), -0.12);
    EXPECT_DOUBLE_EQ(cityMgr().getExactActivites(Get_Buildings), -0.123);
    EXPECT_EQ(cityMgr().getSingleActivites(Get_Academy), 0);
    // The clock now stands at the end time itself, and the event still counts. One second later it
    // is over.
    scheduler().advance(10);
    EXPECT_NE(cityMgr().getSingleActivites(Get_Buildings), 0) << "its last second counts";
    scheduler().advance(1);
    EXPECT_EQ(cityMgr().getSingleActivites(Get_Buildings), 0);
}

TEST_F(CityMgrTest, SlavesDigForGoldUntilTheirTimeIsOver)
{
    tutorial::CityDataPB data = city();
    data.mutable_goldmine()->set_iscollecting(true);
    data.mutable_goldmine()->set_goldproductcountdown(3);
    cityMgr().AddData(data);
    scheduler().advance(2);
    EXPECT_EQ(now().getGoldOreItem().getProductTime(), 1);
    // Seven seconds have passed for a countdown of 3. It stops at 0 instead of running below, and
    // the mine still counts as collecting.
    scheduler().advance(5);
    EXPECT_EQ(now().getGoldOreItem().getProductTime(), 0);
    EXPECT_TRUE(now().getGoldOreItem().isCollecting());
}
