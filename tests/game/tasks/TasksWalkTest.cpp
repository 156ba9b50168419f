/*
 * Plays whole walks through the game against a world on a local server, from entering with an
 * account to the effect that a tap has on both sides. enterAs comes first and leaves the main page
 * open; after that taps drive the client, while player() reads and did() changes what the server
 * knows of the same player. The client learns of a change later than the server, so tests wait for
 * its managers, such as taskMgr(), and take counts before the tap that is to change them.
 */
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "engine/widget/TextField.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/citySlots.h"
#include "game/core/constants/items.h"
#include "game/core/constants/tasks.h"
#include "game/core/constants/troops.h"
#include "game/core/global.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/tasks/CourseMgr.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/model/tasks/ToDoMgr.h"
#include "game/rules/tasks/TaskLT.h"
#include "game/screens/city/scene/CityMap.h"
#include "game/screens/city/scene/MainCityLayer.h"
#include "game/screens/home/MainLayer.h"
#include "game/screens/tasks/tasksPages.h"
#include "game/screens/tasks/todo/todoJumps.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"
#include "game/ui/widgets/TabBar.h"
#include "game/ui/widgets/TableViewController.h"
#include "localserver/Player.h"
#include "support/GameWalk.h"
#include <cmath>
#include <map>
#include <string>
#include <string_view>

namespace
{
struct TasksWalk : GameWalk {
    void enterAs(const std::string &account)
    {
        account == "newcomer" ? startAsTaughtNewcomer() : startAs(account);
        enterGame();
        ASSERT_TRUE(sees("lab_next_task"));
        advance(1);
    }
    Player &player() { return *server.world.find(global().playerid); }
    void did(const Deed &deed)
    {
        server.world.transaction([&] { player().did(deed); });
    }
    bool arrivesAt(std::string_view page)
    {
        return waitUntil([&] { return gNavigationController()->isViewRepeat(page); }, 5);
    }
    // Rows of a list share the names of their widgets, so the cell is fetched first and the search
    // is confined to it.
    void tapInRow(const char *list, int row, const char *name)
    {
        ScreenTest::tap(*node<TableViewController>(list).getCellAtIndex(row)->find(name));
    }
    // Pages are closed first; should the map be what lies beneath, the city is entered from there.
    // The 3 seconds let the change of scene finish.
    void goHome()
    {
        popToMain();
        if (gNavigationController()->isWorldMap())
            gNavigationController()->EnterMainHome(nullptr);
        advance(3);
    }
};
}

TEST_F(TasksWalk, ANewcomerFollowsTheBarAndClaimsHisReward)
{
    bool isGreeted = false;
    // Subscribed before entering, since the gift may open and close while enterAs runs. The |=
    // keeps a single sighting. Frames can run before the navigation controller exists, hence its
    // check for null.
    const Subscription watch = scheduler().everyFrame([&](double) {
        isGreeted |= gNavigationController() && gNavigationController()->getLayerIsOpend("BonusController");
    });
    enterAs("newcomer");
    EXPECT_TRUE(isGreeted) << "by the day's gift";
    EXPECT_EQ(text("lab_next_task"), DescriptionLT::GetDes(BuildAFarm));
    ASSERT_TRUE(sees("img_finger"));
    tap("lab_next_task");
    EXPECT_FALSE(shows("img_finger"));
    ASSERT_TRUE(arrivesAt("NewBuildingListViewController"));
    advance(1);
    tap("btn_build");
    ASSERT_TRUE(sees("freeHarvest"));
    tap("freeHarvest");
    ASSERT_TRUE(waitUntil([&] { return text("lab_next_task") == DescriptionLT::GetDes(HarvestTime); }));

    goHome();
    const std::int64_t stone = player().count(STONE);
    tap("btn_task_reward");
    // The next task in the client's list shows that the claim has been answered; not until then
    // can the old one be gone and the 300 stone be counted.
    ASSERT_TRUE(waitUntil([] { return taskMgr().GetTaskItem(BuildAFarm + 1); }));
    EXPECT_FALSE(taskMgr().GetTaskItem(BuildAFarm));
    EXPECT_EQ(player().count(STONE), stone + 300);
}

TEST_F(TasksWalk, EveryKindOfTaskLeadsToWhereItIsDone)
{
    enterAs("veteran");
    std::map<int, int> tasks; // for each place the hardest, which he hasn't done
    // tasks[...] starts a new place at 0, so its first task is taken as it comes. Later ones
    // replace it when their level is at least as high: of levels 3, 5, 5, 4 in that order the
    // second 5 stays.
    for (const auto &[id, row] : TaskLT::Task())
        if (int &hardest = tasks[row.JumpID];
            !hardest || row.BuildingLv >= TaskLT::GetTask(hardest)->BuildingLv)
            hardest = id;

    for (const auto &[place, task] : tasks) {
        goHome();
        doBuildTask(task);
        // The map is no page, so it is recognised by the controller's state. From there the search
        // for monsters has to stay on the map, while the castle's task has to open its page from
        // the map too.
        if (place == Build_Cate::worldMap) {
            EXPECT_TRUE(waitUntil([] { return gNavigationController()->isWorldMap(); }));
            advance(3);
            doBuildTask(tasks[Build_Cate::FindMonster]);
            EXPECT_TRUE(arrivesAt("FindMonsterController") && gNavigationController()->isWorldMap());
            doBuildTask(tasks[Build_Cate::Build_Castle]);
            EXPECT_TRUE(arrivesAt("MainBuildViewController")) << "from the map";
            continue;
        }
        ASSERT_TRUE(pageOf(place)) << task;
        // The page's name doesn't tell which technology it shows, so the title has to name the one
        // that the task aims at.
        if (place == Build_Cate::Build_Institute) {
            EXPECT_TRUE(arrivesAt("TechCommonViewController"));
            EXPECT_EQ(gNavigationController()->topViewController()->part<Label>("lab_title").text(),
                      DescriptionLT::GetName(TaskLT::GetTask(task)->Target.targetOtherID));
        } else {
            EXPECT_TRUE(arrivesAt(pageOf(place)->name)) << task;
        }
    }
}

TEST_F(TasksWalk, EveryToDoLeadsToWhereItIsDone)
{
    const std::map<int, const char *> unnumbered{{Build_Cate::TaskControll, "TaskViewController"},
                                                 {Build_Cate::helpControll, "AllianceHelpController"},
                                                 {Build_Cate::ShopControll, "ShopBagviewController"},
                                                 {22015, "HeroViewController"}};
    enterAs("veteran");
    // With an empty list the loop below would check nothing and still pass.
    ASSERT_FALSE(taskMgr().getTodoTasklist().taskGroup.empty());
    for (const TaskItem &todo : TaskItems(taskMgr().getTodoTasklist().taskGroup)) {
        if (todo.jumpID == Build_Cate::fourBarrack) // chosen on the page, below
            continue;
        goHome();
        jumpToTodo(todo.jumpID);
        // Checked without a page: the city has to be moved so that the slot of the online gift is
        // in view. The slot's place is turned into world coordinates, which have to lie within the
        // scene's box.
        if (todo.jumpID == Build_Cate::CityMenu) {
            advance(2);
            auto &city = gMainLayer()->city().map();
            const Vec2 gift = city.ground().worldPoint(city.slot(CitySlot::OnlineGift)->place());
            EXPECT_TRUE(stage().scene()->worldBox().contains(gift));
        } else if (unnumbered.contains(todo.jumpID)) {
            EXPECT_TRUE(arrivesAt(unnumbered.at(todo.jumpID))) << todo.TaskID;
        } else {
            ASSERT_TRUE(pageOf(todo.jumpID)) << todo.TaskID;
            EXPECT_TRUE(arrivesAt(pageOf(todo.jumpID)->name)) << todo.TaskID;
        }
    }
    goHome();
    tap("btn_todo");
    advance(0.5);
    tapInRow("list", 2, "btn_goto");
    advance(1);
    tap("btn_barracks_2");
    EXPECT_TRUE(arrivesAt("BarrackViewController"));
    EXPECT_EQ(gNavigationController()->GetLayerLength(), 1);
}

TEST_F(TasksWalk, AWordInTheChatFinishesItsTask)
{
    enterAs("anna");
    ASSERT_FALSE(taskMgr().GetTaskItem(GoodNeighbours)->isFinished());
    doBuildTask(GoodNeighbours);
    ASSERT_TRUE(sees("editbox_name"));
    node<TextField>("editbox_name").type("Hello");
    tap("btn_send");
    EXPECT_TRUE(waitUntil([] { return taskMgr().GetTaskItem(GoodNeighbours)->isFinished(); }));
}

TEST_F(TasksWalk, RunsADailyQuestAndOpensTheDaysFirstChest)
{
    // A day has 86400 seconds. At 85000 just 1400 are left, so 2400 are skipped and the test
    // starts at 1000 of the next day, well away from the change of day.
    if (std::fmod(server.world.now(), 86400) > 84000)
        server.world.skip(2400); // no new day begins while it runs
    enterAs("anna");
    tap("btn_quest");
    advance(0.5);
    tapText(i18n("task_cate_2611"));
    ASSERT_TRUE(arrivesAt("DaliyTaskController"));
    // btn_action in the first row starts the quest, then offers to speed it up and at last claims
    // the reward; the words read in between make sure which of these the next tap does.
    tapInRow("list", 0, "btn_action");
    ASSERT_TRUE(reads(i18n("speed_up")));
    tapInRow("list", 0, "btn_action"); // it costs nothing yet, so he needn't wait
    ASSERT_TRUE(arrivesAt("UseItemsController"));
    back();
    server.world.skip(1200);
    ASSERT_TRUE(reads(i18n("task_finish")));
    tapInRow("list", 0, "btn_action");
    ASSERT_TRUE(waitUntil([] { return taskMgr().GetQuestList(DAILY_TASK)->TaskList.size() == 4; }));

    goHome();
    tap("btn_todo");
    did({Deed::Trained, Militia, 100});
    did({.kind = Deed::MonsterBeaten, .amount = 3, .level = 1});
    ASSERT_TRUE(waitUntil([] { return taskMgr().getTodoTasklist().curIntegral >= 30; }));
    const std::int64_t plans = player().count(PrisonPlan);
    tap("chest_1");
    EXPECT_TRUE(waitUntil([&] { return player().count(PrisonPlan) == plans + 2; }));
}

TEST_F(TasksWalk, TakesTheOnlineGiftFromItsPedestal)
{
    enterAs("anna");
    EXPECT_FALSE(taskMgr().getOnlineGift().canCollect);
    server.world.skip(300);
    ASSERT_TRUE(waitUntil([] { return taskMgr().getOnlineGift().canCollect; }));
    tapSlot(CitySlot::OnlineGift);
    ASSERT_TRUE(waitUntil([] { return !taskMgr().getOnlineGift().canCollect; }));
    // The wait for the next gift has begun; 290 leaves room for the seconds that have passed since
    // the tap.
    EXPECT_GT(taskMgr().getOnlineGift().timeInfo->remaining(), 290);
    EXPECT_TRUE(waitUntil([this] { return labelWith(i18n("lab_queue_quest_online")); }));
}

TEST_F(TasksWalk, JoinsTheAllianceThatTheAdviserNames)
{
    enterAs("anna");
    toDoMgr().tipTag = true;
    ASSERT_TRUE(sees("btn_goto"));
    // She may speak of an empty post first. That is sent away, and the wait of up to 40 then
    // covers the time until she names the alliance.
    if (!shows("lab_recommended")) { // her first word went to an empty post
        advance(1);
        back();
    }
    ASSERT_TRUE(waitUntil([this] { return shows("lab_recommended"); }, 40));
    advance(1);
    tap("btn_goto");
    EXPECT_TRUE(arrivesAt("AllianceViewController"));
}

TEST_F(TasksWalk, EarnsAMedalAndWearsIt)
{
    enterAs("anna");
    const double before = player().bonus(PropertyAdditionID::Gathering);
    did({Deed::Gathered, FOOD, 500000});
    ASSERT_TRUE(sees("btn_get_medal"));
    advance(1);
    tap("btn_get_medal");
    ASSERT_TRUE(waitUntil([] { return !taskMgr().GetWallMedal()[1].isLocked; }));
    advance(1);

    pushPage(WallPage);
    advance(0.5);
    tapAt(node<TableViewController>("medals").getCellAtIndex(0)->worldBox().center());
    ASSERT_TRUE(sees("btn_wear"));
    advance(1);
    tap("btn_wear");
    ASSERT_TRUE(waitUntil([] { return !taskMgr().getMyMedal().empty(); }));
    EXPECT_EQ(taskMgr().getMyMedal()[0].achievementMedalID, GathererMedal);
    EXPECT_DOUBLE_EQ(player().bonus(PropertyAdditionID::Gathering), before + 0.02);
}

TEST_F(TasksWalk, ReadsACourseForGold)
{
    enterAs("anna");
    const std::int64_t gold = player().count(GOLD);
    pushPage(TutorialPage);
    advance(0.5);
    tapInRow("list", 0, "btn_look");
    // Just the first line is looked for: from a text of the form A, line break, B it takes A.
    // Without a line break find gives npos and substr the whole text.
    const std::string lesson = DescriptionLT::GetDes(FirstCourse);
    ASSERT_TRUE(reads(lesson.substr(0, lesson.find('\n'))));
    // Waits until the course counts as read, the state that the claim below builds on.
    ASSERT_TRUE(waitUntil([] { return courseMgr().getCourseSteptable()[0].state; }));
    back();
    advance(0.5);
    tapInRow("list", 0, "btn_claim");
    ASSERT_TRUE(waitUntil([] { return courseMgr().getCourseSteptable()[0].isClaim; }));
    EXPECT_EQ(player().count(GOLD), gold + 700);
    tapInRow("list", 0, "btn_look");
    ASSERT_TRUE(waitUntil([this] { return sees("game:go.2"); }));
    tap("game:go.2");
    EXPECT_TRUE(waitUntil([] { return gNavigationController()->getLayerIsOpend("TaskViewController"); }))
        << "the page that it is about";
}
