/*
 * Runs the research page of one technology. loadView builds the parts, then ties changes in
 * queues, research data, resources and prices to RefreshViewInfo, which reads the model afresh and
 * sets the page from it. Taps go through order, which asks the manager to research in one of three
 * ways; the two that cost gold pass through pay first. The page keeps no research state of its
 * own, so a refresh may come at any time after loadView.
 */
#include "game/screens/research/TechnologyUpgradeViewController.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/city/CityMgr.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/research/ResearchInstituteMgr.h"
#include "game/model/research/TechnologyLogic.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/research/TechConfig.h"
#include "game/screens/research/technologyTexts.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"
#include "game/ui/payGold.h"
#include "game/ui/widgets/hurry.h"

void TechnologyUpgradeViewController::loadView()
{
    if (const TechTree *tree = techTreeOf(technology))
        setTitle(i18n(tree->title));
    load("techno_top.csb");
    // Must exist before the first RefreshViewInfo, which fills it.
    needs = make<ResourceRewardLayer>(panel_needs->size());
    panel_needs->addChild(needs);
    lab_name->setText(DescriptionLT::GetName(technology));
    img_building->setPicture(DescriptionLT::GetIcon(technology));
    btn_instant_build->setText(i18n("instant_research"));
    btn_upgrade_now->setText(i18n("research_now"));

    btn_upgrade->onTap([this] { btnNormalCallback(); });
    btn_instant_build->onTap([this] { btnInstantCallback(); });
    btn_upgrade_now->onTap([this] { btnNowCallback(); });
    btn_mainCiy_help->onTap([this] { showTechnologyInfo(technology); });
    // The tutorial gets the same callback as the tap, so both start the research alike.
    newGuideMgr().SetGuideWidget(GuidePlace::ResearchButton, *btn_upgrade, [this] { btnNormalCallback(); });
    newGuideMgr().stepDone(GuidePlace::LookAtTechnology);

    timeQueueMgr().addModuleEventListener(this, [this](const QueueChange &) { RefreshViewInfo(); });
    researchInstituteMgr().addModuleEventListener(this, [this](const auto &) { RefreshViewInfo(); });
    gViewEvent().on(this, event_Update_AllResource_back, [this] { RefreshViewInfo(); });
    whenPricesChange(*this, [this] { RefreshViewInfo(); });
    RefreshViewInfo();
}

void TechnologyUpgradeViewController::RefreshViewInfo()
{
    const TechnologyItem *item = researchInstituteMgr().find(technology);
    if (!item)
        return;
    lab_cur_level->setText(i18n("city_level", {{"level", outOf(item->lv, item->MaxLv)}}));
    const std::string next = item->isMax() ? "" : technologyShare(technology, item->lv + 1);
    lab_des->setText(technologyText(technology) +
                     (next.empty() ? "" : "\n" + labelled(i18n("tech_next_buff"), next)));
    img_building->setGrey(!item->UnLock);

    const auto check = TechnologyLogic::IsCanResearchTechnology(technology);
    ResourceRewardLayer::Needs list{check.Preposition, check.ResourceCond, "", nullptr};
    list.Preposition.erase(technology); // that it has its last level goes without saying
    const TechnologyItem *other = researchInstituteMgr().underWay();
    if (check.state != OperateState::MaxLevel && other) {
        list.busyWith = i18n("researching_title", {{"name", DescriptionLT::GetName(other->id.ObjectID)}});
        list.time = other->timeInfo;
    }
    needs->setUpgradeInfo(list);

    lab_real_time->setText(getTimeStringBySecondsWithDays(check.RealTime));
    for (Label *price : {&*lab_gold, &*lab_gold_now})
        price->setText(convertkDecimalStyle(check.InstantCraft));
    const bool runs = item->isUnderWay();
    // Chooses between the two panels: a lack of resources brings up panel_upgrade_now, anything
    // else panel_upgrade. A running research keeps the latter even when resources are short,
    // because its button then shortens the time.
    const bool isShort = check.state == OperateState::ResourceLack && !runs;
    Panel_All->setVisible(check.state != OperateState::MaxLevel);
    panel_upgrade->setVisible(!isShort);
    panel_upgrade_now->setVisible(isShort);
    const bool open = item->UnLock;
    // Stays enabled during the research, when a tap hurries it instead of starting it.
    btn_upgrade->setEnabled(runs || (open && check.state == OperateState::NotCond));
    // A full queue doesn't stop this way, since the work is done at once; a lack of resources
    // does.
    btn_instant_build->setEnabled(
        !runs && open && (check.state == OperateState::NotCond || check.state == OperateState::QueueFull));
    btn_upgrade_now->setEnabled(open);
    // Null unless this very technology is being researched; updateState takes null as idle.
    std::shared_ptr<const TimeInfo> research;
    if (runs)
        research = item->timeInfo;
    updateState(research);
}

// Switches between two looks: the hurry button with a running clock, or the green button with the
// time that the research would take. The idle branch sets picture and text each time, so that
// nothing of the hurry look stays once the research ends.
void TechnologyUpgradeViewController::updateState(const std::shared_ptr<const TimeInfo> &research)
{
    if (research) {
        showHurry(*btn_upgrade, hurryOf(*research), "button");
    } else {
        btn_upgrade->setPicture("btn_green_normal.png");
        btn_upgrade->setText(i18n("btn_title_research"));
    }
    lab_real_time->setVisible(!research);
    lb_time->setVisible(bool(research));
    lb_time->setTimeInfo(research);
}

bool TechnologyUpgradeViewController::order(ProductionMode way)
{
    // Looked up anew at each order; a technology that the model doesn't have gives false as well.
    const TechnologyItem *item = researchInstituteMgr().find(technology);
    return item && researchInstituteMgr().ResearchTechnology(item->id, way);
}

void TechnologyUpgradeViewController::btnNormalCallback()
{
    const TechnologyItem *item = researchInstituteMgr().find(technology);
    if (item && item->isUnderWay())
        return hurry(*btn_upgrade, item->timeInfo);
    // Waits only after an accepted order; otherwise the button would wait for an answer that isn't
    // coming.
    if (order(PM_Resources))
        WaitingView::startWaiting(&*btn_upgrade);
}

void TechnologyUpgradeViewController::pay(std::function<void()> order)
{
    // The price goes in as a function, so it is worked out when payGold calls it and not when the
    // player taps. The text names the level being bought: at level 3 it says 4.
    if (const TechnologyItem *item = researchInstituteMgr().find(technology))
        payGold([this] { return TechnologyLogic::IsCanResearchTechnology(technology).InstantCraft; },
                atLevel(item->lv + 1, DescriptionLT::GetName(technology)), this, std::move(order));
}

void TechnologyUpgradeViewController::btnInstantCallback()
{
    pay([this] {
        // Goes back two pages: closePage takes this one away and the pop takes the tree. If the
        // order is refused or the page doesn't close, the tree stays.
        if (order(PM_Instant) && closePage(*this))
            gNavigationController()->popViewController(); // the tree: back to the academy
    });
}

void TechnologyUpgradeViewController::btnNowCallback()
{
    // Closes this page alone, so the player is back at the tree.
    pay([this] {
        if (order(PM_Replace))
            closePage(*this);
    });
}
