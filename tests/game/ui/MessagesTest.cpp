/*
 * Checks message boxes, and the wait that blocks buttons while an answer is outstanding. Boxes are
 * opened, given time, then answered by tapping a button by its name. A wait starts with
 * WaitingView::startWaiting and shows as a false global().btnStatus; it lasts while the current
 * Wish has something added to it, and ends with the wish, after a timeout or with the window that
 * began it.
 */
#include "game/ui/messages.h"
#include "engine/tree/Stage.h"
#include "engine/widget/Button.h"
#include "game/app/features.h"
#include "game/core/ErrHandle.h"
#include "game/core/Wish.h"
#include "game/core/gViewEvent.h"
#include "game/core/global.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/ui/WaitingView.h"
#include "phone/ScreenTest.h"
#include <functional>
#include <string>

namespace
{

struct MessagesTest : ScreenTest {
    MessagesTest()
    {
        i18n.load();
        installScreens();
    }
};

}

TEST_F(MessagesTest, RunsTheChosenButtonsActionAndCloses)
{
    std::string done;
    const MessageBox question{.title = "Leave",
                              .content = "Leave the alliance?",
                              .altertype = BtnAlter_YesNo,
                              .callback = [&] { done += "yes "; },
                              .rBtnCallback = [&] { done += "no "; },
                              .isCloseCallback = [&] { done += "closed "; }};
    // Each button must run its own action and no other: the left and right ones close the box
    // without isCloseCallback, which belongs to the cross alone.
    for (const char *name : {"btn_left", "btn_right", "btn_close"}) {
        screens().showMessage(question);
        advance(0.7);
        tap(name);
        EXPECT_FALSE(shows("btn_left")) << name;
    }
    EXPECT_EQ(done, "yes no closed ");
}

TEST_F(MessagesTest, MayLeadToAnotherScene)
{
    // The action replaces the scene from within the tap that also closes the box. The new scene
    // must stay empty, with nothing of the box carried over into it.
    const auto leave = [] { stage().show(make<Node>()); };
    for (const char *name : {"btn_left", "btn_close"}) {
        screens().showMessage(
            {.title = "Line lost", .content = "...", .callback = leave, .isCloseCallback = leave});
        advance(0.7);
        tap(name);
        EXPECT_TRUE(stage().scene()->children().empty()) << name;
    }
}

TEST_F(MessagesTest, LieOverTheWindowFromWhichTheyCome)
{
    make<WindowBase>(WindowFrame{.title = "Refusal"})->open(Layer::Refusals);
    bool agreed = false;
    // The question has to lie above the refusal window, or the tap would not reach its button.
    ask("Leave?", [&] { agreed = true; });
    advance(0.7);
    tap("btn_left");
    EXPECT_TRUE(agreed);
}

// Here they open under the finger, as on a tile of the map.
TEST_F(MessagesTest, AreReadBeforeASecondTapAgrees)
{
    struct Case {
        const char *name;
        MessageBox box;
        int taps; // until it closes
    };
    for (const Case &c : {Case{"a question", {.altertype = BtnAlter_YesNo, .callback = [] {}}, 2},
                          {"an offer", {.callback = [] {}}, 2},
                          {"only words", {}, 1}}) {
        SCOPED_TRACE(c.name);
        screens().showMessage(c.box);
        advance(0.7);
        // The first showing serves to find where the button lies, so that the opener can be put
        // exactly under it.
        const Vec2 place = node("btn_left").worldBox().center();
        tap("btn_left");
        auto opener = make<Button>();
        opener->setPrice(true);
        opener->setAnchor(0.5, 0.5);
        opener->setPosition(place);
        opener->onTap([&c] { screens().showMessage(c.box); });
        scene->addChild(opener);
        advance(2);
        tapAt(place);
        int taps = 0;
        // A box with an action stays open at the first tap and closes at the second, so taps ends
        // at 2; without an action one is enough. The limit of 5 keeps a box that never closes from
        // hanging the loop.
        for (; shows("btn_left") && taps < 5; ++taps) {
            advance(0.2);
            tapAt(place);
        }
        EXPECT_EQ(taps, c.taps);
        // The opener's action refers to c, so it goes before c does.
        opener->removeFromParent();
    }
}

TEST_F(MessagesTest, WithoutACrossWantsAnAnswer)
{
    bool answered = false;
    screens().showMessage({.title = "Line lost", .callback = [&] { answered = true; }, .hideCloseBtn = true});
    advance(0.7);
    gViewEvent().backToWindow();
    EXPECT_TRUE(shows("btn_left"));
    tap("btn_left");
    EXPECT_TRUE(answered);
    EXPECT_FALSE(shows("btn_left"));
}

TEST_F(MessagesTest, CountsDownInTheTextUntilAShieldEndsOrAChestIsLost)
{
    constexpr std::int64_t Chest = 2050;
    // Zero stands for no chest and gives the plain text; an id puts the chest's name into it.
    for (const std::int64_t chest : {std::int64_t(0), Chest}) {
        SCOPED_TRACE(chest);
        const auto box = make<SimpleTipWindow>(MessageBox{.title = "Soon", .content = "..."});
        box->open();
        box->Settime(3, chest);
        const auto textAt = [chest](const char *time) {
            return chest ? i18n("chest_tip_lose", {{"name", DescriptionLT::GetName(chest)}, {"time", time}})
                         : i18n("tip_errdefine_150", {{"time", time}});
        };
        advance(1.01);
        EXPECT_EQ(text("lab_tip"), textAt("00:00:02"));
        // Runs past the end of the 3 seconds: the text must stop at zero instead of counting below
        // it.
        advance(5);
        EXPECT_EQ(text("lab_tip"), textAt("00:00:00"));
        box->closeWindow();
        advance(1);
    }
}

TEST_F(MessagesTest, NoTapCountsWhileAnAnswerIsAwaited)
{
    int taps = 0;
    auto button = make<Button>("btn_green.png", [&] { ++taps; });
    button->setName("button");
    button->setPosition(320, 480);
    scene->addChild(button);
    WaitingView::startWaiting(button.get(), 1);
    tapAt(button->worldBox().center());
    EXPECT_EQ(taps, 0);
    advance(1);
    tap("button");
    EXPECT_EQ(taps, 1);
    // The sign turns beside the widget's middle, as far as the veil is moved.
    button->setAnchor(0, 0);
    // With the anchor in the corner the button is shifted by half its size, so its middle stays at
    // {320, 480}; adding {30, -10} gives {350, 470}.
    button->setPosition(320 - button->width() / 2, 480 - button->height() / 2);
    WaitingView::startWaitingWithWidget(*button, 1, {30, -10});
    const Node &veil = *scene->children().back();
    EXPECT_EQ(veil.children().at(0)->worldBox().center(), (Vec2{350, 470}));
    // The veil goes with its scene, and so does its hold on the buttons.
    WaitingView::startWaitingHideCircle();
    EXPECT_FALSE(global().btnStatus);
    stage().show(make<Node>());
    EXPECT_TRUE(global().btnStatus);
}

TEST_F(MessagesTest, AWaitEndsWithTheWindowThatBeganIt)
{
    const auto openAndWait = [] {
        auto window = make<WindowWithALabel>("Open the chest?");
        auto button = make<Button>("btn_green.png");
        window->addToWindow(button);
        window->open();
        WaitingView::startWaiting(button.get());
        // Something must be added to the wish, or the wait would be over at once.
        Wish::now()->add();
        return window;
    };
    const auto window = openAndWait();
    advance(1);
    EXPECT_FALSE(global().btnStatus);
    window->closeWindow();
    advance(0.1);
    EXPECT_TRUE(global().btnStatus);

    const auto another = openAndWait();
    WaitingView::startWaiting(); // names no button
    Wish::now()->add();
    advance(0.1);
    another->closeWindow();
    advance(0.1);
    EXPECT_TRUE(global().btnStatus);

    openAndWait()->closeWindow();
    advance(1);
    EXPECT_FALSE(global().btnStatus)
        << "a window that closes as it asks leaves the wait to what lies under it";
    // The wait outlived its window here, so it is ended by hand; btnStatus is global and would
    // stay false.
    WaitingView::stopWaiting();
}

TEST_F(MessagesTest, AWaitForWhatThePhoneItselfRefusesIsOverAtOnce)
{
    int granted = 0, over = 0;
    // Nothing is added to the wish, so there is no answer to wait for: whenOver runs, whenGranted
    // does not.
    WaitingView::startWaiting();
    whenGranted(scene.get(), [&] { ++granted; });
    whenOver(scene.get(), [&] { ++over; });
    advance(0.1);
    EXPECT_TRUE(global().btnStatus);
    EXPECT_EQ(granted, 0);
    EXPECT_EQ(over, 1);
}

TEST_F(MessagesTest, WhatThePlayerTappedForOpensWithItsOwnAnswer)
{
    int opened = 0;
    const auto tapFor = [&] {
        WaitingView::startWaiting();
        Wish::now()->add();
        whenGranted(scene.get(), [&] { ++opened; });
        // Taken before time advances, so that the caller can end the very wish this tap began.
        const auto wish = Wish::now();
        advance(0.1);
        return wish;
    };
    const auto first = tapFor();
    advance(1);
    EXPECT_FALSE(global().btnStatus);
    first->end(true);
    advance(0.1);
    EXPECT_TRUE(global().btnStatus);
    EXPECT_EQ(opened, 1);

    const struct {
        const char *how;
        std::function<void(Wish &)> ends;
    } ways[] = {
        {"refused or lost", [](Wish &wish) { wish.end(false); }},
        {"nothing for long", [this](Wish &) { advance(WaitingView::DefaultTime); }},
    };
    for (const auto &way : ways) {
        const auto wish = tapFor();
        way.ends(*wish);
        advance(0.1);
        EXPECT_TRUE(global().btnStatus) << way.how;
        // A yes that comes after the wait has ended must open nothing, so opened stays at 1 from
        // the first wish.
        wish->end(true);
        EXPECT_EQ(opened, 1) << way.how;
    }
}

TEST(WindowHeight, FollowsTypeAndStyle)
{
    using enum WindowType;
    EXPECT_EQ(windowHeight(Small, 0, WinBaseStyle::COMMON), 330);
    // A custom height has room added to it: 50 without buttons, 80 in the common style, so 150
    // gives 200 or 230.
    EXPECT_EQ(windowHeight(Custom, 150, WinBaseStyle::NOT_BUTTON), 200);
    EXPECT_EQ(windowHeight(Custom, 150, WinBaseStyle::COMMON), 230);
    EXPECT_EQ(windowHeight(Full, 0, WinBaseStyle::THRONE), 768);
}
