#pragma once
#include "game/screens/city/buildings/BuildingBaseController.h"

// The storehouse's page: how much it holds, and how much of that no robber gets.
class StoreHouseViewController : public BuildingBaseController
{
public:
    using BuildingBaseController::BuildingBaseController;

private:
    void loadView() override;
    void refreshView() override;

    Part<Label> lab_capsilver_title{this, "lab_capsilver_title"},
        lab_topsilver_title{this, "lab_topsilver_title"}, lab_capres_title{this, "lab_capres_title"},
        lab_topres_title{this, "lab_topres_title"};
};
