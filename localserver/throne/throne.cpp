#include "localserver/Handlers.h"

void throneRules(Handlers &on)
{
    on.answer(CMD_WORLD_MAP_MODULE, CTS_REQUEST_THRONE_WAR_TITLE_LIST,
              STC_REQUEST_THRONE_WAR_TITLE_LIST_BACK);
}
