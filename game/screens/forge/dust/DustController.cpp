#include "game/screens/forge/dust/DustController.h"
#include "game/core/text/I18n.h"
#include "game/screens/forge/dust/DustCompromiseLayer.h"

void DustController::loadView()
{
    setTitle(i18n("dust"));
    load("tabbed_page.csb");
    tabs->setTitle({i18n("dust_compite_title"), i18n("dust_resolve")}, [this](int tab) { showTab(tab); });
    production = make<DustCompromiseLayer>(panel_tab->size());
    panel_tab->addChild(production);
}

void DustController::showTab(int tab)
{
    const bool resolving = tab == 2;
    if (resolving && !resolve) {
        resolve = make<DustResolveLayer>(panel_tab->size());
        panel_tab->addChild(resolve);
    }
    production->setVisible(!resolving);
    if (resolve)
        resolve->setVisible(resolving);
    if (resolving)
        resolve->refreshView();
}
