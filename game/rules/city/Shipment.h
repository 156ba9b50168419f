#pragma once
#include "game/core/constants/objectCateID.h"
#include <array>
#include <cstdint>

class Realm;

// The resources that a player loads for an ally. The market takes its tax on the way, and lets only so much
// arrive.
class Shipment
{
public:
    static constexpr std::array<std::int64_t, 5> Resources{STONE, WOOD, ORE, FOOD, SILVER};

    struct Terms {
        double tax = 0;
        std::int64_t maxHelpCount = 0; // what may arrive

        // What may leave the city, all resources together.
        std::int64_t limit() const;
        std::int64_t taxOn(std::int64_t count) const;
    };
    // Of a player's market, as it is now.
    static Terms termsOf(const Realm &);

    using Amounts = std::array<std::int64_t, Resources.size()>;
    // What no longer fits or is no longer there is unloaded.
    void update(const Terms &, const Amounts &owned);
    // As much of that share of the resource's most as there is room for.
    void choose(std::size_t resource, int percent);

    const Terms &terms() const { return now; }
    std::int64_t most(std::size_t resource) const;
    std::int64_t chosen(std::size_t resource) const { return amounts[resource]; }
    int percent(std::size_t resource) const;
    std::int64_t total() const;
    bool isFull() const { return total() >= now.limit(); }

private:
    void load(std::size_t resource, std::int64_t wanted);

    Terms now;
    Amounts stock{}, amounts{};
};
