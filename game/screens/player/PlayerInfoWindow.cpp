/*
 * Fills the dialog about another player, wires its buttons and decides which of them may be used.
 * The record and the invitation list are requested on construction, so inviting starts switched
 * off and is allowed once the list has arrived. The rankings variant compares kingdoms first: a
 * foreign player leaves no button enabled, one of the own kingdom is judged at once by the records
 * at hand. A tap on the info button opens the profile if the record is there, otherwise
 * awaitRecord() decides what happens.
 */
#include "game/screens/player/PlayerInfoWindow.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/login/ServerMgr.h"
#include "game/model/player/CommentMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/rankings/RankingMgr.h"
#include "game/screens/mail/mailPages.h"
#include "game/screens/player/PlayerInfoController.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"

PlayerInfoWindow::PlayerInfoWindow(const About &about, bool isHidePos)
    : WindowBase(
          {.title = i18n("more_info"), .wType = WindowType::Custom, .Cheight = about.point ? 530.0 : 450.0}),
      about(about),
      isHidePos(isHidePos)
{
    load("player_info.csb");
    lab_name->setText(about.oplayeName);
    if (about.portrait)
        portrait->setPortrait(about.portrait);
    else
        portrait->setPlayer(about.oplayerID);
    btn_info->onTap([this] { openInfo(); });
    btn_mail->onTap([this] {
        closeWindow();
        pushPage(MailSendPage, PlayerNo(this->about.oplayerID));
    });
    btn_shield->onTap([this] { askToBlock(); });
    btn_shield->setEnabled(!commentMgr().CheckInBlackList(about.oplayerID));
    btn_invite->onTap([this] { invite(); });
    btn_invite->setEnabled(false);
    btn_goto->onTap([this] { gotoCity(); });
    btn_goto->setVisible(about.point.has_value());
    otherMgr().GetPlayerData(about.oplayerID); // the profile will need it
    // The listener is in place before the list is requested, so the answer can't slip past it.
    gViewEvent().on(this, event_refresh_invitelist, [this] { allowInvitation(); });
    allianceBaseMgr().ReqPlayerInviteList();
    if (isHidePos) // from the chat; the profile shows his honour
        rankingMgr().ReqRankingList(RL_HallOfFameRank);
}

void PlayerInfoWindow::allowInvitationAtOnce()
{
    // A missing own record forbids inviting, a missing record of the target doesn't. The post must
    // be above AORG_APOS_ELITE; that post itself isn't enough.
    const PlayerData *own = otherMgr().GetOwnData();
    const PlayerData *target = otherMgr().GetPlayerData(about.oplayerID);
    const bool leads =
        own && own->InAlliance && !own->allianceName.empty() && own->alliancePost > AORG_APOS_ELITE;
    btn_invite->setEnabled(leads && target != own && (!target || target->allianceName.empty()));
}

void PlayerInfoWindow::allowInvitation()
{
    AllianceBaseMgr &alliances = allianceBaseMgr();
    const PlayerData *target = otherMgr().GetPlayerData(about.oplayerID);
    const bool free =
        (!target || !target->aid) && alliances.GetAllianceID(about.oplayerID) != alliances.GetAllianceID();
    // This only ever switches the button on. The foreign flag keeps a late answer from undoing
    // disableAll().
    if (!foreign && free && alliances.CheckPositionAuthority(AllianceRights::Operation::Invite) &&
        alliances.GetAllianceInfoByAID())
        btn_invite->setEnabled(true);
}

void PlayerInfoWindow::invite()
{
    allianceBaseMgr().InviteSomeOne(about.oplayerID);
    closeWindow();
}

void PlayerInfoWindow::disableAll()
{
    foreign = true;
    for (Button *button : {&*btn_info, &*btn_invite, &*btn_mail, &*btn_shield, &*btn_goto})
        button->setEnabled(false);
}

void PlayerInfoWindow::openInfo()
{
    // In the base class awaitRecord() is empty, so a tap without a record has no effect there.
    if (otherMgr().GetPlayerData(about.oplayerID))
        openProfile();
    else
        awaitRecord();
}

void PlayerInfoWindow::openProfile()
{
    closeWindow();
    if (gNavigationController())
        openOver<PlayerInfoController>(about.oplayerID, PlayerInfoController::Look{.isHidePos = isHidePos});
}

void PlayerInfoWindow::askToBlock()
{
    // The window may be gone when the question is answered. The ID is therefore copied and the
    // block goes through regardless; only closing needs the window.
    ask(i18n("btn_tittle_notity"), i18n("notity_shield_palyer", {{"name", about.oplayeName}}),
        [self = Weak<PlayerInfoWindow>(this), whom = about.oplayerID] {
            commentMgr().AddBlackList(whom);
            if (const Ref<PlayerInfoWindow> window = self.lock())
                window->closeWindow();
        });
}

void PlayerInfoWindow::gotoCity()
{
    closeWindow();
    jumpToTile(MapPoint(*about.point)); // else there is no button for it
}

RankPlayerInfoWindow::RankPlayerInfoWindow(const About &about, const std::string &kingdom)
    : PlayerInfoWindow(about, false)
{
    // Kingdoms are compared by name, and an unknown current server counts as foreign.
    const auto own = serverMgr().GetServerInfoByID(serverMgr().GetCurrentServerID());
    if (!own || own->Name != kingdom)
        disableAll();
    else
        allowInvitationAtOnce();
}

void RankPlayerInfoWindow::awaitRecord()
{
    WaitingView::startWaiting(&*btn_info, WaitingView::DefaultTime); // he is asked for with others
    // Changes to other players' records pass by. The first one for this player ends the
    // subscription, so later changes don't open the profile again.
    record = otherMgr().addModuleEventListener([this](const PlayerChange &change) {
        if (change.PlayerID != about.oplayerID)
            return;
        after(0.1, [this] { openProfile(); });
        record.end();
    });
}
