#include "engine/app/Display.h"
#include "engine/draw/Canvas.h"
#include "engine/tree/Stage.h"
#include "game/app/gallery/sampleKingdom.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/screens/map/MapLayer.h"
#include "game/screens/map/tileGeometry.h"
#include "support/ShortLine.h"
#include "tools/benchmark/measure.h"
#include <algorithm>
#include <cmath>
#include <vector>

namespace
{
// The sample kingdom with 200 marches, 30 of them where the player looks. The others are far off, or fill the
// screens to his left likewise.
void showMarches(bool toTheLeft = false)
{
    showSample("march_map");
    SampleKingdom kingdom;
    for (int i = 0; i < 200; ++i) {
        const MapPoint near(i % 5 - 2, i / 5 % 6 - 3);
        const MapPoint left = tilePosFromLocationWithOutFilter(
            mapPosFromTilePos({double(homePoint().x), double(homePoint().y)}) -
            Vec2{i / 30 * display().width, 0});
        const MapPoint far = homePoint() + MapPoint(20 + i / 4, i % 2 ? 30 : -30);
        const MapPoint middle = near + (i < 30 || toTheLeft ? left : far);
        const MapPoint way(20 + i % 7, i % 9 - 4);
        kingdom.camp(middle - way, 121 + i % 8, 0);
        kingdom.march(BattleQueue_Battle, middle - way, middle + way, 121 + i % 8, 100 + i, 1800, 3600);
    }
    kingdom.tell();
    nextFrame();
}

void scrollAmongMarches(benchmark::State &state)
{
    showMarches();
    stage().touch(TouchPhase::Began, 0, {20, 700});
    measureFrames(state, 1.2, [](int frame) {
        stage().touch(TouchPhase::Moved, 0, {140 + 100 * std::sin(frame / 10.0), 700});
    });
    stage().touch(TouchPhase::Cancelled, 0, {});
}
BENCHMARK(scrollAmongMarches)->Unit(benchmark::kMillisecond)->Iterations(120);

// The longest frame of a fling, against the middle one; the server's time isn't counted.
void flingOverMarches(benchmark::State &state)
{
    showMarches(true);
    Canvas canvas(window());
    for (int frame = 0; frame < 12; ++frame)
        millisecondsOfFrame(canvas); // reads the textures, and then finds its pace
    std::vector<double> frames;
    for (auto _ : state) {
        Vec2 finger{20, 700};
        stage().touch(TouchPhase::Began, 0, finger);
        for (int frame = 0; frame < 90; ++frame) {
            if (frame <= 8)
                stage().touch(frame < 8 ? TouchPhase::Moved : TouchPhase::Ended, 0,
                              finger = finger + Vec2{70, 0});
            frames.push_back(millisecondsOfFrame(canvas));
        }
        std::ranges::sort(frames);
        state.SetIterationTime(frames.back() / 1000);
    }
    against(state, "its middle frame", frames[frames.size() / 2], 2);
}
BENCHMARK(flingOverMarches)->Unit(benchmark::kMillisecond)->Iterations(1)->UseManualTime();

// From edge to edge and back, against the real server: what lies in memory after the tenth time.
void crossTheKingdomTenTimes(benchmark::State &state)
{
    showSample();
    ShortLine line;
    const auto map = make<MapLayer>();
    stage().show(map);
    const auto cross = [&] {
        for (int step = 0; step < 2 * MapMaxX; step += 4) {
            map->jumpToTilePos(MapPoint(std::min(step, 2 * MapMaxX - 1 - step), 200));
            nextFrame();
        }
    };
    cross();
    const double afterOne = megabytesInUse();
    for (auto _ : state) {
        for (int again = 1; again < 10; ++again)
            cross();
        state.SetIterationTime(megabytesInUse() / 1000);
    }
    against(state, "after the first", afterOne, 1.05);
    stage().show(make<Node>());
}
BENCHMARK(crossTheKingdomTenTimes)->Unit(benchmark::kMillisecond)->Iterations(1)->UseManualTime();
}
