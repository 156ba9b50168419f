/*
 * Ends the session and returns to the main screen, for a guest after his consent, for others at
 * once.
 */
#include "game/screens/settings/logOut.h"
#include "engine/phone/Phone.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/ui/screenJumps.h"

void logOut()
{
    const auto leave = [] {
        phone().login.logOut();
        popToMain();
    };
    if (phone().login.isGuest())
        ask(i18n("warming"), i18n("tip_account"), leave);
    else
        leave();
}
