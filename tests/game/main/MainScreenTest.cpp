/*
 * Plays the main screen against the local server: its buttons, the way to the map and back, the
 * numbers that rise and the festival's decoration. The map is replaced by a small double that only
 * notes where it was sent, so the walk there needs no tiles. A test first prepares the double or
 * the web side's answers, then starts the game, since both are used from then on.
 */
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/global.h"
#include "game/main/MainLayer.h"
#include "support/GameWalk.h"

// No button of the main screen is dead: each opens its page or says that it isn't open yet.
TEST_F(GameWalk, EveryButtonOfTheMainScreenAnswers)
{
    startAs("me");
    enterGame();
    advance(1);
    for (const char *button :
         {"btn_home", "btn_quest", "btn_items", "btn_alliance", "btn_mail", "btn_chest", "btn_buff",
          "btn_more", "btn_avatar", "btn_power", "btn_vip", "btn_recharge"}) {
        tap(button);
        advance(0.3);
        // A locked feature shows unLockLayer and an open page has btn_return. Only such a page has
        // to be left before the next button can be tapped.
        EXPECT_TRUE(shows("unLockLayer") || shows("btn_return")) << button;
        if (shows("btn_return"))
            tap("btn_return");
        advance(3);
    }
}

namespace
{
// Notes its orders instead of drawing. An empty tile stands for home, and army keeps the queue
// that was asked for last.
struct Map : MapView {
    explicit Map(std::optional<Vec2> tile) : tile(tile) { setName("map"); }
    void jumpToHome() override { tile.reset(); }
    void jumpToTilePos(Vec2 to, bool) override { tile = to; }
    void gotoArmyPos(std::int64_t queueID) override { army = queueID; }

    std::optional<Vec2> tile;
    std::int64_t army = 0;
};
}

TEST_F(GameWalk, GoesToTheMapAndHome)
{
    // The game builds its map through this function, so it must be set before btn_home is tapped.
    MapView::make = [](std::optional<Vec2> tile, bool) { return make<Map>(tile); };
    startAs("me");
    enterGame();
    advance(1);
    const double cloudsLeave = 0.6;

    tap("btn_home");
    tap("btn_home"); // an impatient finger
    ASSERT_TRUE(sees("map"));
    EXPECT_FALSE(shows("panel_city"));
    EXPECT_FALSE(shows("lab_name"));
    EXPECT_FALSE(global().inMainCity);
    EXPECT_EQ(text("lab_world"), "City");
    advance(cloudsLeave);

    gNavigationController()->gotoWorldMapPos(Vec2{12, 34});
    EXPECT_EQ(node<Map>("map").tile, (Vec2{12, 34}));
    bool arrived = false;
    gNavigationController()->EnterMainHome([&] { arrived = true; });
    ASSERT_TRUE(sees("panel_city"));
    EXPECT_TRUE(arrived);
    EXPECT_TRUE(shows("lab_name"));
    EXPECT_FALSE(shows("map"));
    advance(cloudsLeave);

    gNavigationController()->gotoArmyPos(5);
    ASSERT_TRUE(sees("map"));
    // The double draws nothing, so the test itself has to send the event.
    gViewEvent().dispatch(eveny_jiaochan_cityToMap); // it has drawn its tiles
    EXPECT_EQ(node<Map>("map").army, 5);
    advance(cloudsLeave);
    gViewEvent().backToPage();
    EXPECT_TRUE(sees("panel_city"));
}

// Power flies to its number, which then counts up; gold counts at once.
TEST_F(GameWalk, ShowsWhatThePlayerGains)
{
    startAs("me");
    enterGame();
    advance(1);
    Player &player = *server.world.rolesOf("me").front();
    player.change({{POWER, 1000}, {GOLD, 500}});
    // 1,000 more power makes 16,230 out of 15,230, and 500 more gold makes 20,500 out of 20,000.
    EXPECT_TRUE(reads("16,230"));
    EXPECT_TRUE(reads("20,500"));
}

// The festival shows only where the web side has switched on sharing, too.
TEST_F(GameWalk, DecoratesTheMainScreenForAFestival)
{
    for (const char *feature : {"2", "3"})
        webSide.answer({.path = "/trouble", .query = {{"switch", feature}}});
    startAs("me");
    enterGame();
    EXPECT_TRUE(sees("Panel_Ramadan"));
    EXPECT_TRUE(gMainLayer()->isOpenFacebook);
}
