/*
 * Names the march pages, none with an argument, so that callers needn't include their controllers.
 */
#pragma once
#include "game/ui/pages.h"

inline constexpr Page<> FindMonsterPage{"FindMonsterController"};
inline constexpr Page<> ArmyListPage{"ArmyListController"};
inline constexpr Page<> CollectPage{"CollectViewController"};
inline constexpr Page<> RobberyPage{"RobberyController"};
