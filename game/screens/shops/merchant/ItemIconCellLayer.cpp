#include "game/screens/shops/merchant/ItemIconCellLayer.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/text/NumberText.h"
#include "game/screens/goods/goodsLook.h"

ItemIconCellLayer::ItemIconCellLayer(const RewardPair &prize, std::function<void()> tapped)
{
    UseCSBFile("item_icon.csb");
    setAnchor(0.5, 0.5);
    const std::int64_t category = ItemLibClassify::GetCateIDOID(prize.key);
    const bool isFragment = category == HERO_PIECE || category == ARMY_PIECE;
    const bool isMoney = prize.key == GOLD || prize.key == CHIP_COIN;
    Panel_Data->setPicture(isFragment ? "Icon_Roulette_frame.png" : getGoodsFrame(prize.key));
    img_icon->setPicture(getLargeIcon(prize.key));
    img_fragment->setVisible(isFragment);
    bmf_count->setText(isMoney && prize.value > 0 ? convertThousandToK(double(prize.value)) : "");
    setSelected(false);
    if (tapped)
        Panel_Data->onTap(std::move(tapped));
}
