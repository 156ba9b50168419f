#include "game/screens/settings/BlackListController.h"
#include "game/screens/settings/BundingEmailController.h"
#include "game/screens/settings/FBSharedController.h"
#include "game/screens/settings/MoreHelpController.h"
#include "game/screens/settings/SettingAndExchangeGiftController.h"
#include "game/ui/pages.h"

void settingsScreens()
{
    addPages({
        {"MoreHelpController", plainPage<MoreHelpController>},
        {"SettingAndExchangeGiftController", plainPage<SettingAndExchangeGiftController>},
        {"BlackListController", plainPage<BlackListController>},
        {"FBSharedController", plainPage<FBSharedController>},
        {"BundingEmailController", plainPage<BundingEmailController>},
    });
}
