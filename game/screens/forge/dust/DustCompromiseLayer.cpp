/*
 * Fills one cell per dust slot and shows the order now being made, with its picture and a time
 * bar. The constructor asks for the item list and at once draws what the manager already holds;
 * each answer then redraws everything. Queue changes take a shorter way and touch the bar alone.
 * Taps on a cell go to takeOut, which reads the slots anew, so it acts on the state at the time of
 * the tap.
 */
#include "game/screens/forge/dust/DustCompromiseLayer.h"
#include "game/core/constants/equipment.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/forge/DustMgr.h"
#include "game/model/queues/QueueLogic.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/ui/WaitingView.h"

namespace
{
// An order that is being made is only called off after a question.
void takeOut(std::size_t at)
{
    const std::vector<DustSlot> &slots = dustMgr().GetDustItemList();
    // The list may be shorter than the row of cells, and a slot without a positive id is empty.
    if (at >= slots.size() || slots[at].id <= 0)
        return;
    const std::int64_t timeID = slots[at].timeInfo->timeID;
    // Without a timeID there is nothing to cancel in the time queue, so the material is taken out
    // without a question. Slots count from 1 in the request: at 0 asks for slot 1.
    if (!timeID)
        return dustMgr().ReqDustQueue(DustOperation::chanelMaterial, int(at) + 1);
    // The order may finish while the question is open, so this is handed to the question and also
    // tested again before cancelling.
    const auto isOver = [timeID] { return !QueueLogic::GetTimeQueue(DustQue, timeID); };
    const auto cancel = [timeID, isOver] {
        if (isOver())
            return;
        WaitingView::startWaiting();
        timeQueueMgr().CancelTimeQueue(timeID);
    };
    ask(i18n("dust_chanel_coming"), cancel, isOver);
}
}

DustCompromiseLayer::DustCompromiseLayer(Size size)
{
    UseCSBFile("dustComMaterial.csb", size);
    bar_time->hideBackground();
    bar_time->setCancelTip(i18n("dust_chanel_coming"));
    for (std::size_t at = 0; at < DustSlots; ++at) {
        cells.push_back(make<DustComCell>([at] { takeOut(at); }));
        part("panel_slot_" + std::to_string(at + 1)).addChild(cells.back());
    }

    dustMgr().sendGetItemDustQueue();
    gViewEvent().on(this, event_dust_itemList_back, [this] {
        refreshView();
        // Each answer leads to another request as long as something can be collected; the chain
        // ends once GetCanItem gives 0.
        if (dustMgr().GetCanItem() > 0)
            dustMgr().sendGetItemDustQueue();
    });
    timeQueueMgr().addModuleEventListener(this, [this](const QueueChange &change) { timeChanged(change); });
    refreshView();
}

void DustCompromiseLayer::refreshView()
{
    const std::vector<DustSlot> &slots = dustMgr().GetDustItemList();
    // Needs at least as many cells as the list has slots; the constructor makes DustSlots of them.
    for (std::size_t at = 0; at < slots.size(); ++at)
        cells[at]->setData(slots[at]);

    const std::vector<QueueOrder> orders = dustMgr().GetQueueOrders(DustQue);
    const bool producing = !orders.empty();
    img_material->setPicture(producing ? DescriptionLT::GetIcon(orders.front().ObjectID) : "");
    anim_making->setVisible(producing);
    showTime(producing ? orders.front().timeInfo : nullptr);
}

void DustCompromiseLayer::showTime(std::shared_ptr<const TimeInfo> time)
{
    lab_desc->setVisible(!time);
    bar_time->setVisible(bool(time));
    bar_time->setTimeInfo(std::move(time));
}

void DustCompromiseLayer::timeChanged(const QueueChange &change)
{
    const auto time = bar_time->timeInfo();
    // Other queues and other orders are ignored. A removed order hides the bar and brings the
    // description back.
    if (change.queueType == DustQue && time && time->timeID == change.timeID)
        showTime(change.type == OperateType::REMOVE ? nullptr : time);
}
