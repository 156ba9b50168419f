/*
 * Keys by which the throne's pages are named without including their classes.
 */
#pragma once
#include "game/ui/pages.h"

inline constexpr Page<PlayerNo> TitleListPage{"TitleListController"};
inline constexpr Page<> ThroneRankAwardListPage{"ThroneRankAwardListLayer"};
