#pragma once
#include "game/core/IDEvent.h"
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/core/ObjectId.h"
#include "game/core/net/CmdPB.h"
#include "game/model/forge/EquipGemLT.h"
#include "game/model/queues/QueueOwner.h"

namespace tutorial
{
class EquipCard;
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
    // Takes a gem out of a slot, with an item that the player has or with goods that are bought for it.
    void UnloadGem(ObjectId equipment, ObjectId gem, int slot, GemDown_Cate, int goods = 0);

    // From the player's store.
    void AddData(const tutorial::StoreItemPB &) {}
    void UpdateData(const tutorial::StoreItemPB &) {}
    // How many pieces of a kind the player has, worn ones too.
    std::int64_t GetCount(std::int64_t /*ObjectID*/) const { return 0; }

    std::vector<QueueOrder> GetQueueOrders(QueueType) const override { return {}; }

private:
    void ReqMergeEquipListRsp() { reportInit(); }
    void UnloadGemRsp(const tutorial::EquipCard &);
};

EquipCardMgr &equipCardMgr();
