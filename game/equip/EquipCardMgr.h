#pragma once
#include "game/core/IDEvent.h"
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/core/QueueOwner.h"
#include "game/net/CmdPB.h"

namespace tutorial
{
class StoreItemPB;
}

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

    // From the player's store.
    void AddData(const tutorial::StoreItemPB &) {}
    void UpdateData(const tutorial::StoreItemPB &) {}
    // How many pieces of a kind the player has, worn ones too.
    std::int64_t GetCount(std::int64_t /*ObjectID*/) const { return 0; }

    std::vector<QueueOrder> GetQueueOrders(QueueType) const override { return {}; }

private:
    void ReqMergeEquipListRsp() { reportInit(); }
};

EquipCardMgr &equipCardMgr();
