#pragma once
#include "game/building/BuildingBaseController.h"
#include "game/widgets/MenuCell.h"

// The institute's page: the four trees, and what is researched now.
class AcademyViewController : public BuildingBaseController
{
public:
    using BuildingBaseController::BuildingBaseController;

private:
    void loadView() override;
    void updateAcademyData();

    Ref<MenuScrollView> trees;
};
