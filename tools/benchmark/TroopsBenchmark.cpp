#include "engine/tree/Stage.h"
#include "tools/benchmark/measure.h"
#include <cmath>

static void openTheTrainingPage(benchmark::State &state)
{
    for (auto _ : state)
        state.SetIterationTime(millisecondsToOpen("troops_barracks") / 1000);
    against(state, "a frame", FrameMilliseconds, 1);
}
BENCHMARK(openTheTrainingPage)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

// A finger turns the barracks' wheel to and fro, past its first three troops.
static void turnTheTroopWheel(benchmark::State &state)
{
    showSample("troops_barracks");
    for (int i = 0; i < 60; ++i)
        nextFrame();
    const Vec2 middle = stage().scene()->find("wheel")->worldBox().center();
    stage().touch(TouchPhase::Began, 0, middle);
    measureFrames(state, 1.2, [middle](int frame) {
        stage().touch(TouchPhase::Moved, 0, middle + Vec2{0, 160 * std::sin(frame / 20.0)});
    });
    stage().touch(TouchPhase::Ended, 0, middle);
}
BENCHMARK(turnTheTroopWheel)->Unit(benchmark::kMicrosecond);
