/*
 * Checks the newcomers' pages by themselves: the presents must lie side by side within the page,
 * run from the right in Arabic, and be announced by a badge on the arrow when one waits on another
 * page.
 */
#include "engine/widget/ProgressBar.h"
#include "game/core/constants/LanguageType.h"
#include "game/core/text/Language.h"
#include "game/rules/events/ActivityLT.h"
#include "proto/MiracleEventPB.pb.h"
#include "support/PageTest.h"
#include <string>

TEST_F(PageTest, NewcomersPresentsNeverOverlap)
{
    for (const char *page : {"events_newcomer_power", "events_newcomer_castle"}) {
        open(page);
        double end = 0;
        // Stages are numbered from 1, and the first missing button ends the loop. A page without
        // presents would pass every check in here, so the one on end after the loop catches it.
        for (int stage = 1; Node *gift = scene->find("btn_reward_" + std::to_string(stage)); ++stage) {
            const Rect box = gift->worldBox();
            EXPECT_GE(box.x, end) << page << ", present " << stage;
            EXPECT_GE(gift->width(), 64);
            end = box.x + box.width;
        }
        EXPECT_GT(end, 0) << page;
        EXPECT_LE(end, 640) << page;
    }
}

TEST_F(PageTest, InArabicNewcomersPresentsBeginOnTheRight)
{
    setGameLanguage(LanguageType::ARABIC);
    open("events_newcomer_patron");
    EXPECT_GT(node("btn_reward_1").worldBox().x, node("btn_reward_2").worldBox().x);
    // The bar has to fill from the right as well: the right edge of its filling meets the bar's
    // own, within 4 units.
    const auto &ladder = node<ProgressBar>("loadingbar_point");
    EXPECT_NEAR(ladder.fillBox().x + ladder.fillBox().width, ladder.width(), 4);
}

TEST_F(PageTest, AnArrowLeadsToTheNewcomersPresentsOnOtherPages)
{
    open("events_newcomer_login");
    tutorial::NewPlayerEventListPB list;
    for (const NewActivityType kind : {NewEvent_Login, NewEvent_Pow}) {
        const NewEventRow first = ActivityLT::GetNewEventRewardByType(kind).front();
        auto &stage = *list.add_eventlist();
        stage.set_id(first.ID);
        stage.set_type(int(kind));
        stage.set_stage(first.from);
        stage.set_value(first.Value);
        // The login present is already taken and the power present is not, so the badge can only
        // mean the other page. Once he is there nothing waits elsewhere, and it goes.
        stage.set_receive(kind == NewEvent_Login);
        stage.set_endtime("2100-01-01 00:00:00");
    }
    serverSays(CMD_EVENT_MODULE, STC_SYN_NEWPLAYEREVENT, list);
    EXPECT_TRUE(node("btn_right").find("badge"));
    press("btn_right");
    EXPECT_TRUE(shows("btn_reward_1"));
    EXPECT_FALSE(node("btn_right").find("badge"));
}
