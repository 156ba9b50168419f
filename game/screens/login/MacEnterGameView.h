#pragma once
#include "engine/widget/Button.h"
#include "engine/widget/TextField.h"
#include "game/ui/widgets/LayoutNode.h"

// For developers: the account is typed instead of asked of the phone's login service.
class MacEnterGameView : public LayoutNode
{
public:
    MacEnterGameView();

private:
    void enter();

    Part<TextField> TextField_Openid{this, "TextField_Openid"};
    Part<Button> Bt_enter{this, "Bt_enter"}, Bt_Out{this, "Bt_Out"};
};
