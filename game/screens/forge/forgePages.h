/*
 * Keys for opening the smithy's pages that take no argument.
 */
#pragma once
#include "game/ui/pages.h"

inline constexpr Page<> CraftPage{"CraftController"};
inline constexpr Page<> DustPage{"DustController"};
inline constexpr Page<> DebrisManagePage{"DebrisManageControllers"};
