/*
 * Measures the frames of the sample page while one of its reel columns is spun again and again.
 */
#include "game/screens/events/wheel/ReelColumn.h"
#include "game/ui/UINavigationController.h"
#include "tools/benchmark/measure.h"

namespace
{
void spinTheMagicWheel(benchmark::State &state)
{
    constexpr int FramesASpin = 600;
    showSample("events_reels");
    auto &column = *gNavigationController()->topViewController()->find<ReelColumn>("reels");
    measureFrames(state, 1.2, [&](int frame) {
        if (frame % FramesASpin != 0)
            return;
        // Frames 0, 600 and 1200 put the column to rest and start it anew.
        column.rest(1);
        column.spin();
    });
}
BENCHMARK(spinTheMagicWheel)->Unit(benchmark::kMicrosecond);
}
