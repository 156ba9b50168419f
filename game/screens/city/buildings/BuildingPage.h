#pragma once
#include "game/screens/city/buildings/BuildingBaseController.h"

// The page of a building that has no more to do than to stand: it tells what each level brings.
class BuildingPage : public BuildingBaseController
{
public:
    using BuildingBaseController::BuildingBaseController;

private:
    void loadView() override;
};
