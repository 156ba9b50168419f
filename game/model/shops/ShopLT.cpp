#include "game/model/shops/ShopLT.h"
#include "engine/base/Log.h"
#include "engine/base/find.h"
#include "game/core/constants/items.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "game/model/city/CityMgr.h"
#include "game/rules/troops/TroopLT.h"

void ShopGoods::read(TableReader &cell)
{
    cell("Index", Index).once()("Cond", Cond)("LimitCount", LimitCount)("oldCond", oldCond);
    cell("DetailTab", DetailTab)("Order", Order);
    // The alliance's fund buys goods for the loyalty shop.
    shop == ALLIANCE_FUND_SHOP_ITME ? cell.any("Result", Result) : cell("Result", Result);
    if (Result.empty())
        cell.mistake("Result: is empty");
}

std::optional<int> ShopGoods::left() const
{
    constexpr int Countless = 9999;
    if (LimitCount <= 0 || LimitCount == Countless)
        return {};
    return LimitCount - std::clamp(bought, 0, LimitCount);
}

bool ShopGoods::isNotOpenYet() const
{
    const std::vector<std::int64_t> closed = TroopLT::GetNotOpenTroops();
    return std::ranges::any_of(
        Result, [&](const ObjectResult &part) { return std::ranges::count(closed, part.key) > 0; });
}

namespace
{
struct ShopRow {
    int index = 0;
    std::string csvname;

    void read(TableReader &cell) { cell("index", index).once()("csvname", csvname); }
};

// What pages buy by its number in the general shop, and what must be in it.
constexpr std::pair<int, std::int64_t> boughtByNumber[] = {
    {HeroItems::SHOP_REGRET_PORTIAL, HeroItems::REGRET_PORTIAL},
    {HeroItems::SHOP_RELIVE, HeroItems::RELIVE},
    {SHOP_SENIOR_PORTIAL, SENIOR_PORTIAL},
    {SHOP_TONGS[0], Tongs[0]},
    {SHOP_TONGS[1], Tongs[1]},
    {SHOP_TONGS[2], Tongs[2]},
    {SHOP_CHARGE, DemolitionCharge},
    {SHOP_BUILD, SecondBuilder},
    {CHAT_RADIO_GOODSID, CHAT_RADIO},
};

struct Shops {
    std::map<int, std::vector<int>> shops;
    std::unordered_map<int, ShopGoods> goods;

    Shops()
    {
        for (const ShopRow &shop : readTable<ShopRow>("L_ShopManager"))
            for (TableReader cell(shop.csvname); cell.next();) {
                ShopGoods row{.shop = shop.index};
                row.read(cell);
                if (goods.contains(row.Index))
                    cell.refuse("Index: another shop has " + std::to_string(row.Index));
                shops[shop.index].push_back(row.Index);
                goods[row.Index] = std::move(row);
            }
        for (const auto &[number, thing] : boughtByNumber)
            if (const ShopGoods *sold = findIn(goods, number); !sold || sold->Result.front().key != thing)
                TableReader::takeNote(TableError(
                    "L_Shop.csv, Index: " + std::to_string(number) + " must sell " + std::to_string(thing) +
                    " (" + DescriptionLT::GetName(thing) + "), which pages buy by this number"));
    }
};
const Lookup<Shops> table;

const ShopGoods *find(int shop, int good)
{
    const ShopGoods *goods = ShopLT::GetGoods(good);
    if (goods && goods->shop == shop)
        return goods;
    logOnce("shop " + std::to_string(shop) + " has no goods " + std::to_string(good));
    return nullptr;
}
}

const ShopGoods *ShopLT::GetGoods(int good)
{
    return findIn(table->goods, good);
}

std::vector<int> ShopLT::GetShopIDList(int shop)
{
    return valueIn(table->shops, shop);
}

double ShopLT::todaysPrice(double gold)
{
    return std::ceil(gold * (1 + cityMgr().getExactActivites(ActivitiesType::Get_Consume)));
}

PairList ShopLT::GetCond(int shop, int good)
{
    const ShopGoods *goods = find(shop, good);
    PairList price = goods ? goods->Cond : PairList();
    if (shop == SHOP_ITEM)
        for (IdValue &part : price)
            if (part.id == GOLD)
                part.value = todaysPrice(part.value);
    return price;
}

PairList ShopLT::GetOldCond(int shop, int good)
{
    const ShopGoods *goods = find(shop, good);
    return goods ? goods->oldCond : PairList();
}

std::vector<ObjectResult> ShopLT::GetResult(int shop, int good)
{
    const ShopGoods *goods = find(shop, good);
    return goods ? goods->Result : std::vector<ObjectResult>();
}

std::optional<int> ShopLT::GetOrder(int shop, int good)
{
    const ShopGoods *goods = find(shop, good);
    return goods ? goods->Order : std::nullopt;
}

std::vector<const ShopGoods *> ShopLT::GetBuffShopItemList(int bonus)
{
    std::vector<const ShopGoods *> boosts;
    for (const int good : GetShopIDList(BUFF_SHOP_ITEM))
        if (const ShopGoods *goods = GetGoods(good); goods->DetailTab == bonus)
            boosts.push_back(goods);
    return boosts;
}
