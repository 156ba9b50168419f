#include "engine/base/dice.h"
#include "engine/base/find.h"
#include "engine/time/Scheduler.h"
#include "game/app/gallery/Samples.h"
#include "phone/places.h"
#include "support/EveryFeature.h"
#include <string>

namespace
{
// A page stays open while its times run. Then it shows what it would show had it been opened only now. What
// takes a while, and doesn't run, is the same on both.
struct RunningTimes : EveryFeature {
    static constexpr std::int64_t Start = 1'800'000'000;
    ~RunningTimes() override { sampleAge = 0; }

    // The server has told of the times at the start, and the player opens the page so many seconds later.
    void openAfter(std::int64_t seconds, const std::string &page, double shown)
    {
        sampleAge = seconds;
        dice().seed();
        scheduler().setUnixTime(Start + seconds);
        open(page, shown);
    }
};
}

TEST_P(RunningTimes, GoOnWhileThePageIsOpen)
{
    constexpr std::int64_t Soon = 2, Later = 3600; // some count days and hours
    auto pages = samples();
    std::erase(pages, "boost_tips"); // a tip shows for two seconds what it has read
    for (const std::string &page : pages)
        for (const std::int64_t seconds : {Soon, Later}) {
            openAfter(0, page, 0.5);
            scheduler().setUnixTime(Start + seconds + 1);
            advance(1);
            const Sight waited = allOf(*stage().scene());
            openAfter(seconds, page, 1.5);
            for (const auto &[place, look] : allOf(*stage().scene())) {
                const std::string *old = findIn(waited, place);
                const bool isAwaited = !old && seconds == Later; // the server has news by then
                if (!isAwaited)
                    EXPECT_EQ(old ? *old : "nothing", look)
                        << page << " after " << seconds << " seconds: " << place;
            }
        }
}

INSTANTIATE_TEST_SUITE_P(, RunningTimes, RunningTimes::all(), RunningTimes::nameOf);
