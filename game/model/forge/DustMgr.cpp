/*
 * Holds the dust slots as the server last listed them and gives their running times to the time
 * queue. Orders only send a message; the slots change when DustItemListRsp takes over a whole new
 * list, apart from their times, which UpdateTimeQueue and RemoveTimeQueue also change in place. A
 * time ID of 0 stands for a slot in which nothing runs.
 */
#include "game/model/forge/DustMgr.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/core/net/questions.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/rules/forge/EquipGemLT.h"
#include "proto/DustPB.pb.h"
#include "proto/globalcmd.h"
#include <algorithm>

namespace
{
tutorial::DustSlotHandlePB orderFor(DustOperation operation, int slot)
{
    tutorial::DustSlotHandlePB order;
    order.set_type(int(operation));
    order.set_slot(slot);
    return order;
}
}

DustMgr::DustMgr() : QueueOwner{DustQue}
{
    on(CMD_EQUIP_CARD, STC_DUST_LIST_BACK, &DustMgr::DustItemListRsp);
    onGranted(CMD_EQUIP_CARD, STC_BREAK_MATERIAL_BACK, &DustMgr::ResolveMaterialRsp);
    onGranted(CMD_EQUIP_CARD, STC_MERGE_MATERIAL_BACK, &DustMgr::ComMaterialRsp);
    onGranted(CMD_EQUIP_CARD, STC_DUST_SLOT_HANDLE_BACK, &DustMgr::DustQueueRsp);
}

void DustMgr::ReqDustItemList()
{
    fetch(CMD_EQUIP_CARD, CTS_DUST_LIST);
}

void DustMgr::DustItemListRsp(const tutorial::MergeDustListPB &list)
{
    std::vector<DustSlot> slots;
    for (const auto &entry : list.dustslot()) {
        // Entries beyond DustSlots are dropped, so the list never grows longer than that.
        if (slots.size() == DustSlots)
            break;
        DustSlot &slot = slots.emplace_back(DustSlot{entry.id(), entry.isunlock(), entry.status()});
        // A slot takes over a time only while it produces and some of that time is left.
        if (slot.status == DustSlot::Producing && entry.remaining() > 0)
            slot.timeInfo = TimeInfo(entry.timeinfo());
    }
    if (!takeOver(dustItemList, std::move(slots)))
        return;
    // Must come after takeOver, since GetQueueOrders reads the stored slots. Each running slot is
    // added, also one that ran before: if slot 1 has become ready while slot 2 runs on, slot 2 is
    // added again.
    for (const QueueOrder &order : GetQueueOrders(DustQue))
        timeQueueMgr().dispatchQueueEvent(OperateType::ADD, DustQue, order.timeInfo->timeID);
    gViewEvent().dispatch(event_dust_itemList_back);
}

int DustMgr::GetDustIsUnlockItemCount() const
{
    return dustItemList.empty() ? 1 : int(std::ranges::count(dustItemList, true, &DustSlot::isUnlock));
}

int DustMgr::GetCanItem() const
{
    return int(std::ranges::count(dustItemList, int(DustSlot::Ready), &DustSlot::status));
}

void DustMgr::ReqResolveMaterial(const PairList &materials)
{
    tutorial::BreakMaterialPB order;
    write(*order.mutable_item(), materials);
    send(CMD_EQUIP_CARD, CTS_BREAK_MATERIAL, order);
}

void DustMgr::ResolveMaterialRsp(const tutorial::BreakMaterialPB &)
{
    gViewEvent().dispatch(event_resolve_dust_back);
}

void DustMgr::ReqComMaterial(int position)
{
    tutorial::MergeMaterialPB order;
    order.set_id(position);
    // The server may have carried it out, though the line has swallowed its answer.
    ask(CMD_EQUIP_CARD, CTS_MERGE_MATERIAL, order, {.lost = [this] { ReqDustItemList(); }});
}

void DustMgr::ComMaterialRsp(const tutorial::MergeMaterialPB &)
{
    gViewEvent().dispatch(event_Combining_frame_back);
}

void DustMgr::ReqDustQueue(DustOperation operation, int slot)
{
    send(CMD_EQUIP_CARD, CTS_DUST_SLOT_HANDLE, orderFor(operation, slot));
}

void DustMgr::sendGetItemDustQueue()
{
    // The order names slot 1, whichever slots are ready.
    fetch(CMD_EQUIP_CARD, CTS_DUST_SLOT_HANDLE, orderFor(DustOperation::collect, 1));
}

// Nothing is taken from the answer, as the slots change with the next list.
void DustMgr::DustQueueRsp(const tutorial::DustSlotHandlePB &) {}

std::vector<QueueOrder> DustMgr::GetQueueOrders(QueueType) const
{
    std::vector<QueueOrder> orders;
    for (const DustSlot &slot : dustItemList)
        if (slot.timeInfo->timeID)
            orders.push_back({.timeInfo = slot.timeInfo, .ObjectID = EquipGemLT::DustMaterileList(slot.id)});
    return orders;
}

// The pointer leads into dustItemList, so it is good only until the list is replaced or cleared.
// An ID of 0 finds nothing; otherwise it could match an idle slot.
DustSlot *DustMgr::slotOfTime(std::int64_t timeID)
{
    for (DustSlot &slot : dustItemList)
        if (timeID && slot.timeInfo->timeID == timeID)
            return &slot;
    return nullptr;
}

void DustMgr::UpdateTimeQueue(const TimeInfo &time)
{
    if (DustSlot *slot = slotOfTime(time.timeID))
        *slot->timeInfo = time;
    // The queue hears of it even when no slot has this ID; a time that has run out is told as a
    // removal.
    timeQueueMgr().dispatchQueueEvent(time.remaining() > 0 ? OperateType::CHANGE : OperateType::REMOVE,
                                      DustQue, time.timeID);
}

void DustMgr::RemoveTimeQueue(std::int64_t timeID, QueueType)
{
    if (DustSlot *slot = slotOfTime(timeID))
        slot->timeInfo = {};
    timeQueueMgr().dispatchQueueEvent(OperateType::REMOVE, DustQue, timeID);
}
