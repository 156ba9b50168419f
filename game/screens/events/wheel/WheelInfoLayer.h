#pragma once
#include "game/ui/WindowBase.h"

// All reels with all their prizes, the most valuable first.
class WheelInfoLayer : public WindowBase
{
public:
    WheelInfoLayer();
};
