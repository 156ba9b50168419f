#pragma once
#include "game/ui/WindowBase.h"
#include "game/ui/widgets/CountControls.h"

// Where the player fills a red packet for the alliance.
class RedPacketLayer : public WindowBase
{
public:
    RedPacketLayer();

private:
    void refresh();
    void send();

    // Shares, and gold.
    CountControls redNum{this, CountControls::Rounding::Down, {"slider_1", "btn_down_1", "btn_up_1"}},
        CountNum{this, CountControls::Rounding::Down, {"slider_2", "btn_down_2", "btn_up_2"}};
    Part<Label> lab_value_1{this, "lab_value_1"}, lab_value_2{this, "lab_value_2"};
    Part<Button> btn_send{this, "btn_send"};
};
