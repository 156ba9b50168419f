/*
 * Checks the ways in which the game gives notice: the web page of news with links into the game,
 * the forum window, the notice window with its button to a place, and the line of text that runs
 * across the screen. The fixture catches tips and message boxes in one list, so that a test can
 * tell what the player was told without looking for a window. A small web server, or an address
 * where nobody listens, stands behind the web pages.
 */
#include "engine/files/Settings.h"
#include "engine/tree/Stage.h"
#include "game/app/features.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/screens/home/AnnouncementsLayer.h"
#include "game/screens/home/MainScene.h"
#include "game/screens/home/noticeWindows.h"
#include "game/screens/settings/DiscussCourseController.h"
#include "game/screens/spare/MarqueeMiniView.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/effects/nodeEffects.h"
#include "phone/ScreenTest.h"
#include "phone/waitUntil.h"
#include "support/TestWebServer.h"
#include <string>
#include <vector>

namespace
{
struct NoticesTest : ScreenTest {
    NoticesTest()
    {
        i18n.load();
        installScreens();
        // Set after installScreens, so that the game's own windows are in place and only these two
        // are replaced.
        screens().showTip = [this](const std::string &text) { tips.push_back(text); };
        screens().showMessage = [this](const MessageBox &box) { tips.push_back(box.content); };
    }

    std::vector<std::string> tips;
};
}

TEST_F(NoticesTest, LeadFromTheWebPageIntoTheGame)
{
    TestWebServer web;
    web.answer("/qelphp/GetNotice.php", {200, "<h1>News</h1><a href=\"game:go.77\">Nowhere</a>"
                                              "<a href=\"game:go.1.x\">Your castle</a>"});
    settings().set("web_host", web.url("").substr(7));
    stage().show(make<MainScene>());
    advance(0.6);
    gNavigationController()->pushViewController(make<SimpleControllerBase>());
    AnnouncementsLayer::open();
    // A link on the page can be found and tapped under its address.
    ASSERT_TRUE(waitUntil([&] { return shows("game:go.77"); }));
    tap("game:go.77");
    EXPECT_TRUE(shows("btn_close_news")) << "an unknown place is no place to go";
    tap("game:go.1.x");
    EXPECT_FALSE(shows("btn_close_news"));
    // The page pushed before is gone as well: a link that leads somewhere clears the way to the
    // main screen first.
    EXPECT_EQ(gNavigationController()->GetLayerLength(), 0);
    EXPECT_FALSE(tips.empty()) << "this player has no castle";

    AnnouncementsLayer::open();
    back();
    EXPECT_FALSE(shows("btn_close_news"));
}

TEST_F(NoticesTest, AForumThatIsAwayClosesAndGoldCanBeBoughtAgain)
{
    // Nothing answers at this address, so the forum can't load and has to close by itself.
    settings().set("forum_host", "127.0.0.1:1");
    stage().show(make<MainScene>());
    advance(0.6);
    gNavigationController()->pushViewController(make<SimpleControllerBase>());
    addWidgetToCurWindow(make<DiscussCourseController>(), Layer::Windows);
    // Buying is locked while the forum is open. The last line checks that closing it on an error
    // also gives the button back.
    EXPECT_FALSE(node("btn_recharge").isTouchEnabled());
    ASSERT_TRUE(waitUntil([&] { return !shows("web_forum"); }));
    EXPECT_EQ(tips, std::vector{i18n("tip_forum_unreachable")});
    EXPECT_TRUE(node("btn_recharge").isTouchEnabled());
}

TEST_F(NoticesTest, LeadOnlyWhereTheyMay)
{
    // Opens a notice with this tag and status and tells whether it offers a way to go. The half
    // second after closing keeps the old window's button from being taken for the next one's.
    const auto ways = [&](int tag, int status) {
        auto window = make<GameNoticeView>(std::vector<GameNotice>{{"War", "To arms!", tag, status}});
        window->open();
        const bool leads = shows("btn_goto");
        window->closeWindow();
        advance(0.5);
        return leads;
    };
    EXPECT_TRUE(ways(26, 0));
    EXPECT_FALSE(ways(26, 1));
    EXPECT_FALSE(ways(27, 0));
}

TEST_F(NoticesTest, RunAcrossTheScreenOneAfterTheOther)
{
    // The waiting lines are kept by the class and not by a view, so what an earlier test has left
    // must go first.
    MarqueeMiniView::ResetData();
    // Joins the texts of all labels in the scene: two lines running at once would read "AB", and
    // an empty string means that none is left.
    const auto running = [&] {
        std::string text;
        scene->forEach([&](Node &node) {
            if (const auto *label = dynamic_cast<Label *>(&node))
                text += label->text();
        });
        return text;
    };
    MarqueeMiniView::runMarqueeMiniView({.contentStr = "A"});
    MarqueeMiniView::runMarqueeMiniView({.contentStr = "dropped"});
    // While A runs, an ordinary line is dropped and a forced one waits its turn. At 7.4 seconds B
    // has replaced A, and at 15.4 it is gone too.
    MarqueeMiniView::runMarqueeMiniView({.contentStr = "B", .isForceRun = true});
    advance(0.2);
    EXPECT_EQ(running(), "A");
    advance(7.2);
    EXPECT_EQ(running(), "B");
    advance(8);
    EXPECT_EQ(running(), "");
}
