/*
 * Keeps the server's last word on each shop, asks for it again when a shop closes, and sends the
 * player's orders. An entry in shops is made by ReqShopInfo alone, and replies for a shop without
 * one are dropped, so asking must come first. Both lists and purchases come back with the shop's
 * state, which keep takes over before listeners are told. The queries read only what is stored and
 * send nothing.
 */
#include "game/model/shops/ShopMgr.h"
#include "engine/base/find.h"
#include "engine/time/Scheduler.h"
#include "game/core/ErrHandle.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/city/BuildingLogic.h"
#include "game/model/tasks/ToDoMgr.h"
#include "proto/ShopPB.pb.h"
#include "proto/globalcmd.h"

namespace
{
// The order in which InitShop asks. A shop that isn't listed stays unknown until ReqShopInfo is
// called for it.
constexpr int allShops[] = {
    SHOP_ITEM,
    BUFF_SHOP_ITEM,
    COIN_EXCHANGE_ITEM,
    ALLIANCE_FUND_SHOP_ITME,
    CITY_LV_REWARD_SHOP_ITEM,
    BUILD_PRISON_SHOP_ITEM,
    BUILD_BATTLE_HALL_SHOP_ITEM,
    BUILD_TAMPLE_SHOP_ITEM,
    GEM_GET_MORE_SHOP_ITEM,
    MATERIAL_GET_MORE_SHOP_ITEM,
    HERO_GET_EXP_SHOP_ITEM,
    VIP_GET_EXP_SHOP_ITEM,
    VIP_ACTIVITY_SHOP_ITEM,
    BATTLE_SLOT_SHOP_ITEM,
    GOBLIN_SHOP_ITEM,
    PVPLOST_SHOP_ITEM,
    HERO_DEATH_SHOP_ITEM,
    TROOP_DEATH_SHOP_ITEM,
    ACTIVITY_SHOP_ITEM,
    THRONE_SHOP,
    ARM_MONEY_SHOP,
    FASTING_MONTH_SHOP,
};

ShopGoods goodsFrom(const tutorial::ShopGoodsPB &sent, int shop)
{
    ShopGoods goods;
    goods.shop = shop;
    goods.Index = sent.shopid();
    goods.Cond = pairsOf(sent.cond());
    goods.oldCond = pairsOf(sent.oldcond());
    for (const IdValue &part : pairsOf(sent.result()))
        goods.Result.push_back({part.id, part.value});
    goods.LimitCount = sent.limitdata().maxcount();
    goods.bought = sent.limitdata().count();
    goods.DetailTab = sent.detailtab();
    if (shop == SHOP_ITEM)
        goods.Order = ShopLT::GetOrder(shop, goods.Index);
    return goods;
}

bool noRoomFor(int number)
{
    const ShopGoods *goods = ShopLT::GetGoods(number);
    // Goods of several things, and numbers that the catalogue lacks, are never held back here.
    if (!goods || goods->Result.size() != 1)
        return false;
    const auto gives = ObjectLT::GetResult(goods->Result.front().key);
    // Two steps: the goods give one object, and the object in turn must give just one thing, whose
    // store is then checked.
    return gives.size() == 1 && BuildingLogic::CheckResourceCapacity(gives.front().key);
}
}

ShopMgr::ShopMgr()
{
    losses = gViewEvent().on(event_loss_to_make_up_for, [this](int bonus) {
        for (const RevengeShop &shop : getRevengeShopidList())
            if (shop.bonus == bonus)
                ReqShopInfo(shop.shop); // the merchant speaks once it is known to be open
    });
    // Registered differently from the two below because shopArrived weighs the error itself: a
    // closed shop is news to be kept, not a failure.
    on(CMD_SHOP_MODULE, STC_REQUEST_SHOP_DATA_BACK, &ShopMgr::shopArrived);
    onGranted(CMD_SHOP_MODULE, STC_REQUEST_SHOP_BUY_BACK, &ShopMgr::bought);
    onGranted(CMD_SHOP_MODULE, STC_GET_AND_USE_SPEED_ITEM_BACK, &ShopMgr::boughtAndUsed);
}

void ShopMgr::Refresh()
{
    asking.end();
    // Replies still under way find no entry after this and change nothing, until their shop is
    // asked for again.
    shops.clear();
    forgetFund();
}

void ShopMgr::InitShop()
{
    // The position lives in the lambda, so each call of InitShop starts from the first shop. The
    // 22 shops take 22 frames, and the last one ends the subscription.
    asking = scheduler().everyFrame([this, next = std::size_t(0)](double) mutable {
        ReqShopInfo(allShops[next]);
        if (++next == std::size(allShops))
            asking.end();
    });
}

void ShopMgr::ReqShopInfo(int shop)
{
    // Makes the entry if there is none, and leaves an existing one as it is, so pages keep showing
    // the old goods until the answer comes.
    shops[shop];
    tutorial::ShopPB request;
    request.set_managerid(shop);
    fetch(CMD_SHOP_MODULE, CTS_REQUEST_SHOP_DATA, request);
}

void ShopMgr::BuyInShop(int shop, int goods, std::int64_t count, bool isUse)
{
    // Checks only that the shop has been asked for. One that is known to be closed still passes,
    // and the server decides on the order.
    if (!find(shop))
        return ErrHandle::Handle(Err_Shop_Close);
    if (isUse && noRoomFor(goods))
        return;
    tutorial::ShopPB order;
    order.set_use(isUse);
    order.set_shopid(goods);
    order.set_count(count);
    send(CMD_SHOP_MODULE, CTS_REQUEST_SHOP_BUY, order);
}

void ShopMgr::GetAndUse(int goods, std::int64_t timeID, std::int64_t count)
{
    tutorial::ShopPB order;
    order.set_shopid(goods);
    order.set_count(count);
    order.set_timeid(timeID);
    send(CMD_SHOP_MODULE, CTS_GET_AND_USE_SPEED_ITEM, order);
}

bool ShopMgr::keep(const tutorial::ShopPB &reply)
{
    const int id = reply.managerid();
    Shop *shop = findIn(shops, id);
    if (!shop)
        return false;
    // Starts from the old time, so a reply that names no end doesn't wipe out the one already
    // known.
    Told told{.open = reply.err() != Err_Shop_Close, .time = shop->time};
    const auto closes = convertToSecondByTimeStr(reply.endtime()),
               now = convertToSecondByTimeStr(reply.systime());
    if (told.open && closes && now) {
        constexpr std::int64_t BetweenQuestions = 30; // to a server that calls an ended shop open
        // Both times are the server's, so a wrong clock on the phone doesn't matter: an end at
        // 12:00:00 and a system time of 11:59:00 leave 60 seconds.
        const std::int64_t left = *closes - *now;
        told.time = TimeInfo(left);
        // Captures the id and not the entry, which Refresh may have removed; the question makes a
        // new one if need be.
        shop->closing.addStopEventListener([this, id] { ReqShopInfo(id); });
        // If the end has already passed, the timer runs 30 seconds instead of none; otherwise each
        // answer would set off the next question at once.
        shop->closing.start(std::make_shared<TimeInfo>(left > 0 ? left : BetweenQuestions));
    }
    // The list is built anew, so goods that the reply leaves out are gone from the shop. Those
    // that give nothing are skipped.
    for (const auto &goods : reply.shopitem())
        if (goods.result_size() > 0)
            told.goods.push_back(goodsFrom(goods, id));
    return takeOver<Told>(*shop, std::move(told));
}

void ShopMgr::shopArrived(const tutorial::ShopPB &reply)
{
    // Other errors are shown to the player and leave the stored shop as it was. A closed shop goes
    // on to keep, which marks it as not open.
    if (reply.err() != Err_None && reply.err() != Err_Shop_Close)
        return ErrHandle::Handle(
            reply.err(), i18n("tip_error_get_shopinfo_fail", {{"errcode", std::to_string(reply.err())}}));
    if (!keep(reply))
        return;
    dispatchModuleEvent({OperateType::ADD, reply.managerid()});
    if (reply.managerid() == FASTING_MONTH_SHOP)
        gViewEvent().dispatch(event_ramadan_refresh);
}

void ShopMgr::bought(const tutorial::ShopPB &reply)
{
    if (!find(reply.managerid()))
        return;
    // The result is ignored on purpose: the purchase is announced even if the shop's state is the
    // same as before.
    keep(reply);
    dispatchModuleEvent({OperateType::CHANGE, reply.managerid(), reply.shopid()});
    gViewEvent().dispatch(event_token_refresh_back);
    gViewEvent().dispatch(event_refresh_lamp_num);
}

void ShopMgr::boughtAndUsed(const tutorial::ShopPB &reply)
{
    if (!find(reply.managerid()))
        return;
    keep(reply);
    // Names only the shop; the number of the goods stays 0, unlike in bought.
    dispatchModuleEvent({OperateType::CHANGE, reply.managerid()});
}

const ShopMgr::Shop *ShopMgr::find(int shop) const
{
    return findIn(shops, shop);
}

const std::vector<ShopGoods> &ShopMgr::GetShopInfo(int shop) const
{
    return valueIn(shops, shop).goods;
}

// Goes through the shops by ascending id and takes the first match. The pointer leads into the
// stored list, so it must not outlive the next reply for that shop or Refresh.
const ShopGoods *ShopMgr::findGoods(int number) const
{
    for (const auto &[id, shop] : shops)
        if (auto *found = findBy(shop.goods, number, &ShopGoods::Index))
            return found;
    return nullptr;
}

bool ShopMgr::GetShopOpen(int shop) const
{
    return valueIn(shops, shop).open;
}

std::int64_t ShopMgr::GetShopOpenLastTime(int shop) const
{
    return valueIn(shops, shop).time.remaining();
}

bool ShopMgr::GetShopItemLimitnum(int shop) const
{
    return std::ranges::any_of(GetShopInfo(shop), [](const ShopGoods &goods) {
        // With a limit of 5 and 3 bought this holds. Goods without a limit have 0 here and never
        // count, nor do goods on any tab but 0.
        return goods.DetailTab == 0 && goods.LimitCount > goods.bought;
    });
}

std::span<const ShopMgr::RevengeShop> ShopMgr::getRevengeShopidList()
{
    // The order matters: openRevengeShop returns the first that fits, so a lost battle goes before
    // a hero's death, and that before lost troops.
    static constexpr RevengeShop all[] = {
        {PVPLOST_SHOP_ITEM, Advice::pvplost, PropertyAdditionID::PVPLostShopBuff},
        {HERO_DEATH_SHOP_ITEM, Advice::hero_death, PropertyAdditionID::HeroDeathShopBuff},
        {TROOP_DEATH_SHOP_ITEM, Advice::troop_death, PropertyAdditionID::TroopDeathShopBuff}};
    return all;
}

// Null when no such shop is open or all their limited goods are used up.
const ShopMgr::RevengeShop *ShopMgr::openRevengeShop() const
{
    for (const RevengeShop &each : getRevengeShopidList())
        if (GetShopOpen(each.shop) && GetShopItemLimitnum(each.shop))
            return &each;
    return nullptr;
}
