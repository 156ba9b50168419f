#pragma once
#include "game/screens/city/buildings/BuildingBaseController.h"
#include "game/ui/widgets/CommonBottomLayer.h"

// The altar's page: what an execution gives the troops, and how long the last one still does.
class BuildingHieronController : public BuildingBaseController
{
public:
    using BuildingBaseController::BuildingBaseController;

private:
    void loadView() override;
    void refreshView() override;
    void updateTime();

    Part<Node> panel_state_true{this, "panel_state_true"}, lab_state_false{this, "lab_state_false"};
    Part<Label> lab_time{this, "lab_time"};
    Part<CommonBottomLayer> bottom{this, "bottom"};
};
