/*
 * Prices work that is to end at once, as gold for the listed goods the player lacks plus gold for
 * the whole wait.
 */
#include "game/rules/goods/Bill.h"
#include "game/rules/Realm.h"
#include "game/rules/goods/CostRules.h"
#include <cmath>

std::int64_t Bill::goldAtOnce(const Realm &realm) const
{
    PairList missing;
    for (const auto &[resource, amount] : listPrice)
        if (const auto owned = double(realm.count(resource)); owned < amount)
            missing.push_back({resource, amount - owned});
    return CostRules::ExchangeCoin(missing).gold + CostRules::GetMinGlod(double(seconds));
}

std::int64_t secondsOf(const Realm &realm, double work, int speed)
{
    // Work of 100 with a bonus of 0.25 takes 80 seconds; a started second counts as a whole one.
    return std::int64_t(std::ceil(work / (1 + realm.bonus(speed))));
}
