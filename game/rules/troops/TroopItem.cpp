/*
 * Counts a kind's troops by state, and multiplies the costs of a single troop at the item's level
 * by the number wanted.
 */
#include "game/rules/troops/TroopItem.h"
#include "engine/base/find.h"
#include "game/rules/troops/TroopLT.h"

namespace
{
PairList times(PairList cost, std::int64_t number)
{
    for (IdValue &part : cost)
        part.value *= double(number);
    return cost;
}
}

std::int64_t TroopItem::count(TroopState state) const
{
    return valueIn(stateCount, state);
}

TroopItem::Costs TroopItem::GetTroopCond(std::int64_t number) const
{
    // An unknown kind or level yields an empty row here, so its costs come out empty and its time
    // 0.
    const TroopLevel &one = TroopLT::GetBaseInfo(ObjectID, troopLevel);
    return {times(one.RecruitCond, number), times(one.CureCond, number), one.RecruitTime * double(number)};
}
