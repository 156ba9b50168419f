/*
 * Compares each part of a cost with what the ItemMgr holds and adds up the gold for the missing
 * rest.
 */
#include "game/model/goods/GeneralLogic.h"
#include "game/model/goods/ItemMgr.h"
#include <cmath>

GeneralLogic::Payment GeneralLogic::CheckCond(const PairList &cost)
{
    Payment payment;
    for (const IdValue &part : cost) {
        const std::optional<double> owned = itemMgr().GetItem(part.id);
        // Rounding up lets 99.2 pay for 100.
        const double have = std::ceil(owned.value_or(0));
        payment.amounts[part.id] = {have, part.value};
        if (owned && have >= part.value)
            continue;
        payment.enough = false;
        // With 30 of 100 held, 70 are exchanged.
        payment.gold += ExchangeCoin({{part.id, part.value - have}}).gold;
    }
    return payment;
}
