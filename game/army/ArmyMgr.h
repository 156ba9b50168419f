/*
 * Reports itself ready as soon as the army list is answered, and keeps nothing of the answer.
 */
#pragma once
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/net/CmdPB.h"

// The player's armies outside the city.
class ArmyMgr : public Manager, public CmdHandler, public ModuleEvent<>
{
public:
    ArmyMgr();
    void Refresh() override {}

    void ReqArmyList();

private:
    void ReqArmyListRsp() { reportInit(); }
};

ArmyMgr &armyMgr();
