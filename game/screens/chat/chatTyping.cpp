#include "game/screens/chat/chatTyping.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"

void refuseLine(const char *reason)
{
    say(i18n("tip_error_title"), i18n(reason));
}

void refuseHaste()
{
    say(i18n("chat_cooling_title"), i18n("chat_cooling_content"));
}
