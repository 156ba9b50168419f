#include "game/screens/heroes/prison/CemeteryController.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/screens/heroes/prison/CemeteryCellLayer.h"

void CemeteryController::loadView()
{
    load("table_page.csb");
    list->setWhenEmpty(*nothing, {i18n("empty_tip_cemetery")});
    list->setDelegateClass([] {
        return rowsOf<CemeteryCellLayer>(heroMgr().GetHeroListByState(HeroState::Dead), &HeroItem::id);
    });
    // The list follows the heroes' own news, so a row needn't ask for it.
    gViewEvent().on(this, {event_relive_hero_success, event_heroSkill_Update},
                    [this] { list->refreshWithLine(); });
    startGuide(op_Cemetery);
}
