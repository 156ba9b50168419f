#include "game/app/gallery/sampleRankings.h"
#include "game/screens/rankings/rankingsPages.h"
#include "game/ui/pages.h"
#include "tools/benchmark/measure.h"

// From the tap to the filled list, with the reading of the server's answer.
static void openARankingOf1000Rows(benchmark::State &state)
{
    showSample();
    const tutorial::RankingListPB answer = sampleRanking(RL_PowerRank_PID, 1000);
    measureOpening(state, [&] {
        pushPage(RankDetailPage, {RL_PowerRank_PID});
        hearRanking(answer);
    });
}
BENCHMARK(openARankingOf1000Rows)->Unit(benchmark::kMillisecond);
