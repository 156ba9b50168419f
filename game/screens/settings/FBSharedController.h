#pragma once
#include "game/core/ObjectId.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TabBar.h"

// Friends for the kingdom: the player's own code to share, a friend's code to enter, and what the player gets
// for those who came.
class FBSharedController : public SimpleControllerBase
{
public:
    enum Enum_Tab { SHARED = 1, REWARD = 2 };
    explicit FBSharedController(Enum_Tab first = SHARED);

private:
    void loadView() override;
    void show(int tab);

    Enum_Tab first;
    Ref<Node> views[2]; // as the data was when they were first opened
    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<Node> panel_content{this, "panel_content"};
};
