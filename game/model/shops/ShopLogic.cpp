/*
 * Answers questions about goods by joining three sources: the shops as the server told of them,
 * the catalogue, and what the player owns. It keeps no state of its own, so each answer is worked
 * out anew from the managers. Some methods look only at the server's shops, others only at the
 * catalogue, and GetGoods tries the first before the second. Prices are as stored unless a method
 * puts them through ShopLT.
 */
#include "game/model/shops/ShopLogic.h"
#include "engine/base/Log.h"
#include "engine/base/find.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/SpecialIDSegmentLT.h"
#include "game/model/city/BuildingLogic.h"
#include "game/model/city/CityMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/rules/shops/VIPLT.h"
#include "game/rules/troops/TroopLT.h"
#include <map>

namespace
{
// Leads from a resource to the category of its packages; a resource that is missing here gets an
// empty answer from GetShopItemsByCateID.
const std::map<std::int64_t, std::int64_t> packagesOf{{SILVER, SLIVER_PACKAGE},
                                                      {FOOD, FOOD_PACKAGE},
                                                      {WOOD, WOOD_PACKAGE},
                                                      {STONE, STONE_PACKAGE},
                                                      {ORE, ORE_PACKAGE}};

struct Seller {
    int shop;
    std::initializer_list<std::int64_t> items;
};
// Searched from the top, so an item entered under two shops would be found in the upper one.
const Seller sellers[] = {
    {BUILD_TAMPLE_SHOP_ITEM, {designDrawingID[0]}},
    {BUILD_PRISON_SHOP_ITEM, {designDrawingID[1]}},
    {BUILD_BATTLE_HALL_SHOP_ITEM, {designDrawingID[2]}},
    {HERO_GET_EXP_SHOP_ITEM, {HeroExp2K, HeroExp10K, HeroExp50K, HeroExp200K, BookOfDeeds}},
    {VIP_GET_EXP_SHOP_ITEM, {VipExp100, VipExp300, VipExp800}},
    {VIP_ACTIVITY_SHOP_ITEM, {Vip1D, Vip7D, Vip30D}},
    {BATTLE_SLOT_SHOP_ITEM, {RallyBanner}},
};

// How far the player is with what a condition counts; nothing for one that nobody knows.
std::optional<double> measured(std::int64_t key)
{
    if (key == Build_Cate::Build_Castle)
        return cityMgr().castleLevel();
    if (key == HERO_LV)
        return heroMgr().GetMaxHeroLV();
    if (BuildingLogic::PropsID.holds(key))
        return double(playerMgr().GetGoodsCount(key));
    return {};
}
}

// Null when neither the server's shops nor the catalogue know the number, so callers must check.
const ShopGoods *ShopLogic::GetGoods(int goods)
{
    const ShopGoods *sold = shopMgr().findGoods(goods);
    return sold ? sold : ShopLT::GetGoods(goods);
}

// Takes a copy, so the stored goods keep their price and can't be repriced twice. Only the first
// part of the price is changed.
ShopGoods ShopLogic::atTodaysPrice(ShopGoods goods)
{
    if (!goods.Cond.empty())
        goods.Cond.front().value = ShopLT::todaysPrice(goods.price());
    return goods;
}

std::optional<ShopGoods> ShopLogic::GetInfoByShopID(int wanted)
{
    const ShopGoods *goods = shopMgr().findGoods(wanted);
    return goods ? std::optional(atTodaysPrice(*goods)) : std::nullopt;
}

std::int64_t ShopLogic::GetMostAffordable(const ShopGoods &goods)
{
    constexpr double MostAtOnce = 9999;
    if (goods.isNotOpenYet())
        return 0;
    // Goods without a limit are capped at 9999.
    double most = goods.left().value_or(MostAtOnce);
    // Free goods skip the division. The price is taken as it stands in the goods, so the caller
    // decides whether it is today's. A purse of 250 at a price of 100 gives 2.5, which is cut to 2
    // below.
    if (goods.price() > 0)
        most = std::min(most, double(playerMgr().GetGoodsCount(goods.Cond.front().id)) / goods.price());
    return std::int64_t(most);
}

std::int64_t ShopLogic::GetUseful(std::int64_t item)
{
    // The fragments of a troop that has reached its top level do nothing more, hence 0. Everything
    // else is left to the VIP rules, with the player's present level and points.
    for (const TroopItem *troop : barracksMgr().getTroops())
        if (TroopLT::GetFragment(troop->ObjectID) == item &&
            troop->troopLevel >= TroopLT::GetTroopTopLv(troop->ObjectID))
            return 0;
    const PlayerMgr &player = playerMgr();
    return VIPLT::GetUseful(item, int(player.GetGoodsCount(VIP_LV)), player.GetGoodsCount(VIP_EXP));
}

std::optional<ShopLogic::OwnState> ShopLogic::GetOwnStateInfo(int goods, int shop)
{
    const auto content = ShopLT::GetResult(shop, goods);
    if (content.size() != 1 || content.front().value != 1)
        return {};
    const std::int64_t item = content.front().key;
    return OwnState{item, std::int64_t(bagMgr().GetCountByOID(item))};
}

// An empty list can't be used. With castle level 5 and a best hero of level 12, the conditions
// castle 6 and hero 10 together give true, since the second is met.
ShopLogic::Use ShopLogic::CheckUseCond(const PairList &conditions)
{
    Use use;
    for (const IdValue &condition : conditions) {
        // A page to jump to makes the item usable by itself; if there are several, the last one
        // wins.
        if (condition.id == PAGE_JUMP) {
            use.canUse = true;
            use.page = std::int64_t(condition.value);
        } else if (const auto reached = measured(condition.id))
            use.canUse = use.canUse || condition.value <= *reached;
        else
            logOnce("nobody knows the condition " + std::to_string(condition.id));
    }
    return use;
}

// 0 also comes back for a number that nobody knows, so it doesn't prove that something is free.
double ShopLogic::GetGoldPrice(int number)
{
    const ShopGoods *goods = GetGoods(number);
    return goods ? ShopLT::todaysPrice(valueOf(goods->Cond, GOLD)) : 0;
}

std::vector<ShopGoods> ShopLogic::GetItemsByCate(std::int64_t category)
{
    std::vector<ShopGoods> items;
    // The goods are handed on with the price the server sent; today's price is up to the caller.
    for (const ShopGoods &goods : shopMgr().GetShopInfo(SHOP_ITEM))
        if (goods.Result.size() == 1 && goods.Result.front().value == 1 &&
            ItemLibClassify::GetCateIDOID(goods.Result.front().key) == category)
            items.push_back(goods);
    return items;
}

std::vector<BagEntry> ShopLogic::GetBagInShopOrder(DetailTabs tab)
{
    std::map<std::int64_t, int> order;
    for (const int number : ShopLT::GetShopIDList(SHOP_ITEM)) {
        const ShopGoods &goods = *ShopLT::GetGoods(number);
        // Filed under the first thing that the goods contain. Goods of more than two things count
        // as 0, and of several goods with the same first thing the last one decides.
        order[goods.Result.front().key] = goods.Result.size() > 2 ? 0 : goods.Order.value_or(0);
    }
    std::vector<BagEntry> items = bagMgr().GetSortShopBagInfo(tab);
    // A thing the shop lacks gets 0 from the map, which puts it before all positive orders. The
    // stable sort leaves things of equal order as the bag had them.
    std::ranges::stable_sort(items, {}, [&](const BagEntry &item) { return order[item.GoodID.ObjectID]; });
    return items;
}

std::vector<BagEntry> ShopLogic::GetItemsNotForSaleByCate(std::int64_t category)
{
    std::vector<BagEntry> items = bagMgr().GetCateBagInfo(category);
    // Drops whatever the table of id segments doesn't list as not for sale.
    std::erase_if(items, [](const BagEntry &item) {
        return !SpecialIDSegmentLT::CheckObjectIDInObjectNotForSale(item.GoodID.ObjectID);
    });
    std::ranges::sort(items, {}, [](const BagEntry &item) { return item.GoodID.ObjectID; });
    return items;
}

ShopLogic::ResourceItems ShopLogic::GetShopItemsByCateID(std::int64_t resource)
{
    const std::int64_t *packages = findIn(packagesOf, resource);
    if (!packages)
        return {};
    ResourceItems items{GetItemsByCate(*packages), GetItemsNotForSaleByCate(*packages)};
    // Only the goods are narrowed to the tab of resource chests; what the player owns stays
    // complete.
    std::erase_if(items.goods, [](const ShopGoods &goods) { return goods.DetailTab != int(ResChest_S); });
    return items;
}

std::vector<ShopGoods> ShopLogic::GetShopItemList(int shop)
{
    std::vector<ShopGoods> list;
    for (const int number : ShopLT::GetShopIDList(shop)) {
        list.push_back(*ShopLT::GetGoods(number));
        // The entry is a copy, so putting in the day's price leaves the catalogue untouched.
        list.back().Cond = ShopLT::GetCond(shop, number);
    }
    return list;
}

std::optional<int> ShopLogic::GetManagerIDByPropID(std::int64_t ObjectID)
{
    for (const Seller &seller : sellers)
        if (std::ranges::find(seller.items, ObjectID) != seller.items.end())
            return seller.shop;
    return {};
}
