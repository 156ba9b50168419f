#pragma once
#include <cstdint>

#include "game/core/constants/shops.h"
#include "game/core/tables/TableCell.h"

// What each VIP level needs and brings.
struct VIPLT {
    static int GetMaxLv();
    // Points from this level to the next; 0 on the highest.
    static std::int64_t GetEXP(int lv);
    static const PairList &GetReward(int lv);
    // Bonuses while VIP is active.
    static const PairList &GetBenefits(int lv);
    // How much of a right a level has, from level 0 on.
    static std::int64_t GetVIPCount(Vip_cate right, int lv);
};
