#include "game/app/gallery/Samples.h"
#include "game/app/gallery/sampleCity.h"
#include "game/model/tutorial/GuideStep.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/city/scene/CityNavigation.h"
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
    for (int each = int(op_Welcome); each <= int(op_Task); ++each)
        if (newGuideID(each) != guide) {
            auto &step = *list.add_stepstate();
            step.set_step(each);
            step.set_state(true);
        }
    hear(CMD_GAME_GUILD, STC_GUILD_UPDATE_STEP_BACK, list);
}

void inCity(newGuideID guide, int step, int slot)
{
    forget(guide);
    const auto city = makeSampleCity();
    gNavigationController()->setVisible(false);
    addWidgetToCurWindow(city, 1);
    city->navigation().mapMoveToTag(slot);
    newGuideMgr().startGuide(guide, step - 1);
}

void onPage(newGuideID guide, int step, const char *page)
{
    forget(guide);
    pushPage(page);
    newGuideMgr().startGuide(guide, step - 1);
}
}

Samples tutorialSamples()
{
    constexpr int Castle = 1001, FirstField = 2006;
    return {nullptr,
            {
                {"guide_movie", [] { addWidgetToCurWindow(make<MovieLayer>([] {}), 1); }},
                {"guide_welcome", [] { inCity(op_Welcome, 1, Castle); }},
                {"guide_scout", [] { inCity(op_World, 4, Castle); }},
                {"guide_king", [] { inCity(op_BuildFarm, 8, FirstField); }},
                {"guide_request", [] { inCity(op_BuildFarm, 2, FirstField); }},
                {"guide_shade", [] { onPage(op_Chests, 4, "ChestsViewController"); }},
                {"guide_showing", [] { onPage(op_FreeChests, 6, "ChestsViewController"); }},
                {"guide_feature", [] { onPage(op_Task, 1, "TaskViewController"); }},
            }};
}
