#pragma once
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TabBar.h"
#include "game/ui/widgets/TabPages.h"

// All that the player has of heroes, in three tabs: the heroes, the shards, and those who may be given up. A
// tab is made when it is first chosen, and stays as the player left it.
class HeroListController : public SimpleControllerBase
{
private:
    enum Tab { Heroes = 1, Shards };

    void loadView() override;

    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<TabPages> panel_tab{this, "panel_tab"};
};
