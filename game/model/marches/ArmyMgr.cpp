#include "game/model/marches/ArmyMgr.h"
#include "game/core/ErrHandle.h"
#include "game/core/ModuleMgr.h"
#include "proto/ArmyPB.pb.h"

ArmyMgr &armyMgr()
{
    return sharedMgr<ArmyMgr>();
}

ArmyMgr::ArmyMgr()
{
    on(CMD_ARMY_MODULE, STC_REQUEST_ARMYLIST_BACK, &ArmyMgr::ReqArmyListRsp);
    on(CMD_ARMY_MODULE, STC_SPEED_UP_BATTLEQUEUE_BACK, &ArmyMgr::ReqSpeedUpBattleQueueRsp);
}

void ArmyMgr::ReqArmyList()
{
    send(CMD_ARMY_MODULE, CTS_REQUEST_ARMYLIST);
}

void ArmyMgr::ReqSpeedUpBattleQueue(std::int64_t armyID, std::int64_t timeID, std::int64_t item, int goods)
{
    tutorial::SpeedUpBattleQueuePB order;
    order.set_queueid(timeID);
    order.set_armyid(armyID);
    order.set_itemid(int(item));
    order.set_buy(goods != 0);
    order.set_shopid(goods);
    send(CMD_ARMY_MODULE, CTS_SPEED_UP_BATTLEQUEUE, order);
}

void ArmyMgr::ReqSpeedUpBattleQueueRsp(const tutorial::SpeedUpBattleQueuePB &reply)
{
    screens().stopWaiting();
    if (reply.err() != Err_None)
        ErrHandle::Handle(reply.err());
}
