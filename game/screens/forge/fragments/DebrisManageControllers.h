#pragma once
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TabBar.h"
#include <array>

// What the player collects, a tab each: the fragments of troops, the shards of heroes, and the equipment that
// suits the best hero. A tab is built when it is first chosen, and stays as it was left.
class DebrisManageControllers : public SimpleControllerBase
{
    void loadView() override;
    void twoBtnListener(int tab);

    std::array<Ref<Node>, 3> layers;
    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<Node> panel_tab{this, "panel_tab"};
};
