#pragma once
#include "game/ui/UIViewController.h"

// The way into the two rankings of the throne war.
class RankHonorandkillLayer : public SimpleControllerBase
{
    void loadView() override;
};
