/*
 * Tests animations from their text to the points that a moving doll paints. The fixture puts a
 * doll in the middle of a scene, each test moves the stage's time on by hand, and hand() finds the
 * doll's hand in the drawn picture. Ends of movements are gathered in a log. The last two tests
 * look at the animations alone: how they are shared, and what is left of a broken one.
 */
#include "engine/anim/Armature.h"
#include "engine/files/Files.h"
#include "engine/tree/Stage.h"
#include "phone/Drawn.h"
#include <cmath>
#include <gtest/gtest.h>
#include <string>

namespace
{

// The arm has no picture, so only the hand is seen. It hangs 10 to the right of the arm, so a turn
// of the arm carries it around a circle of radius 10.
const char *text = "size 100 60\n"
                   "sheet effects\n"
                   "part arm - - 0 0 0 1 1 1 #ffffff 0\n"
                   "part hand fx_cloth.png arm 10 0 0 1 1 1 #ffffff 0\n"
                   "movement wave 1 once\n"
                   "track arm turn linear 0 0 1 90\n"
                   "movement sway 0.5 loop\n"
                   "track arm x linear 0 0 0.5 10\n";

struct Armatures : testing::Test {
    Armatures()
    {
        files().setSearchFolders({ASSETS});
        stage().show(scene);
        doll = make<Armature>(readAnimation(text, "doll.anim"));
        doll->setPosition(50, 30);
        scene->addChild(doll);
        doll->onComplete([this](const std::string &movement) { log += movement + " ended "; });
    }
    // From the doll's middle, as it is seen.
    Vec2 hand()
    {
        const Drawn drawn(scene, 100, 60);
        Vec2 sum;
        double count = 0;
        // The mean of all bright points, each taken at its middle. Without a single one, the
        // result is no number and every comparison with it fails.
        for (int x = 0; x < 100; ++x)
            for (int y = 0; y < 60; ++y)
                if (drawn.at(x, y).r > 128) {
                    sum += {x + 0.5, y + 0.5};
                    ++count;
                }
        return sum * (1 / count) - Vec2{50, 30};
    }

    Ref<Node> scene = make<Node>();
    Ref<Armature> doll;
    std::string log;
    static constexpr double Pixel = 0.6;
};

}

TEST_F(Armatures, MoveTheirPartsAboutEachOtherAndTellTheEnd)
{
    doll->play("wave");
    stage().advance(0.5);
    // Halfway through, the arm is turned by 45 degrees, which puts the hand 7.07 away on both
    // axes.
    EXPECT_NEAR(hand().x, 10 * std::sqrt(0.5), Pixel);
    EXPECT_NEAR(hand().y, -10 * std::sqrt(0.5), Pixel);
    EXPECT_EQ(log, "");
    stage().advance(0.6);
    EXPECT_NEAR(hand().y, -10, Pixel); // stays at its end
    EXPECT_EQ(log, "wave ended ");
    stage().advance(5);
    EXPECT_EQ(log, "wave ended ");
}

TEST_F(Armatures, PlayOnceOrForEverAsAskedOrAsMade)
{
    struct Case {
        const char *movement;
        Play how;
        const char *log;
    };
    // Left as made, "wave" plays once and "sway" loops, as their text says. An unknown movement
    // also ends, so nobody waits for it in vain.
    for (const Case &c : std::initializer_list<Case>{
             {"wave", Play::AsMade, "wave ended "},
             {"wave", Play::Loop, ""},
             {"sway", Play::AsMade, ""},
             {"sway", Play::Once, "sway ended "},
             {"no such movement", Play::AsMade, "no such movement ended "},
         }) {
        SCOPED_TRACE(c.movement);
        log.clear();
        doll->play(c.movement, c.how);
        // Together 1.1 seconds: more than one "wave" and more than two rounds of "sway". A loop
        // passes its end without a word.
        stage().advance(0.55);
        stage().advance(0.55);
        EXPECT_EQ(log, c.log);
        EXPECT_EQ(doll->isPlaying(), log.empty());
    }
}

TEST_F(Armatures, StartAtAFrameAndAtTheirOwnSpeed)
{
    doll->play("sway");
    doll->gotoFrame(6); // a quarter of a second
    // "sway" takes half a second, so it is halfway: the arm stands at 5 and the hand at 5 + 10.
    EXPECT_NEAR(hand().x, 15, Pixel);
    doll->setSpeed(0.5);
    stage().advance(0.2);
    // At half speed, 0.2 seconds count as 0.1. At 0.35 of 0.5 seconds the arm stands at 7, the
    // hand at 17.
    EXPECT_NEAR(hand().x, 17, Pixel);
    doll->pause();
    stage().advance(1);
    EXPECT_NEAR(hand().x, 17, Pixel);
    doll->resume();
    doll->setFlipped(true);
    EXPECT_NEAR(hand().x, -17, Pixel);
}

TEST_F(Armatures, MayRemoveThemselvesOrPlayOnWhenTheyEnd)
{
    // The doll is changed while it is still telling its end. The first end starts "wave" again and
    // the second removes the doll; the seconds after that must add nothing to the log.
    doll->onComplete([this](const std::string &movement) {
        log += movement;
        if (log == "wavewave")
            doll->removeFromParent();
        else
            doll->play("wave");
    });
    doll->play("wave");
    for (int i = 0; i < 4; ++i)
        stage().advance(1);
    EXPECT_EQ(log, "wavewave");
    EXPECT_FALSE(doll->parent());
}

TEST_F(Armatures, WithAnUnknownNameShowNothingButEnd)
{
    auto nothing = make<Armature>("no such animation");
    bool ended = false;
    nothing->onComplete([&](const std::string &) { ended = true; });
    nothing->play("Animation1", Play::Loop);
    scene->addChild(nothing);
    stage().advance(0.02);
    EXPECT_TRUE(ended);
}

TEST(Animations, AreSharedAsLongAsSomebodyHoldsThem)
{
    files().setSearchFolders({files().writableFolder()});
    const std::string path = files().writable("animations/doll.anim");
    files().write(path, text);
    AnimationPtr mine = animation("doll"), yours = animation("doll");
    EXPECT_EQ(mine, yours);
    files().remove(path);
    mine = nullptr;
    // The file is gone, so this can only come from the one who still holds it. Once nobody does,
    // it would have to be read again.
    EXPECT_TRUE(animation("doll"));
    yours = nullptr;
    EXPECT_FALSE(animation("doll"));
}

TEST(Animations, KeepWhatCanBeReadOfABrokenFile)
{
    // The part hangs from a parent that doesn't exist, the track stands before any movement, and
    // the movement lasts no time. Each is dropped, and reading goes on to the size.
    const auto read = readAnimation("part a - nobody 0 0 0 1 1 1 #ffffff 0\n"
                                    "track a x linear 0 0\n"
                                    "movement m 0 once\n"
                                    "size 5 6\n",
                                    "broken.anim");
    EXPECT_TRUE(read->parts.empty());
    EXPECT_TRUE(read->movements.empty());
    EXPECT_EQ(read->size, (Size{5, 6}));
}
