/*
 * Ends the program in the middle of the tutorial, once in each guide of a group that gets as far
 * as the chosen step, and checks that the player still comes to the end. `allRuns` pairs the
 * groups with step numbers, `isTimeToDie` stops `followGuides` there, and `restart` brings him
 * back until no guide is running.
 */
#include "Newcomer.h"
#include "game/model/tutorial/GuideStep.h"
#include "game/rules/tutorial/guideOrder.h"
#include "localserver/Player.h"
#include "localserver/tutorial/tutorial.pb.h"
#include <algorithm>
#include <vector>

namespace
{
struct Kills {
    std::vector<newGuideID> guides;
    int step;

    // The text becomes part of the test's name, so it keeps to letters, digits and underscores.
    // Names stay distinct as long as no two groups begin with the same guide.
    friend void PrintTo(const Kills &run, std::ostream *name)
    {
        *name << "guide" << int(run.guides.front()) << "_step" << run.step;
    }
};

// One run ends the program at the same step of each guide. Only a guide that isn't interrupted leads on into
// a side guide, so those have runs of their own.
std::vector<Kills> allRuns()
{
    std::vector<Kills> runs;
    const std::vector<newGuideID> groups[] = {{std::begin(GuideStepOrder), std::end(GuideStepOrder)},
                                              {op_GetRes, op_ExpPool, op_FreeChests},
                                              {op_Bag}};
    const auto takesTime = [](newGuideID guide, int step) {
        constexpr GuideStepModel AtOnce[] = {model_sendCmd, model_toStep, model_play, model_add_push};
        const auto script = guideScript(guide);
        return step <= std::ssize(script) && !std::ranges::count(AtOnce, script[std::size_t(step - 1)].model);
    };
    for (const auto &group : groups)
        for (int step = 1; step < 20; ++step)
            if (std::ranges::any_of(group, [&](newGuideID guide) { return takesTime(guide, step); }))
                runs.push_back({group, step});
    return runs;
}

struct KilledTutorial : Newcomer, testing::WithParamInterface<Kills> {
};
}

TEST_P(KilledTutorial, GoesOnToItsEndAndLeadsToTheExperienceTheFreeChestAndTheOwnName)
{
    const NewGuideMgr &guides = newGuideMgr();
    std::vector<newGuideID> ahead = GetParam().guides;
    // The step may be passed between two checks, hence >= and not ==. The erase comes last and
    // succeeds once for a guide, so none is interrupted twice.
    const auto isTimeToDie = [&] {
        return guides.stepNumber() >= GetParam().step && std::erase(ahead, guides.guide()) > 0;
    };
    arrive();
    for (followGuides(isTimeToDie); guides.isGuideing(); followGuides(isTimeToDie)) {
        restart();
    }
    EXPECT_TRUE(followed.contains(op_RecommendTask));
    EXPECT_TRUE(guides.getGuideIsFinish(op_RecommendTask));
    EXPECT_TRUE(followed.contains(op_FreeChests));
    EXPECT_EQ(std::ranges::count(player().state<saved::Guides>().unfinished(), int(op_ExpPool)), 0);
    EXPECT_EQ(player().name(), "Saladin");
}

INSTANTIATE_TEST_SUITE_P(, KilledTutorial, testing::ValuesIn(allRuns()), testing::PrintToStringParamName());
