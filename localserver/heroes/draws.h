#pragma once
#include <cstdint>

class World;

// The event of the VIP draw. There is always one: each week has another hero.
struct VipDrawEvent {
    int id = 0; // begins with 9
    std::int64_t hero = 0, remaining = 0;
    int needVipLv = 0;
};
VipDrawEvent vipDrawEvent(const World &);
