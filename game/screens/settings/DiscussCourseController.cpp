#include "game/screens/settings/DiscussCourseController.h"
#include "engine/app/Display.h"
#include "engine/files/Settings.h"
#include "engine/phone/Cipher.h"
#include "game/core/ErrHandle.h"
#include "game/core/gNetAddress.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/Language.h"
#include "game/model/player/PlayerMgr.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WebView.h"
#include "game/ui/screenJumps.h"

namespace
{
constexpr int CloseView = 10000; // "game:anything.10000" closes the forum, and the menu with it
constexpr int MostTries = 3;

void setRechargeEnabled(bool on)
{
    if (gNavigationController())
        gNavigationController()->setRechargeEnabled(on);
}
}

DiscussCourseController::DiscussCourseController()
{
    setSize(display().size);
    setRechargeEnabled(false);
    auto web = make<WebView>(size());
    web->setName("web_forum");
    web->setJavascriptInterfaceScheme(gNetAddress::PageWord);
    web->onJsCallback = [this](int number) {
        if (number != CloseView)
            return;
        removeFromParent();
        popToMain();
    };
    web->onShouldStartLoading = [](const std::string &url) {
        return gNetAddress::haveOneHost(url, gNetAddress::HTTP_DISCUSS_ADDRESS());
    };
    web->onDidFinishLoading = [this] { failures = 0; };
    web->onDidFailLoading = [this, view = web.get()] {
        if (++failures < MostTries)
            return view->reload();
        removeFromParent();
        say(i18n("tip_forum_unreachable"));
    };
    web->load(getURL());
    addChild(web);
    gViewEvent().on(this, event_discuss_back, [this] { removeFromParent(); });
}

std::string DiscussCourseController::getURL()
{
    const PlayerMgr &player = playerMgr();
    const std::string id = std::to_string(player.GetPlayerid());
    const std::string who = id + "," + settings().text("forum_password") + "," +
                            std::to_string(player.GetIcon()) + ",mail_" + id + "@" +
                            settings().text("forum_mail_domain", "players.invalid") + "," +
                            (player.GetName().empty() ? id : player.GetName());
    return gNetAddress::HTTP_DISCUSS_ADDRESS() + "&lang=" + getGameLanguage() + "&reqdata=" + encipher(who);
}

void DiscussCourseController::onCleanup()
{
    setRechargeEnabled(true);
}
