/*
 * Shows one tree of the academy with the chosen technology's text below and, while something in
 * this tree is researched, a time bar above. Taps in the TechContentView come back through its
 * callback, which sets chosen and calls showChosen(). Changes of the research or its queue redraw
 * the cells, and showResearch() fits the tree's height to the bar. nodeOf() translates the model's
 * items into what the view draws.
 */
#include "game/screens/research/TechCommonViewController.h"
#include "engine/layout/Layouts.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/research/ResearchInstituteMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/rules/research/TechnologyLT.h"
#include "game/screens/research/TechnologyPopLayer.h"
#include "game/screens/research/TechnologyUpgradeViewController.h"
#include "game/screens/research/technologyTexts.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/effects/nodeEffects.h"

namespace
{
constexpr double BottomHeight = 150, BarHeight = 124;

TechNode nodeOf(std::int64_t id)
{
    const TechnologyItem *item = researchInstituteMgr().find(id);
    // A technology without an item still gets a cell: locked, at level 0 of 0 and with no lines
    // leading to it.
    if (!item)
        return {.id = id};
    TechNode node{.id = id, .lv = item->lv, .MaxLv = item->MaxLv, .UnLock = item->UnLock};
    if (item->isUnderWay())
        node.research = item->timeInfo;
    // The ids of the unlocking conditions become the ends of the lines. Conditions with no cell in
    // this tree are passed over when the lines are drawn.
    for (const IdValue &condition : TechnologyLT::GetUnlockCond(id, 0))
        node.after.push_back(condition.id);
    return node;
}
}

void TechCommonViewController::loadView()
{
    setTitle(i18n(tree.title));
    const Ref<Node> bottom = layouts().make("tech_bottom.csb", Size{width(), BottomHeight});
    addChild(bottom, 103);
    bind(*bottom);
    btn_upgrade->onTap([this] { btnUpgradeView(); });
    addGlow(*btn_upgrade, "chongzhi_AnNu_short", 4);
    btn_look->onTap([this] { make<TechnologyPopLayer>(chosen)->open(Layer::UpperWindows); });
    newGuideMgr().SetGuideWidget(GuidePlace::LookAtTechnology, *btn_upgrade, [this] { btnUpgradeView(); });

    // Comes before the view is made, because treeSize() has to know whether there is a bar. With
    // no view yet, showResearch() stops after placing the bar.
    showResearch();
    // Has to be saved: the view's constructor chooses the first technology, and the callback then
    // overwrites chosen.
    const std::int64_t wanted = chosen;
    view = make<TechContentView>(TechContentView::Tree{tree.cate, tree.json, tree.techIDs(), nodeOf},
                                 treeSize(), [this](std::int64_t id) {
                                     chosen = id;
                                     showChosen();
                                 });
    view->setPosition(0, BottomHeight);
    addChild(view, 102);
    // Repeats the wish of whoever opened the page, now that the cells exist; 0 leaves the first
    // technology chosen.
    if (wanted) {
        view->choose(wanted);
        view->reveal(view->placeOf(wanted));
    }

    researchInstituteMgr().addModuleEventListener(this, [this](const auto &) {
        view->initData();
        showChosen();
    });
    timeQueueMgr().addModuleEventListener(this, [this](const QueueChange &change) {
        if (change.queueType != TechProQue)
            return;
        // The bar and the tree's size come first, then the cells take over the changed research.
        showResearch();
        view->initData();
    });
    gViewEvent().on(this, event_tech_level, [this] { showChosen(); });
}

void TechCommonViewController::btnUpgradeView()
{
    openOver<TechnologyUpgradeViewController>(chosen);
}

void TechCommonViewController::showChosen()
{
    const TechnologyItem *item = researchInstituteMgr().find(chosen);
    lab_title->setText(DescriptionLT::GetName(chosen));
    lab_desc->setText(technologyText(chosen));
    // Just one of the two buttons is seen: the upgrade until the highest level is reached, also
    // for a technology without an item, and the look at its levels after that.
    btn_upgrade->setVisible(!item || !item->isMax());
    btn_look->setVisible(item && item->isMax());
}

Size TechCommonViewController::treeSize() const
{
    // Of a room 800 high, 650 are left without a bar, and 800 - 150 - (124 + 16) = 510 with one.
    return {width(), room().height - BottomHeight - (bar ? BarHeight + 16 : 0)};
}

void TechCommonViewController::showResearch()
{
    const TechnologyItem *item = researchInstituteMgr().underWay();
    // Research in another tree counts as none here, so this page shows no bar for it.
    if (item && !tree.holds(item->id.ObjectID))
        item = nullptr;
    if (item && bar && bar->timeInfo()->timeID == item->timeInfo->timeID)
        return bar->setTimeInfo(item->timeInfo); // its question about calling off may be open
    // Reached when the research has ended or another has begun; the old bar must leave the page
    // before its reference is replaced.
    if (bar)
        bar->removeFromParent();
    bar = item ? make<TimeLBSpeedUpAndCancelView>(item->timeInfo) : nullptr;
    if (bar) {
        bar->setPosition((width() - bar->width()) / 2, room().height - BarHeight - 8);
        addChild(bar, 103);
    }
    if (!view)
        return;
    // The bar's coming or going changes the room, so the tree is resized before the researched
    // cell is brought into view.
    view->setSize(treeSize());
    if (item)
        view->reveal(view->placeOf(item->id.ObjectID));
}
