/*
 * Shows one VIP level at a time and steps through them in a ring. Both buttons and the first
 * display go through browse, which changes level and refreshes the list.
 */
#include "game/screens/shops/vip/VIPLVDetailController.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/text/I18n.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/shops/VipLogic.h"
#include "game/rules/shops/VIPLT.h"
#include "game/screens/shops/vip/vipBenefits.h"

void VIPLVDetailController::loadView()
{
    setTitle(i18n("vip_title"));
    load("vip_detail_huadong.csb");
    // The rows are built from level when the list asks, so browse need only change it and refresh.
    list->setDelegateClass([this] { return vipBenefitRows(level); });
    btn_left->onTap([this] { browse(-1); });
    btn_right->onTap([this] { browse(1); });
    browse(0);
}

void VIPLVDetailController::browse(int step)
{
    const int levels = VIPLT::GetMaxLv();
    // Levels count from 1, so the sum works from 0 and wraps. With 10 levels, a step of -1 from 1
    // gives (0 - 1 + 10) % 10 + 1 = 10. GetMaxLv must not be 0, as it divides.
    level = (level - 1 + step + levels) % levels + 1;
    lab_level->setText("VIP " + std::to_string(level));
    // In colour only if the player has reached this level and VIP is active.
    img_vip->setGrey(playerMgr().GetGoodsCount(VIP_LV) < level || !VipLogic::IsVipActive());
    list->refreshView();
}
