/*
 * Shows a menu that leads to the other smithy pages, with a progress bar on top while something is
 * being forged. The bar follows the queue: changes of EquipMergeProQue call showTimeLoadingBar,
 * which keeps, removes or creates it. The guide is tied to entries of the menu by their number, so
 * the menu has to be filled before addGuide runs.
 */
#include "game/screens/forge/ForgeController.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/forge/EquipGemLogic.h"
#include "game/model/queues/QueueLogic.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/forge/ObjListController.h"
#include "game/screens/forge/craft/CraftController.h"
#include "game/screens/forge/forgePages.h"
#include "game/screens/forge/gems/ObjCombineController.h"
#include "game/screens/forge/gems/SettingGemsViewController.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"

namespace
{
void jumpToCraft()
{
    openOver<CraftController>();
}

// A piece chosen in that list opens the page for setting its gems.
void jumpToEquipList()
{
    openOver<ObjListController>(EQUIPMENT,
                                [](ObjectId piece) { openOver<SettingGemsViewController>(piece); });
}
}

void ForgeController::loadView()
{
    menu = make<MenuScrollView>(Size{width(), room().height - 16});
    menu->setPosition(0, 6);
    // The menu bounces when it is less than 570 high.
    menu->setBounce(menu->height() < 570);
    addChild(menu, 100);
    menu->setItemList({
        {i18n("craft"), "icon_fuse_equip.png", jumpToCraft},
        {i18n("gem_combine"), "icon_fuse_gem.png", [] { openOver<ObjCombineController>(GEM); }},
        {i18n("material_combine"), "icon_fuse_material.png",
         [] { openOver<ObjCombineController>(MATERIAL); }},
        {i18n("dust"), "icon_check_material.png", [] { pushPage(DustPage); }},
        {i18n("gems_list"), "icon_check_gem.png", [] { openOver<ObjListController>(GEM); }},
        {i18n("equip_list"), "icon_check_equip.png", jumpToEquipList},
    });
    addGuide();

    barracksMgr().ReqTroopCureList();
    timeQueueMgr().addModuleEventListener(this, [this](const QueueChange &change) {
        if (change.queueType == EquipMergeProQue)
            showTimeLoadingBar();
    });
    // A job may already be running when the page opens, and no change would announce it.
    showTimeLoadingBar();
}

// A bar stays as long as its job does.
void ForgeController::showTimeLoadingBar()
{
    if (bar) {
        // The job is found by the timeID of the bar. While it is in the queue the bar is refreshed
        // and kept, even with no time remaining.
        if (const auto job = QueueLogic::GetTimeQueue(EquipMergeProQue, bar->timeInfo()->timeID))
            return showJob(*job);
        // The member is cleared along with the removal, and the search below may then put up a bar
        // for another job.
        menu->removeItem(*std::exchange(bar, nullptr));
    }
    for (const QueueRecord &job : QueueLogic::GetTimeQueue(EquipMergeProQue)) {
        // A job whose time is up gets no new bar.
        if (job.timeInfo->remaining() == 0)
            continue;
        bar = make<TimeLBSpeedUpAndCancelView>();
        showJob(job);
        bar->setCancelTip(i18n("cancel_craft_tip"));
        menu->addItem(bar, 0);
        // The first job with time left gets the bar; later ones wait until its job has gone.
        return menu->jumpToTop();
    }
}

// Serves new and existing bars alike, so a changed time reaches the bar too. It needs bar to be
// set.
void ForgeController::showJob(const QueueRecord &job)
{
    bar->setTimeInfo(job.timeInfo);
    bar->setTitleData(DescriptionLT::GetName(job.ObjectID));
}

void ForgeController::addGuide()
{
    // Cells are counted from 1 in the order of setItemList: 1 is crafting and 6 the equipment
    // list. Moving an entry there means changing the numbers here.
    newGuideMgr().SetGuideWidget(GuidePlace::CraftEntry, menu->cell(1), jumpToCraft);
    const bool hasPiece = !EquipGemLogic::GetMergeList(EQUIPMENT).empty();
    // Starts at most one lesson, the first unfinished one. op_Inlay needs a piece of equipment:
    // with op_Forge finished and no piece, the choice falls on op_Equip.
    for (const newGuideID guide : {op_Forge, op_Inlay, op_Equip})
        if (!newGuideMgr().getGuideIsFinish(guide) && (guide != op_Inlay || hasPiece)) {
            startGuide(guide);
            break;
        }
    newGuideMgr().SetGuideWidget(GuidePlace::EquipmentEntry, menu->cell(6), jumpToEquipList);
    // The equipment list is the last entry, so the menu is scrolled down to it for this lesson.
    if (newGuideMgr().isGuideing() && newGuideMgr().guide() == op_Inlay)
        menu->jumpToBottom();
}
