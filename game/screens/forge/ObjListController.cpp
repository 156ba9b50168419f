/*
 * Shows the player's goods of one category in rows of four. The list calls GetAllResourceCell for
 * its rows, which reads the goods, filters equipment by the selected tab and marks the chosen
 * thing. A tap goes through tapped, which stores the choice, moves the mark and may call the
 * function given by the page's opener. Changes in the bag refresh the list.
 */
#include "game/screens/forge/ObjListController.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/model/forge/EquipGemLogic.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/forge/EquipCell.h"
#include "game/screens/goods/ObjectCell.h"
#include <algorithm>

namespace
{
// The first post that has a piece, or one that isn't there.
int firstPost()
{
    // Has to be greater than every real post, as the search takes the minimum: pieces for posts 3
    // and 2 give 2, and no pieces leave 99.
    constexpr int None = 99;
    int first = None;
    for (const BagEntry &piece : EquipGemLogic::GetMergeList(EQUIPMENT))
        first = std::min(first, EquipGemLT::GetHeroCate(piece.GoodID.ObjectID));
    return first;
}
}

ObjListController::ObjListController(int category, std::function<void(ObjectId)> choose)
    : category(category), choose(std::move(choose))
{
}

void ObjListController::loadView()
{
    const bool isEquipment = category == EQUIPMENT;
    Node &root = load(isEquipment ? "equip_list.csb" : "object_list.csb");
    setTitle(i18n(isEquipment ? "equip_list" : category == GEM ? "gems_list" : "materials_list"));
    nothing->setContents({i18n(isEquipment       ? "Tip_Get_Gear"
                               : category == GEM ? "Tip_Get_Gem"
                                                 : "Tip_Get_material")});
    // The other methods take a found tab bar as the sign that equipment is shown.
    tabs = root.find<TabBarThreeBtnLayer>("tabs");
    if (tabs) {
        tabs->setTitle(postTabs(), [this](int) { list->refreshView(); });
        // The rows depend on the selected tab, so it is set before the list gets its callback.
        tabs->switchTab(firstPost(), true);
    }
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    addGuide();

    bagMgr().addModuleEventListener(this, [this](const auto &) { list->refreshWithLine(); });
    gViewEvent().on(this, event_dismiss_equip_back, [this] { list->refreshWithLine(); });
}

void ObjListController::addGuide()
{
    const auto *row = list->getCellAtIndex<SingleTableCon>(0);
    // The cast gives null for the cells of gems and materials, which therefore take no part in the
    // guide.
    auto *first = row ? dynamic_cast<EquipCell *>(row->getItemCell(1)) : nullptr;
    if (!first)
        return;
    // The guide takes the same way as a tap on the cell, with the id copied.
    newGuideMgr().SetGuideWidget(GuidePlace::FirstPiece, first->button(),
                                 [this, piece = first->piece()] { tapped(piece); });
    newGuideMgr().stepDone(GuidePlace::EquipmentEntry);
}

TableViewController::Rows ObjListController::GetAllResourceCell()
{
    std::vector<BagEntry> entries = EquipGemLogic::GetMergeList(category);
    // Judged before the tab filter: a player whose pieces all belong to post 1 sees an empty tab
    // 2, not the message that he has nothing.
    nothing->setVisible(entries.empty());
    part("panel_main").setVisible(!entries.empty());
    if (tabs)
        std::erase_if(entries, [post = tabs->selected()](const BagEntry &piece) {
            return EquipGemLT::GetHeroCate(piece.GoodID.ObjectID) != post;
        });
    // The result is compared with the addresses of the entries below, so the vector must not
    // change between here and the end of the loop.
    const BagEntry *chosen = choice.among(entries);
    if (chosen && !tabs)
        showDescription(*this, *chosen);

    std::vector<TableRow> cells;
    for (const BagEntry &entry : entries) {
        const ObjectId id = entry.GoodID;
        // The id is captured by value, because entries is gone by the time of the tap.
        const auto tap = [this, id] { tapped(id); };
        cells.push_back(tabs ? tableRow<EquipCell>(EquipChoice{id, tap, &entry == chosen})
                             : tableRow<ObjectCell>(ObjectChoice{entry, &entry == chosen, tap}));
    }
    return fourInARow(std::move(cells));
}

void ObjListController::tapped(ObjectId id)
{
    choice.thing = id;
    moveMark(*list);
    // The piece may have left the bag since the cell was made; then the mark moves but nothing is
    // opened.
    if (category == EQUIPMENT && choose && equipCardMgr().GetEquipInfo(id))
        choose(id);
}
