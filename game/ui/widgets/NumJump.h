#pragma once
#include "engine/layout/Parts.h"
#include "engine/text/Label.h"
#include <string_view>

// A number of a layout that runs up (or down) to its new value, fast at first: the player's gold and power.
//
//     NumJump lab_gold{this, "lab_gold"};
//     lab_gold.refresh(playerMgr().GetGoodsCount(GOLD));
class NumJump
{
public:
    NumJump(Parts *owner, std::string_view name) : label(owner, name) {}

    // Counts to the number from the one that is shown.
    void refresh(double number);
    // Shows it at once.
    void show(double number);
    double number() const { return shown; }

    Label *operator->() const { return &*label; }

private:
    void step(int point);

    Part<Label> label;
    double shown = 0, start = 0, target = 0;
    Subscription next;
};
