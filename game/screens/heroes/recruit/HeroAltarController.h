#pragma once
#include "game/screens/city/buildings/BuildingBaseController.h"
#include "game/ui/widgets/TabBar.h"
#include "game/ui/widgets/TabPages.h"

// The altar's page: heroes are drawn here, and a second tab tells what the altar does for them.
class HeroAltarController : public BuildingBaseController
{
public:
    using BuildingBaseController::BuildingBaseController;

private:
    void loadView() override;

    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<TabPages> panel_tab{this, "panel_tab"};
};
