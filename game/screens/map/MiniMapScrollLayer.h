#pragma once
#include "game/ui/UIViewController.h"

// The kingdom on one page, and what is to be found in each of its zones.
class MiniMapScrollLayer : public SimpleControllerBase
{
private:
    void loadView() override;
};
