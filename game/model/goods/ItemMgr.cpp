/*
 * Keeps the counts in one map from ObjectId to amount and answers questions about a single piece,
 * a kind or a category. Resources of the city and slaves never come from that map: GetItem passes
 * them on to cityStores. The map changes by single steps through AddItem, or a library at a time
 * through SetLibrary, which also returns the ids that a caller has to update.
 */
#include "game/model/goods/ItemMgr.h"
#include "engine/base/Log.h"
#include "engine/base/find.h"
#include "game/core/constants/items.h"
#include "game/core/tables/ItemLibClassify.h"

namespace
{
bool isCityResource(std::int64_t id)
{
    return isResource(id) || id == SLAVE_COUNT;
}

std::string named(ObjectId id)
{
    return std::to_string(id.ObjectID) + "/" + std::to_string(id.PrivateID);
}
}

std::optional<double> ItemMgr::GetItem(ObjectId id) const
{
    // Asked first, whatever the PrivateID, so these kinds give 0 and not nothing while cityStores
    // is unset.
    if (isCityResource(id.ObjectID))
        return cityStores ? cityStores(id.ObjectID) : 0;
    if (id.PrivateID) {
        const auto *item = findIn(items, id);
        return item ? std::optional<double>(*item) : std::nullopt;
    }
    // Stays empty until the first match, which keeps a kind that isn't held apart from a sum of 0.
    std::optional<double> sum;
    // Starts at the id with PrivateID 0 and relies on the map keeping the entries of one ObjectID
    // side by side.
    for (auto item = items.lower_bound(id); item != items.end() && item->first.ObjectID == id.ObjectID;
         ++item)
        sum = sum.value_or(0) + static_cast<double>(item->second);
    return sum;
}

std::vector<ItemMgr::Item> ItemMgr::GetItemsByCateID(std::int64_t category) const
{
    std::vector<Item> found;
    for (auto &[id, count] : items)
        if (ItemLibClassify::GetCateIDOID(id.ObjectID) == category)
            found.push_back({id, count});
    return found;
}

void ItemMgr::AddItem(ObjectId id, std::int64_t change)
{
    auto item = items.find(id);
    if (item == items.end()) {
        // A first gain is only taken for a kind whose category belongs to a library; anything else
        // is logged and dropped.
        if (change > 0 && ItemLibClassify::GetLibraryCID(ItemLibClassify::GetCateIDOID(id.ObjectID)))
            items[id] = change;
        else
            logLine("no object " + named(id) + " to change by " + std::to_string(change));
        return;
    }
    item->second += change;
    if (item->second == 0)
        items.erase(item);
}

std::vector<ObjectId> ItemMgr::SetLibrary(int library, const std::vector<Item> &held)
{
    // Entries with the same id are added up: 2 and 3 make 5.
    std::map<ObjectId, std::int64_t> now;
    for (const Item &item : held)
        now[item.objectid] += item.count;
    std::vector<ObjectId> changed;
    std::erase_if(items, [&](const auto &item) {
        const auto &[id, count] = item;
        const bool isGone = ItemLibClassify::GetLibraryOID(id.ObjectID) == library && !now.contains(id);
        if (isGone)
            changed.push_back(id);
        return isGone;
    });
    for (const auto &[id, count] : now)
        if (const auto [item, isNew] = items.try_emplace(id); isNew || item->second != count) {
            changed.push_back(id);
            item->second = count;
        }
    return changed;
}
