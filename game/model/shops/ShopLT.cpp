/*
 * Applies the day's consumption rate to gold prices, rounded up: at a rate of -0.25, 100 gold
 * becomes 75. Other shops and other currencies keep the catalogue's price.
 */
#include "game/model/shops/ShopLT.h"
#include "game/core/constants/objectCateID.h"
#include "game/model/city/CityMgr.h"

double ShopLT::todaysPrice(double gold)
{
    return std::ceil(gold * (1 + cityMgr().getExactActivites(ActivitiesType::Get_Consume)));
}

PairList ShopLT::GetCond(int shop, int good)
{
    const ShopGoods *goods = GetGoods(shop, good);
    PairList price = goods ? goods->Cond : PairList();
    if (shop == SHOP_ITEM)
        for (IdValue &part : price)
            if (part.id == GOLD)
                part.value = todaysPrice(part.value);
    return price;
}
