#pragma once
#include "game/screens/forge/dust/DustResolveLayer.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TabBar.h"

// Dust: on one tab it becomes materials, on the other materials become dust.
class DustController : public SimpleControllerBase
{
    void loadView() override;
    void showTab(int tab);

    Ref<Node> production;
    Ref<DustResolveLayer> resolve; // from when it is first chosen
    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<Node> panel_tab{this, "panel_tab"};
};
