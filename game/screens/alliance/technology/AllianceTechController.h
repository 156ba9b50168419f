#pragma once
#include "game/screens/alliance/AlliancePage.h"
#include "game/ui/widgets/TableViewController.h"

// The alliance's technologies: those that always work, then those that a member switches on.
class AllianceTechController : public AlliancePage
{
private:
    void loadView() override;

    Part<TableViewController> list{this, "list"};
};
