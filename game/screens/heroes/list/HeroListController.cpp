#include "game/screens/heroes/list/HeroListController.h"

#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/heroes/list/HeroChipLayer.h"
#include "game/screens/heroes/list/HeroResolveLayer.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/widgets/TabBar.h"

namespace
{
void popTipWin(const ExpPoolChange &pool)
{
    if (pool.differ > 0)
        popUnlockTip(i18n("change_success_des", {{"num", convertkDecimalStyle(pool.differ)}}), {1, 1});
}
}

HeroListController::HeroListController()
{
    setTitle(i18n("hero_list"));
}

void HeroListController::loadView()
{
    auto tabs = make<TabBarThreeBtnLayer>();
    tabs->setName("tabs");
    tabSize = {width(), room().height - tabs->height()};
    tabs->setPosition(0, tabSize.height);
    addChild(tabs, 101);
    tabs->setTitle({i18n("hero"), i18n("hero_chip"), i18n("hero_resolve")},
                   [this](int tab) { threeBtnListener(tab); });
    const int first = newGuideMgr().getGuideIsFinish(op_HeroSYN) ? Heroes : Shards;
    tabs->switchTab(first, true);
    threeBtnListener(first);
    gViewEvent().on(this, event_Update_Exp_Pool_Back, [](const ExpPoolChange &pool) { popTipWin(pool); });
    if (!heroMgr().knowsExpPool())
        heroMgr().sendUpdateExpPool();
}

void HeroListController::threeBtnListener(int tab)
{
    if (!views[tab]) {
        views[tab] = makeTab(tab);
        addChild(views[tab], 100);
    }
    if (tab == Heroes)
        heroes->refreshIfChanged();
    for (const auto &[number, view] : views)
        view->setVisible(number == tab);
}

Ref<Node> HeroListController::makeTab(int tab)
{
    if (tab == Shards)
        return make<HeroChipLayer>(tabSize);
    if (tab == Resolve)
        return make<HeroResolveLayer>(tabSize);
    heroes = make<HeroListLayer>(tabSize);
    return heroes;
}
