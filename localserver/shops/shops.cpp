#include "localserver/shops/shops.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/model/shops/ShopLT.h"
#include "localserver/Handlers.h"
#include "localserver/Player.h"
#include "localserver/events/events.h"
#include "localserver/goods/goods.h"
#include "localserver/shops/shops.pb.h"
#include "proto/ShopPB.pb.h"

namespace
{
constexpr std::int64_t Day = 86400;

void fill(google::protobuf::RepeatedPtrField<tutorial::SingleDataPB> &pairs, std::int64_t key, double value)
{
    auto &pair = *pairs.Add();
    pair.set_key(key);
    pair.set_value(std::int64_t(value));
}

// A shop as it stands for this player. It opens anew each day.
tutorial::ShopPB shopOf(const Player &player, int shop)
{
    tutorial::ShopPB reply;
    reply.set_managerid(shop);
    const std::int64_t now = std::int64_t(player.world.now());
    reply.set_begintime(serverTimeText(now - now % Day));
    reply.set_endtime(serverTimeText(now - now % Day + Day));
    reply.set_systime(serverTimeText(now));
    for (const int number : ShopLT::GetShopIDList(shop)) {
        const ShopGoods &goods = *ShopLT::GetGoods(number);
        auto &entry = *reply.add_shopitem();
        entry.set_shopid(number);
        entry.set_detailtab(goods.DetailTab);
        for (const IdValue &part : goods.Cond)
            fill(*entry.mutable_cond(), part.id, part.value);
        for (const IdValue &part : goods.oldCond)
            fill(*entry.mutable_oldcond(), part.id, part.value);
        for (const ObjectResult &part : goods.Result)
            fill(*entry.mutable_result(), part.key, part.value);
        const auto &bought = player.state<saved::Purchases>().bought();
        entry.mutable_limitdata()->set_count(bought.contains(number) ? bought.at(number) : 0);
        entry.mutable_limitdata()->set_maxcount(goods.LimitCount);
    }
    return reply;
}

void shop(Player &player, const tutorial::ShopPB &request)
{
    player.answer(CMD_SHOP_MODULE, STC_REQUEST_SHOP_DATA_BACK, shopOf(player, request.managerid()), Err_None);
}

std::int64_t wanted(const tutorial::ShopPB &request)
{
    return std::clamp<std::int64_t>(request.count(), 1, 9999);
}

void buyGoods(Player &player, const tutorial::ShopPB &request)
{
    const ShopGoods *goods = ShopLT::GetGoods(request.shopid());
    const int err = buy(player, goods, wanted(request));
    if (err == Err_None && request.use())
        for (const ObjectResult &part : goods->Result)
            useItems(player, part.key, std::int64_t(part.value) * wanted(request));
    tutorial::ShopPB reply = shopOf(player, goods ? goods->shop : 0);
    reply.set_shopid(request.shopid());
    player.answer(CMD_SHOP_MODULE, STC_REQUEST_SHOP_BUY_BACK, reply, err);
}

void buySpeedUp(Player &player, const tutorial::ShopPB &request)
{
    const ShopGoods *goods = ShopLT::GetGoods(request.shopid());
    int err = Err_NOT_USE;
    if (goods && player.running(request.timeid()) &&
        ItemLibClassify::GetCateIDOID(goods->Result[0].key) == SEEP_UP_ITEM)
        err = buy(player, goods, wanted(request));
    if (err == Err_None)
        err = player.speedUp(request.timeid(), goods->Result[0].key,
                             std::int64_t(goods->Result[0].value) * wanted(request));
    player.tellHastened(request.timeid());
    tutorial::ShopPB reply = shopOf(player, goods ? goods->shop : 0);
    reply.set_shopid(request.shopid());
    reply.set_timeid(request.timeid());
    player.answer(CMD_SHOP_MODULE, STC_GET_AND_USE_SPEED_ITEM_BACK, reply, err);
}
}

int buy(Player &player, const ShopGoods *goods, std::int64_t count)
{
    if (!goods)
        return Err_ITEM_NULL;
    auto &bought = *player.state<saved::Purchases>().mutable_bought();
    if (goods->LimitCount > 0 && bought[goods->Index] + count > goods->LimitCount)
        return Err_OVER_BUY_COUNT;
    const double change = goods->shop == SHOP_ITEM ? todaysChange(player.world, Get_Consume) : 0;
    PairList price;
    for (const IdValue &part : goods->Cond) {
        if (ItemLibClassify::GetCateIDOID(part.id) != BUILDING)
            price.push_back(
                {part.id, std::ceil(part.value * (1 + (part.id == GOLD ? change : 0))) * double(count)});
        else if (player.level(part.id) < part.value)
            return Err_COND_NOT_ENOUGH;
    }
    if (!player.pay(price))
        return Err_Shop_Cond;
    bought[goods->Index] += int(count);
    for (const ObjectResult &part : goods->Result)
        player.change(part.key, std::int64_t(part.value) * count);
    player.did({Deed::Bought, goods->shop, count});
    return Err_None;
}

void shopsRules(Handlers &on)
{
    on.on(CMD_SHOP_MODULE, CTS_REQUEST_SHOP_DATA, shop);
    on.on(CMD_SHOP_MODULE, CTS_REQUEST_SHOP_BUY, buyGoods);
    on.on(CMD_SHOP_MODULE, CTS_GET_AND_USE_SPEED_ITEM, buySpeedUp);
    on.answer(CMD_SHOP_MODULE, CTS_RECHARGE_LIST, STC_RECHARGE_LIST_BACK);
    on.answer(CMD_SHOP_MODULE, CTS_GET_GROWPLAN_DATA, STC_GET_GROWPLAN_DATA_BACK);
}
