/*
 * Starts at one item and multiplies by 5 for each slot above BaseHelpSlot, up to MaxHelpSlot.
 */
#include "game/rules/alliance/AllianceRules.h"
#include "game/core/constants/map.h"
#include <algorithm>

std::int64_t AllianceRules::GetOpenHelpSlotItemCount(int curCount)
{
    std::int64_t items = 1;
    for (int slots = BaseHelpSlot; slots < std::min(curCount, MaxHelpSlot); ++slots)
        items *= 5;
    return items;
}
