#pragma once
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/TableViewController.h"

// All of the player's armies that are outside the city.
class ArmyListController : public SimpleControllerBase
{
public:
    // For other pages with such a list.
    static TableViewController::Rows GetAllResourceCell();

private:
    void loadView() override;

    Part<TableViewController> list{this, "list"};
    Part<EmptyListLayer> nothing{this, "nothing"};
};
