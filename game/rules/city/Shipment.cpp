/*
 * Works out how much of each resource goes into a shipment. The market's level and the realm's tax
 * relief set a limit on the total, and the stock limits each resource by itself. New terms and the
 * player's choices pass through the same loading step, so nothing can be chosen until update has
 * brought terms and stock.
 */
#include "game/rules/city/Shipment.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/rules/Realm.h"
#include "game/rules/city/BuildLT.h"
#include <algorithm>
#include <cmath>
#include <numeric>

namespace
{
// 7 % of 100 are 7, though the product is a hair more.
std::int64_t roundUp(double amount)
{
    return std::int64_t(std::ceil(amount - 1e-7));
}
}

std::int64_t Shipment::Terms::limit() const
{
    // With 930 allowed to arrive and a tax of 0.07, 1000 may leave, of which taxOn takes 70. The
    // clamp in termsOf keeps the divisor above 0.
    return roundUp(double(maxHelpCount) / (1 - tax));
}

std::int64_t Shipment::Terms::taxOn(std::int64_t count) const
{
    return roundUp(double(count) * tax);
}

Shipment::Terms Shipment::termsOf(const Realm &realm)
{
    constexpr auto Market = Build_Cate::Build_Market;
    const int level = int(realm.level(Market));
    const double tax =
        BuildLT::GetTax(Market, level).value_or(0) - realm.bonus(PropertyAdditionID::RateLower);
    return {std::clamp(tax, 0.0, 0.99), BuildLT::GetHelpCapacity(Market, level).value_or(0)};
}

void Shipment::update(const Terms &terms, const Amounts &owned)
{
    now = terms;
    stock = owned;
    // Emptied first and loaded again in order, so under a smaller limit the earlier resources keep
    // their amounts and the later ones give way.
    const Amounts before = std::exchange(amounts, {});
    for (std::size_t resource = 0; resource < before.size(); ++resource)
        load(resource, before[resource]);
}

void Shipment::choose(std::size_t resource, int share)
{
    // Rounds up: 1 percent of 50 loads 1, not 0.
    load(resource, (most(resource) * share + 99) / 100);
}

void Shipment::load(std::size_t resource, std::int64_t wanted)
{
    const std::int64_t room = now.limit() - (total() - amounts[resource]);
    amounts[resource] = std::max<std::int64_t>(0, std::min({wanted, room, most(resource)}));
}

std::int64_t Shipment::most(std::size_t resource) const
{
    return std::min(stock[resource], now.limit());
}

int Shipment::percent(std::size_t resource) const
{
    return most(resource) > 0 ? int(amounts[resource] * 100 / most(resource)) : 0;
}

std::int64_t Shipment::total() const
{
    return std::accumulate(amounts.begin(), amounts.end(), std::int64_t{0});
}
