/*
 * Takes payment for a bill, in resources alone or in gold together with what the player has of
 * them.
 */
#include "localserver/goods/bill.h"
#include "game/core/constants/ErrDefine.h"
#include "localserver/Player.h"
#include <algorithm>

int charge(Player &player, const Bill &bill, ProductionMode way)
{
    if (way == PM_Resources)
        return player.pay(bill.cost) ? Err_None : Err_Resource;

    PairList price{{GOLD, double(bill.goldAtOnce(player))}};
    // Never asks for more than is there: with 200 of 500 wood, 200 is taken.
    for (const auto &[resource, amount] : bill.cost)
        price.push_back({resource, std::min(amount, double(player.count(resource)))});
    return player.pay(price) ? Err_None : Err_Gold;
}
