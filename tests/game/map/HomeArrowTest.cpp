/*
 * Tries the place of the home arrow in every direction at steps of 5 degrees, on a short and a
 * tall screen, with the list of timers at either side and at four heights, one of them zero for no
 * list.
 */
#include "game/screens/map/HomeArrow.h"
#include <cmath>
#include <gtest/gtest.h>

TEST(HomeArrow, StaysAtTheFreeEdgeAndLeavesTheMiddleOpen)
{
    constexpr double ListWidth = 316, BarTop = 145, Foot = 200;
    for (const Size screen : {Size{640, 960}, Size{640, 1386}})
        for (const double timersHeight : {0, 44, 260, 449})
            for (const double left : {0.0, 640 - ListWidth})
                for (int turn = 0; turn < 360; turn += 5) {
                    SCOPED_TRACE(testing::Message()
                                 << screen.height << " " << timersHeight << " " << left << " " << turn);
                    const Rect timers{left, BarTop, timersHeight ? ListWidth : 0, timersHeight};
                    const double angle = turn * 3.14159265 / 180;
                    const Vec2 place = HomeArrow::placeOn(
                        screen, {5000 * std::cos(angle), 5000 * std::sin(angle)}, Foot, timers);
                    // On the 960 screen this allows x from 100 to 540 and y from 199 to 809.
                    EXPECT_TRUE((Rect{100, Foot - 1, 440, screen.height - Foot - 150}.contains(place)));
                    EXPECT_FALSE(timers.contains(place));
                    EXPECT_GT((place - screen.center()).length(), 120);
                }
}
