#include "game/app/ZalApp.h"
#include "engine/app/App.h"
#include "engine/phone/Phone.h"
#include "engine/tree/Stage.h"
#include "game/login/LoginScene.h"
#include "game/login/LoginScreens.h"
#include "game/login/sdkmodule.h"
#include "game/screens/messages.h"
#include "game/text/Language.h"

void ZalApp::run()
{
    setGameLanguage();

    sdkmodule::listen();
    installScreens();
    loginScreens().showLoginScene = [] { stage().show(make<LoginScene>()); };

    stage().show(make<LoginScene>());
}
