#include "localserver/goods/bill.h"
#include "game/core/constants/ErrDefine.h"
#include "game/rules/goods/CostRules.h"
#include "localserver/Player.h"

std::int64_t secondsOf(const Player &player, double work, int speed)
{
    return std::int64_t(std::ceil(work / (1 + player.bonus(speed))));
}

int charge(Player &player, const Bill &bill, ProductionMode way)
{
    if (way == PM_Resources)
        return player.pay(bill.cost) ? Err_None : Err_Resource;

    PairList missing, price;
    for (const auto &[resource, amount] : bill.listPrice)
        if (const auto owned = double(player.count(resource)); owned < amount)
            missing.push_back({resource, amount - owned});
    for (const auto &[resource, amount] : bill.cost)
        price.push_back({resource, std::min(amount, double(player.count(resource)))});
    const std::int64_t gold =
        CostRules::ExchangeCoin(missing).gold + CostRules::GetMinGlod(double(bill.seconds));
    price.push_back({GOLD, double(gold)});
    return player.pay(price) ? Err_None : Err_Gold;
}
