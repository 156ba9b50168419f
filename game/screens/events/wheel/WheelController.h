#pragma once
#include "engine/widget/Button.h"
#include "game/screens/events/wheel/ReelColumn.h"
#include "game/ui/PlacePage.h"

// The magic wheel's reels: for gold they spin, and the one that stops in the centre is the player's to draw
// from.
class WheelController : public PlacePage
{
public:
    WheelController() : PlacePage("tournament.csb") {}

private:
    void loadView() override;
    void btnSelectCallBack(); // spins the reels
    void refreshView(const WheelChange &);
    void giveUp();
    void highlight();
    void setSpinning(bool);
    void rest();

    bool isAsked = false, isSpinning = false;
    Ref<ReelColumn> column;
    Part<Node> panel_wheel{this, "panel_wheel"};
    Part<Button> btn_select{this, "btn_select"}, btn_reward{this, "btn_reward"};
};
