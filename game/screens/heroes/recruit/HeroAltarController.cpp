/*
 * Fills the building's page with its two tabs; the second has a maker of its own because
 * HeroAltarLayer also needs the building's id.
 */
#include "game/screens/heroes/recruit/HeroAltarController.h"
#include "game/core/text/I18n.h"
#include "game/screens/heroes/recruit/BuyHeroLayer.h"
#include "game/screens/heroes/recruit/HeroAltarLayer.h"

void HeroAltarController::loadView()
{
    load("building_tabs.csb");
    panel_tab->setTabs(
        *tabs, {{i18n("buy_hero"), tabOf<BuyHeroLayer>},
                {i18n("hero_altar"), [this](Size room) { return make<HeroAltarLayer>(building, room); }}});
}
