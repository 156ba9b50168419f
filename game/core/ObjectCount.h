#pragma once
#include "engine/base/whole.h"
#include "game/core/tables/TableCell.h"
#include <vector>

// So many of a thing: a prize, a price, the troops of a kind.
struct ObjectCount {
    std::int64_t id = 0, count = 0;

    ObjectCount() = default;
    ObjectCount(std::int64_t id, std::int64_t count) : id(id), count(count) {}
    ObjectCount(const IdValue &entry) : ObjectCount(entry.id, whole(entry.value)) {}
    // From a message.
    template <class Message>
    requires requires(const Message &m) { m.key() + m.value(); }
    explicit ObjectCount(const Message &message) : ObjectCount(message.key(), message.value()) {}
    bool operator==(const ObjectCount &) const = default;
};
using ObjectCounts = std::vector<ObjectCount>;

// From the list of a message or of a table.
template <class List>
ObjectCounts countsOf(const List &list)
{
    return {list.begin(), list.end()};
}

// 0 for what the list doesn't name.
inline std::int64_t countOf(const ObjectCounts &list, std::int64_t id)
{
    for (const ObjectCount &entry : list)
        if (entry.id == id)
            return entry.count;
    return 0;
}
