/*
 * Turns a slot's counters and flags into the states of its chest and its lock, and prices the
 * shortcuts.
 */
#include "game/rules/chests/DropChest.h"
#include "game/core/tables/GlobalLT.h"
#include <cmath>

DorpChestsState DropChest::state() const
{
    if (chestID == 0)
        return DorpChestsState::empty;
    if (!isActivate)
        return DorpChestsState::not_open;
    return countdown > 0 ? DorpChestsState::opening : DorpChestsState::can_open;
}

std::optional<ChestsLockType> DropChest::lockState() const
{
    // The same counter means a waiting chest's time in a locked slot, but the rent in an unlocked
    // one, where a negative value is permanent.
    if (!isUnlock)
        return slotCountDown > 0 ? ChestsLockType::STAGING : ChestsLockType::LOCK;
    if (slotCountDown < 0)
        return {};
    return slotCountDown > 0 ? ChestsLockType::OPEN : ChestsLockType::TIMEOUT;
}

std::int64_t DropChest::instantPrice() const
{
    // Parts of a minute count, and only the product is rounded down: 90 seconds at 3 gold and
    // grade factor 1 cost 4.
    const double minutes = double(countdown) / 60;
    return std::int64_t(std::floor(minutes * GlobalLT::GetWaitConsumeGold(qualityOf(chestID)) *
                                   GlobalLT::GetGrade(gradeOf(chestID))));
}

std::int64_t DropChest::slotPrice(int slot)
{
    constexpr std::int64_t Otherwise = 200;
    return GlobalLT::GetChestOpenGold(slot).value_or(Otherwise);
}
