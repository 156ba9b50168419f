#include "engine/tree/Stage.h"
#include "tools/benchmark/measure.h"
#include <cmath>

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
