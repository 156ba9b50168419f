#include "game/model/chests/ChestsMgr.h"
#include "game/core/ModuleMgr.h"
#include "proto/ChestPB.pb.h"

ChestsMgr &chestsMgr()
{
    return sharedMgr<ChestsMgr>();
}

ChestsMgr::ChestsMgr()
{
    on(CMD_CHEST_MODULE, STC_REQUEST_CHEST_DATA_BACK, &ChestsMgr::chestsArrived);
}

void ChestsMgr::Refresh()
{
    arrived = false;
}

void ChestsMgr::ReqChestsData()
{
    send(CMD_CHEST_MODULE, CTS_REQUEST_CHEST_DATA, tutorial::ChestDataPB());
}

void ChestsMgr::chestsArrived()
{
    if (!std::exchange(arrived, true))
        reportInit();
}
