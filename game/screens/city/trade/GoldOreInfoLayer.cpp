/*
 * Shows a different panel for a player without an alliance, a mine at work and a mine at rest,
 * with one button that either asks the allies for slaves or starts the mining. initData() redraws
 * all of it each second, after a building change and after the answer to a start. showSlaves()
 * leaves isCanProduce for the button's action, and showWork() keeps two flags so that the end of
 * the work is announced once.
 */
#include "game/screens/city/trade/GoldOreInfoLayer.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/alliance/AllianceLogic.h"
#include "game/model/city/CityMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/rules/city/BuildLT.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/ui/WaitingView.h"
#include "game/ui/pages.h"

namespace
{
const BuildingItem *theMine()
{
    // Null while the city has no gold mine, so callers test it before use.
    return cityMgr().city().GetHighestBuilding(Build_Cate::Build_Gold);
}
}

GoldOreInfoLayer::GoldOreInfoLayer()
{
    UseCSBFile("gold_ore_info.csb");
    part<Button>("btn_join").onTap([] { pushPage(AllianceCreatePage); });
    btn_request->onTap([this] { requestSlaveEvent(); });
    cityMgr().addModuleEventListener(this, [this](const BuildingChange &) { initData(); });
    gViewEvent().on(this, event_Produce_Gold_Ore_Back, [this] { initData(); });
    every(1, [this] { initData(); });
    initData();
    if (AllianceLogic::CheckCurrPlayerInAlliance())
        newGuideMgr().SetGuideWidget(GuidePlace::MinersButton, *btn_request, [this] { requestSlaveEvent(); });
}

void GoldOreInfoLayer::initData()
{
    const GoldOreItem &mine = cityMgr().city().getGoldOreItem();
    const bool member = AllianceLogic::CheckCurrPlayerInAlliance();
    panel_not_join->setVisible(!member);
    panel_produce->setVisible(member && mine.isCollecting());
    panel_not_produce->setVisible(member && !mine.isCollecting());
    showSlaves(mine);
    showWork(mine);
}

void GoldOreInfoLayer::showSlaves(const GoldOreItem &mine)
{
    const std::int64_t needed =
        BuildLT::GetGoldOreNeedSlave(Build_Cate::Build_Gold, theMine() ? theMine()->Lv : 0);
    const bool mayAsk = mine.getLastRequestTime() == 1;
    isCanProduce = mine.getSlave() >= needed;
    lab_slaves->setText(i18n("need_slaves", {{"num", mine.getSlave()}, {"maxNum", needed}}));
    // When nothing is needed, isCanProduce is already true, so the division is never by zero. 30
    // slaves of 120 give 25, and a surplus stays at 100.
    bar_slaves->setPercent(isCanProduce ? 100 : 100.0 * double(mine.getSlave()) / double(needed));
    // With enough slaves the button works even if a request was already made, as it then starts
    // the mining.
    btn_request->setEnabled(isCanProduce || mayAsk);
    btn_request->setText(isCanProduce ? i18n("btn_start_mining")
                         : mayAsk     ? i18n("btn_need")
                                      : i18n("had_request"));
}

void GoldOreInfoLayer::showWork(const GoldOreItem &mine)
{
    // A mine that still counts as collecting but has no time left is not working any more.
    const bool working = mine.isCollecting() && mine.getProductTime() > 0;
    panel_clock->setVisible(working);
    lab_produce->setText(working ? i18n("gold_product") : i18n("gather_over_tip"));
    lab_time->setText(getTimeStringBySeconds(mine.getProductTime()));

    // The server's word may come before the clock here has run out.
    const bool ended = !working && (mine.isCollecting() || worked);
    // This runs each second, so toldOver keeps the toast from coming again. While the mine holds
    // no gold the flag stays unset, and the toast can still come on a later pass.
    if (ended && !toldOver && theMine() && theMine()->GetResource(GOLD) > 0) {
        toldOver = true;
        screens().showToast(i18n("mail_gather"), i18n("tip_goldOre_gather"));
    }
    if (working) {
        worked = true;
        // Work seen going on makes the next end worth a toast again.
        toldOver = false;
    }
}

void GoldOreInfoLayer::requestSlaveEvent() const
{
    WaitingView::startWaiting(&*btn_request);
    if (isCanProduce)
        cityMgr().ProduceGoldOre();
    else
        allianceExtMgr().RequestAllianceSlaveinfo();
}
