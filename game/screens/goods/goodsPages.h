/*
 * Page handles for two goods pages; ResourceGetPage carries an objectCateID.
 */
#pragma once
#include "game/core/constants/objectCateID.h"
#include "game/ui/pages.h"

inline constexpr Page<objectCateID> ResourceGetPage{"ResourceGetController"};
inline constexpr Page<> ShopBagPage{"ShopBagviewController"};
