/*
 * Goes once through all sample pages and reports the time of the slowest, naming it beside the
 * limit.
 */
#include "game/app/gallery/samplePages.h"
#include "tools/benchmark/measure.h"
#include <algorithm>
#include <string>

// Every sample page and window: how long the slowest takes to open.
static void slowestOfAllPages(benchmark::State &state)
{
    // Pairs compare by their first part, the time, so the name stays with the slowest page.
    std::pair<double, std::string> slowest;
    for (auto _ : state) {
        for (const auto &[feature, pages] : samplePageNames())
            for (const std::string &page : pages)
                slowest = std::max(slowest, {millisecondsToOpen(page), page});
        state.SetIterationTime(slowest.first / 1000);
    }
    against(state, "a frame (" + slowest.second + ")", FrameMilliseconds, 1);
}
BENCHMARK(slowestOfAllPages)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);
