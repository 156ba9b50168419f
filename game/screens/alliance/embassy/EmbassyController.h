#pragma once
#include "game/screens/alliance/AlliancePage.h"
#include "game/screens/city/buildings/BuildingBaseController.h"
#include "game/ui/widgets/TableViewController.h"

// The embassy: the allies' troops in the player's city, and the player's in theirs.
class EmbassyController : public BuildingBaseController
{
public:
    explicit EmbassyController(ObjectId embassy) : BuildingBaseController(embassy, WarTent) {}

private:
    void loadView() override;
    void refreshView() override;
    TableViewController::Rows GetAllResourceCell() const;

    Part<TableViewController> list{this, "list"};
};
