/*
 * Starts the game proper: it sets the language, reads the tables, connects screens, updates and
 * phone, and ends at the login screen. The order matters, since the login screen comes last and
 * finds everything before it in place. What the phone reports is passed on as view events or to
 * sdkmodule.
 */
#include "game/app/ZalApp.h"
#include "engine/app/App.h"
#include "engine/base/Log.h"
#include "engine/phone/Phone.h"
#include "game/app/features.h"
#include "game/app/launcher/LauncherScene.h"
#include "game/app/launcher/LauncherUpdate.h"
#include "game/core/Launcher.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "game/core/text/I18n.h"
#include "game/core/text/Language.h"
#include "game/model/login/Entrance.h"
#include "game/model/login/sdkmodule.h"
#include "game/model/settings/TouchIDMgr.h"

void ZalApp::run()
{
    setGameLanguage();
    // Those that an update has just brought, too. A mistake in one is told here, and only what needs it
    // suffers.
    TableReader::forgive();
    guarded(readTables);

    installScreens();
    watchForUpdates();
    listenToPhone();
    entrance().showLoginScene();
}

void ZalApp::watchForUpdates()
{
    entrance().askForNewApp = [] {
        // What earlier updates have left in the folder is cleared before the player is asked to
        // get a new app.
        UpdateFolder updates;
        updates.open(Launcher.publicKey());
        updates.clear();
        LauncherUpdate::askForNewApp();
    };
    entrance().lookForNewData = [] {
        // Static, so that the subscription outlives this call; a later call puts its own in the
        // place of the former.
        static Subscription question;
        question = LauncherUpdate::whenServerHasChanged([] {
            screens().showMessage({.title = i18n("tip_default_title"),
                                   .content = i18n("tip_new_bg_download"),
                                   .callback = restartGame,
                                   .hideCloseBtn = true});
        });
    };
}

void ZalApp::listenToPhone()
{
    sdkmodule::listen();
    // Anything that is neither success nor failure counts as cancelled.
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
