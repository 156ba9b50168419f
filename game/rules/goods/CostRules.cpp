/*
 * Turns goods and waits into gold, and splits, merges and changes cost lists. Both gold questions
 * rest on one Prices object, which reads the price table and then prices the speed-ups by it. A
 * wait is paid with as many of the longest speed-up as fit into it, and shortWait finds the price
 * of the rest.
 */
#include "game/rules/goods/CostRules.h"
#include "engine/base/find.h"
#include "game/core/constants/items.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/ObjectLT.h"
#include "game/core/tables/TableReader.h"
#include "game/core/text/NumberText.h"
#include <algorithm>
#include <cmath>
#include <map>

namespace
{
struct ReplaceRow {
    std::int64_t Index = 0, Count = 1, Replace = 0;

    void read(TableReader &cell) { cell("Index", Index).once().positive("Count", Count)("Replace", Replace); }
};

struct SpeedUp {
    double seconds;
    std::int64_t gold;
};

struct Prices {
    std::map<std::int64_t, ReplaceRow> goods = readTable("L_ReplaceCond", &ReplaceRow::Index);
    std::vector<SpeedUp> speedUps; // shortest first

    // The goods are read before this body runs, so gold can already price the speed-ups here.
    // Those without a length or a price are left out. GetMinGlod takes the last one as the longest
    // and shortWait searches by length, so the list must be sorted and not empty.
    Prices()
    {
        for (auto [item, seconds] : ObjectLT::GetSpeedUps())
            if (std::int64_t price = gold(item, 1).value_or(0); seconds > 0 && price > 0)
                speedUps.push_back({static_cast<double>(seconds), price});
        if (speedUps.empty())
            throw TableError(
                "L_ReplaceCond.csv: no speed-up has a price, so that gold couldn't end any wait");
        std::sort(speedUps.begin(), speedUps.end(), [](auto &a, auto &b) { return a.seconds < b.seconds; });
    }
    std::optional<std::int64_t> gold(std::int64_t id, double amount) const
    {
        const auto *row = findIn(goods, id);
        if (!row)
            return {};
        // Gold buys whole lots of Count: with Count 100 and Replace 3, an amount of 250 takes 3
        // lots and costs 9.
        return static_cast<std::int64_t>(std::ceil(amount / static_cast<double>(row->Count))) * row->Replace;
    }

    // For less than the longest speed-up: one that is longer than the wait, or the next shorter one and more
    // for the rest, whichever is cheaper.
    std::int64_t shortWait(double seconds) const
    {
        if (seconds <= 0)
            return 0;
        // The wait must be below the longest speed-up, or nothing would be found here. With 60
        // seconds for 5 gold and 300 for 20, a wait of 90 costs the lesser of 20 and 5 + 5, so 10.
        auto longer = std::lower_bound(speedUps.begin(), speedUps.end(), seconds,
                                       [](const SpeedUp &item, double wait) { return item.seconds < wait; });
        if (longer == speedUps.begin() || longer->seconds == seconds)
            return longer->gold;
        const SpeedUp &shorter = *std::prev(longer);
        return std::min(longer->gold, shorter.gold + shortWait(seconds - shorter.seconds));
    }
};
const Lookup<Prices> prices;
}

CostRules::Price CostRules::ExchangeCoin(const PairList &goods)
{
    Price price;
    for (const IdValue &part : goods) {
        const std::optional<std::int64_t> gold = prices->gold(part.id, part.value);
        // One part without a price makes known false for good, while gold still sums up the other
        // parts.
        price.known = price.known && gold;
        price.gold += gold.value_or(0);
    }
    return price;
}

std::int64_t CostRules::GetMinGlod(double seconds)
{
    if (seconds <= 0)
        return 0;
    const SpeedUp &longest = prices->speedUps.back();
    const double whole = std::floor(seconds / longest.seconds);
    // With the same two speed-ups, 690 seconds take two long ones for 40 and leave 90 seconds for
    // 10, together 50.
    return static_cast<std::int64_t>(whole) * longest.gold +
           prices->shortWait(seconds - whole * longest.seconds);
}

CostRules::Parts CostRules::SeparateCond(const PairList &cost, const std::vector<IdRange> &ranges)
{
    Parts parts;
    for (const IdValue &part : cost) {
        const bool condition = std::any_of(ranges.begin(), ranges.end(),
                                           [&](const IdRange &range) { return range.holds(part.id); });
        (condition ? parts.conditions : parts.goods).push_back(part);
    }
    return parts;
}

PairList CostRules::MergeCond(PairList cost, const PairList &other)
{
    // Works on a copy of cost, whose order stays; ids new to it follow at the end.
    for (const IdValue &part : other) {
        if (IdValue *same = findBy(cost, part.id, &IdValue::id))
            same->value += part.value;
        else
            cost.push_back(part);
    }
    return cost;
}

PairList CostRules::changed(PairList cost, double change)
{
    // Rounding only decides whether anything changes; the change itself is applied unrounded. With
    // -0.2, a resource amount of 999 becomes 799, and parts that are no resource keep theirs.
    if (roundTo(change, 2) != 0)
        for (IdValue &part : cost)
            if (std::ranges::count(ResTypeID, part.id))
                part.value = std::floor(part.value * (1 + change));
    return cost;
}
