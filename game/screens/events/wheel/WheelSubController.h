#pragma once
#include "engine/widget/Button.h"
#include "game/core/ViewEvent.h"
#include "game/model/events/RouletteMgr.h"
#include "game/ui/PlacePage.h"
#include <vector>

// Came with the game's design; nothing depends on it today.
inline constexpr ViewEvent<> event_wheel_add_reward_to_bage;

// The chosen reel as a disc of ten prizes under a pointer. For gold the player draws one, or takes all that
// are left; with the last one the page closes.
class WheelSubController : public PlacePage
{
public:
    explicit WheelSubController(Reel reel) : PlacePage("tournament.csb"), reel(std::move(reel)) {}

private:
    void loadView() override;
    void onCleanup() override;
    void addPrizes();
    void showPriceOfAll(std::int64_t gold);
    void showPrizesLeft();
    void btnStartPushCallBack(); // draws a prize
    void btnRightCallBack();     // takes all that are left
    void updateWheelData(const WheelChange &);
    void followReel();
    // After each full turn of the spinning disc.
    void actionCallBack();
    void removeRewardItem();
    void waitFor(double seconds);
    void turnDisc(double degrees);

    Reel reel;
    std::vector<Ref<Node>> itemList;
    int lastIndex = 1;   // the slot under the pointer
    int rewardIndex = 0; // the slot that was won, until the disc turns to it
    Part<Node> Panel_combine{this, "Panel_combine"}, img_wheel_bk{this, "img_wheel_bk"},
        img_shine{this, "img_shine"};
    Part<Button> btn_start{this, "btn_start"}, btn_select{this, "btn_select"}, btn_reward{this, "btn_reward"};
};
