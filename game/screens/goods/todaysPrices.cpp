/*
 * Prices a sample of 10000 gold once a second and calls back when the result differs from that of
 * the second before.
 */
#include "game/screens/goods/todaysPrices.h"
#include "engine/tree/Node.h"
#include "game/model/shops/ShopLT.h"

void whenPricesChange(Node &page, std::function<void()> changed)
{
    constexpr double Sample = 10000; // gold
    page.every(1, [changed = std::move(changed), before = ShopLT::todaysPrice(Sample)]() mutable {
        const double now = ShopLT::todaysPrice(Sample);
        if (std::exchange(before, now) != now)
            changed();
    });
}
