#pragma once
#include "game/screens/city/buildings/BuildingBaseController.h"
#include "game/ui/widgets/TableViewController.h"

// The page of a farm, logging field, quarry, ore mine or villa: what it makes, what waits in it and what the
// city holds. A farm also tells what the troops eat.
class ResourceHomeViewController : public BuildingBaseController
{
public:
    using BuildingBaseController::BuildingBaseController;

private:
    void loadView() override;
    void refreshView() override;
    TableViewController::Rows GetAllResourceCell() const;

    Ref<TableViewController> list;
};
