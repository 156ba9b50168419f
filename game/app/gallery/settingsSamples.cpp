#include "game/app/gallery/Samples.h"
#include "game/core/gViewEvent.h"
#include "game/model/settings/SharedMgr.h"
#include "game/screens/settings/BlackListController.h"
#include "game/screens/settings/BundingEmailController.h"
#include "game/screens/settings/FBSharedController.h"
#include "game/screens/settings/MoreHelpController.h"
#include "game/screens/settings/SettingAndExchangeGiftController.h"

Samples settingsSamples()
{
    return {nullptr,
            {
                {"more", [] { push(make<MoreHelpController>()); }},
                {"settings", [] { push(make<SettingAndExchangeGiftController>()); }},
                {"block_list", [] { push(make<BlackListController>()); }},
                {"share",
                 [] {
                     push(make<FBSharedController>());
                     gViewEvent().dispatch(event_request_shared_data_success);
                 }},
                {"bind_email", [] { push(make<BundingEmailController>()); }},
            }};
}
