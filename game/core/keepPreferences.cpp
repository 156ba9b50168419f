#include "game/core/keepPreferences.h"
#include "engine/files/Preferences.h"
#include "engine/phone/Phone.h"
#include "game/core/text/I18n.h"

bool keepPreferences()
{
    const bool isKept = preferences().flush();
    if (!isKept) // the phone's own alert outlives the page, which the language's choice leaves
        phone().alert.show(i18n("tip_default_title"), i18n("STR_LCHER_NO_ROOM"), {i18n("close")}, nullptr);
    return isKept;
}
