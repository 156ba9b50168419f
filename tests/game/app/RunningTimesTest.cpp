#include "engine/base/dice.h"
#include "engine/base/find.h"
#include "engine/text/Label.h"
#include "engine/time/Scheduler.h"
#include "game/app/gallery/Samples.h"
#include "support/EveryFeature.h"
#include "support/places.h"
#include <regex>

namespace
{
// A page stays open while its times run. Then it shows what it would show had it been opened only now. What
// takes a while, and doesn't run, is the same on both.
struct RunningTimes : EveryFeature {
    static constexpr std::int64_t Start = 1'800'000'000;
    ~RunningTimes() override { sampleAge = 0; }

    // The server has told of the times at the start, and the player opens the page so many seconds later.
    void openAfter(std::int64_t seconds, const std::string &page)
    {
        sampleAge = seconds;
        dice().seed();
        scheduler().setUnixTime(Start + seconds);
        open(page, 1.5);
    }
    // What is left of them, or their hour: each by where it stands.
    static std::map<std::string, std::string> times()
    {
        static const std::regex time("[0-9]:[0-9][0-9]|[0-9]d ");
        std::map<std::string, std::string> found;
        stage().scene()->forEach([&](Node &node) {
            const auto *label = dynamic_cast<Label *>(&node);
            if (label && isShown(node) && std::regex_search(label->text(), time))
                found[placeOf(node)] = label->text();
        });
        return found;
    }
};
}

TEST_P(RunningTimes, GoOnWhileThePageIsOpen)
{
    constexpr std::int64_t Later[] = {2, 3600}; // some count days and hours
    for (const std::string &page : samples()) {
        std::map<std::int64_t, std::map<std::string, std::string>> shown;
        openAfter(0, page);
        for (const std::int64_t seconds : Later) {
            scheduler().setUnixTime(Start + seconds + 1);
            advance(1);
            shown[seconds] = times();
        }
        for (const std::int64_t seconds : Later) {
            openAfter(seconds, page);
            for (const auto &[place, time] : times())
                if (const std::string *old = findIn(shown[seconds], place))
                    EXPECT_EQ(*old, time) << page << " after " << seconds << " seconds: " << place;
        }
    }
}

INSTANTIATE_TEST_SUITE_P(, RunningTimes, RunningTimes::all(), RunningTimes::nameOf);
