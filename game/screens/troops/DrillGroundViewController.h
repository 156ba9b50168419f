#pragma once
#include "engine/text/Label.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/TabBar.h"
#include "game/ui/widgets/TableViewController.h"

// The player's whole army at a glance: the troops at home, and the armies in the field.
class DrillGroundViewController : public SimpleControllerBase
{
    enum Tab { AtHome = 1, InTheField = 2 };

    void loadView() override;
    void showFigures();
    TableViewController::Rows GetAllResourceCell();

    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<TableViewController> list{this, "list"};
    Part<EmptyListLayer> empty{this, "empty"};
    Part<Label> lab_army_total{this, "lab_army_total"}, lab_march_total{this, "lab_march_total"},
        lab_food_cost{this, "lab_food_cost"}, lab_injure_num{this, "lab_injure_num"},
        lab_defence_num{this, "lab_defence_num"};
};
