/*
 * Registers a maker for each page constant of settingsPages.h, in a single call to addPages. A new
 * settings page needs its constant there, and its include and its entry in this list.
 */
#include "game/screens/settings/BlackListController.h"
#include "game/screens/settings/BundingEmailController.h"
#include "game/screens/settings/FBSharedController.h"
#include "game/screens/settings/MoreHelpController.h"
#include "game/screens/settings/SettingAndExchangeGiftController.h"
#include "game/screens/settings/settingsPages.h"
#include "game/ui/pages.h"

void settingsScreens()
{
    addPages({
        {MoreHelpPage, plainPage<MoreHelpController>},
        {ExchangeGiftPage, plainPage<SettingAndExchangeGiftController>},
        {BlackListPage, plainPage<BlackListController>},
        {FBSharedPage, plainPage<FBSharedController>},
        {BundingEmailPage, plainPage<BundingEmailController>},
    });
}
