#pragma once
#include "engine/widget/Button.h"
#include "engine/widget/TextField.h"
#include "game/ui/widgets/LayoutNode.h"

// Turns the codes that players are given into presents.
class GiftExchangeController : public LayoutNode
{
public:
    GiftExchangeController();

private:
    void editboxTitleEventListener(TextEvent);
    void requestRewardList();

    Part<TextField> edit_code{this, "edit_code"};
    Part<Button> btn_exchange{this, "btn_exchange"};
};
