#pragma once
#include "game/screens/tasks/TaskPage.h"
#include "game/ui/widgets/TableViewController.h"

// The courses: each is read, and then its gold is claimed.
class TutorialController : public TaskPage
{
    void loadView() override;

    Part<TableViewController> list{this, "list"};
};
