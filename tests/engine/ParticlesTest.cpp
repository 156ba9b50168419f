/*
 * Checks how particles are born, move, age and disappear, using an emitter description written on
 * the spot. Each test steps the stage's time and then counts the particles or looks for the red
 * square in a drawn picture.
 */
#include "engine/effect/Particles.h"
#include "engine/files/Files.h"
#include "engine/tree/Stage.h"
#include "phone/Drawn.h"
#include <gtest/gtest.h>
#include <string>

namespace
{

constexpr Color Red{255, 0, 0};

struct ParticlesTest : testing::Test {
    ParticlesTest()
    {
        stage().show(scene);
        // The writable folder is searched along with the assets, so the description written below
        // is found.
        files().setSearchFolders({files().writableFolder(), ASSETS});
    }
    // One square at once that lives a second and flies nowhere by itself.
    Ref<Particles> emitter(const std::string &more)
    {
        // What a test adds comes last and wins over the defaults: "life 10" replaces "life 1".
        // Each call writes the same file anew, so two emitters in one test can differ.
        files().write(
            files().writable("particles/one.particles"),
            "sheet effects\npicture fx_cloth.png\nburst 1\nlife 1\nsize 8\nsize_end 8\ncolour #ff0000\n"
            "colour_end #ff0000\n" +
                more);
        // The ending is not the written file's, yet the name still leads to
        // particles/one.particles.
        auto result = make<Particles>("one.plist");
        scene->addChild(result);
        return result;
    }
    Ref<Node> scene = make<Node>();
};

}

TEST_F(ParticlesTest, MoveWithTheirEmitterOrStayBehind)
{
    for (const bool tied : {true, false}) {
        auto node = emitter(tied ? "tied 1\n" : "tied 0\n");
        node->setPosition(20, 20);
        stage().advance(0.4);
        // The square was born while the emitter stood at 20. Tied, it goes along to 60; otherwise
        // it stays where it was born.
        node->setPosition(60, 20);
        const Drawn drawn(scene, 80, 40);
        EXPECT_EQ(drawn.at(60, 20), tied ? Red : Black);
        EXPECT_EQ(drawn.at(20, 20), tied ? Black : Red);
        node->removeFromParent();
    }
}

TEST_F(ParticlesTest, FallAndGoAndTakeTheirNodeWithThem)
{
    auto node = emitter("");
    node->setVanishing(true);
    node->setGravity({0, -100});
    node->setPosition(20, 60);
    // Small steps keep the fall close to the exact curve. They add up to 0.6 of the one second the
    // square lives; the 0.5 after them ends it, and the empty emitter leaves its parent.
    for (int i = 0; i < 60; ++i)
        stage().advance(0.01);
    EXPECT_EQ(node->count(), 1);
    EXPECT_EQ(Drawn(scene, 40, 80).at(20, 60 - 18), Red); // half of 100 times 0.6 squared
    stage().advance(0.5);
    EXPECT_FALSE(node->parent());
}

TEST_F(ParticlesTest, ComeAtTheirRateUntilTheyAreStopped)
{
    auto node = emitter("burst 0\nrate 10\nlife 10\n");
    // About 2.1 seconds at 10 a second; with a life of 10 none has died yet. The margin of 1
    // allows for rounding in the summed steps.
    for (int i = 0; i < 21; ++i)
        stage().advance(0.1);
    EXPECT_NEAR(node->count(), 20, 1);
    node->stop();
    // Without newcomers and without deaths, the count has to stay the same.
    stage().advance(1);
    EXPECT_NEAR(node->count(), 20, 1);
}

TEST_F(ParticlesTest, OfAnUnknownNameShowNothingAndGo)
{
    auto node = make<Particles>("no such effect");
    // An emitter that has nothing to show counts as finished, so it goes at the first step.
    node->setVanishing(true);
    scene->addChild(node);
    stage().advance(0.1);
    EXPECT_FALSE(node->parent());
}
