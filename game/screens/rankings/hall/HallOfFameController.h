#pragma once
#include "game/screens/rankings/hall/HallPage.h"
#include "game/ui/widgets/TabPages.h"

// The hall of fame in three tabs: its three best, the targets that lead there, and what a place in it brings.
class HallOfFameController : public HallPage
{
private:
    enum Tab { Hall = 1, Honors, Privileges };

    void loadView() override;
    void viewDidDisappear() override;
    void showTab(int tab);

    Part<TabPages> panel_tab{this, "panel_tab"};
};
