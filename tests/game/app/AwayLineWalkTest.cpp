#include "game/core/net/Svrconn.h"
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
        const char *page, *row;
    } cases[] = {
        {"FindMonsterController", "lab_pos"},
        {"AllianceApplicationController", "btn_single"},
        {"AllianceReviewController", "lab_time"},
        {"AllianceSupportController", "lab_position"},
        {"AlianceStaAndPropertyController", "statistics"},
    };
    for (const auto &[page, row] : cases) {
        SCOPED_TRACE(page);
        server.trouble.hangsUp = true;
        server.dropLines();
        ASSERT_TRUE(waitUntil([] { return !svrconn().CheckLNState(); }));
        pushPage(page);
        advance(2);
        const std::string away = shows(row) ? text(row) : "";
        server.trouble.hangsUp = false;
        EXPECT_TRUE(waitUntil([&] { return shows(row) && text(row) != away; })) << away;
        popToMain();
        advance(3.5); // a line that keeps falling is given up
    }
}
