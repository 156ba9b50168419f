/*
 * Plays the research pages as a player does, by tapping buttons and reading labels. The first test
 * runs against a real server and follows one research from the tree to its running state; the
 * others open sample pages and check the order that would be sent or where the tree stands. Orders
 * share one command and differ in their researchway, so that field shows which button's meaning
 * reached the server.
 */
#include "game/app/gallery/Samples.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/technologies.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/city/CityMgr.h"
#include "game/model/queues/QueueLogic.h"
#include "game/model/research/ResearchInstituteMgr.h"
#include "game/screens/research/TechConfig.h"
#include "game/screens/research/TechContentView.h"
#include "game/ui/screenJumps.h"
#include "support/CityTest.h"
#include "support/GameWalk.h"
#include "support/PageTest.h"

// The player's way through the academy, against the real server.
TEST_F(GameWalk, ResearchesFromTheAcademy)
{
    startAs("anna");
    enterGame();
    openBuildingLayerByObjID(Build_Cate::Build_Institute);
    advance(0.5);
    // Anna begins with a research under way. It is called off and confirmed first, and the walk
    // waits until the queue reports itself, since the server has to answer in between.
    tap("btn_cancel");
    advance(1);
    tap("btn_left");
    ASSERT_TRUE(waitUntil([] { return QueueLogic::CheckQueue(TechProQue); }));
    advance(0.5);

    tapText(i18n("tech_economics"));
    ASSERT_TRUE(sees("btn_tech"));
    advance(0.5);
    EXPECT_TRUE(reads("Masonry")) << "the first one is chosen";
    EXPECT_EQ(text("lab_desc"), "Construction speed: +2%");
    // The spot is noted before the tap, because the page that opens next has its own buttons. The
    // one that costs gold must not lie under a finger that taps twice.
    const Vec2 finger = node("btn_upgrade").worldBox().center();
    tapAt(finger);
    ASSERT_TRUE(sees("btn_instant_build"));
    EXPECT_FALSE(node("btn_instant_build").worldBox().contains(finger)) << "who taps on would pay";
    advance(0.5);
    EXPECT_EQ(text("lab_cur_level"), "Level 1/10");
    tap("btn_upgrade");
    ASSERT_TRUE(waitUntil([] { return researchInstituteMgr().underWay(); }));
    EXPECT_EQ(DescriptionLT::GetName(researchInstituteMgr().underWay()->id.ObjectID), "Masonry");
    advance(0.5);
    EXPECT_EQ(text("btn_upgrade"), i18n("btn_title_speedup"));
    EXPECT_FALSE(enabled("btn_instant_build"));
    // Back at the tree, the running research must show there too, with its button to speed it up.
    back();
    advance(0.5);
    EXPECT_TRUE(shows("btn_speed_up"));
}

TEST_F(PageTest, AsksBeforeGoldReplacesWhatAResearchLacks)
{
    open("technology_upgrade");
    // The city is replaced after the page has opened, so the event is needed to make the page look
    // at the resources again.
    cityMgr().Refresh();
    cityMgr().AddData(CityTest::city({CityTest::building(Build_Cate::Build_Institute, 1, 8)}));
    gViewEvent().dispatch(event_Update_AllResource_back);
    advance(0.5);
    const auto orders = [this] { return asked(CMD_TECHNOLOGY, CTS_RESEARCH_TECHNOLOGY); };
    tap("btn_upgrade_now");
    advance(1);
    // The first tap only asks; the order must wait for the confirmation and then go out exactly
    // once.
    EXPECT_EQ(orders(), 0);
    tap("btn_left");
    advance(1);
    EXPECT_EQ(orders(), 1);
    const auto order = request<tutorial::TechnologyPB>(CMD_TECHNOLOGY, CTS_RESEARCH_TECHNOLOGY);
    EXPECT_EQ(order.researchway(), int(PM_Replace));
}

TEST_F(PageTest, EndsAResearchAtOnceForGold)
{
    open("technology_upgrade");
    press("btn_instant_build");
    press("btn_left");
    const auto order = request<tutorial::TechnologyPB>(CMD_TECHNOLOGY, CTS_RESEARCH_TECHNOLOGY);
    EXPECT_EQ(order.researchway(), int(PM_Instant));
}

// The time of a research stands above its tree and leaves it less room.
TEST_F(PageTest, ATreeStaysWhereItIsWhileSomethingOfItIsResearched)
{
    const auto openTree = [this](const char *sample) -> TechContentView & {
        open(sample);
        TechContentView *tree = nullptr;
        // Keeps the first tree found in the scene. The scene owns it, so the reference is good
        // only while that page is open.
        scene->forEach([&](Node &node) { tree = tree ? tree : dynamic_cast<TechContentView *>(&node); });
        return *tree;
    };
    // The first page is scrolled to its foot and then opened anew; an offset of 0 is the foot.
    openTree("technology_tree_busy").jumpToBottom();
    EXPECT_NEAR(openTree("technology_tree_busy").offset().y, 0, 1) << "it opens at its foot again";

    // The last technology is used because it is the one most easily pushed out of sight when the
    // time bar takes its room.
    const std::int64_t last = techTreeOf(Masonry)->techIDs().back();
    TechContentView &tree = openTree("technology_tree");
    tree.jumpToBottom();
    tutorial::StoreHouseMsg news;
    auto &technology = *news.add_item();
    technology.mutable_objectid()->set_objectid(last);
    fillTime(*technology.mutable_technologydata()->mutable_timeinfo(), 9, TechProQue, 4000, 7200);
    serverSays(CMD_STORE_HOUSE, STC_USE_OR_ADD_OBJECT_BACK, news);
    advance(0.5);
    EXPECT_TRUE(shows("btn_speed_up"));
    // The sum is the height of the technology above the lower edge of the view; below 0 it would
    // be cut off, with 1 allowed for rounding.
    EXPECT_GE(tree.placeOf(last).y + tree.offset().y, -1) << "he sees what he has begun";
}
