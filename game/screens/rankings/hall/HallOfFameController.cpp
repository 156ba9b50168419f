/*
 * Switches between the three tabs and starts with the hall. showTab takes the old hall page out by
 * its tag, so that it is built again from the ranking as it then stands; the other pages aren't
 * removed here. Play time is requested on load, the full ranking on leaving.
 */
#include "game/screens/rankings/hall/HallOfFameController.h"
#include "game/core/text/I18n.h"
#include "game/model/rankings/RankingMgr.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/screens/rankings/hall/HallOfFameLayer.h"
#include "game/screens/rankings/hall/HallPrivilegelayer.h"
#include "game/screens/rankings/hall/HonorRankLayer.h"
#include "game/ui/widgets/TabBar.h"

void HallOfFameController::loadView()
{
    setTitle(i18n("honor_place"));
    load("tabs_page.csb");
    part<TabBar>("tabs").setTitle({i18n("hall_of_fame"), i18n("honor_rank"), i18n("honor_privilege")},
                                  [this](int tab) { showTab(tab); });
    taskMgr().RequestPlayTime();
    showTab(Hall);
}

// Profiles and the chat read the whole list.
void HallOfFameController::viewDidDisappear()
{
    HallPage::viewDidDisappear();
    rankingMgr().ReqRankingList(RL_HallOfFameRank);
}

void HallOfFameController::showTab(int tab)
{
    // The three best may have changed.
    if (Node *hall = panel_tab->childByTag(Hall))
        hall->removeFromParent();
    panel_tab->show(tab, [tab](Size room) -> Ref<Node> {
        if (tab == Hall)
            return makeHallTab(room);
        if (tab == Honors)
            return make<HonorRankLayer>(room);
        // Whatever is neither Hall nor Honors ends here, Privileges among them.
        return make<HallPrivilegelayer>(room);
    });
}
