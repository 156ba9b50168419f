/*
 * Opens sample pages of the task screens, acts on them and checks which widgets they then show.
 * The fixture's open loads the texts, builds the named sample and lets a tenth of a second pass.
 * After that a test goes on with taps, with server messages handed in through serverSays or hear,
 * and with time moved on by advance. Several tests also set the state of managers or settings
 * directly, so the outcome depends on the order in which state, message and time arrive.
 */
#include "engine/files/Settings.h"
#include "engine/time/Scheduler.h"
#include "game/app/gallery/sampleAlliance.h"
#include "game/app/gallery/samplePages.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/tasks/CourseMgr.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/model/tasks/ToDoMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/shops/shopsPages.h"
#include "game/screens/tasks/tasksPages.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WebView.h"
#include "game/ui/pages.h"
#include "game/ui/popWinManagerController.h"
#include "game/ui/widgets/TableViewController.h"
#include "phone/ScreenTest.h"
#include "phone/waitUntil.h"
#include "proto/GameTask.pb.h"
#include "proto/QuestPB.pb.h"
#include "proto/StepStatePB.pb.h"
#include "support/GameTest.h"
#include "support/Overheard.h"
#include <string>
#include <tuple>
#include <vector>

namespace
{
struct TaskScreens : ScreenTest {
    void open(const std::string &sample)
    {
        i18n.load();
        ASSERT_TRUE(showSamplePage(sample));
        advance(0.1);
    }
    // The second before the tap matters: a tap at the moment she appears is ignored, as
    // TheAdviserLeavesOnlyOnceSheHasSpoken shows. The second after it gives her time to go.
    void sendAdviserAway()
    {
        advance(1);
        tapAt({320, 900});
        advance(1);
    }
};
}

TEST_F(TaskScreens, TheLastQuestUnfoldsInView)
{
    open("tasks_daily");
    auto &list = node<TableViewController>("list");
    const int last = int(list.rows().size()) - 1;
    list.tableView().showRow(last);
    const double folded = list.getCellAtIndex(last)->height();
    tap(*list.getCellAtIndex(last)->find("btn_fold"));
    advance(0.5);
    const Node &quest = *list.getCellAtIndex(last);
    EXPECT_GT(quest.height(), folded);
    EXPECT_NEAR(quest.worldBox().y, list.worldBox().y, 0.1);
}

TEST_F(TaskScreens, OtherQuestsLeaveTheListWhereItIs)
{
    open("tasks_daily");
    int id = 0;
    // The counter is captured by reference and runs on between calls, so the first deal has the
    // ids 1 to 6 and the second 7 to 12. Kind 65005 is in both, last in the first and first in the
    // second, yet under a different id.
    const auto deal = [&id](std::initializer_list<int> kinds) {
        tutorial::QuestCatePB quests;
        quests.set_cate(DAILY_TASK);
        for (const int kind : kinds)
            write(*quests.add_questlist()->mutable_questid(), ObjectId(kind, ++id));
        serverSays(CMD_QUEST_MODULE, STC_GET_QUESTLIST_BACK, quests);
    };
    deal({65000, 65001, 65002, 65003, 65004, 65005});
    auto &list = node<TableViewController>("list").tableView();
    list.jumpToBottom();
    const Vec2 place = list.offset();
    deal({65005, 65006, 65007, 65008, 65009, 65010});
    EXPECT_EQ(list.offset(), place) << "though one is of a kind that was in view elsewhere";
}

TEST_F(TaskScreens, TheAdviserLeavesOnlyOnceSheHasSpoken)
{
    open("tasks_adviser");
    tapAt({320, 900});
    advance(2);
    ASSERT_TRUE(shows("lab_dialogue"));
    bool hasNextCome = false;
    popupQueue().whenFree([&] { hasNextCome = true; });
    advance(2);
    EXPECT_FALSE(hasNextCome) << "one at a time";
    sendAdviserAway();
    EXPECT_FALSE(shows("lab_dialogue"));
    EXPECT_TRUE(waitUntil([&] { return hasNextCome; }));
}

TEST_F(TaskScreens, TheAdviserShowsThePostThatSheSpeaksOf)
{
    open("tasks_adviser");
    advance(1);
    tap("btn_goto");
    advance(1);
    EXPECT_TRUE(shows("post_finger"));
    serverSays(CMD_GAME_GUILD, STC_GUILD_UPDATE_STEP_BACK, tutorial::StepStatePB());
    newGuideMgr().startGuide(op_HeroSkill);
    advance(0.1);
    EXPECT_FALSE(shows("post_finger")) << "a lesson points elsewhere";
    newGuideMgr().interrupt();
    advance(0.1);
    EXPECT_TRUE(shows("post_finger"));
}

TEST_F(TaskScreens, TheAdviserNamesAnAllianceAFewTimesAndNotToTheNextPlayer)
{
    open("tasks_bar");
    giveNoAlliance();
    toDoMgr().popTodoLayer(); // her first chance may go to an empty post
    sendAdviserAway();
    gViewEvent().dispatch(event_AllianceCommandData_back, AllianceInfo{.aid = 7, .name = "Lions"});
    std::vector<int> spoken;
    // chance is a reference to tipTime itself, so the loop's step changes the manager's own count,
    // from 3 up to 12.
    for (int &chance = toDoMgr().tipTime = 3; chance <= 12; ++chance) {
        toDoMgr().popTodoLayer();
        if (shows("lab_recommended")) {
            spoken.push_back(chance);
            // Without this the label from chance 3 would still be there at 4, and 4 would be
            // counted too.
            sendAdviserAway();
        }
    }
    EXPECT_EQ(spoken, (std::vector{3, 5, 10}));
    // Refresh makes the manager forget the alliance: with tipTime at 5, a value at which she spoke
    // before, she now says nothing of it.
    toDoMgr().Refresh();
    toDoMgr().tipTime = 5;
    toDoMgr().popTodoLayer();
    EXPECT_FALSE(shows("lab_recommended"));
}

TEST_F(TaskScreens, TheReminderOpensTheChallengeAndKeepsQuietBehindIt)
{
    open("tasks_challenge_reminder");
    advance(1);
    EXPECT_EQ(text("lab_dialogue"), i18n("limited_start_tip"));
    tap("lab_dialogue");
    // Far longer than the 2 seconds within which the reminder returns once the page is closed, so
    // its absence here is due to the page.
    advance(25);
    EXPECT_TRUE(shows("btn_start"));
    EXPECT_FALSE(shows("lab_dialogue"));
    gViewEvent().backToWindow();
    advance(2);
    EXPECT_TRUE(shows("lab_dialogue"));
    advance(1);
    tap("adviser");
    advance(1);
    EXPECT_TRUE(shows("btn_start")) << "she herself leads there too";
}

TEST_F(TaskScreens, AChallengeGoesFromItsStartToItsRewardAndTheLastOneCloses)
{
    open("tasks_challenge");
    const auto offered = [&] { return std::tuple(shows("btn_start"), shows("lab_time"), shows("btn_get")); };
    EXPECT_EQ(offered(), std::tuple(true, false, false));

    tutorial::LimitChallengePB challenge;
    challenge.set_id(4600);
    challenge.mutable_timeinfo()->set_remaining(60);
    serverSays(CMD_GAME_TASK, STC_BEGIN_LIMIT_CHALLENGE_BACK, challenge);
    EXPECT_EQ(offered(), std::tuple(false, true, false));

    // The message still has its 60 seconds from above, so the finish flag has to outweigh the
    // remaining time.
    challenge.set_isfinish(true);
    serverSays(CMD_GAME_TASK, STC_REQUEST_LIMIT_CHALLENGE_BACK, challenge);
    EXPECT_EQ(offered(), std::tuple(false, false, true));

    // Clear drops both the time and the flag; an id by itself is a challenge that waits to be
    // started.
    challenge.Clear();
    challenge.set_id(4600);
    serverSays(CMD_GAME_TASK, STC_GET_CHALLENGE_REWARD_BACK, challenge);
    EXPECT_EQ(offered(), std::tuple(true, false, false)) << "the next one";

    // An empty message, with the id at 0, is the sign that no challenge is left.
    serverSays(CMD_GAME_TASK, STC_GET_CHALLENGE_REWARD_BACK, tutorial::LimitChallengePB());
    advance(1);
    EXPECT_EQ(offered(), std::tuple(false, false, false));
}

TEST_F(TaskScreens, OneQuestAtATimeIsFoldedOut)
{
    open("tasks_alliance");
    // Looks at the heights kept with the rows, not at cells, so quests scrolled out of view are
    // counted as well. 157 is the height of a folded row; anything above it counts as unfolded.
    const auto unfolded = [&] {
        std::vector<double> heights;
        for (const TableRow &row : node<TableViewController>("list").rows())
            if (row.options.cellHeight > 157)
                heights.push_back(row.options.cellHeight);
        return heights;
    };
    ASSERT_EQ(unfolded().size(), 1u);
    node<TableViewController>("list").tableView().showRow(2);
    tapAt(node<TableViewController>("list").getCellAtIndex(2)->find("img_quality")->worldBox().center());
    // 157 + 57 * 4.5 is 413.5. A single entry shows that the quest unfolded at the start has been
    // folded again.
    EXPECT_EQ(unfolded(), std::vector{157 + 57 * 4.5});
}

TEST_F(TaskScreens, AnActivatedMedalOffersItsButtonsWhenItsTimeIsOver)
{
    open("tasks_medal_active");
    EXPECT_FALSE(shows("btn_wear"));
    scheduler().setUnixTime(scheduler().unixTime() + 51200);
    advance(1.5);
    EXPECT_TRUE(shows("btn_wear"));
    EXPECT_TRUE(shows("btn_activate"));
}

TEST_F(TaskScreens, AMedalThatRisesTakesItsFormerPriceAlong)
{
    open("tasks_medal");
    advance(1);
    tap("btn_activate");
    EXPECT_TRUE(shows("btn_left"));
    tutorial::AchievementMedalListPB list;
    auto &medal = *list.add_achievementlist();
    medal.set_achievementmedalid(taskMgr().GetWallMedal().front().achievementMedalID);
    medal.set_achievementmedallv(2);
    hear(CMD_GAME_TASK, STC_REQUEST_ACHIEVEMENT_MEDAL_LIST_BACK, list);
    advance(1.1);
    EXPECT_FALSE(shows("btn_left") || shows("btn_activate"));
}

TEST_F(TaskScreens, CoursesComeOverAProtectedLine)
{
    // The setting names a bare host; addressOf has to put https in front of it.
    settings().set("course_host", "courses.example");
    EXPECT_TRUE(CourseMgr::addressOf(1).starts_with("https://courses.example/"));
}

TEST_F(TaskScreens, GoldIsForSaleWhereverACourseHasLed)
{
    open("tasks_courses");
    const auto isForSale = [this] { return node("btn_recharge").isTouchEnabled(); };
    pushPage(NewGuideCoursePage, CourseNo(700003));
    EXPECT_FALSE(isForSale());
    pushPage(VIPPage);
    EXPECT_TRUE(isForSale());
    gNavigationController()->popViewController();
    EXPECT_FALSE(isForSale());
}

TEST_F(TaskScreens, ACourseThatFailsIsAskedForEverMoreRarelyAndLeadsNowhereElse)
{
    open("tasks_courses");
    pushPage(NewGuideCoursePage, CourseNo(700003));
    WebView &web = node<WebView>("WebView");
    EXPECT_TRUE(web.url().ends_with("/static/index.php?lang=en&item=700003"));
    EXPECT_FALSE(web.onShouldStartLoading("http://elsewhere.example/static/index.php"));

    // Takes the page's own failure handler out of the web view, so that it runs just where the
    // loop below calls it.
    const auto failed = std::exchange(web.onDidFailLoading, nullptr);
    int tries = 0;
    // Counts the attempts and refuses them, so nothing is loaded.
    web.onShouldStartLoading = [&](const std::string &) { return ++tries, false; };
    // The pause doubles from 1 to 16 seconds and then stays at 30. For a pause of 4 there must be
    // no attempt after 3.8 seconds and exactly one new one by 4.2.
    for (int expected = 0; const double pause : {1, 2, 4, 8, 16, 30, 30}) {
        failed();
        scheduler().advance(pause - 0.2);
        EXPECT_EQ(tries, expected);
        scheduler().advance(0.4);
        EXPECT_EQ(tries, ++expected);
    }
}
