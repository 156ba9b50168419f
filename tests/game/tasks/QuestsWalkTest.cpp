/*
 * Whole screens are played here against the local server, which the tests also change from within:
 * a transaction alters the player's state, and waitUntil lets the client catch up before the
 * screen is judged. The first two tests take the player out of his alliance and expect its quests
 * to go from the page and from the badge. The last starts, finishes and replaces quests and
 * activates a medal, comparing what the client chose with what the server lists.
 */
#include "engine/base/find.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/tasks.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/rules/tasks/TaskLT.h"
#include "game/screens/tasks/tasksPages.h"
#include "game/screens/tasks/wall/MedalView.h"
#include "game/ui/widgets/TableViewController.h"
#include "localserver/alliance/membership.h"
#include "localserver/boosts/boosts.h"
#include "localserver/tasks/tasks.h"
#include "localserver/tasks/tasks.pb.h"
#include "support/Sitting.h"
#include <algorithm>
#include <vector>

namespace
{
using QuestsWalk = Sitting;
}

TEST_F(QuestsWalk, OffersNoQuestsOfAnAllianceThatIsNoLongerHis)
{
    sitDown("veteran");
    open(DailyTaskPage, ALLIANCE_TASK);
    press("@task_refresh");
    ASSERT_TRUE(sees("btn_use"));
    pass(double(TaskLT::GetQuestRefresh(ALLIANCE_TASK)->NeedTime));
    EXPECT_TRUE(waitUntil([&] { return !shows("btn_use"); })) << "others have come by themselves";
    press("@task_refresh");
    // The button has to be on the screen again, or its going after he leaves would prove nothing.
    ASSERT_TRUE(sees("btn_use"));
    server.world.transaction([&] { leaveAlliance(me(), opType_BeOut, 0); });
    EXPECT_TRUE(waitUntil([&] { return !shows("btn_use"); }));
}

TEST_F(QuestsWalk, CountsNoQuestsOfAnAllianceThatIsNoLongerHis)
{
    sitDown("veteran");
    open(TasksPage);
    const auto isCounted = [&] { return nth("icon_place", 2).find("badge") != nullptr; };
    EXPECT_TRUE(waitUntil(isCounted));
    server.world.transaction([&] { leaveAlliance(me(), opType_BeOut, 0); });
    EXPECT_TRUE(waitUntil([&] { return !isCounted(); }));
}

TEST_F(QuestsWalk, RunsTheChosenQuests)
{
    sitDown("veteran", {{TaskLT::GetQuestRefresh(ALLIANCE_TASK)->Cond.id, 2},
                        {TaskLT::GetQuestRefresh(DAILY_TASK)->Cond.id, 2}});
    server.world.transaction([&] {
        // change adds, so the difference brings the level to 7 from wherever it stood.
        me().change(VIP_LV, 7 - me().count(VIP_LV));
        startBuff(me(), Vip1D);
    });
    const auto quests = [&](int category) {
        const auto &lists = std::as_const(me()).state<saved::Quests>().lists();
        return std::vector(lists.at(category).quests().begin(), lists.at(category).quests().end());
    };
    const auto isListed = [&](int category, ObjectId id) {
        return std::ranges::any_of(quests(category),
                                   [=](auto &quest) { return ObjectId(quest.questid()) == id; });
    };
    const auto chosen = [](int category) { return taskMgr().GetQuestList(category)->TaskList.at(1).id; };

    open(DailyTaskPage, ALLIANCE_TASK);
    // The id is kept before the tap, because a quest that has begun moves to the top and the last
    // row then shows another.
    const ObjectId begun = taskMgr().GetQuestList(ALLIANCE_TASK)->TaskList.back().id;
    auto &list = node<TableViewController>("list");
    const int last = int(list.rows().size()) - 1;
    list.tableView().showRow(last);
    advance(1);
    tap(*list.getCellAtIndex(last)->find("btn_action"));
    ASSERT_TRUE(reads(i18n("speed_up"))) << "it runs above the others";
    for (const auto &quest : quests(ALLIANCE_TASK))
        EXPECT_EQ(quest.state() == int(TaskStates::Starting), ObjectId(quest.questid()) == begun);
    pass(ONE_HOUR_SEC);
    press("@task_finish");
    EXPECT_TRUE(waitUntil([&] { return !isListed(ALLIANCE_TASK, begun); }));
    const ObjectId other = chosen(ALLIANCE_TASK);
    press("@task_refresh");
    EXPECT_TRUE(waitUntil([&] { return !isListed(ALLIANCE_TASK, other); }));

    open(DailyTaskPage, DAILY_TASK);
    const ObjectId skipped = chosen(DAILY_TASK);
    const std::size_t before = quests(DAILY_TASK).size();
    press("@task_direct_finish", 1);
    EXPECT_TRUE(waitUntil([&] { return quests(DAILY_TASK).size() == before - 1; }));
    EXPECT_FALSE(isListed(DAILY_TASK, skipped));
    advance(1);
    // The skipped quest has left the list, so the second one is looked up anew; waiting for the
    // old id to go would succeed at once.
    const ObjectId dealt = chosen(DAILY_TASK);
    press("@task_refresh");
    EXPECT_TRUE(waitUntil([&] { return !isListed(DAILY_TASK, dealt); }));

    static constexpr int LastBuilding = MasterBuilderAchievement + 4;
    // claimed is keyed by the id without its last two digits, as 12304 would stand under 123, so
    // the levels of one achievement share an entry that holds the highest.
    server.world.transaction([&] {
        (*me().state<saved::Tasks>().mutable_claimed())[LastBuilding / 100] = LastBuilding;
        tellMedal(me(), MasterBuilderMedal);
    });
    advance(0.5);
    popToMain();
    // The medal is looked up again at each call and returned as a copy, so the wait below sees the
    // change. It must have reached the client before the first call, hence the half second above.
    const auto medal = [] {
        return *findBy(taskMgr().GetWallMedal(), MasterBuilderMedal, &Medal::achievementMedalID);
    };
    make<MedalView>(medal())->open();
    press("btn_activate");
    press("btn_left");
    EXPECT_TRUE(waitUntil([&] { return medal().isActive(); }));
}
