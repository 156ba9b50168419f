/*
 * Shows the item that pays for a slot, how many the player owns and how many are needed, and sends
 * the request to open one. Price and count are read once, when the window is built, and aren't
 * updated while it stands. So each way on from here ends in closing it: the slot is granted, the
 * player goes to get more of the item, or the rally's page reports a new record.
 */
#include "game/screens/alliance/war/OpenHelpSlotWindow.h"
#include "game/core/Wish.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/alliance/war/AllianceBattleInfoController.h"
#include "game/screens/goods/PropGetController.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"

OpenHelpSlotWindow::OpenHelpSlotWindow(std::int64_t oid, std::int64_t need)
    : WindowBase({.title = i18n("open_slot"), .wType = WindowType::Custom, .Cheight = 330})
{
    load("alliance_open_slot.csb");
    const std::string name = DescriptionLT::GetName(oid);
    const std::int64_t owned = playerMgr().GetGoodsCount(oid);
    img_icon->setPicture(DescriptionLT::GetIcon(oid));
    lab_name->setText(name);
    lab_desc->setText(i18n("open_slot_desc", {{"name", name}, {"num", need}}));
    lab_own->setText(labelled(i18n("transmit_own"), owned));

    // With fewer than needed the button is disabled, so the request can't be sent from here.
    // Owning exactly the number needed is enough.
    btn_open->setEnabled(owned >= need);
    btn_open->onTap([this] {
        WaitingView::startWaiting(&*btn_open);
        allianceExtMgr().OpenHelpSlot();
        whenGranted(this, [this] { closeWindow(); });
    });
    btn_get->onTap([this] {
        openOver<PropGetController>(PropGetController::Shop{BATTLE_SLOT_SHOP_ITEM});
        closeWindow();
    });
    gViewEvent().on(this, event_Return_OpenSlot_Back,
                    [this] { closeWindow(); }); // the price isn't this one any more
}
