#pragma once
#include "game/screens/city/buildings/BuildingBaseController.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/TableViewController.h"

// The cemetery's page: the player's dead heroes, each with the time until it comes back by itself.
class CemeteryController : public BuildingBaseController
{
public:
    using BuildingBaseController::BuildingBaseController;

private:
    void loadView() override;

    Part<TableViewController> list{this, "list"};
    Part<EmptyListLayer> nothing{this, "nothing"};
};
