/*
 * Puts the launcher on the stage and ties its labels and bar to a LauncherUpdate, which does the
 * work and reports through callbacks. The constructor prepares the data and the view, onEnter
 * starts the update, and its end leads to the callback that begins the game. That callback is kept
 * for the whole run, so restartGame can come through the launcher again.
 */
#include "game/app/launcher/LauncherScene.h"
#include "engine/app/App.h"
#include "engine/app/Display.h"
#include "engine/base/Log.h"
#include "engine/draw/Pictures.h"
#include "engine/files/Files.h"
#include "engine/layout/Layouts.h"
#include "engine/text/Label.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "engine/widget/ProgressBar.h"
#include "game/core/Launcher.h"
#include "game/core/ModuleMgr.h"
#include "game/core/global.h"
#include "game/core/text/I18n.h"
#include "game/core/text/Language.h"
#include "game/core/text/LoadingTips.h"
#include "game/model/login/GameTop.h"
#include "game/screens/login/LoginAnimation.h"

namespace
{
constexpr double tipSeconds = 5, textWidth = 600;

// Set by afterLauncher, which has to come before runLauncher. Each scene gets a copy, so a restart
// finds it still here.
std::function<void()> startGame;

void readTexts()
{
    i18n.load();
    setGameLanguage(); // and the tables
}

void readPictures()
{
    layouts().forget();
    pictures().reload();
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
    // Its pictures are those that came with the app: no fault in an update can keep the launcher from
    // fetching a better one.
    files().setSearchFolders({Launcher.installedPath});
    readPictures();
    addChild(make<LoginAnimation>());
    // This has to be set before open(), which calls it once the search folders are settled. The
    // tip added below then finds its texts loaded.
    update.laid = readTexts;
    update.open();
    addProgress();
    addTip();

    // Set only after addProgress, as show() writes through the pointers that are filled there.
    update.changed = [this](const LauncherUpdate::Shown &shown) { show(shown); };
    update.ended = [this] { tips.end(); };
    update.enter = [this, enterGame = std::move(enterGame)] {
        // The pictures read so far came from the installed folder alone. They are read again only
        // if newer data were laid over it.
        if (update.isUpdated())
            readPictures();
        if (enterGame)
            enterGame();
    };
}

void LauncherScene::onEnter()
{
    // Entering the stage a second time must not start a second update.
    if (!std::exchange(started, true))
        update.start();
}

void LauncherScene::addProgress()
{
    const double cy = display().cy;
    // The distance depends on the shape of the screen. With a centre of 320, 480 the ratio is 1.5
    // and the bar lies at 480 - 330 = 150; with 320, 568 it is 1.775 and gives 568 - 360 = 208.
    const double line = cy - (cy / display().cx < 1.55 ? 330 : 360);

    auto text = make<Label>("", writing(26));
    text->setAnchor(0.5, 0);
    text->setAlignment(TextAlign::Center);
    text->setWidth(textWidth);
    text->setPosition(display().cx, cy - 314);
    text->setName("lab_status");
    // A borrowed pointer: the node stays in the tree as a child of this scene. The same goes for
    // bar, percent and tip.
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
    auto text = make<Label>("", writing(22));
    text->setAnchor(0.5, 1);
    text->setAlignment(TextAlign::Center);
    text->setWidth(textWidth);
    text->setPosition(display().cx, 120);
    text->setName("lab_tip");
    tip = text.get();
    addChild(text);
    const auto next = [this] { tip->setText(loadingTip()); };
    // Sets the first tip right away instead of leaving it to the timer.
    guarded(next);
    tips = scheduler().every(tipSeconds, next);
}

void LauncherScene::show(const LauncherUpdate::Shown &shown)
{
    // The status arrives as a text key and is translated here.
    status->setText(i18n(shown.status));
    bar->setVisible(shown.progress);
    percent->setVisible(shown.progress);
    bar->setPercent(shown.percent);
    // The fraction is cut off, not rounded: 99.9 still reads 99%.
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

// The launcher comes last, after the old game's data are released and its managers refreshed,
// since its update may lead straight into a new game.
void restartGame()
{
    app().onBackground = app().onForeground = nullptr; // there is no game to rest or to resume
    global().gameStatus = gameStatusEnum::Disconnect;  // nobody is told that the line is gone
    gametop().ShutDown();
    gametop().ReleaseGlobalData();
    gModuleMgr().RefreshAllMgr();
    runLauncher();
}
