#pragma once
#include <cstdint>
#include <vector>

// So many of a thing, as mails and reports list it.
struct MailPair {
    std::int64_t key = 0, value = 0;
    bool operator==(const MailPair &) const = default;
};
using MailPairs = std::vector<MailPair>;

// From a list of a message.
template <class List>
MailPairs mailPairs(const List &list)
{
    MailPairs pairs;
    for (const auto &pair : list)
        pairs.push_back({pair.key(), pair.value()});
    return pairs;
}
