/*
 * Works out how many units of the second builder's time cover the gap between his remaining time
 * and the work ahead, and buys that many in the shop. The constructor fills the labels at once and
 * then each second, so needNum is set before the buy button can be tapped. The purchase takes the
 * number last shown.
 */
#include "game/screens/city/buildings/BuyBuildingQueuePopWin.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/shops/ShopLogic.h"
#include "game/model/shops/ShopMgr.h"
#include "game/ui/WaitingView.h"
#include <algorithm>

BuyBuildingQueuePopWin::BuyBuildingQueuePopWin(std::int64_t time)
    : WindowBase({.title = i18n("tip_default_title"), .wType = WindowType::Custom, .Cheight = 450}),
      time(time)
{
    load("jian_zao_dui_lie_win.csb");
    btn_buy->onTap([this] { btnBuyCheck(); });
    btn_cancel->onTap([this] { closeWindow(); });
    refresh();
    every(1, [this] { refresh(); });
}

void BuyBuildingQueuePopWin::refresh()
{
    const Buff *builder = buffMgr().GetBuff(PropertyAdditionID::ExConstructQue);
    // A builder whose boost has run out altogether counts as having no time left.
    const std::int64_t remaining = builder ? builder->timeInfo->remaining() : 0;
    const std::int64_t each = ObjectLT::GetNeedTime(SecondBuilder).value_or(86400);
    // Rounds up to whole units: for 200000 seconds of work with 10000 left and units of 86400, the
    // missing 190000 give 3. The lower bound keeps the order at one unit even when nothing is
    // missing.
    needNum = std::max<std::int64_t>(1, (time - remaining + each - 1) / each);
    lab_time_num->setText(getTimeStringBySecondsWithDays(remaining));
    lab_need_num->setText(std::to_string(needNum));
    const auto goods = ShopLogic::GetInfoByShopID(SHOP_BUILD);
    // The price is left blank when the shop has no such entry.
    lab_gold->setText(goods ? convertkDecimalStyle(std::int64_t(goods->price()) * needNum) : "");
}

void BuyBuildingQueuePopWin::btnBuyCheck()
{
    WaitingView::startWaiting();
    shopMgr().BuyInShop(SHOP_ITEM, SHOP_BUILD, needNum, true);
    closeWindow();
}
