/*
 * Plays the tutorial by looking at the screen and touching what it shows, as a player would.
 * `followGuides` repeats `doAsShown` and a frame of `pass` until the guide has moved on, and fails
 * if a step takes too long. The habit decides how a tap is made and what goes wrong after it.
 * `arrive` and `restart` both end in `comeIn`, which leads from the login page to the city.
 */
#include "Newcomer.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "game/core/ModuleMgr.h"
#include "game/core/global.h"
#include "game/model/login/Entrance.h"
#include "game/model/login/GameTop.h"
#include "game/model/tasks/ToDoMgr.h"
#include "game/model/tutorial/GuideStep.h"
#include "game/screens/tutorial/guideOverlays.h"
#include "game/ui/ResLoadMgr.h"
#include "game/ui/UINavigationController.h"
#include "localserver/Player.h"
#include "localserver/tutorial/tutorial.pb.h"
#include <algorithm>
#include <functional>
#include <thread>

namespace
{
constexpr double Frame = 0.2;
constexpr Vec2 Beside{20, 300};
}

Newcomer::Newcomer()
{
    scheduler().setUnixTime(scheduler().unixTime()); // the phone's calendar keeps pace with the frames
}

Player &Newcomer::player()
{
    return *server.world.rolesOf(account).front();
}

void Newcomer::arrive()
{
    startAs(account);
    comeIn();
}

void Newcomer::comeIn()
{
    ASSERT_TRUE(sees("btn_enter_game"));
    pass(1.6);
    touch(node("btn_enter_game"));
    ASSERT_TRUE(waitUntil([this] { return sceneName() == "MovieScene" || sceneName() == "MainScene"; }));
    if (sceneName() == "MovieScene")
        touch(node("btn_confirm"));
    ASSERT_TRUE(waitUntil([this] { return sceneName() == "MainScene"; }));
    pass(Frame);
}

void Newcomer::restart()
{
    // The old scene goes first, so none of its pages is left when the managers behind them are
    // reset.
    stage().show(make<Node>());
    global().gameStatus = gameStatusEnum::EnterLogin;
    gametop().ShutDown();
    gModuleMgr().RefreshAllMgr();
    entrance().showLoginScene(); // all that is read from files would be as before
    toDoMgr().tipTag = false;
    comeIn();
}

void Newcomer::pass(double seconds)
{
    // Time moves in whole frames, rounded up: 0.5 seconds take three frames, or 0.6. The small
    // margin keeps a rounding rest, as after eight frames of 1.6 seconds, from costing one more.
    for (; seconds > 1e-9; seconds -= Frame) {
        resLoadMgr().loadUITexturePacker("mapModuleRes"); // so that the map opens at once
        stage().advance(Frame);
        if (!player().toPhone)
            std::this_thread::sleep_for(std::chrono::milliseconds(10)); // a line comes back in real time
    }
}

void Newcomer::touch(Vec2 point)
{
    stage().touch(TouchPhase::Began, 0, point);
    stage().touch(TouchPhase::Ended, 0, point);
}

void Newcomer::tapAsUsual(Vec2 point)
{
    touch(point);
    for (int more = habit == Habit::TapsThrice ? 2 : 0; more > 0; --more) {
        pass(Frame);
        touch(point);
    }
}

void Newcomer::loseTheLine()
{
    if (habit == Habit::LosesTheLine)
        server.dropLines();
    if (habit == Habit::LosesTheAnswer) {
        // The answer is swallowed, and two frames give the server time to carry out the order
        // before the line falls. In the case above the line falls at once, with the order still on
        // its way.
        player().toPhone = [](const CommandMessage &) {};
        pass(2 * Frame);
        server.dropLines();
    }
    if (habit == Habit::EntersATunnel) {
        server.trouble.silent = true;
        tunnel = scheduler().after(18, [this] {
            server.trouble.silent = false;
            server.dropLines();
        });
    }
}

bool Newcomer::asksForADeed()
{
    const auto script = guideScript(newGuideMgr().guide());
    // Steps count from 1 and the script from 0, so this index is the step after the present one:
    // at step 3 it is script[3], the fourth. At the last step there is none, and the answer is no.
    const auto next = std::size_t(newGuideMgr().stepNumber());
    return next < script.size() && script[next].isDeed;
}

void Newcomer::doAsShown()
{
    // One thing is done at a time, and the guide's hand comes first. The windows and the way home
    // have their turn when no guide is holding the player.
    if (shows("guide_tap")) {
        // Noted before the tap, because a habit that taps three times lets frames pass, and the
        // guide may be elsewhere by then.
        const std::pair asked(newGuideMgr().guide(), newGuideMgr().stepNumber());
        pointedAt.insert(asked.first);
        if (shows("dAndSLayer"))
            EXPECT_FALSE(node("dAndSLayer").part("img_bg").worldBox().meets(node("guide_finger").worldBox()))
                << "her words hide the hand of guide " << int(asked.first) << ", step " << asked.second;
        if (asksForADeed())
            EXPECT_GT(std::ranges::count(player().state<saved::Guides>().unfinished(), int(asked.first)), 0)
                << "guide " << int(asked.first) << " asks again for what is done";
        tapAsUsual(node("guide_tap").worldBox().center());
        // A new entry starts at 0, so the line is lost after the first and second tap at a step,
        // and the third gets through. Without that limit he would never get on. While the line is
        // silent no further loss is added.
        if (!server.trouble.silent && lostAt[asked]++ < 2)
            loseTheLine();
    } else if (shows("dialogueLayer") || shows("delayLayer")) {
        tapAsUsual(Beside);
    } else if (stage().keyboard().isOpen()) {
        stage().keyboard().type("Saladin");
        touch(node("btn_confirm"));
    } else if (shows("edit_name")) {
        touch(node("btn_confirm")); // the line fell before it was heard
    } else if (foremostWindow()) {
        closeWindow();
    } else if (habit == Habit::GoesHome) {
        for (const char *way : {"btn_return", "btn_home"})
            if (shows(way))
                touch(node(way));
    }
}

void Newcomer::followGuides(const std::function<bool()> &stop)
{
    const double longestStep = habit == Habit::TapsOnce ? 14 : 32; // what was missed is asked for once more
    const NewGuideMgr &guides = newGuideMgr();
    while (guides.isGuideing() && !stop()) {
        const newGuideID guide = guides.guide();
        const int step = guides.stepNumber();
        followed.insert(guide);
        for (double sat = 0; habit == Habit::TakesHisTime && sat < 120; ++sat)
            stage().advance(1);
        const auto hasGoneOn = [&] { return !guides.isGuideing() || !guides.isGuide(guide, step); };
        for (double waited = 0; !hasGoneOn(); waited += Frame) {
            ASSERT_LT(waited, longestStep) << "guide " << int(guide) << " is stuck at step " << step;
            doAsShown();
            // What he did may already have ended the step; then the next one is looked at without
            // losing a frame.
            if (!hasGoneOn())
                pass(Frame);
        }
    }
}

void Newcomer::goHome()
{
    const UINavigationController &pages = *gNavigationController();
    // Windows lie over pages, and pages over the map, so they are cleared in that order, one at a
    // time. Guides are followed in between, since one may start on the way.
    for (int taps = 0; taps < 60; ++taps) {
        pass(2 * Frame);
        followGuides();
        if (foremostWindow())
            closeWindow();
        else if (pages.GetLayerLength() > 0)
            touch(node("btn_return"));
        else if (pages.isWorldMap())
            touch(node("btn_home"));
        else
            return;
    }
    FAIL() << "there is no way back to the city";
}

void Newcomer::closeWindow()
{
    const Node *cross = foremostWindow()->find("btn_close");
    // A window without a visible cross is closed by a tap beside it.
    tapAsUsual(cross && cross->isVisible() ? cross->worldBox().center() : Beside);
}
