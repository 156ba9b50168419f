#pragma once
#include "game/screens/alliance/ListTab.h"

// The alliances to which the player has applied, then those that invite the player.
class PlayerApplyAndInviteView : public ListTab
{
public:
    explicit PlayerApplyAndInviteView(Size);
};
