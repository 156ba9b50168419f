#pragma once
#include "engine/widget/Button.h"
#include "game/ui/widgets/TableCell.h"

// The row of the settings that ties the login to the player's fingerprint. A tap asks for the finger first.
class TouchIDBindCell : public TableCell
{
public:
    TouchIDBindCell();

private:
    void show();

    bool curState;
    Part<Button> btn_bind{this, "btn_bind"};
};
