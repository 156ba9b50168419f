#pragma once
#include "game/core/ModuleMgr.h"
#include "game/core/ObjectId.h"
#include <functional>
#include <map>
#include <optional>
#include <vector>

// How much the player has of everything that no other manager keeps: currencies, items, materials, levels.
class ItemMgr : public Manager
{
public:
    void Refresh() override { items.clear(); }

    // Nothing when the player has never had it. Without a PrivateID it is the sum of all of the kind; the six
    // resources of the city come from the current city.
    std::optional<double> GetItem(ObjectId) const;
    struct Item {
        ObjectId objectid;
        std::int64_t count = 0;
    };
    std::vector<Item> GetItemsByCateID(std::int64_t category) const;
    const std::map<ObjectId, std::int64_t> &all() const { return items; }

    // The city's own count of its resources and slaves.
    std::function<double(std::int64_t resource)> cityStores;

    // By how much it changed. What reaches 0 is gone; what isn't held can only be gained.
    void AddItem(ObjectId, std::int64_t change);
    // All that one library of the store holds, in place of what was known of it. Gives back what has changed.
    std::vector<ObjectId> SetLibrary(int library, const std::vector<Item> &);

private:
    std::map<ObjectId, std::int64_t> items;
};

inline constexpr auto &itemMgr = sharedMgr<ItemMgr>;
