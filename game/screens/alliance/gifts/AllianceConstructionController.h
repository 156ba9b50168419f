#pragma once
#include "game/ui/UIViewController.h"

// The day's rewards for all members: for how many of them came, and for the loyalty that they earned.
class AllianceConstructionController : public SimpleControllerBase
{
private:
    void loadView() override;
};
