#pragma once
#include "game/ui/UIViewController.h"

// What the player's post allows him to do with the alliance.
class AllianceManageController : public SimpleControllerBase
{
public:
    AllianceManageController();

private:
    void viewDidLoad() override;
};
