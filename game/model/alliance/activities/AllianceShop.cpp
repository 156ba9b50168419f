/*
 * Keeps a local copy of the alliance's shop, that is its stock and the members' stars, and passes
 * on changes of the player's loyalty. Requests carry the player's ID and, where goods are
 * concerned, one item with the shop ID. Stock, purchases and stars are all answered with the same
 * message, so they all end in shopArrived, which replaces both lists and then tells the views.
 * Loyalty is not kept here but handed to the alliance's base manager.
 */
#include "game/model/alliance/activities/AllianceShop.h"
#include "engine/base/find.h"
#include "game/core/ErrHandle.h"
#include "game/core/constants/objectCateID.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "proto/AllianceShopPB.pb.h"
#include "proto/AllianceWelfarePB.pb.h"
#include "proto/globalcmd.h"

namespace
{
tutorial::AllianceShopPB fromPlayer()
{
    tutorial::AllianceShopPB request;
    request.set_playerid(playerMgr().GetPlayerid());
    return request;
}

tutorial::AllianceShopPB about(int shopID)
{
    tutorial::AllianceShopPB request = fromPlayer();
    request.add_item()->set_key(shopID);
    return request;
}
}

AllianceShop::AllianceShop()
{
    onGranted(CMD_ALLIANCE_MODULE, STC_REQUEST_ALIIANCE_SHOP_BACK, &AllianceShop::shopArrived);
    onGranted(CMD_ALLIANCE_MODULE, STC_GET_ALLIANCE_SHOP_ITEM_BACK, &AllianceShop::shopArrived);
    on(CMD_ALLIANCE_MODULE, STC_ADD_ALLIANCE_FUND_BACK, &AllianceShop::fundAdded);
    on(CMD_ALLIANCE_MEMBER_MODULE, STC_ADD_ALLIANCE_LOYALTY_BACK, &AllianceShop::loyaltyAdded);
    on(CMD_ALLIANCE_MEMBER_MODULE, STC_USE_ALLIANCE_LOYALTY_BACK, &AllianceShop::loyaltyChanged);
}

void AllianceShop::forget()
{
    shopItemList.clear();
    favesMarkList.clear();
}

void AllianceShop::RequestAllianceShop()
{
    fetch(CMD_ALLIANCE_MODULE, CTS_REQUEST_ALLIANCE_SHOP, fromPlayer());
}

void AllianceShop::MarkFeavesShopItem(int shopID)
{
    changeStar(CTS_MARK_FEAVES_SHOP_ITEM, STC_MARK_FEAVES_SHOP_ITEM_BACK, shopID);
}

void AllianceShop::CancleMarkFeavesShopItem(int shopID)
{
    changeStar(CTS_CANCEL_FEAVES_SHOP_ITEM_MARKER, STC_CANCEL_FEAVES_SHOP_ITEM_MARKER_BACK, shopID);
}

// The shop shows the star as it was when it can't be changed.
void AllianceShop::changeStar(int action, int answer, int shopID)
{
    // The answers to the two star requests are not registered in the constructor but named here,
    // because a refusal or a lost answer needs its own handling. In both cases favesMarkList is
    // untouched, so the event alone makes a view that already switched its star draw the old state
    // again.
    ask<tutorial::AllianceShopPB>(CMD_ALLIANCE_MODULE, action, about(shopID),
                                  {.granted = std::bind_front(&AllianceShop::shopArrived, this),
                                   .refused =
                                       [this](const auto &reply) {
                                           ErrHandle::Handle(reply.err());
                                           dispatchModuleEvent(AllianceExtChange::shop);
                                       },
                                   .lost = [this] { dispatchModuleEvent(AllianceExtChange::shop); },
                                   .reply = answer});
}

void AllianceShop::GetAllianceShopItem(int shopID, std::int64_t count)
{
    tutorial::AllianceShopPB request = about(shopID);
    // about() has already added the one item, so index 0 exists; value carries the count beside
    // the shop ID in key.
    request.mutable_item(0)->set_value(count);
    send(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_SHOP_ITEM, request);
}

void AllianceShop::shopArrived(const tutorial::AllianceShopPB &reply)
{
    // The answer replaces both lists, it isn't merged into them. Without clearing first, the stock
    // would be listed twice and goods whose last star was taken back would keep it.
    forget();
    for (const auto &mark : reply.favesmarklist())
        favesMarkList[mark.shopid()] = {mark.playerlist().begin(), mark.playerlist().end()};
    for (const auto &stock : reply.shopitemlist())
        shopItemList.push_back({int(stock.key()), stock.value()});
    dispatchModuleEvent(AllianceExtChange::shop);
}

void AllianceShop::loyaltyAdded(const tutorial::LoyaltyDataPB &notice)
{
    // Only a granted notice about loyalty points goes on to loyaltyChanged; one with another key
    // is dropped without a message.
    if (notice.err() != Err_None)
        ErrHandle::Handle(notice.err());
    else if (notice.loyaltydata().key() == LOYAL_POINT)
        loyaltyChanged(notice);
}

void AllianceShop::loyaltyChanged(const tutorial::LoyaltyDataPB &notice)
{
    // The value must be stored before the event goes out, since listeners that read the loyalty in
    // answer to it would otherwise get the old one.
    allianceBaseMgr().UpdateLocalLoyalty(notice.loyaltydata().value());
    allianceBaseMgr().dispatchObjectIDEvent({LOYAL_POINT});
}

std::int64_t AllianceShop::GetShopItemCount(int shopID) const
{
    const auto *found = findBy(shopItemList, shopID, &Stock::shopID);
    // Goods that aren't in stock count as 0, the same as goods that are sold out.
    return found ? found->count : 0;
}

std::vector<std::int64_t> AllianceShop::GetfavesMarkInfo(int shopID) const
{
    // The caller gets its own list, which stays valid when the next answer clears favesMarkList.
    return valueIn(favesMarkList, shopID);
}
