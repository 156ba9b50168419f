/*
 * Checks the visual effects mainly by drawing them into a small picture and reading single pixels
 * back, where black means that nothing was drawn. Pixels are chosen just inside and just outside
 * an expected edge, so a wrong place or size shows up. The animation test needs no drawing: it
 * steps the stage's time and asks which picture is current.
 */
#include "engine/anim/FrameAnimation.h"
#include "engine/draw/Pictures.h"
#include "engine/effect/CutOut.h"
#include "engine/effect/Parallax.h"
#include "engine/effect/Shape.h"
#include "engine/effect/SpriteBatch.h"
#include "engine/effect/TileMap.h"
#include "engine/files/Files.h"
#include "engine/tree/Stage.h"
#include "phone/Drawn.h"
#include <gtest/gtest.h>
#include <vector>

namespace
{

constexpr Color Red{255, 0, 0};

struct Effect : testing::Test {
    Effect()
    {
        // The folders have to be set first, since the sheets are looked up in them.
        files().setSearchFolders({ASSETS});
        pictures().load("effects");
        pictures().load("figures");
    }
    static constexpr const char *white = "fx_cloth.png"; // a plain one, 8 by 8
};

}

TEST_F(Effect, CutOutShowsWhatLiesInItsHoles)
{
    auto layer = make<CutOut>(Size{100, 100}, Red);
    // A radius of 20 makes this box of 40 a circle round (30, 30). In the next hole the corner's
    // centre is (65, 65), and (61, 61) lies 5.7 away from it, beyond the radius of 5.
    layer->addHole(Shape::roundBox({10, 10, 40, 40}, 20));
    layer->addHole(Shape::roundBox({60, 60, 30, 30}, 5));
    const Drawn drawn(layer, 100, 100);
    EXPECT_EQ(drawn.at(30, 30), Black);
    EXPECT_EQ(drawn.at(75, 75), Black);
    EXPECT_EQ(drawn.at(30, 55), Red);
    EXPECT_EQ(drawn.at(61, 61), Red); // outside the round corner
    layer->setOpacity(0);
    EXPECT_EQ(Drawn(layer, 100, 100).at(30, 55), Black);
}

TEST_F(Effect, TheFarEndOfTheWorldIsAsSharpAsItsBeginning)
{
    auto world = make<Node>();
    const auto city = make<ColorBox>(Red, Size{1, 1});
    // The two large offsets cancel to (3, 1), so exactly one pixel may be red. An error of a
    // fraction of a pixel in the sum could move or blur it into a neighbour.
    city->setPosition(143003, 71501);
    world->addChild(city);
    world->setPosition(-143000, -71500);
    const Drawn drawn(world, 10, 10);
    EXPECT_EQ(drawn.at(3, 1), Red);
    EXPECT_EQ(drawn.at(2, 1), Black);
    EXPECT_EQ(drawn.at(4, 1), Black);
    EXPECT_EQ(drawn.at(3, 2), Black);
}

TEST_F(Effect, ParallaxLayersMoveAtTheirShareOfTheMapsSpeed)
{
    auto map = make<Node>(), sky = make<Node>();
    auto parallax = make<Parallax>();
    parallax->addLayer(sky, 0, {0.4, 1}, {100, 50});
    map->addChild(parallax);
    for (const double zoom : {1.0, 2.0}) {
        map->setScale(zoom);
        map->setPosition(-200 * zoom, -30 * zoom);
        // This picture is not looked at; the layer is measured once the map has been drawn at its
        // new place.
        Drawn(map, 10, 10);
        // With the map at -200 the layer has moved by 0.4 of that, so it stands at 100 - 80 = 20,
        // times the zoom. Downwards its share is 1 and it moves with the map.
        EXPECT_NEAR(sky->worldPoint({0, 0}).x, (100 - 200 * 0.4) * zoom, 1e-9);
        EXPECT_NEAR(sky->worldPoint({0, 0}).y, (50 - 30) * zoom, 1e-9);
    }
}

TEST_F(Effect, SpriteBatchDrawsEveryCopyAtItsPlace)
{
    auto dots = make<SpriteBatch>(white);
    for (int i = 0; i < 500; ++i)
        dots->copies.push_back({{10.0 * i, 50}, 45.0 * i, 0.5, i % 2 ? Red : White});
    const Drawn drawn(dots, 100, 100);
    EXPECT_EQ(drawn.at(50, 50), Red);
    EXPECT_EQ(drawn.at(60, 50), White);
    EXPECT_EQ(drawn.at(55, 50), Black);
}

TEST_F(Effect, TileMapDrawsTheTilesOnTheScreenAndNoGaps)
{
    auto ground = TileMap::load("501-1.tmx");
    EXPECT_EQ(ground->size(), (Size{35 * 204, 35 * 102}));
    // Tile (0, 0) is the top of the diamond. Each step along the first number goes 102 right and
    // 51 down, so 34 steps end at x = 69 * 102 and y = 35 * 51.
    EXPECT_EQ(ground->tileCentre(0, 0), (Vec2{35 * 102, 35 * 102 - 51}));
    EXPECT_EQ(ground->tileCentre(34, 0), (Vec2{69 * 102, 35 * 51}));
    // Brings the given map point to the picture's origin at any zoom, as corner * -zoom cancels
    // the scaled corner, and counts the pixels that are clearly green.
    const auto greens = [&](Vec2 corner, double zoom) {
        ground->setPosition(corner * -zoom);
        ground->setScale(zoom);
        const Drawn drawn(ground, 320, 240);
        int green = 0;
        for (int y = 0; y < 240; ++y)
            for (int x = 0; x < 320; ++x)
                green += drawn.at(x, y).g > 80;
        return green;
    };
    const Vec2 middle = ground->size().center();
    EXPECT_GT(greens(middle, 1), 320 * 240 * 0.995);
    EXPECT_GT(greens(middle, 0.5), 320 * 240 * 0.99);
    EXPECT_EQ(greens({0, 0}, 1), 0); // beside the diamond
    EXPECT_EQ(TileMap::load("no such ground")->width(), 0);
}

TEST_F(Effect, FrameAnimationRunsThroughItsPictures)
{
    EXPECT_EQ(frameName("camel%02d.png", 7), "camel07.png");
    // Only the number's place is filled in. The %s stays as plain text, for there is no argument
    // to it.
    EXPECT_EQ(frameName("%d_%s.png", 70), "70_%s.png");
    EXPECT_EQ(frameName("still.png", 7), "still.png");
    EXPECT_TRUE(framePictures("no such frame %d", {1}).empty());

    std::vector<PicturePtr> list;
    for (const char *name : {"fx_glow.png", "fx_star.png", "fx_ring.png"})
        list.push_back(pictures().get(name));
    auto film = make<FrameAnimation>(list, 0.1);
    stage().show(film);
    int ended = 0;
    film->onComplete([&] { ++ended; });
    const auto after = [&](double seconds) {
        stage().advance(seconds);
        return film->picture()->name;
    };
    EXPECT_EQ(film->picture()->name, "fx_glow.png");
    EXPECT_EQ(after(0.15), "fx_star.png");
    EXPECT_EQ(after(0.1), "fx_ring.png");
    EXPECT_EQ(after(0.1), "fx_glow.png");
    // play(false) begins again and stops at the last picture. The callback counts this one end,
    // neither the earlier wrap of the loop nor the time that passes afterwards.
    film->play(false);
    EXPECT_EQ(after(0.35), "fx_ring.png");
    EXPECT_EQ(after(0.35), "fx_ring.png");
    EXPECT_EQ(ended, 1);
}
