/*
 * Starts the new player guides in the middle, at a chosen step, so that single moments can be
 * looked at. forget first reports the other guides as done, then the city or a page is put up, and
 * only then does startGuide run, so the guide has its surroundings ready. The table picks the
 * guide and the step.
 */
#include "game/app/gallery/Samples.h"
#include "game/app/gallery/sampleCity.h"
#include "game/model/tutorial/GuideStep.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/chests/chestsPages.h"
#include "game/screens/city/scene/CityNavigation.h"
#include "game/screens/tasks/tasksPages.h"
#include "game/screens/tutorial/MovieScene.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/pages.h"
#include "proto/StepStatePB.pb.h"
#include "proto/globalcmd.h"

namespace
{
// The sample player has seen all guides but this one.
void forget(newGuideID guide)
{
    tutorial::StepStatePB list;
    // Covers the ids from op_Welcome to op_Task, both included. The chosen guide is left out of
    // the message instead of being sent as not done.
    for (int each = int(op_Welcome); each <= int(op_Task); ++each)
        if (newGuideID(each) != guide) {
            auto &step = *list.add_stepstate();
            step.set_step(each);
            step.set_state(true);
        }
    hear(CMD_GAME_GUILD, STC_GUILD_UPDATE_STEP_BACK, list);
}

void inCity(newGuideID guide, int sentence, int slot)
{
    forget(guide);
    const auto city = makeSampleCity();
    // Hides the navigation controller so that the city scene stands in its place.
    gNavigationController()->setVisible(false);
    addWidgetToCurWindow(city, Layer::Scene);
    // Moves the map to the slot once the city is in the window and before the guide starts there.
    city->navigation().mapMoveToTag(slot);
    newGuideMgr().startGuide(guide, stepsBefore(guide, &GuideStep::key, sentence));
}

// The member pointer lets a caller choose the step by any field of GuideStep: guide_shade looks
// for a place, guide_showing for a key.
template <class Value>
void onPage(Page<> page, newGuideID guide, Value GuideStep::*part, Value value)
{
    forget(guide);
    pushPage(page);
    newGuideMgr().startGuide(guide, stepsBefore(guide, part, value));
}
}

Samples tutorialSamples()
{
    // City slots for the map to move to, so that the building the guide speaks about is in view.
    constexpr int Castle = 1001, FirstField = 2006;
    return {
        nullptr,
        {
            {"guide_movie", [] { addWidgetToCurWindow(make<MovieLayer>([] {}), Layer::Scene); }},
            {"guide_welcome", [] { inCity(op_Welcome, 121, Castle); }},
            {"guide_scout", [] { inCity(op_World, 162, Castle); }},
            {"guide_king", [] { inCity(op_BuildFarm, 123, FirstField); }},
            {"guide_request", [] { inCity(op_BuildFarm, 131, FirstField); }},
            {"guide_shade", [] { onPage(ChestsPage, op_Chests, &GuideStep::place, GuidePlace::FirstChest); }},
            {"guide_showing", [] { onPage(ChestsPage, op_FreeChests, &GuideStep::key, 195); }},
            {"guide_feature", [] { onPage(TasksPage, op_Task, &GuideStep::key, 391); }},
        }};
}
