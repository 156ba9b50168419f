#pragma once
#include "game/screens/tasks/TaskPage.h"
#include "game/ui/widgets/TableViewController.h"

// What to do next, in the city and in battle, and the way to each kind of task.
class TaskViewController : public TaskPage
{
    void loadView() override;

    Part<TableViewController> list{this, "list"};
};
