#include "game/screens/city/trade/DonateSlaveLayer.h"
#include "engine/tree/Sprite.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/city/BuildLT.h"
#include "game/model/city/CityMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/ui/WaitingView.h"

DonateSlaveLayer::DonateSlaveLayer(std::int64_t playerID)
    : WindowBase({.title = i18n("donate_slave_title"), .wType = WindowType::Custom, .Cheight = 400})
{
    buildLv = cityMgr().city().GetBuildingLevel(Build_Cate::Build_Gold);
    canDonateNum = cityMgr().city().getGoldOreItem().getCanDonateNum();
    const std::int64_t owned = playerMgr().GetGoodsCount(SLAVE_COUNT);
    slideMax = std::min(owned, BuildLT::GetGoldOreDonateAmount(Build_Cate::Build_Gold, buildLv).value_or(0));

    load("resource_use_cell.csb");
    showSlaves(owned);
    const bool gives = slideMax > 0 && canDonateNum > 0;
    slider_train_num->setEnabled(gives);
    slider_train_num->setPercent(gives ? 100 : 0);
    slider_train_num->onChange(
        [this](int percent) { choose((slideMax * percent + 49) / 100); }); // halves go down
    choose(slideMax);
    btn_down->onTap([this] { step(-1); });
    btn_up->onTap([this] { step(1); });
    btn_use->onTap([this, playerID] {
        WaitingView::startWaiting(&*btn_use);
        cityMgr().DonateSliave(playerID, slideNum);
    });
    gViewEvent().on(this, event_Donate_Sliave_Back, [this](const DonationBack &answer) { donated(answer); });
}

void DonateSlaveLayer::showSlaves(std::int64_t owned)
{
    find<Sprite>("img_item_icon")->setPicture(DescriptionLT::GetIcon(SLAVE_COUNT));
    find<Label>("lab_desc")->setText(DescriptionLT::GetName(SLAVE_COUNT));
    find<Label>("lab_detail")->setText(i18n("remain_donation_times") + std::to_string(canDonateNum));
    find<Label>("lab_own")->setText(i18n("items_own") + " " + convertNumberWithUnit(double(owned)));
    find<Label>("lab_Use")->setText(i18n("donate_slave_title"));
    find("Panel_Buy")->setVisible(false);
}

void DonateSlaveLayer::choose(std::int64_t count)
{
    slideNum = count;
    lab_num->setText(std::to_string(slideNum));
    btn_use->setEnabled(slideNum > 0 && canDonateNum > 0);
}

void DonateSlaveLayer::step(int by)
{
    const std::int64_t count = std::clamp<std::int64_t>(slideNum + by, 0, slideMax);
    if (slider_train_num->isEnabled())
        slider_train_num->setPercent(int(count * 100 / slideMax));
    choose(count); // finer than the slider can say
}

void DonateSlaveLayer::donated(const DonationBack &answer)
{
    closeWindow();
    if (!answer.isSuccess)
        return;
    const std::int64_t experience = BuildLT::GetDonationExp(
        buildLv, answer.slaves, buffMgr().GetAdditionPercentage(PropertyAdditionID::GoldExpUp));
    screens().showMessage({.title = i18n("donate_success"),
                           .content = i18n("donate_success_des", {{"num", experience}}),
                           .depth = 99});
}
