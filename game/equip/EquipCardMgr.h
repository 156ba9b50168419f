#pragma once
#include "game/core/IDEvent.h"
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/core/QueueOwner.h"
#include "game/net/CmdPB.h"

// The player's equipment, and what the forge works on.
class EquipCardMgr : public Manager,
                     public CmdHandler,
                     public ModuleEvent<>,
                     public IDEvent<>,
                     public QueueOwner
{
public:
    EquipCardMgr();
    void Refresh() override {}

    void ReqMergeEquipList();

    std::vector<QueueOrder> GetQueueOrders(QueueType) const override { return {}; }

private:
    void ReqMergeEquipListRsp() { reportInit(); }
};

EquipCardMgr &equipCardMgr();
