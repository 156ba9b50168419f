/*
 * Shows the player's VIP level, his points towards the next one, the time left and the benefits.
 * refreshVIP draws what depends on level and points when playerMgr reports a change of either;
 * timeUpdate draws what depends on the active time once a second. loadView registers both and then
 * calls each once, so that the page is filled from the start.
 */
#include "game/screens/shops/vip/VIPController.h"
#include "game/core/TimeInfo.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/shops/VipLogic.h"
#include "game/rules/shops/VIPLT.h"
#include "game/screens/goods/PropGetController.h"
#include "game/screens/shops/vip/VIPLVDetailController.h"
#include "game/screens/shops/vip/vipBenefits.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/messages.h"
#include <algorithm>

namespace
{
int vipLevel()
{
    // Kept between 0 and the highest level, since the count serves as a key into the tables of
    // levels.
    return int(std::clamp<std::int64_t>(playerMgr().GetGoodsCount(VIP_LV), 0, VIPLT::GetMaxLv()));
}

double todaysPoints()
{
    const int lastDay = VIPLT::GetVIPLoginMaxDay(DailyLogin_VIP);
    // If the last day is 7, a run of 9 login days gives 7; a run of 0 gives 1.
    const int day = std::max(1, std::min(playerMgr().GetSerialLoginDays(), lastDay));
    return valueOf(VIPLT::GetVIPReward(day, DailyLogin_VIP), VIP_EXP);
}

}

void VIPController::loadView()
{
    setTitle(i18n("vip_title"));
    load("VIP.csb");
    // At level 0 the benefits of level 1 are listed.
    list->setDelegateClass([] { return vipBenefitRows(std::max(1, vipLevel())); });
    Button_openvip->onTap([] { openGetMore(VIP_ACTIVITY_SHOP_ITEM); });
    Button_addexp->onTap([] { openGetMore(VIP_GET_EXP_SHOP_ITEM); });
    btn_more->onTap([] { openOver<VIPLVDetailController>(vipLevel()); });
    btn_info->onTap(
        [] { explain(i18n("vip_title"), i18n("vip_tips1") + "\n" + i18n("vip_tips2"), WindowType::Medium); });

    for (const std::int64_t watched : {VIP_EXP, VIP_LV})
        playerMgr().addObjectIDEventListener(this, watched, 0, [this](auto &) { refreshVIP(); });
    every(1, [this] { timeUpdate(); });
    refreshVIP();
    timeUpdate();
}

void VIPController::refreshVIP()
{
    const int level = vipLevel();
    std::int64_t before = 0;
    // VIP_EXP is taken as the points within the current level, so the cost of the levels below is
    // added. With costs of 100, 200 and 400, level 3 and 50 points, before is 300, total 350 and
    // next 700, and the bar stands at 50 percent.
    for (int lower = 1; lower < level; ++lower)
        before += VIPLT::GetEXP(lower);
    const std::int64_t total = before + playerMgr().GetGoodsCount(VIP_EXP);
    // At level 0 the goal is the cost of level 1.
    const std::int64_t next = before + VIPLT::GetEXP(std::max(1, level));
    const bool isHighest = level == VIPLT::GetMaxLv();

    lab_vip_lv->setText(i18n("vip_title") + " " + std::to_string(level));
    LoadingBar_vipexp->setPercent(isHighest ? 100 : std::min(100.0, 100 * double(total) / double(next)));
    lab_exp_info->setText(outOf(total, next));
    // If 10 is the highest level, the pair there reads 9 and 10 instead of 10 and 11, and the bar
    // is full.
    lab_cur_vip->setText(std::to_string(isHighest ? level - 1 : level));
    lab_next_vip->setText(std::to_string(isHighest ? level : level + 1));
    Button_addexp->setVisible(!isHighest);
    list->refreshWithLine();
}

void VIPController::timeUpdate()
{
    // Level 0 counts as inactive whatever IsVipActive says. The remaining time is read only in the
    // active case.
    const bool isActive = vipLevel() >= 1 && VipLogic::IsVipActive();
    lab_cur_time->setText(isActive ? getTimeStringBySecondsWithDays(VipLogic::GetActiveTime()->remaining())
                                   : i18n("vip_touch_activate"));
    lab_have_get_exp->setText(i18n("vip_cur_login", {{"num", isActive ? todaysPoints() : 0}}));
    Label_Desc->setText(i18n(isActive ? "vip_desc" : "vip_desc2"));
    Button_openvip->setText(i18n(isActive ? "vip_btn_add" : "vip_btn_openvip"));
    Label_state->setText(i18n(isActive ? "vip_cur_privilege" : "vip_activate_privilege"));
    img_icon->setGrey(!isActive);
    Image_29->setVisible(isActive);
}
