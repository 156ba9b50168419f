#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Slider.h"
#include "game/ui/WindowBase.h"

// How many of one material become dust, and for how much silver.
class DustResolveWindow : public WindowBase
{
public:
    explicit DustResolveWindow(std::int64_t material);

private:
    void setAmount(std::int64_t);
    void refresh();
    void confirm();

    const std::int64_t material, owned;
    std::int64_t amount = 1;
    Part<Label> lab_num{this, "lab_num"}, lab_gold{this, "lab_gold"}, lab_saved{this, "lab_saved"};
    Part<Slider> slider_train_num{this, "slider_train_num"};
    Part<Button> btn_down{this, "btn_down"}, btn_up{this, "btn_up"}, btn_use{this, "btn_use"};
};

// Several materials become dust, all that the player has of them.
class DustResolveManyWindow : public WindowBase
{
public:
    explicit DustResolveManyWindow(const std::vector<std::int64_t> &materials);
};
