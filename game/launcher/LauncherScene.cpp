/*
 * Shows the start screen with its progress and changing tips while the update runs, then enters
 * the game. The update reports through three callbacks that the scene sets before starting it.
 * afterLauncher has to store the start of the game before runLauncher, which gives the new scene a
 * copy; restartGame takes the same way again.
 */
#include "game/launcher/LauncherScene.h"
#include "engine/app/Display.h"
#include "engine/layout/Layouts.h"
#include "engine/text/Label.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "engine/widget/ProgressBar.h"
#include "game/core/ModuleMgr.h"
#include "game/launcher/LoadingTips.h"
#include "game/login/GameTop.h"
#include "game/login/LoginAnimation.h"
#include "game/text/I18n.h"
#include "game/text/Language.h"

namespace
{
constexpr double tipSeconds = 5, textWidth = 600;

// Stays set after the game has begun, so that a restart can use it again.
std::function<void()> startGame;

// Reads again what newer files may have replaced.
void readData()
{
    i18n.load();
    setGameLanguage();
    layouts().forget();
}

TextStyle writing(double size)
{
    TextStyle style = TextStyle::named("label");
    style.size = size;
    style.outlineWidth = 1.4;
    return style;
}
}

LauncherScene::LauncherScene(std::function<void()> enterGame)
{
    setName("LauncherScene");
    setSize(display().size);
    // Before the children are made, so that they are built from what was just read.
    readData();
    addChild(make<LoginAnimation>());
    addProgress();
    addTip();

    // The callbacks must be in place before onEnter() starts the update, or its first reports
    // would be lost.
    update.changed = [this](const LauncherUpdate::Shown &shown) { show(shown); };
    update.ended = [this] { tips.end(); };
    // The update may have brought newer files, so the data is read once more before the game
    // starts. enterGame is empty if afterLauncher was never called.
    update.enter = [enterGame = std::move(enterGame)] {
        readData();
        if (enterGame)
            enterGame();
    };
}

void LauncherScene::onEnter()
{
    // Only the first entry starts the update; entering again leaves it alone.
    if (!std::exchange(started, true))
        update.start();
}

void LauncherScene::addProgress()
{
    const double cy = display().cy;
    const double line = cy - (cy / display().cx < 1.55 ? 330 : 360);

    auto text = make<Label>("", writing(26));
    text->setAnchor(0.5, 0);
    text->setAlignment(TextAlign::Center);
    text->setWidth(textWidth);
    text->setPosition(display().cx, cy - 314);
    text->setName("lab_status");
    status = text.get();
    addChild(text);

    auto progress = make<ProgressBar>("logo/bg_exp.png", "logo/bg_EXP_frame.png");
    progress->setPosition(display().cx, line);
    bar = progress.get();
    addChild(progress);

    auto number = make<Label>("0%", writing(22));
    number->setPosition(display().cx, line);
    number->setName("lab_percent");
    percent = number.get();
    addChild(number);
}

void LauncherScene::addTip()
{
    auto text = make<Label>(loadingTip(), writing(22));
    text->setAnchor(0.5, 1);
    text->setAlignment(TextAlign::Center);
    text->setWidth(textWidth);
    text->setPosition(display().cx, 120);
    text->setName("lab_tip");
    tip = text.get();
    addChild(text);
    // Runs until the update reports its end, which stops this timer.
    tips = scheduler().every(tipSeconds, [this] { tip->setText(loadingTip()); });
}

void LauncherScene::show(const LauncherUpdate::Shown &shown)
{
    status->setText(i18n(shown.status));
    bar->setVisible(shown.progress);
    percent->setVisible(shown.progress);
    bar->setPercent(shown.percent);
    // Cuts the fraction off, so 99.9 still reads 99% and 100% appears only when it is reached.
    percent->setText(std::to_string(int(shown.percent)) + "%");
}

void runLauncher()
{
    stage().show(make<LauncherScene>(startGame));
}

void afterLauncher(std::function<void()> callback)
{
    startGame = std::move(callback);
}

void restartGame()
{
    gametop().ShutDown();
    // The managers are refreshed before the launcher starts over, so the new run doesn't begin
    // with the old state.
    gModuleMgr().RefreshAllMgr();
    runLauncher();
}
