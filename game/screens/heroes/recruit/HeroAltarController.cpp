#include "game/screens/heroes/recruit/HeroAltarController.h"

#include "game/core/text/I18n.h"
#include "game/screens/heroes/recruit/BuyHeroLayer.h"
#include "game/screens/heroes/recruit/HeroAltarLayer.h"

void HeroAltarController::loadView()
{
    BuildingBaseController::loadView();
    setbtnDeconstructBright();
    load("building_tabs.csb");
    tabs->setTitle({i18n("buy_hero"), i18n("hero_altar")}, [this](int tab) { showTab(tab); });
    showTab(Draws);
}

void HeroAltarController::showTab(int tab)
{
    panel_tab->show(tab, [&](Size room) -> Ref<Node> {
        if (tab == Draws)
            return make<BuyHeroLayer>(room);
        return make<HeroAltarLayer>(building, room);
    });
}
