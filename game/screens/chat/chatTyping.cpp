#include "game/screens/chat/chatTyping.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"

void refuseLine(const char *reason)
{
    screens().showMessage({.title = i18n("tip_error_title"), .content = i18n(reason), .depth = 99});
}

void refuseHaste()
{
    screens().showMessage(
        {.title = i18n("chat_cooling_title"), .content = i18n("chat_cooling_content"), .depth = 99});
}
