#include "game/model/events/RouletteMgr.h"
#include "game/core/ModuleMgr.h"
#include "game/core/net/CmdPB.h"

RouletteMgr &rouletteMgr()
{
    return sharedMgr<RouletteMgr>();
}

void RouletteMgr::RequestRouletteList()
{
    send(CMD_ROULETTE_MODULE, CTS_REQUEST_ROULETTE_LIST);
}
