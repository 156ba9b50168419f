/*
 * Turns one way of removing a gem into a row with a button: either free, with fixed texts, or by
 * goods that are used if owned and bought if not. A tap sends the removal and closes the page.
 */
#include "game/screens/goods/GemRemovalCell.h"
#include "game/core/constants/sounds.h"
#include "game/core/sound.h"
#include "game/core/text/I18n.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/model/shops/ShopLogic.h"
#include "game/ui/UINavigationController.h"

GemRemovalCell::GemRemovalCell(const GemRemoval &removal) : removal(removal)
{
    btn_buy_new->setTapSound("-");
    if (removal.shopID) {
        showThing(removal.shopID);
        refreshNum();
        return;
    }
    lab_desc->setText(i18n("gems_free"));
    lab_detail->setText(i18n("gems_default_down"));
    img_icon->setPicture("gem_break.png");
    img_bg->setPicture("icon_material.png");
    lab_own->setVisible(false);
    showAction(i18n("items_lab_use"));
}

void GemRemovalCell::refreshNum()
{
    if (!removal.shopID)
        return;
    const auto owned = ShopLogic::GetOwnStateInfo(removal.shopID);
    showUseOrBuy(owned ? owned->Count : 0, ShopLogic::GetGoldPrice(removal.shopID));
    // Has to follow showUseOrBuy, which sets the button's state itself. A limit of 5 lets a gem of
    // level 5 through and locks the button for level 6.
    if (EquipGemLT::GetGemDownLV(removal.downCate) < EquipGemLT::GetGemLV(removal.gemoid.ObjectID))
        btn_buy_new->setEnabled(false);
}

void GemRemovalCell::btnBuyCheck()
{
    playSoundDeffect(Sound::PUT_BAG);
    // With goods in the bag the last argument is 0, otherwise it names what to buy. The free way
    // passes 0 too.
    equipCardMgr().UnloadGem(removal.equipid, removal.gemoid, removal.slot, removal.downCate,
                             count > 0 ? 0 : removal.shopID);
    if (UINavigationController *pages = gNavigationController())
        pages->popViewController();
}
