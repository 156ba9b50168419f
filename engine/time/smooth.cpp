/*
 * Keeps the latest end of all wishes for smoothness, so a short one cannot cut a longer one.
 */
#include "engine/time/smooth.h"
#include "engine/time/Scheduler.h"
#include <algorithm>

static double smoothUntil = 0;

void keepSmooth(double seconds)
{
    smoothUntil = std::max(smoothUntil, scheduler().now() + seconds);
}

bool isSmooth()
{
    return scheduler().now() <= smoothUntil;
}
