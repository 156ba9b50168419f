#include "game/screens/alliance/join/AllianceCreateController.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/screens/alliance/join/AllianceListView.h"
#include "game/screens/alliance/join/CreateAllianceView.h"
#include "game/screens/alliance/join/NotJoinAllianceView.h"
#include "game/screens/alliance/join/PlayerApplyAndInviteView.h"
#include "game/ui/pages.h"

AllianceCreateController::AllianceCreateController()
{
    setTitle(i18n("alliance_title"));
    allianceBaseMgr().ReqPlayerInviteList();
}

void AllianceCreateController::viewDidLoad()
{
    load("tabs_page.csb");
    tabs->setTitle({i18n("alliance_invite"), i18n("alliance_join"), i18n("alliance_create")},
                   [this](int tab) { showTab(tab); });
    tabs->switchTab(Join);
    for (const ViewEventEnum news : {event_refresh_invitelist, event_refresh_applylist})
        gViewEvent().on(this, news,
                        [this] { tabs->setNotice(Invitations, allianceBaseMgr().GetPendingNum()); });
    gViewEvent().on(this, event_enter_alliance, [this] {
        if (isRunning())
            openPage("AllianceViewController");
    });
}

void AllianceCreateController::viewDidAppear()
{
    NotJoinAllianceView::addToCurWindow();
}

void AllianceCreateController::onEnter()
{
    SimpleControllerBase::onEnter();
    after(0, [] {
        if (allianceBaseMgr().GetAllianceID())
            openPage("AllianceViewController");
    });
}

void AllianceCreateController::showTab(int tab)
{
    panel_tab->show(tab, [tab](Size room) -> Ref<Node> {
        if (tab == Invitations)
            return make<PlayerApplyAndInviteView>(room);
        if (tab == Join)
            return make<AllianceListView>(room);
        return make<CreateAllianceView>(room);
    });
}
