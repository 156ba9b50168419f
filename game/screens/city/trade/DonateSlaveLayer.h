#pragma once
#include "engine/widget/Button.h"
#include "engine/widget/Slider.h"
#include "game/ui/WindowBase.h"

struct DonationBack;

// The player gives slaves to an ally's gold mine, and the own mine learns by it.
class DonateSlaveLayer : public WindowBase
{
public:
    explicit DonateSlaveLayer(std::int64_t playerID);

private:
    void showSlaves(std::int64_t owned);
    void choose(std::int64_t count);
    void step(int by);
    void donated(const DonationBack &);

    int buildLv = 0, canDonateNum = 0;
    std::int64_t slideMax = 0, slideNum = 0;
    Part<Label> lab_num{this, "lab_num"};
    Part<Slider> slider_train_num{this, "slider_train_num"};
    Part<Button> btn_down{this, "btn_down"}, btn_up{this, "btn_up"}, btn_use{this, "btn_use"};
};
