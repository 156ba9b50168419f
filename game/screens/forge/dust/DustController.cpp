/*
 * Sets up the dust page with two tabs, opens it on the first, and makes the layer that belongs to
 * the chosen tab.
 */
#include "game/screens/forge/dust/DustController.h"
#include "game/core/text/I18n.h"
#include "game/screens/forge/dust/DustCompromiseLayer.h"
#include "game/screens/forge/dust/DustResolveLayer.h"

void DustController::loadView()
{
    setTitle(i18n("dust"));
    load("tabs_page.csb");
    tabs->setTitle({i18n("dust_compite_title"), i18n("dust_resolve")}, [this](int tab) { showTab(tab); });
    showTab(1);
}

void DustController::showTab(int tab)
{
    Node &shown = panel_tab->show(tab, [tab](Size room) -> Ref<Node> {
        if (tab == 1)
            return make<DustCompromiseLayer>(room);
        return make<DustResolveLayer>(room);
    });
    // Refilled at each showing, since the layer's constructor does not call refreshView itself;
    // marks left from before are dropped.
    if (auto *resolve = dynamic_cast<DustResolveLayer *>(&shown))
        resolve->refreshView();
}
