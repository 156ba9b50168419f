/*
 * Lets the player pick wounded troops and heal them with resources or gold. CureList holds the
 * chosen counts by kind; rows read it through a pointer and report changes to addTroopList, while
 * showChoice prices it and sets the buttons. Events from the hospital, resources, city, prices and
 * queue lead back to followWounded, showCure or showChoice. Where both are needed, showCure runs
 * before showChoice, because showChoice reads the visibility of the cure bar.
 */
#include "game/screens/troops/HealingView.h"
#include "engine/base/find.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/city/CityMgr.h"
#include "game/model/goods/GeneralLogic.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/model/troops/HospitalLogic.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/troops/SelectHealCountLayer.h"
#include "game/ui/WaitingView.h"
#include "game/ui/payGold.h"
#include <algorithm>

HealingView::HealingView(Size room)
{
    UseCSBFile("yi_yuan.csb", room);
    costs->setResources({STONE, WOOD, ORE, FOOD, SILVER}, {.covered = COLOR_WHITE, .lacking = COLOR_RED});
    cure_bar->setCancelTip(i18n("hospital_cancel_heal_tip"));
    empty->setContents({.text = i18n("empty_tip_hospital")});
    const auto withResources = [this] { heal(*btn_craft_time, PM_Resources); };
    btn_craft_time->onTap(withResources);
    // The mode is picked at the moment of the tap, from the isCovered that the last showChoice
    // stored.
    btn_craft_now->onTap([this] { heal(*btn_craft_now, isCovered ? PM_Instant : PM_Replace); });

    // Filled before the list gets its delegate, since each row looks up its starting amount here.
    CureList = HospitalLogic::GetAllTroopCureInfo();
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    showCure();
    showChoice();
    listen();
    newGuideMgr().SetGuideWidget(GuidePlace::HealButton, *btn_craft_time, withResources);
}

void HealingView::listen()
{
    gViewEvent().on(this, event_hospital_cure_army, [this] { followWounded(); });
    gViewEvent().on(this, event_Update_AllResource_back, [this] {
        showChoice();
        // A choice made by the player is left alone here. The default choice is worked out again
        // only if it can't be paid, is empty, or the view isn't running; otherwise the amounts
        // stay as they are and only the prices are renewed.
        if (!isChosen && (!isCovered || CureList.empty() || !isRunning())) // as in the barracks
            followWounded();
    });
    cityMgr().addModuleEventListener(this, [this](auto &) { showChoice(); });
    whenPricesChange(*this, [this] {
        list->refreshWithLine();
        showChoice();
    });
    timeQueueMgr().addModuleEventListener(this, [this](const QueueChange &change) {
        // Training and other queues report through the same listener and don't concern this view.
        if (change.queueType != CureProQue)
            return;
        showCure();
        showChoice();
    });
}

TableViewController::Rows HealingView::GetAllResourceCell()
{
    TableViewController::Rows rows;
    // Kinds without wounded get no row, and with no rows at all the empty notice appears. Every
    // row shares the address of CureList, so the map may be refilled but must stay this same
    // member.
    for (const HospitalLogic::Wounded &kind : HospitalLogic::GetHospitalInfo().kinds)
        if (kind.wounded > 0)
            rows.push_back(tableRow<SelectHealCountLayer>(SelectHealCountLayer::Data{
                kind.ObjectID, kind.wounded, &CureList,
                [this, troop = kind.ObjectID](std::int64_t count) { addTroopList(troop, count); }}));
    empty->setVisible(rows.empty());
    return rows;
}

void HealingView::addTroopList(std::int64_t troopID, std::int64_t count)
{
    // A count of zero removes the entry instead of storing it, so that CureList.empty() really
    // means that nobody is chosen.
    if (count > 0)
        CureList[troopID] = count;
    else
        CureList.erase(troopID);
    // Set even when the count drops to zero, so a later followWounded keeps that kind unchosen
    // instead of falling back to the default.
    isChosen = true;
    showChoice();
}

// What the player has chosen stays, as far as they still lie there.
void HealingView::followWounded()
{
    // Takes the old choice out and leaves CureList empty for refilling. Without a choice by the
    // player the default returns; otherwise each count is cut to the wounded still there. With 500
    // chosen and 300 left, 300 stay chosen; a kind that is gone drops out.
    const TroopCounts chosen = std::exchange(CureList, {});
    if (!isChosen)
        CureList = HospitalLogic::GetAllTroopCureInfo();
    else
        for (const HospitalLogic::Wounded &kind : HospitalLogic::GetHospitalInfo().kinds)
            if (const auto count = std::min(valueIn(chosen, kind.ObjectID), kind.wounded); count > 0)
                CureList[kind.ObjectID] = count;
    list->refreshWithLine();
    showChoice();
}

// A healing that runs stands above the list, which makes room for it.
void HealingView::showCure()
{
    const auto cures = barracksMgr().GetQueueOrders(CureProQue);
    cure_bar->setVisible(!cures.empty());
    cure_bar->setTimeInfo(cures.empty() ? nullptr : cures.front().timeInfo);
    // The height is measured before resizing, so that the difference can be passed on to the list.
    // With a panel of 600 and a bar of 80, a starting cure gives 520 - 600 = -80; when nothing
    // changed, the rows aren't rebuilt.
    const double before = list->height();
    list->setContentSize(
        {panel_list->width(), panel_list->height() - (cures.empty() ? 0 : cure_bar->height())});
    if (const double by = list->height() - before; by != 0)
        list->refreshWithLine(by);
    empty->setPosition(empty->position().x, list->height() / 2);
}

void HealingView::showChoice()
{
    const HospitalLogic::Info hospital = HospitalLogic::GetHospitalInfo();
    const HospitalLogic::Quote quote = HospitalLogic::GetTroopCureInfo(CureList);
    std::int64_t chosen = 0;
    for (const auto &[troop, count] : CureList)
        chosen += count;

    lab_heal_limit->setText(outOfInK(hospital.patients(), hospital.MarchSize));
    lab_heal_limit->setColor(hospital.patients() > hospital.MarchSize ? COLOR_NEW_SMALL_TITLE_COLOR
                                                                      : COLOR_NEW_LABEL_GREEN_COLOR);
    lab_heal_total->setText(outOfInK(chosen, hospital.patients()));
    // Showing the costs also tells whether they can be paid. The result is kept for the resource
    // button below, the mode of the instant button and the resource listener.
    isCovered = costs->show(quote.ResourceCond);
    lab_time->setText(getTimeStringBySeconds(quote.RecruitTime));
    // The gold shown is the instant price plus the gold that CheckCond returns for the resources:
    // 40 and 15 are shown as 55.
    lab_gold->setText(
        convertkDecimalStyle(quote.InstantCraft + GeneralLogic::CheckCond(quote.ResourceCond).gold));
    // Healing with resources needs a free queue, so a visible cure bar blocks it. The instant
    // button isn't tied to the bar and stays usable while a healing runs.
    btn_craft_time->setEnabled(chosen > 0 && isCovered && !cure_bar->isVisible());
    btn_craft_now->setEnabled(quote.InstantCraft > 0);
}

void HealingView::heal(Button &button, ProductionMode mode)
{
    WaitingView::startWaiting(&button);
    // The order must go out before followWounded, which replaces CureList. After an order with
    // resources isChosen is cleared first, so followWounded returns to the default choice; after a
    // gold order the player's counts are kept, cut to what is left.
    barracksMgr().CureTroop(CureList, mode);
    isChosen &= mode != PM_Resources; // a second tap shouldn't pay for all the others
    followWounded();
}
