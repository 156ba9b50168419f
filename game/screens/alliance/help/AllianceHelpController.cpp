#include "game/screens/alliance/help/AllianceHelpController.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/screens/alliance/help/helpLayers.h"

void AllianceHelpController::loadView()
{
    setTitle(i18n("alliance_alliance_help"));
    load("tabs_page.csb");
    tabs->setTitle({i18n("items_type_speedup"), i18n("gold_title"), i18n("rescue_title")},
                   [this](int tab) { showTab(tab); });
    gViewEvent().on(this, event_refresh_alliance_helplist, [this] { countRequests(); });
    countRequests();
    tabs->switchTab(firstTab(), true);
    showTab(tabs->selected());
    allianceExtMgr().GetAllianceHelpList();
}

AllianceHelpController::Tab AllianceHelpController::firstTab() const
{
    if (toSlave)
        return Slaves;
    if (!allianceExtMgr().AllianceHelpList().empty())
        return SpeedUp;
    return allianceExtMgr().getSlaveHelpNum() > 0 ? Slaves : Rescue;
}

void AllianceHelpController::showTab(int tab)
{
    panel_tab->show(tab, [tab](Size room) -> Ref<Node> {
        if (tab == SpeedUp)
            return make<AllianceHelpLayer>(room);
        if (tab == Slaves)
            return make<AllianceReqeustSlaveLayer>(room);
        return make<AllianceRescueLayer>(room);
    });
}

void AllianceHelpController::countRequests()
{
    tabs->setNotice(SpeedUp, int(allianceExtMgr().AllianceHelpList().size()));
    tabs->setNotice(Slaves, allianceExtMgr().getSlaveHelpNum());
    tabs->setNotice(Rescue, int(allianceExtMgr().AllianceHeroHelpList().size()));
}
