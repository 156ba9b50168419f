#pragma once
#include "game/screens/forge/SmithyPage.h"
#include "game/ui/widgets/TabBar.h"
#include "game/ui/widgets/TabPages.h"

// Dust: on one tab it becomes materials, on the other materials become dust.
class DustController : public SmithyPage
{
    void loadView() override;
    void showTab(int tab);

    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<TabPages> panel_tab{this, "panel_tab"};
};
