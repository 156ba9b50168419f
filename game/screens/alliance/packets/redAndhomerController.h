#pragma once
#include "game/screens/alliance/AlliancePage.h"
#include "game/ui/widgets/TabBar.h"
#include "game/ui/widgets/TabPages.h"

// The player's red packets and carrier pigeons, and the packets that the player has sent and taken from.
class redAndhomerController : public AlliancePage
{
private:
    void loadView() override;

    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<TabPages> panel_tab{this, "panel_tab"};
};
