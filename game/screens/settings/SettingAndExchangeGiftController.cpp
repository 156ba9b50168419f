#include "game/screens/settings/SettingAndExchangeGiftController.h"
#include "game/core/text/I18n.h"
#include "game/screens/settings/GiftExchangeController.h"
#include "game/screens/settings/SettingController.h"

SettingAndExchangeGiftController::SettingAndExchangeGiftController()
{
    setTitle(i18n("setting_title"));
}

void SettingAndExchangeGiftController::viewDidLoad()
{
    load("tabs_page.csb");
    tabs->setTitle({i18n("btn_title_setup"), i18n("gift_change")}, [this](int tab) { show(tab); });
    show(1);
}

void SettingAndExchangeGiftController::show(int tab)
{
    if (tab == 1 && !setting) {
        setting = make<SettingController>(panel_content->size());
        panel_content->addChild(setting);
    }
    if (tab == 2 && !exchange) {
        exchange = make<GiftExchangeController>();
        exchange->setAnchor(0.5, 1);
        exchange->setPosition(panel_content->width() / 2, panel_content->height());
        panel_content->addChild(exchange);
    }
    setting->setVisible(tab == 1);
    if (exchange)
        exchange->setVisible(tab == 2);
}
