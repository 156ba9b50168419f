/*
 * Sets up the three tabs for a player without an alliance, with the notice on the invitations tab,
 * and leaves for the alliance's home once he has one. That move has two ways: at once on
 * event_enter_alliance if the page is running, or else from onEnter when it is next shown.
 */
#include "game/screens/alliance/join/AllianceCreateController.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/screens/alliance/join/AllianceListView.h"
#include "game/screens/alliance/join/CreateAllianceView.h"
#include "game/screens/alliance/join/NotJoinAllianceView.h"
#include "game/screens/alliance/join/PlayerApplyAndInviteView.h"
#include "game/ui/pages.h"

void AllianceCreateController::loadView()
{
    setTitle(i18n("alliance_title"));
    load("tabs_page.csb");
    allianceBaseMgr().ReqPlayerInviteList();
    // In the order of Tab, whose values also serve setNotice and the choice of the first tab.
    panel_tab->setTabs(*tabs,
                       {{i18n("alliance_invite"), tabOf<PlayerApplyAndInviteView>},
                        {i18n("alliance_join"), tabOf<AllianceListView>},
                        {i18n("alliance_create"), tabOf<CreateAllianceView>}},
                       Join);
    // Either list can change the pending number, so both events lead to the same count.
    gViewEvent().on(this, {event_refresh_invitelist, event_refresh_applylist},
                    [this] { tabs->setNotice(Invitations, allianceBaseMgr().GetPendingNum()); });
    gViewEvent().on(this, event_enter_alliance, [this] {
        if (isRunning())
            openPage(AllianceHomePage);
    });
}

void AllianceCreateController::viewDidAppear()
{
    if (!allianceBaseMgr().GetAllianceID())
        make<NotJoinAllianceView>()->open();
}

void AllianceCreateController::onEnter()
{
    AlliancePage::onEnter();
    // Put off with after(0), so that the page is not replaced while it is still being entered.
    after(0, [] {
        if (allianceBaseMgr().GetAllianceID())
            openPage(AllianceHomePage);
    });
}
