/*
 * Measures in which part of the frames isSmooth() holds while a page is on the stage. Scenery has
 * to stay low, news has to reach the whole, and a wheel has to change from one to the other when
 * its button is pressed.
 */
#include "engine/time/smooth.h"
#include "engine/tree/Stage.h"
#include "game/core/text/I18n.h"
#include "support/PageTest.h"

namespace
{
struct Smooth : PageTest {
    // The part of the next three seconds for which the screen shows all the pictures that it can.
    static double share()
    {
        // 90 frames of a thirtieth of a second make the three seconds. To stay below 0.2, at most
        // 17 of them may be smooth.
        constexpr int Frames = 90;
        int smooth = 0;
        for (int frame = 0; frame < Frames; ++frame) {
            stage().advance(1 / 30.0);
            smooth += isSmooth();
        }
        return double(smooth) / Frames;
    }
};
}

TEST_F(Smooth, SceneryNeedsFewPicturesAndWhatIsWatchedNeedsAll)
{
    for (const char *scenery :
         {"city_grand", "city_burning", "city_parade", "map", "throne_map_war", "shop"}) {
        open(scenery, 5);
        EXPECT_LT(share(), 0.2) << scenery;
    }
    for (const char *news :
         {"heroes_drawn_hero", "report_won", "tasks_medal_obtained", "chat_announcement"}) {
        open(news, 5);
        // 90 of 90 gives exactly 1, so a single frame that isn't smooth fails here.
        EXPECT_EQ(share(), 1) << news;
    }
    open("report_replay", 2);
    EXPECT_GT(share(), 0.9) << "the replay";
    for (const auto &[wheel, button] :
         {std::pair{"events_disc", "btn_start"}, {"shops_roulette", "btn_ex"}}) {
        open(wheel, 5);
        EXPECT_LT(share(), 0.2) << wheel;
        press(button);
        advance(2);
        EXPECT_EQ(share(), 1) << wheel;
    }
}
