#pragma once
#include <cstdint>
#include <vector>

// An object and how many of it: a prize or a price.
struct RewardPair {
    std::int64_t key = 0, value = 0;
    bool operator==(const RewardPair &) const = default;
};
using RewardPairs = std::vector<RewardPair>;

// From the pairs of a message.
template <class Pair>
RewardPair rewardPairOf(const Pair &sent)
{
    return {sent.key(), sent.value()};
}
template <class Pairs>
RewardPairs rewardPairsOf(const Pairs &sent)
{
    RewardPairs pairs;
    for (const auto &pair : sent)
        pairs.push_back(rewardPairOf(pair));
    return pairs;
}
