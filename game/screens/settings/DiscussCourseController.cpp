/*
 * Lays the forum's web page over the screen and builds the address that tells the forum who the
 * player is. Three things take the view away: the page's closing number, a page that can't be
 * reached and the back event. Only the first also returns to the main screen.
 */
#include "game/screens/settings/DiscussCourseController.h"
#include "engine/app/Display.h"
#include "engine/files/Settings.h"
#include "engine/phone/Cipher.h"
#include "game/core/gNetAddress.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/core/text/Language.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/home/MainScene.h"
#include "game/ui/WebPage.h"
#include "game/ui/screenJumps.h"

DiscussCourseController::DiscussCourseController()
{
    setSize(display().size);
    auto web = make<WebPage>(size(), getURL(), true);
    web->setName("web_forum");
    web->onNumber = [this](int number) {
        if (number != WebPage::CloseNumber)
            return;
        removeFromParent();
        popToMain(); // the menu closes with it
    };
    web->onUnreachable = [this] {
        removeFromParent();
        say(i18n("tip_forum_unreachable"));
    };
    addChild(web);
    gViewEvent().on(this, event_discuss_back, [this] { removeFromParent(); });
}

std::string DiscussCourseController::getURL()
{
    const PlayerMgr &player = playerMgr();
    const std::string id = std::to_string(player.GetPlayerid());
    // Five fields with commas between them. Player 42 with icon 3 and no name gives 42, the
    // password, 3, "mail_42@" with the domain, and 42 again. The name comes last, so a comma in it
    // doesn't shift the other fields.
    const std::string who = id + "," + settings().text("forum_password") + "," +
                            std::to_string(player.GetIcon()) + ",mail_" + id + "@" +
                            settings().text("forum_mail_domain", "players.invalid") + "," +
                            (player.GetName().empty() ? id : player.GetName());
    return gNetAddress::HTTP_DISCUSS_ADDRESS() + "&lang=" + getGameLanguage() + "&reqdata=" + encipher(who);
}
