/*
 * Checks a draw before it is requested. Each check returns true without a word, or shows a popup
 * and returns false, so a caller has only to stop. The popup's button may lead on to a shop.
 */
#include "game/screens/heroes/recruit/drawChecks.h"
#include "game/core/ErrHandle.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/text/I18n.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/shops/VipLogic.h"
#include "game/screens/goods/PropGetController.h"

namespace
{
bool refuse(MessageBox box)
{
    ErrHandle::PopupTip(std::move(box));
    return false;
}

bool leadToShop(const char *why, const char *button, int shop)
{
    return refuse({.title = i18n("tip_error_recharge_title"),
                   .content = i18n(why),
                   .btnTitle = i18n(button),
                   .callback = [shop] { openGetMore(shop); }});
}
}

bool hasRoomFor(DrawCount count)
{
    if (heroMgr().count() >= hero_max)
        return refuse({.content = i18n("hero_max_limit_num")});
    // Ten draws have a limit of their own. It is tested second, so that a full list gets its own
    // message.
    if (count == DrawCount::Ten && heroMgr().count() >= HeroMaxForTenDraws)
        return refuse({.content = i18n("hero_max_limit")});
    return true;
}

bool canPay(const DrawPrice &price, DrawCount count, const std::string &titleWithoutSilver)
{
    // The whole count is compared: at 100 a draw, ten for 900 need 900, and exactly 900 will do.
    if (playerMgr().GetGoodsCount(price.key) >= price.forDraws(count))
        return true;
    if (price.key == SILVER)
        return refuse({.title = titleWithoutSilver,
                       .content = i18n("tip_errdefine_104"),
                       .btnTitle = i18n("items_lab_buy"),
                       .callback = [] { screens().openGetResource(SILVER); }});
    ErrHandle::PopGoToRecharge();
    return false;
}

bool isVipEnough()
{
    // Asked first, because a high enough level doesn't help while VIP isn't active. A needed level
    // that isn't known counts as 0 below.
    if (!VipLogic::IsVipActive())
        return leadToShop("player_info_no_vip", "vip_btn_openvip", VIP_ACTIVITY_SHOP_ITEM);
    if (playerMgr().GetGoodsCount(VIP_LV) < buyHeroMgr().getNeedVipLV().value_or(0))
        return leadToShop("tip_errdefine_100", "add_vip_exp", VIP_GET_EXP_SHOP_ITEM);
    return true;
}
