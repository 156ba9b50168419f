/*
 * Checks the bars and rows that show a running time: their text and share, the one call at the
 * end, and the buttons that speed up, finish or call off the work. timeOf makes a time from the
 * seconds left and the whole length; a test gives it to a bar in the scene and lets the simulated
 * clock run. What the buttons send is counted in sent.
 */
#include "engine/draw/Pictures.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/global.h"
#include "game/core/net/Svrconn.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/ui/WaitingView.h"
#include "game/ui/widgets/TimeLBMainWidget.h"
#include "proto/BuildPB.pb.h"
#include "proto/TimeInfoPB.pb.h"
#include "support/PageTest.h"
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace
{

// The id is the same for every time made here, so a second one given to a bar looks like news of
// the same queue.
std::shared_ptr<TimeInfo> timeOf(std::int64_t left, std::int64_t whole, QueueType type = BuildingProQue)
{
    tutorial::TimeInfoPB time;
    time.set_timeid(7);
    time.set_queuecate(int(type));
    time.set_remaining(left);
    time.set_interval(whole);
    return std::make_shared<TimeInfo>(time);
}

struct TimeBarsTest : PageTest {
    // The bars are built from pictures of this group, so it is loaded before a test makes one.
    TimeBarsTest() { pictures().load("ui"); }

    template <class Bar>
    Ref<Bar> shown(Ref<Bar> bar)
    {
        scene->addChild(bar);
        return bar;
    }
    double percent() { return node<ProgressBar>("progressbar").percent(); }
};

}

TEST_F(TimeBarsTest, SayWhatIsLeft)
{
    struct Case {
        std::int64_t left, whole;
        double percent;
        std::string text;
    };
    const auto bar = shown(make<TimeLoadingBarBase>(LoadingBarBase::conTypeNew, Size{288, 20}));
    // The share is the time that has passed: (600 - 150) / 600 is 75 percent. 90061 seconds are
    // 86400 + 3600 + 60 + 1, half of 180122. A whole of 0 must count as complete, as there is
    // nothing to divide by, and negative numbers stand for a time without end.
    for (const Case &c : {Case{150, 600, 75, "00:02:30"},
                          {90061, 180122, 50, "1d 01:01:01"},
                          {0, 600, 100, "00:00:00"},
                          {30, 0, 100, "00:00:30"},
                          {-9999, -1, 100, i18n("exterior_time_forever")}}) {
        bar->setTimeInfo(timeOf(c.left, c.whole));
        EXPECT_EQ(percent(), c.percent) << c.text;
        EXPECT_EQ(text("lab_countdown"), c.text);
    }
    bar->setFixedText("soon");
    bar->setTimeInfo(timeOf(50, 100));
    EXPECT_EQ(text("lab_countdown"), "soon");
    // Without a time the bar is empty, not full as after the end.
    bar->setTimeInfo(nullptr);
    EXPECT_EQ(percent(), 0);
}

TEST_F(TimeBarsTest, TellOnceWhenTheTimeIsOver)
{
    int ends = 0, seconds = 0;
    const auto bar = shown(make<TimeLoadingBarBase>(timeOf(3, 10)));
    bar->addLBFinishEventListener([&] { ++ends; });
    bar->addLBUpdateEventListener([&] { ++seconds; });
    advance(2.5);
    EXPECT_EQ(ends, 0);
    // With false the bar goes on counting outside the tree and still tells its end; the plain call
    // further down silences it.
    bar->removeFromParent(false); // a page lies over it
    advance(5);
    EXPECT_EQ(ends, 1);
    // Of the 7.5 seconds that have passed, just the three up to the end were announced.
    EXPECT_EQ(seconds, 3);
    scene->addChild(bar);
    EXPECT_EQ(text("lab_countdown"), "Time left: 00:00:00");

    // The listener may take the bar away, and a bar that is gone tells nobody.
    bar->setTimeInfo(timeOf(2, 10));
    // Takes the place of the first listener: ends is still 1 at the last check, although the bar
    // reaches another end here.
    bar->addLBFinishEventListener([&] { bar->removeFromParent(); });
    advance(3);
    EXPECT_FALSE(bar->parent());
    // The local Ref has kept the bar alive, so it can be shown and used again.
    scene->addChild(bar);
    bar->addLBFinishEventListener([&] { ++ends; });
    bar->setTimeInfo(timeOf(2, 10));
    bar->removeFromParent();
    advance(5);
    EXPECT_EQ(ends, 1);
}

TEST_F(TimeBarsTest, AnOrderIsCalledOffOnlyWhileItRuns)
{
    // Stands in for the building queue of the city and hands out whatever orders the test puts in.
    struct Works : QueueOwner {
        Works() : QueueOwner{BuildingProQue} {}
        void UpdateTimeQueue(const TimeInfo &) override {}
        std::vector<QueueOrder> GetQueueOrders(QueueType) const override { return orders; }
        std::vector<QueueOrder> orders;
    } city;
    std::function<void()> agree;
    // Keeps the answer to the question, so that the test can agree late and more than once.
    screens().showMessage = [&](const MessageBox &box) { agree = box.callback; };
    std::shared_ptr<const TimeInfo> opened;
    screens().openSpeedUp = [&](auto time) { opened = time; };

    const auto time = timeOf(60, 100);
    city.orders = {{.timeInfo = time}};
    const auto bar = shown(make<TimeLBSpeedUpAndCancelView>(time));
    bar->setTitleData("Castle", "8 / 30");
    tap("btn_speed_up");
    EXPECT_EQ(opened, time);
    tap("btn_cancel");
    // The button only asks; the request goes out when the player agrees.
    EXPECT_TRUE(sent.empty());
    agree();
    EXPECT_EQ(sent.size(), 1u);
    // The order ended while the question stood, so agreeing must send nothing.
    city.orders.clear();
    agree();
    // The order is back, so that the missing bar alone can be what stops the third answer.
    city.orders = {{.timeInfo = time}};
    bar->removeFromParent();
    agree();
    EXPECT_EQ(sent.size(), 1u);
}

TEST_F(TimeBarsTest, ARowOffersWhatHelpsNow)
{
    tutorial::CityDataPB home;
    home.mutable_cityid()->set_objectid(1);
    home.add_buildinglist()->mutable_buildingid()->set_objectid(Build_Cate::Build_Farm);
    cityMgr().AddData(home);
    int spedUp = 0;
    const auto row = shown(make<TimeLBMainWidget>());
    // Fills the same row anew and returns what its button now says.
    const auto offer = [&](QueueType type, std::int64_t left) {
        QueueRecord record;
        record.timeInfo = timeOf(left, 10000, type);
        record.ObjectID = Build_Cate::Build_Farm;
        record.Desc = {"one", "two"};
        row->SetData(record, [&](const QueueRecord &) { ++spedUp; });
        return text("btn_state");
    };
    EXPECT_EQ(offer(TechProQue, 5000), i18n("btn_title_speedup"));
    tap("btn_state");
    EXPECT_EQ(spedUp, 1);

    // With 5 seconds left the building can be finished for nothing: the tap sends a request itself
    // and doesn't call the handler, so spedUp stays at 1.
    EXPECT_EQ(offer(BuildingProQue, 5), i18n("btn_title_free"));
    tap("btn_state");
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(spedUp, 1);

    EXPECT_EQ(text("lab_tip"), "one");
    // The descriptions take turns, and within these 4 seconds the second has replaced the first.
    advance(4);
    EXPECT_EQ(text("lab_tip"), "two");
}

TEST_F(TimeBarsTest, TellOnceOfAnEndThatASpeedUpBrings)
{
    const auto bar = shown(make<TimeLoadingBarBase>(timeOf(100, 100)));
    int ends = 0;
    bar->addLBFinishEventListener([&] { ++ends; });
    // The same finished time comes twice, as when the server repeats its news; the second must not
    // tell the end again.
    for (int again = 0; again < 2; ++again) {
        bar->setTimeInfo(timeOf(0, 100));
        advance(2);
        EXPECT_EQ(ends, 1);
    }
}

TEST_F(TimeBarsTest, BearATimeWithoutMeasure)
{
    // whole - left doesn't fit into 64 bits with these two, so the share must be settled without
    // plain subtraction.
    const auto endless = timeOf(INT64_MAX, INT64_MIN);
    EXPECT_GT(endless->remaining(), 86400);
    EXPECT_EQ(endless->progress(), 1);
}

TEST_F(TimeBarsTest, AWaitThatBeginsWithANewSceneEnds)
{
    WaitingView::startWaiting();
    stage().show(make<Node>());
    // The first wait began in the scene that is gone. This one must get its own end in the new
    // scene, or btnStatus would stay false and the buttons dead.
    WaitingView::startWaiting();
    EXPECT_FALSE(global().btnStatus);
    advance(16);
    EXPECT_TRUE(global().btnStatus);
}
