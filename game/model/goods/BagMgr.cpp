/*
 * Builds the lists that the bag and the shops show, afresh on each call, from the heaps of the
 * ItemMgr and the pieces of the equipment manager. GetCateBagInfo makes and sorts the entries of
 * one category; GetSortShopBagInfo strings such lists together for a tab. Equipment has its own
 * source both for listing and for counting, so each of these branches on it.
 */
#include "game/model/goods/BagMgr.h"
#include "engine/base/whole.h"
#include "game/core/screens.h"
#include "game/core/tables/ObjectLT.h"
#include "game/model/city/BuildingLogic.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/model/goods/ItemCenter.h"
#include "game/model/goods/ItemMgr.h"
#include <tuple>

namespace
{
struct Tab {
    DetailTabs tab;
    std::vector<std::int64_t> categories;
};
const std::vector<Tab> &tabs()
{
    // A tab shows its categories in the order given here, and a category named here also passes
    // inBag.
    static const std::vector<Tab> all = {
        {Special_S, {ITEM, BUFF_ITEM, ACTIVITY_ITEM, ARM_MONEY, CARRIER_PIGEON, Red_Count}},
        {ResChest_S,
         {FOOD_PACKAGE, WOOD_PACKAGE, STONE_PACKAGE, ORE_PACKAGE, SLIVER_PACKAGE, GOLD_PACKAGE,
          CASINO_TOKEN_PACKAGE}},
        {SpeedUp_S, {SEEP_UP_ITEM, EXPEDITION_ITEM}},
        {Treasure_S, {ANOTHER_PACKAGE, ALLIANCE_GIFT_PACKAGE}},
    };
    return all;
}

bool inBag(std::int64_t category)
{
    for (std::int64_t other : {HERO_PIECE, MATERIAL, GEM, ARMY_PIECE, Dust_COUNT})
        if (category == other)
            return true;
    return std::any_of(tabs().begin(), tabs().end(), [&](const Tab &tab) {
        return std::find(tab.categories.begin(), tab.categories.end(), category) != tab.categories.end();
    });
}

// The thirty materials of a quality lie in their order, six to a grade.
int gradeOf(std::int64_t material)
{
    // Counts the last two digits by sixes: 13 gives 13 / 6 = 2, so grade 3; 29 gives 4, so grade
    // 5, and the cap keeps anything from 30 on there too.
    return int(std::min<std::int64_t>(material % 100 / 6, 4)) + 1;
}

std::vector<BagEntry> heapsOf(std::int64_t category)
{
    std::vector<BagEntry> entries;
    for (const ItemMgr::Item &item : itemMgr().GetItemsByCateID(category)) {
        BagEntry entry{item.objectid, item.count};
        if (category == MATERIAL) {
            entry.Grade = gradeOf(item.objectid.ObjectID);
            entry.Color = GetPropertyColor(item.objectid.ObjectID);
        } else if (category == GEM) {
            entry.LV = EquipGemLT::GetGemLV(item.objectid.ObjectID);
            // A gem id whose last digit is 0 has no level and isn't listed.
            if (entry.LV == 0)
                continue;
        }
        entries.push_back(entry);
    }
    return entries;
}

auto rank(const BagEntry &entry)
{
    // An empty colour ranks below any colour. Heaps that are neither materials nor gems all tie,
    // and the stable sort leaves them as the ItemMgr gave them.
    return std::tuple(entry.Grade, entry.Color, entry.LV);
}
}

std::vector<BagEntry> BagMgr::GetCateBagInfo(std::int64_t category) const
{
    std::vector<BagEntry> entries;
    if (category == EQUIPMENT)
        for (const auto &[id, piece] : equipCardMgr().equiplist())
            entries.push_back({.GoodID = id, .Count = 1, .LV = piece.lv});
    else if (inBag(category))
        entries = heapsOf(category);
    std::stable_sort(entries.begin(), entries.end(),
                     [](const BagEntry &a, const BagEntry &b) { return rank(a) > rank(b); });
    return entries;
}

std::vector<BagEntry> BagMgr::GetSortShopBagInfo(DetailTabs wanted) const
{
    std::vector<BagEntry> entries;
    for (const Tab &tab : tabs())
        if (tab.tab == wanted)
            for (std::int64_t category : tab.categories)
                for (const BagEntry &entry : GetCateBagInfo(category))
                    if (entry.Count > 0)
                        entries.push_back(entry);
    return entries;
}

double BagMgr::GetCountByOID(std::int64_t ObjectID) const
{
    if (ItemLibClassify::GetCateIDOID(ObjectID) == EQUIPMENT)
        return double(equipCardMgr().GetCount(ObjectID));
    return double(whole(itemMgr().GetItem(ObjectID).value_or(0)));
}

void BagMgr::UseGood(std::int64_t ObjectID, std::int64_t count)
{
    const auto results = ObjectLT::GetResult(ObjectID);
    // Only a thing with exactly one result can be held back by the capacity check; with none or
    // several it is sent unchecked.
    if (results.size() != 1 || !BuildingLogic::CheckResourceCapacity(results.front().key))
        itemCenter().UseItem(ObjectID, count);
}
