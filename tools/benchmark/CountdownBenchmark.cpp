/*
 * Measures the longest single frame among 60 with many countdown bars on the stage. The
 * scheduler's time is set before the bars are made, and the stage is emptied at the end.
 */
#include "engine/app/Display.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "game/core/text/I18n.h"
#include "game/ui/widgets/TimeLoadingBarBase.h"
#include "tools/benchmark/measure.h"
#include <algorithm>
#include <memory>

// Once a second 200 countdowns change their texts in the same frame.
static void frameInWhich200CountdownsChange(benchmark::State &state)
{
    i18n.load();
    scheduler().setUnixTime(1'000'000);
    auto scene = make<Node>();
    scene->setSize(display().size);
    for (int i = 0; i < 200; ++i) {
        auto bar = make<TimeLoadingBarBase>(std::make_shared<TimeInfo>(100000 + i * 977),
                                            LoadingBarBase::conTypeNew, Size{150, 18});
        // Four columns and fifty rows: bar 199 stands at x 480, y 931.
        bar->setPosition(i % 4 * 160, i / 4 * 19);
        scene->addChild(std::move(bar));
    }
    stage().show(scene);
    for (auto _ : state) {
        double longest = 0;
        for (int frame = 0; frame < 60; ++frame) {
            const double begin = clockSeconds();
            nextFrame();
            longest = std::max(longest, clockSeconds() - begin);
        }
        // In seconds. Only the longest of the 60 frames counts, so the quiet ones can't hide it in
        // an average.
        state.SetIterationTime(longest);
    }
    against(state, "a frame", FrameMilliseconds, 1);
    stage().show(nullptr);
}
BENCHMARK(frameInWhich200CountdownsChange)->Unit(benchmark::kMillisecond)->UseManualTime();
