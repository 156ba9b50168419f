#pragma once
#include "game/screens/city/buildings/BuildingBaseController.h"
#include "game/ui/widgets/TableViewController.h"

// The market: the player asks the alliance for resources, and sees who else does and how far away they live.
class MarketController : public BuildingBaseController
{
public:
    explicit MarketController(ObjectId market) : BuildingBaseController(market, "treasury.csb") {}

private:
    void loadView() override;
    void refreshView() override;
    void showInvitation();
    void showMembers();

    Ref<TableViewController> list;
};
