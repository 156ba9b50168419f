/*
 * Holds the odds and prices of the three ways to draw a hero. The odds are fixed but for the
 * event's share, and the prices come from the castle's level for silver or from a table for gold.
 */
#include "game/rules/heroes/HeroDraw.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/GlobalLT.h"
#include <cmath>

std::vector<DrawOdds> DrawOdds::of(BuyHeroType kind, double herosHour)
{
    using enum DrawPool;
    if (kind == BuyHeroType::coinType)
        return {{GreenShards, 0.7, 3}, {BlueShards, 0.18, 2}, {PurpleShards, 0.02}, {GreenHero, 0.1}};
    if (kind == BuyHeroType::goldType)
        return {{GreenShards, 0.2, 8}, {BlueShards, 0.37, 5}, {PurpleShards, 0.22, 3}, {RareShards, 0.03, 2},
                {BlueHero, 0.14},      {PurpleHero, 0.038},   {RareHero, 0.002}};
    // What the hero gains the fragments lose, so the rates still sum to 1: with herosHour 1 they
    // are 0.06 and 0.27.
    const double more = 0.03 * herosHour; // at the cost of the fragments that come most often
    return {{BlueShards, 0.25, 6}, {PurpleShards, 0.27, 4}, {EventShards, 0.3 - more, 4},
            {BlueHero, 0.08},      {PurpleHero, 0.07},      {EventHero, 0.03 + more}};
}

DrawPrice DrawPrice::of(BuyHeroType kind, int castleLv, double change)
{
    const auto today = [&](std::int64_t price) {
        return std::int64_t(std::ceil(double(price) * (1 + change)));
    };
    if (kind == BuyHeroType::coinType) {
        constexpr int Step = 500;
        // The price is cut down to a step of 500 before the event changes it. Castle level 10
        // gives 4200, cut to 4000, and with a change of -0.25 the draw costs 3000.
        return {SILVER, today((1500 + 30 * castleLv * (castleLv - 1)) / Step * Step)};
    }
    return {GOLD, today(GlobalLT::GetBuyheroOnceGold(int(kind)).value_or(0)),
            today(GlobalLT::GetBuyheroTensGold(int(kind)).value_or(0))};
}
