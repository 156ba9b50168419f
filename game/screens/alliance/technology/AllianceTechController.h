#pragma once
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TableViewController.h"

// The alliance's technologies: those that always work, then those that a member switches on.
class AllianceTechController : public SimpleControllerBase
{
private:
    void loadView() override;

    Part<TableViewController> list{this, "list"};
};
