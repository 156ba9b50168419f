#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/ObjectLT.h"
#include "game/model/research/ResearchInstituteMgr.h"
#include "game/screens/city/pages/CityWallController.h"
#include "game/screens/goods/UseItemsController.h"
#include "game/ui/UINavigationController.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/troops/garrison.h"
#include "support/Sitting.h"

namespace
{
using CityOrdersWalk = Sitting;
}

TEST_F(CityOrdersWalk, PutTheCityInOrderAfterADefeat)
{
    sitDown("veteran");
    meet("wound");
    openBuilding(Build_Cate::Build_Hospital);
    const auto wounded = [&] { return troopsIn(me(), TroopState::Troop_Injured); };
    TroopCounts left = wounded();
    press("btn_dismiss", 1);
    press("btn_dismiss_wounded");
    ASSERT_TRUE(waitUntil([&] { return wounded() != left; }));
    std::erase_if(left,
                  [now = wounded()](const auto &kind) { return valueIn(now, kind.first) == kind.second; });
    EXPECT_EQ(left.size(), 1u);

    meet("burn");
    const std::int64_t culture = me().count(CULTURE_LEVEL);
    popToMain();
    CityWallController::openCulture();
    press("btn_gold_resume");
    EXPECT_TRUE(waitUntil([&] { return me().count(CULTURE_LEVEL) > culture && !shows("btn_gold_resume"); }));

    openBuilding(Build_Cate::Build_Gold);
    press("btn_request");
    EXPECT_TRUE(waitUntil([&] { return asksForSlaves(me()); }));

    server.world.transaction([&] { // for want of any, he buys what hastens it
        std::map<std::int64_t, std::int64_t> all;
        for (const auto &[object, count] : me().goods())
            if (const auto gives = ObjectLT::GetResult(object);
                !gives.empty() && gives[0].key == SPEED_UP_TIME)
                all[object] = -count;
        me().change(all);
    });
    popToMain();
    const auto study = researchInstituteMgr().underWay()->timeInfo;
    const std::int64_t end = me().timer(study->timeID)->end();
    openOver<UseItemsController>("", study);
    press("btn_buy_new");
    press("btn_use");
    EXPECT_TRUE(
        waitUntil([&] { return !me().timer(study->timeID) || me().timer(study->timeID)->end() < end; }));
}
