#include "engine/app/Display.h"
#include "engine/draw/Pictures.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "game/core/text/I18n.h"
#include "game/ui/widgets/TimeLoadingBarBase.h"
#include "tools/benchmark/measure.h"
#include <chrono>

// A second of the game, 60 frames, with so many countdowns on the screen: what they cost a frame on average,
// and the frame in which all of them change their texts. Drawing is for comparison.
static void secondOfCountdowns(benchmark::State &state)
{
    i18n.load();
    scheduler().setUnixTime(1'000'000);
    auto scene = make<Node>();
    scene->setSize(display().size);
    for (int i = 0; i < state.range(0); ++i) {
        auto bar = make<TimeLoadingBarBase>(std::make_shared<TimeInfo>(100000 + i * 977),
                                            LoadingBarBase::conTypeNew, Size{150, 18});
        bar->setPosition(i % 4 * 160, i / 4 * 19);
        scene->addChild(std::move(bar));
    }
    stage().show(scene);

    using Clock = std::chrono::steady_clock;
    const bool draws = state.range(1);
    Canvas canvas(640, 960);
    double worst = 0;
    for (auto _ : state)
        for (int frame = 0; frame < 60; ++frame) {
            const auto start = Clock::now();
            stage().advance(1 / 60.0);
            worst = std::max(worst, std::chrono::duration<double, std::milli>(Clock::now() - start).count());
            if (draws) {
                canvas.begin(Black);
                stage().draw(canvas, display().toPixels());
            }
        }
    state.counters["worst frame, ms"] = worst;
    stage().show(nullptr);
}
BENCHMARK(secondOfCountdowns)
    ->ArgNames({"countdowns", "drawn"})
    ->Args({0, 0})
    ->Args({200, 0})
    ->Args({200, 1})
    ->Unit(benchmark::kMillisecond);
