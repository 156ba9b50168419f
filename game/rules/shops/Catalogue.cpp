/*
 * Loads the goods of all shops from the tables that a managing table names, and finds them by
 * number or by shop. Goods are stored once, under a number that no two shops may share, while each
 * shop keeps a list of its numbers in table order. Loading also checks that the general shop sells
 * what pages count on. The getters that take a shop and a number go through one lookup that logs a
 * mismatch, and prices are adjusted only on a copy.
 */
#include "game/rules/shops/Catalogue.h"
#include "engine/base/Log.h"
#include "engine/base/find.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "game/rules/Realm.h"
#include "game/rules/tasks/TaskLT.h"
#include "game/rules/troops/TroopLT.h"
#include <algorithm>
#include <cmath>
#include <unordered_map>

void ShopGoods::read(TableReader &cell)
{
    cell("Index", Index).once()("Cond", Cond)("LimitCount", LimitCount)("oldCond", oldCond);
    cell("DetailTab", DetailTab)("Order", Order);
    // The alliance's fund buys goods for the loyalty shop.
    shop == ALLIANCE_FUND_SHOP_ITME ? cell.any("Result", Result) : cell("Result", Result);
    // At least one part is needed, as the next check and those made after loading look at the
    // first.
    if (Result.empty())
        cell.mistake("Result: is empty");
    if (shop == HERO_GET_EXP_SHOP_ITEM && Result.front().value != 1)
        cell.refuse("Result: must be one piece, as the only page that sells it uses it at once");
}

std::optional<int> ShopGoods::left() const
{
    constexpr int Countless = 9999;
    // Both 0 and 9999 in the table mean that there is no limit.
    if (LimitCount <= 0 || LimitCount == Countless)
        return {};
    // The clamp keeps the answer from falling below 0: with a limit of 5 and 7 bought, 0 are left.
    return LimitCount - std::clamp(bought, 0, LimitCount);
}

bool ShopGoods::isNotOpenYet() const
{
    const std::vector<std::int64_t> closed = TroopLT::GetNotOpenTroops();
    // One closed kind among the parts is enough to hold back the whole.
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
    {SHOP_REGRET_PORTIAL, REGRET_PORTIAL},
    {SHOP_RELIVE, RELIVE},
    {SHOP_SENIOR_PORTIAL, SENIOR_PORTIAL},
    {SHOP_TONGS[0], Tongs[0]},
    {SHOP_TONGS[1], Tongs[1]},
    {SHOP_TONGS[2], Tongs[2]},
    {SHOP_CHARGE, BlastingPowder},
    {SHOP_BUILD, SecondBuilder},
    {CHAT_RADIO_GOODSID, CHAT_RADIO},
};

// What they offer to whoever has none, by whichever number the general shop sells it.
std::vector<std::int64_t> offeredByPages()
{
    std::vector<std::int64_t> things{CITY_CHANGE_NAME, AllianceNameCard, TOWN_PORTIAL};
    // What refreshes these quests is named by the task tables, so a change there is checked
    // against the shop as well.
    for (const int quests : {DAILY_TASK, ALLIANCE_TASK})
        things.push_back(TaskLT::GetQuestRefresh(quests)->Cond.id);
    return things;
}

// The lists and the rows are filled together, so a number taken from a shop's list can be looked
// up in goods without a check for null.
struct Shops {
    std::map<int, std::vector<int>> shops;
    std::unordered_map<int, ShopGoods> goods;

    Shops()
    {
        for (const ShopRow &shop : readTable<ShopRow>("L_ShopManager"))
            for (TableReader cell(shop.csvname); cell.next();) {
                ShopGoods row{.shop = shop.index};
                // The shop has to be set before the row is read, since read chooses by it how to
                // take Result and whether just one piece is allowed.
                row.read(cell);
                // GetGoods with a number alone can't tell shops apart, so a number must be unique
                // across all of them, and within its own shop too.
                if (goods.contains(row.Index))
                    cell.refuse("Index: another shop has " + std::to_string(row.Index));
                shops[shop.index].push_back(row.Index);
                goods[row.Index] = std::move(row);
            }
        // Only the first part of Result is compared, so goods with further parts would pass,
        // whatever the amount.
        for (const auto &[number, thing] : boughtByNumber)
            if (const ShopGoods *sold = findIn(goods, number); !sold || sold->Result.front().key != thing)
                TableReader::takeNote(TableError("L_Shop.csv, Index: " + std::to_string(number) +
                                                 " must sell " + named(thing) +
                                                 ", which pages buy by this number"));
        // The same conditions as in GetShopIDByGoodID: goods of the general shop with this thing
        // as their only part. Without them, that search would answer 0 for something a page
        // offers.
        for (const std::int64_t thing : offeredByPages())
            if (std::ranges::none_of(goods, [thing](const auto &each) {
                    const ShopGoods &sold = each.second;
                    return sold.shop == SHOP_ITEM && sold.Result.size() == 1 &&
                           sold.Result.front().key == thing;
                }))
                TableReader::takeNote(
                    TableError("L_Shop.csv, Result: must sell " + named(thing) + ", which a page offers"));
    }

    static std::string named(std::int64_t thing)
    {
        return std::to_string(thing) + " (" + DescriptionLT::GetName(thing) + ")";
    }
};
const Lookup<Shops> table;
}

const ShopGoods *Catalogue::GetGoods(int good)
{
    return findIn(table->goods, good);
}

const ShopGoods *Catalogue::GetGoods(int shop, int good)
{
    const ShopGoods *goods = GetGoods(good);
    // A number that belongs to another shop is treated like an unknown one, so nobody gets goods
    // at the wrong counter.
    if (goods && goods->shop == shop)
        return goods;
    logOnce("shop " + std::to_string(shop) + " has no goods " + std::to_string(good));
    return nullptr;
}

std::vector<int> Catalogue::GetShopIDList(int shop)
{
    return valueIn(table->shops, shop);
}

double Catalogue::todaysPrice(const Realm &realm, double gold)
{
    // Rounded up to whole gold: 250 at a change of -0.15 is 212.5, so 213 is asked.
    return std::ceil(gold * (1 + realm.todaysChange(Get_Consume)));
}

PairList Catalogue::GetCond(const Realm &realm, int shop, int good)
{
    const ShopGoods *goods = GetGoods(shop, good);
    PairList price = goods ? goods->Cond : PairList();
    // Only the gold in the general shop's prices follows the activity. Other currencies and other
    // shops keep the table's price, and so does the table itself, as price is a copy.
    if (shop == SHOP_ITEM)
        for (IdValue &part : price)
            if (part.id == GOLD)
                part.value = todaysPrice(realm, part.value);
    return price;
}

PairList Catalogue::GetOldCond(int shop, int good)
{
    const ShopGoods *goods = GetGoods(shop, good);
    return goods ? goods->oldCond : PairList();
}

std::vector<ObjectResult> Catalogue::GetResult(int shop, int good)
{
    const ShopGoods *goods = GetGoods(shop, good);
    return goods ? goods->Result : std::vector<ObjectResult>();
}

std::optional<int> Catalogue::GetOrder(int shop, int good)
{
    const ShopGoods *goods = GetGoods(shop, good);
    return goods ? goods->Order : std::nullopt;
}

std::vector<const ShopGoods *> Catalogue::GetBuffShopItemList(int bonus)
{
    std::vector<const ShopGoods *> boosts;
    // In this shop DetailTab holds the bonus that the boost belongs to. The pointers lead to the
    // table's own rows, not to copies.
    for (const int good : GetShopIDList(BUFF_SHOP_ITEM))
        if (const ShopGoods *goods = GetGoods(good); goods->DetailTab == bonus)
            boosts.push_back(goods);
    return boosts;
}

int Catalogue::GetShopIDByGoodID(std::int64_t ObjectID)
{
    const ShopGoods *smallest = nullptr; // a piece, where there are also packs of it
    // With packs of 10, 1 and 5 the one with a single piece wins. Of two equally small ones the
    // first in the table stays, because only a smaller amount replaces it.
    for (const int number : GetShopIDList(SHOP_ITEM)) {
        const ShopGoods &goods = *GetGoods(number);
        if (goods.Result.size() == 1 && goods.Result.front().key == ObjectID &&
            (!smallest || goods.Result.front().value < smallest->Result.front().value))
            smallest = &goods;
    }
    return smallest ? smallest->Index : 0;
}
