/*
 * Fills the prison's page: the slave count, and a list of two groups with the prisoners before the
 * player's own captured heroes. The rows come from GetAllResourceCell, which asks Captive for both
 * groups anew, so no captive is kept here between refreshes. loadView sets content and list before
 * it calls showSlaves or adds listeners, because all of these use them.
 */
#include "game/screens/heroes/prison/PrisonViewController.h"
#include "engine/base/whole.h"
#include "engine/layout/Layouts.h"
#include "game/core/constants/colors.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/city/CityMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/screens/heroes/prison/PrisonCellLayer.h"
#include "game/ui/widgets/EmptyListLayer.h"

namespace
{
class GroupHead : public LayoutNode
{
public:
    GroupHead() { UseCSBFile("prison_group.csb"); }
    void setData(const std::string &title) { lab_group->setText(title); }

private:
    Part<Label> lab_group{this, "lab_group"};
};

void addGroup(TableViewController::Rows &rows, const char *title, const std::vector<Captive> &captives)
{
    constexpr double HeadHeight = 54, RowHeight = 150;
    // An empty group gets no head, so rows is empty exactly when both groups are. Two prisoners
    // and no own hero give 3 rows, with cell heights of 54 + 150 + 150 = 354.
    if (!captives.empty())
        rows.push_back(tableRow<GroupHead>(i18n(title), {.cellHeight = HeadHeight}));
    for (const Captive &captive : captives)
        rows.push_back(tableRow<PrisonCellLayer>(captive, {.cellHeight = RowHeight}));
}
}

void PrisonViewController::loadView()
{
    content = layouts().make("jian_yu_nu_li.csb", room());
    addChild(content, 100);
    content->part<EmptyListLayer>("empty").setContents({.text = i18n("empty_tip_prison")});
    list = &content->part<TableViewController>("list");
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    showSlaves();

    cityMgr().addModuleEventListener(this, [this](const BuildingChange &) { showSlaves(); });
    // The rows show other players' names and cities, so news of players must redraw them too.
    otherMgr().addModuleEventListener(this, [this](const PlayerChange &) { list->refreshData(); });
    gViewEvent().on(this,
                    {event_refresh_prison_data, event_prison_extortion_payment, event_prison_extortion_send,
                     event_heroSkill_Update},
                    [this] { list->refreshWithLine(); });
    startGuide(op_Prison);
}

void PrisonViewController::showSlaves()
{
    const CityItem &city = cityMgr().city();
    const auto count = whole(city.GetResourceCount(SLAVE_COUNT));
    const std::int64_t limit = city.GetSlaveLimit();
    Label &lab_slaves = content->part<Label>("lab_slaves");
    lab_slaves.setText(outOf(count, limit));
    // Reaching the limit already counts as full: 20 of 20 takes the first colour, 19 of 20 the
    // second.
    lab_slaves.setColor(count >= limit ? COLOR_SERVER_FULL : COLOR_NEW_SMALL_GREEN_COLOR);
}

TableViewController::Rows PrisonViewController::GetAllResourceCell()
{
    TableViewController::Rows rows;
    addGroup(rows, "capture_hero", Captive::prisoners());
    addGroup(rows, "be_captured_hero", Captive::ownHeroes());
    // Switched here, where the rows are made, so that the notice for an empty prison changes
    // together with the list and needs no listener of its own.
    content->part("panel_empty").setVisible(rows.empty());
    return rows;
}
