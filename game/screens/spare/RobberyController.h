#pragma once
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/TabBar.h"

// The frame for caravans that are sent and that are robbed, a tab each. The kingdom has none yet.
class RobberyController : public SimpleControllerBase
{
private:
    void loadView() override;

    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<EmptyListLayer> transportLayer{this, "nothing"};
};
