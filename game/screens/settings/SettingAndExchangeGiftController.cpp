/*
 * Puts the settings and the gift exchange on one page with tabs. loadView builds the bar and opens
 * tab 1; a tap on the bar comes back through show, which gives panel_tab a maker that builds the
 * content to the room it is handed.
 */
#include "game/screens/settings/SettingAndExchangeGiftController.h"
#include "game/core/text/I18n.h"
#include "game/screens/settings/GiftExchangeController.h"
#include "game/screens/settings/SettingController.h"

void SettingAndExchangeGiftController::loadView()
{
    setTitle(i18n("setting_title"));
    load("tabs_page.csb");
    tabs->setTitle({i18n("btn_title_setup"), i18n("gift_change")}, [this](int tab) { show(tab); });
    show(1);
}

void SettingAndExchangeGiftController::show(int tab)
{
    panel_tab->show(tab, [tab](Size room) -> Ref<Node> {
        if (tab == 1)
            return make<SettingController>(room);
        auto exchange = make<GiftExchangeController>();
        exchange->setAnchor(0.5, 1);
        exchange->setPosition(room.width / 2, room.height);
        return exchange;
    });
}
