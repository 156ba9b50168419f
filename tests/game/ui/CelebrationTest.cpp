/*
 * Opens sample pages by name and checks how the windows that celebrate a gain behave: when a tap
 * closes them, how they fade, what glow they carry and how their labels and rays look. A page has
 * to be opened before the helpers for taps, labels and nodes are used, since these work on what is
 * showing. Where one rule holds for several samples, a loop opens them in turn and adds the
 * sample's name to a failure.
 */
#include "engine/time/fade.h"
#include "engine/tree/Sprite.h"
#include "game/ui/UnlockTip.h"
#include "support/PageTest.h"

struct CelebrationTest : PageTest {
};

TEST_F(CelebrationTest, LeavesWithATapOnceAllIsStill)
{
    for (const char *sample : {"report_won", "report_lost", "tasks_medal_obtained", "heroes_got_goods",
                               "heroes_new_star", "castle_risen"}) {
        open(sample, 0.1);
        tapAt({320, 20});
        advance(0.8);
        EXPECT_TRUE(shows("panel_veil")) << sample;
        advance(2);
        tapAt({320, 20});
        advance(0.8);
        EXPECT_FALSE(shows("panel_veil")) << sample;
    }
}

TEST_F(CelebrationTest, GoesWithAShortFadeAsEveryWindow)
{
    for (const char *sample :
         {"castle_risen", "buy_item", "tile_monster", "shops_roulette_card", "heroes_captured"}) {
        open(sample);
        partBefore();
        foremostWindow()->removeFromParent();
        EXPECT_EQ(partBefore(), 1) << sample;
    }
    popUnlockTip("It covers little, and the player may be dragging the map");
    advance(0.2);
    stopUnlockTip();
    // The counter-case to the windows above: removing one of those gives exactly 1, while this
    // tip, stopped after 0.2 s, has to give less.
    EXPECT_LT(partBefore(), 1);
}

TEST_F(CelebrationTest, ShinesInTheColourOfTheBestThingWon)
{
    for (const auto &[sample, light] : {std::pair("heroes_got_experience", "reward_glow.png"),
                                        {"heroes_called", "reward_glow_blue.png"},
                                        {"heroes_got_few", "reward_glow_purple.png"}}) {
        open(sample);
        EXPECT_EQ(node<Sprite>("img_glow").picture(), Sprite(light).picture()) << sample;
    }
}

TEST_F(CelebrationTest, SaysWhoWearsWhatWasWon)
{
    open("heroes_got_few", 2);
    EXPECT_TRUE(labelWith("Recruit's robe\n(Governor)"));
}

TEST_F(CelebrationTest, LeavesAGapBetweenTheNamesOfWhatWasWon)
{
    open("heroes_got_few", 2);
    const Rect robe = labelWith("Recruit's robe\n(Governor)")->worldBox();
    EXPECT_GT(labelWith("Fragment: Prince")->worldBox().x - (robe.x + robe.width), 16);
}

TEST_F(CelebrationTest, AMedalTappedTooEarlyCanStillBeTaken)
{
    open("tasks_medal_obtained", 0.45);
    tapAt(node("btn_get_medal").worldBox().center());
    advance(1);
    tap("btn_get_medal");
    advance(1);
    EXPECT_FALSE(shows("panel_veil"));
}

// More than three flashes a second can bring on a fit.
TEST_F(CelebrationTest, RaysPassSlowly)
{
    constexpr double Rays = 16, Seconds = 0.5;
    for (const char *sample : {"report_won", "tasks_medal_obtained", "heroes_got_goods", "castle_risen"}) {
        open(sample);
        const double before = node("img_light").rotation();
        advance(Seconds);
        // Sixteen rays pass a given spot in one full turn, so degrees / 360 * 16 / 0.5 s is the
        // number of flashes a second. To stay under 3, the picture may turn by less than 33.75
        // degrees in the half second.
        EXPECT_LT((node("img_light").rotation() - before) / 360 * Rays / Seconds, 3) << sample;
    }
}
