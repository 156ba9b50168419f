#include "game/ui/HastyFinger.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "engine/widget/Panel.h"

HastyFinger::HastyFinger()
    : lifts(stage().onLift([this](const Touch &touch) {
          if (!touch.dragged())
              latest = {touch.point, scheduler().now()};
      }))
{
}

bool HastyFinger::Tap::isJustBefore(Vec2 point) const
{
    constexpr double NobodyReadsIn = 0.5, SameSpot = 80; // seconds, and the design's points
    return (point - place).length() < SameSpot && scheduler().now() < time + NobodyReadsIn;
}

bool HastyFinger::means(const Widget &widget, Vec2 point)
{
    const auto *panel = dynamic_cast<const Panel *>(&widget);
    const bool costsGold = panel && panel->picture() && panel->picture()->name == "btn_gold.png";
    if (costsGold ? latest.isJustBefore(point) : &widget != last && meant.isJustBefore(point))
        return false;
    last = &widget;
    meant = {point, scheduler().now()};
    return true;
}
