#pragma once
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TableViewController.h"

// The empire's tasks: a few that are done, then the easiest of each group.
class MainTaskController : public SimpleControllerBase
{
    void loadView() override;

    Part<TableViewController> list{this, "list"};
};
