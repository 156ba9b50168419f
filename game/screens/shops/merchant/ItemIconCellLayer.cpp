/*
 * Fills the cell of one prize from its id and count, choosing frame, icon and fragment sign by
 * category; the tap handler is optional.
 */
#include "game/screens/shops/merchant/ItemIconCellLayer.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/text/NumberText.h"
#include "game/screens/goods/goodsLook.h"

ItemIconCellLayer::ItemIconCellLayer(const ObjectCount &prize, std::function<void()> tapped)
{
    UseCSBFile("item_icon.csb");
    setAnchor(0.5, 0.5);
    const std::int64_t category = ItemLibClassify::GetCateIDOID(prize.id);
    const bool isFragment = category == HERO_PIECE || category == ARMY_PIECE;
    const bool isMoney = prize.id == GOLD || prize.id == CHIP_COIN;
    Panel_Data->setPicture(isFragment ? "Icon_Roulette_frame.png" : getGoodsFrame(prize.id));
    img_icon->setPicture(getLargeIcon(prize.id));
    img_fragment->setVisible(isFragment);
    // A count of 0 leaves even gold without a number, for callers that write the amount elsewhere.
    bmf_count->setText(isMoney && prize.count > 0 ? convertThousandToK(double(prize.count)) : "");
    setSelected(false);
    if (tapped)
        Panel_Data->onTap(std::move(tapped));
}
