#include "localserver/Handlers.h"

void forgeRules(Handlers &on)
{
    on.answer(CMD_EQUIP_CARD, CTS_MERGE_EQUIP_LIST, STC_MERGE_EQUIP_LIST_BACK);
    on.answer(CMD_EQUIP_CARD, CTS_DUST_LIST, STC_DUST_LIST_BACK);
}
