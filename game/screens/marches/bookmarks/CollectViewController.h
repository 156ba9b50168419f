#pragma once
#include "game/ui/UIViewController.h"

// The places that the player keeps, and those who have attacked him.
class CollectViewController : public SimpleControllerBase
{
private:
    void loadView() override;
};
