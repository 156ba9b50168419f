#pragma once
#include "game/screens/city/buildings/BuildingBaseController.h"

// The page of the barracks, the stable, the shooting range and the siege workshop.
class BarrackViewController : public BuildingBaseController
{
public:
    using BuildingBaseController::BuildingBaseController;

private:
    void loadView() override;
};
