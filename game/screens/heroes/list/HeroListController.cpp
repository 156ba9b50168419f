#include "game/screens/heroes/list/HeroListController.h"

#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/heroes/list/HeroChipLayer.h"
#include "game/screens/heroes/list/HeroResolveLayer.h"
#include "game/ui/UnlockTip.h"

namespace
{
void popTipWin(const ExpPoolChange &pool)
{
    if (pool.differ > 0)
        popUnlockTip(i18n("change_success_des", {{"num", pool.differ}}), {1, 1});
}
}

HeroListController::HeroListController()
{
    setTitle(i18n("hero_list"));
}

void HeroListController::loadView()
{
    load("tabs_page.csb");
    tabs->setTitle({i18n("hero"), i18n("hero_chip"), i18n("hero_resolve")},
                   [this](int tab) { threeBtnListener(tab); });
    tabs->switchTab(newGuideMgr().getGuideIsFinish(op_HeroSYN) ? Heroes : Shards);
    gViewEvent().on(this, event_Update_Exp_Pool_Back, [](const ExpPoolChange &pool) { popTipWin(pool); });
    if (!heroMgr().knowsExpPool())
        heroMgr().sendUpdateExpPool();
}

void HeroListController::threeBtnListener(int tab)
{
    panel_tab->show(tab, [&](Size room) { return makeTab(tab, room); });
    if (tab == Heroes)
        heroes->refreshIfChanged();
}

Ref<Node> HeroListController::makeTab(int tab, Size room)
{
    if (tab == Shards)
        return make<HeroChipLayer>(room);
    if (tab == Resolve)
        return make<HeroResolveLayer>(room);
    heroes = make<HeroListLayer>(room);
    return heroes;
}
