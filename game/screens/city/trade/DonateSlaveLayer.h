#pragma once
#include "game/ui/WindowBase.h"
#include "game/ui/widgets/CountControls.h"

// The player gives slaves to an ally's gold mine, and the own mine learns by it.
class DonateSlaveLayer : public WindowBase
{
public:
    explicit DonateSlaveLayer(std::int64_t playerID);

private:
    void showSlaves(std::int64_t owned);
    void refresh();
    void thank(std::int64_t taken) const;

    int buildLv = 0, canDonateNum = 0;
    CountControls slaves{this, CountControls::Rounding::Nearest, {"slider_train_num", "btn_down", "btn_up"}};
    Part<Label> lab_num{this, "lab_num"};
    Part<Button> btn_use{this, "btn_use"};
};
