#pragma once
#include "engine/widget/ProgressBar.h"
#include "game/ui/WindowBase.h"
#include <functional>

// Shows how full an ally's embassy is, before the player chooses troops for it.
class AllianceReinfoceWin : public WindowBase
{
public:
    AllianceReinfoceWin(std::int64_t capacity, std::int64_t marchSize, std::function<void()> confirmCallback);

private:
    Part<Label> lab_limit{this, "lab_limit"};
    Part<ProgressBar> bar_embassy{this, "bar_embassy"};
    Part<Button> btn_sure{this, "btn_sure"};
};
