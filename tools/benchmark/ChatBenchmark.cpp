#include "engine/draw/Canvas.h"
#include "game/app/gallery/sampleChat.h"
#include "tools/benchmark/measure.h"
#include <chrono>
#include <string>

// Ten minutes of 20 lines a second on the open page, in three scripts. Only the frames that are compared are
// drawn: those of ten seconds, once the chat holds all that it keeps, and the last ten seconds.
static void tenMinutesOfABusyChat(benchmark::State &state)
{
    constexpr int Second = 60, Warm = 30 * Second, Compared = 10 * Second, All = 600 * Second;
    constexpr const char *Words[] = {"Who rides with me at dawn?", "السلام عليكم يا أهل المملكة", "#6",
                                     "北境之狼招人，每晚八点集结！", "Boar ( X:52 Y:47 ) "};
    showSample("chat_kingdom");
    Canvas canvas(window());
    int frame = 0;
    const auto play = [&](int until, bool drawn) {
        const auto begun = std::chrono::steady_clock::now();
        const int frames = until - frame;
        for (; frame < until; ++frame) {
            if (frame % 3 == 0)
                hearLine({.playerID = 2000 + frame % 97,
                          .name = "Layla " + std::to_string(frame % 97),
                          .content = Words[frame / 3 % std::size(Words)],
                          .sendTime = "2026-05-01 12:00:00",
                          .icon = 1 + frame % 10});
            drawn ? void(millisecondsOfFrame(canvas)) : nextFrame();
        }
        return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begun).count() /
               frames;
    };
    play(Warm, false);
    const double atFirst = play(Warm + Compared, true);
    state.counters["MB_at_start"] = megabytesInUse();
    play(All - Compared, false);
    for (auto _ : state)
        state.SetIterationTime(play(All, true) / 1000);
    state.counters["MB_at_end"] = megabytesInUse();
    against(state, "a frame at the start", atFirst, 1.2);
}
BENCHMARK(tenMinutesOfABusyChat)->Iterations(1)->UseManualTime()->Unit(benchmark::kMillisecond);
