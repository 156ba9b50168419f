/*
 * Shows the rewards for binding an e-mail address and a button whose meaning follows the binding
 * status: log out to bind, collect the reward, or nothing more to do. loadView fills the page from
 * what shareMgr holds already, and the success event fills it again. Both fill and bind read the
 * status from shareMgr, so the page keeps no copy.
 */
#include "game/screens/settings/BundingEmailController.h"
#include "engine/base/whole.h"
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/ListView.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/settings/SharedMgr.h"
#include "game/screens/settings/logOut.h"
#include "game/ui/WaitingView.h"

BundingEmailCell::BundingEmailCell(const IdValue &reward)
{
    UseCSBFile("bang_ding_jian_li.csb");
    lab_name->setText(DescriptionLT::GetName(reward.id));
    lab_count->setText(convertkDecimalStyle(whole(reward.value)));
    img_item->setPicture(DescriptionLT::GetIcon(reward.id));
}

void BundingEmailController::loadView()
{
    setTitle(i18n("bunding_mail_title"));
    load("bunding_email.csb");
    btn_bunding->setText(i18n("bunding_mail_btn"));
    btn_bunding->onTap([this] { bind(); });
    gViewEvent().on(this, event_request_bunding_email_data_success, [this] { fill(); });
    fill();
}

void BundingEmailController::fill()
{
    // Emptied first, as fill runs again after an answer and would double the rows.
    list_reward->removeAllItems();
    for (const IdValue &reward : shareMgr().getBundingEmailRewardList())
        list_reward->addItem(make<BundingEmailCell>(reward));
    list_reward->jumpToTop();
    switch (shareMgr().getBundingEmailStatus()) {
    case SharedMgr::NotBound:
        return btn_bunding->setText(i18n("bunding_mail_btn"));
    case SharedMgr::Bound:
        return btn_bunding->setText(i18n("get_reward"));
    case SharedMgr::Claimed:
        return showClaimed();
    }
}

// Players bind their address where they log in.
void BundingEmailController::bind()
{
    // Claimed passes both tests by, so a tap then does nothing.
    const int status = shareMgr().getBundingEmailStatus();
    if (status == SharedMgr::NotBound)
        return logOut();
    if (status == SharedMgr::Bound) {
        WaitingView::startWaiting(&*btn_bunding);
        shareMgr().getBundingEmailReward();
    }
}

void BundingEmailController::showClaimed()
{
    btn_bunding->setText(i18n("tip_repeat_get"));
    // Nothing on this page enables the button again, so a claim holds for as long as the page
    // lives.
    btn_bunding->setEnabled(false);
}
