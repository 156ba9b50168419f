#include "game/ui/HastyFinger.h"
#include "engine/time/Scheduler.h"
#include "engine/widget/Panel.h"

bool HastyFinger::means(const Widget &widget, Vec2 point)
{
    constexpr double NobodyReadsIn = 0.5, SameSpot = 80; // seconds, and the design's points
    const auto *panel = dynamic_cast<const Panel *>(&widget);
    const bool costsGold = panel && panel->picture() && panel->picture()->name == "btn_gold.png";
    const double pause = &widget == last && !costsGold ? 0 : NobodyReadsIn;
    const double now = scheduler().now();
    if ((point - place).length() < SameSpot && now < time + pause) {
        if (costsGold)
            time = now;
        return false;
    }
    last = &widget;
    place = point;
    time = now;
    return true;
}
