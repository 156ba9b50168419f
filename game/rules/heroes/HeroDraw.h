#pragma once
#include "game/core/ObjectCount.h"
#include "game/core/constants/heroes.h"
#include "game/rules/heroes/heroRules.h"
#include <cstdint>
#include <vector>

// What the player draws.
struct HeroDraw {
    BuyHeroType LType = BuyHeroType::coinType;
    DrawCount TType = DrawCount::One;
    bool isFree = false;
};

// What a draw takes its prize from.
enum class DrawPool {
    GreenShards = 1,
    BlueShards,
    PurpleShards,
    GreenHero,
    BlueHero,
    PurpleHero,
    RareShards,
    RareHero,
    EventShards,
    EventHero
};
struct DrawOdds {
    DrawPool pool;
    double rate;
    int most = 1; // of a thing

    // By which the server draws, and which the player may read. On some days the event's hero comes more
    // often, by this share.
    static std::vector<DrawOdds> of(BuyHeroType, double herosHour);
};

struct DrawPrice {
    std::int64_t key = 0;             // silver or gold
    std::int64_t value = 0, tens = 0; // of one draw and of ten; silver buys only one

    // With a castle of this level, while an event adds this share.
    static DrawPrice of(BuyHeroType, int castleLv, double change);
    std::int64_t forDraws(DrawCount count) const { return count == DrawCount::Ten ? tens : value; }
};

// In place of the seconds until a draw is free: none is left.
inline constexpr std::int64_t NoFreeDraw = -1;
