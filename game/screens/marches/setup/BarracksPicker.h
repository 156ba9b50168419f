#pragma once
#include "game/ui/WindowBase.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include <functional>

// Too few troops: the player chooses the building in which to train more.
class BarracksPicker : public WindowBase
{
public:
    // `leave` runs before the chosen camp's page opens.
    explicit BarracksPicker(const std::function<void()> &leave = nullptr);
};

// For a page on which nobody can march: where he gets troops. Wounded ones are there already.
EmptyListLayer::Contents helpWithoutTroops();
