/*
 * Walks a player through reinforcing an ally from the support page and then, after the world has
 * moved on by 600, calling the troops back from the embassy; the client's embassy list must go
 * from one entry to none.
 */
#include "game/core/constants/Build_Cate.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/EmbassyMgr.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"
#include "game/ui/widgets/TableViewController.h"
#include "support/GameWalk.h"

TEST_F(GameWalk, ReinforcesAnAllyAndCallsTheTroopsBack)
{
    startAs("veteran");
    enterGame();
    ASSERT_TRUE(waitUntil([] { return embassyMgr().GetCurrentEmbassyData(); }));
    // Reads the list afresh at every call, so the last wait sees replaced data; the wait above
    // makes sure there is a pointer to follow.
    const auto sent = []() -> const std::vector<EmbassyDetail> & {
        return embassyMgr().GetCurrentEmbassyData()->embassyDetailList;
    };
    const auto press = [this](const char *button) {
        ASSERT_TRUE(sees(button));
        advance(1);
        tap(button);
    };

    pushPage("AllianceSupportController");
    ASSERT_TRUE(sees("btn_manage"));
    advance(1);
    tapAt(node<TableViewController>("list").getCellAtIndex(0)->find("btn_manage")->worldBox().center());
    press("btn_sure");
    press("btn_march");
    ASSERT_TRUE(reads(i18n("alliance_reinfoce_success")));
    press("btn_left");
    ASSERT_EQ(sent().size(), 1u);

    server.world.transaction([&] { server.world.skip(600); });
    openBuildingLayerByObjID(Build_Cate::Build_Embassy);
    press("btn_action");
    press("btn_left");
    EXPECT_TRUE(waitUntil([&] { return sent().empty(); }));
    EXPECT_TRUE(reads(i18n("reinforced_title")));
}
