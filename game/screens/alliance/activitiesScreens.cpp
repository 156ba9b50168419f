#include "game/screens/alliance/activitiesScreens.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/gViewEvent.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/screens/alliance/embassy/AllianceSupportController.h"
#include "game/screens/alliance/embassy/EmbassyController.h"
#include "game/screens/alliance/gifts/AllianceConstructionController.h"
#include "game/screens/alliance/gifts/AllianceGiftController.h"
#include "game/screens/alliance/help/AllianceHelpController.h"
#include "game/screens/alliance/packets/RedPacketRewardLayer.h"
#include "game/screens/alliance/packets/redAndhomerController.h"
#include "game/screens/alliance/shop/AllianceShopListController.h"
#include "game/screens/alliance/technology/AllianceTechController.h"
#include "game/screens/alliance/war/PalaceOfWarController.h"
#include "game/ui/pages.h"

namespace
{
// With an argument, at the tab of the slaves.
Ref<UIViewController> helpPage(ObjectId toSlave)
{
    return make<AllianceHelpController>(toSlave.ObjectID != 0);
}

void showOpened(const RedPacketOpened &opened)
{
    if (opened.data)
        make<RedPacketRewardLayer>(*opened.data)->open();
}
}

void activitiesScreens()
{
    addPages({
        {"AllianceHelpController", helpPage},
        {"AllianceSupportController", plainPage<AllianceSupportController>},
        {"AllianceShopListController", plainPage<AllianceShopListController>},
        {"AllianceGiftController", plainPage<AllianceGiftController>},
        {"AllianceConstructionController", plainPage<AllianceConstructionController>},
        {"AllianceTechController", plainPage<AllianceTechController>},
        {"redAndhomerController", plainPage<redAndhomerController>},
        {"EmbassyController", pageAbout<EmbassyController>, Build_Cate::Build_Embassy},
        {"PalaceOfWarController", pageAbout<PalaceOfWarController>, Build_Cate::Build_WarHalls},
    });
    gViewEvent().on(event_redPacket_successOpen, showOpened).detach();
}
