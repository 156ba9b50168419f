/*
 * Rows that shorten a running time, either with an item or, for buildings, through the VIP's free
 * time. UseItemCell settles in setData which object it stands for; on a tap btnBuyCheck works out
 * how many pieces make sense, then sends the request or lets the player choose an amount. Marches
 * branch off to hastenMarch, which sends no amount. FreeSpeedUpCell checks its time every second
 * and unlocks its button when the rest is short enough.
 */
#include "game/screens/goods/UseItemCell.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/city/CityMgr.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/model/queues/QueueLogic.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/model/shops/VipLogic.h"
#include "game/screens/goods/ResourceUseLayer.h"
#include "game/screens/goods/goodsLook.h"
#include "game/ui/WaitingView.h"
#include "game/ui/widgets/Countdown.h"
#include <cmath>

void UseItemCell::setData(const UseItemRow &record)
{
    row = record;
    // For goods this is the object that they bring, not their own index, so the bag can be asked
    // how many are owned.
    objID = row.goods ? row.goods->Result.front().key : row.item.GoodID.ObjectID;
    showThing(objID);
    follow(*lab_detail, [this] { return purposeOf(objID, row.timeInfo.get()); });
    showUseOrBuy(std::int64_t(bagMgr().GetCountByOID(objID)), row.goods ? row.goods->price() : 0,
                 !row.timeInfo || row.timeInfo->queueCate != MarchQue);
}

void UseItemCell::btnBuyCheck()
{
    if (!row.timeInfo)
        return;
    if (row.timeInfo->queueCate == MarchQue)
        return hastenMarch();
    // It may have ended since the page was filled.
    const auto record = QueueLogic::GetTimeQueue(row.timeInfo->queueCate, row.timeInfo->timeID);
    // The value is used as a divisor below, so nothing and 0 are turned away here.
    const auto gives = ObjectLT::GetResult(objID);
    if (!record || gives.empty() || gives.front().value <= 0)
        return;
    // Rounded up: 250 seconds at 60 a piece need 5. Someone who owns 3 gets at most 3; someone who
    // owns none gets what is affordable, up to 5.
    const auto needed = std::int64_t(std::ceil(double(record->timeInfo->remaining()) / gives.front().value));
    const std::int64_t most = std::min(needed, count > 0 ? std::min(count, MostAtOnce) : affordable());
    if (most <= 0)
        return;
    // What is owned is used before anything is bought: goods stays 0 then, and the shop's index is
    // taken only at a count of 0. All is captured by value, so the callback doesn't depend on this
    // row, which a refresh of the list may replace.
    const auto use = [timeID = row.timeInfo->timeID, item = objID,
                      goods = count > 0 ? 0 : row.goods->Index](std::int64_t pieces) {
        WaitingView::startWaiting();
        if (goods)
            shopMgr().GetAndUse(goods, timeID, pieces);
        else
            timeQueueMgr().SpeedUp(timeID, int(item), pieces);
    };
    // A single owned piece leaves nothing to choose.
    if (count == 1)
        return use(1);
    choose({.itemId = objID, .maxNum = most, .wait = row.timeInfo, .callback = use});
}

void UseItemCell::hastenMarch()
{
    // As in btnBuyCheck, index 0 means that an owned piece is used.
    WaitingView::startWaiting(&*btn_buy_new);
    armyMgr().ReqSpeedUpBattleQueue(row.armyID, row.timeInfo->timeID, objID,
                                    count > 0 ? 0 : row.goods->Index);
}

FreeSpeedUpCell::FreeSpeedUpCell(std::shared_ptr<const TimeInfo> time, ObjectId building)
    : time(std::move(time)), building(building)
{
    img_icon->setPicture("speedup.png");
    img_bg->setPicture("goods_orange.png");
    lab_own->setVisible(false);
    showAction(i18n("btn_title_free"));
    btn_buy_new->setPicture("btn_gold.png");
    // Must exist before the first onInterval, which shows or hides it.
    lock = make<Sprite>("bg_lock.png");
    lock->setPosition(btn_buy_new->size().center());
    btn_buy_new->addChild(lock, 9);
    onInterval();
    every(1, [this] { onInterval(); });
}

void FreeSpeedUpCell::setTimeInfo(std::shared_ptr<const TimeInfo> other)
{
    time = std::move(other);
    onInterval();
}

// With 900 seconds left and 300 free, 600 remain to wait; with 200 left the result is held at 0,
// which means free.
std::int64_t FreeSpeedUpCell::wait() const
{
    return std::max<std::int64_t>(0, time->remaining() - VipLogic::GetBuildingSpeedUpTime());
}

// Lock and clock are shown while there is a wait; the button's words and its use come only when it
// is free.
void FreeSpeedUpCell::onInterval()
{
    const std::int64_t left = wait();
    const bool free = left == 0;
    lab_desc->setText(i18n("free_speedup"));
    lab_detail->setText(free ? i18n("free_speedup_tip")
                             : i18n("free_speedup_remaining_tip", {{"time", getTimeStringBySeconds(left)}}));
    img_clock->setVisible(!free);
    lab_restime->setText(free ? "" : getTimeStringBySecondsWithDays(left));
    lock->setVisible(!free);
    btn_buy_new->label()->setVisible(free);
    btn_buy_new->setEnabled(free);
}

void FreeSpeedUpCell::btnBuyCheck()
{
    WaitingView::startWaiting(&*btn_buy_new);
    cityMgr().SpeedUpUpgradeByVip(building.ObjectID, building.PrivateID);
}
