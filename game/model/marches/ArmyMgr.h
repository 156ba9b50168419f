#pragma once
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/core/net/CmdPB.h"

namespace tutorial
{
class SpeedUpBattleQueuePB;
}

// The player's armies outside the city.
class ArmyMgr : public Manager, public CmdHandler, public ModuleEvent<>
{
public:
    ArmyMgr();
    void Refresh() override {}

    void ReqArmyList();
    // Makes a march faster with an item, or with goods that are bought for it.
    void ReqSpeedUpBattleQueue(std::int64_t armyID, std::int64_t timeID, std::int64_t item, int goods = 0);

private:
    void ReqArmyListRsp() { reportInit(); }
    void ReqSpeedUpBattleQueueRsp(const tutorial::SpeedUpBattleQueuePB &);
};

ArmyMgr &armyMgr();
