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
    load("hall_of_fame.csb");
    find<TabBar>("tabs")->setTitle({i18n("hall_of_fame"), i18n("honor_rank"), i18n("honor_privilege")},
                                   [this](int tab) { showTab(tab); });
    taskMgr().RequestPlayTime();
    showTab(Hall);
}

// Profiles and the chat read the whole list.
void HallOfFameController::viewDidDisappear()
{
    SimpleControllerBase::viewDidDisappear();
    rankingMgr().ReqRankingList(RL_HallOfFameRank);
}

void HallOfFameController::showTab(int tab)
{
    const Size area = panel_tab->size();
    if (hall)
        std::exchange(hall, nullptr)->removeFromParent();
    if (tab == Hall)
        panel_tab->addChild(hall = makeHallTab(area));
    if (tab == Honors && !honors)
        panel_tab->addChild(honors = make<HonorRankLayer>(area));
    if (tab == Privileges && !privileges)
        panel_tab->addChild(privileges = make<HallPrivilegelayer>(area));
    if (honors)
        honors->setVisible(tab == Honors);
    if (privileges)
        privileges->setVisible(tab == Privileges);
}
