#include "Newcomer.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "game/core/ModuleMgr.h"
#include "game/core/global.h"
#include "game/model/login/GameTop.h"
#include "game/screens/tutorial/guideOverlays.h"
#include "game/ui/ResLoadMgr.h"
#include "game/ui/UINavigationController.h"
#include "localserver/Player.h"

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
    stage().show(make<Node>());
    global().gameStatus = gameStatusEnum::EnterLogin;
    gametop().ShutDown();
    gModuleMgr().RefreshAllMgr();
    arrive();
}

void Newcomer::pass(double seconds)
{
    for (; seconds > 1e-9; seconds -= Frame) {
        resLoadMgr().loadUITexturePacker("mapModuleRes"); // so that the map opens at once
        stage().advance(Frame);
    }
}

void Newcomer::touch(Vec2 point)
{
    stage().touch(TouchPhase::Began, 0, point);
    stage().touch(TouchPhase::Ended, 0, point);
}

void Newcomer::doAsShown()
{
    if (shows("guide_tap")) {
        pointedAt.insert(newGuideMgr().guide());
        touch(node("guide_tap"));
    } else if (shows("dialogueLayer")) {
        touch(Beside);
    } else if (stage().keyboard().isOpen()) {
        stage().keyboard().type("Saladin");
        touch(node("btn_confirm"));
    } else if (foremostWindow()) {
        closeWindow();
    }
}

void Newcomer::followGuides(const std::function<bool()> &stop)
{
    constexpr double LongestStep = 14;
    const NewGuideMgr &guides = newGuideMgr();
    while (guides.isGuideing() && !stop()) {
        const newGuideID guide = guides.guide();
        const int step = guides.stepNumber();
        followed.insert(guide);
        const auto hasGoneOn = [&] { return !guides.isGuideing() || !guides.isGuide(guide, step); };
        for (double waited = 0; !hasGoneOn(); waited += Frame) {
            ASSERT_LT(waited, LongestStep) << "guide " << int(guide) << " is stuck at step " << step;
            doAsShown();
            if (!hasGoneOn())
                pass(Frame);
        }
    }
}

void Newcomer::goHome()
{
    const UINavigationController &pages = *gNavigationController();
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
    cross && cross->isVisible() ? touch(*cross) : touch(Beside);
}
