#pragma once
#include "game/screens/alliance/AlliancePage.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/TableViewController.h"

// The players who may not write on the alliance's board.
class AllianceShieldController : public AlliancePage
{
private:
    void loadView() override;

    Part<TableViewController> list{this, "list"};
    Part<EmptyListLayer> nothing{this, "nothing"};
};
