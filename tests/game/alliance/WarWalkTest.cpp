/*
 * Walks a veteran through reinforcing an ally and through joining a rally, on the real pages
 * against the local server. Orders are given by tapping, then checked on the screen and in the
 * server's armies, homes and buffs. Marches and battles take long, so the tests have the server
 * skip ahead and then wait for the result to reach the phone.
 */
#include "engine/text/Label.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceExtLogic.h"
#include "game/model/alliance/EmbassyMgr.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"
#include "game/ui/widgets/TableViewController.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/boosts/boosts.h"
#include "localserver/marches/armies.h"
#include "support/GameWalk.h"
#include <algorithm>
#include <string>

namespace
{
// A veteran among the server's own members.
struct AllianceWarWalk : GameWalk {
    // Waits for the embassy's data, because reinforcements() uses the pointer without asking
    // whether it is set.
    void SetUp() override
    {
        startAs("veteran");
        enterGame();
        ASSERT_TRUE(waitUntil([] { return embassyMgr().GetCurrentEmbassyData(); }));
    }
    void press(const char *button)
    {
        ASSERT_TRUE(sees(button));
        advance(1);
        tap(button);
    }
    void choose(const std::string &words)
    {
        ASSERT_TRUE(reads(words));
        advance(1);
        tapText(words);
    }
    static std::size_t reinforcements()
    {
        return embassyMgr().GetCurrentEmbassyData()->embassyDetailList.size();
    }
};
}

TEST_F(AllianceWarWalk, ReinforcesAnAllyIsReinforcedInTurnAndEndsBoth)
{
    pushPage(AllianceSupportPage);
    ASSERT_TRUE(sees("btn_manage"));
    advance(1);
    Node &chosen = *node<TableViewController>("list").getCellAtIndex(1);
    // The name is remembered from the second row, since the page is left before it is needed. The
    // check below finds the player of that name and compares his home with the target of the
    // newest army.
    const std::string ally = chosen.find<Label>("lab_name")->text();
    tapAt(chosen.find("btn_manage")->worldBox().center());
    press("btn_sure");
    press("btn_march");
    ASSERT_TRUE(reads(i18n("alliance_reinfoce_success")));
    const MapPoint goal(armiesOf(*server.world.rolesOf("veteran").front()).back().target());
    EXPECT_TRUE(std::ranges::any_of(server.world.everybody(), [&](const auto &each) {
        return each.second->name() == ally && homeOf(server.world, each.first) == goal;
    })) << ally;
    press("btn_left");
    ASSERT_EQ(reinforcements(), 1u);

    server.makeTrouble("skip", 600);
    openBuildingLayerByObjID(Build_Cate::Build_Embassy);
    // Two endings follow: the veteran first calls back his own troops, then sends home those that
    // stand with him. The embassy's list has to be empty after both.
    choose(i18n("btn_title_dispatch_callback"));
    press("btn_left");
    EXPECT_TRUE(reads(i18n("reinforced_title")));
    choose(i18n("btn_repatriation"));
    press("btn_left");
    EXPECT_TRUE(reads(i18n("bereinforced_title")));
    EXPECT_EQ(reinforcements(), 0u);
}

TEST_F(AllianceWarWalk, JoinsAnAllysRallyAndSeesItsVictoryInTheStatistics)
{
    Player &veteran = *server.world.rolesOf("veteran").front();
    constexpr int Shield = PropertyAdditionID::WarFreeBuff, Newcomer = PropertyAdditionID::NewPlayer;
    // Gives the veteran protection for a day. The wait below makes sure that the phone knows of it
    // before he marches.
    server.world.transaction([&] { startBuff(veteran, {{Shield, 1}, {Newcomer, 1}}, ONE_DAY_SEC); });
    ASSERT_TRUE(waitUntil([] { return buffMgr().GetBuff(Newcomer); }));
    server.makeTrouble("skip", 130);
    openBuildingLayerByObjID(Build_Cate::Build_WarHalls);
    press("btn_detail");
    choose(i18n("alliance_addarmy"));
    press("btn_march");
    ASSERT_TRUE(reads("[LIO] veteran"));
    // Two armies are in the rally once he has joined, and a second try from the same player is
    // refused.
    ASSERT_EQ(AllianceExtLogic::GetDeclareList().at(0).armyList.size(), 2u);
    choose(i18n("alliance_addarmy"));
    EXPECT_TRUE(reads(i18n("tip_errdefine_89011"))) << "with one army only";

    // Read before the skip, as the battle is fought during it. The page must then show two more
    // victories, so 5 would become 7.
    const std::int64_t before = commonsOf(veteran).battles().battlewin();
    server.makeTrouble("skip", 3600);
    ASSERT_TRUE(reads(i18n("empty_tip_declare"))); // the rally's page has closed itself
    pushPage(AllianceStatisticsPage);
    EXPECT_TRUE(waitUntil([&] { return text("lab_value_3") == std::to_string(before + 2); }));
    EXPECT_TRUE(enjoys(veteran, Shield)) << "no monster costs him his protection";
}
