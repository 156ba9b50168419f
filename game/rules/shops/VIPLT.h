#pragma once
#include "game/core/constants/events.h"
#include "game/core/constants/shops.h"
#include "game/core/tables/TableCell.h"
#include <cstdint>

// What each VIP level needs and brings.
struct VIPLT {
    static int GetMaxLv();
    // Points from this level to the next; 0 on the highest.
    static std::int64_t GetEXP(int lv);
    // How many of an item do anything for a VIP of this level with so many points: points end with the
    // highest level, and of other things there is no end.
    static std::int64_t GetUseful(std::int64_t item, int lv, std::int64_t points);
    static const PairList &GetReward(int lv);
    // Bonuses while VIP is active.
    static const PairList &GetBenefits(int lv);
    // How much of a right a level has, from level 0 on.
    static std::int64_t GetVIPCount(Vip_cate right, int lv);
    // The level may draw the heroes of the VIP's own recruitment.
    static bool GetVipRecruit(int lv);

    // What a day of a series of logins brings, from day 1 on; nothing for one that it hasn't.
    static PairList GetVIPReward(int day, DailyLoginCate);
    static int GetVIPLoginMaxDay(DailyLoginCate);
};
