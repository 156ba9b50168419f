/*
 * Lists the players on the alliance's blacklist, each with a button to take him off it, and shows
 * a text when there are none. The record is read at each refresh, and without one the list is
 * empty.
 */
#include "game/screens/alliance/members/AllianceShieldController.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/screens/alliance/members/AllianceApplicationCell.h"

void AllianceShieldController::loadView()
{
    setTitle(i18n("alliance_right_2"));
    load("table_page.csb");
    list->setDelegateClass([] {
        const AllianceInfo *alliance = allianceBaseMgr().GetAllianceInfo();
        return alliance ? playerRows(AllianceApplicationCell::Blocked, alliance->blacklist)
                        : TableViewController::Rows{};
    });
    list->setWhenEmpty(*nothing, {i18n("alliance_shield_nothave")});
    gViewEvent().on(this, event_add_blacklist_success, [this] { list->refreshWithLine(); });
}
