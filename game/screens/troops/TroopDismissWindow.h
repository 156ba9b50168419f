/*
 * A popup that dismisses wounded of a single kind, which is fixed when it is built.
 */
#pragma once
#include "game/screens/troops/TroopIcon.h"
#include "game/ui/WindowBase.h"
#include "game/ui/widgets/CountControls.h"

// Sends wounded of one kind home instead of healing them.
class TroopDismissWindow : public WindowBase
{
public:
    // wounded is both the amount it opens with and the highest that can be chosen.
    TroopDismissWindow(std::int64_t troopID, std::int64_t wounded);

private:
    // Brings the count and the button in line with amount.
    void refresh();

    CountControls amount{this, CountControls::Rounding::Nearest};
    Part<TroopIcon> icon{this, "icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_own{this, "lab_own"}, lab_type{this, "lab_type"},
        lab_count{this, "lab_dismiss_count"};
    Part<Button> btn_dismiss{this, "btn_dismiss_wounded"};
};
