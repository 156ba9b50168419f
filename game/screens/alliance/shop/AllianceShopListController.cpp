/*
 * Leads to three alliance shops and shows the player's loyalty and medals above them. Each menu
 * entry opens the same controller class under another page name, with the currency that the shop
 * takes. loadView() sets up the menu and the listeners, and showBalances() writes both numbers
 * whenever one of them changes.
 */
#include "game/screens/alliance/shop/AllianceShopListController.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceExtLogic.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/alliance/shop/shopPages.h"
#include "game/ui/UINavigationController.h"

void AllianceShopListController::loadView()
{
    setTitle(i18n("alliance_shop"));
    load("lian_meng4.csb");
    menu->setItemList({
        {i18n("contribution_shop"), "icon_alliance_shop.png",
         [] { openAs<AllianceShopBaseController>("AllianceShopController", LOYAL_POINT); }},
        {i18n("items_menu"), "icon_alliance_article.png",
         [] { openAs<AllianceShopBaseController>("AllianceCatalogueController", ALLIANCE_FUND); }},
        {i18n("honormedal_shhop"), "icon_alliance_holycity.png",
         [] { openAs<AllianceShopBaseController>("AllianceHonorMedalController", HONOR_MEDAL); }},
    });
    // Loyalty changes are reported by the alliance's manager and medals by the player's, hence two
    // listeners.
    allianceBaseMgr().addCateIDEventListener(this, LOYAL_POINT, [this](auto &) { showBalances(); });
    playerMgr().addObjectIDEventListener(this, HONOR_MEDAL, 0, [this](auto &) { showBalances(); });
    // The listeners answer to changes, so the first numbers have to be written by hand.
    showBalances();
}

void AllianceShopListController::showBalances()
{
    lab_loyalty->setText("x " + convertThousandToK(double(AllianceExtLogic::GetAllianceLoyalty())));
    lab_medals->setText("x " + convertThousandToK(double(AllianceExtLogic::GetBalance(HONOR_MEDAL))));
}
