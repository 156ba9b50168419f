#pragma once
#include "engine/widget/Button.h"
#include "game/ui/WindowBase.h"
#include "game/ui/widgets/TableViewController.h"
#include <vector>

// The limited challenge: what it will bring, its tasks while its time runs, and at last its reward.
class LimitedChallengeLayer : public WindowBase
{
public:
    LimitedChallengeLayer();

private:
    std::vector<TableRow> rows();
    void show();
    void showTime();
    void claim();
    void rewarded();
    void go(int taskID);

    Part<TableViewController> list{this, "list"};
    Part<Label> lab_time{this, "lab_time"};
    Part<Button> btn_start{this, "btn_start"}, btn_get{this, "btn_get"};
};
