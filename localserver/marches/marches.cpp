#include "localserver/Handlers.h"

void marchesRules(Handlers &on)
{
    on.answer(CMD_ARMY_MODULE, CTS_REQUEST_ARMYLIST, STC_REQUEST_ARMYLIST_BACK);
    on.answer(CMD_GAME_INIT, CTS_GET_ENEMYLIST, STC_GET_ENEMYLIST_BACK);
}
