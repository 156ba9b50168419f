/*
 * Sends two requests at Init and leads both answers to firstData, whose callback reports the
 * manager ready.
 */
#include "game/barracks/BarracksMgr.h"
#include "game/core/ModuleMgr.h"
#include "proto/TroopPB.pb.h"

BarracksMgr &barracksMgr()
{
    return sharedMgr<BarracksMgr>();
}

BarracksMgr::BarracksMgr()
    : QueueOwner{ArmyProQue, HoresProQue, ShootingRangeProQue, SiegeProQue, TrapProQue, CureProQue},
      firstData({STC_TROOP_PRODUCT_DATA_BACK, STC_REQUEST_CURE_TROOP_LIST_BACK}, [this] { reportInit(); })
{
    // These must be the same two commands that firstData was given: an answer without a handler
    // would never reach it.
    on(CMD_TROOP_MODULE, STC_TROOP_PRODUCT_DATA_BACK, &BarracksMgr::ReqTroopProductInfoRsp);
    on(CMD_TROOP_MODULE, STC_REQUEST_CURE_TROOP_LIST_BACK, &BarracksMgr::ReqTroopCureListRsp);
}

void BarracksMgr::Init()
{
    send(CMD_TROOP_MODULE, CTS_TROOP_PRODUCT_DATA, tutorial::TroopProductDataPB());
    send(CMD_TROOP_MODULE, CTS_REQUEST_CURE_TROOP_LIST, tutorial::CureTroopListPB());
}
