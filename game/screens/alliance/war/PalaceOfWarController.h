#pragma once
#include "game/screens/alliance/AlliancePage.h"
#include "game/screens/alliance/war/warCards.h"
#include "game/screens/city/buildings/BuildingBaseController.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/TabBar.h"
#include "game/ui/widgets/TableViewController.h"

// The war hall: the rallies of the alliance, and those that are called against its members.
class PalaceOfWarController : public BuildingBaseController
{
public:
    explicit PalaceOfWarController(ObjectId hall) : BuildingBaseController(hall, WarTent) {}

private:
    void loadView() override;
    void showWars();
    void refreshNotice();

    WarSide battle_type = WarSide::attack;
    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<TableViewController> list{this, "list"};
    Part<EmptyListLayer> nothing{this, "nothing"};
};
