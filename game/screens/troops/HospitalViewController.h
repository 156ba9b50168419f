#pragma once
#include "game/screens/city/buildings/BuildingBaseController.h"

// The page of a hospital. The wounded are the same in all of them.
class HospitalViewController : public BuildingBaseController
{
public:
    using BuildingBaseController::BuildingBaseController;

private:
    void loadView() override;
};
