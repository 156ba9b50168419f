#pragma once
#include "game/screens/city/buildings/BuildingBaseController.h"
#include "game/ui/widgets/MenuCell.h"

// The institute's page: the four trees, and what is researched now.
class AcademyViewController : public BuildingBaseController
{
public:
    explicit AcademyViewController(ObjectId academy) : BuildingBaseController(academy, "study.csb") {}

private:
    void loadView() override;
    void updateAcademyData();

    Ref<MenuScrollView> trees;
    Ref<TimeLBSpeedUpAndCancelView> bar; // while something is researched
};
