/*
 * Sets up the three tabs and the tip that tells how much experience a conversion brought. The tabs
 * build their own layers; this page only chooses the first one.
 */
#include "game/screens/heroes/list/HeroListController.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/heroes/list/HeroChipLayer.h"
#include "game/screens/heroes/list/HeroListLayer.h"
#include "game/screens/heroes/list/HeroResolveLayer.h"
#include "game/ui/UnlockTip.h"

void HeroListController::loadView()
{
    setTitle(i18n("hero_list"));
    load("tabs_page.csb");
    // The order has to match the enum Tab, which counts from 1. Until the op_HeroSYN step is
    // finished, the page opens on the shards.
    panel_tab->setTabs(*tabs,
                       {{i18n("hero"), tabOf<HeroListLayer>},
                        {i18n("hero_chip"), tabOf<HeroChipLayer>},
                        {i18n("hero_resolve"), tabOf<HeroResolveLayer>}},
                       newGuideMgr().getGuideIsFinish(op_HeroSYN) ? Heroes : Shards);
    gViewEvent().on(this, event_Update_Exp_Pool_Back, [](const ExpPoolChange &pool) {
        // A pool that shrinks or stays the same brings no tip.
        if (pool.differ > 0)
            popUnlockTip(i18n("change_success_des", {{"num", pool.differ}}), {1, 1});
    });
}
