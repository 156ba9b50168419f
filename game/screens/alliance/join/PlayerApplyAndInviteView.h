#pragma once
#include "game/screens/alliance/join/TabView.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/TableViewController.h"

// The alliances to which the player has applied, then those that invite the player.
class PlayerApplyAndInviteView : public TabView
{
public:
    explicit PlayerApplyAndInviteView(Size);

private:
    void reload();

    Part<TableViewController> list{this, "list"};
    Part<EmptyListLayer> nothing{this, "nothing"};
};
