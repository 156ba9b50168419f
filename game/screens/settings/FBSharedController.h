#pragma once
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TabBar.h"
#include "game/ui/widgets/TabPages.h"

// Friends for the kingdom: the player's own code to share, a friend's code to enter, and what the player gets
// for those who came.
class FBSharedController : public SimpleControllerBase
{
public:
    enum Enum_Tab { SHARED = 1, REWARD = 2 };
    explicit FBSharedController(Enum_Tab first = SHARED) : chosen(first) {}

private:
    void loadView() override;
    void show(int tab);

    int chosen;
    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<TabPages> panel_tab{this, "panel_tab"};
};
