/*
 * Opens five pages while the server hangs up on the phone, and checks that each gets its content
 * by itself once the line is back.
 */
#include "game/core/net/Svrconn.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/screens/marches/marchesPages.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"
#include "support/GameWalk.h"
#include <string>

// Each page asks once, as it opens.
TEST_F(GameWalk, PagesThatOpenWhileTheLineIsAwayFillOnceItIsBack)
{
    startAs("veteran");
    enterGame();
    constexpr struct {
        Page<> page;
        const char *row;
    } cases[] = {
        {FindMonsterPage, "lab_pos"},           {AllianceApplicationPage, "btn_single"},
        {AllianceReviewPage, "lab_time"},       {AllianceSupportPage, "lab_position"},
        {AllianceStatisticsPage, "statistics"},
    };
    for (const auto &[page, row] : cases) {
        SCOPED_TRACE(page.name);
        server.trouble.hangsUp = true;
        server.dropLines();
        ASSERT_TRUE(waitUntil([] { return !svrconn().CheckLNState(); }));
        pushPage(page);
        advance(2);
        // What the row says without the server, or nothing where it isn't there. The wait below
        // needs a row that is shown and reads otherwise, so a placeholder that merely stays
        // doesn't count.
        const std::string away = shows(row) ? text(row) : "";
        server.trouble.hangsUp = false;
        EXPECT_TRUE(waitUntil([&] { return shows(row) && text(row) != away; })) << away;
        popToMain();
        advance(3.5); // a line that keeps falling is given up
    }
}
