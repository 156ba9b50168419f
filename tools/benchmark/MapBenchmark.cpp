#include "engine/draw/Pictures.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "game/core/tables/Lookup.h"
#include "game/core/text/I18n.h"
#include "game/screens/map/MapLayer.h"
#include "support/ShortLine.h"
#include "tools/benchmark/measure.h"
#include <algorithm>
#include <chrono>

// One frame while the player drags over the kingdom at full speed: what comes into sight is built, what
// leaves it is kept for later, and the server sends the next piece. Drawing it isn't counted. A frame has 16
// ms.
static void dragOverTheKingdom(benchmark::State &state)
{
    against(state, "a frame", FrameMilliseconds, 1);
    i18n.load();
    readTables();
    for (const char *sheet : {"ui", "icons", "map", "ground", "effects"})
        pictures().load(sheet);
    ShortLine line;
    auto map = make<MapLayer>();
    stage().show(map);
    const auto frame = [] {
        scheduler().advance(1 / 60.0);
        stage().advance(1 / 60.0);
    };
    for (int i = 0; i < 60; ++i)
        frame();
    double longest = 0;
    Vec2 finger{100, 480};
    stage().touch(TouchPhase::Began, 0, finger);
    for (auto _ : state) {
        const auto begin = std::chrono::steady_clock::now();
        finger.x += 20; // 1,200 points a second
        stage().touch(TouchPhase::Moved, 0, finger);
        frame();
        const std::chrono::duration<double, std::milli> passed = std::chrono::steady_clock::now() - begin;
        longest = std::max(longest, passed.count());
    }
    state.counters["longest_ms"] = longest;
    stage().show(make<Node>());
}
BENCHMARK(dragOverTheKingdom)->Unit(benchmark::kMicrosecond)->Iterations(900);
