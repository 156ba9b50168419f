/*
 * Ties the pages of shared alliance activities to the functions that make their controllers, and
 * opens the reward layer when a red packet has been opened. Most controllers are made without
 * arguments; the help page and the two building pages need more and have makers of their own. Call
 * it before one of these pages is pushed.
 */
#include "game/screens/alliance/activitiesScreens.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/gViewEvent.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/screens/alliance/alliancePages.h"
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
Ref<UIViewController> helpPage(HelpFor whom)
{
    // The controller takes a bool, so HelpFor::Anyone becomes false and HelpFor::Slaves true.
    return make<AllianceHelpController>(whom == HelpFor::Slaves);
}

void showOpened(const RedPacketOpened &opened)
{
    // The event can come without data, and then no layer is opened.
    if (opened.data)
        make<RedPacketRewardLayer>(*opened.data)->open();
}
}

void activitiesScreens()
{
    // The last two pages are named by plain text, as alliancePages.h has no constants for them.
    // They also carry the kind of building they are about, which the others don't.
    addPages({
        {AllianceHelpPage, helpPage},
        {AllianceSupportPage, plainPage<AllianceSupportController>},
        {AllianceShopListPage, plainPage<AllianceShopListController>},
        {AllianceGiftPage, plainPage<AllianceGiftController>},
        {AllianceConstructionPage, plainPage<AllianceConstructionController>},
        {AllianceTechPage, plainPage<AllianceTechController>},
        {RedAndHomerPage, plainPage<redAndhomerController>},
        {"EmbassyController", pageAbout<EmbassyController>, Build_Cate::Build_Embassy},
        {"PalaceOfWarController", pageAbout<PalaceOfWarController>, Build_Cate::Build_WarHalls},
    });
    // Other listeners here are bound to a screen through this; this one has no owner, so it is
    // detached from the handle that on returns.
    gViewEvent().on(event_redPacket_successOpen, showOpened).detach();
}
