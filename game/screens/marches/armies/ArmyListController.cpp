/*
 * Lists the player's armies, one row each, and fills the list anew when the map's data or an army
 * changes. The rows are built by a static function, so other pages can show the same list.
 */
#include "game/screens/marches/armies/ArmyListController.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/screens/marches/armies/ArmyListCell.h"

TableViewController::Rows ArmyListController::GetAllResourceCell()
{
    // No callback is set, so going to an army does nothing further.
    return rowsOf<ArmyListCell>(worldMapMgr().GetArmyList(),
                                [](const MarchRecord &army) { return ArmyRow{army}; });
}

void ArmyListController::loadView()
{
    setTitle(i18n("title_army_list"));
    load("rows_or_nothing.csb");
    list->setWhenEmpty(*nothing, {i18n("army_tip")});
    list->setDelegateClass(GetAllResourceCell);
    gViewEvent().on(this, {event_worldmap_data, event_march_army}, [this] { list->refreshWithLine(); });
}
