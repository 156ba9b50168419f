/*
 * Draws shapes and clipped nodes into a small picture and compares single pixels just inside and
 * outside the expected edges.
 */
#include "engine/effect/Shape.h"
#include "engine/effect/ClipBox.h"
#include "engine/tree/Sprite.h"
#include "phone/Drawn.h"
#include <algorithm>
#include <gtest/gtest.h>
#include <vector>

namespace
{
constexpr Color Red{255, 0, 0}, Blue{0, 0, 255};
}

TEST(Shape, DrawsRoundCornersWithABorder)
{
    auto shape = make<Shape>();
    shape->box({10, 10, 80, 40}, 20, Red, {4, Blue});
    const Drawn drawn(shape, 100, 60);
    EXPECT_EQ(drawn.at(50, 30), Red);
    // A border of 4 around the edge at 10 covers 8 to 12.
    EXPECT_EQ(drawn.at(50, 10), Blue); // the border lies half outside
    EXPECT_EQ(drawn.at(9, 30), Blue);
    // The corner's centre is (30, 30), about 27 away, while radius and half the border reach only
    // 22.
    EXPECT_EQ(drawn.at(11, 11), Black);
    EXPECT_EQ(drawn.at(88, 48), Black);
}

TEST(Shape, DrawsAPolygonInEitherDirection)
{
    std::vector<Vec2> points{{20, 0}, {100, 50}, {20, 100}};
    for (int direction = 0; direction < 2; ++direction) {
        auto shape = make<Shape>();
        shape->polygon(points, Red, {4, Blue});
        const Drawn drawn(shape, 120, 100);
        EXPECT_EQ(drawn.at(60, 50), Red);
        EXPECT_EQ(drawn.at(19, 50), Blue);
        EXPECT_EQ(drawn.at(10, 50), Black);
        // The second pass gets the same points in the opposite winding.
        std::ranges::reverse(points);
    }
}

TEST(ClipBox, CutsItsChildrenAlsoWhenItIsTurned)
{
    auto window = make<ClipBox>(Size{40, 20});
    window->setAnchor(0.5, 0.5);
    window->setPosition(50, 50);
    window->addChild(make<ColorBox>(Red, Size{500, 500}));
    // The window covers x 30 to 70 and y 40 to 60. After the quarter turn these ranges change
    // places, and so do the two results.
    EXPECT_EQ(Drawn(window, 100, 100).at(65, 50), Red);
    EXPECT_EQ(Drawn(window, 100, 100).at(50, 65), Black);
    window->setRotation(90);
    EXPECT_EQ(Drawn(window, 100, 100).at(65, 50), Black);
    EXPECT_EQ(Drawn(window, 100, 100).at(50, 65), Red);
    window->setSize(0, 0);
    EXPECT_EQ(Drawn(window, 100, 100).at(50, 50), Black);
}
