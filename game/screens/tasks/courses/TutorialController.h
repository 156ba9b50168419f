#pragma once
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TableViewController.h"

// The courses: each is read, and then its gold is claimed.
class TutorialController : public SimpleControllerBase
{
    void loadView() override;

    Part<TableViewController> list{this, "list"};
};
