/*
 * Checks which city the opening film shows at which moment, and that the player's own city is back
 * after he leaves.
 */
#include "game/screens/tutorial/MovieScene.h"
#include "game/model/city/CityMgr.h"
#include "support/PageTest.h"

struct OpeningFilm : PageTest {
};

TEST_F(OpeningFilm, ShowsTheCityAsItsWordsTell)
{
    open("guide_movie");
    for (const BlockState told : {BlockState::Normal_State, BlockState::Fired, BlockState::Normal_State}) {
        EXPECT_EQ(cityMgr().city().state, told) << text("lab_story");
        EXPECT_FALSE(shows("img_finger"));
        advance(5.5);
    }
    EXPECT_TRUE(shows("img_finger"));
}

TEST_F(OpeningFilm, GivesThePlayerHisCityBackWheneverHeLeaves)
{
    // He leaves at the start, just after the 5.5 seconds of the first words, and late. Six seconds
    // later the callback must still have run once, not a second time.
    for (const double seconds : {0.1, 5.6, 20.0}) {
        const ObjectId own = cityMgr().GetCurrentCityID();
        int left = 0;
        const auto film = make<MovieLayer>([&left] { ++left; });
        scene->addChild(film);
        advance(seconds);
        EXPECT_NE(cityMgr().GetCurrentCityID(), own);
        tap("btn_confirm");
        advance(6);
        EXPECT_EQ(left, 1);
        EXPECT_EQ(cityMgr().GetCurrentCityID(), own);
        film->removeFromParent();
    }
}
