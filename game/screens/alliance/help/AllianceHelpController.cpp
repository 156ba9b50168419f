/*
 * Builds the help page from three tabs and keeps the number on each in step with the lists in
 * allianceExtMgr. It opens with what is already known, then asks for the list anew.
 */
#include "game/screens/alliance/help/AllianceHelpController.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/screens/alliance/help/helpLayers.h"

void AllianceHelpController::loadView()
{
    setTitle(i18n("alliance_alliance_help"));
    load("tabs_page.csb");
    // The entries stand in the order of Tab, which counts from 1.
    panel_tab->setTabs(*tabs,
                       {{i18n("items_type_speedup"), tabOf<AllianceHelpLayer>},
                        {i18n("gold_title"), tabOf<AllianceReqeustSlaveLayer>},
                        {i18n("rescue_title"), tabOf<AllianceRescueLayer>}},
                       firstTab());
    // Listening starts before the list is requested, so the answer finds its listener.
    gViewEvent().on(this, event_refresh_alliance_helplist, [this] { countRequests(); });
    countRequests();
    allianceExtMgr().GetAllianceHelpList();
}

// The caller's wish for slaves goes first, then waits, then slaves; Rescue is the fallback even
// when its list is empty.
AllianceHelpController::Tab AllianceHelpController::firstTab() const
{
    if (toSlave)
        return Slaves;
    if (!allianceExtMgr().AllianceHelpList().empty())
        return SpeedUp;
    return allianceExtMgr().getSlaveHelpNum() > 0 ? Slaves : Rescue;
}

void AllianceHelpController::countRequests()
{
    tabs->setNotice(SpeedUp, int(allianceExtMgr().AllianceHelpList().size()));
    tabs->setNotice(Slaves, allianceExtMgr().getSlaveHelpNum());
    tabs->setNotice(Rescue, int(allianceExtMgr().AllianceHeroHelpList().size()));
}
