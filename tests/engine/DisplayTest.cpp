/*
 * Checks how a design 640 units wide is fitted to a phone's screen, and where its corners then
 * land in window pixels, which count downwards from the top.
 */
#include "engine/app/Display.h"
#include <gtest/gtest.h>

TEST(Display, FitsTheDesignToEveryPhone)
{
    // Border is the bar on one side. For 768 by 1024 the scale is 1024 / 960 = 1.0667, the design
    // fills 682.67 pixels, and half of the remaining 85.33 is 42.67.
    const struct {
        Size frame, design;
        double scale, border;
    } cases[] = {
        {{640, 960}, {640, 960}, 1, 0},
        {{640, 1136}, {640, 1136}, 1, 0},
        {{1080, 2340}, {640, 1386.6667}, 1.6875, 0},
        {{768, 1024}, {640, 960}, 1.0667, 42.6667},
        {{1536, 2048}, {640, 960}, 2.1333, 85.3333},
    };
    for (const auto &c : cases) {
        SCOPED_TRACE(c.frame.width);
        Display display;
        display.fit(c.frame);
        EXPECT_EQ(display.width, 640);
        EXPECT_NEAR(display.height, c.design.height, 1e-3);
        EXPECT_NEAR(display.contentScaleFactor, c.scale, 1e-3);
        const Vec2 top = display.toPixels() * Vec2{640, display.height};
        EXPECT_NEAR(top.x, c.frame.width - c.border, 1e-2);
        EXPECT_NEAR(top.y, 0, 1e-6);
    }
}

TEST(Display, KeepsItsScreenWhenTheWindowChanges)
{
    Display display;
    display.fit({640, 1280});
    // The design keeps its 1280 and shrinks by half: 320 pixels wide in the middle of 640, so its
    // right edge lies at 160 + 320 = 480.
    display.resize({640, 640});
    EXPECT_EQ(display.size, (Size{640, 1280}));
    EXPECT_EQ(display.toPixels() * Vec2(640, 1280), (Vec2{480, 0}));
    // Now the width decides: the picture is 640 high, with 180 free above and below, so its bottom
    // lies at 820.
    display.resize({320, 1000});
    EXPECT_EQ(display.toPixels() * Vec2(0, 0), (Vec2{0, 820}));
}
