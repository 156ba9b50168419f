// The leaders stock the alliance's shop from the fund; the members buy with their loyalty, and mark their
// wishes.
#include "game/core/constants/ErrDefine.h"
#include "game/rules/alliance/AllianceLT.h"
#include "game/rules/shops/Catalogue.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/alliance/membership.h"
#include "localserver/eraseIf.h"
#include <algorithm>
#include <vector>

namespace
{
// Moves goods through a stock that the whole alliance shares. Officers turn the fund into stock
// with restock, and members take from that stock with buyFromStock; both pay before anything
// changes hands. setStar keeps the members' wishes beside the stock, refillShop ranks its
// purchases by them, and restock deletes the wishes it has met. Stock and wishes live in the
// alliance's commons, so a change by one member shows for all.
constexpr std::int64_t MostAtOnce = 1'000'000;

// What answers every order.
tutorial::AllianceShopPB wholeShop(const Player &player)
{
    return commonsOf(player).shop();
}

// An order must name exactly one item, whose key is the shop id. Otherwise the result is null,
// which the callers have to check.
const ShopGoods *goodsIn(const tutorial::AllianceShopPB &request)
{
    return request.item_size() == 1 ? Catalogue::GetGoods(int(request.item(0).key())) : nullptr;
}

// Goods without an entry count as 0, the same as goods that are sold out.
std::int64_t inStock(const Player &member, std::int64_t shopID)
{
    const auto &stock = commonsOf(member).shop().shopitemlist();
    const auto found = std::ranges::find(stock, shopID, &tutorial::SingleDataPB::key);
    return found == stock.end() ? 0 : found->value();
}

int starsOn(const Player &member, int shopID)
{
    const auto &marks = commonsOf(member).shop().favesmarklist();
    const auto found = std::ranges::find(marks, shopID, &tutorial::ShopFavoritePB::shopid);
    return found == marks.end() ? 0 : found->playerlist_size();
}

// A negative difference takes goods out. Goods not seen before get a new entry that starts from 0,
// and one that falls to 0 stays in the list.
void changeStock(Player &member, std::int64_t shopID, std::int64_t difference)
{
    auto &stock = *changeCommons(member).mutable_shop()->mutable_shopitemlist();
    const auto known = std::ranges::find(stock, shopID, &tutorial::SingleDataPB::key);
    tutorial::SingleDataPB &entry = known == stock.end() ? *stock.Add() : *known;
    entry.set_key(shopID);
    entry.set_value(entry.value() + difference);
}

bool pay(Player &player, const ShopGoods &goods, std::int64_t count)
{
    // A copy, since the catalogue's own price must stay as it is. A part of 300 becomes 900 for a
    // count of 3.
    PairList price = goods.Cond;
    for (IdValue &part : price)
        part.value *= double(count);
    return payAsMember(player, price);
}

// The wishes for these goods are met.
int restock(Player &player, const ShopGoods &goods, std::int64_t count)
{
    if (!may(player, AllianceRights::Operation::UseAllianceFundShop))
        return Err_COND_NOT_ENOUGH;
    if (!pay(player, goods, count))
        return Err_Not_Enough;
    // Stock is kept under the id of what the purchase yields, not under the index of the fund's
    // goods; buyFromStock looks it up by its own index. A result of 5 pieces bought 3 times adds
    // 15.
    changeStock(player, goods.Result.front().key, count * std::int64_t(goods.Result.front().value));
    // Wishes, unlike stock, are kept under the index of the fund's goods, just as setStar writes
    // them.
    eraseBy(*changeCommons(player).mutable_shop()->mutable_favesmarklist(), goods.Index,
            &tutorial::ShopFavoritePB::shopid);
    return Err_None;
}

int buyFromStock(Player &player, const ShopGoods &goods, std::int64_t count)
{
    const bool fromStock = !AllianceLT::isAlwaysOnSale(goods.Index);
    // Checked before paying, so nobody loses loyalty for goods that are gone. Goods that are
    // always on sale need no stock and take none.
    if (fromStock && inStock(player, goods.Index) < count) {
        // Somebody else was faster, and his phone still shows them.
        player.answer(CMD_ALLIANCE_MODULE, STC_REQUEST_ALIIANCE_SHOP_BACK, wholeShop(player), Err_None);
        return Err_Count;
    }
    if (!pay(player, goods, count))
        return Err_Not_Enough;
    if (fromStock)
        changeStock(player, goods.Index, -count);
    for (const ObjectResult &result : goods.Result)
        player.change(result.key, count * std::int64_t(result.value));
    player.did({Deed::Bought, goods.shop, count});
    return Err_None;
}

int buy(Player &player, const tutorial::AllianceShopPB &request)
{
    const ShopGoods *goods = goodsIn(request);
    const std::int64_t count = goods ? request.item(0).value() : 0;
    if (!allianceOf(player))
        return Err_NotInAlliance;
    // This also covers an order without valid goods: its count is 0, so goods isn't null from here
    // on.
    if (count < 1 || count > MostAtOnce)
        return Err_NOT_USE;
    if (goods->shop == ALLIANCE_FUND_SHOP_ITME)
        return restock(player, *goods, count);
    return goods->shop == ALLIANCE_LOYALTY_SHOP_ITEM ? buyFromStock(player, *goods, count) : Err_NOT_USE;
}

int look(Player &player, const tutorial::AllianceShopPB &)
{
    return allianceOf(player) ? Err_None : Err_NotInAlliance;
}

// Both orders for wishes share this body. The flag is a template argument because the handler
// passes only the player and the order.
template <bool wanted>
int mark(Player &player, const tutorial::AllianceShopPB &order)
{
    return setStar(player, goodsIn(order), wanted);
}
}

// What most members wish for comes first, and the fund is saved for it. A part of it is left to the officers.
void refillShop(Player &leader)
{
    constexpr std::int64_t Left = 30'000, SpentAtOnce = 15'000, Most = 5;
    std::vector<const ShopGoods *> missing;
    // Only goods with nothing left in stock are collected; a low stock isn't topped up.
    for (const int tab : {1, 2, 3, 4})
        for (const int shopID : AllianceLT::GetAllianceFundShopItemList(tab))
            if (const ShopGoods *goods = Catalogue::GetGoods(shopID);
                goods && !goods->Result.empty() && inStock(leader, goods->Result.front().key) == 0)
                missing.push_back(goods);
    // A stable sort, so goods with equally many stars keep the order of the shop's tabs.
    std::ranges::stable_sort(missing, std::greater(),
                             [&](const ShopGoods *goods) { return starsOn(leader, goods->Index); });
    for (const ShopGoods *goods : missing) {
        // At least 1, as the next line divides by it.
        const auto price = std::max<std::int64_t>(1, std::int64_t(goods->price()));
        // A price of 4,000 gives 3 pieces, 20,000 still gives 1, and 1,000 stops at 5.
        const std::int64_t count = std::clamp<std::int64_t>(SpentAtOnce / price, 1, Most);
        // Stops instead of trying cheaper goods, or the fund would never grow enough for what is
        // wished for most. Three pieces at 4,000 need a fund of 42,000. It is read anew each time,
        // since restock has just spent from it.
        if (allianceRecord(leader.world, allianceOf(leader)).alliancefund() < count * price + Left)
            return;
        restock(leader, *goods, count);
    }
}

int setStar(Player &player, const ShopGoods *goods, bool wanted)
{
    if (!allianceOf(player))
        return Err_NotInAlliance;
    if (!goods || goods->shop != ALLIANCE_FUND_SHOP_ITME)
        return Err_NOT_USE;
    auto &marks = *changeCommons(player).mutable_shop()->mutable_favesmarklist();
    const auto known = std::ranges::find(marks, goods->Index, &tutorial::ShopFavoritePB::shopid);
    tutorial::ShopFavoritePB &mark = known == marks.end() ? *marks.Add() : *known;
    mark.set_shopid(goods->Index);
    // His own star goes first in either case, so marking twice leaves one star and unmarking needs
    // no further step. Stars of those who are no longer allies go with it.
    eraseIf(*mark.mutable_playerlist(), [&](std::int64_t member) {
        return member == player.id || !areAllies(player, *player.world.find(member));
    });
    if (wanted)
        mark.add_playerlist(player.id);
    return Err_None;
}

void allianceShopRules(Handlers &on)
{
    on.order(CMD_ALLIANCE_MODULE, CTS_REQUEST_ALLIANCE_SHOP, look, wholeShop);
    on.order(CMD_ALLIANCE_MODULE, CTS_MARK_FEAVES_SHOP_ITEM, mark<true>, wholeShop);
    on.order(CMD_ALLIANCE_MODULE, CTS_CANCEL_FEAVES_SHOP_ITEM_MARKER, mark<false>, wholeShop);
    on.order(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_SHOP_ITEM, buy, wholeShop);
}
