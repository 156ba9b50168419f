/*
 * Shows one table that serves both tabs. The constructor asks the manager for the two lists and
 * sets up the table, and the refresh events make it read its rows again. GetAllResourceCell()
 * looks at the selected tab each time it runs, so both events can share one handler.
 */
#include "game/screens/marches/bookmarks/SiteLists.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/map/CollectSiteMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/screens/marches/bookmarks/SiteCells.h"
#include "game/ui/screenJumps.h"
#include "game/ui/widgets/rowsOf.h"

SiteLists::SiteLists(Size room, Tab first, bool leadsToMap) : leadsToMap(leadsToMap)
{
    UseCSBFile("site_lists.csb", room);
    collectSiteMgr().getCollectSiteList();
    collectSiteMgr().getEnemySiteList(); // its answer comes second and redraws either list

    list->setDelegateClass([this] { return GetAllResourceCell(); });
    list->setWhenEmpty(*nothing);
    tabs->setTitle({i18n("tower_collect"), i18n("tower_enemy")}, [this](int) {
        list->refreshView();
        showEmpty();
    });
    tabs->switchTab(first);
    gViewEvent().on(this, {event_refresh_collect_list, event_refresh_enemy_list},
                    [this] { list->refreshWithLine(); });
}

TableViewController::Rows SiteLists::GetAllResourceCell() const
{
    if (tabs->selected() == Bookmarks)
        return rowsOf<CollectSiteCell>(collectSiteMgr().getCollectList());
    TableViewController::Rows rows;
    for (const std::int64_t enemy : collectSiteMgr().getEnemyList()) {
        const OtherCity *city = otherMgr().getCityPoint(enemy);
        // An enemy whose city isn't known yet keeps his row, which is filled in when the data
        // comes. A known city at 0, 57 is left out.
        if (!city || (city->x > 0 && city->y > 0)) // else he has left the map
            rows.push_back(tableRow<EnemySiteCell>(enemy));
    }
    return rows;
}

void SiteLists::showEmpty()
{
    // The way to the map is offered for bookmarks alone, and only if leadsToMap is set.
    if (tabs->selected() == Enemies)
        nothing->setContents({i18n("empty_tip_enemy")});
    else if (leadsToMap)
        nothing->setContents(
            {i18n("empty_tip_collect"), [] { jumpToTile(homePoint()); }, i18n("goto_collect_title")});
    else
        nothing->setContents({i18n("empty_tip_collect")});
}
