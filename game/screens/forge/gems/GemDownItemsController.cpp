/*
 * Lists the ways to take a gem out of its socket, one row each, and carries out the one the player
 * taps. A row made without tongs shows the bare hand and stays as it is; a row with tongs is
 * redrawn when the bag or the prices change. A tap runs through btnBuyCheck to the callback from
 * loadView, which unloads the gem and closes the page.
 */
#include "game/screens/forge/gems/GemDownItemsController.h"
#include "engine/widget/ListView.h"
#include "game/core/Wish.h"
#include "game/core/constants/equipment.h"
#include "game/core/constants/items.h"
#include "game/core/constants/qualities.h"
#include "game/core/constants/sounds.h"
#include "game/core/sound.h"
#include "game/core/text/I18n.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/model/forge/EquipGemLogic.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/shops/ShopLogic.h"
#include "game/rules/forge/EquipGemLT.h"
#include "game/screens/goods/GoodsRow.h"
#include "game/screens/goods/goodsLook.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/payGold.h"

namespace
{
// One way to take the gem out.
class GemRemovalCell : public GoodsRow
{
public:
    GemRemovalCell(GemDown_Cate way, int tongs, ObjectId equipment, ObjectId gem,
                   std::function<void(int bought)> remove)
        : way(way), tongs(tongs), gem(gem), remove(std::move(remove))
    {
        setName("removal_" + std::to_string(int(way)));
        btn_buy_new->setTapSound("-");
        if (!tongs) {
            showHand(equipment);
            return;
        }
        showThing(tongs);
        showTongs();
        bagMgr().addModuleEventListener(this, [this](const auto &) { showTongs(); });
        whenPricesChange(*this, [this] { showTongs(); });
    }

private:
    void showHand(ObjectId equipment)
    {
        lab_desc->setText(i18n("gems_free"));
        // The second line, about keeping the gem by breaking the piece down, is left out for an
        // orange piece.
        const bool mayBreakDown = EquipGemLogic::GetColor(equipment.ObjectID) != Colors::ORANGE;
        lab_detail->setText(i18n("gems_default_down", {{"gem", nameWithLevel(gem.ObjectID)}}) +
                            (mayBreakDown ? "\n" + i18n("gems_kept_by_breaking_down") : ""));
        img_icon->setPicture("gem_break.png");
        img_bg->setPicture("icon_material.png");
        lab_own->setVisible(false);
        showAction(i18n("items_lab_use"));
        btn_buy_new->setPicture("btn_danger.png");
    }

    void showTongs()
    {
        const auto owned = ShopLogic::GetOwnStateInfo(tongs);
        showUseOrBuy(owned ? owned->Count : 0, ShopLogic::GetGoldPrice(tongs), false);
        // Comes after showUseOrBuy, so that this setting of the button is the last. Tongs serve
        // gems up to their own level: with a limit of 5, a gem of level 5 can be taken out and one
        // of 6 can't.
        if (EquipGemLT::GetGemDownLV(way) < EquipGemLT::GetGemLV(gem.ObjectID))
            btn_buy_new->setEnabled(false);
    }

    // Hands on what has to be bought first: 0 when some are owned, else the id of the tongs. The
    // bare hand has tongs 0 and so never buys.
    void btnBuyCheck() override { remove(count > 0 ? 0 : tongs); }

    const GemDown_Cate way;
    const int tongs; // the goods that are; 0: the bare hand
    const ObjectId gem;
    const std::function<void(int bought)> remove;
};
}

void GemDownItemsController::loadView()
{
    setTitle(i18n("gems_item_title"));
    ListView &list = load("gem_removal.csb").part<ListView>("list");
    // Down_Normal is paired with 0, which sends GemRemovalCell down the path of the bare hand.
    for (const auto &[way, tongs] : {std::pair{Down_Normal, 0},
                                     {Down_Primary, SHOP_TONGS[0]},
                                     {Down_Middle, SHOP_TONGS[1]},
                                     {Down_High, SHOP_TONGS[2]}})
        list.addItem(make<GemRemovalCell>(way, tongs, equipid, gemoid, [this, way = way](int bought) {
            playSoundDeffect(Sound::PUT_BAG);
            equipCardMgr().UnloadGem(equipid, gemoid, slot, way, bought);
            // Only the bare hand breaks the gem. Its name is copied into the callback, so the tip
            // needs nothing from the page, which is closed right after.
            if (way == Down_Normal)
                whenGranted([gem = nameWithLevel(gemoid.ObjectID)] {
                    popUnlockTip(i18n("gem_is_broken", {{"gem", gem}}));
                });
            closePage(*this);
        }));
}
