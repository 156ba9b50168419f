/*
 * Answers a constant 0 seconds, whatever the player's VIP level.
 */
#include "game/vip/VipLogic.h"

std::int64_t VipLogic::GetBuildingSpeedUpTime()
{
    return 0;
}
