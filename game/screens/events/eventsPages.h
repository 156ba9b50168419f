/*
 * Names the event pages for navigation; ActivityRankPage is the one that takes an argument, a
 * Ranking.
 */
#pragma once
#include "game/screens/rankings/rankingsPages.h"
#include "game/ui/pages.h"

inline constexpr Page<> ActivityPage{"ActivityViewController"};
inline constexpr Page<Ranking> ActivityRankPage{"ActivityRankLayer"};
inline constexpr Page<> NewPlayerActivityPage{"NewPlayerActivityViewController"};
inline constexpr Page<> WheelPage{"WheelController"};
