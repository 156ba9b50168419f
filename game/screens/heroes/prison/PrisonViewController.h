#pragma once
#include "game/screens/city/buildings/BuildingBaseController.h"
#include "game/ui/widgets/TableViewController.h"

// The prison's page: the city's slaves, the heroes that it holds, and the player's heroes that others hold.
class PrisonViewController : public BuildingBaseController
{
public:
    using BuildingBaseController::BuildingBaseController;

private:
    void loadView() override;
    void showSlaves();
    TableViewController::Rows GetAllResourceCell();

    Ref<Node> content;
    Ref<TableViewController> list;
};
