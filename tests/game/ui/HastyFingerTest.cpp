#include "engine/widget/Button.h"
#include "game/app/features.h"
#include "game/ui/WaitingView.h"
#include "support/ScreenTest.h"

namespace
{
// A golden button. While the server answers, a veil lies over it.
struct HastyFingerTest : ScreenTest {
    int bought = 0;
    double answer = 0; // seconds that it takes
    Ref<Button> button = make<Button>("btn_gold.png", [this] {
        ++bought;
        WaitingView::startWaiting();
        scene->after(answer, [] { WaitingView::stopWaiting(); });
    });

    HastyFingerTest()
    {
        installScreens();
        button->setPosition(320, 480);
        scene->addChild(button);
    }
    void tapAgainAndAgain(int taps, double rest)
    {
        for (; taps > 0; --taps) {
            tapAt(button->position());
            advance(rest);
        }
    }
};
}

TEST_F(HastyFingerTest, TappingOnAndOnPaysOnceHoweverLongTheAnswerTakes)
{
    // The second touch ends just before the veil has gone, begins on it and ends after it, or meets none.
    for (const double seconds : {0.4, 0.27, 0.1}) {
        answer = seconds;
        bought = 0;
        tapAgainAndAgain(9, 0);
        EXPECT_EQ(bought, 1) << "with answers after " << seconds << " seconds";
        advance(1);
    }
}

TEST_F(HastyFingerTest, AnUnhurriedFingerBuysWithEachTap)
{
    answer = 0.2;
    tapAgainAndAgain(3, 0.4);
    EXPECT_EQ(bought, 3);
}
