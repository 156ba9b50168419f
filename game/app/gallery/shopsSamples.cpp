#include "game/app/gallery/Samples.h"
#include "game/core/constants/objectCateID.h"
#include "game/model/shops/ShopMgr.h"
#include "proto/ShopPB.pb.h"
#include "proto/globalcmd.h"

namespace
{
void openShop(int shop)
{
    shopMgr().ReqShopInfo(shop);
    tutorial::ShopPB reply;
    reply.set_managerid(shop);
    for (const int number : ShopLT::GetShopIDList(shop)) {
        const ShopGoods &goods = *ShopLT::GetGoods(number);
        auto &entry = *reply.add_shopitem();
        entry.set_shopid(number);
        entry.set_detailtab(goods.DetailTab);
        auto &price = *entry.add_cond();
        price.set_key(goods.Cond.front().id);
        price.set_value(std::int64_t(goods.price()));
        auto &content = *entry.add_result();
        content.set_key(goods.Result.front().key);
        content.set_value(std::int64_t(goods.Result.front().value));
    }
    hear(CMD_SHOP_MODULE, STC_REQUEST_SHOP_DATA_BACK, reply);
}
}

Samples shopsSamples()
{
    return {[] { openShop(SHOP_ITEM); }, {}};
}
