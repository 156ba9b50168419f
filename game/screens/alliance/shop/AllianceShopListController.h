#pragma once
#include "engine/text/Label.h"
#include "game/screens/alliance/AlliancePage.h"
#include "game/ui/widgets/MenuCell.h"

// The way to the alliance's three shops, under what the player has to spend in them.
class AllianceShopListController : public AlliancePage
{
private:
    void loadView() override;
    void showBalances();

    Part<Label> lab_loyalty{this, "lab_loyalty"}, lab_medals{this, "lab_medals"};
    Part<MenuScrollView> menu{this, "menu"};
};
