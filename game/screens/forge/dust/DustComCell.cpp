/*
 * Draws one dust slot and lets the entry last given to setData() decide what a tap does: offer the
 * next slot, open the choice of materials, or name the material in it. What the minus does is up
 * to the callback from the constructor.
 */
#include "game/screens/forge/dust/DustComCell.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/rules/forge/EquipGemLT.h"
#include "game/screens/forge/dust/DustComDetailLayer.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/UnlockTip.h"

namespace
{
// Whichever is tapped, the slots open in their order.
int nextSlot()
{
    return dustMgr().GetDustIsUnlockItemCount() + 1;
}

void offerNextSlot()
{
    // The number is fixed when the offer is made, so price and request concern the same slot: with
    // 2 unlocked, it is slot 3. Without a price nothing is offered.
    const auto offered = nextSlot();
    if (const auto price = EquipGemLT::GetMaterialGold(offered))
        askToPay(
            i18n("dust_costGold_tip", {{"count", *price}}),
            [offered] { dustMgr().ReqDustQueue(DustOperation::addMaterial, offered); },
            [offered] { return nextSlot() != offered; }); // the one after it costs more
}
}

DustComCell::DustComCell(std::function<void()> takeOut)
{
    UseCSBFile("dust_slot.csb");
    btn_slot->onTap([this] { tapped(); });
    btn_minus->onTap(std::move(takeOut));
    // Gives the pictures a defined state before the first real entry arrives.
    setData({});
}

void DustComCell::setData(const DustSlot &entry)
{
    slot = entry;
    // An id counts as an order only in an unlocked slot.
    const bool hasOrder = slot.isUnlock && slot.id > 0;
    img_lock->setVisible(!slot.isUnlock);
    img_add->setVisible(slot.isUnlock && !hasOrder);
    btn_minus->setVisible(hasOrder);
    anim_chest->setVisible(hasOrder && slot.status == DustSlot::Producing);
    img_icon->setPicture(hasOrder ? DescriptionLT::GetIcon(EquipGemLT::DustMaterileList(slot.id)) : "");
    btn_slot->setPicture(slot.isUnlock ? "icon_material.png" : "field.png");
}

void DustComCell::tapped() const
{
    if (!slot.isUnlock)
        return offerNextSlot();
    if (slot.id <= 0)
        return openOver<DustComDetailLayer>();
    const std::int64_t material = EquipGemLT::DustMaterileList(slot.id);
    popUnlockTip(DescriptionLT::GetName(material), {material});
}
