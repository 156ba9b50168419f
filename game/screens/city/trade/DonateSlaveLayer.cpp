/*
 * Lets the player choose a number of slaves and sends them to the given player. The constructor
 * reads the own mine's level and the donations left, sets the bounds of the counter from them, and
 * routes each change of the counter through refresh(). The gift is answered by an event, and
 * thank() turns the number in that answer into the experience it tells of.
 */
#include "game/screens/city/trade/DonateSlaveLayer.h"
#include "engine/tree/Sprite.h"
#include "game/core/Wish.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/rules/city/BuildLT.h"
#include "game/ui/WaitingView.h"
#include <algorithm>

DonateSlaveLayer::DonateSlaveLayer(std::int64_t playerID)
    : WindowBase({.title = i18n("donate_slave_title"), .wType = WindowType::Custom, .Cheight = 400})
{
    buildLv = cityMgr().city().GetBuildingLevel(Build_Cate::Build_Gold);
    canDonateNum = cityMgr().city().getGoldOreItem().getCanDonateNum();
    const std::int64_t owned = playerMgr().GetGoodsCount(SLAVE_COUNT);
    // Both the stock and the limit of the mine's level bound a gift: with 500 owned and a limit of
    // 200, no more than 200 can go. A level without a limit in the table counts as 0.
    const std::int64_t most =
        std::min(owned, BuildLT::GetGoldOreDonateAmount(Build_Cate::Build_Gold, buildLv).value_or(0));

    load("resource_use_cell.csb");
    showSlaves(owned);
    slaves.set(most, canDonateNum > 0 ? most : 0);
    slaves.onChange([this] { refresh(); });
    // The listener was added after the counter got its values, so the first display needs a call
    // of its own.
    refresh();
    btn_use->onTap([this, playerID] {
        WaitingView::startWaiting(&*btn_use);
        cityMgr().DonateSliave(playerID, slaves.count());
        whenOver(this, [this] { closeWindow(); });
    });
    gViewEvent().on(this, event_Donate_Sliave_Back, [this](const DonationBack &answer) {
        if (answer.isSuccess)
            thank(answer.slaves);
    });
}

void DonateSlaveLayer::showSlaves(std::int64_t owned)
{
    part<Sprite>("img_item_icon").setPicture(DescriptionLT::GetIcon(SLAVE_COUNT));
    part<Label>("lab_desc").setText(DescriptionLT::GetName(SLAVE_COUNT));
    part<Label>("lab_detail").setText(labelled(i18n("remain_donation_times"), canDonateNum));
    part<Label>("lab_own").setText(labelled(i18n("items_own"), convertNumberWithUnit(double(owned))));
    part<Label>("lab_Use").setText(i18n("donate_slave_title"));
}

void DonateSlaveLayer::refresh()
{
    lab_num->setText(std::to_string(slaves.count()));
    btn_use->setEnabled(slaves.count() > 0);
}

void DonateSlaveLayer::thank(std::int64_t taken) const
{
    // Uses the level read when the window was made, and the number from the answer instead of the
    // counter's.
    const std::int64_t experience = BuildLT::GetDonationExp(
        buildLv, taken, buffMgr().GetAdditionPercentage(PropertyAdditionID::GoldExpUp));
    say(i18n("donate_success"), i18n("donate_success_des", {{"num", experience}}));
}
