/*
 * Drives a slider, a push button, a check box and a progress bar the way a player or the program
 * would, and checks what they report, where they stand and how they are drawn. The slider and
 * button fixtures put their control into the scene and record its callbacks in plain members,
 * which the tests then compare. Touches come from helpers of Hand, and advance() lets time pass,
 * so delayed or animated results can be checked only after it. Looks are judged by drawing into a
 * Drawn and reading single pixels.
 */
#include "engine/time/Scheduler.h"
#include "engine/widget/CheckBox.h"
#include "engine/widget/ProgressBar.h"
#include "engine/widget/PushButton.h"
#include "engine/widget/ScrollView.h"
#include "engine/widget/Slider.h"
#include "phone/Drawn.h"
#include "phone/Hand.h"
#include <algorithm>
#include <vector>

namespace
{

struct Sliding : Hand {
    Sliding()
    {
        slider->setSize(240, 40); // the knob's middle goes from 20 to 220
        slider->setAnchor(0, 0);
        slider->onChange([this](int percent) { changes.push_back(percent); });
        slider->onRelease([this](int percent) { releases.push_back(percent); });
        scene->addChild(slider);
    }
    Ref<Slider> slider = make<Slider>();
    std::vector<int> changes, releases;
};

struct Pushing : Hand {
    Pushing()
    {
        button->setSize(100, 50);
        button->setPosition(200, 200);
        button->onTap([this] { ++clicks; });
        scene->addChild(button);
        // Measured last, once the button has its size, place and parent, because grown() divides
        // by this width.
        rest = seen();
    }
    struct Seen {
        double width = 0;
        int light = 0; // of its middle
    };
    // Draws the scene anew and counts the pixels that are not black on the row through the
    // button's middle, so anything else drawn on that row would count as width too.
    Seen seen()
    {
        const Drawn drawn(scene, 300, 300);
        Seen result{0, drawn.at(200, 200).r};
        for (int x = 0; x < 300; ++x)
            result.width += drawn.at(x, 200) != Black;
        return result;
    }
    double grown() { return seen().width / rest.width; }

    Ref<PushButton> button = make<PushButton>("btn_gold.png");
    Seen rest;
    int clicks = 0;
    // Tolerance for grown(): on a width near 100 pixels it allows about one pixel at each edge.
    static constexpr double Pixel = 0.02;
};

struct Boxes : Hand {
};

}

TEST_F(Boxes, AreTickedByTapsAndTellOfThese)
{
    auto box = make<CheckBox>();
    box->setPosition(100, 100);
    scene->addChild(box);
    std::vector<bool> told;
    box->onChange([&](bool now) { told.push_back(now); });
    // Set by the program, so it is not reported: the first value told is the false of the first
    // tap.
    box->setChecked(true);
    tap({100, 100});
    tap({100, 100});
    EXPECT_EQ(told, (std::vector{false, true}));
    EXPECT_TRUE(box->isChecked());
}

TEST_F(Boxes, FillFromTheSideThatWasChosen)
{
    struct Case {
        const char *name;
        double midpoint;
        bool vertical, mirrored;
        Rect filled;
        Vec2 head;
    };
    auto bar = make<ProgressBar>();
    bar->setPadding(0);
    bar->setSize(200, 100);
    bar->setPercent(25);
    // The filled part starts at midpoint times the free length. With 25 percent of a height of
    // 100, 75 are free, so a midpoint of 0.25 starts at 18.75 and the head is at 18.75 + 25 =
    // 43.75. Mirroring swaps the ends, which is why the second and third case expect the same box.
    for (const Case &c :
         std::initializer_list<Case>{{"left to right", 0, false, false, {0, 0, 50, 100}, {50, 50}},
                                     {"right to left", 0, false, true, {150, 0, 50, 100}, {150, 50}},
                                     {"from the end", 1, false, false, {150, 0, 50, 100}, {150, 50}},
                                     {"upwards", 0, true, false, {0, 0, 200, 25}, {100, 25}},
                                     {"both ways from a quarter of the height",
                                      0.25,
                                      true,
                                      false,
                                      {0, 18.75, 200, 25},
                                      {100, 43.75}}}) {
        SCOPED_TRACE(c.name);
        bar->setMidpoint(c.midpoint);
        bar->setVertical(c.vertical);
        bar->setMirrored(c.mirrored);
        EXPECT_EQ(bar->fillBox(), c.filled);
        EXPECT_EQ(bar->head(), c.head);
    }
    // The percentage is 25 here, so this divides 0.0 by 0.0 at run time; the NaN must end up as 0
    // and not stay in the bar.
    bar->setPercent(0.0 / std::max(0.0, bar->percent() - 25)); // a share of nothing
    EXPECT_EQ(bar->percent(), 0);
    scene->addChild(bar);
    bar->setPercent(80, 0.5);
    advance(0.6);
    EXPECT_EQ(bar->percent(), 80);
}

TEST_F(Sliding, FollowsTheFingerAndTellsWhenItLetsGo)
{
    // The knob's middle is at 20, so the finger holds it 5 points off and that distance is kept:
    // 65 gives (65 - 5 - 20) / 2 = 20 percent and 125 gives 50, without a jump at the start.
    down({25, 20}); // on the knob, a little beside its middle
    move({65, 20});
    move({125, 60}); // beside the slider
    up({125, 60});
    EXPECT_EQ(changes, (std::vector{20, 50}));
    EXPECT_EQ(releases, std::vector{50});
    tap({220, 20}); // beside the knob: it comes
    EXPECT_EQ(changes.back(), 100);
    EXPECT_EQ(releases.back(), 100);
}

TEST_F(Sliding, TellsOfThePlayerAndNeverOfTheProgram)
{
    slider->setPercent(80);
    EXPECT_TRUE(changes.empty());
    slider->onChange([this](int percent) {
        changes.push_back(percent);
        slider->setPercent(percent / 10 * 10);
    });
    // slideTo() counts as the player's doing and is reported. The callback sets 30 from within
    // that report: this must not call it again, and 30 must outlast the 37.
    slider->slideTo(37);
    EXPECT_EQ(changes, std::vector{37});
    EXPECT_EQ(slider->percent(), 30);
}

TEST_F(Sliding, LeavesNoGapBehindTheKnobWhenItIsFull)
{
    for (const bool mirrored : {false, true}) {
        slider->setMirrored(mirrored);
        const int beyond = mirrored ? 4 : 235; // behind the round knob, near its corner
        slider->setPercent(99);
        // The same pixel is compared with itself at 99 and at 100 percent, so the test needs no
        // knowledge of the colours in the pictures.
        const Color empty = Drawn(slider, 240, 40).at(beyond, 20);
        slider->setPercent(100);
        EXPECT_NE(Drawn(slider, 240, 40).at(beyond, 20), empty);
    }
}

TEST_F(Sliding, GoesTheOtherWayWhenMirrored)
{
    slider->setMirrored(true);
    // Mirrored, the way is counted from the right: (220 - 70) / 2 = 75.
    tap({70, 20});
    EXPECT_EQ(slider->percent(), 75);
}

TEST_F(Sliding, SharesTheFingerWithTheListAroundIt)
{
    for (const auto direction : {ScrollView::Direction::Vertical, ScrollView::Direction::Horizontal}) {
        auto list = make<ScrollView>();
        list->setDirection(direction);
        list->setSize(240, 100);
        list->setContentSize({1000, 1000});
        scene->addChild(list);
        list->content().addChild(slider);
        // The content is 1000 high in a view of 100 that shows its top, so a height of 900 puts
        // the slider at the view's lower edge, where the drags below touch it.
        slider->setPosition(0, 900);
        const Vec2 before = list->offset();
        slider->setPercent(0);
        drag({{25, 20}, {125, 20}});
        EXPECT_EQ(slider->percent(), 50);
        EXPECT_EQ(list->offset(), before);
        // The drag below goes upwards, which only the vertical list can follow.
        if (direction == ScrollView::Direction::Horizontal)
            break;
        // Starts on the slider but goes 40 up and only 3 aside, so the list must take the finger
        // and the percentage must stay.
        drag({{100, 20}, {103, 60}});
        EXPECT_EQ(slider->percent(), 50) << "the finger only scrolled";
        EXPECT_EQ(list->offset().y, before.y + 40);
        list->removeFromParent();
    }
}

// The click comes between 0.15 and 0.25 seconds after the release, when the button is back at its
// size, so a test has to let time pass before it counts clicks.
TEST_F(Pushing, GrowsThenGreysAndClicksAMomentAfterTheRelease)
{
    down({200, 200});
    advance(0.1);
    EXPECT_NEAR(grown(), 1.1, Pixel);
    advance(0.1 + 1 / 60.0);
    EXPECT_NEAR(seen().light, rest.light * 192 / 255, 6); // its colour flows
    up({200, 200});
    advance(0.15);
    EXPECT_NEAR(grown(), 1, Pixel);
    EXPECT_EQ(clicks, 0);
    advance(0.1);
    EXPECT_EQ(seen().light, rest.light);
    EXPECT_EQ(clicks, 1);
}

TEST_F(Pushing, ClicksOnceForTwoQuickTapsAndNeverForAReleaseBesideIt)
{
    tap({200, 200});
    // No time passes between the taps, so the second one falls into the wait for the first one's
    // click.
    tap({200, 200});
    advance(0.5);
    EXPECT_EQ(clicks, 1);
    drag({{200, 200}, {400, 200}});
    down({200, 200});
    stage().cancelTouches();
    advance(0.5);
    EXPECT_EQ(clicks, 1);
    EXPECT_NEAR(grown(), 1, Pixel);
    button->enableButtonScale(false);
    down({200, 200});
    advance(0.3);
    EXPECT_NEAR(grown(), 1, Pixel);
    up({200, 200});
    advance(0.3);
    EXPECT_EQ(clicks, 2);
}

TEST_F(Pushing, ObeysTheGamesRuleForTaps)
{
    Widget::setTapRule([](const Widget &, Vec2) { return false; });
    tap({200, 200});
    advance(0.5);
    EXPECT_EQ(clicks, 0);
    // The rule is shared by all widgets and would outlive this test, so it has to be taken back
    // here.
    Widget::setTapRule(nullptr);
}

TEST_F(Pushing, WorksAgainAfterAClickWasDropped)
{
    const auto held = button;
    tap({200, 200});
    // Taken out of the scene while its click is still waiting, the button must drop that click and
    // also return to its normal size.
    button->removeFromParent();
    advance(0.5);
    EXPECT_EQ(clicks, 0);
    scene->addChild(button);
    EXPECT_NEAR(grown(), 1, Pixel);
    tap({200, 200});
    // Drops the waiting click from outside. The button must not go on believing that a click is
    // under way, or the next tap would be swallowed like a second quick one.
    scheduler().dropDelayed();
    advance(0.5);
    EXPECT_EQ(clicks, 0);
    tap({200, 200});
    advance(0.5);
    EXPECT_EQ(clicks, 1);
}
