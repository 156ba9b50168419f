/*
 * Runs a number up or down in short steps along an easing curve. refresh() sets the two ends and
 * schedules the first step, and each step shows a value and schedules the next until show() puts
 * up the target and ends the count.
 */
#include "game/ui/widgets/NumJump.h"
#include "engine/time/Scheduler.h"
#include "game/core/text/NumberText.h"
#include <algorithm>

namespace
{

constexpr int pointsNumber = 10;
constexpr double durationTime = 0.5;

// A point of the count: how much of the time has passed there, and how much of the way is done.
Vec2 pointOf(int index)
{
    // A cubic curve: at index 6 of 9, about 46% of the time has passed and 76% of the way is done.
    const double t = index / double(pointsNumber - 1), rest = 1 - t;
    const double early = 3 * t * rest * rest, late = 3 * t * t * rest;
    return {early * 0.25 + late * 0.25 + t * t * t, early * 0.1 + late + t * t * t};
}

}

void NumJump::show(double number)
{
    next.end();
    shown = roundTo(number);
    label->setText(convertThousandToKM(shown));
}

void NumJump::refresh(double number)
{
    // While a count runs, even the number shown just now must replace the old target.
    if (roundTo(number) == shown && !next.active())
        return;
    start = shown;
    target = number;
    next = scheduler().after(0, [this] { step(0); });
}

void NumJump::step(int index)
{
    if (index == pointsNumber - 1)
        return show(target);
    const Vec2 point = pointOf(index);
    // show() ends the pending step, so the next one may be scheduled only after it.
    show(start + point.y * (target - start));
    const double wait = (point.x - pointOf(std::max(0, index - 1)).x) * durationTime;
    next = scheduler().after(wait, [this, index] { step(index + 1); });
}
