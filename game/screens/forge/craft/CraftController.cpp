/*
 * Lists the designs that fit two rows of tabs, one for the hero's post and one for the kind of
 * equipment. Switching a tab or a change in the forging queue refreshes the list, and markJobs
 * puts marks on the tabs that lead to running jobs. loadView selects the tabs before the list gets
 * its callback, since the rows are read from them, and adds the guide last because it searches
 * those rows.
 */
#include "game/screens/forge/craft/CraftController.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/goods/ItemCenter.h"
#include "game/model/queues/QueueLogic.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/forge/craft/CraftViewCell.h"
#include "game/screens/forge/forgeLook.h"
#include <algorithm>

CraftController::CraftController(EquipCate kind, City_Position post) : firstKind(kind), firstPost(post) {}

void CraftController::loadView()
{
    setTitle(i18n("craft"));
    load("craft_list.csb");
    // The marks on the slot tabs belong to the selected post, so they are set again when it
    // changes.
    hero_tabs->setTitle(postTabs(), [this](int) {
        markJobs();
        list->refreshView();
    });
    slot_tabs->setTitle(
        {i18n("weapon"), i18n("helmet"), i18n("armor"), i18n("foot_armor"), i18n("accessory")},
        [this](int) { list->refreshView(); });
    slot_tabs->setImgTexture({"Icon_forge_weapon.png", "Icon_forge_helmet.png", "Icon_forge_armor.png",
                              "Icon_forge_shoe.png", "Icon_forge_adornment.png"});
    hero_tabs->switchTab(int(firstPost), true);
    // Forge types start at 0 and tabs at 1.
    slot_tabs->switchTab(forgeTypeOf(firstKind) + 1, true);
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    markJobs();

    timeQueueMgr().addModuleEventListener(this, [this](const QueueChange &change) {
        if (change.queueType != EquipMergeProQue)
            return;
        markJobs();
        list->refreshData();
    });
    gViewEvent().on(this, event_craft_equip_finish, [this] { moveMark(*list); });
    addGuide();
}

void CraftController::onEnter()
{
    SimpleControllerBase::onEnter();
    moveMark(*list);
}

TableViewController::Rows CraftController::GetAllResourceCell() const
{
    // Tab 1 is Weapon and tab 3 is Weapon + 2, so the values of EquipCate have to follow the order
    // of the slot tabs.
    const auto kind = EquipCate(int(EquipCate::Weapon) + slot_tabs->selected() - 1);
    TableViewController::Rows rows;
    for (const DesignEntry &design : EquipGemLogic::GetDesignList(kind, Hero_Cate(hero_tabs->selected())))
        rows.push_back(tableRow<CraftViewCell>(design, {.objID = design.equipID}));
    return rows;
}

// The tabs lead to what is being forged.
void CraftController::markJobs()
{
    // All marks are cleared first, or those of finished jobs would remain.
    for (int tab = 1; tab <= 5; ++tab) {
        hero_tabs->setNewIcon(tab, false);
        slot_tabs->setNewIcon(tab, false);
    }
    for (const QueueRecord &job : QueueLogic::GetTimeQueue(EquipMergeProQue)) {
        const int post = EquipGemLT::GetHeroCate(job.ObjectID);
        hero_tabs->setNewIcon(post, true);
        // A job for post 2 marks hero tab 2 at once, but its slot tab gets a mark just while post
        // 2 is selected. If the piece has no type, the post alone is marked.
        if (const auto type = EquipGemLT::GetMergeEquipType(job.ObjectID);
            type && post == hero_tabs->selected())
            slot_tabs->setNewIcon(*type + 1, true);
    }
}

// The first lesson is about the simplest piece, for which the smith has given all that it takes.
void CraftController::addGuide()
{
    if (!newGuideMgr().stepDone(GuidePlace::CraftEntry))
        return;
    // The lowest object id among the rows of the selected tabs counts as the simplest.
    const auto simplest =
        std::ranges::min_element(list->rows(), {}, [](const TableRow &row) { return row.options.objID; });
    const int row = int(simplest - list->rows().begin());
    // The row is brought into view before its cell is asked for; if there is still no cell, the
    // guide gets no widget.
    list->tableView().showRow(row);
    if (auto *cell = list->getCellAtIndex<CraftViewCell>(row))
        newGuideMgr().SetGuideWidget(GuidePlace::FirstDesign, cell->button(),
                                     [cell] { cell->btnClickCheck(); });
}
