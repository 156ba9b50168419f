/*
 * Exercises a scrolling view with fingers, flicks and the wheel: following, coasting, springing
 * back, zooming, and sharing touches with what lies inside or around it. The fixture shows a
 * content 1000 high through a view 200 high and records scroll calls and events. Offsets run from
 * -800 at the top to 0 at the bottom, and most tests compare the distance from the top instead.
 * Movement that goes on by itself needs advance() before its end can be checked.
 */
#include "engine/widget/ScrollView.h"
#include "engine/time/smooth.h"
#include "engine/widget/Button.h"
#include "phone/Hand.h"
#include <vector>

namespace
{

struct Scrolling : Hand {
    Scrolling()
    {
        view->setSize(100, 200);
        view->setContentSize({100, 1000});
        view->onScroll([this] { ++scrolls; });
        view->onEvent([this](ScrollEvent event) { events.push_back(event); });
        scene->addChild(view);
    }
    // How far the view has scrolled down: 0 at the top, 800 at the bottom with the sizes above,
    // and negative when pulled beyond the top.
    double fromTop() const { return view->offset().y - view->leastOffset().y; }

    Ref<ScrollView> view = make<ScrollView>();
    int scrolls = 0;
    std::vector<ScrollEvent> events;
};

}

TEST_F(Scrolling, ShowsItsTopAndFollowsTheFinger)
{
    EXPECT_EQ(view->offset(), (Vec2{0, -800}));
    drag({{50, 100}, {50, 150}});
    EXPECT_EQ(fromTop(), 50);
    advance(1); // the finger rested before it was lifted
    EXPECT_EQ(fromTop(), 50);
    EXPECT_EQ(events, (std::vector{ScrollEvent::Began, ScrollEvent::Ended, ScrollEvent::Rested}));
}

TEST_F(Scrolling, ScrollsThoughTheFingerWentDownOnAButton)
{
    int taps = 0;
    auto button = make<Button>("", [&] { ++taps; });
    button->setSize(100, 50);
    // The button covers 950 to 1000 of the content, which is 150 to 200 on the screen while the
    // top is shown.
    button->setPosition(50, 975);
    view->content().addChild(button);
    drag({{50, 175}, {50, 195}}); // up to a place that is still the button's
    EXPECT_EQ(fromTop(), 20);
    EXPECT_EQ(taps, 0);
    EXPECT_FALSE(button->isPressed());
    tap({50, 190});
    EXPECT_EQ(taps, 1);
    EXPECT_EQ(fromTop(), 20);
}

TEST_F(Scrolling, CoastsAfterAFlickUntilAFingerStopsIt)
{
    int taps = 0;
    auto button = make<Button>("", [&] { ++taps; });
    // Covers the whole content, so each touch lands on the button and taps tells whether it or the
    // list took the touch.
    button->setSize(100, 1000);
    button->setPosition(50, 500);
    view->content().addChild(button);
    flick({50, 20}, {0, 15}, 5);
    const double released = fromTop();
    advance(0.1);
    const double coasted = fromTop();
    EXPECT_GT(coasted, released + 30);
    EXPECT_TRUE(isSmooth());
    // Hits the button, but on a moving list the touch only stops it; the same tap counts once the
    // list is at rest.
    tap({50, 100});
    EXPECT_EQ(taps, 0) << "the tap only stopped the list";
    advance(1);
    EXPECT_EQ(fromTop(), coasted);
    EXPECT_FALSE(view->isMoving() || isSmooth());
    tap({50, 100});
    EXPECT_EQ(taps, 1);
}

TEST_F(Scrolling, LosesItsSpeedAtTheRateThatWasSet)
{
    // Returns only the way covered after the release. It starts from the top each time, so both
    // rates have the same room, and five seconds are enough to come to rest.
    const auto coast = [this](double rate) {
        view->jumpToTop();
        view->setInertia(rate);
        flick({50, 20}, {0, 5}, 6);
        const double before = fromTop();
        advance(5);
        return fromTop() - before;
    };
    const double shortWay = coast(0.8), longWay = coast(0.91);
    EXPECT_GT(shortWay, 5);
    // A higher rate keeps the speed longer.
    EXPECT_GT(longWay, 2 * shortWay);
}

TEST_F(Scrolling, SpringsBackFromBeyondItsEnds)
{
    drag({{50, 150}, {50, 50}});
    EXPECT_EQ(events, (std::vector{ScrollEvent::Began, ScrollEvent::Ended, ScrollEvent::BounceTop}));
    EXPECT_LT(fromTop(), -20);
    advance(0.5);
    EXPECT_EQ(fromTop(), 0);
    EXPECT_EQ(events.back(), ScrollEvent::Rested);
    // A finger that interrupts the way back and lifts again leaves nothing hanging.
    drag({{50, 150}, {50, 50}});
    advance(0.05);
    tap({50, 100});
    advance(0.5);
    EXPECT_EQ(fromTop(), 0);

    // Without bounce neither a drag at the top nor a flick at the bottom may pass the end, not
    // even for a moment in the drag.
    view->setBounce(false);
    drag({{50, 150}, {50, 50}});
    EXPECT_EQ(fromTop(), 0);
    view->jumpToBottom();
    flick({50, 20}, {0, 15}, 5);
    advance(1);
    EXPECT_EQ(view->offset().y, 0);
}

TEST_F(Scrolling, TellsOfOffsetsThatAreSetButNotOfAContentThatIsMoved)
{
    // Moving the content directly goes past the view's own setter, so nobody is told.
    view->content().setPosition(0, -300);
    EXPECT_EQ(scrolls, 0);
    view->setOffset({0, -400});
    EXPECT_EQ(scrolls, 1);
    EXPECT_EQ(view->offset().y, -400);
    view->setOffset({0, -200}, 0.2);
    advance(0.1);
    EXPECT_GT(view->offset().y, -400);
    EXPECT_LT(view->offset().y, -200);
    advance(0.2);
    EXPECT_EQ(view->offset().y, -200);
}

TEST_F(Scrolling, KeepsWhatIsInViewWhenTheContentOrTheViewGrows)
{
    view->setOffset({0, -700});
    // The offset itself has to change to keep the place: the least offset becomes 200 - 1500 =
    // -1300, so 100 from the top is -1200.
    view->setContentSize({100, 1500});
    EXPECT_EQ(fromTop(), 100);
    view->setSize(100, 300);
    EXPECT_EQ(fromTop(), 100);
    view->setContentSize({100, 100}); // stands at the top
    // A content smaller than the view hangs from the upper edge: 300 - 100 = 200.
    EXPECT_EQ(view->offset().y, 200);
}

TEST_F(Scrolling, GoesNoFurtherAtOnceThanItMay)
{
    view->setLongestStep(17);
    drag({{50, 20}, {50, 90}, {50, 95}});
    // The first move of 70 is cut to 17 and the rest is lost, not made up later; the 5 of the
    // second move are added in full.
    EXPECT_EQ(fromTop(), 22);
}

TEST_F(Scrolling, DropsADragWhenItsTouchIsSwitchedOff)
{
    down({50, 100});
    move({50, 130});
    // Ends the drag at 30 at once: the later move is ignored although the finger is still down.
    view->setTouchEnabled(false);
    move({50, 160});
    up({50, 160});
    EXPECT_EQ(fromTop(), 30);
    drag({{50, 100}, {50, 150}});
    EXPECT_EQ(fromTop(), 30);
    view->setTouchEnabled(true);
    down({50, 150});
    move({50, 20}); // pulled past the top
    // Switched off while pulled past the end, the view must still spring back by itself, as no
    // release will reach it.
    view->setTouchEnabled(false);
    up({50, 20});
    advance(0.5);
    EXPECT_EQ(fromTop(), 0);
    // The program may scroll while touches are off, and the next drag goes on from there: 30 + 50
    // = 80.
    view->setOffset({0, view->leastOffset().y + 30});
    view->setTouchEnabled(true);
    drag({{50, 100}, {50, 150}});
    EXPECT_EQ(fromTop(), 80);
}

TEST_F(Scrolling, ZoomsWithTwoFingersBetweenItsLimits)
{
    view->setSize(600, 900);
    view->setContentSize({4000, 3000});
    view->setDirection(ScrollView::Direction::Both);
    view->setZoomLimits(0.5, 1.5);
    view->setOffset({-1000, -1000});
    // The point of the content midway between the two fingers, in the content's own measure, so it
    // can be found again after zooming.
    const Vec2 middle = view->content().ownPoint({300, 300});
    auto button = make<Button>();
    button->setSize(4000, 3000);
    button->setAnchor(0, 0);
    view->content().addChild(button);
    down({200, 300}, 1);
    EXPECT_TRUE(button->isPressed());
    down({400, 300}, 2);
    // The second finger turns the touch into a zoom, so the button must let go of the first.
    EXPECT_FALSE(button->isPressed());
    move({180, 300}, 1);
    move({420, 300}, 2);
    // The fingers were 200 apart and are now 240: 240 / 200 = 1.2.
    EXPECT_NEAR(view->zoom(), 1.2, 1e-9);
    EXPECT_NEAR((view->content().ownPoint({300, 300}) - middle).length(), 0, 1e-6);
    // Now 420 apart, which would be 2.1, so the upper limit holds.
    move({0, 300}, 1);
    EXPECT_EQ(view->zoom(), 1.5);
    up({0, 300}, 1);
    const Vec2 before = view->offset();
    move({430, 310}, 2); // the finger that is left drags on
    EXPECT_EQ(view->offset(), before + (Vec2{10, 10}));
    up({430, 310}, 2);
    view->setZoom(1, 0.6);
    advance(0.7);
    EXPECT_EQ(view->zoom(), 1);
}

TEST_F(Scrolling, LeavesEachDirectionToTheViewThatScrollsThatWay)
{
    auto pages = make<ScrollView>();
    pages->setDirection(ScrollView::Direction::Horizontal);
    pages->setSize(100, 200);
    pages->setContentSize({500, 200});
    scene->addChild(pages);
    // The vertical view now stands inside the horizontal one, and both want the same finger.
    pages->content().addChild(view);
    // The first clear direction decides for the whole drag: the 42 points sideways later on move
    // neither view. The next drag shows the same the other way round.
    drag({{50, 100}, {52, 150}, {10, 150}}); // up first, sideways later
    EXPECT_EQ(fromTop(), 50);
    EXPECT_EQ(pages->offset().x, 0);
    drag({{50, 100}, {20, 102}, {20, 150}});
    EXPECT_EQ(fromTop(), 50);
    EXPECT_EQ(pages->offset().x, -30);
    stage().turnWheel({50, 100}, {1, 0.1}); // a stroke on a touchpad
    advance(0.5);
    EXPECT_EQ(fromTop(), 50);
    // The stroke goes mostly sideways, so the outer view takes it: one notch is 120 points, from
    // -30 to -150.
    EXPECT_EQ(pages->offset().x, -150);
}

TEST_F(Scrolling, HearsATapOnceThoughATouchIsPassedOnToIt)
{
    auto layer = make<Node>();
    layer->setSize(100, 1000);
    std::vector<TouchPhase> seen;
    layer->onTouch([&](TouchPhase phase, const Touch &) {
        seen.push_back(phase);
        return true;
    });
    // The layer takes the touch and passes it on, so the view could meet it by two ways; it must
    // act on it once.
    layer->setPassTouches(true);
    view->content().addChild(layer);
    int taps = 0;
    view->onTap([&] { ++taps; });
    tap({50, 100});
    EXPECT_EQ(taps, 1);
    EXPECT_EQ(seen, (std::vector{TouchPhase::Began, TouchPhase::Ended}));
    drag({{50, 100}, {50, 120}, {50, 150}});
    EXPECT_EQ(fromTop(), 50) << "dragged once, not twice";
}

TEST_F(Scrolling, ComesToRestOnOneOfItsThingsWhateverMovedIt)
{
    // From here on the view may rest only at multiples of 80.
    view->setStep(80);
    const auto wheel = [](double notches) { stage().turnWheel({50, 100}, {0, notches}); };
    const auto restsAfter = [this](auto move) {
        move();
        advance(1);
        return fromTop();
    };
    // Each line goes on from where the one before came to rest. The drag's 50 goes to the nearest
    // multiple, 80; after that a whole notch is worth one step, and 0.2 of one is too little to
    // leave 320.
    EXPECT_EQ(restsAfter([&] { drag({{50, 100}, {50, 150}}); }), 80);
    EXPECT_EQ(restsAfter([&] { wheel(-1); }), 160);
    EXPECT_EQ(restsAfter([&] { wheel(-1), wheel(-1); }), 320);
    EXPECT_EQ(restsAfter([&] { wheel(-0.2); }), 320) << "a touch pad's are small";
    EXPECT_EQ(restsAfter([&] { wheel(-1), advance(0.1), tap({50, 100}); }), 400) << "stopped on its way";
}

TEST_F(Scrolling, TheWheelGoesToTheListUnderThePointerAndToNothingBehindIt)
{
    // Returns how far one turn of the wheel scrolled, after giving it time to finish.
    const auto wheel = [this](Vec2 point, double notches) {
        const double before = fromTop();
        stage().turnWheel(point, {0, notches});
        advance(0.5);
        return fromTop() - before;
    };
    auto button = make<Button>();
    button->setSize(100, 50);
    button->setPosition(50, 975);
    view->content().addChild(button);
    EXPECT_EQ(wheel({50, 190}, -1), 120);
    stage().turnWheel({50, 100}, {0, -1}); // one notch soon after the other
    // The first notch has not moved anything yet when the start is measured, so the result holds
    // both: 2 * 120.
    EXPECT_EQ(wheel({50, 100}, -1), 240);
    // Nine notches up would be 1080, but the list is only 360 from its top.
    EXPECT_EQ(wheel({50, 100}, 9), -360);
    EXPECT_EQ(wheel({200, 100}, -1), 0) << "beside the list";

    auto window = make<Node>();
    window->setSize(100, 200);
    // A node that takes touches stops the wheel too, though it has no use for it; one that passes
    // touches on lets it through.
    window->setTouchEnabled(true);
    scene->addChild(window);
    EXPECT_EQ(wheel({50, 100}, -1), 0) << "a window is in front";
    window->setPassTouches(true);
    EXPECT_EQ(wheel({50, 100}, -1), 120);
}
