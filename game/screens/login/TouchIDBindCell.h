#pragma once
#include "engine/widget/Button.h"
#include "game/ui/widgets/LayoutNode.h"

// The row of the settings that ties the login to the player's fingerprint. A tap asks for the finger first.
class TouchIDBindCell : public LayoutNode
{
public:
    TouchIDBindCell();

private:
    void show();

    bool curState;
    Part<Button> btn_bind{this, "btn_bind"};
};
