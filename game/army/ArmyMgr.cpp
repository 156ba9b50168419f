/*
 * Asks the server for the army list and leads its answer to ReqArmyListRsp.
 */
#include "game/army/ArmyMgr.h"
#include "game/core/ModuleMgr.h"

ArmyMgr &armyMgr()
{
    return sharedMgr<ArmyMgr>();
}

ArmyMgr::ArmyMgr()
{
    on(CMD_ARMY_MODULE, STC_REQUEST_ARMYLIST_BACK, &ArmyMgr::ReqArmyListRsp);
}

void ArmyMgr::ReqArmyList()
{
    send(CMD_ARMY_MODULE, CTS_REQUEST_ARMYLIST);
}
