/*
 * Turns the troop lists of messages into counts by kind, and back.
 */
#include "localserver/troops/orders.h"
#include "localserver/Player.h"
#include "localserver/troops/troops.h"

TroopCounts troopsNamed(const Player &player, const TroopListPB &list)
{
    TroopCounts troops;
    // One bad entry voids the list: emplace fails on a kind already there, so 5 and 3 of the same
    // kind give nothing, not 8.
    for (const auto &entry : list)
        if (entry.value() < 1 || !troopLevel(player, entry.key()) ||
            !troops.emplace(entry.key(), entry.value()).second)
            return {};
    return troops;
}

void writeTroops(TroopListPB &list, const TroopCounts &troops)
{
    for (const auto &[troop, count] : troops) {
        auto &entry = *list.Add();
        entry.set_key(troop);
        entry.set_value(count);
    }
}
