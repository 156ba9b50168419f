/*
 * Runs a number label through its animation on simulated time and checks both the texts on the way
 * and the number it ends on. The fixture puts a label into the scene, and the NumJump part writes
 * to it; show sets a number at once, refresh starts a run towards one, and advance lets the frames
 * pass.
 */
#include "game/ui/widgets/NumJump.h"
#include "engine/time/Scheduler.h"
#include "phone/ScreenTest.h"
#include <string>

namespace
{

struct NumJumpTest : ScreenTest, Parts {
    NumJumpTest()
    {
        const auto label = make<Label>();
        label->setName("lab_gold");
        scene->addChild(label);
        // gold is a member, so it exists before this body runs and can be bound to the label that
        // was just added.
        bind(*scene);
    }
    // All that the player sees during a second, without repetitions.
    std::string seen()
    {
        std::string result = text("lab_gold"), last = result;
        for (int frame = 0; frame < 60; ++frame) {
            advance(1 / 60.0);
            if (text("lab_gold") != last)
                result += " " + (last = text("lab_gold"));
        }
        return result;
    }

    NumJump gold{this, "lab_gold"};
};

}

TEST_F(NumJumpTest, RunsToTheNewNumber)
{
    gold.show(100);
    gold.refresh(1100);
    EXPECT_EQ(seen(), "100 161 267 404 558 716 863 985 1,069 1,100");
    gold.refresh(1100);
    EXPECT_EQ(seen(), "1,100");
    gold.refresh(100);
    EXPECT_EQ(seen(), "1,100 1,039 933 796 642 484 337 215 131 100");
}

TEST_F(NumJumpTest, EndsAtTheLastNumberAskedFor)
{
    gold.show(0);
    gold.refresh(1000);
    advance(0.2);
    const double between = gold.number();
    EXPECT_GT(between, 0);
    // The new goal is the number that stands there now, so the run towards 1000 has to stop
    // instead of going on.
    gold.refresh(between);
    advance(1);
    EXPECT_EQ(gold.number(), between);
    gold.refresh(2000);
    advance(0.1);
    // Drops the scheduled steps in mid-run, so 2000 is not reached; the next refresh must still
    // start a run of its own.
    scheduler().dropDelayed();
    advance(1);
    EXPECT_LT(gold.number(), 2000);
    gold.refresh(5);
    advance(1);
    EXPECT_EQ(text("lab_gold"), "5");
}
