#pragma once
#include "game/screens/forge/SmithyPage.h"
#include "game/ui/widgets/TabBar.h"
#include "game/ui/widgets/TabPages.h"

// What the player collects, a tab each: the fragments of troops, the shards of heroes, and the equipment that
// suits the best hero. A tab is built when it is first chosen, and stays as it was left.
class DebrisManageControllers : public SmithyPage
{
    void loadView() override;

    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<TabPages> panel_tab{this, "panel_tab"};
};
