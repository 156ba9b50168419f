/*
 * Logs the player in again behind the login animation. Two flags hold the login back: the login
 * pictures must be loaded, and a fingerprint, where one is asked for, must have been accepted.
 * Whichever comes last starts the game. Once the data manager reports its data ready, the main
 * scene's pictures are loaded and that scene is shown.
 */
#include "game/screens/login/EnterForegroundScene.h"
#include "engine/phone/Phone.h"
#include "engine/tree/Stage.h"
#include "game/core/gViewEvent.h"
#include "game/core/global.h"
#include "game/model/login/DataLoadMgr.h"
#include "game/model/login/GameTop.h"
#include "game/model/settings/TouchIDMgr.h"
#include "game/screens/home/MainScene.h"
#include "game/screens/login/LoginAnimation.h"
#include "game/screens/login/loadGame.h"
#include "game/ui/ResLoadMgr.h"

EnterForegroundScene::EnterForegroundScene() : GameScene("EnterForegroundScene")
{
    global().btnStatus = false;
    addChild(make<LoginAnimation>());

    keep(dataLoadMgr().addEventListener([this](DataLoadMgr::Event event) {
        if (event == DataLoadMgr::GAMEDATAREADY)
            gameDataReady();
    }));
    gViewEvent().on(this, {event_touch_id_failure, event_touch_id_cancel},
                    [] { gametop().ReloadLoginScene(); });
    // The exchange clears the mark whether or not the lock is on, so one return from the
    // background asks for one check at most.
    if (std::exchange(gametop().isEnterForeground, false) && touchIDMgr().isLocked()) {
        passed = false;
        gViewEvent().on(this, event_touch_id_success, [this] {
            passed = true;
            startGame();
        });
        // Asked after the listeners are in place, so that even an immediate answer finds them.
        phone().fingerprint.check();
    }
    resLoadMgr().ReloadBeginTexture({"login"}, heldBy<GameScene>(this, std::function<void()>([this] {
                                                                     loaded = true;
                                                                     startGame();
                                                                 })));
}

void EnterForegroundScene::startGame()
{
    // Without a fingerprint, passed is true from the start and the pictures alone decide.
    if (loaded && passed)
        gametop().StartGame();
}

void EnterForegroundScene::gameDataReady()
{
    loadGame({"main", "general", "AllNeedModule"}, [] { stage().show(make<MainScene>()); });
}
