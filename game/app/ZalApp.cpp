#include "game/app/ZalApp.h"
#include "engine/app/App.h"
#include "engine/base/Log.h"
#include "engine/draw/Pictures.h"
#include "engine/phone/Phone.h"
#include "engine/tree/Stage.h"
#include "game/core/gViewEvent.h"
#include "game/login/EnterForegroundScene.h"
#include "game/login/LoginScene.h"
#include "game/login/LoginScreens.h"
#include "game/login/SelectAccountWindow.h"
#include "game/login/sdkmodule.h"
#include "game/main/BottomPopControl.h"
#include "game/main/mainScreens.h"
#include "game/resources/ResLoadMgr.h"
#include "game/screens/messages.h"
#include "game/tables/Lookup.h"
#include "game/text/Language.h"
#include "game/tips/UnlockTip.h"

void ZalApp::run()
{
    setGameLanguage();
    // Those that an update has just brought, too. A mistake in one is told here, and only what needs it
    // suffers.
    guarded(readTables);

    installScreens();
    installMainScreens();
    installLoginScreens();
    listenToPhone();
    stage().show(make<LoginScene>());
}

void ZalApp::installLoginScreens()
{
    loginScreens() = {
        .showLoginScene = [] { stage().show(make<LoginScene>()); },
        .showResumeScene = [] { stage().show(make<EnterForegroundScene>()); },
        .chooseRole = SelectAccountWindow::open,
        .dropGameScreens =
            [] {
                resLoadMgr().Refresh();
                resLoadMgr().unloadUITexturePacker("mapModuleRes");
                pictures().dropWaiting();
                stopUnlockTip();
                bottomPopControl().stopBottomPop();
            },
    };
}

void ZalApp::listenToPhone()
{
    sdkmodule::listen();
    phone().fingerprint.answered = [](FingerprintService::Answer answer) {
        gViewEvent().dispatch(answer == FingerprintService::Answer::Success   ? event_touch_id_success
                              : answer == FingerprintService::Answer::Failure ? event_touch_id_failure
                                                                              : event_touch_id_cancel);
    };
    app().onBackground = [] {
        gViewEvent().dispatch(event_enter_background);
        sdkmodule::initPushData();
    };
    app().onForeground = [] { sdkmodule::EnterForeground(); };
}
