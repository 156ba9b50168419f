/*
 * Unlocks kinds of troops and raises their levels, where level 0 means locked. Kinds that need
 * fragments are unlocked by an order that pays for them, the others by research. Both ways end in
 * setTroopLevel, which also tells the phone.
 */
#include "game/core/constants/ErrDefine.h"
#include "game/rules/troops/TroopLT.h"
#include "localserver/Handlers.h"
#include "localserver/troops/garrison.h"
#include <algorithm>

namespace
{
int strengthen(Player &player, const tutorial::TroopPB &order)
{
    const std::int64_t troop = order.troopid().objectid();
    const int level = troopLevel(player, troop);
    if (!level)
        return Err_Train_Cond;
    if (level >= TroopLT::GetTroopTopLv(troop))
        return Err_MaxLv;
    // Paying is the last check, since it takes the price: that of the level to be reached, not of
    // the present one.
    if (!player.pay(TroopLT::GetBaseInfo(troop, level + 1).Cond))
        return Err_Up_Not_Enough;
    setTroopLevel(player, troop, level + 1);
    // Troops he already has grow stronger too: 200 of them going from a power of 5 to 6 add 200.
    // The wounded add theirs when they are healed, by the level of that time.
    player.changePower(readyTroops(player)[troop] *
                       (TroopLT::GetPower(troop, level + 1) - TroopLT::GetPower(troop, level)));
    player.did({.kind = Deed::Strengthened, .subject = troop, .level = level + 1});
    return Err_None;
}

int unlock(Player &player, const tutorial::TroopPB &order)
{
    const std::int64_t troop = order.troopid().objectid();
    if (!TroopLT::isTroop(troop) || !TroopLT::needsFragments(troop) ||
        std::ranges::count(TroopLT::GetNotOpenTroopID(), troop))
        return Err_Train_Cond;
    if (troopLevel(player, troop))
        return Err_Aready_Done;
    if (!player.pay(TroopLT::GetBaseInfo(troop).Cond))
        return Err_Not_Enough_Debris;
    setTroopLevel(player, troop, 1);
    return Err_None;
}
}

// Runs after every research and passes over what is unlocked, or a raised kind would fall back to
// level 1. For these kinds, the condition's fragment names what must be researched and fragments
// the level it needs.
void unlockResearchedTroops(Player &player)
{
    for (const std::int64_t troop : TroopLT::TroopIDList()) {
        const TroopCond research = TroopLT::GetTroopCond(troop);
        if (!troopLevel(player, troop) && !TroopLT::needsFragments(troop) &&
            player.level(research.fragment) >= research.fragments)
            setTroopLevel(player, troop, 1);
    }
}

void strengtheningRules(Handlers &on)
{
    on.deed(Deed::Researched, unlockResearchedTroops);
    on.order(CMD_TROOP_MODULE, CTS_UPGRADE_TROOP, strengthen);
    on.order(CMD_TROOP_MODULE, CTS_UNLOCK_TROOP, unlock);
}
