/*
 * Keys under which playerScreens() registers the four pages; two of them take a player.
 */
#pragma once
#include "game/ui/pages.h"

inline constexpr Page<PlayerNo> PlayerInfoPage{"PlayerInfoController"};
inline constexpr Page<PlayerNo> PlayerReviewPage{"PlayerReviewController"};
inline constexpr Page<> ExteriorPage{"ExteriorController"};
inline constexpr Page<> GainPage{"GainViewController"};
