/*
 * Fills the head of a window about one offer with the frame, icon, name and description of its
 * item.
 */
#include "game/screens/alliance/shop/AllianceGoodsWindow.h"
#include "engine/tree/Sprite.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/screens/goods/goodsLook.h"

// Nothing is loaded yet: a derived window calls load() with its own layout, which must hold the
// four parts named there.
AllianceGoodsWindow::AllianceGoodsWindow(const AllianceOffer &offer, const std::string &title, double height)
    : WindowBase({.title = title, .wType = WindowType::Custom, .Cheight = height}), offer(offer)
{
}

void AllianceGoodsWindow::load(std::string_view layout)
{
    // The qualifier is needed, since a bare load() would call this method again without end.
    Node &root = WindowBase::load(layout);
    const std::int64_t item = offer.item();
    root.part<Panel>("img_item_bg").setPicture(getGoodsFrame(item));
    root.part<Sprite>("img_item_icon").setPicture(DescriptionLT::GetIcon(item));
    root.part<Label>("lab_desc").setText(DescriptionLT::GetName(item));
    root.part<Label>("lab_detail").setText(DescriptionLT::GetDes(item));
}
