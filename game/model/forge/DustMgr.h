#pragma once
#include "game/core/ModuleMgr.h"
#include "game/core/ViewEvent.h"
#include "game/core/net/CmdPB.h"
#include "game/core/tables/TableCell.h"
#include "game/model/queues/QueueOwner.h"
#include "game/rules/forge/DustSlot.h"
#include "proto/DustPB.fwd.h"
#include <vector>

inline constexpr ViewEvent<> event_dust_itemList_back, event_resolve_dust_back, event_Combining_frame_back;

// The magic dust that the smithy makes out of materials that nobody needs, and the slots in which it becomes
// others. The server sends all slots anew whenever one of them changes.
class DustMgr : public Manager, public CmdHandler, public QueueOwner
{
public:
    DustMgr();
    void Refresh() override { dustItemList.clear(); }

    void ReqDustItemList();
    const std::vector<DustSlot> &GetDustItemList() const { return dustItemList; }
    // The first one is open before the server has said so.
    int GetDustIsUnlockItemCount() const;
    // The slots whose material can be fetched.
    int GetCanItem() const;

    // Materials into dust, for silver.
    void ReqResolveMaterial(const PairList &materials);
    // Dust into the material of this position. The answer ends the veil that the caller shows.
    void ReqComMaterial(int position);
    // Opens a slot for gold, or takes out an order that isn't being made. Slots count from 1.
    void ReqDustQueue(DustOperation, int slot);
    // What is ready. Pages ask for it as they open.
    void sendGetItemDustQueue();

    std::vector<QueueOrder> GetQueueOrders(QueueType) const override;
    void UpdateTimeQueue(const TimeInfo &) override;
    void RemoveTimeQueue(std::int64_t timeID, QueueType) override;

private:
    DustSlot *slotOfTime(std::int64_t timeID);

    void DustItemListRsp(const tutorial::MergeDustListPB &);
    void ResolveMaterialRsp(const tutorial::BreakMaterialPB &);
    void ComMaterialRsp(const tutorial::MergeMaterialPB &);
    void DustQueueRsp(const tutorial::DustSlotHandlePB &);

    std::vector<DustSlot> dustItemList;
};

inline constexpr auto &dustMgr = sharedMgr<DustMgr>;
