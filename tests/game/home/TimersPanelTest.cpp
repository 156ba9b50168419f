/*
 * Checks the panel that lists running times such as research, training and marches. Orders plays
 * the part of the managers: it keeps the running orders, hands them out by type, and announces
 * each beginning and end through timeQueueMgr, after which the panel grows, shrinks or hides. The
 * first tests put a panel of its own into an empty scene; the later ones use that of the main
 * scene, to compare its place with its neighbours and with the edge of the screen.
 */
#include "engine/tree/Stage.h"
#include "engine/widget/ScrollView.h"
#include "game/app/features.h"
#include "game/core/constants/map.h"
#include "game/core/constants/technologies.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/screens/home/AllTimeQueueView.h"
#include "game/screens/home/BottomPopControl.h"
#include "game/screens/home/MainLayer.h"
#include "game/screens/home/MainScene.h"
#include "phone/ScreenTest.h"
#include <memory>
#include <string>
#include <vector>

namespace
{
// Owns what the test lets run.
struct Orders : QueueOwner {
    // The kinds of queue that this owner answers for; the tests begin orders of these alone.
    Orders() : QueueOwner{TechProQue, ArmyProQue, MarchQue} {}

    void UpdateTimeQueue(const TimeInfo &) override {}
    std::vector<QueueOrder> GetQueueOrders(QueueType type) const override
    {
        std::vector<QueueOrder> found;
        for (const QueueOrder &order : running)
            if (order.timeInfo->queueCate == type)
                found.push_back(order);
        return found;
    }
    void begin(QueueType type, std::int64_t timeID, BattleQueue_Cate cate = BattleQueue_Err)
    {
        auto time = std::make_shared<TimeInfo>(600);
        time->timeID = timeID;
        time->queueCate = type;
        // The order is stored before it is announced, because listeners ask GetQueueOrders for
        // what runs and would miss it otherwise. Its 600 seconds are longer than any test here, so
        // it ends only through end().
        running.push_back({.timeInfo = time, .ObjectID = Masonry, .cate = cate});
        timeQueueMgr().dispatchQueueEvent(OperateType::ADD, type, timeID);
    }
    void end(std::size_t which)
    {
        // A copy, since the order is erased before the announcement, which still needs its type
        // and time id.
        const TimeInfo time = *running[which].timeInfo;
        running.erase(running.begin() + std::ptrdiff_t(which));
        timeQueueMgr().dispatchQueueEvent(OperateType::REMOVE, time.queueCate, time.timeID);
    }

    std::vector<QueueOrder> running;
};

struct TimersPanelTest : ScreenTest {
    TimersPanelTest()
    {
        i18n.load();
        installScreens();
        screens().showToast = [this](const std::string &, const std::string &) { ++toasts; };
        scene->addChild(panel = make<AllTimeQueueView>());
    }
    int rowsShown()
    {
        int count = 0;
        // Counts the row widgets by their type, so it sees what was really built and not what the
        // label claims.
        panel->forEach([&](Node &part) { count += dynamic_cast<TimeLBMainWidget *>(&part) != nullptr; });
        return count;
    }

    Orders orders;
    Ref<AllTimeQueueView> panel;
    int toasts = 0;
};
}

TEST_F(TimersPanelTest, GrowsWithWhatRunsAndFoldsAway)
{
    EXPECT_FALSE(panel->isVisible()) << "nothing runs";
    orders.begin(TechProQue, 1);
    orders.begin(MarchQue, 1, BattleQueue_BackCity);
    orders.begin(ArmyProQue, 2);
    advance(0.3);
    EXPECT_EQ(text("lab_count"), "3");
    EXPECT_EQ(rowsShown(), 3) << "a march may have the time id of a research";
    // The height of one row, measured with three of them open, for the limit checked further down.
    const double row = panel->allHighe() / 3;

    tap("btn_close");
    advance(0.3);
    EXPECT_EQ(panel->allHighe(), 0);
    orders.begin(ArmyProQue, 3);
    advance(0.3);
    EXPECT_EQ(panel->allHighe(), 0) << "it stays folded";
    EXPECT_EQ(text("lab_count"), "4");

    tap("btn_close");
    for (int id = 4; id < 12; ++id)
        orders.begin(ArmyProQue, id);
    advance(0.3);
    // By now there are twelve: three at first, one begun while folded, and eight more. The list
    // stops growing at seven and a half rows, and the half row shows that there is more below.
    EXPECT_DOUBLE_EQ(node("list").height(), 7.5 * row) << "more of them scroll";

    EXPECT_EQ(toasts, 0);
    orders.end(0);
    EXPECT_EQ(toasts, 0) << "only armies are welcomed home";
    // Erasing moves the rest forward, so this second end(0) is the march home, after the research
    // that went first.
    orders.end(0);
    EXPECT_EQ(toasts, 1);
    while (!orders.running.empty())
        orders.end(0);
    EXPECT_FALSE(panel->isVisible());
}

TEST_F(TimersPanelTest, NoFingerDragsItsRowsOutOfTheFrame)
{
    for (int march = 1; march <= 3; ++march)
        orders.begin(MarchQue, march, BattleQueue_GatherResource);
    // Three rows fit into the frame with nothing to scroll, so the drag must leave the offset as
    // it was.
    advance(0.3);
    const Vec2 place = node<ScrollView>("list").offset();
    drag("list", {0, 300});
    EXPECT_EQ(node<ScrollView>("list").offset(), place);
}

TEST_F(TimersPanelTest, StandsBetweenTheNextTaskAndTheNews)
{
    stage().show(make<MainScene>());
    for (int research = 1; research <= 5; ++research)
        orders.begin(TechProQue, research);
    advance(0.3);
    bottomPopControl().setPopInfo("News", "Read me, and go on");
    advance(1);
    const Rect times = gMainLayer()->timers()->area();
    EXPECT_GT(stage().scene()->find("panel_news")->worldBox().y, times.y + times.height);
    const Rect task = stage().scene()->find("img_bk")->worldBox();
    EXPECT_GT(times.y, task.y + task.height);
}

TEST_F(TimersPanelTest, StaysAwayFromTheMapWhateverBegins)
{
    stage().show(make<MainScene>());
    advance(3);
    Orders marches; // in place of those that the game itself knows by now
    // The upper edge of the panel. The check of its height makes sure that a panel which is empty
    // doesn't pass for one that has moved away.
    const auto top = [] {
        const Rect times = gMainLayer()->timers()->area();
        EXPECT_GT(times.height, 0);
        return times.y + times.height;
    };
    marches.begin(MarchQue, 1, BattleQueue_GatherResource);
    advance(0.3);
    const double before = top();
    gMainLayer()->showToolbar(false);
    for (int march = 2; march <= 10; ++march) {
        advance(0.3);
        marches.begin(MarchQue, march, BattleQueue_GatherResource);
        advance(0.3);
        // The first look comes about 0.6 seconds after the toolbar was hidden and is let off. From
        // the third army on, the whole panel must lie below the edge of the screen, however much
        // it grows.
        EXPECT_TRUE(march == 2 || top() <= 0) << march << " armies";
    }
    // Back to the single march from the beginning, as only a panel of the same height can return
    // to the same upper edge.
    while (marches.running.size() > 1)
        marches.end(0);
    gMainLayer()->showToolbar(true);
    advance(1);
    EXPECT_EQ(top(), before);
}
