/*
 * Builds the recharge page from two lists of rechargeMgr: the timed offers become panels of a
 * pager, the rest become rows of a table. loadView registers the listeners, asks for fresh data
 * and draws what is already known; later answers come back through successCallback and
 * setMonthData. The pager is rebuilt only when its offers change, and its panels are filled one by
 * one on a timer. A tap on a row ends in choose, which leads to the growth fund, a web page or a
 * payment.
 */
#include "game/screens/shops/recharge/FirstPayLayer.h"
#include "game/core/gNetAddress.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/shops/RechargeMgr.h"
#include "game/screens/shops/recharge/FirstPay.h"
#include "game/screens/shops/recharge/FirstPayCell.h"
#include "game/screens/shops/recharge/RechargeGiveBackLayer.h"
#include "game/screens/shops/shopsPages.h"
#include "game/ui/WaitingView.h"
#include "game/ui/WebPage.h"
#include "game/ui/pages.h"
#include <algorithm>

void FirstPayLayer::loadView()
{
    setTitle(i18n("recharge_title"));
    load("first_pay.csb");
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    dots->turnPages(*pager);
    btn_give_back->setVisible(false);
    btn_give_back->onTap([this] { openGiveBack(); });

    gViewEvent().on(this, event_refresh_recharge_person, [this] { successCallback(); });
    rechargeMgr().addModuleEventListener(this, [this](auto &) { successCallback(); });
    gViewEvent().on(this, event_solo_event_data, [this] { setMonthData(); });
    if (!rechargeMgr().isOfflineLineOpen())
        rechargeMgr().isCanOpenRechargeInfo();
    activityMgr().RequestSoloEvent();

    // Hiding the button makes the condition false, so the end of the event sends one request and
    // not one each second.
    every(1, [this] {
        if (btn_give_back->isVisible() && !activityMgr().runningEvent(EventClass::RechargeGiveBack)) {
            setMonthData();
            activityMgr().RequestSoloEvent();
        }
    });
    setMonthData();
    buildPager();
}

void FirstPayLayer::buildPager()
{
    offers = rechargeMgr().getTopRechargeData();
    pager->removeAllItems();
    pages.clear();
    // An empty panel is added for each offer first, so that the pager and the dots have their full
    // number before the panels are filled.
    while (pages.size() < offers.size())
        pager->addItem(pages.emplace_back(pager->newItem()));
    pager->reload();
    dots->setPageNum(int(offers.size()));
    img_no_offer->setVisible(offers.empty());
    fillNextPage();
}

// One after the other, so that the page opens at once.
void FirstPayLayer::fillNextPage()
{
    // The first panel without children is the next to fill. A rebuild may start a second chain
    // while an old one still waits; both go by this test, so no panel is filled twice, and both
    // stop when none is empty.
    const auto empty = std::ranges::find_if(pages, [](const auto &page) { return page->children().empty(); });
    if (empty == pages.end())
        return;
    (*empty)->addChild(make<FirstPay>(offers[empty - pages.begin()]));
    after(0.1, [this] { fillNextPage(); });
}

void FirstPayLayer::successCallback()
{
    if (offers != rechargeMgr().getTopRechargeData())
        buildPager();
    list->refreshWithLine();
}

TableViewController::Rows FirstPayLayer::GetAllResourceCell()
{
    TableViewController::Rows rows;
    int packs = 0;
    for (const RechargeRow &row : rechargeMgr().getBottomRechargeData()) {
        // The row is copied into the callback, which runs long after this loop.
        const auto tapped = [this, row](const Node &button) { choose(row, button); };
        // Only packs are counted: a pack, the growth fund and another pack get the places 1, 0 and
        // 2.
        rows.push_back(tableRow<FirstPayCell>(
            FirstPayCell::Entry{row, row.rechargeType == RechargeRow::Pack ? ++packs : 0, tapped}));
    }
    return rows;
}

void FirstPayLayer::choose(const RechargeRow &row, const Node &button)
{
    if (row.rechargeType == RechargeRow::GrowthFund)
        return pushOnce(GrowthPage);
    WaitingView::startWaiting(&button, 1);
    if (row.rechargeType == RechargeRow::Offline)
        openOfflineLine();
    else
        rechargeMgr().Recharge(row.id);
}

void FirstPayLayer::openOfflineLine()
{
    if (web)
        return;
    web = make<WebPage>(SimpleControllerBase::room(), gNetAddress::HTTP_OFFLINERECHARGE());
    web->setName("web_recharge");
    addChild(web, 110);
}

void FirstPayLayer::setMonthData()
{
    btn_give_back->setVisible(activityMgr().runningEvent(EventClass::RechargeGiveBack));
}

void FirstPayLayer::openGiveBack()
{
    const PointEvent *event = RechargeGiveBackLayer::event();
    if (event && !event->claimPrizeGroup.empty())
        pushOnce(RechargeGiveBackPage);
    else
        RechargeGiveBackLayer::sayItIsOver();
}
