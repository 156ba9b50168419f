#pragma once
#include "game/ui/UIViewController.h"

// How the alliance's technologies are switched on and raised, and why donations have to wait.
class AllianceTechRuleLayer : public SimpleControllerBase
{
private:
    void loadView() override;
};
