/*
 * Taps beside a window's cross to check how far it reaches, and that a neighbouring button isn't
 * robbed of its taps.
 */
#include "support/PageTest.h"

struct Windows : PageTest {
};

TEST_F(Windows, TheCrossAnswersWithinSevenMillimetres)
{
    // Takes the 640 points of width as 60 mm; 3.4 mm is then about 36 points.
    constexpr double Millimetre = 640 / 60.0;
    for (const Vec2 way : {Vec2{-1, 0}, {0, 1}, {0, -1}}) {
        open("chests_help");
        tapAt(node("btn_close").worldBox().center() + way * (3.4 * Millimetre));
        advance(0.5);
        EXPECT_FALSE(shows("btn_close")) << way.x << ' ' << way.y;
    }
    open("alliance_post");
    const Rect neighbour = node("btn_help").worldBox();
    tapAt({neighbour.x + 2, neighbour.y + neighbour.height - 8});
    advance(0.5);
    EXPECT_TRUE(shows("btn_close")) << "what stands beside it keeps its taps";
}
