#pragma once
#include "game/ui/pages.h"

inline constexpr Page<> ChestsPage{"ChestsViewController"};
