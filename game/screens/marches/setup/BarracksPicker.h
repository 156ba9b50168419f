#pragma once
#include "game/ui/WindowBase.h"

// Too few troops: the player chooses the building in which to train more.
class BarracksPicker : public WindowBase
{
public:
    BarracksPicker();
};
