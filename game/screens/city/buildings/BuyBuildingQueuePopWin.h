#pragma once
#include "game/ui/WindowBase.h"

// The second builder goes home before the work would be done. It offers as much more of its time as is
// missing.
class BuyBuildingQueuePopWin : public WindowBase
{
public:
    // How long both builders will have work, in seconds.
    explicit BuyBuildingQueuePopWin(std::int64_t time);

private:
    void refresh();
    void btnBuyCheck();

    const std::int64_t time;
    std::int64_t needNum = 0;
    Part<Label> lab_time_num{this, "lab_time_num"}, lab_need_num{this, "lab_need_num"},
        lab_gold{this, "lab_gold"};
    Part<Button> btn_buy{this, "btn_buy"}, btn_cancel{this, "btn_cancel"};
};
