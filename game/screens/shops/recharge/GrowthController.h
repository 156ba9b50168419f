#pragma once
#include "game/screens/shops/CommonController.h"
#include "game/ui/widgets/TableViewController.h"

// The growth fund: its plans, or the one that the player has bought, with today's gold.
class GrowthController : public CommonController
{
private:
    void loadView() override;
    void tick();

    bool waits = false; // until the gold plan can be bought again
    Part<TableViewController> list{this, "list"};
};
