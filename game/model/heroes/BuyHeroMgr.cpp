#include "game/model/heroes/BuyHeroMgr.h"
#include "game/core/ModuleMgr.h"
#include "game/core/net/CmdPB.h"

BuyHeroMgr &buyHeroMgr()
{
    return sharedMgr<BuyHeroMgr>();
}

void BuyHeroMgr::RequestBuyHeroFreeTime()
{
    send(CMD_ROULETTE_MODULE, CTS_REQUEST_TAVERNLOTTERY_TIME);
}
