#include "localserver/Handlers.h"

void mailRules(Handlers &on)
{
    on.answer(CMD_GAME_MAIL, CTS_MAIL_GET_MAIL_LIST, STC_MAIL_GET_MAIL_LIST_BACK);
}
