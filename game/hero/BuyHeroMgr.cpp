/*
 * Asks the server for the time of the tavern lottery, without waiting.
 */
#include "game/hero/BuyHeroMgr.h"
#include "game/core/ModuleMgr.h"
#include "game/net/CmdPB.h"

BuyHeroMgr &buyHeroMgr()
{
    return sharedMgr<BuyHeroMgr>();
}

void BuyHeroMgr::RequestBuyHeroFreeTime()
{
    send(CMD_ROULETTE_MODULE, CTS_REQUEST_TAVERNLOTTERY_TIME);
}
