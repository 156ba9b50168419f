#include "game/ui/HastyFinger.h"
#include "engine/time/Scheduler.h"
#include "engine/widget/Panel.h"

bool HastyFinger::means(const Widget &widget)
{
    constexpr double NobodyReadsIn = 0.5; // seconds
    const auto *panel = dynamic_cast<const Panel *>(&widget);
    const bool costsGold = panel && panel->picture() && panel->picture()->name == "btn_gold.png";
    const double pause = &widget == last && !costsGold ? 0 : NobodyReadsIn;
    const Rect here = widget.worldBox();
    const double now = scheduler().now();
    if (here.meets(place) && now < time + pause)
        return false;
    last = &widget;
    place = here;
    time = now;
    return true;
}
