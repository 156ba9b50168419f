/*
 * Keeps a single fade: fadeOver() marks its beginning, and partBefore() lets it sink from 1 to 0,
 * picture by picture.
 */
#include "engine/time/fade.h"
#include "engine/time/Scheduler.h"
#include "engine/time/smooth.h"
#include <algorithm>
#include <utility>

namespace
{
constexpr double Seconds = 0.12, LongestStep = 1 / 30.0; // it is seen though the first pictures take long
bool begins = false;
double before = 0, last = 0;
}

void fadeOver()
{
    begins = true;
    keepSmooth(2 * Seconds);
}

double partBefore()
{
    // A picture that took a whole second counts as 1/30, which takes 0.28 off the part.
    const double now = scheduler().now(), passed = std::min(now - std::exchange(last, now), LongestStep);
    return before = std::exchange(begins, false) ? 1 : std::max(0.0, before - passed / Seconds);
}
