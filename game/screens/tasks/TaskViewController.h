#pragma once
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TableViewController.h"

// What to do next, in the city and in battle, and the way to each kind of task.
class TaskViewController : public SimpleControllerBase
{
    void loadView() override;

    Part<TableViewController> list{this, "list"};
};
