#pragma once
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TabBar.h"
#include <array>

// The player's red packets and carrier pigeons, and the packets that the player has sent and taken from.
class redAndhomerController : public SimpleControllerBase
{
private:
    void loadView() override;
    void showTab(int tab);

    std::array<Ref<Node>, 3> layers;
    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<Node> panel_tab{this, "panel_tab"};
};
