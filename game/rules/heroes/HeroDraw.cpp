#include "game/rules/heroes/HeroDraw.h"

#include <cmath>

#include "game/core/constants/objectCateID.h"
#include "game/core/tables/GlobalLT.h"

DrawPrice DrawPrice::of(BuyHeroType kind, int castleLv, double change)
{
    const auto today = [&](std::int64_t price) {
        return std::int64_t(std::ceil(double(price) * (1 + change)));
    };
    if (kind == BuyHeroType::coinType) {
        constexpr int Step = 500;
        return {SILVER, today((1500 + 30 * castleLv * (castleLv - 1)) / Step * Step)};
    }
    return {GOLD, today(GlobalLT::GetBuyheroOnceGold(int(kind)).value_or(0)),
            today(GlobalLT::GetBuyheroTensGold(int(kind)).value_or(0))};
}
