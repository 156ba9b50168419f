#include "game/screens/heroes/recruit/HeroAltarController.h"

#include "game/core/text/I18n.h"
#include "game/screens/heroes/recruit/BuyHeroLayer.h"
#include "game/screens/heroes/recruit/HeroAltarLayer.h"
#include "game/ui/widgets/TabBar.h"

void HeroAltarController::loadView()
{
    BuildingBaseController::loadView();
    setbtnDeconstructBright();
    auto tabs = make<TabBarThreeBtnLayer>();
    tabs->setName("tabs");
    tabSize = {width(), room().height - tabs->height()};
    tabs->setPosition(0, tabSize.height);
    tabs->setTitle({i18n("buy_hero"), i18n("hero_altar")}, [this](int tab) { showTab(tab); });
    addChild(tabs, 101);
    showTab(Draws);
}

void HeroAltarController::showTab(int tab)
{
    if (Ref<Node> &panel = panels[tab]; !panel) {
        if (tab == Draws)
            panel = make<BuyHeroLayer>(tabSize);
        else
            panel = make<HeroAltarLayer>(building, tabSize);
        addChild(panel, 100);
    }
    for (const auto &[number, panel] : panels)
        panel->setVisible(number == tab);
}
