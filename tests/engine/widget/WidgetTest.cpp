/*
 * Touches a button in a scene and checks when a tap counts, who gets it and what the button
 * reports. Each test goes through down, move and up, or through tap for a quick touch, and the
 * button's callback counts in the fixture's taps.
 */
#include "engine/widget/Button.h"
#include "phone/Hand.h"
#include <string>
#include <vector>

namespace
{

struct Tapping : Hand {
    Tapping()
    {
        button->setSize(100, 50);
        button->setPosition(200, 200);
        scene->addChild(button);
    }
    Ref<Button> button = make<Button>("", [this] { ++taps; });
    int taps = 0;
};

}

TEST_F(Tapping, CountsOnlyAFingerThatIsLiftedOnIt)
{
    tap({200, 200});
    EXPECT_EQ(taps, 1);
    down({200, 200});
    EXPECT_TRUE(button->isPressed());
    move({300, 300});
    EXPECT_FALSE(button->isPressed());
    up({300, 300});
    EXPECT_EQ(taps, 1);
    down({200, 200});
    // Leaving the button only suspends the press. The finger that comes back before it is lifted
    // still counts, so taps goes from 1 to 2.
    move({300, 300});
    move({200, 200}); // back again
    up({200, 200});
    EXPECT_EQ(taps, 2);
}

TEST_F(Tapping, ReportsALiftBesideItAsCancelled)
{
    std::vector<TouchPhase> seen;
    button->onTouch([&](TouchPhase phase, const Touch &) {
        seen.push_back(phase);
        return true;
    });
    down({200, 200});
    // No move comes before this lift, so the place of the lift alone has to turn the end into a
    // cancellation.
    up({400, 200});
    EXPECT_EQ(seen, (std::vector{TouchPhase::Began, TouchPhase::Cancelled}));
}

TEST_F(Tapping, KeepsTapsFromWhatLiesBehindWhileItIsDisabled)
{
    int behind = 0;
    auto backdrop = make<Panel>();
    backdrop->setSize(640, 960);
    backdrop->onTap([&] { ++behind; });
    scene->addChild(backdrop, -1);
    button->setEnabled(false);
    tap({200, 200});
    EXPECT_EQ(taps + behind, 0);
    button->setTouchEnabled(false);
    tap({200, 200});
    EXPECT_EQ(behind, 1);
    button->setTouchEnabled(true);
    button->setPassTouches(true);
    // The disabled button lets this touch through to the backdrop. Enabling it before the lift
    // mustn't make it claim a touch that it didn't take at the start.
    down({200, 200});
    button->setEnabled(true);
    up({200, 200});
    EXPECT_EQ(behind, 2);
    EXPECT_EQ(taps, 0) << "the touch wasn't meant for it when it began";
}

TEST_F(Tapping, MayLoseItsWindowAndItsCallbackInsideTheTap)
{
    auto window = make<Panel>();
    Button *raw = button.get();
    window->addChild(button);
    scene->addChild(window);
    // The callback replaces itself and then removes its button, yet reads its captured text
    // afterwards, so the call has to keep the closure alive until it returns. A hundred characters
    // are too many for a string's inner buffer, which puts them in memory that an early end would
    // free. The raw pointer is there because a captured Ref would keep the button alive.
    button->onTap([this, raw, text = std::string(100, 'x')] {
        raw->onTap(nullptr);
        scene->removeAllChildren();
        taps += int(text.size());
    });
    button = nullptr;
    window = nullptr;
    tap({200, 200});
    EXPECT_EQ(taps, 100);
}
