/*
 * Carries the player from the first request for servers to the first scene of the game. The first
 * list to arrive replaces the waiting text with the view for entering; a failure brings up a
 * message that asks again. After the player has entered, the data manager's ready event loads the
 * city's pictures and opens the main scene, or the movie for someone who hasn't finished the
 * welcome guide.
 */
#include "game/screens/login/LoginLayer.h"
#include "engine/app/Display.h"
#include "engine/phone/Phone.h"
#include "engine/tree/Stage.h"
#include "game/core/Launcher.h"
#include "game/core/constants/colors.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/login/DataAnalysisMgr.h"
#include "game/model/login/DataLoadMgr.h"
#include "game/model/login/ServerMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/home/MainScene.h"
#include "game/screens/login/EnterGameView.h"
#include "game/screens/login/LoginAnimation.h"
#include "game/screens/login/loadGame.h"
#include "game/screens/tutorial/MovieScene.h"
#include "game/ui/ResLoadMgr.h"

namespace
{
// Named once for both uses: the early start in serverListArrived() and the full load in
// gameDataReady() must ask for the same pictures.
const std::vector<std::string> CityPictures = {"main", "general"};
}

LoginLayer::LoginLayer()
{
    setSize(display().size);
    resLoadMgr().loadUITexturePacker("login");
    resLoadMgr().loadUITexturePacker("AllNeedModule");
    addChild(make<LoginAnimation>());

    gViewEvent().on(this, event_request_serverlist_success, [this] { serverListArrived(); });
    gViewEvent().on(this, event_request_serverlist_Failed, [this] { serverListFailed(); });
    keep(dataLoadMgr().addEventListener([this](DataLoadMgr::Event event) {
        if (event == DataLoadMgr::GAMEDATAREADY)
            gameDataReady();
    }));

    waiting = make<Label>(i18n("request_serverList"));
    waiting->setPosition(display().cx, display().cy - 300);
    addChild(waiting);
    addVersion();

    // Sent after the listeners and the waiting text are in place, since the answer hides that
    // text.
    serverMgr().ReqServerList();
    if (phone().platform() != "mac" && Launcher.CHID != LauncherCHID::huawei)
        phone().store.requestPrices();
}

void LoginLayer::addVersion()
{
    auto version = make<Label>("Ver. " + phone().appVersion() + "(" +
                                   std::to_string(packageNumber(BACKGROUND_PKG_CLI_KEY)) + ")",
                               "small");
    version->setColor(COLOR_NEW_PurpleBg_COLOR);
    version->setAnchor(1, 0);
    version->setPosition(630, 5);
    addChild(version);
}

void LoginLayer::serverListArrived()
{
    waiting->setVisible(false);
    if (view) // the player only asked for a fresh list
        return;
    // The view listens for the same event itself, so later lists reach it without help from here.
    view = make<EnterGameView>();
    addChild(view, 5);
    after(0.1, [] { resLoadMgr().ReloadBeginTexture(CityPictures, nullptr); }); // while the button comes
}

// The message has no close button, because without a list there is nothing to go on to. Its button
// asks again, and another failure leads back here.
void LoginLayer::serverListFailed()
{
    screens().showMessage({
        .title = i18n("btn_tittle_notity"),
        .content = i18n("reqserverlist_error"),
        .btnTitle = i18n("reqserverlist_reset"),
        .callback = [] { serverMgr().ReqServerList(); },
        .hideCloseBtn = true,
    });
}

void LoginLayer::gameDataReady()
{
    dataAnalysisMgr().OnLoginEvent(login_event_str::enter_main_scene_finish);
    dataAnalysisMgr().NextDayLogin();
    // The choice of scene is made after loading, so both scenes find the city's pictures ready.
    loadGame(CityPictures, [] {
        if (newGuideMgr().getGuideIsFinish(op_Welcome))
            stage().show(make<MainScene>());
        else
            stage().show(make<MovieScene>());
    });
}
