#pragma once
#include "game/ui/UIViewController.h"

// What the player's post allows him to do with the alliance.
class AllianceManageController : public SimpleControllerBase
{
private:
    void loadView() override;
};
