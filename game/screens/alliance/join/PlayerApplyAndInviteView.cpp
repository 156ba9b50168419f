/*
 * Puts applications and invitations into one list and makes it again when either changes, or when
 * data on other players comes in, which may bring a leader's name.
 */
#include "game/screens/alliance/join/PlayerApplyAndInviteView.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/screens/alliance/join/AllianceListCell.h"

namespace
{
// A null list adds no rows. The loop works on copies, so filling in the leader's name leaves the
// lists of allianceBaseMgr as they are.
void addRows(TableViewController::Rows &rows, const AllianceList *alliances, AllianceListCell::Kind kind)
{
    for (AllianceInfo alliance : alliances ? *alliances : AllianceList{}) {
        alliance.presidentName = otherMgr().nameOf(alliance.presidentID, "");
        rows.push_back(tableRow<AllianceListCell>(AllianceListCell::Row{std::move(alliance), kind}));
    }
}
}

PlayerApplyAndInviteView::PlayerApplyAndInviteView(Size room)
{
    load("table_page.csb", room, {i18n("alliance_no_invitation")}, [] {
        TableViewController::Rows rows;
        addRows(rows, allianceBaseMgr().GetPlayerApplyList(), AllianceListCell::Kind::Application);
        addRows(rows, allianceBaseMgr().GetPlayerInviteList(), AllianceListCell::Kind::Invitation);
        return rows;
    });
    gViewEvent().on(this, {event_refresh_applylist, event_refresh_invitelist}, [this] { reload(); });
    otherMgr().addModuleEventListener(this, [this](const PlayerChange &) { reload(); });
}
