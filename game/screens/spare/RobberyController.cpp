/*
 * Sets up the page with two titled tabs and shows the empty-list layer for tab 1 alone.
 */
#include "game/screens/spare/RobberyController.h"
#include "game/core/text/I18n.h"

void RobberyController::loadView()
{
    setTitle(i18n("RobberyTitile"));
    load("site_lists.csb");
    tabs->setTitle({i18n("Robbery_Send"), i18n("Robbery_Get")},
                   [this](int tab) { transportLayer->setVisible(tab == 1); });
    tabs->switchTab(1);
}
