#include "game/app/ZalApp.h"
#include "engine/app/App.h"
#include "engine/layout/Layouts.h"
#include "engine/phone/Phone.h"
#include "engine/text/Fonts.h"
#include "engine/tree/Stage.h"
#include "game/effects/LoadingIndicatorLayer.h"
#include "game/login/LoginScene.h"
#include "game/login/LoginScreens.h"
#include "game/login/sdkmodule.h"
#include "game/screens/messages.h"
#include "game/text/I18n.h"
#include "game/text/Language.h"

namespace
{
const char *fontLanguage()
{
    switch (gameLanguage()) {
    case LanguageType::CHINESE:
        return "zh_CN";
    case LanguageType::TRADITIONALCHINESE:
        return "zh_TW";
    case LanguageType::ARABIC:
        return "ar";
    default:
        return "en";
    }
}
}

void ZalApp::run()
{
    setGameLanguage();
    fonts().setLanguage(fontLanguage());
    layouts().setRightToLeft(isArabLanguageVersion());
    layouts().setWords([](std::string_view key) { return i18n(key); });

    sdkmodule::listen();
    installScreens();
    LoadingIndicatorLayer::serveScreens();
    loginScreens().showLoginScene = [] { stage().show(make<LoginScene>()); };

    stage().show(make<LoginScene>());
}
