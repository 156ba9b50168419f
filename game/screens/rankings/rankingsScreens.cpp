/*
 * Tells the page registry how to make each ranking page, so that callers can push a page by its
 * constant without including its class. rankingsScreens has to run before the first of these pages
 * is pushed.
 */
#include "game/screens/rankings/RankController.h"
#include "game/screens/rankings/RankDetailLayer.h"
#include "game/screens/rankings/RankHonorandkillLayer.h"
#include "game/screens/rankings/hall/HallOfFameController.h"
#include "game/screens/rankings/hall/HallOfFameRuleLayer.h"
#include "game/screens/rankings/rankingsPages.h"
#include "game/ui/pages.h"

namespace
{
// Unpacks the page's one argument, because RankDetailLayer takes the kind and the event
// separately.
Ref<UIViewController> rankingPage(Ranking ranking)
{
    return make<RankDetailLayer>(ranking.kind, ranking.event);
}
}

void rankingsScreens()
{
    addPages({
        {RankingsPage, plainPage<RankController>},
        {RankHonorAndKillPage, plainPage<RankHonorandkillLayer>},
        {RankDetailPage, rankingPage},
        {LastRankDetailPage, pageAbout<LastRankDetailLayer>},
        {HallOfFamePage, plainPage<HallOfFameController>},
        {HallOfFameRulePage, pageAbout<HallOfFameRuleLayer>},
    });
}
