#pragma once
#include "game/screens/heroes/list/HeroListLayer.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TabBar.h"
#include "game/ui/widgets/TabPages.h"

// All that the player has of heroes, in three tabs: the heroes, the shards, and those who may be given up. A
// tab is made when it is first chosen, and stays as the player left it.
class HeroListController : public SimpleControllerBase
{
public:
    enum Tab { Heroes = 1, Shards, Resolve };

    HeroListController();

private:
    void loadView() override;
    void threeBtnListener(int tab);
    Ref<Node> makeTab(int tab, Size room);

    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<TabPages> panel_tab{this, "panel_tab"};
    Ref<HeroListLayer> heroes;
};
