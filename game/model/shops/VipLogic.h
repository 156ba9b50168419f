#pragma once
#include "game/core/constants/shops.h"
#include <cstdint>
#include <memory>

class TimeInfo;

// What the player's VIP level allows.
struct VipLogic {
    // How long VIP is still active; nothing when it isn't.
    static std::shared_ptr<TimeInfo> GetActiveTime();
    static bool IsVipActive();
    // What VIP adds to a bonus right now.
    static double GetVipAddition(int bonus);

    // Buildings that need no more than these seconds are finished for nothing.
    static std::int64_t GetBuildingSpeedUpTime();
    // A right of the daily or of the alliance quests.
    static bool IsCanAutoCompleteTask(Vip_cate right);
};
