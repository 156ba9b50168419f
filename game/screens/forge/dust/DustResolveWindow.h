#pragma once
#include "engine/text/Label.h"
#include "game/ui/WindowBase.h"
#include "game/ui/widgets/CountControls.h"
#include <vector>

// How many of one material become dust, and for how much silver.
class DustResolveWindow : public WindowBase
{
public:
    explicit DustResolveWindow(std::int64_t material);

private:
    void refresh();
    void confirm();

    const std::int64_t material;
    CountControls amount{this, CountControls::Rounding::Nearest, {"slider_train_num", "btn_down", "btn_up"}};
    Part<Label> lab_num{this, "lab_num"}, lab_gold{this, "lab_gold"}, lab_saved{this, "lab_saved"};
    Part<Button> btn_use{this, "btn_use"};
};

// Several materials become dust, all that the player has of them.
class DustResolveManyWindow : public WindowBase
{
public:
    explicit DustResolveManyWindow(const std::vector<std::int64_t> &materials);
};
