/*
 * Names the shop pages once, so that opening and registration use the same constants.
 */
#pragma once
#include "game/core/constants/objectCateID.h"
#include "game/ui/pages.h"

inline constexpr Page<> GoblinShopPage{"GoblinShopController"};
/* The type argument has to agree with the registration: a page with an objectCateID is added
   through pageAbout, one without through plainPage. */
inline constexpr Page<objectCateID> ExchangeShopPage{"ExchangeShopController"};
inline constexpr Page<objectCateID> RevengeShopPage{"RevengeShopController"};
inline constexpr Page<> RoulettePage{"RouletteController"};
inline constexpr Page<> VIPPage{"VIPController"};
inline constexpr Page<> BonusPage{"BonusController"};
inline constexpr Page<> FirstPayPage{"FirstPayLayer"};
inline constexpr Page<> GrowthPage{"GrowthController"};
inline constexpr Page<> RechargeGiveBackPage{"RechargeGiveBackLayer"};
