#pragma once
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TableViewController.h"

// What those win who beat the most troops in the war for the throne.
class ThroneRankAwardListLayer : public SimpleControllerBase
{
private:
    void loadView() override;

    Part<TableViewController> list{this, "list"};
};
