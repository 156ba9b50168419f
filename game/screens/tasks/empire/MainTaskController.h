#pragma once
#include "game/screens/tasks/TaskPage.h"
#include "game/ui/widgets/TableViewController.h"

// The empire's tasks: a few that are done, then the easiest of each group.
class MainTaskController : public TaskPage
{
    void loadView() override;

    Part<TableViewController> list{this, "list"};
};
