/*
 * Shows one offer as a banner and fills it again on every change in rechargeMgr(). The price
 * button orders the offer, the other one opens its details.
 */
#include "game/screens/shops/recharge/FirstPay.h"
#include "game/core/text/I18n.h"
#include "game/model/shops/RechargeMgr.h"
#include "game/screens/shops/recharge/RechargeCell.h"
#include "game/screens/shops/recharge/offerLook.h"
#include "game/ui/WaitingView.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/widgets/Countdown.h"

namespace
{
// 99 or more counts as unlimited and gives no text, 1 has a wording of its own, and 5 is written
// as a number.
std::string limitText(int left)
{
    constexpr int Plenty = 99;
    if (left >= Plenty)
        return "";
    return left == 1 ? i18n("first_xiangou") : i18n("first_pay_xiangou", {{"num", left}});
}
}

FirstPay::FirstPay(int offer) : id(offer)
{
    UseCSBFile("hao_hua_li_bao_1.csb");
    btn_offer->onTap([this] {
        WaitingView::startWaiting(&*btn_offer, 1);
        rechargeMgr().Recharge(id);
    });
    btn_more->onTap([this] {
        // The offer may have gone since the banner was drawn.
        if (rechargeMgr().GetRechargeInfo(id))
            make<RechargeCell>(id)->open();
    });
    addGlow(*btn_offer, "chongzhi_AnNu_short", 5);
    rechargeMgr().addModuleEventListener(this, [this](auto &) { show(); });
    show();
}

void FirstPay::show()
{
    const RechargeData *offer = rechargeMgr().GetRechargeInfo(id);
    // An offer that is gone leaves the banner as it was.
    if (!offer)
        return;
    const OfferLook look = offerLook(offer->activityID);
    img_banner->setPicture(look.banner);
    lab_title->setText(look.name());
    lab_gold->setText(i18n("gold_plus", {{"num", offer->toAmount}}));
    lab_percent->setText(std::to_string(offer->scales) + "%");
    lab_limit->setText(limitText(offer->left()));
    // The countdown gets its own copy of the time.
    follow(*lab_time, std::make_shared<TimeInfo>(offer->time));
    btn_offer->setText(offer->priceStr);
}
