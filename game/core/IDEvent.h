#pragma once
#include "engine/base/Listeners.h"
#include <cstdint>
#include <functional>
#include <map>
#include <stdexcept>

std::int64_t categoryOfObject(std::int64_t ObjectID);

struct ObjectChange {
    std::int64_t ObjectID = 0;
    std::int64_t PrivateID = 0; // 0 for what can be stacked
};

// Lets a manager tell that one game object changed: to those who watch this very object, then to those who
// watch its whole category (a category id of objectCateID, or the object's own id when it has none).
template <class Change = ObjectChange>
class IDEvent
{
public:
    using Listener = std::function<void(const Change &)>;

    [[nodiscard]] Subscription addObjectIDEventListener(std::int64_t ObjectID, std::int64_t PrivateID,
                                                        Listener listener)
    {
        return listenersOf(ObjectID, PrivateID).add(std::move(listener));
    }
    [[nodiscard]] Subscription addCateIDEventListener(std::int64_t category, Listener listener)
    {
        return categories[category].add(std::move(listener));
    }
    // For a page or widget: it listens until its clean-up.
    template <class Node>
    void addObjectIDEventListener(Node *node, std::int64_t ObjectID, std::int64_t PrivateID,
                                  Listener listener)
    {
        node->keep(listenersOf(ObjectID, PrivateID).add(heldBy(node, std::move(listener))));
    }
    template <class Node>
    void addCateIDEventListener(Node *node, std::int64_t category, Listener listener)
    {
        node->keep(categories[category].add(heldBy(node, std::move(listener))));
    }
    void dispatchObjectIDEvent(const Change &change) const
    {
        tell(objects, std::pair{change.ObjectID, change.PrivateID}, change);
        tell(categories, categoryOfObject(change.ObjectID), change);
    }

private:
    Listeners<Change> &listenersOf(std::int64_t ObjectID, std::int64_t PrivateID)
    {
        if (ObjectID == 0)
            throw std::invalid_argument("IDEvent:addOIDEventListener() - invalid objectid");
        return objects[{ObjectID, PrivateID}];
    }
    template <class Map>
    static void tell(const Map &map, const typename Map::key_type &key, const Change &change)
    {
        if (const auto found = map.find(key); found != map.end())
            found->second.tell(change);
    }

    std::map<std::pair<std::int64_t, std::int64_t>, Listeners<Change>> objects;
    std::map<std::int64_t, Listeners<Change>> categories;
};
